/*
 * Checks the gifts that come with the days and those that come with passed stages. Both lead to
 * the GiftBoxScreen, which books the gifts when it is shown; OpenBox then taps through it. The
 * tests write their own gifts into GiftsDefinitionDB and call UpdateData afterwards, which also
 * plays the part of a restart.
 */
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/powerups/gifts_definition_db.h"
#include "screens/dialogs/gift_box_screen.h"
#include "screens/gifts/daily_gifts_screen.h"
#include "screens/gifts/gift_box_display.h"
#include "screens/screens_fixture.h"

namespace ZVMatch3 {
namespace {

struct GiftsTest : ScreensTest {
    GiftBoxScreen& box = The<GiftBoxScreen>();
    void OpenBox() {
        for (int tap = 0; tap < 2; tap++) {
            Seconds(0.7);
            Press("tap");
        }
        Seconds(0.1);
    }
};

TEST_F(GiftsTest, BringTheFirstDayAtOnceAndTheNextOneLater) {
    auto& screen = The<DailyGiftsScreen>();
    // Seven days of 10 coins each. The loop runs for nine, as the last day is repeated: for day 8,
    // min(8, 6) + 1 gives "Day 7 gift" again, and the sum is 90.
    GiftsDefinitionDB::Instance()->dailyGifts.gifts.assign(7, {GiftsDefinition{{Gift::CreateCoins(10)}}});
    GiftsDefinitionDB::Instance()->UpdateData();
    const auto isLit = [](const auto& card) { return card->selectedStyle.shown[0]->IsActive(); };
    const int coins = Coins();
    for (int day = 0; day < 9; day++) {
        PushDialog(screen, false);
        // Six small cards for the first days and a big one for the seventh, which stays lit from
        // then on.
        for (int i = 0; i < 6; i++) EXPECT_EQ(isLit(screen.smallGiftPanels.usedObjects[i]), i == day);
        EXPECT_EQ(isLit(screen.bigGiftPanels.usedObjects[0]), day >= 6);
        Press("DailyGiftsScreen");
        EXPECT_EQ(box.titleText->GetText(), "Day " + std::to_string(std::min(day, 6) + 1) + " gift");
        EXPECT_EQ(Coins(), coins + 10 * (day + 1));
        OpenBox();
        EXPECT_EQ(Top(), "first");

        PushDialog(screen, false);
        screen.ButtonCallback_OnBackgroundClick(); // too soon
        EXPECT_EQ(Top(), "first");
        // 18.1 hours in two parts, with a restart between them: the time already waited must
        // survive it.
        Pass(17 * 3600);
        GiftsDefinitionDB::Instance()->UpdateData(); // the game starts again
        Pass(1.1 * 3600);
    }
    EXPECT_EQ(Coins(), coins + 90);
}

TEST_F(GiftsTest, AFullBoxIsOpenedOnce) {
    auto* gifts = GiftsDefinitionDB::Instance();
    gifts->gifts = {{5, GiftsDefinition{{Gift::CreateCoins(70)}}},
                    {10, GiftsDefinition{{Gift::CreateCoins(7)}}}};
    gifts->UpdateData();
    Match3StagesDB::Instance()->SetStagesPassed(7);
    const engine::ui::Builder first(*stack.nav->CurrentScreen());
    GiftBoxDisplay& display = *AddGiftBoxDisplay(first, {0, 0}, engine::ui::Center);
    display.Init();
    const int coins = Coins();
    EXPECT_EQ(display.countLabel->GetText(), "7/5");
    Press("open");
    EXPECT_EQ(Coins(), coins + 70);
    OpenBox();
    // The first gift uses up 5 of the 7 stages, so 2 are left towards the next 10 and the bar is
    // filled to 0.2. A click now does nothing.
    EXPECT_EQ(display.countLabel->GetText(), "2/10");
    EXPECT_FALSE(display.buttonContainer->IsActive());
    EXPECT_NEAR(display.fillSprite->fillAmount, 0.2f, 0.001f);
    display.ButtonCallback_OnClick();
    EXPECT_EQ(Top(), "first");
    // 15 less the 5 already used are the 10 that the second gift needs. It is the last one, so the
    // display hides afterwards.
    Match3StagesDB::Instance()->SetStagesPassed(15);
    display.ButtonCallback_OnClick(); // sees that it is full now
    OpenBox();
    EXPECT_EQ(Coins(), coins + 77);
    EXPECT_FALSE(display.mainContainer->IsActive());
}

} // namespace
} // namespace ZVMatch3
