#include "engine/draw/draw_list.h"

namespace engine {

void DrawList::Clear(std::function<float(int layer, Vec3 position)> how) {
    vertexCount = indexCount = 0;
    items.clear();
    clips.clear();
    pixelsPerUnit = std::move(how);
    Begin({});
}

void DrawList::Begin(const Place& where) {
    place = where;
    density = -1;
    isNewPlace = true;
}

float DrawList::PixelsPerUnit() {
    if (density < 0) density = pixelsPerUnit ? pixelsPerUnit(place.layer, place.position) : 100;
    return density;
}

DrawList::Room DrawList::Triangles(const Look& look, int vertexRoom, int indexRoom) {
    if (vertexCount + vertexRoom > vertices.size()) vertices.resize((vertexCount + vertexRoom) * 2);
    if (indexCount + indexRoom > indices.size()) indices.resize((indexCount + indexRoom) * 2);
    Room room{{vertices.data() + vertexCount, static_cast<size_t>(vertexRoom)},
              {indices.data() + indexCount, static_cast<size_t>(indexRoom)},
              static_cast<uint32_t>(vertexCount)};
    // What looks the same and lies beside it is one item.
    if (!isNewPlace && items.back().look == look) {
        items.back().indexCount += indexRoom;
    } else {
        items.push_back({place, look, static_cast<uint32_t>(indexCount), static_cast<uint32_t>(indexRoom)});
        isNewPlace = false;
    }
    vertexCount += vertexRoom;
    indexCount += indexRoom;
    return room;
}

Vertex* DrawList::Quads(const Look& look, int count) {
    auto first = static_cast<uint32_t>(vertexCount);
    Room room = Triangles(look, count * 4, count * 6);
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
    clips.push_back({lowerLeft, upperRight});
    return static_cast<int>(clips.size()) - 1;
}

} // namespace engine
