#pragma once

#include "core/player/match3_enums.h"

namespace ZVMatch3 {

// A start booster.
struct BoosterConfig {
    BoosterType boosterType = BoosterType::BombBooster;

    ChipType GetChipType() const { return BoosterToChipType(boosterType); }
    static ChipType BoosterToChipType(BoosterType booster); // what it puts on the board

    bool operator==(const BoosterConfig&) const = default;
    FIELDS(boosterType)
};

} // namespace ZVMatch3
