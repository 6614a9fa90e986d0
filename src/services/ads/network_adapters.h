#pragma once

#include "engine/scene_object.h"
#include "services/ads/ad_adapter.h"

namespace game {

// Puts the adapter of a network and format on an object; none if the network has no such ads.
engine::Ref<AdAdapter> AddAdapter(engine::SceneObject& object, AdNetwork network, AdFormat format);

} // namespace game
