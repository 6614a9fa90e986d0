#pragma once

#include <functional>
#include <string>
#include <vector>

#include "match3/board/levels/level_definition.h"

namespace ZVMatch3 {

// One thing that can be drawn onto the cells of a level. Touching a cell again gives the next layer, and
// after the last one takes the thing away.
struct LevelBrush {
    std::string name, picture;
    int layers = 1;
    std::function<int(const SlotDefinition&)> layerOf; // 0: it isn't there
    std::function<void(SlotDefinition&, int layer)> paint;
    int turned = 0; // the picture, in degrees

    int NextLayer(const SlotDefinition& slot) const { return (layerOf(slot) + 1) % (layers + 1); }
};

const std::vector<LevelBrush>& LevelBrushes();

} // namespace ZVMatch3
