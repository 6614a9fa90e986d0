#pragma once

#include <memory>
#include <vector>

#include "match3/board/cells/slot_destroy_params.h"
#include "match3/board/levels/level_definition.h"
#include "match3/board/pieces/wobble_animation.h"

namespace ZVMatch3 {

class BurriedElements;
class BurriedElementView;
struct ChipTypeDef;
class Match3Game;
class Match3Goals;
class TransformView;

// A picture under several cells. It is dug out as soon as none of them is covered any more.
class BurriedElementPiece {
public:
    BurriedElementPiece(Match3Game& game, BurriedElements& owner,
                        const LevelDefinition::BurriedElement& element);

    Match3Game& game;
    BurriedElements& burriedElements;
    const LevelDefinition::BurriedElement elementDefinition;
    engine::Ref<BurriedElementView> burriedElementBehaviour;

    TransformView* View() const; // or none
    void Update(float deltaTime);
    // Looks whether it is free; the cell and the cause are those of the last cover, and may be none.
    void OnSlateDestroyed(Slot* destroyedSlot = nullptr, const SharedDestroyParams& destroyParams = nullptr);
    bool IsSlotBlocking(const Slot* slot) const; // it covers the picture
    bool ContainsPosition(IntVector2 position) const { return elementDefinition.ContainsPosition(position); }
    bool IsCompatibleWithPickupGoal(const Slot& slot, const ChipTypeDef& chipTypeDef) const;
    void Wobble(const WobbleAnimationSettings* settings);
    void RemoveFromGame(); // with its view

private:
    WobbleAnimation wobbleAnimation;
};

// All of a board.
class BurriedElements {
public:
    std::vector<std::shared_ptr<BurriedElementPiece>> elementPieces; // still in the ground

    void Init(Match3Game& game, const LevelDefinition& level);
    void Update(float deltaTime);
    void AddToGoalsAtStart(Match3Goals& goals) const;
    bool IsCompatibleWithPickupGoal(const Slot& slot, const ChipTypeDef& chipTypeDef) const;
    bool ContainsPosition(IntVector2 position) const; // those on belts are not asked
    void OnSlateDestroyed(Slot& slot, const SharedDestroyParams& destroyParams);
    void WobbleAll();
    // Out of the list; whoever still works on it keeps it.
    std::shared_ptr<BurriedElementPiece> Remove(const BurriedElementPiece& piece);

private:
    template <class Call>
    void ForEach(const Call& call);
};

} // namespace ZVMatch3
