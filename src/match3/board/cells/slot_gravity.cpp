#include <algorithm>

#include "engine/lists.h"
#include "engine/log.h"
#include "match3/board/cells/slot.h"
#include "match3/board/game/match3_game.h"

// Where the contents of a cell go. This runs for every cell in every step, so the cheap questions come first.

namespace ZVMatch3 {
namespace {

constexpr int MaxSearchDepth = 30;
constexpr int MaxDistanceToEnd = 100;

// A diagonal step leads around a corner, by one of the two cells beside it. It is closed when neither way is
// open and a wall has a part in that; holes alone don't close it.
bool IsDiagonalClosed(const Match3Game& game, IntVector2 from, const Gravity::SandflowDirection& step) {
    bool isAnyWalled = false;
    for (IntVector2 first : {step.direction, step.forceDirection}) {
        const IntVector2 corner = from + first;
        const bool isWalled =
            Slot::IsWallBetween(game, from, corner) || Slot::IsWallBetween(game, corner, from + step.offset);
        if (!isWalled && game.GetSlot(corner)) return false;
        isAnyWalled |= isWalled;
    }
    return isAnyWalled;
}

// Hands the targets in order to `use` until it answers true. Those that `isWanted` refuses are not looked at
// any closer.
template <class IsWanted, class Use>
void ForMoveTargets(const Slot& from, const IsWanted& isWanted, const Use& use) {
    const Match3Game& game = from.game;
    const auto directions = from.gravity.ForceDirections();
    if (directions.empty()) return;
    for (IntVector2 direction : directions) {
        Slot* to = game.GetSlot(from.position + direction);
        if (to && isWanted(*to) && !from.IsBlockingPath(direction) && !to->IsBlockingPath(-direction) &&
            use(MoveToSlotType::Gravity, *to))
            return;
    }
    const IntVector2 first = directions.front();
    for (Slot* to : from.portalDestinationSlots) {
        const auto exits = to->gravity.ForceDirections();
        if (!exits.empty() && isWanted(*to) && !from.IsBlockingPath(first) &&
            !to->IsBlockingPath(-exits.front()) && use(MoveToSlotType::Portal, *to))
            return;
    }
    for (Slot* to : from.jumpDestinationSlots)
        if (isWanted(*to) && !from.IsBlockingPath(first) && !to->IsBlockingPath(-first) &&
            use(MoveToSlotType::Jump, *to))
            return;
    for (const Gravity::SandflowDirection& step : from.gravity.SandflowDirections()) {
        Slot* to = game.GetSlot(from.position + step.offset);
        if (to && isWanted(*to) && !IsDiagonalClosed(game, from.position, step) &&
            use(MoveToSlotType::Sandflow, *to))
            return;
    }
}

constexpr auto Any = [](const Slot&) { return true; };

} // namespace

const std::vector<MoveToSlot>& Slot::AllMoveToSlots() {
    allMoveToSlots.clear();
    ForMoveTargets(*this, Any, [&](MoveToSlotType type, Slot& to) {
        allMoveToSlots.push_back({type, &to});
        return false;
    });
    return allMoveToSlots;
}

Slot* Slot::NextSlotToPushToWithoutSandflow() {
    Slot* next = nullptr;
    ForMoveTargets(*this, Any, [&](MoveToSlotType type, Slot& to) {
        if (type != MoveToSlotType::Sandflow) next = &to;
        return true; // sandflow comes last
    });
    return next;
}

void Slot::FillIncomingGravitySlots() {
    for (const MoveToSlot& target : AllMoveToSlots()) {
        auto& incoming = target.slot->incomingGravitySlots;
        if (target.type != MoveToSlotType::Sandflow && !engine::Contains(incoming, this))
            incoming.push_back(this);
    }
}

void Slot::SetMaxDistanceToEnd(int depth) {
    if (isMaxDistanceToEndSet) return;
    if (depth > MaxDistanceToEnd) {
        engine::LogError("LOOP DETECTED");
        maxDistanceToEnd = depth;
    } else {
        const auto targets = AllMoveToSlots(); // a copy: loops come back here
        for (const MoveToSlot& target : targets) target.slot->SetMaxDistanceToEnd(depth + 1);
        maxDistanceToEnd = 0;
        for (const MoveToSlot& target : targets)
            maxDistanceToEnd = std::max(maxDistanceToEnd, target.slot->maxDistanceToEnd);
        maxDistanceToEnd++;
    }
    isMaxDistanceToEndSet = true;
}

void Slot::ApplySlotGravity() {
    if (IsSlotGravitySuspended()) return;
    if (!IsSomethingMoveableByGravityInSlot()) {
        if (canGenerateChip) GenerateChip();
        return;
    }
    ForMoveTargets(
        *this, [](const Slot& to) { return to.CanAcceptFallingChip(); },
        [&](MoveToSlotType type, Slot& to) {
            // Diagonally only into what nothing from above can fill.
            if (type == MoveToSlotType::Sandflow && IsReacheableByGeneratorOrChip(&to)) return false;
            MoveContentsToSlotByGravity(to, {.isFromPortal = type == MoveToSlotType::Portal});
            return true;
        });
}

void Slot::MoveContentsToSlotByGravity(Slot& nextSlot, const MoveContentsToSlotParams& moveParams) {
    if (nextSlot.IsMoveIntoSlotSuspended()) return;
    for (size_t i = 0; i < components.size();) {
        SlotComponent* component = components[i];
        if (!component->Answers().isMovedByGravity) {
            i++;
            continue;
        }
        RemoveComponent(component);
        nextSlot.AddComponent(component);
        component->OnMovedBySlotGravity(*this, nextSlot, moveParams);
    }
}

// ---- what may still come

namespace {
enum class Look { Found, GoOn, Stop };
}

// Ways that meet again are looked at once, so many of them cost no more than one; again only by a shorter
// way, which leads further before the limit.
template <class Looker>
bool Slot::SearchAgainstGravity(const Looker& look, uint32_t search, int depth) {
    if (lastSearch == search && lastSearchDepth <= depth) return false;
    lastSearch = search;
    lastSearchDepth = depth;
    const Look seen = look(*this);
    if (seen != Look::GoOn) return seen == Look::Found;
    if (depth > MaxSearchDepth) {
        engine::LogErrorOnce("MAX DEPTH REACHED");
        return false;
    }
    return std::ranges::any_of(incomingGravitySlots, [&](Slot* incoming) {
        return incoming->SearchAgainstGravity(look, search, depth + 1);
    });
}

template <class Looker>
bool Slot::SearchAgainstGravity(const Looker& look) {
    return SearchAgainstGravity(look, ++game.board.gravitySearches, 0);
}

bool Slot::IsReacheableByGeneratorOrChip(Slot* slot) {
    return slot && slot->SearchAgainstGravity([](const Slot& at) {
        if (at.IsPreventingGravity()) return Look::Stop;
        return at.canGenerateChip || at.IsSomethingMoveableByGravityInSlot() ? Look::Found : Look::GoOn;
    });
}

Chip* Slot::FirstReacheableChip(Slot* slot) {
    Chip* found = nullptr;
    if (slot)
        slot->SearchAgainstGravity([&](const Slot& at) {
            found = at.chip;
            return found ? Look::Found : at.IsPreventingGravity() ? Look::Stop : Look::GoOn;
        });
    return found;
}

} // namespace ZVMatch3
