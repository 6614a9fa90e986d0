#include "match3/board/levels/match3_stages_db.h"

#include <algorithm>

#include "core/player/model.h"
#include "engine/assets.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/board_experiments.h"

namespace ZVMatch3 {

namespace {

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
    auto list = engine::Resources::Load<Match3StagesDB>(BoardExperiments::Instance().stagesDBName);
    return list ? list : engine::Resources::Load<Match3StagesDB>("ZVMatch3.Match3StagesDB");
}

void Match3StagesDB::Loaded() {
    if (stages.empty()) engine::LogError("The list of stages is empty");
    for (size_t i = 0; i < stages.size(); i++) {
        stages[i].index = static_cast<int>(i);
        stages[i].stages = this;
    }
}

game::Match3Stages& Match3StagesDB::Model() const { return game::PlayerData::Current().match3Duvi; }

void Match3StagesDB::SaveModel() const { game::Model::Instance().Save(); }

void Match3StagesDB::ResetAll() {
    Model() = {};
    SaveModel();
}

int Match3StagesDB::PassedStages() const { return Model().passedStages; }

void Match3StagesDB::SetStagesPassed(int count) {
    Model().passedStages = count;
    game::PlayerData::Current().match3Data.level = count + 1;
    SaveModel();
}

Stage* Match3StagesDB::CurrentStage() {
    if (stages.empty()) return nullptr;
    return &stages[static_cast<size_t>(std::clamp(PassedStages(), 0, static_cast<int>(stages.size()) - 1))];
}

Stage* CurrentStage() {
    const auto stages = Match3StagesDB::Instance();
    return stages ? stages->CurrentStage() : nullptr;
}

Stage* Match3StagesDB::GetStageForLevelName(const std::string& levelDBName, const std::string& levelName) {
    LevelReference wanted{levelDBName, levelName};
    auto found = std::find_if(stages.begin(), stages.end(), [&](const Stage& stage) {
        const auto& several = stage.multiLevelReference;
        return stage.levelReference == wanted ||
               std::find(several.begin(), several.end(), wanted) != several.end();
    });
    return found == stages.end() ? nullptr : &*found;
}

int Match3StagesDB::PassedStagesInRow(int maxStage) {
    const Stage* current = CurrentStage();
    if (!current || current->TimesPlayed() > 0) return 0;

    int count = 0;
    for (int i = current->index - 1; i >= std::max(maxStage, 0); i--) {
        count++;
        if (count == 4 || stages[static_cast<size_t>(i)].TimesPlayed() > 1) break;
    }
    return count;
}

// ---- a stage

game::Match3Stages::Stage& Stage::Model() const {
    auto& records = stages->Model().stages;
    auto found = std::find_if(records.begin(), records.end(),
                              [&](const auto& each) { return each.stageIndex == index; });
    if (found != records.end()) return *found;

    game::Match3Stages::Stage record{.stageName = levelReference.levelName, .stageIndex = index};
    for (BoosterType booster : forbittenBoosters)
        record.forbittenBoosters.push_back(BoosterToProtoType(booster));
    records.push_back(record);
    stages->SaveModel();
    return records.back();
}

bool Stage::IsPassed() const { return Model().isPassed || index < stages->PassedStages(); }

void Stage::SetIntroMessageShown(bool isShown) {
    Model().isIntroMessageShown = isShown;
    stages->SaveModel();
}

int Stage::Number() const {
    return 1 + (this == stages->CurrentStage() ? std::max(index, stages->PassedStages()) : index);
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
    Model().timesPlayed++;
    stages->SaveModel();
}

void Stage::OnGameComplete(const GameCompleteParams& completeParams) {
    if (completeParams.isWin) {
        Model().isPassed = true;
        int passed = stages->PassedStages();
        if (passed == index)
            stages->SetStagesPassed(passed + 1);
        else
            stages->SaveModel();
    } else if (completeParams.game && !completeParams.game->HasPlayedAnyMoves()) {
        // Left without a move: it wasn't played.
        Model().timesPlayed = std::max(0, Model().timesPlayed - 1);
        stages->SaveModel();
    }
}

} // namespace ZVMatch3
