/*
 * Checks the path of a seeking missile on its own, then whole flights on boards where red pieces
 * are the goal. The path is a list of pieces, each of which gives a position and a direction for a
 * distance along it. In the flights the missile picks a wanted cell, locks it at launch and hits
 * it on landing, alone or with the effect of the piece it was combined with. WantRed comes first
 * in each of these, because it sets the goals and overwrites the missile settings.
 */
#include <gmock/gmock.h>
#include <set>

#include "match3/board/settings/match3_settings.h"
#include "match3/effect_board.h"
#include "match3/mechanics/missile_way.h"
#include "match3/mechanics/seeking_missile_action.h"

namespace ZVMatch3 {
namespace {

using testing::ElementsAre;
using testing::FloatNear;

// Assigns the whole struct, so fields not named here go back to their defaults. The curves get
// ranges with equal ends, which leave one value each.
void Tune(SeekingMissileActionSettings& settings) {
    settings = {.bigRadiusNormalized = 1,
                .radiusRatio = 0.6f,
                .bigExitDistanceRange = {0.3f, 0.5f},
                .smallExitDistanceRange = {0.2f, 0.5f},
                .bigCircleAccelerationCurve = {.range = {0.25f, 0.25f}},
                .smallCircleAccelerationCurve = {.range = {0.25f, 0.25f}},
                .lineAccelerationCurve = {.range = {0.35f, 0.35f}}};
}

TEST(MissileWay, LeadsSmoothlyToEveryTarget) {
    SeekingMissileActionSettings settings;
    Tune(settings);
    auto isNear = [](engine::Vec3 a, engine::Vec3 b) { return glm::distance(a, b) < 0.01f; };
    const engine::Vec3 start(3, 4, 0);
    // The targets surround the start and include the start itself at (3, 4), where the way still
    // has three pieces.
    for (int x = 0; x < 9; x++)
        for (int y = 0; y < 9; y++)
            for (float variation : {0.0f, 0.3f, 0.99f}) {
                SCOPED_TRACE(testing::Message() << x << "," << y << " " << variation);
                const engine::Vec3 target(x, y, 0);
                auto way = MissileWay(settings, 1, start, target, variation);
                ASSERT_EQ(way.size(), 3u);
                EXPECT_TRUE(isNear(way[0].At(0).position, start));
                for (size_t i = 0; i < 2; i++) {
                    // Where two pieces meet, the direction has to agree as well as the position,
                    // or the missile would turn with a jerk.
                    auto end = way[i].At(way[i].length), next = way[i + 1].At(0);
                    EXPECT_TRUE(isNear(end.position, next.position) && isNear(end.direction, next.direction));
                }
                EXPECT_TRUE(isNear(way[2].At(way[2].length).position, target));
            }
}

TEST(MissileWay, IsALineWhereNoCircleFits) {
    const engine::Vec3 start(3, 4, 0), target(5, 4, 0);
    // The defaults, and large circles with the first angle forced to 0, for a target only 2 away.
    // Both must fall back to a single straight piece.
    for (const SeekingMissileActionSettings& settings :
         {SeekingMissileActionSettings{},
          {.bigRadiusNormalized = 5, .radiusRatio = 0.9f, .overrideBigAngle = true, .bigAngle = 0}}) {
        auto way = MissileWay(settings, 1, start, target, 0.5f);
        ASSERT_EQ(way.size(), 1u);
        EXPECT_EQ(way[0].At(way[0].length).position, target);
    }
}

struct SeekingMissileActionTest : testing::Test {
    // All red pieces are wanted.
    static void WantRed(EffectBoard& test) {
        auto level = std::make_shared<LevelDefinition>();
        level->size = {test.board.size.x, test.board.size.y};
        // More than any of these boards holds, so red stays wanted throughout.
        level->goals = {10, {{.itemColor = ItemColor::Red, .collectCount = 100}}};
        test.game.level = level;
        test.game.goals.Init(*level, test.game);
        Tune(Match3Settings::Instance().seekingMissileSettings);
    }
};

TEST_F(SeekingMissileActionTest, FliesToWhatIsWanted) {
    struct Case {
        bool hasOtherChip;
        ChipType otherChipType;
        const char* hits;
    };
    // The board has one red piece, at (3, 2), so the target is certain. Alone the missile hits
    // just that cell, and with a rocket the whole row. With a bomb it hits the cells up to 2 steps
    // away, across and up or down added together: 4 in the top row, 3 in the next and 1 in the
    // last. In the first case otherChipType is ignored.
    for (const Case& each : {Case{false, ChipType::Bomb,
                                  "- - - 0 -\n"
                                  "- - - - -\n"
                                  "- - - - -\n"},
                             {true, ChipType::HorizontalRocket,
                              "0 0 0 0 0\n"
                              "- - - - -\n"
                              "- - - - -\n"},
                             {true, ChipType::Bomb,
                              "- 0 0 0 0\n"
                              "- - 0 0 0\n"
                              "- - - 0 -\n"}}) {
        EffectBoard test("G B G R B\n"
                         "B Y B Y G\n"
                         ". B G B Y");
        WantRed(test);
        Match3Settings::Instance().flyRocketPieceSettings.speedRange = {10, 10};
        test.Start<SeekingMissileAction>(SeekingMissileAction::Parameters{.hasOtherChip = each.hasOtherChip,
                                                                          .otherChipType = each.otherChipType,
                                                                          .game = &test.game,
                                                                          .startSlot = &test.At(0, 0)});
        // The target is locked at launch, long before it is hit; the start is not.
        EXPECT_EQ(test.At(3, 2).IsAboutToBeDestroyedLocksCount(), 1);
        EXPECT_EQ(test.At(0, 0).LockCount(), 0);
        test.RunToEnd();
        EXPECT_EQ(test.Hits(), each.hits);
        EXPECT_EQ(test.LockedCells(), 0);
    }
}

TEST_F(SeekingMissileActionTest, FliesAsLongAtEveryFrameRate) {
    // The step varies almost fivefold, but the landing must stay at about 1 s.
    for (float stepTime : {1 / 30.0f, 1 / 60.0f, 1 / 144.0f}) {
        EffectBoard test("G B G R B\n"
                         ". Y B Y G");
        WantRed(test);
        // Set after WantRed, which would reset it.
        Match3Settings::Instance().seekingMissileSettings.overrideT = true;
        test.Start<SeekingMissileAction>(
            SeekingMissileAction::Parameters{.game = &test.game, .startSlot = &test.At(0, 0)});
        test.RunToEnd(stepTime);
        EXPECT_EQ(test.HitTimes(0.1f), "- - - 10 -\n"
                                       "- - - - -\n");
    }
}

TEST_F(SeekingMissileActionTest, LandsWhateverTheTuningSays) {
    EffectBoard test(". B G R");
    WantRed(test);
    // Takes back the tuning of WantRed. With nothing but defaults the missile must still land and
    // free its cell, here after about 5 s.
    Match3Settings::Instance().seekingMissileSettings = {};
    test.Start<SeekingMissileAction>(
        SeekingMissileAction::Parameters{.game = &test.game, .startSlot = &test.At(0, 0)});
    test.RunToEnd();
    EXPECT_EQ(test.HitTimes(1), "- - - 5\n");
    EXPECT_EQ(test.LockedCells(), 0);
}

TEST_F(SeekingMissileActionTest, SeveralStartOneAfterAnotherToDifferentTargets) {
    EffectBoard test("R B G R\n"
                     "B Y B Y\n"
                     ". B G R");
    WantRed(test);
    test.Start<ComboSeekingMissileAction>(
        ComboSeekingMissileAction::Parameters{.game = &test.game, .startSlot = &test.At(0, 0)});
    // Holds the actions themselves, so a finished missile stays alive and a later one cannot get
    // its address and be taken for it.
    std::set<std::shared_ptr<BoardAction>> missiles;
    std::vector<float> launchTimes;
    // Looks before each step, the first time at 0, and notes the time when a missile is first
    // seen. The combo action is in the same list, so the cast picks out the missiles.
    for (; test.board.actionManager.ActionCount() > 0; test.Run(EffectBoard::StepTime))
        for (const auto& action : test.board.actionManager.Actions())
            if (dynamic_cast<SeekingMissileAction*>(action.get()) && missiles.insert(action).second)
                launchTimes.push_back(test.board.currentTime);
    EXPECT_THAT(launchTimes,
                ElementsAre(FloatNear(0, 0.02f), FloatNear(0.4f, 0.02f), FloatNear(0.8f, 0.02f)));
    // Three red pieces at (0, 2), (3, 2) and (3, 0) for three missiles, each hit. The other marks,
    // at (0, 0), (1, 0) and (0, 1), are the part of the cross that lies on the board.
    EXPECT_EQ(test.Hits(), "0 - - 0\n"
                           "0 - - -\n"
                           "0 0 - 0\n")
        << "the first also clears a cross around its start";
}

} // namespace
} // namespace ZVMatch3
