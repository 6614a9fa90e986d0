/*
 * Assembles the room: a ring of flat wall strips, a tiled floor with patches of sunlight, and two
 * furnished quarters that the Add functions fill. Wall, floor and sunlight are made as triangles
 * here. Workshop fills both quarters first, because it then copies their shapes, turned by half a
 * circle, into the shades. The windows, the views behind them and the sunlight all take their
 * angles from one array, so they move together.
 */
#include "at_wall.h"
#include "cars.h"
#include "furniture.h"

// A round hall: the camera goes about the car within it, so there is a back wall on every side. Each view
// shows a quarter. Two quarters are furnished, and the scenes place each of them twice.
namespace cars {
namespace {

// Has to be a multiple of 4, as the stripes in Workshop repeat every four boards: 132 gives 33
// pairs of them.
constexpr int boards = 132;            // along the wall
constexpr float rail = 1.5f;           // above them
constexpr float windows[] = {-15, 74}; // where they are, in degrees

// A part of the wall, from one angle to another, with rows of corners for its shadows.
Triangles WallPart(float from, float to, float low, float high) {
    Triangles wall;
    const int rows = std::max(1, int(std::round((high - low) / .35f)));
    for (int row = 0; row <= rows; row++)
        for (const float turn : {from, to}) {
            const Vec3 way(std::sin(turn), 0, std::cos(turn));
            wall.corners.push_back(way * hall + Vec3(0, Mix(low, high, float(row) / float(rows)), 0));
            wall.normals.push_back(-way);
        }
    // Each row holds two corners, `from` before `to`. The triangles look inwards only if `from` is
    // the smaller angle.
    for (uint32_t i = 0; i < uint32_t(rows) * 2; i += 2)
        wall.indices.insert(wall.indices.end(), {i, i + 2, i + 3, i, i + 3, i + 1});
    return wall;
}

void Append(Triangles& to, const Triangles& more) {
    // Taken before the corners go in, since it shifts the new indices. `more` must not be `to`
    // itself.
    const auto first = uint32_t(to.corners.size());
    to.corners.insert(to.corners.end(), more.corners.begin(), more.corners.end());
    to.normals.insert(to.normals.end(), more.normals.begin(), more.normals.end());
    for (const uint32_t i : more.indices) to.indices.push_back(first + i);
}

// All around; of each board from the share `from` of its width to `to`.
Triangles Wall(float low, float high, float from = 0, float to = 1, int every = 1) {
    // The shares may leave 0 to 1: -.03 to .03 covers the joint between two boards, and 0 to 2
    // with every = 4 makes stripes two boards wide.
    Triangles wall;
    constexpr float width = 2 * engine::Pi / boards;
    for (int i = 0; i < boards; i += every)
        Append(wall, WallPart((float(i) + from) * width, (float(i) + to) * width, low, high));
    return wall;
}

// ---- the floor

// What a straight rectangle leaves of a figure without dents.
std::vector<Vec2> Within(std::vector<Vec2> figure, Vec2 low, Vec2 high) {
    // Cuts by one side of the rectangle after another, each time on what the last cut left. A
    // corner on a side counts as within; a figure wholly outside ends up empty.
    for (const int axis : {0, 1})
        for (const float side : {-1.f, 1.f}) {
            const auto out = [&](const Vec2& p) {
                return side > 0 ? p[axis] - high[axis] : low[axis] - p[axis];
            };
            std::vector<Vec2> rest;
            for (size_t i = 0; i < figure.size(); i++) {
                const Vec2 &from = figure[i], &to = figure[(i + 1) % figure.size()];
                const float a = out(from), b = out(to);
                if (a <= 0) rest.push_back(from);
                // The edge crosses where `out` is 0: from a = -1 to b = 3 that is at the share -1
                // / -4 = .25.
                if ((a < 0) != (b < 0) && a != b) rest.push_back(glm::mix(from, to, a / (a - b)));
            }
            figure = std::move(rest);
        }
    return figure;
}

// The tiles lie askew to the walls: so much, in radians.
constexpr float askew = .61f;
Vec2 Rotated(Vec2 at, float turn) {
    const float c = std::cos(turn), s = std::sin(turn);
    return {at.x * c + at.y * s, at.y * c - at.x * s};
}

// The sun falls through each pane of the windows.
std::vector<std::vector<Vec2>> Sunshine(Piece& floor) {
    std::vector<std::vector<Vec2>> patches;
    for (const float degrees : windows)
        for (const float around : {0.f, 180.f}) {
            const AtWall window(floor, degrees + around);
            // The higher a point of the window, the further its light is carried: at y = 1.6 it
            // shifts by -.75 along x and by -2.16 along the third axis. The result is turned back
            // into the tiles' own axes, in which they are straight and Within can cut by them.
            const auto falls = [&](float x, float y) {
                const Vec3 at = window.Out({x - .75f * (y - .6f), 0, -1.35f * y});
                return Rotated({at.x, at.z}, -askew);
            };
            for (const auto& [left, right] :
                 {std::pair(-paneSide, -paneBar), std::pair(-paneBar, paneBar), std::pair(paneBar, paneSide)})
                for (const auto& [low, high] :
                     {std::pair(paneLow, paneCross), std::pair(paneCross, paneHigh)}) {
                    // Leaves a strip of shade between the panes. The order of the corners matters,
                    // for the fan in AddFloor takes its facing from it.
                    constexpr float bar = .05f;
                    patches.push_back({falls(left + bar, low + bar), falls(left + bar, high - bar),
                                       falls(right - bar, high - bar), falls(right - bar, low + bar)});
                }
        }
    return patches;
}

void AddFloor(Model& room) {
    Piece& floor = room.Add("floor", {0, 0, 0});
    floor.isSolid = floor.hasOutline = false;
    floor.leastLight = .35f;
    constexpr float size = 1.1f, joint = .012f, level = -.04f;
    constexpr int fine = 4; // corners for the shadows
    Triangles tiles[2], sunny[2];
    const auto add = [](Triangles& to, Vec2 at, float height) {
        at = Rotated(at, askew);
        to.corners.emplace_back(at.x, height, at.y);
        to.normals.emplace_back(0, 1, 0);
    };
    const std::vector<std::vector<Vec2>> sunshine = Sunshine(floor);
    for (int x = -8; x <= 8; x++)
        for (int z = -8; z <= 8; z++) {
            // Skips tiles whose middle is more than one tile beyond the wall.
            if (std::hypot(float(x), float(z)) * size > hall + size) continue;
            // Still in the tiles' own axes; `add` turns them. With a joint on each side, 1.1
            // leaves a tile of 1.076.
            const Vec2 low = Vec2(float(x) - .5f, float(z) - .5f) * size + joint,
                       high = low + size - 2 * joint;
            Triangles& tile = tiles[(x + z) & 1];
            const auto first = uint32_t(tile.corners.size());
            for (int i = 0; i <= fine; i++)
                for (int k = 0; k <= fine; k++)
                    add(tile, glm::mix(low, high, Vec2(i, k) / float(fine)), level);
            for (uint32_t i = 0; i < fine; i++)
                for (uint32_t k = 0; k < fine; k++) {
                    const uint32_t a = first + i * (fine + 1) + k, b = a + fine + 1;
                    tile.indices.insert(tile.indices.end(), {a, a + 1, b + 1, a, b + 1, b});
                }
            Triangles& light = sunny[(x + z) & 1];
            for (const std::vector<Vec2>& patch : sunshine) {
                // Cut for each tile, so that the joints stay dark and the light gets the colour
                // that goes with the tile below.
                const std::vector<Vec2> part = Within(patch, low, high);
                const auto start = uint32_t(light.corners.size());
                // Sunlight lies .004 above the tiles and the joints .004 below them, so that no
                // two surfaces fight for the same depth.
                for (const Vec2& at : part) add(light, at, level + .004f);
                // A fan from the first corner covers the part, because cutting a figure without
                // dents makes none.
                for (uint32_t i = 2; i < part.size(); i++)
                    light.indices.insert(light.indices.end(), {start, start + i, start + i - 1});
            }
        }
    Triangles joints;
    for (const Vec2& corner : {Vec2(-9, -9), Vec2(-9, 9), Vec2(9, 9), Vec2(9, -9)})
        add(joints, corner, level - .004f);
    joints.indices = {0, 1, 2, 0, 2, 3};
    floor.Add(Finish::Rubber, std::move(sunny[0]), Plain(0xe8ac7a));
    floor.Add(Finish::Rubber, std::move(sunny[1]), Plain(0xd79460));
    floor.Add(Finish::Rubber, std::move(tiles[0]), Plain(0xc98f5e));
    floor.Add(Finish::Rubber, std::move(tiles[1]), Plain(0xb5774a));
    floor.Add(Finish::Rubber, std::move(joints), Plain(0x7d5240));
}

} // namespace

Model Workshop() {
    Model room{.name = "workshop", .space = {{-hall, -.1f, -hall}, {hall, 4, hall}}, .detail = .085f};

    // This reference stays good while more pieces are added, since a deque doesn't move its
    // elements when it grows at the end.
    Piece& bench = room.Add("bench_side", {0, 0, 0});
    bench.leastLight = .5f;
    AddTyres(bench, -30, 3);
    AddCat(bench, -30);
    AddWindow(bench, windows[0]);
    AddTrolley(bench, -12);
    AddLamp(bench, 3.5f, 2.42f, 0x2f9e4a);
    AddBench(bench, 18);
    AddShelf(bench, 19, 2.22f);
    AddSpanners(bench, 16, 2.02f);

    // Both quarters must be full before the loop below, which copies what they hold at that
    // moment. It turns each shape by half a circle about y, and its box too: x from 2 to 3 becomes
    // -3 to -2, so min and max change places. Surfaces without a shape are passed over.
    Piece& door = room.Add("door_side", {0, 0, 0});
    door.leastLight = .5f;
    AddTrolley(door, 60);
    AddWindow(door, windows[1]);
    AddDoor(door, 105);
    AddTyres(door, 123, 2);

    // The other two quarters are the same: they shade the floor, too.
    for (const Piece* side : {&bench, &door})
        for (const Surface& surface : side->surfaces)
            if (surface.shape)
                room.shades.push_back(
                    {.finish = surface.finish,
                     .shape = [shape = surface.shape](Vec3 p) { return shape({-p.x, p.y, -p.z}); },
                     .box = {{-surface.box.max.x, surface.box.min.y, -surface.box.max.z},
                             {-surface.box.min.x, surface.box.max.y, -surface.box.min.z}}});

    Piece& outside = room.Add("outside", {0, 0, 0});
    outside.isSolid = outside.hasOutline = false;
    outside.leastLight = 1;
    for (const float degrees : windows) AddView(outside, degrees);

    const auto dusk = [](int colour) { // it gets darker towards the ceiling
        return [=](Vec3 p) {
            return Hex(colour) * glm::mix(Vec3(1), Vec3(.80f, .68f, .72f), Smooth(2.4f, 5.f, p.y));
        };
    };
    Piece& wall = room.Add("wall", {0, 0, 0});
    wall.isSolid = wall.hasOutline = false;
    wall.leastLight = .5f;
    wall.Add(Finish::Rubber, Wall(-.04f, .17f), Plain(0xb9774a));
    wall.Add(Finish::Rubber, Wall(rail - .06f, rail + .06f), Plain(0xd2955c));
    // The two calls interleave: of each four boards, the first two get this colour and the others
    // the next.
    wall.Add(Finish::Rubber, Wall(rail + .06f, 6.5f, 0, 2, 4), dusk(0xf8e8c6));
    wall.Add(Finish::Rubber, Wall(rail + .06f, 6.5f, 2, 4, 4), dusk(0xf0dbb2));

    Piece& panels = room.Add("panels", {0, 0, 0}); // in a colour that suits the car
    panels.isSolid = panels.hasOutline = false;
    panels.leastLight = .5f;
    // Fills the height between skirting and rail, .17 to 1.44. Each board leaves .03 of its width
    // free on either side, which the strips of the next call cover.
    panels.Add(Finish::Rubber, Wall(.17f, rail - .06f, .03f, .97f), Plain(0xffffff));
    panels.Add(Finish::Rubber, Wall(.17f, rail - .06f, -.03f, .03f), Plain(0xa8a0b4));

    AddFloor(room);
    return room;
}

} // namespace cars
