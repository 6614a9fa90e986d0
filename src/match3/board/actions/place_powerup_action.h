#pragma once

#include <functional>

#include "engine/routine.h"
#include "match3/board/actions/board_action.h"
#include "match3/board/pieces/chip.h"

namespace ZVMatch3 {

// Turns a cell's piece into a power-up: start boosters, bought moves, the moves left after a win.
class PlacePowerupAction final : public RoutineAction {
public:
    struct Parameters {
        Match3Game* game = nullptr;
        ChipType powerup = ChipType::Bomb;
        float initialDelay = 0;                  // seconds
        int addCoins = 0;                        // that it carries
        Slot* slotWhereToPlacePowerup = nullptr; // none: a random one that suits it
        bool internalAnimation = false;          // grows in by itself, else like one from a match
        std::function<void()> onComplete;        // also when no cell is left for it
    };

    void Init(const Parameters& placement);

    // The same random choice without placing anything; none if there is no cell for it.
    static Slot* GetSlotThatCanBeReplacedWithPowerup(Match3Game& game, ChipType powerup);

private:
    engine::Routine Work() override;
    engine::Routine Place();
    engine::Routine GrowIn();

    Parameters parameters;
    Slot* slot = nullptr;
    Lock* slotLock = nullptr;
};

} // namespace ZVMatch3
