/*
 * Runs the boosters on their buttons, from the press to the payment. For one that needs a cell,
 * UseBooster checks lock, turn and stock and starts WaitForTarget, which looks for a touched cell
 * frame by frame, awaits Act and then calls CompleteUseBooster. While these wait, onSelect is
 * true; it is cleared before Act, so that a late cancel can't stop work that has begun. The
 * shuffle needs no cell and has its own routine, but ends in the same CompleteUseBooster if the
 * board could be mixed.
 */
#include "classic/boosters/booster.h"

#include "classic/blockers/block_interface.h"
#include "classic/board/board_manager.h"
#include "classic/boosters/head_start_boosters.h"
#include "classic/hud/match3_game_ui.h"
#include "classic/input/control_assistant.h"
#include "classic/levels/content_assistant.h"
#include "classic/levels/pool_names.h"
#include "classic/pieces/mix_effects.h"
#include "classic/play/cream_trail.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "classic/play/move_finder.h"
#include "core/player/player_data.h"
#include "core/popups/popup_lite_message.h"
#include "core/popups/popup_system.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/sound_sfx.h"
#include "core/texts/custom_localization.h"
#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/lists.h"
#include "events/quests/global_event_observer.h"
#include "flow/lessons/tutorial_manager.h"
#include "match3/view/powerups/popup_purchase_booster.h"
#include "rewards/credit.h"
#include "shop/store/popup_gem_store.h"

namespace classic {

using engine::Ref;
using engine::Seconds;
using engine::Vec3;
namespace CustomLocalization = game::CustomLocalization;
using game::PlayerData;
using game::SFXIndex;
namespace ZVUtil = game::ZVUtil;
using Match3::BoosterType;

// ---- buttons

int Booster::Count() const { return PlayerData::Current().match3Data.GetIngameBoosterCount(boosterType); }

void Booster::UpdateTextBoosterCount() {
    // Without this the number or the buy mark would come back over a locked button at the next
    // count.
    if (locked) return;
    const int count = Count();
    ZVUtil::SetActive(buttonNumberObj, count > 0);
    ZVUtil::SetActive(buttonBuy, count < 1);
    ZVUtil::ChangeText(TextBoosterCount, count);
}

void Booster::SetLocked() {
    locked = true;
    itemImage->color = {0.55f, 0.55f, 0.6f, 0.7f};
    ZVUtil::Hide(buttonNumberObj);
    ZVUtil::Hide(buttonBuy);
    ZVUtil::Show(lockMark);
}

// The cell is kept until TakeTouched hands it out once, or until a TargetBooster is cancelled.
void Booster::SetForceTarget(int x, int y) { tutorialForceTarget = BoardManager::main()->GetSlot(x, y); }

void Booster::Update() {
    if (onSelect && engine::Input::Get().WasPressed(engine::Key::Escape) &&
        !game::TutorialManager::Instance()->CurrentTask()) // a lesson still needs it
        CancelBooster();
}

void Booster::Select(bool selected) {
    onSelect = selected;
    ZVUtil::SetActive(selectEffect, selected);
    // An empty reference tells the HUD that no booster is waiting any more.
    if (auto hud = Match3GameUI::main())
        hud->ShowBoosterGuide(selected ? Ref<Booster>(this) : Ref<Booster>());
}

void Booster::CancelBooster() {
    if (auto control = ControlAssistant::main()) control->ReleasePressedChip();
    if (onSelect) Select(false);
}

// ---- whether it may be used

bool Booster::MayAct() {
    const auto game = GameMain::main();
    return game && game->IsPlaying() && game->CanIWait() && game->currentTurn == VSTurn::Player &&
           !game->creamTrail->isConnectedCreamTrail && !game->goals->IsGameSuccess();
}

bool Booster::CheckEnableBooster(bool isTutorial) {
    // The lock comes first and holds in lessons too. A lesson skips only the check of the turn;
    // with a count of 0 it is also led to the offer and gets false.
    if (locked) {
        const int level = BoosterUtility::GetIngameUnlockLevel(boosterType);
        game::PopupUtility::OpenPopupLiteMessage(CustomLocalization::GetWith("booster_lock", level));
        return false;
    }
    if (!isTutorial && !MayAct()) return false;
    if (Count() > 0) return true;
    OfferToBuy();
    return false;
}

void Booster::OfferToBuy() {
    struct Offer {
        BoosterType type;
        game::RewardType goods;
        const char *name, *guide, *picture;
        int price;
    };
    static constexpr int amount = 3;
    static const Offer offers[] = {
        {BoosterType::Hammer, game::RewardType::IngameBoosterHammer, "hammer_name", "hammer_guide",
         "icons/hammer", 60},
        {BoosterType::CandyPack, game::RewardType::IngameBoosterCandyPack, "bomb_name", "bomb_guide",
         "icons/candy_pack", 100},
        {BoosterType::HBomb, game::RewardType::IngameBoosterHRocket, "h_rocket_name", "h_rocket_guide",
         "icons/h_bomb", 60},
        {BoosterType::VBomb, game::RewardType::IngameBoosterVRocket, "v_rocket_name", "v_rocket_guide",
         "icons/v_bomb", 60},
    };
    const Offer* offer = engine::FindIn(offers, boosterType, &Offer::type);
    // The shuffle isn't in the table, so it ends here without a popup; it is paid for in gems by
    // its own UseBooster.
    if (!offer) return;
    const auto popup = Popup::Open<game::PopupPurchaseBooster>(game::PopupType::PopupPurchaseBooster);
    if (!popup) return;
    popup->SetData({offer->goods, amount}, offer->price, CustomLocalization::Get(offer->name),
                   CustomLocalization::Get(offer->guide), offer->picture);
    // The type is copied and the HUD is looked up again when the answer comes, so the popup
    // doesn't depend on this button still being there.
    popup->acceptEvent = [type = boosterType](const std::any& isBought) {
        const auto hud = Match3GameUI::main();
        if (hud && std::any_cast<bool>(isBought)) hud->ThrowPurchasedBoosterItemEffect(type, amount);
    };
}

void Booster::CompleteUseBooster() {
    const auto game = GameMain::main();
    game->IsUseBooster = true;
    // The type is the index into the counters; one beyond their size is not counted here but is
    // still taken from the player below.
    if (size_t(boosterType) < game->UsedBoosterCount.size()) game->UsedBoosterCount[size_t(boosterType)]++;
    PlayerData::Current().match3Data.AddIngameBooster(boosterType, -1);
    game->EventCounter();
    Select(false);
    if (auto hud = Match3GameUI::main()) hud->UpdateTextBoosterCount();
}

// ---- those that need a cell

void TargetBooster::UseBooster(bool isTutorial) {
    // The second press on a waiting button ends here, before the checks, so it can be given up
    // even when the booster could no longer be started.
    if (onSelect) return CancelBooster();
    if (!CheckEnableBooster(isTutorial)) return;
    game::SoundSFX::Play(boosterType == BoosterType::Hammer ? SFXIndex::GameItemButtonClickHammer
                                                            : SFXIndex::GameItemButtonClickCandyBomb);
    Select(true);
    if (auto control = ControlAssistant::main()) control->ReleasePressedChip(); // or the next tap swaps it
    // The handle is kept so that CancelBooster can stop the wait.
    waiting = Run(WaitForTarget(isTutorial));
}

void TargetBooster::CancelBooster() {
    // Once WaitForTarget has cleared onSelect the routine is left running, so the hit, the payment
    // and the end of the turn still follow.
    if (onSelect) waiting.Stop();
    tutorialForceTarget = nullptr;
    Booster::CancelBooster();
}

// By a lesson, or else by the player.
Ref<Slot> TargetBooster::TakeTouched() {
    // The exchange empties the field, so a cell chosen by a lesson serves for one try and isn't
    // found again in the next frame.
    if (tutorialForceTarget) return std::exchange(tutorialForceTarget, nullptr);
    // In a tutorial the player's own touches don't count; the wait goes on until the lesson sets a
    // cell.
    if (GameMain::main()->isTutorial) return {};
    const auto control = ControlAssistant::main();
    return control ? control->GetSlotFromTouch() : Ref<Slot>();
}

engine::Routine TargetBooster::WaitForTarget(bool isTutorial) {
    const auto game = GameMain::main();
    co_await game->WaitIdle();
    Ref<Slot> target;
    while (true) {
        // Checked again in each frame, because a turn or a success may come while the player is
        // still choosing. A lesson keeps waiting.
        if (!MayAct() && !isTutorial) {
            CancelBooster();
            co_return;
        }
        target = TakeTouched();
        if (target && MayHit(*target)) break;
        // A cell that can't be hit is let go and the wait goes on, without costing a booster.
        if (target) ControlAssistant::main()->ReleasePressedChip();
        co_await engine::NextFrame{};
    }
    // Play is held from here until the booster has been counted and paid for. It is ended by hand
    // below, so that the end of the turn doesn't run under this pause.
    Busy pause(&BusyCounters::pausesPlay);
    onSelect = false; // from here on it can't be cancelled
    co_await Act(target);
    CompleteUseBooster();
    pause.End();
    ControlAssistant::main()->ReleasePressedChip();
    game->isMagicHammerUsing = false;
    game->TurnEndAfterUsingBooster();
    if (boosterType != BoosterType::CandyPack)
        game::GlobalEventObserver::Instance().UseIngameBoosterEvent(boosterType);
}

namespace {

// The booster itself, over the cell.
void ShowItem(const char* name, Vec3 at, float seconds) {
    const auto items = game::ContentAssistant::main();
    if (items) engine::Destroy(items->GetItem(name, at), seconds);
}

// What covers the cell takes the hit, else its piece.
void HitFirst(Slot& target) {
    // With a blocker on the cell the piece beneath is left alone by this hit.
    if (target.block)
        BoardManager::main()->BlockCrush(target.x, target.y, false, -1, -1);
    else if (auto chip = target.GetChip())
        chip->DestroyChip(-1, Side::Null);
}

} // namespace

// ---- hammer

void BoosterMagicHammer::UseBooster(bool isTutorial) {
    TargetBooster::UseBooster(isTutorial);
    // Read after the base call, onSelect tells whether the wait has really begun: it is false
    // after a refusal and after the second press.
    GameMain::main()->isMagicHammerUsing = onSelect;
}

void BoosterMagicHammer::CancelBooster() {
    TargetBooster::CancelBooster();
    if (auto game = GameMain::main()) game->isMagicHammerUsing = false;
}

bool BoosterMagicHammer::MayHit(Slot& target) const {
    if (!target.canBeCrush) return false;
    // A blocker decides alone; what lies under it isn't asked. Without one there must be a
    // destroyable piece that is no CandyChip, so an empty cell is refused.
    if (target.block) return target.block->EnableBoosterHammer();
    const auto chip = target.GetChip();
    return chip && chip->destroyable && chip->chipType != ChipType::CandyChip;
}

engine::Routine BoosterMagicHammer::Act(Ref<Slot> target) {
    const Vec3 at = target->object->Position();
    ShowItem("Eff_item_hammer", {at.x, at.y, 0}, 1.3f);
    // The hit falls half a second into the picture, which stays for 1.3 seconds in all.
    co_await Seconds{0.5};
    BoardManager::main()->SlotCrush(target->x, target->y);
    game::SoundSFX::Play(SFXIndex::GameItemUseHammer);
    if (target->block) target->block->CrushByBooster(BoosterType::Hammer);
}

// ---- pack and rockets

engine::Routine BoosterCandyPack::Act(Ref<Slot> target) {
    ShowItem("Eff_item_candypack_bomb", target->object->Position() + Vec3(0, 107, 0), 3);
    game::SoundSFX::Play(SFXIndex::GameItemUseCandyBomb);
    co_await Seconds{0.16};
    if (auto camera = engine::Camera::Main()) engine::ShakeView(camera, 0.3f, {.strength = {3, 3, 0}});
    // Together with the wait above, the cell is hit 2.3 seconds after the item appears, while its
    // picture, kept for 3 seconds, is still there.
    co_await Seconds{2.14};
    HitFirst(*target);
    const engine::Running clearing = RainbowRainbowMixEffect::BoosterKingCandyEffect(target);
    // Act must not return before the rings are done, or the booster would be paid for and the turn
    // ended while the board is still being cleared.
    co_await clearing.UntilDone();
}

engine::Routine BoosterRocket::Act(Ref<Slot> target) {
    game::SoundSFX::Play(SFXIndex::GameItemUseHammer);
    const Ref<Chip> there = target->GetChip();
    // The colour has to be read before HitFirst destroys the piece. An empty cell, a blocked one
    // or a piece without a colour gives 0.
    const int color = there && !target->block && BoardManager::IsColor(there->id) ? there->id : 0;
    HitFirst(*target);
    const Spawned made = boosterType == BoosterType::HBomb
                             ? SpawnStringBlock::GetSpawnBlockObjectHBomb(color)
                             : SpawnStringBlock::GetSpawnBlockObjectVBomb(color);
    const Ref<Chip> bomb = made ? made->Get<Chip>() : Ref<Chip>();
    if (!bomb) co_return;
    bomb->id = color;
    made->SetParent(target->object, false);
    made->SetLocalPosition(Vec3(0));
    // The new bomb takes the place in the cell first and is then destroyed at once, which sets it
    // off from there.
    bomb->TakeOver(*target->slotForChip);
    bomb->DestroyChip(-1, Side::Null, true); // also where a blocker has outlived the hit
}

// ---- shuffle

void BoosterShuffle::UpdateTextBoosterCount() {
    Booster::UpdateTextBoosterCount();
    // The base shows its buy mark at a count of 0; here the price in gems stands in its place.
    ZVUtil::Hide(buttonBuy);
    ZVUtil::SetActive(cost, Count() < 1);
}

void BoosterShuffle::UseBooster(bool isTutorial) {
    const auto game = GameMain::main();
    const bool mayUse = isTutorial || (MayAct() && game->CanINextTurn());
    // usingBooster stays true until Shuffle has ended, so a second press can't start another one
    // meanwhile.
    if (usingBooster || !mayUse) return;
    if (Count() > 0) {
        Run(Shuffle(false));
    } else if (PlayerData::Current().gemCount >= Price) {
        game::SoundSFX::Play(SFXIndex::BuyBooster);
        Run(Shuffle(true));
    } else {
        game::OpenGemStore(Popup::CurrentPopupBehaviour::Close);
    }
}

// Paid when it has worked: a board that can't be shuffled costs nothing.
engine::Routine BoosterShuffle::Shuffle(bool isPaidInGems) {
    const auto game = GameMain::main();
    usingBooster = true;
    Select(true);
    // The glow and the guide stay on, but the back key finds nothing waiting and can't cancel the
    // shuffle.
    onSelect = false;
    co_await game->WaitIdle();
    game::SoundSFX::Play(SFXIndex::Shuffle);
    bool hasShuffled = false;
    // The callback writes into a local of this routine, which lives on while it is awaited. If it
    // is never called, the shuffle counts as failed.
    co_await game->moves->ShuffleBooster([&hasShuffled](bool done) { hasShuffled = done; });
    if (hasShuffled) {
        if (isPaidInGems) game::Credit({{game::RewardType::CurrencyGem, -Price}});
        CompleteUseBooster();
        game::GlobalEventObserver::Instance().UseIngameBoosterEvent(boosterType);
    } else {
        Select(false);
    }
    if (auto control = ControlAssistant::main()) control->ReleasePressedChip();
    usingBooster = false;
}

} // namespace classic
