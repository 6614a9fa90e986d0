/*
 * Checks the dialogs of the screen stack, and with them the layout of a row and the bars beside a
 * wide picture. A test shows a dialog with callbacks that record what they get, presses its
 * buttons, lets time pass and then compares the record with the name of the screen on top. Who
 * closes a dialog differs: a question with two answers waits for its asker, while a message, a
 * note with one button and the gift box go by themselves.
 */
#include "screens/dialogs/completion_dialog.h"
#include "screens/dialogs/dialog.h"
#include "screens/dialogs/gift_box_screen.h"
#include "screens/dialogs/row.h"
#include "screens/dialogs/text_dialog.h"
#include "screens/level/wide_aspect_bars.h"
#include "screens/screens_fixture.h"

namespace ZVMatch3 {
namespace {

using testing::ElementsAre;

TEST_F(ScreensTest, AQuestionStaysUntilItsAskerPopsIt) {
    std::vector<bool> answers;
    Dialog::Instance()->Show("Exit?", "Stay", "Exit", [&](bool yes) { answers.push_back(yes); });
    EXPECT_EQ(Dialog::Instance()->noLabel->GetText(), "Exit");
    // Both answers reach the callback, in the order of the presses, because the first one does not
    // close the dialog.
    Press("no");
    Press("yes");
    EXPECT_THAT(answers, ElementsAre(false, true));
    EXPECT_EQ(Top(), "dialog");
    PopDialog();
    // With a single button the dialog closes itself, and an empty callback is allowed.
    Dialog::Instance()->Show("Noted", "OK", {});
    Press("ok");
    EXPECT_EQ(Top(), "first");
}

TEST_F(ScreensTest, ATextIsReadBeforeATapClosesIt) {
    auto& dialog = The<TextDialog>();
    int closed = 0;
    dialog.ShowOk({.message = "Well?", .showProgress = true, .fromProgress = 0.25f, .toProgress = 0.5f},
                  [&] { closed++; });
    EXPECT_EQ(dialog.progressTextLabel->GetText(), "25%");
    Seconds(0.3);
    // This tap comes after 0.3 s and is dropped; the one at 0.6 s closes the dialog and calls back
    // once.
    dialog.ButtonCallback_OnClick();
    EXPECT_EQ(Top(), "message");
    Seconds(0.3);
    dialog.ButtonCallback_OnClick();
    EXPECT_EQ(Top(), "first");
    EXPECT_EQ(closed, 1);

    dialog.ShowOk({.message = "Again", .showProgress = true, .fromProgress = 0.25f, .toProgress = 0.5f}, {});
    Seconds(2);
    EXPECT_EQ(dialog.progressTextLabel->GetText(), "50%");
    EXPECT_FLOAT_EQ(dialog.progressBar->Value(), 0.5f);
    // The same dialog is used again, so the progress left on by the last message has to be
    // switched off.
    dialog.ShowOk({.message = "Just this"}, {});
    EXPECT_FALSE(dialog.progressContainer->IsActive());
}

TEST_F(ScreensTest, ATaskComesBackByItsNumber) {
    auto& dialog = The<CompletionDialog>();
    std::vector<int> chosen;
    dialog.Show({.tasks = {{"wheels", 1}, {"doors", 2}, {"seats", 3}},
                 .onComplete = [&](int task) { chosen.push_back(task); },
                 .onCancel = [&] { chosen.push_back(-1); }});
    const auto& rows = dialog.tasksPool.usedObjects;
    ASSERT_EQ(rows.size(), 3);
    EXPECT_EQ(rows[1]->priceLabel->GetText(), "2");
    // The callback gets the index of the row, 1 for the doors, and not their price of 2. The
    // dialog stays open after it, so that Back still finds it and cancels, recorded as -1.
    rows[1]->ButtonCallback_OnClick();
    Back();
    EXPECT_THAT(chosen, ElementsAre(1, -1));

    PopDialog();
    dialog.Show({.tasks = {{"roof", 1}}});
    EXPECT_EQ(dialog.object->AllInChildren<CompletionDialogTask>().size(), 1) << "the others are gone";
}

TEST(Row, StandsInTheMiddle) {
    std::vector<float> places;
    // Things 100 wide with gaps of 20 stand 120 apart. Three of them span two steps, 240, so the
    // first is at -120; a single one has no step and stands at 0.
    for (int i = 0; i < 3; i++) places.push_back(PlaceInRow(i, 3, 100, 20));
    EXPECT_THAT(places, ElementsAre(-120, 0, 120));
    EXPECT_EQ(PlaceInRow(0, 1, 100, 20), 0);
}

TEST_F(ScreensTest, AnEmptyGiftBoxBringsItsSetOnce) {
    const int coins = Coins(), stars = Stars();
    auto& box = The<GiftBoxScreen>();
    box.Show({.title = "For you"});
    const auto expectSetOnce = [&] {
        auto& owned = game::PlayerInventory::Instance();
        EXPECT_EQ(Coins(), coins + 1000);
        EXPECT_EQ(Stars(), stars + 2);
        EXPECT_EQ(owned.OwnedCount(PowerupType::PowerHammer), 3);
        EXPECT_EQ(owned.OwnedCount(BoosterType::VerticalRocketBooster), 6);
        EXPECT_TRUE(EnergyManager::Instance().IsLimitedFreeEnergyActive());
    };
    // The gifts are booked as soon as the box is shown, before any tap.
    expectSetOnce();
    EXPECT_EQ(box.giftItemPool.usedObjects.size(), 8);
    EXPECT_EQ(box.giftItemPool.usedObjects.back()->label->GetText(), "1hr");

    // Another screen in between wakes it again.
    stack.nav->Push(stack.gameScreen, false);
    stack.nav->Pop(true);
    expectSetOnce();
    // The first tap opens the box and the second leaves the screen. The wait comes before each, as
    // the two calls below must count as one tap.
    for (int tap = 0; tap < 2; tap++) {
        Seconds(1.2);
        EXPECT_EQ(box.giftBoxContainer->IsActive(), tap == 0) << "then what was in it is seen";
        box.waitForTap->ButtonCallback_OnTap();
        box.waitForTap->ButtonCallback_OnTap(); // a second finger
    }
    Seconds(0.1);
    EXPECT_EQ(Top(), "first");

    box.Show({.giftsDefinition = {{Gift::CreateCoins(7)}}});
    // 1000 from the set and 7 from this box: gifts that are named take the place of the set.
    EXPECT_EQ(Coins(), coins + 1007);
}

TEST_F(ScreensTest, WideBarsFadeFromWhereTheyAre) {
    auto bars = engine::Instantiate(WideAspectBarsTemplate, stack.nav->object->Children().back());
    bars->SetAlpha(0.4f);
    bars->AnimateHide();
    Seconds(0.5);
    // Half of the way from 0.4 to 0 after half a second, so the fade takes a second from any
    // start. Had it begun at full, 0.5 would be seen here.
    EXPECT_NEAR(bars->canvasGroup->alpha, 0.2f, 0.01f);
    Seconds(0.6);
    EXPECT_FALSE(bars->object->IsActive());
    EXPECT_EQ(bars->canvasGroup->alpha, 0);
}

} // namespace
} // namespace ZVMatch3
