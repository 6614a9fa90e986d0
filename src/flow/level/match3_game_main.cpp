/*
 * Runs a stage from its start to its result. StartGame fills in levels, gifts and listener and
 * hands them to the game screen; OnGameStarted spends the chosen boosters, and OnGameComplete
 * parts wins from losses. A win is credited and noted before the board's win animation, which gets
 * OpenClearPopup as its callback, while a loss fires stageEnded and may lead home. isPartOfFlow
 * decides whether coins, reports and scene changes take part.
 */
#include "flow/level/match3_game_main.h"

#include <algorithm>

#include "core/inventory/player_inventory.h"
#include "core/inventory/zv_player_settings.h"
#include "core/player/player_data.h"
#include "core/popups/popup_lite_message.h"
#include "core/texts/custom_localization.h"
#include "engine/log.h"
#include "events/season/collector.h"
#include "flow/level/after_win.h"
#include "flow/level/level_scenes.h"
#include "flow/level/popup_game_giveup.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/interfaces/board_listeners.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/powerups/gifts_definition_db.h"
#include "rewards/credit.h"

namespace ZVMatch3 {

using engine::Ref;

namespace {

struct Loaded {
    Ref<Match3GameMain> main;
};

// The start boosters that a row of wins has earned, beside those that the player has chosen.
void AddGift(Match3GameParams& params) {
    GiftsDefinitionDB* gifts = GiftsDefinitionDB::Instance();
    // Without the database or a gift, the params stay as they came.
    const auto* gift = gifts ? gifts->buildupBooster.GetBoosterGift() : nullptr;
    if (!gift) return;
    params.giftBoosterLevel = gift->level;
    params.activeBoosters.insert(params.activeBoosters.end(), gift->boosterConfig.begin(),
                                 gift->boosterConfig.end());
}

} // namespace

Ref<Match3GameMain> Match3GameMain::Instance() { return engine::App::Get().Own<Loaded>().main; }

void Match3GameMain::Created() {
    // Each new main overwrites this entry, so Instance finds the one created last.
    engine::App::Get().Own<Loaded>().main = this;
    // A first value until StartGame sets it anew. The give-up pop-up passes it to
    // LevelReports::Started when a level is begun again.
    startTime = engine::App::Get().clock.UtcTicks();
}

// ---- a stage starts

void Match3GameMain::StartGame(const Match3GameParams& initParams) {
    if (Stage* stage = CurrentStage())
        StartGame(initParams, *stage);
    else
        CannotStart("There is no stage to play");
}

void Match3GameMain::StartGame(Match3GameParams initParams, Stage& stage) {
    // The board gets a copy of its own, so whatever it changes there doesn't reach the stage's
    // definition. A reference without a level gives null.
    const auto copyOf = [](const LevelReference& reference) {
        const LevelDefinition* level = reference.Level();
        return level ? std::make_shared<LevelDefinition>(*level) : nullptr;
    };
    // A stage without a level name keeps the level that the caller has put into the params.
    if (!stage.levelReference.levelName.empty()) initParams.level = copyOf(stage.levelReference);
    for (const LevelReference& reference : stage.multiLevelReference)
        if (auto level = copyOf(reference)) initParams.levelsList.push_back(std::move(level));
    // Checked before anything is shown or reset, so a failed start leaves the screen and the
    // collector's count as they were. The index counts from 0: index 4 is told as stage 5.
    if (!initParams.level && initParams.levelsList.empty())
        return CannotStart(fmt::format("Stage {} has no level", stage.index + 1));
    AddGift(initParams);
    // A pointer, not a copy: OnGameComplete gets the stage back through it, so the stage must
    // outlive the game.
    initParams.stage = &stage;
    initParams.levelIndex = stage.index;
    if (!initParams.listener) { // else a screen of its own has started it, and hears how it ends
        initParams.listener = Ref<Match3GameListener>(this);
        game::CollectorUtility::ResetItemCount();
    }
    gameScreen->Show(initParams);
    startTime = engine::App::Get().clock.UtcTicks();
}

void Match3GameMain::CannotStart(const std::string& reason) {
    engine::LogError("{}", reason);
    // Outside the flow there is no home to go to, so the log entry is all that happens.
    if (!isPartOfFlow) return;
    game::PopupUtility::OpenPopupLiteMessage(game::CustomLocalization::Get("coming_soon"));
    game::LoadHome();
}

Ref<Match3Game> Match3GameMain::CreateGame() {
    Ref<Match3Game> game = engine::Instantiate(gamePrefab, parent.Get());
    // Remembered so that DestroyCreatedGameObjects can remove the board later.
    createdGameObjects.push_back(game->object);
    return game;
}

void Match3GameMain::DestroyCreatedGameObjects() {
    // The list is emptied before the first object is destroyed, so a second call finds nothing to
    // destroy twice.
    for (const auto& each : std::exchange(createdGameObjects, {})) engine::Destroy(each);
}

// ---- and is reported

void SpendStartBoosters(const Match3GameParams& params) {
    auto& inventory = game::PlayerInventory::Instance();
    for (const BoosterConfig& booster : params.boughtBoosters) {
        const BoosterType type = booster.boosterType;
        // While the booster is free, the owned count, the used count and the listener are all left
        // alone.
        if (game::PlayerData::Current().match3Data.GetInfinityRemainingTime(type) >= 1) continue;
        inventory.SetOwned(type, inventory.OwnedCount(type) - 1);
        inventory.SetUsedCount(type, inventory.UsedCount(type) + 1);
        engine::Call(BoardListeners::Instance().startBoosterUsed, type);
    }
}

void Match3GameMain::OnGameStarted(const GameStartedParams& startedParams) {
    SpendStartBoosters(*startedParams.game->initParams);
}

void Match3GameMain::OnGameComplete(const GameCompleteParams& params) {
    // Kept before the result is handled, because NoteWin reads it from here.
    completeParams = params;
    Stage* stage = params.game && params.game->initParams ? params.game->initParams->stage : nullptr;
    // A win passes the stage on, as NoteWin must look at it before it hears of the win. A loss
    // tells the stage at once.
    if (params.isWin) return OnWin(params, stage);
    if (stage) stage->OnGameComplete(params);
    OnLoss(params);
}

void Match3GameMain::OnWin(const GameCompleteParams& params, Stage* stage) {
    // Read before NoteWin tells the stage, since the win moves the player on to the next level.
    wonLevel = game::LevelReports::CurrentLevel();
    constexpr int coinsByDifficulty[] = {200, 250, 300};
    const auto difficulty = size_t(stage ? stage->difficulty_ : Difficulty::Normal);
    winScreenArguments = std::make_shared<WinScreenInitArguments>();
    winScreenArguments->game = params.game;
    // The index is capped at 2: a difficulty of 1 brings 250 coins, and a value of 3 still brings
    // 300 instead of reading past the array.
    winScreenArguments->baseStageWonCoins = coinsByDifficulty[std::min<size_t>(difficulty, 2)];
    winScreenArguments->currentStars = winScreenArguments->previousStars + 1;

    // The lambda refers to this call's locals, so it may only run before OnWin returns.
    if (isPartOfFlow)
        game::Credit({{game::RewardType::CurrencyCoin, int(winScreenArguments->baseStageWonCoins)},
                      {game::RewardType::CurrencyGem, game::GemsOfWin}},
                     [&] { NoteWin(stage); });
    else
        NoteWin(stage);
    params.game->StartWinAnimation(winScreenArguments,
                                   engine::Callback<>(this, &Match3GameMain::OpenClearPopup));
}

// The prize is saved with the passed stage, and so is what quests, the collector's event and a row of wins
// count: whoever is called away from now on has it all. What the board adds while it clears itself follows
// when that is known.
void Match3GameMain::NoteWin(Stage* stage) {
    // Asked before the stage hears of the win, which may change the answer. The diamond is for a
    // first win; with no stage at all it is given too.
    const bool wasPassed = stage && stage->IsPassed();
    if (stage) stage->OnGameComplete(completeParams);
    if (!wasPassed) Wallet().AddCurrency(CurrencyType::diamonds, 1);
    if (!isPartOfFlow) return;
    if (const auto& finished = BoardListeners::Instance().levelFinished)
        finished(true, gameScreen->stageState->MovesRemaining());
    game::CollectorUtility::ApplyItemCount();
    DoGameResultProcess();
}

// Whoever let the moves run out is offered another try; whoever left goes home.
void Match3GameMain::OnLoss(const GameCompleteParams& params) {
    // Someone who leaves before the first move goes home without paying a life or losing the row
    // of wins.
    const bool hasPlayed = params.stageState && params.stageState->UserMovesCount() > 0;
    // Within the flow the board is seen until the curtain hides it, and goes with its scene.
    if (!isPartOfFlow) gameScreen->DestroyCreatedObjects();
    // Fired for losses in and out of the flow, before any change of scene.
    stageEnded(false);
    if (!isPartOfFlow || !params.hasLeft) return;
    if (!hasPlayed) return game::LoadHome();
    game::PayForGivingUp();
    game::GoHomeAfterGivingUp();
}

} // namespace ZVMatch3
