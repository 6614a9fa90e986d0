/*
 * Takes a chip or another moving object from the board to what it counts for: a goal, a monster or
 * the moves counter. Init detaches the chip from its slot and locks the cells; Work then grows and
 * pushes it, flies it and settles the result. The goal's onTheWay count and the monster's two
 * calls are opened in Init and closed at the end of Work, so an action that starts has to run to
 * its end.
 */
#include "match3/mechanics/collect_goal_action.h"

#include "core/basics/enumerators_list.h"
#include "core/basics/zv_math.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Routine;
using engine::Vec3;

bool CollectGoalAction::CollectGoalParams::IsFromRocket() const {
    return destroyParams && destroyParams->IsHitByRocket();
}

TransformView* CollectGoalAction::CollectGoalParams::TransformToMove() const {
    // An explicit object goes before the chip's own view, so a chip can be collected while
    // something else flies for it.
    if (moveTransform) return moveTransform.Get();
    return chip ? chip->View() : nullptr;
}

void CollectGoalAction::Init(const CollectGoalParams& params) {
    collectParams = params;
    if (params.goal) params.goal->onTheWay++;
    if (params.monsterToFeed) params.monsterToFeed->OnStartCollectAnimation();
    if (params.chip) {
        params.chip->RemoveFromSlot();
        // Whoever removes it now leaves the view to the flight.
        chipLock.isRemoveFromGameDestroySuspended = true;
        params.chip->AddLock(&chipLock);
    }
    std::vector<Slot*> slots = params.otherAffectedSlots;
    // May be null; StartPosition then looks for another place.
    slots.push_back(params.chipSlot);
    CollectAction::Init(*params.game, slots);
}

Routine CollectGoalAction::Work() {
    const CollectGoalParams& params = collectParams;
    const CollectGoalActionSettings& settings = game->Settings().collectGoalSettings;
    game->Play(params.IsCollectMoreMovesChip() ? SFXType::CollectMoreMovesStart : SFXType::CollectGoalStart,
               game->board.matchCounter.eventCount - 1);
    if (View()) View()->SetSortingLayer(settings.sortingLayer);
    const Chip* chip = params.chip;
    if (settings.useParticlesForChip && chip && chip->CanFormColorMatches() && !params.IsFromRocket() &&
        !params.skipScale)
        game->particles.CreateParticles(
            *chip, params.isExplosion ? PositionType::OnDestroyChipExplosion : PositionType::OnDestroyChip,
            chip->chipType, chip->itemColor);

    EnumeratorsList start;
    // Growth and push are stepped together once a frame, and the flight waits until the list is
    // done. The delay holds back the growth but not the push.
    start.Add(Grow(GetGrowth())).Add(PushAway());
    while (start.Update()) co_await NextFrame{};
    if (View()) View()->SetSortingLayer(settings.sortingLayerFly);
    co_await Fly(GetFlight());

    if (params.moveTransform) params.moveTransform->ForceRemoveFromGame();
    if (params.chip) {
        // The lock has to go first: while it is on, removing the chip would leave its view behind.
        params.chip->RemoveLock(&chipLock);
        params.chip->RemoveFromGame();
    }
    globalLock->UnlockAll();
    game->OnCollectedMoreMoves(params.collectMoreMovesCount);
    // Taken off the way before the pickup is reported, so that it is not counted as flying and
    // collected at once.
    if (params.goal) params.goal->onTheWay--;
    game->OnPickupGoal({params.goal, params.destroyParams});
    if (params.monsterToFeed) params.monsterToFeed->OnCollected(*game);
}

CollectAction::Growth CollectGoalAction::GetGrowth() const {
    const CollectGoalActionSettings& settings = game->Settings().collectGoalSettings;
    const auto flat = [](float scale) { return Vec3(scale, scale, 1); };
    const bool isSmall = collectParams.smallScale;
    // A small piece starts at smallScale, and ends small only if useSmallEndScale is set too;
    // otherwise it grows to the usual scaleUpScale.
    return {.from = isSmall  ? flat(settings.smallScale)
                    : View() ? View()->LocalScale()
                             : Vec3(1),
            .to = flat(isSmall && settings.useSmallEndScale ? settings.smallEndScale : settings.scaleUpScale),
            .delay = collectParams.delay,
            .isInstant = collectParams.skipScale};
}

Routine CollectGoalAction::PushAway() {
    const CollectGoalActionSettings& settings = game->Settings().collectGoalSettings;
    const Vec3 start = StartPosition();
    const Vec3 direction = Direction(start - game->LocalPositionOfCenter(collectParams.explosionCentre));
    // An explosion outranks the magic hat, and anything else uses the swap distance. With distance
    // 0.5 and a curve value of 0.4 the piece is 0.2 away from its start.
    const float distance = collectParams.isExplosion  ? settings.distanceWithBomb
                           : collectParams.isMagicHat ? settings.distanceWithMagicHat
                                                      : settings.distanceWithSwap;
    co_await Wait(settings.bombDuration, [&](float share) {
        const float progress = settings.bombCurve.Eval(share);
        if (auto* view = View()) view->SetLocalPosition(start + direction * distance * progress);
    });
}

CollectAction::Flight CollectGoalAction::GetFlight() const {
    const CollectGoalActionSettings& settings = game->Settings().collectGoalSettings;
    BoardScreen& screen = game->Screen();
    const auto* monster = collectParams.monsterToFeed;
    std::optional<Vec3> target;
    // The first target found wins: the goal's icon, the monster, the moves counter, then the goal
    // panel. A goal without a place on screen falls through to the next.
    if (collectParams.goal) target = ToViewSpace(screen.GoalPosition(collectParams.goal));
    // This position is used as it is, while those from the screen are in world space and have to
    // be converted.
    if (!target && monster) target = monster->LocalPositionOfCenter(*game);
    if (!target && collectParams.IsCollectMoreMovesChip()) target = ToViewSpace(screen.MovesPosition());
    if (!target) target = ToViewSpace(screen.GoalPosition(nullptr));

    const Vec3 from = StartPosition();
    // The speed needs a target to measure to; otherwise the fixed duration is used. A distance of
    // 12 at speed 8 takes 1.5 seconds.
    const bool hasSpeed = settings.travelSpeed > 0 && target;
    return {.from = from,
            .to = target,
            .duration =
                hasSpeed ? glm::distance(from, *target) / settings.travelSpeed : settings.travelDuration,
            .isArched = true};
}

// Asked once before the push and again before the flight. With a view the second answer includes
// the push; without one both give the same place.
Vec3 CollectGoalAction::StartPosition() const {
    if (View()) return View()->LocalPosition();
    const Slot* from = collectParams.chipSlot;
    // Init has already taken the chip out of its slot, so the last one it was connected to is
    // used.
    if (!from && collectParams.chip) from = collectParams.chip->lastConnectedSlot;
    if (from) return from->LocalPositionOfCenter();
    if (collectParams.isExplosion) return game->LocalPositionOfCenter(collectParams.explosionCentre);
    return Vec3(0); // the board's centre
}

} // namespace ZVMatch3
