/*
 * Checks small parts of the screens: the hidden tester switch, the sound buttons, the lives
 * display, navigation buttons, the money animation and the card carousel. Each test puts its part
 * on the stack or on the current screen, works it by presses or direct calls, and lets measured
 * time pass. The times matter, since several parts ignore, delay or forget input depending on when
 * it comes. Settings and lives belong to the shared player, so the tests read the result there as
 * well as on the screen.
 */
#include "core/texts/zv_format.h"
#include "engine/settings_store.h"
#include "screens/dialogs/in_game_settings_screen.h"
#include "screens/screens_fixture.h"
#include "screens/stack/screen_settings.h"
#include "screens/widgets/card_carousel.h"
#include "screens/widgets/lives_count_display.h"
#include "screens/widgets/money_pickup_animation.h"
#include "screens/widgets/navigation_button.h"
#include "screens/widgets/toggle_sounds_button.h"

namespace ZVMatch3 {
namespace {

TEST_F(ScreensTest, ElevenQuickTapsMakeATester) {
    auto& screen = The<InGameSettingsScreen>();
    const auto& player = game::ZVPlayerSettings::Instance().model;
    PushDialog(screen, false);
    // The pause comes before the tap, so it's the gap to the tap before, also across two calls.
    const auto tap = [&](int times, double pause) {
        for (int i = 0; i < times; i++) {
            Seconds(pause);
            screen.ButtonCallback_OnTesterClick();
        }
    };
    // Ten taps aren't enough, and the eleventh comes after 1.5 seconds, so it counts as 1. Nine
    // more make 10, still one short, and the next makes 11.
    tap(10, 0.5);
    tap(1, 1.5); // too late: the first of a new row
    EXPECT_FALSE(player.isTestUser);
    tap(9, 0.5);
    EXPECT_FALSE(player.isTestUser);
    tap(1, 0.5);
    EXPECT_TRUE(player.isTestUser);
    EXPECT_EQ(screen.testerImage->color.a, 1);
    // The same row of taps switches the tester off again.
    tap(11, 0.5);
    EXPECT_FALSE(player.isTestUser);
}

TEST_F(ScreensTest, SoundsAreSwitchedInTheSettings) {
    PushDialog(The<InGameSettingsScreen>(), false);
    const auto& player = game::ZVPlayerSettings::Instance();
    for (const auto& button : The<InGameSettingsScreen>().object->AllInChildren<ToggleSoundsButton>()) {
        const bool isMusic = button->soundType == ToggleSoundsButton::SoundType::Music;
        // The first click switches off and the second on again, so each button ends as it began.
        for (bool off : {true, false}) {
            button->ButtonCallback_OnClick();
            EXPECT_EQ(isMusic ? player.IsMusicOff() : player.IsSoundFXOff(), off);
            // The stored value is the reverse of off: 1 means enabled. As the default is 1 too,
            // only the 0 proves that something was written.
            EXPECT_EQ(engine::Settings().Int(isMusic ? "music_enabled" : "sfx_enabled", 1), off ? 0 : 1);
            EXPECT_EQ(button->offStyle.shown[0]->IsActive(), off);
            EXPECT_EQ(button->onStyle.shown[0]->IsActive(), !off);
        }
    }
}

TEST_F(ScreensTest, LivesAreCountedOrAwaited) {
    const engine::ui::Builder place(*stack.nav->CurrentScreen());
    auto heart = place.Image({.picture = "icons/heart"});
    auto label = place.Text({.text = "?"});
    BuildLivesCount(place, heart.Object(), label);
    const auto display = place.Object().Get<LivesCountDisplay>();
    auto& energy = EnergyManager::Instance();
    const auto shown = [&] {
        // A little over a second, so that the display renews its text by itself.
        Seconds(1.1);
        return label->GetText();
    };
    energy.FillEnergy();
    EXPECT_EQ(shown(), "Full");
    EXPECT_EQ(display->heartsLivesText->GetText(), "5");
    energy.AddCoins(-2);
    EXPECT_EQ(shown(), "3");
    EXPECT_FALSE(display->heartsLivesText->object->IsActive());
    energy.SetEnergy(0);
    // Renewed at once, because the text is compared with the seconds left at this moment, and
    // waiting would let the two drift apart.
    display->UpdateVisualy();
    EXPECT_EQ(label->GetText(),
              ZVFormat::FormatTimeSpan(game::TimeSpan::FromSeconds(energy.SecToNextCoin())));
    game::PlayerInventory::Instance().BuyTimedItem(game::PlayerInventory::Item::FreeEnergyLimited,
                                                   game::TimeSpan::FromSeconds(3600));
    // An hour without limits, less the 1.1 seconds of waiting, leaves a time that begins with 59
    // minutes.
    EXPECT_EQ(shown().substr(0, 3), "59:");
}

TEST_F(ScreensTest, ANavigationButtonLeadsOnlyToScreens) {
    auto button = stack.nav->object->Add<NavigationButton>();
    button->screenName = "nowhere";
    button->ButtonCallback_OnClick();
    // An unknown name is passed over without an error, and the stack stays as it is.
    EXPECT_EQ(Top(), "first");
    button->screenName = "DailyGiftsScreen";
    button->ButtonCallback_OnClick();
    EXPECT_EQ(Top(), "DailyGiftsScreen");
    Back();
    EXPECT_EQ(Top(), "first");
}

TEST_F(ScreensTest, MoneyIsPickedUpWhenAllOfItIsThere) {
    auto money = engine::Instantiate(MoneyPickup, stack.nav->CurrentScreen().Get());
    const auto& settings = MoneyPickupAnimation::Settings();
    int completed = 0;
    money->Show({.numberOfCoins = 250, .numberOfStars = 10, .onComplete = [&] { completed++; }});
    const auto& elements = money->coinPool.usedObjects;
    // One element for each kind, not for each coin. The stars come first, although the coins are
    // named first in the call.
    ASSERT_EQ(elements.size(), 2);
    EXPECT_EQ(elements[0]->bottomLabel->GetText(), "Design Star");
    EXPECT_EQ(elements[1]->bottomLabel->GetText(), "250");
    // This click must be ignored, as the elements are still there when the way in is over.
    money->Callback_OnClick(); // they are still growing
    // The last element starts later than the first by the whole delay, so both times together
    // cover the way in for all.
    Seconds(settings.inAnimationDuration + settings.totalDelayForInAnimationIndexes);
    EXPECT_TRUE(elements[1]->object->IsActive());
    money->Callback_OnClick();
    // A second click must not start the flight again or complete it twice.
    money->Callback_OnClick();
    Seconds(settings.travelDuration);
    EXPECT_EQ(completed, 0); // the second is later
    // Now the last element has arrived too. Only then is the callback called, once, and the object
    // hidden.
    Seconds(settings.totalDelayForIndexes);
    EXPECT_EQ(completed, 1);
    EXPECT_FALSE(money->object->IsActive());
}

// Its one card is passed, open and active. Choosing it does nothing, so a test sees only that the
// carousel closes.
struct OneCard : CardCarousel {
    std::vector<CarouselCard::Content> Contents() override { return {{.isPassed = true, .isOpen = true}}; }
    int ActiveIndex() override { return 0; }
    void Choose(int) override {}
};

// The last one unlocks no other.
TEST_F(ScreensTest, ACardCanBeChosenAfterItsCelebrationOrInsteadOfIt) {
    const engine::ui::Builder screens(*stack.nav->CurrentScreen()->Parent());
    auto place = screens.Empty({.name = "cards", .anchor = engine::ui::Fill});
    place.Hidden();
    CardCarousel& cards = *place.Add<OneCard>();
    BuildCarousel(place, cards, "rooms");
    // Names card 0 as the one just passed, which starts its celebration. Two seconds later the
    // card must take a press.
    cards.Show({.passed = 0});
    Seconds(2);
    Press("card");
    EXPECT_EQ(Top(), "first");

    cards.Show({.passed = 0});
    // Leaves before any time has passed. Pushed again without Show, the card must not still be
    // locked by the celebration that was cut off.
    Back();
    PushDialog(cards, false);
    Press("card");
    EXPECT_EQ(Top(), "first");
}

} // namespace
} // namespace ZVMatch3
