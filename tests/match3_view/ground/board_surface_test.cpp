/*
 * Tests the meshes that draw the ground of a board: the fill of its cells, the border around them,
 * and areas put together from quarter tiles. Cells are written as text, shown by a renderer, and
 * its mesh is read back as rectangles with their texture coordinates. Those are then counted,
 * measured or looked up by place. The last test is about the pool that lends out border renderers.
 */
#include "match3/view/ground/board_areas.h"
#include "match3/view/ground/surface_recipe.h"
#include "match3_view/views_test.h"

namespace ZVMatch3 {
namespace {

using engine::Rect;

// Cells as text, the top row first: # for one that is there.
BoardArea Cells(const std::vector<std::string>& rows) {
    BoardArea area;
    const int height = int(rows.size());
    // Rows are written from the top while y counts from the bottom: of three rows, y = 0 reads
    // rows[2]. At least one row is needed, and the rows must be equally long.
    area.Set({int(rows[0].size()), height}, [&](IntVector2 p) { return rows[height - 1 - p.y][p.x] == '#'; });
    return area;
}

// One rectangle of a mesh: its place, and the part of the texture on it.
struct Quad {
    Rect where, uv;
};
std::vector<Quad> Quads(const engine::MeshRenderer& renderer) {
    std::vector<Quad> quads;
    const engine::Mesh& mesh = *renderer.mesh;
    // A rectangle has four vertices of its own and two triangles: 8 vertices go with 12 indices.
    EXPECT_EQ(mesh.triangles[0].size(), mesh.vertices.size() / 4 * 6);
    for (size_t i = 0; i < mesh.vertices.size(); i += 4) {
        // The first and third vertex of each four are opposite corners, the lower left and the
        // upper right, so their difference is the size.
        const engine::Vec2 low(mesh.vertices[i]), high(mesh.vertices[i + 2]), uv = mesh.uv[i];
        const engine::Vec2 size = high - low, uvSize = mesh.uv[i + 2] - uv;
        quads.push_back({{low.x, low.y, size.x, size.y}, {uv.x, uv.y, uvSize.x, uvSize.y}});
    }
    return quads;
}

// Their area, if no two of them overlap; else -1.
float CoveredArea(const std::vector<Quad>& quads) {
    // No real area is negative, so an overlap fails whatever area a test expects. The slack lets
    // neighbours share an edge despite rounding.
    float area = 0;
    constexpr float Slack = 1e-4f;
    for (size_t i = 0; i < quads.size(); i++) {
        const Rect& a = quads[i].where;
        EXPECT_GT(std::min(a.width, a.height), 0);
        area += a.width * a.height;
        for (size_t k = 0; k < i; k++) {
            const Rect& b = quads[k].where;
            if (std::min(a.Max().x, b.Max().x) - std::max(a.x, b.x) > Slack &&
                std::min(a.Max().y, b.Max().y) - std::max(a.y, b.y) > Slack)
                return -1;
        }
    }
    return area;
}

struct TilesTest : ViewsTest {
    engine::Ref<TilesBorderRenderer> tiles = New().Add<TilesBorderRenderer>();
};

TEST_F(TilesTest, DrawsNoMoreThanCellsAndBordersNeed) {
    const std::vector<std::string> full(8, "########");
    std::vector<std::string> withHole = full;
    // The hole is away from the edge, so that it gets a whole border of its own.
    withHole[3][4] = '.';
    struct {
        std::vector<std::string> cells;
        size_t fill, border;
    } cases[] = {{{"#"}, 1, 8}, {{"##"}, 2, 10}, {full, 64, 36}, {withHole, 63, 44}, {{"..", ".."}, 0, 0}};
    // A border has a piece for each open side of a cell and one for each corner. A single cell
    // takes 4 + 4 = 8, two cells 6 + 4 = 10, and the full board 32 + 4 = 36. The hole adds 4 sides
    // and 4 corners, which makes 44. The empty area comes last, when there is an older mesh to
    // clear.
    for (const auto& [cells, fill, border] : cases) {
        tiles->ShowSlots(Cells(cells));
        EXPECT_EQ(Quads(*tiles).size(), fill) << cells[0];
        tiles->ShowBorder(Cells(cells));
        EXPECT_EQ(Quads(*tiles).size(), border) << cells[0];
    }
}

// The border has one thickness everywhere and no gaps: so its pieces cover as much as a closed band does.
TEST_F(TilesTest, BorderPiecesMeet) {
    tiles->borderSize = 0.25f;
    struct {
        std::vector<std::string> cells;
        bool isApart; // cells that meet at a corner only are not joined
        float offset;
        int sides, outwards, inwards; // turns
    } cases[] = {{{"#"}, false, 0.125f, 4, 4, 0},
                 {{"###", "#.#", "###"}, false, 0.125f, 16, 4, 4},
                 {{"#.", "##"}, false, 0.125f, 8, 5, 1},
                 {{"#.", "##"}, true, 0.1875f, 8, 5, 1}};
    // Sides are counted in cell edges: the ring has 12 outside and 4 around its hole, and the
    // three cells in a corner have 8.
    for (const auto& each : cases) {
        tiles->borderOffset = each.offset;
        tiles->dontConnectDiagonalSlots = each.isApart;
        tiles->ShowBorder(Cells(each.cells));
        // Along the edge of the cells; each turn has a square, and what it takes from the sides beside it.
        const float size = 0.25f, outward = size * size - 2 * size * each.offset,
                    inward = size * size - 2 * size * (size - each.offset);
        // At an offset of 0.125 the border lies midway over the edge, and the turns cancel out: a
        // single cell gives 4 * 0.25 = 1. At 0.1875 an outward turn takes away 0.03125 and an
        // inward one adds as much: 8 * 0.25 - 5 * 0.03125 + 0.03125 = 1.875.
        EXPECT_NEAR(CoveredArea(Quads(*tiles)),
                    float(each.sides) * size + float(each.outwards) * outward + float(each.inwards) * inward,
                    1e-4f)
            << each.cells[0] << " " << each.isApart;
    }
}

TEST_F(TilesTest, FillLeavesRoomForABorderWithinTheCells) {
    tiles->dontConnectDiagonalSlots = true;
    tiles->slotSize = 2;
    tiles->borderOffset = 0.5f;
    struct {
        std::vector<std::string> cells;
        float area;
    } cases[] = {{{"#"}, 1}, {{"##"}, 3}, {{"##", "##"}, 9}, {{"#.", "##"}, 5}};
    // The fill draws back by 0.5 from open edges only. One cell of size 2 keeps 1 * 1, two cells 3
    // * 1, and four cells 3 * 3. The three cells in a corner are two strips of 3 that share a
    // square of 1, which makes 5.
    for (const auto& [cells, area] : cases) {
        tiles->ShowSlots(Cells(cells));
        EXPECT_NEAR(CoveredArea(Quads(*tiles)), area, 1e-4f) << cells[0];
        // The texture spans a cell of size 2, so a quad that was cut shows less of it rather than
        // a squeezed picture.
        for (const Quad& quad : Quads(*tiles)) EXPECT_NEAR(quad.uv.width, quad.where.width / 2, 1e-5f);
    }
    tiles->borderOffset = 0;
    tiles->ShowSlots(Cells({"#"}));
    EXPECT_EQ(Quads(*tiles)[0].uv, (Rect{0, 0, 1, 1}));
}

TEST_F(TilesTest, AreasTakeThePieceForWhatIsAroundAQuarter) {
    auto area = New().Add<BorderTilemapRenderer>();
    auto pieceAt = [&](const std::vector<std::string>& cells, engine::Vec2 point) {
        // The tiles are told apart by their place in a sheet of 4 by 5. The result is the column
        // and row at which the quad's texture starts, or (-1, -1) if nothing is drawn at the
        // point.
        area->ShowBorder(Cells(cells));
        for (const Quad& quad : Quads(*area))
            if (quad.where.Contains(point)) return IntVector2{int(quad.uv.x * 4), int(quad.uv.y * 5)};
        return IntVector2{-1, -1};
    };
    // The upper right quarter of the cell in the middle.
    const engine::Vec2 point(0.25f, 0.25f);
    EXPECT_EQ(pieceAt({"...", ".#.", "..."}, point), (IntVector2{3, 3}));
    // A cell that touches only at the corner changes nothing: the piece is the same as for a cell
    // on its own.
    EXPECT_EQ(pieceAt({"..#", ".#.", "..."}, point), (IntVector2{3, 3}));
    EXPECT_EQ(pieceAt({"...", ".##", "..."}, point), (IntVector2{1, 3}));
    EXPECT_EQ(pieceAt({".#.", ".#.", "..."}, point), (IntVector2{3, 1}));
    EXPECT_EQ(pieceAt({".#.", ".##", "..."}, point), (IntVector2{3, 4}));
    // With neighbours above, beside and at the corner, the quarter lies inside the area and has no
    // edge.
    EXPECT_EQ(pieceAt({".##", ".##", "..."}, point), (IntVector2{1, 1}));
    // The middle is a hole here, and holes get no quarter, even with cells all around.
    EXPECT_EQ(pieceAt({"###", "#.#", "###"}, point), (IntVector2{-1, -1}));
}

TEST_F(TilesTest, APieceOfABorderMayReachOverItsCell) {
    const Rect left{0, 0, 0.5f, 1}, right{0.5f, 0, 0.5f, 1};
    const BorderTilemap tilemap{
        .tiles = {{.position = TilePosition::TopRight,
                   .drawableRects = {{{0, 0.5f, 0.5f, 0.25f}, left}, {{0.5f, 0, 0.25f, 0.5f}, right}}}}};
    auto area = New().Add<BorderTilemapRenderer>();
    area->tilemap = &tilemap;
    area->slotSize = 2;
    area->ShowBorder(Cells({"#"}));
    // Only the upper right quarter has a tile, so the other three draw nothing. Rectangles are
    // given in cells and grow with slotSize: y = 0.5 becomes 1, which is the top edge of a cell
    // that reaches from -1 to 1. The first quad thus lies wholly above the cell.
    const std::vector<Quad> quads = Quads(*area);
    ASSERT_EQ(quads.size(), 2u);
    EXPECT_EQ(quads[0].where, (Rect{0, 1, 1, 0.5f}));
    EXPECT_EQ(quads[0].uv, left);
    EXPECT_EQ(quads[1].where, (Rect{1, 0, 0.5f, 1}));
    EXPECT_EQ(quads[1].uv, right);
}

TEST_F(TilesTest, AreasAreDrawnQuarterByQuarter) {
    auto area = New().Add<BorderTilemapRenderer>();
    area->ShowBorder(Cells({"##"}));
    const std::vector<Quad> quads = Quads(*area);
    // Two cells with four quarters each. The same quarter of both cells comes first, one unit
    // apart, and then the next quarter begins again at the first cell.
    ASSERT_EQ(quads.size(), 8u);
    EXPECT_EQ(quads[0].where.x + 1, quads[1].where.x);
    EXPECT_EQ(quads[0].where.y, quads[1].where.y);
    EXPECT_EQ(quads[0].where.x, quads[2].where.x) << "the upper left quarters come second";
}

TEST_F(TilesTest, HintBordersAreLentAgainAndAgain) {
    auto pool = New().Add<SlotsRendererPool>();
    pool->parent = pool->object;
    pool->prefab = {"hint",
                    [](engine::Builder& build) { return build.Child("hint").Add<TilesBorderRenderer>(); }};
    auto first = pool->Next(), second = pool->Next();
    EXPECT_NE(first, second);
    pool->ReturnRenderer(first);
    // Returning it a second time must change nothing. Were it listed twice, the two calls below
    // would both get it, and two hints would share one renderer.
    pool->ReturnRenderer(first);
    EXPECT_EQ(pool->Next(), first);
    EXPECT_NE(pool->Next(), first);
}

} // namespace
} // namespace ZVMatch3
