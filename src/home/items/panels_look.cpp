/*
 * Builds the price panel and the look picker and returns their views with the references filled
 * in. Both functions first make a layer over the whole screen for touches beside the panel, then
 * the panel itself, so that the panel lies above that layer and gets its own touches. What the
 * panels show for a certain item is not set here.
 */
#include "home/items/panels_look.h"

#include "core/popups/popup_pieces.h"

namespace Decor {

using engine::Ref;
namespace ui = engine::ui;

namespace {

constexpr float TileSize = 170;

// Takes the touches beside an open panel.
Ref<PointerDownTrigger> BuildExitPanel(const ui::Builder& screen, const std::string& name) {
    // Filling the screen without a colour, it catches touches but is not seen.
    const auto panel = screen.Panel({.name = name, .anchor = ui::Fill, .color = engine::Clear});
    // Left active, it would keep touches from the room while no panel is open.
    panel.Object().SetActive(false);
    return panel.Add<PointerDownTrigger>();
}

// Of the look picker: a look behind a window, and its price.
Ref<VariantElementUIView> BuildTile(const ui::Made<ui::Image>& frame) {
    auto tile = frame.Add<VariantElementUIView>();
    tile->button = frame.Add<KW::AdButton>();
    tile->button->showAd = false; // it only tries the look
    tile->frame = frame;
    // The window is 144.5 wide and high, and its mask cuts off what sticks out of the picture.
    // Icon and price hang on the frame instead, so they are not cut.
    const auto window = frame.Empty({.at = {0, 4}, .size = engine::Vec2(0.85f * TileSize)});
    window.Add<ui::Mask>();
    tile->image = window.Image({.name = "picture"});
    tile->currencyImage = frame.Image({.at = {-16, 14}, .size = {64, 64}, .anchor = ui::BottomRight});
    tile->costText = frame.Text({.at = {-62, 12},
                                 .anchor = ui::BottomRight,
                                 .fontSize = 44,
                                 .style = {.outline = 0.12f, .outlineColor = Popup::TextColor}});
    return tile;
}

} // namespace

// The whole panel is one button: a touch anywhere on it confirms, and the green price is only an
// image on it.
Ref<SelectedItemInfoUIView> BuildItemInfo(const ui::Builder& screen) {
    const auto exitPanel = BuildExitPanel(screen, "beside the price");
    const auto panel = screen.Button({.name = "item info", .picture = "ui/panel", .size = {430, 250}});
    auto view = panel.Add<SelectedItemInfoUIView>();
    panel.OnClick(view, &SelectedItemInfoUIView::Confirm);
    panel->look.pressedScale = 1; // its size is moved as it opens
    view->exitPanel = exitPanel;
    // Lets the view fade the panel with all its children through one alpha.
    view->canvasGroup = panel.Add<ui::CanvasGroup>();
    view->nameText =
        panel.Text({.at = {0, 62}, .size = {360, 70}, .fontSize = 44, .color = Popup::TextColor});

    const auto price =
        panel.Image({.name = "price", .picture = "ui/button_green", .at = {0, -42}, .size = {330, 118}});
    view->currencyImage =
        price.Image({.picture = "icons/coin", .at = {62, 5}, .size = {76, 76}, .anchor = ui::Left});
    view->costText = price.Text({.at = {32, 6}, .size = {190, 80}, .fontSize = 58, .style = ui::OnButtons});
    const auto discount = panel.Image({.name = "discount",
                                       .picture = "ui/sticker_red",
                                       .at = {-16, -14},
                                       .size = {124, 124},
                                       .anchor = ui::TopRight});
    view->originCostText = discount.Text({.fontSize = 38});
    // A thin bar, slightly turned, that strikes out the old price. It is made after the text so
    // that it lies over it.
    discount.Image({.picture = "ui/rounded", .size = {74, 7}}).Turned(-14);
    // The tag is the whole sticker, so switching it off also hides the old price and its bar.
    view->discountTag = &discount.Object();
    return view;
}

Ref<VariantSelectingUIView> BuildLookPicker(const ui::Builder& screen) {
    constexpr int mostLooks = 3;
    // A tile and a gap of 18 make 188, so the panel is 3 * 188 + 300 = 864 wide and 260 high.
    constexpr float step = TileSize + 18;
    const auto exitPanel = BuildExitPanel(screen, "beside the looks");
    const auto panel = screen.Panel(
        {.name = "looks", .picture = "ui/panel", .size = {step * mostLooks + 300, TileSize + 90}});
    auto view = panel.Add<VariantSelectingUIView>();
    view->exitPanel = exitPanel;
    view->selectedSprite = engine::GetSprite("home/look_tile_chosen");
    view->normalSprite = engine::GetSprite("home/look_tile");
    view->applySpriteNormal = engine::GetSprite("home/keep");
    view->applySpriteDisable = engine::GetSprite("home/keep_not");
    view->applySpriteAd = engine::GetSprite("home/keep_for_ad");

    // The tiles' middles are 139, 327 and 515 from the left edge. The last tile ends at 600, which
    // leaves the right side for the button that keeps the look, with its middle at 732. A higher
    // count widens the panel by itself.
    for (int i = 0; i < mostLooks; i++) {
        const auto tile = panel.Panel({.name = "look " + std::to_string(i + 1),
                                       .picture = "home/look_tile",
                                       .at = {54 + TileSize / 2 + step * float(i), 4},
                                       .size = {TileSize, TileSize},
                                       .anchor = ui::Left});
        // Pushed from left to right, so an element's index is its place in the row.
        view->elements.push_back(BuildTile(tile));
    }

    const auto apply =
        panel.Panel({.name = "keep", .picture = "home/keep", .at = {-132, 4}, .anchor = ui::Right});
    // The view gets the image besides the button because they are separate components of one
    // object.
    view->applyFace = apply;
    view->applyButton = apply.Add<KW::AdButton>();
    // No farther out than the panel, which may stand at the screen's edge.
    const auto leave =
        panel.Panel({.name = "leave", .picture = "ui/button_close", .at = {-46, 4}, .anchor = ui::TopRight});
    view->exitButton = leave.Add<KW::AdButton>();
    return view;
}

} // namespace Decor
