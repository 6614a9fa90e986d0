/*
 * Fills and runs the dialog in which the player looks at a level and picks start boosters. Show
 * keeps the stage and two callbacks and pushes the dialog; when it is enabled, Init rebuilds the
 * title, goals, difficulty and booster buttons from that stage. A tap on a booster toggles a flag
 * on its button, and the play button turns these flags into the Match3GameParams that onStart
 * receives. The recipe at the end builds the widgets and ties the buttons to these methods.
 */
#include "screens/level/pre_game_dialog.h"

#include <algorithm>

#include "core/inventory/player_inventory.h"
#include "core/scenes/navigation_manager.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "core/texts/custom_localization.h"
#include "engine/draw/pictures.h"
#include "engine/lists.h"
#include "match3/view/powerups/gifts_definition_db.h"
#include "match3/view/screen/game_screen_look.h"
#include "match3/view/screen/stage_goals_config.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/stack/currency_purchase.h"
#include "screens/stack/screen_stack.h"

namespace ZVMatch3 {

using engine::Ref;

void PreGameDialog::Show(Stage& offered, std::function<void()> whenHidden,
                         std::function<void(const Match3GameParams&)> whenStarted) {
    stages = Match3StagesDB::Instance();
    stage = &offered;
    onHide = std::move(whenHidden);
    onStart = std::move(whenStarted);
    // Choices are dropped here and not in Init, because Init runs whenever the dialog is enabled,
    // also within one opening.
    for (const auto& button : usedBoosters) button->booster.active = false;
    // The stage and the callbacks must be set before the push, as enabling the dialog runs Init,
    // which reads the stage.
    PushDialog(*this);
    ZVSoundSystem::Play(SFXType::PopupOpen);
}

void PreGameDialog::Init() {
    // Enabled before the first Show, the dialog has no stage and is left as it was built.
    if (!stage) return;
    const GiftsDefinitionDB* gifts = GiftsDefinitionDB::Instance();
    const auto* streak = gifts ? gifts->buildupBooster.GetBoosterGift() : nullptr;
    if (rankedBooster) rankedBooster->Init(streak ? streak->level : 0);

    // Hidden first, because the style applied below shows its own parts again; in the other order
    // they would stay hidden.
    ZVUtil::Hide(widgetsToHide);
    // Stage number 12 gives the localized word and " 12"; a star dialog has a fixed title without
    // a number.
    const bool isForStar = stage->ShouldUseStarDialog();
    const std::string title =
        isForStar ? game::CustomLocalization::Get("get_a_star")
                  : game::CustomLocalization::Get("level") + " " + std::to_string(stage->Number());
    for (const auto& label : stageNameLabel) ZVUtil::ChangeText(label, title);
    (isForStar ? starStyle : boostersStyle).Apply();

    goalsPool.Clear();
    for (const GoalConfig& goal : StageGoalsConfig::Of(*stage).goals) goalsPool.Next()->Init(goal);
    // Comes after one Next for each goal, so that pieces left from a stage with more goals don't
    // stay in sight.
    goalsPool.HideNotUsed();
    ShowDifficulty();
    ZVUtil::SetSprite(background, engine::GetSprite(LevelBackground(stage->index)));
    // The buttons are filled in the star dialog too, where their row is hidden, so an unlimited
    // booster still goes along.
    InitBoosters();
    collectableGoalStyle.Apply();
}

void PreGameDialog::ShowDifficulty() {
    const VisualStyleSet* styles[] = {&normalDifficultySlyle, &hardDifficultySlyle,
                                      &nightmareDifficultySlyle};
    ZVUtil::Hide(levelDifficultyWidgets);
    // A value outside 0 to 2 takes the nearest style, so the index stays within the array: 5 gives
    // nightmare, -1 gives normal.
    styles[std::clamp(int(stage->difficulty_), 0, 2)]->Apply();
}

void PreGameDialog::InitBoosters() {
    boostersPool.Clear();
    usedBoosters.clear();
    for (const BoosterConfig& config : stages->defaultBoosters) {
        // A booster that the stage forbids gets no button, and so can't reach the parameters
        // either.
        if (engine::Contains(stage->forbittenBoosters, config.boosterType)) continue;
        const Ref<PreGameDialogBoosterPrefab> button = boostersPool.Next();
        button->onClick = {this, &PreGameDialog::OnBoosterClicked};
        button->Init(config); // a shop may have lain over it: what was chosen stays so
        usedBoosters.push_back(button);
    }
    boostersPool.HideNotUsed();
}

void PreGameDialog::OnBoosterClicked(PreGameDialogBoosterPrefab::BoosterDefinition& booster) {
    ZVSoundSystem::Play(SFXType::ButtonPress);
    // With none in stock the tap opens the shop and leaves the choice as it was; otherwise a
    // second tap takes it back.
    if (game::PlayerInventory::Instance().OwnedCount(booster.config.boosterType) < 1)
        OpenCurrencyPurchase();
    else
        booster.active = !booster.active;
}

void PreGameDialog::ButtonCallback_OnPlayButtonClicked() {
    // Closed before onStart is called, because that may show another dialog at once, as
    // StageScreen does when there are no lives.
    CloseDialog(*this);
    Match3GameParams params;
    for (const auto& button : usedBoosters) {
        const BoosterConfig& config = button->GetBooster();
        // An unlimited booster is active without being chosen and isn't listed as bought. A chosen
        // one must still be in stock now and goes into both lists: with unlimited A and chosen B,
        // A and B are active and B alone is bought.
        if (button->IsUnlimited()) {
            params.activeBoosters.push_back(config);
        } else if (button->IsActive() &&
                   game::PlayerInventory::Instance().OwnedCount(config.boosterType) > 0) {
            params.activeBoosters.push_back(config);
            params.boughtBoosters.push_back(config);
        }
    }
    ZVSoundSystem::Play(SFXType::ButtonPress);
    engine::Call(onStart, params);
}

void PreGameDialog::ButtonCallback_Hide() {
    ZVSoundSystem::Play(SFXType::Popupclose);
    CloseDialog(*this);
    engine::Call(onHide);
    ZVSoundSystem::Play(SFXType::PopupOpen);
    if (auto nav = NavigationManager::Instance()) ZVUtil::Show(nav->popUpFreesCoins);
}

// ---- how it looks

namespace {

namespace ui = engine::ui;

void TakeScenery(const game::PreGameLook& look, PreGameDialog& dialog) {
    dialog.background = look.scenery.background;
    VisualStyleSet* styles[] = {&dialog.normalDifficultySlyle, &dialog.hardDifficultySlyle,
                                &dialog.nightmareDifficultySlyle};
    auto& all = dialog.levelDifficultyWidgets;
    // The index ties scenery to style, so the array above must keep the order used in
    // ShowDifficulty. The joined list lets that method hide all three sets before it shows one.
    for (int i = 0; i < 3; i++) {
        const auto& widgets = look.scenery.of[i];
        styles[i]->shown = widgets;
        all.insert(all.end(), widgets.begin(), widgets.end());
    }
}

// What the last wins have brought, beside the level's own boosters.
Ref<RankedBoostersContainer> AddStreak(const ui::Builder& place) {
    const auto card = Popup::AddShopCard(place, {608, 40}, {178, 400}, true);
    card.Text({.key = "head_start",
               .at = {0, 146},
               .size = {150, 80},
               .fontSize = 34,
               .style = Popup::Letters(Popup::Hue::Orange)});
    auto boosters = AddRankedBoosters(card.Column({.name = "boosters", .at = {0, -40}, .spacing = 6}), 88);
    boosters->mainContainer = card;
    return boosters;
}

// That of the live game, without its offer of moves for an ad.
Ref<PreGameDialog> Recipe(ui::Builder& build) {
    const auto place = AddShade(build, "before a level");
    auto dialog = place.Add<PreGameDialog>();
    const game::PreGameLook look = game::AddPreGameLook(place);
    look.play3Moves->object->SetActive(false);
    Popup::CenterMainButton(look.play);

    dialog->stageNameLabel = {look.TextLevel, look.TextLevelHard, look.TextLevelNightmare};
    TakeScenery(look, *dialog);
    look.goldIcon->sprite = engine::GetSprite("icons/star");
    if (auto* star = ui::RectTransform::Of(*look.goldIcon->object)) star->SetSizeDelta({190, 190});
    // This has to hold whatever either style below shows; a part missing here would stay in sight
    // when the other style is applied.
    dialog->widgetsToHide = {look.goldIcon->object, look.boosters, look.boosterLabel->object};
    dialog->starStyle.shown = {look.goldIcon->object};
    dialog->boostersStyle.shown = {look.boosters, look.boosterLabel->object};
    dialog->goalsPool.parent = look.goals;
    dialog->goalsPool.prefab = PreGameGoal;
    dialog->boostersPool.parent = look.boosters;
    dialog->boostersPool.prefab = PreGameBooster;

    dialog->rankedBooster = AddStreak(place);
    look.play->onClick += {dialog, &PreGameDialog::ButtonCallback_OnPlayButtonClicked};
    look.close->onClick += {dialog, &PreGameDialog::ButtonCallback_Hide};
    CloseOnBack(place, look.close);
    return dialog;
}

} // namespace

const engine::Template<PreGameDialog> PreGameDialogTemplate{"PreGameDialog", Recipe};

} // namespace ZVMatch3
