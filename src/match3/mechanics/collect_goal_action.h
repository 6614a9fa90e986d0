#pragma once

#include <vector>

#include "match3/board/goals/match3_goals.h"
#include "match3/board/pieces/chip.h"
#include "match3/board/pieces/monster_elements.h"
#include "match3/mechanics/collect_action.h"

namespace ZVMatch3 {

// A destroyed piece that belongs to a goal flies to its icon, or into the monster that eats it, and counts
// when it lands.
class CollectGoalAction final : public CollectAction {
public:
    struct CollectGoalParams {
        GoalBase* goal = nullptr; // none: nothing is counted
        MonsterElements::MonsterElementPieces* monsterToFeed = nullptr;
        Chip* chip = nullptr;                     // leaves its cell, if it is still in one
        engine::Ref<TransformView> moveTransform; // flies in place of the piece's own view
        Match3Game* game = nullptr;
        Slot* chipSlot = nullptr;              // held for the first moments; may be none
        std::vector<Slot*> otherAffectedSlots; // as are these
        bool isExplosion = false, isMagicHat = false;
        IntVector2 explosionCentre;        // it is pushed away from there first
        SharedDestroyParams destroyParams; // may be none
        float delay = 0;                   // seconds
        bool skipScale = false, smallScale = false;
        int collectMoreMovesCount = 0; // moves that it brings

        bool IsFromRocket() const;
        bool IsCollectMoreMovesChip() const { return collectMoreMovesCount > 0; }
        TransformView* TransformToMove() const;
    };

    void Init(const CollectGoalParams& params);

private:
    engine::Routine Work() override;
    TransformView* View() const override { return collectParams.TransformToMove(); }
    engine::Routine PushAway();
    Growth GetGrowth() const;
    Flight GetFlight() const;
    engine::Vec3 StartPosition() const; // the view's, else the best guess there is

    CollectGoalParams collectParams;
    SlotComponentLock chipLock;
};

} // namespace ZVMatch3
