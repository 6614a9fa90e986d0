/*
 * Places the two ends of a lightning bolt and builds the looks it comes in. Bolt makes an object
 * with the children "from" and "to", between which the lightning runs, and the setters move these
 * two. Init remembers its slots for later calls that follow the slots or their chips; an end
 * without a slot stays where it was put last.
 */
#include "match3/view/pieces/lighting_bolt.h"

#include "engine/motion/particles.h"
#include "match3/board/cells/slot.h"
#include "match3/board/pieces/chip.h"
#include "match3/view/ground/board_order.h"

namespace ZVMatch3 {

using engine::Builder;
using engine::Ref;
using engine::Vec3;

namespace {

Vec3 PlaceOf(const Slot& slot) { return slot.LocalPositionOfCenter() + slot.offsetPosition; }

// A chip on the move isn't drawn at its slot's place, so its view is asked first. Without a chip
// or a view the slot's own place serves.
Vec3 PlaceOfChip(const Slot& slot) {
    const Chip* chip = slot.GetSlotComponent<Chip>();
    const TransformView* view = chip ? chip->View() : nullptr;
    return view ? view->LocalPosition() : PlaceOf(slot);
}

} // namespace

void LightingBoltBehaviour::Init(Slot* start, Slot* end) {
    startSlot = start;
    endSlot = end;
    // The ends take places on the board as local positions, which fits only while this object
    // stands at its parent's origin.
    object->SetLocalPosition(Vec3(0));
    SetPositionFromSlots();
    if (start && end) SetSlotPositions(start->position, end->position);
    SetActive(true);
}

void LightingBoltBehaviour::HideParticle() {
    if (particleTransform) particleTransform->SetActive(false);
}

void LightingBoltBehaviour::SetStartPosition(Vec3 to) { bolt->from->SetLocalPosition(to); }
void LightingBoltBehaviour::SetEndPosition(Vec3 to) { bolt->to->SetLocalPosition(to); }

// The start must be set before, as it is read from the bolt. From x = 1 to a slot at x = 3, a
// share of 0.25 puts the end at 1.5.
void LightingBoltBehaviour::SetEndPositionFromLerp(float share) {
    if (endSlot) SetEndPosition(engine::Lerp(bolt->from->LocalPosition(), PlaceOf(*endSlot), share));
}

void LightingBoltBehaviour::SetPositionFromSlots() {
    if (startSlot) SetStartPosition(PlaceOf(*startSlot));
    if (endSlot) SetEndPosition(PlaceOf(*endSlot));
}

void LightingBoltBehaviour::SetPositionFromChips() {
    if (startSlot) SetStartPosition(PlaceOfChip(*startSlot));
    if (endSlot) SetEndPosition(PlaceOfChip(*endSlot));
}

// ---- their looks

namespace {

Ref<engine::Component> Bolt(const Builder& build, const char* name, const engine::Color& color, float width) {
    const Builder bolt = build.Child(name), from = bolt.Child("from"), to = bolt.Child("to");
    const auto view = bolt.Add<LightingBoltBehaviour>();
    view->bolt = bolt.Add<engine::Lightning>();
    view->bolt->from = &from.Object();
    view->bolt->to = &to.Object();
    view->bolt->color = color;
    view->bolt->width = width;
    view->bolt->sortingOrder = BoardOrder::Flying;

    // Hung under "to", the sparks follow the end without code of their own.
    const auto sparks = to.Child("sparks").Add<engine::ParticleSystem>();
    sparks->sortingOrder = BoardOrder::Flying + 1;
    // The sparks grow with the bolt: a width of 0.05 gives sizes from 0.06 to 0.11.
    sparks->settings = {.glows = true,
                        .loops = true,
                        .rate = 24,
                        .lifetime = {0.12f, 0.25f},
                        .speed = {0.5f, 1.6f},
                        .startSize = {width * 1.2f, width * 2.2f},
                        .colors = {color, engine::White},
                        .sizeOverLife = engine::Curve::Linear(0, 1, 1, 0)};
    view->particleTransform = sparks->object;
    return view;
}

Ref<engine::Component> ChipBolt(Builder& build) {
    return Bolt(build, "chip_bolt", {0.45f, 0.8f, 1, 1}, 0.05f);
}

Ref<engine::Component> PowerupBolt(Builder& build) {
    return Bolt(build, "powerup_bolt", {0.8f, 0.55f, 1, 1}, 0.06f);
}

} // namespace

std::vector<PieceLook> BoltLooks() {
    // Two piece types share the thin bolt's recipe.
    return {{PieceType::LightingBolt, {"chip_bolt", ChipBolt}},
            {PieceType::LightingBoltChip, {"chip_bolt", ChipBolt}},
            {PieceType::LightingBoltPowerup, {"powerup_bolt", PowerupBolt}}};
}

} // namespace ZVMatch3
