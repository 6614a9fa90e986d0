#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "core/player/match3_enums.h"
#include "engine/ref.h"

namespace ZVMatch3 {

class Match3Game;
class Slot;

// A power-up of the player's, as the board needs it: its counts are kept by whoever owns the stock.
class PowerupStock {
public:
    virtual ~PowerupStock() = default;
    virtual PowerupType Type() const = 0;
    virtual int64_t OwnedCount() const = 0;
    virtual int64_t UsedCount() const = 0;
    virtual void SetUsedCount(int64_t count) = 0;
};

// The player picks a cell for a hammer.
struct PlacementCompleteArguments;
struct PlacementInitArguments {
    PowerupStock* powerup = nullptr;
    engine::Ref<Match3Game> game;
    std::function<void(const PlacementCompleteArguments&)> onComplete;
};
struct PlacementCompleteArguments {
    PlacementInitArguments initArguments;
    bool isSuccess = false;
    Slot* targetSlot = nullptr;

    bool IsCancel() const { return !isSuccess; }
};

} // namespace ZVMatch3
