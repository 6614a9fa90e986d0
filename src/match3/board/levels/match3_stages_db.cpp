/*
 * Keeps the player's way through the list of stages. One number, passedStages, decides which stage
 * is current, and SetStagesPassed sets the player's level and turnPlay along with it. A stage
 * hears of its games: the start counts a try in its record, and a win at the current place moves
 * passedStages on by one. Loaded has to run first, since stages reach the list and the player's
 * data through the pointer it sets.
 */
#include "match3/board/levels/match3_stages_db.h"

#include <algorithm>

#include "core/player/model.h"
#include "engine/assets.h"
#include "engine/lists.h"
#include "engine/settings_store.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/game/stage_state.h"
#include "match3/board/interfaces/board_listeners.h"
#include "match3/board/settings/board_experiments.h"

namespace ZVMatch3 {
namespace {

constexpr const char* ShownMessages = "ShownStartMessages"; // of so many stages

// Records have no missiles among their boosters.
game::BoosterType BoosterToProtoType(BoosterType booster) {
    switch (booster) {
    case BoosterType::BombBooster: return game::BoosterType::BombBooster;
    case BoosterType::DiscoBooster: return game::BoosterType::DiscoBooster;
    default: return game::BoosterType::VericalRocketBooster;
    }
}

} // namespace

std::shared_ptr<Match3StagesDB> Match3StagesDB::Instance() {
    const auto list = engine::Resources::Load<Match3StagesDB>(BoardExperiments::Instance().stagesDBName);
    return list ? list : engine::Resources::Load<Match3StagesDB>("ZVMatch3.Match3StagesDB");
}

void Match3StagesDB::Loaded() {
    if (stages.empty()) engine::LogError("The list of stages is empty");
    for (size_t i = 0; i < stages.size(); i++) {
        stages[i].index = int(i);
        stages[i].stages = this;
    }
}

game::Match3Stages& Match3StagesDB::Model() const { return game::PlayerData::Current().match3Duvi; }

void Match3StagesDB::SaveModel() const { game::Model::Instance().Save(); }

void Match3StagesDB::ResetAll() {
    Model() = {};
    engine::Settings().Delete(ShownMessages);
    SetStagesPassed(0);
}

int Match3StagesDB::PassedStages() const { return Model().passedStages; }

void Match3StagesDB::SetStagesPassed(int count) {
    Model().passedStages = count;
    auto& player = game::PlayerData::Current().match3Data;
    player.level = count + 1;
    // These tries belonged to the stage just left; kept, they would go into the new current
    // stage's record when Model makes it.
    player.turnPlay = 0;
    SaveModel();
}

void Match3StagesDB::MeetNewStages() {
    constexpr const char* knownStages = "KnownStages";
    // With no number stored yet the present count is taken, so nothing changes. With 10 known, 12
    // in the list and 13 passed, the player goes back to 10, which makes index 10 current.
    const int count = int(stages.size()), known = engine::Settings().Int(knownStages, count);
    if (known < count && PassedStages() >= known) SetStagesPassed(known);
    engine::Settings().SetInt(knownStages, std::max(known, count)); // another list may be shorter for a while
}

Stage* Match3StagesDB::CurrentStage() {
    if (stages.empty()) return nullptr;
    return &stages[std::clamp(PassedStages(), 0, int(stages.size()) - 1)];
}

Stage* CurrentStage() {
    const auto stages = Match3StagesDB::Instance();
    return stages ? stages->CurrentStage() : nullptr;
}

Difficulty CurrentDifficulty() {
    const Stage* stage = CurrentStage();
    return stage && !BoardListeners::Instance().otherGoals ? stage->difficulty_ : Difficulty::Normal;
}

int CurrentLevelNumber() {
    return BoardListeners::Instance().levelNumber(game::PlayerData::Current().match3Data.level);
}

Stage* Match3StagesDB::GetStageForLevelName(const std::string& levelDBName, const std::string& levelName) {
    const LevelReference wanted{levelDBName, levelName};
    for (Stage& stage : stages)
        if (stage.levelReference == wanted || engine::Contains(stage.multiLevelReference, wanted))
            return &stage;
    return nullptr;
}

int Match3StagesDB::PassedStagesInRow(int maxStage) {
    constexpr int most = 4;
    const Stage* current = CurrentStage();
    if (!current || current->TimesPlayed() > 0) return 0;

    int count = 0;
    // With the current place at 7 and maxStage 0 this looks at 6, 5, 4 and 3 and gives 4; if 5
    // took two tries, it stops there with 2. A place without a record is counted and doesn't stop
    // it.
    for (int place = current->Place() - 1; place >= std::max(maxStage, 0); place--) {
        count++;
        const bool neededMore = std::ranges::any_of(Model().stages, [place](const auto& record) {
            return record.stageIndex == place && record.timesPlayed > 1;
        });
        if (count == most || neededMore) break;
    }
    return count;
}

// ---- a stage

game::Match3Stages::Stage& Stage::Model() const {
    using Record = game::Match3Stages::Stage;
    auto& records = stages->Model().stages;
    const int place = Place();
    // Looked up by place, not index, so the last stage gets a fresh record each time it comes
    // round.
    if (Record* found = engine::FindIn(records, place, &Record::stageIndex)) return *found;

    Record record{.stageName = levelReference.levelName, .stageIndex = place};
    // Of all records, which last for a run, this number alone is saved.
    if (place == stages->PassedStages()) record.timesPlayed = game::PlayerData::Current().match3Data.turnPlay;
    for (BoosterType booster : forbittenBoosters)
        record.forbittenBoosters.push_back(BoosterToProtoType(booster));
    records.push_back(record);
    stages->SaveModel();
    // Points into the vector, so a later call that adds a record may leave it dangling: use it at
    // once.
    return records.back();
}

bool Stage::IsPassed() const { return Model().isPassed || Place() < stages->PassedStages(); }

bool Stage::IsIntroMessageShown() const { return engine::Settings().Int(ShownMessages) > index; }

void Stage::SetIntroMessageShown(bool isShown) {
    // One number serves all stages: index 4 shown stores 5, which marks 0 to 4; taking it back
    // stores 4.
    engine::Settings().SetInt(ShownMessages, isShown ? index + 1 : index);
    engine::Settings().Flush();
}

int Stage::Place() const {
    // Of 10 stages with 12 passed, index 9 is current and its place is 12.
    return this == stages->CurrentStage() ? std::max(index, stages->PassedStages()) : index;
}

std::vector<LevelReference> Stage::AllLevelReferences() const {
    return multiLevelReference.empty() ? std::vector{levelReference} : multiLevelReference;
}

bool Stage::ShouldUseStarDialog() const {
    if (showStarDialog) return true;
    if (levelReference.levelName.empty()) return false;
    const LevelDefinition* level = levelReference.Level();
    return level && !level->tutorialMatches.empty();
}

void Stage::OnGameStarted(const GameStartedParams&) {
    const int timesPlayed = ++Model().timesPlayed;
    // Model starts the current stage's record from turnPlay in the next run, so the two must
    // agree.
    if (Place() == stages->PassedStages()) game::PlayerData::Current().match3Data.turnPlay = timesPlayed;
}

void Stage::OnGameComplete(const GameCompleteParams& completeParams) {
    if (completeParams.isWin) {
        // Marked before passedStages moves on: the last stage's place changes with it, and Model
        // would then give another record.
        Model().isPassed = true;
        const int passed = stages->PassedStages();
        // SetStagesPassed saves by itself. A loss, or a win anywhere but at the current place,
        // goes on to the save below.
        if (passed == Place()) return stages->SetStagesPassed(passed + 1);
    }
    stages->SaveModel();
}

} // namespace ZVMatch3
