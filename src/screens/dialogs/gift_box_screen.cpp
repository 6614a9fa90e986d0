/*
 * Credits a gift and then presents it: a closed box drops in, one tap opens it and a second one
 * ends the show. Show stores the arguments and pushes the screen; Enabled books the gift once for
 * each Show and starts the presentation. Since the booking comes first, the gift does not depend
 * on the player's taps. ShowGifts fits the shelf to the number of gifts before InAnimation reveals
 * it.
 */
#include "screens/dialogs/gift_box_screen.h"

#include <algorithm>

#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "core/texts/custom_localization.h"
#include "engine/log.h"
#include "match3/board/levels/booster_config.h"
#include "match3/view/screen/goal_picture.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/dialogs/row.h"
#include "screens/stack/screen_stack.h"

namespace ZVMatch3 {

using engine::Ref;

namespace {

// Takes the place of an empty list in Show and is from then on treated like any other gift,
// crediting included. Each entry has a style in Styles, so each finds its picture.
GiftsDefinition SomeOfEverything() {
    return {{Gift::CreateCoins(1000), Gift::CreatePowerup(PowerupType::Hammer, 2),
             Gift::CreatePowerup(PowerupType::PowerHammer, 3),
             Gift::CreateBooster(BoosterType::BombBooster, 4),
             Gift::CreateBooster(BoosterType::DiscoBooster, 5),
             Gift::CreateBooster(BoosterType::VerticalRocketBooster, 6), Gift::CreateStars(2),
             Gift::CreateEnergy(1)}};
}

} // namespace

void GiftBoxScreen::Show(const ShowArguments& arguments) {
    showArguments = arguments;
    if (showArguments.giftsDefinition.gifts.empty()) showArguments.giftsDefinition = SomeOfEverything();
    // Must be reset before the push, because Enabled reads it together with the stored arguments.
    isCredited = false;
    PushDialog(*this, false);
}

void GiftBoxScreen::Enabled() {
    // Also when a screen over it has gone: that brings no second gift.
    if (!std::exchange(isCredited, true)) showArguments.giftsDefinition.ConsumeGift();
    Init();
}

void GiftBoxScreen::Init() {
    ZVUtil::ChangeText(titleText, showArguments.title);
    // Without a title the whole container goes, so that no empty ribbon is left hanging.
    ZVUtil::SetActive(titleContainer, ZVUtil::HasText(showArguments.title));
    ZVUtil::Hide(giftBoxContainer);
    ZVUtil::Hide(openContainer);
    waitForTap->Hide();

    ShowGifts();
    // The routine lives in a member because it waits for taps long after this call. Assigning a
    // new one also replaces one that is still waiting from an earlier Enabled.
    animation = InAnimation();
    animation.Step();
}

void GiftBoxScreen::ShowGifts() {
    constexpr float widest = 1400; // to which a shelf with few gifts is enlarged
    constexpr float narrowest = 680, edge = 33;
    // The chick stands on the shelf's corner, but no farther from the middle than it can be seen.
    constexpr engine::Vec2 corner{-30, 64};
    constexpr float chickSeen = 600;
    const auto& gifts = showArguments.giftsDefinition.gifts;
    const int count = int(gifts.size());
    const float width = giftItemPool.TemplateSize().x;
    // Few gifts are spread out until the shelf is 680 wide, with equal gaps between them and at
    // both ends. One gift 158 wide gets (680 - 158) / 2 = 261 on either side. With many gifts the
    // result is small or negative, and padding takes over.
    const float gap = std::max(padding, (narrowest - width * float(count)) / float(count + 1));
    FillRow(giftItemPool, count, gap, [&](GiftBoxScreenGiftItem& item, int i) { item.Init(gifts[i]); });
    // Counts the items, the gaps between them and two margins of at least 33. For the single gift
    // that is 158 + 2 * 261 = 680.
    const float needed = (width + gap) * float(count) - gap + 2 * std::max(gap, edge);
    shelf->SetSizeDelta({needed, shelf->SizeDelta().y});
    // A shelf of 680 would allow 1400 / 680, about 2.06, which is cut to 1.4. From a width of 1400
    // on the scale stays 1: the shelf is never made smaller here.
    shelf->object->SetLocalScale(engine::Vec3(engine::Clamp(widest / needed, 1, 1.4f)));
    // Counts from the shelf's left edge. Up to a width of 1140 the chick stands at -30; at 1400 it
    // moves in to 700 - 600 = 100, which keeps it 600 from the middle.
    chick->SetAnchoredPosition({std::max(corner.x, needed / 2 - chickSeen), corner.y});
}

engine::Routine GiftBoxScreen::InAnimation() {
    ZVUtil::Show(giftBoxContainer);
    ZVSoundSystem::Play(SFXType::GiftPresented);
    co_await giftBoxAnimator->PlayToEnd(giftBoxInAnimationName);
    // The first tap is waited for only once the box has landed. It swaps the containers, and the
    // second wait leaves the gifts on view until the player is done.
    co_await waitForTap->DoWaitForTap();
    ZVUtil::Hide(giftBoxContainer);
    ZVUtil::Show(openContainer);
    ZVSoundSystem::Play(SFXType::GiftOpen);
    co_await waitForTap->DoWaitForTap();
    ZVSoundSystem::Play(SFXType::FlyIn);
    // The copy keeps the function alive if it calls Show, which overwrites showArguments. A given
    // callback has to close the screen itself.
    if (auto completed = showArguments.onComplete)
        completed();
    else
        CloseDialog(*this);
}

// Powerups and boosters must match in their subtype as well; for other gifts the type is enough. A
// bomb style thus refuses a disco booster, while the coin style takes any amount of coins.
bool GiftBoxScreenGiftItem::GiftTypeStyle::IsApplicable(const Gift& gift) const {
    if (giftType != gift.giftType) return false;
    if (giftType == Gift::GiftType::Powerup) return powerupType == gift.powerupType;
    return giftType != Gift::GiftType::Booster || boosterType == gift.boosterType;
}

// The first match wins. The pointer leads into giftStyles and holds only while that list is
// unchanged; null means that no style fits.
auto GiftBoxScreenGiftItem::GetApplicableStyle(const Gift& gift) const -> const GiftTypeStyle* {
    for (const GiftTypeStyle& style : giftStyles)
        if (style.IsApplicable(gift)) return &style;
    return nullptr;
}

void GiftBoxScreenGiftItem::Init(const Gift& gift) {
    object->SetActive(true);
    const GiftTypeStyle* style = GetApplicableStyle(gift);
    // Both are set either way, because items come from a pool: one that was blanked for an unknown
    // gift must show its picture again when it is reused.
    ZVUtil::SetActive(imageRepresentation, style != nullptr);
    ZVUtil::SetActive(label, style != nullptr);
    if (!style) {
        engine::LogError("NO APPLICABLE STYLE!!!");
        return;
    }
    ZVUtil::SetSprite(imageRepresentation,
                      style->picture.empty() ? GoalPicture({.chipType = style->chipTypeUsedForRepresentation,
                                                            .itemColor = ItemColor::Uncolored})
                                             : engine::GetSprite(style->picture));
    // Energy is given as time, so its label shows hours; the others show their amount.
    ZVUtil::ChangeText(label, gift.giftType == Gift::GiftType::Energy
                                  ? game::CustomLocalization::GetWith("some_hours", gift.hours)
                                  : std::to_string(gift.amount));
}

// ---- how it looks

namespace {

namespace ui = engine::ui;
using Popup::Hue;

std::vector<GiftBoxScreenGiftItem::GiftTypeStyle> Styles() {
    using enum Gift::GiftType;
    std::vector<GiftBoxScreenGiftItem::GiftTypeStyle> styles{
        {.giftType = Coins, .picture = "ui/coins_heap"},
        {.giftType = Stars, .picture = "icons/star"},
        {.giftType = Energy, .picture = "ui/things/heart_infinity"},
        {.giftType = Powerup, .powerupType = PowerupType::Hammer, .picture = "ui/things/hammer"},
        {.giftType = Powerup, .powerupType = PowerupType::PowerHammer, .picture = "ui/things/power_hammer"}};
    using enum BoosterType;
    // Boosters get no picture name, which makes Init draw the chip they turn into. A gift kind
    // without an entry in this list would appear as a blank item and log an error.
    for (BoosterType type : {BombBooster, DiscoBooster, VerticalRocketBooster, BoosterType::SeekingMissle})
        styles.push_back({.giftType = Booster,
                          .boosterType = type,
                          .chipTypeUsedForRepresentation = BoosterConfig::BoosterToChipType(type)});
    return styles;
}

Ref<GiftBoxScreenGiftItem> ItemRecipe(ui::Builder& build) {
    // ShowGifts takes the width of 158 from here through the pool's TemplateSize, so changing it
    // changes the gaps and the shelf.
    const auto place = build.Empty({.name = "gift", .size = {158, 250}});
    auto item = place.Add<GiftBoxScreenGiftItem>();
    item->giftStyles = Styles();
    place.Image({.picture = "ui/ground_shadow", .at = {0, -52}, .size = {130, 22}, .color = {1, 1, 1, 0.5f}});
    item->imageRepresentation =
        place.Image({.name = "picture", .at = {0, 28}, .size = {164, 164}, .keepsAspect = true});
    item->label = place.Text({.name = "count",
                              .text = "0",
                              .at = {0, -92},
                              .size = {150, 66},
                              .fontSize = 60,
                              .style = Popup::Letters(Hue::Brown)});
    return item;
}
const engine::Template<GiftBoxScreenGiftItem> GiftItem{"GiftBoxScreenGiftItem", ItemRecipe};

void BuildBox(const ui::Builder& place, GiftBoxScreen& screen) {
    const auto closed = place.Empty({.name = "closed box", .at = {0, -40}});
    Popup::AddGlow(closed, {0, 20}, 900, {1, 0.8f, 0.3f, 1});
    // The clip finds this object by its name. The glow is its sibling, not its child, and so stays
    // still while the box drops.
    const auto box = closed.Empty({.name = "box"});
    box.Image({.picture = "ui/things/gift_closed"});
    screen.giftBoxContainer = closed;
    const auto animator = closed.Add<engine::Animator>();
    // InAnimation starts the clip by name and waits for its end, so it must not also start by
    // itself.
    animator->playsOnEnable = false;
    // The box falls from 700 to 0 in 0.45 seconds, hops to 40 and settles at 0.75. Just after
    // landing, at 0.5, it is squashed to 0.82 of its height.
    animator->clips = {
        {.name = "In",
         .length = 0.9f,
         .tracks = {
             {"box", engine::Animated::Y, {{{0, 700, 0, -1600}, {0.45f, 0}, {0.6f, 40}, {0.75f, 0}}}},
             {"box", engine::Animated::ScaleY, {{{0.4f, 1}, {0.5f, 0.82f}, {0.65f, 1.06f}, {0.9f, 1}}}}}}};
    screen.giftBoxAnimator = animator;
    screen.giftBoxInAnimationName = "In";
}

void BuildShelf(const ui::Builder& place, GiftBoxScreen& screen) {
    const auto open = place.Empty({.name = "open box"});
    screen.openContainer = open;
    open.Add<engine::Animator>()->clips = {
        {.name = "Out",
         .length = 0.3f,
         .tracks = {{"", engine::Animated::Scale, {{{0, 0.6f, 0, 4}, {0.18f, 1.06f}, {0.3f, 1}}}}}}};
    Popup::AddConfetti(open);
    const auto panel =
        open.Image({.name = "shelf", .picture = "ui/panel", .at = {0, -10}, .size = {1400, 400}});
    screen.shelf = &ui::RectTransform::On(panel.Object());
    // Stretches with the shelf, 25 short of either end, so it follows when ShowGifts sets a new
    // width.
    panel.Image({.picture = "ui/plank",
                 .at = {0, -76},
                 .size = {0, 92},
                 .anchor = ui::FillMiddle,
                 .margin = {25, 0, 25, 0}});
    screen.giftItemPool.parent = panel.Empty({.name = "gifts", .at = {0, 16}});
    screen.giftItemPool.prefab = GiftItem;
    const auto chick = Popup::AddChick(panel, {.size = 150, .face = Popup::Chick::Face::Happy});
    // Anchored to the corner, so that the position ShowGifts computes is measured from the shelf's
    // left edge.
    chick.Rect().SetAnchor(ui::TopLeft);
    screen.chick = &chick.Rect();
}

Ref<GiftBoxScreen> Recipe(ui::Builder& build) {
    const auto place = AddShade(build, "gift box");
    auto screen = place.Add<GiftBoxScreen>();
    Popup::AddLight(place, {.mood = Popup::Mood::Win});
    BuildBox(place, *screen);
    const auto title = place.Empty({.name = "title", .at = {0, 330}});
    screen->titleContainer = title;
    screen->titleText = Popup::AddRibbon(
        title, {.text = "!", .at = {0, 0}, .width = 740, .hue = Hue::Blue, .anchor = ui::Center});
    BuildShelf(place, *screen);

    const auto tap = AddTapArea(place, "tap");
    // The hint is a child of the tap area and disappears with it, so it is not seen while taps do
    // nothing.
    AddTapHint(tap, -400);
    screen->waitForTap = tap.Add<UIWaitForTap>();
    screen->waitForTap->tapContainer = tap;
    tap.OnClick(screen->waitForTap, &UIWaitForTap::ButtonCallback_OnTap);
    return screen;
}

} // namespace

const engine::Template<GiftBoxScreen> GiftBoxScreenTemplate{"GiftBoxScreen", Recipe};

} // namespace ZVMatch3
