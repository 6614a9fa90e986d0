#pragma once

#include "engine/draw/mesh.h"
#include "engine/draw/renderer.h"

namespace engine {

// Draws a mesh at its object's place. Change the mesh at any time, also every frame. Without a material it is
// drawn plainly, white where it has no colours; with "Solid" it is a body with a depth of its own.
class MeshRenderer : public Renderer {
public:
    MeshPtr mesh = std::make_shared<Mesh>();
    // For the sub-meshes after the first; one that has none here takes `material`.
    std::vector<MaterialPtr> moreMaterials;

    const MaterialPtr& MaterialOf(size_t subMesh) const;
    // The material of a sub-mesh for this renderer alone: a shared one is copied at the first call.
    using Renderer::OwnMaterial;
    Material& OwnMaterial(size_t subMesh);

    void Draw(DrawList& list) override;
    Bounds WorldBounds() const override;
    void CopyTo(SceneObject& other) const override; // shares the mesh

private:
    std::vector<MaterialPtr> moreOwn; // those of moreMaterials that are this renderer's alone
};

} // namespace engine
