/*
 * Builds triangle meshes corner by corner, as rows of corners with normals. RoundBox, Turned and
 * Between append a patch of rows and call Join right after it, which makes triangles of all
 * corners from the patch's first to the end of the mesh. The normals decide which way those look,
 * so they must be right before Join runs. Moved, AlongX and AlongZ then place a finished mesh.
 */
#include "solids.h"

namespace cars {
namespace {

// Corners in rows of `width`, joined to squares that look where their normals point.
void Join(Triangles& mesh, uint32_t first, uint32_t width) {
    const auto count = uint32_t(mesh.corners.size());
    const auto add = [&](uint32_t a, uint32_t b, uint32_t c) {
        const Vec3 across = glm::cross(mesh.corners[b] - mesh.corners[a], mesh.corners[c] - mesh.corners[a]);
        if (glm::dot(across, across) < 1e-14f) return; // the tip of a cone
        // After the swap the cross product points along the normals, so callers may lay their rows
        // in either direction.
        if (glm::dot(across, mesh.normals[a] + mesh.normals[b] + mesh.normals[c]) < 0) std::swap(b, c);
        mesh.indices.insert(mesh.indices.end(), {a, b, c});
    };
    for (uint32_t row = first; row + width < count; row += width)
        for (uint32_t i = row; i + 1 < row + width; i++) {
            add(i, i + 1, i + width);
            add(i + 1, i + width + 1, i + width);
        }
}

// Across a side of a box: both edges, and between them corners for the shadows.
std::vector<float> Rows(float half, float inner) {
    std::vector<float> rows = {-half};
    // With an inner half of 1 this gives 4 steps of .5: 5 rows, and 7 with the two edges.
    const int steps = int(std::ceil(inner * 2 / .55f));
    for (int i = 0; i <= std::max(steps, 1); i++)
        rows.push_back(Mix(-inner, inner, float(i) / float(std::max(steps, 1))));
    rows.push_back(half);
    return rows;
}

} // namespace

Triangles RoundBox(Vec3 half, float radius) {
    Triangles box;
    radius = std::min(radius, std::min(half.x, std::min(half.y, half.z)));
    const Vec3 inner = half - radius;
    for (int axis = 0; axis < 3; axis++)
        for (const float side : {-1.f, 1.f}) {
            const int u = (axis + 1) % 3, v = (axis + 2) % 3;
            const auto first = uint32_t(box.corners.size());
            const std::vector<float> across = Rows(half[v], inner[v]);
            for (const float a : Rows(half[u], inner[u]))
                for (const float b : across) {
                    Vec3 at(0);
                    at[axis] = side * half[axis], at[u] = a, at[v] = b;
                    // Edge rows lie outside the inner box on two axes, so their normals are
                    // diagonal and neighbouring sides meet in the same corners. With half 1 and
                    // radius .1, the middle of an edge lands at .9 + .071 on both axes. The radius
                    // must be above 0, or `at` and `core` coincide.
                    const Vec3 core = glm::clamp(at, -inner, inner), normal = Normalized(at - core);
                    box.corners.push_back(core + normal * radius);
                    box.normals.push_back(normal);
                }
            Join(box, first, uint32_t(across.size()));
        }
    return box;
}

Triangles Turned(const std::vector<Vec2>& line, int around) {
    Triangles mesh;
    // Keeps the normals pointing away from the axis when the line runs downwards.
    const float up = line.back().y >= line.front().y ? 1.f : -1.f;
    const auto across = [&](size_t i) { // of the piece that begins there
        const Vec2 way = glm::normalize(line[i + 1] - line[i]);
        return Vec2(way.y, -way.x) * up;
    };
    for (size_t i = 0; i + 1 < line.size(); i++) {
        const Vec2 own = across(i);
        const auto bent = [&](size_t neighbour) {
            const Vec2 other = neighbour + 1 < line.size() ? across(neighbour) : own;
            // Bends of less than about 45 degrees get an averaged normal. At sharper ones each
            // piece keeps its own, which it can because it has two rings to itself.
            return glm::dot(own, other) > .7f ? glm::normalize(own + other) : own;
        };
        const auto first = uint32_t(mesh.corners.size());
        for (const auto& [at, normal] :
             {std::pair(line[i], bent(i == 0 ? i : i - 1)), std::pair(line[i + 1], bent(i + 1))})
            for (int k = 0; k <= around; k++) {
                // The last corner of a ring repeats the first, hence around + 1 for Join.
                const float turn = 2 * engine::Pi * float(k) / float(around);
                const Vec3 way(std::sin(turn), 0, std::cos(turn));
                mesh.corners.push_back(way * at.x + Vec3(0, at.y, 0));
                mesh.normals.push_back(way * normal.x + Vec3(0, normal.y, 0));
            }
        Join(mesh, first, uint32_t(around + 1));
    }
    return mesh;
}

Triangles Moved(Triangles body, Vec3 to) {
    for (Vec3& at : body.corners) at += to;
    return body;
}

Triangles AlongX(Triangles turned, Vec3 foot) {
    // The coordinates change places in a cycle, which is a rotation, so the triangles still look
    // outwards.
    for (Vec3& at : turned.corners) at = foot + Vec3(at.y, at.z, at.x);
    for (Vec3& normal : turned.normals) normal = {normal.y, normal.z, normal.x};
    return turned;
}

Triangles AlongZ(Triangles turned, Vec3 foot) {
    for (Vec3& at : turned.corners) at = foot + Vec3(at.z, at.x, at.y);
    for (Vec3& normal : turned.normals) normal = {normal.z, normal.x, normal.y};
    return turned;
}

std::vector<Vec2> Softened(std::vector<Vec2> line) {
    // Each inner corner gives way to a point a quarter along either neighbouring stretch: 3 points
    // become 6.
    std::vector<Vec2> soft = {line.front()};
    for (size_t i = 0; i + 1 < line.size(); i++)
        for (const float share : {.25f, .75f}) soft.push_back(glm::mix(line[i], line[i + 1], share));
    soft.push_back(line.back());
    return soft;
}

Triangles Between(const std::vector<Vec2>& lower, const std::vector<Vec2>& upper) {
    Triangles mesh;
    for (const auto* line : {&lower, &upper})
        for (const Vec2& at : *line) {
            mesh.corners.emplace_back(at.x, at.y, 0);
            mesh.normals.emplace_back(0, 0, -1);
        }
    Join(mesh, 0, uint32_t(lower.size()));
    return mesh;
}

} // namespace cars
