#pragma once

#include "rooms/scene/room_scene_data.h"

namespace ZVMatch3 {

class DecoratingScene3DSetup;

// The characters of a room, hidden until they play, and the layer in which they go behind and before its
// things.
void BuildPeople(const engine::Builder& room, const RoomSceneData& data, DecoratingScene& scene,
                 const DecoratingScene3DSetup& model);

} // namespace ZVMatch3
