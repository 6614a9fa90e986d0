#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/player/match3_stages.h"
#include "match3/board/levels/booster_config.h"
#include "match3/board/levels/difficulty.h"
#include "match3/board/levels/level_db.h"
#include "match3/board/levels/match3_game_params.h"

namespace ZVMatch3 {

struct Match3StagesDB;

// What the player meets next: one level, or several boards in a row. It hears of its games and keeps the
// progress.
struct Stage : Match3GameListener {
    Difficulty difficulty_ = Difficulty::Normal;
    LevelReference levelReference;
    std::vector<LevelReference> levelReferencesToPublish; // stored only
    std::vector<LevelReference> multiLevelReference;      // of a stage of several boards, in play order
    int coinsCount = 0;
    std::vector<BoosterType> forbittenBoosters;
    bool hideUIElements = false;
    bool showStarDialog = false;
    std::vector<std::string> startMessages;

    // Set when the list is loaded.
    int index = 0;
    Match3StagesDB* stages = nullptr;

    // Its record, made on first use: reading any of it then saves the player once.
    game::Match3Stages::Stage& Model() const;
    int TimesPlayed() const { return Model().timesPlayed; }
    bool IsPassed() const; // in an earlier run too, of which only the number of passed stages is left
    bool IsIntroMessageShown() const;        // in any run
    void SetIntroMessageShown(bool isShown); // and saves

    // In the player's way: its index, but once all are passed the last one comes again and again, as a new
    // place each time.
    int Place() const;
    int Number() const { return Place() + 1; }              // that players see
    std::vector<LevelReference> AllLevelReferences() const; // the several, else the one
    bool ShouldUseStarDialog() const;

    // Counts a try. That comes with the first move, since whoever is called away before hasn't tried it; and
    // nothing is saved then, which would hold the move up.
    void OnGameStarted(const GameStartedParams& startedParams) override;
    void OnGameComplete(const GameCompleteParams& completeParams) override;

    FIELDS(difficulty_, levelReference, levelReferencesToPublish, multiLevelReference, coinsCount,
           forbittenBoosters, hideUIElements, showStarDialog, startMessages)
};

// All stages in the order of play, an asset, and how far the player has come.
struct Match3StagesDB {
    std::vector<BoosterConfig> defaultBoosters; // offered before a level
    std::vector<Stage> stages;

    // The running experiment's list, else the game's own; none if there is neither.
    static std::shared_ptr<Match3StagesDB> Instance();

    Stage* CurrentStage(); // the last one when all are passed; none in an empty list
    int PassedStages() const;
    void SetStagesPassed(int count); // and the player's level, as one that was never begun, and saves
    // As the game starts: if the list has grown, whoever was through goes on with the first new stage.
    void MeetNewStages();
    Stage* GetStageForLevelName(const std::string& levelDBName, const std::string& levelName);
    // Counts back from the stage before the current one, to the first that took more than one try, that one
    // included: 4 at the most, and none before maxStage. 0 once the current one has been tried.
    int PassedStagesInRow(int maxStage);

    game::Match3Stages& Model() const; // part of the player's record
    void SaveModel() const;            // all of that record
    void ResetAll();

    void Loaded(); // tells the stages their place
    FIELDS(defaultBoosters, stages)
};

Stage* CurrentStage();          // of the list in use; none without one
Difficulty CurrentDifficulty(); // as the player is told; levels of another kind of board are all normal
int CurrentLevelNumber();       // as the player is told; another kind of board has its own

} // namespace ZVMatch3
