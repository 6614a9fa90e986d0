#pragma once

#include "engine/ui/mesh_image.h"

namespace game {

// A frame around a free quadrilateral, as a UI image: it can be skewed, tapered or turned. FillMesh grows the
// sprite's borders outwards from the corners (distorted_image_renderer.h); the outlines are bands of an even
// width that lie half outside and half inside the edges.
class DistortedImage : public engine::ui::MeshImage {
public:
    enum class Implementation { FillMesh, CreateMesh2 } implementation = Implementation::FillMesh;
    engine::Vec3 tl{0}, tr{0}, bl{0}, br{0};
    float outlineWidth = 0; // in units of the canvas, for the outlines only
    engine::Color innerColor = engine::Clear;
    bool fixControlPointsToRectCorners = false; // the corners are those of the rectangle

    void BuildMesh(engine::ui::MeshBuilder& mesh) override;

    // Three ways to lay the outline, each in place of what the mesh holds. It stays empty without a sprite or
    // four real corners.
    void CreateMesh2(engine::ui::MeshBuilder& mesh) const;   // corners mitred, sides between them
    void PopulateMesh4(engine::ui::MeshBuilder& mesh) const; // square corners, sides that turn and taper
    void PopulateMesh5(engine::ui::MeshBuilder& mesh) const; // four sides that run on past their ends

private:
    bool CanBeOutlined() const;
};

} // namespace game
