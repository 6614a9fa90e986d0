#pragma once

#include "engine/scene_object.h"

namespace engine {

// Of this run: the second of two quick ones may not count (Input::secondTaps). A system panel takes it over.
struct LastTap {
    Ref<SceneObject> taker;
    Vec2 position{0};
    double time = -1; // the game's: nobody sees what comes during a long frame
};

} // namespace engine
