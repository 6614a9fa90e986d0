#pragma once

#include "core/scenes/sprite_sorting_settings.h"
#include "effects/frames/distorted_image_renderer.h"
#include "engine/draw/mesh_renderer.h"

namespace game {

// The same frame in the scene: set its corners, then call CreateGeometry(). Later changes are seen after
// another call.
class DistortedSprite : public engine::Component {
public:
    DistortedImageRenderer distortedImageRenderer;
    SpriteSortingSettings sortingSettings;

    void CreateGeometry();

private:
    engine::ui::MeshBuilder vertexHelper;
};

} // namespace game
