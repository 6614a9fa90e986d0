/*
 * Destroys in a single step the cells a disco ball has picked, after showing for a while what is
 * coming. The caller fills DiscoParams, Init locks those cells and takes the ball out of its own,
 * and Work spreads the show over several frames before DestroySlots deals the hits. A swapped ball
 * shakes its pieces in turn and may replace them with power-ups; one set off otherwise runs a
 * preview instead. The list of cells is not worked out again in between, so the locks from Init
 * have to last through the show.
 */
#include "match3/mechanics/disco_ball_actions.h"

#include <algorithm>
#include <cmath>

#include "core/basics/enumerators_list.h"
#include "core/basics/zv_math.h"
#include "match3/board/actions/destroy_actions.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/collect_points_action.h"
#include "match3/mechanics/light_slot_component.h"
#include "match3/mechanics/shock_wave.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Routine;

// Sets five fields and leaves the others alone, so the ball, the swapped power-up and bombType are
// up to the caller. The list is taken now and is not refreshed if the board changes later.
void DiscoParams::InitWithItemColor(Slot* origin, Match3Game& on, ItemColor color, bool replace) {
    game = &on;
    originSlot = origin;
    itemColor = color;
    replaceWithBombs = replace;
    affectedSlotsList = on.SlotsInDiscoBallDestroy(color, replace);
}

// Makes a new object on each call, so DestroySlots can set the carpet on its own without changing
// the hits dealt by ReplaceWithBomb.
SharedDestroyParams HitByDiscoBall() {
    auto destroyParams = std::make_shared<SlotDestroyParams>();
    destroyParams->isHitByBomb = destroyParams->isBombAllowingNeighbourDestroy = true;
    destroyParams->bombType = ChipType::DiscoBall;
    return destroyParams;
}

ChipType PowerupByDiscoBall(ChipType powerup, const Match3Game& game) {
    if (!TraitsOf(powerup).isRocket) return powerup;
    // A draw of 49 gives a vertical rocket, one of 50 a horizontal one. Other kinds return above
    // without using up a random number.
    return game.RandomRange(0, 100) < 50 ? ChipType::VerticalRocket : ChipType::HorizontalRocket;
}

// ---- both

void DiscoBallAction::Init(const DiscoParams& params, Lock* slotLock) {
    // The derived Init makes slotLock first, as its flags decide what the cells may still do.
    // Cells are locked before their pieces leave, so none is both empty and unlocked. The ball
    // only leaves its cell, since Work still needs it at the end; the other power-up goes for
    // good, after its cell has been read from it.
    discoParams = params;
    params.game->AddLockToAllSlots(lockContainer.NewLock({.isChipGeneratorSuspended = true}));
    slotLock->LockSlot(params.originSlot);
    slotLock->LockSlots(params.affectedSlotsList);
    if (params.originBomb) params.originBomb->RemoveFromSlot();
    if (!params.otherBomb) return;
    slotLock->LockSlot(params.otherBomb->lastConnectedSlot);
    params.otherBomb->RemoveFromGame();
}

SharedDestroyParams DiscoBallAction::DestroySlots(bool isHavingCarpet) {
    const DiscoBallDestroyActionSettings& settings =
        discoParams.game->Settings().discoBallDestroyActionSettings;
    auto destroyParams = HitByDiscoBall();
    destroyParams->isHavingCarpet = isHavingCarpet;
    // A copy, so that the ball's own cell can be added without changing the stored list. It comes
    // last and is hit last.
    std::vector<Slot*> slots = discoParams.affectedSlotsList;
    slots.push_back(discoParams.originSlot);
    for (Slot* slot : slots) {
        if (!slot) continue;
        slot->OnDestroySlot(destroyParams);
        AffectOuterCircleWithExplosion(*discoParams.game, slot->position, 1, settings.shockWaveOffset);
        if (discoParams.replaceWithBombs) continue; // what stood there fires
        for (Slot* neighbour : slot->NeigbourSlots()) neighbour->OnDestroyNeighbourSlot(*slot, destroyParams);
    }
    return destroyParams;
}

// ---- after a swap

void DiscoBallDestroyAction::Init(const DiscoParams& params) {
    // The pieces are given the address of this lock, so it must exist before the loop and stay in
    // place until Work resets it. Cells without a piece are passed over.
    slotComponentLock.emplace().isDestroySuspended = true;
    for (const Slot* slot : params.affectedSlotsList)
        if (Chip* chip = slot->GetSlotComponent<Chip>()) chip->AddLock(&*slotComponentLock);
    DiscoBallAction::Init(params, lockContainer.NewLock({.isSlotGravitySuspended = true,
                                                         .isSlotMatchingSuspended = true,
                                                         .isAvailableForDiscoBombSuspended = true}));
}

Routine DiscoBallDestroyAction::Work() {
    Match3Game& game = *discoParams.game;
    const DiscoBallDestroyActionSettings& settings = game.Settings().discoBallDestroyActionSettings;
    const std::vector<Slot*>& slots = discoParams.affectedSlotsList;

    const float duration = ShakeDuration();
    bool isHavingCarpet = discoParams.isHavingCarpet;
    EnumeratorsList shakes;
    // The ball left its cell in Init and is not in the list, so it gets its own shake over the
    // whole time.
    shakes.Add(ShakeChip(discoParams.originBomb, duration));
    for (size_t i = 0; i < slots.size(); i++) {
        // Cells start one after another but stop together. With 0.1 s between cells and 1.9 s in
        // all, the cell at index 3 waits 0.3 s and then shakes for 1.6 s.
        const float delay = discoParams.isInstant ? 0 : settings.delayBetweenAffectedSlots * float(i);
        shakes.Add(ShakeSlot(slots[i], delay, duration - delay));
        // Asked before anything is destroyed. One cell the carpet can spread from is enough for
        // all hits to carry it.
        isHavingCarpet |= slots[i]->CanCarpetSpreadFromHere();
    }
    while (shakes.Update()) co_await NextFrame{};

    // Must come before DestroySlots, or the pieces would still be held against destruction.
    slotComponentLock.reset();
    if (settings.useCameraShake && !discoParams.replaceWithBombs) game.ShakeCamera(settings.cameraShake);
    DestroySlots(isHavingCarpet);
    game.Play(SFXType::DiscoBallExplode);
    if (Chip* ball = discoParams.originBomb)
        game.board.actionManager.Start<DestroyChipActionGrow>(*ball, *discoParams.originSlot);
    if (discoParams.HasBolts()) RemoveFromGame(*discoParams.bolts);
    ReleaseLocks();
}

// For example, 0.5 s at first, 10 cells at 0.1 s and 0.4 s for a cell make 1.9 s, unless the
// minimum is longer. An instant ball whose bolts ran for 0.6 s keeps half of that less the 0.6 s,
// so 0.35 s, and never below zero. An instant one without bolts gets 0.
float DiscoBallDestroyAction::ShakeDuration() const {
    const DiscoBallDestroyActionSettings& settings =
        discoParams.game->Settings().discoBallDestroyActionSettings;
    const size_t count = discoParams.affectedSlotsList.size();
    float whole = settings.initialShakeTime;
    if (count > 0) whole += settings.delayBetweenAffectedSlots * float(count) + settings.shakeTimeForSlot;
    whole = std::max(whole, settings.minTotalDuration);
    if (!discoParams.isInstant) return whole;
    return discoParams.HasBolts() ? std::max(whole * 0.5f - discoParams.affectorDuration, 0.0f) : 0;
}

Routine DiscoBallDestroyAction::ShakeSlot(Slot* slot, float delay, float duration) {
    co_await Wait(delay);
    // Looked up after the wait, because the cell may have changed by then. An empty cell gets
    // neither light nor shake.
    Chip* chip = slot->GetSlotComponent<Chip>();
    if (!chip) co_return;
    // Goes on with the new power-up, as the old piece has left the game. Replacing here, after the
    // delay, makes the power-ups appear in turn.
    if (discoParams.replaceWithBombs) chip = ReplaceWithBomb(*chip, *slot);
    if (auto* light = slot->Light()) {
        const float intensity =
            discoParams.game->Settings().discoBallDestroyActionSettings.touchSlotLightIntensity;
        const IntensityChange steady = IntensityChange().EaseCurve(ZVMath::Ease::Linear);
        light->AddIntensityChange(steady.IntensityRange(intensity, intensity).Duration(duration));
        const IntensityChange fade = IntensityChange().EaseCurve(ZVMath::Ease::EaseOutCubic);
        light->AddIntensityChange(fade.IntensityRange(intensity, 0).Duration(0.5f).Delay(delay));
    }
    co_await ShakeChip(chip, duration);
}

// It draws its amplitude and takes its time without a view too.
Routine DiscoBallDestroyAction::ShakeChip(Chip* chip, float duration) {
    if (!chip) co_return;
    const DiscoBallDestroyActionSettings& settings =
        discoParams.game->Settings().discoBallDestroyActionSettings;
    const float amplitude = settings.amplitudeRange.Random();
    engine::Vec3 direction = Direction(chip->lastConnectedSlot->LocalPositionOfCenter() -
                                       discoParams.originSlot->LocalPositionOfCenter());
    // The ball itself has no direction away from its own cell, so it shakes up and down.
    if (direction == engine::Vec3(0)) direction = {0, 1, 0};
    // Time is added before the test is made again, so a duration of 0 still shows one frame of
    // shaking. The view is fetched anew each frame, since it may go while the routine waits.
    for (float time = 0; time <= duration; co_await NextFrame{}) {
        time += deltaTime;
        if (auto* view = chip->View())
            view->SetLocalOffsetPosition(direction * amplitude * ZVMath::Tremble(settings.angleSpeed * time));
    }
    if (auto* view = chip->View()) view->SetLocalOffsetPosition(engine::Vec3(0));
}

Chip* DiscoBallDestroyAction::ReplaceWithBomb(Chip& chip, Slot& slot) {
    Match3Game& game = *discoParams.game;
    const ChipType type = PowerupByDiscoBall(discoParams.bombType, game);
    // Removed by way of the pickup goal, so that a piece turned into a power-up can still count
    // for one.
    chip.RemoveFromGameWithPickupGoal(HitByDiscoBall());
    Chip* bomb = game.CreatePowerupInSlot(slot, type);
    // Init locked only the pieces it found, so the newcomer has to be added by hand to be held
    // until Work resets the lock.
    bomb->AddLock(&*slotComponentLock);
    return bomb;
}

// ---- set off by something else

void DiscoBallDestroyInstantAction::Init(const DiscoParams& params) {
    Lock* slotLock = lockContainer.NewLock();
    slotLock->SuspendAll();
    DiscoBallAction::Init(params, slotLock);
}

Routine DiscoBallDestroyInstantAction::Work() {
    constexpr float duration = 1; // seconds
    Match3Game& game = *discoParams.game;
    const auto preview = game.Screen().NewDiscoPreview({.game = game,
                                                        .originSlot = discoParams.originSlot,
                                                        .affectedSlots = discoParams.affectedSlotsList,
                                                        .itemColor = discoParams.itemColor});
    // The first step counts at once and the preview is updated before the test. With steps of 0.25
    // s it gets four updates with three waits between them.
    for (float time = deltaTime;; time += deltaTime) {
        if (preview) preview->Update();
        if (time >= duration) break;
        co_await NextFrame{};
    }
    if (preview) preview->Clear();
    // Init suspended everything on these cells, so the lock has to go before they are hit. The
    // swapped ball can release later, as its cell lock leaves destruction free.
    ReleaseLocks();
    const auto destroyParams = DestroySlots(discoParams.isHavingCarpet);
    if (Chip* ball = discoParams.originBomb) {
        // The ball is out of its cell and not reached by DestroySlots, so its points are collected
        // here, with the same hit.
        CollectPointsAction::OnChipDestroy(*ball, destroyParams);
        game.board.actionManager.Start<DestroyChipActionGrow>(*ball, *discoParams.originSlot);
    }
    co_await NextFrame{};
}

} // namespace ZVMatch3
