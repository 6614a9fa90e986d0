/*
 * Builds the screen where lives are refilled, and shows how many are left. AddLivesShopLook
 * creates the hearts, countdown and buttons once and returns them; ShowHearts can then be called
 * again and again on that look, as it only changes hearts that exist already.
 */
#include "shop/looks/lives_shop_look.h"

#include "shop/looks/goods.h"

namespace game {

namespace ui = engine::ui;
using Popup::Hue;

LivesShopLook AddLivesShopLook(const ui::Builder& place) {
    LivesShopLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Hard, .at = {0, 40}, .hasRays = false});
    const auto cabinet =
        place.Panel({.name = "cabinet", .picture = "ui/things/cabinet", .at = {0, 4}, .size = {1120, 770}});

    // Two shelves: the hearts, and the time until the next.
    const auto row = cabinet.Row({.name = "hearts", .at = {0, 142}, .spacing = 10});
    // Six hearts of 184 with gaps of 10 take 1154, more than the 980 there is, so the row has to
    // shrink.
    Popup::ShrinkToWidth(row, 980);
    for (int i = 0; i < 6; i++)
        look.hearts.push_back(row.Image({.picture = "ui/things/heart", .size = {184, 171}}));
    Popup::AddPlank(cabinet, {0, 34}, {1010, 44});
    look.staminaTimeText = AddCountdown(cabinet, {210, -92});
    // The text's parent is the pill, so the clock grows with the time: 290 by 68 becomes 435 by
    // 102.
    look.staminaTimeText->object->Parent()->SetLocalScale(engine::Vec3(1.5f));
    Popup::AddPlank(cabinet, {0, -212}, {1010, 44});
    Popup::AddChick(
        cabinet,
        {.at = {-290, -96}, .size = 176, .face = Popup::Chick::Face::Sad, .leftWing = -50, .rightWing = 30});
    const Popup::Sticker count = Popup::AddSticker(
        cabinet, {.text = "0", .at = {-520, 330}, .size = 190, .hue = Hue::Yellow, .icon = "icons/heart"});
    look.staminaCountText = count.text;

    Popup::AddRibbon(cabinet, {.key = "lives", .width = 640, .hue = Hue::Red});
    look.lifeByAd = Popup::AddButton(
        cabinet, Popup::ButtonKind::Ad,
        {.name = "life by ad", .text = "+1", .at = {-300, -382}, .size = {320, 140}, .fontSize = 66});
    const auto refill = Popup::AddMainButton(cabinet, {.name = "refill",
                                                       .text = "50",
                                                       .at = {160, 4},
                                                       .icon = "icons/gem",
                                                       .iconSize = {96, 96},
                                                       .textMargin = {130, 28, 150, 10}});
    look.refill = refill;
    // The price in gems is written on the refill button itself, beside the gem.
    look.txtGemPrice = refill->label;
    look.close = Popup::AddCloseButton(cabinet);
    return look;
}

// With count 3 and most 5, the first three hearts are full, the next two empty and the sixth
// hidden. A most above six shows no more than the six hearts there are.
void ShowHearts(const LivesShopLook& look, int count, int most) {
    for (int i = 0; i < int(look.hearts.size()); i++) {
        look.hearts[i]->object->SetActive(i < most);
        // Set for hidden hearts too, so that their picture is right if a later call shows them.
        look.hearts[i]->sprite = engine::GetSprite(i < count ? "ui/things/heart" : "ui/things/heart_empty");
    }
}

} // namespace game
