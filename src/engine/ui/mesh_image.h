#pragma once

#include "engine/ui/image.h"
#include "engine/ui/mesh_builder.h"

namespace engine::ui {

// An image of a shape of its own: frames around a free quadrilateral, speech bubbles. Its mesh is built when
// it is first drawn, and again when its picture, colour or rectangle has changed or Rebuild() was called.
class MeshImage : public Image {
public:
    // Texture coordinates run from 0 to 1 over the sprite, its own colour goes into the vertices.
    virtual void BuildMesh(MeshBuilder& mesh) = 0;

    void Rebuild() { isBuilt = false; } // after a change of other settings
    const MeshBuilder& Mesh();          // as it will be drawn

    void Draw(DrawList& list, Look look, Color over) override;

private:
    struct Source {
        const Sprite* sprite;
        Color color;
        engine::Rect box;
        bool operator==(const Source&) const = default;
    };
    MeshBuilder mesh;
    Source builtFrom{};
    bool isBuilt = false;
};

} // namespace engine::ui
