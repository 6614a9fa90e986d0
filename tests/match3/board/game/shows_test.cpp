/*
 * Runs boards frame by frame and watches what the player is shown when a game is won or no move is
 * left. The win tests use WonBoard, whose game is already quit and suspended: Celebrate starts the
 * animation, Frames advances it, prompt records banners, the tap handler and the moves counter,
 * and completed counts how often the end was reported. The shuffle tests need no trigger, since a
 * PlayedBoard without a move begins to shuffle within two frames.
 */
#include <array>
#include <gmock/gmock.h>
#include <map>

#include "match3/board/levels/win_screen_arguments.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/played_board.h"

// What a whole board shows: the win, the way out, the shuffle.

namespace ZVMatch3 {
namespace {

// It was won with some moves left, and waits for its celebration.
struct WonBoard : PlayedBoard {
    struct Prompt : engine::Component, BoardScreen {
        void ShowWellDone(std::function<void()> onComplete) override {
            banners++;
            onComplete();
        }
        void ShowTapToContinue(std::function<void()> onTapped) override { tap = std::move(onTapped); }
        void HideTapToContinue() override { tap = {}; }
        // A refresh puts the 7 back, so a final 0 shows that none came after the countdown.
        void UpdateMovesCount() override { movesCount = 7; }
        void SetMovesCount(int count) override { movesCount = count; }
        std::function<void()> tap;
        int banners = 0, movesCount = 7;
    } prompt;

    std::shared_ptr<WinScreenInitArguments> arguments = std::make_shared<WinScreenInitArguments>();
    int completed = 0;

    WonBoard(std::string_view text, int moves) : PlayedBoard(text, {moves, {{.collectCount = 100}}}) {
        // The base class is built before prompt, so the screen can be exchanged only here.
        game.gameScreen = &prompt;
        game.QuitGame();
        game.SuspendGame();
    }
    void Celebrate() {
        game.StartWinAnimation(arguments, [this] { completed++; });
    }
};

const std::string Garden = "R G B + P R\n"
                           "G b Y P R G\n"
                           "B Y P R G B\n"
                           "Y P R h B Y\n"
                           "P R G B Y P\n";

TEST(Win, FiresWhatIsLeftAndPaysForIt) {
    WonBoard test(Garden, 7);
    test.Celebrate();
    test.Frames(5);
    EXPECT_EQ(test.arguments->additionalCoins, 45) << "7 moves and 2 power-ups";
    // A copy, because HideTapToContinue empties prompt.tap, and a late tap must still be tried.
    const auto tap = test.prompt.tap;
    for (int second = 0; second < 60 && !test.completed; second++) test.Frames(60);
    EXPECT_EQ(test.completed, 1);
    EXPECT_EQ(BoardText(test.game).find_first_of("bhvm"), std::string::npos) << BoardText(test.game);
    EXPECT_EQ(test.prompt.movesCount, 0);
    EXPECT_FALSE(test.prompt.tap);
    tap(); // too late
    EXPECT_EQ(test.completed, 1) << "it would be paid twice";
}

TEST(Win, CountsAllMovesDownThoughTheBoardHasFewerCells) {
    // Garden has 6 by 5 cells, 30 in all, so 40 moves can't each have a cell of their own.
    WonBoard test(Garden, 40);
    test.Celebrate();
    for (int second = 0; second < 60 && !test.completed; second++) test.Frames(60);
    EXPECT_EQ(test.completed, 1);
    EXPECT_EQ(test.prompt.movesCount, 0);
}

TEST(Win, ATapEndsItOnce) {
    WonBoard test(Garden, 7);
    test.Celebrate();
    test.Frames(30);
    const auto tap = test.prompt.tap;
    ASSERT_TRUE(tap);
    tap();
    // Completion comes inside the tap, with no frame between; the 600 frames below show that the
    // celebration doesn't report its end again.
    EXPECT_EQ(test.completed, 1);
    tap();
    test.Frames(600);
    EXPECT_EQ(test.completed, 1);
}

TEST(Win, WaitsForABannerThatSomebodyElseShows) {
    for (bool isItEverOver : {true, false}) {
        WonBoard test("R G B", 0);
        test.game.isWellDoneShown = true;
        test.Celebrate();
        test.Frames(60);
        EXPECT_EQ(test.completed, 0);
        test.game.isWellDoneShownDone = isItEverOver;
        // Once the other banner is over, two frames suffice. If it never ends, the wait must give
        // up by itself, here within 9 seconds of the start.
        test.Frames(isItEverOver ? 2 : 8 * 60);
        EXPECT_EQ(test.completed, 1);
        EXPECT_EQ(test.prompt.banners, 0);
    }
}

TEST(Win, EndsAlthoughACoverTakesEveryHit) {
    struct Cover : SlotComponent {
        Cover() : SlotComponent(ComponentKind::Other, 100, {}) {}
        SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams&) override {
            // Keeps the hit from the bomb beneath, so the celebration must not wait for the bomb
            // to be gone.
            return {.stopPropagation = true};
        }
    };
    WonBoard test("R b G", 0);
    test.At(1, 0).AddComponent(test.board.New<Cover>());
    test.Celebrate();
    test.Frames(10);
    EXPECT_EQ(test.completed, 1);
    EXPECT_EQ(BoardText(test.game), "R b G\n");
}

// The way to the win screen begins inside the last step of the celebration.
TEST(Win, HandsTheBoardOverToTheWayOut) {
    WonBoard test("R G B", 0);
    Match3Settings::Instance().winScreenBoardOutAnimation = {.duration = 0.5f, .offset = {0, -10, 0}};
    engine::SceneObject& container = test.app.scenes.Active().root->NewChild("board");
    container.SetLocalPosition({1, 2, 0});
    test.game.boardContainer = &container;
    test.game.StartWinAnimation(test.arguments, [&] { test.game.StartWinScreenBoardAnimation(); });
    test.Frames(16);
    // From y = 2 the board moves by -10 in 0.5 s, or 30 frames: about half way it is near -3, and
    // it stops at -8.
    EXPECT_NEAR(container.LocalPosition().y, -3, 0.5f);
    test.Frames(30);
    EXPECT_EQ(container.LocalPosition(), engine::Vec3(1, -8, 0));
}

TEST(Shuffle, GivesAStuckBoardAMove) {
    PlayedBoard test("R G B Y\n"
                     "B Y R G\n"
                     "R G B Y\n"
                     "B Y R G");
    test.board.availableColors = {ItemColor::Red, ItemColor::Green, ItemColor::Blue, ItemColor::Yellow};
    const std::string stuck = BoardText(test.game);
    // The flower must stay on this piece, and the piece must keep its colour, while the board
    // around it changes.
    test.ChipAt(2, 2)->AttachGrowingElement({});
    const ItemColor flowerColor = test.ChipAt(2, 2)->itemColor;
    test.Frames(2);
    ASSERT_TRUE(test.board.isShufflingBoard);
    test.Frames(70);
    EXPECT_FALSE(test.board.isShufflingBoard);
    EXPECT_NE(BoardText(test.game), stuck);
    EXPECT_GT(test.board.potentialMatches.MatchesCount(), 0);
    EXPECT_EQ(test.board.currentMatchesCount, 0);
    EXPECT_TRUE(test.ChipAt(2, 2)->hasGrowingElement);
    EXPECT_EQ(test.ChipAt(2, 2)->itemColor, flowerColor);
}

TEST(Shuffle, IsNotNeededWhileAPowerupCanBeUsed) {
    for (const char* text : {"R h", "R d"}) {
        PlayedBoard test(text);
        test.Frames(2);
        EXPECT_FALSE(test.board.isShufflingBoard) << text;
    }
}

TEST(Shuffle, MovesFlowersThatWouldLeaveNoMove) {
    struct Flower : engine::Component, TransformView {
        void ForceRemoveFromGame() override { isSeen = false; }
        bool isSeen = true;
    };
    PlayedBoard test("# # R G B\n"
                     "R # G B R"); // the first piece has none
    test.board.availableColors = {ItemColor::Red, ItemColor::Green, ItemColor::Blue};
    std::array<Flower, 10> flowers;
    // Six of the seven pieces get a flower. The free one at (0, 0) is cut off by a hole, so
    // recolouring it alone can't give a move.
    for (size_t i = 1; i < flowers.size(); i++)
        if (test.board.slots[i])
            test.board.slots[i]->GetSlotComponent<Chip>()->AttachGrowingElement(&flowers[i]);
    test.Frames(70);
    EXPECT_GT(test.board.potentialMatches.MatchesCount(), 0);
    std::map<ItemColor, int> pieces, withFlower;
    for (size_t i = 0; i < flowers.size(); i++) {
        if (!test.board.slots[i]) continue;
        const Chip* chip = test.board.slots[i]->GetSlotComponent<Chip>();
        // flowers[0] was never attached and stays seen, so this also demands that the first piece
        // has received a flower.
        EXPECT_EQ(flowers[i].isSeen, chip->hasGrowingElement);
        EXPECT_NE(chip->slot->CanAttachGrowingElement(), chip->hasGrowingElement);
        pieces[chip->itemColor]++;
        withFlower[chip->itemColor] += chip->hasGrowingElement;
    }
    // The start had 3 reds, 2 greens and 2 blues with two flowers each, so a colour with 3 pieces
    // has one without.
    for (auto [color, count] : pieces)
        EXPECT_EQ(withFlower[color], std::min(count, 2)) << "as many as before";
}

} // namespace
} // namespace ZVMatch3
