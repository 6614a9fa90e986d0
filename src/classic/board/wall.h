#pragma once

#include "engine/component.h"

namespace classic {

// Between two cells: above (x, y) or to its right. It cuts the slanting ways beside it too.
class Wall : public engine::Component {
public:
    bool h = false; // it lies, above its cell
    int x = 4, y = 3;

    // Called again whenever cells have moved. A wall that has lost one of its two cells is destroyed.
    void Initialize();
};

} // namespace classic
