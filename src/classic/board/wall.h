#pragma once

#include "engine/component.h"

namespace classic {

// Between two cells: above (x, y) or to its right. It cuts the slanting ways beside it too.
class Wall : public engine::Component {
public:
    bool h = false; // it lies, above its cell
    int x = 4, y = 3;

    void Initialize(); // again whenever cells have moved; one between nothing goes
};

} // namespace classic
