#include "cars.h"

// A round hall: the camera goes about the car within it, so there is a back wall on every side. What stands
// at the wall is made once and placed by the scenes, with its back to z.
namespace cars {
namespace {

constexpr float hall = 8.6f; // radius

// Rings of corners from the lowest to the highest; a ring that is there twice divides two colours.
Triangles Wall(const std::vector<float>& heights, int around) {
    Triangles wall;
    for (const float y : heights)
        for (int i = 0; i <= around; i++) {
            const float turn = 2 * engine::Pi * float(i) / float(around);
            const Vec3 way(std::sin(turn), 0, std::cos(turn));
            wall.corners.push_back(way * hall + Vec3(0, y, 0));
            wall.normals.push_back(-way);
        }
    const auto row = uint32_t(around + 1);
    for (uint32_t k = 0; k + 1 < heights.size(); k++)
        for (uint32_t i = 0; i + 1 < row; i++) {
            const uint32_t a = k * row + i, b = a + 1, c = a + row, d = c + 1;
            wall.indices.insert(wall.indices.end(), {a, c, d, a, d, b});
        }
    return wall;
}

} // namespace

Model Workshop() {
    Model room{.name = "workshop", .space = {{-hall, -.1f, -hall}, {hall, 6, hall}}, .detail = .12f};
    Piece& wall = room.Add("wall", {0, 0, 0});
    wall.isSolid = wall.hasOutline = false;
    wall.leastLight = 0.85f;
    wall.Add(Finish::Rubber, Wall({-.04f, .8f, 1.7f}, 48), Plain(0x2a8a86));
    wall.Add(Finish::Rubber, Wall({1.7f, 3.f, 6.f}, 48), Plain(0xf2dfb8));

    Piece& floor = room.Add("floor", {0, 0, 0});
    floor.isSolid = floor.hasOutline = false;
    floor.leastLight = 0.5f;
    Triangles tiles;
    constexpr float size = 1.1f;
    for (int x = -8; x <= 8; x++)
        for (int z = -8; z <= 8; z++) {
            const auto first = uint32_t(tiles.corners.size());
            for (const Vec2& corner : {Vec2(-.5f, -.5f), Vec2(-.5f, .5f), Vec2(.5f, .5f), Vec2(.5f, -.5f)}) {
                // A hair smaller than its place, so that its colour is found from the corner.
                tiles.corners.push_back(
                    {(float(x) + corner.x * .9999f) * size, -.04f, (float(z) + corner.y * .9999f) * size});
                tiles.normals.push_back({0, 1, 0});
            }
            for (const uint32_t i : {0, 1, 2, 0, 2, 3}) tiles.indices.push_back(first + i);
        }
    floor.Add(Finish::Rubber, std::move(tiles), [](Vec3 p) {
        const int x = int(std::round(p.x / size)), z = int(std::round(p.z / size));
        return (x + z) & 1 ? Hex(0xe9b58a) : Hex(0xdb9870);
    });
    return room;
}

} // namespace cars
