#pragma once

#include <deque>
#include <optional>
#include <string>

#include "mesher.h"

namespace cars {

// The materials of a piece, in the order of its sub-meshes; those that it doesn't have are left out. The last
// sub-mesh is the outline.
enum class Finish {
    Paint,  // in a colour of the scene's
    Enamel, // as glossy, in its own colours
    Chrome,
    Rubber,
    Cloth,
    Glass
};

// A sheet is meshed once and then cut: a surface without a shape of its own gets what the first surface of a
// piece has where `where` is below 0.
struct Cut {
    std::string from; // the piece
    Distance where;
    bool isCopy = false; // and leaves it there, too
};

struct Surface {
    Finish finish;
    Distance shape = nullptr;
    Box box = {}; // that it lies in
    std::function<Vec3(Vec3)> colour = [](Vec3) { return Vec3(1); };
    float cell = 0.006f;
    Distance crease = nullptr, hidden = nullptr; // see Fineness
    float error = 0, longest = 0;                // 0: as the finish needs it
    std::optional<Cut> cut = {};                 // in place of a shape
    std::optional<Triangles> made = {};          // or this; a shape beside it only shades
};

// A mesh. It is described where it stands in the car; the file has it about its origin.
struct Piece {
    std::string name;
    Vec3 origin{0}; // a hinge, or the middle: it grows from there
    std::vector<Surface> surfaces;
    std::function<Vec2(Vec3)> uv = nullptr; // its place in the picture of the paint
    std::string mirrorOf = {};              // it is that piece's mirror image, on the other side
    bool isSolid = true;                    // shades itself and others
    bool hasOutline = true;
    float leastLight = 0.2f; // in its deepest shadow

    void Add(Surface surface) { surfaces.push_back(std::move(surface)); }

    void Add(Finish finish, Triangles made, std::function<Vec3(Vec3)> colour) {
        surfaces.push_back({.finish = finish, .colour = std::move(colour), .made = std::move(made)});
    }

    void Add(Finish finish, Cut cut, std::function<Vec3(Vec3)> colour) {
        surfaces.push_back({.finish = finish, .colour = std::move(colour), .cut = std::move(cut)});
    }
};

struct Model {
    std::string name; // of its bundle
    std::deque<Piece> pieces;
    std::vector<Surface> shades; // no meshes: they only shade
    Box space;                   // what it fills
    float roughness = 1;         // more for what is only seen from afar
    float detail = 0.035f;       // of its shadows

    Piece& Add(std::string piece, Vec3 origin) { return pieces.emplace_back(std::move(piece), origin); }
};

inline Vec3 Hex(int colour) { return Vec3(colour >> 16 & 255, colour >> 8 & 255, colour & 255) / 255.0f; }
inline std::function<Vec3(Vec3)> Plain(int colour) {
    return [colour = Hex(colour)](Vec3) { return colour; };
}

} // namespace cars
