/*
 * Plays whole games without a player and checks after each turn that the board is still in order.
 * A game's number seeds the random numbers, and the board, the boosters and the moves are all
 * drawn from them, so a failing game can be played again by its number. PlayGame starts a level
 * and then, turn by turn, uses a booster, rolls a candy or swipes a move, until there is a result,
 * no move is left or a check fails. AddBoosters has to come first, as UseBooster picks from the
 * list that it fills.
 */
#include <cstdlib>
#include <fmt/core.h>

#include "classic/blockers/block_interface.h"
#include "classic/board_at_rest.h"
#include "classic/boosters/booster.h"
#include "classic/classic_board.h"
#include "classic/input/animation_assistant.h"
#include "classic/input/control_assistant.h"
#include "classic/pieces/bomb_mix_effect.h"
#include "classic/pieces/bring_down_chip.h"
#include "classic/play/goal_counters.h"
#include "classic/play/level_result.h"
#include "classic/play/move_finder.h"
#include "classic/scene/game_scene.h"
#include "core/player/player_data.h"

// Plays the game's own levels, and boards that nobody has drawn, with boosters now and then, and with moves
// picked at random among those that help where it can be told. For a long run set CLASSIC_GAMES to its first
// and last game, as in 0-999: it also says how each ended.
namespace classic {
namespace {

using Match3::BoosterType;

struct GamesTest : ClassicBoardTest {
    std::vector<engine::Ref<Booster>> boosters;

    // The result has to stay below count, since AnyOf uses it as an index; a count of 0 has no
    // valid answer. Draw through this and not from another source, or a game can't be repeated
    // from its seed.
    int Random(int count) { return app->random.Range(0, count); }
    // Works for plain arrays and for vectors, which must not be empty. It returns a reference into
    // the list, so the list has to outlive it.
    template <class List>
    const auto& AnyOf(const List& list) {
        return list[Random(int(std::size(list)))];
    }

    // The same rocket class is added twice, and only boosterType tells the two apart.
    void AddBoosters() {
        engine::Builder panel(app->scenes.Active().root->NewChild("boosters"));
        panel.Add<ControlAssistant>();
        auto add = [&](engine::Ref<Booster> booster, BoosterType type) {
            booster->boosterType = type;
            boosters.push_back(booster);
        };
        add(panel.Add<BoosterMagicHammer>(), BoosterType::Hammer);
        add(panel.Add<BoosterCandyPack>(), BoosterType::CandyPack);
        add(panel.Add<BoosterShuffle>(), BoosterType::Shuffle);
        add(panel.Add<BoosterRocket>(), BoosterType::HBomb);
        add(panel.Add<BoosterRocket>(), BoosterType::VBomb);
    }

    // On any cell. One that it can't be used on leaves it waiting.
    void UseBooster() {
        auto booster = AnyOf(boosters);
        // The target is set before the booster is used, because no finger will point at a cell. It
        // may be a hole or a cell that the booster can't do anything with.
        booster->SetForceTarget(Random(MaxWidth), Random(MaxHeight));
        booster->UseBooster(false);
        Settle(90);
        Wait(0.5); // a bag that it broke is seen again
        // Called whether or not it was used, so that one still waiting for a cell doesn't take the
        // next swipe.
        booster->CancelBooster();
    }

    // A board of anything anywhere.
    std::shared_ptr<MapData> AnyLevel() {
        // An entry that is listed twice is drawn twice as often, here as in the goals below.
        static const char* const things[] = {
            "R:O1",     "R:O1",     "O2.1",     "O2.3",    "O3.1",  "O3.4",     "O4",
            "O4",       "O6.1.1",   "O6.2.1",   "O7",      "O8.H2", "O8.H1.C1", "O8.H1.B1",
            "O8.H1.B2", "O8.H1.B3", "O8.G2.T1", "O9",      "O10",   "O11.1.H1", "O11.3.H3",
            "O12",      "O13.1:1",  "O13.5:2",  "O13.2:1", "N0W",   "N0L",      "N1B",
            "N2H",      "N3V",      "N0R",      "N0D",     "E"};
        static const char* const more[] = {":B1",  ":B2", ":J",  ":WH",   ":WV",  ":TN1", ":TN2",
                                           ":TN3", ":DR", ":DL", ":SAFE", ":BDE", ":BDS", ":MK"};
        static const GoalTarget targets[] = {GoalTarget::Score, GoalTarget::Score, GoalTarget::Jelly,
                                             GoalTarget::BringDown, GoalTarget::CollectCracker};
        auto level = std::make_shared<MapData>();
        // Leaves the board that is added at the end as the only one.
        level->listBoardData.clear();
        level->target = AnyOf(targets);
        // From 6 to 17 moves; both fields must agree as the level starts.
        level->moveCount = level->orgMoveCount = 6 + Random(12);
        level->collectBlocks[0] = {"N1", 4 + Random(30)};
        level->collectBlocks[1] = {"O1", Random(4)};

        Grid<std::string> cells;
        // Sets how crowded the board is, from 4 to 15. At 4 about one cell in four holds a thing
        // and one in eight something more; at 15 it is one in 15 and one in 30.
        int rarity = 4 + Random(12);
        for (int x = 0; x < MaxWidth; x++)
            for (int y = 0; y < MaxHeight; y++) {
                std::string& cell = cells(x, y) = Random(20) == 0 ? "0" : "R";
                if (cell == "0") continue;
                if (Random(rarity) == 0) cell = AnyOf(things);
                if (Random(rarity * 2) == 0) cell += AnyOf(more);
                if (y == MaxHeight - 1) cell += ":G";
            }
        // Holes stay holes, so a ribbon, a yarn or a ring of rails may come out with gaps, which
        // the game has to bear too.
        auto add = [&](int x, int y, const std::string& what) {
            if (cells(x, y) != "0") cells(x, y) += what;
        };
        // A row from x = 1 to at most 7. Every third cell gets a number from 1 to 3 and the others
        // 0.
        if (Random(4) == 0)
            for (int x = 1, y = 1 + Random(7), length = 2 + Random(6); x <= length; x++)
                add(x, y, fmt::format(":RBN01.{}", x % 3 ? 0 : 1 + Random(3)));
        // A column of 3 to 7 cells, where only the two ends get a number from 1 to 3 and those
        // between them 0.
        if (Random(4) == 0)
            for (int y = 1, x = 1 + Random(7), length = 3 + Random(5); y <= length; y++)
                add(x, y, fmt::format(":YARN.{}", y == 1 || y == length ? 1 + Random(3) : 0));
        // Four cells, each naming the next, make a ring. From (2, 3) it reads 33, 34, 24 and 23,
        // which leads back to the start. Both x and y stop at 6, so x + 1 and y + 1 are still on
        // the board.
        if (int x = Random(7), y = Random(7); Random(4) == 0) {
            add(x, y, fmt::format(":RAIL{}{}01", x + 1, y));
            add(x + 1, y, fmt::format(":RAIL{}{}01", x + 1, y + 1));
            add(x + 1, y + 1, fmt::format(":RAIL{}{}01", x, y + 1));
            add(x, y + 1, fmt::format(":RAIL{}{}01", x, y));
        }
        PacketGameMapData row;
        // The middle lies between 2 and 6 and the size is at most 4, which keeps the wheel within
        // 0 to 8.
        if (Random(4) == 0)
            row.rotation =
                fmt::format("{}{}:{}{}", 2 + Random(5), 2 + Random(5), 2 + Random(3), "CR"[Random(2)]);
        if (Random(4) == 0) { // two by two cells, and room for them
            // (x, y) is the upper left cell of the region, which is why y starts at 1. It slides
            // two cells to the right, so columns x + 2 and x + 3 are emptied in rows y and y - 1.
            // This comes after all that adds to cells, or something could be put back in the way.
            int x = Random(5), y = 1 + Random(6);
            row.moving = fmt::format("{}{}{}{}:22", x, y, x + 2, y);
            for (int i : {2, 3})
                for (int k : {0, 1}) cells(x + i, y - k) = "0";
        }
        // Cells are written row by row from the bottom, unlike the rows of a TestLevel, with a
        // comma before all but the first.
        for (int y = 0; y < MaxHeight; y++)
            for (int x = 0; x < MaxWidth; x++) row.board_data += (x || y ? "," : "") + cells(x, y);
        level->AddBoard(row);
        return level;
    }

    // As the finger does it.
    void Swipe(const Move& move) {
        auto control = ControlAssistant::main();
        control->pressedChip = PieceAt(move.fromX, move.fromY);
        control->CheckSwap(move.toX > move.fromX ? engine::Vec2(100, 0) : engine::Vec2(0, 100));
        // Asked at once, while the swap is still moving or the turn is not yet over. A level that
        // has just reached its goal may refuse the swipe.
        const bool isOnItsWay = AnimationAssistant::main()->Swaping || !game->isTurnResultEnd;
        EXPECT_TRUE(isOnItsWay || game->goals->IsGameSuccess()) << "the board takes no moves any more";
    }

    // What a swap would crush counts more beside a blocker that is asked for.
    Move Pick(const std::vector<Move>& moves) {
        // A move without a solution gets 20, more than most others reach. With a potencial of 3, a
        // wanted colour and two blockers within a cell of the target, a match gets 3 + 4 + 4 = 11.
        // A piece to bring down in the column from the target upwards adds 8, as it would sink.
        auto worth = [&](const Move& move) {
            int value = move.potencial + (move.solution ? 0 : 20);
            if (move.solution && game->goals->IdNeedCollected(move.solution->color)) value += 4;
            for (int dx = -1; dx <= 1; dx++)
                for (int dy = -1; dy <= 1; dy++)
                    if (auto near = board->GetSlot(move.toX + dx, move.toY + dy);
                        near && (near->block || near->IsExistRockCandy()))
                        value += 2;
            for (int y = move.toY; y < MaxHeight; y++)
                if (auto above = board->GetSlot(move.toX, y);
                    above && dynamic_cast<CollectedPiece*>(above->GetChip().Get()))
                    value += 8;
            return value;
        };
        Move best = AnyOf(moves);
        // The best of at most four draws, which may repeat, so weaker moves are played as well.
        for (int i = 0; i < 3; i++) { // a player doesn't see all
            const Move& other = AnyOf(moves);
            if (worth(other) > worth(best)) best = other;
        }
        return best;
    }

    // Where candies have to come into pockets: towards one that lies before it, but now and then anywhere.
    bool RollsCandy() {
        if (game->goals->Remaining(CollectBlockType::PocketCandy) == 0) return false;
        auto leadsToPocket = [](const Slot& from, Side side) {
            // Walks on over ordinary pieces and stops at the first hole, block, empty cell or
            // other candy. Only a stop at a pocket counts.
            auto cell = from[side];
            while (cell && !cell->block && cell->GetChip() &&
                   cell->GetChip()->chipType != ChipType::CandyChip)
                cell = (*cell)[side];
            return cell && cell->block && cell->block->blockType == IBlockType::Pocket;
        };
        for (auto& chip : board->Chips())
            for (Side side : Utils::straightSides) {
                // Leaves only the loop over the sides: this piece is no candy or is held by a
                // block, so the next one is tried.
                if (chip->chipType != ChipType::CandyChip || chip->Cell()->block) break;
                if (!leadsToPocket(*chip->Cell(), side) && Random(20) != 0) continue;
                // A roll is started directly and not by a swap, so the turn has to be opened and
                // closed here.
                game->TurnStart();
                BombMixEffect::Roll(*chip, side);
                game->TurnEnd();
                return true;
            }
        return false;
    }

    // Each part starts with a comma, because the text is put behind another message. It is empty
    // once nothing is missing.
    std::string Missing() {
        std::string text;
        for (int kind = 0; kind < int(CollectBlockType::Max); kind++)
            if (int count = game->goals->Remaining(CollectBlockType(kind)); count > 0)
                text += fmt::format(", {} of goal {} missing", count, kind);
        return text;
    }

    void PlayGame(std::shared_ptr<MapData> level, bool buysMoves) {
        // One count for each of the five boosters, far more than 400 turns can use up.
        game::PlayerData::Current().match3Data.ingameBooster.assign(5, 1000);
        game->StartProto(std::move(level));
        // A level takes no swaps until it has come in. The limit keeps one that never does from
        // holding up the test.
        for (int i = 0; i < 900 && !(game->canSwap && SlotJelly::isFirstJellyComplete()); i++) Frames(1);
        Settle(60);
        for (int turn = 0; turn < 400 && !game->isGameResult && game->MoveCount() > 0; turn++) {
            // Adds moves while one is left, since the loop ends at 0. A drawn level can thus go on
            // until it is won or 400 turns have passed.
            if (buysMoves && game->MoveCount() == 1) game->IncreaseMoveCount(5);
            auto moves = game->moves->FindMoves();
            if (moves.empty()) { // it is being shuffled, or lost
                Wait(3);
                Settle(60);
                moves = game->moves->FindMoves();
                if (moves.empty()) return;
            }
            if (Random(8) == 0) {
                UseBooster();
            } else if (RollsCandy()) {
                Settle(90);
            } else {
                Swipe(Pick(moves));
                Settle(90);
            }
            // Looked at only while the game goes on.
            if (!game->isGameResult) EXPECT_EQ(CellsAmiss(*board), "");
            if (HasFailure()) return;
        }
        Wait(0.5);
        // Watching a celebration to its end takes up to 7200 frames, so only about one in ten is
        // watched.
        if (!game->result->isFestivalPlaying || Random(10) != 0) return;
        for (int i = 0; i < 60 * 120 && !game->outOfGame; i++) Frames(1);
        EXPECT_TRUE(game->outOfGame) << "it celebrates for ever";
    }
};

// The lower cell is fed to the right, and so up to the other one.
TEST_F(GamesTest, NoPieceGoesInCircles) {
    Play({.rows = {" R GRB", "G  RGR"}, .cells = {{{0, 0}, "E:DR"}}, .isFed = false});
    EXPECT_TRUE(PieceAt(0, 0));
}

// In five parts, which several processors play at once.
struct LevelsTest : GamesTest, testing::WithParamInterface<int> {};
INSTANTIATE_TEST_SUITE_P(Part, LevelsTest, testing::Range(0, 5));

TEST_P(LevelsTest, AnyOneCanBePlayed) {
    // In steps of five, part 0 plays games 14, 19, 24 and so on, part 1 starts at 15. Even games
    // are drawn levels and odd ones any board: game 14 is level 14 / 2 % 30 + 1 = 8, and game 58
    // is level 30.
    int first = 14, last = 59; // the first levels hold little
    const char* wish = std::getenv("CLASSIC_GAMES");
    // Whatever can't be read keeps its default, so a single number sets only the first game.
    if (wish) std::sscanf(wish, "%d-%d", &first, &last);
    // A small level first, so that there is a scene to put the boosters in.
    Open({{.rows = {"RGB"}}});
    AddBoosters();
    LoadLevels();
    const int levels = int(MapData::dicServerGameData().size());
    ASSERT_EQ(levels, 30);
    for (int i = first + GetParam(); i <= last && !HasFailure(); i += 5) {
        int gid = i / 2 % levels + 1;
        bool isDrawn = i % 2 == 0;
        SCOPED_TRACE(fmt::format("game {} at {} {}", i, isDrawn ? "level" : "any board", gid));
        // Has to come before AnyLevel, which draws the whole board from it. Adding 1 keeps game 0
        // from a seed of 0.
        app->random.Seed(uint32_t(i) + 1);
        PlayGame(isDrawn ? std::make_shared<MapData>(gid) : AnyLevel(), isDrawn);
        // Drawn levels are played with added moves, so they are expected to be won; any board may
        // well be lost.
        if (isDrawn) EXPECT_GT(game->result->currentBonusCoin, 0) << "it can't be won" << Missing();
        if (wish)
            fmt::print("game {} level {:2} {} moves {:2}{}\n", i, isDrawn ? gid : 0,
                       game->goals->IsGameSuccess(false) ? "won " : "lost", game->MoveCount(), Missing());
    }
}

} // namespace
} // namespace classic
