#pragma once

#include <optional>

#include "core/player/match3_enums.h"
#include "core/sound/sfx_type.h"
#include "match3/board/cells/slot_component.h"
#include "match3/board/pieces/wobble_animation.h"

namespace ZVMatch3 {

// Nets, boxes and chains: layers over a cell, which a hit of the cell takes off, and for nets and boxes a
// match beside it. `blockerLevel` are the layers left. The three differ by their properties alone:
//
//     board.New<NetMatchOrDestroyNextToLock>(InitProperties::Box(slotDef.boxLevel,
//                                                                &settings.chipWobbleSettings));
class NetMatchOrDestroyNextToLock final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::NetMatchOrDestroyNextToLock;

    struct InitProperties {
        ChipType chipType = ChipType::Box; // for goals and particles
        int level = 1;
        int sortingOrder = 50;
        SlotAnswers answers;
        bool canFallthroughPickup = false;                       // the last hit takes the pickup below too
        const WobbleAnimationSettings* wobbleSettings = nullptr; // none: it never wobbles
        std::optional<SFXType> soundType;
        std::optional<ChipType> displayChipType; // what it looks like, if not like its kind

        static InitProperties Net();
        static InitProperties Box(int boxLevel, const WobbleAnimationSettings* wobble);
        static InitProperties Chain(int chainLevel, const WobbleAnimationSettings* wobble);
        ChipType DisplayChipType() const { return displayChipType.value_or(chipType); }
    };

    explicit NetMatchOrDestroyNextToLock(const InitProperties& properties);

    const InitProperties initProperties;

    void AddToGoalsAtStart(Match3Goals& goals) override;
    bool IsCompatibleWithPickupGoal(const ChipTypeDef& chipTypeDef) const override;
    void OnUpdate(float deltaTime) override;
    void Wobble(const WobbleAnimationSettings* settings) override;
    SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams& destroyParams) override;
    SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                          const SharedDestroyParams& destroyParams) override;

private:
    SlotDestroyResolution DestroyLayer(const SharedDestroyParams& destroyParams);

    WobbleAnimation wobbleAnimation;
};

} // namespace ZVMatch3
