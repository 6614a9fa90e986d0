/*
 * Drives the touch controls with injected fingers on small boards and checks which gestures become
 * a swap, a chosen cell or a chain of fruit boxes. A test calls Play to lay the board, then
 * Touchable to put a camera, the control and its touch surface over it, and touches only after
 * that, since PixelOf works through the control's camera. Touch runs one frame per event, so the
 * control sees the phases one at a time. Results are read from AnimationAssistant's Swaping flag,
 * the move count and the pieces.
 */
#include "classic/blockers/fixed_blockers.h"
#include "classic/classic_board.h"
#include "classic/input/animation_assistant.h"
#include "classic/input/fruits_box_control.h"
#include "engine/draw/camera.h"
#include "engine/draw/screen.h"
#include "engine/input/colliders.h"
#include "engine/input/input.h"

using namespace classic;
using engine::TouchPhase;
using engine::Vec2;

namespace {

// A finger on a screen where a cell is 113 pixels wide.
struct ControlTest : ClassicBoardTest {
    engine::Ref<ControlAssistant> control;

    // The control's type is a parameter because the same scene serves ControlAssistant and
    // FruitsBoxControl. It has to be called again after Restart and Play, before the next touch.
    template <class Control>
    void Touchable() {
        engine::Screen::Get().draws = false;
        engine::SceneObject& root = *app->scenes.Active().root;
        auto camera = root.NewChild("camera").Add<engine::Camera>();
        camera->object->SetPosition({0, 0, -10});
        camera->size = 325;
        control = root.NewChild("control").Add<Control>();
        control->controlCamera = camera;
        auto& glass = root.NewChild("touches");
        glass.Add<engine::BoxCollider2D>()->size = {2000, 2000};
        control->input = glass.Add<game::InputHandler>();
    }
    Vec2 PixelOf(int x, int y) const {
        // Whole pixels keep the offsets exact: added to a fractional start, float rounding could
        // turn a way of 30 pixels into slightly less and miss the limit.
        return glm::round(Vec2(control->controlCamera->WorldToScreen(board->GetSlotPosition(x, y))));
    }
    void Touch(TouchPhase phase, int x, int y, Vec2 pixels = Vec2(0)) {
        engine::InjectTouch(1, phase, PixelOf(x, y) + pixels);
        Frames(1);
    }
    void Swipe(int x, int y, Vec2 pixels) {
        Touch(TouchPhase::Began, x, y);
        Touch(TouchPhase::Moved, x, y, pixels);
        Touch(TouchPhase::Ended, x, y, pixels);
    }
};

// Rows are written from the top down, so (1, 1) is the red piece above a green one. Swapping the
// two makes the bottom row three reds, a valid move that takes the count from 30 to 29.
TEST_F(ControlTest, ThirtyPixelsAreASwipe) {
    Play({.rows = {"GRB", "RGR"}, .isFed = false});
    Touchable<ControlAssistant>();
    Swipe(1, 1, {0, -29.9f});
    EXPECT_FALSE(AnimationAssistant::main()->Swaping);
    Wait(1.1); // it isn't chosen any more
    Swipe(1, 1, {0, -30});
    EXPECT_TRUE(AnimationAssistant::main()->Swaping);
    Settle();
    EXPECT_EQ(game->MoveCount(), 29);
}

// Whatever a frame sees of it: of 0.8 cells, with a thumb beside the board.
TEST_F(ControlTest, QuickSwipesCount) {
    for (int framesASecond : {60, 30})
        for (double duration : {0.017, 0.025, 0.033, 0.05})
            for (int phase = 0; phase < 4; phase++) {
                SCOPED_TRACE(testing::Message()
                             << duration << " s, " << framesASecond << " frames a second, " << phase);
                Restart();
                Play({.rows = {"GRB", "RGR"}, .isFed = false});
                Touchable<ControlAssistant>();
                engine::InjectTouch(1, TouchPhase::Began, {20, 20});
                Frames(1);
                // 90 of the 113 pixels of a cell are the 0.8 cells. The finger reports 120 times a
                // second, so a frame covers two reports at 60 frames a second and four at 30.
                constexpr double sample = 1 / 120.0, way = -90;
                // The phase shifts the frames against the reports. With 0.017 s, 30 frames a
                // second and phase 3, the first frame runs after the third report, so it gets
                // Began, Moved and Ended at once.
                double time = -phase * sample, next = 0;
                for (double t = 0; t <= duration + sample / 2; t += sample) {
                    TouchPhase now = t == 0                      ? TouchPhase::Began
                                     : t + sample / 2 > duration ? TouchPhase::Ended
                                                                 : TouchPhase::Moved;
                    // Reports come in steps of 1/120 s and can overshoot the duration, as 0.0333 s
                    // does for 0.033 s. The limit of 1 keeps the finger from going further than 90
                    // pixels.
                    engine::InjectTouch(2, now, PixelOf(1, 1) + Vec2(0, way * std::min(t / duration, 1.0)));
                    if ((time += sample) >= next) {
                        app->Frame(1.0 / framesASecond);
                        next += 1.0 / framesASecond;
                    }
                }
                Frames(3);
                EXPECT_TRUE(AnimationAssistant::main()->Swaping);
            }
}

TEST_F(ControlTest, ASwipedCandyRollsToTheEndOfItsRow) {
    Play({.rows = {"GRBGB GRG", "RGRBG RGR"}, .isFed = false});
    Touchable<ControlAssistant>();
    board->AddPowerup(1, 1, Powerup::CandyChip);
    Settle();
    // The blank in the row leaves a gap at x = 5, so x = 4 is the last cell the candy can reach
    // from (1, 1).
    KeptChip last = PieceAt(4, 1);
    Swipe(1, 1, {60, 0});
    Settle();
    EXPECT_FALSE(last);
    EXPECT_EQ(game->MoveCount(), 29);
}

// What the system takes away is no move.
TEST_F(ControlTest, ASwipeThatIsBrokenOffDoesNothing) {
    Play({.rows = {"GRB", "RGR"}, .isFed = false});
    Touchable<ControlAssistant>();
    Touch(TouchPhase::Began, 1, 1);
    Touch(TouchPhase::Canceled, 1, 1, {0, -90});
    Frames(2);
    EXPECT_FALSE(AnimationAssistant::main()->Swaping);
}

TEST_F(ControlTest, ATapOnTheNeighbourWithinASecondSwaps) {
    Play({.rows = {"GRB", "RGR"}, .isFed = false});
    Touchable<ControlAssistant>();
    Swipe(1, 1, {0, 0});
    Wait(1.1);
    Swipe(1, 0, {0, 0}); // too late: this one is chosen now
    EXPECT_FALSE(AnimationAssistant::main()->Swaping);
    // (2, 1) touches (1, 0) only at a corner, which doesn't count as a neighbour.
    Swipe(2, 1, {0, 0}); // no neighbour
    EXPECT_FALSE(AnimationAssistant::main()->Swaping);
    // Lets the choice lapse again, so that the next two taps, half a second apart, are judged by
    // themselves.
    Wait(1.1);
    Swipe(1, 0, {0, 0});
    Wait(0.5);
    Swipe(1, 1, {0, 0});
    EXPECT_TRUE(AnimationAssistant::main()->Swaping);
}

// That is where a chosen booster strikes, once.
TEST_F(ControlTest, AFingerPointsOutTheCellThatItLeaves) {
    Play({.rows = {"GRB", "RGR"}, .isFed = false});
    Touchable<ControlAssistant>();
    Touch(TouchPhase::Began, 0, 0);
    // While the finger is down there is no cell yet. It is given out in the frame of the lift and
    // is gone one frame later, so a caller has to ask in that very frame.
    EXPECT_FALSE(control->GetSlotFromTouch());
    Touch(TouchPhase::Ended, 0, 0);
    EXPECT_EQ(control->GetSlotFromTouch(), At(0, 0));
    Frames(1);
    EXPECT_FALSE(control->GetSlotFromTouch());
}

// The finger stays on a piece that can't be moved.
TEST_F(ControlTest, ARefusedSwapShakesOnce) {
    Play({.rows = {"GRB GRG", "RGR RGR"}, .cells = {{{1, 1}, "O1"}}, .isFed = false});
    Touchable<ControlAssistant>();
    Touch(TouchPhase::Began, 1, 1);
    auto angle = [&] { return std::abs(PieceAt(1, 1)->object->LocalEuler().z); };
    Wait(0.04);
    EXPECT_GT(angle(), 1);
    Wait(0.6);
    // The finger is still down here. A control that tried the refused swap again would tilt the
    // piece once more within these frames.
    for (int i = 0; i < 15; i++) {
        Frames(1);
        EXPECT_NEAR(angle(), 0, 1e-3);
    }
}

// A piece is held as the moves run out, and the finger goes on to the offer of more.
TEST_F(ControlTest, ATouchFromBeforeTheLevelsEndMovesNothingAfterIt) {
    Play({.rows = {"GRB", "RGR"}, .isFed = false});
    Touchable<ControlAssistant>();
    Touch(TouchPhase::Began, 1, 1);
    // The flag is set only while the finger moves and lifts. Once it is cleared, the frames that
    // follow must not make up for the swap from (1, 1) to (1, 0).
    game->isGameResult = true;
    Touch(TouchPhase::Moved, 1, 0);
    Touch(TouchPhase::Ended, 1, 0);
    game->isGameResult = false;
    Frames(2);
    EXPECT_FALSE(AnimationAssistant::main()->Swaping);
}

// From a box over a red piece, its red neighbour across the corner, back a step, and on to another box.
TEST_F(ControlTest, AChainOfFruitBoxesGoesWithThePiecesBetween) {
    Play({.rows = {"GBG GRG", "BRB RGR", "RGR BBY"}, .isFed = false});
    // Takes the piece out of the cell before the box goes in, and hands back the block so that the
    // test can stop if it wasn't made.
    auto box = [&](int x, int y) {
        if (auto chip = PieceAt(x, y)) chip->HideChip(false);
        return board->PutBlock(x, y, "FruitsBox", "FruitsBox", IBlockType::FruitsBox);
    };
    ASSERT_TRUE(box(0, 1) && box(2, 1));
    Settle();
    Touchable<FruitsBoxControl>();
    // The lists of the chain belong to the derived control, while the fixture holds its base.
    auto& drag = dynamic_cast<FruitsBoxControl&>(*control);
    Touch(TouchPhase::Began, 0, 1);
    Touch(TouchPhase::Moved, 0, 0);
    Touch(TouchPhase::Moved, 1, 0); // green doesn't follow red
    EXPECT_EQ(drag.listPutToFruitsBoxDrag.size(), 2u);
    Touch(TouchPhase::Moved, 1, 1);
    // A line joins two neighbours of the chain, so three members have two lines. Going back to (0,
    // 0) drops the last member together with its line.
    EXPECT_EQ(drag.listPutToFruitsBoxLineObject.size(), 2u);
    Touch(TouchPhase::Moved, 0, 0);
    EXPECT_EQ(drag.listPutToFruitsBoxLineObject.size(), 1u);
    Touch(TouchPhase::Moved, 1, 1);
    Touch(TouchPhase::Moved, 2, 1);
    EXPECT_EQ(drag.listPutToFruitsBoxDrag.size(), 4u);
    board->BlockCrush(0, 1, false, 0, -1); // hits don't open them
    EXPECT_TRUE(board->GetBlock(0, 1));
    Touch(TouchPhase::Ended, 2, 1);
    Settle();
    EXPECT_EQ(game->MoveCount(), 29);
    EXPECT_FALSE(board->GetBlock(0, 1) || board->GetBlock(2, 1));
    // Three rows of six cells make 18. The chain takes two boxes and two red pieces, and nothing
    // is fed in after them, which leaves 14.
    EXPECT_EQ(board->Chips().size(), 14u);
    EXPECT_TRUE(drag.listPutToFruitsBoxDrag.empty());
}

} // namespace
