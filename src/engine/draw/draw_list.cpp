/*
 * Gathers the triangles of a frame into shared vertex and index arrays, and describes them by
 * items that each have one place and one look. Clear comes first in a frame, then Begin for each
 * thing, then the calls that add triangles to the last item or open a new one. The lenses given to
 * Clear decide how many pixels a sprite's picture needs.
 */
#include "engine/draw/draw_list.h"

#include "engine/app.h"
#include "engine/draw/atlas.h"
#include "engine/draw/resting_mesh.h"

namespace engine {

void DrawList::Clear(std::vector<Lens> through) {
    vertexCount = indexCount = 0;
    items.clear();
    clips.clear();
    keptMeshes.clear();
    lenses = std::move(through);
    atlas = App::Get().Own<Atlas>().generation;
    // There has to be a last item at all times, since the other methods use items.back() without
    // asking.
    Begin({});
}

void DrawList::TakeBack(const Mark& since) {
    items.resize(since.items);
    // The last item may have grown since the mark: with 6 indices then and 12 now, it goes back to
    // 6.
    items.back().indexCount = uint32_t(since.lastIndices);
    vertexCount = since.vertices;
    indexCount = since.indices;
    keptMeshes.resize(since.keptMeshes);
}

float DrawList::PixelsPerUnit() {
    // Worked out once for each Begin. The passing scale is divided out on return, as it may change
    // in between.
    if (density >= 0) return density / passingScale;
    const Place& place = items.back().place;
    float seen = 0, unseen = 0;
    for (const Lens& lens : lenses) {
        if (!(lens.layers >> place.layer & 1)) continue;
        const float distance = lens.DistanceOf(place.position);
        const bool sees = distance >= lens.nearest && distance <= lens.farthest;
        // Lenses that have the place out of their range count only if no other has it within.
        float& most = sees ? seen : unseen;
        most = std::max(most, lens.PixelsPerUnit(distance));
    }
    density = seen > 0 ? seen : unseen;
    return density / passingScale;
}

const Region& DrawList::Find(const Sprite& sprite, float scale, const Material* material, Found& kept) {
    const float pixels = scale * PixelsPerUnit();
    // A region without a texture never holds, so a picture that comes late is asked for again
    // until it is there.
    const bool holds =
        kept.sprite == &sprite && kept.pixels == pixels && kept.atlas == atlas && kept.region.texture;
    // Pictures live on, but another sprite may have the place of one that was made of a texture.
    if (!holds || material || sprite.picture < 0)
        kept = {&sprite, pixels, atlas, Find(sprite, scale, material)};
    return kept.region;
}

DrawList::Room DrawList::Triangles(const Look& look, int vertexRoom, int indexRoom) {
    // Growing may move the arrays, which is why rooms given out earlier are no longer valid. Twice
    // the need keeps this rare.
    if (vertexCount + vertexRoom > vertices.size()) vertices.resize((vertexCount + vertexRoom) * 2);
    if (indexCount + indexRoom > indices.size()) indices.resize((indexCount + indexRoom) * 2);
    Room room{{vertices.data() + vertexCount, size_t(vertexRoom)},
              {indices.data() + indexCount, size_t(indexRoom)},
              uint32_t(vertexCount)};
    // What looks the same and lies beside it is one item.
    Item* item = &items.back();
    // A resting mesh is never joined, since its indices aren't in this list. The new item keeps
    // the place and so sorts with the one before.
    if (item->indexCount > 0 && (item->look != look || item->kept >= 0))
        item = &items.emplace_back(Item{item->place});
    if (item->indexCount == 0) {
        item->look = look;
        item->firstIndex = uint32_t(indexCount);
    }
    item->indexCount += indexRoom;
    vertexCount += vertexRoom;
    indexCount += indexRoom;
    return room;
}

void DrawList::Resting(const Look& look, const RestingMesh& mesh, size_t part, const Mat4& toWorld) {
    const auto [first, count] = mesh.parts[part];
    if (count == 0) return;
    if (items.back().indexCount > 0) items.push_back({items.back().place});
    Item& item = items.back();
    item.look = look;
    // Counts within the mesh's own indices, not those of the list.
    item.firstIndex = uint32_t(first);
    item.indexCount = uint32_t(count);
    item.kept = int(keptMeshes.size());
    // Only the address is kept, so the mesh has to live until the list is drawn.
    keptMeshes.push_back({&mesh, toWorld});
}

Vertex* DrawList::Quads(const Look& look, int count) {
    // Read before Triangles moves the count on. The second quad of an empty list gets 4, 5, 6, 6,
    // 7, 4.
    auto first = uint32_t(vertexCount);
    const Room room = Triangles(look, count * 4, count * 6);
    uint32_t* index = room.indices.data();
    for (int i = 0; i < count; i++, first += 4, index += 6) {
        index[0] = first;
        index[1] = first + 1;
        index[2] = index[3] = first + 2;
        index[4] = first + 3;
        index[5] = first;
    }
    return room.vertices.data();
}

int DrawList::Clip(Vec3 lowerLeft, Vec3 upperRight) {
    // The number is the place in `clips`, which TakeBack leaves alone, so it holds until Clear.
    clips.push_back({lowerLeft, upperRight});
    return int(clips.size()) - 1;
}

} // namespace engine
