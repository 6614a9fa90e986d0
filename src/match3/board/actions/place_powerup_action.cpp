/*
 * Picks a cell for a power-up, if none was given, and swaps the cell's piece for it. Init makes
 * the choice and locks the cell at once; Work then waits out the delay, lets Place do the exchange
 * and calls onComplete. Place either runs GrowIn to the end or hands the creation over to a
 * CreatePowerupAction. The lock spans the delay and the exchange and is lifted before onComplete.
 */
#include "match3/board/actions/place_powerup_action.h"

#include <algorithm>

#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/create_powerup_action.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Routine;

// ---- where

namespace {

using Filter = bool (*)(const Slot&);

// False for a cell without a chip, so an empty cell is found only through IsFree.
bool IsPlain(const Slot& slot) {
    const Chip* chip = slot.GetSlotComponent<Chip>();
    return chip && chip->chipType == ChipType::Chip && !chip->hasGrowingElement;
}

// Bunnies and the like never give way: nobody would bring new ones, and the goal asks for them.
bool IsFree(const Slot& slot) {
    const Chip* chip = slot.GetSlotComponent<Chip>();
    // A chip must be plain or a power-up; a cell without one must be able to take a falling chip.
    return !slot.IsPowerupReplacementSuspended() &&
           (chip ? IsPlain(slot) || chip->IsPowerup() : slot.CanAcceptFallingChip());
}

bool IsTappable(const Slot& slot) { return !slot.IsTapToActivateSuspended() && IsFree(slot); }

// A disco ball needs a partner beside it.
bool IsSwappable(const Slot& slot) {
    if (slot.IsSlotSwapSuspended() || !IsFree(slot)) return false;
    const auto& neighbours = slot.NeigbourSlots();
    return std::ranges::any_of(neighbours, [](const Slot* neighbour) {
        const Chip* chip = neighbour->GetSlotComponent<Chip>();
        // A neighbour that may not be swapped is no partner, whatever it holds.
        return !neighbour->IsSlotSwapSuspended() && chip &&
               (chip->CanFormColorMatches() || chip->IsPowerup());
    });
}

std::vector<Slot*> SlotsWhere(const Match3Board& board, Filter fits, Filter fitsToo) {
    std::vector<Slot*> slots;
    std::ranges::copy_if(board.slots, std::back_inserter(slots),
                         [&](const Slot* slot) { return slot && fits(*slot) && fitsToo(*slot); });
    return slots;
}

} // namespace

Slot* PlacePowerupAction::GetSlotThatCanBeReplacedWithPowerup(Match3Game& game, ChipType powerup) {
    const Filter suits = powerup == ChipType::DiscoBall ? IsSwappable : IsTappable;
    std::vector<Slot*> slots;
    // Four tries, each made only while nothing was found: suitable and plain, suitable and free,
    // free and plain, free alone. So for a disco ball a swappable cell with a bomb in it is taken
    // before a plain chip that cannot be swapped.
    for (Filter fits : {suits, IsFree})
        for (Filter fitsToo : {IsPlain, IsFree}) // a plain piece first
            if (slots.empty()) slots = SlotsWhere(game.board, fits, fitsToo);
    if (slots.empty()) return nullptr;
    return engine::OneOf(slots, game.board.randomProvider);
}

// ---- how

void PlacePowerupAction::Init(const Parameters& placement) {
    parameters = placement;
    slot = placement.slotWhereToPlacePowerup;
    if (!slot) slot = GetSlotThatCanBeReplacedWithPowerup(*placement.game, placement.powerup);
    // Taken before the delay starts. The replacement flag makes IsFree false, so another placement
    // begun meanwhile does not choose this cell.
    slotLock = lockContainer.NewLock({.isSlotGravitySuspended = true,
                                      .isSlotMatchingSuspended = true,
                                      .isDestroySuspended = true,
                                      .isAvailableForDiscoBombSuspended = true,
                                      .isAvailableForSeekingMissileSuspended = true,
                                      .isPowerupReplacementSuspended = true});
    slotLock->LockSlot(slot);
}

Routine PlacePowerupAction::Work() {
    co_await Wait(parameters.initialDelay);
    if (slot) co_await Place();
    engine::Call(parameters.onComplete);
}

Routine PlacePowerupAction::Place() {
    if (Chip* chip = slot->GetSlotComponent<Chip>()) chip->RemoveFromGame();
    if (parameters.internalAnimation) {
        co_await GrowIn();
    } else {
        // This runs as an action of its own. Only one frame is waited for, so onComplete does not
        // mark the end of its animation, whereas GrowIn is awaited in full.
        parameters.game->board.actionManager.Start<CreatePowerupAction>(
            CreatePowerupAction::CreateParams{.game = parameters.game,
                                              .positionWherePowerupWillBeCreated = slot->position,
                                              .powerupToCreate = parameters.powerup,
                                              .addCoins = parameters.addCoins});
        co_await NextFrame{};
    }
    slotLock->UnlockAll();
}

Routine PlacePowerupAction::GrowIn() {
    Match3Game& game = *parameters.game;
    const PlacePowerupActionSettings& settings = game.Settings().placePowerupActionSettings;
    const float particlesAt = settings.normalizedTimeForParticles;
    const auto showParticles = [&game, at = slot] {
        game.particles.CreateParticles(*at, PositionType::BombCreate);
    };
    Chip* chip = game.CreatePowerupInSlot(*slot, parameters.powerup);
    chip->carriesCoins = parameters.addCoins;
    showParticles();

    float before = 0;
    co_await During(settings.durationForPowerup, [&](float share) {
        const float grown = settings.powerupCurve.Eval(share);
        if (auto* view = chip->View()) {
            // Unclamped, so the curve may overshoot: from a start scale of 0, a curve value of 1.1
            // gives 1.1.
            const float scale = engine::LerpUnclamped(settings.startScale, 1.0f, grown);
            view->SetLocalScale({scale, scale, 1});
            view->SetAlpha(engine::Lerp(settings.startAlpha, 1.0f, grown));
        }
        // True in the one step that passes the mark. With the mark at 0.5, a step from 0.48 to
        // 0.52 fires and the next, starting at 0.52, does not.
        if (before <= particlesAt && particlesAt < share) showParticles();
        before = share;
    });
    // A share that ends at 1 never exceeds such a mark, so the burst is made here instead.
    if (particlesAt >= 1) showParticles();
}

} // namespace ZVMatch3
