#pragma once

#include <optional>

#include "engine/ui/text.h"
#include "match3/board/levels/level_db.h"
#include "match3/board/levels/match3_game_params.h"
#include "match3/view/editor/level_editor_overlays.h"
#include "match3/view/editor/level_editor_slot.h"
#include "match3/view/editor/test_executor.h"

namespace ZVMatch3 {

// Shows a level as a grid of cells, with what lies across them and the first pieces of the generators above,
// and plays it: as a game, by the automatic player, or many times by it. Whoever changes the level raises its
// versionIndex, and it is drawn anew.
//
//          r           first pieces of a generator, from below
//          g b
//     +---+---+---+
//     |   |   |   |    innerContainer, scaled to fit the container
//     +---+---+---+
class LevelEditorVisualizer : public engine::Component, public Match3GameListener {
public:
    static constexpr float CellSize = 100;

    // ---- set up by the scene
    std::string levelDBName;                               // the levels to edit; empty: the game's
    engine::Ref<engine::ui::RectTransform> container;      // all that makes way for a game
    engine::Ref<engine::ui::RectTransform> innerContainer; // in its middle
    engine::Ref<engine::SceneObject> buttonsContainer;
    engine::Ref<engine::ui::Text> buttonLabel; // of the play button
    engine::Ref<engine::ui::Text> resultLabel; // shows the resultString, but not over a game that one plays
    engine::Ref<LevelEditorSlot> markerSlot;
    ComponentPool<LevelEditorSlot> slotPool;
    ComponentPool<LevelEditorBurriedElement> burriedElementPool;
    ComponentPool<LevelEditorMonster> monsterElementPool;
    ComponentPool<LevelEditorGeneratorSetup> generatorSetupPool;

    // ---- how levels are tested
    int repeatTimes = 10;           // games of a series
    bool isHudDissabled = true;     // without pieces to look at
    int stepsPerFrame = 1000;       // of the board
    bool humanVisibleDebug = false; // at a pace that can be watched
    bool setRandomSeed = false;     // every game with randomSeed
    int randomSeed = 0;
    GameResults lastResult;   // of the last series
    std::string resultString; // "moves,games" in lines; while it runs, how far it is
    engine::Ref<TestExecutor> test;

    // ---- the level
    LevelDB* Levels(); // null only if there are none at all
    std::string LevelName();
    void SetLevelName(const std::string& name);
    LevelDefinition* Level(); // that of the name, or else the first; null if there is none

    // ---- how it is shown
    void ShowLevel(LevelDefinition& level);
    void Refresh();
    void ShowMarker(const SlotDefinition& slot); // a small cell over the one of its position
    void HideMarker();

    // In the inner container.
    engine::Vec3 GetLocalPosition(const LevelDefinition& level, IntVector2 position) const;
    engine::Vec3 GetStartPositionForGeneratorSetup(const LevelDefinition& level, size_t index) const;

    // ---- what lies at a place of the world
    IntVector2 WorldToBoardPosition(engine::Vec3 position);
    IntVector2 WorldToBoardPositionClamped(engine::Vec3 position);
    bool IsWorldToPositionOnBoard(engine::Vec3 position);
    struct GeneratorSetupHit {
        size_t generatorSetupIndex = 0;
        size_t generatorSetupChipIndex = 0; // as many as there are pieces: the free place above them
    };
    std::optional<GeneratorSetupHit> GetGeneratorSetupHit(engine::Vec3 position);

    // ---- play
    bool isGamePlaying = false;
    void PlayGame();
    void PlayTestGame(); // by the automatic player
    void PlayGame(const Match3GameParams& initParams);
    void StopGame();
    void Callback_TogglePlay();
    void PlayMultipleTests();
    void StopMultipleTests();
    void OnGameStarted(const GameStartedParams&) override {}
    void OnGameComplete(const GameCompleteParams& params) override;

    void Created() override;
    void Enabled() override;
    void Update() override;

private:
    void ShowCells(const LevelDefinition& level);
    void ShowFirstPieces(const LevelDefinition& level);
    void ShowPlaying(bool isPlaying);

    LevelDB* loadedLevelDB = nullptr;
    std::string loadedLevelDBName;
    int64_t lastShownLevelIndex = -1;
    std::string lastShownLevelName;
};

} // namespace ZVMatch3
