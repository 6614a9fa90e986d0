/*
 * Describes a whole car by distance functions, in metres, with y up and z forward. Drawn outlines
 * are combined into Skin, the closed outer form; Solid takes arches, mouth and eye sockets out of
 * it, and Sheet hollows Solid to a thin wall. Regions such as door, bonnet or belt then divide the
 * sheet: the body leaves them out, and the matching piece keeps them, both from the same function,
 * so they fit. Trims, stickers and wipers use the distance to the skin as a coordinate and so
 * follow its curves. Dot calls the Add functions, which fill the model piece by piece.
 */
#include "cars.h"
#include "shell.h"
#include "silhouette.h"
#include "solids.h"

// Three metres of optimism. The body is one function, Skin; everything else is cut out of it or laid along
// it.
namespace cars {
namespace {

// A panel stops this far inside its outline and the opening this far outside, so a seam is 13 mm
// wide.
constexpr float sheet = 0.03f, gap = 0.0065f, edge = 0.011f; // half a gap; an edge's radius
// Both axles lie this far from the middle, and wheelY equals the wheel's radius, so the wheel just
// touches the floor at y = 0.
constexpr float axle = 0.97f, wheelY = 0.325f, wheelX = 0.625f;

// ---- as drawn from the side (z, y), from above (z, x) and from the front (x, y)
const auto lowerSide = Silhouette::Through({{1.42f, .32f},
                                            {1.52f, .47f},
                                            {1.46f, .68f},
                                            {1.20f, .82f},
                                            {.66f, .905f},
                                            {0, .925f},
                                            {-.62f, .93f},
                                            {-1.10f, .87f},
                                            {-1.40f, .70f},
                                            {-1.50f, .47f},
                                            {-1.41f, .31f},
                                            {-.7f, .25f},
                                            {0, .24f},
                                            {.7f, .25f}});
// Half an outline, from the nose round the positive side to the tail; callers pass x without its
// sign.
const auto lowerPlan = Silhouette::AboutX({{1.53f, 0},
                                           {1.46f, .36f},
                                           {1.22f, .575f},
                                           {.7f, .675f},
                                           {0, .705f},
                                           {-.7f, .68f},
                                           {-1.18f, .58f},
                                           {-1.42f, .37f},
                                           {-1.50f, 0}});
// It reaches from .12 to 1.35, well beyond the side view's .24 to .93, so it shapes the flanks and
// leaves top and bottom to the side view.
const auto lowerFront = Silhouette::AboutY({{0, .12f},
                                            {.58f, .22f},
                                            {.70f, .42f},
                                            {.71f, .62f},
                                            {.67f, .84f},
                                            {.58f, 1.05f},
                                            {.3f, 1.3f},
                                            {0, 1.35f}});
// Its lower end is sunk to .5, deep in the lower body, so that the two overlap where they are
// joined.
const auto cabinSide = Silhouette::Through({{.78f, .66f},
                                            {.585f, .96f},
                                            {.36f, 1.25f},
                                            {.13f, 1.375f},
                                            {-.20f, 1.41f},
                                            {-.52f, 1.355f},
                                            {-.82f, 1.15f},
                                            {-1.02f, .88f},
                                            {-1.14f, .66f},
                                            {-.2f, .5f}});
const auto cabinPlan = Silhouette::AboutX({{.80f, 0},
                                           {.735f, .38f},
                                           {.50f, .605f},
                                           {.20f, .65f},
                                           {-.35f, .655f},
                                           {-.85f, .50f},
                                           {-1.08f, .24f},
                                           {-1.13f, 0}});
const auto cabinFront = Silhouette::AboutY({{0, .4f},
                                            {.60f, .5f},
                                            {.655f, .78f},
                                            {.635f, .98f},
                                            {.575f, 1.19f},
                                            {.46f, 1.36f},
                                            {.22f, 1.45f},
                                            {0, 1.465f}});
// Runs 7 cm before the nose and 9 cm behind the tail of lowerPlan. It is a line to lay the bumpers
// along, not part of the body.
const auto bumperPlan = Silhouette::AboutX({{1.60f, 0},
                                            {1.572f, .32f},
                                            {1.46f, .60f},
                                            {1.27f, .765f},
                                            {1.0f, .82f},
                                            {0, .84f},
                                            {-1.0f, .82f},
                                            {-1.27f, .765f},
                                            {-1.45f, .60f},
                                            {-1.562f, .32f},
                                            {-1.59f, 0}});
// It reaches above the belt and so includes the window's frame, 5 cm high at the top.
const auto door = Silhouette::Polygon(
    {{.535f, .335f}, {.535f, .905f}, {.465f, .965f}, {.235f, 1.255f}, {-.36f, 1.255f}, {-.36f, .335f}}, .06f);
const auto doorWindow =
    Silhouette::Polygon({{.385f, .97f}, {.205f, 1.205f}, {-.300f, 1.205f}, {-.300f, .97f}}, .045f);
// Starts 6.5 cm behind the door's rear edge, which leaves a pillar between them.
const auto sideWindow =
    Silhouette::Polygon({{-.425f, .97f}, {-.425f, 1.205f}, {-.62f, 1.205f}, {-.84f, .97f}}, .05f);

// ---- the body
float Lower(Vec3 at) {
    const Vec3 p = Mirrored(at);
    // A point is inside only if it is inside the side view, the plan and the front view together;
    // the soft joins round the edges where two views meet.
    float d =
        SoftCommon(SoftCommon(lowerSide(p.z, p.y), lowerPlan(p.z, p.x), .24f), lowerFront(p.x, p.y), .16f);
    // The wings reach out to x = .77, beyond the .705 of the plan, and so bulge over the wheels.
    const float wings = std::min(Ellipsoid(p, {.565f, .50f, axle}, {.205f, .335f, .47f}),
                                 Ellipsoid(p, {.565f, .50f, -axle}, {.205f, .345f, .48f}));
    d = SoftUnion(d, wings, .16f);
    // A rod of 134 mm radius along z, cut flat at 1.475 to give the lamp its place.
    const float lamp =
        RoundCommon(Rod(p, {.495f, .655f, 1.05f}, {.495f, .66f, 1.42f}, .134f), p.z - 1.475f, .02f);
    return SoftUnion(d, lamp, .18f);
}
float Cabin(Vec3 p) {
    const float x = std::fabs(p.x);
    return SoftCommon(SoftCommon(cabinSide(p.z, p.y), cabinPlan(p.z, x), .20f), cabinFront(x, p.y), .20f);
}
// The soft join fills the corner between cabin and body: where both are equally far, the surface
// moves out by a sixth of the width, 18 mm. Openings are not in here, so trims can run across
// them.
float Skin(Vec3 p) { return SoftUnion(Lower(p), Cabin(p), .11f); }

float Grille(Vec3 p) {
    // The middle line rises with the square of x, by 23 mm at the corners. There is no limit in z,
    // so callers have to keep to the front.
    return RoundRect(p.x, p.y - .475f - .30f * p.x * p.x, .275f, .058f, .055f);
} // it smiles

constexpr float archEdge = .012f; // its radius
// A cylinder across the car at each axle, 57 mm wider in radius than the wheel. It ends 36 cm from
// the middle, so the arches don't join into a tunnel.
float Arch(Vec3 p) {
    return RoundCommon(std::hypot(std::fabs(p.z) - axle, p.y - wheelY) - .382f, .36f - std::fabs(p.x), .05f);
}

// With the wheel arches, the mouth and the eye sockets.
float Solid(Vec3 p) {
    const float skin = Skin(p), x = std::fabs(p.x);
    float d = RoundCut(skin, Arch(p), archEdge);
    // Without this limit the mouth would be cut into the tail as well, as its region runs the
    // length of the car.
    if (p.z > 1.1f) {
        // Limits the mouth to 45 mm below the skin, so it is a recess with a back wall.
        d = RoundCut(d, std::max(Grille(p), -(skin + .045f)), .008f);
        d = RoundCut(d, Ellipsoid({x, p.y, p.z}, {.495f, .66f, 1.49f}, {.112f, .112f, .075f}), .008f);
    }
    return d;
}
// Keeps what lies between the surface and the thickness below it: with 30 mm, a point 15 mm deep
// is in the sheet and one 40 mm deep is in the hollow. It starts from Solid, so arches and mouth
// get walls too.
float Sheet(Vec3 p, float thickness = sheet) {
    const float d = Solid(p);
    return RoundCut(d, d + thickness, .008f);
}

// ---- regions of it. The windscreens lean: `Slope` runs up theirs
float Slope(Vec3 p, Vec2 low, Vec2 high) {
    // Metres along the line from low to high, zero at its middle. For the windscreen that is from
    // -.23 to .23.
    return glm::dot(Vec2(p.z, p.y) - (low + high) / 2.0f, glm::normalize(high - low));
}
float ScreenSlope(Vec3 p) { return Slope(p, {.60f, .94f}, {.31f, 1.30f}); }
float Screen(Vec3 p) {
    // The half width shrinks on the way up, from .533 at the lower edge to .447 at the upper. The
    // limit in z keeps the region from coming out again at the back.
    const float up = ScreenSlope(p);
    return std::max(RoundRect(p.x, up, .49f - .22f * up, .195f, .075f), .1f - p.z);
}
float RearScreen(Vec3 p) {
    const float up = Slope(p, {-1.0f, .92f}, {-.70f, 1.26f});
    return std::max(RoundRect(p.x, up, .385f - .15f * up, .155f, .08f), p.z + .5f);
}
float Bonnet(Vec3 p) {
    // Stretching x before the test makes a plain block taper: its half width is .47 at z = .6 and
    // .345 at 1.45.
    const float width = Mix(.47f, .345f, Smooth(.6f, 1.45f, p.z));
    return Block({p.x * .43f / width, p.y, p.z}, {0, .92f, 1.09f}, {.43f, .275f, .445f}, .09f);
}
float Boot(Vec3 p) {
    const float width = Mix(.36f, .43f, Smooth(-1.5f, -1.0f, p.z));
    return Block({p.x * .42f / width, p.y, p.z}, {0, .86f, -1.36f}, {.42f, .29f, .27f}, .09f);
}
bool IsBeside(Vec3 p) { return std::fabs(p.x) > .3f; } // regions of the sides don't run through the whole car
// Towards the middle it gives 1, a metre outside, so the window isn't cut through whatever lies
// between the sides.
float SideWindow(Vec3 p) { return IsBeside(p) ? sideWindow(p.z, p.y) : 1; }
float Belt(Vec3 p) { return Lower(p) - Cabin(p); } // above it the roof begins

// What is cut out of the skin, or laid along it.
using Along = Shell<Skin, Solid>;

// All around the car from above: the roof is the middle of the picture, the sills are its border.
Vec2 AroundCar(Vec3 at) {
    // Dividing by the half sizes treats the car as a ball, so long and short sides get a fair
    // share of the picture.
    const Vec3 way = Normalized((at - Vec3(0, .38f, 0)) / Vec3(.70f, .75f, 1.5f));
    // The angle from straight up becomes the distance from the middle of the picture; 2.1 radians,
    // about 120 degrees, reach .49. The clamp keeps rounding from giving acos a value above 1, and
    // straight up has no direction to divide by.
    const float down = std::acos(engine::Clamp(way.y, -1, 1)) / 2.1f, across = std::hypot(way.x, way.z);
    return Vec2(.5f) + (across > 1e-4f ? Vec2(way.x, way.z) / across * down * .49f : Vec2(0));
}

// Without the roof the body is a tub, whose rim the belt trim hides once it is on.
float Body(Vec3 p) {
    float d = RoundCommon(Sheet(p), .298f - p.y, .01f);
    // Walls before the engine and behind the seats.
    float wall = std::min(std::fabs(p.z - .64f), std::fabs(p.z + .98f)) - .014f;
    // Keeps the walls 20 mm below the surface, within the 30 mm of the sheet, so they join it
    // without showing outside.
    wall = std::max(wall, std::max(Solid(p) + .02f, std::max(.298f - p.y, p.y - .84f)));
    d = SoftUnion(d, wall, .02f);
    // The region runs through both sides and the middle, so without IsBeside the door would also
    // be cut out of the walls.
    if (IsBeside(p)) d = RoundCut(d, door(p.z, p.y) - gap, edge);
    d = RoundCut(d, Bonnet(p) - gap, edge);
    d = RoundCut(d, Boot(p) - gap, edge);
    // Belt is positive above the line. The body ends at -.002 and the roof begins at .002, so both
    // must move together.
    return RoundCommon(d, Belt(p) + .002f, .006f);
}
float Roof(Vec3 p) {
    float d = RoundCut(Sheet(p), Belt(p) - .002f, .006f);
    if (IsBeside(p)) d = RoundCut(d, door(p.z, p.y) - gap, edge);
    // The smallest of the three regions is their union, so one cut opens all windows.
    return RoundCut(d, std::min(std::min(Screen(p), RearScreen(p)), SideWindow(p)), .009f);
}

void AddShell(Model& car) {
    // The boxes overlap in height because the belt isn't level; each must hold its whole part.
    const Box tub{{-.82f, .2f, -1.6f}, {.82f, 1.05f, 1.6f}}, top{{-.72f, .82f, -1.2f}, {.72f, 1.46f, .82f}};
    // Each term is zero where the rounding of an edge begins on the surface, which is the offset
    // of the cut plus its radius: .0065 + .011 for door and lids, .002 + .006 for the belt. Change
    // a cut in Body, and change its term here.
    const Distance bodyCrease = Along::CreasesOfCut([](Vec3 p) {
        float lids = Nearer(Nearer(Bonnet(p) - gap - edge, Boot(p) - gap - edge), Belt(p) + .008f);
        if (p.z > 1.1f) lids = Nearer(lids, Grille(p) - .008f);
        return IsBeside(p) ? Nearer(Nearer(lids, Arch(p) - archEdge), door(p.z, p.y) - gap - edge) : lids;
    });
    // The same for Roof: windows are cut at zero with a radius of 9 mm, hence .009.
    const Distance roofCrease = Along::Creases([](Vec3 p) {
        const float screens = Nearer(Nearer(Screen(p) - .009f, RearScreen(p) - .009f), Belt(p) - .008f);
        return IsBeside(p)
                   ? Nearer(screens, Nearer(door(p.z, p.y) - gap - edge, sideWindow(p.z, p.y) - .009f))
                   : screens;
    });

    // The side of the sheet that isn't painted is always there, and so is what is mounted on it.
    Piece& lining = car.Add("lining", {0, .6f, 0});
    lining.leastLight = .65f;
    // This must stay the first surface of the lining, as cuts take from the first one. The body's
    // paint comes from it, so it sets an error and longest edge of its own, finer than the finish
    // would.
    lining.Add({Finish::Cloth, Body, tub, Plain(0xd9c4b0), .0052f, bodyCrease,
                [](Vec3 p) { return std::max(Solid(p) + .013f, p.y - .76f); }, .0007f, .05f});
    lining.Add({Finish::Enamel,
                [](Vec3 p) {
                    // Trimmed to stay 36 mm below the surface, which leaves 6 mm between the
                    // dashboard and the 30 mm sheet.
                    return RoundCommon(Block(p, {0, .845f, .55f}, {.6f, .065f, .075f}, .04f),
                                       Solid(p) + .036f, .01f);
                },
                {{-.65f, .75f, .4f}, {.65f, .95f, .65f}},
                Plain(0xfff0d2),
                .008f});
    AddSteeringWheel(lining, {-.30f, .885f, .31f});
    lining.Add({Finish::Chrome,
                [](Vec3 p) {
                    // The dashboard's face is at z = .475, so the rings are half sunk into it. The
                    // larger one sits behind the steering wheel, at the same x.
                    return std::min(Ring(p.z - .472f, p.x + .30f, p.y - .85f, .05f, .007f),
                                    Ring(p.z - .472f, p.x, p.y - .85f, .034f, .006f));
                },
                {{-.38f, .78f, .45f}, {.1f, .92f, .5f}},
                Plain(0xffffff),
                .005f});

    Piece& body = car.Add("body", {0, .6f, 0});
    body.leastLight = .35f;
    // The body has no shape of its own: it takes the outer triangles of the lining's sheet, so
    // both sides meet without a gap.
    body.Add(Finish::Paint, Cut{"lining", Along::Outside}, Plain(0xffffff));
    body.uv = AroundCar;

    Piece& roof = car.Add("roof", {0, 1.15f, -.15f});
    roof.leastLight = .7f;
    roof.Add({Finish::Paint, Roof, top, Plain(0xffffff), .0075f, roofCrease,
              [](Vec3 p) { return Solid(p) + .013f; }});
}

void AddDoors(Model& car) {
    // Vertices are stored relative to this point, which lies at the front edge of the door's
    // outline, z = .535, so turning the mesh swings the door.
    const Vec3 hinge(.68f, .62f, .535f);
    const Box side{{.3f, .3f, -.45f}, {.9f, 1.4f, .62f}};
    Piece& right = car.Add("door_right", hinge);
    right.leastLight = .65f;
    right.Add({Finish::Paint,
               [](Vec3 p) {
                   // Shrunk by the gap where the body is widened by it; the sheet is 36 mm thick
                   // here, against 30 in the body.
                   return RoundCut(RoundCommon(Sheet(p, .036f), door(p.z, p.y) + gap, edge),
                                   doorWindow(p.z, p.y), .009f);
               },
               side, Plain(0xffffff), .007f, Along::Creases([](Vec3 p) {
                   return Nearer(Nearer(door(p.z, p.y) + gap + edge, doorWindow(p.z, p.y) - .009f), Belt(p));
               })});
    const Distance frame = [](Vec3 p) { return -Belt(p); }; // it goes with the roof
    // A cut from the piece's own first surface. It runs before that of door_right_skin, which
    // stands later in the model, so the frame is already gone from the sheet when the skin copies
    // its paint.
    right.Add(Finish::Enamel, Cut{"door_right", frame}, Plain(0xffeccb));
    right.Add(
        {Finish::Chrome,
         [](Vec3 p) {
             const float skin = Skin(p);
             // The belt's trim ends 4 mm inside the door's outline, and the strip on the body ends
             // 4 mm outside, so the door can part from it.
             float d = std::min(Along::Trim(p, doorWindow(p.z, p.y), .009f),
                                RoundCommon(Along::Trim(p, Belt(p), .0105f), door(p.z, p.y) + .004f, .003f));
             d = std::min(d, Handle(skin, p, .835f, -.235f, .022f, .0105f));
             d = std::min(d, RodAlong(skin - .003f, p, .575f, .0875f, .395f, .0125f));
             // The arm ends in the middle of the mirror and so is joined to it. Everything behind
             // z = .385 is cut off, which gives a flat face to the rear.
             const Vec3 mirror(.775f, 1.0f, .40f);
             d = std::min(d, Rod(p, {.64f, .945f, .43f}, mirror, .009f));
             return std::min(d, RoundCut(Ellipsoid(p, mirror, {.062f, .050f, .045f}), p.z - .385f, .006f));
         },
         side, Plain(0xffffff), .006f});
    right.Add({Finish::Cloth,
               [](Vec3 p) {
                   const float solid = Solid(p);
                   // A layer from 36 to 56 mm deep, right behind the door's sheet. It keeps 5 cm
                   // from the door's edge and stops at .89, below the window.
                   return RoundCommon(std::max(solid + .036f, -(solid + .056f)),
                                      std::max(door(p.z, p.y) + .05f, p.y - .89f), .008f);
               },
               {side.min, {.9f, .95f, .62f}},
               Plain(0xf0c48c),
               .009f});
    right.Add({Finish::Glass, [](Vec3 p) { return Along::Pane(p, doorWindow(p.z, p.y)); }, side,
               Plain(0xffffff), .009f});

    Piece& skin = car.Add("door_right_skin", hinge); // what is sprayed
    skin.hasOutline = false;                         // it would show from inside as a dark slab
    skin.leastLight = 1;                             // what shades a door is on it only once it is finished
    // A copy, so the door keeps its outer side too and the skin lies on the same triangles.
    skin.Add(Finish::Paint, Cut{"door_right", Along::Outside, true}, Plain(0xffffff));
    // Both directions are divided by the same .98, so a picture isn't stretched. The door's z from
    // -.36 to .535 lands between .04 and .95.
    skin.uv = [](Vec3 p) { return Vec2((p.z + .40f) / .98f, (p.y - .30f) / .98f); };
    for (const std::string piece : {"door", "door_skin"}) {
        const bool isSkin = piece == "door_skin";
        // No surfaces are added: the mesh is the right one flipped, with its light and its lack of
        // an outline. The origin has to be flipped here, as the flip works around it.
        Piece& left = car.Add(isSkin ? "door_left_skin" : "door_left", hinge * Vec3(-1, 1, 1));
        left.mirrorOf = isSkin ? "door_right_skin" : "door_right";
    }
}

// Only of the outer skin: the wheel arches reach into its region.
float Lid(Vec3 p, float region) {
    // The first part keeps the sheet within the shrunken region, the second drops all that is
    // deeper than 5 cm below the skin. The sheet is 24 mm thick, so the panel itself stays whole.
    return std::max(RoundCommon(Sheet(p, .024f), region + gap, edge), -(Skin(p) + .05f));
}
void AddLids(Model& car) {
    // The origin is near the edge towards the cabin, as the region begins at z = .645; the boot
    // has its origin at its front edge likewise.
    Piece& bonnet = car.Add("bonnet", {0, .885f, .66f});
    bonnet.leastLight = .55f;
    bonnet.Add({Finish::Paint,
                [](Vec3 p) { return Lid(p, Bonnet(p)); },
                {{-.52f, .6f, .58f}, {.52f, 1.f, 1.6f}},
                Plain(0xffffff),
                .007f,
                Along::Creases([](Vec3 p) { return Bonnet(p) + gap + edge; })});
    bonnet.Add({Finish::Chrome,
                [](Vec3 p) {
                    // Distance to the skin and x serve as the two axes of a round section, so the
                    // strip follows the curve. Beyond 17 cm from its middle the rest counts too,
                    // which rounds the ends; the radius grows from 6 to 12 mm towards the nose.
                    const float beyond = std::max(std::fabs(p.z - 1.16f) - .17f, 0.0f);
                    return std::hypot(std::hypot(Skin(p) - .002f, p.x), beyond) -
                           Mix(.006f, .012f, Smooth(.95f, 1.35f, p.z));
                },
                {{-.05f, .6f, .9f}, {.05f, 1.f, 1.5f}},
                Plain(0xffffff),
                .005f});
    Piece& boot = car.Add("boot", {0, .87f, -1.10f});
    boot.leastLight = .55f;
    boot.Add({Finish::Paint,
              [](Vec3 p) { return Lid(p, Boot(p)); },
              {{-.5f, .5f, -1.62f}, {.5f, 1.f, -1.05f}},
              Plain(0xffffff),
              .007f,
              Along::Creases([](Vec3 p) { return Boot(p) + gap + edge; })});
    boot.Add({Finish::Chrome,
              [](Vec3 p) {
                  // The same way of building as the strip, but laid across: 5 cm to each side,
                  // centred 16 mm off the skin.
                  return std::hypot(std::hypot(Skin(p) - .016f, p.y - .68f),
                                    std::max(std::fabs(p.x) - .05f, 0.0f)) -
                         .011f;
              },
              {{-.1f, .6f, -1.6f}, {.1f, .76f, -1.3f}},
              Plain(0xffffff),
              .005f});
}

void AddWindows(Model& car) {
    Piece& front = car.Add("windscreen", {0, 1.12f, .46f});
    const Box before{{-.65f, .8f, .1f}, {.65f, 1.4f, .8f}}, behind{{-.85f, .8f, -1.2f}, {.85f, 1.4f, -.35f}};
    front.Add({Finish::Enamel,
               [](Vec3 p) {
                   float d = 1;
                   // Straight rods in bent coordinates: across, up the screen and off the skin.
                   // The wipers lie along the glass, 12 mm out, whatever its curve.
                   for (const float x : {-.24f, .14f})
                       d = std::min(d, Rod({p.x, ScreenSlope(p), Skin(p) - .012f}, {x, -.20f, 0},
                                           {x + .24f, -.06f, 0}, .0055f));
                   // Slope and skin meet again elsewhere on the car, so everything behind z = .1
                   // is ruled out.
                   return std::max(d, .1f - p.z);
               },
               {{-.45f, .85f, .3f}, {.45f, 1.2f, .75f}},
               Plain(0x2b2348),
               .005f});
    front.Add({Finish::Chrome, [](Vec3 p) { return Along::Trim(p, Screen(p), .0115f); }, before,
               Plain(0xffffff), .006f});
    front.Add(
        {Finish::Glass, [](Vec3 p) { return Along::Pane(p, Screen(p)); }, before, Plain(0xffffff), .008f});
    Piece& rear = car.Add("rear_windows", {0, 1.1f, -.78f});
    rear.Add({Finish::Chrome,
              [](Vec3 p) {
                  return std::min(Along::Trim(p, RearScreen(p), .0105f),
                                  IsBeside(p) ? Along::Trim(p, SideWindow(p), .009f) : 1);
              },
              behind, Plain(0xffffff), .006f});
    // The union of the regions, so one surface holds the glass of the rear screen and both side
    // windows.
    rear.Add({Finish::Glass, [](Vec3 p) { return Along::Pane(p, std::min(RearScreen(p), SideWindow(p))); },
              behind, Plain(0xffffff), .009f});
    // The line between body and roof; the doors have no piece of it.
    Piece& belt = car.Add("belt", {0, .93f, -.3f});
    belt.Add({Finish::Chrome,
              [](Vec3 p) {
                  // Positive outside the door, so the strip is cut where the door passes, 4 mm
                  // before its edge.
                  const float gapAtDoor = IsBeside(p) ? door(p.z, p.y) - .004f : 1;
                  return RoundCut(Along::Trim(p, Belt(p), .0105f), gapAtDoor, .003f);
              },
              {{-.85f, .8f, -1.25f}, {.85f, 1.0f, .85f}},
              Plain(0xffffff),
              .006f});
}

void AddFace(Model& car) {
    // Only the lamp at positive x is made, around an origin in its own middle.
    Piece& lamp = car.Add("lamp", {.495f, .66f, 1.47f});
    const Box eye{{.33f, .5f, 1.38f}, {.66f, .82f, 1.6f}};
    lamp.Add(
        {Finish::Enamel, [](Vec3 p) { return Ellipsoid(p, {.495f, .66f, 1.47f}, {.112f, .112f, .050f}); },
         eye,
         [](Vec3 p) { return std::hypot(p.x - .495f, p.y - .66f) < .05f ? Hex(0xffffff) : Hex(0xfff4d8); },
         .006f});
    lamp.Add({Finish::Chrome,
              [](Vec3 p) {
                  const Vec3 q = p - Vec3(.495f, .66f, 1.475f);
                  // The eyelid is a shell 12 mm thick around an ellipsoid, of which only the part
                  // in front and more than 55 mm above the middle remains. It then melts into the
                  // ring.
                  const float lid =
                      RoundCommon(std::fabs(Ellipsoid(q, {0, 0, 0}, {.130f, .130f, .085f})) - .006f,
                                  std::max(.055f - q.y, -q.z), .005f);
                  return SoftUnion(Ring(q.z, q.x, q.y, .119f, .0175f), lid, .01f);
              },
              eye, Plain(0xffffff), .004f, nullptr, nullptr, .0004f});
    lamp.isSolid = false;
    lamp.leastLight = .75f;
    Piece& tail = car.Add("tail_lamps", {0, .60f, -1.43f});
    tail.isSolid = false; // the body is there before them, and would have their shadow
    const Box back{{-.65f, .48f, -1.6f}, {.65f, .72f, -1.15f}};
    // With z set to zero on both sides this is a flat ellipse, drawn through the car along z; the
    // size of x without its sign gives both lamps.
    const auto at = [](Vec3 p, float grow) {
        return Ellipsoid({std::fabs(p.x), p.y, 0}, {.545f, .60f, 0}, {.05f + grow, .076f + grow, 1});
    };
    tail.Add({Finish::Enamel,
              [=](Vec3 p) {
                  const float skin = Skin(p);
                  // The lamp bulges up to 20 mm out of the skin and reaches 12 mm into it, so its
                  // back is hidden in the sheet.
                  return std::max(SoftCommon(skin - .020f, at(p, 0), .03f), -(skin + .012f));
              },
              back, Plain(0xff5a30), .006f});
    tail.Add({Finish::Chrome, [=](Vec3 p) { return Along::Trim(p, at(p, .002f), .010f); }, back,
              Plain(0xffffff), .006f});

    Piece& grille = car.Add("grille", {0, .48f, 1.5f});
    grille.Add({Finish::Chrome,
                [](Vec3 p) {
                    // The row measures height from the same curve that Grille uses, so the bars
                    // bend with the mouth. Change the numbers in both.
                    const float region = Grille(p), skin = Skin(p), row = p.y - .475f - .30f * p.x * p.x;
                    float bars = 1;
                    for (const float y : {-.03f, 0.f, .03f})
                        bars = std::min(bars, std::hypot(skin + .014f, row - y) - .0075f);
                    // The frame is a tube along the line where the skin meets the edge of the
                    // region. The bars lie 14 mm below the skin and end at that edge.
                    return std::min(std::hypot(skin, region) - .013f, std::max(bars, region));
                },
                {{-.32f, .38f, 1.3f}, {.32f, .62f, 1.6f}},
                Plain(0xffffff),
                .006f});

    for (const float end : {1.0f, -1.0f}) {
        // The bumper's face is at about 1.623 in front and 1.613 behind, so the plate, 16 mm
        // thick, is partly sunk into it at either end.
        const float z = end > 0 ? 1.625f : 1.615f;
        Piece& bumper = car.Add(end > 0 ? "front_bumper" : "rear_bumper", {0, .365f, end * 1.5f});
        bumper.isSolid = false; // likewise
        bumper.Add(Finish::Enamel, Moved(RoundBox({.17f, .042f, .008f}, .007f), {0, .365f, end * z}),
                   Plain(0xfff6e0));
        // Its plate shows three dots.
        bumper.Add({Finish::Enamel,
                    [=](Vec3 p) {
                        float d = 1;
                        // The discs are centred on the plate's outer face and stand out by 6 mm.
                        for (const float x : {-.095f, 0.f, .095f})
                            d = std::min(
                                d, Disc(p.z - end * (z + .008f), p.x - x, p.y - .365f, .025f, .006f, .003f));
                        return d;
                    },
                    {{-.15f, .32f, end * z - .04f}, {.15f, .41f, end * z + .04f}},
                    Plain(0xf2453f),
                    .004f,
                    nullptr,
                    nullptr,
                    .0003f});
        bumper.Add({Finish::Chrome,
                    [=](Vec3 p) {
                        const float line = bumperPlan(p.z, std::fabs(p.x));
                        // Stretching the distance across squeezes the tube to 23 mm of half depth
                        // at 43 mm of half height. It also makes the value climb 1.9 times as
                        // fast; .62 brings that down to about 1.2.
                        float d = (std::hypot(line * 1.9f, p.y - .365f) - .043f) * .62f;
                        // Keeps the part beyond z = 1.22 at this end, so the bumper wraps around
                        // the corner and stops before the wheel arch.
                        d = RoundCommon(d, 1.22f - end * p.z, .014f);
                        for (const float x : {-.27f, .27f})
                            d = SoftUnion(
                                d, Ellipsoid({p.x, p.y, line - .012f}, {x, .375f, 0}, {.032f, .085f, .032f}),
                                .02f);
                        return d;
                    },
                    {{-.88f, .25f, end > 0 ? 1.15f : -1.75f}, {.88f, .5f, end > 0 ? 1.75f : -1.15f}},
                    Plain(0xffffff),
                    .007f});
    }
}

void AddInside(Model& car) {
    Piece& pan = car.Add("floor_pan", {0, .28f, 0});
    pan.leastLight = .5f;
    pan.Add({Finish::Cloth,
             [](Vec3 p) {
                 // The cut-outs are 18 mm larger in radius than the arches of the skin, which
                 // leaves room for the sheet around them.
                 const float x = std::fabs(p.x),
                             arch = RoundCommon(std::hypot(std::fabs(p.z) - axle, p.y - wheelY) - .40f,
                                                .36f - x, .05f);
                 float d = RoundCut(Block(p, {0, .272f, 0}, {.60f, .022f, 1.36f}, .016f), arch, .03f);
                 for (const float rib : {.16f, .32f})
                     d = SoftUnion(d, Rod({x, p.y, p.z}, {rib, .292f, -.50f}, {rib, .292f, .50f}, .013f),
                                   .02f);
                 // Keeps the pan 12 mm inside the skin. The axles and the pipe are added after
                 // this, or it would cut off what reaches into the arches or below the floor.
                 d = RoundCommon(d, Skin(p) + .012f, .01f);
                 for (const float z : {-axle, axle})
                     d = SoftUnion(d, Rod(p, {-.56f, .315f, z}, {.56f, .315f, z}, .028f), .02f);
                 return std::min(d, Rod(p, {.30f, .225f, -1.0f}, {.30f, .225f, -1.44f}, .022f));
             },
             {{-.8f, .15f, -1.62f}, {.8f, .36f, 1.55f}},
             Plain(0x8f9cc0),
             .0095f});

    // Coarser than its finish would give. It has to come before the next surface or piece, while
    // the pan's is still the last one.
    pan.surfaces.back().error = .004f;
    AddSeat(car, "seat", {.30f, 0, .02f}, {.225f, .235f, .27f}, 0xf09a4e);
    AddSeat(car, "bench", {0, 0, -.60f}, {.50f, .19f, .23f}, 0xf09a4e);
}

// What she is called after: stickers.
void AddDots(Model& car) {
    struct Dot {
        Vec3 at;
        float radius;
    };
    const auto sticker = [](Piece& piece, const Box& box, std::vector<Dot> dots) {
        piece.leastLight = .6f;
        piece.isSolid = false;
        // Distance to the nearest of several balls. Where a ball meets the skin it leaves a round
        // spot, however the skin bends. The list is moved into the function, which outlives this
        // call.
        const Distance region = [dots = std::move(dots)](Vec3 p) {
            float nearest = 1;
            for (const Dot& dot : dots) nearest = std::min(nearest, glm::length(p - dot.at) - dot.radius);
            return nearest;
        };
        piece.Add({.finish = Finish::Paint,
                   .shape =
                       [=](Vec3 p) {
                           const float body = Solid(p);
                           // A layer from 6 mm above the surface to 16 mm below it. Sinking it
                           // hides the lower side and leaves no gap under the rim.
                           return RoundCommon(RoundCommon(body - .006f, region(p), .003f), -(body + .016f),
                                              .003f);
                       },
                   .box = box,
                   .cell = .007f,
                   .crease = [=](Vec3 p) { return region(p) + .003f; },
                   .error = .0008f,
                   .longest = .05f});
    };
    sticker(car.Add("roof_dots", {0, 1.38f, -.2f}), {{-.6f, 1.1f, -.8f}, {.6f, 1.45f, .4f}},
            {{{0, 1.40f, .02f}, .10f},
             {{0, 1.38f, -.38f}, .11f},
             {{.29f, 1.37f, -.13f}, .085f},
             {{.36f, 1.27f, -.47f}, .07f},
             {{.31f, 1.32f, .17f}, .06f},
             {{-.29f, 1.37f, -.13f}, .085f},
             {{-.36f, 1.27f, -.47f}, .07f},
             {{-.31f, 1.32f, .17f}, .06f}});
    sticker(car.Add("dots_right", {.65f, .75f, -.2f}), {{.3f, .5f, -1.6f}, {.85f, 1.f, 1.3f}},
            {{{.58f, .84f, -.72f}, .085f},
             {{.70f, .81f, -.97f}, .07f},
             {{.55f, .80f, -1.20f}, .065f},
             {{.66f, .58f, -1.38f}, .05f},
             {{.72f, .78f, .84f}, .075f},
             {{.60f, .84f, 1.06f}, .06f},
             {{.74f, .64f, .60f}, .045f}});
    car.Add("dots_left", {-.65f, .75f, -.2f}).mirrorOf = "dots_right";
}

// For the first journey. It comes last: until then the roof would have its shadow.
void AddLuggage(Model& car) {
    Piece& rack = car.Add("rack", {0, 1.45f, -.25f});
    rack.isSolid = false;
    const Box top{{-.52f, 1.2f, -.75f}, {.52f, 1.56f, .25f}};
    rack.Add({Finish::Chrome,
              [](Vec3 at) {
                  const Vec3 p = Mirrored(at);
                  // Without its sign, the distance to the rectangle becomes the distance to its
                  // outline, which is what a bent tube needs.
                  const float frame = std::fabs(RoundRect(p.x, p.z + .25f, .40f, .38f, .08f));
                  float d = std::hypot(frame, p.y - 1.50f) - .011f;
                  for (const float z : {-.52f, .02f})
                      d = std::min(d, Rod(p, {.40f, 1.50f, z}, {.43f, 1.28f, z}, .011f));
                  return d;
              },
              top, Plain(0xffffff), .006f});
    rack.Add({Finish::Enamel,
              [](Vec3 p) {
                  // Looks only at the nearest of five slats, numbered -2 to 2 and 12 cm apart: z =
                  // -.10 gives 1.25, rounded to 1, so the slat at -.13. The clamp stops the row at
                  // its ends.
                  const float z = -.25f + std::round(engine::Clamp((p.z + .25f) / .12f, -2, 2)) * .12f;
                  return Block(p, {0, 1.497f, z}, {.395f, .009f, .032f}, .006f);
              },
              top, Plain(0xd9995a), .007f});
    Piece& suitcase = car.Add("suitcase", {-.12f, 1.61f, -.28f});
    suitcase.isSolid = false;
    // Its underside is at 1.505 and the slats end at 1.506, so it rests on them without a slit.
    const Vec3 middle(-.12f, 1.60f, -.28f), half(.24f, .095f, .17f);
    suitcase.Add(Finish::Cloth, Moved(RoundBox(half, .035f), middle), Plain(0x2f9fb5));
    for (const float x : {-.13f, .13f})
        suitcase.Add(Finish::Cloth,
                     Moved(RoundBox({.018f, half.y + .006f, half.z + .006f}, .035f), middle + Vec3(x, 0, 0)),
                     Plain(0xfff0d2));
    Piece& blanket = car.Add("blanket", {.26f, 1.59f, -.28f});
    blanket.isSolid = false;
    const Vec3 roll(.265f, 1.59f, -.52f);
    constexpr int stripes = 8;
    // A stripe is a surface of its own because colour belongs to the surface. Eight of 6 cm reach
    // from z = -.52 to -.04. The first and last also run in to the axis with a rounded edge, which
    // closes the roll.
    for (int i = 0; i < stripes; i++) {
        constexpr float width = .06f, radius = .085f, round = .03f;
        std::vector<Vec2> line = {{radius, width * float(i)}, {radius, width * float(i + 1)}};
        if (i == 0) line = Softened({{0, 0}, {radius, 0}, {radius, round}, {radius, width}});
        if (i == stripes - 1)
            line = Softened({{radius, width * float(i)},
                             {radius, width * float(i + 1) - round},
                             {radius, width * float(i + 1)},
                             {0, width * float(i + 1)}});
        blanket.Add(Finish::Cloth, AlongZ(Turned(line), roll), Plain(i & 1 ? 0xffd25e : 0xef5b4c));
    }
}

} // namespace

Model Dot() {
    Model car{.name = "dot", .space = {{-1.0f, -.03f, -1.9f}, {1.0f, 1.8f, 1.9f}}};
    AddShell(car);
    AddDoors(car);
    AddLids(car);
    AddWindows(car);
    AddFace(car);
    AddInside(car);
    AddEngine(car, {0, .50f, 1.0f}, true);
    AddDots(car);
    AddLuggage(car);
    // The center needs positive x and z, as AddWheel folds the other three places onto this one.
    AddWheel(car, {wheelX, wheelY, axle}, {.325f, .088f, .185f, 0xfff0d2, true});
    AddStand(car, {.42f, .25f, .62f});
    AddStage(car, 2.5f);
    return car;
}

} // namespace cars
