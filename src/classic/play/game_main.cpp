/*
 * Runs a level from its start to its result. StartProto sets up the board and starts the session
 * loops; once the start message is over, firstDyanmicBoard settles the board while GiveHeadStart
 * hands out moves and boosters. TurnEnd starts waitPlayResult, which waits for the pieces to rest
 * and then lets the board events act in a fixed order. Beside this, GamePlaySession watches for a
 * win, a loss or the need to shuffle. The two sides meet through the busy counters and
 * isTurnResultEnd, which is false while a turn is being worked out.
 */
#include "classic/play/game_main.h"

#include "classic/blockers/block_interface.h"
#include "classic/board/board_manager.h"
#include "classic/board/board_outline.h"
#include "classic/hud/match3_game_ui.h"
#include "classic/hud/tutorial_controller.h"
#include "classic/idle/animation_controller.h"
#include "classic/levels/app_event_manager.h"
#include "classic/levels/content_assistant.h"
#include "classic/levels/map_data.h"
#include "classic/levels/utils.h"
#include "classic/pieces/chip.h"
#include "classic/play/board_events.h"
#include "classic/play/cream_trail.h"
#include "classic/play/goal_counters.h"
#include "classic/play/level_result.h"
#include "classic/play/matching.h"
#include "classic/play/move_finder.h"
#include "core/popups/popup_system.h"
#include "core/popups/popup_type.h"
#include "core/sound/scene_music.h"
#include "core/sound/sound_sfx.h"
#include "engine/draw/camera.h"
#include "engine/lists.h"
#include "engine/motion/tween.h"
#include "engine/pools.h"
#include "flow/level/app_temp_data.h"

namespace classic {

using engine::Ref;
using engine::Seconds;
using engine::Vec3;
using game::SFXIndex;
using Popup::PopupSystem;

// The methods below use these parts without a null check, so each has to be added here before a
// level starts.
Ref<GameMain> AddGameMain(const engine::Builder& build) {
    auto game = build.Add<GameMain>();
    game->matching = build.Add<Matching>();
    game->moves = build.Add<MoveFinder>();
    game->result = build.Add<LevelResult>();
    game->events = build.Add<BoardEvents>();
    game->goals = build.Add<GoalCounters>();
    game->creamTrail = build.Add<CreamTrail>();
    return game;
}

// ---- who may act

bool GameMain::CanIAnimate() const { return busy->gravity == 0 && busy->matching == 0 && busy->rolling == 0; }
// Leaves out the matching counter, so one match doesn't keep another from starting.
bool GameMain::CanIMatch() const { return busy->animate == 0 && busy->gravity == 0 && busy->rolling == 0; }
// Stricter than CanIAnimate: the events after the move must be over too, not just the pieces at
// rest.
bool GameMain::CanINextTurn() const { return isTurnResultEnd && busy->animate == 0 && CanIAnimate(); }

bool GameMain::CanIShuffle() const {
    return CanINextTurn() && CanMoveBoard() && !IsLockDrop() && !isJustGenerateChip;
}

// An animation keeps pieces from starting to fall, but once some are falling others may join them,
// even if an animation begins meanwhile.
bool GameMain::CanIGravity() const { return !IsLockDrop() && (busy->animate == 0 || busy->gravity > 0); }

// Leaves isTurnResultEnd out, because waitPlayResult waits on this while that flag is still false.
// Moves flying to the HUD count as well, so that GamePlaySession doesn't judge the move count
// before they land.
bool GameMain::CanIWait() const {
    return busy->animate == 0 && CanIAnimate() && CanMoveBoard() && busy->throwingMoveEffectCount == 0;
}

engine::Routine GameMain::WaitIdle() {
    return Utils::WaitFor([this] { return CanIWait(); }, 0.1f);
}

// ---- a level

void GameMain::StartProto(int level) { StartProto(std::make_shared<MapData>(level)); }

void GameMain::StartProto(std::shared_ptr<MapData> mapData) {
    game::AppTempData::Instance().watch_ads_reward_3moves_count = 0;
    result->PrepareForLevel();
    level = std::move(mapData);
    // BeginAnew reads the move count from MapData::main(), so the new level must be in place there
    // before a reset.
    MapData::main() = level;
    level->currentBoardDataIndex = level->currentLineDataIndex = 0;
    AppEventManager::m_TempBox().InitGamePlay();
    BoardManager::main()->StartBoard();
    StartSession(level->target);
    if (auto hud = Match3GameUI::main()) {
        hud->Reset(0, moveCount, level->collectBlocks, level->gid);
        hud->Hide(false);
    }
    PlayGameBGM();
    ShowBoard();
    startTime = game::DateTimeUtility::GetUtcNow();
    result->ShowStartMessage(); // goes on at OnMessageStartCompleted
}

// It comes nearer until it has its size.
void GameMain::ShowBoard() {
    const Ref<engine::SceneObject> cells = BoardManager::main()->slotGroup;
    // Read before the cells are shrunk, as it is the size the tween has to end at.
    const Vec3 scale = cells->LocalScale();
    cells->SetLocalScale({0.7f, 0.7f, 1});
    // Stays true for about 1.3 seconds: 0.5 of delay and 0.8 of growing.
    doingStartCameraTween = true;
    engine::Scale(cells, scale, 0.8f)
        .SetEase(engine::Ease::OutQuad)
        .SetDelay(0.5f)
        .OnComplete(this, [](GameMain& me) { me.doingStartCameraTween = false; });
}

void GameMain::PlayGameBGM() { game::PlayMusicOf(game::MusicScene::ClassicBoard); }

void GameMain::StartSession(GoalTarget sessionType) {
    // The loops of an earlier level have to end first, or two sessions would run side by side.
    StopRoutines();
    for (auto& duty : object->GetAll<engine::Component>()) duty->StopRoutines();
    // waitDynamicBoard waits for this flag on every kind of level. Without jelly to lay out it is
    // set at once, or the first board would not settle.
    if (sessionType != GoalTarget::Jelly) SlotJelly::isFirstJellyComplete() = true;
    Run(GamePlaySession());
    if (sessionType == GoalTarget::CreamTrail) creamTrail->Run(creamTrail->CreamTrailRoutine());
    moves->Run(moves->ShowingHintRoutine());
    matching->Run(matching->FindingSolutionsRoutine());
    SetBestMovesNull();
    if (auto animations = AnimationController::Instance()) animations->ProcessAnimation();
}

void GameMain::ResetBoard() {
    if (auto game = main()) game->busy->fillingMilkEffectCount = 0;
}

void GameMain::Reset() {
    if (auto game = main()) game->BeginAnew();
}

void GameMain::BeginAnew() {
    for (const char* pool : {"GameEffect", "Blocks"})
        if (auto named = engine::ObjectPool::Named(pool)) named->GiveBackAll();
    // Whoever still holds the old ones lets go of them in vain.
    busy = std::make_shared<BusyCounters>();
    // eventCount and shuffleOrder go back to 0 together. If the old shuffleOrder stayed,
    // GamePlaySession would not shuffle until the new count had passed it.
    eventCount = lastMovementId = swapEvent = ComboCount = 0;
    shuffleOrder = moves->shuffleOccurredCount = 0;
    firstChipGeneration = isTurnResultEnd = isStarted = true;
    outOfGame = isGameResult = isBonusTime = PauseControl = IsUseBooster = waitContinue = false;
    isJustGenerateChip = canBombCandyFactory = IsMovingNextMap = IsGettingItem = isMagicHammerUsing = false;
    // Starts as true, since both waitDynamicBoardCommon and GamePlaySession wait for it.
    completeBombCandyFactory = true;
    currentTurn = VSTurn::Player;
    curOreoMilkHeight = -1;
    targetOreoMilkHeight = 0;
    canMakeOreoCracker = false;
    creamTrail->isConnectedCreamTrail = creamTrail->isConnectedOnlyCreamTrail = false;
    events->canMakeChocolateJail = true;
    SetScore(0);
    SetMoveCount(MapData::main()->moveCount);
    goals->Clear();
    UsedBoosterCount.fill(0);
    UsedBoosterCountForSync.fill(0);
}

void GameMain::OnMessageStartCompleted() {
    if (auto hud = Match3GameUI::main()) hud->UpdateTextBoosterCount();
    ProcessAfterOnMessageStartCompleted();
}

void GameMain::ProcessAfterOnMessageStartCompleted() {
    // Swapping stays off until PlaceHeadStartBooster has finished and turns it on again.
    canSwap = false;
    if (level->target == GoalTarget::Jelly) {
        BoardManager::main()->GenerateJellyFirst();
        BoardManager::main()->GenerateEmptyTile();
    }
    // On a milk level the board events begin a second later. This runs beside GiveHeadStart;
    // neither waits for the other.
    Run(firstDyanmicBoard(level->target == GoalTarget::CreamTrail ? 1 : 0));
    if (auto hud = Match3GameUI::main()) hud->Show(true);

    constexpr int movesOfEach = 3;
    // The exchange clears the flag as it reads it, so one ad pays out in one level.
    const bool hasSeenAd = std::exchange(game::AppTempData::Instance().rewardMove3ByADStart, false);
    // The two sources add up: an ad and a booster give 6 moves, one of them 3, neither 0, and then
    // GiveHeadStart skips its waits.
    const int reward = (hasSeenAd ? movesOfEach : 0) + (headstartBooster[0] > 0 ? movesOfEach : 0);
    Run(GiveHeadStart(reward));
}

// Moves and boosters, and then the lesson.
engine::Routine GameMain::GiveHeadStart(int moves) {
    if (moves > 0) {
        co_await Seconds{0.35};
        // With a HUD the moves are handed to its flying effect; without one they are added
        // directly.
        if (auto hud = Match3GameUI::main())
            hud->ThrowPurchasedItemEffect(SpawnStringEffectType::SuccessBuyMove, moves);
        else
            IncreaseMoveCount(moves);
        co_await Seconds{1.65};
    }
    // Started without waiting for it, so the boosters may still be appearing while the popup check
    // below goes on.
    Run(PlaceHeadStartBooster());
    // A lesson would lie over the settings.
    co_await engine::Until{[] {
        const auto popups = PopupSystem::Instance();
        return !popups || !popups->IsShowingPopup();
    }};
    if (auto lesson = TutorialController::main()) lesson->StartWithGID(level->gid);
}

void GameMain::SkipTutorial() { ProcessAfterOnMessageStartCompleted(); }

void GameMain::OnPressButtonExit() { game::SoundSFX::Play(SFXIndex::ButtonClick); }

void GameMain::OnEventExitYes() {
    BoardManager::main()->outline->RemoveTutorialOutlineEffect();
    AppEventManager::m_TempBox().didPlayerQuit = -1;
    ProcessGameQuit(false);
}

void GameMain::OnEventGameRetry() {
    AppEventManager::m_TempBox().didPlayerQuit = 1;
    ProcessGameQuit(true);
}

void GameMain::ProcessGameQuit(bool isRetry) { ForceQuitProgress(isRetry); }

void GameMain::ForceQuitProgress(bool) {
    if (auto popups = PopupSystem::Instance()) popups->CloseAllPopupsImmediately();
    Leave();
}

void GameMain::Leave() {
    isStarted = false;
    isGameResult = true;
    // Routines are stopped before RemoveBoard, so that these components don't wake up later and
    // reach for cells that are gone.
    for (auto& duty : object->GetAll<engine::Component>()) duty->StopRoutines();
    if (auto hud = Match3GameUI::main()) hud->LeaveLevel();
    BoardManager::main()->RemoveBoard();
}

void GameMain::Destroyed() { engine::KillTweens(this); }

// ---- counts

void GameMain::SetMoveCount(int count) {
    // Kept at 0 or above, so taking a move away at 0 leaves 0.
    moveCount = std::max(count, 0);
    if (auto hud = Match3GameUI::main()) hud->SetMoveCount(moveCount);
}

void GameMain::SetScore(int value) {
    score = value;
    if (auto hud = Match3GameUI::main()) hud->SetTargetScore(score);
}

// ---- a turn

void GameMain::TurnStart() {
    ComboCount = 0;
    const auto board = BoardManager::main();
    for (auto& region : board->boardData->listMovingSlot) region.TurnStartGamePlay();
    for (auto& region : board->boardData->listRotationSlot) region.TurnStartGamePlay();
    board->outline->RemoveTutorialOutlineEffect();
}

void GameMain::TurnEnd(bool) {
    SetBestMovesNull();
    // Cleared before the move is taken off. With the last move the count is 0 at once, but
    // GamePlaySession calls a loss only when this is true again, after the turn has played out.
    isTurnResultEnd = false;
    SetMoveCount(moveCount - 1);
    AppEventManager::m_TempBox().UsedMoveCount++;
    Run(waitPlayResult());
}

// Unlike TurnEnd, this takes no move away.
void GameMain::TurnEndAfterUsingBooster() {
    SetBestMovesNull();
    BoardManager::main()->outline->RemoveTutorialOutlineEffect();
    Run(waitPlayResultAfterUsingBooster(false));
}

void GameMain::SetBestMovesNull() { moves->bestMove.reset(); }

engine::Routine GameMain::waitPlayResult() {
    // Gives what the move set off a frame to raise its counters, before WaitIdle looks at them.
    co_await engine::NextFrame{};
    co_await WaitIdle();
    // A turn that has already met the goals, or connected the trail, skips the board events, which
    // could otherwise change a board that is done.
    if (!isGameResult && !creamTrail->isConnectedCreamTrail && !goals->IsGameSuccess()) {
        co_await events->DoMatchEndProcess();
        co_await waitDynamicBoard(false, 0);
        if (!isGameResult) co_await events->DoChameleonChangeColor();
        // TurnEnd has already taken the move off, so the text appears as the count goes from 6 to
        // 5. The result is checked again before each step because the ones before it take time.
        if (!isGameResult && moveCount == 5) co_await ShowTextEffect(SpawnStringEffectType::TextEffect5Move);
    }
    isTurnResultEnd = true;
}

// Goes straight to waitDynamicBoardCommon, so pastry bags and slimes don't act after a booster,
// and ObsPauseTurnCount isn't used up.
engine::Routine GameMain::waitPlayResultAfterUsingBooster(bool firstMove) {
    if (!isGameResult && !creamTrail->isConnectedCreamTrail) {
        isTurnResultEnd = false;
        co_await engine::NextFrame{};
        co_await WaitIdle();
        co_await events->DoMatchEndProcess();
        co_await waitDynamicBoardCommon(firstMove);
    }
    isTurnResultEnd = true;
    EventCounter();
    TurnStart();
}

// The first pass is forced, so moving and turning regions all act although nothing has been hit
// yet.
engine::Routine GameMain::firstDyanmicBoard(float delayTime) {
    isFirstBoardSetting = true;
    co_await engine::NextFrame{};
    co_await waitDynamicBoard(true, delayTime);
    isTurnResultEnd = true;
    isFirstBoardSetting = false;
}

engine::Routine GameMain::waitDynamicBoard(bool firstMove, float delayTime) {
    // On a jelly level the board may not move before the first jelly is laid out.
    co_await engine::Until{[] { return SlotJelly::isFirstJellyComplete(); }};
    if (delayTime > 0) {
        // Lives in this block alone, so play is held for the delay and not for the events that
        // follow.
        Busy quiet(&BusyCounters::pausesPlay);
        co_await Seconds{delayTime};
    }
    isTurnResultEnd = false;
    if (!isGameResult) {
        // Each pass uses up one pause instead of running the events: with a count of 2, the next
        // two passes leave the board as it is. EventCounter is called all the same.
        if (ObsPauseTurnCount > 0) {
            ObsPauseTurnCount--;
        } else {
            co_await waitDynamicBoardCommon(firstMove);
            const auto board = BoardManager::main();
            if (!board->listPastryBag.empty()) co_await events->DoShotPastryBag();
            if (!board->listSlime.empty()) co_await events->DoBreedingSlime();
        }
    }
    EventCounter();
}

engine::Routine GameMain::waitDynamicBoardCommon(bool moveBoardForce) {
    // A candy factory still going off could change the cells that are about to move.
    co_await engine::Until{[this] { return completeBombCandyFactory; }};
    // Asked after the wait, since the level may have been decided during it.
    if (creamTrail->isConnectedCreamTrail || isGameResult) co_return;
    const auto board = BoardManager::main();
    // Rails go first, then sliding regions, then turning ones, and crows hop last, on the cells as
    // they lie by then. Each is awaited, so no two move the same cells at once. Rails and crows
    // rest in a forced pass.
    if (!moveBoardForce && !board->listRailStartSlot.empty()) co_await events->DoMoveRailBoard();
    if (!board->boardData->listMovingSlot.empty()) co_await events->DoMoveBoard(moveBoardForce);
    if (!board->boardData->listRotationSlot.empty()) co_await events->DoRotationBoard(moveBoardForce);
    if (!moveBoardForce && !board->listCrowBlock.empty()) co_await events->DoMoveCrow();
    // Cells may have moved, so a hint found earlier may no longer be a possible move.
    SetBestMovesNull();
}

// Decides between win, loss and the next turn.
engine::Routine GameMain::GamePlaySession() {
    // SetUp has to come first, because the next line passes on the target counts.
    goals->SetUp();
    AppEventManager::m_TempBox().SetTotalCollectCount(goals->countOfEachTargetCount);
    events->ActiveNumberChocolate(1);
    const auto nextTurn = [this] { return CanINextTurn(); };
    while (true) {
        co_await engine::Until{[this] { return IsPlaying(); }};
        co_await engine::Until{[this] { return CanIWait() && completeBombCandyFactory; }};
        // Checked before the move count, so a last move that meets the goals wins even with 0
        // moves left.
        if (goals->IsGameSuccess()) { // the last pieces may still be on their way
            co_await engine::Until{[this] { return goals->IsGameSuccess(false); }};
            result->ResultGameWin();
            co_return;
        }
        if (moveCount <= 0 && isTurnResultEnd) {
            result->ResultGameLose(GameFailResultReason::MissionFailed);
            // Holds the session here after a loss until waitContinue is cleared, after which the
            // same loop goes on with the level.
            waitContinue = true;
            co_await engine::Until{[this] { return !waitContinue; }};
        }
        co_await engine::Until{nextTurn};
        // The result may have come during the wait. A frame is let pass and the loop starts over,
        // back to waiting until the level is being played.
        if (isGameResult) {
            co_await engine::NextFrame{};
            continue;
        }
        co_await Utils::WaitFor(nextTurn, 0.1f);
        co_await engine::Until{[this] { return CanMoveBoard(); }};
        // One shuffle check for each new value of eventCount. With eventCount 3 and shuffleOrder 2
        // it runs and sets 3; later rounds skip it until eventCount reaches 4.
        if (IsPlaying() && eventCount > shuffleOrder) {
            shuffleOrder = eventCount;
            co_await moves->Shuffle();
        }
        co_await Utils::WaitFor(nextTurn, 0.1f);
        co_await engine::NextFrame{};
    }
}

// ---- what the start and the boosters use

engine::Routine GameMain::ShowTextEffect(SpawnStringEffectType effectTextType) {
    constexpr float showTextEffectBaseDelayTime = 0.9f;
    const auto board = BoardManager::main();
    if (!board || !board->slotGroup) co_return;
    game::SoundSFX::Play(SFXIndex::SlidePopupShow);
    game::SoundSFX::Play(SFXIndex::SlidePopupHide, false, showTextEffectBaseDelayTime);
    if (effectTextType == SpawnStringEffectType::TextEffectShuffle) game::SoundSFX::Play(SFXIndex::Shuffle);
    // Counted as an animation, so WaitIdle and the next turn wait the 0.9 seconds until the text
    // is gone.
    Busy showing(&BusyCounters::animate);
    const auto text = SpawnStringEffect::GetSpawnEffectObject(effectTextType);
    const auto camera = engine::Camera::Main();
    if (text && camera) text->SetPosition({camera->object->Position().x, camera->object->Position().y, 0});
    co_await engine::NextFrame{};
    if (text) engine::ObjectPool::Named("GameEffect")->GiveBack(text, showTextEffectBaseDelayTime);
    co_await Seconds{showTextEffectBaseDelayTime};
}

namespace {

// Plain pieces whose cells can be changed, in any order.
std::vector<Ref<Slot>> PlainCells() {
    std::vector<Ref<Slot>> cells;
    for (auto& chip : BoardManager::main()->Chips())
        if (auto cell = chip->Cell();
            chip->chipType == ChipType::SimpleChip && !chip->destroying && cell->canBeCrush)
            cells.push_back(cell);
    // Shuffled, so callers can take cells from the front and still get random ones, each a
    // different cell.
    Utils::Shuffle(cells, engine::App::Get().random);
    return cells;
}

} // namespace

engine::Routine GameMain::PlaceHeadStartBooster() {
    canSwap = false;
    // Marks the placing as bonus time; the flag is put back at the end.
    isBonusTime = true;
    co_await Seconds{0.75};
    std::vector<Ref<Slot>> cells = PlainCells();
    std::vector<Powerup> wanted;
    // The two boosters add up: with both there are four pieces to place, 0.4 seconds apart, so
    // about 1.6 seconds in all.
    if (headstartBooster[1] > 0) wanted.insert(wanted.end(), {Powerup::ColorHBomb, Powerup::ColorVBomb});
    if (headstartBooster[2] > 0) wanted.insert(wanted.end(), {Powerup::SimpleBomb, Powerup::SimpleBomb});
    // Ends with the shorter list, so on a board with few plain pieces the remaining boosters are
    // dropped.
    for (size_t i = 0; i < wanted.size() && i < cells.size(); i++) {
        // The list was made before the waits, and a cell may have gone since.
        if (!cells[i]) continue;
        game::SoundSFX::Play(SFXIndex::Fusion);
        BoardManager::main()->AddPowerup(cells[i]->x, cells[i]->y, wanted[i]);
        co_await Seconds{0.4};
    }
    // Goes back to false in a running level, but stays true if the result was decided while the
    // boosters were being placed.
    isBonusTime = isGameResult;
    canSwap = true;
}

engine::Routine GameMain::playWithBuffItems(int buffID, int rewardCount) {
    using Buff = std::pair<int, Powerup>;
    // Buff ids and the piece each one makes. Id 12 stands apart below, as it gives moves, and
    // other ids do nothing. rewardCount matters for the moves; a piece buff places one piece
    // whatever it says.
    static constexpr Buff buffs[] = {{2, Powerup::CandyChip},
                                     {3, Powerup::ColorHBomb},
                                     {4, Powerup::ColorVBomb},
                                     {5, Powerup::SimpleBomb},
                                     {6, Powerup::RainbowBomb}};
    constexpr int moves = 12;
    co_await WaitIdle();
    if (buffID == moves) {
        if (auto hud = Match3GameUI::main())
            hud->ThrowPurchasedItemEffect(SpawnStringEffectType::SuccessBuyMove, rewardCount);
        co_return;
    }
    const Buff* buff = engine::FindIn(buffs, buffID, &Buff::first);
    if (!buff) co_return;
    std::vector<Ref<Slot>> cells = PlainCells();
    // PlainCells looks at the piece and not at the block, so cells whose block holds the piece
    // inside it are taken out here.
    std::erase_if(cells, [](Ref<Slot> cell) {
        return cell->block && IsBlockTypeIncludingChip(cell->block->blockType);
    });
    if (cells.empty()) co_return;
    BoardManager::main()->AddPowerup(cells[0]->x, cells[0]->y, buff->second);
    game::SoundSFX::Play(SFXIndex::MakeDailyRewardBuffItem);
    if (auto items = game::ContentAssistant::main())
        engine::Destroy(items->GetItem("Eff_DB_booster", cells[0]->object->Position()), 2);
    co_await Seconds{1};
}

} // namespace classic
