#include "cars.h"

// A round hall: the camera goes about the car within it, so there is a back wall on every side. What stands
// at the wall is made once and placed by the scenes, with its back at its origin and its front towards -z.
namespace cars {
namespace {

constexpr float hall = 8.6f; // radius
constexpr int walls = 120;   // it has so many corners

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

// Where the things stand while they are made: apart, or they would shade each other.
Vec3 Stand(int number) { return {4.0f * float(number), 0, 0}; }

class Thing {
public:
    Thing(Model& room, const std::string& name, int number) : piece(room.Add(name, Stand(number))) {
        piece.leastLight = .35f;
    }
    template <class F>
    void Add(Finish finish, int colour, const Box& box, F shape, float cell = .014f) {
        piece.Add({finish,
                   [=, at = piece.origin](Vec3 p) { return shape(p - at); },
                   {box.min + piece.origin, box.max + piece.origin},
                   Plain(colour),
                   cell,
                   nullptr,
                   nullptr,
                   .0022f});
    }
    Piece& piece;
};

void AddBench(Model& room) {
    Thing bench(room, "bench_drawers", 0);
    bench.piece.leastLight = .8f;
    const Box box{{-1.32f, 0, -.80f}, {1.32f, 1.02f, 0}};
    bench.Add(Finish::Cloth, 0xe8604c, box, [](Vec3 p) {
        const float x = std::round(engine::Clamp(p.x / .81f, -1, 1)) * .81f;
        float d = Block(p, {0, .50f, -.34f}, {1.22f, .42f, .32f}, .02f);
        d = std::min(d, std::min(Block(p, {x, .28f, -.66f}, {.365f, .15f, .028f}, .016f),
                                 Block(p, {x, .55f, -.66f}, {.365f, .095f, .028f}, .016f)));
        return std::min(d, Block(p, {x, .78f, -.66f}, {.365f, .095f, .028f}, .016f));
    });
    bench.Add(
        Finish::Enamel, 0xe0a760, box,
        [](Vec3 p) {
            return Block(p, {0, .965f, -.37f}, {1.30f, .045f, .40f}, .025f);
        },
        .018f);
    bench.Add(
        Finish::Chrome, 0xffffff, {{-1.f, .2f, -.74f}, {1.f, .85f, -.66f}},
        [](Vec3 p) {
            const float x = std::round(engine::Clamp(p.x / .81f, -1, 1)) * .81f, y = p.y < .415f   ? .28f
                                                                                     : p.y < .665f ? .55f
                                                                                                   : .78f;
            return Rod(p, {x - .08f, y, -.70f}, {x + .08f, y, -.70f}, .017f);
        },
        .011f);

    // A vice, an oil can, and the radio that only knows one song.
    Thing things(room, "bench_things", 1);
    const Box on{{-1.2f, 1.0f, -.66f}, {1.2f, 1.46f, -.05f}};
    things.Add(
        Finish::Enamel, 0x2f9fe0, on,
        [](Vec3 p) {
            return Block(p, {-.62f, 1.15f, -.32f}, {.26f, .135f, .10f}, .05f);
        },
        .012f);
    things.Add(
        Finish::Enamel, 0xfff0d2, on,
        [](Vec3 p) {
            return std::min(Disc(p.z + .42f, p.x + .73f, p.y - 1.15f, .085f, .012f, .006f),
                            Block(p, {-.50f, 1.19f, -.42f}, {.085f, .035f, .012f}, .008f));
        },
        .009f);
    things.Add(
        Finish::Enamel, 0xffc02a, on,
        [](Vec3 p) {
            const float y = p.y - 1.01f, r = std::hypot(p.x - .62f, p.z + .34f);
            return RoundCommon((r - Mix(.12f, .03f, Smooth(.06f, .22f, y))) * .75f,
                               std::fabs(y - .12f) - .12f, .015f);
        },
        .011f);
    things.Add(
        Finish::Chrome, 0xffffff, on,
        [](Vec3 p) {
            return std::min(Rod(p, {.62f, 1.24f, -.34f}, {.45f, 1.43f, -.38f}, .012f),
                            Rod(p, {-.42f, 1.28f, -.32f}, {-.30f, 1.44f, -.30f}, .008f));
        },
        .009f);
}

void AddShelf(Model& room) {
    Thing shelf(room, "shelf", 2);
    shelf.Add(Finish::Enamel, 0xe0a760, {{-1.3f, 1.6f, -.36f}, {1.3f, 1.9f, 0}}, [](Vec3 p) {
        const float board = Block(p, {0, 1.80f, -.17f}, {1.25f, .028f, .18f}, .018f);
        return SoftUnion(
            board, Block({std::fabs(p.x), p.y, p.z}, {1.0f, 1.71f, -.07f}, {.03f, .10f, .07f}, .015f), .02f);
    });
    constexpr int colours[] = {0xf2453f, 0xffca2c, 0x5cc03c, 0x3396f3, 0xa556ec, 0xfb8227};
    for (int i = 0; i < 6; i++) {
        const float x = -1.02f + float(i) * .38f + (i > 3 ? .12f : 0), half = i % 3 == 1 ? .17f : .13f;
        const Box box{{x - .15f, 1.82f, -.33f}, {x + .15f, 2.2f, -.01f}};
        shelf.Add(
            Finish::Enamel, colours[i], box,
            [=](Vec3 p) { return Disc(p.y - 1.83f - half, p.x - x, p.z + .17f, .125f, half, .014f); }, .015f);
        shelf.Add(
            Finish::Enamel, 0xfff6e6, box,
            [=](Vec3 p) { return Disc(p.y - 1.83f - half, p.x - x, p.z + .17f, .132f, half * .5f, .005f); },
            .015f);
    }
}

void AddTrolley(Model& room) {
    Thing trolley(room, "trolley", 3);
    trolley.piece.leastLight = .8f;
    const Box box{{-.42f, 0, -.62f}, {.42f, 1.0f, 0}};
    trolley.Add(Finish::Cloth, 0xffc02a, box, [](Vec3 p) {
        float d = Block(p, {0, .50f, -.30f}, {.36f, .36f, .24f}, .03f);
        for (const float y : {.26f, .45f, .62f, .76f})
            d = std::min(d, Block(p, {0, y, -.545f}, {.32f, y < .3f ? .09f : .062f, .022f}, .013f));
        return d;
    });
    trolley.Add(
        Finish::Chrome, 0xffffff, box,
        [](Vec3 p) {
            float d = 1;
            for (const float y : {.29f, .47f, .64f, .78f})
                d = std::min(d, Rod(p, {-.2f, y, -.575f}, {.2f, y, -.575f}, .012f));
            return d;
        },
        .010f);
    trolley.Add(Finish::Rubber, 0x4a4560, box, [](Vec3 p) {
        const float wheels =
            Disc(std::fabs(p.x) - .28f, p.y - .075f, std::fabs(p.z + .30f) - .17f, .072f, .025f, .014f);
        return std::min(wheels, Block(p, {0, .872f, -.30f}, {.34f, .016f, .22f}, .012f));
    });
}

void AddTyres(Model& room) {
    Thing tyres(room, "tyres", 4);
    tyres.Add(
        Finish::Rubber, 0x55506c, {{-.5f, 0, -1.0f}, {.5f, .70f, 0}},
        [](Vec3 p) {
            const float row = std::round(engine::Clamp((p.y - .115f) / .222f, 0, 2)), aside = row == 1 ? .05f
                                                                                              : row == 2
                                                                                                  ? -.03f
                                                                                                  : 0;
            const float r = std::hypot(p.x - aside, p.z + .5f), y = p.y - .115f - row * .222f;
            float d = RoundRect(r - .31f, y, .105f, .108f, .06f);
            for (const float groove : {-.035f, .035f})
                d = RoundCut(d, std::hypot(r - .418f, y - groove) - .012f, .005f);
            return d;
        },
        .015f);
    // The cat owns them.
    const Vec3 lap(.02f, .77f, -.52f);
    const Distance cat = [=](Vec3 at) {
        const Vec3 q = at - lap;
        float d = Ellipsoid(q, {.05f, .02f, .02f}, {.25f, .135f, .19f});
        d = SoftUnion(d, Ellipsoid(q, {-.17f, .09f, -.10f}, {.115f, .098f, .10f}), .05f);
        for (const float side : {-1.f, 1.f}) {
            const Vec3 k = q - Vec3(-.17f + side * .066f, .195f, -.09f);
            const float ear =
                std::max(std::fabs(k.x + k.y * .25f * side) + k.y * .62f - .040f, std::fabs(k.z) - .018f) *
                .8f;
            d = SoftUnion(d, std::max(ear, -k.y - .06f), .022f);
        }
        d = SoftUnion(d, Rod(q, {-.06f, -.06f, -.17f}, {-.20f, -.065f, -.17f}, .036f), .03f);
        return SoftUnion(d, std::max(Ring(q.y + .055f, q.x - .03f, q.z * 1.15f, .245f, .036f), -(q.x + .02f)),
                         .03f);
    };
    tyres.Add(Finish::Cloth, 0xffffff, {lap - Vec3(.42f, .12f, .36f), lap + Vec3(.42f, .34f, .40f)}, cat,
              .011f);
    tyres.piece.surfaces.back().longest = .04f;
    tyres.piece.surfaces.back().colour = [from = tyres.piece.origin + lap](Vec3 p) {
        const Vec3 q = p - from;
        const bool isPaw = q.y < -.055f && q.x < -.03f && q.z < -.12f,
                   isMuzzle = std::hypot(q.x + .185f, (q.y - .055f) * 1.3f) < .052f && q.z < -.17f;
        if (isPaw || isMuzzle) return Hex(0xfff3e0);
        return std::sin(q.x * 52 + std::cos(q.z * 14) * .8f) > .45f && q.y > .03f ? Hex(0xd8691c)
                                                                                  : Hex(0xf9a246);
    };
    tyres.Add(
        Finish::Enamel, 0x4a2418, {lap + Vec3(-.28f, .03f, -.24f), lap + Vec3(-.08f, .15f, -.16f)},
        [=](Vec3 p) { // she sleeps
            const Vec3 q = p - lap, eye(std::fabs(q.x + .18f) - .042f, q.y - .105f, q.z + .197f);
            const float lid = std::max(std::hypot(std::hypot(eye.x, eye.y) - .017f, eye.z) - .0052f, eye.y);
            return std::min(lid, Ellipsoid(q, {-.182f, .072f, -.205f}, {.012f, .008f, .008f}));
        },
        .0045f);
}

void AddWindow(Model& room) {
    Thing window(room, "window", 5);
    const auto pane = [](Vec3 p) { return RoundRect(p.x, p.y - 2.6f, .95f, .80f, .06f); };
    const Box box{{-1.2f, 1.6f, -.26f}, {1.2f, 3.5f, .06f}};
    window.Add(
        Finish::Enamel, 0xfff3dd, box,
        [=](Vec3 p) {
            const float in = pane(p);
            float d = std::max(std::max(RoundRect(p.x, p.y - 2.6f, 1.05f, .90f, .12f), -in),
                               std::fabs(p.z + .05f) - .06f);
            const float bars = std::min(std::fabs(std::fabs(p.x) - .32f), std::fabs(p.y - 2.8f)) - .026f;
            d = SoftUnion(d, std::max(std::max(bars, in), std::fabs(p.z + .05f) - .035f), .01f);
            return SoftUnion(d, Block(p, {0, 1.69f, -.12f}, {1.12f, .035f, .13f}, .02f), .01f);
        },
        .018f);
    window.piece.leastLight = .75f;
    // What one sees through it.
    const auto layer = [&](int colour, float z, auto region, float cell = .03f) {
        window.Add(
            Finish::Cloth, colour, box,
            [=](Vec3 p) { return std::max(std::max(region(p), pane(p)), std::fabs(p.z - z) - .02f); }, cell);
    };
    layer(0x8fdcf7, .03f, [](Vec3) { return -1.0f; });
    layer(
        0xffffff, .012f,
        [](Vec3 p) {
            return std::min(Ellipsoid({p.x, p.y, 0}, {.42f, 3.0f, 0}, {.30f, .09f, 1}),
                            Ellipsoid({p.x, p.y, 0}, {.36f, 3.08f, 0}, {.15f, .12f, 1}));
        },
        .02f);
    layer(
        0x8fd86a, .008f,
        [](Vec3 p) {
            return Ellipsoid({p.x, p.y, 0}, {-.45f, 1.7f, 0}, {1.0f, .72f, 1});
        },
        .02f);
    layer(
        0x62bf52, -.002f,
        [](Vec3 p) {
            return Ellipsoid({p.x, p.y, 0}, {.65f, 1.6f, 0}, {1.1f, .62f, 1});
        },
        .02f);
}

void AddLamp(Model& room) {
    Thing lamp(room, "hanging_lamp", 6);
    const Box box{{-.45f, -.05f, -.45f}, {.45f, 2.5f, .45f}};
    lamp.Add(
        Finish::Enamel, 0x2f9e4a, {box.min, {.45f, .45f, .45f}},
        [](Vec3 p) {
            float d = RoundCut(Ellipsoid(p, {0, 0, 0}, {.40f, .30f, .40f}),
                               Ellipsoid(p, {0, 0, 0}, {.375f, .275f, .375f}), .004f);
            d = RoundCommon(d, -p.y, .006f);
            return SoftUnion(d, Disc(p.y - .30f, p.x, p.z, .06f, .04f, .02f), .05f);
        },
        .018f);
    lamp.Add(
        Finish::Enamel, 0xfff0b8, {box.min, {.45f, .3f, .45f}},
        [](Vec3 p) {
            return Ellipsoid(p, {0, .05f, 0}, {.13f, .13f, .13f});
        },
        .018f);
    lamp.Add(
        Finish::Enamel, 0x4a3a5c, {{-.03f, .3f, -.03f}, {.03f, 2.5f, .03f}},
        [](Vec3 p) {
            return Rod(p, {0, .3f, 0}, {0, 2.45f, 0}, .012f);
        },
        .012f);
}

} // namespace

Model Workshop() {
    Model room{
        .name = "workshop", .space = {{-2, -.1f, -1.2f}, {26, 3.6f, .6f}}, .roughness = 3, .detail = .06f};
    AddBench(room);
    AddShelf(room);
    AddTrolley(room);
    AddTyres(room);
    AddWindow(room);
    AddLamp(room);

    Piece& wall = room.Add("wall", {0, 0, 0});
    wall.isSolid = wall.hasOutline = false;
    wall.leastLight = 1;
    const auto stripes = [](int a, int b) { // as wide as the corners lie apart
        return [=](Vec3 p) {
            const int corner = int(std::round((std::atan2(p.x, p.z) / (2 * engine::Pi) + 1) * walls));
            return corner & 1 ? Hex(a) : Hex(b);
        };
    };
    wall.Add(Finish::Rubber, Wall({-.04f, .16f}, walls), Plain(0xb9774a));
    wall.Add(Finish::Rubber, Wall({1.45f, 1.56f}, walls), Plain(0xc98a54));
    wall.Add(Finish::Rubber, Wall({1.56f, 3.f, 6.5f}, walls), stripes(0xf7e6c4, 0xf1dcb4));

    Piece& panels = room.Add("panels", {0, 0, 0}); // in a colour that suits the car
    panels.isSolid = panels.hasOutline = false;
    panels.leastLight = 1;
    panels.Add(Finish::Rubber, Wall({.16f, .9f, 1.45f}, walls), stripes(0xffffff, 0xe9e9ee));

    Piece& floor = room.Add("floor", {0, 0, 0});
    floor.isSolid = floor.hasOutline = false;
    floor.leastLight = 1;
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
        return ((x + z) & 1 ? Hex(0xe3ab80) : Hex(0xd28e68)) *
               Mix(1, .72f, Smooth(5.5f, 8.6f, std::hypot(p.x, p.z)));
    });
    return room;
}

} // namespace cars
