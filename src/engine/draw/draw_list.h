#pragma once

#include <algorithm>
#include <cstdint>
#include <span>

#include "engine/draw/material.h"
#include "engine/draw/sorting.h"
#include "engine/draw/sprite.h"

namespace engine {

class RestingMesh;

// Where a thing stands among all that a camera draws. Sorted by, in this order: sorting layer, order in it,
// distance from the camera (the farthest first), then as they come into the list: the youngest renderer last.
struct Place {
    int layer = 0; // the object's, 0 to 31; cameras choose by it
    SortingLayer sortingLayer = 0;
    int order = 0;
    Vec3 position{0}; // whose distance counts
};

// What the sprite masks of a camera leave of a thing; Shape is such a mask itself.
enum class Masking : uint8_t { None, VisibleInside, VisibleOutside, Shape };

// How triangles are drawn. Neighbours with the same look go out in one call.
struct Look {
    const Texture* texture = nullptr;   // null: white, or the material's main texture
    const Material* material = nullptr; // null: the plain sprite material
    int clip = -1;                      // from DrawList::Clip()
    Masking masking = Masking::None;
    bool operator==(const Look&) const = default;
};

// A part of a texture, and how the coordinates of a sprite fall into it.
struct Region {
    const Texture* texture = nullptr;
    Vec2 start{0}, size{1};
    Vec2 operator()(Vec2 uv) const { return start + uv * size; }
    Vec2 operator()(float u, float v) const { return start + Vec2(u, v) * size; }
};

// How large a camera shows things: half of its picture covers `size` + `slope` * distance units.
struct Lens {
    uint32_t layers;  // that it sees, a bit for each
    float halfHeight; // of its picture, in pixels
    float size, slope;
    float nearest, farthest; // what lies nearer or farther isn't seen
    Vec3 position{0}, forward{0};

    // Not by glm::dot, which would wait for numbers that were written just before.
    float DistanceOf(Vec3 at) const {
        const Vec3 way = at - position;
        return way.x * forward.x + way.y * forward.y + way.z * forward.z;
    }

    float PixelsPerUnit(float distance) const {
        return halfHeight / (size + slope * std::max(distance, nearest));
    }
};

// All triangles of a frame. Everything that can be seen is asked once a frame to pour its own into it
// (Renderer::Draw), whatever the number of cameras.
//
//     void Stamp::Draw(DrawList& list) {
//         Region where = list.Find(*sprite, 0.01f);
//         Vertex* v = list.Quads({.texture = where.texture}, 1);
//         v[0] = {.position = lowerLeft, .color = color, .uv = where(0, 0)};
//         v[1] = ...  // upper left, then upper right, then lower right
//     }
class DrawList {
public:
    // What follows, until the next Begin, sorts as one thing; inside it, what comes later covers what came
    // before. Renderers are called with their own place begun already.
    void Begin(const Place& place) {
        if (items.empty() || items.back().indexCount > 0) items.emplace_back();
        items.back().place = place;
        density = -1;
        passingScale = 1;
        isAppearing = false;
    }

    // Of the scale at which all that follows is shown, the part that won't last: pictures and letters are
    // drawn as if it were 1.
    float passingScale = 1;
    // It is small or faint as yet. Such a thing asks for all of its pictures at once: they are drawn over its
    // first frames. Whoever draws it shows nothing of it while it has gaps.
    bool isAppearing = false;
    bool hasGaps = false;
    // How much there is by now, and to take back what came since.
    struct Mark {
        size_t items, lastIndices, vertices, indices, keptMeshes;
    };

    Mark Now() const {
        return {items.size(), items.back().indexCount, vertexCount, indexCount, keptMeshes.size()};
    }

    void TakeBack(const Mark& since);

    // Room for quads of four corners each, drawn as the triangles (0, 1, 2), (2, 3, 0). The room is valid
    // until the next call.
    Vertex* Quads(const Look& look, int count);

    // All that a region shows, from a corner of the world to the right and up. Every letter goes this way: as
    // a call it would cost texts a tenth more.
    [[gnu::always_inline]] void Quad(const Look& look, const Region& where, Vec3 corner, Vec3 right, Vec3 up,
                                     Color32 color) {
        Vertex* v = Quads(look, 1);
        v[0] = {corner, color, where(0, 0)};
        v[1] = {corner + up, color, where(0, 1)};
        v[2] = {corner + up + right, color, where(1, 1)};
        v[3] = {corner + right, color, where(1, 0)};
    }

    // Room for any triangles. An index counts all vertices of the list: add `first` to those of a mesh.
    struct Room {
        std::span<Vertex> vertices;
        std::span<uint32_t> indices;
        uint32_t first;
    };
    Room Triangles(const Look& look, int vertices, int indices);

    // A part of a mesh that the graphics processor keeps already.
    void Resting(const Look& look, const RestingMesh& mesh, size_t part, const Mat4& toWorld);

    // Draws only what lies between two corners of a rectangle that stands straight on the screen. Looks take
    // the answer until the frame ends.
    int Clip(Vec3 lowerLeft, Vec3 upperRight);

    // Where a sprite lies in its atlas, drawn now if it has to be. `scale`: world units that a pixel of the
    // picture will cover; the picture gets the size that the screen needs for it. Some materials want a
    // texture of the sprite's own. No texture: it isn't there yet, see isAppearing and LetPicturesComeLate.
    Region Find(const Sprite& sprite, float scale, const Material* material = nullptr);
    // The same for what is drawn again and again: it keeps the answer, which mostly holds for the next frame.
    struct Found {
        const Sprite* sprite = nullptr;
        float pixels = 0;
        int atlas = -1;
        Region region;
    };
    const Region& Find(const Sprite& sprite, float scale, const Material* material, Found& kept);

    // Screen pixels of a world unit at the place begun last, for the camera that shows it largest. If none
    // reaches it, those count that show its layer. A passing scale is left out.
    float PixelsPerUnit();

    // What the renderer reads. An item may have no triangles.
    struct Item {
        Place place;
        Look look;
        uint32_t firstIndex = 0, indexCount = 0;
        int kept = -1; // those of a resting mesh
    };
    struct KeptMesh {
        const RestingMesh* mesh;
        Mat4 toWorld;
    };
    struct ClipArea {
        Vec3 lowerLeft, upperRight;
    };
    std::span<const Vertex> Vertices() const { return {vertices.data(), vertexCount}; }
    std::span<const uint32_t> Indices() const { return {indices.data(), indexCount}; }
    const std::vector<Item>& Items() const { return items; }
    const std::vector<ClipArea>& Clips() const { return clips; }
    const std::vector<KeptMesh>& KeptMeshes() const { return keptMeshes; }

    // Empties the list for a new frame, which is seen through these.
    void Clear(std::vector<Lens> lenses);

private:
    // Kept at their greatest size: filling thousands with zeros first costs more than writing them.
    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;
    size_t vertexCount = 0, indexCount = 0;
    std::vector<Item> items;
    std::vector<ClipArea> clips;
    std::vector<KeptMesh> keptMeshes;
    std::vector<Lens> lenses;
    float density = -1; // of the last item's place, once asked for
    int atlas = 0;      // its generation
};

} // namespace engine
