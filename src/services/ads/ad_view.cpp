/*
 * Draws banners and medium rectangles as buttons on one shared canvas. Make builds a view for an
 * ad unit and leaves it hidden, and Show and Hide switch its object on and off. Size and position
 * aren't stored: LateUpdate works them out from the format, the place and the current screen, so a
 * place set by MoveTo takes effect with the next run. Lengths are in density-independent pixels
 * and become canvas units only there.
 */
#include "services/ads/ad_view.h"

#include <algorithm>

#include "core/scenes/overlay.h"
#include "core/texts/custom_localization.h"
#include "engine/app.h"
#include "engine/draw/screen.h"
#include "engine/system/device.h"
#include "services/ads/ad_creative.h"

namespace game {
namespace {

namespace ui = engine::ui;
using engine::Ref;
using engine::Vec2;

// One canvas for all of them, over everything that the game draws.
ui::Builder AdViews() {
    struct Held {
        Ref<ui::Canvas> canvas;
    };
    Ref<ui::Canvas>& canvas = engine::App::Get().Own<Held>().canvas;
    // Made at the first view, and again if the canvas has been destroyed since.
    if (!canvas) {
        const ui::Builder root(engine::App::Get().scenes.surviving.root->NewChild("ad views"));
        canvas = AddOverlay(root, {.distance = 9000, .order = 300});
    }
    return ui::Builder(*canvas->object);
}

// Where it is tied to the screen, as a share from the lower left. An unknown place is the bottom.
Vec2 ShareOf(AdPosition position) {
    switch (position) {
    case AdPosition::Top: return {0.5f, 1};
    case AdPosition::TopLeft: return {0, 1};
    case AdPosition::TopRight: return {1, 1};
    case AdPosition::BottomLeft: return {0, 0};
    case AdPosition::BottomRight: return {1, 0};
    case AdPosition::Center: return {0.5f, 0.5f};
    case AdPosition::Bottom: break;
    }
    return {0.5f, 0};
}

void BuildBanner(const ui::Builder& panel, const AdCreative& creative, const std::string& play) {
    panel.Image({.picture = creative.picture,
                 .at = {70, 0},
                 .size = {96, 96},
                 .anchor = ui::Left,
                 .keepsAspect = true});
    panel.Text({.text = creative.name,
                .anchor = ui::Fill,
                .margin = {140, 8, 300, 8},
                .fontSize = 48,
                .color = Ink,
                .align = engine::TextAlign::MiddleLeft});
    panel.Image({.picture = "ui/button_green", .at = {-150, 0}, .size = {230, 92}, .anchor = ui::Right})
        .Text({.text = play, .size = {190, 60}, .fontSize = 36, .style = ui::OnButtons});
}

void BuildRectangle(const ui::Builder& panel, const AdCreative& creative, const std::string& play) {
    panel.Text({.text = creative.name,
                .at = {0, -46},
                .size = {600, 70},
                .anchor = ui::Top,
                .fontSize = 52,
                .color = Ink});
    panel.Image({.picture = creative.picture, .at = {0, 20}, .size = {270, 270}, .keepsAspect = true});
    panel.Image({.picture = "ui/button_green", .at = {0, 76}, .size = {300, 100}, .anchor = ui::Bottom})
        .Text({.text = play, .size = {250, 66}, .fontSize = 40, .style = ui::OnButtons});
}

} // namespace

float PixelsOfDp() {
    // A phone with 480 dots per inch gives 480 / 160 = 3, an iPad with 264 gives 264 / 132 = 2.
    return engine::Screen::Get().dotsPerInch / (engine::Device::Get().model.starts_with("iPad") ? 132 : 160);
}

Vec2 SizeOf(AdFormat format) { return format == AdFormat::MREC ? Vec2(300, 250) : Vec2(320, 50); }

Ref<AdView> AdView::Make(AdFormat format, const std::string& adUnitId, const AdPlace& place) {
    const auto panel = AdViews().Button({.name = "ad view", .picture = "ui/rounded"});
    auto view = panel.Add<AdView>();
    view->format = format;
    view->place = place;
    // Passes the tap on to the view's event, so whoever made the view can listen without knowing
    // the button.
    panel.OnClick(view, [](AdView& me) { me.clicked(); });
    const std::string play = CustomLocalization::Get("play");
    if (format == AdFormat::MREC)
        BuildRectangle(panel, CreativeOf(adUnitId), play);
    else
        BuildBanner(panel, CreativeOf(adUnitId), play);
    panel.Hidden();
    return view;
}

void AdView::Show() {
    object->SetActive(true);
    // Sizes and places the view right away, since the screen or the place may have changed while
    // it was hidden.
    LateUpdate();
}

void AdView::Hide() { object->SetActive(false); }

// A banner that is tied to an edge is as wide as the screen.
Vec2 AdView::Size() const {
    Vec2 size = SizeOf(format);
    // 1080 pixels at 3 to each make it 360 wide instead of 320. A banner that is placed by its
    // corner keeps the 320.
    if (format == AdFormat::BANNER && std::holds_alternative<AdPosition>(place))
        size.x = float(engine::Screen::Get().width) / PixelsOfDp();
    return size;
}

// The screen may change its size at any time.
void AdView::LateUpdate() {
    // With 3 pixels to a density-independent one and a canvas scale of 1.5, this is 2, and a
    // banner of 320 x 50 takes 640 x 100 canvas units.
    const float unit = PixelsOfDp() / ui::Canvas::Of(*object)->Scale(); // of the canvas, in a dp
    ui::RectTransform& rect = *ui::RectTransform::Of(*object);
    rect.SetSize(Size() * unit);
    if (auto* corner = std::get_if<Vec2>(&place)) {
        rect.SetAnchor(ui::TopLeft);
        rect.SetPivot({0, 1});
        // The corner counts downwards from the upper edge, while anchored positions grow upwards,
        // hence the minus: with a unit of 2, the corner (20, 705) becomes (40, -1410).
        rect.SetAnchoredPosition(Vec2(std::trunc(corner->x), -std::trunc(corner->y)) * unit);
    } else {
        // The same share serves as anchor and pivot, so the view touches the edge from inside. At
        // the bottom, the middle of its lower edge lies on the middle of the screen's lower edge.
        const Vec2 share = ShareOf(std::get<AdPosition>(place));
        rect.SetAnchor({share, share});
        rect.SetPivot(share);
        rect.SetAnchoredPosition({0, 0});
    }
}

} // namespace game
