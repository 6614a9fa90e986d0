#pragma once

#include <array>
#include <string>
#include <vector>

#include "classic/levels/chip_types.h"
#include "engine/pools.h"

namespace classic {

// A gem skin of the classic board: a picture for each colour that it has, by the colours' ids.
struct JewelPack {
    std::string id;
    std::array<std::string, MaxBlockColor> pictures; // empty: the board's own
    std::string shard;                               // what such a piece bursts into
};

// Dresses the pieces in the skin that the player has chosen, before any are made. It stands first in the
// scene.
class JewelPackManager : public engine::Component {
public:
    engine::Ref<engine::ObjectPool> poolBlock, poolEffect;
    std::vector<JewelPack> jewelPacks;

    void Created() override;
};

} // namespace classic
