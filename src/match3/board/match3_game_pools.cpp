/*
 * Finds the pool for a kind of view and takes the next view from it. GetPool searches
 * pieceCreatorPools in order, by type and, if given, chip type and colour; the Create methods pass
 * the result to Next. A missing pool or an exhausted one ends as null, which callers have to
 * expect.
 */
#include <algorithm>

#include "core/component_pool.h"
#include "match3/board/match3_game.h"

// Which pool a view comes from.

namespace ZVMatch3 {

namespace {

template <class T>
bool Has(const std::vector<T>& list, const T& wanted) {
    return std::find(list.begin(), list.end(), wanted) != list.end();
}

template <class Fits>
ViewPool* FirstPool(const std::vector<PieceCreatorPool>& pools, PieceType type, const Fits& fits) {
    for (const PieceCreatorPool& each : pools)
        if (each.type == type && fits(each)) return each.pool.get();
    return nullptr;
}

template <class View>
engine::Ref<View> Next(ViewPool* pool) {
    auto next = pool ? pool->Next() : nullptr;
    return next ? next->object->Get<View>() : nullptr;
}

} // namespace

ViewPool* Match3Game::GetPool(PieceType type) const {
    // Takes the first entry of the type, whatever chip types or colours it lists.
    return FirstPool(pieceCreatorPools, type, [](const PieceCreatorPool&) { return true; });
}

ViewPool* Match3Game::GetPool(PieceType type, ChipType chipType) const {
    return FirstPool(pieceCreatorPools, type,
                     [&](const PieceCreatorPool& each) { return Has(each.chipTypeList, chipType); });
}

ViewPool* Match3Game::GetPool(PieceType type, ChipType chipType, ItemColor itemColor) const {
    return FirstPool(pieceCreatorPools, type, [&](const PieceCreatorPool& each) {
        // Both lists must name what is wanted: an entry with an empty colour list never fits here.
        return Has(each.chipTypeList, chipType) && Has(each.itemColorList, itemColor);
    });
}

engine::Ref<LightingBolt> Match3Game::CreateLightingBoltPowerup() {
    return Next<LightingBolt>(GetPool(PieceType::LightingBoltPowerup));
}

engine::Ref<FlyingPieceView> Match3Game::CreateRocketPiece() {
    // Without the HUD no view is taken from the pool at all.
    if (!IsHudEnabled()) return nullptr;
    auto piece = Next<FlyingPieceView>(GetPool(PieceType::RocketPiece));
    if (piece) piece->Init();
    return piece;
}

engine::Ref<FlyingPieceView> Match3Game::CreateSeekingMissile() {
    if (!IsHudEnabled()) return nullptr;
    auto missile = Next<FlyingPieceView>(GetPool(PieceType::SeekingMissile));
    if (missile) missile->Init();
    return missile;
}

} // namespace ZVMatch3
