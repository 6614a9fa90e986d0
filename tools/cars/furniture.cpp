/*
 * Builds workshop furniture from simple shapes. Functions here wrap the piece they are given in an
 * AtWall for one angle and place parts through it, with y counted up from the floor and z falling
 * towards the room. Box takes a middle and half sizes, while Round takes an outline of radius and
 * height pairs, often from Cylinder. Parts rest on one another by plain numbers, so moving one
 * usually means moving its neighbours. Two pairs depend on each other: AddCat lies on what
 * AddTyres stacks, and AddView fills the opening that AddWindow frames.
 */
#include "furniture.h"

#include "at_wall.h"
#include "solids.h"

namespace cars {
namespace {

// Gives an outline from the axis at the bottom to the axis at the top, with both rims bevelled by
// edge. Keep edge below radius and below half the height, or the outline folds over itself. The
// aerial, .007 in radius, passes .002 because the default .01 would give a radius of -.003.
std::vector<Vec2> Cylinder(float radius, float height, float edge = .01f) {
    return {{0, 0},     {radius - edge, 0}, {radius, edge}, {radius, height - edge}, {radius - edge, height},
            {0, height}};
}

} // namespace

// Everything on the bench stands on its wooden top, whose middle at .935 plus its half height of
// .042 puts the surface at .977. Raise the top and the radio and the oil can have to follow.
void AddBench(Piece& side, float degrees) {
    AtWall bench(side, degrees, .2f, 1.4f);
    constexpr int blue = 0x4a8fc4, wood = 0xe2a962;
    bench.Box(Finish::Cloth, 0x2f6796, {0, .48f, -.34f}, {1.22f, .40f, .32f});
    bench.Box(Finish::Cloth, 0x3a3550, {0, .05f, -.36f}, {1.16f, .05f, .27f});
    for (const float x : {-.81f, 0.f, .81f})
        for (const auto& [y, high] :
             {std::pair(.27f, .145f), std::pair(.54f, .10f), std::pair(.765f, .10f)}) {
            // Fronts stand side by side and above each other with narrow gaps: the lowest ends at
            // .27 + .145 = .415 and the next begins at .54 - .10 = .44. A new height has to keep
            // these sums apart.
            bench.Box(Finish::Cloth, blue, {x, y, -.665f}, {.375f, high, .022f}, .012f);
            bench.Box(Finish::Chrome, 0xffffff, {x, y + high * .25f, -.705f}, {.10f, .014f, .012f}, .012f);
        }
    bench.Box(Finish::Enamel, wood, {0, .935f, -.37f}, {1.30f, .042f, .40f}, .02f);

    // The radio only knows one song.
    bench.Box(Finish::Enamel, 0xf0604c, {-.66f, 1.12f, -.30f}, {.25f, .135f, .09f}, .045f);
    bench.Round(Finish::Enamel, 0xfff0d2, {-.77f, 1.12f, -.385f}, Cylinder(.085f, .015f, .006f), 24,
                {0, 0, -1});
    bench.Box(Finish::Enamel, 0xfff0d2, {-.55f, 1.16f, -.39f}, {.085f, .035f, .010f}, .008f);
    for (const float x : {-.60f, -.50f})
        bench.Round(Finish::Chrome, 0xffffff, {x, 1.07f, -.385f}, Cylinder(.020f, .025f, .005f), 12,
                    {0, 0, -1});
    bench.Round(Finish::Chrome, 0xffffff, {-.46f, 1.24f, -.30f}, Cylinder(.007f, .24f, .002f), 8,
                {.5f, 1, 0});
    // An oil can
    bench.Round(Finish::Enamel, 0xffc02a, {.70f, .977f, -.36f},
                Softened({{0, 0}, {.14f, 0}, {.14f, .08f}, {.04f, .18f}, {.025f, .26f}, {0, .26f}}));
    // The spout starts at 1.22, a little below the can's tip at .977 + .26 = 1.237, so that its
    // open lower end is hidden inside.
    bench.Round(Finish::Chrome, 0xffffff, {.70f, 1.22f, -.36f}, {{.014f, 0}, {.006f, .24f}, {0, .242f}}, 10,
                {-.75f, 1, 0});
}

void AddShelf(Piece& side, float degrees, float height) {
    AtWall shelf(side, degrees, .14f, 1.3f);
    // The divisor is the same 1.3 that AtWall was given above, so the two have to change together.
    const float y = height / 1.3f;
    shelf.Box(Finish::Enamel, 0xe2a962, {0, y, -.17f}, {1.14f, .028f, .17f});
    // The brackets reach up to y - .02, just into the board, whose underside is at y - .028.
    for (const float x : {-.85f, .85f})
        shelf.Box(Finish::Enamel, 0xc07f42, {x, y - .10f, -.08f}, {.03f, .08f, .07f});
    constexpr int colours[] = {0xf2453f, 0xffca2c, 0x5cc03c, 0x3396f3, 0xa556ec, 0xfb8227};
    for (int i = 0; i < 6; i++) {
        const float high = i % 3 == 1 ? .33f : .26f;
        // Jars stand .35 apart on the board's upper side, y + .028. The last two move .12 further,
        // which leaves a gap after the fourth: it stands at .11 and the fifth at .58.
        const Vec3 at(-.94f + float(i) * .35f + (i > 3 ? .12f : 0), y + .028f, -.17f);
        shelf.Round(Finish::Cloth, colours[i], at, Cylinder(.122f, high));
        // Label and lid are slightly wider than the jar's .122, so they lie around it and don't
        // share its surface.
        shelf.Round(Finish::Cloth, 0xfff6e6, at + Vec3(0, high * .24f, 0),
                    Cylinder(.128f, high * .5f, .004f));
        shelf.Round(Finish::Cloth, 0xdfe4f2, at + Vec3(0, high - .012f, 0), Cylinder(.130f, .022f, .008f));
    }
}

void AddSpanners(Piece& side, float degrees, float height) {
    AtWall wall(side, degrees, .03f);
    for (int i = 0; i < 4; i++) {
        // Each spanner is .06 shorter and hangs .33 further along: .46, .40, .34, .28. A fifth
        // would still have a length, but its place would be .82.
        const float tall = .46f - .06f * float(i), x = -.50f + .33f * float(i);
        wall.Box(Finish::Enamel, 0xc9cfe6, {x, height - tall / 2, -.02f}, {.030f, tall / 2, .010f}, .008f);
        // Height is the middle of the upper heads, so all spanners hang in one line and only their
        // lower ends differ. The shaft runs between the middles of both heads.
        for (const float y : {height, height - tall}) {
            wall.Round(Finish::Enamel, 0xc9cfe6, {x, y, -.012f}, Cylinder(.075f, .022f, .006f), 16,
                       {0, 0, -1});
            // Six sides make the dark patch a hexagon. It starts inside the head and ends .004 in
            // front of it, which keeps it visible.
            wall.Round(Finish::Rubber, 0x4a3a5c, {x, y, -.030f}, Cylinder(.038f, .008f, .002f), 6,
                       {0, 0, -1});
        }
    }
}

void AddTrolley(Piece& side, float degrees) {
    AtWall trolley(side, degrees, .25f, 1.4f);
    trolley.Box(Finish::Cloth, 0xd98a14, {0, .50f, -.30f}, {.36f, .37f, .24f}, .025f);
    for (const auto& [y, high] :
         {std::pair(.255f, .095f), std::pair(.445f, .075f), std::pair(.61f, .07f), std::pair(.765f, .065f)}) {
        // The drawers get lower towards the top but keep gaps of .02, as between .255 + .095 = .35
        // and .445 - .075 = .37.
        trolley.Box(Finish::Cloth, 0xffc02a, {0, y, -.55f}, {.325f, high, .018f}, .012f);
        trolley.Box(Finish::Chrome, 0xffffff, {0, y + .02f, -.585f}, {.19f, .012f, .012f}, .012f);
    }
    trolley.Box(Finish::Rubber, 0x4a4560, {0, .885f, -.30f}, {.36f, .018f, .24f});
    // The wheels' middles lie at .07, the same as their radius, so they touch the floor. Each
    // starts .025 before x and is .05 wide, which centres it there.
    for (const float x : {-.27f, .27f})
        for (const float z : {-.46f, -.14f})
            trolley.Round(Finish::Rubber, 0x4a4560, {x - .025f, .07f, z}, Cylinder(.07f, .05f, .015f), 16,
                          {1, 0, 0});
    trolley.Box(Finish::Enamel, 0xe8473c, {-.06f, .93f, -.32f}, {.10f, .026f, .028f}, .02f); // a screwdriver
    // The blade starts at .03, inside the handle that ends at .04, so no gap shows between them.
    trolley.Round(Finish::Chrome, 0xffffff, {.03f, .93f, -.32f}, Cylinder(.010f, .20f, .003f), 8, {1, 0, 0});
}

void AddTyres(Piece& side, float degrees, int count) {
    AtWall tyres(side, degrees, .25f, 1.4f);
    constexpr float radius = .42f, high = .212f;
    for (int i = 0; i < count; i++) {
        // Tyres lie 2% of their height apart. The second and third are pushed sideways to look
        // stacked by hand, and from the fourth on they are straight again.
        const Vec3 at(i == 1 ? .05f : i == 2 ? -.03f : 0, high * 1.02f * float(i), -.5f);
        // Takes the depth inwards from the tread and the height as a share of the tyre's, so the
        // outline below keeps its form when high changes. It neither starts nor ends at the axis,
        // which leaves the hole open.
        const auto line = [&](float out, float y) { return Vec2(radius - out, y * high); };
        tyres.Round(Finish::Rubber, i == 1 ? 0x5d5876 : 0x524d69, at,
                    {line(.17f, .02f), line(.06f, 0), line(.02f, .08f), line(0, .22f), line(0, .34f),
                     line(.016f, .36f), line(.016f, .42f), line(0, .44f), line(0, .56f), line(.016f, .58f),
                     line(.016f, .64f), line(0, .66f), line(0, .78f), line(.02f, .92f), line(.06f, 1),
                     line(.17f, .98f), line(.19f, .8f)},
                    30);
        // The shade uses a plain rounded disc, .01 smaller than the tyre and without hole or
        // grooves. The function copies at, which lives for only one turn of the loop.
        tyres.Shade({at - Vec3(radius, 0, radius), at + Vec3(radius, high, radius)}, [=](Vec3 p) {
            return Disc(p.y - at.y - high / 2, p.x - at.x, p.z - at.z, radius - .01f, high / 2 - .01f, .05f);
        });
    }
}

void AddCat(Piece& side, float degrees) {
    AtWall place(side, degrees, .25f, 1.4f);
    // The cat's origin, which her shape, fur and face all subtract. Its height suits three tyres:
    // the third ends at 2 * .212 * 1.02 + .212 = .644, and her body reaches down to .765 - .115 =
    // .65. With another count she would float or sink in.
    const Vec3 lap(.02f, .765f, -.52f);
    const Distance cat = [=](Vec3 at) {
        const Vec3 q = at - lap;
        float d = Ellipsoid(q, {.05f, .02f, .02f}, {.25f, .135f, .19f});
        d = SoftUnion(d, Ellipsoid(q, {-.17f, .09f, -.10f}, {.115f, .098f, .10f}), .05f);
        for (const float side : {-1.f, 1.f}) {
            // Each ear is a wedge that narrows upwards to nothing at k.y = .040 / .62, about .065,
            // and leans towards the middle of the head. The slopes make the value grow up to 1.33
            // times too fast, and the factor .8 brings that back to about 1.06, near a true
            // distance.
            const Vec3 k = q - Vec3(-.17f + side * .066f, .195f, -.09f);
            const float ear =
                std::max(std::fabs(k.x + k.y * .25f * side) + k.y * .62f - .040f, std::fabs(k.z) - .018f) *
                .8f;
            d = SoftUnion(d, std::max(ear, -k.y - .06f), .022f);
        }
        d = SoftUnion(d, Rod(q, {-.06f, -.06f, -.17f}, {-.20f, -.065f, -.17f}, .036f), .03f);
        // The tail is a ring around the body, cut away left of q.x = -.02 so that it doesn't run
        // on under her head and paw.
        return SoftUnion(
            d, RoundCut(Ring(q.y + .055f, q.x - .03f, q.z * 1.15f, .245f, .036f), q.x + .02f, .03f), .03f);
    };
    const auto fur = [=](Vec3 p) {
        const Vec3 q = p - lap;
        const bool isPaw = q.y < -.055f && q.x < -.03f && q.z < -.12f,
                   isMuzzle = std::hypot(q.x + .185f, (q.y - .055f) * 1.3f) < .052f && q.z < -.17f;
        if (isPaw || isMuzzle) return Hex(0xfff3e0);
        // Stripes repeat about every .12 along x, since 2 pi / 52 is .12, and the cosine makes
        // them wavy. The last factor fades them out below q.y = .05, which leaves the belly plain.
        const float stripe = std::sin(q.x * 52 + std::cos(q.z * 14) * .8f);
        return glm::mix(Hex(0xf9a246), Hex(0xc95a16), Smooth(.2f, .6f, stripe) * Smooth(.01f, .05f, q.y));
    };
    // The box has to enclose the whole cat. Below there is little to spare: the body ends at -.115
    // and the box at -.12.
    place.Soft(Finish::Cloth, fur, {lap - Vec3(.42f, .12f, .36f), lap + Vec3(.42f, .34f, .40f)}, cat, .010f,
               .035f);
    const auto face = [=](Vec3 p) { // she sleeps
        // Taking fabs about x = -.18, the middle of the face, draws both eyes with one formula. Of
        // each small ring only the half below eye.y = 0 stays, which makes a closed lid.
        const Vec3 q = p - lap, eye(std::fabs(q.x + .18f) - .042f, q.y - .105f, q.z + .197f);
        const float lid = std::max(std::hypot(std::hypot(eye.x, eye.y) - .017f, eye.z) - .0062f, eye.y);
        return std::min(lid, Ellipsoid(q, {-.182f, .072f, -.205f}, {.012f, .008f, .008f}));
    };
    place.Soft(Finish::Enamel, Plain(0x4a2418),
               {lap + Vec3(-.28f, .03f, -.24f), lap + Vec3(-.08f, .15f, -.16f)}, face, .0045f, .02f);
}

void AddView(Piece& outside, float degrees) {
    AtWall window(outside, degrees, .16f);
    constexpr float wide = paneSide, low = paneLow, high = paneHigh;
    // Samples a height at 25 places across the pane and clamps it to the opening. Lower and upper
    // edges made here share their x values, so they match point by point.
    const auto line = [](auto height) {
        std::vector<Vec2> points;
        for (int i = 0; i <= 24; i++) {
            const float x = Mix(-wide, wide, float(i) / 24);
            points.emplace_back(x, engine::Clamp(height(x), low, high));
        }
        return points;
    };
    const std::vector<Vec2> ground = line([](float) { return low; });
    window.Flat([](Vec3 p) { return glm::mix(Hex(0xd4f3fb), Hex(0x6fc6f0), Smooth(low + .6f, high, p.y)); },
                .04f, ground, line([](float) { return high; }));
    // A half ellipse on a flat base. Unlike the hills it isn't clamped, so x plus or minus radius
    // has to stay within the pane: the widest ends at .62 + .42 = 1.04 of 1.30.
    const auto puff = [&](float x, float y, float radius, float flat) {
        std::vector<Vec2> lower, upper;
        for (int i = 0; i <= 16; i++) {
            const float turn = engine::Pi * float(i) / 16;
            lower.emplace_back(x - radius * std::cos(turn), y);
            upper.emplace_back(x - radius * std::cos(turn), y + radius * flat * std::sin(turn));
        }
        window.Flat(Plain(0xffffff), .03f, lower, upper);
    };
    puff(.62f, 2.86f, .42f, .30f);
    puff(.54f, 2.90f, .22f, .85f);
    puff(.80f, 2.90f, .17f, .65f);
    puff(-.80f, 3.10f, .26f, .45f);
    // Depth z decides what covers what: sky .04, clouds .03, far hill .02, near hill .01.
    const auto hill = [&](int top, int foot, float z, auto height) {
        window.Flat([=](Vec3 p) { return glm::mix(Hex(foot), Hex(top), Smooth(low, low + .8f, p.y)); }, z,
                    ground, line(height));
    };
    // A parabola with its top at x = -.6. At the right edge it would fall to 2.52 - .35 * 3.61 =
    // 1.26, so the clamp holds it at paneLow, where the hill has no height left.
    hill(0xa6e07c, 0x7fcc62, .02f, [](float x) { return 2.52f - .35f * (x + .6f) * (x + .6f); });
    hill(0x74cb58, 0x4fae4a, .01f, [](float x) { return 2.28f - .30f * (x - .8f) * (x - .8f); });
}

void AddWindow(Piece& side, float degrees) {
    AtWall window(side, degrees, .16f);
    constexpr float wide = paneSide, low = paneLow, high = paneHigh, middle = (low + high) / 2,
                    half = (high - low) / 2;
    constexpr int white = 0xfff3dd;
    // Switched off for the frame and bars only, and on again before the sill and the plant. Parts
    // added later have to go on the proper side of these two lines.
    window.isSolid = false;
    for (const float x : {-wide, wide})
        window.Box(Finish::Cloth, white, {x, middle, -.02f}, {.075f, half + .07f, .07f}, .025f);
    for (const float x : {-paneBar, paneBar})
        window.Box(Finish::Cloth, white, {x, middle, -.01f}, {.032f, half, .035f});
    for (const float y : {low, high})
        window.Box(Finish::Cloth, white, {0, y, -.02f}, {wide, .07f, .07f}, .025f);
    window.Box(Finish::Cloth, white, {0, paneCross, -.01f}, {wide, .032f, .035f});
    window.isSolid = true;
    window.Box(Finish::Cloth, white, {0, low - .08f, -.14f}, {wide + .18f, .045f, .20f}, .025f);
    // A plant that gets by
    const Vec3 pot(.92f, low - .035f, -.20f);
    window.Round(Finish::Enamel, 0xe0703c, pot,
                 {{0, 0}, {.085f, 0}, {.125f, .17f}, {.14f, .18f}, {.14f, .22f}, {.12f, .225f}, {0, .2f}});
    for (int i = 0; i < 7; i++) {
        // Turning by 2.4 radians, about 137 degrees, spreads the leaves without putting one over
        // another. The first stands upright and the others lean by .35 to .45.
        const float turn = float(i) * 2.4f, lean = i == 0 ? 0 : .35f + .05f * float(i % 3);
        window.Round(Finish::Cloth, i & 1 ? 0x3f9c4c : 0x58b44e, pot + Vec3(0, .2f, 0),
                     {{.02f, 0}, {.045f, .10f}, {.038f, .22f}, {0, .36f - .02f * float(i % 3)}}, 8,
                     {lean * std::sin(turn), 1, lean * std::cos(turn)});
    }
}

void AddDoor(Piece& side, float degrees) {
    AtWall door(side, degrees, .22f);
    constexpr float half = 1.35f, high = 2.9f;
    constexpr int wood = 0xb9774a, leaf = 0xe9c98c;
    for (const float x : {-half, half})
        door.Box(Finish::Cloth, wood, {x, high / 2, 0}, {.09f, high / 2, .14f}, .02f);
    door.Box(Finish::Cloth, wood, {0, high, 0}, {half + .16f, .10f, .16f}, .02f);
    // This side is a sign, left or right, and hides the Piece of the same name inside the loop.
    for (const float side : {-1.f, 1.f}) {
        const float middle = side * half / 2;
        // Planks are .248 apart and .238 wide, which leaves a dark joint of .01 between them.
        for (int i = -2; i <= 2; i++) // its planks
            door.Box(Finish::Cloth, leaf, {middle + .248f * float(i), high / 2, 0},
                     {.119f, high / 2 - .05f, .04f});
        for (const float y : {.28f, 1.42f, high - .32f})
            door.Box(Finish::Cloth, 0xd6a866, {middle, y, -.06f}, {.56f, .10f, .03f});
        // Frame, glass and bar end at -.08, -.09 and -.105, each further into the room, so that
        // none is buried in the one before.
        door.Box(Finish::Cloth, 0xfff3dd, {middle, 2.02f, -.05f}, {.36f, .30f, .03f});
        door.Box(Finish::Enamel, 0x9fdcf4, {middle, 2.02f, -.07f}, {.30f, .24f, .02f});
        door.Box(Finish::Cloth, 0xfff3dd, {middle, 2.02f, -.085f}, {.018f, .25f, .02f});
        door.Box(Finish::Enamel, 0x4a3a5c, {side * .12f, 1.22f, -.10f}, {.028f, .15f, .03f}, .025f);
    }
}

void AddLamp(Piece& side, float degrees, float height, int colour) {
    AtWall lamp(side, degrees, 1.5f, 1.25f);
    // The origin is the middle of the shade's lower rim, and all parts of the lamp count from it.
    // The divisor has to equal AtWall's last number.
    const Vec3 at(0, height / 1.25f, 0);
    lamp.Round(
        Finish::Enamel, colour, at,
        Softened(
            {{.42f, 0}, {.41f, .08f}, {.34f, .20f}, {.10f, .29f}, {.07f, .31f}, {.06f, .41f}, {0, .41f}}),
        36);
    // A pale lining that stays inside the shade all the way up: it closes at .25, below the
    // shade's neck.
    lamp.Round(Finish::Enamel, 0xfff3c4, at, {{.395f, .03f}, {.34f, .14f}, {.2f, .22f}, {0, .25f}}, 36);
    lamp.Round(Finish::Chrome, 0xffffff, at,
               {{.40f, -.015f}, {.425f, -.012f}, {.43f, 0}, {.425f, .015f}, {.41f, .018f}}, 36);
    lamp.Round(Finish::Cloth, 0xfffbe0, at,
               {{0, -.085f}, {.07f, -.07f}, {.115f, -.01f}, {.11f, .06f}, {.05f, .13f}}, 20);
    lamp.Round(Finish::Rubber, 0x4a3a5c, at + Vec3(0, .4f, 0), {{.010f, 0}, {.010f, 3.2f}}, 6);
}

} // namespace cars
