/*
 * Ends a level as won or lost and sees to the coins, reports and pop-ups that follow. A win is
 * paid at once; then a routine turns the moves that are left into bombs and sets them off, and
 * SkipFestival can cut it short. Both ways lead to PopupOpenWin, which settles the final sum and
 * clears the board. A loss either offers more moves, after which Continue reopens play, or goes to
 * GiveUp. GameMain's isGameResult lets just one result through at a time, and PrepareForLevel has
 * to reset the coin and move counts before each level.
 */
#include "classic/play/level_result.h"

#include "classic/board/board_manager.h"
#include "classic/hud/match3_game_ui.h"
#include "classic/levels/content_assistant.h"
#include "classic/levels/map_data.h"
#include "classic/levels/utils.h"
#include "classic/pieces/chip.h"
#include "classic/scene/camera_target_delegate.h"
#include "core/basics/frame_time.h"
#include "core/player/player_data.h"
#include "core/popups/popup_lite_message.h"
#include "core/popups/popup_system.h"
#include "core/sound/audio_manager.h"
#include "core/sound/sound_sfx.h"
#include "core/texts/custom_localization.h"
#include "engine/motion/tween.h"
#include "events/season/streak_reward.h"
#include "flow/level/after_win.h"
#include "match3/board/interfaces/board_listeners.h"
#include "match3/view/screen/out_of_moves.h"
#include "rewards/credit.h"
#include "services/reports/level_reports.h"

namespace classic {

using engine::Ref;
using engine::SceneObject;
using engine::Seconds;
using engine::Vec3;
using game::AudioClipId;
using game::AudioManager;
using game::PlayerData;
using game::PopupType;
using Popup::PopupBase;
using Popup::PopupSystem;

namespace {

Ref<PopupBase> Open(PopupType type) { return Popup::Open(type, {.closesOutside = false}); }

bool IsSpecial(const Chip& chip) {
    using enum ChipType;
    return chip.chipType == SimpleBomb || chip.chipType == RainbowBomb || chip.chipType == HBomb ||
           chip.chipType == VBomb || chip.chipType == CandyChip;
}

bool IsPlain(const Chip& chip) { return chip.chipType == ChipType::SimpleChip; }

// Where such pieces stand, those that can be crushed.
std::vector<Ref<SlotForChip>> HoldersOf(bool (*isWanted)(const Chip&)) {
    // Slots are gathered rather than chips, because a chip can be replaced or destroyed before its
    // turn comes. Chips that are already being destroyed are left out.
    std::vector<Ref<SlotForChip>> holders;
    for (const auto& chip : BoardManager::main()->Chips())
        if (!chip->destroying && chip->Cell()->canBeCrush && isWanted(*chip))
            holders.push_back(chip->parentSlot);
    return holders;
}

} // namespace

void LevelResult::PrepareForLevel() {
    ZVMatch3::ReportLevel44();
    isFestivalPlaying = false;
    spawnCount = 0;
    currentBonusCoin = remainMoveCount = paidCoins = spentMoves = 0;
    const auto items = game::ContentAssistant::main();
    // The coins are kept from level to level, so this only fills up what is lacking. The break
    // prevents an endless loop when no coin can be had; ThrowCoin copes with a smaller pool.
    while (items && thrownBonusCoinPool.size() < Coins) {
        const auto coin = items->GetItem("BonusCoin");
        if (!coin) break;
        coin->SetActive(false);
        thrownBonusCoinPool.push_back(coin);
    }
}

void LevelResult::ShowStartMessage() {
    const auto message =
        Popup::Open(PopupType::PopupGameMessageStart, {.closesOutside = false, .hasBackground = false});
    // Without a pop-up nothing would ever report that it was hidden, so the level is opened
    // directly.
    if (message)
        message->postAnimateHideEvent = {GameMain::main(), &GameMain::OnMessageStartCompleted};
    else
        GameMain::main()->OnMessageStartCompleted();
}

// ---- won

void LevelResult::ResultGameWin() {
    const auto game = GameMain::main();
    // A result that is already declared stands: a later win or loss changes nothing and pays
    // nothing.
    if (game->isGameResult) return;
    if (auto hud = Match3GameUI::main()) hud->CancelBooster();
    game->isGameResult = true;
    currentBonusCoin = CoinsOfWin;
    remainMoveCount = game->MoveCount();
    paidCoins = CoinsOfWin + CoinsOfMove * remainMoveCount;
    game::LevelReports::Won(game::LevelReports::CurrentLevel(), remainMoveCount, game->startTime.ticks);
    // Whoever is called away while the board celebrates has it all.
    game::Credit(
        {{game::RewardType::CurrencyCoin, paidCoins}, {game::RewardType::CurrencyGem, game::GemsOfWin}},
        [this] {
            PlayerData& player = PlayerData::Current();
            // The old number is stored and the level then moves on: after a win in level 12,
            // passedStages is 12 and level is 13. PopupOpenWin loads the next map by this new
            // number.
            player.match3Duvi.passedStages = player.match3Data.level++;
            player.match3Data.turnPlay = 0;
            game::StreakReward::CountWin();
            if (const auto& finished = ZVMatch3::BoardListeners::Instance().levelFinished)
                finished(true, remainMoveCount);
        });
    festivalRoutine = Run(ProcessSweetFestival());
}

// The moves that are left become bombs, and all bombs go off, until there is neither.
engine::Routine LevelResult::ProcessSweetFestival() {
    const auto board = BoardManager::main();
    co_await OpenFestival();
    board->boardData->AddChipTypeInRandomList(board->dicGeneratorSpecialDrop);
    const engine::Until idle{[game = GameMain::main()] { return game->CanIWait(); }};
    // Explosions let new pieces fall, which can bring new bombs, so each round searches the board
    // again once it is idle. Only the first round sets its bombs off one by one.
    for (bool isFirst = true;; isFirst = false) {
        co_await idle;
        bombs = HoldersOf(IsSpecial);
        co_await MakeBombs();
        if (bombs.empty()) break; // also if moves are left, but nothing that they could change
        for (auto& holder : std::exchange(bombs, {})) {
            const auto chip = holder ? holder->GetChip() : Ref<Chip>();
            // An earlier bomb of this round may have set this one off already, and the slot may
            // now be empty or hold a plain piece.
            if (!chip || IsPlain(*chip) || chip->destroying) continue;
            chip->DestroyChip(-1, Side::Null);
            if (isFirst) co_await Seconds{0.15};
        }
        co_await Seconds{0.4};
    }
    co_await idle;
    co_await Seconds{0.4};
    PopupOpenWin();
}

engine::Routine LevelResult::OpenFestival() {
    // Raised before the first wait, so that SkipFestival works during the opening, too.
    isFestivalPlaying = true;
    if (auto popups = PopupSystem::Instance()) popups->CloseAllPopupsImmediately();
    Open(PopupType::PopupGameComplete);
    co_await Seconds{0.75};
    AudioManager::Play_SFX(AudioClipId::LevelPass);
    co_await Seconds{1.65};
    if (auto hud = Match3GameUI::main()) {
        hud->OnFestivalStart();
        hud->UpdateBonusCoin(currentBonusCoin, false);
    }
    GameMain::main()->isBonusTime = true;
    co_await Seconds{0.75};
}

// One for each move that is left, out of any plain piece.
engine::Routine LevelResult::MakeBombs() {
    static constexpr Powerup createPowerupOrder[] = {Powerup::ColorHBomb, Powerup::ColorVBomb,
                                                     Powerup::SimpleBomb};
    const auto game = GameMain::main();
    std::vector<Ref<SlotForChip>> plain = HoldersOf(IsPlain);
    Utils::Shuffle(plain, engine::App::Get().random);
    for (auto& holder : plain) {
        if (game->MoveCount() == 0) break;
        if (!holder) continue;
        // The move is spent even if no bomb comes of it. MoveCount falls as spentMoves rises, so
        // their sum stays the same: 5 and 0 become 3 and 2 after two moves.
        game->SetMoveCount(game->MoveCount() - 1);
        game::SoundSFX::PlayCap(game::SFXIndex::Fusion);
        // spentMoves also picks the kind and runs on over the rounds: moves 0, 1 and 2 give a
        // ColorHBomb, a ColorVBomb and a SimpleBomb, and move 3 starts over.
        const auto bomb = BoardManager::main()->AddPowerup(holder->slot->x, holder->slot->y,
                                                           createPowerupOrder[spentMoves++ % 3]);
        if (bomb) {
            // The coin leaves when the bomb is crushed, not when it is made.
            bomb->CrushAction = [me = Ref(this), bomb] {
                if (me && bomb) me->ThrowCoin(bomb->object->Position());
            };
            bombs.push_back(holder);
        }
        co_await Seconds{0.16};
    }
}

void LevelResult::ThrowCoin(Vec3 from) {
    const auto hud = Match3GameUI::main();
    if (!isFestivalPlaying) return;
    // Each coin object flies once in a level. When they are used up, or there is no HUD to fly to,
    // the value is added without a flight.
    if (spawnCount >= thrownBonusCoinPool.size() || !hud) return AddBonusCoin(CoinsOfMove);
    const auto coin = thrownBonusCoinPool[spawnCount++];
    coin->SetActive(true);
    Run(FlyCoin(coin, from, hud->GetBonusCoinGameCameraPosition()));
}

engine::Routine LevelResult::FlyCoin(Ref<SceneObject> coin, Vec3 from, Vec3 to) {
    // The curve bends three quarters of the way across and 150 above the higher end: from (0, 100)
    // to (400, 500) the control point is (300, 650).
    Vec3 control(engine::LerpUnclamped(from.x, to.x, 0.75f), std::max(from.y, to.y) + 150, from.z);
    co_await game::During(1, -game::FrameTime(), [&](float t) {
        if (!coin) return;
        coin->SetPosition(Utils::Bezier(t, from, control, to));
        // A parabola over the flight: the scale is 0.6 at both ends and 1.25 halfway.
        coin->SetLocalScale(Vec3(0.6f + 0.65f * (1 - (2 * t - 1) * (2 * t - 1))));
    });
    if (coin) coin->SetActive(false);
    // The celebration ended while this coin was in the air, and PopupOpenWin has already included
    // its value. Adding it here would count it twice.
    if (!isFestivalPlaying) co_return;
    AddBonusCoin(CoinsOfMove);
    AudioManager::Play_SFX(AudioClipId::AddCoin);
}

void LevelResult::AddBonusCoin(int add) {
    currentBonusCoin += add;
    if (auto hud = Match3GameUI::main()) hud->UpdateBonusCoin(currentBonusCoin, true);
}

void LevelResult::SkipFestival() {
    for (auto& coin : thrownBonusCoinPool)
        if (coin) coin->SetActive(false);
    // Coins are hidden in any case, but without a running celebration there is nothing to stop,
    // and PopupOpenWin mustn't run a second time.
    if (!isFestivalPlaying) return;
    festivalRoutine.Stop();
    // The moves not yet turned into bombs count as spent, so skipping costs the player no coins.
    spentMoves += GameMain::main()->MoveCount();
    PopupOpenWin();
}

void LevelResult::PopupOpenWin() {
    const auto game = GameMain::main();
    isFestivalPlaying = false;
    game->outOfGame = true;
    // A move is worth the same whether its coin has landed or not.
    currentBonusCoin = CoinsOfWin + CoinsOfMove * std::max(spentMoves, remainMoveCount);
    const int more = currentBonusCoin - paidCoins;
    paidCoins = currentBonusCoin;
    if (more > 0) game::Credit({{game::RewardType::CurrencyCoin, more}});
    ZVMatch3::ReportLevel44();
    if (auto sound = game::SoundManager::Instance()) {
        sound->areEffectsOff = true;
        sound->StopEffects(); // of a bomb that was skipped, say
        sound->StopMusic();
    }
    MapData::main() = std::make_shared<MapData>(PlayerData::Current().match3Data.level);
    if (auto hud = Match3GameUI::main()) hud->OnFestivalEnd();
    Run(ClearBoard());
}

// It fades as one picture, and what follows has the screen for itself.
engine::Routine LevelResult::ClearBoard() {
    constexpr float duration = 0.5f;
    const auto board = BoardManager::main();
    if (auto picture = CameraTargetDelegate::main()) {
        // The picture has to be taken before RemoveBoard, or there would be nothing left to fade.
        picture->Take(*board->slotGroup);
        engine::Fade(picture->GetMaterial(), 0, duration).OnComplete(picture, &CameraTargetDelegate::Release);
    }
    board->RemoveBoard(); // with what a skipped bomb shows beside its cell
    co_await Seconds{duration};
    game::ShowWin(Ref(this), currentBonusCoin);
}

// The win has silenced it, and only it.
void LevelResult::Destroyed() {
    if (auto sound = game::SoundManager::Instance()) {
        sound->StopEffects();
        // PopupOpenWin switched the effects off in the shared SoundManager, which would otherwise
        // stay mute after this component is gone.
        sound->areEffectsOff = false;
    }
}

// ---- lost, perhaps

void LevelResult::ResultGameLose(GameFailResultReason reason) {
    const auto game = GameMain::main();
    if (game->isGameResult) return;
    if (auto hud = Match3GameUI::main()) hud->CancelBooster();
    // Stays up while the offer is open, so play stands still. Continue takes it down, and the
    // level can then be lost again.
    game->isGameResult = true;
    failReason = reason;
    if (auto sound = game::SoundManager::Instance()) sound->StopMusic();
    AudioManager::Play_SFX(AudioClipId::GameFail);
    if (reason != GameFailResultReason::ShuffleLimit) return PopupFiveMoveMore();
    // More moves would be of no use.
    game::PopupUtility::OpenPopupLiteMessage(game::CustomLocalization::Get("nothing_fits"));
    GiveUp();
}

void LevelResult::PopupFiveMoveMore() {
    const auto offer = Open(PopupType::PopupGameLose);
    // If the offer can't be shown, nobody could answer it, so the level counts as given up.
    if (!offer) return GiveUp();
    offer->acceptEvent = {this, &LevelResult::TakeBoughtMoves};
    offer->denyEvent = {this, &LevelResult::GiveUp};
}

void LevelResult::TakeBoughtMoves(const std::any& moves) {
    const auto game = GameMain::main();
    if (!game->isStarted || game->outOfGame) return; // they were paid for too late
    // The pop-up must hand over an int; any other type makes any_cast throw.
    const int count = std::any_cast<int>(moves);
    if (auto hud = Match3GameUI::main()) {
        // With a HUD, the count is passed to its effect and neither added nor followed by a
        // continue here.
        hud->ThrowPurchasedItemEffect(SpawnStringEffectType::SuccessBuyMove, count);
    } else {
        game->IncreaseMoveCount(count);
        DoGameContinue();
    }
}

void LevelResult::GiveUp() {
    const auto game = GameMain::main();
    // Lowered first, as TakeBoughtMoves turns moves away by this flag. isGameResult stays up, so
    // no second result can follow.
    game->isStarted = false; // the goals that are shown now are those of the next try
    PlayerData& player = PlayerData::Current();
    player.AddStamina(-1);
    player.WinStreakCount = 0;
    ZVMatch3::CountLoss(player);
    game::LevelReports::Lost(game::LevelReports::Button::NONE, game->MoveCount(), game->startTime.ticks);
    if (const auto& finished = ZVMatch3::BoardListeners::Instance().levelFinished) finished(false, 0);
    Open(PopupType::PopupGameStart);
}

void LevelResult::DoGameContinue() {
    // Moves that a celebrating board finds count, and nothing else happens.
    if (isFestivalPlaying || GameMain::main()->outOfGame) return;
    // ResultGameLose stopped the music, so it has to be started again.
    GameMain::main()->PlayGameBGM();
    Continue();
}

void LevelResult::Continue() {
    const auto game = GameMain::main();
    // With both flags down, IsPlaying can be true again and a new win or loss can be declared.
    game->waitContinue = game->isGameResult = false;
}

} // namespace classic
