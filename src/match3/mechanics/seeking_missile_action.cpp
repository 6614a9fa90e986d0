/*
 * Flies one missile from set-up to landing, and starts volleys of several from one cell. Set-up
 * picks the target and locks both ends; the routine then frees the start cell, follows the legs of
 * a way worked out in advance, frame by frame, and lands. The target stays locked during the
 * flight and is freed just before the hit. The view is optional: without one the flight takes just
 * as long and the landing does the same.
 */
#include "match3/mechanics/seeking_missile_action.h"

#include <algorithm>
#include <cstdint>

#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/explosion_action.h"
#include "match3/mechanics/light_slot_component.h"
#include "match3/mechanics/missile_way.h"
#include "match3/mechanics/rocket_actions.h"
#include "match3/mechanics/shock_wave.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Routine;

namespace {

// From 0 to 1, and as good as random. The way decides when a missile lands, and so how the game goes on:
// neither may the numbers of what is only looked at have a say in it, nor may it use up those of the board.
float Variation(const Match3Board& board, const Slot& start, const Slot& end) {
    // Unsigned arithmetic lets the product wrap, and the large odd factor spreads neighbouring
    // inputs over the 32 bits. The same frame, start and end give the same number.
    const auto mixed = uint32_t(board.currentFrameIndex * 8191 + board.Index(start.position) * 97 +
                                board.Index(end.position)) *
                       2654435769u;
    // The 24 bits kept fit a float exactly, so the result stays below 1: at most 16777215 /
    // 16777216.
    return float(mixed >> 8) / float(1 << 24);
}

// Without a duration the curve is read at its start, which avoids dividing by zero.
float SpeedGain(const SeekingMissileActionSettings::CurveParameters& acceleration, float time) {
    return acceleration.range.Lerp(
        acceleration.curve.Eval(acceleration.duration > 0 ? time / acceleration.duration : 0));
}

} // namespace

void SeekingMissileAction::Init(const Parameters& missile) {
    parameters = missile;
    Match3Game& game = *missile.game;
    Slot& start = *missile.startSlot;
    // There are two locks because they end at different times: this one at the landing, the one
    // for the start cell as soon as the routine begins. Only this one marks its cell as about to
    // be destroyed.
    targetLock = lockContainer.NewLock({.isSlotGravitySuspended = true,
                                        .isChipGeneratorSuspended = true,
                                        .isAvailableForSeekingMissileSuspended = true,
                                        .isAboutToBeDestroyed = true});
    sourceLock = lockContainer.NewLock({.isSlotGravitySuspended = true,
                                        .isChipGeneratorSuspended = true,
                                        .isAvailableForSeekingMissileSuspended = true});
    // Widened in the member, not in `missile`, so both the cross explosion below and the landing
    // must read it from `parameters`.
    parameters.isHavingCarpet |= start.CanCarpetSpreadFromHereOrBeside();
    if (missile.doCrossExplosion)
        game.board.actionManager.Start<CrossExplosionAction>(
            CrossExplosionAction::Parameters{.radius = game.SeekingMissleCrossRadius(),
                                             .startPosition = start.position,
                                             .game = &game,
                                             .isHavingCarpet = parameters.isHavingCarpet});

    const std::vector<Slot*>& targets =
        missile.hasOtherChip
            ? game.goals.BestSlotsForSeekingMissleWithChip(game, start, missile.otherChipType)
            : game.goals.BestSlotsForSeekingMissle(game, start);
    // With no candidates the missile comes down on its own start cell, so endSlot is set in either
    // case. Both locks then hold that one cell, and no random number is drawn from the board.
    endSlot = &start;
    if (!targets.empty()) endSlot = engine::OneOf(targets, game.board.randomProvider);
    targetLock->LockSlot(endSlot);
    sourceLock->LockSlot(&start);
    game.Play(SFXType::SeekingMissleTakeOff);
}

Routine SeekingMissileAction::Work() {
    Match3Game& game = *parameters.game;
    const SeekingMissileActionSettings& settings = game.Settings().seekingMissileSettings;
    if (settings.useCameraShakeOnTakeOff) game.ShakeCamera(settings.takeOffCameraShake);
    sourceLock->UnlockAll();

    const Slot& startSlot = *parameters.startSlot;
    const engine::Vec3 start =
        settings.overrideStartPosition ? settings.startPosition : startSlot.LocalPositionOfCenter();
    const std::vector<MissileLeg> way =
        MissileWay(settings, game.slotPhysicalSize.x, start,
                   settings.overrideEndPosition ? settings.endPosition : endSlot->LocalPositionOfCenter(),
                   settings.overrideT ? settings.t : Variation(game.board, startSlot, *endSlot));
    const auto view = game.CreateSeekingMissile();
    if (view) {
        view->SetLocalPosition(start);
        view->ClearTrail();
    }
    if (auto* light = endSlot->Light()) light->AddIntensityChange(settings.lightIntensityChange);
    co_await Fly(way, view);
    if (view) view->RemoveFromGameAfter(settings.keepParticlesFor);
    Land();
}

// The legs are taken by value so that they live in the coroutine across its suspensions. There
// must be at least one, as the first is read before the check against the size.
Routine SeekingMissileAction::Fly(std::vector<MissileLeg> way, engine::Ref<FlyingPieceView> view) {
    constexpr float longestFlight = 5; // seconds; then it lands, whatever the tuning says
    const SeekingMissileActionSettings& settings = parameters.game->Settings().seekingMissileSettings;
    size_t leg = 0;
    float distance = 0, timeOnLeg = 0; // on this leg
    float speed = 0;
    float altitude = 0; // 0 to 1, before it comes down
    // The wait is the loop's own step, so the `continue` below still passes a frame. When the time
    // runs out the loop just ends, and the landing hits endSlot wherever the view has got to.
    for (float time = 0; time < longestFlight; co_await NextFrame{}) {
        // Read before the distance grows: the first frame shows the very start of the way, and a
        // frame that changes legs still shows a point of the old one.
        const MissileLeg::Place place = way[leg].At(distance);
        time += deltaTime;
        // The gain is meant per sixtieth of a second: a gain of 0.5 adds 0.5 in a step of 1/60 s
        // and 1 in a step of 1/30 s.
        speed += SpeedGain(*way[leg].acceleration, timeOnLeg) * deltaTime * 60;
        distance += speed * deltaTime;
        timeOnLeg += deltaTime;
        // Speed carries over to the next leg, while its curve starts again from time 0. What was
        // flown beyond the end of the leg is dropped.
        if (distance > way[leg].length) {
            leg++;
            distance = timeOnLeg = 0;
        }
        // Has to come before way[leg] is used again below, since the step above may have gone past
        // the last leg.
        if (leg == way.size()) co_return;
        const bool isComingDown = leg + 1 == way.size();
        if (!isComingDown)
            altitude = settings.timeToMaxAltitude > 0 ? std::min(time / settings.timeToMaxAltitude, 1.0f) : 1;
        if (!view) continue;
        view->SetLocalPosition(place.position);
        view->SetDirection(-engine::Vec2(place.direction)); // where its tail points
        // The altitude is frozen on the last leg and fades with the way left. At 50 of a length of
        // 200, left is 0.75, so a missile that had reached altitude 1 is scaled for 0.75.
        const float left = isComingDown ? 1 - engine::InverseLerp(0, way[leg].length, distance) : 1;
        view->SetLocalScale(engine::Vec3(settings.altutudeScale.Lerp(altitude * left)));
    }
}

void SeekingMissileAction::Land() {
    Match3Game& game = *parameters.game;
    const SeekingMissileActionSettings& settings = game.Settings().seekingMissileSettings;
    const IntVector2 position = endSlot->position;
    targetLock->UnlockAll();
    if (auto* light = endSlot->Light()) light->AddLight(settings.hitLightIntensity);
    game.particles.CreateParticles(*endSlot, PositionType::MissleHitTarget);
    if (settings.useCameraShakeOnLand) game.ShakeCamera(settings.cameraShake);

    // hasOtherChip has to be asked as well as the type: otherChipType is Bomb by default, so a
    // plain missile would otherwise explode like a bomb.
    if (parameters.hasOtherChip && TraitsOf(parameters.otherChipType).isRocket) {
        game.board.actionManager.Start<FlyLineRocketAction>(
            FlyLineRocketAction::Params{.game = &game,
                                        .position = position,
                                        .rocketType = parameters.otherChipType,
                                        .prelock = true,
                                        .isHavingCarpet = parameters.isHavingCarpet});
    } else if (parameters.hasOtherChip && parameters.otherChipType == ChipType::Bomb) {
        game.board.actionManager.Start<ExplosionAction>(
            game, ExplosionAction::ExplosionSettings{.position = position,
                                                     .radius = 3,
                                                     .isHavingCarpet = parameters.isHavingCarpet,
                                                     .isUsingBombAreaOfEffect = true});
    } else {
        // A plain missile, or one with a chip that is neither rocket nor bomb, hits just the
        // target cell.
        game.Play(SFXType::SeekingMissleLand);
        const auto destroyParams = std::make_shared<SlotDestroyParams>();
        destroyParams->isHitByBomb = true;
        destroyParams->bombType = ChipType::SeekingMissle;
        destroyParams->isHavingCarpet = parameters.isHavingCarpet;
        endSlot->OnDestroySlot(destroyParams);
    }
    // Both rings are pushed whatever the missile carried, each with its own strength.
    AffectOuterCircleWithExplosion(game, position, 1, settings.shockWaveOffset);
    AffectOuterCircleWithExplosion(game, position, 2, settings.shockWaveOffsetR1);
}

// ---- several

void ComboSeekingMissileAction::Init(const Parameters& missiles) {
    parameters = missiles;
    sourceLock = lockContainer.NewLock({.isSlotGravitySuspended = true, .isChipGeneratorSuspended = true});
    sourceLock->LockSlot(missiles.startSlot);
}

// Each missile picks its target when it is set up, so later ones choose from the board as it is
// after the delay.
Routine ComboSeekingMissileAction::Work() {
    Match3Game& game = *parameters.game;
    const float delay = game.Settings().seekingMissileComboSettings.delay;
    sourceLock->UnlockAll();
    for (int i = 0; i < parameters.rocketsCount; i++) {
        // The first missile starts at once. Each wait counts from 0 and ends on a whole frame: a
        // delay of 0.1 with frames of 0.04 takes three frames, and a delay of 0 starts them all in
        // one.
        if (i > 0)
            for (float time = 0; time < delay; co_await NextFrame{}) time += game.board.currentDeltaTime;
        game.board.actionManager.Start<SeekingMissileAction>(
            SeekingMissileAction::Parameters{.game = &game,
                                             .startSlot = parameters.startSlot,
                                             .isHavingCarpet = parameters.isHavingCarpet,
                                             .doCrossExplosion = i == 0});
    }
}

} // namespace ZVMatch3
