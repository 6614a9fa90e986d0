#pragma once

#include "mesher.h"

namespace cars {

// Bodies made corner by corner, about the origin: flat sides stay flat, edges stay straight, and a box costs
// a hundred triangles. For furniture; what has softer shapes is a distance.
Triangles RoundBox(Vec3 half, float radius);

// What a lathe makes of a line of (radius, height), from the lowest point to the highest or back; it stands
// along y. Gentle bends are round, sharp ones stay edges.
Triangles Turned(const std::vector<Vec2>& line, int around = 24);

// What was turned lies along x or z then, with its foot there.
Triangles AlongX(Triangles turned, Vec3 foot);
Triangles AlongZ(Triangles turned, Vec3 foot);

Triangles Moved(Triangles body, Vec3 to);

// The same line with its corners cut off, but for its ends.
std::vector<Vec2> Softened(std::vector<Vec2> line);

// A flat figure in the plane of x and y that looks towards -z: what lies between two lines of as many points.
Triangles Between(const std::vector<Vec2>& lower, const std::vector<Vec2>& upper);

} // namespace cars
