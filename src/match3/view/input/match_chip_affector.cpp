/*
 * Shows a match as a preview by working on the cells and pieces themselves. Init stores the
 * arguments, creates the bolts and puts a swiped piece back at the start of its slide. Update then
 * advances the slide, sets scale and offset on the matching cells, brightens their pieces and
 * moves the bolts after them. The bolts stay in one list until they are handed over or Clear
 * removes them, and each handover empties that list. So a handover has to come before Clear if the
 * bolts are to live on.
 */
#include "match3/view/input/match_chip_affector.h"

#include <glm/geometric.hpp>

#include "core/basics/frame_time.h"
#include "engine/lists.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/view/input/slot_motions.h"

namespace ZVMatch3 {

using engine::Vec3;

// The bolts have to exist before UpdateMoveBehaviour(0), which hides them for the time of a slide.
// Without a swipe the same call switches them on at once.
void MatchChipAffector::Init(const InitArguments& initArguments) {
    arguments = initArguments;
    AddBolts();
    UpdateMoveBehaviour(0);
    PlaceBolts();
    if (!arguments.cameFromPosition) return; // who clears the match holds its cells
    // The board may be moving still, and the player shall get the match that he sees.
    Lock* lock = lockContainer.NewLock(
        {.isSlotGravitySuspended = true, .isChipGeneratorSuspended = true, .isSlotMatchingSuspended = true});
    lock->LockSlots(arguments.matchingSlots);
}

void MatchChipAffector::AddBolts() {
    Match3Game& game = *arguments.game;
    const bool isPlainSwipe = arguments.cameFromPosition && !arguments.isCreatingPowerup;
    // With this setting a plain swipe has an empty bolt list, and Update then leaves out the
    // trembling too.
    if (isPlainSwipe && game.Settings().swipeAffectorSettings.ignoreBoltsWithoutPowerup) return;
    for (Slot* slot : arguments.matchingSlots) {
        AddBolt(arguments.isCreatingPowerup ? game.CreateLightingBoltPowerup()
                                            : game.CreateLightingBoltChip(),
                arguments.originSlot, slot);
        // A neighbour that touches two cells of the match gets a bolt from each of them.
        for (Slot* neighbour : slot->NeigbourSlots()) {
            if (!neighbour->IsDestroyedByMatchingNextTo()) continue;
            if (engine::Contains(arguments.ignoreSlots, neighbour)) continue;
            const auto bolt = game.CreateLightingBoltChip();
            if (bolt) bolt->HideParticle();
            AddBolt(bolt, slot, neighbour);
        }
    }
}

void MatchChipAffector::AddBolt(engine::Ref<LightingBolt> bolt, Slot* from, Slot* to) {
    if (!bolt) return;
    bolt->Init(from, to);
    bolts.push_back(bolt);
}

// At share 0 the piece is drawn in the cell it came from, at 1 in its new one. The share has
// already passed through the move curve, so at a curve value of 0.5 the piece is halfway and the
// bolts are still hidden.
void MatchChipAffector::UpdateMoveBehaviour(float share) {
    if (arguments.cameFromPosition) {
        const Vec3 from = arguments.game->LocalPositionOfCenter(*arguments.cameFromPosition);
        const Vec3 to = arguments.originSlot->LocalPositionOfCenter();
        const Chip* moved = arguments.originSlot->GetSlotComponent<Chip>();
        if (moved && moved->View()) moved->View()->SetLocalPosition(engine::Lerp(from, to, share));
    }
    for (const auto& bolt : bolts)
        if (bolt) bolt->SetActive(!arguments.cameFromPosition || share >= 1);
}

void MatchChipAffector::PlaceBolts() {
    for (const auto& bolt : bolts)
        if (bolt) bolt->SetPositionFromChips();
}

void MatchChipAffector::SetBrightness(float brightness) {
    for (const Slot* slot : arguments.matchingSlots) {
        const Chip* chip = slot->GetSlotComponent<Chip>();
        if (chip && chip->View()) chip->View()->SetBrightness(brightness);
    }
}

void MatchChipAffector::Update() {
    const SwipeAffectorSettings& settings = arguments.game->Settings().swipeAffectorSettings;
    const float deltaTime = arguments.game->FrameTime();
    duration += deltaTime;
    angle += deltaTime * settings.angleSpeed;
    const float share = Share(duration, settings.moveDuration);
    UpdateMoveBehaviour(settings.moveCurve.Eval(share));

    // Trembling and brightness can be held back until the slide is over. This looks at the plain
    // share of time, not at the curve value that switches the bolts on.
    const bool isSliding = settings.offsetTillMoveEnd && share < 1 && arguments.cameFromPosition;
    const Vec3 centre = arguments.originSlot->LocalPositionOfCenter();
    const float scale = arguments.isCreatingPowerup ? settings.createPowerupScale : settings.upScale;
    for (Slot* slot : arguments.matchingSlots) {
        slot->offsetScale = {scale, scale, 1};
        // The origin cell has to be left out before the pull below: its distance to the centre is
        // zero, and normalizing that gives no valid direction.
        if (!arguments.cameFromPosition || slot == arguments.originSlot ||
            slot->IsSlotGravitySuspendedByComponent()) {
            slot->offsetPosition = Vec3(0); // it is held fast
            continue;
        }
        if (arguments.isCreatingPowerup)
            slot->offsetPosition =
                glm::normalize(centre - slot->LocalPositionOfCenter()) * settings.pullOffset;
        if (!isSliding && !bolts.empty())
            ShakeSlot(*slot, centre, settings.amplitude, settings.phaseOffsetMult, angle);
    }
    if (!isSliding) SetBrightness(settings.brightness);
    PlaceBolts();
}

void MatchChipAffector::Clear() {
    ChipAffectorBase::Clear();
    for (Slot* slot : arguments.matchingSlots) {
        slot->offsetScale = Vec3(1);
        slot->offsetPosition = Vec3(0);
    }
    SetBrightness(1);
    RemoveFromGame(bolts);
}

// Clearing the list passes the bolts on for good; otherwise a later Clear would remove them from
// under their new holder.
void MatchChipAffector::GiveLightingBoltsTo(LightingBolts& to) {
    to.insert(to.end(), bolts.begin(), bolts.end());
    bolts.clear();
}

// The move may begin before the slide has ended, so the piece is put into its new cell and the
// bolts are switched on before they leave.
void MatchChipAffector::AddToInputAffectorExport(InputAffectorExport& affectorExport) {
    SetBrightness(1);
    UpdateMoveBehaviour(1);
    affectorExport.affectorExports.push_back({arguments.originSlot, std::exchange(bolts, {})});
}

} // namespace ZVMatch3
