/*
 * Turns a start booster into the piece it puts on the board; a type without a case becomes a
 * vertical rocket.
 */
#include "match3/board/levels/booster_config.h"

namespace ZVMatch3 {

ChipType BoosterConfig::BoosterToChipType(BoosterType booster) {
    switch (booster) {
    case BoosterType::BombBooster: return ChipType::Bomb;
    case BoosterType::DiscoBooster: return ChipType::DiscoBall;
    case BoosterType::SeekingMissle: return ChipType::SeekingMissle;
    default: return ChipType::VerticalRocket;
    }
}

} // namespace ZVMatch3
