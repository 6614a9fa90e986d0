/*
 * Finds the view pool for a piece by walking the game's list of pools in order, with the chip type
 * and the colour as ever narrower conditions.
 */
#include <algorithm>

#include "match3/board/game/match3_game.h"

// Which pool a view comes from.

namespace ZVMatch3 {

namespace {

template <class T>
bool Has(const std::vector<T>& list, const T& wanted) {
    return std::find(list.begin(), list.end(), wanted) != list.end();
}

// The first entry that fits wins, so the order of the list decides between overlapping entries.
// Null when none fits; there is no fall back to a looser match.
template <class Fits>
ViewPool* FirstPool(const std::vector<PieceCreatorPool>& pools, PieceType type, const Fits& fits) {
    for (const PieceCreatorPool& each : pools)
        if (each.type == type && fits(each)) return each.pool.get();
    return nullptr;
}

} // namespace

ViewPool* Match3Game::GetPool(PieceType type) const {
    return FirstPool(pieceCreatorPools, type, [](const PieceCreatorPool&) { return true; });
}

ViewPool* Match3Game::GetPool(PieceType type, ChipType chipType) const {
    return FirstPool(pieceCreatorPools, type,
                     [&](const PieceCreatorPool& each) { return Has(each.chipTypeList, chipType); });
}

ViewPool* Match3Game::GetPool(PieceType type, ChipType chipType, ItemColor itemColor) const {
    return FirstPool(pieceCreatorPools, type, [&](const PieceCreatorPool& each) {
        return Has(each.chipTypeList, chipType) && Has(each.itemColorList, itemColor);
    });
}

} // namespace ZVMatch3
