/*
 * Builds and runs the pop-up that stands before a level. Started tells from the scene whether this
 * is a retry, then fills in the goals and boosters of the stage, and a tap on a booster flips its
 * choice in place. Both play buttons go through MayPlay and end in StartLevel, which packs the
 * chosen boosters into parameters and loads the board, with an ad before it where one is due.
 * StartLevel also sets reloadMatch3Scene, by which Close tells a beginning level from giving up.
 */
#include "flow/level/popup_game_start.h"

#include "core/basics/date_time_utility.h"
#include "core/inventory/player_inventory.h"
#include "core/player/model.h"
#include "core/popups/popup_lite_message.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "core/scenes/zv_util.h"
#include "core/sound/zv_sound_system.h"
#include "core/texts/custom_localization.h"
#include "effects/decor_blur_image_manager.h"
#include "engine/draw/pictures.h"
#include "engine/lists.h"
#include "engine/motion/ui_tweens.h"
#include "flow/level/app_temp_data.h"
#include "flow/level/connection_gate.h"
#include "flow/level/level_scenes.h"
#include "match3/board/interfaces/board_listeners.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/screen/game_screen_look.h"
#include "match3/view/screen/stage_goals_config.h"
#include "services/ads/reported_ads.h"
#include "services/reports/level_reports.h"
#include "shop/store/popup_gem_store.h"
#include "shop/store/popup_stamina_store.h"

namespace game {

using engine::Ref;
using ZVMatch3::Match3GameParams;

// ---- what is shown

void PopupGameStart::Started() {
    // Settled first, as the label below, and later StartLevel and Close, go by it.
    isRetryState = LoadSceneUtility::CurrentSceneName() == LoadSceneUtility::Match3SceneName;
    const std::string caption =
        CustomLocalization::Get("level") + " " + std::to_string(ZVMatch3::CurrentLevelNumber());
    for (const auto& title : {look.TextLevel, look.TextLevelHard, look.TextLevelNightmare})
        title->SetText(caption);
    if (isRetryState) look.play->label->SetKey("retry");
    stage = ZVMatch3::CurrentStage();
    // Without a stage the title still stands, but goals and boosters stay empty.
    if (stage) ShowStage();
}

void PopupGameStart::Refresh() {
    for (const auto& item : boostersPool.usedObjects) item->Refresh();
}

void PopupGameStart::ShowStage() {
    ShowDifficulty(look.scenery, ZVMatch3::CurrentDifficulty());
    look.scenery.background->sprite = engine::GetSprite(ZVMatch3::LevelBackground(stage->index));
    // A true answer keeps the stage's own goals out of the pool.
    if (!ZVMatch3::ShowOtherGoals(goalsPool))
        for (const auto& goal : ZVMatch3::StageGoalsConfig::Of(*stage).goals) goalsPool.Next()->Init(goal);
    ShowBoosters();
}

void PopupGameStart::ShowBoosters() {
    // Levels that teach have none, and another kind of board knows none.
    const bool hasBoosters =
        !stage->ShouldUseStarDialog() && !ZVMatch3::BoardListeners::Instance().otherGoals;
    look.boosterLabel->SetKey(hasBoosters ? "select_booster" : "complete_level_coin");
    ZVUtil::SetActive(look.goldIcon, !hasBoosters);
    ZVUtil::SetActive(look.boosters, hasBoosters);
    // No items are made from here on, so ProcessBoosterCount finds none of this stage's boosters
    // to take along.
    if (!hasBoosters) return;
    for (const auto& config : stage->stages->defaultBoosters) {
        // Without an item it can be neither chosen nor taken along.
        if (engine::Contains(stage->forbittenBoosters, config.boosterType)) continue;
        const Ref<BoosterItem> item = boostersPool.Next();
        item->onClick = {this, &PopupGameStart::OnBoosterClicked};
        // The last argument clears an earlier choice, so the player starts with nothing chosen.
        item->Init(config, stage->TimesPlayed() > 0, true);
    }
}

void PopupGameStart::Show() {
    AnimateShow();
    postAnimateShowEvent = {this, &PopupGameStart::Adorn};
}

void PopupGameStart::Adorn() {
    if (christmasPanel) {
        christmasPanel->ResetRewardTree();
        christmasPanel->ShowWinStreak();
    }
    const auto slideOut = [](Ref<engine::ui::RectTransform> leaf, float x) {
        ZVUtil::Show(leaf);
        engine::MoveAnchored(leaf, {x, 320}, 0.5f).SetEase(engine::Ease::OutBack);
    };
    slideOut(look.leftLeaf, -575);
    if (!christmasPanel) slideOut(look.rightLeaf, 575); // else its tree stands there
}

void PopupGameStart::Close(bool forceDestroying) {
    PopupUtility::ForceClosePopupLiteMessage();
    TerminateInternal(forceDestroying);
    // Home is loaded only if the pop-up goes for good, stands over the board and no level is
    // beginning. Without the last condition, closing it on the way into a retry would load home as
    // well.
    if (forceDestroying && isRetryState && !reloadMatch3Scene) LoadHome();
}

void PopupGameStart::OnBoosterClicked(BoosterItem::BoosterDefinition& booster) {
    // StartLevel clears canClose, so a choice can't change once the parameters are packed.
    if (!canClose) return;
    ZVSoundSystem::Play(SFXType::ButtonPress);
    // With none owned the tap changes no choice and leads to the store; the item draws itself anew
    // after this returns.
    if (PlayerInventory::Instance().OwnedCount(booster.config.boosterType) < 1)
        OpenGemStore(Popup::CurrentPopupBehaviour::HideTemporary);
    else
        booster.active = !booster.active;
}

// ---- the way in

bool PopupGameStart::MayPlay() {
    // The order matters: stamina is looked at, and its store opened, only when the connection gate
    // has let the player pass.
    if (!canClose || !PassConnectionGate()) return false;
    if (PlayerData::Current().stamina.Available()) return true;
    OpenStaminaStore();
    return false;
}

void PopupGameStart::OnEventButtonGamePlay() {
    if (!MayPlay()) return;
    LevelReports::Started(LevelReports::Button::NONE);
    // Only a retry may bring an interstitial ad before the board.
    StartLevel(0, isRetryState);
}

void PopupGameStart::OnEventButtonGamePlay3Moves() {
    if (!MayPlay()) return;
    constexpr const char* position = "match3_start_+3";
    // The pop-up may be gone when the ad ends, hence the checked Ref: the reward is noted and
    // reported in either case, but the level starts only from a living pop-up. It passes false, so
    // that no second ad follows this one.
    AdvertisementManager::Instance()->ShowRewardedAd(
        [me = Ref(this)] {
            AppTempData::Instance().rewardMove3ByADStart = true;
            if (LevelReports::MoreMovesForAd(position)) ServiceReports::Get().GameEvent("5_ads_3_moves");
            LevelReports::Started(LevelReports::Button::_more_moves);
            if (me) me->StartLevel(3, false);
        },
        [] { AppEventTracker::LogEventRewardAd(position, false); });
}

void PopupGameStart::StartLevel(int extraMoves, bool mayShowAd) {
    // Lets one start through: a second press, or an ad's answer that comes after play was pressed,
    // would load the board again.
    if (reloadMatch3Scene) return;
    reloadMatch3Scene = true;
    canClose = false;
    canvasGroup->blocksTouches = false;
    if (!isRetryState) DecorBlurImageManager::PrepareBgTexture();
    Model::Instance().UpdatePlayerBrightnestData();
    // Packed now and held by value, so loading after an ad needs nothing of the pop-up.
    const auto load = [params = ProcessBoosterCount(extraMoves)] { LoadBoard(params); };
    const auto ads = AdvertisementManager::Instance();
    if (!mayShowAd || !ads->ShouldShowInterAdOnWin()) return load();
    ShowInterstitialAd("retry", load);
}

Match3GameParams PopupGameStart::ProcessBoosterCount(int extraMoves) const {
    Match3GameParams params{.extraMoves = extraMoves};
    for (const auto& item : boostersPool.usedObjects) {
        // A free booster goes into the first list only, a chosen one into both. With one free and
        // one chosen, activeBoosters gets two and boughtBoosters one. Refresh of the item
        // unchooses what is free, so that isn't counted as bought.
        if (item->IsUnlimited() || item->IsActive()) params.activeBoosters.push_back(item->GetBooster());
        if (item->IsActive()) params.boughtBoosters.push_back(item->GetBooster());
    }
    return params;
}

// ---- how it looks

namespace {

Ref<PopupGameStart> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "before a level", .anchor = engine::ui::Fill});
    const bool hasTree = ChristmasPanel::ChristmasEventUtility::Available(); // it stands at the right
    // Makes room for the tree: the stand moves 155 to the left and shrinks to 88 percent, while
    // the panel is placed at 555.
    const auto stand =
        place.Empty({.name = "stand", .at = {hasTree ? -155.0f : 0, 0}}).Scaled(hasTree ? 0.88f : 1);
    const PreGameLook look = AddPreGameLook(stand);
    auto popup = place.Add<PopupGameStart>(look);
    // Stays null out of season, which Adorn takes as the sign to show the right leaf.
    if (hasTree) popup->christmasPanel = place.Make(ChristmasPanelTemplate, {555, -20});
    // The pools need parent and prefab before ShowStage asks them for items.
    popup->goalsPool.parent = look.goals;
    popup->goalsPool.prefab = ZVMatch3::PreGameGoal;
    popup->boostersPool.parent = look.boosters;
    popup->boostersPool.prefab = ZVMatch3::PreGameBooster;
    look.play->onClick += {popup, &PopupGameStart::OnEventButtonGamePlay};
    look.play3Moves->onClick += {popup, &PopupGameStart::OnEventButtonGamePlay3Moves};
    look.close->onClick += {popup, &PopupGameStart::PressClose};
    return popup;
}

} // namespace

const engine::Template<PopupGameStart> GameStart{"PopupGameStart", Recipe};

} // namespace game
