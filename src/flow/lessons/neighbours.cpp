/*
 * Builds a sprite's name from person and face, such as people/baker_proud, and takes
 * people/somebody if there is none.
 */
#include "flow/lessons/neighbours.h"

#include "engine/draw/pictures.h"

namespace game {

const engine::Sprite* NeighbourPicture(const std::string& name, const std::string& face) {
    const std::string picture = "people/" + name + "_" + face;
    return engine::GetSprite(engine::HasSprite(picture) ? picture : "people/somebody");
}

} // namespace game
