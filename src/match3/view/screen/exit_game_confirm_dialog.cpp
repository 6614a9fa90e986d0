/*
 * Asks whether to leave a level and shows what the choice is about: the active goals, the boosters
 * and the life it may cost. Show stores the arguments and pushes the dialog, and Enabled draws
 * from them. A button then goes through Answer, which takes the dialog off the stack, empties the
 * arguments and tells the caller. The recipe builds the pieces and fills the references that
 * Enabled works with.
 */
#include "match3/view/screen/exit_game_confirm_dialog.h"

#include "core/popups/popup_pieces.h"
#include "core/scenes/navigation_manager.h"
#include "core/scenes/zv_util.h"
#include "core/sound/zv_sound_system.h"
#include "match3/board/game/match3_game.h"

namespace ZVMatch3 {

void ExitGameConfirmDialog::Show(const ExitGameConfirmArguments& exitArguments) {
    // Stored before the push, since Enabled reads them as the dialog comes up.
    arguments = exitArguments;
    if (auto nav = NavigationManager::Instance()) nav->Push(engine::Ref<engine::Component>(this), true);
    ZVSoundSystem::Play(SFXType::PopupOpen);
}

void ExitGameConfirmDialog::Enabled() {
    goalPrefabsPool.Clear();
    if (arguments.stageState)
        for (MultiLevelGoals::Goal* goal : arguments.stageState->goals.GetActiveGoals())
            goalPrefabsPool.Next()->Init(*goal);
    goalPrefabsPool.HideNotUsed();
    // Without a game, default parameters take its place, so the lines below need no further test
    // for it.
    const Match3GameParams params = arguments.game ? *arguments.game->initParams : Match3GameParams();
    // With 0 moves made, only the bought boosters are listed. From the first move on, or without a
    // stage, Init looks up the gift for the row of wins instead.
    if (arguments.stageState && arguments.stageState->UserMovesCount() < 1) // a row of wins goes on
        rankedContainer->Show(params.boughtBoosters);
    else
        rankedContainer->Init(params.giftBoosterLevel);
    ZVUtil::SetActive(price, arguments.costsLife);
}

void ExitGameConfirmDialog::Answer(bool shouldExit) {
    if (auto nav = NavigationManager::Instance()) nav->Pop(true);
    // The callback runs from a local copy, after the dialog is popped and its arguments are
    // emptied. It can therefore call Show again without the new arguments being lost.
    const auto answered = std::exchange(arguments, {}); // the stage may end with it
    engine::Call(answered.onCompleteCallback, shouldExit);
}

// This leaves the dialog, not the level: it belongs to the "stay" button and answers false.
void ExitGameConfirmDialog::ButtonCallback_OnExit() {
    if (auto nav = NavigationManager::Instance()) ZVUtil::Hide(nav->popUpFreesCoins);
    Answer(false);
    ZVSoundSystem::Play(SFXType::Popupclose);
}

// The counterpart on the "leave" button: it answers true, so the caller ends the level.
void ExitGameConfirmDialog::ButtonCallback_OnQuit() {
    ZVSoundSystem::Play(SFXType::PopupOpen);
    Answer(true);
    ZVSoundSystem::Play(SFXType::ButtonConfirm);
}

// ---- how it looks

namespace {

namespace ui = engine::ui;

// What is still to be collected, on the board of a signpost.
void AddQuestion(const ui::Builder& place, ExitGameConfirmDialog& dialog) {
    // The post reaches from -330 + 720 = 390, behind the question, down to -330 - 720 = -1050.
    Popup::AddPost(place, {0, -330}, {76, 1440}); // to the foot of any screen
    place.Image({.picture = "ui/things/grass", .at = {0, 70}, .size = {442, 200}, .anchor = ui::Bottom});
    const auto board =
        place.Panel({.name = "question", .picture = "ui/board", .at = {0, 110}, .size = {1000, 380}});
    board.Text({.key = "leave_level_question",
                .at = {0, 62},
                .size = {860, 110},
                .fontSize = 54,
                .color = {1, 0.97f, 0.9f, 1},
                .style = Popup::Letters(Popup::Hue::Brown)});
    const auto sheet = board.Image({.picture = "ui/things/note", .at = {0, -76}, .size = {820, 160}});
    const auto goals = sheet.Row({.name = "goals", .at = {0, 6}, .size = {780, 120}, .spacing = 6});
    // The goals that Enabled takes from the pool become children of this row, which sets them side
    // by side.
    dialog.goalPrefabsPool.parent = goals;
    dialog.goalPrefabsPool.prefab = GoalWidget;
    Popup::AddRibbon(board, {.key = "quit", .at = {0, 30}, .hue = Popup::Hue::Red});
    Popup::AddChick(
        board,
        {.at = {-440, 268}, .size = 150, .face = Popup::Chick::Face::Sad, .leftWing = -50, .rightWing = -50});
}

void AddHeadStart(const ui::Builder& place, ExitGameConfirmDialog& dialog) {
    const auto card = Popup::AddShopCard(place, {597, 110}, {196, 400}, true);
    card.Text({.key = "head_start",
               .at = {0, 146},
               .size = {160, 80},
               .fontSize = 36,
               .style = Popup::Letters(Popup::Hue::Orange)});
    dialog.rankedContainer =
        AddRankedBoosters(card.Column({.name = "boosters", .at = {0, -40}, .spacing = 6}), 92);
    // Replaces the column that AddRankedBoosters had set: without boosters the whole card goes,
    // its title included.
    dialog.rankedContainer->mainContainer = card;
}

// The two ways to go.
void AddSigns(const ui::Builder& place, engine::Ref<ExitGameConfirmDialog> dialog) {
    // The signs are 486 wide and stand at -252 and 252, so their inner edges are at -9 and 9: a
    // gap of 18 before the slight turn.
    const auto leaveSign =
        place.Panel({.picture = "ui/board", .at = {-252, -220}, .size = {486, 212}}).Turned(-1.5f);
    Popup::AddButton(leaveSign, Popup::ButtonKind::Leave,
                     {.name = "leave",
                      .key = "quit",
                      .at = {0, 5},
                      .size = {414, 140},
                      .icon = "icons/home",
                      .fontSize = 60})
        .OnClick(dialog, &ExitGameConfirmDialog::ButtonCallback_OnQuit);
    // Keeps the object at the back of the heart sticker, which Enabled shows only if leaving costs
    // a life.
    dialog->price =
        Popup::AddSticker(leaveSign, {.text = "-1", .at = {-232, 92}, .size = 150, .icon = "icons/heart"})
            .back->object;
    const auto staySign =
        place.Panel({.picture = "ui/board", .at = {252, -220}, .size = {486, 212}}).Turned(1.5f);
    staySign
        .Button({.name = "stay",
                 .picture = "ui/button_green",
                 .key = "resume",
                 .at = {0, 5},
                 .size = {414, 140},
                 .icon = "icons/play",
                 .iconSize = {84, 84},
                 .fontSize = 60,
                 .style = Popup::Letters(Popup::Hue::Green)})
        .OnClick(dialog, &ExitGameConfirmDialog::ButtonCallback_OnExit);
}

engine::Ref<ExitGameConfirmDialog> Recipe(ui::Builder& build) {
    const auto place =
        build.Panel({.name = "exit game", .anchor = ui::Fill, .color = {0.07f, 0.05f, 0.16f, 0.65f}});
    auto dialog = place.Add<ExitGameConfirmDialog>();
    AddQuestion(place, *dialog);
    AddHeadStart(place, *dialog);
    // The signs get the reference and not the plain object, because their buttons need it as the
    // target of their clicks.
    AddSigns(place, dialog);
    return dialog;
}

} // namespace

const engine::Template<ExitGameConfirmDialog> ExitGameConfirm{"ExitGameConfirmDialog", Recipe};

} // namespace ZVMatch3
