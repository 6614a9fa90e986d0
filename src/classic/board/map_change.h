#pragma once

#include <vector>

#include "engine/component.h"
#include "engine/math.h"

namespace classic {

// A level of several maps goes on to the next one: it is built beside the board, and the camera glides there.
class MapChange : public engine::Component {
public:
    // All that moves along: those of the board and of its effects, and what stands behind the cells.
    std::vector<engine::Ref<engine::SceneObject>> cameras;

    engine::Routine GoNextMapOrClear(); // ends at once after the last

private:
    engine::Routine MoveNextMap();
    void BuildNextMap(engine::Vec3 place);
};

} // namespace classic
