/*
 * Builds the pick-up "bruno" out of distance functions, which are negative inside a body and
 * positive outside. Three silhouettes each shape cab and nose; Skin() blends the two, Solid()
 * takes out the grille recess and the front wheel arches, and Sheet() hollows the result. Cab,
 * doors, bonnet and windows are cut from these common shapes with the same outlines, so a changed
 * outline moves opening, lid, trim and pane together. Bruno() hands one Model through the Add
 * functions, which append named pieces; mirrored and cut pieces refer to others by those names.
 */
#include "cars.h"
#include "shell.h"
#include "silhouette.h"
#include "solids.h"

// A pick-up with the build of a bear. Cab and nose are one skin; the wings run along both sides of it, and
// behind it lies a bed of planks.
namespace cars {
namespace {

// A lid and its opening each draw back by `gap`, so a seam is 2 * .0065 = .013 wide. `edge` rounds
// both sides of it.
constexpr float sheet = .03f, gap = .0065f, edge = .011f;
// Both axles lie at z = +axle and z = -axle; shapes that serve front and rear fold z with fabs.
constexpr float axle = 1.05f, wheelY = .36f, wheelX = .70f;
// z grows towards the nose, so bedFront is the larger number. The bed is .42 to 1.74 behind zero:
// its middle is at -1.08 and half its length is .66.
constexpr float bedFront = -.42f, bedEnd = -1.74f, bedSide = .60f, bedFloor = .66f, bedTop = 1.02f;

// ---- from the side (z, y), from above (z, x), from the front (x, y)
const auto cabSide = Silhouette::Through({{.70f, .46f},
                                          {.75f, .80f},
                                          {.68f, 1.06f},
                                          {.57f, 1.20f},
                                          {.43f, 1.50f},
                                          {.26f, 1.63f},
                                          {0, 1.67f},
                                          {-.20f, 1.63f},
                                          {-.30f, 1.48f},
                                          {-.325f, 1.0f},
                                          {-.30f, .52f},
                                          {-.1f, .42f},
                                          {.4f, .42f}});
// Half an outline, which starts and ends at x = 0. Callers pass |x|, and that makes both sides
// alike.
const auto cabPlan = Silhouette::AboutX({{.76f, 0},
                                         {.71f, .45f},
                                         {.58f, .64f},
                                         {.3f, .705f},
                                         {-.1f, .70f},
                                         {-.26f, .62f},
                                         {-.32f, .35f},
                                         {-.33f, 0}});
const auto cabFront = Silhouette::AboutY({{0, .35f},
                                          {.60f, .42f},
                                          {.71f, .70f},
                                          {.71f, 1.0f},
                                          {.67f, 1.27f},
                                          {.59f, 1.50f},
                                          {.42f, 1.64f},
                                          {.2f, 1.675f},
                                          {0, 1.68f}});
const auto noseSide = Silhouette::Through({{1.57f, .47f},
                                           {1.66f, .72f},
                                           {1.59f, .96f},
                                           {1.36f, 1.08f},
                                           {.9f, 1.125f},
                                           {.5f, 1.13f},
                                           {.3f, .8f},
                                           {.5f, .45f},
                                           {1.0f, .43f}});
const auto nosePlan = Silhouette::AboutX(
    {{1.68f, 0}, {1.62f, .27f}, {1.42f, .39f}, {1.0f, .45f}, {.62f, .54f}, {.35f, .50f}, {.25f, 0}});
const auto noseFront = Silhouette::AboutY(
    {{0, .40f}, {.40f, .43f}, {.52f, .62f}, {.52f, .86f}, {.42f, 1.05f}, {.2f, 1.14f}, {0, 1.15f}});
// It knows only z and y and so runs through the whole width of the cab. Whoever uses it has to
// limit x, by IsBeside() or by a box.
const auto door =
    Silhouette::Polygon({{.50f, .47f}, {.50f, 1.17f}, {.37f, 1.50f}, {-.17f, 1.50f}, {-.17f, .47f}}, .06f);
const auto doorWindow =
    Silhouette::Polygon({{.42f, 1.13f}, {.315f, 1.44f}, {-.115f, 1.44f}, {-.115f, 1.13f}}, .05f);

// What all three outlines have in common. The soft width of .18 rounds the long edges where two
// outlines meet, so the body is a little smaller than any single outline there.
float Cab(Vec3 p) {
    const float x = std::fabs(p.x);
    return SoftCommon(SoftCommon(cabSide(p.z, p.y), cabPlan(p.z, x), .18f), cabFront(x, p.y), .18f);
}
// Built like Cab(). It starts at about z = .25, while the cab reaches to about .76, so the two
// overlap deeply enough for the blend of .26 in Skin().
float Nose(Vec3 p) {
    const float x = std::fabs(p.x);
    return SoftCommon(SoftCommon(noseSide(p.z, p.y), nosePlan(p.z, x), .16f), noseFront(x, p.y), .14f);
}
float Skin(Vec3 p) { return SoftUnion(Cab(p), Nose(p), .26f); }
// The opening narrows upwards: half its width is .2525 at y = .60 and .2175 at y = .95. The last
// term keeps it to the front, beyond z = 1.2, as the outline itself has no depth.
float Grille(Vec3 p) {
    return std::max(RoundRect(p.x, p.y - .775f, .235f - .10f * (p.y - .775f), .175f, .09f), 1.2f - p.z);
}

// The outer form that has thickness everywhere; Sheet() hollows it later. The arches are cylinders
// of radius .40 about the front axle that begin .50 from the middle, so the engine room between
// them stays whole.
float Solid(Vec3 p) {
    float d = Skin(p);
    // The recess is where Grille() holds and the skin is less than .05 away, so it has a floor .05
    // deep and isn't a hole. The grille bars need that depth.
    if (p.z > 1.2f) d = RoundCut(d, std::max(Grille(p), -(d + .05f)), .008f);
    // The front wheels need room.
    return RoundCut(d, RoundCommon(std::hypot(p.z - axle, p.y - wheelY) - .40f, .50f - std::fabs(p.x), .04f),
                    .012f);
}
// Solid() less the same body shrunk by `thickness`: what remains lies between -thickness and 0. As
// it starts from Solid(), the grille recess and the wheel arches get walls of sheet too.
float Sheet(Vec3 p, float thickness = sheet) {
    const float d = Solid(p);
    return RoundCut(d, d + thickness, .008f);
}

// Height measured along the leaning windscreen, zero at z = .505, y = 1.335. The cab outline's
// point z = .43, y = 1.50 gives about .18, and z = .57, y = 1.20 gives about -.15.
float Slope(Vec3 p) {
    return glm::dot(Vec2(p.z, p.y) - Vec2(.505f, 1.335f), glm::normalize(Vec2(-.17f, .35f)));
}
// The pane reaches .165 up and down the slope and narrows from about .556 to .504 in half width.
// Without the limit on z the same strip would run on through the back of the cab.
float Screen(Vec3 p) {
    return std::max(RoundRect(p.x, Slope(p), .53f - .16f * Slope(p), .165f, .08f), .25f - p.z);
}
// An upright outline, so it needs p.z + .15 to stay at the back; otherwise it would cut the front
// as well.
float RearScreen(Vec3 p) { return std::max(RoundRect(p.x, p.y - 1.33f, .34f, .12f, .09f), p.z + .15f); }
// A block that stands well above the nose, from y = .915, so that it takes all the sheet over it.
// Half its width goes from .37 at z = .7 to .30 at z = 1.5, as the nose tapers.
float Bonnet(Vec3 p) {
    return Block(p, {0, 1.16f, 1.09f}, {.37f - .07f * Smooth(.7f, 1.5f, p.z), .245f, .40f}, .08f);
}
// Gives the door outline the limit in x that it lacks.
bool IsBeside(Vec3 p) { return std::fabs(p.x) > .3f; }
float Roofline(Vec3 p) { return 1.545f - p.y; } // the roof above it is cream

// What is cut out of the skin, or laid along it.
using Along = Shell<Skin, Solid>;

// All around him from above, as far as the sills.
Vec2 AroundCab(Vec3 at) {
    // The direction from a point low in the cab, with each axis divided by about the cab's reach
    // there, so that long and short sides get a fair share of the picture.
    const Vec3 way = Normalized((at - Vec3(0, .62f, .45f)) / Vec3(.70f, 1.0f, 1.15f));
    // Straight up lands in the middle, and an angle of 2.1 radians lands .49 from it. A point
    // level with the centre and to the side gives 1.571 / 2.1 * .49 = .37, so u = .87. The clamp
    // keeps a rounding error out of acos, and the test below avoids dividing by zero straight
    // above.
    const float down = std::acos(engine::Clamp(way.y, -1, 1)) / 2.1f, across = std::hypot(way.x, way.z);
    return Vec2(.5f) + (across > 1e-4f ? Vec2(way.x, way.z) / across * down * .49f : Vec2(0));
}

void AddCab(Model& car) {
    const Distance shell = [](Vec3 p) {
        // Everything below y = .455 is dropped, which leaves the shell open underneath.
        float d = RoundCommon(Sheet(p), .455f - p.y, .01f);
        // The wall between engine and cab, .028 thick at z = .70. It reaches to .02 inside the
        // outer form, thus into the .03 sheet, and joins it without a slit.
        float wall = std::max(std::fabs(p.z - .70f) - .014f,
                              std::max(Solid(p) + .02f, std::max(.455f - p.y, p.y - 1.05f)));
        d = SoftUnion(d, wall, .02f);
        // The cuts come after the wall has been joined on, so they go through it too: the bonnet's
        // opening starts at z = .69 and y = .915 and takes the wall's top in the middle.
        if (IsBeside(p)) d = RoundCut(d, door(p.z, p.y) - gap, edge);
        d = RoundCut(d, Bonnet(p) - gap, edge);
        return RoundCut(d, std::min(Screen(p), RearScreen(p)), .009f);
    };
    // Each term is zero where a rounding ends. The door opening lies at gap and is rounded by
    // edge, so its line is at .0065 + .011 = .0175. Change a radius in `shell` and its number here
    // has to follow. Roofline() is no cut, but the colours part there.
    const Distance crease = Along::CreasesOfCut([](Vec3 p) {
        float c = Nearer(Nearer(Screen(p) - .009f, RearScreen(p) - .009f),
                         Nearer(Bonnet(p) - gap - edge, Roofline(p)));
        if (p.z > 1.2f) c = Nearer(c, Grille(p) - .008f);
        return IsBeside(p) ? Nearer(c, door(p.z, p.y) - gap - edge) : c;
    });
    const Box box{{-.78f, .40f, -.40f}, {.78f, 1.72f, 1.74f}};
    Piece& lining = car.Add("lining", {0, .9f, .2f});
    lining.leastLight = .65f;
    // The outer face lies at Solid = 0 and the inner at -.03. The last function is zero between
    // them, at -.013, and so has a different sign on each.
    lining.Add({Finish::Cloth, shell, box, Plain(0xd8c3a8), .006f, crease,
                [](Vec3 p) { return Solid(p) + .013f; }, .0008f, .05f});
    // The dashboard ends .036 inside the outer form, which leaves .006 to the inner face of the
    // .03 sheet.
    lining.Add({Finish::Enamel,
                [](Vec3 p) {
                    return RoundCommon(Block(p, {0, 1.06f, .56f}, {.62f, .07f, .08f}, .04f), Solid(p) + .036f,
                                       .01f);
                },
                {{-.65f, .95f, .4f}, {.65f, 1.16f, .68f}},
                Plain(0xfff0d2),
                .008f});
    AddSteeringWheel(lining, {-.32f, 1.10f, .30f});

    // Body and roof are sprayed together, each in its colour.
    Piece& cab = car.Add("cab", {0, .9f, .2f});
    cab.leastLight = .35f;
    // -Roofline() is negative below y = 1.545, so this takes the outside without the roof.
    cab.Add(Finish::Paint, Cut{"lining", [](Vec3 p) { return std::max(Along::Outside(p), -Roofline(p)); }},
            Plain(0xffffff));
    // This asks for the whole outside and names no roofline. It is meant to get the roof alone, so
    // it has to come after the paint.
    cab.Add(Finish::Enamel, Cut{"lining", Along::Outside}, Plain(0xfff0d2));
    cab.uv = AroundCab;
}

// A front wing, a running board and a rear wing in one sweep.
float Wing(Vec3 at) {
    // With z folded, one ellipsoid makes both wings. It covers |z| from .52 to 1.58, and the
    // running board runs to .75, so they overlap and the blend of .16 draws them into one sweep.
    const Vec3 p(at.x, at.y, std::fabs(at.z));
    const float wheel = Ellipsoid(p, {.665f, .52f, axle}, {.205f, .42f, .53f});
    return SoftUnion(wheel, Block(at, {.70f, .40f, 0}, {.135f, .03f, .75f}, .025f), .16f);
}
void AddWings(Model& car) {
    const Distance shape = [](Vec3 p) {
        const float wing = Wing(p);
        // Wing() is a full body. Here it becomes a sheet .028 thick, and then the wheel openings
        // and the underside are taken away, so one sees into a hollow wing.
        float d = RoundCut(wing, wing + .028f, .008f);
        d = RoundCut(d, std::hypot(std::fabs(p.z) - axle, p.y - wheelY) - .415f, .011f);
        d = RoundCommon(d, .375f - p.y, .008f);
        // The wing goes on until .008 inside the skin of the cab, so that no slit shows where they
        // meet.
        d = std::max(d, -(Skin(p) + .008f));
        // Room for the bed. The cut ends at x = .612 and the side planks reach .616, so they still
        // overlap the wing by .004.
        return std::max(d, -Block(p, {0, .85f, (bedFront + bedEnd) / 2},
                                  {bedSide + .012f, .30f, (bedFront - bedEnd) / 2 + .02f}, .01f));
    };
    Piece& right = car.Add("wing_right", {.72f, .55f, 0});
    right.leastLight = .5f;
    // The crease is where the rounding of the wheel opening ends, at .415 + .011 = .426. It counts
    // only within .03 of Wing() = 0, which takes in both faces of the sheet; elsewhere the
    // constant 1 keeps it far away.
    right.Add({Finish::Paint,
               shape,
               {{.40f, .34f, -1.65f}, {.92f, 1.0f, 1.65f}},
               Plain(0xffffff),
               .0078f,
               [](Vec3 p) {
                   return std::fabs(Wing(p)) > .03f ? 1.0f
                                                    : std::hypot(std::fabs(p.z) - axle, p.y - wheelY) - .426f;
               },
               [](Vec3 p) { return Wing(p) + .012f; }});
    // A piece of its own, because it has its own uv.
    Piece& skin = car.Add("wing_right_skin", right.origin);
    // `right` is read again after another Add(), here and below, so this relies on earlier pieces
    // staying where they are when the model grows.
    skin.leastLight = right.leastLight;
    // It takes what lies above .384. The lower rim at .375 is rounded by .008, so the cut runs
    // just over the end of that rounding, at .383.
    skin.Add(Finish::Paint, Cut{"wing_right", [](Vec3 p) { return .384f - p.y; }, true}, Plain(0xffffff));
    // Unrolled from the outer edge over the top to the inner one.
    skin.uv = [](Vec3 p) {
        // The centre to unroll about: .385 along the low running board, rising to .50 in the high
        // wings, so that it stays within the section.
        const float middle = Mix(.385f, .50f, Smooth(.45f, .8f, std::fabs(p.z)));
        // The quarter turn puts the start straight below, where the wing is open, so the picture's
        // seam isn't seen. Outwards gives v = .25, up .5 and inwards .75.
        float turn = std::atan2(p.y - middle, p.x - .665f) + engine::Pi / 2;
        // atan2 ends at -Pi on the inner side, so the lower inner quarter comes out negative and
        // is moved on by a full turn to follow .75.
        if (turn < 0) turn += 2 * engine::Pi;
        // The length of 3.36 leaves a margin: the ellipsoid's end at z = 1.58 gives u = .97.
        return Vec2((p.z + 1.68f) / 3.36f, turn / (2 * engine::Pi));
    };
    car.Add("wing_left", right.origin * Vec3(-1, 1, 1)).mirrorOf = "wing_right";
    car.Add("wing_left_skin", right.origin * Vec3(-1, 1, 1)).mirrorOf = "wing_right_skin";
}

void AddDoors(Model& car) {
    // The box begins at x = .3, the same limit as IsBeside(), since the outline alone would hold
    // on the other side too.
    const Box side{{.3f, .44f, -.25f}, {.92f, 1.56f, .58f}};
    Piece& right = car.Add("door_right", {.69f, .80f, .50f});
    right.leastLight = .65f;
    right.Add({Finish::Paint,
               [](Vec3 p) {
                   // The door stops at -gap where the cab's opening stops at +gap. Its sheet is
                   // .036 thick, and the lining below starts from that number.
                   return RoundCut(RoundCommon(Sheet(p, .036f), door(p.z, p.y) + gap, edge),
                                   doorWindow(p.z, p.y), .009f);
               },
               side, Plain(0xffffff), .0075f, Along::Creases([](Vec3 p) {
                   return Nearer(door(p.z, p.y) + gap + edge, doorWindow(p.z, p.y) - .009f);
               })});
    right.Add({Finish::Chrome,
               [](Vec3 p) {
                   float d = std::min(Along::Trim(p, doorWindow(p.z, p.y), .009f),
                                      Handle(Skin(p), p, 1.02f, -.06f, .024f, .0115f));
                   // The mirror's head is an ellipsoid with everything behind z = .405 cut off,
                   // which leaves a flat face looking back. Its centre is also the end of the rod,
                   // so the two stay joined when it moves.
                   const Vec3 mirror(.84f, 1.20f, .42f);
                   d = std::min(d, Rod(p, {.67f, 1.12f, .46f}, mirror, .010f));
                   return std::min(d,
                                   RoundCut(Ellipsoid(p, mirror, {.060f, .075f, .045f}), p.z - .405f, .006f));
               },
               side, Plain(0xffffff), .0065f});
    // The lining is a layer .02 thick, right behind the .036 sheet. It stays .05 within the door's
    // outline and ends at y = 1.06, below the window, which starts at 1.13.
    right.Add({Finish::Cloth,
               [](Vec3 p) {
                   const float solid = Solid(p);
                   return RoundCommon(std::max(solid + .036f, -(solid + .056f)),
                                      std::max(door(p.z, p.y) + .05f, p.y - 1.06f), .008f);
               },
               {side.min, {.9f, 1.14f, .58f}},
               Plain(0xd98f52),
               .0095f});
    right.Add({Finish::Glass, [](Vec3 p) { return Along::Pane(p, doorWindow(p.z, p.y)); }, side,
               Plain(0xffffff), .0095f});
    car.Add("door_left", right.origin * Vec3(-1, 1, 1)).mirrorOf = "door_right";
}

void AddBonnet(Model& car) {
    Piece& bonnet = car.Add("bonnet", {0, 1.11f, .71f});
    bonnet.leastLight = .55f;
    const Box box{{-.45f, .85f, .62f}, {.45f, 1.2f, 1.58f}};
    // The counterpart of the cab's cut: the same Bonnet(), drawn in by gap instead of widened. The
    // crease lies where its rounding ends, at gap + edge inside the outline.
    bonnet.Add({Finish::Paint, [](Vec3 p) { return RoundCommon(Sheet(p, .024f), Bonnet(p) + gap, edge); },
                box, Plain(0xffffff), .0075f, Along::Creases([](Vec3 p) { return Bonnet(p) + gap + edge; })});
    bonnet.Add({Finish::Chrome, // a little bear sits in front
                [](Vec3 at) {
                    // Measured from where he sits on the bonnet. With both sides folded into one,
                    // a single ear and a single leg are enough.
                    const Vec3 p = Mirrored(at - Vec3(0, 1.10f, 1.36f));
                    float d = SoftUnion(Ellipsoid(p, {0, .02f, -.01f}, {.030f, .034f, .030f}),
                                        Ellipsoid(p, {0, .068f, .004f}, {.026f, .024f, .025f}), .012f);
                    d = SoftUnion(d, Ellipsoid(p, {.019f, .092f, 0}, {.010f, .011f, .007f}), .005f);
                    d = SoftUnion(d, Ellipsoid(p, {.020f, 0, .03f}, {.012f, .011f, .022f}), .008f);
                    return SoftUnion(d, Ellipsoid(p, {0, .062f, .028f}, {.011f, .009f, .010f}), .006f);
                },
                {{-.05f, 1.05f, 1.30f}, {.05f, 1.22f, 1.45f}},
                Plain(0xffffff),
                .0042f});
}

void AddWindows(Model& car) {
    const Box before{{-.68f, 1.0f, .25f}, {.68f, 1.6f, .78f}},
        behind{{-.5f, 1.1f, -.42f}, {.5f, 1.55f, -.15f}};
    Piece& front = car.Add("windscreen", {0, 1.33f, .50f});
    // The wipers are drawn in flat coordinates: across, up the slope, and out from the skin. Their
    // centres float .012 over the skin and they are .006 thick to each side, so .006 of air
    // remains beneath.
    front.Add({Finish::Enamel,
               [](Vec3 p) {
                   float d = 1;
                   for (const float x : {-.26f, .14f})
                       d = std::min(d, Rod({p.x, Slope(p), Skin(p) - .012f}, {x, -.17f, 0},
                                           {x + .25f, -.05f, 0}, .006f));
                   // Keeps them at the front, because the flat coordinates meet the skin at other
                   // places as well.
                   return std::max(d, .3f - p.z);
               },
               before, Plain(0x2b2348), .0055f});
    front.Add({Finish::Chrome, [](Vec3 p) { return Along::Trim(p, Screen(p), .0115f); }, before,
               Plain(0xffffff), .0065f});
    front.Add(
        {Finish::Glass, [](Vec3 p) { return Along::Pane(p, Screen(p)); }, before, Plain(0xffffff), .0085f});
    Piece& rear = car.Add("rear_window", {0, 1.33f, -.32f});
    rear.Add({Finish::Chrome, [](Vec3 p) { return Along::Trim(p, RearScreen(p), .0105f); }, behind,
              Plain(0xffffff), .0065f});
    rear.Add({Finish::Glass, [](Vec3 p) { return Along::Pane(p, RearScreen(p)); }, behind, Plain(0xffffff),
              .0095f});
}

void AddFace(Model& car) {
    // He looks about from the wings.
    const Vec3 eye(.49f, .90f, 1.34f);
    Piece& lamp = car.Add("headlamp", eye);
    lamp.leastLight = .75f;
    lamp.isSolid = false; // the cab is there before it, and would have its shadow
    const Box round{eye - Vec3(.17f, .25f, .24f), eye + Vec3(.17f, .17f, .18f)};
    lamp.Add({Finish::Paint,
              [=](Vec3 p) {
                  const Vec3 q = p - eye;
                  // The housing is cut flat at q.z = .05, where the ellipsoid is still about .1255
                  // in radius. The chrome ring of .124 sits on that rim and hides the step to the
                  // .117 glass.
                  float d = RoundCommon(Ellipsoid(q, {0, 0, -.02f}, {.135f, .135f, .19f}), q.z - .05f, .01f);
                  return SoftUnion(d, Rod(q, {0, -.10f, -.03f}, {.02f, -.22f, -.05f}, .032f), .04f);
              },
              round, Plain(0xffffff), .0075f});
    // A bulging glass whose colour is pure white within .05 of its middle and cream around it.
    lamp.Add(
        {Finish::Enamel, [=](Vec3 p) { return Ellipsoid(p - eye, {0, 0, .05f}, {.117f, .117f, .048f}); },
         round,
         [=](Vec3 p) { return std::hypot(p.x - eye.x, p.y - eye.y) < .05f ? Hex(0xffffff) : Hex(0xfff4d8); },
         .0065f});
    lamp.Add({Finish::Chrome,
              [=](Vec3 p) { return Ring(p.z - eye.z - .052f, p.x - eye.x, p.y - eye.y, .124f, .0165f); },
              round, Plain(0xffffff), .0065f});

    Piece& grille = car.Add("grille", {0, .775f, 1.62f});
    grille.Add({Finish::Chrome,
                [](Vec3 p) {
                    const float region = Grille(p), skin = Skin(p);
                    // Only the nearest bar is measured. They stand .052 apart and the clamp allows
                    // -4 to 4, so there are nine; p.x = .12 is 2.3 steps and picks the one at
                    // .104.
                    const float bar = std::round(engine::Clamp(p.x / .052f, -4, 4)) * .052f;
                    // Measuring depth from Skin() lets the bars follow the curve of the nose. They
                    // lie .016 behind it with radius .0125, so they end .0285 deep, within the
                    // recess of .05.
                    const float bars = std::max(std::hypot(skin + .016f, p.x - bar) - .0125f, region);
                    // The frame is a round tube along the line where skin and opening meet, as
                    // both distances are zero there.
                    return std::min(std::hypot(skin, region) - .0165f, bars);
                },
                {{-.29f, .55f, 1.3f}, {.29f, .99f, 1.72f}},
                Plain(0xffffff),
                .0065f});

    // The bumper is a smile.
    Piece& bumper = car.Add("front_bumper", {0, .46f, 1.72f});
    bumper.isSolid = false;
    // Bends space so that a straight bar becomes the curved one. At x = .8 the middle of the bar
    // is .064 higher than at x = 0 and about .177 further back.
    const auto line = [](Vec3 p) {
        return Vec3(p.x, p.y - .43f - .10f * p.x * p.x,
                    p.z - 1.76f + .20f * p.x * p.x + .12f * std::pow(p.x, 4.0f));
    };
    bumper.Add(
        {Finish::Chrome,
         [=](Vec3 p) {
             const Vec3 q = line(p);
             // Stretching z by 1.7 makes the bar .052 high and about .031 deep to each side of its
             // centre. Stretched and bent, the value grows faster than the true distance, and .7
             // takes it back.
             float d = RoundCommon(std::hypot(q.y, q.z * 1.7f) - .052f, std::fabs(q.x) - .80f, .03f) * .7f;
             return SoftUnion(
                 d, Ellipsoid({std::fabs(q.x), q.y, q.z}, {.30f, .015f, .015f}, {.034f, .10f, .036f}), .02f);
         },
         {{-.88f, .3f, 1.45f}, {.88f, .65f, 1.88f}},
         Plain(0xffffff),
         .0075f});
    // The back of the plate is at 1.802 - .010 = 1.792, right at the bumper's front of about
    // 1.791. Move the bumper in `line` and this has to go along.
    const Vec3 plate(0, .43f, 1.802f); // with his paw
    bumper.Add(Finish::Enamel, Moved(RoundBox({.18f, .048f, .010f}, .008f), plate), Plain(0xfff6e0));
    bumper.Add({Finish::Enamel,
                [=](Vec3 p) {
                    // Zero is the front face of the plate, so the paw's flat ellipsoids are half
                    // sunk in it and stand out by .003.
                    const Vec3 q = p - plate - Vec3(0, 0, .010f);
                    float d = Ellipsoid(q, {0, -.011f, 0}, {.022f, .017f, .003f});
                    for (const Vec2& toe :
                         {Vec2(-.026f, .009f), Vec2(-.009f, .021f), Vec2(.009f, .021f), Vec2(.026f, .009f)})
                        d = std::min(d, Ellipsoid(q, {toe.x, toe.y, 0}, {.008f, .009f, .003f}));
                    return d;
                },
                {plate - Vec3(.06f), plate + Vec3(.06f)},
                Plain(0x6b4038),
                .003f});
    Piece& tail = car.Add("tail_lamps", {0, .80f, -1.72f});
    tail.isSolid = false;
    const Box back{{-.80f, .5f, -1.85f}, {.80f, .85f, -1.4f}};
    tail.Add({Finish::Enamel,
              [](Vec3 at) {
                  const Vec3 p = Mirrored(at);
                  return Ellipsoid(p, {.70f, .70f, -1.56f}, {.045f, .045f, .035f});
              },
              back, Plain(0xff5a30), .0065f});
    tail.Add({Finish::Chrome,
              [](Vec3 at) {
                  const Vec3 p = Mirrored(at);
                  return Disc(p.z + 1.545f, p.x - .70f, p.y - .70f, .055f, .022f, .008f);
              },
              back, Plain(0xffffff), .0065f});

    // With these two he hears.
    const Vec3 top(.43f, 1.70f, .06f);
    Piece& ear = car.Add("ear", top - Vec3(0, .06f, 0));
    ear.leastLight = .5f;
    ear.isSolid = false;
    const Box tip{top - Vec3(.17f, .17f, .1f), top + Vec3(.17f, .17f, .1f)};
    ear.Add({Finish::Paint,
             [=](Vec3 p) {
                 // Cutting it at .030 leaves a flat face about .12 in radius. The coloured inside
                 // of .092 and the ring of .098 sit on it, both .01 above its middle.
                 const float d = Ellipsoid(p - top, {0, 0, -.01f}, {.145f, .145f, .072f});
                 return RoundCommon(d, p.z - top.z - .030f, .012f);
             },
             tip, Plain(0xffffff), .0075f});
    ear.Add({Finish::Enamel,
             [=](Vec3 p) { return Ellipsoid(p - top, {0, .01f, .028f}, {.092f, .092f, .030f}); }, tip,
             Plain(0xffd27a), .007f});
    ear.Add(
        {Finish::Chrome,
         [=](Vec3 p) { return Ring(p.z - top.z - .030f, p.x - top.x, p.y - top.y - .01f, .098f, .0115f); },
         tip, Plain(0xffffff), .0065f});
}

// ---- the bed
Vec3 Wood(Vec3 p, int colour) { // a darker line here and there
    // The factor goes from .88 to 1. The inner sine shifts the pattern with x and y, so the lines
    // don't run straight across from plank to plank.
    return Hex(colour) * (.94f + .06f * std::sin(p.z * 9 + std::sin(p.y * 60 + p.x * 45) * 1.5f));
}
void AddBed(Model& car) {
    const float middle = (bedFront + bedEnd) / 2, half = (bedFront - bedEnd) / 2;
    // It reaches .06 behind the bed because the tailgate uses it too, whose straps end at z =
    // -1.79.
    const Box box{{-.72f, .5f, bedEnd - .06f}, {.72f, 1.12f, bedFront + .04f}};
    Piece& bed = car.Add("bed", {0, .80f, middle});
    bed.leastLight = .65f;
    const auto plank = [](Piece& piece, Vec3 at, Vec3 size) { // each a little lighter or darker
        // The shade comes from the place, between .86 and 1, so a plank keeps its look from one
        // build to the next.
        const float shade = .93f + .07f * std::sin(at.x * 70 + at.y * 90);
        piece.Add(Finish::Cloth, Moved(RoundBox(size, .009f), at), [=](Vec3) { return Vec3(shade); });
    };
    // The rows are .122 apart and the planks .114 high, which leaves slits of .008. The uppermost
    // ends at 1.016, just below bedTop.
    const float rows[] = {bedFloor + .055f, bedFloor + .177f, bedFloor + .299f};
    // Nine planks of .126, one every .135. The outermost edge is at .54 + .063 = .603, close to
    // bedSide.
    for (int i = -4; i <= 4; i++)
        plank(bed, {.135f * float(i), bedFloor - .03f, middle}, {.063f, .016f, half});
    for (const float y : rows) {
        for (const float x : {-bedSide, bedSide}) plank(bed, {x, y, middle}, {.016f, .057f, half});
        plank(bed, {0, y, bedFront - .016f}, {bedSide, .057f, .016f});
    }
    // What they are to the light.
    car.shades.push_back(
        {Finish::Cloth,
         [=](Vec3 at) {
             const Vec3 p = Mirrored(at);
             const float bottom = Block(p, {0, bedFloor - .03f, middle}, {bedSide, .016f, half}, .007f),
                         sides = Block(p, {bedSide, bedFloor + .18f, middle}, {.012f, .17f, half}, .008f);
             return std::min(bottom, sides);
         },
         box});
    bed.Add({Finish::Chrome, // posts and bolts
             [=](Vec3 at) {
                 const Vec3 p = Mirrored(at);
                 // The nearest of three posts on each side, at z = -1.68, -1.08 and -.48.
                 const float z = middle + std::round(engine::Clamp((p.z - middle) / .60f, -1, 1)) * .60f;
                 float d = Block(p, {bedSide + .022f, bedFloor + .17f, z}, {.008f, .20f, .022f}, .006f);
                 d = std::min(d, Rod(p, {bedSide, bedTop + .015f, bedEnd + .01f},
                                     {bedSide, bedTop + .015f, bedFront}, .016f));
                 // The same heights as in `rows`, written without bedFloor. If the rows change,
                 // these have to as well, or the bolts miss the planks.
                 for (const float y : {.055f, .177f, .299f})
                     d = std::min(
                         d, Disc(p.x - bedSide - .034f, p.y - bedFloor - y, p.z - z, .011f, .008f, .004f));
                 return d;
             },
             box, Plain(0xffffff), .0075f});
    Piece& gate = car.Add("tailgate", {0, bedFloor - .01f, bedEnd - .022f});
    gate.leastLight = .5f;
    // The planks lie .022 behind bedEnd and are .016 thick to each side, so .006 stays free
    // between them and the bed.
    for (const float y : rows) plank(gate, {0, y, bedEnd - .022f}, {bedSide + .01f, .057f, .016f});
    gate.Add({Finish::Chrome,
              [=](Vec3 at) {
                  const Vec3 p = Mirrored(at);
                  float d = Block(p, {.42f, bedFloor + .17f, bedEnd - .043f}, {.022f, .19f, .007f}, .005f);
                  return std::min(d, Rod(p, {0, bedTop + .012f, bedEnd - .022f},
                                         {bedSide, bedTop + .012f, bedEnd - .022f}, .014f));
              },
              box, Plain(0xffffff), .0075f});

    // What was there before: a few planks that have seen too much rain.
    Piece& old = car.Add("old_bed", bed.origin);
    old.leastLight = .6f;
    old.isSolid = false;
    // `half` holds half sizes, and `turn` is in radians about the upright axis: .05 is not quite
    // three degrees.
    struct Plank {
        Vec3 at, half;
        float turn;
    };
    const std::vector<Plank> planks = {{{-.50f, .63f, -1.08f}, {.07f, .016f, .64f}, 0},
                                       {{-.30f, .63f, -1.02f}, {.065f, .016f, .55f}, .05f},
                                       {{.02f, .64f, -1.10f}, {.07f, .016f, .62f}, -.04f},
                                       {{.33f, .63f, -1.22f}, {.06f, .016f, .42f}, .09f},
                                       {{.52f, .63f, -1.06f}, {.06f, .016f, .62f}, 0},
                                       {{-.60f, .72f, -1.08f}, {.015f, .055f, .63f}, 0},
                                       {{-.61f, .85f, -.92f}, {.015f, .05f, .44f}, .03f},
                                       {{.60f, .72f, -1.18f}, {.015f, .055f, .50f}, -.02f},
                                       {{0, .73f, bedFront - .016f}, {.60f, .055f, .015f}, 0}};
    old.Add({Finish::Cloth,
             [=](Vec3 p) {
                 // Starts with a value larger than any that matters within the box, so the first
                 // plank replaces it.
                 float d = 1;
                 for (const Plank& plank : planks) {
                     const Vec3 q = p - plank.at;
                     // The point is turned into the plank's own axes rather than the plank into
                     // the room, because Block() knows only straight boxes.
                     const float c = std::cos(plank.turn), s = std::sin(plank.turn);
                     d = std::min(
                         d, Block({q.x * c + q.z * s, q.y, q.z * c - q.x * s}, {0, 0, 0}, plank.half, .008f));
                 }
                 return d;
             },
             box, [](Vec3 p) { return Wood(p, 0x9a8a86); }, .0095f});
}

void AddFrame(Model& car) {
    Piece& frame = car.Add("frame", {0, .45f, 0});
    frame.leastLight = .5f;
    frame.Add({Finish::Cloth,
               [](Vec3 at) {
                   const Vec3 p = Mirrored(at);
                   float d = Block(p, {.33f, .50f, -.06f}, {.035f, .055f, 1.58f}, .014f);
                   // The nearest crosspiece; they are .52 apart, and one is enough to measure.
                   const float z = std::round(engine::Clamp(p.z / .52f, -3, 3)) * .52f;
                   d = SoftUnion(d, Block(p, {0, .49f, z}, {.34f, .035f, .03f}, .012f), .015f);
                   d = SoftUnion(
                       d, Rod({p.x, p.y, std::fabs(p.z)}, {0, .37f, axle}, {.62f, .37f, axle}, .035f), .02f);
                   // The floor of the cab stays .012 inside the skin, so it doesn't show through
                   // the sheet.
                   d = std::min(d, RoundCommon(Block(p, {0, .475f, .18f}, {.62f, .016f, .50f}, .01f),
                                               Skin(p) + .012f, .008f));
                   // The pipe is measured from `at` and not from the mirrored point, as there is
                   // just one.
                   return std::min(d, Rod(at, {.20f, .37f, .2f}, {.28f, .35f, -1.76f}, .025f));
               },
               {{-.68f, .3f, -1.8f}, {.68f, .58f, 1.56f}},
               Plain(0x8f9cc0),
               .0095f});
    // This changes the surface added last, so it has to stay directly behind its Add().
    frame.surfaces.back().error = .004f;
}

// He never drives home empty. It comes last: until then the bed would have its shadow.
void AddLoad(Model& car) {
    Piece& hay = car.Add("hay", {-.27f, .80f, -.80f});
    hay.isSolid = false;
    hay.leastLight = .7f;
    hay.Add({Finish::Cloth,
             [](Vec3 p) {
                 // Ripples of at most .004, added to the distance, roughen the faces without
                 // changing the bale's size much.
                 const float straw =
                     .004f * std::sin(p.x * 150 + std::sin(p.y * 80) * 2) * std::sin(p.z * 130);
                 const float d = Block(p, {-.27f, .815f, -.80f}, {.25f, .165f, .28f}, .05f) + straw;
                 const float string = std::min(std::fabs(p.z + .68f), std::fabs(p.z + .92f));
                 // Adding to the distance sinks the surface, so each string lies in a groove up to
                 // .012 deep. At .03 to the side exp(-3) leaves only .0006 of it.
                 return d + .012f * std::exp(-string * string / .0003f);
             },
             {{-.55f, .62f, -1.12f}, {.0f, 1.02f, -.48f}},
             [](Vec3 p) { return Hex(0xf6cf5c) * (.93f + .07f * std::sin(p.x * 90 + p.z * 70)); },
             .0105f,
             nullptr,
             nullptr,
             .003f});
    hay.surfaces.back().error = .005f;
    Piece& crate = car.Add("apples", {.28f, .75f, -.82f});
    crate.isSolid = false;
    crate.leastLight = .7f;
    const Box box{{.02f, .62f, -1.1f}, {.54f, .98f, -.55f}};
    crate.Add({Finish::Enamel,
               [](Vec3 p) {
                   const Vec3 q = p - Vec3(.28f, 0, -.82f);
                   // The nearer of two rows of slats, at y = .69 and .775.
                   const float row = .69f + std::round(engine::Clamp((p.y - .69f) / .085f, 0, 1)) * .085f;
                   // The inner block is taller than the slat, so it cuts right through and leaves
                   // a frame .017 thick, open above and below. The floor is added further down.
                   const float wall = RoundCut(Block(q, {0, row, 0}, {.22f, .034f, .24f}, .006f),
                                               Block(q, {0, row, 0}, {.203f, .1f, .223f}, .004f), .003f);
                   // Folding x and z makes one post do for all four corners.
                   const float posts = Block({std::fabs(q.x), q.y, std::fabs(q.z)}, {.192f, .74f, .212f},
                                             {.016f, .09f, .016f}, .004f);
                   return std::min(std::min(wall, posts), Block(q, {0, .655f, 0}, {.21f, .01f, .23f}, .004f));
               },
               box, [](Vec3 p) { return Wood(p, 0xd9a05c); }, .009f});
    crate.Add({Finish::Enamel,
               [](Vec3 p) {
                   const Vec3 q = p - Vec3(.28f, .785f, -.82f);
                   // Nine apples in a square, .125 apart; only the nearest is measured.
                   const float x = std::round(engine::Clamp(q.x / .125f, -1, 1)) * .125f,
                               z = std::round(engine::Clamp(q.z / .125f, -1, 1)) * .125f;
                   // Each lies up to .012 higher or lower, decided by its place in the square.
                   const Vec3 a = q - Vec3(x, .012f * std::sin(x * 50 + z * 31), z);
                   // The second term sinks the surface around the axis to make the dimple, and
                   // only in the upper half.
                   return Ellipsoid(a, {0, 0, 0}, {.060f, .055f, .060f}) +
                          .012f * std::exp(-(a.x * a.x + a.z * a.z) / .0002f) * (a.y > 0 ? 1.0f : 0.0f);
               },
               box,
               [](Vec3 p) {
                   // Picks the apple by the same steps as its shape, so no colour changes within
                   // one. It needs no clamp: the outermost ends at .125 + .060 = .185, which still
                   // rounds to 1. Three come out green and six red.
                   return std::sin(std::round((p.x - .28f) / .125f) * 3 +
                                   std::round((p.z + .82f) / .125f) * 5) > .4f
                              ? Hex(0x9ccc3c)
                              : Hex(0xef4438);
               },
               .008f});
    // Sunflowers, for whoever opens the door.
    Piece& flowers = car.Add("flowers", {.05f, .85f, -1.40f});
    flowers.isSolid = false;
    flowers.leastLight = .7f;
    const Box pot{{-.26f, .62f, -1.68f}, {.36f, 1.45f, -1.14f}};
    flowers.Add({Finish::Enamel,
                 [](Vec3 p) {
                     // The radius goes from .083 at the foot to .127 at the rim. The sloping side
                     // makes the value slightly too large, hence the factor.
                     const float y = p.y - .76f, r = std::hypot(p.x - .05f, p.z + 1.40f);
                     return RoundCommon((r - .105f - .2f * y) * .95f, std::fabs(y) - .11f, .014f);
                 },
                 pot, Plain(0x3396f3), .0085f});
    struct Flower {
        Vec3 at;
        float radius;
    };
    const std::vector<Flower> heads = {
        {{-.08f, 1.26f, -1.44f}, .105f}, {{.18f, 1.17f, -1.36f}, .095f}, {{.04f, 1.06f, -1.52f}, .085f}};
    const auto open = [](Vec3 p, const Flower& flower) { // it looks up and back
        // The way a head faces leans outwards with its x. It always has an upward part of .75
        // before it is normalized, so it can't lie along z, and the cross product below has a
        // length.
        const Vec3 way = glm::normalize(Vec3(flower.at.x * 1.5f, .75f, -.65f)), q = p - flower.at;
        const Vec3 side = glm::normalize(glm::cross(way, Vec3(0, 0, 1))), up = glm::cross(side, way);
        return Vec3(glm::dot(q, side), glm::dot(q, up), glm::dot(q, way));
    };
    flowers.Add({Finish::Cloth,
                 [=](Vec3 p) {
                     float d = 1;
                     for (const Flower& flower : heads) {
                         // Stems start at y = .85, .02 below the rim of the pot, so their lower
                         // ends are hidden.
                         d = std::min(d, Rod(p, {.05f, .85f, -1.40f}, flower.at, .011f));
                         // The leaf sits 55 hundredths of the way up the stem, and is moved to the
                         // side to which the stem leans.
                         const Vec3 leaf = Mix(.0f, 1.0f, .55f) * (flower.at - Vec3(.05f, .85f, -1.40f)) +
                                           Vec3(.05f, .85f, -1.40f);
                         d = std::min(d, Ellipsoid(p, leaf + Vec3(flower.at.x > .05f ? .05f : -.05f, .01f, 0),
                                                   {.062f, .014f, .034f}));
                     }
                     return d;
                 },
                 pot, Plain(0x58b83c), .0075f});
    flowers.Add({Finish::Cloth,
                 [=](Vec3 p) {
                     float d = 1;
                     for (const Flower& flower : heads) {
                         const Vec3 q = open(p, flower);
                         constexpr float petal = 2 * engine::Pi / 11;
                         // Counted from q.y, so that after folding, the one petal that is measured
                         // lies along y.
                         float turn = std::atan2(q.x, q.y);
                         // Turns the point back to the nearest of eleven petals, leaving at most
                         // half a step to either side.
                         turn -= std::round(turn / petal) * petal;
                         const float r = std::hypot(q.x, q.y);
                         // Taking r * r * 2 from the height bends the petals forward: at r = .1
                         // they are .02 further out than at the centre.
                         d = std::min(d, Ellipsoid({r * std::sin(turn), r * std::cos(turn), q.z - r * r * 2},
                                                   {0, flower.radius * .68f, 0},
                                                   {.026f, flower.radius * .42f, .011f}));
                     }
                     return d;
                 },
                 pot, Plain(0xffc62e), .0065f});
    flowers.Add({Finish::Cloth,
                 [=](Vec3 p) {
                     float d = 1;
                     // The middle covers .42 of the radius. The petals begin at .68 - .42 = .26 of
                     // it, so their inner ends are hidden beneath.
                     for (const Flower& flower : heads)
                         d = std::min(d, Ellipsoid(open(p, flower), {0, 0, .006f},
                                                   {flower.radius * .42f, flower.radius * .42f, .020f}));
                     return d;
                 },
                 pot, Plain(0x7a4524), .0065f});
}

} // namespace

// Each call appends to the same model. The pieces take their measures from the constants and
// outlines above rather than from one another, except where a name refers to an earlier piece.
Model Bruno() {
    Model car{.name = "bruno", .space = {{-1.05f, -.03f, -2.0f}, {1.05f, 1.95f, 2.0f}}};
    AddCab(car);
    AddWings(car);
    AddDoors(car);
    AddBonnet(car);
    AddWindows(car);
    AddFace(car);
    AddBed(car);
    AddFrame(car);
    AddLoad(car);
    AddEngine(car, {0, .72f, 1.08f}, false);
    AddSeat(car, "bench", {0, .16f, .02f}, {.56f, .20f, .26f}, 0xd98f52);
    // wheelY and axle also place the arches in Solid() and the openings in AddWings(), so wheel
    // and openings move together. The .36 among the sizes is written out and doesn't follow
    // wheelY.
    AddWheel(car, {wheelX, wheelY, axle}, {.36f, .10f, .20f, 0xfff0d2, false});
    AddStand(car, {.33f, .44f, .80f});
    AddStage(car, 2.7f);
    return car;
}

} // namespace cars
