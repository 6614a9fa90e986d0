/*
 * Shows what a power-up would hit by locking the cells, shaking them and growing bolts out to
 * them. An Init() calls Begin() first, since adding a cell needs the lock and adding a bolt needs
 * the origin; then it picks its cells and bolts. Update() moves them all by one shared clock, with
 * the settings of the derived class. The end is Clear(), and bolts that should live on must be
 * handed over by ExportBolts() before it.
 */
#include "match3/view/input/reach_chip_affectors.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "core/basics/frame_time.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/view/input/slot_motions.h"

namespace ZVMatch3 {

using engine::Vec3;

// ---- all of them

void ReachChipAffector::Begin(Slot* origin, Match3Game& on) {
    game = &on;
    originSlot = origin;
    globalLock = lockContainer.NewLock({.isSlotGravitySuspended = true, .isChipGeneratorSuspended = true});
}

void ReachChipAffector::AddSlot(Slot* slot) {
    globalLock->LockSlot(slot);
    affectedSlots.push_back(slot);
}

void ReachChipAffector::AddBolt(engine::Ref<LightingBolt> bolt, Slot* to) {
    if (!bolt) return;
    bolt->Init(originSlot, to);
    // It starts with no length; Update() lets it grow as affectorDuration nears outDuration.
    bolt->SetEndPositionFromLerp(0);
    bolts.push_back(bolt);
}

void ReachChipAffector::Update() {
    const PowerupAffectorSettings& settings = Settings();
    angle += game->FrameTime() * settings.angleSpeed;
    affectorDuration += game->FrameTime();
    const float share = Share(affectorDuration, settings.outDuration);
    for (const auto& bolt : bolts)
        if (bolt) bolt->SetEndPositionFromLerp(share);
    // ShakeSlot() adds to the offset, so something has to set the offset afresh between two
    // updates, as PlayerInput::UpdateDisplaceIntegration() does, or the shakes pile up.
    for (Slot* slot : affectedSlots)
        ShakeSlot(*slot, originSlot->LocalPositionOfCenter(), settings.amplitude, settings.phaseOffsetMult,
                  angle);
}

void ReachChipAffector::Clear() {
    ChipAffectorBase::Clear();
    RemoveFromGame(bolts);
    affectedSlots.clear();
}

void ReachChipAffector::ExportBolts(InputAffectorExport& affectorExport) {
    // The exchange leaves `bolts` empty, so a later Clear() doesn't remove the bolts that the
    // receiver now holds.
    affectorExport.affectorExports.push_back({originSlot, std::exchange(bolts, {})});
}

// ---- bombs

const PowerupAffectorSettings& BombChipAffector::Settings() const {
    return game->Settings().seekingMissleAffectorSettings;
}

namespace {

const std::vector<Slot*>& AreaOf(BombChipAffector::PowerupType type, Match3Game& game, IntVector2 centre,
                                 int radius) {
    using enum BombChipAffector::PowerupType;
    // Nothing is returned after the switch, so a new PowerupType needs its own case. Seeking takes
    // no radius here, but Init() still filters its cells by it.
    switch (type) {
    case Block: return game.GetArea(centre, radius);
    case Bomb: return game.GetBombArea(centre, radius);
    case Seeking: return game.GetSeekingMissleArea(centre);
    }
}

} // namespace

void BombChipAffector::Init(Slot* origin, Match3Game& on, int radius, bool doPlus, PowerupType powerupType) {
    Begin(origin, on);
    // A plus has its bolts whatever disableBombLighting says.
    const bool hasBolts = doPlus || !on.Settings().playerInputSettings.disableBombLighting;
    for (Slot* slot : AreaOf(powerupType, on, origin->position, radius)) {
        const IntVector2 way = slot->position - origin->position;
        const int dx = std::abs(way.x), dy = std::abs(way.y);
        // With radius 1, the cell at (1, 1) is left out of a plus, as 1 + 1 = 2, but belongs to
        // the square, as the larger part is 1.
        if ((doPlus ? dx + dy : std::max(dx, dy)) > radius) continue;
        AddSlot(slot);
        if (hasBolts) AddBolt(on.CreateLightingBoltPowerup(), slot);
    }
}

void BombChipAffector::Clear() {
    // The offsets go back before the base class empties affectedSlots; after that the cells could
    // no longer be found.
    for (Slot* slot : affectedSlots) {
        slot->offsetPosition = Vec3(0);
        slot->offsetScale = Vec3(1);
    }
    ReachChipAffector::Clear();
}

// ---- rockets

const PowerupAffectorSettings& LineChipAffector::Settings() const {
    return game->Settings().powerLineAffectorSettings;
}

void LineChipAffector::Init(Slot* origin, Match3Game& on, IntVector2 direction) {
    Begin(origin, on);
    const PlayerInputSettings& settings = on.Settings().playerInputSettings;
    // Either each cell gets a bolt, or, with simple bolts, only the last cell on each side does.
    const bool hasBolts = !settings.disableLightingInAffectors && !settings.useSimpleLineBolts;
    for (Slot* slot :
         direction.y ? on.GetVerticalLine(origin->position) : on.GetHorizontalLine(origin->position)) {
        AddSlot(slot);
        if (hasBolts) AddBolt(on.CreateLightingBoltPowerup(), slot);
    }
    if (!settings.useSimpleLineBolts) return;
    for (IntVector2 way : {direction, -direction}) {
        Slot* last = on.LastSlotOnDirection(origin, way);
        // At the end of a line the last cell may be the origin itself, which needs no bolt.
        if (last && last != origin) AddBolt(on.CreateLightingBoltPowerup(), last);
    }
}

// ---- crosses

const PowerupAffectorSettings& PowerCrossChipAffector::Settings() const {
    return game->Settings().powerCrossAffectorSettings;
}

void PowerCrossChipAffector::Init(Slot* origin, Match3Game& on, int radius) {
    Begin(origin, on);
    const bool hasSimpleBolts = on.Settings().playerInputSettings.useSimpleLineBolts;
    const IntVector2 centre = origin->position;
    for (Slot* slot : on.board.slots) {
        if (!slot || slot == origin) continue;
        const IntVector2 way = slot->position - centre;
        const int dx = std::abs(way.x), dy = std::abs(way.y);
        // A cell counts if it is near enough to either centre line. With radius 1, (1, 5) is in,
        // as the smaller part is 1, and (2, 3) is out.
        if (std::min(dx, dy) > radius) continue;
        AddSlot(slot);
        if (hasSimpleBolts) continue;
        // Bolts run along the lines that the rockets will take.
        IntVector2 start = centre;
        // A cell off both centre lines gets a bolt that starts beside the origin. With radius 1,
        // (4, 1) is reached along its row from the centre's x, and (1, 4) along its column from
        // the centre's y. In the inner square, such as (1, 1), the row is taken.
        if (dx && dy)
            start = std::max(dx, dy) <= radius || dy < dx ? IntVector2{centre.x, slot->position.y}
                                                          : IntVector2{slot->position.x, centre.y};
        AddBoltFrom(start, slot);
    }
    if (hasSimpleBolts) AddLineBolts(radius);
}

void PowerCrossChipAffector::AddBoltFrom(IntVector2 start, Slot* to) {
    const auto bolt = game->CreateLightingBoltChip();
    if (!bolt) return;
    AddBolt(bolt, to);
    // AddBolt() has set the bolt up from the origin, so the true start must come after it, and the
    // end is put back to 0 for the new start. The start is a position, not a Slot, so it needs no
    // cell there.
    bolt->SetSlotPositions(start, to->position);
    bolt->SetStartPosition(game->LocalPositionOfCenter(start));
    bolt->SetEndPositionFromLerp(0);
}

void PowerCrossChipAffector::AddLineBolts(int radius) {
    struct Axis {
        IntVector2 along, ways[2];
    };
    // For each axis, 2 * radius + 1 parallel lines send a bolt both ways: at most 12 in all for
    // radius 1. A way without a cell gets none.
    for (const Axis& axis : {Axis{{0, 1}, {{1, 0}, {-1, 0}}}, Axis{{-1, 0}, {{0, -1}, {0, 1}}}})
        for (int j = -radius; j <= radius; j++)
            for (IntVector2 way : axis.ways) {
                const IntVector2 start = originSlot->position + axis.along * j;
                Slot* first = game->FirstSlotOnDirection(start, way);
                if (!first) continue;
                if (Slot* last = game->LastSlotOnDirection(first, way)) AddBoltFrom(start, last);
            }
}

void PowerCrossChipAffector::Clear() {
    for (Slot* slot : affectedSlots) slot->offsetPosition = Vec3(0);
    ReachChipAffector::Clear();
}

} // namespace ZVMatch3
