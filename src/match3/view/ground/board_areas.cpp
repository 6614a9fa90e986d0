/*
 * Turns a yes-or-no question about each cell into a set of occupied slots and hands it to the tile
 * renderers. An overlay draws again only when the set has changed, while the carpet does so with
 * each refresh once it has a game.
 */
#include "match3/view/ground/board_areas.h"

#include "match3/board/game/match3_game.h"

namespace ZVMatch3 {

engine::Vec2 BoardArea::StartPosition(float slotSize) const {
    // The lower left corner of a board centred on the origin: 8 x 6 cells of size 1 start at (-4,
    // -3).
    return engine::Vec2(size.x, size.y) * (-slotSize / 2);
}

TilesSlotsProvider::Slot BoardArea::GetSlot(IntVector2 p) const {
    // Border pieces depend on neighbours, so places off the board are asked for too and must count
    // as empty.
    const bool isInside = p.x >= 0 && p.x < size.x && p.y >= 0 && p.y < size.y;
    return {p, isInside && cells[p.x + p.y * size.x]};
}

std::vector<TilesSlotsProvider::Slot> BoardArea::GetAllSlots() const {
    std::vector<Slot> all;
    for (int y = 0; y < size.y; y++)
        for (int x = 0; x < size.x; x++) all.push_back(GetSlot({x, y}));
    return all;
}

void AreaOverlay::Render(Match3Game& game) {
    if (!area.Set(game.board.size, [&](IntVector2 position) { return isInArea(game, position); })) return;
    if (slotsRenderer) slotsRenderer->ShowSlots(area);
    if (borderRenderer) borderRenderer->ShowBorder(area);
}

void CarpetSpreadBehaviour::Init(Match3Game& on, CarpetSpread& carpetSpread) {
    game = &on;
    carpet = &carpetSpread;
}

void CarpetSpreadBehaviour::RefreshCarpet() {
    if (!game) return;
    area.Set(game->board.size, [&](IntVector2 position) { return carpet->HasCarpet(position); });
    if (slotsRenderer) slotsRenderer->ShowSlots(area);
    if (borderRenderer) borderRenderer->ShowBorder(area);
}

} // namespace ZVMatch3
