#pragma once

#include "engine/curve.h"
#include "engine/ui/mesh_image.h"

namespace game {

// A speech bubble: a nine-slice whose outer edges are curves, and whose corners may be drawn in.
class BubbleImage : public engine::ui::MeshImage {
public:
    // A corner, and the edges that meet in it; they run counterclockwise, from the bottom left. A control
    // point is what pulls an edge near this corner: y is the way to the edge's other end, x the way to its
    // right side as seen from here, both as shares of its length. 0 for x draws it straight.
    struct VertexSettings {
        engine::Vec2 controlPoint1{0, 0.25f}; // of the edge that arrives: x > 0 pulls it inwards
        engine::Vec2 controlPoint2{0, 0.25f}; // of the one that leaves: x > 0 pulls it outwards
        float maxScale = 1;       // where the corner lies between the inner point (0) and its place (1)
        engine::Curve scaleCurve; // how it comes back to the edges

        static engine::Vec2 ToLocalControlPoint(engine::Vec2 fromVertex, engine::Vec2 toVertex,
                                                engine::Vec2 controlPoint);
    };
    VertexSettings bottomLeft, bottomRight, topRight, topLeft;
    int iterations = 20;       // pieces of each side; none: the sides aren't drawn
    int sideSubdivisions = 20; // and of each half of a corner

    void RoundSides(); // a little, as speech bubbles have them

    void BuildMesh(engine::ui::MeshBuilder& mesh) override;
};

} // namespace game
