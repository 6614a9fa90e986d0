/*
 * Builds the widgets of the room screen and hands each to the DecorateRoomScreen that drives them.
 * BuildRoomScreen makes the view first, then the controls, the panels and the cover, and sets the
 * list of rooms beside the screen. The order matters: BuildControls copies what BuildRoomView put
 * into roomLoadedStyle. Everything that belongs to just one state of the screen ends up in
 * widgetsToHide and starts hidden, until FinishInit picks a state.
 */
#include "core/scenes/zv_util.h"
#include "rooms/screen/decorate_room_screen.h"
#include "rooms/screen/select_room_screens.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/gifts/gift_box_display.h"
#include "screens/stack/currency_purchase.h"
#include "screens/widgets/navigation_button.h"

namespace ZVMatch3 {

namespace ui = engine::ui;
using engine::Ref;

namespace {

// ---- what sparkles over a thing

engine::ParticleSettings Sparkles(int count, std::vector<engine::Color> colors) {
    // All stars come in one burst at time 0, with the same least and greatest number, so it is
    // exactly `count`. Each grows from nothing to full size at 0.3 of its life and then shrinks
    // away: one that lives 1 s is largest after 0.3 s.
    return {.picture = "effects/star",
            .glows = true,
            .duration = 0.3f,
            .bursts = {{0, count, count}},
            .lifetime = {0.5f, 1.1f},
            .speed = {0.2f, 0.9f},
            .startSize = {0.1f, 0.34f},
            .startAngle = {0, 360},
            .colors = std::move(colors),
            .gravity = -0.4f,
            .spin = {-90, 90},
            .sizeOverLife = {{{0, 0, 0, 6}, {0.3f, 1}, {1, 0}}}};
}

Ref<Match3ParticleSystem> ChangeRecipe(engine::Builder& build) {
    const auto place = build.Child("new look");
    place.Add<engine::ParticleSystem>()->settings = Sparkles(36, {{1, 1, 1, 1}, {0.7f, 0.92f, 1, 1}});
    return place.Add<Match3ParticleSystem>();
}

Ref<Match3ParticleSystem> BuyRecipe(engine::Builder& build) {
    const auto place = build.Child("bought");
    place.Add<engine::ParticleSystem>()->settings =
        Sparkles(70, {{1, 0.95f, 0.6f, 1}, {1, 0.8f, 0.25f, 1}, {1, 1, 1, 1}});
    return place.Add<Match3ParticleSystem>();
}

// ---- the room and what lies over it

// Hidden while there is no room to see.
void BuildRoomView(const ui::Builder& place, DecorateRoomScreen& screen) {
    const auto view = place.Empty({.name = "room", .anchor = ui::Fill});
    // Has no colour but spans the whole view, so taps anywhere on the room reach
    // ItemSelectionButton. It is made before the bubbles and buttons, which lie over it.
    const auto touches = view.Panel({.name = "touches", .anchor = ui::Fill, .color = engine::Clear});
    screen.itemSelect = touches.Add<ItemSelectionButton>();
    const auto bubbles = view.Empty({.name = "speech", .anchor = ui::Fill});
    // One group for all bubbles, through which SetSpeachBubbleAlpha fades them together.
    screen.bubbleGroup = bubbles.Add<ui::CanvasGroup>();
    screen.speachBubblePool.parent = &bubbles.Object();
    screen.speachBubblePool.prefab = CharacterSpeachBubbleTemplate;
    const auto things = view.Empty({.name = "things", .anchor = ui::Fill});
    // The pool makes its buttons under this object, which lies in the view and so vanishes with it
    // when the room is hidden.
    screen.visualItemsPool.parent = &things.Object();
    screen.visualItemsPool.prefab = BuyButton;

    screen.visualObjectParticles = view.Add<VisualObjectParticles>();
    // The first kind plays when ShowVariations opens the looks, the second when they close after a
    // purchase or a change.
    screen.visualObjectParticles->pieceCreatorPools = {
        {VisualObjectParticles::PositionType::ChangeSuccess,
         engine::Template<Match3ParticleSystem>("new look", ChangeRecipe)},
        {VisualObjectParticles::PositionType::BuySuccess,
         engine::Template<Match3ParticleSystem>("bought", BuyRecipe)}};
    screen.roomLoadedStyle.shown = {&view.Object()};
}

// Returns the mark on it, which is shown while a gift waits.
Ref<engine::SceneObject> AddDailyGiftsButton(const ui::Builder& controls) {
    const auto gifts = AddRoundButton(controls, "daily gifts", "icons/calendar", 380);
    const auto toGifts = gifts.Add<NavigationButton>();
    toGifts->screenName = "DailyGiftsScreen";
    gifts.OnClick(toGifts, &NavigationButton::ButtonCallback_OnClick);
    const auto notice =
        gifts.Panel({.name = "notice", .picture = "ui/badge", .at = {-8, -8}, .anchor = ui::TopRight});
    notice.Text({.text = "!", .at = {0, 3}, .fontSize = 40});
    return notice;
}

void BuildControls(const ui::Builder& place, DecorateRoomScreen& screen, const ScreenStack& stack) {
    const Ref<DecorateRoomScreen> me(&screen);
    const StageControls made = BuildStageControls(place, screen);
    screen.loadingSceneStyle = made.loading;
    screen.retryLoadingStyle = made.retry;
    screen.progressBarSprite = made.progressBar;
    // Leads to FinishInit, which looks again for a room to show or load.
    made.retryButton->onClick += {me, &DecorateRoomScreen::ButtonCallback_OnRetry};

    // Most of the buttons below hang under this object, so its single entry in widgetsToHide hides
    // them all at once.
    const ui::Builder controls(*made.controls->object);
    screen.groupFooter = BuildGroupFooter(controls);
    AddRoundButton(controls, "rooms", "icons/home", 100)
        .OnClick(me, &DecorateRoomScreen::ButtonCallback_OnRooms);
    AddRoundButton(controls, "shop", "icons/shop_bag", 240).OnClick(OnCurrencyShowButton);
    screen.giftNotice = AddDailyGiftsButton(controls);
    AddGiftBoxDisplay(controls, {100, 250}, ui::BottomLeft);
    AddRoundButton(controls, "starter pack", "icons/picnic_basket", 240, 232) // over the shop
        .OnClick(stack.buttons, &StackButtons::OpenPopupStarterPack);

    using enum DecorateRoomScreen::UIItemName;
    screen.uiItemSetups = {{PlayButton, made.play},
                           {CoinsBar, made.coins},
                           {HeartsBar, made.lives},
                           {SettingsButton, made.settings}};
    // Normal difficulty has no mark of its own: its style shows nothing, and InitWidgets hides
    // both of these before it applies one.
    screen.levelDifficultyWidgets = {made.hard, made.nightmare};
    screen.hardDifficultySlyle.shown = {made.hard};
    screen.nightmareDifficultySlyle.shown = {made.nightmare};

    // Each state of the screen begins without any of these.
    auto& states = screen.widgetsToHide;
    // Copies the list as it is now, so anything added to roomLoadedStyle later would not be hidden
    // between states.
    states.insert(states.end(), screen.roomLoadedStyle.shown.begin(), screen.roomLoadedStyle.shown.end());
    states.push_back(made.controls->object);
    states.push_back(screen.currencyPanel->object);
    // Hidden right away, so nothing flashes up before the first state is chosen.
    ZVUtil::Hide(states);
}

} // namespace

void BuildRoomScreen(const ui::Builder& place, const ScreenStack& stack) {
    const auto screen = place.Add<DecorateRoomScreen>();
    BuildRoomView(place, *screen);
    BuildControls(place, *screen, stack);
    screen->variationPanel = BuildVariationPanel(place);
    screen->confirmPurchasePanel = BuildConfirmPurchasePanel(place);
    screen->aspectBars = place.Make(WideAspectBarsTemplate).Hidden();
    screen->starConsumeAnimation = place.Make(StarConsumeTemplate).Hidden();
    // Where the star sets out. Its target is given with each purchase, in ShowVariations.
    screen->starConsumeAnimation->originStarTransform = screen->starRect;
    screen->tutorialHand = place.Make(TutorialHand).Hidden();
    // Made last among the parts of this screen, so it lies over all of them until FillLoadingBar
    // hides it.
    const auto cover = place.Panel({.name = "cover", .anchor = ui::Fill, .color = engine::Clear});
    AddGarden(cover, DayTime::Noon);
    screen->Loading = cover;

    // The rooms to choose from lie beside this screen, on the same canvas.
    const ui::Builder screens(*place.Object().Parent());
    const auto rooms = screens.Empty({.name = "rooms", .anchor = ui::Fill}).Hidden();
    BuildCarousel(rooms, *rooms.Add<ScrollableSelectRoomScreen>(), "rooms");
    // Entered in the list that IsCovered searches for other active screens.
    stack.nav->objectsList.push_back({&rooms.Object()});
}

void MainUIRecipe(engine::Builder& build) { BuildScreenStack(build, BuildRoomScreen); }

} // namespace ZVMatch3
