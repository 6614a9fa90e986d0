#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/draw/mesh_renderer.h"
#include "match3/board/int_vector2.h"
#include "match3/board/interfaces/board_screen.h"

namespace ZVMatch3 {

// A quarter of a cell.
enum class TilePosition { BottomLeft = 0, BottomRight = 1, TopLeft = 2, TopRight = 3 };

// Which part of a picture fills a quarter of a cell, by the cells around it.
struct BorderTilemap {
    struct Condition {
        IntVector2 offset; // from the cell
        bool isFull = true;
    };
    struct DrawableRect {
        engine::Rect localImageRect; // in cells, from the middle of its own
        engine::Rect uvRect;         // of the picture, from 0 to 1
    };
    struct TilePiece {
        TilePosition position = TilePosition::BottomLeft;
        IntVector2 columnAndRow; // in the picture, from its lower left corner
        std::vector<Condition> conditions;
        std::vector<DrawableRect> drawableRects; // instead of the whole quarter
    };
    engine::Vec2 uvSize{0.25f, 0.25f}; // of a piece
    std::vector<TilePiece> tiles;      // the first one that fits is taken

    // What fills a quarter of a cell that is there; none if nothing fits.
    const TilePiece* PieceFor(TilePosition quarter, IntVector2 cell, const TilesSlotsProvider& cells) const;

    // For pictures of areas: 4 x 5 pieces, in which all that a quarter can meet has its place.
    static const BorderTilemap& OfAreas();
};

// Draws an area with its edges, quarter by quarter, as one mesh. It is made anew with each call.
class BorderTilemapRenderer : public engine::MeshRenderer, public TilesRenderer {
public:
    float slotSize = 1;
    const BorderTilemap* tilemap = &BorderTilemap::OfAreas();

    void SetSlotSize(float size) override { slotSize = size; }
    void ShowSlots(const TilesSlotsProvider& cells) override { ShowBorder(cells); }
    void ShowBorder(const TilesSlotsProvider& cells) override;
    void SetActive(bool active) override { object->SetActive(active); }

private:
    void AddPiece(const BorderTilemap::TilePiece& piece, engine::Vec2 start, engine::Vec2 cell);
};

} // namespace ZVMatch3
