/*
 * Moves a collected thing in two steps that derived actions put in order: Grow scales it up, Fly
 * carries it to a target. Meanwhile a shared lock holds back gravity and chip generators in the
 * cells it came from.
 */
#include "match3/mechanics/collect_action.h"

#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {

using engine::Routine;
using engine::Vec3;

void CollectAction::Init(Match3Game& on, const std::vector<Slot*>& slots) {
    game = &on;
    globalLock = lockContainer.NewLock({.isSlotGravitySuspended = true, .isChipGeneratorSuspended = true});
    globalLock->LockSlots(slots);
}

void CollectAction::OnUpdate(float stepTime) {
    RoutineAction::OnUpdate(stepTime);
    lockedTime += stepTime;
    // The cells are released on time even if the flight is still going on. With a limit of 0.25
    // and steps of 0.1, that is the third step.
    if (lockedTime > game->Settings().collectGoalSettings.timeToLockSlot) globalLock->UnlockAll();
}

// The argument is taken by value because the routine can outlive the caller's temporary. An
// instant growth skips the scaling but still waits for the delay.
Routine CollectAction::Grow(Growth growth) {
    const CollectGoalActionSettings& settings = game->Settings().collectGoalSettings;
    if (auto* view = View()) {
        view->SetAlpha(1);
        view->SetLocalScale(growth.from);
    }
    co_await Wait(growth.delay);
    if (growth.isInstant) {
        if (auto* view = View()) view->SetLocalScale(growth.to);
        co_return;
    }
    co_await Wait(settings.scaleUpDuration, [&](float share) {
        // The curve may overshoot: from 1 to 1.5, a value of 1.2 gives scale 1.6.
        const float grown = settings.scaleUpCurve.Eval(share);
        if (auto* view = View()) view->SetLocalScale(engine::LerpUnclamped(growth.from, growth.to, grown));
    });
}

Routine CollectAction::Fly(Flight flight) {
    const CollectGoalActionSettings& settings = game->Settings().collectGoalSettings;
    const Vec3 to(engine::Vec2(flight.to.value_or(flight.from)), 0);
    // The scale curve multiplies the scale reached by the growth, so the size does not jump at
    // take-off.
    const Vec3 startScale = View() ? View()->LocalScale() : Vec3(1);
    co_await Wait(flight.duration, [&](float share) {
        auto* view = View();
        if (!view) return;
        Vec3 position = engine::LerpUnclamped(flight.from, to, settings.travelCurve.Eval(share));
        if (flight.isArched && settings.orthoDistance != 0)
            position.y += settings.orthoCurve.Eval(share) * settings.orthoDistance;
        view->SetLocalPosition(position);
        if (flight.isArched && settings.useScaleCurve)
            view->SetLocalScale(startScale * settings.scaleCurve.Eval(share));
    });
}

std::optional<Vec3> CollectAction::ToViewSpace(std::optional<Vec3> world) const {
    if (!world) return {};
    return View() ? View()->WorldToLocalPosition(*world) : game->WorldToBoardPosition(*world);
}

} // namespace ZVMatch3
