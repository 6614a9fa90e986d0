/*
 * Models seats, a steering wheel and an engine as distance functions, negative inside a shape and
 * positive outside. Each part goes to a Piece with its finish, colour, bounds and cell size, and
 * the bounds have to enclose the shape. AddSeat and AddEngine create their pieces in the model,
 * while AddSteeringWheel adds to a dashboard that the caller already has. Shapes are written
 * around a local origin, so each point is shifted, and sometimes turned, before it is measured.
 */
#include "cars.h"

// What cars have inside.
namespace cars {

// The three numbers in half aren't one box: x is half the seat's width, y half the cushion's depth
// and z half the height of the back.
void AddSeat(Model& model, const std::string& name, Vec3 at, Vec3 half, int colour) {
    Piece& piece = model.Add(name, at + Vec3(0, .45f, 0));
    piece.leastLight = .6f;
    const Distance shape = [=](Vec3 p) {
        const Vec3 q = p - at;
        // A positive fold pushes the surface inwards. It is deepest, about .0086, where the sine
        // is zero, which happens every pi / 33 = .095, and almost nothing between. The .02 under
        // the root rounds the bottom of each groove.
        const float pleat = std::fabs(std::sin(q.x * 33)),
                    fold = .010f * (1 - std::sqrt(pleat * pleat + .02f));
        // The limits are in falling order on purpose: the result is 1 in the middle and drops to 0
        // near the sides, so the pleats end before the edge.
        const float inside = Smooth(half.x - .02f, half.x - .07f, std::fabs(q.x));
        const float cushion =
            Block(q, {0, .43f, .02f}, {half.x, .085f, half.y}, .07f) + fold * inside * Smooth(.44f, .5f, q.y);
        const float c = std::cos(.20f), s = std::sin(.20f); // the back leans
        // Turns the point about the hinge at height .45 and depth -.22, so the back can be
        // described as if it stood upright. Its x is stretched with height, which makes the back
        // narrower towards the top.
        const Vec3 b(q.x, (q.y - .45f) * c - (q.z + .22f) * s, (q.z + .22f) * c + (q.y - .45f) * s);
        const float back = Block({b.x * (1 + .18f * std::max(b.y, 0.0f)), b.y, b.z}, {0, .20f, 0},
                                 {half.x, half.z, .065f}, .06f);
        return SoftUnion(cushion, back + fold * inside * Smooth(0, .03f, b.z), .03f);
    };
    // Zero at 80% of the half width, negative between: with half.x = .25 the line is at .20. It is
    // used once as it is and once negated, so both colours meet at the same line without overlap.
    const auto piping = [=](Vec3 p) { return std::fabs(p.x - at.x) - half.x * .80f; };
    piece.Add({Finish::Cloth,
               shape,
               {at + Vec3(-half.x - .05f, .3f, -.45f), at + Vec3(half.x + .05f, 1.05f, .32f)},
               Plain(colour),
               .0095f,
               piping});
    piece.Add(Finish::Cloth, Cut{name, [=](Vec3 p) { return -piping(p); }}, Plain(0xfff0d2));
}

void AddSteeringWheel(Piece& dashboard, Vec3 center) {
    // Both the rim and the spokes go through this turn, which keeps them in one plane. Afterwards
    // z runs along the steering column.
    const auto in = [center](Vec3 at) { // it leans towards the driver
        const Vec3 q = at - center;
        const float c = std::cos(.42f), s = std::sin(.42f);
        return Vec3(q.x, q.y * c + q.z * s, q.z * c - q.y * s);
    };
    const Box box{center - Vec3(.2f, .24f, .16f), center + Vec3(.2f, .22f, .31f)};
    dashboard.Add({Finish::Enamel,
                   [=](Vec3 p) {
                       const Vec3 q = in(p);
                       return Ring(q.z, q.x, q.y, .150f, .0145f);
                   },
                   box, Plain(0xfff0d2), .0065f});
    dashboard.Add({Finish::Chrome,
                   [=](Vec3 p) {
                       const Vec3 q = in(p);
                       float d = std::min(Rod(q, {-.15f, 0, 0}, {.15f, 0, 0}, .008f),
                                          Rod(q, {0, -.15f, 0}, {0, 0, 0}, .008f));
                       d = SoftUnion(d, Ellipsoid(q, {0, 0, 0}, {.036f, .036f, .022f}), .01f);
                       return std::min(d, Rod(q, {0, 0, 0}, {0, 0, .20f}, .014f));
                   },
                   box, Plain(0xffffff), .0065f});
}

// Small, but it believes in itself. All numbers are from its middle.
void AddEngine(Model& model, Vec3 at, bool isOnePiece) {
    // Moves a part from the engine's middle to its place. The point is shifted back by at and the
    // box forward by at, and both are needed for them to agree.
    const auto add = [at](Piece& piece, Finish finish, int colour, const Box& box, auto shape,
                          float cell = .0075f) {
        piece.Add({finish,
                   [=](Vec3 p) { return shape(p - at); },
                   {box.min + at, box.max + at},
                   Plain(colour),
                   cell});
    };
    const Box block{{-.20f, -.24f, -.30f}, {.32f, .34f, .42f}};
    Piece& engine = model.Add("engine", at);
    engine.leastLight = .75f;
    add(engine, Finish::Enamel, 0x8794b4, {{-.30f, -.24f, -.30f}, {.30f, .16f, .30f}}, [](Vec3 p) {
        float d = Block(p, {0, -.03f, 0}, {.155f, .13f, .23f}, .03f);
        d = SoftUnion(d, Block(p, {0, -.14f, 0}, {.11f, .07f, .17f}, .04f), .03f);
        // Rounds z to the nearest of five ribs, so one Block draws them all. At z = .1 the rib is
        // at .08, and at z = .3 the clamp keeps it at the last one, .16.
        const float rib = std::round(engine::Clamp(p.z / .08f, -2, 2)) * .08f;
        d = SoftUnion(d, Block(p, {0, 0, rib}, {.166f, .06f, .018f}, .012f), .01f);
        const Vec3 q(std::fabs(p.x), p.y, std::fabs(p.z)); // its feet, which are bolted down
        return SoftUnion(d, Block(q, {.20f, .02f, .16f}, {.06f, .014f, .035f}, .01f), .02f);
    });
    add(engine, Finish::Enamel, 0xf2453f, block, [](Vec3 p) {
        const float d = Block(p, {-.03f, .145f, 0}, {.085f, .05f, .205f}, .035f);
        const float x = -.03f + std::round(engine::Clamp((p.x + .03f) / .04f, -1, 1)) * .04f;
        return SoftUnion(d, Rod(p, {x, .195f, -.14f}, {x, .195f, .14f}, .007f), .008f);
    });
    add(engine, Finish::Chrome, 0xffffff, block, [](Vec3 p) {
        float d = std::min(Disc(p.y - .255f, p.x - .09f, p.z + .07f, .088f, .010f, .009f),
                           Ellipsoid(p, {.09f, .275f, -.07f}, {.02f, .014f, .02f}));
        // Four pipes leave the engine, bend down and end .04 further back, inside the long pipe
        // that collects them. Its range in z, -.26 to .14, has to cover their ends.
        for (const float z : {-.14f, -.04f, .06f, .15f})
            d = std::min(d, std::min(Rod(p, {.13f, .06f, z}, {.235f, .02f, z}, .021f),
                                     Rod(p, {.235f, .02f, z}, {.245f, -.10f, z - .04f}, .021f)));
        d = std::min(d, Rod(p, {.245f, -.12f, -.26f}, {.245f, -.12f, .14f}, .028f));
        return std::min(d, Disc(p.z - .262f, p.x, p.y + .07f, .05f, .014f, .008f));
    });
    add(engine, Finish::Chrome, 0xffffff, {{.02f, .0f, -.14f}, {.16f, .22f, 0}},
        [](Vec3 p) { return Rod(p, {.09f, .05f, -.07f}, {.09f, .20f, -.07f}, .034f); });
    add(engine, Finish::Enamel, 0xffca2c, block, [](Vec3 p) {
        return std::min(Disc(p.y - .222f, p.x - .09f, p.z + .07f, .098f, .028f, .012f),
                        Disc(p.z - .27f, p.x + .02f, p.y - .10f, .042f, .016f, .008f));
    });
    add(
        engine, Finish::Rubber, 0x4a4560, block,
        [](Vec3 p) { // the belt about both wheels, and a hose
            // With z set to 0 the rod becomes a flat outline about both wheels, and fabs turns it
            // into a line. The next step gives it width along z. Its ends are the wheels' middles,
            // so a wheel can't move without the belt.
            const float around = std::fabs(Rod({p.x, p.y, 0}, {0, -.07f, 0}, {-.02f, .10f, 0}, .050f));
            return std::min(std::hypot(around, std::max(std::fabs(p.z - .262f) - .008f, 0.0f)) - .006f,
                            Rod(p, {0, .10f, .2f}, {.10f, .14f, .34f}, .022f));
        },
        .0065f);

    // As one piece, these parts join the engine and no further piece is made. Either way the
    // shapes still count from the engine's middle, not from the new piece's own origin.
    Piece& radiator = isOnePiece ? engine : model.Add("radiator", at + Vec3(0, 0, .36f));
    const Box front{{-.27f, -.15f, .32f}, {.27f, .18f, .40f}};
    radiator.leastLight = .75f;
    add(radiator, Finish::Enamel, 0xb9c3da, front, [](Vec3 p) {
        const float frame = RoundCut(Block(p, {0, 0, .36f}, {.25f, .135f, .022f}, .012f),
                                     Block(p, {0, 0, .39f}, {.222f, .108f, .02f}, .008f), .004f);
        return std::min(frame, Disc(p.y - .145f, p.x, p.z - .36f, .028f, .014f, .006f));
    });
    add(radiator, Finish::Enamel, 0x5a5f8c, front, [](Vec3 p) {
        // Thirteen bars, .033 apart, found by rounding as with the ribs. They end at z = .3815,
        // just behind the front of the frame at .382.
        const float bar = std::round(engine::Clamp(p.x / .033f, -6, 6)) * .033f;
        return std::min(Block(p, {0, 0, .365f}, {.224f, .110f, .008f}, .004f),
                        Rod(p, {bar, -.10f, .374f}, {bar, .10f, .374f}, .0075f));
    });

    Piece& battery = isOnePiece ? engine : model.Add("battery", at + Vec3(-.27f, .16f, -.20f));
    const Box side{{-.35f, .06f, -.30f}, {-.19f, .30f, -.10f}};
    battery.leastLight = .75f;
    add(battery, Finish::Enamel, 0x8794b4, {{-.36f, .04f, -.31f}, {-.12f, .10f, -.09f}}, // its tray
        [](Vec3 p) { return Block(p, {-.24f, .075f, -.20f}, {.10f, .014f, .085f}, .01f); });
    add(battery, Finish::Enamel, 0x3396f3, side,
        [](Vec3 p) { return Block(p, {-.27f, .16f, -.20f}, {.062f, .075f, .075f}, .014f); });
    add(battery, Finish::Enamel, 0xfff0d2, side, [](Vec3 p) {
        // The fabs about z = -.20, the battery's middle, sets one pole at -.24 and the other at
        // -.16.
        const float poles = Disc(p.y - .27f, p.x + .27f, std::fabs(p.z + .20f) - .04f, .013f, .014f, .004f);
        return std::min(Block(p, {-.27f, .246f, -.20f}, {.064f, .016f, .077f}, .01f), poles);
    });
}

} // namespace cars
