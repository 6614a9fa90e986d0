#pragma once

#include <functional>

#include "engine/curve.h"
#include "engine/routine.h"
#include "match3/board/actions/board_action.h"
#include "match3/board/moves/swap_params.h"
#include "match3/board/pieces/chip.h"

namespace ZVMatch3 {

// Two pieces changing places before the player's eyes.
class SwapChipsAction final : public RoutineAction {
public:
    struct SwapChipsParams {
        Match3Game* game = nullptr;
        Slot* slot1 = nullptr;
        Slot* slot2 = nullptr;
        bool moveToSpecificPos = false; // to these cells, not each other's
        IntVector2 positionToMoveSlot1, positionToMoveSlot2;
        std::function<void()> onComplete;
        bool switchSlots = false;    // else each goes to its own cell
        bool scaleDownChip2 = false; // it shrinks instead of moving
    };

    void Init(const SwapChipsParams& params);

private:
    engine::Routine Work() override;
    engine::Routine MoveSingle(Slot* slot, IntVector2 to, bool isShrinking = false);

    SwapChipsParams chipParams;
    Lock* slotLock = nullptr;
};

// The player's swap: animates it, then clears matches, fires or mixes power-ups, or brings the pieces back.
class SwapToMatchAction final : public RoutineAction {
public:
    struct SwapActionProperties {
        Slot* slot1 = nullptr; // of the dragged piece
        Slot* slot2 = nullptr;
        bool isInstant = false;
        std::shared_ptr<LightingBolts> bolts;
        SwitchSlotsArguments switchSlotsArgument;
    };

    // What the two swapped pieces are to each other.
    struct PowerupList {
        std::vector<Chip*> powerupList, coloredChips;

        static PowerupList Of(const Slot& slot1, const Slot& slot2);
        void Add(Chip* chip); // to either list or both; nothing for none
        bool IsMixingPowerups() const { return powerupList.size() > 1; }
        bool IsMixingDiscoBallWithColorElement() const;
        bool IsContainingSingleActivateablePowerup() const; // no disco ball
        bool IsActivatingPowerup() const;
        Chip* FirstPowerup() const;
        ItemColor MixingColor() const;
        Chip* PowerupOfType(ChipType type) const;
        Chip* OtherPowerup(ChipType type) const; // the first of another type
        int CountChipType(ChipType type) const;
        int CountChipTypes(ChipType type1, ChipType type2) const;
    };

    void Init(Match3Game& game, const SwapActionProperties& properties);

private:
    engine::Routine Work() override;
    engine::Routine ShowSwap(SwapChipsAction::SwapChipsParams params); // of the two cells
    bool TakeEffect(const PowerupList& powerups);                      // false: the exchange brings nothing
    void SnapIntoPlace(Slot& slot) const;
    void FirePowerup(const PowerupList& powerups, const std::shared_ptr<SwapParams>& swapParams);
    engine::Routine DoMixPowerups(PowerupList powerups);
    void FireMix(const PowerupList& powerups, bool isHavingCarpet) const;
    void MultiplyByDiscoBall(const PowerupList& powerups, bool isHavingCarpet) const;
    void FireRockets(const PowerupList& powerups, int lines, bool isHavingCarpet) const; // each way
    void LaunchMissiles(const PowerupList& powerups, bool isHavingCarpet) const;
    void Explode(const PowerupList& powerups, int radius, bool isHavingCarpet) const;
    template <class Action, class... Params>
    void Start(Params&&... params) const;

    Match3Game* game = nullptr;
    SwapActionProperties swapProperties;
    Lock* slotLock = nullptr;
    std::vector<Slot*> allSlotsInMatch;
};

// Nudges a piece towards a neighbour that refuses it, and back.
class ShowSwapNotPossibleAction final : public RoutineAction {
public:
    struct SwapChipsParams {
        Match3Game* game = nullptr;
        Slot* slot1 = nullptr;
        IntVector2 positionToMoveSlot1;
        bool wobble = false; // the neighbour shakes
    };

    void Init(const SwapChipsParams& params);

private:
    engine::Routine Work() override;
    engine::Routine MoveSingle(engine::Vec3 from, engine::Vec3 to, engine::Curve curve);

    SwapChipsParams chipParams;
    Lock* slotLock = nullptr;
};

} // namespace ZVMatch3
