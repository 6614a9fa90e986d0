/*
 * Plays small boards by frames and watches the hint that the game starts by itself: the wait
 * before it, its movement, its end and the move it picks. HintBoard either steps until a hint is
 * alive or asks the game directly for its choice and turns that into text. The fakes put on pieces
 * and into the renderer pool keep extremes and counts, because a hint leaves everything as it
 * found it and the end state alone would show nothing.
 */
#include <gmock/gmock.h>
#include <set>

#include "match3/board/actions/show_potential_match_action.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/played_board.h"

// Which move a hint shows, when it comes and how long it stays.

namespace ZVMatch3 {
namespace {

using testing::ElementsAre;

// Far more reds than a test collects, so the goal stays open and a match doesn't end the game.
const GoalsDefinition HundredReds{20, {{.itemColor = ItemColor::Red, .collectCount = 100}}};

struct HintBoard : PlayedBoard {
    explicit HintBoard(const std::string& text, const GoalsDefinition& goals = HundredReds)
        : PlayedBoard(text, goals) {
        Match3Settings::Instance().showPotentialMatchesSettings = {};
    }
    // Both checks are needed: there is no action before the first hint, and one that has ended may
    // still be held.
    bool IsHintShown() const { return game.showMatchAction && game.showMatchAction->isAlive; }
    // In frames; -1 if none comes within half a minute.
    int WaitForHint() {
        // Sixty frames make a second, so 1800 are the half minute. A frame is played before each
        // look, so the smallest result is 1.
        for (int frame = 1; frame < 1800; frame++) {
            Frames(1);
            if (IsHintShown()) return frame;
        }
        return -1;
    }
    // The way the piece would be moved, as "(1,0) -> (1,1)"; "(1,0)" for a tap.
    std::string Choose(SuggestMoveType type) {
        level->suggestMoveType = type;
        Frames(1);
        const PotentialMatch match = game.ChoosePotentialMatch();
        auto way = [](const Slot* from, const Slot* to) {
            return from->position.ToString() + (to ? " -> " + to->position.ToString() : "");
        };
        // A mix of two powerups is looked at first, then a single powerup, then a plain match,
        // where the way leads from the piece to the cell that still lacks its colour. An empty
        // text means that no move was found.
        if (match.powerupCombine)
            return way(match.powerupCombine->powerupSlot, match.powerupCombine->exchangeSlot);
        if (match.powerupActivation)
            return way(match.powerupActivation->powerupSlot, match.powerupActivation->exchangeSlot);
        if (!match.potentialMatch) return "";
        return way(game.GetSlot(match.potentialMatch->swipeSlot.position),
                   game.GetSlot(match.potentialMatch->PositionOfSlotMissingForMatch()));
    }
};

// The right red, moved one cell to the left, completes the upper row. No other swap on this board
// makes three in a line.
const char* const OneMove = "R R G R\n"
                            "G B Y B";

struct View : engine::Object, TransformView {
    engine::Vec3 scale{1}, offset{0};
    float biggest = 1, farthest = 0, brightness = 1;
    int flashes = 0;

    void SetShowMatchActionLocalScale(engine::Vec3 value) override {
        // Counts only the step from below 1.2 to 1.2 or more, so a flash that stays large for
        // several frames counts once. The old scale is needed for that and is replaced afterwards.
        if (value.x >= 1.2f && scale.x < 1.2f) flashes++;
        scale = value;
    }
    void SetLocalPotentialMatchOffsetPosition(engine::Vec3 value) override {
        offset = value;
        // Left is negative x, so this keeps the longest way to the left; a shift to the right
        // would leave it at 0.
        farthest = std::max(farthest, -value.x);
    }
    void SetBrightness(float value) override { brightness = value; }
};

TEST(Hint, ComesWhenThePlayerAndTheBoardHaveBeenIdle) {
    HintBoard test(OneMove);
    // 120 frames are two seconds of idling; two powerups side by side halve that.
    EXPECT_NEAR(test.WaitForHint(), 120, 2);

    HintBoard withTwoPowerups("R R G R\n"
                              "b b Y B");
    EXPECT_NEAR(withTwoPowerups.WaitForHint(), 60, 2);

    // An input that always reports a touch, so the player never counts as idle. It is declared
    // before the board that points to it and so outlives it.
    struct Finger : engine::Component, BoardInput {
        bool IsActive() const override { return true; }
    } finger;
    HintBoard touched(OneMove);
    touched.game.input = &finger;
    EXPECT_EQ(touched.WaitForHint(), -1);

    HintBoard choosingACell(OneMove);
    choosingACell.board.isPowerupSelectionActive = true;
    EXPECT_EQ(choosingACell.WaitForHint(), -1);
}

TEST(Hint, FlashesElevenTimesAndNudgesOnePiece) {
    HintBoard test(OneMove);
    View matching, moved;
    test.ChipAt(0, 1)->Add(engine::Ref<SlotComponentBehavoiour>(&matching));
    test.ChipAt(3, 1)->Add(engine::Ref<SlotComponentBehavoiour>(&moved));
    test.WaitForHint();
    while (test.IsHintShown()) test.Frames(1);
    // The hint played out above, and the next one needs the same two seconds again.
    EXPECT_NEAR(test.WaitForHint(), 120, 2) << "and then another";
    // Stopped in the frame in which it is first seen, so it adds no flash to the eleven of the
    // first hint, and scale and offset must be back at rest.
    test.game.showMatchAction->Stop();
    for (const View* view : {&matching, &moved}) {
        EXPECT_EQ(view->flashes, 11);
        EXPECT_EQ(view->scale, engine::Vec3(1));
        EXPECT_EQ(view->offset, engine::Vec3(0));
    }
    EXPECT_EQ(matching.farthest, 0);
    EXPECT_NEAR(moved.farthest, 0.5f, 0.01f) << "half a cell to the left";
}

TEST(Hint, KeepsItsSizeWhilePowerupsJump) {
    HintBoard test("R R G R\n"
                   "b b Y B");
    // With jumps this short, some fall within the hint; if they touched the scale as well, the
    // number of flashes would change.
    Match3Settings::Instance().bombJumpSettings = {.duration = 0.1f, .delay = 0.1f};
    View view;
    test.ChipAt(0, 0)->Add(engine::Ref<SlotComponentBehavoiour>(&view));
    test.WaitForHint();
    while (test.IsHintShown()) test.Frames(1);
    EXPECT_EQ(view.flashes, 11);
}

// Around the cells of a hint.
struct Border : engine::Object, TilesRendererPool, TilesRenderer {
    // The pool hands out itself as the renderer, so this one number tells whether a border is up:
    // the size of the hint while shown, 0 once returned.
    size_t cells = 0;

    engine::Ref<TilesRenderer> Next() override { return engine::Ref<TilesRenderer>(this); }
    void ShowBorder(const TilesSlotsProvider& hint) override { cells = hint.GetAllSlots().size(); }
    void ReturnRenderer(engine::Ref<TilesRenderer>) override { cells = 0; }
};

TEST(Hint, GoesWithTheMove) {
    HintBoard test(OneMove);
    Border border;
    test.game.slotsRendererPool = engine::Ref<TilesRendererPool>(&border);
    View view;
    test.ChipAt(0, 1)->Add(engine::Ref<SlotComponentBehavoiour>(&view));
    test.WaitForHint();
    test.Frames(30);
    EXPECT_GT(view.scale.x, 1);
    // The three reds and the cell between them that is to be filled.
    EXPECT_EQ(border.cells, 4u);
    view.brightness = 2; // as it is pressed
    ASSERT_TRUE(test.Swap({3, 1}, {2, 1}));
    test.Frames(1);
    EXPECT_FALSE(test.IsHintShown());
    EXPECT_EQ(border.cells, 0u);
    EXPECT_EQ(view.scale, engine::Vec3(1));
    // The hint puts back the scale that it changed, but the brightness comes from the press and
    // has to survive the hint's end.
    EXPECT_EQ(view.brightness, 2);
}

// ---- which one

// Four blues make a rocket, three reds complete the goal, and the bomb hits neither.
const char* const Choice = "B B G B R R G R\n"
                           "Y G B Y P Y O Y\n"
                           "b O P G O P G P";
const std::string Blues = "(2,1) -> (2,2)", Reds = "(7,2) -> (6,2)";

TEST(Hint, ShowsWhatTheLevelPrefers) {
    struct Case {
        SuggestMoveType type;
        std::string shown;
    };
    // The red match fulfils the goal of three and wins for three of the types; only the one that
    // puts line rockets first takes the four blues.
    for (const Case& each : {Case{SuggestMoveType::Normal, Reds},
                             {SuggestMoveType::HorizontalVerticalMissleFirst, Blues},
                             {SuggestMoveType::BombsFirst, Reds},
                             {SuggestMoveType::MatchesWithoutPowerupCreate, Reds}}) {
        HintBoard test(Choice, {20, {{.itemColor = ItemColor::Red, .collectCount = 3}}});
        EXPECT_EQ(test.Choose(each.type), each.shown) << int(each.type);
    }
}

TEST(Hint, MayBeAnyMoveBetweenTheFirstAndTheLastTwo) {
    HintBoard test(Choice);
    auto choices = [&] {
        std::set<std::string> shown;
        // Twenty draws collected in a set: more than one entry shows that the choice varies, a
        // single one that it is fixed.
        for (int i = 0; i < 20; i++) shown.insert(test.Choose(SuggestMoveType::GoodOnFirstAndLast2));
        return shown;
    };
    EXPECT_GT(choices().size(), 1u);
    test.board.userMovesCount = 1;
    EXPECT_THAT(choices(), ElementsAre(Reds));
    // Of the 20 moves 18 are made, which leaves the last two.
    test.board.userMovesCount = 18;
    EXPECT_THAT(choices(), ElementsAre(Reds));
}

} // namespace
} // namespace ZVMatch3
