/*
 * Shows how far the stages have filled the next gift box, and opens it once it is full. Init reads
 * the current gift each time the widget is enabled and sets the fill, the count and the glow. A
 * click checks the gift again before it claims it and shows the contents in the gift box screen.
 */
#include "screens/gifts/gift_box_display.h"

#include <fmt/format.h>

#include "core/popups/popup_pieces.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/texts/custom_localization.h"
#include "rewards/credit.h"
#include "screens/dialogs/gift_box_screen.h"
#include "screens/stack/screen_stack.h"

namespace ZVMatch3 {

const GiftsDefinitionDB::GiftDefinition* CurrentGift() {
    const auto* gifts = GiftsDefinitionDB::Instance();
    return gifts ? gifts->CurrentGift() : nullptr;
}

void GiftBoxDisplay::Init() {
    const auto* gift = CurrentGift();
    ZVUtil::SetActive(mainContainer, gift != nullptr);
    // Without a gift the whole widget is hidden, and there is nothing to read the rest from.
    if (!gift) return;
    const auto stages = gift->StagesPassed();
    ZVUtil::SetFill(fillSprite, gift->Progress());
    ZVUtil::ChangeText(countLabel,
                       fmt::format("{}/{}", stages.currentStagesPassed, stages.stagesNeededToPass));
    ZVUtil::SetActive(buttonContainer, gift->IsAvailableToCollect());
}

void GiftBoxDisplay::ButtonCallback_OnClick() {
    const auto* gift = CurrentGift();
    const auto box = FindOnStack<GiftBoxScreen>();
    // The button can be pressed at any time, so a box that isn't full, or that has no screen to
    // open in, only has its display brought up to date.
    if (!gift || !gift->IsAvailableToCollect() || !box) return Init();
    game::SaveTogether([&] {
        // `gift` was looked up before the claim and is used for the box too. Asking CurrentGift
        // again after the claim could give the next one.
        gift->ClaimGifts();
        box->Show({.title = game::CustomLocalization::Get("gift_box"), .giftsDefinition = gift->gifts});
    });
}

// ---- how it looks

namespace ui = engine::ui;

// A dark box that fills with colour.
engine::Ref<GiftBoxDisplay> AddGiftBoxDisplay(const ui::Builder& build, engine::Vec2 at,
                                              const ui::Anchor& anchor) {
    const auto place = build.Empty({.name = "gift box", .at = at, .size = {130, 150}, .anchor = anchor});
    auto display = place.Add<GiftBoxDisplay>();
    const auto main = place.Empty({.name = "main", .anchor = ui::Fill});
    display->mainContainer = main;
    // Stands at the same point as the box, so the glow surrounds it: 240 wide against 112.
    const auto full = main.Empty({.name = "full", .at = {0, 16}});
    Popup::AddGlow(full, {0, 0}, 240, {1, 0.8f, 0.3f, 1});
    display->buttonContainer = full;
    // Shared by the dark picture and the coloured one, so that they cover each other exactly.
    const ui::ImageSettings box{.picture = "icons/gift", .at = {0, 16}, .size = {112, 112}};
    const auto empty = main.Image(box);
    empty->color = {0.25f, 0.22f, 0.42f, 0.9f};
    const auto fill = main.Image(box);
    // Only the lower part of the coloured picture is drawn, up to the fill that Init sets: at 0.3
    // the lowest 30 percent are in colour and the dark box shows above.
    fill->kind = ui::Image::Kind::Filled;
    fill->fillFrom = ui::Image::FillFrom::Bottom;
    display->fillSprite = fill;
    display->countLabel = main.Text({.name = "count",
                                     .text = "0/0",
                                     .at = {0, -52},
                                     .size = {130, 46},
                                     .fontSize = 42,
                                     .style = Popup::Letters(Popup::Hue::Ink)});
    main.Button({.name = "open", .anchor = ui::Fill})
        .OnClick(display, &GiftBoxDisplay::ButtonCallback_OnClick);
    return display;
}

} // namespace ZVMatch3
