#pragma once

#include "classic/blockers/block_interface.h"
#include "classic/levels/board_position.h"
#include "classic/levels/goals.h"
#include "classic/levels/pool_names.h"

namespace classic {

class Chip;
class KeptChip;

// It changes places with a neighbouring piece after each turn. One hit drives it away, to its goal.
class Crow : public BlockInterface {
public:
    Side dir = Side::Left;                    // where it looks
    engine::Ref<engine::SceneObject> ObjHide; // what is seen of it while it sits

    bool EnableBoosterHammer() const override { return true; }
    bool EnableBoosterCandyPack() const override { return true; }
    void Initialize() override;
    void BlockCrush(int fromCrushId, int subId) override;
    bool IsPlayedAs(IdleAnimationType type) const override { return type == IdleAnimationType::Crow; }
    void PlayIdleAnimation(IdleAnimationType type, std::shared_ptr<AnimationProperty> property) override;
    void MoveCrow() { Run(DoMoveCrow()); }

protected:
    struct Kind {
        CollectBlockType goal;
        SpawnStringGamePlayingType flying, attacked, leaving;
        float size;
    };
    virtual Kind Its() const;
    virtual engine::Routine DoMoveCrow();
    // Neighbouring pieces in the order of the sides that nobody else is after.
    template <class Wanted>
    std::vector<engine::Ref<Slot>> Neighbours(const Wanted& wanted) const;
    void Look(Slot& at);
    engine::Vec3 Facing() const { return {dir == Side::Left ? 1.0f : -1.0f, 1, 1}; } // as a scale
    engine::Routine FlyTo(engine::Ref<Slot> target);

private:
    engine::Routine RemoveCrow();
    void ChangePlaces(engine::Ref<Slot> target, const KeptChip& carried);
};

// It prefers to eat special pieces.
class MagicalCrow : public Crow {
public:
    void Initialize() override;

    bool IsPlayedAs(IdleAnimationType type) const override {
        return type == aniType || Crow::IsPlayedAs(type);
    }

    void PlayIdleAnimation(IdleAnimationType type, std::shared_ptr<AnimationProperty> property) override;

protected:
    Kind Its() const override;
    engine::Routine DoMoveCrow() override;

private:
    engine::Routine Attack(engine::Ref<Slot> target);
};

} // namespace classic
