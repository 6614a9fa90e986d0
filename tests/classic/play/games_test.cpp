#include <cstdlib>

#include <fmt/core.h>

#include "classic/blockers/block_interface.h"
#include "classic/classic_board.h"
#include "classic/pieces/bring_down_chip.h"
#include "classic/play/goal_counters.h"
#include "classic/play/level_result.h"
#include "classic/play/move_finder.h"
#include "classic/scene/game_scene.h"

// Plays the game's own levels with moves picked at random, among those that help where it can be told. For
// a long run set CLASSIC_GAMES to its first and last game, as in 0-999: it also says how each ended.
namespace classic {
namespace {

struct GamesTest : ClassicBoardTest {
    // What a swap would crush counts more beside a blocker that is asked for.
    Move Pick(const std::vector<Move>& moves) {
        auto worth = [&](const Move& move) {
            int value = move.potencial + (move.solution ? 0 : 20);
            if (move.solution && game->goals->IdNeedCollected(move.solution->color)) value += 4;
            for (int dx = -1; dx <= 1; ++dx)
                for (int dy = -1; dy <= 1; ++dy)
                    if (auto near = board->GetSlot(move.toX + dx, move.toY + dy);
                        near && (near->block || near->IsExistRockCandy()))
                        value += 2;
            for (int y = move.toY; y < MaxHeight; ++y)
                if (auto above = board->GetSlot(move.toX, y);
                    above && dynamic_cast<BringDownChip*>(above->GetChip().Get()))
                    value += 8;
            return value;
        };
        Move best = moves[size_t(app->random.Range(0, int(moves.size())))];
        for (int i = 0; i < 3; ++i) { // a player doesn't see all
            const Move& other = moves[size_t(app->random.Range(0, int(moves.size())))];
            if (worth(other) > worth(best)) best = other;
        }
        return best;
    }

    std::string Missing() {
        std::string text;
        for (int kind = 0; kind < int(CollectBlockType::Max); ++kind)
            if (int count = game->goals->Remaining(CollectBlockType(kind)); count > 0)
                text += fmt::format(", {} of goal {} missing", count, kind);
        return text;
    }

    void PlayGame(int gid) {
        game->StartProto(gid);
        for (int i = 0; i < 900 && !game->canSwap; ++i) Frames(1);
        Settle(60);
        for (int turn = 0; turn < 60 && !game->isGameResult && game->MoveCount() > 0; ++turn) {
            auto moves = game->moves->FindMoves();
            if (moves.empty()) { // it is being shuffled, or lost
                Wait(3);
                Settle(60);
                moves = game->moves->FindMoves();
                if (moves.empty()) return;
            }
            Move move = Pick(moves);
            Swap(move.fromX, move.fromY, move.toX > move.fromX ? Side::Right : Side::Top);
            Settle(90);
            if (HasFailure()) return;
        }
        Wait(0.5);
    }
};

TEST_F(GamesTest, EachLevelCanBePlayed) {
    int first = 0, last = 49;
    const char* wish = std::getenv("CLASSIC_GAMES");
    if (wish) std::sscanf(wish, "%d-%d", &first, &last);
    Open({{.rows = {"RGB"}}});
    LoadLevels();
    const int levels = int(MapData::dicServerGameData().size());
    ASSERT_EQ(levels, 30);
    for (int i = first; i <= last && !HasFailure(); ++i) {
        int gid = i % levels + 1;
        SCOPED_TRACE(fmt::format("game {} at level {}", i, gid));
        app->random.Seed(uint32_t(i) + 1);
        PlayGame(gid);
        if (wish)
            fmt::print("level {:2} {} moves {:2}{}\n", gid,
                       game->goals->IsGameSuccess(false) ? "won " : "lost", game->MoveCount(), Missing());
    }
}

} // namespace
} // namespace classic
