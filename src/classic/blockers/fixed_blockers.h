#pragma once

#include "classic/blockers/block_interface.h"
#include "classic/levels/board_position.h"
#include "classic/levels/goals.h"
#include "classic/levels/pool_names.h"
#include "engine/motion/animator.h"

// Blockers that stay where they are until they are broken.
namespace classic {

// Bars of chocolate around a piece: it takes one hit, and the piece stays.
class ChocolateJail : public BlockInterface {
public:
    bool EnableBoosterHammer() const override { return true; }
    bool EnableBoosterCandyPack() const override { return true; }
    void Initialize() override;
    void BlockCrush(int fromCrushId, int subId) override;
    bool IsPlayedAs(IdleAnimationType type) const override { return type == aniType; }
    void PlayIdleAnimation(IdleAnimationType type, std::shared_ptr<AnimationProperty> property) override;
    void Destroyed() override;

private:
    engine::Routine Melt();
};

// A cracker of one to three layers.
class Crunky : public BlockInterface {
public:
    int level = 1;

    bool EnableBoosterHammer() const override { return true; }
    bool EnableBoosterCandyPack() const override { return true; }
    bool CanBeCrushedByNearSlot() const override { return true; }
    void Initialize() override;
    void BlockCrush(int fromCrushId, int subId) override;
};

// Ground to dig up, in one to three layers. Some hides candy, treasure, a bomb or moves.
class Dig : public BlockInterface {
public:
    int level = 1;

    bool EnableBoosterHammer() const override { return true; }
    bool CanBeCrushedByNearSlot() const override { return true; }
    void Initialize() override;
    void BlockCrush(int fromCrushId, int subId) override;

private:
    engine::Routine Break();
    engine::Routine ThrowFind(SpawnStringGamePlayingType what, CollectBlockType goal);
    void ClearAround();
    void ClearColumn();
    void GiveMoves();
};

// Where a digging level has no cell: nothing gets through.
class DigBlank : public BlockInterface {
public:
    bool CanBeCrushedByNearSlot() const override { return true; }
    void Initialize() override;
    void BlockCrush(int, int) override {}
};

// Hits of any carton raise the milk by a row. At the height of the bells all of them are done, and crackers
// come.
class MilkCarton : public BlockInterface {
public:
    bool EnableBoosterHammer() const override { return true; }
    bool EnableBoosterCandyPack() const override { return true; }
    void Initialize() override;
    void BlockCrush(int fromCrushId, int subId) override;
    void DestroyMilkCarton() { RemoveBlock(); }
};

// Closed chocolates with a number: the next one opens, and becomes a piece, when the one before has gone.
class NumberChocolateBlock : public BlockInterface {
public:
    int colorID = 4, inOrder = 1;

    bool EnableBoosterCandyPack() const override { return true; }
    bool CanBeCrushedByNearSlot() const override { return true; }
    void Initialize() override;
    void BlockCrush(int, int) override {}
    void ActiveNumberChocolate(int order);
};

// Candies roll into it.
class Pocket : public BlockInterface {
public:
    bool EnableBoosterCandyPack() const override { return true; }
    bool CanBeCrushedByNearSlot() const override { return true; }
    void Initialize() override { HoldCell(); }
    void BlockCrush(int, int) override {}
    void GoalIn(Side direction);

private:
    engine::Routine Collect(Side direction);
};

// No hit opens it, only the player's finger: see input/fruits_box_control.h.
class FruitsBox : public BlockInterface {
public:
    void Initialize() override;
    void BlockCrush(int, int) override {}
    void RemoveBlock();
};

// A drink of one to three layers that only its own colour can open.
class SpriteDrink : public BlockInterface {
public:
    int DrinkID = 1, Level = 3;

    bool EnableBoosterHammer() const override { return true; }
    bool EnableBoosterCandyPack() const override { return true; }
    bool CanBeCrushedByNearSlot() const override { return true; }
    void Initialize() override;
    void BlockCrush(int fromCrushId, int subId) override;
    void CrushByBooster(Match3::BoosterType) override { CrushByForce(); }
    bool CrushByRing(bool isBooster) override;
    void CrushByForce(); // whatever the colour
};

} // namespace classic
