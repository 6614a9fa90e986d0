#pragma once

#include "model.h"

namespace cars {

constexpr float hall = 8.6f; // radius of the round workshop

// What stands at its wall, at an angle and so far before it: x goes along the wall to the right, and z
// towards the wall.
class AtWall {
public:
    AtWall(Piece& piece, float degrees, float before = 0, float scale = 1);

    void Box(Finish finish, int colour, Vec3 center, Vec3 half, float radius = .015f);
    // What a lathe makes, see Turned(). It stands on `foot`; `axis` is its way up.
    void Round(Finish finish, int colour, Vec3 foot, const std::vector<Vec2>& line, int around = 24,
               Vec3 axis = {0, 1, 0});
    // See Between().
    void Flat(std::function<Vec3(Vec3)> colour, float z, const std::vector<Vec2>& lower,
              const std::vector<Vec2>& upper);
    void Soft(Finish finish, std::function<Vec3(Vec3)> colour, const cars::Box& box, Distance shape,
              float cell, float longest);
    // The last thing casts the shadow of this shape. Larger boxes have one anyway, unless `isSolid` is off.
    void Shade(const cars::Box& box, Distance shape);

    Vec3 Out(Vec3 p) const; // to the room
    Vec3 In(Vec3 p) const;

    bool isSolid = true;

private:
    void Add(Finish finish, std::function<Vec3(Vec3)> colour, Triangles body, Vec3 at, Vec3 up = {0, 1, 0});
    cars::Box Around(const cars::Box& box) const;

    Piece& piece;
    float turn, away, scale;
};

} // namespace cars
