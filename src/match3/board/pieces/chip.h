#pragma once

#include "core/player/item_color.h"
#include "core/player/match3_enums.h"
#include "match3/board/pieces/chip_jump_behaviour.h"
#include "match3/board/pieces/monster_elements.h"
#include "match3/board/pieces/moving_piece.h"
#include "match3/board/pieces/wobble_animation.h"

namespace ZVMatch3 {

class GoalBase;

// A piece: a coloured chip, a power-up, a pickup, a falling element. What kinds can do is a table:
struct ChipTraits {
    bool canFormColorMatches : 1 = false;
    bool isPowerup : 1 = false;
    bool canBeTappedToActivate : 1 = false;
    bool isRocket : 1 = false;
    bool isPickupElement : 1 = false; // collected when destroyed, also by a match beside it
    bool isFallingPickupElement : 1 = false;
    bool isStoppingRocket : 1 = false;
};
constexpr ChipTraits TraitsOf(ChipType type) {
    switch (type) {
    case ChipType::Chip:
    case ChipType::MonsterChip: return {.canFormColorMatches = true};
    case ChipType::Bomb:
    case ChipType::SeekingMissle: return {.isPowerup = true, .canBeTappedToActivate = true};
    case ChipType::HorizontalRocket:
    case ChipType::VerticalRocket:
        return {.isPowerup = true, .canBeTappedToActivate = true, .isRocket = true};
    case ChipType::DiscoBall: return {.isPowerup = true};
    case ChipType::BunnyChip:
    case ChipType::MoreMovesChip: return {.isPickupElement = true};
    case ChipType::CookiePickup: return {.isPickupElement = true, .isStoppingRocket = true};
    case ChipType::FallingGingerbreadMan: return {.isFallingPickupElement = true};
    default: return {};
    }
}

class Chip final : public MovingPiece {
public:
    static constexpr ComponentKind Kind = ComponentKind::Chip;

    Chip();
    void Init(ChipType type, ItemColor color); // again, for a rocket that turns

    ChipType chipType = ChipType::Chip;
    ItemColor itemColor = ItemColor::Red;
    int itemLevel = 0;    // layers left of a pickup; of MoreMovesChip, its moves less 1
    int chipTag = 0;      // of a falling element, from its generator
    int carriesCoins = 0; // let go when it is destroyed

    bool CanFormColorMatches() const { return TraitsOf(chipType).canFormColorMatches; }
    bool IsPowerup() const { return TraitsOf(chipType).isPowerup; }
    bool CanBeTappedToActivate() const { return TraitsOf(chipType).canBeTappedToActivate; }
    bool IsRocket() const { return TraitsOf(chipType).isRocket; }
    bool IsPickupElement() const { return TraitsOf(chipType).isPickupElement; }
    bool IsFallingPickupElement() const { return TraitsOf(chipType).isFallingPickupElement; }
    bool IsStoppingRocket() const { return TraitsOf(chipType).isStoppingRocket; }
    int MoreMovesCount() const { return chipType == ChipType::MoreMovesChip ? itemLevel + 1 : 0; }
    bool CanBeDestroyed() const;

    // ---- goals
    bool IsPartOfActiveGoal() const;
    GoalBase* GoalOfFlowerOrPiece() const; // that of its flower, else its own; none if neither is open
    MonsterElements::MonsterElementPieces* PieceThatWillBeFedThisPiece() const; // that will eat it, or none
    void AddToGoalsAtStart(Match3Goals& goals) override;
    bool IsCompatibleWithPickupGoal(const ChipTypeDef& chipTypeDef) const override;

    // ---- the flower it may carry
    bool hasGrowingElement = false;
    engine::Ref<TransformView> growingElementGraphics;
    void AttachGrowingElement(engine::Ref<TransformView> graphics);
    void DestroyGrowingElement();

    bool isFeatherShown = false; // it sends a feather to the goal in its place

    // ---- events of its cell
    void OnAddedToSlot(Slot& slot) override;
    void OnUpdate(float deltaTime) override;
    void Wobble(const WobbleAnimationSettings* settings) override;
    SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams& destroyParams) override;
    SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                          const SharedDestroyParams& destroyParams) override;

    // ---- its ends
    void DestroyBomb(const SharedDestroyParams& destroyParams); // a power-up fires
    // Replaced during a disco ball's mix: it still counts for its goal.
    void RemoveFromGameWithPickupGoal(const SharedDestroyParams& destroyParams);
    void DoDestroyFallingPickupElement(); // it has reached an exit

    ChipJumpBehaviour jumpBehaviour;
    WobbleAnimation wobbleAnimation;

private:
    void UpdateView(TransformView& view, float deltaTime);
    GoalBase* GetActiveGoal() const; // that takes it; none if there is none
    void DestroyPowerup(const SharedDestroyParams& destroyParams);
    void DestroyPlain(const SharedDestroyParams& destroyParams, GoalBase* goal);
    void DoDestroyLevel(const SharedDestroyParams& destroyParams);
    void RefreshAnswersAtRest(); // they depend on its kind and its flower
};

} // namespace ZVMatch3
