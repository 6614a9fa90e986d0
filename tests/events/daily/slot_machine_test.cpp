/*
 * Checks the slot machine both as plain arithmetic, the prize of three results and the average
 * over many draws, and as a pop-up whose reels turn for seconds. A play takes its gems and pays
 * its coins at the press, while the label, the confetti and the reward follow later, so the tests
 * look at the player and at the screen at different moments. LetItDraw() fixes the outcome by
 * seeding the random numbers that the play will use.
 */
#include "events/daily/popup_slots_machine.h"
#include "events/daily/slot_machine.h"
#include "events/events_fixture.h"

using namespace game;

namespace {

struct SlotMachineTest : EventsTest {
    // Half a second lets the pop-up finish growing; a shorter time lets a test press while it
    // still grows.
    auto Open(double seconds = 0.5) {
        return EventsTest::Open<PopupSlotsMachine>(PopupType::PopupSlotMachine, seconds);
    }
    // The run's random numbers, set so that the next play ends like that.
    static void LetItDraw(std::function<bool(const SlotMachine::Results&)> isWanted) {
        engine::Random& random = engine::App::Get().random;
        // Tries seeds until the three draws fit, then seeds once more to wind the generator back,
        // so that the play repeats them. The braces evaluate from left to right, which keeps the
        // order of the reels. Nothing else may draw between this and the press, and a wish that no
        // draw can meet would loop without end.
        for (uint32_t seed = 1;; seed++) {
            random.Seed(seed);
            if (isWanted({SlotMachine::RandomResult(0), SlotMachine::RandomResult(1),
                          SlotMachine::RandomResult(2)}))
                return random.Seed(seed);
        }
    }
};

TEST_F(SlotMachineTest, PaysByItsTable) {
    const struct {
        // Each 5 pays 100 wherever it stands: two make 200, three 300. The other symbols pay only
        // as three of a kind, so in {0, 5, 0} the pair of zeros adds nothing.
        SlotMachine::Results results;
        int coins;
    } cases[] = {{{5, 5, 3}, 200},  {{0, 5, 0}, 100},  {{5, 5, 5}, 300},
                 {{1, 1, 1}, 2000}, {{0, 0, 0}, 5000}, {{4, 3, 4}, 0}};
    for (const auto& each : cases)
        EXPECT_EQ(SlotMachine::PrizeOf(each.results), each.coins) << testing::PrintToString(each.results);
}

TEST_F(SlotMachineTest, AMillionPlaysPayWhatTheyShould) {
    constexpr int plays = 1'000'000;
    // A fixed seed gives the same million draws on each run, so the narrow bounds below can't fail
    // by chance.
    engine::App::Get().random.Seed(7);
    double coins = 0, paying = 0;
    for (int i = 0; i < plays; i++) {
        const int prize = SlotMachine::PrizeOf(
            {SlotMachine::RandomResult(0), SlotMachine::RandomResult(1), SlotMachine::RandomResult(2)});
        coins += prize;
        paying += prize > 0;
    }
    EXPECT_NEAR(coins / plays, 118.5, 1);
    EXPECT_NEAR(paying / plays, 0.75, 0.02);
}

TEST_F(SlotMachineTest, TheRibbonTellsOfTheDaysJackpot) {
    // The jackpot's age counts from midnight and is rounded down: at 00:59:59 it is 59 minutes, at
    // 02:00 two hours.
    SetNow(DateTime::On(2026, 3, 10).AddSeconds(59 * 60 + 59));
    auto popup = Open();
    const JackpotLook& news = popup->look.jackpot;
    EXPECT_FALSE(news.banner->object->IsActive());
    // The ribbon is a switch: one press brings the banner to its place at 70, the next puts it
    // away.
    popup->look.ribbon->Press();
    Run(0.5);
    EXPECT_EQ(news.banner->AnchoredPosition().y, 70);
    EXPECT_EQ(news.AgoLabel->GetText(), "59 min ago");
    popup->look.ribbon->Press();
    Run(0.5);
    EXPECT_FALSE(news.banner->object->IsActive());

    SetNow(DateTime::On(2026, 3, 10, 2));
    popup->look.ribbon->Press();
    EXPECT_EQ(news.AgoLabel->GetText(), "2 hours ago");
    Player().gemCount = 5;
    popup->look.BtnSpin->Press();
    Run(0.5);
    EXPECT_FALSE(news.banner->object->IsActive()) << "it would hide what is won";
}

TEST_F(SlotMachineTest, APlayIsPaidAsItBeginsAndToldAsItEnds) {
    Player().gemCount = 5;
    Player().cointCount = 0;
    auto popup = Open(0.1); // it is still growing
    // Put there by the test so that its removal by the play can be seen.
    popup->RibbonsObject = &popup->object->NewChild("ribbons");
    // Comes after opening, so that nothing drawn while the pop-up opens can use up the chosen
    // numbers.
    LetItDraw([](const auto& results) { return SlotMachine::PrizeOf(results) == 100; });
    popup->look.BtnSpin->Press();
    // Both sides of the play are settled at the press, long before the reels stop.
    EXPECT_EQ(Player().gemCount, 0);
    EXPECT_EQ(Player().cointCount, 100);
    Run(2.5);
    Popup::PopupSystem::Instance()->ClosePopup();
    ASSERT_EQ(Top(), PopupType::PopupSlotMachine) << "it can't be closed while it turns";
    EXPECT_FALSE(popup->RibbonsObject);
    EXPECT_FALSE(popup->look.BtnSpin->interactable);
    // The coins are already the player's, but the label must not give the result away before the
    // reels do.
    EXPECT_EQ(popup->look.WonLabel->GetText(), "Won 0 Coins");
    Run(1.5);
    EXPECT_EQ(popup->look.WonLabel->GetText(), "Won 100 Coins");
    CollectReward();
    EXPECT_EQ(Top(), PopupType::PopupSlotMachine);

    popup->look.BtnSpin->Press();
    EXPECT_EQ(Player().PlaySlotsNumber, 1) << "no gem is left";
    // Starts again without saving first, so the 100 coins can only come from what the play itself
    // had saved.
    BeginAgain();
    EXPECT_EQ(Player().cointCount, 100);
}

TEST_F(SlotMachineTest, AJackpotIsCelebratedAndPaidOnce) {
    Player().gemCount = 25;
    Player().cointCount = 0;
    // The first round waits until the celebration ends by itself. The second presses the button
    // during it, which must only cut it short: 25 gems become 20 and then 15, and the coins go
    // from 5000 to 10,000, so no extra play is paid for.
    for (bool isImpatient : {false, true}) {
        auto popup = Open();
        LetItDraw([](const auto& results) { return SlotMachine::IsJackpot(results); });
        popup->look.BtnSpin->Press();
        Run(4.5);
        EXPECT_EQ(Top(), PopupType::PopupSlotMachine);
        EXPECT_TRUE(popup->confetti->IsActive());
        if (isImpatient)
            popup->look.BtnSpin->Press();
        else
            Run(6.7);
        EXPECT_EQ(Top(), PopupType::PopupReward);
        CollectReward();
        EXPECT_EQ(Player().cointCount, isImpatient ? 10'000 : 5000);
        EXPECT_EQ(Player().gemCount, isImpatient ? 15 : 20);
        popup->look.BtnClose->Press();
        Run(0.5);
        EXPECT_EQ(Top(), PopupType::None);
    }
}

TEST_F(SlotMachineTest, CanBeLeftAfterAnotherPopupHasHiddenItsPlay) {
    Player().gemCount = 5;
    auto popup = Open();
    popup->look.BtnSpin->Press();
    // HideTemporary takes the machine off the screen in the middle of its play. Being shown again
    // must leave it closable, not waiting for an end that was cut off.
    Popup::Open(PopupType::PopupIntroduceCollector, {.current = Popup::CurrentPopupBehaviour::HideTemporary});
    Run(0.5);
    Popup::PopupSystem::Instance()->ClosePopup();
    Run(0.5);
    EXPECT_TRUE(popup->CanClose());
}

TEST_F(SlotMachineTest, ItsLightsRunFromTheStartIfToldSo) {
    auto popup = Open();
    const auto lit = [&] {
        // The place of the first light with a flame, or the number of lights if none has one.
        return std::ranges::find(popup->look.lights, engine::GetSprite("ui/things/flame"),
                                 [](const auto& flame) { return flame->sprite; }) -
               popup->look.lights.begin();
    };
    for (bool runs : {false, true}) {
        // Switched off and on around the change because autoPlay takes effect when the object
        // becomes active.
        popup->object->SetActive(false);
        popup->lights->autoPlay = runs;
        popup->object->SetActive(true);
        const auto before = lit();
        Run(0.1);
        EXPECT_EQ(lit() != before, runs);
    }
}

TEST_F(SlotMachineTest, ClosingBeginsWithThePayTable) {
    auto popup = Open();
    popup->look.BtnPayTable->Press();
    Run(0.5);
    // While the pay table is open, neither this call nor the machine's own button may close the
    // machine. Once the table has gone by its own button, the machine's button works again.
    Popup::PopupSystem::Instance()->ClosePopup();
    popup->look.BtnClose->Press();
    EXPECT_EQ(Top(), PopupType::PopupSlotMachine);
    popup->popupPayTable->look.close->Press();
    Run(1.2);
    EXPECT_EQ(Top(), PopupType::PopupSlotMachine);
    EXPECT_FALSE(popup->popupPayTable->look.panel->object->IsActive());
    popup->look.BtnClose->Press();
    Run(0.5);
    EXPECT_EQ(Top(), PopupType::None);
}

} // namespace
