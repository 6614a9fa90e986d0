/*
 * Builds the goals of a board from its level and answers how far they have come. A goal does not
 * store what was collected: it turns its config into a key and reads the shared counter of that
 * kind, so one pickup moves every goal that reads the same counter. Init has to run before the
 * questions, and once, because it appends goals and adds to the start counts.
 */
#include "match3/board/goals/match3_goals.h"

#include <algorithm>

#include "match3/board/game/board_geometry.h"
#include "match3/board/pieces/chip.h"
#include "match3/mechanics/growing_element_chip.h"

namespace ZVMatch3 {

// ---- keys

namespace {

ChipTypeDef KeyOf(ChipType chipType, ItemColor itemColor) {
    return {chipType, ChipTypeDef::HasColor(chipType) ? itemColor : ItemColor::Uncolored};
}

} // namespace

ChipTypeDef ChipTypeDef::Create(const GoalConfig& config) { return KeyOf(config.chipType, config.itemColor); }
ChipTypeDef ChipTypeDef::Create(const Chip& chip) { return KeyOf(chip.chipType, chip.itemColor); }

// ---- a goal

int GoalBase::CountAtStart() const {
    // The lookup may create an empty counter, even from this const method. A collect-all goal that
    // finds nothing at the start gets 0 and is complete at once.
    return config.IsCollectAllPresentAtStart()
               ? goals.GetChipTypeCounter(ChipTypeDef::Create(config)).countAtStart
               : config.collectCount;
}

int GoalBase::RemainingCount() const {
    // Two goals of one kind that ask for 10 and 20 stand at -2 and 8 after 12 pickups.
    return CountAtStart() - goals.GetChipTypeCounter(ChipTypeDef::Create(config)).count;
}

bool GoalBase::IsPartOfGoal(const ChipTypeDef& chipType) const {
    return ChipTypeDef::Create(config).IsEqual(chipType);
}

int GoalBase::ScoreForSlot(const Slot& slot) const {
    // Falling elements are not destroyed: what is in their way counts, see FillSlotData.
    if (config.chipType == ChipType::FallingGingerbreadMan || IsComplete() ||
        !slot.IsCompatibleWithPickupGoal(ChipTypeDef::Create(config)))
        return 0;
    const bool isPot =
        config.chipType == ChipType::GrowingElementPiece && slot.GetSlotComponent<GrowingElementChip>();
    // A plain chip or a pot gives 1 and other kinds 2, so a missile prefers the latter when all
    // else is equal.
    return config.chipType == ChipType::Chip || isPot ? 1 : 2;
}

// ---- all of them

void Match3Goals::Init(const LevelDefinition& levelDefinition, const BoardGeometry& geometry) {
    goalsDefinition = levelDefinition.goals;
    // Each goal keeps a reference to this object, which therefore must not be moved afterwards.
    for (const GoalConfig& config : goalsDefinition.goals)
        goals.push_back(std::make_unique<GoalBase>(config, *this));

    // These have yet to fall in, so the cells asked below cannot report them.
    GetChipTypeCounter({ChipType::FallingGingerbreadMan}).countAtStart +=
        int(levelDefinition.extraFallingElements.fallingElementsList.size());
    for (Slot* slot : geometry.board.slots)
        if (slot) slot->AddToGoalsAtStart(*this);
    geometry.board.burriedElements.AddToGoalsAtStart(*this);
    geometry.board.monsterElements.AddToGoalsAtStart(*this);
    geometry.board.carpet.AddToGoalsAtStart(*this);
}

ChipTypeCounter& Match3Goals::GetChipTypeCounter(const ChipTypeDef& chipTypeDef) {
    for (const auto& counter : chipTypeCounters)
        if (counter->chipTypeDef.IsEqual(chipTypeDef)) return *counter;
    // Counters are held by pointer, so references handed out earlier survive the growth of the
    // list.
    chipTypeCounters.push_back(std::make_unique<ChipTypeCounter>(ChipTypeCounter{chipTypeDef}));
    return *chipTypeCounters.back();
}

void Match3Goals::OnPickupGoal(GoalBase* goal) {
    if (goal) GetChipTypeCounter(ChipTypeDef::Create(goal->config)).count++;
}

// Also true for a level without goals.
bool Match3Goals::IsAllGoalsComplete() const { return std::ranges::all_of(goals, &GoalBase::IsComplete); }

bool Match3Goals::IsNothingLeftToCollect() const {
    // With 3 remaining and 3 in flight this is already true, while IsAllGoalsComplete waits until
    // they are counted.
    return std::ranges::all_of(goals,
                               [](const auto& goal) { return goal->RemainingCount() <= goal->onTheWay; });
}

GoalBase* Match3Goals::GetActiveGoal(const ChipTypeDef& chipTypeDef) const {
    for (const auto& goal : goals)
        if (goal->IsPartOfGoal(chipTypeDef) && !goal->IsComplete()) return goal.get();
    return nullptr;
}

std::vector<GoalBase*> Match3Goals::GetActiveGoals() const {
    std::vector<GoalBase*> active;
    for (const auto& goal : goals)
        if (!goal->IsComplete()) active.push_back(goal.get());
    return active;
}

} // namespace ZVMatch3
