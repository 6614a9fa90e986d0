/*
 * Sends a blast outward from a centre, destroying cells ring by ring with a pause between rings.
 * Each Init sorts the cells into circles by distance and locks them at once, so that the board
 * leaves them alone until the wave arrives. The routine then goes through the circles in order,
 * sharing one set of destroy parameters among all hits, and frees the cells only after the last
 * ring. The bomb is stepped by its own OnUpdate, the missile's cross through Work.
 */
#include "match3/mechanics/explosion_action.h"

#include <algorithm>
#include <cstdlib>

#include "match3/board/actions/destroy_actions.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/light_slot_component.h"
#include "match3/mechanics/shock_wave.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Routine;

namespace {

// Nothing comes to these cells before the wave does.
constexpr LockFlags WaitingForTheWave{.isSlotGravitySuspended = true,
                                      .isChipGeneratorSuspended = true,
                                      .isAvailableForDiscoBombSuspended = true,
                                      .isAboutToBeDestroyed = true};

// By the time of the board's steps, that of the one it begins in included.
Routine Pause(const Match3Board& board, float seconds) {
    // With steps of 0.04 s, a pause of 0.1 s adds up to 0.04, 0.08 and 0.12 and so waits three
    // times. A pause of 0 does not wait at all.
    for (float time = 0; time < seconds; co_await NextFrame{}) time += board.currentDeltaTime;
}

} // namespace

// ---- the bomb

void ExplosionAction::Init(Match3Game& on, const ExplosionSettings& explosion) {
    game = &on;
    settings = explosion;
    const IntVector2 centre = settings.position;
    // Only out of its cell: DoExplosion still needs the piece to play its end, and finds the place
    // through lastConnectedSlot.
    if (settings.bombChip) settings.bombChip->RemoveFromSlot();

    // The centre counts as the first ring, so radius 3 reaches 2 cells out. A radius below 1 would
    // leave no circle to put the centre in.
    const int reach = settings.radius - 1;
    const std::vector<Slot*>& area =
        settings.isUsingBombAreaOfEffect ? on.GetBombArea(centre, reach) : on.GetArea(centre, reach);
    globalSlotLock = lockContainer.NewLock(WaitingForTheWave);
    globalSlotLock->LockSlots(area);
    circles.resize(size_t(settings.radius));
    for (Slot* slot : area) {
        const IntVector2 away = slot->position - centre;
        // The ring is the longer of the two distances: a cell 1 across and 2 down is in ring 2, a
        // diagonal neighbour in ring 1. The area must not reach beyond radius - 1, or the index
        // would run past the circles.
        circles[std::max(std::abs(away.x), std::abs(away.y))].push_back(slot);
        // Gathered over the whole area before the first hit, so one such cell at the rim makes the
        // hit on the centre carry the carpet, too.
        settings.isHavingCarpet |= slot->CanCarpetSpreadFromHere();
    }
    on.particles.CreateParticles(on.LocalPositionOfCenter(centre), PositionType::OnExplosion, ChipType::Bomb,
                                 ItemColor::Unknown);
    on.Play(SFXType::BombExplode);
}

void ExplosionAction::OnUpdate(float) {
    // The routine is made on the first update, not in Init. The time passed in goes unused,
    // because Pause reads the step from the board.
    if (!explosionEnumerator) {
        explosionEnumerator = DoExplosion();
        explosionEnumerator.Step(); // the first wait is a step shorter
    }
    explosionEnumerator.Step();
}

Routine ExplosionAction::DoExplosion() {
    const ExplosionActionSettings& tuning = game->Settings().explosionSettings;
    const IntVector2 centre = settings.position;
    const auto destroyParams = std::make_shared<SlotDestroyParams>();
    destroyParams->isHitByBomb = destroyParams->isExplosion = true;
    destroyParams->bombType = ChipType::Bomb;
    destroyParams->isHavingCarpet = settings.isHavingCarpet;
    destroyParams->explosionCentre = centre;
    if (Chip* bomb = settings.bombChip)
        game->board.actionManager.Start<DestroyChipActionGrow>(*bomb, *bomb->lastConnectedSlot);
    if (tuning.useCameraShake) game->ShakeCamera();

    // Takes in each ring just before it is hit, on top of the lock from Init. Both are held until
    // the last ring is done, so nothing falls into the hole while the wave still runs.
    Lock* gravityLock = lockContainer.NewLock({.isSlotGravitySuspended = true});
    for (size_t i = 0; i < circles.size(); i++) {
        gravityLock->LockSlots(circles[i]);
        // Light depends on the distance: with maxLightDistance 4, ring 2 gets the value halfway
        // through the range.
        const float share = engine::InverseLerp(0, tuning.maxLightDistance, float(i));
        for (Slot* slot : circles[i]) {
            slot->OnDestroySlot(destroyParams);
            if (auto* light = slot->Light())
                light->AddLightWithDuration(tuning.lightIntensityRange.Lerp(share), tuning.lightDuration);
        }
        // No pause after the last ring, so the cells are freed in the step in which it is hit.
        if (i + 1 == circles.size()) break;
        // The secondary delay applies from the second pause on. With 0.1 s and 0.05 s, ring 1
        // follows after 0.1 s and ring 2 after another 0.05 s.
        co_await Pause(game->board, tuning.useSecondaryDelay && i > 0 ? tuning.secondaryDelay : tuning.delay);
    }
    gravityLock->UnlockAll();
    globalSlotLock->UnlockAll();
    // The rings ended at radius - 1, so for radius 3 these two calls use 3 and 4, just outside the
    // destroyed cells.
    AffectOuterCircleWithExplosion(*game, centre, settings.radius, tuning.shockWaveOffset);
    AffectOuterCircleWithExplosion(*game, centre, settings.radius + 1, tuning.shockWaveOffsetR1);
    // Set by hand, since this is a plain BoardAction and its routine is a member of its own.
    isAlive = false;
}

// ---- the missile's cross

void CrossExplosionAction::Init(const Parameters& explosion) {
    parameters = explosion;
    const Match3Game& game = *parameters.game;
    globalSlotLock = lockContainer.NewLock(WaitingForTheWave);
    circles.resize(2);
    // Always fills the last circle, so a new one has to be added before the cells of the next
    // distance. Positions off the board are skipped: in a corner, radius 1 gives the centre and
    // two sides.
    const auto add = [&](IntVector2 position) {
        Slot* slot = game.GetSlot(position);
        if (!slot) return;
        circles.back().push_back(slot);
        globalSlotLock->LockSlot(slot);
    };
    add(parameters.startPosition);
    for (int distance = 1; distance <= parameters.radius; distance++) {
        circles.emplace_back();
        for (IntVector2 side : IntVector2::upDownLeftRight) add(parameters.startPosition + side * distance);
    }
    parameters.game->particles.CreateParticles(game.LocalPositionOfCenter(parameters.startPosition),
                                               PositionType::OnSeekingMissleExplosion,
                                               ChipType::SeekingMissle, ItemColor::Unknown);
}

Routine CrossExplosionAction::Work() {
    Match3Game& game = *parameters.game;
    const CrossExplosionActionSettings& tuning = game.Settings().crossExplosionSettings;
    const IntVector2 start = parameters.startPosition;
    const auto destroyParams = std::make_shared<SlotDestroyParams>();
    destroyParams->isHitByBomb = true;
    destroyParams->isHavingCarpet = parameters.isHavingCarpet;
    destroyParams->isExplosion = parameters.explode;
    destroyParams->explosionCentre = start;
    // Unlike the bomb, the missile was not taken out of its cell in Init; its destruction is
    // started here, ahead of the first pause.
    if (Chip* bomb = parameters.bombChip)
        game.board.actionManager.Start<DestroyChipAction>(
            DestroyChipAction::InitArguments{bomb, bomb->lastConnectedSlot, destroyParams});

    Lock* gravityLock = lockContainer.NewLock({.isSlotGravitySuspended = true});
    // The lock from Init holds the same cells, so its count is the final size.
    gravityLock->connectedSlots.reserve(globalSlotLock->connectedSlots.size());
    // The first pass has no cells and only waits. With a delay of 0.1 s the centre is hit after
    // 0.1 s and its sides after 0.2 s.
    for (size_t i = 0; i < circles.size(); i++) {
        gravityLock->LockSlots(circles[i]);
        for (Slot* slot : circles[i]) {
            slot->OnDestroySlot(destroyParams);
            if (auto* light = slot->Light()) light->AddLight(tuning.lightIntensityRange.min);
        }
        if (i + 1 == circles.size()) break;
        co_await Pause(game.board, tuning.delay);
    }
    AffectOuterCircleWithExplosion(game, start, parameters.radius, tuning.shockWaveOffset);
    // The cells stay locked for a while after the last hit and the shock wave, so refilling starts
    // later than with the bomb.
    co_await Pause(game.board, tuning.lockReleaseDelay);
    gravityLock->UnlockAll();
    globalSlotLock->UnlockAll();
}

} // namespace ZVMatch3
