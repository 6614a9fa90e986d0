/*
 * Decides which cells a hammer may be aimed at, then plays the swing and its effect. Init locks
 * the target cell, Work follows the animation frame by frame, and at the moment of the blow it
 * lifts the lock and calls ActivatePowerup. There a power hammer starts a cross rocket from the
 * cell, while a plain hammer destroys the contents of that cell. The aiming test and the plain
 * blow both use BringsCarpet, so they agree on when carpet counts.
 */
#include "match3/board/actions/hammer_hit_action.h"

#include <algorithm>

#include "engine/raised.h"
#include "match3/board/game/match3_game.h"
#include "match3/mechanics/rocket_actions.h"
#include "services/reports/service_reports.h"

namespace ZVMatch3 {

using engine::NextFrame;

// ---- where

namespace {

// Kinds not listed give true, so a new component that a hammer must not break needs its own case
// here. A rock passes at level 1 or below and fails at level 2.
bool CanBreak(const SlotComponent* component) {
    switch (component->kind) {
    case ComponentKind::Chip: return static_cast<const Chip*>(component)->CanBeDestroyed();
    case ComponentKind::RockBlocker: return component->blockerLevel <= 1;
    case ComponentKind::SlotBurriedElement: return !component->slot->IsBlockingBurriedElement();
    case ComponentKind::LightSlotComponent:
    case ComponentKind::WallBlocker:
    case ComponentKind::ConveyorBeltPlate:
    case ComponentKind::EmptyConveyorSpace:
    case ComponentKind::MonsterElementSlotComponent:
    case ComponentKind::MovingElement: return false;
    default: return true;
    }
}

bool BringsCarpet(const Slot& slot) {
    return slot.game.board.carpet.IsCarpetPossible() && !slot.IsBlockingCarpetSpread();
}

} // namespace

bool HammerHitAction::CanHit(const Slot& slot, PowerupType type) {
    if (type == PowerupType::PowerHammer) return true; // there is always something in its row or column
    // A cell with nothing breakable in it still counts if carpet could be added there.
    return slot.IsDestroyable() &&
           (std::ranges::any_of(slot.Components(), CanBreak) ||
            (BringsCarpet(slot) && slot.game.board.carpet.IsPossibleToAddCarpet(slot.position)));
}

// ---- how

// What was aimed at waits for the blow.
void HammerHitAction::Init(const InitArguments& arguments) {
    initArguments = arguments;
    // Without the lock the piece could fall away or be matched during the swing, and the blow
    // would meet something else.
    Lock* lock = lockContainer.NewLock({.isSlotGravitySuspended = true,
                                        .isChipGravitySuspended = true,
                                        .isChipGeneratorSuspended = true,
                                        .isSlotMatchingSuspended = true,
                                        .isAvailableForDiscoBombSuspended = true,
                                        .isAttachGrowingElementSuspended = true});
    lock->LockSlot(arguments.completeArguments.targetSlot);
}

engine::Routine HammerHitAction::Work() {
    Match3Game& game = *initArguments.game;
    const PlacementCompleteArguments& placement = initArguments.completeArguments;
    game.Play(SFXType::HammerStart);
    const auto view = game.CreateHammerAnimationBehaviour();
    if (view) {
        view->Init(placement.initArguments.powerup->Type());
        view->SetLocalPosition(placement.targetSlot->LocalPositionOfCenter());
    }
    {
        const engine::Counted untilTheBlow(game.board.powerupAnimationsInProgress);
        // The second condition ends the wait if the animation finishes before the hit time is
        // reached. Without a view the loop is skipped and the blow lands in the same update.
        while (view && view->AnimationTime() < view->TimeWhenHammerHit() &&
               view->AnimationNormalizedTime() < 1)
            co_await NextFrame{};
        // The lock goes first, so the destruction does not run into this action's own hold on the
        // cell.
        lockContainer.UnlockAll();
        ActivatePowerup();
    }
    while (view && view->AnimationNormalizedTime() < 1) co_await NextFrame{};
    if (view) view->RemoveFromGame();
}

void HammerHitAction::ActivatePowerup() {
    Match3Game& game = *initArguments.game;
    const PlacementCompleteArguments& placement = initArguments.completeArguments;
    Slot& target = *placement.targetSlot;
    const PowerupType type = placement.initArguments.powerup->Type();
    game::ServiceReports::Get().Event("click_use_hammer", {{"status", "true"}});

    if (type == PowerupType::PowerHammer) {
        game.board.actionManager.Start<FlyCrossRocketAction>(FlyCrossRocketAction::FlyParams{
            .game = &game, .originPosition = target.position, .prelockAll = true});
        game.particles.CreateParticles(target, PositionType::OnHammerPowerHit);
        game.Play(SFXType::PowerHammerHit);
        game.Play(SFXType::powerhammernew);
    } else if (type == PowerupType::Hammer) {
        const auto destroyParams = std::make_shared<SlotDestroyParams>();
        destroyParams->isNeigbourDestroySuspended = true;
        // Worked out before OnDestroySlot, so the answer describes the cell as it stood before the
        // blow.
        destroyParams->isHavingCarpet = BringsCarpet(target);
        target.OnDestroySlot(destroyParams);
        game.particles.CreateParticles(target, PositionType::OnHammerHit);
        game.Play(SFXType::HammerHit);
        game.Play(SFXType::hammernew);
    }
}

} // namespace ZVMatch3
