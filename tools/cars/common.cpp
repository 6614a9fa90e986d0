#include "cars.h"

namespace cars {

void AddStage(Model& model, float radius) {
    // Rings of corners, dense where the shadow lies; the border is a ring of its own colour.
    constexpr int around = 80;
    const auto disc = [](const std::vector<Vec2>& rings) { // radius, height
        Triangles mesh;
        for (size_t ring = 0; ring < rings.size(); ring++)
            for (int i = 0; i < around; i++) {
                const float turn = 2 * engine::Pi * float(i) / around;
                mesh.corners.push_back(
                    {rings[ring].x * std::sin(turn), rings[ring].y, rings[ring].x * std::cos(turn)});
                mesh.normals.push_back({0, 1, 0});
                if (ring == 0) continue;
                const auto a = uint32_t((ring - 1) * around + i),
                           b = uint32_t((ring - 1) * around + (i + 1) % around);
                const uint32_t c = a + around, d = b + around;
                mesh.indices.insert(mesh.indices.end(), {a, c, d, a, d, b});
            }
        return mesh;
    };
    std::vector<Vec2> rings;
    const float inner = radius - 0.13f;
    constexpr int count = 26;
    for (int i = 0; i <= count; i++) rings.push_back({inner * float(i) / count, 0});
    Piece& stage = model.Add("stage", {0, 0, 0});
    stage.isSolid = stage.hasOutline = false;
    stage.leastLight = 0.42f;
    stage.Add(Finish::Rubber, disc(rings), Plain(0xd9c8b2));
    stage.Add(Finish::Rubber, disc({{inner, 0}, {inner + 0.02f, 0}}), Plain(0x6b4038));
    stage.Add(Finish::Rubber, disc({{inner + 0.02f, 0}, {radius - 0.03f, 0}}), Plain(0xf0ab2c));
    stage.Add(Finish::Rubber, disc({{radius - 0.03f, 0}, {radius, -0.04f}}), Plain(0x6b4038));
}

void AddWheel(Model& model, Vec3 center, const WheelShape& shape) {
    const auto [radius, width, rim, rimColour, hasWhiteWall] = shape;
    const Vec3 half(width + 0.04f, radius + 0.01f, radius + 0.01f);
    const Box box{center - half, center + half};
    const float wall = (radius - rim) / 2, middle = rim + wall; // of the tyre's ring

    // `out` is the way towards the viewer of the outside, `r` that from the axle.
    const auto at = [center](Vec3 p, auto then) {
        const Vec3 q = p - center;
        return then(q, q.x, std::hypot(q.y, q.z));
    };
    Piece& wheel = model.Add("wheel", center);
    wheel.leastLight = .5f;
    const Distance tyre = [=](Vec3 p) {
        return at(p, [&](Vec3 q, float out, float r) {
            float d = RoundRect(r - middle, out, wall, width, wall * 0.7f);
            for (const float groove : {-0.3f, 0.3f})
                d = RoundCut(d, std::hypot(r - radius, out - groove * width) - 0.009f, 0.004f);
            constexpr int treads = 26;
            float turn = std::atan2(q.y, q.z) / (2 * engine::Pi) * treads;
            turn -= std::floor(turn) + 0.5f;
            const float cut = std::max(std::fabs(turn) * 2 * engine::Pi / treads * 0.3f - 0.006f,
                                       std::max(width * 0.6f - std::fabs(out), radius - 0.02f - r));
            return RoundCut(d, cut, 0.004f);
        });
    };
    wheel.Add({Finish::Rubber, tyre, box, Plain(0x4a4560), 0.0065f});
    if (hasWhiteWall)
        wheel.Add({Finish::Rubber,
                   [=](Vec3 p) {
                       return at(p, [&](Vec3, float out, float r) {
                           return RoundRect(r - middle + 0.008f, out - width + 0.006f, wall * 0.42f, 0.009f,
                                            0.006f);
                       });
                   },
                   box, Plain(0xfff3dd), 0.006f});
    const Distance plate = [=](Vec3 p) {
        return at(p, [&](Vec3 q, float out, float r) {
            float d = RoundRect(r, out - width * 0.35f, rim, 0.014f, 0.012f);
            d = SoftUnion(d, RoundRect(r - rim, out - 0.01f, 0.010f, width * 0.75f, 0.009f), 0.02f);
            constexpr int holes = 10;
            float turn = std::atan2(q.y, q.z) / (2 * engine::Pi) * holes;
            turn = (turn - std::floor(turn) - 0.5f) * 2 * engine::Pi / holes * rim * 0.78f;
            return RoundCut(d, std::max(std::hypot(turn, r - rim * 0.78f) - 0.015f, -out), 0.006f);
        });
    };
    wheel.Add({rimColour ? Finish::Enamel : Finish::Paint, plate, box,
               Plain(rimColour ? rimColour : 0xffffff), 0.0065f});
    wheel.Add({Finish::Chrome,
               [=](Vec3 p) {
                   return at(p, [&](Vec3 q, float out, float r) {
                       float d = Ellipsoid(q, {width * 0.4f, 0, 0}, {0.050f, rim * 0.62f, rim * 0.62f});
                       d = std::max(d, width * 0.22f - out);
                       return std::min(d, std::hypot(r - rim - 0.004f, out - width * 0.84f) - 0.0095f);
                   });
               },
               box, Plain(0xffffff), 0.006f});
    // It stands four times, and shades there.
    wheel.isSolid = false;
    for (const Distance& shape : {tyre, plate})
        model.shades.push_back({Finish::Rubber,
                                [=](Vec3 p) {
                                    return shape({std::fabs(p.x), p.y, std::fabs(p.z)});
                                },
                                {{-box.max.x, 0, -box.max.z}, box.max}});
}

void AddStand(Model& model, Vec3 top) {
    Piece& stand = model.Add("stand", {top.x, 0, top.z});
    stand.leastLight = .6f;
    stand.isSolid = false;
    const Box box{top - Vec3(0.16f, top.y, 0.16f), top + Vec3(0.16f, 0.03f, 0.16f)};
    stand.Add({Finish::Enamel,
               [=](Vec3 p) {
                   const Vec3 q = p - Vec3(top.x, 0, top.z);
                   float d = Disc(q.y - top.y * 0.45f, q.x, q.z, 0.035f, top.y * 0.42f, 0.01f);
                   for (int i = 0; i < 4; i++) {
                       const float turn = engine::Pi * (float(i) / 2 + 0.25f);
                       const Vec3 foot(0.125f * std::sin(turn), 0.014f, 0.125f * std::cos(turn));
                       d = SoftUnion(d, Rod(q, foot, {0, top.y * 0.75f, 0}, 0.013f), 0.02f);
                   }
                   return std::min(d, Disc(q.y - 0.012f, q.x, q.z, 0.135f, 0.012f, 0.008f));
               },
               box, Plain(0xf7b52c), 0.007f});
    stand.Add({Finish::Chrome,
               [=](Vec3 p) {
                   const Vec3 q = p - top;
                   return std::min(Disc(q.y + 0.03f, q.x, q.z, 0.02f, 0.03f, 0.005f),
                                   Block(q, {0, -0.008f, 0}, {0.06f, 0.009f, 0.035f}, 0.006f));
               },
               box, Plain(0xffffff), 0.006f});
}

} // namespace cars
