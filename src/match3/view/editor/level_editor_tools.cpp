/*
 * Turns buttons and finger strokes into edits of the level that the visualizer shows, and stores
 * them. An edit goes straight into the LevelDefinition; Changed then raises its version, by which
 * the visualizer's Update notices it, and marks it as drawn. That mark decides in ReadAnew which
 * levels win over the file, and lasts until a save succeeds. A stroke runs from Pressed through
 * Dragged to Released, and either carries a copied cell or paints with the brush, depending on
 * what Pressed found.
 */
#include "match3/view/editor/level_editor_tools.h"

#include <fmt/format.h>

#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "engine/app.h"
#include "engine/assets.h"
#include "engine/files.h"
#include "match3/view/editor/level_brush.h"
#include "match3/view/editor/level_editing.h"

namespace ZVMatch3 {
namespace {

constexpr engine::Color Chosen{1, 0.82f, 0.3f, 1}, NotChosen{1, 1, 1, 0.35f};

// Has to follow each edit, or the grid keeps its old look and the next ReadAnew replaces the level
// with the one from the file.
void Changed(LevelDefinition& level) {
    GiveGeneratorsLists(level);
    level.versionIndex++; // it is shown anew
    level.isDrawn = true;
}

// Takes a plain function pointer, so a lambda given here can't capture anything. Without a level
// nothing happens.
void Change(LevelEditorVisualizer& editor, void (*edit)(LevelDefinition&)) {
    LevelDefinition* level = editor.Level();
    if (!level) return;
    edit(*level);
    Changed(*level);
}

// Reading and saving both build on this name, so they meet in the same file; ReadAnew adds the
// folder and the ending itself.
std::string PathOf(LevelEditorVisualizer& editor) {
    const bool isDefault = editor.levelDBName.empty() || editor.Levels() == LevelDB::Instance();
    return isDefault ? "ZVMatch3.LevelDB" : editor.levelDBName;
}

// Others store levels, too: what the file has by now comes in, but for what was drawn here. False if it can't
// be read.
bool ReadAnew(LevelEditorVisualizer& editor) {
    LevelDB* levels = editor.Levels();
    if (!levels) return false;
    const std::string file =
        engine::App::Get().settings.assetsFolder + "/resources/" + PathOf(editor) + ".json";
    // A file that isn't there yet counts as success, so that the first Save can create it.
    if (!engine::FileExists(file)) return true;
    const auto stored =
        std::static_pointer_cast<LevelDB>(engine::ReadAsset(file, engine::AssetKindOf<LevelDB>()));
    // Leaves before the levels in memory are touched, and keeps Save from writing over a file that
    // couldn't be read.
    if (!stored) return false;
    for (LevelDefinition& level : stored->levels) GiveGeneratorsLists(level);
    // With A drawn here and B not, and A, B and C in the file, the result is A from here and B and
    // C from the file. A level that was neither drawn nor is in the file drops out.
    for (const LevelDefinition& level : levels->levels) {
        if (!level.isDrawn) continue;
        if (LevelDefinition* place = stored->Get(level.name))
            *place = level;
        else
            stored->levels.push_back(level);
    }
    // This replaces the whole list, so pointers to levels taken before the call no longer hold;
    // ask Level() again afterwards.
    levels->levels = std::move(stored->levels);
    return true;
}

} // namespace

void LevelEditorTools::Created() {
    ChooseBrush(0);
    ChooseLevel(0);
}

// Somebody may have stored levels in another window, also during a game.
void LevelEditorTools::Enabled() {
    // Redraws directly, because a level from the file can have the same name and version as the
    // one shown, and Update would then see no change.
    if (ReadAnew(*editor)) editor->Refresh();
}

void LevelEditorTools::Update() {
    const LevelDefinition* level = editor->Level();
    ZVUtil::ChangeText(levelLabel, level
                                       ? fmt::format("{}\n{} x {}, {} moves", level->name, level->size.width,
                                                     level->size.height, level->goals.movesCount)
                                       : "");
}

void LevelEditorTools::ChooseBrush(int index) {
    brush = index;
    // Button 0 is for no brush, so brush 3 lights button 4 and -1 lights button 0.
    for (size_t i = 0; i < brushButtons.size(); i++)
        ZVUtil::SetColor(brushButtons[i], int(i) == index + 1 ? Chosen : NotChosen);
}

void LevelEditorTools::ChooseLevel(int step) {
    LevelDB* levels = editor->Levels();
    if (!levels || levels->levels.empty()) return;
    const int count = int(levels->levels.size());
    // Wraps around both ways. With 5 levels, step -1 from index 0 gives 4, and step -7 gives (0 -
    // 2 + 5) % 5 = 3; adding count keeps the remainder from being negative.
    const int next = (levels->CurrentLevelIndex() + step % count + count) % count;
    editor->SetLevelName(levels->levels[next].name);
    ZVUtil::ChangeText(savedLabel, "");
}

// ---- the whole level

void LevelEditorTools::Grow() {
    Change(*editor, [](LevelDefinition& level) { GrowLevel(level, {1, 1}); });
}

void LevelEditorTools::GrowWidth() {
    Change(*editor, [](LevelDefinition& level) { GrowLevel(level, {1, 0}); });
}

void LevelEditorTools::GrowHeight() {
    Change(*editor, [](LevelDefinition& level) { GrowLevel(level, {0, 1}); });
}

void LevelEditorTools::Trim() { Change(*editor, TrimLevel); }
void LevelEditorTools::Clear() { Change(*editor, ClearLevel); }
void LevelEditorTools::PopulateRandom() { Change(*editor, PopulateBoardRandom); }

void LevelEditorTools::Save() {
    // Reading comes first, so that levels stored elsewhere survive the write. If it fails, nothing
    // is written.
    const bool isSaved =
        ReadAnew(*editor) && engine::Resources::Save(PathOf(*editor), ForFile(*editor->Levels()));
    // The marks go only after a successful write; otherwise the next reading would put the file's
    // levels over the unsaved drawings.
    if (isSaved)
        for (LevelDefinition& level : editor->Levels()->levels) level.isDrawn = false;
    editor->Refresh();
    ZVUtil::ChangeText(savedLabel, isSaved ? "Saved" : "Not saved!");
}

// ---- a finger

void LevelEditorTools::Pressed(const engine::Pointer& pointer) {
    const engine::Vec3 place = pointer.OnPlane(*object);
    LevelDefinition* level = editor->Level();
    ZVUtil::ChangeText(savedLabel, "");
    // Lets a new stroke paint the cell where the last one ended.
    lastDrawn.reset();
    if (!level) return;
    // Lists lie outside the grid, so they are asked before the check for the board. A tap there
    // starts no stroke, and dragging on from it draws nothing.
    if (auto hit = editor->GetGeneratorSetupHit(place)) return ChangeGeneratorSetup(*hit);
    if (!editor->IsWorldToPositionOnBoard(place)) return;
    const IntVector2 position = editor->WorldToBoardPosition(place);
    const SlotDefinition& slot = *level->GetSlot(position);
    if (brush < 0) {
        carried = slot;
        editor->ShowMarker(slot);
        return;
    }
    isDrawing = true;
    // The layer is chosen once, from the first cell, and kept for the whole stroke, so the cells
    // it crosses get the same one instead of each moving on by itself.
    layer = LevelBrushes()[brush].NextLayer(slot);
    Draw(position);
}

void LevelEditorTools::Dragged(const engine::Pointer& pointer) {
    const engine::Vec3 place = pointer.OnPlane(*object);
    if (carried) {
        // A carried cell is held at the edge when the finger leaves the grid, so it can be put
        // down there. A brush stroke just pauses outside.
        carried->position = editor->WorldToBoardPositionClamped(place);
        editor->ShowMarker(*carried);
    } else if (isDrawing && editor->IsWorldToPositionOnBoard(place)) {
        Draw(editor->WorldToBoardPosition(place));
    }
}

void LevelEditorTools::Released(const engine::Pointer&) {
    isDrawing = false;
    LevelDefinition* level = editor->Level();
    if (!carried || !level) return;
    // Only the cell under the finger is written; the one it was copied from stays.
    level->SetSlot(carried->position, *carried);
    Changed(*level);
    carried.reset();
    editor->HideMarker();
}

void LevelEditorTools::Draw(IntVector2 position) {
    // A finger reports many moves within one cell, and each would otherwise paint again and raise
    // the version. Coming back to an earlier cell does paint it again, with the same layer.
    if (lastDrawn == position) return;
    lastDrawn = position;
    LevelDefinition& level = *editor->Level();
    LevelBrushes()[brush].paint(*level.GetSlot(position), layer);
    Changed(level);
}

// A plain colour is put there; the same again, or any other brush, takes the piece out.
void LevelEditorTools::ChangeGeneratorSetup(const LevelEditorVisualizer::GeneratorSetupHit& hit) {
    LevelDefinition& level = *editor->Level();
    auto& chips = level.generatorSetups[hit.generatorSetupIndex].chips;
    const size_t index = hit.generatorSetupChipIndex;
    SlotDefinition drawn;
    // The brush paints a spare cell, from which its type and colour are read without touching the
    // board.
    if (brush >= 0) LevelBrushes()[brush].paint(drawn, 1);
    const bool isColor = drawn.chipType == ChipType::Chip;
    // The index just past the last piece is the free place, where a colour is added and other
    // brushes do nothing.
    if (index == chips.size()) {
        if (isColor) chips.push_back({drawn.itemColor});
    } else if (isColor && chips[index].itemColor != drawn.itemColor) {
        chips[index].itemColor = drawn.itemColor;
    } else {
        // The pieces above move down by one. On red, blue, a tap with blue on the first makes
        // blue, blue; a second tap there leaves a single blue.
        chips.erase(chips.begin() + std::ptrdiff_t(index));
    }
    Changed(level);
}

} // namespace ZVMatch3
