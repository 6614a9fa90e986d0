#pragma once

#include <optional>
#include <string>
#include <utility>

#include "engine/draw/pictures.h"
#include "engine/template.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/mask.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "engine/ui/text_field.h"

// Recipes for UI. A builder stands at an object; each call makes a child of it and answers a builder that
// stands there, which also is the Ref to what was made:
//
//     Ref<PopupQuitGame> QuitGameRecipe(ui::Builder& build) {
//         auto panel = build.Panel({.picture = "ui/panel", .size = {820, 560}});
//         auto popup = panel.Add<PopupQuitGame>();
//         popup->question = panel.Text({.key = "quit_question", .at = {0, 140}, .size = {700, 180}});
//         panel.Button({.picture = "ui/button_green", .key = "resume", .at = {0, -60}})
//             .OnClick(popup, &PopupQuitGame::ResumeButtonPress);
//         panel.Button({.picture = "ui/close", .at = {-30, -30}, .anchor = ui::TopRight})
//             .OnClick(popup, &PopupQuitGame::Close);
//         return popup;
//     }
//
// Settings come in this order everywhere: what it is (name, picture, key, text), where it is (at, size,
// anchor, pivot, margin), how it is. Lengths are in pixels of the reference picture.
//     name     of the object; empty: the key, the picture or the kind of thing
//     picture  assets/pictures/<picture>.svg; one with borders is drawn as a nine-slice
//     key      of the text in the current language; `text` shows something as it is
//     at       from the anchor to the pivot
//     size     0: that of the picture, or what the children take
//     anchor   TopLeft, Top, ... Center ... BottomRight, or Fill, FillTop, ... to stretch with the parent
//     pivot    the point that `at` speaks of, and around which it turns and grows
//     margin   space to the parent's edges, where it stretches with them
namespace engine::ui {

// White letters with a soft edge, readable on every colour.
inline const TextStyle OnButtons{.outline = 0.06f,
                                 .outlineColor = {0, 0, 0, 0.35f},
                                 .shadow = {0, -0.05f},
                                 .shadowColor = {0, 0, 0, 0.35f}};

struct EmptySettings {
    std::string name;
    Vec2 at{0}, size{0};
    Anchor anchor;
    Vec2 pivot{0.5f};
    Margin margin;
};

struct ImageSettings {
    std::string name, picture;
    Vec2 at{0}, size{0};
    Anchor anchor;
    Vec2 pivot{0.5f};
    Margin margin;

    Color color = White;
    Image::Kind kind = Image::Kind::Auto;
    bool keepsAspect = false;
    float fillAmount = 1; // for Image::Kind::Filled
    Image::FillFrom fillFrom = Image::FillFrom::Left;
};

struct TextSettings {
    std::string name, key, text;
    Vec2 at{0}, size{0}; // without a size it runs on one line
    Anchor anchor;
    Vec2 pivot{0.5f};
    Margin margin;

    float fontSize = 0; // 0: the style's
    Color color = White;
    std::optional<TextAlign> align; // none: the style's
    bool shrinks = true;            // where its box is too small for it
    TextStyle style;
};

struct ButtonSettings {
    std::string name, picture, key, text;
    Vec2 at{0}, size{0};
    Anchor anchor;
    Vec2 pivot{0.5f};
    Margin margin;

    std::string icon; // a picture on it: left of the text, or in the middle if there is none
    Vec2 iconSize{0};
    float fontSize = 44;
    Color color = White; // of the text
    Margin textMargin{24, 10, 24, 14};
    TextStyle style = OnButtons;
};

struct SliderSettings {
    std::string name, picture;
    Vec2 at{0}, size{0};
    Anchor anchor;
    Vec2 pivot{0.5f};
    Margin margin;

    std::string fillPicture, handlePicture; // without a handle it is a bar that only shows its value
    Margin fillMargin;
    float min = 0, max = 1, value = 0;
    bool wholeNumbers = false;
};

// Rows, columns and grids. Without a size they are as large as what they hold.
struct LayoutSettings {
    std::string name;
    Vec2 at{0}, size{0};
    Anchor anchor;
    Vec2 pivot{0.5f};
    Margin margin;

    float spacing = 0;
    Margin padding;
    Vec2 align{0.5f};     // 0 left and bottom, 1 right and top
    bool stretch = false; // the children fill it across, as wide as a column or as high as a row
};

struct GridSettings {
    std::string name;
    Vec2 at{0}, size{0};
    Anchor anchor;
    Vec2 pivot{0.5f};
    Margin margin;

    Vec2 cell{100};
    int columns = 0; // 0: as many as fit into its width
    Vec2 spacing{0};
    Margin padding;
    Vec2 align{0.5f, 1};
};

struct ScrollSettings {
    std::string name, picture; // without a picture nothing is seen behind the content
    Vec2 at{0}, size{400};
    Anchor anchor;
    Vec2 pivot{0.5f};
    Margin margin;

    bool horizontal = false;      // else it scrolls up and down
    std::optional<Layout> layout; // of the content; none: a row or a column
    float spacing = 0;
    Margin padding;
    Margin inset; // space at the edges that the content never covers: the picture's border
    float pageWidth = 0;
};

struct TextFieldSettings {
    std::string name, picture, key, text; // `key`: of the hint shown while it is empty
    Vec2 at{0}, size{0};
    Anchor anchor;
    Vec2 pivot{0.5f};
    Margin margin;

    int maxLength = 0;
    float fontSize = 40;
    Color color = White;
    Margin textMargin{24, 8, 24, 8};
    TextStyle style;
};

struct CanvasSettings {
    std::string name = "canvas";
    Ref<Camera> camera; // none: it stands in the world, a hundred of its units as long as one there
    float distance = 10;
    SortingLayer sortingLayer = 0;
    int order = 0;
    Vec2 reference{1920, 1080};
    float match = 0.5f;
};

template <class T>
class Made;

class Builder : public engine::Builder {
public:
    explicit Builder(SceneObject& at) : engine::Builder(at) {}
    explicit Builder(const engine::Builder& plain) : engine::Builder(plain.Object()) {}

    Made<ui::Canvas> Canvas(const CanvasSettings& settings) const;
    Made<RectTransform> Empty(const EmptySettings& settings) const;
    // A panel stops pointers, a plain image lets them through. Without a picture both are a coloured area.
    Made<ui::Image> Panel(const ImageSettings& settings) const;
    Made<ui::Image> Image(const ImageSettings& settings) const;
    Made<ui::RawImage> RawImage(const ImageSettings& settings, TexturePtr texture = nullptr) const;
    Made<ui::Text> Text(const TextSettings& settings) const;
    Made<ui::Button> Button(const ButtonSettings& settings) const;
    Made<ui::Slider> Slider(const SliderSettings& settings) const;
    Made<RectTransform> Row(const LayoutSettings& settings) const;
    Made<RectTransform> Column(const LayoutSettings& settings) const;
    Made<RectTransform> Grid(const GridSettings& settings) const;
    Made<ui::ScrollView> ScrollView(const ScrollSettings& settings) const; // build into its Content()
    Made<ui::TextField> TextField(const TextFieldSettings& settings) const;
    // What another recipe makes, here.
    template <class T>
    Made<T> Make(const Template<T>& what, Vec2 at = {0, 0}) const;

    RectTransform& Rect() const { return *RectTransform::Of(*at); }
};

// A builder that stands at what was made, and a Ref to it: also to its object and its rectangle.
template <class T>
class Made : public Builder {
public:
    explicit Made(Ref<T> made) : Builder(*made->object), made(made) {}

    T* operator->() const { return made.operator->(); }

    template <class U>
        requires std::convertible_to<T*, U*> || std::same_as<U, SceneObject> || std::same_as<U, RectTransform>
    operator Ref<U>() const {
        if constexpr (std::convertible_to<T*, U*>)
            return made;
        else if constexpr (std::same_as<U, SceneObject>)
            return made->object;
        else
            return &Rect();
    }

    // A receiver and its operation, with bound arguments if need be, or a lambda.
    template <class... Handler>
    const Made& OnClick(Handler... handler) const {
        made->onClick += Callback<>(std::move(handler)...);
        return *this;
    }

    template <class... Handler>
    const Made& OnChange(Handler... handler) const {
        made->onChange += {std::move(handler)...};
        return *this;
    }

    const Made& Named(std::string name) const {
        at->name = std::move(name);
        return *this;
    }

    const Made& Hidden() const {
        at->SetActive(false);
        return *this;
    }

    const Made& Turned(float degrees) const {
        at->SetLocalEuler({0, 0, degrees});
        return *this;
    }

    const Made& Scaled(float scale) const {
        at->SetLocalScale(Vec3(scale));
        return *this;
    }

    // Of a scroll view: what is built there scrolls.
    Builder Content() const { return Builder(*made->content->object); }

private:
    Ref<T> made;
};

template <class T>
Made<T> Builder::Make(const Template<T>& what, Vec2 place) const {
    engine::Builder here(*at);
    Made<T> made(what.Build(here));
    if (RectTransform* rect = RectTransform::Of(made.Object())) rect->SetAnchoredPosition(place);
    return made;
}

} // namespace engine::ui
