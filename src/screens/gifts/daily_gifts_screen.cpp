/*
 * Shows the seven gifts of a week and hands out today's. Init runs whenever the screen is enabled:
 * it scales the block of cards to the screen, fills both pools and lets ShowWhenDue choose between
 * the tap hint and the countdown. A tap anywhere closes the screen and, if a gift is due, opens it
 * in the gift box screen. The recipes below build the cards and the screen.
 */
#include "screens/gifts/daily_gifts_screen.h"

#include <algorithm>

#include "core/popups/popup_pieces.h"
#include "core/scenes/navigation_manager.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/texts/custom_localization.h"
#include "match3/view/powerups/gifts_definition_db.h"
#include "rewards/credit.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/dialogs/gift_box_screen.h"
#include "screens/stack/screen_stack.h"
#include "shop/looks/goods.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::Vec2;
using engine::ui::RectTransform;

namespace {

// Null while there are no gift definitions; the callers check for that and still show plain cards.
const GiftsDefinitionDB::DailyGifts* DailyGifts() {
    const auto* gifts = GiftsDefinitionDB::Instance();
    return gifts ? &gifts->dailyGifts : nullptr;
}

} // namespace

// Cards come from a pool, so the marks of a selected day are hidden first and shown again only if
// this day is selected. The index starts at 0 and the label at 1: index 0 reads as day 1.
void DailyGiftsScreenGiftCard::Init(int giftIndex, float giftScale, bool isSelected) {
    ZVUtil::Hide(widgetsToHide);
    ZVUtil::ChangeText(label, game::CustomLocalization::GetWith("day_number", giftIndex + 1));
    ZVUtil::SetScale(gift, engine::Vec3(giftScale));
    if (isSelected) selectedStyle.Apply();
    ZVUtil::SetAlpha(canvasGroup, isSelected ? 1 : alphaWenNotSelected);
}

//     1 2 3  7
//     4 5 6  7
void DailyGiftsScreen::Init() {
    const Vec2 small = smallGiftPanels.TemplateSize(), big = bigGiftPanels.TemplateSize();
    // Three small columns, each followed by padding, then the big card. With the sizes from the
    // recipes: 3 * (280 + 16) + 400 = 1288.
    const float width = 3 * (small.x + padding) + big.x;
    const Vec2 room = RectTransform::Of(*object)->Size() * screenSizePercent;
    // The tighter of the two directions decides, and 1 as the limit keeps the cards from growing
    // beyond their own size. On a screen of 1280 by 720 the room is 1152 by 648, so the scale is
    // 1152 / 1288, about 0.89.
    ZVUtil::SetScale(scalingTransform, engine::Vec3(std::min({room.x / width, room.y / big.y, 1.0f})));

    smallGiftPanels.Clear();
    for (int i = 0; i < 6; i++) {
        // The division is done on whole numbers before the cast, so card 4 gets column 1 and row
        // 1, not row 1.33.
        const auto column = float(i % 3), row = float(i / 3);
        // Positions are those of the middles, counted from the middle of the block. Column 0
        // stands at (280 - 1288) / 2 = -504, and the rows at 153 and -153.
        PlaceCard(smallGiftPanels, i,
                  {(small.x + padding) * column + (small.x - width) / 2, (small.y + padding) * (0.5f - row)});
    }
    smallGiftPanels.HideNotUsed();
    bigGiftPanels.Clear();
    // The seventh day ends flush with the right edge: (1288 - 400) / 2 = 444. Its left edge is
    // then at 244, one padding away from the third column, which ends at 228.
    PlaceCard(bigGiftPanels, 6, {(width - big.x) / 2, 0});
    bigGiftPanels.HideNotUsed();
    ShowWhenDue();
}

// Takes the next card from the pool, places it and sets its state. Days before the current gift
// get the tick: if its index is 3, cards 0 to 2 are ticked. Without a current gift none is.
void DailyGiftsScreen::PlaceCard(ComponentPool<DailyGiftsScreenGiftCard>& pool, int index, Vec2 at) {
    const auto card = pool.Next();
    const auto* gifts = DailyGifts();
    RectTransform::Of(*card->object)->SetAnchoredPosition(at);
    card->Init(index, 1, gifts && gifts->IsSelected(index));
    const auto* next = gifts ? gifts->CurrentDailyGift() : nullptr;
    ZVUtil::SetActive(card->takenMark, next && index < next->index);
}

// Shows either the hint or the countdown, never both. Without definitions it counts as due, so
// past the early return `gifts` can't be null, and the countdown may use it. The countdown is
// given this same method, so that its end brings the hint back.
void DailyGiftsScreen::ShowWhenDue() {
    const auto* gifts = DailyGifts();
    const bool isDue = !gifts || gifts->TimeTillNext().ticks <= 0;
    ZVUtil::SetActive(tapHint, isDue);
    ZVUtil::SetActive(timeLeft, !isDue);
    if (isDue) return timeLeft->End();
    timeLeft->Begin([gifts] { return float(gifts->TimeTillNext().TotalSeconds()); },
                    {this, &DailyGiftsScreen::ShowWhenDue});
}

void DailyGiftsScreen::ButtonCallback_OnBackgroundClick() {
    const auto box = FindOnStack<GiftBoxScreen>();
    const auto* gifts = DailyGifts();
    const auto* today = gifts ? gifts->CurrentDailyGift() : nullptr;
    // The order of the tests matters: `today` can be set only if `gifts` is, so the last test may
    // use `gifts`. If anything is lacking, the tap just closes the screen.
    if (!box || !today || gifts->TimeTillNext().ticks > 0) return PopDialog();
    // This screen leaves the stack before the box is shown, so that the box doesn't open beneath
    // it or get popped in its place.
    NavigationManager::Instance()->Pop(false);
    game::SaveTogether([&] {
        // The box gets its title and gifts before the claim is noted, while `today` is still the
        // current day. Closing the box pops it through onComplete.
        box->Show({.title = game::CustomLocalization::GetWith("day_gift", today->index + 1),
                   .onComplete = PopDialog,
                   .giftsDefinition = today->gifts}); // which credits them
        GiftsDefinitionDB::DailyGifts::OnClaimedDailyCoins();
    });
}

// ---- how it looks

namespace {

namespace ui = engine::ui;
using Popup::Hue;

// Builds a card of either size; what surrounds the gift is placed in proportion to giftSize. The
// tick of a small card, for example, stands at (150 * 0.45, 26 - 150 * 0.4) = (67.5, -34).
Ref<DailyGiftsScreenGiftCard> AddCard(const ui::Builder& build, Vec2 size, float giftSize) {
    const auto place = build.Empty({.name = "day", .size = size});
    auto card = place.Add<DailyGiftsScreenGiftCard>();
    card->canvasGroup = place.Add<ui::CanvasGroup>();
    place.Image({.name = "card", .picture = "ui/shop_card", .anchor = ui::Fill});
    const auto today = place.Image({.name = "today", .picture = "ui/shop_card_gold", .anchor = ui::Fill});
    Popup::AddGlow(today, {0, 20}, giftSize * 1.7f);
    // The golden frame is in both lists: Init hides it for every card, and the selected style
    // shows it again for the chosen day.
    card->widgetsToHide = {&today.Object()};
    card->selectedStyle.shown = {&today.Object()};
    place.Image({.picture = "ui/ground_shadow",
                 .at = {0, 24 - giftSize * 0.5f},
                 .size = {giftSize, 26},
                 .color = {1, 1, 1, 0.5f}});
    card->gift = place.Image({.name = "gift",
                              .picture = "ui/things/gift_closed",
                              .at = {0, 26},
                              .size = Vec2(giftSize),
                              .keepsAspect = true});
    card->takenMark = place.Image(
        {.picture = "ui/mark_tick", .at = {giftSize * 0.45f, 26 - giftSize * 0.4f}, .size = {72, 72}});
    card->label = place.Text({.name = "number",
                              .text = "1",
                              .at = {0, 52},
                              .size = {size.x - 64, 70},
                              .anchor = ui::Bottom,
                              .fontSize = 56,
                              .color = Popup::TextColor});
    return card;
}

// Two small cards and the padding of 16 are as high as the big one: 290 + 16 + 290 = 596. Init
// relies on this when it takes the big card's height for that of the whole block.
Ref<DailyGiftsScreenGiftCard> SmallCardRecipe(ui::Builder& build) { return AddCard(build, {280, 290}, 150); }
Ref<DailyGiftsScreenGiftCard> BigCardRecipe(ui::Builder& build) { return AddCard(build, {400, 596}, 300); }

Ref<DailyGiftsScreen> Recipe(ui::Builder& build) {
    const auto place = AddTapArea(build, "DailyGiftsScreen"); // opened by this name
    auto screen = place.Add<DailyGiftsScreen>();
    place.OnClick(screen, &DailyGiftsScreen::ButtonCallback_OnBackgroundClick);
    place.Add<UILayer>()->escToGoBack = true;
    AddGarden(place, DayTime::Evening);

    const auto cards = place.Empty({.name = "cards", .at = {0, -4}});
    screen->scalingTransform = cards;
    // Both pools share one parent, so a single scale fits all the cards.
    screen->smallGiftPanels.parent = screen->bigGiftPanels.parent = cards;
    screen->smallGiftPanels.prefab = {"SmallGiftCard", SmallCardRecipe};
    screen->bigGiftPanels.prefab = {"BigGiftCard", BigCardRecipe};
    screen->padding = 16;
    Popup::AddRibbon(
        place, {.key = "daily_gifts", .at = {0, 390}, .width = 760, .hue = Hue::Red, .anchor = ui::Center});
    Popup::AddChick(place, {.at = {-540, 386}, .size = 160, .face = Popup::Chick::Face::Happy});
    screen->tapHint = AddTapHint(place, -400);
    // The countdown takes the same place as the tap hint, as only one of them is seen at a time.
    const auto time = game::AddCountdown(place, {0, -400});
    // The component goes on the parent of the text, so hiding timeLeft hides what surrounds the
    // text as well.
    const auto countdown = time->object->Parent()->Add<game::CountdownText>();
    countdown->text = time;
    countdown->showsDays = false;
    screen->timeLeft = countdown;
    return screen;
}

} // namespace

const engine::Template<DailyGiftsScreen> DailyGiftsScreenTemplate{"DailyGiftsScreen", Recipe};

} // namespace ZVMatch3
