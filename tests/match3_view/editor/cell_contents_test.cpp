/*
 * Checks that whatever can be in a cell has a brush, a look in the level editor and a look on the
 * board. The samples come from the reflected chip types and cell members, so a new one is tested
 * without being listed here. Each sample goes through the brushes, the editor's cell and a real
 * game with a single cell, and each result is compared with those of an empty cell and of a plain
 * red piece. A sample that changes neither the rules' view of the cell nor its picture is passed
 * over.
 */
#include <map>

#include "engine/draw/camera.h"
#include "engine/draw/screen.h"
#include "engine/log.h"
#include "match3/board/game/match3_game.h"
#include "match3/view/editor/level_brush.h"
#include "match3/view/editor/level_editor_slot.h"
#include "match3/view/ground/board_surface.h"
#include "match3/view/pieces/board_pieces.h"
#include "match3_view/views_test.h"

namespace ZVMatch3 {
namespace {

const SlotDefinition NoPiece{.slotType = SlotType::PlayingSpace, .chipType = ChipType::EmptyChipSlot};
const SlotDefinition RedPiece{
    .slotType = SlotType::PlayingSpace, .chipType = ChipType::Chip, .itemColor = ItemColor::Red};

// A cell with each kind of piece, and a red piece with each member of a cell switched on: what lies over or
// under a piece is such a member.
std::map<std::string, SlotDefinition> AllCells() {
    std::map<std::string, SlotDefinition> cells;
    for (const auto& [name, type] : engine::NamesOf<ChipType>) {
        // The entry starts as a copy of the empty cell, so that only the chip type differs. The
        // reference stays good, as a map doesn't move its entries.
        SlotDefinition& cell = cells["ChipType::" + std::string(name)] = NoPiece;
        cell.chipType = static_cast<ChipType>(type);
    }
    for (const engine::Field& field : engine::FieldsOf<SlotDefinition>().fields) {
        // A fresh red piece for each member, so that one sample differs in one member only. Flags
        // become true and numbers 2; members of other types, such as vectors, get no sample of
        // their own.
        SlotDefinition cell = RedPiece;
        if (field.type->kind == engine::Type::Bool)
            *static_cast<bool*>(field.In(&cell)) = true;
        else if (field.type->kind == engine::Type::Int32)
            *static_cast<int*>(field.In(&cell)) = 2;
        else
            continue;
        cells[std::string(field.name)] = cell;
    }
    // The loop has set the flag alone, as it skips the direction, which is a vector; a belt needs
    // both.
    cells["isPartOfConveyor"].conveyorDirection = IntVector2::up;
    // No level has these, and nobody draws them: gaps in belts, and pieces that look like plain ones.
    for (const char* name : {"ChipType::EmptyConveyorSpace", "holeBlocker", "ChipType::MonsterChip"})
        cells.erase(name);
    return cells;
}

struct CellContentsTest : ViewsTest {
    engine::Ref<LevelEditorSlot> editorCell = engine::Instantiate(EditorSlot, &root);

    CellContentsTest() {
        // A small picture will do, since the board has a single cell, and it is drawn for each
        // sample.
        engine::Screen::Get().width = engine::Screen::Get().height = 64;
        auto camera = New("camera").At({0, 0, -10}).Add<engine::Camera>();
        camera->isMain = true;
        camera->size = 0.5f;
    }

    // Those that find something of theirs in it.
    static std::string Brushes(const SlotDefinition& cell) {
        // The names are strung together, so two cells compare equal only if the same brushes find
        // something in both.
        std::string names;
        for (const LevelBrush& brush : LevelBrushes())
            if (brush.layerOf(cell) > 0) names += brush.name + ", ";
        return names;
    }
    // The names of all that is shown.
    std::string InEditor(const SlotDefinition& cell) const {
        // One editor cell serves for all samples, so Init has to clear what the sample before it
        // showed.
        editorCell->Init({}, cell);
        std::string names;
        for (const auto& each : editorCell->object->AllInChildren<engine::ui::Graphic>())
            names += each->object->name + ", ";
        return names;
    }
    struct Played {
        std::string contents; // as the rules tell them apart
        std::vector<engine::Color32> picture;
    };
    // Plays the cell as a board of its own. Surface and pieces are added before the board is
    // created, and the picture is taken before the game is destroyed. The frame at the end lets
    // the destruction take effect, or the old board could get into the next picture.
    Played OnBoard(const SlotDefinition& cell) {
        auto game = root.NewChild("board").Add<Match3Game>();
        game->boardContainer = game->object;
        AddBoardSurface(*game);
        AddBoardPieces(*game);
        // With the seed fixed, two pictures differ because of their cells and not by chance.
        game->Init(nullptr, {.setRandomSeed = true});
        auto level = std::make_shared<LevelDefinition>();
        level->size = {1, 1};
        level->slots = {cell};
        game->CreateBoard(level);

        Played played;
        const Slot& slot = *game->GetSlot({0, 0});
        for (const SlotComponent* each : slot.Components())
            played.contents += std::to_string(int(each->kind)) + " ";
        if (const Chip* chip = slot.GetSlotComponent<Chip>())
            played.contents += engine::NameOf(chip->chipType);
        played.picture = engine::ScreenPicture().data;
        engine::Destroy(game->object);
        Frames(1);
        return played;
    }
};

TEST_F(CellContentsTest, HaveABrushAndALookInTheEditorAndOnTheBoard) {
    const engine::LogCapture silence;
    const Played empty = OnBoard(NoPiece), plain = OnBoard(RedPiece);
    // Being unlike one of the two isn't enough: a red piece with nothing on it differs from the
    // empty cell, and yet it shows no feature.
    const auto isOwn = [](const auto& it, const auto& ofEmpty, const auto& ofPlain) {
        return it != ofEmpty && it != ofPlain;
    };
    for (const auto& [name, cell] : AllCells()) {
        const Played played = OnBoard(cell);
        // Either difference makes the sample count. Contents that differ while the picture doesn't
        // are let through here, so that the last check below can report them.
        if (!isOwn(played.contents, empty.contents, plain.contents) &&
            !isOwn(played.picture, empty.picture, plain.picture))
            continue; // nothing for a cell
        // These are EXPECTs, so one run names each sample that lacks something instead of stopping
        // at the first.
        EXPECT_TRUE(isOwn(Brushes(cell), Brushes(NoPiece), Brushes(RedPiece)))
            << name << " has no brush: see level_brush.cpp";
        EXPECT_TRUE(isOwn(InEditor(cell), InEditor(NoPiece), InEditor(RedPiece)))
            << name << " isn't seen in the level editor: see level_editor_cell_look.cpp";
        EXPECT_TRUE(isOwn(played.picture, empty.picture, plain.picture))
            << name << " isn't seen on the board: see obstacle_looks.cpp";
    }
}

} // namespace
} // namespace ZVMatch3
