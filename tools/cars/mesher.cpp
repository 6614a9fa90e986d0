/*
 * Turns a distance function, negative inside, into a triangle mesh with normals. MeshOf runs the
 * stages in order: Nets samples the function on a grid and builds a dense mesh, Settled pulls its
 * corners to the surface, and Simplifier does the rest of its work in its constructor and hands
 * the mesh over through Result. The function is asked again at each stage, so errors of one stage
 * are corrected against the shape and not against the previous mesh. Parallel loops call it too,
 * so it has to bear calls from several threads.
 */
#include "mesher.h"

#include <array>
#include <unordered_map>

#include "parallel.h"

// Surface nets, whose corners are then pulled onto the surface; edges that matter least collapse until the
// error would show; the triangles that are left are evened out.
namespace cars {
namespace {

constexpr uint32_t none = ~0u;

Vec3 Gradient(const Distance& of, Vec3 p, float step) {
    return Vec3(of({p.x + step, p.y, p.z}) - of({p.x - step, p.y, p.z}),
                of({p.x, p.y + step, p.z}) - of({p.x, p.y - step, p.z}),
                of({p.x, p.y, p.z + step}) - of({p.x, p.y, p.z - step})) /
           (2 * step);
}
Vec3 Normal(const Distance& shape, Vec3 p, float step = 0.0012f) {
    return Normalized(Gradient(shape, p, step));
}

// To the surface, but no further than that from where it was.
Vec3 Settled(const Distance& shape, Vec3 p, float furthest, int rounds = 3) {
    const Vec3 from = p;
    for (int i = 0; i < rounds; i++) {
        const Vec3 slope = Gradient(shape, p, 0.0008f);
        // A Newton step: value over squared slope also works where the function isn't a true
        // distance. If it grows twice as fast, a corner 0.01 away reads 0.02 with slope 2 and
        // moves 2 * 0.02 / 4 = 0.01. The floor of 0.2 prevents huge jumps where the slope
        // vanishes.
        p -= slope * (shape(p) / std::max(glm::dot(slope, slope), 0.2f));
    }
    const float way = glm::length(p - from);
    return way > furthest ? from + (p - from) * (furthest / way) : p;
}

// ---- surface nets: a corner in each cell that the surface passes, a square across each edge that it cuts
class Nets {
public:
    // The grid starts two cells before the box, ends at least two after it, and is rounded up to
    // whole blocks plus a closing point. A box 1.0 wide with cells of 0.1 needs 14 cells, so it
    // gets 2 blocks, or 17 points. Corners and squares take separate passes because a square needs
    // the corners of four cells, which may lie in different blocks.
    Nets(const Distance& shape, Box box, float cell) : low(box.min - 2 * cell), cell(cell) {
        for (int i = 0; i < 3; i++)
            count[i] = int(std::ceil((box.max[i] - low[i] + 2 * cell) / cell / block)) * block + 1;
        values.assign(size_t(count[0]) * count[1] * count[2], unknown);
        Measure(shape);
        corners.assign(values.size(), none);
        ForEachCell([&](int x, int y, int z) { AddCorner(x, y, z); });
        ForEachCell([&](int x, int y, int z) { AddSquares(x, y, z); });
    }

    Triangles result;

private:
    static constexpr int block = 8; // cells are measured in blocks: most blocks are far from any surface
    static constexpr float unknown = 1e9f;

    size_t At(int x, int y, int z) const { return (size_t(z) * count[1] + y) * count[0] + x; }
    Vec3 Place(Vec3 at) const { return low + at * cell; }

    void Measure(const Distance& shape) {
        // 0.87 of a block is half its diagonal, the furthest a surface inside can be from the
        // centre. The factor 1.5 leaves room for functions that grow faster than the distance.
        // Together that is about 10.4 cells.
        const float reach = block * cell * 0.87f * 1.5f;
        std::vector<std::array<int, 3>> needed;
        for (int z = 0; z + 1 < count[2]; z += block)
            for (int y = 0; y + 1 < count[1]; y += block)
                for (int x = 0; x + 1 < count[0]; x += block) {
                    constexpr float half = block / 2;
                    if (std::fabs(shape(Place({x + half, y + half, z + half}))) > reach) continue;
                    blocks.push_back({x, y, z});
                    for (int k = z; k <= z + block; k++)
                        for (int j = y; j <= y + block; j++)
                            for (int i = x; i <= x + block; i++)
                                if (float& value = values[At(i, j, k)]; value == unknown) {
                                    // Claims the point until it is measured below. Neighbouring
                                    // blocks share the points of their borders, and without the
                                    // mark a point would be listed twice and written by two
                                    // parallel calls.
                                    value = 0;
                                    needed.push_back({i, j, k});
                                }
                }
        Parallel(
            needed.size(),
            [&](size_t i) {
                const auto [x, y, z] = needed[i];
                values[At(x, y, z)] = shape(Place({x, y, z}));
            },
            4096);
    }

    // Visits the cells of the measured blocks, each once. The end is left out here, though Measure
    // includes it, so reading the point after a cell stays within the block's measured points.
    template <class F>
    void ForEachCell(F then) {
        for (const auto& [x, y, z] : blocks)
            for (int k = z; k < z + block; k++)
                for (int j = y; j < y + block; j++)
                    for (int i = x; i < x + block; i++) then(i, j, k);
    }

    void AddCorner(int x, int y, int z) {
        float value[8];
        int inside = 0;
        for (int i = 0; i < 8; i++) {
            // Bits 0, 1 and 2 of i are the steps along x, y and z: 5 is the point (1, 0, 1).
            value[i] = values[At(x + (i & 1), y + (i >> 1 & 1), z + (i >> 2))];
            inside += value[i] < 0;
        }
        if (inside == 0 || inside == 8) return;
        Vec3 sum{0};
        int cuts = 0;
        for (int a = 0; a < 8; a++) {
            for (int axis = 0; axis < 3; axis++) {
                // Setting the bit leads to the other end of the edge. Where it is already set, b
                // equals a and is skipped, so each of the 12 edges counts once.
                const int b = a | 1 << axis;
                if (b == a || (value[a] < 0) == (value[b] < 0)) continue;
                Vec3 cut(a & 1, a >> 1 & 1, a >> 2);
                // Where the value would be zero on a straight line: -1 and 3 give -1 / -4 = 0.25
                // of the edge. The signs differ here, so the divisor can't be zero.
                cut[axis] += value[a] / (value[a] - value[b]);
                sum += cut;
                cuts++;
            }
        }
        corners[At(x, y, z)] = uint32_t(result.corners.size());
        const Vec3 at = Vec3(x, y, z) + sum / float(cuts);
        result.corners.push_back(Place(at));
    }

    // Handles the three grid edges that start at this point, each with the four cells around it.
    // The checks for zero keep the indices of the cells before it from leaving the grid.
    void AddSquares(int x, int y, int z) {
        const float here = values[At(x, y, z)];
        if (y && z)
            AddSquare(here, values[At(x + 1, y, z)],
                      {At(x, y - 1, z - 1), At(x, y, z - 1), At(x, y, z), At(x, y - 1, z)});
        if (x && z)
            AddSquare(here, values[At(x, y + 1, z)],
                      {At(x - 1, y, z - 1), At(x - 1, y, z), At(x, y, z), At(x, y, z - 1)});
        if (x && y)
            AddSquare(here, values[At(x, y, z + 1)],
                      {At(x - 1, y - 1, z), At(x, y - 1, z), At(x, y, z), At(x - 1, y, z)});
    }

    void AddSquare(float a, float b, std::array<size_t, 4> cells) {
        if ((a < 0) == (b < 0)) return;
        uint32_t q[4];
        for (int i = 0; i < 4; i++)
            if ((q[i] = corners[cells[i]]) == none) return;
        // Reverses the square according to which end is inside, so that neighbouring squares wind
        // the same way. TurnEdges relies on that; which side is out is settled at the end of
        // MeshOf.
        if (a < 0) std::swap(q[1], q[3]);
        const auto length = [&](int i, int k) {
            return glm::length(result.corners[q[i]] - result.corners[q[k]]);
        };
        const int first = length(0, 2) < length(1, 3) ? 0 : 1; // the shorter diagonal
        for (const int i : {0, 1, 2, 2, 3, 0}) result.indices.push_back(q[(i + first) % 4]);
    }

    Vec3 low;
    float cell;
    int count[3];
    std::vector<float> values;
    std::vector<uint32_t> corners;
    std::vector<std::array<int, 3>> blocks;
};

// ---- the sum of squared distances to planes
struct Quadric {
    // The upper half of the symmetric 4 x 4 matrix of products of a plane's a, b, c and d. Adding
    // two of them adds their planes, so merging corners needs no list of planes. The plane y = 1
    // with weight 2 gives 2 * 0.5 * 0.5 = 0.5 at y = 1.5.
    std::array<double, 10> sums{};

    void Add(const Quadric& other) {
        for (size_t i = 0; i < sums.size(); i++) sums[i] += other.sums[i];
    }
    void AddPlane(Vec3 normal, Vec3 point, double weight) {
        const double a = normal.x, b = normal.y, c = normal.z, d = -glm::dot(normal, point);
        const double products[10] = {a * a, a * b, a * c, a * d, b * b, b * c, b * d, c * c, c * d, d * d};
        for (size_t i = 0; i < sums.size(); i++) sums[i] += products[i] * weight;
    }
    double At(Vec3 p) const {
        const double x = p.x, y = p.y, z = p.z;
        return sums[0] * x * x + 2 * sums[1] * x * y + 2 * sums[2] * x * z + 2 * sums[3] * x +
               sums[4] * y * y + 2 * sums[5] * y * z + 2 * sums[6] * y + sums[7] * z * z + 2 * sums[8] * z +
               sums[9];
    }
};

class Simplifier {
public:
    // The order matters: creases are snapped along the normals, the planes are taken from the
    // snapped corners, and EvenOut needs the normals and crease marks that Pack writes. The sizes
    // come from this->mesh because the parameter has been moved from by then. Shape and fineness
    // are kept as references and must outlive the object.
    Simplifier(Triangles mesh, const Distance& shape, const Fineness& fine)
        : mesh(std::move(mesh)), shape(shape), fine(fine), corners(this->mesh.corners.size()),
          isGone(this->mesh.indices.size() / 3, false) {
        Parallel(
            corners.size(),
            [&](size_t i) {
                corners[i].normal = Normal(shape, At(i), 0.002f);
                corners[i].isHidden = fine.hidden && fine.hidden(At(i)) < 0;
            },
            4096);
        if (fine.crease) SnapToCreases();
        for (uint32_t t = 0; t < isGone.size(); t++) AddTriangle(t);
        Collapse();
        Pack();
        if (fine.isEven) EvenOut();
    }

    Triangles Result() && { return std::move(mesh); }

private:
    struct Corner {
        Vec3 normal{0};
        Quadric error;
        float area = 0;
        // Signed, from the crease function. The large default keeps Crosses false when there is no
        // crease.
        float side = 1e9f; // of the crease
        bool isOnCrease = false, isHidden = false;
        int changed = 0; // in that round
        // May still list triangles that have gone, since Join cleans only the list of the corner
        // it keeps. Check isGone when reading it.
        std::vector<uint32_t> triangles;
    };
    struct Merge {
        double cost = 1e9;
        Vec3 to{0}, normal{0};
        uint32_t like = 0; // its place of the crease is that of this one
    };

    Vec3& At(size_t corner) { return mesh.corners[corner]; }
    uint32_t* Of(uint32_t triangle) { return &mesh.indices[size_t(triangle) * 3]; }
    static bool Has(const uint32_t* triangle, uint32_t corner) {
        return triangle[0] == corner || triangle[1] == corner || triangle[2] == corner;
    }

    // Corners close to a crease move onto it, and stay there.
    void SnapToCreases() {
        for (size_t i = 0; i < corners.size(); i++) {
            Corner& corner = corners[i];
            corner.side = fine.crease(At(i));
            if (std::fabs(corner.side) > fine.cell * 0.62f) continue;
            Vec3 p = At(i);
            for (int round = 0; round < 3; round++) {
                Vec3 way = Gradient(fine.crease, p, 0.0015f);
                // Only the part along the surface is left, so the corner slides towards the crease
                // without leaving the shape. If little is left, the crease gives no usable
                // direction there and the loop stops.
                way -= corner.normal * glm::dot(way, corner.normal);
                const float length = glm::dot(way, way);
                if (length < 0.05f) break;
                p = Settled(shape, p - way * (fine.crease(p) / length), 0.003f, 1);
            }
            // Corners that went too far or missed the crease keep their old place, and aren't
            // marked.
            if (glm::length(p - At(i)) > fine.cell * 1.3f || std::fabs(fine.crease(p)) > 0.001f) continue;
            At(i) = p;
            corner.normal = Normal(shape, p);
            corner.side = 0;
            corner.isOnCrease = true;
        }
    }

    void AddTriangle(uint32_t t) {
        const uint32_t* c = Of(t);
        const Vec3 across = glm::cross(At(c[1]) - At(c[0]), At(c[2]) - At(c[0]));
        // Twice the triangle's area. The plane's weight and the corner's area carry the same
        // factor, so it cancels out in Cost.
        const float area = glm::length(across);
        for (int i = 0; i < 3; i++) {
            corners[c[i]].error.AddPlane(Normalized(across), At(c[0]), area);
            corners[c[i]].area += area;
            corners[c[i]].triangles.push_back(t);
        }
    }

    double Cost(uint32_t a, uint32_t b, Vec3 to) {
        const double weight = std::max(corners[a].area + corners[b].area, 1e-12f);
        // The mean squared distance to the planes gathered so far, weighted by area. Rounding can
        // take it slightly below zero, hence the maximum.
        const double error = std::max((corners[a].error.At(to) + corners[b].error.At(to)) / weight, 0.0);
        const Vec3 edge = At(a) - At(b);
        const float length = glm::dot(edge, edge), turn = 1 - glm::dot(corners[a].normal, corners[b].normal);
        const bool isHidden = corners[a].isHidden && corners[b].isHidden;
        // Compared as squares, so hidden edges may be three times as long.
        if (length > fine.longest * fine.longest * (isHidden ? 9.0f : 1.0f)) return 1e9;
        const double smoothness = fine.isEven ? 0.05 : 0.015;
        // The last term decides between flat places, where the others are zero: shorter edges go
        // first.
        return isHidden ? error * 0.08 + smoothness * 0.05 * length * turn
                        : error + smoothness * length * turn + 1e-9 * length;
    }

    // Where both corners of an edge would go.
    Merge Best(uint32_t a, uint32_t b) {
        const Corner &A = corners[a], &B = corners[b];
        const bool isCrease = A.isOnCrease || B.isOnCrease;
        const bool isBent = isCrease || glm::dot(A.normal, B.normal) < 0.995f;
        const Vec3 middle = (At(a) + At(b)) * 0.5f;
        // On a crease or a bend the middle would cut the corner off, so it starts with a cost that
        // any usable end beats. Elsewhere an end must be clearly cheaper: against a middle of 1.0
        // it needs less than 0.9.
        Merge best{isBent ? 1e8 : Cost(a, b, middle), middle, Normalized(A.normal + B.normal), a};
        for (const uint32_t end : {a, b}) {
            // An edge with one end on the crease may only shrink to that end, or the crease would
            // lose its line.
            if (isCrease && !corners[end].isOnCrease) continue;
            const double cost = Cost(a, b, At(end));
            if (cost < best.cost * 0.9) best = {cost, At(end), corners[end].normal, end};
        }
        return best;
    }

    // No triangle may turn over or become a needle, and no long edge may join normals that differ.
    bool KeepsShape(uint32_t a, uint32_t b, const Merge& merge) {
        for (const uint32_t moved : {a, b}) {
            for (const uint32_t t : corners[moved].triangles) {
                const uint32_t* c = Of(t);
                // Triangles with both corners vanish in the merge, so their shape doesn't matter.
                if (isGone[t] || (Has(c, a) && Has(c, b))) continue;
                Vec3 before[3], after[3];
                for (int i = 0; i < 3; i++) {
                    before[i] = At(c[i]);
                    after[i] = c[i] == moved ? merge.to : before[i];
                }
                const Vec3 was = glm::cross(before[1] - before[0], before[2] - before[0]);
                const Vec3 is = glm::cross(after[1] - after[0], after[2] - after[0]);
                const Vec3 edges[3] = {after[1] - after[0], after[2] - after[1], after[0] - after[2]};
                float longest = 0;
                for (const Vec3& edge : edges) longest = std::max(longest, glm::dot(edge, edge));
                const float area = glm::length(is);
                // The first test refuses turns of more than about 41 degrees. As area is the
                // longest edge times the height on it, the second refuses heights below 0.08 of
                // that edge.
                if (glm::dot(was, is) < 0.75f * glm::length(was) * area || area < 0.08f * longest)
                    return false;
                for (int i = 0; i < 3; i++) {
                    if (c[i] == moved) continue;
                    const Vec3 edge = merge.to - before[i];
                    const bool isHidden = corners[a].isHidden && corners[c[i]].isHidden;
                    // Squared length times the difference of the normals: flat places allow long
                    // edges, strongly bent ones only short edges.
                    if (glm::dot(edge, edge) * (1 - glm::dot(merge.normal, corners[c[i]].normal)) >
                        fine.bend * (isHidden ? 40.0f : 1.0f))
                        return false;
                }
            }
        }
        return true;
    }

    // The triangles around both have to stay one closed ring.
    bool KeepsRing(uint32_t a, uint32_t b) {
        std::vector<uint32_t> around[2];
        for (const int i : {0, 1})
            for (const uint32_t t : corners[i ? b : a].triangles)
                if (!isGone[t])
                    for (int k = 0; k < 3; k++)
                        if (const uint32_t c = Of(t)[k]; c != a && c != b) around[i].push_back(c);
        size_t common = 0;
        for (std::vector<uint32_t>& ring : around) {
            std::ranges::sort(ring);
            ring.erase(std::unique(ring.begin(), ring.end()), ring.end());
        }
        for (const uint32_t c : around[0]) common += std::ranges::binary_search(around[1], c);
        // Inside a closed surface the ends of an edge share just the two corners opposite to it.
        // With a third one, the merge would fold the surface onto itself; with one, the edge lies
        // on an open border and stays.
        return common == 2;
    }

    bool Crosses(const Corner& a, const Corner& b) const {
        return !a.isOnCrease && !b.isOnCrease && a.side * b.side < 0 && std::fabs(a.side) < 0.2f &&
               std::fabs(b.side) < 0.2f;
    }

    // The cheapest go first: the limit grows from round to round.
    void Collapse() {
        constexpr int growing = 22;
        int done = 0;
        for (int round = 1; round < 36 && (round < growing + 3 || done > 20); round++) {
            // Grows with the cube of the round: round 11 of 22 allows 0.125 of the squared error,
            // and from round 22 on it is allowed in full. Further rounds follow only while the
            // last one merged more than 20 edges.
            const double limit =
                double(fine.error) * fine.error * std::pow(std::min(1.0, double(round) / growing), 3.0);
            done = 0;
            for (uint32_t t = 0; t < isGone.size(); t++) {
                for (int i = 0; i < 3 && !isGone[t]; i++) {
                    const uint32_t a = Of(t)[i], b = Of(t)[(i + 1) % 3];
                    // What was touched in this round waits for the next, which spreads the merges
                    // over the surface.
                    if (corners[a].changed == round || corners[b].changed == round ||
                        Crosses(corners[a], corners[b]))
                        continue;
                    const Merge merge = Best(a, b);
                    if (merge.cost > limit || !KeepsShape(a, b, merge) || !KeepsRing(a, b)) continue;
                    Join(a, b, merge, round);
                    done++;
                }
            }
        }
    }

    void Join(uint32_t a, uint32_t b, const Merge& merge, int round) {
        Corner &A = corners[a], &B = corners[b];
        At(a) = merge.to;
        // Read before anything else could change it: the place came from one end, and the crease
        // side has to come from the same one.
        A.side = corners[merge.like].side;
        A.normal = merge.normal;
        // The planes of both stay in the sum, so later costs still measure against the mesh before
        // any merge.
        A.error.Add(B.error);
        A.area += B.area;
        A.isOnCrease |= B.isOnCrease;
        for (const uint32_t t : B.triangles) {
            if (isGone[t]) continue;
            if (Has(Of(t), a)) {
                isGone[t] = true;
                continue;
            }
            std::replace(Of(t), Of(t) + 3, b, a);
            A.triangles.push_back(t);
        }
        std::erase_if(A.triangles, [&](uint32_t t) { return isGone[t]; });
        // The neighbours are marked too, because their triangles have changed.
        for (const uint32_t t : A.triangles)
            for (int i = 0; i < 3; i++) corners[Of(t)[i]].changed = round;
    }

    // Leaves out what has gone.
    void Pack() {
        Triangles packed;
        std::vector<uint32_t> number(corners.size(), none);
        for (uint32_t t = 0; t < isGone.size(); t++) {
            for (int i = 0; i < 3 && !isGone[t]; i++) {
                const uint32_t corner = Of(t)[i];
                if (number[corner] == none) {
                    number[corner] = uint32_t(packed.corners.size());
                    // Merged corners were placed by planes and may lie slightly off the shape, so
                    // they are pulled back before their normals are taken.
                    packed.corners.push_back(Settled(shape, At(corner), 0.004f));
                    packed.normals.push_back(Normal(shape, packed.corners.back()));
                    isOnCrease.push_back(corners[corner].isOnCrease);
                }
                packed.indices.push_back(number[corner]);
            }
        }
        // From here on indices count the packed corners. The corners and isGone lists still use
        // the old numbers, so later steps may use only the mesh and isOnCrease.
        mesh = std::move(packed);
    }

    void EvenOut() {
        for (int round = 0; round < 5; round++) {
            TurnEdges();
            Slide();
        }
    }

    // Two triangles whose angles opposite their common edge are blunt get the other diagonal.
    void TurnEdges() {
        struct Sides {
            uint32_t p, q = none;
            bool isFork = false; // of more than two triangles
        };
        std::unordered_map<uint64_t, Sides> edges;
        const auto edge = [](uint32_t a, uint32_t b) {
            // The smaller number goes first, so both directions of an edge give the same key.
            return uint64_t(std::min(a, b)) << 32 | std::max(a, b);
        };
        const auto count = uint32_t(mesh.indices.size() / 3);
        edges.reserve(size_t(count) * 2);
        for (uint32_t t = 0; t < count; t++)
            for (int i = 0; i < 3; i++) {
                const auto [at, isNew] = edges.try_emplace(edge(Of(t)[i], Of(t)[(i + 1) % 3]), Sides{t});
                if (isNew) continue;
                // Has to be read before q is overwritten: q is already set when a third triangle
                // arrives.
                at->second.isFork = at->second.q != none;
                at->second.q = t;
            }
        const auto angle = [&](uint32_t at, uint32_t a, uint32_t b) {
            // Rounding can push the product just past 1, where acos gives no number.
            return std::acos(
                engine::Clamp(glm::dot(Normalized(At(a) - At(at)), Normalized(At(b) - At(at))), -1, 1));
        };
        const auto across = [&](uint32_t a, uint32_t b, uint32_t c) {
            return Normalized(glm::cross(At(b) - At(a), At(c) - At(a)));
        };
        std::vector<bool> isTurned(count, false);
        for (const auto& [key, sides] : edges) {
            const auto [p, q, isFork] = sides;
            // The map describes the triangles as they were before this pass. A turned one no
            // longer has the edges listed for it, so each turns at most once.
            if (q == none || isFork || isTurned[p] || isTurned[q]) continue;
            const auto a = uint32_t(key >> 32), b = uint32_t(key);
            if (isOnCrease[a] && isOnCrease[b]) continue;
            uint32_t *P = Of(p), *Q = Of(q);
            int i = 0, k = 0;
            while (P[i] == a || P[i] == b) i++;
            while (Q[k] == a || Q[k] == b) k++;
            const uint32_t c = P[i], d = Q[k], u = P[(i + 1) % 3], v = P[(i + 2) % 3];
            // An edge between c and d that exists already would be doubled. The limit is slightly
            // above pi: in a flat square the other two angles then add up to less than 3.13, so
            // the edge doesn't turn back in the next round.
            if (edges.contains(edge(c, d)) || angle(c, a, b) + angle(d, a, b) < 3.16f) continue;
            const Vec3 facing = across(c, u, v);
            if (glm::dot(facing, across(d, v, u)) < 0.97f || glm::dot(facing, across(c, u, d)) < 0.95f ||
                glm::dot(facing, across(c, d, v)) < 0.95f ||
                glm::dot(mesh.normals[c], mesh.normals[d]) < 0.97f)
                continue;
            // Both new triangles, c u d and c d v, keep the winding of the old ones.
            P[0] = Q[0] = c;
            P[1] = u;
            P[2] = Q[1] = d;
            Q[2] = v;
            isTurned[p] = isTurned[q] = true;
        }
    }

    // Corners of smooth places go half the way to the middle of their neighbours.
    void Slide() {
        std::vector<Vec3> sum(mesh.corners.size(), Vec3(0));
        std::vector<float> count(sum.size(), 0);
        std::vector<bool> stays = isOnCrease;
        for (uint32_t t = 0; t < mesh.indices.size() / 3; t++)
            for (int i = 0; i < 3; i++) {
                const uint32_t a = Of(t)[i], b = Of(t)[(i + 1) % 3];
                sum[a] += At(b), sum[b] += At(a);
                count[a]++, count[b]++;
                // Normals more than about 13 degrees apart mark a bend, and sliding would wash it
                // out.
                if (glm::dot(mesh.normals[a], mesh.normals[b]) < 0.975f) stays[a] = stays[b] = true;
            }
        // The sums are complete and each call writes only its own corner, so the result doesn't
        // depend on the order of the calls.
        Parallel(
            sum.size(),
            [&](size_t i) {
                if (stays[i] || count[i] == 0) return;
                Vec3 way = (sum[i] / count[i] - At(i)) * 0.5f;
                // Without the part along the normal, corners spread over the surface and don't
                // sink into it.
                way -= mesh.normals[i] * glm::dot(way, mesh.normals[i]);
                At(i) = Settled(shape, At(i) + way, 0.004f, 2);
                mesh.normals[i] = Normal(shape, At(i));
            },
            2048);
    }

    // Must stay declared before corners and isGone, whose initial sizes are read from it.
    Triangles mesh;
    const Distance& shape;
    const Fineness& fine;
    std::vector<Corner> corners;
    std::vector<bool> isGone, isOnCrease;
};

} // namespace

Triangles MeshOf(const Distance& shape, const Box& box, const Fineness& fineness) {
    Triangles mesh = std::move(Nets(shape, box, fineness.cell).result);
    Parallel(
        mesh.corners.size(),
        [&](size_t i) { mesh.corners[i] = Settled(shape, mesh.corners[i], fineness.cell); }, 4096);
    mesh = Simplifier(std::move(mesh), shape, fineness).Result();
    // Whatever way round the steps above left them.
    for (size_t i = 0; i < mesh.indices.size(); i += 3) {
        uint32_t* c = &mesh.indices[i];
        // The normals follow the slope of the function and so point out of the shape, which makes
        // them the measure for the winding.
        const Vec3 out = mesh.normals[c[0]] + mesh.normals[c[1]] + mesh.normals[c[2]];
        const Vec3 across =
            glm::cross(mesh.corners[c[1]] - mesh.corners[c[0]], mesh.corners[c[2]] - mesh.corners[c[0]]);
        if (glm::dot(across, out) < 0) std::swap(c[1], c[2]);
    }
    return mesh;
}

} // namespace cars
