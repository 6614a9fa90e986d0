/*
 * Draws each sub-mesh of a mesh with its own material, on one of two paths. A resting mesh is
 * passed on with the object's matrix; otherwise the vertices are moved into the world and written
 * to the draw list in every frame. OwnMaterial and CopyTo keep apart the materials that are shared
 * and those that belong to one renderer.
 */
#include "engine/draw/mesh_renderer.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/draw/mesh_pour.h"
#include "engine/draw/resting_mesh.h"

namespace engine {

const MaterialPtr& MeshRenderer::MaterialOf(size_t subMesh) const {
    // Sub-mesh 1 has its material at index 0, as the first sub-mesh uses `material`.
    return subMesh > 0 && subMesh <= moreMaterials.size() && moreMaterials[subMesh - 1]
               ? moreMaterials[subMesh - 1]
               : material;
}

Material& MeshRenderer::OwnMaterial(size_t subMesh) {
    if (subMesh == 0) return OwnMaterial();
    const size_t i = subMesh - 1;
    if (moreMaterials.size() <= i) moreMaterials.resize(i + 1);
    if (moreOwn.size() <= i) moreOwn.resize(i + 1);
    // They differ if somebody has put another material there since; the old copy is then out of
    // date, and a new one is made from what is there now.
    if (!moreOwn[i] || moreOwn[i] != moreMaterials[i]) {
        const MaterialPtr& shared = MaterialOf(subMesh);
        moreOwn[i] = moreMaterials[i] =
            shared ? std::make_shared<Material>(*shared) : std::make_shared<Material>();
    }
    return *moreOwn[i];
}

void MeshRenderer::Draw(DrawList& list) {
    if (!mesh) return;
    if (mesh->resting) {
        // The mesh's own lists aren't looked at here, so changes to them don't show until the next
        // Rest().
        for (size_t i = 0; i < mesh->resting->parts.size(); i++)
            list.Resting({.material = MaterialOf(i).get(), .masking = masking}, *mesh->resting, i,
                         object->LocalToWorld());
        return;
    }
    if (mesh->vertices.empty()) return;
    // All sub-meshes share the vertices.
    const DrawList::Room corners = list.Triangles({}, int(mesh->vertices.size()), 0);
    PourVertices(*mesh, object->LocalToWorld(), White, corners.vertices);
    for (size_t i = 0; i < mesh->triangles.size(); i++) {
        const Look look{.material = MaterialOf(i).get(), .masking = masking};
        const DrawList::Room room = list.Triangles(look, 0, int(mesh->triangles[i].size()));
        // An index without a vertex would make the graphics processor read what isn't there.
        std::ranges::transform(mesh->triangles[i], room.indices.begin(), [&](uint32_t corner) {
            // If the room begins at vertex 100, corner 2 becomes 102, and a corner beyond the end
            // becomes 100.
            return corners.first + (corner < mesh->vertices.size() ? corner : 0);
        });
    }
}

Bounds MeshRenderer::WorldBounds() const {
    if (!mesh) return {object->Position(), object->Position()};
    const auto [min, max] = mesh->resting ? mesh->resting->bounds : mesh->Bounds();
    const Mat4& toWorld = object->LocalToWorld();
    const Vec3 center = object->ToWorld((min + max) * 0.5f), half = (max - min) * 0.5f;
    // How far the turned box reaches along each world axis. A half size of (1, 1, 0) turned by 45
    // degrees about z reaches 0.71 + 0.71 = 1.41 in x and in y.
    const Vec3 reach = glm::abs(Vec3(toWorld[0])) * half.x + glm::abs(Vec3(toWorld[1])) * half.y +
                       glm::abs(Vec3(toWorld[2])) * half.z;
    return {center - reach, center + reach};
}

void MeshRenderer::CopyTo(SceneObject& other) const {
    const Ref<MeshRenderer> copy = other.Add<MeshRenderer>();
    CopySettings(*copy);
    copy->mesh = mesh;
    copy->moreMaterials = moreMaterials;
    // A material that this renderer has for itself is copied, so that changing it later doesn't
    // change the other object. The others stay shared. The size is checked because moreMaterials
    // is public and may have been shortened.
    for (size_t i = 0; i < moreOwn.size(); i++)
        if (i < moreMaterials.size() && moreOwn[i] && moreOwn[i] == moreMaterials[i])
            copy->moreMaterials[i] = std::make_shared<Material>(*moreOwn[i]);
}

} // namespace engine
