/*
 * Keeps the monsters of a board, each spread over a rectangle of cells with one component in each
 * slot there. A record counts chips twice, when they are sent off and when they arrive, and both
 * counts decide whether it wants more. Only arrivals make it collected.
 */
#pragma once

#include <memory>
#include <vector>

#include "engine/ref.h"
#include "match3/board/cells/slot_component.h"
#include "match3/board/levels/level_definition.h"

namespace ZVMatch3 {

struct ChipTypeDef;
class Match3Game;
class Match3Goals;
class MonsterElementView;
class TransformView;

// In every cell under a monster.
class MonsterElementSlotComponent final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::MonsterElementSlotComponent;
    // The component keeps chips from falling into its cell and holds back powerups there, but
    // rides along on a conveyor. It reports itself idle, as a waiting monster is not an action in
    // progress.
    MonsterElementSlotComponent()
        : SlotComponent(Kind, 1000,
                        Fixed | SlotAnswers{.isCreatePowerupWithThisSlotSuspended = true,
                                            .isPreventingOtherChipsToFallIntoSlot = true,
                                            .isMovingWithConveyor = true,
                                            .isIdle = true}) {}
};

// Monsters eat destroyed chips of their colour until they have had enough; then their cells are free.
class MonsterElements {
public:
    struct MonsterElementPieces {
        LevelDefinition::MonsterElement element;
        // Made through the board in Init. The entries stay here after OnCollected has removed the
        // components from the game.
        std::vector<MonsterElementSlotComponent*> slotComponents;
        engine::Ref<MonsterElementView> elementBehaviour;
        int collectedCount = 0;             // arrived
        int collectedAnimationsStarted = 0; // sent

        bool IsMoreChipsRequiredToCollect() const;
        bool IsCollected() const { return collectedCount >= element.numberToCollect; }
        TransformView* View() const; // or none
        engine::Vec3 LocalPositionOfCenter(const Match3Game& game) const;
        void OnStartCollectAnimation() { collectedAnimationsStarted++; }
        void OnCollected(Match3Game& game);
    };

    // Each record has its own allocation, so a pointer from GetPieceThatNeedsFeeding stays valid
    // when the vector grows.
    std::vector<std::unique_ptr<MonsterElementPieces>> pieces; // also those that have gone

    void Init(Match3Game& game, const LevelDefinition& level);
    void AddToGoalsAtStart(Match3Goals& goals) const;
    bool IsCompatibleWithPickupGoal(const Slot& slot, const ChipTypeDef& chipTypeDef) const;
    MonsterElementPieces* GetPieceThatNeedsFeeding(const ChipTypeDef& chipTypeDef) const; // or none
};

} // namespace ZVMatch3
