#pragma once

#include <vector>

#include "match3/board/lock.h"
#include "match3/board/slot_component.h"
#include "match3/mechanics/board_component.h"

namespace ZVMatch3 {

// A bubble freezes its cell until it bursts.
class BubblesPieceBlocker final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::BubblesPieceBlocker;

    BubblesPieceBlocker();

    SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams& destroyParams) override;
    SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                          const SharedDestroyParams& destroyParams) override;

private:
    SlotDestroyResolution Burst();
};

// After every move in which none burst, one more grows beside those there are. The player waits until that is
// decided.
class BubblesBoardComponent final : public BoardComponent {
public:
    int movesCountWhenTookAction = 0; // the move whose spread was decided last

    void Init(Match3Game& game);
    void OnUserMadeMove();
    void Update(float deltaTime) override;
    void OnBubbleBurst(BubblesPieceBlocker& bubble);
    void CancelSpread(); // of this move
    bool IsWaitingForBubblesToBurst();
    bool IsCleared(); // none are left, for good

private:
    const std::vector<Slot*>& AllSlotsContainingBubbles();

    Match3Game* game = nullptr;
    bool isAnyBubbleBurst = false, isCleared = false;
    std::vector<Slot*> allSlotsList, slotsWhereCanPlaceNewBubble;
};

} // namespace ZVMatch3
