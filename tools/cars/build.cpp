/*
 * Turns a model into mesh files in stages that share one table, the triangles of each surface of
 * each piece. Threads first fill it from ready triangles or from distance functions, then cuts
 * move triangles between its entries one after another, then each piece is lit, coloured and
 * merged into one mesh. Mirrored pieces follow from the finished mesh of their partner, just
 * before saving. In another order, cuts would find empty sheets and pieces would lack their cut
 * surfaces.
 */
#include "build.h"

#include <filesystem>
#include <map>

#include "engine/draw/mesh_files.h"
#include "light.h"
#include "parallel.h"

namespace cars {
namespace {

// A sheet has to be as fine as what is cut out of it.
Finish FinestOf(const Model& model, const Piece& piece, const Surface& surface) {
    // Cuts take from a piece's first surface, so just that one looks for takers, and std::min
    // picks whichever finish comes first in the enum. In Dot the lining is Cloth, but the body
    // cuts Paint out of it, so the whole sheet is meshed as Paint.
    Finish finest = surface.finish;
    if (&surface == &piece.surfaces.front())
        for (const Piece& other : model.pieces)
            for (const Surface& part : other.surfaces)
                if (part.cut && part.cut->from == piece.name) finest = std::min(finest, part.finish);
    return finest;
}

Fineness FinenessOf(const Surface& surface, Finish finest, float roughness) {
    Fineness fine{.cell = surface.cell, .crease = surface.crease, .hidden = surface.hidden};
    switch (finest) {
    case Finish::Paint:
        fine.error = 0.0017f, fine.longest = 0.08f, fine.bend = 1e-4f, fine.isEven = true;
        break;
    case Finish::Chrome: fine.error = 0.0016f, fine.bend = 7e-4f, fine.isEven = true; break;
    case Finish::Glass: fine.error = 0.003f, fine.bend = 1e-3f, fine.isEven = true; break;
    default: fine.error = 0.0022f, fine.bend = 1.2e-3f;
    }
    // Zero means not set, and the finish decides. Roughness comes after this, so it scales a
    // surface's own values too; the cell stays as it is.
    if (surface.error > 0) fine.error = surface.error;
    if (surface.longest > 0) fine.longest = surface.longest;
    fine.error *= roughness;
    fine.longest *= roughness;
    fine.bend *= roughness;
    return fine;
}

// The triangles of a sheet whose middles lie in the cut.
Triangles CutOut(Triangles& sheet, const Cut& cut) {
    // Triangles go over whole, so the seam runs along existing edges of the sheet. A corner on the
    // seam is needed on both sides, hence a numbering for each.
    Triangles piece, rest;
    std::map<uint32_t, uint32_t> inPiece, inRest;
    for (size_t i = 0; i < sheet.indices.size(); i += 3) {
        const uint32_t* c = &sheet.indices[i];
        const bool isIn =
            cut.where((sheet.corners[c[0]] + sheet.corners[c[1]] + sheet.corners[c[2]]) / 3.0f) < 0;
        const auto add = [&](Triangles& to, std::map<uint32_t, uint32_t>& numbers) {
            for (int k = 0; k < 3; k++) {
                // The size before the push is the new corner's index; a corner met again gets its
                // old number back, so triangles still share corners.
                const auto [at, isNew] = numbers.try_emplace(c[k], uint32_t(to.corners.size()));
                if (isNew)
                    to.corners.push_back(sheet.corners[c[k]]), to.normals.push_back(sheet.normals[c[k]]);
                to.indices.push_back(at->second);
            }
        };
        if (isIn) add(piece, inPiece);
        if (!isIn || cut.isCopy) add(rest, inRest);
    }
    // Later cuts from this sheet see just what is left here, unless the cut was a copy.
    sheet = std::move(rest);
    return piece;
}

// Several surfaces of one finish become one sub-mesh.
engine::Mesh MeshOf(const Piece& piece, const std::vector<Triangles>& surfaces, const Light& light) {
    engine::Mesh mesh;
    std::map<Finish, std::vector<uint32_t>> parts;
    std::vector<uint32_t> outline;
    for (size_t i = 0; i < surfaces.size(); i++) {
        const Surface& surface = piece.surfaces[i];
        const Triangles& from = surfaces[i];
        // Indices of a surface count from its own first corner; after a surface of 100 corners,
        // the next one's corner 5 is number 105.
        const auto first = uint32_t(mesh.vertices.size());
        for (size_t k = 0; k < from.corners.size(); k++) {
            const Vec3 at = from.corners[k];
            // Light, colour and uv are asked at the place in the model; only the stored vertex is
            // relative to the piece's origin. With a leastLight of .35, a light of .5 gives .675.
            const float sky = Mix(piece.leastLight, 1, light.At(at, from.normals[k]));
            const Vec3 colour = surface.colour(at) * sky * 255.0f + 0.5f;
            mesh.vertices.push_back(at - piece.origin);
            mesh.normals.push_back(from.normals[k]);
            mesh.colors.emplace_back(uint8_t(colour.x), uint8_t(colour.y), uint8_t(colour.z),
                                     uint8_t(sky * 255 + 0.5f));
            if (piece.uv) mesh.uv.push_back(piece.uv(at));
        }
        std::vector<uint32_t>& part = parts[surface.finish];
        for (size_t k = 0; k < from.indices.size(); k += 3) {
            const uint32_t a = from.indices[k] + first, b = from.indices[k + 1] + first,
                           c = from.indices[k + 2] + first;
            part.insert(part.end(), {a, b, c});
            // Two corners swap places, so the outline's triangles face the other way from the
            // surface they repeat.
            if (surface.finish != Finish::Glass) outline.insert(outline.end(), {a, c, b});
        }
    }
    mesh.triangles.clear();
    // The map hands the finishes out in the order of the enum, so sub-meshes follow that order,
    // and the outline, if there is one, is last.
    for (auto& [finish, corners] : parts) mesh.triangles.push_back(std::move(corners));
    if (piece.hasOutline && !outline.empty()) mesh.triangles.push_back(std::move(outline));
    return mesh;
}

// Flips x around the mesh's own origin, so the mirrored piece needs a mirrored origin as well. The
// flip turns triangles inside out, and swapping two corners turns them back.
engine::Mesh MirrorImage(engine::Mesh mesh) {
    for (Vec3& at : mesh.vertices) at.x = -at.x;
    for (Vec3& normal : mesh.normals) normal.x = -normal.x;
    for (std::vector<uint32_t>& corners : mesh.triangles)
        for (size_t i = 0; i < corners.size(); i += 3) std::swap(corners[i], corners[i + 1]);
    return mesh;
}

void Describe(const Piece& piece, const engine::Mesh& mesh) {
    size_t triangles = 0;
    for (const auto& part : mesh.triangles) triangles += part.size() / 3;
    std::printf("%-18s at %6.3f %6.3f %6.3f  %6zu corners %6zu triangles  ", piece.name.c_str(),
                piece.origin.x, piece.origin.y, piece.origin.z, mesh.vertices.size(), triangles);
    constexpr const char* names[] = {"paint", "enamel", "chrome", "rubber", "cloth", "glass"};
    for (size_t i = 0; i < std::size(names); i++)
        if (std::ranges::any_of(piece.surfaces, [&](const Surface& s) { return size_t(s.finish) == i; }))
            std::printf(" %s", names[i]);
    std::printf("%s\n", piece.hasOutline ? " outline" : "");
}

} // namespace

bool Build(const Model& model, const std::vector<std::string>& bundles, bool isTalkative) {
    std::vector<std::vector<Triangles>> made(model.pieces.size());
    std::vector<std::pair<size_t, size_t>> all;
    for (size_t i = 0; i < model.pieces.size(); i++) {
        made[i].resize(model.pieces[i].surfaces.size());
        for (size_t k = 0; k < made[i].size(); k++) all.emplace_back(i, k);
    }
    // Guesses the work by the number of cells in the box: the tub of Dot, 1.64 by .85 by 3.2 m at
    // 5.2 mm, has about 32 million. Ready and cut surfaces count as none.
    const auto volume = [&](const std::pair<size_t, size_t>& which) {
        const Surface& surface = model.pieces[which.first].surfaces[which.second];
        const Vec3 size = (surface.box.max - surface.box.min) / surface.cell;
        return surface.shape && !surface.made ? size.x * size.y * size.z : 0;
    };
    std::ranges::sort(all, std::greater(), volume); // the slowest first
    Parallel(all.size(), [&](size_t i) {
        const auto [piece, number] = all[i];
        const Surface& surface = model.pieces[piece].surfaces[number];
        if (surface.made)
            made[piece][number] = *surface.made;
        else if (surface.shape)
            made[piece][number] =
                MeshOf(surface.shape, surface.box,
                       FinenessOf(surface, FinestOf(model, model.pieces[piece], surface), model.roughness));
    });
    const auto number = [&](const std::string& name) {
        return size_t(std::ranges::find(model.pieces, name, &Piece::name) - model.pieces.begin());
    };
    // One at a time, as a cut changes the sheet it takes from, and in the order of the pieces, as
    // a later cut gets the remains. The name must exist: an unknown one would give an index past
    // the end.
    for (size_t i = 0; i < made.size(); i++)
        for (size_t k = 0; k < made[i].size(); k++)
            if (const std::optional<Cut>& cut = model.pieces[i].surfaces[k].cut)
                made[i][k] = CutOut(made[number(cut->from)][0], *cut);

    const Light light(model);
    std::atomic<bool> isWritten = true;
    std::vector<engine::Mesh> meshes(model.pieces.size());
    Parallel(meshes.size(), [&](size_t i) {
        if (model.pieces[i].mirrorOf.empty()) meshes[i] = MeshOf(model.pieces[i], made[i], light);
    });
    // All unmirrored meshes exist by now, so a partner may stand later in the list; a mirrored
    // partner would have to stand earlier.
    for (size_t i = 0; i < meshes.size(); i++) {
        const Piece& piece = model.pieces[i];
        if (!piece.mirrorOf.empty()) meshes[i] = MirrorImage(meshes[number(piece.mirrorOf)]);
        for (const std::string& bundle : bundles)
            if (!SaveMesh(meshes[i], bundle + "/meshes/" + piece.name + ".mesh")) isWritten = false;
    }
    for (size_t i = 0; isTalkative && i < meshes.size(); i++) Describe(model.pieces[i], meshes[i]);
    return isWritten;
}

} // namespace cars
