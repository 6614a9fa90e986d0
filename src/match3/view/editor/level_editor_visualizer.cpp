/*
 * Draws the level being edited, finds the cell or list entry under a finger, and starts and stops
 * games on the level. Update redraws when the level's name or version differs from what was last
 * shown, so an edit has only to raise the version. Drawing and finding share their geometry:
 * WorldToBoardPosition reverses GetLocalPosition, and lists are both placed and hit through
 * GetStartPositionForGeneratorSetup, so a change to one side needs the other. A game hides the
 * grid, and StopGame brings it back, after the game's end or by the button.
 */
#include "match3/view/editor/level_editor_visualizer.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "engine/assets.h"
#include "engine/log.h"
#include "match3/board/game/match3_game.h"
#include "match3/view/screen/game_screen.h"

namespace ZVMatch3 {

using engine::Vec2;
using engine::Vec3;

namespace {

// Measured on the template, so it works before a list has been shown. It has to match the step at
// which LevelEditorGeneratorSetup stacks its entries, or taps land on the wrong piece.
float GeneratorChipHeight() {
    return engine::ui::RectTransform::Of(*EditorGeneratorSetupChip.Sample()->object)->SizeDelta().y;
}

// A generator that is off keeps its list, but nobody sees it.
bool IsShown(const GeneratorSetup& setup, const LevelDefinition& level) {
    const SlotDefinition* slot = level.GetSlot(setup.position);
    return slot && slot->generatorSettings.isGeneratorOn;
}

} // namespace

// Update and the play buttons use the executor without a check, so it has to be there from the
// start.
void LevelEditorVisualizer::Created() { test = object->Add<TestExecutor>(); }

void LevelEditorVisualizer::Enabled() {
    ZVUtil::Show(buttonsContainer);
    ZVUtil::ChangeText(buttonLabel, "Play Game");
}

void LevelEditorVisualizer::Update() {
    LevelDefinition* level = Level();
    // The name is compared too, since two levels can have the same version.
    if (level && (level->versionIndex != lastShownLevelIndex || level->name != lastShownLevelName))
        ShowLevel(*level);
    ZVUtil::ChangeText(resultLabel, resultString);
    // Hidden only while a game runs outside a series of tests.
    ZVUtil::SetActive(resultLabel, !isGamePlaying || test->IsTesting());
}

// ---- the level

LevelDB* LevelEditorVisualizer::Levels() {
    if (levelDBName.empty()) return LevelDB::Instance();
    // A named list is kept until the name changes, so that edits stay in one object between calls.
    // A load that gave null is tried again at the next call.
    if (!loadedLevelDB || loadedLevelDBName != levelDBName) {
        loadedLevelDB = LevelDB::NamedInstance(levelDBName);
        loadedLevelDBName = levelDBName;
    }
    return loadedLevelDB;
}

std::string LevelEditorVisualizer::LevelName() {
    const LevelDB* levels = Levels();
    return levels ? levels->_currentLevelName : "";
}

void LevelEditorVisualizer::SetLevelName(const std::string& name) {
    engine::LogInfo("Changed level Name {}", name);
    if (LevelDB* levels = Levels()) levels->_currentLevelName = name;
}

LevelDefinition* LevelEditorVisualizer::Level() {
    LevelDB* levels = Levels();
    if (!levels || levels->levels.empty()) {
        // Update asks for the level continually, hence a message that is logged once.
        engine::LogErrorOnce("There is no level to edit");
        return nullptr;
    }
    LevelDefinition* level = levels->Get(levels->_currentLevelName);
    // An unknown name falls back to the first level, so null means that there are no levels at
    // all.
    return level ? level : &levels->levels.front();
}

// ---- how it is shown

void LevelEditorVisualizer::Refresh() {
    if (LevelDefinition* level = Level()) ShowLevel(*level);
}

void LevelEditorVisualizer::ShowLevel(LevelDefinition& level) {
    lastShownLevelIndex = level.versionIndex;
    lastShownLevelName = level.name;
    // Comes before ShowCells, which reads width * height slots by index.
    level.EnsureSizeAndInit();
    const Vec2 grid = slotPool.TemplateSize() * Vec2(level.size.width, level.size.height);
    const Vec2 room = container->Size() / grid;
    // WorldToBoardPosition reads this scale back to find cells, so the grid must not be scaled
    // anywhere else.
    innerContainer->object->SetLocalScale(Vec3(std::max(room.x, room.y)));

    ShowCells(level);
    // An element lies halfway between the centres of its two corner cells. From column 1 to column
    // 2 that is 1.5, on the line between them; for a single cell it is the cell's own centre.
    const auto showAcross = [&](auto& pool, const auto& elements) {
        pool.Clear();
        for (const auto& element : elements) {
            const Vec3 corner = GetLocalPosition(level, element.position);
            const Vec3 opposite = GetLocalPosition(level, element.OppositeCornerPosition());
            pool.Next()->Init(element, (corner + opposite) / 2.0f);
        }
        pool.HideNotUsed();
    };
    showAcross(burriedElementPool, level.burriedElements.elements);
    showAcross(monsterElementPool, level.monsterElements.elements);
    ShowFirstPieces(level);
}

void LevelEditorVisualizer::ShowCells(const LevelDefinition& level) {
    // The pool's round is Clear, then Next for each cell, then HideNotUsed, which puts away what a
    // larger level left over.
    slotPool.Clear();
    const int cellCount = level.size.width * level.size.height;
    for (int i = 0; i < cellCount; i++) {
        const SlotDefinition& slot = level.slots[i];
        const auto cell = slotPool.Next();
        cell->Init(level, slot);
        cell->object->SetLocalPosition(GetLocalPosition(level, slot.position));
    }
    slotPool.HideNotUsed();
}

void LevelEditorVisualizer::ShowFirstPieces(const LevelDefinition& level) {
    generatorSetupPool.Clear();
    for (size_t i = 0; i < level.generatorSetups.size(); i++) {
        const GeneratorSetup& setup = level.generatorSetups[i];
        // Skipped lists still count in i, because GetStartPositionForGeneratorSetup expects the
        // index in the level's own list.
        if (!IsShown(setup, level)) continue;
        const auto shown = generatorSetupPool.Next();
        // The entries get places measured from the middle of the grid, so their parent has to sit
        // at zero.
        shown->object->SetLocalPosition(Vec3(0));
        shown->Init(setup, GetStartPositionForGeneratorSetup(level, i));
    }
    generatorSetupPool.HideNotUsed();
}

void LevelEditorVisualizer::ShowMarker(const SlotDefinition& slot) {
    const LevelDefinition* level = Level();
    if (!markerSlot || !level) return;
    markerSlot->Init(*level, slot);
    ZVUtil::Show(markerSlot);
    // At half size, the cell beneath can still be seen around it.
    markerSlot->object->SetLocalScale({0.5f, 0.5f, 1});
    markerSlot->object->SetLocalPosition(GetLocalPosition(*level, slot.position));
}

void LevelEditorVisualizer::HideMarker() { ZVUtil::Hide(markerSlot); }

// Gives the centre of a cell, with the middle of the grid as zero. In a level 4 wide with cells of
// 100, column 0 is at 50 - 200 = -150 and column 3 at 150. Positions off the board work too, which
// the lists above the grid rely on.
Vec3 LevelEditorVisualizer::GetLocalPosition(const LevelDefinition& level, IntVector2 position) const {
    const Vec2 cell = slotPool.TemplateSize();
    const Vec2 place = (Vec2(position.x, position.y) + 0.5f) * cell -
                       cell * Vec2(level.size.width, level.size.height) / 2.0f;
    return {place, 0};
}

// Above the grid, and above the lists of those generators of its column that lie lower.
Vec3 LevelEditorVisualizer::GetStartPositionForGeneratorSetup(const LevelDefinition& level,
                                                              size_t index) const {
    constexpr float gap = 50;
    const GeneratorSetup& setup = level.generatorSetups[index];
    const float chipHeight = GeneratorChipHeight();
    float up = gap;
    for (size_t i = 0; i < level.generatorSetups.size(); i++) {
        const GeneratorSetup& other = level.generatorSetups[i];
        if (i == index || other.position.x != setup.position.x || !IsShown(other, level)) continue;
        // Two lists at the same cell are ordered by index, so that neither covers the other.
        const bool isBelow =
            other.position.y < setup.position.y || (other.position.y == setup.position.y && i < index);
        // The extra one is the free place. With entries 40 high, a lower list of 3 pieces moves
        // this one up to 50 + 4 * 40 + 50 = 260.
        if (isBelow) up += chipHeight * float(other.chips.size() + 1) + gap;
    }
    // Row size.height is the first one above the grid, as rows count from 0.
    return GetLocalPosition(level, {setup.position.x, level.size.height}) + Vec3(0, up, 0);
}

// ---- what lies at a place

IntVector2 LevelEditorVisualizer::WorldToBoardPosition(Vec3 position) {
    const LevelDefinition* level = Level();
    if (!level) return {-1, -1};
    // The place is measured in the outer container, which isn't scaled with the grid, so the cell
    // size has to take in the inner scale.
    const Vec2 cell = slotPool.TemplateSize() * Vec2(innerContainer->object->LocalScale());
    const Vec2 place = Vec2(container->object->ToLocal(position)) +
                       cell * Vec2(level->size.width, level->size.height) / 2.0f;
    // Rounds down instead of cutting off: -0.2 becomes -1, off the board, where a plain cast would
    // give column 0.
    return {int(std::floor(place.x / cell.x)), int(std::floor(place.y / cell.y))};
}

IntVector2 LevelEditorVisualizer::WorldToBoardPositionClamped(Vec3 position) {
    const LevelDefinition* level = Level();
    const IntVector2 cell = WorldToBoardPosition(position);
    if (!level) return cell;
    // The inner max keeps the upper bound from falling below 0 on an empty level, as std::clamp
    // needs its bounds in order.
    return {std::clamp(cell.x, 0, std::max(level->size.width - 1, 0)),
            std::clamp(cell.y, 0, std::max(level->size.height - 1, 0))};
}

bool LevelEditorVisualizer::IsWorldToPositionOnBoard(Vec3 position) {
    const LevelDefinition* level = Level();
    // GetSlot is what decides here, so after a true answer its result for that cell can be used
    // without a check.
    return level && level->GetSlot(WorldToBoardPosition(position));
}

std::optional<LevelEditorVisualizer::GeneratorSetupHit>
LevelEditorVisualizer::GetGeneratorSetupHit(Vec3 position) {
    const LevelDefinition* level = Level();
    if (!level) return {};
    const int column = WorldToBoardPosition(position).x;
    // Height is taken in the grid's own units, in which the lists are placed; the column comes
    // from the cell lookup, which also works above the grid.
    const float y = innerContainer->object->ToLocal(position).y;
    const float chipHeight = GeneratorChipHeight();
    for (size_t i = 0; i < level->generatorSetups.size(); i++) {
        const GeneratorSetup& setup = level->generatorSetups[i];
        if (setup.position.x != column || !IsShown(setup, *level)) continue;
        // The start is the middle of the first entry, so half an entry less is its lower edge.
        const float start = GetStartPositionForGeneratorSetup(*level, i).y - chipHeight / 2;
        const float chip = std::floor((y - start) / chipHeight);
        // The last index allowed is the free place. With the lower edge at 240 and entries 40
        // high, y = 330 gives 2.25 and so entry 2. The sign is checked before the cast, since
        // size_t has no negative values.
        if (chip >= 0 && chip <= float(setup.chips.size())) return GeneratorSetupHit{i, size_t(chip)};
    }
    return {};
}

// ---- play

void LevelEditorVisualizer::PlayGame() {
    // The editor listens to the game itself, and so OnGameComplete can take the game down again.
    PlayGame({.listener = engine::Ref<Match3GameListener>(this),
              .setRandomSeed = setRandomSeed,
              .randomSeed = randomSeed});
}

void LevelEditorVisualizer::PlayTestGame() {
    // Played by the computer, with several steps a frame; the editor's own seed settings are not
    // passed on.
    PlayGame({.listener = engine::Ref<Match3GameListener>(this),
              .iterations = stepsPerFrame,
              .timeScale = 10'000,
              .isAIPlayer = true,
              .isHudDissabled = isHudDissabled});
}

void LevelEditorVisualizer::PlayGame(const Match3GameParams& initParams) {
    const auto nav = NavigationManager::Instance();
    const auto screen = nav ? nav->GetObject<GameScreen>() : engine::Ref<GameScreen>();
    const LevelDefinition* level = Level();
    if (!screen || !level) {
        engine::LogError("There is nothing to play, or no screen to play on");
        return;
    }
    Match3GameParams params = initParams;
    // The game gets a copy, so playing doesn't change the level being edited. A level already
    // given in the parameters is kept.
    if (!params.level) params.level = std::make_shared<LevelDefinition>(*level);
    screen->Show(params);
    ShowPlaying(true);
}

void LevelEditorVisualizer::OnGameComplete(const GameCompleteParams& params) {
    // After 12 moves the text is "12,1". A game played by hand leaves the last result as it is.
    if (params.game->initParams->isAIPlayer) // a line of "moves,games", as for a series
        resultString = fmt::format("{},1\n", params.stageState->UserMovesCount());
    StopGame();
}

void LevelEditorVisualizer::ShowPlaying(bool isPlaying) {
    isGamePlaying = isPlaying;
    ZVUtil::SetActive(container, !isPlaying);
    ZVUtil::ChangeText(buttonLabel, isPlaying ? "Stop Game" : "Play Game");
    if (buttonsContainer)
        buttonsContainer->SetLocalPosition({0, isPlaying ? 300 : 0, 0}); // off the power-ups
}

void LevelEditorVisualizer::StopGame() {
    ShowPlaying(false);
    const auto nav = NavigationManager::Instance();
    while (nav && nav->CurrentScreen()) nav->Pop(true); // also what asks a question over the game
}

void LevelEditorVisualizer::Callback_TogglePlay() {
    if (test->IsTesting()) // it would wait for the end of the game that is stopped
        StopMultipleTests();
    else if (isGamePlaying)
        StopGame();
    else
        PlayGame();
}

void LevelEditorVisualizer::PlayMultipleTests() { test->StartTesting({repeatTimes, this}); }

void LevelEditorVisualizer::StopMultipleTests() {
    // The series ends before its game is taken down, so the executor isn't left waiting for that
    // game.
    test->StopTesting();
    StopGame();
}

} // namespace ZVMatch3
