/*
 * Checks the request for a rating: how its record is written, after how many stages it is due, and
 * how the screen takes the answers. RateCallerSettings keeps the answers and the times shown in a
 * saved record; ShouldShow compares the stages passed with the interval whose turn it is, and
 * OnDialogShow moves on to the next. RatingTest starts with the screen already pushed.
 */
#include "core/saving/proto_io.h"
#include "core/scenes/zv_util.h"
#include "match3/board/levels/match3_stages_db.h"
#include "screens/dialogs/dialog.h"
#include "screens/dialogs/rate_caller_settings.h"
#include "screens/dialogs/rating_screen.h"
#include "screens/screens_fixture.h"

namespace ZVMatch3 {
namespace {

TEST(RateRecord, IsWrittenFieldByField) {
    // Fields at their defaults are left out, so an untouched record takes no bytes. A set flag
    // must be written as 1; a 2 makes the whole record unreadable.
    EXPECT_EQ(contracts::Encode(ProtoModels::AppRateDAO{}), engine::Bytes());
    EXPECT_EQ(contracts::Encode(ProtoModels::AppRateDAO{.userRatedApp = true}), (engine::Bytes{0x28, 0x01}));
    EXPECT_FALSE(contracts::Decode<ProtoModels::AppRateDAO>(engine::Bytes{0x28, 0x02})); // no flag
}

TEST_F(ScreensTest, AsksForARatingNowAndThen) {
    RateCallerSettings settings;
    settings.checkIntervals = {{10}, {30}};
    const auto expectAt = [&](int passed, bool isDue) {
        EXPECT_EQ(settings.ShouldShow(passed), isDue) << passed << " after " << settings.TimesShown();
    };
    expectAt(4, false); // too few
    expectAt(9, false);
    expectAt(10, true);
    Match3StagesDB::Instance()->SetStagesPassed(10);
    settings.OnDialogShow();
    expectAt(14, false);
    expectAt(29, false);
    // The second interval counts from the first stage on, not from the last request, or it would
    // be due at 40. With both used up, even 1000 stages bring no third one.
    expectAt(30, true);
    settings.OnDialogShow();
    expectAt(1000, false);

    settings.OnUserNotLike();
    settings.OnUserRated();
    settings.Reset();
    expectAt(10, true);
    RateCallerSettings later;
    // A second object reads what was saved. Reset takes back the rating and the times shown, while
    // the dislike stays.
    later.ReloadModel();
    EXPECT_TRUE(later.model.userDoesNotLikeApp);
    EXPECT_FALSE(later.model.userRatedApp);
}

struct RatingTest : ScreensTest {
    RatingScreen& screen = The<RatingScreen>();
    RatingTest() { PushDialog(screen); }
    void Answer(bool yes) {
        // The screen drops answers that come too early, so half a second has to pass first.
        Seconds(0.5);
        screen.ButtonPress(yes);
        Seconds(0.1);
    }
};

TEST_F(RatingTest, RecordsANo) {
    EXPECT_TRUE(screen.noLabel->object->IsActive());
    screen.ButtonCallback_OnNo(); // sooner than one can read
    Seconds(0.5);
    EXPECT_EQ(Top(), "rating");
    Press("no");
    Seconds(0.1);
    EXPECT_EQ(Top(), "first");
    EXPECT_TRUE(RateCallerSettings::Instance()->model.userDoesNotLikeApp);
}

TEST_F(RatingTest, ClosesOnlyItself) {
    // The other dialog now lies above the rating screen, which has to take itself out and not
    // whatever is on top.
    Dialog::Instance()->Show("Something else", "OK", {});
    Answer(false);
    EXPECT_EQ(Top(), "dialog");
    EXPECT_FALSE(screen.object->IsActive());
}

TEST_F(RatingTest, GoesOnToTheStore) {
    Answer(true);
    Answer(true); // "Wohoo!!!"
    Answer(true);
    EXPECT_EQ(Top(), "first");
    EXPECT_TRUE(RateCallerSettings::Instance()->model.userRatedApp);
}

// The button itself takes a shorter way than ButtonPress: the screen closes at once and a small
// popup asks instead. Neither "later" nor Back counts as a rating.
TEST_F(RatingTest, OrAsksInShort) {
    Press("yes");
    EXPECT_EQ(Top(), "first");
    EXPECT_TRUE(screen.popUpRate->IsActive());
    screen.ClickLater();
    EXPECT_FALSE(screen.popUpRate->IsActive());
    ZVUtil::Show(screen.popUpRate);
    Back();
    EXPECT_FALSE(screen.popUpRate->IsActive());
    EXPECT_FALSE(RateCallerSettings::Instance()->model.userRatedApp);
}

} // namespace
} // namespace ZVMatch3
