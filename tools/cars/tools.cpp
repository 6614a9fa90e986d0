/*
 * Describes a nut and a drill as distance functions, each surface with its box, colour and cell
 * size; nothing is meshed here. Within a surface, min joins shapes and RoundCommon keeps what two
 * of them share. The drill's surfaces are split by finish and colour but use the same coordinates
 * and box, so a shape moved in one has to be matched in the others.
 */
#include "cars.h"

namespace cars {

Model Tools() {
    Model model{.name = "tools", .space = {{-.3f, -.3f, -.6f}, {.3f, .3f, .2f}}, .detail = .02f};

    // Lies along y, its head up; what is below 0 goes into the metal.
    Piece& nut = model.Add("nut", {0, 0, 0});
    nut.isSolid = false;
    const Box small{{-.05f, -.05f, -.05f}, {.05f, .05f, .05f}};
    nut.Add({Finish::Chrome,
             [](Vec3 p) {
                 constexpr float side = engine::Pi / 3;
                 float turn = std::atan2(p.x, p.z);
                 // Folds the turn to within 30 degrees of the nearest flat, so one plane at .026
                 // makes all six.
                 turn -= std::round(turn / side) * side;
                 const float flat = std::hypot(p.x, p.z) * std::cos(turn) - .026f;
                 float d = RoundCommon(flat, std::fabs(p.y - .014f) - .012f, .004f);
                 d = std::min(d, Disc(p.y - .002f, p.x, p.z, .037f, .004f, .003f));
                 // Once around, atan2 adds a full period, so the wave climbs as a helix without a
                 // seam. Its pitch is 2 pi / 700, about .009.
                 const float thread = .0015f * std::sin(p.y * 700 + std::atan2(p.x, p.z));
                 return std::min(d, RoundCommon(std::hypot(p.x, p.z) - .013f - thread,
                                                std::fabs(p.y + .02f) - .022f, .004f));
             },
             small, Plain(0xffffff), .0035f, nullptr, nullptr, .0006f});

    // Its tip is at the origin and points along z; the socket reaches over the nut.
    Piece& drill = model.Add("drill", {0, 0, 0});
    const Box tool{{-.12f, -.30f, -.50f}, {.12f, .14f, .04f}};
    drill.Add({Finish::Chrome,
               [](Vec3 p) {
                   float d = Disc(p.z + .030f, p.x, p.y, .038f, .032f, .006f);
                   d = std::min(d, Disc(p.z + .080f, p.x, p.y, .014f, .035f, .004f));
                   // Narrows from .050 at z = -.17 to .030 at z = -.10. This slope makes the value
                   // grow 1.04 times as fast as the distance; the .9 below makes up for it.
                   const float taper =
                       std::hypot(p.x, p.y) - Mix(.050f, .030f, engine::Clamp01((p.z + .17f) / .07f));
                   return std::min(d, RoundCommon(taper * .9f, std::fabs(p.z + .135f) - .035f, .006f));
               },
               tool, Plain(0xffffff), .006f});
    drill.Add({Finish::Enamel,
               [](Vec3 p) {
                   float d = Rod(p, {0, 0, -.22f}, {0, 0, -.38f}, .062f);
                   d = SoftUnion(d, Rod(p, {0, -.03f, -.35f}, {0, -.16f, -.37f}, .034f), .04f);
                   // Ends flat at z = -.17, where the metal taper begins.
                   return RoundCommon(d, p.z + .17f, .008f);
               },
               tool, Plain(0xffb62e), .007f});
    drill.Add({Finish::Enamel,
               [](Vec3 p) { return Block(p, {0, -.205f, -.365f}, {.044f, .034f, .065f}, .014f); }, tool,
               Plain(0x2aa69a), .007f});
    drill.Add({Finish::Rubber,
               [](Vec3 p) {
                   float d = Ring(p.z + .205f, p.x, p.y, .061f, .008f);
                   // The max leaves only what is above y = .02, so the ribs don't reach the
                   // underside.
                   for (const float z : {.30f, .33f, .36f})
                       d = std::min(d, std::max(Ring(p.z + z, p.x, p.y, .062f, .005f), .02f - p.y));
                   d = std::min(d, Block(p, {0, -.085f, -.318f}, {.013f, .024f, .012f}, .008f));
                   return std::min(d, Ring(p.y + .17f, p.x, p.z + .369f, .033f, .007f));
               },
               tool, Plain(0x4a4560), .006f});
    return model;
}

} // namespace cars
