/*
 * Caches a mesh in the image's own space and pours it into the draw list each time it is drawn.
 * Moving or fading the image therefore doesn't build it anew.
 */
#include "engine/ui/mesh_image.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace engine::ui {

const MeshBuilder& MeshImage::Mesh() {
    const Source now{sprite, color, Rect().Box()};
    // The flag forces the first build and those after Rebuild(), which the comparison can't
    // notice.
    if (!isBuilt || now != builtFrom) {
        isBuilt = true;
        builtFrom = now;
        mesh.Clear();
        BuildMesh(mesh);
    }
    return mesh;
}

void MeshImage::Draw(DrawList& list, Look look, Color over) {
    const MeshBuilder& shape = Mesh();
    if (shape.triangles.empty() || over.a <= 0) return;
    const Mat4& toWorld = object->LocalToWorld();
    Region where;
    if (sprite) { // a picture's pixels are units here, whatever it is bent around
        where = list.Find(*sprite, glm::length(Vec3(toWorld[1])), look.material);
        if (!where.texture) return; // not there yet
    }
    look.texture = where.texture;
    auto room = list.Triangles(look, int(shape.vertices.size()), int(shape.triangles.size()));
    for (size_t i = 0; i < shape.vertices.size(); i++) {
        const UiVertex& from = shape.vertices[i];
        Vertex& to = room.vertices[i];
        to = {};
        to.position = Vec3(toWorld * Vec4(from.position, 1));
        // Its own colour is in the vertices already, so only the canvas's share is multiplied in.
        to.color = over == White ? from.color : Color32(Color(from.color) * over);
        to.uv = where(Vec2(from.uv0));
        to.uv2 = Vec2(from.uv1);
    }
    // The mesh counts from 0, the list from room.first: with 40 there, (0, 1, 2) becomes (40, 41,
    // 42).
    std::ranges::transform(shape.triangles, room.indices.begin(),
                           [&](uint32_t index) { return index + room.first; });
}

} // namespace engine::ui
