/*
 * Runs a stage on screen from its start message to its result. Show takes the parameters, and
 * StartGame swaps in a fresh StageState, makes one board per level and lets the start message lead
 * to StartRunner. RunStage is a coroutine kept in that StageState and stepped by Update; it waits
 * for a board's isDone flag, which the win callback and EndCurrentGame set after filling in
 * completeParams. Delayed work compares its stage with stageState before it acts, because
 * ForgetStage replaces that object when a stage is dropped. The remaining methods pass the board's
 * requests on to panels, banners and popups, which may be unset.
 */
#include "match3/view/screen/game_screen.h"

#include "core/basics/frame_time.h"
#include "core/player/model.h"
#include "core/popups/popup_system.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/scene_music.h"
#include "core/sound/zv_sound_system.h"
#include "effects/decor_blur_image_manager.h"
#include "engine/log.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "match3/board/actions/show_tutorial_mask_action.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/view/input/player_input.h"
#include "match3/view/powerups/air_balloon_controller.h"
#include "match3/view/powerups/popup_purchase_booster.h"
#include "match3/view/powerups/powerup_placement_handler.h"
#include "match3/view/powerups/powerups_panel.h"
#include "match3/view/powerups/ranked_boosters.h"
#include "match3/view/screen/exit_game_confirm_dialog.h"
#include "match3/view/screen/level_clone.h"
#include "match3/view/screen/out_of_moves.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Ref;
using engine::Routine;
using engine::Vec3;

namespace {

// The last screen created overwrites main. wasPlayed turns true at the end of the first StartGame
// that gets through, and nothing here sets it back.
struct Shared {
    Ref<GameScreen> main;
    bool wasPlayed = false;
};
Shared& SharedState() { return engine::App::Get().Own<Shared>(); }

// All boards of the stage, by so much from where they belong.
void MoveBoards(const StageState& stage, Vec3 by) {
    // The position is set, not added to, so calling this twice with one value moves nothing
    // further. With offsets 0, 10 and 20, a shift of -20 brings the third board to where the first
    // one belongs. Depth is kept.
    for (const auto& progress : stage.gameProgressList) {
        if (!progress->game) continue;
        engine::SceneObject& board = *progress->game->object;
        board.SetPosition({by.x, by.y, board.Position().z});
    }
}

} // namespace

Ref<GameScreen> GameScreen::Main() { return SharedState().main; }
bool GameScreen::WasPlayed() { return SharedState().wasPlayed; }

void GameScreen::Created() { SharedState().main = this; }

void GameScreen::Started() { game::PlayerData::Current().collector.itemCountTmp = 0; }

void GameScreen::Update() {
    // FitBoards stores the new corner, so a change of shape causes one refit and not one in each
    // frame.
    if (auto area = GamePlayArea(); area && area->topRight != fittedCorner) FitBoards();
    const auto stage = stageState; // it may end in this step
    stage->runnerEnumerator.Step();
}

void GameScreen::Destroyed() { ForgetStage(); }

// The screen has another shape than before.
void GameScreen::FitBoards() {
    // Stored before the early return below, so a screen without boards doesn't come back here in
    // each frame.
    fittedCorner = GamePlayArea()->topRight;
    const auto& boards = stageState->gameProgressList;
    if (boards.empty() || !boards[0]->game) return;
    // The scroll is kept as a share, since the offsets are about to change. With the last offset
    // at 20 and the boards at -10 the share is 0.5; if the new last offset is 24, they end at -12.
    // A single board has offset 0, and the test keeps that from being a divisor.
    const float width = boards.back()->offset.x; // so far they can scroll, and so far they have
    const float scrolled = width > 0 ? -boards[0]->game->object->Position().x / width : 0;
    // Boards are fitted from their unscrolled place, and the shift is put back once all the
    // offsets are new.
    MoveBoards(*stageState, Vec3(0));
    for (size_t i = 0; i < boards.size(); i++) {
        boards[i]->offset = OffsetOf(i);
        if (boards[i]->game) boards[i]->game->FitIntoPlayArea(boards[i]->offset);
    }
    MoveBoards(*stageState, -boards.back()->offset * scrolled);
    const Ref<Match3Game> game = stageState->CurrentGame();
    if (!game) return;
    // Mask and hand are laid out from the board's place on the screen, so they follow after the
    // boards have settled. A hand that isn't showing stays hidden.
    if (tutorialMask) tutorialMask->LieOn(*game);
    if (game->tutorialAction && tutorialHand && tutorialHand->object->IsActive())
        game->tutorialAction->ShowHand();
}

// The boards stand side by side.
Vec3 GameScreen::OffsetOf(size_t board) const {
    // Without a screenRect the width is 0 and all boards would share one place. Board 0 has no
    // offset in either case.
    const float width = screenRect ? ZVUtil::UIUtil::GetWorldDimensions(screenRect).x : 0;
    return {width * float(board), 0, 0};
}

// ---- a stage begins

void GameScreen::Show(const Match3GameParams& params) {
    // The parameters are copied and their levels replaced by changed clones, so the caller's own
    // pointers still lead to the levels as they were. A single level may be null here, but entries
    // of levelsList are dereferenced and must not be.
    initParams = params;
    if (initParams.level) initParams.level = CloneLevelAndApplyChanges(*initParams.level, initParams.stage);
    for (auto& level : initParams.levelsList) level = CloneLevelAndApplyChanges(*level, initParams.stage);
    // A replay from this same screen finds it on top already and doesn't push it a second time.
    if (auto nav = NavigationManager::Instance(); nav && nav->CurrentScreen().Get() != object)
        nav->Push(Ref<engine::SceneObject>(object), false);
    PlayMusicOf(game::MusicScene::Level);

    HideAll();
    // levelIndex counts from 0, so index 0 is shown as 1.
    ZVUtil::ChangeText(levelLabel, initParams.stage ? initParams.stage->Number() : initParams.levelIndex + 1);
    ZVUtil::SetActive(background, !initParams.disableBackground);
    Active();
    StartGame();
}

void GameScreen::StartGame() {
    if (!gameStarter) {
        engine::LogError("Nobody makes boards for the game screen");
        return;
    }
    // This must come before the boards are made: it also puts an empty StageState in place, and
    // CreateBoard adds to whatever stageState holds.
    DestroyCreatedObjects();
    ZVUtil::Hide(conffettiParticle);
    ZVUtil::Show(exitButton);

    // A list takes precedence over the single level. Either way at least one entry results, which
    // the call to back() below relies on.
    auto levels = initParams.levelsList;
    if (levels.empty()) levels.push_back(initParams.level);
    // Noted now, so that the next Update doesn't refit boards that are made for this very shape.
    if (auto area = GamePlayArea()) fittedCorner = area->topRight;
    for (size_t i = 0; i < levels.size(); i++) CreateBoard(levels[i], OffsetOf(i));

    MoveBoards(*stageState, -stageState->gameProgressList.back()->offset); // the last one is seen first
    HideAll();
    // A fade begun by HideVisibleObjects may still be running and would pull the alpha down again
    // after it is set here.
    engine::KillTweens(visibleObjects);
    visibleObjects->alpha = 1;
    visibleObjects->blocksTouches = true;
    ReportLevel44();
    // The panel is set up after the boards, because CreateBoard is what gathers their goals in
    // stageState.
    if (goalsPanel) goalsPanel->Init(stageState);
    if (powerupsPanel) powerupsPanel->Init(this);
    SharedState().wasPlayed = true;
    TellGoals();
}

// Play begins when the message has gone; not for a stage that was left meanwhile. A level that belongs to no
// stage begins without one: it would tell the goals of another.
void GameScreen::TellGoals() {
    // If no popup opens, play begins at once instead of waiting for a message that never closes.
    const auto message = initParams.stage ? Popup::Open(game::PopupType::PopupGameMessageStart,
                                                        {.closesOutside = false, .hasBackground = false})
                                          : Ref<Popup::PopupBase>();
    if (!message) return StartRunner();
    // The stage is held weakly, so a waiting popup doesn't keep a dropped one alive. If
    // ForgetStage has swapped stageState meanwhile, the pointers differ and nothing starts.
    message->postAnimateHideEvent = {this, [stage = std::weak_ptr(stageState)](GameScreen& me) {
                                         if (stage.lock() == me.stageState) me.StartRunner();
                                     }};
}

void GameScreen::CreateBoard(std::shared_ptr<LevelDefinition> level, Vec3 offset) {
    const Ref<Match3Game> game = gameStarter->CreateGame();
    auto progress = std::make_shared<GameProgress>();
    progress->game = game;
    progress->offset = offset;
    // Listed before Init and CreateBoard run, so a board that asks for GetStageState during them
    // finds its own entry there.
    stageState->gameProgressList.push_back(std::move(progress));
    // Other kinds of input are left as they are; only a PlayerInput needs the touch handler, the
    // camera and the screen.
    if (auto* input = dynamic_cast<PlayerInput*>(game->input.Get())) {
        input->input = inputHandler;
        input->mainCamera = gameStarter->camera;
        input->screen = object;
    }
    game->Init(Ref<BoardScreen>(this), initParams);
    game->CreateBoard(std::move(level), offset);
    if (initParams.stage) game->SetStageDifficulty(initParams.stage->difficulty_);
    stageState->goals.Add(game->goals);
}

void GameScreen::StartRunner() {
    // Comes first because it can raise extraMoves, which is tested below.
    TakeBoughtMoves();
    const auto stage = stageState; // it may end in its first step
    // The runner takes its own shared pointer to the stage that stores it. ForgetStage has to
    // break that ring.
    stage->runnerEnumerator = RunStage(stage);
    // This runs as a routine of the screen and not of the stage, so it isn't stopped with the
    // stage's runner and checks for itself whether the stage is still there.
    if (initParams.extraMoves > 0) Run(AddExtraMoves(initParams.extraMoves));
    stage->runnerEnumerator.Step();
}

// A level that is only tried out costs nothing.
void GameScreen::TakeBoughtMoves() {
    int& bought = game::PlayerData::Current().boughtMoves;
    if (bought <= 0 || !initParams.stage) return;
    // Adds to what the parameters bring and empties the store in one step: 5 bought and 3 given
    // make 8, and the next stage finds 0.
    initParams.extraMoves += std::exchange(bought, 0);
    game::Model::Instance().Save(); // or whoever ends the game now would have them again
}

void GameScreen::DestroyCreatedObjects() {
    // Without a starter no board was ever made here, so there is nothing to drop.
    if (!gameStarter) return;
    gameStarter->DestroyCreatedGameObjects();
    HideTutorialHand(); // a lesson may have been left
    HideTutorialHighlight();
    ForgetStage();
}

// Its runner and the results of its boards hold it.
void GameScreen::ForgetStage() {
    // A new state goes in at once, so the other methods can use stageState without a null test.
    // The local pointer keeps the old one alive until its ring of references is undone; left in
    // place, the runner and completeParams would keep it from ever being freed.
    const auto stage = std::exchange(stageState, std::make_shared<StageState>());
    stage->runnerEnumerator = {};
    stage->goals.ForgetBoards();
    for (const auto& progress : stage->gameProgressList) progress->completeParams.reset();
}

// ---- and runs

Routine GameScreen::RunStage(std::shared_ptr<StageState> stage) {
    bool areBoostersPut = false;
    for (size_t i = 0; i < stage->gameProgressList.size(); i++) {
        // Set before the scroll, so that leaving during it ends the board that is coming and not
        // the one already won.
        stage->currentGameProgressIndex = int(i);
        const auto progress = stage->gameProgressList[i];
        if (i == 0 && initParams.listener) initParams.listener->OnGameStarted({stage, progress->game});
        // The scroll is stepped by hand rather than awaited, so that isDone can cut it short.
        Routine scroll = i > 0 ? ScrollToNext(stage, i) : ScrollFromLastToFirst(stage);
        while (!progress->isDone && scroll.Step()) co_await NextFrame{};
        if (progress->isDone) break; // it was left on the way

        const auto& level = progress->game->level;
        // The boosters go to the first board that allows them, once per stage. If the first of
        // three levels suspends placement, the second gets them and the third doesn't.
        const bool putBoosters = !areBoostersPut && level && !level->isPowerupPlacementSuspended;
        areBoostersPut |= putBoosters;
        progress->game->StartGame(putBoosters);
        while (!progress->isDone) co_await NextFrame{};
        progress->game->SuspendGame();
        // Whoever sets isDone must have filled in completeParams, as it is read here without a
        // test. A loss or a departure stops the row, and the current index stays on that board for
        // the result below.
        if (!progress->completeParams->isWin) break;
    }
    ZVUtil::Hide(exitButton);
    // Copied, because a listener that starts another stage gets this one forgotten, and
    // ForgetStage resets the original.
    const GameCompleteParams result = *stage->CurrentGameProgress()->completeParams;
    if (initParams.listener) initParams.listener->OnGameComplete(result);
}

Routine GameScreen::ScrollFromLastToFirst(std::shared_ptr<StageState> stage) {
    // With a single board there is nothing to pan across, so play starts without the initial
    // delay.
    if (stage->gameProgressList.size() < 2) co_return;
    const MultiLevelAnimationSettings& settings = Match3Settings::Instance().multiLevelAnimationSettings;
    const GameProgress& last = *stage->gameProgressList.back();
    MoveBoards(*stage, -last.offset);
    float time = 0;
    for (; time < settings.initialDelay; time += FrameTime()) co_await NextFrame{};
    // Time grows with the number of boards: at 0.5 per screen, three boards take 1.5.
    const float duration = settings.durationPerScreen * float(stage->gameProgressList.size());
    // The frame that ends the delay usually overshoots it. The surplus is handed on as time
    // already spent, so a delay of 1 reached at 1.02 starts the pan at 0.02.
    co_await During(duration, time - settings.initialDelay, [&](float share) {
        // The curve is turned round: at 0 the last board is in view, at 1 the boards are home and
        // the first one is.
        MoveBoards(*stage, -last.offset * (1 - settings.moveAnimationCurve.Eval(share)));
    });
}

Routine GameScreen::ScrollToNext(std::shared_ptr<StageState> stage, size_t next) {
    const GameProgress &from = *stage->gameProgressList[next - 1], &to = *stage->gameProgressList[next];
    // Halfway between offsets 10 and 20 the boards stand at -15. The minus sign is there because
    // the boards move, not the view.
    co_await During(1, [&](float share) { MoveBoards(*stage, -glm::mix(from.offset, to.offset, share)); });
}

Routine GameScreen::AddExtraMoves(int count) {
    // Compares the object, not its contents: a restart of the same level has a new StageState and
    // counts as another stage.
    const auto isRunning = [this, stage = std::weak_ptr(stageState)] { return stage.lock() == stageState; };
    co_await engine::Seconds{1};
    // The head start stands in the same place, and follows a lesson.
    co_await engine::Until{[this, isRunning] {
        // A dropped stage ends the wait too; the test after it then tells that case from a free
        // board.
        if (!isRunning()) return true;
        const auto game = stageState->CurrentGame();
        return !(game && game->IsTutorialActive()) && !(rankedBoosters && rankedBoosters->object->IsActive());
    }};
    if (!isRunning()) co_return;
    ShowAddedMoves();
    co_await engine::Seconds{0.5};
    // Asked again after each pause, since the stage may have been left during it and the moves
    // would go to another one's board.
    if (!isRunning()) co_return;
    if (auto game = stageState->CurrentGame()) game->board.additionalMoves += count;
    UpdateMovesCount();
}

void GameScreen::ShowAddedMoves() {
    if (!addmoveAnim) return;
    constexpr float in = 0.35f, pause = 0.5f, out = 0.15f;
    addmoveAnim->SetActive(true);
    // An earlier run would otherwise go on scaling the object, and its end would hide it in the
    // middle of this one. A full run takes 0.35 + 0.5 + 0.15 = 1 second.
    engine::KillTweens(addmoveAnim); // it may be there already
    addmoveAnim->SetLocalScale(Vec3(0.2f));
    engine::Sequence()
        .Append(engine::Scale(addmoveAnim, 1, in).SetEase(engine::Ease::OutBack))
        .Wait(pause)
        .Append(engine::Scale(addmoveAnim, 0, out)
                    .OnComplete(addmoveAnim, &engine::SceneObject::SetActive, false));
}

// ---- and ends

void GameScreen::Match3GameCallback_OnGameWon(const GameCompleteParams& completeParams) {
    // Looked up by the game that reports, not by the current index, so the result lands on the
    // right board.
    GameProgress* progress =
        completeParams.game ? stageState->GameProgressForGame(*completeParams.game) : nullptr;
    if (!progress) {
        engine::LogError("GAME PROGRESS NULL isNull True listCount {}", stageState->gameProgressList.size());
        return;
    }
    progress->completeParams = completeParams;
    progress->isDone = true;
}

// The board isn't marked done here, so RunStage goes on waiting. EndCurrentGame ends that wait
// with a loss, while AddMoves lets the board play on.
void GameScreen::Match3GameCallback_OnGameOutOfMoves(const GameCompleteParams&) { OfferMoves(*this); }

void GameScreen::EndCurrentGame(bool hasLeft) {
    GameProgress* progress = stageState->CurrentGameProgress();
    if (!progress) return;
    // isWin = false is what makes RunStage stop instead of going on to the next board. hasLeft
    // lets the listener tell a departure from a plain loss.
    progress->completeParams = {
        .isWin = false, .stageState = stageState, .game = progress->game, .hasLeft = hasLeft};
    progress->isDone = true;
}

bool GameScreen::IsPlaying() const {
    const GameProgress* progress = stageState->CurrentGameProgress();
    // Also true while the view scrolls to a board that hasn't started yet, so the exit button
    // works then as well.
    return progress && !progress->isDone && progress->game && !progress->game->IsDecided();
}

void GameScreen::ButtonCallback_OnExitButtonPressed() {
    if (!IsPlaying()) return;
    const GameProgress* progress = stageState->CurrentGameProgress();
    const auto nav = NavigationManager::Instance();
    const bool hasPlayed = stageState->UserMovesCount() > 0;
    // Only compared with 0, so it does no harm that extraMoves keeps its value after the moves
    // have been added to a board.
    const int extraMoves = initParams.extraMoves + stageState->AdditionalMoves();
    const bool losesNothing = !hasPlayed && initParams.boughtBoosters.empty() && extraMoves == 0;
    // Nothing was spent, so the player leaves without being asked.
    if (losesNothing) {
        progress->game->QuitGame();
        EndCurrentGame(true);
        ZVSoundSystem::Play(SFXType::PopupOpen);
        if (nav) ZVUtil::Show(nav->popUpFreesCoins);
        return;
    }
    const auto dialog = nav ? nav->GetObject<ExitGameConfirmDialog>() : Ref<ExitGameConfirmDialog>();
    // Tested before SuspendGame: without a dialog nobody would answer, and the board would stay
    // suspended.
    if (!dialog) return;
    progress->game->SuspendGame();
    // The dialog can open without a life at stake: with a bought booster and no move made,
    // costsLife is false. The answer comes back through the callback, which resumes the board or
    // ends it.
    dialog->Show({.onCompleteCallback =
                      engine::Callback<bool>(this, &GameScreen::ExitGameConfirmDialogCallback_OnExit),
                  .stageState = stageState,
                  .game = progress->game,
                  .costsLife = hasPlayed && CostsLife(*this)});
}

void GameScreen::ExitGameConfirmDialogCallback_OnExit(bool shouldExit) {
    // The board isn't resumed first; RunStage sees isDone and finishes from there.
    if (shouldExit) return EndCurrentGame(true);
    if (auto game = stageState->CurrentGame()) game->ResumeGame();
}

void GameScreen::ButtonCallback_OnSettingButtonClicked() { Popup::Open(game::PopupType::PopupSetting); }

// ---- what is seen around the boards

void GameScreen::HideAll() {
    ZVUtil::Hide(shuffleContainer);
    ZVUtil::Hide(movesContainer);
    ZVUtil::Hide(addmoveAnim);
    ZVUtil::Hide(wellDoneContainer);
    ZVUtil::Hide(tapToContinueContainer);
    ZVUtil::Hide(tutorialMask);
    if (shuffleContainer) shuffleContainer->Reset();
    if (airBalloon) airBalloon->Hide(); // the last level may have been left while it flew
}

void GameScreen::HideVisibleObjects() {
    // Switched off at once, while the picture takes 0.3 seconds to fade. StartGame restores both.
    visibleObjects->blocksTouches = false;
    engine::Fade(visibleObjects, 0, 0.3f);
}

int GameScreen::BandOf(int stageIndex) {
    // Each number is the last index of its band, so they must ascend. lower_bound finds the first
    // that isn't below the index: 19 gives 0, 20 gives 1, 434 gives 10, and 435 or more gives 11.
    // The assertion keeps Bands in step when a band is added.
    constexpr std::array lastOfBand{19, 50, 79, 134, 170, 206, 256, 302, 350, 386, 434};
    static_assert(lastOfBand.size() + 1 == Bands);
    return int(std::ranges::lower_bound(lastOfBand, stageIndex) - lastOfBand.begin());
}

void GameScreen::Active() {
    const Stage* stage = CurrentStage();
    // Without a current stage the background stays as it was.
    if (!stage) return;
    const auto room = game::DecorBlurImageManager::ApplyBlur();
    // The texture is set once, while there is none; later calls keep it and only decide whether it
    // is seen. With a room picture all band pictures are hidden, without one the picture of the
    // stage's band shows.
    if (room && roomBehind && !roomBehind->texture) {
        roomBehind->texture = room;
        engine::ui::RectTransform::On(*roomBehind->object).SetSize(engine::Vec2(room->width, room->height));
    }
    ZVUtil::SetActive(roomBehind, room != nullptr);
    for (size_t i = 0; i < listImg.size(); i++)
        ZVUtil::SetActive(listImg[i], !room && int(i) == BandOf(stage->index));
}

std::optional<BoardScreen::PlayArea> GameScreen::GamePlayArea() const {
    if (!gamePlayAreaContainer) return {};
    const auto corners = gamePlayAreaContainer->WorldCorners();
    // Corners 0 and 2 lie diagonally opposite. The latter becomes topRight, by which Update
    // notices a new shape.
    return PlayArea{corners[0], corners[2], gamePlayAreaContainer->object->Position()};
}

void GameScreen::UpdateMovesCount() {
    if (goalsPanel) goalsPanel->UpdateMovesCount();
    // The balloon is given the counts of the whole stage state, not those of a single board.
    if (airBalloon) airBalloon->CountMoves(stageState->UserMovesCount(), stageState->MovesRemaining());
}

void GameScreen::SetMovesCount(int movesCount) {
    if (goalsPanel) goalsPanel->SetMovesCount(movesCount);
}

void GameScreen::UpdateScore() {
    if (goalsPanel) goalsPanel->UpdateScore();
}

void GameScreen::ShowCoins() {
    if (goalsPanel) goalsPanel->ShowCoins();
}

void GameScreen::SetCoinsCount(int64_t coinsCount) {
    if (goalsPanel) goalsPanel->SetCoinsCount(coinsCount);
}

void GameScreen::UpdateCollectedCount(const GoalBase& goal) {
    if (auto widget = goalsPanel ? goalsPanel->GetGoal(&goal) : Ref<GoalsPanelGoal>())
        widget->UpdateCollectedCount();
}

void GameScreen::PutOnGoal(const GoalBase& goal, Ref<engine::SceneObject> effect) {
    const auto widget = goalsPanel ? goalsPanel->GetGoal(&goal) : Ref<GoalsPanelGoal>();
    // As a child of the widget, the effect moves along with it.
    if (widget && effect) effect->SetParent(widget->object);
}

std::optional<Vec3> GameScreen::GoalPosition(const GoalBase* goal) const {
    if (!goalsPanel) return {};
    // No goal means the panel as a whole, while a goal that has no widget gives no position. For a
    // known goal the chip picture is preferred to the widget around it.
    if (!goal) return goalsPanel->object->Position();
    const auto widget = goalsPanel->GetGoal(goal);
    if (!widget) return {};
    return (widget->genericChipImage ? widget->genericChipImage->object : widget->object)->Position();
}

std::optional<Vec3> GameScreen::CoinsPosition() const {
    if (!goalsPanel || !goalsPanel->coinsTransform) return {};
    return goalsPanel->coinsTransform->Position();
}

std::optional<Vec3> GameScreen::MovesPosition() const {
    if (!goalsPanel || !goalsPanel->movesCountLabel) return {};
    return goalsPanel->movesCountLabel->object->Position();
}

std::shared_ptr<ChipAffectorBase> GameScreen::NewMatchPreview(const MatchPreviewArguments& arguments) {
    // The namespace is needed: inside the class the plain name would find this member again and
    // call it without end.
    return ZVMatch3::NewMatchPreview(arguments);
}

std::shared_ptr<ChipAffectorBase> GameScreen::NewDiscoPreview(const DiscoPreviewArguments& arguments) {
    return ZVMatch3::NewDiscoPreview(arguments);
}

// ---- power-ups

void GameScreen::Callback_ShowActivatePowerup(PowerupStock& powerup) {
    const GameProgress* progress = stageState->CurrentGameProgress();
    // Requests made before the board has started, such as during the scroll, are dropped.
    if (progress && !progress->isDone && progress->game && progress->game->gameStarted)
        progress->game->Callback_ShowActivatePowerup(powerup);
}

void GameScreen::ShowArrowsOnAvailablePowerups() {
    if (powerupsPanel) powerupsPanel->ShowArrowsOnAvailablePowerups();
}

void GameScreen::RefreshPowerups() {
    if (powerupsPanel) powerupsPanel->Refresh();
}

void GameScreen::ShowPowerupPlacement(const PlacementInitArguments& arguments) {
    // Completes at once without a handler, so the caller isn't left waiting for a placement.
    if (!powerupPlacement) return arguments.onComplete({.initArguments = arguments});
    if (tutorialMask)
        tutorialMask->ShowLight(*arguments.game, LevelDefinitionTilesSlotsProvider(*arguments.game->level));
    powerupPlacement->Show(arguments);
}

void GameScreen::ShowPurchaseBooster(PowerupStock& powerup, std::function<void(bool)> onBought) {
    // onBought gets false straight away if there is no database, it doesn't list this type, or the
    // popup doesn't open.
    const auto* sold = PowerupsDB::Instance() ? PowerupsDB::Instance()->Powerup(powerup.Type()) : nullptr;
    const auto popup = sold ? Popup::Open<game::PopupPurchaseBooster>(game::PopupType::PopupPurchaseBooster)
                            : Ref<game::PopupPurchaseBooster>();
    if (!popup) return onBought(false);
    popup->SetData(*sold);
    // The event must carry a bool; any other type makes any_cast throw.
    popup->acceptEvent = [onBought](const std::any& isBought) { onBought(std::any_cast<bool>(isBought)); };
}

float GameScreen::ShowRankedBoosters(int rankLevel) {
    // The caller gets the animation's delay, or 0 when there is nothing to wait for.
    if (!rankedBoosters) return 0;
    rankedBoosters->Show(rankLevel);
    return rankedBoosters->boosterDelay;
}

// Also as the last move ends: the board goes on then.
void GameScreen::AddMoves(int count) {
    const auto game = stageState->CurrentGame();
    if (!game || game->board.isGameEnded) return;
    // Goes through the game rather than raising additionalMoves directly as AddExtraMoves does,
    // since play may have stopped for the offer and has to go on.
    game->ContinueGameAfterOffer(count);
    ShowAddedMoves();
    UpdateMovesCount();
}

// ---- banners and lessons

Routine GameScreen::ShowShuffle() {
    // Without a banner the routine ends at once, so whoever awaits it carries on.
    if (shuffleContainer) co_await shuffleContainer->DoShow();
}

Routine GameScreen::HideShuffle() {
    if (shuffleContainer) co_await shuffleContainer->DoHide();
}

void GameScreen::ShowMoves(const std::string& text) {
    if (movesContainer) movesContainer->Show(text);
}

void GameScreen::ShowWellDone(std::function<void()> onComplete) {
    // The callback still has to come, or what follows the banner would never begin.
    if (!wellDoneContainer) return onComplete();
    ZVUtil::Hide(movesContainer); // the last move may have called it up
    wellDoneContainer->Show(std::move(onComplete));
}

void GameScreen::ShowConfetti() { ZVUtil::Show(conffettiParticle); }

void GameScreen::ShowTapToContinue(std::function<void()> onTapped) {
    if (tapToContinueContainer) tapToContinueContainer->Show(std::move(onTapped));
}

void GameScreen::HideTapToContinue() {
    if (tapToContinueContainer) tapToContinueContainer->Hide();
}

void GameScreen::ShowTutorialHighlight(const TilesSlotsProvider& cells) {
    const auto game = stageState->CurrentGame();
    if (tutorialMask && game) tutorialMask->Show(*game, cells);
}

void GameScreen::HideTutorialHighlight() {
    if (tutorialMask) tutorialMask->Hide();
}

void GameScreen::ShowTutorialHand(Vec3 from, Vec3 to, bool isTap) {
    const auto game = stageState->CurrentGame();
    if (!tutorialHand || !game) return;
    // Must precede toHand, which converts into the hand's local space and would otherwise work
    // with the old canvas size.
    engine::ui::Canvas::Of(*tutorialHand->object)->FitView(); // the screen may just have changed
    const auto toHand = [&](Vec3 place) {
        // The places are given in the board's own space, so they go to world space first and from
        // there into the hand's.
        return tutorialHand->object->ToLocal(game->LocalToWorldPosition(place));
    };
    const Match3Settings& settings = Match3Settings::Instance();
    tutorialHand->Show({.startLocalPosition = toHand(from),
                        .endLocalPosition = toHand(to),
                        .repeat = true,
                        .settings = isTap ? settings.tutorialTouchSettings : settings.tutorialSwipeSettings});
}

void GameScreen::HideTutorialHand() {
    if (tutorialHand) tutorialHand->Hide();
}

} // namespace ZVMatch3
