/*
 * Places things that are modelled upright around their own origin in front of a wall, by scaling
 * them, moving them out along z and turning them about the y axis. Meshes go through Add, which
 * carries their corners over once. Colours and distance functions are instead called later with
 * the piece's points, so they take those back through In. Shade describes the surface added last
 * and therefore has to follow its Add directly.
 */
#include "at_wall.h"

#include "solids.h"

namespace cars {
namespace {

Vec3 Turn(Vec3 p, float turn) {
    const float c = std::cos(turn), s = std::sin(turn);
    return {p.x * c + p.z * s, p.y, p.z * c - p.x * s};
}

} // namespace

AtWall::AtWall(Piece& piece, float degrees, float before, float scale)
    : piece(piece), turn(degrees * engine::Pi / 180), away(hall - before), scale(scale) {}

// With a quarter turn, away 10 and scale 2, (1, 0, 0) becomes (2, 0, 10) and then (10, 0, -2). In
// undoes the steps in reverse order.
Vec3 AtWall::Out(Vec3 p) const { return Turn(p * scale + Vec3(0, 0, away), turn); }
Vec3 AtWall::In(Vec3 p) const { return (Turn(p, -turn) - Vec3(0, 0, away)) / scale; }

// A turned box no longer lies along the axes, so the result encloses all eight corners and may be
// larger than the box.
cars::Box AtWall::Around(const cars::Box& box) const {
    cars::Box all{Vec3(1e9f), Vec3(-1e9f)};
    for (int i = 0; i < 8; i++) {
        const Vec3 corner = Out(
            {i & 1 ? box.min.x : box.max.x, i & 2 ? box.min.y : box.max.y, i & 4 ? box.min.z : box.max.z});
        all = {glm::min(all.min, corner), glm::max(all.max, corner)};
    }
    return all;
}

void AtWall::Add(Finish finish, std::function<Vec3(Vec3)> colour, Triangles body, Vec3 at, Vec3 up) {
    up = Normalized(up);
    // If up lies close to z, their cross product nearly vanishes and gives no direction, so y is
    // used. An up of (0, 1, 0) leaves the body as it is.
    const Vec3 side = Normalized(glm::cross(up, std::fabs(up.z) < .9f ? Vec3(0, 0, 1) : Vec3(0, 1, 0))),
               back = glm::cross(side, up);
    const auto turned = [&](Vec3 p) { return side * p.x + up * p.y + back * p.z; };
    for (Vec3& corner : body.corners) corner = Out(at + turned(corner));
    // Normals are directions: they turn, but aren't moved or scaled.
    for (Vec3& normal : body.normals) normal = Turn(turned(normal), turn);
    piece.Add(finish, std::move(body), std::move(colour));
}

void AtWall::Box(Finish finish, int colour, Vec3 center, Vec3 half, float radius) {
    Add(finish, Plain(colour), RoundBox(half, radius), center);
    // Small boxes get no shape of their own: half sizes of .2 by .1 give .02 and pass, .05 by .1
    // don't.
    if (isSolid && half.x * half.y > .01f)
        Shade({center - half, center + half}, [=](Vec3 p) { return Block(p, center, half, radius); });
}

void AtWall::Round(Finish finish, int colour, Vec3 foot, const std::vector<Vec2>& line, int around,
                   Vec3 axis) {
    Add(finish, Plain(colour), Turned(line, around), foot, axis);
}

void AtWall::Flat(std::function<Vec3(Vec3)> colour, float z, const std::vector<Vec2>& lower,
                  const std::vector<Vec2>& upper) {
    // Holds a copy of this placement, since the function may be called after this object is gone.
    Add(Finish::Cloth, [=, *this](Vec3 p) { return colour(In(p)); }, Between(lower, upper), {0, 0, z});
}

void AtWall::Soft(Finish finish, std::function<Vec3(Vec3)> colour, const cars::Box& box, Distance shape,
                  float cell, float longest) {
    piece.Add({.finish = finish,
               .colour = [=, *this](Vec3 p) { return colour(In(p)); },
               .cell = cell * scale,
               .longest = longest * scale});
    Shade(box, std::move(shape));
}

void AtWall::Shade(const cars::Box& box, Distance shape) {
    piece.surfaces.back().box = Around(box);
    // Distances are measured in the thing's own size, so they are scaled back: 1 there is 2 in the
    // piece at scale 2.
    piece.surfaces.back().shape = [=, *this](Vec3 p) { return shape(In(p)) * scale; };
}

} // namespace cars
