/*
 * Turns occupied cells into quads of one mesh. BuildMesh() clears the mesh and hands over the
 * occupied cells, with what is known of their neighbours, to a callback that adds the quads of the
 * fill or of the border. Both use the same mesh, so a renderer shows whichever was asked for last.
 * Sizes and offsets are read during that call and must be set before it. The pool at the end keeps
 * returned renderers for reuse.
 */
#include "match3/view/ground/tiles_border_renderer.h"

#include "engine/lists.h"
#include "match3/board/cells/tiles_slots_provider.h"

namespace ZVMatch3 {

using engine::Rect;
using engine::Vec2;

void AddQuad(engine::Mesh& mesh, const Rect& where, const Rect& uv) {
    // Indices count through the whole mesh, so the quad's own 0 to 3 are moved past the vertices
    // already there: a second quad uses 4 to 7.
    const auto first = uint32_t(mesh.vertices.size());
    const auto corner = [&](Vec2 share) {
        mesh.vertices.emplace_back(where.Min() + where.Size() * share, 0);
        mesh.uv.push_back(uv.Min() + uv.Size() * share);
    };
    corner({0, 0});
    corner({1, 0});
    corner({1, 1});
    corner({0, 1});
    // Both triangles run clockwise with y pointing up; they must keep the same direction to face
    // the same way.
    for (uint32_t i : {0, 2, 1, 2, 0, 3}) mesh.triangles[0].push_back(first + i);
}

// ---- a cell

// Where it is, and which of the cells around it are there too.
struct TilesBorderRenderer::Cell {
    Vec2 min;
    bool left, right, down, up;
    bool upLeft, upRight, downLeft, downRight;

    bool IsCut() const { // the border turns inwards at one of its corners
        return (up && left && !upLeft) || (up && right && !upRight) || (down && left && !downLeft) ||
               (down && right && !downRight);
    }
};

template <class AddCell>
void TilesBorderRenderer::BuildMesh(const TilesSlotsProvider& cells, const AddCell& addCell) {
    mesh->Clear();
    const Vec2 start = cells.StartPosition(slotSize);
    for (const TilesSlotsProvider::Slot& slot : cells.GetAllSlots()) {
        if (slot.IsEmpty()) continue;
        const IntVector2 p = slot.position;
        // Cells at the rim ask for positions beyond the board too, such as x = -1, so GetSlot()
        // has to answer for those.
        const auto has = [&](int x, int y) { return cells.GetSlot(p + IntVector2{x, y}).isOccupied; };
        addCell(Cell{.min = start + Vec2(p.x, p.y) * slotSize,
                     .left = has(-1, 0),
                     .right = has(1, 0),
                     .down = has(0, -1),
                     .up = has(0, 1),
                     .upLeft = has(-1, 1),
                     .upRight = has(1, 1),
                     .downLeft = has(-1, -1),
                     .downRight = has(1, -1)});
    }
}

// ---- the fill

void TilesBorderRenderer::ShowSlots(const TilesSlotsProvider& cells) {
    BuildMesh(cells, [&](const Cell& cell) {
        if (!dontConnectDiagonalSlots)
            AddQuad(*mesh, {cell.min.x, cell.min.y, slotSize, slotSize}, {0, 0, 1, 1});
        else if (cell.IsCut())
            AddCutSlot(cell);
        else
            AddSlot(cell);
    });
}

void TilesBorderRenderer::AddPart(const Cell& cell, const Rect& part) {
    const Vec2 from = cell.min + part.Min() * slotSize, size = part.Size() * slotSize;
    AddQuad(*mesh, {from.x, from.y, size.x, size.y}, part);
}

// Pulls the fill in on sides without a neighbour. With slotSize 1, borderOffset 0.1875 and a
// neighbour on the right alone, the part starts at 0.1875 and is 0.8125 wide and 0.625 high.
void TilesBorderRenderer::AddSlot(const Cell& cell) {
    const float edge = borderOffset / slotSize; // as a share of the cell, and so of the texture
    const float x = cell.left ? 0 : edge, y = cell.down ? 0 : edge;
    const Rect part{x, y, (cell.right ? 1 : 1 - edge) - x, (cell.up ? 1 : 1 - edge) - y};
    AddPart(cell, part);
}

// Builds the cell from up to nine pieces, because one rectangle cannot leave out a corner. With an
// edge of 0.1875 the centre is 0.625 wide. If up and left are there but upLeft is not, both strips
// are added and the square between them stays open. The edge must stay below 0.5, or the middle
// has no size left.
void TilesBorderRenderer::AddCutSlot(const Cell& cell) {
    const float edge = borderOffset / slotSize, far = 1 - edge, middle = 1 - 2 * edge;
    const auto add = [&](bool isThere, const Rect& part) {
        if (isThere) AddPart(cell, part);
    };
    add(cell.left, {0, edge, edge, middle});
    add(cell.right, {far, edge, edge, middle});
    add(cell.up, {edge, far, middle, edge});
    add(cell.down, {edge, 0, middle, edge});
    add(cell.up && cell.left && cell.upLeft, {0, far, edge, edge});
    add(cell.down && cell.left && cell.downLeft, {0, 0, edge, edge});
    add(cell.up && cell.right && cell.upRight, {far, far, edge, edge});
    add(cell.down && cell.right && cell.downRight, {far, 0, edge, edge});
    AddPart(cell, {edge, edge, middle, middle});
}

// ---- the border

void TilesBorderRenderer::ShowBorder(const TilesSlotsProvider& cells) {
    BuildMesh(cells, [&](const Cell& cell) {
        AddSides(cell);
        AddCorners(cell);
    });
}

void TilesBorderRenderer::AddSides(const Cell& cell) {
    const float s = slotSize, b = borderSize, o = borderOffset, x = cell.min.x, y = cell.min.y;
    // How far from the cell's corner a side begins, by the neighbour beside that corner and the one across
    // it: there the border goes on, turns inwards, or ends in a corner.
    const auto inset = [&](bool beside, bool across) {
        // With borderSize 0.25 and borderOffset 0.1875, a side begins after 0.0625 at an inward
        // corner, at 0 where it goes straight on, and after 0.1875 at an outward corner. The
        // squares of AddCorners() cover just these lengths, so a change here needs one there.
        const bool turnsInwards = across && (beside || !dontConnectDiagonalSlots);
        return turnsInwards ? b - o : beside ? 0 : o;
    };
    const auto vertical = [&](float left, bool downAcross, bool upAcross, const Rect& uv) {
        const float low = inset(cell.down, downAcross), high = inset(cell.up, upAcross);
        AddQuad(*mesh, {left, y + low, b, s - low - high}, uv);
    };
    const auto horizontal = [&](float bottom, bool leftAcross, bool rightAcross, const Rect& uv) {
        const float low = inset(cell.left, leftAcross), high = inset(cell.right, rightAcross);
        AddQuad(*mesh, {x + low, bottom, s - low - high, b}, uv);
    };
    if (!cell.left) vertical(x - b + o, cell.downLeft, cell.upLeft, {0, 0.25f, 0.25f, 0.5f});
    if (!cell.right) vertical(x + s - o, cell.downRight, cell.upRight, {0.75f, 0.25f, 0.25f, 0.5f});
    if (!cell.down) horizontal(y - b + o, cell.downLeft, cell.downRight, {0.25f, 0, 0.5f, 0.25f});
    if (!cell.up) horizontal(y + s - o, cell.upLeft, cell.upRight, {0.25f, 0.75f, 0.5f, 0.25f});
}

// Where the border turns inwards, two cells meet; each adds what lies along its own upper half.
void TilesBorderRenderer::AddCorners(const Cell& cell) {
    const float s = slotSize, b = borderSize, o = borderOffset, x = cell.min.x, y = cell.min.y;
    const auto add = [&](bool isThere, float left, float bottom, float u, float v) {
        if (isThere) AddQuad(*mesh, {left, bottom, b, b}, {u, v, 0.25f, 0.25f});
    };
    const bool joins = !dontConnectDiagonalSlots;
    // Inward corners are looked for at the upper diagonals alone. The cell up there has the same
    // corner at its lower diagonal, and checking that as well would draw it twice.
    add(!cell.up && cell.upLeft && (joins || cell.left), x - o, y + s - o, 0.25f, 0.25f);
    add(!cell.up && cell.upRight && (joins || cell.right), x + s - b + o, y + s - o, 0.5f, 0.25f);
    add(!cell.left && cell.upLeft && (joins || cell.up), x - b + o, y + s - b + o, 0.5f, 0.5f);
    add(!cell.right && cell.upRight && (joins || cell.up), x + s - o, y + s - b + o, 0.25f, 0.5f);

    // An outward corner needs both sides open. Where diagonal cells are joined, the border runs on
    // to the other cell through inward corners, and an outward one would close it off.
    add(!cell.left && !cell.up && !(joins && cell.upLeft), x - b + o, y + s - o, 0, 0.75f);
    add(!cell.right && !cell.up && !(joins && cell.upRight), x + s - o, y + s - o, 0.75f, 0.75f);
    add(!cell.left && !cell.down && !(joins && cell.downLeft), x - b + o, y - b + o, 0, 0);
    add(!cell.right && !cell.down && !(joins && cell.downRight), x + s - o, y - b + o, 0.75f, 0);
}

// ---- hints

engine::Ref<TilesRenderer> SlotsRendererPool::Next() {
    engine::Ref<TilesRenderer> next;
    // A ref in the list can have become empty since its renderer was given back; such refs are
    // dropped until a live one turns up.
    while (!next && !availableBorderRenderers.empty()) {
        next = availableBorderRenderers.back();
        availableBorderRenderers.pop_back();
    }
    if (!next) next = engine::Instantiate(prefab, parent.Get());
    next->SetActive(true);
    return next;
}

void SlotsRendererPool::ReturnRenderer(engine::Ref<TilesRenderer> renderer) {
    auto& all = availableBorderRenderers;
    // A renderer returned twice would be in the list twice and could be lent to two borrowers at
    // once.
    if (!renderer || engine::Contains(all, renderer)) return;
    renderer->SetActive(false);
    all.push_back(renderer);
}

} // namespace ZVMatch3
