/*
 * Rates cells in two stages. FillSlotData takes a snapshot with one record for each cell, first
 * from the cell itself and then from the falling pickups above it; the score methods turn those
 * records into an ActionScore. The missile searches refresh the snapshot themselves, but other
 * callers get the state of the last fill, and zero for the cell before the first one.
 * FreshActionScoreForDestroyingSlot asks the cell directly instead. The work lists are members, so
 * a new search overwrites the result of the one before.
 */
#include <algorithm>

#include "engine/lists.h"
#include "match3/board/game/board_geometry.h"
#include "match3/board/goals/match3_goals.h"
#include "match3/board/pieces/chip.h"

// What destroying a cell is worth for the goals, and where a missile should land.

namespace ZVMatch3 {

// The slot must belong to the board of the last fill, since only its position is looked up. The
// pointer holds until the next fill, which may resize the list.
const Match3Goals::SlotData* Match3Goals::DataOf(const Slot* slot) const {
    return slot && board ? &slotData[board->Index(slot->position)] : nullptr;
}

// ---- the records

void Match3Goals::FillSlotData(const BoardGeometry& geometry) {
    board = &geometry.board;
    slotsWithFallingPickups.clear();
    slotData.resize(board->slots.size());
    for (size_t i = 0; i < slotData.size(); i++) {
        Slot* slot = board->slots[i];
        SlotData& data = slotData[i];
        data = {.slot = slot};
        if (!slot) continue;
        const Chip* chip = slot->GetSlotComponent<Chip>();
        if (chip && chip->IsFallingPickupElement()) slotsWithFallingPickups.push_back(slot);
        for (const auto& goal : goals) {
            const int score = goal->ScoreForSlot(*slot);
            data.score += score;
            if (goal->config.chipType == ChipType::Chip) data.chipScore += score;
        }
        data.carpetScore = board->carpet.IsPossibleToAddCarpet(slot->position);
        data.blockingLevel = slot->TotalBlockerLevel();
        data.isAvailableToSelect = data.score > 0;
    }
    // This has to wait until all records are written: the loop above resets each one, and would
    // wipe out what a pickup had added to a cell further on.
    for (Slot* pickup : slotsWithFallingPickups) AddFallingPickup(*pickup);
}

// Whatever lies on its way down is worth clearing, the nearest first:
//
//     pickup        9 cells high
//     chip      8
//     chip      7
//     box       6   it falls no further
//     chip      -
void Match3Goals::AddFallingPickup(Slot& pickup) {
    // Only cells found to hold a falling pickup get here, so the chip is there.
    const ChipTypeDef key = ChipTypeDef::Create(*pickup.GetSlotComponent<Chip>());
    for (const auto& goal : goals) {
        if (!goal->IsPartOfGoal(key)) continue;
        fallPath.clear(); // gravity may lead in a circle
        int urgency = std::max(board->size.x, board->size.y);
        bool isBlocked = false;
        for (Slot* slot = &pickup; slot && !isBlocked && !engine::Contains(fallPath, slot);
             slot = slot->NextSlotToPushToWithoutSandflow()) {
            fallPath.push_back(slot);
            const Chip* chip = slot->GetSlotComponent<Chip>();
            const bool hasPiece = chip && (chip->chipType == ChipType::Chip || chip->IsPickupElement());
            isBlocked = slot->TotalBlockerLevelForFalling() > 0;
            // An empty cell gets no score but still uses up a step of urgency, so a chip behind a
            // gap counts as further away. A blocked cell is recorded too, and then ends the walk.
            if (isBlocked || hasPiece) {
                SlotData& data = slotData[board->Index(slot->position)];
                data.score++;
                data.isAvailableToSelect = true;
                // Where the paths of two pickups cross, score grows with both, but the urgency is
                // that of the nearer one: 8 and 5 give 8.
                data.fallingPickupScore = std::max(data.fallingPickupScore, urgency);
            }
            urgency--;
        }
    }
}

// ---- scores

ActionScore Match3Goals::ScoreOfNeighbours(const Slot& slot) const {
    ActionScore score;
    // Neighbours are rated without their own neighbours and without carpet, which keeps this to a
    // single step.
    for (Slot* neighbour : slot.NeigbourSlots())
        if (neighbour->IsDestroyedByMatchingNextTo()) score += ActionScoreForDestroyingSlot(neighbour);
    return score;
}

ActionScore Match3Goals::ActionScoreForDestroyingSlot(Slot* slot, bool isHavingCarpet,
                                                      bool includeNeighbours) const {
    ActionScore score;
    // The goals part adds yes-or-no answers, not points: a cell with score 4 where carpet could go
    // counts 2 when carpet is brought, otherwise 1.
    const SlotData* data = DataOf(slot);
    if (data && data->slot->IsDestroyable())
        score = {.goalsCount = data->isAvailableToSelect + (isHavingCarpet && data->carpetScore > 0),
                 .obstaclesDestroyed = data->blockingLevel > 0};
    if (slot && includeNeighbours) score += ScoreOfNeighbours(*slot);
    return score;
}

ActionScore Match3Goals::ActionScoreForDestroyingSwitchingSlots(Slot* exchangeSlot, Slot* slotToSwipe,
                                                                bool isHavingCarpet,
                                                                bool includeNeighbours) const {
    ActionScore score;
    const SlotData* data = DataOf(exchangeSlot);
    const SlotData* swiped = DataOf(slotToSwipe);
    if (data && swiped && data->slot->IsDestroyable()) {
        // Only the plain chips change places; blockers and pickup points stay with the cell. A
        // wanted chip (score 1, chipScore 1) replaced by an unwanted one gives 1 - 1 + 0 = 0, so
        // no goal is counted.
        const int scoreAfterSwap = data->score - data->chipScore + swiped->chipScore;
        score = {.goalsCount = (scoreAfterSwap > 0) + (isHavingCarpet && data->carpetScore > 0),
                 .obstaclesDestroyed = data->blockingLevel > 0};
    }
    if (exchangeSlot && includeNeighbours) score += ScoreOfNeighbours(*exchangeSlot);
    return score;
}

bool Match3Goals::IsDestroyingSlotCompleatingAGoal(Slot* slot, bool includeNeighbours) const {
    const SlotData* data = DataOf(slot);
    if (!data) return false;
    // It is enough that the cell counts for some goal; it need not be the last piece.
    if (data->isAvailableToSelect && data->slot->IsDestroyable()) return true;
    const auto& neighbours = slot->NeigbourSlots();
    return includeNeighbours && std::ranges::any_of(neighbours, [&](Slot* neighbour) {
               return neighbour->IsDestroyedByMatchingNextTo() && IsDestroyingSlotCompleatingAGoal(neighbour);
           });
}

ActionScore Match3Goals::FreshActionScoreForDestroyingSlot(Slot* slot) const {
    if (!slot || goals.empty()) return {};
    // Completed goals count here as well, and the obstacle part is the whole blocker level instead
    // of 0 or 1, so these scores should not be compared with those made from the records.
    const auto isForGoal = [&](const auto& goal) {
        return slot->IsCompatibleWithPickupGoal(ChipTypeDef::Create(goal->config));
    };
    return {.goalsCount = int(std::ranges::count_if(goals, isForGoal)),
            .obstaclesDestroyed = slot->TotalBlockerLevel()};
}

// ---- missiles

// The cells of the highest score; `score` answers below 0 for one that is out of the question. Without any,
// some of those that are blocked.
template <class Score>
const std::vector<Slot*>& Match3Goals::BestSlots(BoardGeometry& geometry, const Slot& originSlot,
                                                 const Score& score) {
    // Must come first: the rating functions read the records, directly or through DataOf.
    FillSlotData(geometry);
    bestSlotsForSeekingMissle.clear();
    potentialSlots.clear();

    const bool hasCarpet = originSlot.CanCarpetSpreadFromHereOrBeside();
    // Starting at 0 is what keeps out negative ratings: a cell with -1 enters the list but can
    // never equal the best.
    int best = 0, lastBlockingLevel = 0;
    for (const SlotData& data : slotData) {
        // Keeps the level of the last blocked cell in index order, not the highest: levels 2, 3, 1
        // leave 1.
        if (data.blockingLevel > 0) lastBlockingLevel = data.blockingLevel;
        const bool isUseful = data.isAvailableToSelect || (hasCarpet && data.carpetScore > 0);
        // The record of a hole is all zero, so the first test drops it before its null slot is
        // touched.
        if (!isUseful || !data.slot->IsDestroyable()) continue;
        potentialSlots.push_back({data.slot, score(data, hasCarpet)});
        best = std::max(best, potentialSlots.back().score);
    }
    // A second pass is needed because the best score is known only after all cells are rated.
    for (const SlotWithScore& potential : potentialSlots)
        if (potential.score == best) bestSlotsForSeekingMissle.push_back(potential.slot);
    // Holes have level 0 and cannot match here. With no blocked cell either, the result stays
    // empty, and the caller has to expect that.
    if (bestSlotsForSeekingMissle.empty() && lastBlockingLevel > 0)
        for (const SlotData& data : slotData)
            if (data.blockingLevel == lastBlockingLevel) bestSlotsForSeekingMissle.push_back(data.slot);
    return bestSlotsForSeekingMissle;
}

const std::vector<Slot*>& Match3Goals::BestSlotsForSeekingMissle(BoardGeometry& geometry, Slot& originSlot) {
    return BestSlots(geometry, originSlot, [](const SlotData& data, bool hasCarpet) {
        return data.TotalScore(hasCarpet) + data.fallingPickupScore;
    });
}

const std::vector<Slot*>& Match3Goals::BestSlotsForSeekingMissleWithChip(BoardGeometry& geometry,
                                                                         Slot& originSlot,
                                                                         ChipType otherChipType) {
    return BestSlots(geometry, originSlot, [&](const SlotData& data, bool hasCarpet) {
        // The cell the missile starts from is never its own target.
        if (data.slot == &originSlot) return -1;
        ActionScore sum;
        for (const Slot* slot : geometry.GetAreaOfEffect(otherChipType, data.slot->position)) {
            const SlotData& hit = *DataOf(slot);
            sum.goalsCount += hit.TotalScore(hasCarpet) + data.fallingPickupScore;
            // A blocker counts only where the cell brings no goal points, so that no cell is
            // counted on both sides.
            sum.obstaclesDestroyed += hit.score == 0 && hit.blockingLevel > 0;
        }
        // Goal points weigh double: 3 of them and one bare blocker make 1 + 2 * 3 = 7.
        return sum.GoalsAndObstaclesScore(2);
    });
}

} // namespace ZVMatch3
