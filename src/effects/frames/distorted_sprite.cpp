/*
 * Has the frame built in a helper, then copies its vertices one by one into the mesh of the
 * object's MeshRenderer, which is added if there is none.
 */
#include "effects/frames/distorted_sprite.h"

#include "engine/draw/pictures.h"

namespace game {

void DistortedSprite::CreateGeometry() {
    distortedImageRenderer.FillMeshDistortCorners(vertexHelper);
    auto renderer = object->Get<engine::MeshRenderer>();
    if (!renderer) renderer = object->Add<engine::MeshRenderer>();

    engine::Mesh& mesh = *renderer->mesh;
    mesh.Clear();
    for (const engine::UiVertex& vertex : vertexHelper.vertices) {
        mesh.vertices.push_back(vertex.position);
        mesh.uv.emplace_back(vertex.uv0);
        mesh.colors.push_back(vertex.color);
    }
    // The vertices were copied in order, so the helper's indices fit.
    mesh.triangles = {vertexHelper.triangles};

    renderer->OwnMaterial().SetMainTexture(engine::TextureOf(distortedImageRenderer.sprite));
    renderer->sortingLayer = sortingSettings.sortingLayerId;
    renderer->sortingOrder = sortingSettings.sortingOrder;
}

} // namespace game
