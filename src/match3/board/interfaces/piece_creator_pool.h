#pragma once

#include <memory>
#include <vector>

#include "core/player/item_color.h"
#include "core/player/match3_enums.h"

namespace engine {
class Component;
}
namespace game {
template <class T>
class ComponentPool;
}

namespace ZVMatch3 {

// Views are found on the object of what it hands out:
//     GetPool(PieceType::MultiLayerItem, ChipType::Box)->Next()->object->Get<MultiLayerItemView>()
using ViewPool = game::ComponentPool<engine::Component>;

// Which pool a view comes from.
enum class PieceType {
    Chip = 0,
    RocketPiece = 1,
    PowerupChip = 2,
    SlotLight = 3,
    Net = 4,
    MultiLayerItem = 5,
    Pipe = 6,
    JumpRamp = 7,
    ConveyorBelt = 8,
    SeekingMissile = 9,
    ChipDestroyParticles = 10,
    LightingBolt = 11,
    FallingElementExit = 12,
    SlotColorSlate = 13,
    BurriedBunny = 14,
    CarpetSpread = 15,
    WallBlocker = 16,
    ConveyorBeltPlate = 17,
    MovingElement = 18,
    SlotBackLight = 19,
    LightingBoltChip = 20,
    ChipFeather = 21,
    LightingBoltPowerup = 22,
    BubblePiece = 23,
    MonsterElement = 24,
    FlyingSaucer = 25,
    HammerAnimation = 26,
    Coin = 27,
    MagicHatBomb = 28,
    PointsDisplay = 29,
    SpecialGenerator = 30,
};

// Views of one type, for some kinds and colours only if these are listed. The first that fits is used: a
// plain chip asks without a kind.
struct PieceCreatorPool {
    PieceType type = PieceType::Chip;
    std::vector<ChipType> chipTypeList;
    std::vector<ItemColor> itemColorList;
    std::shared_ptr<ViewPool> pool;
};

} // namespace ZVMatch3
