#include <fstream>

#include "engine/driver.h"
#include "flow/level/levels_fixture.h"
#include "match3/board/moves/potential_match.h"

// A player who sees the board plays by touch alone.

namespace ZVMatch3 {
namespace {

struct PlayedByTouch : LevelsTest {
    engine::Driver driver{app};
    std::string script; // all that was done

    void Do(const std::string& line) {
        driver.Do(line);
        script += line + '\n';
    }
    std::string PlaceOf(IntVector2 position) {
        const engine::Vec3 world = Board().LocalToWorldPosition(Board().LocalPositionOfCenter(position));
        const engine::Vec3 at = engine::Camera::Main()->WorldToScreen(world);
        return fmt::format("{:.0f} {:.0f}", at.x, 1080 - at.y);
    }
    // What the lesson asks for, or else the best move.
    std::pair<IntVector2, IntVector2> NextMove() {
        if (Board().IsTutorialActive()) {
            const auto& lesson = Board().level->tutorialMatches[Board().board.userMovesCount];
            return {lesson.slotToSwipe, lesson.exchangeSlot};
        }
        const PotentialMatch move = Board().GetBestPotentialMatchAction();
        if (const auto* plain = move.potentialMatch)
            return {plain->swipeSlot.position, plain->PositionOfSlotMissingForMatch()};
        const auto [powerup, exchange] =
            move.powerupCombine
                ? std::pair{move.powerupCombine->powerupSlot, move.powerupCombine->exchangeSlot}
                : std::pair{move.powerupActivation->powerupSlot, move.powerupActivation->exchangeSlot};
        return {powerup->position, exchange ? exchange->position : powerup->position};
    }
    bool IsReady() { // a lesson keeps the board from resting
        return Board().gameStarted && !Board().IsUserInteractionSuspended() && !Board().IsAnySlotMoving() &&
               (Board().board.isBoardSettled || Board().IsTutorialActive());
    }
};

TEST_F(PlayedByTouch, ALevelIsWon) {
    Do("wait 4");
    while (!Board().goals.IsAllGoalsComplete()) {
        ASSERT_GT(Board().MovesRemaining(), 0);
        for (int i = 0; i < 30 && !IsReady(); i++) Do("wait 0.5");
        ASSERT_TRUE(IsReady());
        const int movesBefore = Board().board.userMovesCount;
        const auto [from, to] = NextMove();
        Do(from == to ? "tap " + PlaceOf(from) : fmt::format("drag {} {} 0.2", PlaceOf(from), PlaceOf(to)));
        Do("wait 1.5");
        ASSERT_EQ(Board().board.userMovesCount, movesBefore + 1) << script;
    }
    Do("wait 8");
    Do("tap 960 540"); // to continue
    Do("wait 3");
    EXPECT_EQ(Board().initParams->levelIndex, 1);
    // To look at it: add pictures to this, and play it with tools/drive.
    std::ofstream(testing::TempDir() + "play_level.txt") << script;
}

} // namespace
} // namespace ZVMatch3
