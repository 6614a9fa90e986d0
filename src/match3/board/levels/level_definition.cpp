/*
 * Answers questions about a stored level and prepares a copy of it for play. Cells are found by
 * position through IndexOf; things over several cells are tested as rectangles. Portals and belts
 * are gathered from the cells on each call and point into slots, so they last only while that list
 * stays in place. Clone runs Repair on its copy, which fills up the cells before it looks at
 * tutorial moves and belts.
 */
#include "match3/board/levels/level_definition.h"

#include <algorithm>
#include <utility>

#include "engine/lists.h"
#include "engine/log.h"

namespace ZVMatch3 {
namespace {

// A rectangle of cells given by any two opposite corners.
struct CellRect {
    IntVector2 min, max;

    // Elements give their top left and bottom right cells while y grows upwards, so the corners
    // must be sorted: (2, 5) and (4, 4) give min (2, 4) and max (4, 5).
    CellRect(IntVector2 a, IntVector2 b)
        : min{std::min(a.x, b.x), std::min(a.y, b.y)}, max{std::max(a.x, b.x), std::max(a.y, b.y)} {}
    bool Contains(IntVector2 p) const { return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y; }
};

template <class Elements>
bool AnyContains(const Elements& elements, IntVector2 position) {
    return std::ranges::any_of(elements, [&](const auto& each) { return each.ContainsPosition(position); });
}

// In its list of cells; -1 where there is none.
int IndexOf(const LevelDefinition& level, IntVector2 position) {
    const LevelDefinition::Size size = level.size;
    // x has to be checked by itself: with a width of 12, (12, 0) would otherwise give index 12,
    // which is cell (0, 1).
    if (position.x < 0 || position.y < 0 || position.x >= size.width || position.y >= size.height) return -1;
    const int index = position.x + size.width * position.y;
    return index < int(level.slots.size()) ? index : -1;
}

} // namespace

// ---- cells

bool SlotDefinition::IsMonsterInSlot(const LevelDefinition& level) const {
    return level.monsterElements.HasElementsUnderPosition(position);
}

// Chain, net and ice stop a move in IsMoveSuspended, but not a match here.
bool SlotDefinition::IsFormingMatchesSuspended(const LevelDefinition& level) const {
    if (IsMonsterInSlot(level) || HasBox() || hasBubbles || HasSnowCover()) return true;
    return chipType != ChipType::Chip && chipType != ChipType::RandomChip &&
           chipType != ChipType::MonsterChip;
}

bool SlotDefinition::IsMoveSuspended(const LevelDefinition& level) const {
    return IsMonsterInSlot(level) || HasBox() || HasChain() || HasNet() || HasIce() || hasBubbles ||
           HasSnowCover();
}

const SlotDefinition* LevelDefinition::GetSlot(IntVector2 position) const {
    const int index = IndexOf(*this, position);
    return index < 0 ? nullptr : &slots[index];
}

SlotDefinition* LevelDefinition::GetSlot(IntVector2 position) {
    const int index = IndexOf(*this, position);
    return index < 0 ? nullptr : &slots[index];
}

void LevelDefinition::SetSlot(IntVector2 position, const SlotDefinition& slot) {
    // The position inside slot is copied too, so it must already equal the one given; the belt
    // search steps on from it.
    if (SlotDefinition* there = GetSlot(position)) *there = slot;
}

void LevelDefinition::EnsureSizeAndInit() {
    for (int y = 0; y < size.height; y++)
        for (int x = 0; x < size.width; x++) {
            // Going row by row, index is at most one past the last entry, so one new cell is
            // enough; by default it is a hole. Growth can move the list and end pointers from
            // GetSlot.
            const auto index = size_t(x + size.width * y);
            if (slots.size() <= index) slots.emplace_back();
            // The place in the list decides the position, whatever was stored: with width 12,
            // entry 27 becomes (3, 2). A changed width thus moves the cells already there.
            slots[index].position = {x, y};
        }
}

const GeneratorSlotSettings* LevelDefinition::GetGeneratorSlotSettings(int index) const {
    if (index < 0 || index >= int(generatorSlotSettings.size())) return nullptr;
    return &generatorSlotSettings[index];
}

std::vector<ItemColor> LevelDefinition::Colors() const {
    std::vector<ItemColor> colors;
    for (const ChipSetting& setting : generationSettings.chipSettings) {
        if (setting.chipType != ChipType::Chip) continue;
        if (!engine::Contains(colors, setting.itemColor))
            colors.push_back(setting.itemColor);
        else
            engine::LogError("DUPLICATE AVAILABLE COLORS");
    }
    const auto addFirst = [&](int count) {
        for (int i = 0; i < count; i++) colors.push_back(static_cast<ItemColor>(i));
    };
    // numChips counts only when nothing is configured; 3 gives the colours of value 0, 1 and 2.
    // Settings without any ChipType::Chip leave the list empty and get the five below.
    if (!generationSettings.IsConfigured()) addFirst(numChips);
    if (colors.empty()) {
        engine::LogError("LEVEL {} HAS NO COLORS", name);
        addFirst(5);
    }
    return colors;
}

int LevelDefinition::CountChips(ChipType chipType) const {
    // Counted in cells, not in pictures: one of 2 by 3 adds 6.
    if (chipType == ChipType::BurriedElement) return burriedElements.CountAllElements();
    int count = 0;
    for (const SlotDefinition& slot : slots) {
        if (slot.chipType == chipType) count++;
        // For carpets, the cells that have none are counted.
        if (chipType == ChipType::Carpet && !slot.hasCarpet) count++;
    }
    if (chipType == ChipType::FallingGingerbreadMan)
        count += int(extraFallingElements.fallingElementsList.size());
    return count;
}

// ---- tutorial moves

bool LevelDefinition::TutorialMatch::Contains(IntVector2 position) const {
    return position == slotToSwipe || position == exchangeSlot || engine::Contains(matchingSlots, position);
}

void LevelDefinition::TutorialMatch::OffsetAllSlots(IntVector2 offset) {
    exchangeSlot += offset;
    slotToSwipe += offset;
    for (IntVector2& slot : matchingSlots) slot += offset;
}

// ---- elements over several cells

IntVector2 LevelDefinition::BurriedElement::OppositeCornerPosition() const {
    // Rows count from the bottom, so the far corner lies below position: (2, 5) with an extent of
    // (2, 3) gives (3, 3).
    const IntVector2 extent = orientation == Orientation::Vertical ? size : size.Orthogonal();
    return position + IntVector2{extent.x - 1, 1 - extent.y};
}

bool LevelDefinition::BurriedElement::ContainsPosition(IntVector2 p) const {
    return CellRect(position, OppositeCornerPosition()).Contains(p);
}

int LevelDefinition::BurriedElements::CountAllElements() const {
    int count = 0;
    for (const BurriedElement& element : elements) count += element.size.x * element.size.y;
    return count;
}

void LevelDefinition::BurriedElements::MoveByOffset(IntVector2 offset) {
    for (BurriedElement& element : elements) element.position += offset;
}

bool LevelDefinition::BurriedElements::HasElementsUnderPosition(IntVector2 position) const {
    return AnyContains(elements, position);
}

IntVector2 LevelDefinition::MonsterElement::OppositeCornerPosition() const {
    return position + IntVector2{size.x - 1, 1 - size.y};
}

bool LevelDefinition::MonsterElement::ContainsPosition(IntVector2 p) const {
    return CellRect(position, OppositeCornerPosition()).Contains(p);
}

void LevelDefinition::MonsterElements::MoveByOffset(IntVector2 offset) {
    for (MonsterElement& element : elements) element.position += offset;
}

bool LevelDefinition::MonsterElements::HasElementsUnderPosition(IntVector2 position) const {
    return AnyContains(elements, position);
}

void LevelDefinition::ExchangeBurriedElementsForSmallOnes() {
    // Parts of a picture outside the board are dropped, and a cell under two pictures gets two
    // entries.
    std::vector<BurriedElement> small;
    for (const BurriedElement& element : burriedElements.elements)
        for (int x = 0; x < size.width; x++)
            for (int y = 0; y < size.height; y++)
                if (element.ContainsPosition({x, y}))
                    small.push_back({{x, y}, {1, 1}, BurriedElement::Orientation::Vertical});
    burriedElements.elements = std::move(small);
}

// ---- portals

int LevelDefinition::PortalIndexCount() const {
    int count = 0;
    // The highest entrance index plus one, not the number of portals: entrances 0 and 4 give 5. A
    // cell without an entrance adds nothing, as -1 + 1 is 0.
    for (const SlotDefinition& slot : slots) count = std::max(count, slot.portalEntranceIndex + 1);
    return count;
}

std::vector<LevelDefinition::Portal> LevelDefinition::GetAllPortals() const {
    std::vector<Portal> portals;
    // Either end can come first in slots. It starts a portal, and the other end then finds that
    // portal by the shared index. An end whose partner never comes stays alone, and IsValid is
    // false for it.
    const auto findOrAdd = [&](auto isOtherEnd) -> Portal& {
        auto found = std::ranges::find_if(portals, isOtherEnd);
        return found != portals.end() ? *found : portals.emplace_back();
    };
    for (const SlotDefinition& slot : slots) {
        if (slot.IsPortalExit())
            findOrAdd([&](const Portal& portal) {
                return portal.HasEntranceIndex(slot.portalExitIndex);
            }).exitSlot = &slot;
        if (slot.IsPortalEntrance())
            findOrAdd([&](const Portal& portal) {
                return portal.HasExitIndex(slot.portalEntranceIndex);
            }).entranceSlot = &slot;
    }
    return portals;
}

// ---- belts

IntVector2 LevelDefinition::ConveyorBeltLinearSegment::Direction() const {
    return slotList.empty() ? IntVector2::zero : EnterSlot()->conveyorDirection;
}

IntVector2 LevelDefinition::ConveyorBeltLinearSegment::ExitPosition() const {
    // This may lie off the board. The zero for an empty segment is also the position of a real
    // cell, so it can't serve as a sign of failure.
    return slotList.empty() ? IntVector2::zero : ExitSlot()->position + Direction();
}

bool LevelDefinition::ConveyorBeltLinearSegment::IsContaining(IntVector2 position) const {
    return engine::Contains(slotList, position, &SlotDefinition::position);
}

bool LevelDefinition::ConveyorBeltLinearSegment::IsContaining(const SlotDefinition* slotDef) const {
    return engine::Contains(slotList, slotDef);
}

IntVector2 LevelDefinition::ConveyorBelt::FirstPosition() const {
    return FirstSegment().EnterSlot()->position;
}

IntVector2 LevelDefinition::ConveyorBelt::LastPosition() const { return LastSegment().ExitSlot()->position; }

bool LevelDefinition::ConveyorBelt::IsContaining(IntVector2 position) const {
    return std::ranges::any_of(segmentList,
                               [&](const auto& segment) { return segment.IsContaining(position); });
}

bool LevelDefinition::ConveyorBelts::IsPartOfConveyor(IntVector2 position) const {
    return std::ranges::any_of(conveyorBeltList,
                               [&](const ConveyorBelt& belt) { return belt.IsContaining(position); });
}

bool LevelDefinition::ConveyorBelts::IsPartOfLinearSegmentList(const SlotDefinition* slotDef) const {
    return std::ranges::any_of(linearSegmentsList,
                               [&](const auto& segment) { return segment.IsContaining(slotDef); });
}

const LevelDefinition::ConveyorBeltLinearSegment*
LevelDefinition::ConveyorBelts::SegmentPriorTo(const ConveyorBeltLinearSegment& segment) const {
    // The exit may lead into any cell of the segment, not just its first. If several lead there,
    // the first in the list is taken.
    for (const auto& each : linearSegmentsList)
        if (segment.IsContaining(each.ExitPosition())) return &each;
    return nullptr;
}

const LevelDefinition::ConveyorBeltLinearSegment*
LevelDefinition::ConveyorBelts::SegmentAfter(const ConveyorBeltLinearSegment& segment) const {
    for (const auto& each : linearSegmentsList)
        if (each.IsContaining(segment.ExitPosition())) return &each;
    return nullptr;
}

namespace {

using Segment = LevelDefinition::ConveyorBeltLinearSegment;

// The straight run that a cell lies in.
Segment SegmentThrough(const LevelDefinition& level, const SlotDefinition& cell) {
    // Must not be zero, or the walk back would never leave its cell; GetConveyorBelts asks
    // IsConveyorDirectionSet first.
    const IntVector2 direction = cell.conveyorDirection;
    const auto sameRun = [&](IntVector2 position) {
        const SlotDefinition* slot = level.GetSlot(position);
        const bool isSame = slot && slot->IsConveyorDirectionSet() && slot->conveyorDirection == direction;
        return isSame ? slot : nullptr;
    };
    // Back to the first cell, then forward, so the cells are in order of travel whichever one was
    // given. In a run to the right from (2, 0) to (5, 0), (4, 0) leads back to (2, 0) and gives
    // four cells.
    const SlotDefinition* start = &cell;
    while (const SlotDefinition* before = sameRun(start->position - direction)) start = before;

    Segment segment;
    for (const SlotDefinition* slot = start; slot; slot = sameRun(slot->position + direction))
        segment.slotList.push_back(slot);
    return segment;
}

// The belt that a segment belongs to; empty for one that joins itself elsewhere than at its start.
LevelDefinition::ConveyorBelt BeltThrough(const LevelDefinition::ConveyorBelts& belts,
                                          const Segment& segment) {
    // The segment must be an element of linearSegmentsList and not a copy, as the tests for having
    // come round compare addresses.
    const size_t most = belts.linearSegmentsList.size();
    size_t steps = 0;
    const Segment* first = &segment;
    while (const Segment* before = belts.SegmentPriorTo(*first)) {
        if (before == &segment) {
            first = &segment;
            break;
        }
        steps++;
        // More steps than there are segments means that the walk goes round without meeting the
        // one it began with.
        if (steps > most) return {};
        first = before;
    }

    LevelDefinition::ConveyorBelt belt;
    for (const Segment* each = first; each; each = belts.SegmentAfter(*each)) {
        // Must come before the count below: a ring of all four segments gets back to first with
        // four in the list, and would otherwise be refused.
        if (each == first && !belt.segmentList.empty()) {
            belt.isLoop = true;
            break;
        }
        // Another segment after this many means that one came twice. If A leads to B, B to C and C
        // back to B, the walk from A ends here after three.
        if (belt.segmentList.size() == most) return {};
        belt.segmentList.push_back(*each);
    }
    return belt;
}

} // namespace

LevelDefinition::ConveyorBelts LevelDefinition::GetConveyorBelts() const {
    // All runs are gathered before any are joined: BeltThrough looks through the whole list and
    // holds pointers into it, so it must not grow by then.
    ConveyorBelts belts;
    for (const SlotDefinition& slot : slots)
        if (slot.IsConveyorDirectionSet() && !belts.IsPartOfLinearSegmentList(&slot))
            belts.linearSegmentsList.push_back(SegmentThrough(*this, slot));

    for (const Segment& segment : belts.linearSegmentsList) {
        // Passes over segments that an earlier belt took in. A refused belt claims none, so its
        // other segments are still tried.
        if (belts.IsPartOfConveyor(segment.EnterSlot()->position)) continue;
        ConveyorBelt belt = BeltThrough(belts, segment);
        if (belt.segmentList.empty())
            engine::LogError("CONVEYOR LIST HAS MULTIPLE ENTRIES");
        else
            belts.conveyorBeltList.push_back(std::move(belt));
    }
    return belts;
}

// ---- the whole level

LevelDefinition LevelDefinition::Clone() const {
    LevelDefinition clone = *this;
    clone.lockLevelForEditing = false;
    clone.description.clear();
    clone.notes.clear();
    clone.tags.clear();
    clone.versionIndex = 0;
    clone.Repair();
    return clone;
}

namespace {

bool IsOnBoard(const LevelDefinition& level, IntVector2 position) {
    // Only slotType decides: a cell with holeBlocker set still counts as on the board, though
    // HasHoleInSlot is true for it.
    const SlotDefinition* slot = level.GetSlot(position);
    return slot && slot->slotType != SlotType::Empty;
}

void LeaveOutTutorialMovesOffBoard(LevelDefinition& level) {
    const auto isOnBoard = [&](IntVector2 position) { return IsOnBoard(level, position); };
    for (LevelDefinition::TutorialMatch& match : level.tutorialMatches) {
        if (!match.isEnabled) continue;
        // One bad cell turns off the whole move, but it stays in the list, so the indexes of the
        // others hold.
        match.isEnabled = isOnBoard(match.slotToSwipe) && isOnBoard(match.exchangeSlot) &&
                          std::ranges::all_of(match.matchingSlots, isOnBoard);
        if (!match.isEnabled)
            engine::LogError("Level {} has a tutorial move outside the board; it is left out", level.name);
    }
}

void LeaveOutBeltsOverHoles(LevelDefinition& level) {
    // SegmentThrough doesn't look at slotType, so a run can cross a hole. The cells of the whole
    // belt are collected, not just those over the hole.
    std::vector<IntVector2> broken;
    for (const LevelDefinition::ConveyorBelt& belt : level.GetConveyorBelts().conveyorBeltList) {
        std::vector<IntVector2> cells;
        for (const auto& segment : belt.segmentList)
            for (const SlotDefinition* slot : segment.slotList) cells.push_back(slot->position);
        if (std::ranges::all_of(cells, [&](IntVector2 cell) { return IsOnBoard(level, cell); })) continue;
        engine::LogError("Level {} has a belt over a hole; it is left out", level.name);
        broken.insert(broken.end(), cells.begin(), cells.end());
    }
    for (IntVector2 cell : broken) level.GetSlot(cell)->isPartOfConveyor = false;
}

} // namespace

void LevelDefinition::Repair() {
    // Has to be asked before the cells are filled up, since the list is long enough afterwards. A
    // negative size counts as 0; cast straight to size_t it would become huge.
    if (slots.size() < size_t(std::max(0, size.width)) * size_t(std::max(0, size.height)))
        engine::LogError("Level {} has fewer cells than its size; the others are holes", name);
    EnsureSizeAndInit();
    LeaveOutTutorialMovesOffBoard(*this);
    LeaveOutBeltsOverHoles(*this);
    // Such a monster is only reported; the level keeps it.
    for (const MonsterElement& monster : monsterElements.elements)
        if (monster.numberToCollect < 1)
            engine::LogError("Level {} can't be won: a monster in it wants nothing", name);
}

} // namespace ZVMatch3
