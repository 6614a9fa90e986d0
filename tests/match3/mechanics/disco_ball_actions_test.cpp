/*
 * Runs DiscoBallDestroyAction on small boards and checks how long it takes, what it destroys and
 * which holds it leaves behind. Disco fills the parameters for a ball in the lower left cell that
 * goes after red, and a test adjusts them before it starts the action. EffectBoard then advances
 * the time, and the board's text and lock count show the outcome.
 */
#include <gtest/gtest.h>

#include "match3/board/settings/match3_settings.h"
#include "match3/effect_board.h"
#include "match3/mechanics/disco_ball_actions.h"

namespace ZVMatch3 {
namespace {

struct DiscoBallActions : testing::Test {
    // With replaceWithBombs the caller also has to set bombType, and otherBomb where a second
    // powerup takes part.
    static DiscoParams Disco(EffectBoard& test, bool replaceWithBombs = false) {
        DiscoParams params;
        params.InitWithItemColor(&test.At(0, 0), test.game, ItemColor::Red, replaceWithBombs);
        params.originBomb = test.ChipAt(0, 0);
        return params;
    }
    static constexpr const char* TenRedOnes = "R R R R G R\n"
                                              "d R R R R R";
};

TEST_F(DiscoBallActions, TakeTheirTimeAndThenAllAtOnce) {
    struct Case {
        const char* board;
        bool isInstant;
        float seconds;
    };
    // Ten red pieces take 3 s. One piece takes 2 s, and so does a board with no red at all. The
    // instant variant must be through within the final 0.1 s run.
    for (const Case& each :
         {Case{TenRedOnes, false, 3}, {TenRedOnes, true, 0}, {"d R G", false, 2}, {"d G G", false, 2}}) {
        EffectBoard test(each.board);
        DiscoParams params = Disco(test);
        params.isInstant = each.isInstant;
        test.Start<DiscoBallDestroyAction>(params);
        if (!each.isInstant) {
            // Stops 0.05 s short of the end, and the next run of 0.1 s crosses it: 2.95 s and 3.05
            // s for the ten pieces.
            test.Run(each.seconds - 0.05f);
            EXPECT_EQ(test.Hits().find('0'), std::string::npos);
            // In the two short boards this cell is green, so the hold on generators reaches beyond
            // the pieces to be destroyed.
            EXPECT_TRUE(test.At(2, 0).IsChipGeneratorSuspended());
        }
        test.Run(0.1f);
        EXPECT_EQ(BoardText(test.game).find_first_of("Rd"), std::string::npos) << BoardText(test.game);
        EXPECT_NE(BoardText(test.game).find('G'), std::string::npos);
        EXPECT_EQ(test.LockedCells(), 0);
    }
}

TEST_F(DiscoBallActions, OneThatIsHitTakesASecondAndTheCommonestColor) {
    // Three red pieces against two green ones make red the commonest color.
    EffectBoard test("G R R\n"
                     "d R G");
    const Chip* ball = test.ChipAt(0, 0);
    test.At(0, 0).OnDestroySlot(std::make_shared<SlotDestroyParams>(
        SlotDestroyParams{.isHitByBomb = true, .bombType = ChipType::Bomb}));
    // By 0.95 s the ball has left its own cell, but the red pieces are still in place and
    // protected. They go together before 1.05 s.
    test.Run(0.95f);
    EXPECT_EQ(BoardText(test.game), "G R R\n. R G\n");
    EXPECT_TRUE(test.At(1, 0).IsDestroySuspended());
    test.Run(0.1f);
    EXPECT_EQ(BoardText(test.game), "G . .\n. . G\n");
    EXPECT_EQ(test.LockedCells(), 0);
    test.RunToEnd();
    EXPECT_TRUE(ball->isRemovedFromGame);
}

TEST_F(DiscoBallActions, WithAPowerupMakeMoreOfIt) {
    EffectBoard test("G G G R G G\n"
                     "G G G G G G\n"
                     "d h G G G R");
    Match3Settings::Instance().flyRocketPieceSettings.speedRange = {100, 100};
    DiscoParams params = Disco(test, true);
    params.bombType = ChipType::HorizontalRocket;
    params.otherBomb = test.ChipAt(1, 0);
    test.Start<DiscoBallDestroyAction>(params);
    // Long enough for both red pieces to have become rockets, and too early for these to have gone
    // off.
    test.Run(1);
    for (const Chip* rocket : {test.ChipAt(3, 2), test.ChipAt(5, 0)}) {
        ASSERT_TRUE(rocket && rocket->IsRocket());
        EXPECT_TRUE(rocket->IsDestroySuspended());
    }
    // The direction is not fixed, so it is read while the rocket still exists. An upright one
    // clears (5, 1) and spares (4, 0), a level one does the reverse. The rocket at (3, 2) crosses
    // neither cell, whichever way it points.
    const bool isFirstUpright = test.ChipAt(5, 0)->chipType == ChipType::VerticalRocket;
    test.RunToEnd();
    EXPECT_EQ(test.ChipAt(4, 0) != nullptr, isFirstUpright);
    EXPECT_EQ(test.ChipAt(5, 1) == nullptr, isFirstUpright);
    EXPECT_EQ(test.ChipAt(3, 2), nullptr);
    EXPECT_EQ(test.LockedCells(), 0);
}

TEST_F(DiscoBallActions, BreakWhatIsBesideTheirPieces) {
    EffectBoard test("d G R .");
    // The one red piece lies next to the box, so its destruction takes one of the two levels.
    test.game.AddBoxToSlot(test.At(3, 0), {.boxLevel = 2});
    test.Start<DiscoBallDestroyAction>(Disco(test));
    test.RunToEnd();
    EXPECT_EQ(test.At(3, 0).TotalBlockerLevel(), 1);
}

// As when the drag has shown it before.
TEST_F(DiscoBallActions, CountThePiecesTheyReplace) {
    EffectBoard test("G R G\n"
                     "d m R");
    auto level = std::make_shared<LevelDefinition>();
    level->size = {3, 2};
    level->goals = {10, {{.itemColor = ItemColor::Red, .collectCount = 100}}};
    test.game.level = level;
    test.game.goals.Init(*level, test.game);
    DiscoParams params = Disco(test, true);
    params.bombType = ChipType::Bomb;
    test.Start<DiscoBallDestroyAction>(params);
    test.RunToEnd();
    // The red pieces at (1, 1) and (2, 0) turn into bombs and still count as collected: 100 - 2 =
    // 98.
    EXPECT_EQ(test.game.goals.goals[0]->RemainingCount(), 98);
}

TEST_F(DiscoBallActions, GoOnTheSameWhateverIsShown) {
    // Records the largest offset it was given and whether it was ever partly transparent.
    struct View : engine::Component, TransformView {
        void SetLocalOffsetPosition(engine::Vec3 offset) override {
            way = std::max(way, glm::length(offset));
        }
        void SetAlpha(float alpha) override { fades |= alpha > 0 && alpha < 1; }
        float way = 0;
        bool fades = false;
    };
    std::vector<float> seconds;
    std::vector<int> draws;
    for (bool isShown : {false, true}) {
        EffectBoard test(TenRedOnes);
        Match3Settings::Instance().discoBallDestroyActionSettings.amplitudeRange = {0.04f, 0.08f};
        Match3Settings::Instance().discoBallDestroyActionSettings.angleSpeed = 1;
        View ball, view;
        if (isShown) test.ChipAt(0, 0)->Add(&ball);
        if (isShown) test.ChipAt(1, 0)->Add(&view);
        test.Start<DiscoBallDestroyAction>(Disco(test));
        seconds.push_back(test.RunToEnd());
        // The number drawn after the run depends on how many were drawn before it. A view that
        // used the game's generator would shift it and make play depend on what is shown.
        draws.push_back(test.game.RandomRange(0, 1000000));
        // The limit lies below the smallest amplitude of 0.04. In the run without views nothing is
        // attached, so the recorded values keep their defaults.
        EXPECT_EQ(view.way > 0.03f, isShown);
        EXPECT_EQ(ball.fades, isShown);
    }
    EXPECT_EQ(seconds[0], seconds[1]);
    EXPECT_EQ(draws[0], draws[1]);
}

TEST_F(DiscoBallActions, ProtectTheirPiecesNoLongerThanTheyLast) {
    EffectBoard test("d R G");
    Chip* chip = test.ChipAt(1, 0);
    test.Start<DiscoBallDestroyAction>(Disco(test));
    EXPECT_TRUE(chip->IsDestroySuspended());
    Slot::SwitchChips(&test.At(1, 0), &test.At(2, 0), false); // something has carried it away
    test.RunToEnd();
    EXPECT_FALSE(chip->IsDestroySuspended());
    // The hit belongs to the cell, not to the piece: the green piece now at (1, 0) is destroyed
    // and the red one survives at (2, 0). Its protection still has to be lifted there, or it could
    // never be destroyed again.
    EXPECT_EQ(BoardText(test.game), ". . R\n");
}

} // namespace
} // namespace ZVMatch3
