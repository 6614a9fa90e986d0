/*
 * Plays the end of a won level: the winnings are shown, a tap is awaited, and star and coins fly
 * to the currency panel. Show keeps the arguments, Init undoes what an earlier run changed and
 * starts DoWin, and Update steps that routine once a frame. A tap only sets a flag in tapState,
 * which WaitForTap finds at a later step. Star and coins reach the counters through the screen's
 * Display. The wallet is only read here: the counters are set back to the earlier amounts and run
 * up to the present ones.
 */
#include "screens/level/win_screen.h"

#include "core/basics/frame_time.h"
#include "core/inventory/zv_player_settings.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/screen/game_screen.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/gifts/gift_box_display.h"
#include "screens/stack/screen_settings.h"
#include "screens/stack/screen_stack.h"
#include "services/ads/advertisement_manager.h"
#include "services/reports/service_reports.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Ref;
using engine::Routine;
using engine::Vec2;
using engine::Vec3;

namespace {

const WinScreenSettings& Settings() { return ScreenSettings::Get().winScreenSettings; }

bool IsGiftWaiting() {
    const auto* gift = CurrentGift();
    return gift && gift->IsAvailableToCollect();
}

// Now and then, by the stage that comes next.
bool IsTimeToRate(int stage) { return stage == 3 || (stage > 1 && stage % 10 == 1); }

// Where a thing stands, seen from a flat parent.
Vec3 PlaceIn(const engine::SceneObject& parent, Ref<engine::SceneObject> target) {
    // Without a target the flight ends at the parent's own origin.
    if (!target) return Vec3(0);
    const Vec3 place = parent.ToLocal(target->Position());
    return {place.x, place.y, 0};
}

} // namespace

// ---- the star

void WinScreenStar::Show(WinScreen& screen) {
    // A flight leaves the picture moved, turned and scaled, so all three are put back for the next
    // win. DoMoveTo starts from the position set here.
    winScreen = &screen;
    object->SetActive(true);
    engine::SceneObject& shown = *image->object;
    image->SetAlpha(1);
    shown.SetLocalPosition(Vec3(0));
    shown.SetLocalScale(Vec3(1));
    shown.SetLocalEuler(Vec3(0));
}

Routine WinScreenStar::DoMoveTo(Ref<engine::SceneObject> target) {
    const WinScreenSettings settings = Settings();
    engine::SceneObject& shown = *image->object;
    // Both ends are fixed once, in the parent's space, so a counter that moves during the flight
    // isn't followed.
    const Vec3 from = shown.LocalPosition(), to = PlaceIn(*shown.Parent(), target);
    co_await During(settings.starTravelDuration, [&](float t) {
        shown.SetLocalPosition(glm::mix(from, to, t));
        shown.SetLocalEuler({0, 0, t * settings.starRotationAngle});
        shown.SetLocalScale(Vec3(engine::Lerp(1.0f, settings.starEndScale, t)));
    });
    if (auto display = winScreen->Display(CurrencyType::diamonds)) display->ShowShineParticle();
    ZVSoundSystem::Play(SFXType::RecieveStar);
}

// ---- the coins

void WinScreenCoins::Init(int64_t wonCoins, WinScreen& screen) {
    winScreen = &screen;
    // With nothing won this stays off, and DoMoveCoins returns at once, as its count is then 0 or
    // less.
    object->SetActive(wonCoins > 0);
    coinsPool.Clear();
    coinsPool.HideNotUsed();
    DisplayCount(wonCoins);
    ZVUtil::Show(coinImage);
}

void WinScreenCoins::DisplayCount(int64_t count) { ZVUtil::ChangeText(coinsLabel, count); }

// Sends count coins off one after another. Each sets the counter to its part of the way from
// startCoins to endCoins as it lands.
Routine WinScreenCoins::DoMoveCoins(int count, Ref<engine::SceneObject> target, int64_t startCoins,
                                    int64_t endCoins) {
    if (count <= 0) co_return;
    const auto display = winScreen->Display(CurrencyType::coins);
    if (display) display->Init(startCoins);
    const Vec3 to = PlaceIn(*coinsPool.parent, target);
    coinsPool.Clear();
    // Takes all coins in advance but keeps them off; DoMoveCoin turns each on when its turn comes.
    for (int i = 0; i < count; i++) coinsPool.Next(false)->object->SetActive(false);

    const WinScreenSettings& settings = Settings();
    // Spreads the starts so that the last coin lands no later than the star. With 1 s for the
    // star, 0.6 s for a coin and 4 coins the pause is 0.1 s: the last leaves at 0.3 s and lands at
    // 0.9 s. If a coin takes longer than the star, the pause is 0 and all leave together.
    const float pause =
        std::max(0.0f, settings.starTravelDuration - settings.coinTravelDuration) / float(count);
    game::EnumeratorsList flights;
    for (int k = 0; k < count; k++) {
        // For 5 coins from 100 to 180 the shares are 0, 0.25, 0.5, 0.75 and 1, so they land with
        // 100, 120, 140, 160 and 180. A single coin gets 0, which avoids dividing by zero.
        const float share = count > 1 ? float(k) / float(count - 1) : 0;
        const auto counted = startCoins + int64_t(share * float(endCoins - startCoins));
        // The coin taken last leaves first: for 5 coins the indices run from 4 down to 0.
        flights.Add(DoMoveCoin(coinsPool.usedObjects[count - 1 - k], to, counted), pause * float(k));
    }
    while (flights.Update()) co_await NextFrame{};
    // Needed for the exact sum: a single coin lands with startCoins, and the float share can round
    // large amounts.
    if (display) display->DisplayCount(endCoins);
}

Routine WinScreenCoins::DoMoveCoin(Ref<engine::ui::Image> coin, Vec3 target, int64_t coinCount) {
    const WinScreenSettings settings = Settings();
    engine::SceneObject& shown = *coin->object;
    shown.SetLocalPosition(Vec3(0));
    shown.SetLocalScale(Vec3(1));
    shown.SetActive(true);
    co_await During(settings.coinTravelDuration, [&](float t) {
        // The flight starts at the parent's origin, so scaling the target is the whole
        // interpolation.
        shown.SetLocalPosition(target * t);
        shown.SetLocalScale(Vec3(engine::Lerp(1.0f, settings.coinEndScale, t)));
    });
    ZVSoundSystem::Play(SFXType::RecieveCoin);
    if (auto display = winScreen->Display(CurrencyType::coins)) {
        display->ShowShineParticle();
        display->DisplayCount(coinCount);
    }
    shown.SetActive(false);
}

// ---- the screen

void WinScreen::Show(std::shared_ptr<InitArguments> arguments) {
    // Must not be null, and must be stored before Init, which reads through it at once.
    initArguments = std::move(arguments);
    object->SetActive(true);
    BringToFront(*this);
    Init();
}

void WinScreen::Hide() { object->SetActive(false); }

// Gives an empty Ref when there is no panel, so callers test it before they use it.
Ref<CurrencyDisplay> WinScreen::Display(CurrencyType type) const {
    const auto& panel = initArguments->currencyPanel;
    return panel ? panel->DisplayForCurrency(type) : Ref<CurrencyDisplay>();
}

void WinScreen::Init() {
    tapState = {};
    ZVUtil::Hide(tapContainer);
    if (initArguments->game) {
        initArguments->game->StartWinScreenBoardAnimation();
        initArguments->game->SuspendGameSounds();
    }
    if (auto screen = FindOnStack<GameScreen>()) screen->HideVisibleObjects();
    // Takes back the fade of the last run, which left these groups at 0.
    SetAlpha(thingsTofadeAtEnd, 1);
    star->Show(*this);
    // The stars are credited already, so the difference is what this level brought: 12 now and 11
    // before gives 1.
    const auto stars = Wallet().CurrencyCount(CurrencyType::diamonds) - initArguments->previousStars;
    ZVUtil::ChangeText(starsLabel, stars > 0 ? std::to_string(stars) : ""); // none for a level won before
    coins->Init(initArguments->CoinsWon(), *this);
    if (particles) particles->DestroyCreatedObjects();
    // Replaces the routine of an earlier win. The step right after it lets DoWin show its things
    // now and not at the next Update.
    animationEnum = DoWin();
    animationEnum.Step();
    // TakeTap hid these two in the last run.
    ZVUtil::Show(x3Coinbutton);
    ZVUtil::Show(tapClicker);
}

Routine WinScreen::DoWin() {
    // The routine holds the arguments itself, so both callbacks belong to the same win whatever
    // becomes of the member.
    const auto arguments = initArguments;
    ZVSoundSystem::Play(SFXType::WinScreenStart);
    ZVUtil::Show(thingsToHideAtEnd);
    ZVUtil::Show(normalAnimationContainer);
    co_await WaitForTap();
    normalAnimator->Stop();
    // Must be read before CallOnMiddle, after which the answer may differ. Both branches below use
    // this one value, so AskForRating runs exactly once.
    const bool hasGift = IsGiftWaiting(); // it is given now
    arguments->CallOnMiddle();
    if (hasGift) AskForRating(); // the box that covers the room waits beneath
    co_await FlyToCounters(arguments);
    if (!hasGift) {
        // Sooner a pop-up would hide how they fly, and how the counters shine.
        co_await Wait(0.5f);
        ZVUtil::Show(PopupFreeCoins);
        AskForRating();
    }
    // Nothing is awaited between Hide and the last call, so the callback still runs in this step,
    // though the object is already off.
    Hide();
    arguments->CallOnComplete();
}

Routine WinScreen::WaitForTap() {
    // A tap during this time doesn't end the wait, as isWaitingForTap is still false and TakeTap
    // turns it away.
    co_await Wait(minTimeBeforeCanTap);
    // Setting the whole struct clears isTapped as well.
    tapState = {.isWaitingForTap = true};
    ZVUtil::Show(tapContainer);
    while (tapState.isWaitingForTap && !tapState.isTapped) co_await NextFrame{};
}

Routine WinScreen::FlyToCounters(std::shared_ptr<InitArguments> arguments) {
    // The wallet already holds the winnings, so the counters have to be set back before anything
    // flies.
    if (auto display = Display(CurrencyType::diamonds)) display->Init(arguments->previousStars);
    if (auto display = Display(CurrencyType::coins)) display->Init(arguments->previousCoins);
    ZVUtil::Hide(thingsToHideAtEnd);
    ZVUtil::Hide(tapContainer);
    // Limits the pictures, not the sum: with a limit of 10 and 250 won, 10 coins fly and the
    // counter still ends at the full amount. The smaller value is chosen in 64 bits, so a large
    // win can't overflow the int.
    const auto count = int(std::min<int64_t>(arguments->CoinsWon(), Settings().maxCoinsToAnimate));
    game::EnumeratorsList all;
    // The fade and both flights run side by side, and the loop below ends with the longest of
    // them.
    all.Add(DoFadeOut())
        .Add(star->DoMoveTo(arguments->starRect))
        .Add(coins->DoMoveCoins(count, arguments->coinRect, arguments->previousCoins,
                                arguments->CurrentCoins()));
    while (all.Update()) co_await NextFrame{};
    // A first win brings more than the one that flies.
    if (auto display = Display(CurrencyType::diamonds))
        display->DisplayCount(Wallet().CurrencyCount(CurrencyType::diamonds));
}

void WinScreen::AskForRating() {
    const Stage* stage = CurrentStage();
    // Asks at stage 3, then at 11, 21, 31 and so on. Stage 1 would fit the remainder too, but is
    // ruled out by stage > 1.
    if (stage && IsTimeToRate(stage->index)) ZVUtil::Show(PopupRateGame);
}

Routine WinScreen::DoFadeOut() {
    return During(Settings().backgroundFadeOutDuration,
                  [this](float share) { SetAlpha(thingsTofadeAtEnd, 1 - share); });
}

void WinScreen::SetAlpha(const std::vector<Ref<engine::ui::CanvasGroup>>& groups, float alpha) {
    for (const auto& group : groups) ZVUtil::SetAlpha(group, alpha);
}

// ---- a tap

void WinScreen::ButtonCallback_OnTap() {
    const Stage* stage = CurrentStage();
    // An ad comes first only from stage 3 on, and only for a tap that is awaited; other taps are
    // handled at once.
    if (!stage || stage->index < 3 || !tapState.isWaitingForTap) return TakeTap();
    // The answer may come when the screen is gone or hidden, so it holds a Ref and drops the tap
    // in that case.
    game::AdvertisementManager::Instance()->ShowInterstitialAd([me = Ref(this)] {
        if (me && me->object->IsActive()) me->TakeTap();
    });
}

void WinScreen::TakeTap() {
    ZVSoundSystem::Play(SFXType::PopupOpen);
    if (!tapState.isWaitingForTap || tapState.isTapped)
        return ZVUtil::SetActive(PopupFreeCoins, !IsGiftWaiting());
    // Nothing is started from here: WaitForTap sees the flag when it is next stepped, and DoWin
    // goes on from there.
    tapState.isTapped = true;
    ZVUtil::Hide(x3Coinbutton);
    ZVUtil::Hide(tapClicker);

    const Stage* stage = CurrentStage();
    if (stage && stage->index == 44 && !tempData.push_PassLV44_event) {
        // Kept with the screen and not reset by Init, so winning this stage again on the same
        // screen sends no second event.
        tempData.push_PassLV44_event = true;
        game::ServiceReports::Get().Event("Pass LV 44");
    }
}

// ---- how it looks

namespace {

namespace ui = engine::ui;
using Popup::Hue;

Ref<ui::Image> CoinRecipe(ui::Builder& build) {
    return build.Image({.name = "coin", .picture = "icons/coin", .size = {84, 84}});
}
const engine::Template<ui::Image> Coin{"WinScreenCoin", CoinRecipe};

Ref<engine::Animator> Breathe(const ui::Builder& on) {
    auto animator = on.Add<engine::Animator>();
    // Each key is a time and a scale: 1 at the start, 1.05 at 0.8 s and 1 again at 1.6 s, so the
    // loop closes without a jump.
    animator->clips = {{.name = "Wait",
                        .length = 1.6f,
                        .loops = true,
                        .tracks = {{"", engine::Animated::Scale, {{{0, 1}, {0.8f, 1.05f}, {1.6f, 1}}}}}}};
    return animator;
}

Ref<ui::Text> AddCount(const ui::Builder& on, const char* name, Vec2 at) {
    return on.Text({.name = name,
                    .text = "0",
                    .at = at,
                    .size = {320, 96},
                    .fontSize = 84,
                    .style = Popup::Letters(Hue::Brown)});
}

void BuildBackground(const ui::Builder& place, WinScreen& screen) {
    const auto back = place.Empty({.name = "background", .anchor = ui::Fill});
    // One group for the whole background, so DoFadeOut takes shade, light and confetti out
    // together.
    screen.thingsTofadeAtEnd.push_back(back.Add<ui::CanvasGroup>());
    const auto shade = AddShade(back, "shade");
    Popup::AddLight(shade, {.mood = Popup::Mood::Win, .at = {0, 90}});
    Popup::AddConfetti(shade);
}

// A sill with what was won; the ribbon above moves while one looks at it.
void BuildSill(const ui::Builder& place, WinScreen& screen) {
    const auto front = place.Empty({.name = "front", .anchor = ui::Fill});
    front.Image({.picture = "ui/panel", .at = {0, -30}, .size = {900, 500}});
    Popup::AddPlank(front, {0, -150}, {980, 92});
    screen.starsLabel = AddCount(front, "stars", {-200, -150});
    const auto ribbon = front.Empty({.name = "ribbon", .at = {0, 226}});
    Popup::AddRibbon(
        ribbon,
        {.key = "level_complete", .at = {0, 0}, .width = 900, .hue = Hue::Blue, .anchor = ui::Center});
    Popup::AddChick(ribbon, {.at = {0, 138}, .size = 164, .face = Popup::Chick::Face::Happy});
    screen.normalAnimationContainer = ribbon;
    screen.normalAnimator = Breathe(ribbon);
    // The ribbon is a child of front and vanishes with it.
    screen.thingsToHideAtEnd = {front};
}

void BuildWhatFlies(const ui::Builder& place, WinScreen& screen) {
    const auto coins = place.Empty({.name = "coins", .at = {200, 0}});
    screen.coins = coins.Add<WinScreenCoins>();
    const auto heap = coins.Empty({.name = "heap"}); // it goes out as its coins leave
    screen.thingsTofadeAtEnd.push_back(heap.Add<ui::CanvasGroup>());
    screen.coins->coinImage = heap.Image({.picture = "ui/coins_heap", .at = {0, 2}, .size = {280, 211}});
    screen.coins->coinsLabel = AddCount(heap, "won", {0, -150});
    // Beside the heap and not inside it, or the coins would fade with the heap's group while they
    // fly.
    screen.coins->coinsPool.parent = coins.Empty({.name = "flying"});
    screen.coins->coinsPool.prefab = Coin;
    // Kept out of the sill, which FlyToCounters hides before the star sets off. Its x is that of
    // the stars label.
    const auto star = place.Empty({.name = "star", .at = {-200, 14}});
    screen.star = star.Add<WinScreenStar>();
    screen.star->image = star.Image({.name = "picture", .picture = "icons/star", .size = {250, 250}});
}

Ref<WinScreen> Recipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "win screen", .anchor = ui::Fill});
    auto screen = place.Add<WinScreen>();
    BuildBackground(place, *screen);
    const auto clicker = AddTapArea(place, "tap");
    clicker.OnClick(screen, &WinScreen::ButtonCallback_OnTap);
    screen->tapClicker = clicker;
    BuildSill(place, *screen);
    BuildWhatFlies(place, *screen);
    screen->x3Coinbutton = Popup::AddButton(
        place, Popup::ButtonKind::Ad,
        {.name = "thrice", .text = "x3", .at = {200, -284}, .size = {290, 124}, .fontSize = 66});
    // Stays hidden until WaitForTap accepts taps.
    screen->tapContainer = AddTapHint(place, -440).Hidden();
    return screen;
}

} // namespace

const engine::Template<WinScreen> WinScreenTemplate{"WinScreen", Recipe};

} // namespace ZVMatch3
