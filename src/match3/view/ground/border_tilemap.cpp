#include "match3/view/ground/border_tilemap.h"

#include <algorithm>

#include "match3/board/cells/tiles_slots_provider.h"
#include "match3/view/ground/tiles_border_renderer.h"

namespace ZVMatch3 {

using engine::Vec2;

const BorderTilemap& BorderTilemap::OfAreas() {
    static const BorderTilemap areas = [] {
        BorderTilemap made{.uvSize = {1 / 4.0f, 1 / 5.0f}};
        // Where the piece is for a quarter with both sides open, with the one above or below it open, with
        // the one left or right of it open, with only the corner between them open, and with none.
        struct Row {
            TilePosition position;
            IntVector2 outwards;
            IntVector2 both, vertical, horizontal, corner, none;
        };
        for (const Row& row :
             {Row{TilePosition::BottomLeft, {-1, -1}, {0, 0}, {2, 0}, {0, 2}, {0, 4}, {2, 2}},
              {TilePosition::BottomRight, {1, -1}, {3, 0}, {1, 0}, {3, 2}, {1, 4}, {1, 2}},
              {TilePosition::TopLeft, {-1, 1}, {0, 3}, {2, 3}, {0, 1}, {2, 4}, {2, 1}},
              {TilePosition::TopRight, {1, 1}, {3, 3}, {1, 3}, {3, 1}, {3, 4}, {1, 1}}}) {
            const IntVector2 beside{row.outwards.x, 0}, above{0, row.outwards.y};
            made.tiles.push_back({row.position, row.both, {{beside, false}, {above, false}}});
            made.tiles.push_back({row.position, row.vertical, {{above, false}}});
            made.tiles.push_back({row.position, row.horizontal, {{beside, false}}});
            made.tiles.push_back({row.position, row.corner, {{row.outwards, false}}});
            made.tiles.push_back({row.position, row.none, {}});
        }
        return made;
    }();
    return areas;
}

auto BorderTilemap::PieceFor(TilePosition quarter, IntVector2 cell, const TilesSlotsProvider& cells) const
    -> const TilePiece* {
    const auto holds = [&](const Condition& each) {
        return cells.GetSlot(cell + each.offset).isOccupied == each.isFull;
    };
    for (const TilePiece& piece : tiles)
        if (piece.position == quarter && std::ranges::all_of(piece.conditions, holds)) return &piece;
    return nullptr;
}

void BorderTilemapRenderer::ShowBorder(const TilesSlotsProvider& cells) {
    using enum TilePosition;
    mesh->Clear();
    const Vec2 start = cells.StartPosition(slotSize);
    const std::vector<TilesSlotsProvider::Slot> slots = cells.GetAllSlots();
    // Of parts that reach over their cells, those of right and upper quarters lie on top.
    for (TilePosition quarter : {BottomLeft, TopLeft, BottomRight, TopRight})
        for (const TilesSlotsProvider::Slot& slot : slots) {
            if (slot.IsEmpty()) continue;
            const auto* piece = tilemap->PieceFor(quarter, slot.position, cells);
            if (piece) AddPiece(*piece, start, {slot.position.x, slot.position.y});
        }
}

void BorderTilemapRenderer::AddPiece(const BorderTilemap::TilePiece& piece, Vec2 start, Vec2 cell) {
    for (const auto& [where, uv] : piece.drawableRects) {
        const Vec2 from = start + (cell + 0.5f + where.Min()) * slotSize;
        AddQuad(*mesh, {from.x, from.y, where.width * slotSize, where.height * slotSize}, uv);
    }
    if (!piece.drawableRects.empty()) return;
    const int quarter = int(piece.position);
    const Vec2 from = start + (cell + Vec2(quarter % 2, quarter / 2) * 0.5f) * slotSize;
    // A little less than the piece, or its neighbours in the picture would shine through.
    const Vec2 uvSize = tilemap->uvSize;
    const Vec2 uv = uvSize * (Vec2(piece.columnAndRow.x, piece.columnAndRow.y) + 0.01f);
    AddQuad(*mesh, {from.x, from.y, slotSize / 2, slotSize / 2},
            {uv.x, uv.y, uvSize.x * 0.98f, uvSize.y * 0.98f});
}

} // namespace ZVMatch3
