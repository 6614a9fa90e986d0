/*
 * Checks when the season's panel is available and what its tree of rewards shows for a win streak.
 * Dates are set through the test clock and streaks directly in the player's data, after which the
 * panel has to be told to reset its tree and show the streak.
 */
#include "core/player/player_data.h"
#include "core/screen_fixture.h"
#include "core/texts/custom_localization.h"
#include "events/season/christmas_panel.h"

using namespace game;
using Season = ChristmasPanel::ChristmasEventUtility;

namespace {

struct SeasonTest : ScreenTest {
    SeasonTest() {
        CustomLocalization::Load();
        // The season needs level 26; at 25 it stays closed even on a good date, as the end of the
        // first test shows.
        player.match3Data.level = 26;
    }
    engine::Ref<ChristmasPanel> Panel() {
        return engine::Instantiate(ChristmasPanelTemplate, canvas->object);
    }
    static int Active(const std::vector<engine::Ref<engine::SceneObject>>& nodes) {
        return int(
            std::count_if(nodes.begin(), nodes.end(), [](const auto& node) { return node->IsSetActive(); }));
    }
    PlayerData& player = PlayerData::Current();
};

TEST_F(SeasonTest, LastsFromOctoberToTheMiddleOfJanuary) {
    // January belongs to the season of the year before, so 10 January 2027 gives 2026, while March
    // gives 2027 again. The end is inclusive: midnight of 15 January is still open and one second
    // later is not.
    const struct {
        DateTime now;
        int year;
        bool isOpen;
    } cases[] = {{DateTime::On(2026, 9, 30, 23, 59, 59), 2026, false},
                 {DateTime::On(2026, 10, 1), 2026, true},
                 {DateTime::On(2026, 12, 31, 23), 2026, true},
                 {DateTime::On(2027, 1, 10), 2026, true},
                 {DateTime::On(2027, 1, 15), 2026, true},
                 {DateTime::On(2027, 1, 15, 0, 0, 1), 2026, false},
                 {DateTime::On(2027, 3, 1), 2027, false}};
    for (const auto& each : cases) {
        SetNow(each.now);
        EXPECT_EQ(Season::GetYearOfYear(), each.year) << each.now.Text();
        EXPECT_EQ(Season::Available(), each.isOpen) << each.now.Text();
        EXPECT_EQ(Panel()->object->IsActive(), each.isOpen) << each.now.Text();
    }
    SetNow(DateTime::On(2027, 1, 14, 23));
    EXPECT_EQ(Season::GetRemainingTimeInSeconds(), 3600);
    player.match3Data.level = 25;
    EXPECT_FALSE(Season::Available());
}

TEST_F(SeasonTest, TheTreeShowsWhatIsWonAndWhatIsLeft) {
    auto panel = Panel();
    // Two wins make one step: 3 wins show a streak of 1 and leave two of the three rewards, 4 show
    // 2 and leave one. The marks stop at six, though the text goes on, as 9 wins give 4.
    const struct {
        int wins, marks, rewards;
        const char* text;
        bool hasInfo;
    } cases[] = {{0, 0, 3, "Win streak 0", true},
                 {3, 3, 2, "Win streak 1", true},
                 {4, 4, 1, "Win streak 2", false},
                 {9, 6, 0, "Win streak 4", true}};
    for (const auto& each : cases) {
        player.WinStreakCount = each.wins;
        panel->ResetRewardTree();
        panel->ShowWinStreak();
        EXPECT_EQ(Active(panel->tree3), each.marks) << each.wins;
        EXPECT_EQ(Active(panel->rewardTree), each.rewards) << each.wins;
        EXPECT_EQ(panel->ButtonInfor->IsSetActive(), each.hasInfo) << each.wins;
        EXPECT_EQ(panel->winstreakText->GetText(), each.text);
    }

    // The slider starts from the win before, at 1/6, and moves to 2/6 in about a second. The
    // callback must come only at the end of that.
    player.WinStreakCount = 2;
    bool isDone = false;
    panel->DoAnimation([&] { isDone = true; });
    EXPECT_NEAR(panel->winstreakSlider->Value(), 1 / 6.0, 1e-4);
    Run(0.9);
    EXPECT_FALSE(isDone);
    Run(0.2);
    EXPECT_TRUE(isDone);
    EXPECT_NEAR(panel->winstreakSlider->Value(), 2 / 6.0, 1e-4);
}

} // namespace
