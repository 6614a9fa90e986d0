/*
 * Turns levels written as letters into the packets a server would send, starts the game on them
 * and runs it frame by frame. Open does the first half and sets game and board, which nearly
 * everything else here relies on, so it or Play has to come first. Play goes on until the player
 * may swap, Settle runs until the board rests, and Rows turns the board back into letters to
 * compare.
 */
#include "classic/classic_board.h"

#include <fmt/core.h>

#include "classic/content/template_table.h"
#include "classic/input/animation_assistant.h"
#include "engine/draw/sorting.h"
#include "engine/template.h"

namespace classic {
namespace {

// The order matters: the index is a piece's id, and the index plus one its number in the board's
// text. R is id 0 and N1, P is id 5 and N6.
constexpr std::string_view letters = "ROYGBP";

// Writes all MaxWidth times MaxHeight cells, separated by commas, from the lower left one along
// each row and then upwards; 0 is no cell.
std::string BoardText(const TestLevel& level) {
    auto letter = [&](int x, int y) {
        // Rows are listed from the top but y counts from the bottom: of two rows, y = 0 is row 1.
        // For y = 2 the subtraction wraps round to a huge number, which the check below turns into
        // a blank.
        size_t row = level.rows.size() - 1 - size_t(y);
        return row < level.rows.size() && size_t(x) < level.rows[row].size() ? level.rows[row][x] : ' ';
    };
    std::string text;
    for (int y = 0; y < MaxHeight; y++)
        for (int x = 0; x < MaxWidth; x++) {
            char piece = letter(x, y);
            if (x || y) text += ',';
            if (piece == ' ') {
                text += '0';
                continue;
            }
            size_t color = letters.find(piece);
            auto more = level.cells.find({x, y});
            // A cell under a gap counts as a top too, so in a fed level each part of a divided
            // column gets its own new pieces.
            bool isTop = y == MaxHeight - 1 || letter(x, y + 1) == ' ';
            std::string stands = color == std::string_view::npos ? "R" : "N" + std::to_string(color + 1);
            if (more == level.cells.end())
                text += stands;
            else if (more->second[0] == ':')
                text += stands + more->second;
            else
                text += more->second;
            if (isTop && level.isFed) text += ":G";
        }
    return text;
}

} // namespace

// Needs at least one map. Target, goals, mode and moves are taken from the first; later maps bring
// only their cells and what is in more.
void ClassicBoardTest::Open(const std::vector<TestLevel>& maps) {
    engine::SetSortingLayers({"Default", "GameEffect"});
    PacketGameLevelData row;
    row.gid = 1;
    row.game_mode = int(maps[0].target);
    row.collect_data = maps[0].goals;
    row.map_mode = maps[0].mode;
    row.map_count = int(maps.size());
    row.move_count = maps[0].moves;
    std::vector<PacketGameMapData> rows;
    for (const TestLevel& map : maps) {
        // The copy comes first, so gid, mid and board_data in more are overwritten.
        PacketGameMapData next = map.more;
        next.gid = 1;
        next.mid = int(rows.size()) + 1;
        next.board_data = BoardText(map);
        rows.push_back(next);
    }
    MapData::ReceiveServerGameData({row});
    MapData::ReceiveServerMapData(rows);

    {
        engine::Nursery nursery;
        engine::Builder scene(nursery.Object());
        BuildContent(scene);
        engine::Builder play = scene.Child("GameMain");
        AddGameMain(play);
        play.Add<AnimationAssistant>();
        AddBoardManager(scene.Child("Board"));
        nursery.MoveAll(*app->scenes.Active().root);
    }
    game = GameMain::main();
    board = BoardManager::main();
    Frames(1);
    game->StartProto(1);
}

void ClassicBoardTest::Play(const std::vector<TestLevel>& maps) {
    Open(maps);
    // Gives up after 600 frames, ten seconds of play.
    for (int i = 0; i < 600 && !game->canSwap; i++) Frames(1);
    Settle();
}

void ClassicBoardTest::Play(const TestLevel& level) { Play(std::vector{level}); }

void ClassicBoardTest::Frames(int count) {
    while (count-- > 0) app->Frame(1.0 / 60);
}

std::string ClassicBoardTest::Moving() const {
    std::string text;
    for (auto& chip : board->Chips()) {
        if (!chip->IsMoving() && !chip->IsMatching()) continue;
        auto cell = chip->Cell();
        auto at = chip->object->LocalPosition();
        text +=
            fmt::format("\nkind {} of cell ({}, {}), {:.1f} {:.1f} away{}{}{}", int(chip->chipType), cell->x,
                        cell->y, at.x, at.y, chip->canMove ? "" : ", fixed",
                        chip->destroying ? ", destroying" : "", chip->object->IsActive() ? "" : ", hidden");
    }
    return text;
}

void ClassicBoardTest::Settle(double seconds) {
    int idle = 0;
    for (int i = 0; i < int(seconds * 60); i++) {
        Frames(1);
        bool isBusy = game->busy->pausesPlay > 0 || game->busy->locksDrop > 0;
        // One busy frame starts the count again. It takes 21 quiet frames in a row, about a third
        // of a second, so a short pause between two falls doesn't pass for rest.
        idle = game->CanIWait() && game->isTurnResultEnd && !isBusy ? idle + 1 : 0;
        if (idle > 20) break;
    }
    const BusyCounters& busy = *game->busy;
    EXPECT_EQ(log.errors, 0) << log.text;
    EXPECT_TRUE(idle > 20) << "animate " << busy.animate << ", matching " << busy.matching << ", rolling "
                           << busy.rolling << ", gravity " << busy.gravity << ", milk "
                           << busy.fillingMilkEffectCount << ", throwing " << busy.throwingMoveEffectCount
                           << ", pausesPlay " << busy.pausesPlay << ", locksDrop " << busy.locksDrop
                           << ", turn ended " << game->isTurnResultEnd << Moving();
}

std::vector<std::string> ClassicBoardTest::Rows() const {
    std::vector<std::string> rows;
    for (int y = MaxHeight - 1; y >= 0; y--) {
        std::string row;
        for (int x = 0; x < MaxWidth; x++) {
            auto slot = At(x, y);
            auto chip = slot ? slot->GetChip() : engine::Ref<Chip>();
            char shown = !slot ? ' ' : !chip ? '-' : chip->id >= 0 && chip->id < 6 ? letters[chip->id] : '*';
            row += chip && chip->chipType != ChipType::SimpleChip ? char(std::tolower(shown)) : shown;
        }
        while (row.ends_with(' ')) row.pop_back();
        // Empty rows above the board are left out, but those below its first row are kept, so that
        // the rows keep their distance.
        if (!row.empty() || !rows.empty()) rows.push_back(row);
    }
    return rows;
}

} // namespace classic
