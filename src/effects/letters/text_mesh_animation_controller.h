#pragma once

#include <string>
#include <vector>

#include "engine/curve.h"
#include "engine/draw/mesh_renderer.h"

namespace game {

// A text on a sheet through which a wave runs from left to right: behind it the columns unfold out of the
// right half to their places.
class TextMeshAnimationController : public engine::Component {
public:
    float t = 0;                  // where the wave is, moved from outside: 0 the left end, 1 the right one
    engine::Curve scaleCurve;     // a column's height, by its distance from the wave; 0.5 is the wave itself
    engine::Curve translateCurve; // how far it has unfolded
    float delay = 0;              // a column unfolds so much sooner than the wave comes
    float leftScale = 1, rightScale = 1; // above 1 the wave is shorter on that side
    int width = 30, height = 10;         // cells, each a unit long
    std::string sortingLayerName = "Default";
    int sortingOrder = 1;
    engine::Ref<engine::MeshRenderer> picture; // on which the sheet is drawn

    void Animate(float at);
    void Started() override;
    void Update() override { Animate(t); }

private:
    std::vector<engine::Vec3> cachedVertices; // at rest
};

} // namespace game
