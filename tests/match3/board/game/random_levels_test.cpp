#include <cstdlib>
#include <gtest/gtest.h>

#include "match3/random_level.h"
#include "match3/seen_board.h"

// The automatic player on levels in which any mechanics meet. A longer run, from a seed of its own:
//
//     GAMES=10000 SEED=1 build/game/match3_tests --gtest_filter='RandomLevels*'

namespace ZVMatch3 {
namespace {

template <class View>
struct Look : engine::Component, View {};
struct SeenPicture : engine::Component, BurriedElementView {
    TransformView* Transform() const override { return object->Get<TransformView>().Get(); }
};
struct SeenMonster : engine::Component, MonsterElementView {
    TransformView* Transform() const override { return object->Get<TransformView>().Get(); }
};

struct RandomGame : SeenBoard {
    RandomGame(int seed, bool isSeen) : SeenBoard("#") {
        std::vector<ChipType> all;
        for (int type = 0; type <= int(ChipType::SnowRockBlocker); type++)
            all.push_back(static_cast<ChipType>(type));
        for (int type = 0; isSeen && type <= int(PieceType::SpecialGenerator); type++)
            AddPool<SeenTransform, Look<ChipView>, Look<SolidPieceView>, Look<MultiLayerItemView>,
                    Look<IceView>, Look<MagicHatView>, Look<GrowingElementView>, Look<PipeView>,
                    Look<ConveyorBeltView>, SeenPicture, SeenMonster>(static_cast<PieceType>(type), all);
        app.clock.deltaTime = 1 / 60.0f;
        game.Init({}, {.timeScale = seed % 4 ? 1.0f : 10000.0f, // as fast as levels are tested
                       .isAIPlayer = true,
                       .isHudDissabled = !isSeen,
                       .setRandomSeed = true,
                       .randomSeed = seed});
        board.isGameSoundsSuspended = true;
        game.CreateBoard(std::make_shared<RandomLevel>(uint32_t(seed)));
        game.StartGame(false);
    }

    // The player moves as soon as the board is at rest. False if it doesn't come to rest for a minute.
    bool Play(int maxMoves) {
        int frames = 0, shuffles = 0; // since the last move
        for (int moves = 0; !board.isGameEnded && moves < maxMoves;) {
            const bool wasShuffling = board.isShufflingBoard;
            game.Update();
            if (board.userMovesCount != moves) frames = shuffles = 0;
            moves = board.userMovesCount;
            if (board.isShufflingBoard && !wasShuffling) {
                frames = 0;
                if (++shuffles == 5) return true; // there is no move any more
            }
            if (frames++ > 3600) return false;
        }
        game.initParams->isAIPlayer = false;
        for (; !game.IsBoardFullySettled(); frames++) {
            game.Update();
            if (frames > 3600) return false;
        }
        return true;
    }

    // No cell waits for a piece that never comes.
    void ExpectNoDeadCell() const {
        for (Slot* slot : board.sortedSlotsUpdateList)
            EXPECT_FALSE(slot->CanAcceptFallingChip() && Slot::IsReacheableByGeneratorOrChip(slot))
                << slot->position.x << ' ' << slot->position.y << '\n'
                << BoardText(game);
    }

    // Of what is to be collected whole, all that isn't yet is still there.
    void ExpectNothingLost() {
        Match3Goals left;
        left.Init(*game.level, game);
        for (const auto& goal : game.goals.goals)
            if (goal->config.IsCollectAllPresentAtStart())
                EXPECT_GE(left.GetChipTypeCounter(ChipTypeDef::Create(goal->config)).countAtStart,
                          goal->RemainingCount())
                    << engine::NameOf(goal->config.chipType) << "\n"
                    << BoardText(game);
    }
};

int Setting(const char* name, int otherwise) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : otherwise;
}

TEST(RandomLevels, ComeToRestLoseNothingAndNeedNoViews) {
    const int first = Setting("SEED", 1), games = Setting("GAMES", 50);
    for (int seed = first; seed < first + games; seed++) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        RandomGame test(seed, false);
        EXPECT_TRUE(test.Play(40)) << BoardText(test.game);
        test.ExpectNoDeadCell();
        test.ExpectNothingLost();
        if (seed % 5) continue;
        const std::string result = BoardText(test.game);
        const int moves = test.board.userMovesCount, random = test.game.RandomRange(0, 1000000);
        RandomGame seen(seed, true);
        seen.Play(40);
        EXPECT_EQ(BoardText(seen.game), result);
        EXPECT_EQ(seen.board.userMovesCount, moves);
        EXPECT_EQ(seen.game.RandomRange(0, 1000000), random);
    }
}

} // namespace
} // namespace ZVMatch3
