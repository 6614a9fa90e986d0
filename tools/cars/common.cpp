/*
 * Adds the parts that don't depend on a car's body: the floor, the wheel and the stand. Each
 * function appends a piece to the model and gives it surfaces, either as ready triangles (rings
 * and lathe work) or as distance functions with a box, to be meshed later. Those functions run
 * after the call has returned, so they hold copies of the sizes they need.
 */
#include "cars.h"
#include "solids.h"

namespace cars {

void AddStage(Model& model, float radius) {
    // Rings of corners, dense where the shadow lies; the border is a ring of its own colour.
    constexpr int around = 80;
    // Each ring has 80 corners and is joined to the one before it; the first ring only supplies
    // corners. All normals point up, even where the border slopes.
    const auto disc = [](const std::vector<Vec2>& rings) { // radius, height
        Triangles mesh;
        for (size_t ring = 0; ring < rings.size(); ring++)
            for (int i = 0; i < around; i++) {
                const float turn = 2 * engine::Pi * float(i) / around;
                mesh.corners.push_back(
                    {rings[ring].x * std::sin(turn), rings[ring].y, rings[ring].x * std::cos(turn)});
                mesh.normals.push_back({0, 1, 0});
                if (ring == 0) continue;
                // The last step around wraps to the first: in ring 1, i = 79 gives a = 79, b = 0,
                // c = 159, d = 80.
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
    // Each band starts at the radius where the last one ends but has its own corners, so colours
    // don't run into each other. A radius of 2.5 m gives borders at 2.37, 2.39, 2.47 and 2.5, and
    // the outermost drops by 4 cm.
    stage.Add(Finish::Rubber, disc({{inner, 0}, {inner + 0.02f, 0}}), Plain(0x6b4038));
    stage.Add(Finish::Rubber, disc({{inner + 0.02f, 0}, {radius - 0.03f, 0}}), Plain(0xf0ab2c));
    stage.Add(Finish::Rubber, disc({{radius - 0.03f, 0}, {radius, -0.04f}}), Plain(0x6b4038));
}

void AddWheel(Model& model, Vec3 center, const WheelShape& shape) {
    // The names are bound by position and must follow the order of the fields in WheelShape. Here
    // width is half the tyre's width, as RoundRect takes halves.
    const auto [radius, width, rim, rimColour, hasWhiteWall] = shape;
    const Vec3 half(width + 0.04f, radius + 0.01f, radius + 0.01f);
    const Box box{center - half, center + half};
    // A radius of .325 and a rim of .185 give a wall of .07 and a middle of .255.
    const float wall = (radius - rim) / 2, middle = rim + wall; // of the tyre's ring

    Piece& wheel = model.Add("wheel", center);
    wheel.leastLight = .65f;
    const Distance tyre = [=](Vec3 p) {
        const Vec3 q = p - center;
        const float out = q.x, r = std::hypot(q.y, q.z);
        // The section is a rounded rectangle in distance from the axle and way out, so it is the
        // same all around; grooves and treads are cut from it.
        float d = RoundRect(r - middle, out, wall, width, wall * 0.7f);
        for (const float groove : {-0.3f, 0.3f})
            d = RoundCut(d, std::hypot(r - radius, out - groove * width) - 0.009f, 0.004f);
        constexpr int treads = 26;
        // Counts in treads, then keeps the part from -.5 to .5, so one notch serves for 26.
        // Multiplied back to metres at a radius of .3, notches are 12 mm wide and 72 mm apart, and
        // lie only on the shoulders, in the outer 2 cm.
        float turn = std::atan2(q.y, q.z) / (2 * engine::Pi) * treads;
        turn -= std::floor(turn) + 0.5f;
        const float cut = std::max(std::fabs(turn) * 2 * engine::Pi / treads * 0.3f - 0.006f,
                                   std::max(width * 0.6f - std::fabs(out), radius - 0.02f - r));
        return RoundCut(d, cut, 0.004f);
    };
    wheel.Add({Finish::Rubber, tyre, box, Plain(0x4a4560), 0.0065f});
    // The rest is turned on a lathe: (distance from the axle, way out).
    const auto turned = [&](Finish finish, int colour, const std::vector<Vec2>& line, Vec3 foot = Vec3(0)) {
        wheel.Add(finish, AlongX(Turned(line, foot == Vec3(0) ? 40 : 8), center + foot), Plain(colour));
    };
    if (hasWhiteWall) {
        const float low = middle - wall * .46f, high = middle + wall * .40f, out = width + .003f;
        turned(Finish::Rubber, 0xfff6e2,
               {{high, out - .014f},
                {high - .006f, out - .002f},
                {(low + high) / 2, out + .002f},
                {low + .006f, out},
                {low, out - .013f},
                {low, out}});
    }
    const float dish = width * .35f + .012f;
    turned(rimColour ? Finish::Enamel : Finish::Paint, rimColour ? rimColour : 0xffffff,
           {{rim, width * .6f},
            {rim, width * .84f},
            {rim * .94f, width * .80f},
            {rim * .90f, dish + .006f},
            {rim * .84f, dish},
            {rim * .66f, dish + .006f},
            {rim * .5f, dish + .012f},
            {0, width * .84f}});
    // These are dark discs laid before the plate, not real openings. They stand at the depth of
    // the plate's highest point beneath them, or it would poke through.
    constexpr int holes = 10;
    for (int i = 0; i < holes; i++) {
        const float turn = 2 * engine::Pi * float(i) / holes;
        turned(Finish::Rubber, 0x4a4560, {{.017f, 0}, {0, .0004f}},
               {dish + .006f, rim * .76f * std::sin(turn), rim * .76f * std::cos(turn)});
    }
    // The cap is a quarter arc whose edge lies behind the plate, so no gap shows. The ring takes
    // four times the turn, a full circle, and its last point closes on its first.
    std::vector<Vec2> cap, ring;
    for (int i = 0; i <= 8; i++) {
        const float turn = engine::Pi / 2 * float(i) / 8;
        cap.emplace_back(rim * .60f * std::cos(turn), width * .42f + .052f * std::sin(turn));
        ring.emplace_back(rim + .004f + .0095f * std::sin(turn * 4),
                          width * .84f - .0095f * std::cos(turn * 4));
    }
    turned(Finish::Chrome, 0xffffff, cap);
    turned(Finish::Chrome, 0xffffff, ring);

    // It stands four times, and shades there.
    const Distance plate = [=](Vec3 p) {
        return Disc(p.x - center.x - width * .35f, p.y - center.y, p.z - center.z, rim, .014f, .012f);
    };
    wheel.isSolid = false;
    // Folding x and z to positive values makes one shape stand at four places: a point at (-.6,
    // .3, -1) asks at (.6, .3, 1). The wheel's center must therefore have positive x and z, and
    // the box spans both sides.
    for (const Distance& shape : {tyre, plate})
        model.shades.push_back({Finish::Rubber,
                                [=](Vec3 p) { return shape({std::fabs(p.x), p.y, std::fabs(p.z)}); },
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
                   // The column runs from 3 to 87 percent of the height; four legs at 45 degrees
                   // to the axes melt into it at 75 percent.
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
                   // The pin begins 6 cm below the top, which for a height of .25 is .19, inside
                   // the column that ends at .2175.
                   return std::min(Disc(q.y + 0.03f, q.x, q.z, 0.02f, 0.03f, 0.005f),
                                   Block(q, {0, -0.008f, 0}, {0.06f, 0.009f, 0.035f}, 0.006f));
               },
               box, Plain(0xffffff), 0.006f});
}

} // namespace cars
