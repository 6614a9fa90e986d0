/*
 * Plays whole games through injected touches and checks what the board makes of them. Start builds
 * a camera's view of a board from text or from a level. Touch, Drag and LetGo turn places in cells
 * into screen points and let a frame pass for each touch. Settle then runs the game until it
 * rests, and the tests compare the pieces, the moves that were counted, and the locks and
 * lightning bolts left behind. A test that plays several boards has to call End before the next
 * Start.
 */
#include <algorithm>
#include <fmt/format.h>
#include <sstream>

#include "engine/draw/screen.h"
#include "engine/input/colliders.h"
#include "engine/input/input.h"
#include "engine/log.h"
#include "engine/random.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/levels/level_db.h"
#include "match3/view/input/player_input.h"
#include "match3/view/pieces/lighting_bolt.h"
#include "match3/view/pieces/transform_behaviour.h"
#include "match3_view/pieces_at_rest.h"
#include "match3_view/views_test.h"

// The board played by a finger, in frames of a sixtieth of a second.

namespace ZVMatch3 {
namespace {

using engine::TouchPhase;
using engine::Vec2;
using engine::Vec3;

// One character of a board's text. The colour stays Unknown for pieces that are told by their type
// alone.
struct Letter {
    char letter;
    ChipType chipType;
    ItemColor itemColor = ItemColor::Unknown;
};
// RandomGesturesLeaveNothingBehind picks power-ups by index from 5 on, so the entries from b to m
// have to stay together at that place.
constexpr Letter Letters[] = {{'R', ChipType::Chip, ItemColor::Red},
                              {'G', ChipType::Chip, ItemColor::Green},
                              {'B', ChipType::Chip, ItemColor::Blue},
                              {'Y', ChipType::Chip, ItemColor::Yellow},
                              {'P', ChipType::Chip, ItemColor::Purple},
                              {'b', ChipType::Bomb},
                              {'h', ChipType::HorizontalRocket},
                              {'v', ChipType::VerticalRocket},
                              {'d', ChipType::DiscoBall},
                              {'m', ChipType::SeekingMissle},
                              {'u', ChipType::BunnyChip}};

struct PlayerInputTest : ViewsTest {
    engine::Ref<engine::Camera> camera;
    engine::Ref<Match3Game> game;
    engine::Ref<PlayerInput> player;

    // Nothing is drawn, which saves time, but the screen still needs a size: touches are turned
    // into pixels and back through the camera.
    PlayerInputTest() {
        app.clock.fixedDeltaTime = 1 / 60.0f;
        engine::Screen::Get().draws = false;
        engine::Screen::Get().width = 480;
        engine::Screen::Get().height = 270;
        camera = New("camera").At({0, 0, -10}).Add<engine::Camera>();
        camera->isMain = true;
    }

    void Start(std::shared_ptr<LevelDefinition> level) {
        engine::Builder touches = New("touches"), board = New("board");
        // The touch area is far larger than the boards, so that fingers beside a board are
        // noticed, too.
        touches.Add<engine::BoxCollider2D>()->size = {100, 100};
        auto pointers = touches.Add<InputHandler>();
        game = board.Add<Match3Game>();
        // Container, views and input have to be in place before Init and CreateBoard, since the
        // pieces get their views as the board is made.
        game->boardContainer = &board.Object();
        AddBoardPieces(*game);
        player = AddPlayerInput(*game);
        player->input = pointers;
        player->mainCamera = camera;
        // A fixed seed makes the same pieces fall in each run.
        game->Init(nullptr, {.setRandomSeed = true, .randomSeed = 5});
        game->CreateBoard(std::move(level));
        game->StartGame(false);
        Frames(3);
    }

    // The top row first; new pieces fall in from above.
    void Start(const std::string& text) {
        std::vector<std::string> rows;
        std::istringstream words(text);
        // Each row is put in front of those read before, so the last one ends up at index 0 and
        // rows[y][x] matches the cell (x, y).
        for (std::string row; words >> row;) rows.insert(rows.begin(), row);
        auto level = std::make_shared<LevelDefinition>();
        level->size = {int(rows.front().size()), int(rows.size())};
        level->EnsureSizeAndInit();
        level->goals = {100, {{.collectCount = 100}}};
        for (SlotDefinition& slot : level->slots) {
            const char letter = rows[slot.position.y][slot.position.x];
            // Each letter has to be one of Letters, as the entry found is used without a check.
            const auto* piece = std::ranges::find(Letters, letter, &Letter::letter);
            slot.slotType = SlotType::PlayingSpace;
            slot.chipType = piece->chipType;
            slot.itemColor = piece->itemColor;
            // Only the top row makes new pieces; the rest is filled by what falls.
            slot.generatorSettings.isGeneratorOn = slot.position.y == level->size.height - 1;
        }
        Start(level);
    }

    // The touch area isn't part of the board's object, so both are destroyed, and at once, without
    // waiting for a frame. Otherwise the next Start would find the old ones still at work.
    void End() {
        engine::DestroyNow(player->input->object);
        engine::DestroyNow(game->object);
    }

    // One letter for each cell, row by row from the bottom, so on a board six wide the cell (2, 3)
    // is at 2 + 6 * 3 = 20. Holes, empty cells and pieces without a letter are dots. Colour is
    // compared only for pieces that can match by it, as a power-up is the same letter whatever its
    // colour.
    std::string Board() const {
        std::string text;
        for (const Slot* slot : game->board.slots) {
            const Chip* chip = slot ? slot->GetSlotComponent<Chip>() : nullptr;
            const auto* piece = std::ranges::find_if(Letters, [&](const Letter& each) {
                return chip && each.chipType == chip->chipType &&
                       (!chip->CanFormColorMatches() || each.itemColor == chip->itemColor);
            });
            text += piece != std::end(Letters) ? piece->letter : '.';
        }
        return text;
    }

    // The cell must hold a piece whose view is a TransformBehaviour; with another kind of view the
    // cast throws.
    TransformBehaviour& ViewIn(IntVector2 cell) const {
        return dynamic_cast<TransformBehaviour&>(*game->GetSlot(cell)->GetSlotComponent<Chip>()->View());
    }

    // ---- the finger; places are cells
    Vec2 OnScreen(Vec2 cell) const {
        // Places are measured from the centre of the cell (0, 0), so fractions and places outside
        // the board work as well.
        return camera->WorldToScreen(
            game->LocalToWorldPosition(game->LocalPositionOfCenter({0, 0}) + Vec3(cell, 0)));
    }
    // The frame is part of the touch: the game has taken it in when this returns.
    void Touch(TouchPhase phase, Vec2 cell) {
        engine::InjectTouch(1, phase, OnScreen(cell));
        Frames(1);
    }
    // Takes four frames, one for the press and three for the way. With no way at all the finger
    // stays where it is, which makes a tap. The end is kept for LetGo.
    void Drag(Vec2 from, Vec2 way) {
        Touch(TouchPhase::Began, from);
        for (float share : {0.3f, 0.6f, 1.0f}) Touch(TouchPhase::Moved, from + way * share);
        end = from + way;
    }
    void LetGo() { Touch(TouchPhase::Ended, end); }
    void Swipe(Vec2 from, Vec2 way) {
        Drag(from, way);
        LetGo();
    }

    int Moves() const { return game->board.userMovesCount; }
    size_t Bolts() const { return engine::FindAll<LightingBoltBehaviour>(true).size(); }
    // A cell that was left locked would hold up later moves, so tests look for 0 once the board
    // rests.
    int Locks() const {
        int locks = 0;
        for (const Slot* slot : game->board.slots) locks += slot ? slot->LockCount() : 0;
        return locks;
    }
    // Waits 30 seconds of play at most. A frame runs before the first look, so that the flag isn't
    // one from before the last touch.
    bool Settle() {
        for (int i = 0; i < 1800; i++) {
            Frames(1);
            if (game->board.isBoardSettled) return true;
        }
        return false;
    }

    // Where the finger was last, in cells; LetGo lifts it there.
    Vec2 end{0};
};

const std::string Plain = "GBGBYP RRGBYB GBRYBG BGYBGY YPBGPB"; // the red piece below moves up into a line

TEST_F(PlayerInputTest, MovesAreMadeWhenTheirPreviewHasBeenSeen) {
    struct Case {
        const char* name;
        std::string board;
        Vec2 from, way;
        float seconds;
    };
    // The boards differ only in the cell (2, 2) and, for two bombs, the one beside it. A bomb on
    // its own goes off after a shorter preview than a match or a pair, and the disco ball takes
    // longest.
    for (const Case& each :
         {Case{"match", Plain, {2, 2}, {0, 0.8f}, 0.5f},
          Case{"tapped bomb", "GBGBYP RRGBYB GBbYBG BGYBGY YPBGPB", {2, 2}, {0, 0}, 0.25f},
          Case{"swiped bomb", "GBGBYP RRGBYB GBbYBG BGYBGY YPBGPB", {2, 2}, {0, 0.8f}, 0.25f},
          Case{"two bombs", "GBGBYP RRGBYB GBbbBG BGYBGY YPBGPB", {2, 2}, {0.8f, 0}, 0.5f},
          Case{"disco ball", "GBGBYP RRGBYB GBdYBG BGYBGY YPBGPB", {2, 2}, {0, 0.8f}, 0.75f}}) {
        SCOPED_TRACE(each.name);
        Start(each.board);
        Drag(each.from, each.way);
        EXPECT_TRUE(player->IsActive());
        LetGo();
        int frames = each.way == Vec2(0) ? 4 : 1; // it has been shown: from the press, or the end of the drag
        // The limit of 200 frames ends the wait if no move comes; the time is then far off and the
        // test fails.
        for (; Moves() == 0 && frames < 200; frames++) Frames(1);
        // The tolerance of 0.05 seconds is three frames.
        EXPECT_NEAR(float(frames) / 60, each.seconds, 0.05f);
        EXPECT_TRUE(Settle());
        EXPECT_EQ(Moves(), 1);
        EXPECT_EQ(Bolts(), 0u);
        EXPECT_EQ(Locks(), 0);
        End();
    }
}

// A screen samples the finger 120 times a second, whenever frames come. A power-up would else fire in place.
TEST_F(PlayerInputTest, EverySwipeCountsHoweverQuick) {
    constexpr double Sample = 1 / 120.0;
    const Vec2 from{2, 2}, way{0, 1.1f};
    for (const char* board : {"GBGBYP RRGBYB GBRYBG BGYBGY YPBGPB", "GBGBYP RRGBYB GBbYBG BGYBGY YPBGPB"})
        for (int fps : {30, 60})
            for (double seconds : {0.017, 0.025, 0.035, 0.05, 0.08, 0.12, 0.2})
                for (double phase = 0; phase < 1.0 / fps; phase += 1 / 240.0) {
                    // The trace names the exact timing, as a failure may depend on where the
                    // samples fall between two frames.
                    SCOPED_TRACE(
                        fmt::format("{} at {} Hz, {} s, {} s after a frame", board, fps, seconds, phase));
                    // The frame length has to be set before Start, which already runs frames.
                    app.clock.fixedDeltaTime = 1.0f / float(fps);
                    Start(board);
                    std::string swapped = Board();
                    // The expected board has the cells (2, 2) and (2, 3) exchanged, on a board six
                    // wide.
                    std::swap(swapped[2 + 6 * 2], swapped[2 + 6 * 3]);
                    engine::InjectTouch(1, TouchPhase::Began, OnScreen(from));
                    // The finger comes down `phase` after a frame, so the next frame is due a
                    // frame's length less that. All times from here on are counted from the press.
                    double frame = 1.0 / fps - phase;
                    // Frames that are due before a sample run first, so several samples can arrive
                    // between two frames. At 30 Hz with a swipe of 0.017 seconds and phase 0, the
                    // press, two moves and the release all come before the first frame at 0.033.
                    for (double at = Sample; at < seconds; at += Sample) {
                        for (; frame < at; frame += 1.0 / fps) Frames(1);
                        engine::InjectTouch(1, TouchPhase::Moved, OnScreen(from + way * float(at / seconds)));
                    }
                    for (; frame < seconds; frame += 1.0 / fps) Frames(1);
                    engine::InjectTouch(1, TouchPhase::Ended, OnScreen(from + way));
                    Frames(2);
                    // The release has to be taken in within these two frames, or the next board
                    // would start with a finger down.
                    ASSERT_FALSE(player->input->IsAnyDown());
                    EXPECT_TRUE(player->IsActive()); // until its preview has been seen
                    EXPECT_EQ(Board(), swapped);
                    End();
                }
}

TEST_F(PlayerInputTest, AQuickPlayersNextMoveCountsToo) {
    // The pattern of six columns stands here twice, so the cell (8, 2) has the same neighbours and
    // the same move as (2, 2), six columns further on.
    const std::string pieces = "GBGBYPGBGBYP RRGBYBRRGBYB GBRYBGGBRYBG BGYBGYBGYBGY YPBGPBYPBGPB",
                      bombs = "GBGBYPGBGBYP RRGBYBRRGBYB GBbYBGGBbYBG BGYBGYBGYBGY YPBGPBYPBGPB";
    struct Case {
        std::string board;
        Vec2 way;
    };
    // Swiped pieces, swiped bombs and tapped bombs each get a second move 0, 5 or 12 frames after
    // the first.
    for (const Case& each : {Case{pieces, {0, 0.8f}}, Case{bombs, {0, 0.8f}}, Case{bombs, {0, 0}}})
        for (int pause : {0, 5, 12}) { // the first one's preview is still shown
            SCOPED_TRACE(fmt::format("{} {} {}", each.board, each.way.y, pause));
            Start(each.board);
            Swipe({2, 2}, each.way);
            Frames(pause);
            Swipe({8, 2}, each.way);
            EXPECT_TRUE(Settle());
            // Both count: the second swipe neither replaces the first nor is lost while that one
            // is shown.
            EXPECT_EQ(Moves(), 2);
            EXPECT_EQ(Bolts(), 0u);
            EXPECT_EQ(Locks(), 0);
            End();
        }
}

TEST_F(PlayerInputTest, FingersBesideTheBoardDontPlay) {
    Start(Plain);
    // This finger has its own number and is never lifted, so it still rests there while the first
    // one plays.
    engine::InjectTouch(7, TouchPhase::Began, OnScreen({-2, 2})); // a thumb that holds the phone
    Frames(10);
    EXPECT_FALSE(player->IsActive());
    Swipe({2, 2}, {0, 0.8f});
    EXPECT_TRUE(Settle());
    EXPECT_EQ(Moves(), 1);

    End();
    // The green piece at (1, 4) has red ones on both sides, and below it is a red one between two
    // greens: changing the two makes a line in each row.
    Start("RGRBYP GRGBYB GBPYBG BGYBGY YPBGPB");
    Swipe({1, 4}, {0, 3}); // over the edge: nothing to change places with
    EXPECT_TRUE(Settle());
    EXPECT_EQ(Moves(), 0);
    // The finger ends at y = -2, below the board. What counts is the neighbour it went towards, so
    // the move is made.
    Swipe({1, 4}, {0, -6}); // ends beside the board
    EXPECT_TRUE(Settle());
    EXPECT_EQ(Moves(), 1);
}

TEST_F(PlayerInputTest, ATouchThatTheSystemTakesAwayMakesNoMove) {
    // Swipe and tap are tried on both a plain piece and a bomb. A bomb is the harder case, since
    // even a touch without any way would set it off when it ends.
    for (const char* board : {"GBGBYP RRGBYB GBRYBG BGYBGY YPBGPB", "GBGBYP RRGBYB GBbYBG BGYBGY YPBGPB"})
        for (Vec2 way : {Vec2(0), Vec2(0, 0.8f)}) {
            SCOPED_TRACE(fmt::format("{} {}", board, way.y));
            Start(board);
            const std::string before = Board();
            Drag({2, 2}, way);
            // The touch is taken away without an end at a place, so what had been shown has to be
            // taken back.
            engine::InjectLetGo(); // the player leaves the app
            EXPECT_TRUE(Settle());
            EXPECT_EQ(Board(), before);
            EXPECT_EQ(Moves(), 0);
            EXPECT_EQ(Locks(), 0);
            End();
        }
}

TEST_F(PlayerInputTest, WhatIsNoMoveLeavesTheBoardAsItWas) {
    struct Case {
        const char* name;
        Vec2 from, way;
        bool isAnswered; // the board shows that it can't be
    };
    // A way of length 1 at an angle, counted from the right. 35 degrees off an axis, in either
    // direction, is already too slanted for a swipe.
    auto turned = [](float degrees) {
        const float angle = glm::radians(degrees);
        return Vec2(std::cos(angle), std::sin(angle));
    };
    // One board serves for all cases, as each of them has to leave it just as it was.
    Start("GBGBYP RRGBYB bBRYBG BGYBGY YPBGPB");
    const std::string before = Board();
    for (const Case& each :
         {Case{"no match", {0, 0}, {0.8f, 0}, true}, Case{"off the board", {0, 0}, {-0.8f, 0}, true},
          Case{"aslant", {2, 2}, turned(90 - 35), false}, Case{"too short", {2, 2}, {0, 0.4f}, false},
          Case{"diagonal", {2, 2}, {0.75f, 0.75f}, false}, Case{"tapped", {2, 2}, {0, 0}, false},
          Case{"a bomb aslant", {0, 2}, turned(35), false}}) {
        SCOPED_TRACE(each.name);
        Swipe(each.from, each.way);
        // This is looked at before the board settles: an action is running only if the board plays
        // its refusal.
        EXPECT_EQ(game->board.actionManager.ActionCount() > 0, each.isAnswered);
        EXPECT_TRUE(Settle());
        EXPECT_FALSE(player->IsActive());
        EXPECT_EQ(Board(), before);
        EXPECT_EQ(Moves(), 0);
        EXPECT_EQ(Locks(), 0);
        for (const Slot* slot : game->board.slots) {
            // The views have to be exactly at their places, not just near them: any remainder
            // would add up over many refused swipes.
            EXPECT_EQ(slot->GetSlotComponent<Chip>()->View()->LocalPosition(), slot->LocalPositionOfCenter());
            EXPECT_EQ(slot->offsetScale, Vec3(1));
        }
    }
}

TEST_F(PlayerInputTest, PiecesThatDontMatchShineUntilTheyAreBack) {
    Start(Plain);
    const auto& cloth = *ViewIn({0, 0}).clothRenderers.front();
    Swipe({0, 0}, {0.8f, 0});
    ASSERT_GT(game->board.actionManager.ActionCount(), 0);
    // The look is checked in each frame of the refusal. The material is there as long as an action
    // runs, and is gone with the last one.
    for (; game->board.actionManager.ActionCount() > 0; Frames(1)) EXPECT_TRUE(cloth.material);
    EXPECT_FALSE(cloth.material);
}

TEST_F(PlayerInputTest, PiecesAreSeenToGo) {
    Start("GBGBYP RRGBYB GBbYBG BGYBGY YPBGPB");
    // These references turn false once the view is destroyed, so they tell whether it is still
    // there without touching it.
    const engine::Ref<TransformBehaviour> corner(&ViewIn({5, 0})), beside(&ViewIn({3, 2}));
    game->GetSlot({5, 0})->GetSlotComponent<Chip>()->RemoveFromGame();
    // The piece has left the rules by now, but its view lives on for a while, growing and fading
    // out.
    Frames(3);
    ASSERT_TRUE(corner);
    EXPECT_GT(corner->LocalScale().x, 1);
    EXPECT_LT(corner->clothRenderers.front()->color.a, 1);

    const float place = beside->LocalPosition().x;
    Swipe({2, 2}, {0, 0});
    // The bomb at (2, 2) pushes the piece on its right further to the right. The loop stops at
    // half a cell, when the view is gone, or after a second.
    for (int i = 0; i < 60 && beside && beside->LocalPosition().x < place + 0.5f; i++) Frames(1);
    EXPECT_TRUE(beside) << "the bomb blows it away";
    Frames(60);
    EXPECT_FALSE(beside);
    EXPECT_FALSE(corner);
}

// A disco ball finds no colour in the bunny that it is first drawn to.
TEST_F(PlayerInputTest, ASwipeThatWandersTakesTheFirstNeighbourThatFits) {
    for (const auto& [board, first] :
         {std::pair(Plain, Vec2(0, 0.8f)), {"GBGBYP RRGBYB GudRBG BGYBGY YPBGPB", {-0.8f, 0}}}) {
        // The plain red piece fits upwards and keeps that partner, though the finger goes on to
        // the right. The disco ball can't use the bunny on its left, so it takes the red piece on
        // its right when the finger gets there.
        Start(board);
        Drag({2, 2}, first);
        // Storing the place in `end` as well makes LetGo lift the finger here and not where Drag
        // stopped.
        Touch(TouchPhase::Moved, end = {2.8f, 2});
        EXPECT_LT(Bolts(), 10u) << "it flashes at other colours, too";
        LetGo();
        EXPECT_TRUE(Settle());
        EXPECT_EQ(Moves(), 1) << board;
        End();
    }
}

TEST_F(PlayerInputTest, AWallNudgesThePiece) {
    // The level belongs to the database, so the game gets a clone and can't change it for other
    // tests.
    auto level =
        std::make_shared<LevelDefinition>(LevelDB::NamedInstance("SampleLevels")->Get("walls")->Clone());
    Start(level);
    const std::string before = Board();
    for (const Slot* slot : game->board.slots)
        for (IntVector2 way : IntVector2::upDownLeftRight) {
            const Slot* to = slot ? game->GetSlot(slot->position + way) : nullptr;
            // Looks for a cell with a piece whose way to an existing neighbour is barred. The
            // first one found is played, and the test ends with it.
            if (!to || !slot->GetSlotComponent<Chip>() || !slot->IsSwipeSuspendedTo(*to)) continue;
            const Vec2 at(slot->position.x, slot->position.y);
            const TransformView& view = *slot->GetSlotComponent<Chip>()->View();
            Swipe(at, Vec2(way.x, way.y) * 0.8f);
            Frames(2);
            // The dot product is how far the piece has gone in the direction of the swipe, so one
            // check fits all four directions.
            EXPECT_GT(glm::dot(view.LocalPosition() - slot->LocalPositionOfCenter(), Vec3(way)), 0.02f);
            EXPECT_TRUE(Settle());
            EXPECT_EQ(Board(), before);
            EXPECT_EQ(Moves(), 0);
            return;
        }
    // Reached only if the level has no such place; without this the test would pass with nothing
    // tried.
    FAIL() << "no wall";
}

// An exchange that was only shown would else make its match for nothing.
TEST_F(PlayerInputTest, AGestureThatIsDroppedOrRefusedGivesThePiecesBack) {
    Start(Plain);
    const std::string before = Board();
    for (bool isReleased : {false, true}) {
        SCOPED_TRACE(isReleased ? "refused" : "dropped");
        Drag({2, 2}, {0, 0.8f});
        // While it is shown, the exchange is already made on the board itself and not just in the
        // views, so it has to be undone there.
        EXPECT_NE(Board(), before);
        if (isReleased) LetGo();
        // Comes either while the finger still holds the piece or just after it was lifted, when
        // the preview is running.
        game->board.isInteractionSuspended = true;
        // A second is longer than the half second for which an exchange is shown, so the move
        // would have been made by now.
        Frames(60);
        EXPECT_EQ(Board(), before);
        EXPECT_FALSE(player->IsActive());
        // The finger that was still down is lifted only now, and this late end must not bring the
        // move back.
        if (!isReleased) LetGo();
        game->board.isInteractionSuspended = false;
        EXPECT_TRUE(Settle());
        EXPECT_EQ(Board(), before);
        EXPECT_EQ(Moves(), 0);
        EXPECT_EQ(Bolts(), 0u);
        EXPECT_EQ(Locks(), 0);
    }
}

TEST_F(PlayerInputTest, PiecesOfARefusedSwapShineNoLonger) {
    Start(Plain);
    Swipe({2, 2}, {0, 0.8f});
    LockContainer effect; // comes meanwhile
    // Locks the cell that the red piece moves into, after the swipe but before the preview of half
    // a second is over. The lock is held for a second, so the move finds it there and is refused.
    effect.NewLock({.isSlotGravitySuspended = true})->LockSlot(game->GetSlot({2, 3}));
    Frames(60);
    effect.UnlockAll();
    EXPECT_TRUE(Settle());
    EXPECT_EQ(Moves(), 0);
    // Looks over the cells for anything that isn't as it should be at rest, such as a shine that
    // stayed on.
    EXPECT_EQ(CellsAmiss(*game), "");
}

TEST_F(PlayerInputTest, AMatchIsMadeThoughTheBoardMovesOnUnderIt) {
    Start(Plain);
    Swipe({2, 2}, {0, 0.8f});
    // Takes away what lies under the red piece at (0, 3), which is part of the line being made,
    // while the exchange is still shown.
    game->GetSlot({0, 2})->GetSlotComponent<Chip>()->RemoveFromGame();
    EXPECT_TRUE(Settle());
    EXPECT_EQ(Moves(), 1);
}

TEST_F(PlayerInputTest, SwipedPiecesSlideIntoTheirCells) {
    for (const char* board : {"GBGBYP RRGBYB GBRYBG BGYBGY YPBGPB", "GBGBYP RRGBYB GBbYBG BGYBGY YPBGPB"}) {
        Start(board);
        std::vector<const TransformView*> views;
        for (IntVector2 cell : {IntVector2{2, 2}, IntVector2{2, 3}})
            views.push_back(game->GetSlot(cell)->GetSlotComponent<Chip>()->View());
        const Vec3 from = views[0]->LocalPosition();
        Touch(TouchPhase::Began, {2, 2});
        // The finger jumps by 0.8 of a cell in the first frame and then stays. The views have to
        // follow in smaller steps, below half a cell in each frame.
        for (int i = 0; i < 10; i++) {
            const Vec3 before[] = {views[0]->LocalPosition(), views[1]->LocalPosition()};
            Touch(TouchPhase::Moved, {2, 2.8f});
            for (size_t each : {0, 1})
                EXPECT_LT(glm::distance(before[each], views[each]->LocalPosition()), 0.5f) << board;
        }
        // By now the neighbour stands exactly where the dragged piece came from.
        EXPECT_EQ(views[1]->LocalPosition(), from);
        Touch(TouchPhase::Ended, {2, 2.8f});
        End();
    }
}

TEST_F(PlayerInputTest, OneFingerPlaysAtATime) {
    Start(Plain);
    Drag({2, 2}, {0, 0.8f});
    for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Moved}) {
        // The second finger makes a swipe of its own from (0, 0) while the first holds its piece,
        // and it isn't lifted.
        engine::InjectTouch(2, phase, OnScreen(phase == TouchPhase::Began ? Vec2(0, 0) : Vec2(0.8f, 0)));
        Frames(1);
    }
    LetGo();
    EXPECT_TRUE(Settle());
    EXPECT_EQ(Moves(), 1);
    // The game's own record has to agree with the counter.
    EXPECT_EQ(game->board.gameStats.moves.size(), 1u);
    EXPECT_FALSE(player->IsActive()); // though the second still rests there
}

TEST_F(PlayerInputTest, ADiscoBallTurnsAColourIntoRocketsThatAllFire) {
    Start("GBGBYP RRGBYB GBdhBG BGYBGY YPBGPB");
    // The colour is asked for before the drag, which changes the pieces and with them the answer.
    const ItemColor best = game->BestItemColorForDiscoBomb(true);
    std::vector<const Slot*> cells;
    // Cells are kept rather than pieces, because the pieces in them are replaced by rockets.
    for (const Slot* slot : game->board.slots)
        if (slot->GetSlotComponent<Chip>()->itemColor == best) cells.push_back(slot);
    ASSERT_GT(cells.size(), 5u);
    Drag({2, 2}, {0.8f, 0});
    // Two and a half seconds with the finger held, enough for each piece of the colour to become a
    // rocket.
    Frames(150);
    std::vector<const Chip*> rockets;
    for (const Slot* cell : cells) rockets.push_back(cell->GetSlotComponent<Chip>());
    for (const Chip* rocket : rockets) EXPECT_TRUE(rocket->IsRocket());
    EXPECT_EQ(Moves(), 0); // as long as it is held
    LetGo();
    // The long hold has already shown the mix, so the move counts in the very frame of the
    // release.
    EXPECT_EQ(Moves(), 1);
    EXPECT_TRUE(Settle());
    EXPECT_EQ(Moves(), 1);
    for (const Chip* rocket : rockets) EXPECT_TRUE(rocket->isRemovedFromGame);
    EXPECT_EQ(Bolts(), 0u);
}

// From the first rocket on there is no way back: they would stay on the board, and be paid when it is won.
TEST_F(PlayerInputTest, ADiscoBallsMixThatHasBegunIsMadeWhateverComesInBetween) {
    // What comes in between: the goals are reached, the board stops taking input, or the system
    // takes the touch away.
    enum class Between { LastGoal, Suspension, LostTouch };
    for (Between between : {Between::LastGoal, Between::Suspension, Between::LostTouch}) {
        SCOPED_TRACE(int(between));
        Start("GBGBYP RRGBYB GBdhBG BGYBGY YPBGPB");
        const ItemColor best = game->BestItemColorForDiscoBomb(true);
        std::vector<const Slot*> cells;
        for (const Slot* slot : game->board.slots)
            if (slot->GetSlotComponent<Chip>()->itemColor == best) cells.push_back(slot);
        Drag({2, 2}, {0.8f, 0});
        auto isBegun = [&] {
            return std::ranges::any_of(cells, [](const Slot* cell) {
                const Chip* chip = cell->GetSlotComponent<Chip>();
                return chip && chip->IsRocket();
            });
        };
        // Waits for the first rocket only, so that the interruption comes while other pieces of
        // the colour are still to be changed.
        for (int i = 0; i < 100 && !isBegun(); i++) Frames(1);
        ASSERT_TRUE(isBegun());
        GoalBase* goal = game->goals.goals.front().get();
        while (between == Between::LastGoal && !goal->IsComplete()) game->goals.OnPickupGoal(goal);
        if (between == Between::Suspension) game->board.isInteractionSuspended = true;
        if (between == Between::LostTouch) engine::InjectLetGo();
        Frames(150);
        // The move is made without a release: in two of the three cases the finger is still down.
        EXPECT_EQ(Moves(), 1);
        game->board.isInteractionSuspended = false;
        EXPECT_TRUE(Settle());
        EXPECT_EQ(Moves(), 1);
        for (const Slot* slot : game->board.slots) EXPECT_FALSE(slot->GetSlotComponent<Chip>()->IsRocket());
        EXPECT_EQ(Bolts(), 0u);
        EXPECT_EQ(Locks(), 0);
        // Lifts the finger after the mix is over, also where the touch was already lost.
        LetGo();
        End();
    }
}

TEST_F(PlayerInputTest, RandomGesturesLeaveNothingBehind) {
    engine::LogCapture log;
    auto level =
        std::make_shared<LevelDefinition>(LevelDB::NamedInstance("SampleLevels")->Get("plain")->Clone());
    // So high a goal isn't reached in a hundred gestures, so the game doesn't end halfway.
    level->goals = {100, {{.collectCount = 1000}}};
    Start(level);
    // Gestures come from a generator with its own fixed seed, so a failure can be played again.
    engine::Random random(11);
    for (int i = 0; i < 100; i++) {
        Slot& slot = *game->GetSlot({random.Range(0, 7), random.Range(0, 7)});
        Chip* chip = slot.GetSlotComponent<Chip>();
        // The exchange for a power-up is made only at rest, so it doesn't meddle with pieces that
        // are falling or held.
        if (chip && game->board.isBoardSettled) { // power-ups for all combinations
            chip->RemoveFromGame();
            game->CreatePowerupInSlot(slot, Letters[random.Range(5, 10)].chipType);
        }
        const float along = random.Range(-1.2f, 1.2f), aside = random.Range(-0.4f, 0.4f);
        // Odd gestures run mainly sideways and even ones up or down. Starts may lie beside the
        // board, and some ways are too short or too slanted to be a move.
        Drag({random.Range(-1, 8), random.Range(-1, 8)}, i % 2 ? Vec2(along, aside) : Vec2(aside, along));
        Frames(random.Range(0, 60));
        // In every tenth gesture the board refuses input for three frames while the finger is
        // down.
        game->board.isInteractionSuspended = i % 10 == 9; // something else comes in between
        Frames(3);
        game->board.isInteractionSuspended = false;
        LetGo();
        Frames(random.Range(0, 120));
    }
    // Makes sure that enough gestures became moves; a game that ignored the finger would pass the
    // checks below.
    EXPECT_GT(Moves(), 10);
    EXPECT_TRUE(Settle());
    Frames(60);
    EXPECT_EQ(Bolts(), 0u);
    EXPECT_EQ(Locks(), 0);
    for (const Slot* slot : game->board.slots) EXPECT_LT(glm::length(slot->offsetPosition), 0.05f);
    EXPECT_EQ(CellsAmiss(*game), "");
    EXPECT_EQ(log.errors, 0) << log.text;
}

TEST_F(PlayerInputTest, PiecesLeanTowardsARestingFingerAndSpringBack) {
    engine::Screen::Get().dotsPerInch = 100; // a third of a cell is more than a tremble
    Start(Plain);
    Touch(TouchPhase::Began, {2, 2});
    Frames(30);
    // The neighbours on the left, on the right and above each lean towards the finger at (2, 2),
    // which is why the signs differ. The piece three cells away doesn't move at all.
    EXPECT_GT(game->GetSlot({1, 2})->offsetPosition.x, 0.01f);
    EXPECT_LT(game->GetSlot({3, 2})->offsetPosition.x, -0.01f);
    EXPECT_LT(game->GetSlot({2, 3})->offsetPosition.y, -0.01f);
    EXPECT_EQ(game->GetSlot({5, 2})->offsetPosition, Vec3(0));
    Touch(TouchPhase::Moved, {2.3f, 2}); // they give way to the drag
    Frames(30);
    EXPECT_GT(game->GetSlot({1, 2})->offsetPosition.x, 0.01f);
    // The right neighbour has changed its sign: it is pushed ahead of the dragged piece, while the
    // left one still follows.
    EXPECT_GT(game->GetSlot({3, 2})->offsetPosition.x, 0.01f);
    Touch(TouchPhase::Ended, {2.3f, 2});
    Frames(90);
    for (const Slot* slot : game->board.slots) EXPECT_LT(glm::length(slot->offsetPosition), 0.01f);
}

TEST_F(PlayerInputTest, WhatARocketWillHitTremblesInItsPlace) {
    app.clock.fixedDeltaTime = 0.01645f; // each frame sees it on the same side
    Start("GBGBYP RRGBYB GBhYBG BGYBGY YPBGPB");
    // The tap is the loop's first step, and the offsets are then checked in each frame until the
    // preview is over.
    for (Swipe({2, 2}, {0, 0}); player->IsActive(); Frames(1))
        for (const Slot* slot : game->board.slots) EXPECT_LT(glm::length(slot->offsetPosition), 0.1f);
}

TEST_F(PlayerInputTest, WhatIsDrawnTogetherStaysSoAsTheFingerIsLifted) {
    Start("GBGBYP RRGBYB GBbbBG BGYBGY YPBGPB");
    Drag({2, 2}, {0.8f, 0});
    Frames(10);
    // The first check comes while the finger is still down. After it, each round sends the end of
    // the touch and runs one frame, so the pull is checked up to the last frame of the preview.
    for (; player->IsActive(); LetGo()) EXPECT_GT(game->GetSlot({2, 2})->offsetPosition.x, 0.3f);
}

TEST_F(PlayerInputTest, ACellComesToRestWhateverItsOffset) {
    Start(Plain);
    Slot& slot = *game->GetSlot({2, 2});
    // NAN stands for a position that went wrong. It has to be put right and reported with exactly
    // one error, while the large offset is normal and reports none.
    for (float offset : {NAN, 5.0f}) { // many explosions can push so far
        engine::LogCapture log;
        slot.positionIntegrator.SetPosition(Vec3(offset, 0, 0));
        for (int i = 0; i < 90; i++) {
            Frames(1);
            // A comparison with NAN is false, so this also fails if the bad value reaches the
            // cell's offset.
            EXPECT_LE(glm::length(slot.offsetPosition), 5);
        }
        EXPECT_LT(glm::length(slot.offsetPosition), 0.01f);
        EXPECT_EQ(log.errors, std::isnan(offset) ? 1 : 0);
    }
}

TEST_F(PlayerInputTest, TapsAndSwipesAreSeen) {
    Start(Plain);
    for (PositionType effect : {PositionType::ChipTap, PositionType::ChipSwipeHorizontal})
        EXPECT_TRUE(game->particles.CreateParticles(Vec3(0), effect));
}

TEST_F(PlayerInputTest, TheTrailFollowsTheFinger) {
    Start(Plain);
    const auto& trail = player->follower->trails.front();
    EXPECT_FALSE(trail->object->IsActive());
    Drag({1, 1}, {0, 3});
    EXPECT_TRUE(trail->object->IsActive());
    // Compared on the screen, as the trail may lie at another depth than the pieces; it has to be
    // within half a pixel of the finger.
    EXPECT_NEAR(glm::distance(OnScreen({1, 4}), Vec2(camera->WorldToScreen(trail->object->Position()))), 0,
                0.5f);

    const auto& sparks = player->follower->particles.front();
    Frames(30);
    // The finger rests, but the sparks go on as long as it is down.
    EXPECT_TRUE(sparks->IsAlive());
    LetGo();
    Frames(60);
    EXPECT_FALSE(sparks->IsAlive()) << "they end with the touch";
    for (int i = 0; i < 10; i++) { // the view goes on to another board
        // The whole board is carried off by a unit in each frame, with no finger down.
        game->object->SetPosition({-i, 0, 0});
        Frames(1);
    }
    // The trail must be empty or shrunk to a point: had it recorded the board's way, it would be
    // stretched over several units.
    EXPECT_LT(trail->WorldBounds().max.x - trail->WorldBounds().min.x, 0.01f);
}

} // namespace
} // namespace ZVMatch3
