/*
 * Runs the life of a piece: a hand-out resets it, Update moves it frame by frame, and a crush, a
 * merge or a hiding gives it back to its pool. Movement works in local coordinates towards zero,
 * so a piece that gets a new parent starts to fall without being told. While `falling` and
 * `matching` are held, they count in the game's busy counters, which IsMatchable reads; a path
 * that ends a move or a life therefore has to end them too.
 */
#include "classic/pieces/chip.h"

#include "classic/blockers/block_interface.h"
#include "classic/board/board_manager.h"
#include "classic/content/effects.h"
#include "classic/content/look.h"
#include "classic/input/animation_assistant.h"
#include "classic/levels/utils.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "core/basics/execute_utility.h"
#include "core/basics/frame_time.h"
#include "core/popups/popup_system.h"
#include "core/sound/sound_sfx.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/motion/tween.h"

namespace classic {

using engine::Ref;
using engine::Vec3;
using game::SFXIndex;
namespace SoundSFX = game::SoundSFX;

// The number is kept beside the reference because it changes at the hand-out and at the return: a
// piece kept at 5 is at 6 in its pool and at 7 when it is out again, and Get gives none for both.
KeptChip::KeptChip(Ref<Chip> chip) : chip(chip), handOut(chip ? chip->handOut : 0) {}
Ref<Chip> KeptChip::Get() const { return chip && chip->handOut == handOut ? chip : Ref<Chip>(); }

void Chip::Created() { animator = object->Get<engine::Animator>(); }

void Chip::HandedOut() {
    handOut++;
    movementID = 0;
    velocity = 1;
    canMove = true;
    object->SetLocalScale(Vec3(1));
    destroying = isBouncePlaying = isCandyMix = isCombineBomb = isCollected = isMuteki = false;
    targetAttakMagicCrow = nullptr;
    isPlayingClickAnimation = isLockOnCrowMove = false;
    impulse = Vec3(0);
    isSpringing = false;
    collectDelayTime = 0;
    falling = Busy(&BusyCounters::gravity); // until it has come to its cell
    Utils::EnableAllSpriteRenderer(object);
}

void Chip::GivenBack() {
    handOut++;
    // Taken out before it is called, so it can't run twice, even if it leads back to this piece.
    if (auto action = std::exchange(CrushAction, nullptr)) action();
    matching.End();
    falling.End();
    ParentRemove();
    SetMasking(object, engine::Masking::None);
    ChildrenToPool(*object); // what a chameleon wears, or what the piece came in
    engine::KillTweens(*object);
    object->SetLocalScale(baseScale);
    object->SetLocalRotation(engine::Unturned);
    if (auto sprite = object->Get<engine::SpriteRenderer>()) sprite->color = engine::White;
}

void Chip::GiveBack() { ToPool(object); }

void Chip::Update() {
    const float dt = game::FrameTime();
    RunDrop(dt);
    if (!isMuteki) return;
    const auto game = GameMain::main();
    // The protection ends when its time is up or as soon as the game can wait, whichever comes
    // first.
    if (mutekiDurationTime < mutekiSetTime && game && !game->CanIWait())
        mutekiDurationTime += dt;
    else
        isMuteki = false;
}

// ---- its cell

Ref<Slot> Chip::Cell() const { return parentSlot ? parentSlot->slot : Ref<Slot>(); }

bool Chip::IsAtRest() const {
    if (!parentSlot) return false;
    const Vec3 away = object->LocalPosition();
    return away.x * away.x + away.y * away.y < 1e-10f;
}

void Chip::ParentRemove() {
    const Ref<SlotForChip> holder = std::exchange(parentSlot, nullptr);
    // Both fields are emptied before the cell is touched. If the cell already holds another piece,
    // it is left alone, and the one that stepped aside is not put back.
    const Ref<Chip> back = std::exchange(aside, {}).Get();
    if (!holder || holder->chip != Ref<Chip>(this)) return;
    holder->chip = nullptr;
    if (back) holder->SetChip(back);
}

void Chip::TakeOver(SlotForChip& holder) {
    // Keeps the chain one deep: if B has taken over from A and C now takes over from B, C
    // remembers A, and A is what comes back when C leaves.
    if (auto there = holder.GetChip()) aside = there->aside ? there->aside : there;
    holder.SetChip(this);
}

void Chip::FallWith(const Chip& other, Vec3 position) {
    object->SetPosition(position);
    velocity = other.velocity;
}

// ---- falling

void Chip::RunDrop(float dt) {
    const auto game = GameMain::main();
    if (destroying || isCombineBomb || !game) return;
    if ((!game->IsPlaying() && !game->isGameResult) || game->doingStartCameraTween) return;
    // Comes before the checks of gravity and canMove, so a pushed piece swings back even while
    // nothing may fall.
    if (glm::dot(impulse, impulse) >= 1e-10f) return Spring(dt);
    if (!game->CanIGravity() || !canMove) return;
    // A piece that has lost its cell in mid-fall has nowhere to fall to and lands as well;
    // otherwise it would stay counted as falling.
    if (parentSlot && !IsAtRest())
        Fall(dt);
    else if (falling)
        Land();
}

// Towards the middle of its cell.
void Chip::Fall(float dt) {
    Vec3 at = object->LocalPosition();
    // Less than 0.1 from the middle is no new fall: the piece slides in without the stretched
    // scale and without its speed being set to 2.
    if (!falling && glm::length(at) > 0.1f) {
        falling = Busy(&BusyCounters::gravity);
        velocity = 2;
        object->SetLocalScale(dropScale);
    }
    // With frames of 0.02 seconds it gains 40 a frame, so it reaches the limit of 1000 after about
    // 25 frames.
    velocity = std::min(velocity + acceleration * dt, velocityLimit);
    const float step = velocity * dt;
    // An axis that this step would overshoot is set to zero, which is what makes the rest position
    // exact. At speed 500 and 0.02 seconds the step is 10, so 8 becomes 0.
    if (std::abs(at.x) < step) at.x = 0;
    if (std::abs(at.y) < step) at.y = 0;
    if (at.x == 0 && at.y == 0) {
        // It has arrived. If its cell hands it on at once, it goes on from where it was without a stop.
        const Vec3 last = object->Position();
        object->SetLocalPosition(at);
        if (auto cell = Cell(); cell && cell->slotGravity && cell->slotGravity->IsEnabled())
            cell->slotGravity->GravityReaction();
        if (IsAtRest()) return;
        // The reaction has moved it on. Its place from before the snap is restored in world
        // coordinates and then read again, now relative to its new parent.
        object->SetPosition(last);
        at = object->LocalPosition();
    }
    Vec3 direction = -glm::sign(Vec3(at.x, at.y, 0));
    // Keeps the speed the same on a slant: a step of 10 becomes about 7.1 on both axes, which is
    // 10 in length.
    if (direction.x != 0 && direction.y != 0) direction *= std::sqrt(0.5f);
    object->SetLocalPosition(at + direction * step);
}

void Chip::Land() {
    EndMove();
    velocity = 0;
    SetBoundEffect();
}

void Chip::EndMove() {
    falling.End();
    SetMasking(object, engine::Masking::None);
    object->SetLocalScale(baseScale);
}

// Pushed out of its place, it swings back to it.
void Chip::Spring(float dt) {
    if (!isSpringing) {
        // Without a cell there is no place to swing back to. The impulse is dropped, or RunDrop
        // would end up here again in the next frames.
        if (!parentSlot) {
            impulse = Vec3(0);
            return;
        }
        if (!falling) falling = Busy(&BusyCounters::gravity);
        StopBounceEffect();
        isSpringing = true;
    }
    Vec3 at = object->LocalPosition();
    // A damped swing. From the middle with impulse 100 and frames of 0.02 seconds: the offset
    // becomes 2, then 1.96; the impulse becomes 98, then 96.04, and is damped by 0.88 to about
    // 84.5.
    at += impulse * dt;
    at -= at * dt;
    impulse -= impulse * dt;
    impulse -= at;
    impulse *= 1 - 6 * dt;
    // Both have to be small, since a piece that rushes through the middle is near it but not done.
    // Zeroing them makes IsAtRest true and keeps RunDrop from springing again.
    if (glm::length(at) < 2 * dt && glm::length(impulse) < 2) {
        impulse = at = Vec3(0);
        isSpringing = false;
        EndMove();
    }
    object->SetLocalPosition(at);
}

void Chip::SetBoundEffect() {
    if (animator && !isBouncePlaying && object->IsActive()) {
        animator->SetTrigger("setBounce");
        isBouncePlaying = true;
        game::DelayDo(this, engine::Seconds{GameMain::BounceTweenTime}, [this] { isBouncePlaying = false; });
    }
    SoundSFX::PlayCap(SFXIndex::BlockDrop);
}

void Chip::StopBounceEffect() { isBouncePlaying = false; }

// ---- matching

void Chip::SetIsMatching(bool on) {
    // Acts on a change alone, so repeated calls with the same value leave the counter as it is.
    if (on != IsMatching()) matching = on ? Busy(&BusyCounters::matching) : Busy();
}

bool Chip::IsMatchable() const {
    const auto game = GameMain::main();
    if (id < 0 || destroying || isCombineBomb || !canMove || !game) return false;
    // With nothing falling anywhere, the checks of this piece and its neighbours can be skipped.
    if (game->busy->gravity == 0) return true;
    if (falling || !IsAtRest() || velocity != 0) return false;
    // Not while something may still fall past it.
    const auto cell = Cell();
    for (Side side : Utils::straightSides)
        if (auto near = (*cell)[side]; near && near->gravity && !near->GetShadow() && !near->GetChip())
            return false;
    return true;
}

int Chip::GetPotential() const {
    constexpr int potential[] = {1, 7, 12, 5};
    // The worth doesn't rise with powerId: 2 gives 12, but 3 gives 5. Outside 0 to 3 it is 0.
    return powerId >= 0 && powerId < 4 ? potential[powerId] : 0;
}

void Chip::SetMutekiTime(float sec) {
    mutekiDurationTime = 0;
    isMuteki = true;
    mutekiSetTime = sec;
}

// ---- its end

void Chip::DestroyChip(int fromCrushId, Side crushDir, bool ignoreBlockCrush) {
    const auto cell = Cell();
    if (!destroyable || destroying || !cell) return;
    StopBounceEffect();
    // A block on the cell takes the hit in place of the piece, which stays. Callers that have hit
    // the block themselves pass ignoreBlockCrush.
    if (!ignoreBlockCrush && cell->block && !cell->block->destroying) {
        cell->block->BlockCrush(fromCrushId, -1);
        return;
    }
    Crushed(fromCrushId, crushDir);
}

void Chip::Crushed(int, Side) {
    destroying = true;
    CommonCrush();
    Run(DestroyChipFunction());
    SoundSFX::PlayCap(SFXIndex::BlockRemove);
}

void Chip::CommonCrush(bool enableCollect) {
    const auto game = GameMain::main();
    if (!enableCollect || id < 0 || !game || !game->goals->IdNeedCollected(id)) return;
    game->goals->DecreaseCollectCandy(object->Position(), id, collectDelayTime);
    isCollected = true;
}

void Chip::HideChip(bool enableCollect) {
    if (destroying) return;
    destroying = true;
    CommonCrush(enableCollect);
    GiveBack();
}

void Chip::CombineBomb(int toX, int toY) {
    // Stops RunDrop for this piece, so falling doesn't work against the tween that carries it to
    // the special piece.
    isCombineBomb = true;
    if (auto board = BoardManager::main())
        engine::Move(this, board->GetSlotPosition(toX, toY), combineBombDuration);
    Run(JoinBomb());
}

engine::Routine Chip::JoinBomb() {
    // The cell is free at once, and the board waits for the piece.
    SetIsMatching(true);
    ParentRemove();
    // A little shorter than combineBombDuration: the piece vanishes just before it arrives, and
    // GivenBack kills the rest of the tween.
    co_await engine::Seconds{0.175};
    HideChip();
}

// ---- the player

void Chip::Swap(Side side) {
    const auto cell = Cell();
    const auto near = cell ? (*cell)[side] : Ref<Slot>();
    if (auto swaps = AnimationAssistant::main(); swaps && near)
        swaps->SwapTwoItem(this, near->GetChip(), side);
}

void Chip::OnClick() {
    const auto game = GameMain::main();
    const auto popups = Popup::PopupSystem::Instance();
    if (!animator || isPlayingClickAnimation || !game || (popups && popups->IsShowingPopup())) return;
    animator->SetTrigger("setClick");
    isPlayingClickAnimation = true;
    // The board is the same as before: nothing to be searched anew.
    game->EventCounter();
    game->shuffleOrder++;
    game::DelayDo(this, engine::Seconds{0.5}, [this] { isPlayingClickAnimation = false; });
    SoundSFX::Play(SFXIndex::ClickBlock);
}

void Chip::LookAtMe(int eventCount) { Run(ShowHint(eventCount)); }

engine::Routine Chip::ShowHint(int eventCount) {
    const Vec3 scale = object->LocalScale();
    engine::Sequence look;
    look.Append(engine::Scale(this, 1.3f, 0.3f))
        .Append(engine::RotateZ(this, -15, 0.1f))
        .Append(engine::RotateZ(this, 15, 0.2f).SetLoops(8, engine::Loop::BackAndForth))
        .Append(engine::RotateZ(this, 0, 0.1f))
        .Append(engine::Scale(this, scale, 0.3f));
    const auto isSameBoard = [eventCount] {
        const auto game = GameMain::main();
        return game && game->eventCount == eventCount;
    };
    while (look.IsRunning() && isSameBoard()) co_await engine::Seconds{0.1};
    // The same board means that the sequence ran to its end and has restored scale and turn
    // itself. Otherwise it was broken off, at most about 0.1 seconds after the event, and both are
    // reset by hand.
    if (isSameBoard()) co_return;
    look.Kill();
    object->SetLocalScale(scale);
    object->SetLocalRotation(engine::Unturned);
}

void Chip::ShowCreateEffect() {
    object->SetLocalScale(baseScale);
    Utils::DisableAllSpriteRenderer(object);
}

} // namespace classic
