/*
 * Turns the lists of looks into pools, one for each look, that build below the board's container.
 */
#include "match3/view/pieces/board_pieces.h"

#include "core/scenes/component_pool.h"
#include "match3/board/game/match3_game.h"
#include "match3/view/pieces/lighting_bolt.h"

namespace ZVMatch3 {

void AddBoardPieces(Match3Game& game) {
    for (const auto& list :
         {FallingPieceLooks(), ObstacleLooks(), FlyingLooks(), BoltLooks(), MechanicLooks()})
        for (const PieceLook& each : list) {
            auto pool = std::make_shared<ViewPool>();
            pool->parent = game.boardContainer;
            pool->prefab = each.look;
            // The piece pools are appended while the effects below are replaced, so a second call
            // would leave each piece pool there twice.
            game.pieceCreatorPools.push_back({each.type, each.chipTypes, {}, std::move(pool)});
        }
    game.particles.pieceCreatorPools = BoardEffects(game.boardContainer);
}

} // namespace ZVMatch3
