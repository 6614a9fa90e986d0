#pragma once

#include "core/player/match3_enums.h"
#include "match3/board/cells/slot_component.h"

namespace ZVMatch3 {

class MagicHatView;

// Every hit pulls a bunny out of it, for ever.
class MagicHat final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::MagicHat;

    MagicHat();
    void Init(engine::Ref<MagicHatView> view); // may be none

    bool IsCompatibleWithPickupGoal(const ChipTypeDef& chipTypeDef) const override;
    void OnUpdate(float deltaTime) override;
    SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams& destroyParams) override;
    SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                          const SharedDestroyParams& destroyParams) override;

private:
    void CreateBunny(const SharedDestroyParams& destroyParams);

    engine::Ref<MagicHatView> hatBehaviour;
    float timeSinceBunnyCollected = 100; // it starts fully out
};

// A hit launches a power-up from it: a bomb, a rocket or a missile. Then it takes a while to be ready again.
class MagicHatBomb final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::MagicHatBomb;

    MagicHatBomb();
    // The view may be none; a count below 1 lets it launch for ever.
    void Init(engine::Ref<MagicHatView> view, int itemCount, ChipType type);

    bool IsUp() const; // ready
    void OnUpdate(float deltaTime) override;
    SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams& destroyParams) override;
    SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                          const SharedDestroyParams& destroyParams) override;

private:
    void FireRocket();
    void Carry(ChipType powerup); // to a cell that suits it, if there is one

    engine::Ref<MagicHatView> hatBehaviour;
    ChipType chipType = ChipType::MagicHatSeekingMissle;
    bool hasBombsCount = true; // it goes after its last launch
    int bombsCount = 3;
    int bombsFired = 0;
    float timeSinceMissleLaunched = 100; // it starts ready
    int lastBombLaunchedMove = -1;
    float timeSinceUp = 0;
};

} // namespace ZVMatch3
