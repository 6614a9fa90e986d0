/*
 * Carries a dug-out picture to its goal: it is pushed away and grows, then flies straight or with
 * a jump, is removed and counted, and leaves a particle trail to fade. The same code serves free
 * pieces and pictures held by a slot, told apart in CollectGoalParams. The route is worked out
 * after the scale-up, so the flight starts where the push ended. The goal's onTheWay count goes up
 * in Init and down on landing, and the two must stay paired.
 */
#include "match3/mechanics/collect_burried_element_action.h"

#include "core/basics/frame_time.h"
#include "core/basics/zv_math.h"
#include "engine/motion/particles.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Routine;
using engine::Vec3;
using game::Vector3Ex::CatmullRomLerp;

namespace {

engine::Quaternion Turn(float angle) { return engine::AngleAxis(angle, {0, 0, 1}); }

} // namespace

// Exactly one source has to be set: without a piece, the slot's element is used unchecked, here
// and in the two methods below.
BurriedElementView* CollectBurriedElementAction::CollectGoalParams::Picture() const {
    return burriedElement ? burriedElement->burriedElementBehaviour.Get()
                          : slotBurriedElement->GetComponentBehaviour<BurriedElementView>();
}

TransformView* CollectBurriedElementAction::CollectGoalParams::View() const {
    return burriedElement ? burriedElement->View() : slotBurriedElement->View();
}

void CollectBurriedElementAction::CollectGoalParams::RemoveFromGame() const {
    if (burriedElement)
        burriedElement->RemoveFromGame();
    else
        slotBurriedElement->RemoveFromGame();
}

void CollectBurriedElementAction::Start(CollectGoalParams params) {
    // The goal is looked up here, so one set by the caller is replaced. It may be null, and the
    // picture then still flies.
    params.goal = params.game->goals.GetActiveGoal({ChipType::BurriedElement, ItemColor::Unknown});
    params.game->board.actionManager.Start<CollectBurriedElementAction>(params);
}

void CollectBurriedElementAction::Init(const CollectGoalParams& params) {
    // The copy shares ownership of the piece, which has already left the board's list and must
    // last until the landing.
    collectParams = params;
    if (params.goal) params.goal->onTheWay++;
    globalLock = lockContainer.NewLock({.isSlotGravitySuspended = true, .isChipGeneratorSuspended = true});
    globalLock->LockSlot(params.slotToLock);
}

const CollectBurriedElementActionSettings& CollectBurriedElementAction::Settings() const {
    return collectParams.game->Settings().collectBurriedEelementSettings;
}

void CollectBurriedElementAction::OnUpdate(float stepTime) {
    RoutineAction::OnUpdate(stepTime);
    lockedTime += stepTime;
    // The cells are freed after this time or at the landing, whichever comes first.
    if (lockedTime > Settings().timeToLockSlot) globalLock->UnlockAll();
}

Routine CollectBurriedElementAction::Work() {
    Match3Game& game = *collectParams.game;
    game.Play(SFXType::CollectGoalStart);
    if (TransformView* view = collectParams.View()) {
        view->SetSortingLayer(Settings().sortingLayer);
        view->SetAlpha(1);
        const Vec3 position = view->LocalPosition();
        game.particles.CreateParticles(position, PositionType::BurriedElementBreak);
        travelParticles =
            game.particles.CreateParticles(position, PositionType::BurriedElementTravelParticle);
    }
    // A negative duration skips the scale-up, while 0 still gives it one step. If skipped,
    // scaleUpAngle stays 0 and the flight starts unturned.
    if (Settings().scaleUpDuration >= 0) co_await ScaleUp();
    if (TransformView* view = collectParams.View()) view->SetSortingLayer(Settings().sortingLayerFly);
    if (Settings().useJump)
        co_await TravelWithJump(RouteToGoal());
    else
        co_await Travel(RouteToGoal());

    collectParams.RemoveFromGame();
    // It stops being on the way before the pickup is reported, so the goal does not see it as both
    // flying and collected. The trail comes last, so that neither the count nor the cells wait for
    // it.
    if (collectParams.goal) collectParams.goal->onTheWay--;
    game.OnPickupGoal({collectParams.goal, collectParams.destroyParams});
    globalLock->UnlockAll();
    co_await EndTrail();
}

// The pose is set before the time is checked, so even 0 seconds show it once. With 0.05 seconds
// and frames of 0.02 it is set at 0.02, 0.04 and 0.06.
template <class Pose>
Routine CollectBurriedElementAction::WaitOneStepAtLeast(float seconds, Pose pose) {
    float time = 0;
    do {
        time += deltaTime;
        pose(Share(time, seconds));
        co_await NextFrame{};
    } while (time < seconds);
}

// It is pushed away from what uncovered it, grows and turns upright.
Routine CollectBurriedElementAction::ScaleUp() {
    const CollectBurriedElementActionSettings& settings = Settings();
    Vec3 start(0), startScale(1);
    if (TransformView* view = collectParams.View()) {
        start = view->LocalPosition();
        startScale = view->LocalScale();
        if (settings.useColor) {
            view->SetColor(settings.color);
            view->SetBrightness(settings.brightness);
        }
    }
    const engine::Quaternion startRotation =
        collectParams.Picture() ? collectParams.Picture()->LocalRotation() : engine::Unturned;
    const float size = AnimRandom::Range(settings.scaleUpScale, settings.scaleUpScalEndRange);
    // Kept in a member because Travel turns on from this angle.
    scaleUpAngle = AnimRandom::Range(settings.scaleUpAngle, settings.scaleUpAngleRangeEnd);
    // Points from the explosion's cell to the picture. If no cause was given, that cell is {0, 0}.
    const Vec3 push =
        Direction(start - collectParams.game->LocalPositionOfCenter(collectParams.explosionCentre));

    co_await WaitOneStepAtLeast(settings.scaleUpDuration, [&](float share) {
        const float progress = settings.scaleUpCurve.Eval(share);
        if (TransformView* view = collectParams.View()) {
            view->SetLocalScale(engine::LerpUnclamped(startScale, Vec3(size, size, 1), progress));
            // The angle is clamped while the scale may overshoot with the curve, so the turn stops
            // exactly at scaleUpAngle.
            view->SetLocalRotationOffset(Turn(scaleUpAngle * engine::Clamp01(progress)));
            view->SetLocalPosition(start + push * (settings.distance * settings.bombCurve.Eval(progress)));
        }
        if (BurriedElementView* picture = collectParams.Picture()) {
            const float turned = settings.rotationCurve.Eval(progress);
            // Blending two rotations by their components shortens the result, so it has to be
            // normalized. Halfway from a quarter turn to upright the length is about 0.92.
            picture->SetLocalRotation(
                glm::normalize(engine::LerpUnclamped(startRotation, engine::Unturned, turned)));
        }
    });
}

// ---- the flight

float CollectBurriedElementAction::TravelDuration(Vec3 start, Vec3 end) const {
    const CollectBurriedElementActionSettings& settings = Settings();
    if (settings.travelSpeed <= 0) return settings.travelDuration;
    // The upper limit wins if the two cross. A distance of 10 at speed 20 gives 0.5 seconds,
    // raised to 0.6 if minTime is 0.6.
    return std::min(std::max(glm::distance(start, end) / settings.travelSpeed, settings.minTime),
                    settings.maxTime);
}

CollectBurriedElementAction::Route CollectBurriedElementAction::RouteToGoal() const {
    const TransformView* view = collectParams.View();
    if (!view) return {};
    const Vec3 start = view->LocalPosition(), startScale = view->LocalScale();
    const BoardScreen& screen = collectParams.game->Screen();
    auto icon = screen.GoalPosition(collectParams.goal);
    if (!icon) icon = screen.GoalPosition(nullptr);
    // Without a target the picture stays where it is, but the flight still takes its time, at
    // least minTime if a speed is set.
    if (!icon) return {start, startScale, start};
    const Vec3 local = view->WorldToLocalPosition(*icon);
    return {start, startScale, {local.x, local.y, 0}};
}

void CollectBurriedElementAction::Show(Vec3 position, Vec3 scale, float angle) const {
    if (TransformView* view = collectParams.View()) {
        view->SetLocalPosition(position);
        view->SetLocalScale(scale);
        view->SetLocalRotationOffset(Turn(angle));
    }
    if (travelParticles) travelParticles->SetLocalPosition(position);
}

Routine CollectBurriedElementAction::Travel(Route route) {
    const CollectBurriedElementActionSettings& settings = Settings();
    const auto& [start, startScale, target] = route;
    // The path follows the eased progress, while the sideways bulge and the scale follow plain
    // time. The scale curve multiplies the starting scale: 1.2 with a curve value of 0.5 gives
    // 0.6.
    co_await WaitOneStepAtLeast(TravelDuration(start, target), [&](float share) {
        const float progress = settings.travelCurve.Eval(share);
        Vec3 position = engine::LerpUnclamped(start, target, progress);
        if (settings.ortoDistance != 0) position.y += settings.ortoCurve.Eval(share) * settings.ortoDistance;
        const float scale = settings.useTravelScaleCurve ? settings.travelScaleCurve.Eval(share) : 1;
        Show(position, startScale * scale, engine::Lerp(scaleUpAngle, settings.rotationAngle, progress));
    });
}

Routine CollectBurriedElementAction::TravelWithJump(Route route) {
    const CollectBurriedElementActionSettings& settings = Settings();
    const auto& [start, startScale, target] = route;
    const Vec3 top(start.x + settings.jumpOffset.x, start.y + settings.jumpOffset.y, 0);
    // Shared by both legs, so that the spin goes on without a break at the top.
    float angle = settings.scaleUpAngle;

    co_await Wait(settings.jumpDuration, [&](float share) {
        angle += settings.angleSpeed * deltaTime;
        // The curve runs between its two middle points, and the outer ones shape its direction.
        // Both legs pass through top with start and target as neighbours, so the path does not
        // kink there; the missing neighbour at either end is replaced by the end point itself.
        Show(CatmullRomLerp(start, start, top, target, settings.jumpTravelCurve.Eval(share)),
             engine::LerpUnclamped(startScale, Vec3(settings.jumpScale1),
                                   settings.jumpScale1Curve.Eval(share)),
             angle);
    });
    co_await WaitOneStepAtLeast(TravelDuration(top, target), [&](float share) {
        angle += settings.angleSpeed * deltaTime;
        Show(CatmullRomLerp(start, top, target, target, settings.travelCurve.Eval(share)),
             engine::LerpUnclamped(Vec3(settings.jumpScale1), Vec3(settings.jumpScale2),
                                   settings.jumpScale2Curve.Eval(share)),
             angle);
    });
}

// It takes its time without a trail too: the board waits for the end.
Routine CollectBurriedElementAction::EndTrail() {
    // New particles stop at once, and those already in the air get the extra time before the trail
    // is destroyed.
    if (travelParticles)
        for (const auto& system : travelParticles->AllInChildren<engine::ParticleSystem>())
            system->emits = false;
    co_await Wait(Settings().additionalParticlesDuration);
    engine::Destroy(travelParticles);
}

} // namespace ZVMatch3
