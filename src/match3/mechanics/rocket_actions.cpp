/*
 * Flies rockets along rows and columns, hits each cell as they reach it, and holds cells by locks
 * meanwhile. FlyRocketPieceAction is one rocket going one way; a line is two of them back to back,
 * and a cross is such pairs for several rows and columns, each with a delay. The line and the
 * cross only prepare pieces and hand them to the action manager, where these run on after their
 * maker has ended. In each pair one piece leaves out the shared first cell, so that it is hit
 * once.
 */
#include "match3/mechanics/rocket_actions.h"

#include <algorithm>
#include <cstdlib>
#include <limits>
#include <utility>

#include "engine/log.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/light_slot_component.h"
#include "match3/mechanics/shock_wave.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Routine;

namespace {

ChipType RocketAlong(IntVector2 direction) {
    return direction.x ? ChipType::HorizontalRocket : ChipType::VerticalRocket;
}

// How far its acceleration has come, by its time.
float Acceleration(const FlyRocketPieceActionSettings& settings, float time) {
    return settings.velocityChangeCurve.Eval(settings.accelerationTime.InverseLerp(time));
}

} // namespace

// ---- a piece

void FlyRocketPieceAction::Init(const Params& params) {
    initParams = params;
    const Match3Game& game = *params.game;
    settings = game.Settings().flyRocketPieceSettings;
    // Positions without a slot are left out, so an index in `pathSlots` is not a distance: with a
    // hole at 3, the path from 2 goes on with 4.
    for (IntVector2 at = params.position; game.board.IsInBoard(at); at += params.direction)
        if (Slot* slot = game.GetSlot(at)) pathSlots.push_back(slot);

    // Two locks with different lives: this one holds a cell for a while after the rocket has
    // passed, the other holds the path ahead until each cell is hit.
    individualLock = lockContainer.NewLock({.isSlotGravitySuspended = true});
    prelock = lockContainer.NewLock({.isSlotGravitySuspended = true,
                                     .isChipGravitySuspended = true,
                                     .isChipGeneratorSuspended = true,
                                     .isAvailableForDiscoBombSuspended = true,
                                     .isAboutToBeDestroyed = true});
    if (params.prelock) prelock->LockSlots(pathSlots);

    // One object for the whole flight. What one cell sets in it, such as isRocketStopped, counts
    // for those after it.
    destroyParams = std::make_shared<SlotDestroyParams>();
    destroyParams->isHitByBomb = true;
    destroyParams->bombType = RocketAlong(params.direction);
    destroyParams->isHavingCarpet = params.isHavingCarpet;
    TakeBolts();
    if (!params.ignoreOriginSlot)
        params.game->particles.CreateParticles(game.LocalPositionOfCenter(params.position),
                                               PositionType::OnRocketStart, RocketAlong(params.direction),
                                               ItemColor::Unknown);
}

// From the preview of the drag; the last cell may get one in any case.
void FlyRocketPieceAction::TakeBolts() {
    const IntVector2 from = initParams.position;
    bool hasLast = false;
    for (Slot* slot : pathSlots) {
        const auto bolt = initParams.affectorExport
                              ? initParams.affectorExport->GetLigtingBoltForSlots(from, slot->position)
                              : engine::Ref<LightingBolt>();
        // Overwritten for each cell, so after the loop it speaks of the last one alone.
        hasLast = bool(bolt);
        if (bolt) bolts.push_back({slot, bolt});
    }
    Slot* start = initParams.game->GetSlot(from);
    if (!settings.putBoltOnLastSlot || hasLast || !start) return;
    // Set before it is known whether a bolt could be made, so Work waits boltDelay in both cases.
    createdBolt = true;
    const auto bolt = initParams.game->CreateLightingBoltPowerup();
    if (!bolt) return;
    bolt->Init(start, pathSlots.back());
    bolts.push_back({pathSlots.back(), bolt});
}

void FlyRocketPieceAction::OnUpdate(float stepTime) {
    RoutineAction::OnUpdate(stepTime * settings.timeScale);
}

Routine FlyRocketPieceAction::Work() {
    Match3Game& game = *initParams.game;
    if (createdBolt) co_await Wait(settings.boltDelay);
    if (settings.useCameraShake) game.ShakeCamera(settings.cameraShake);

    const auto view = game.CreateRocketPiece();
    if (view) {
        view->SetDirection(engine::Vec2(engine::Vec3(initParams.direction)));
        view->SetLocalPosition(game.LocalPositionOfCenter(initParams.position));
    }
    // The wait below counts by the game's frame time, so the settings' timeScale does not change
    // its length.
    if (initParams.isInstant)
        flightTime = 1000; // at full speed from the start
    else
        for (float time = 0; time < settings.initialDelay; co_await NextFrame{}) time += game.FrameTime();

    flownDistance = settings.initialDisplace;
    // Asked at the largest time there is, so this tests the final speed; a rocket that starts from
    // rest passes.
    if (settings.speedRange.Lerp(Acceleration(settings, std::numeric_limits<float>::max())) <= 0) {
        engine::LogError("Rockets have no speed: they clear their lines at once");
        // Else it would hold its cells for ever.
        flownDistance +=
            CellLength() * float(std::max(game.board.size.x, game.board.size.y) + settings.slotsOutside);
    }
    while (FlyOn(view.Get())) co_await NextFrame{};

    if (view) view->RemoveFromGameAfter(settings.keepParticlesFor);
    // Bolts stay for a minimum time counted from the start of the flight: with a minimum of 0.5
    // and a flight of 0.3 they stay 0.2 longer. Cell locks go on running out meanwhile.
    for (; flightTime < settings.minBoltDuration; co_await NextFrame{}) {
        flightTime += deltaTime;
        UpdateLockedSlots();
    }
    RemoveBolts();
    // The action must live until the last passed cell has had its time, as nobody else counts it
    // down.
    for (; !lockedSlotsList.empty(); co_await NextFrame{}) UpdateLockedSlots();
    individualLock->UnlockAll();
    // Frees cells that were never hit, for example those beyond the point where the rocket was
    // stopped.
    prelock->UnlockAll();
}

float FlyRocketPieceAction::CellLength() const {
    const engine::Vec2 size = initParams.game->slotPhysicalSize;
    return initParams.direction.x ? size.x : size.y;
}

// Moves the rocket by one frame and says whether it flies on. Hits come before the test of the
// end, so cells reached in the last frame still get theirs.
bool FlyRocketPieceAction::FlyOn(FlyingPieceView* view) {
    const Match3Game& game = *initParams.game;
    const auto way = engine::Vec3(initParams.direction);
    flightTime += deltaTime;
    const float t = Acceleration(settings, flightTime), speed = settings.speedRange.Lerp(t);
    flownDistance += speed * deltaTime;
    // Cells are hit a little before the rocket arrives. With cells of length 1, 2 flown, speed 10
    // and 0.1 seconds ahead, it hits up to distance 3.
    DestroyUpTo((flownDistance + speed * settings.timeAheadDestroy) / CellLength());
    const engine::Vec3 position = game.LocalPositionOfCenter(initParams.position) + way * flownDistance;
    if (view) {
        const engine::Vec3 scale = engine::Lerp(settings.scaleMin, settings.scaleMax, t);
        if (initParams.canUseScale)
            view->SetLocalScale({initParams.direction.x ? scale.x : scale.y, scale.y, scale.z});
        view->SetLocalPosition(position);
    }
    // The near end of each bolt follows the rocket, half a cell's width ahead of it, so the bolts
    // shorten as it flies.
    if (!settings.keepBaltsDistance)
        for (const auto& [slot, bolt] : bolts)
            if (bolt) bolt->SetStartPosition(position + way * (game.slotPhysicalSize.x * 0.5f));
    UpdateLockedSlots();
    const int outside = game.board.DistanceOutsideBoard(game.BoardPositionFromLocalPositionRound(position));
    // With slotsOutside at 2 it flies on one cell beyond the edge and ends at the second. The
    // first test keeps it going inside the board even if the setting is 0.
    return !destroyParams->isRocketStopped && (outside <= 0 || outside < settings.slotsOutside);
}

void FlyRocketPieceAction::DestroyUpTo(float cells) {
    // `passedSlots` lasts from frame to frame, so no cell is hit twice, and a slow frame can hit
    // several at once. The stop is asked again before each cell, because the last hit may have set
    // it.
    for (; passedSlots < pathSlots.size() && !destroyParams->isRocketStopped; passedSlots++) {
        Slot& slot = *pathSlots[passedSlots];
        const IntVector2 way = slot.position - initParams.position;
        // The flight is along one axis, so one of the two terms is 0.
        const int distance = std::abs(way.x) + std::abs(way.y);
        if (float(distance) > cells) return;
        // Once a cell gives carpet, it is carried to this and all later cells, so it has to be set
        // before the hit.
        destroyParams->isHavingCarpet |= slot.CanCarpetSpreadFromHere();
        if (auto* light = slot.Light())
            light->AddLightWithDuration(settings.lightIntensityRange.Lerp(engine::InverseLerp(
                                            0, settings.maxLightDistance, float(distance))),
                                        settings.lightDuration);
        // Locked before the hit, so there is no moment in which the emptied cell is free.
        if (settings.additionalTimeToKeepLock > 0) {
            individualLock->LockSlot(&slot);
            lockedSlotsList.push_back({&slot});
        }
        // A piece that ignores its first cell still lights and locks it. Its prelock there is not
        // undone by Destroy and lasts until the end of Work.
        if (distance > 0 || !initParams.ignoreOriginSlot) Destroy(slot);
    }
}

void FlyRocketPieceAction::Destroy(Slot& slot) {
    if (!settings.keepBaltsDistance) RemoveBolts(&slot);
    slot.OnDestroySlot(destroyParams);
    // After the hit, so the cell stays marked until its content has been dealt with.
    prelock->Unlock(&slot);
    const IntVector2 across = initParams.direction.Orthogonal();
    for (IntVector2 side : {across, -across})
        if (Slot* neighbour = slot.game.GetSlot(slot.position + side))
            ApplyDisplace(*neighbour, slot.position, settings.shockWaveOffset);
}

// Without a slot it takes all bolts off.
void FlyRocketPieceAction::RemoveBolts(const Slot* to) {
    const auto isMeant = [&](const BoltToSlot& each) { return !to || each.slot == to; };
    for (const BoltToSlot& each : bolts)
        if (isMeant(each) && each.bolt) each.bolt->RemoveFromGame();
    std::erase_if(bolts, isMeant);
}

void FlyRocketPieceAction::UpdateLockedSlots() {
    // Serves both the unlocking and the erasing, so each entry is unlocked exactly once, in the
    // pass that drops it.
    const auto isOver = [&](const LockedSlot& each) {
        return each.timeLocked >= settings.additionalTimeToKeepLock;
    };
    for (LockedSlot& each : lockedSlotsList) {
        each.timeLocked += deltaTime;
        if (isOver(each)) individualLock->Unlock(each.slot);
    }
    std::erase_if(lockedSlotsList, isOver);
}

// ---- a row or a column

void FlyLineRocketAction::Init(const Params& params) {
    flyParams = params;
    // Out of the slot before the pieces can hit that cell; the chip itself leaves the game in the
    // first update.
    if (params.bombChip) params.bombChip->RemoveFromSlot();
    const IntVector2 direction =
        params.rocketType == ChipType::HorizontalRocket ? IntVector2::right : IntVector2::up;
    for (bool isSecond : {false, true}) {
        auto& piece = pieceActions.emplace_back(std::make_shared<FlyRocketPieceAction>());
        piece->Init({.game = params.game,
                     .position = params.position,
                     .direction = isSecond ? -direction : direction,
                     .prelock = params.prelock,
                     .isInstant = params.isInstant,
                     .ignoreOriginSlot = isSecond,
                     .canUseScale = params.canUseScale,
                     .isHavingCarpet = params.isHavingCarpet,
                     .affectorExport = params.swapParams ? params.swapParams->affectorExport : nullptr});
    }
    params.game->Play(SFXType::FlyRocket);
}

// The first update hands the pieces over and leaves the list empty; the second finds it empty and
// ends the action.
void FlyLineRocketAction::OnUpdate(float) {
    if (pieceActions.empty()) { // they fly on by themselves
        isAlive = false;
        return;
    }
    if (flyParams.bombChip) flyParams.bombChip->RemoveFromGame();
    for (auto& piece : std::exchange(pieceActions, {})) flyParams.game->board.actionManager.AddAction(piece);
}

// ---- several of them

void FlyCrossRocketAction::Init(const FlyParams& params) {
    flyParams = params;
    Match3Game& game = *params.game;
    const FlyCrossRocketActionSettings& settings = game.Settings().flyCrossRocketActionSettings;
    globalLock = lockContainer.NewLock({.isSlotGravitySuspended = true,
                                        .isChipGeneratorSuspended = true,
                                        .isAvailableForDiscoBombSuspended = true});
    for (Chip* chip : params.bombChips) {
        // Locked while the chip still knows its cell, and before its removal leaves that cell
        // empty.
        globalLock->LockSlot(chip->lastConnectedSlot);
        chip->RemoveFromGame();
    }
    if (params.affectorExport) { // the input clears what the move has left there
        affectorExport = std::make_shared<InputAffectorExport>();
        // Moved out rather than shared, so clearing the source does not take the bolts from pieces
        // that are made later.
        affectorExport->affectorExports = std::exchange(params.affectorExport->affectorExports, {});
    }

    const float delayOfRows = params.useDelayBetweenRowsAndColumns ? settings.delayBetweenRowsAndColumns : 0;
    AddLines(params.columns, IntVector2::up, 0);
    AddLines(params.rows, IntVector2::left, delayOfRows);
    // With prelockAll the pieces are made now, since only they know their paths, and also cells
    // whose rocket still waits are locked. Otherwise each is made when its delay is over.
    if (!params.prelockAll) return;
    for (FlyDescriptor& descriptor : flyDescriptors) {
        descriptor.action = CreateFlyPieceAction(descriptor);
        globalLock->LockSlots(descriptor.action->GetPathSlots());
    }
}

void FlyCrossRocketAction::AddLines(int count, IntVector2 direction, float delay) {
    const float delayForDistance = flyParams.game->Settings().flyCrossRocketActionSettings.delayForDistance;
    const IntVector2 beside = direction.x ? IntVector2::up : IntVector2::right;
    // Centred on the origin: a count of 3 gives -1, 0 and 1, a count of 2 gives -1 and 0, and 0
    // gives none. With a delayForDistance of 0.1, the lines beside the middle start 0.1 later.
    for (int away = -(count / 2); away < count - count / 2; away++)
        AddFlyDescriptorPair(flyParams.originPosition + beside * away, direction,
                             delay + delayForDistance * float(std::abs(away)));
}

void FlyCrossRocketAction::AddFlyDescriptorPair(IntVector2 position, IntVector2 direction, float delay) {
    // Near an edge, the lines of a wide cross that would lie outside are dropped.
    if (flyParams.game->board.IsOutOfBoard(position)) return;
    flyDescriptors.push_back({position, direction, delay, true});
    flyDescriptors.push_back({position, -direction, delay, false});
}

std::shared_ptr<FlyRocketPieceAction>
FlyCrossRocketAction::CreateFlyPieceAction(const FlyDescriptor& descriptor) const {
    auto piece = std::make_shared<FlyRocketPieceAction>();
    piece->Init({.game = flyParams.game,
                 .position = descriptor.position,
                 .direction = descriptor.direction,
                 .prelock = true,
                 .ignoreOriginSlot = descriptor.ignoreOriginSlot,
                 .canUseScale = true,
                 .isHavingCarpet = flyParams.isHavingCarpet,
                 .affectorExport = affectorExport});
    return piece;
}

void FlyCrossRocketAction::OnStart(ActionManager& manager) {
    BoardAction::OnStart(manager);
    flyParams.game->Play(SFXType::FlyCrossRocketAction);
}

void FlyCrossRocketAction::OnUpdate(float deltaTime) {
    time += deltaTime;
    bool isAnyWaiting = false;
    for (FlyDescriptor& descriptor : flyDescriptors) {
        if (descriptor.isActivated) continue;
        // A delay of 0 is over in the first update, so those rockets start at once.
        if (descriptor.delay > time) {
            isAnyWaiting = true;
            continue;
        }
        descriptor.isActivated = true;
        const auto piece = descriptor.action ? descriptor.action : CreateFlyPieceAction(descriptor);
        flyParams.game->board.actionManager.AddAction(piece);
    }
    if (isAnyWaiting) return;
    // Only now, when all pieces exist: each takes its bolts from here in its Init.
    if (affectorExport) affectorExport->Clear();
    // By now each piece holds its path by its own prelock, so the cells ahead are not free in
    // between.
    globalLock->UnlockAll();
    isAlive = false;
}

} // namespace ZVMatch3
