/*
 * Builds UI objects from settings: a method makes a child of the object that the builder stands
 * at, lays out its rectangle, adds and fills in the component and answers a builder at the new
 * object. Place turns anchor, pivot, size and margin into offsets; where a picture gives the
 * default size, it is fetched before. Buttons, sliders, scroll views and text fields build their
 * parts with a second builder that stands inside the new object, and hand them to the component. A
 * slider's value and a field's text are set last, when the parts are there.
 */
#include "engine/ui/builder.h"

#include <algorithm>
#include <initializer_list>

namespace engine::ui {
namespace {

// The first candidate that isn't empty, without the folder of a picture.
std::string NameFrom(std::initializer_list<std::string> candidates) {
    // `ui/panel` gives the name `panel`. A name without a slash stays whole, since npos + 1 is 0.
    for (const std::string& name : candidates)
        if (!name.empty()) return name.substr(name.find_last_of('/') + 1);
    return "thing";
}

template <class Settings>
RectTransform& Place(SceneObject& object, const Settings& s, Vec2 ownSize) {
    RectTransform& rect = RectTransform::On(object);
    rect.SetAnchor(s.anchor);
    rect.SetPivot(s.pivot);
    const Vec2 size(s.size.x > 0 ? s.size.x : ownSize.x, s.size.y > 0 ? s.size.y : ownSize.y);
    // Tied to a point an axis has a place and a size, stretched it has margins, and `at` moves it.
    const Vec2 low(s.margin.left, s.margin.bottom), high(-s.margin.right, -s.margin.top);
    Vec2 min, max;
    // A width of 200 with pivot 0.5 and `at` 30 runs from -70 to 130 around its anchor. Stretched,
    // with margins of 10 and 20 and `at` 0, the offsets are 10 and -20, and size and pivot don't
    // count.
    for (int i : {0, 1}) {
        const bool isStretched = s.anchor.min[i] != s.anchor.max[i];
        min[i] = s.at[i] + (isStretched ? low[i] : -size[i] * s.pivot[i]);
        max[i] = s.at[i] + (isStretched ? high[i] : size[i] * (1 - s.pivot[i]));
    }
    rect.SetOffsets(min, max);
    return rect;
}

Vec2 SizeOf(const Sprite* sprite) { return sprite ? sprite->size : Vec2(100); }

Ref<Image> AddImage(SceneObject& object, const std::string& picture, bool takesTouches) {
    Ref<Image> image = object.Add<Image>();
    image->sprite = GetSprite(picture);
    image->takesTouches = takesTouches;
    return image;
}

// Whether it takes the width (0) or height (1) of what it holds: it is given none, and isn't stretched.
template <class Settings>
bool FitsContent(const Settings& s, int axis) {
    return s.size[axis] <= 0 && s.anchor.min[axis] == s.anchor.max[axis];
}

template <class Settings>
TextStyle StyleOf(const Settings& s, float fontSize) {
    TextStyle style = s.style;
    if (fontSize > 0) style.size = fontSize;
    return style;
}

// Lets a text become smaller, down to two fifths, where its box is too small.
void LetShrink(TextStyle& style) {
    // The style must have its final size before this: 40 gives a range from 16 to 40.
    style.bestFit = true;
    style.maxSize = style.size;
    style.minSize = style.size * 0.4f;
}

} // namespace

Made<Canvas> Builder::Canvas(const CanvasSettings& s) const {
    SceneObject& object = at->NewChild(s.name);
    if (s.camera) object.layer = s.camera->object->layer;
    RectTransform::On(object).SetSizeDelta(s.reference);
    // A reference of 1920 by 1080 thus measures 19.2 by 10.8 in its parent's units.
    if (!s.camera) object.SetLocalScale(Vec3(0.01f));
    // Inside these methods a plain `Canvas` is the method of Builder, so the type needs its
    // `ui::`. The return type in front of `Builder::` is looked up in the namespace and does
    // without. The same holds for the other components.
    const Ref<ui::Canvas> canvas = object.Add<ui::Canvas>();
    canvas->camera = s.camera;
    canvas->distance = s.distance;
    canvas->sortingLayer = s.sortingLayer;
    canvas->sortingOrder = s.order;
    canvas->reference = s.reference;
    canvas->match = s.match;
    return Made<ui::Canvas>(canvas);
}

Made<RectTransform> Builder::Empty(const EmptySettings& s) const {
    SceneObject& object = at->NewChild(NameFrom({s.name, "empty"}));
    return Made<RectTransform>(&Place(object, s, Vec2(0)));
}

Made<Image> Builder::Image(const ImageSettings& s) const {
    SceneObject& object = at->NewChild(NameFrom({s.name, s.picture, "image"}));
    // The image comes before Place, which takes the sprite's size on an axis that has none in the
    // settings, or 100 where there is no sprite.
    const Ref<ui::Image> image = AddImage(object, s.picture, false);
    Place(object, s, SizeOf(image->sprite));
    image->color = s.color;
    image->kind = s.kind;
    image->keepsAspect = s.keepsAspect;
    image->fillAmount = s.fillAmount;
    image->fillFrom = s.fillFrom;
    return Made<ui::Image>(image);
}

Made<Image> Builder::Panel(const ImageSettings& s) const {
    Made<ui::Image> panel = Image(s);
    // Image has switched this off; it is all that sets the two apart.
    panel->takesTouches = true;
    return panel;
}

Made<RawImage> Builder::RawImage(const ImageSettings& s, TexturePtr texture) const {
    SceneObject& object = at->NewChild(NameFrom({s.name, s.picture, "raw image"}));
    const Ref<ui::RawImage> image = object.Add<ui::RawImage>();
    // A texture that is handed over wins over the picture's name. With neither it stays null, and
    // the size falls back to 100 by 100.
    image->texture = texture || s.picture.empty() ? std::move(texture) : GetTexture(s.picture);
    image->color = s.color;
    image->takesTouches = false;
    Place(object, s, image->texture ? Vec2(image->texture->width, image->texture->height) : Vec2(100));
    return Made<ui::RawImage>(image);
}

Made<Text> Builder::Text(const TextSettings& s) const {
    SceneObject& object = at->NewChild(NameFrom({s.name, s.key, "text"}));
    RectTransform& rect = Place(object, s, Vec2(0));
    const Ref<ui::Text> text = object.Add<ui::Text>();
    text->style = StyleOf(s, s.fontSize);
    if (s.align) text->style.align = *s.align;
    // Without a size it is as large as its letters, so that rows and columns have room for it.
    const bool fitsWidth = FitsContent(s, 0), fitsHeight = FitsContent(s, 1);
    // A text 700 wide without a height keeps its width, and only its height follows the letters.
    // Shrinking is left to boxes that are given or stretched on both axes, since one that follows
    // its letters sets them no limit.
    if (fitsWidth || fitsHeight)
        rect.FitContent(fitsWidth, fitsHeight);
    else if (s.shrinks)
        LetShrink(text->style);
    text->color = s.color;
    if (s.key.empty())
        text->SetText(s.text);
    else
        text->SetKey(s.key);
    return Made<ui::Text>(text);
}

Made<Button> Builder::Button(const ButtonSettings& s) const {
    SceneObject& object = at->NewChild(NameFrom({s.name, s.key, s.picture, "button"}));
    const Ref<ui::Image> back = AddImage(object, s.picture, true);
    Place(object, s, SizeOf(back->sprite));
    // Without a picture the image is still needed, unseen: it is what takes the touches.
    if (s.picture.empty()) back->color = Clear;
    const Ref<ui::Button> button = object.Add<ui::Button>();
    const Builder inside(object);

    const bool hasText = !s.key.empty() || !s.text.empty();
    Margin margin = s.textMargin;
    if (!s.icon.empty()) {
        const Vec2 size = s.iconSize.x > 0 ? s.iconSize : SizeOf(GetSprite(s.icon));
        // With a left margin of 24, an icon 40 wide has its centre at 44 and its right edge at 64.
        // The label's left margin then becomes 72, which leaves 8 between them. Half the
        // difference of the lower and upper margins puts the icon at the middle of the label's
        // height.
        const float left = s.textMargin.left + size.x / 2;
        button->icon = inside.Image({.name = "icon",
                                     .picture = s.icon,
                                     .at = {hasText ? left : 0, (margin.bottom - margin.top) / 2},
                                     .size = size,
                                     .anchor = hasText ? Left : Center,
                                     .keepsAspect = true});
        margin.left += size.x + 8;
    }
    if (hasText)
        button->label = inside.Text({.name = "label",
                                     .key = s.key,
                                     .text = s.text,
                                     .anchor = Fill,
                                     .margin = margin,
                                     .fontSize = s.fontSize,
                                     .color = s.color,
                                     .style = s.style});
    return Made<ui::Button>(button);
}

Made<Slider> Builder::Slider(const SliderSettings& s) const {
    SceneObject& object = at->NewChild(NameFrom({s.name, s.picture, "slider"}));
    const bool isBar = s.handlePicture.empty();
    // Without a handle the groove lets touches through, and the slider can't be operated.
    const Ref<ui::Image> groove = AddImage(object, s.picture, !isBar);
    if (s.picture.empty()) groove->color = Clear;
    Place(object, s, SizeOf(groove->sprite));
    const Ref<ui::Slider> slider = object.Add<ui::Slider>();
    slider->interactable = !isBar;
    slider->min = s.min;
    slider->max = s.max;
    slider->wholeNumbers = s.wholeNumbers;
    const Builder inside(object);
    // What fills it, and where the handle can stand, is the groove without its margin.
    const auto track = inside.Empty({.name = "track", .anchor = Fill, .margin = s.fillMargin});
    if (!s.fillPicture.empty())
        slider->fill = track.Image({.name = "fill", .picture = s.fillPicture, .anchor = Fill});
    if (!isBar) slider->handle = track.Panel({.name = "handle", .picture = s.handlePicture});
    // The value comes after the limits, the rounding and the parts that show it.
    slider->SetSilently(s.value);
    return Made<ui::Slider>(slider);
}

// ---- arranging

namespace {

// Shared by rows, columns and grids. An axis without a size takes what the children need, unless
// its anchor stretches it, so the size of 0 given to Place is only a start.
template <class Settings>
Made<RectTransform> Arranged(SceneObject& parent, const char* name, const Settings& s, const Layout& layout) {
    SceneObject& object = parent.NewChild(NameFrom({s.name, name}));
    RectTransform& rect = Place(object, s, Vec2(0));
    rect.SetLayout(layout);
    rect.FitContent(FitsContent(s, 0), FitsContent(s, 1));
    return Made<RectTransform>(&rect);
}

} // namespace

Made<RectTransform> Builder::Row(const LayoutSettings& s) const {
    // The spacing lies along the row, while `stretch` works across it, on the children's heights.
    return Arranged(*at, "row", s,
                    {.kind = Layout::Kind::Row,
                     .spacing = {s.spacing, 0},
                     .padding = s.padding,
                     .align = s.align,
                     .stretchHeight = s.stretch});
}

Made<RectTransform> Builder::Column(const LayoutSettings& s) const {
    return Arranged(*at, "column", s,
                    {.kind = Layout::Kind::Column,
                     .spacing = {0, s.spacing},
                     .padding = s.padding,
                     .align = s.align,
                     .stretchWidth = s.stretch});
}

Made<RectTransform> Builder::Grid(const GridSettings& s) const {
    return Arranged(*at, "grid", s,
                    {.kind = Layout::Kind::Grid,
                     .spacing = s.spacing,
                     .padding = s.padding,
                     .align = s.align,
                     .cell = s.cell,
                     .columns = s.columns});
}

Made<ScrollView> Builder::ScrollView(const ScrollSettings& s) const {
    SceneObject& object = at->NewChild(NameFrom({s.name, s.picture, "scroll view"}));
    const Ref<ui::Image> back = AddImage(object, s.picture, true);
    if (s.picture.empty()) back->color = Clear;
    Place(object, s, SizeOf(back->sprite));
    const Ref<ui::ScrollView> view = object.Add<ui::ScrollView>();
    view->horizontal = s.horizontal;
    view->vertical = !s.horizontal;
    view->pageWidth = s.pageWidth;

    // It hangs from the edge at which reading begins, fills the view across, and grows with what it holds.
    const auto window = Builder(object).Empty({.name = "window", .anchor = Fill, .margin = s.inset});
    // The mask sits on the window within the inset, not on the view itself, so the picture behind
    // the content isn't subject to it.
    window.Add<Mask>();
    // With the pivot at the left or upper edge, content that grows moves only its far end, and its
    // beginning stays where it is.
    const auto content = window.Empty({.name = "content",
                                       .anchor = s.horizontal ? FillLeft : FillTop,
                                       .pivot = s.horizontal ? Vec2(0, 0.5f) : Vec2(0.5f, 1)});
    const Layout line{.kind = s.horizontal ? Layout::Kind::Row : Layout::Kind::Column,
                      .spacing = Vec2(s.spacing),
                      .padding = s.padding};
    // A layout from the settings replaces the whole line, so `spacing` and `padding` beside it
    // then have no effect.
    content->SetLayout(s.layout.value_or(line));
    // Across, the anchor stretches the content, so it follows its children only in the direction
    // of scrolling.
    content->FitContent(s.horizontal, !s.horizontal);
    view->content = content;
    return Made<ui::ScrollView>(view);
}

Made<TextField> Builder::TextField(const TextFieldSettings& s) const {
    SceneObject& object = at->NewChild(NameFrom({s.name, s.picture, "text field"}));
    const Ref<ui::Image> back = AddImage(object, s.picture, true);
    Place(object, s, SizeOf(back->sprite));
    const Ref<ui::TextField> field = object.Add<ui::TextField>();
    field->maxLength = s.maxLength;
    TextStyle style = StyleOf(s, s.fontSize);
    style.align = TextAlign::MiddleLeft;
    style.tags = style.wrap = false; // it shows what was typed
    const auto inner = Builder(object).Empty({.name = "line", .anchor = Fill, .margin = s.textMargin});
    // The font size is already in the style; `line` leaves its own at 0, which keeps it.
    const TextSettings line{.name = "text", .anchor = Fill, .color = s.color, .style = style};
    field->label = inner.Text(line);
    if (!s.key.empty()) {
        // As a copy of the line, the hint has the same box and style as the typed text and so
        // stands exactly where that will be, at half its opacity.
        TextSettings hint = line;
        hint.name = "hint";
        hint.key = s.key;
        hint.color.a *= 0.5f;
        field->hint = inner.Text(hint);
    }
    field->caret =
        inner.Image({.name = "caret", .size = {3, s.fontSize}, .anchor = Left, .color = s.color}).Hidden();
    field->SetText(s.text);
    return Made<ui::TextField>(field);
}

} // namespace engine::ui
