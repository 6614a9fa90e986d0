#pragma once

#include <string>

#include "engine/draw/sprite.h"

namespace game {

// A neighbour down to the waist, turned to the right: the gardener, the baker or the sailor, with one of the
// faces glad, thoughtful, surprised and proud. Whoever isn't painted yet has a stand-in.
const engine::Sprite* NeighbourPicture(const std::string& name, const std::string& face = "glad");

} // namespace game
