#pragma once

#include "classic/blockers/block_interface.h"

namespace classic {

class GreenSlimeParent;

// A part of the slime's body, around a piece.
class GreenSlimeChild : public BlockInterface {
public:
    engine::Ref<GreenSlimeParent> parentSlime;

    bool EnableBoosterHammer() const override { return true; }
    bool EnableBoosterCandyPack() const override { return true; }
    bool CanBeCrushedByNearSlot() const override { return true; }
    using BlockInterface::Initialize;
    void Initialize(engine::Ref<GreenSlimeParent> parent);
    void BlockCrush(int fromCrushId, int subId) override;

private:
    engine::Routine Pop();
};

// Grows by a cell after each turn. A hit stuns it for one, as does a hit on its body; only a hammer stops it
// for good.
class GreenSlimeParent : public BlockInterface {
public:
    bool CanBreeding = true, isCrushed = false;

    bool EnableBoosterHammer() const override { return !isCrushed; }
    void Initialize() override;
    void BlockCrush(int fromCrushId, int subId) override;
    void Breeding() { Run(DoBreeding()); }
    void CrushByBooster(Match3::BoosterType kind) override;

private:
    bool isEffecting = false;
    engine::Ref<engine::SceneObject> objCrushedEffect; // while it is stunned

    engine::Routine DoBreeding();
    engine::Routine Stun();
    engine::Routine WakeUp();
    engine::Routine Die();
    engine::Routine ShowBreeding();
    engine::Routine Grow(engine::Ref<Slot> target);
    engine::Routine ReachFor(engine::Ref<Slot> target);
    std::vector<engine::Ref<Slot>> FindAvailableSlot() const;
};

} // namespace classic
