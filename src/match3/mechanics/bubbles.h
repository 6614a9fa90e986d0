#pragma once

#include <vector>

#include "match3/board/cells/slot_component.h"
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
    void Init(Match3Game& on) { game = &on; }
    void OnUserMadeMove();
    void Update(float deltaTime) override;
    void OnBubbleBurst() { isAnyBubbleBurst = true; }
    void CancelSpread(); // of this move
    bool IsWaitingForBubblesToBurst();
    bool IsCleared(); // none are left, for good

private:
    bool IsSpreadPending() const;
    // Free cells beside a bubble, once for each bubble beside them.
    const std::vector<Slot*>& SlotsWhereCanPlaceNewBubble();

    Match3Game* game = nullptr;
    int movesCountWhenTookAction = 0; // the move whose spread was decided last
    bool isAnyBubbleBurst = false;    // since then
    bool isCleared = false;
    std::vector<Slot*> slotsWhereCanPlaceNewBubble;
};

} // namespace ZVMatch3
