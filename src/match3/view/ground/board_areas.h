#pragma once

#include <cstdint>
#include <vector>

#include "engine/component.h"
#include "match3/board/cells/tiles_slots_provider.h"
#include "match3/board/interfaces/board_screen.h"
#include "match3/board/interfaces/piece_views.h"

namespace ZVMatch3 {

// Some cells of a board.
class BoardArea final : public TilesSlotsProvider {
public:
    // Takes those for which contains(position) holds; false if they are the same as before.
    template <class Contains>
    bool Set(IntVector2 boardSize, const Contains& contains) {
        bool hasChanged = size != boardSize;
        if (hasChanged) cells.assign(size_t(boardSize.x * boardSize.y), false);
        size = boardSize;
        for (int y = 0; y < size.y; y++)
            for (int x = 0; x < size.x; x++) {
                const bool isIn = contains(IntVector2{x, y});
                uint8_t& cell = cells[x + y * size.x];
                hasChanged |= isIn != bool(cell);
                cell = isIn;
            }
        return hasChanged;
    }

    int MaxSlots() const override { return size.x * size.y; }
    engine::Vec2 StartPosition(float slotSize) const override;
    Slot GetSlot(IntVector2 position) const override;
    std::vector<Slot> GetAllSlots() const override;

private:
    IntVector2 size;
    std::vector<uint8_t> cells; // row by row from the bottom
};

// What covers several cells and is drawn as one: lawn, snow, foam. It is asked in every step, and drawn anew
// when other cells have it.
class AreaOverlay : public engine::Component, public BoardOverlay {
public:
    bool (*isInArea)(const Match3Game& game, IntVector2 position) = nullptr;
    engine::Ref<TilesRenderer> slotsRenderer, borderRenderer; // either may be missing

    void Render(Match3Game& game) override;

private:
    BoardArea area;
};

class CarpetSpreadBehaviour : public engine::Component, public CarpetSpreadView {
public:
    engine::Ref<TilesRenderer> slotsRenderer, borderRenderer;

    void Init(Match3Game& game, CarpetSpread& carpetSpread) override;
    void RefreshCarpet() override;

private:
    engine::Ref<Match3Game> game;
    const CarpetSpread* carpet = nullptr; // the game's own
    BoardArea area;
};

} // namespace ZVMatch3
