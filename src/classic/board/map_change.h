#pragma once

#include "engine/component.h"

namespace classic {

// A level of several maps goes on to the next one: it is built beside the board, and the camera glides there.
class MapChange : public engine::Component {
public:
    engine::Routine GoNextMapOrClear(); // ends at once after the last
};

} // namespace classic
