#pragma once

#include <vector>

#include "engine/template.h"
#include "match3/board/interfaces/match3_particles.h"

namespace ZVMatch3 {

class Match3Game;

// Gives a board the looks of everything on it, and its effects. They are made when needed, in the board's
// space. To be called once for each game that is shown, when it has its `boardContainer`.
void AddBoardPieces(Match3Game& game);

// One kind of view: for some kinds of pieces only, if these are listed. The components that the board asks
// for stand on the root of what the recipe builds.
struct PieceLook {
    PieceType type;
    engine::Template<engine::Component> look;
    std::vector<ChipType> chipTypes = {};
};

// The lists that AddBoardPieces() takes them from: one for each part of the board.
std::vector<PieceLook> FallingPieceLooks();
std::vector<PieceLook> ObstacleLooks();
std::vector<PieceLook> FlyingLooks();
std::vector<PieceLook> MechanicLooks();
std::vector<Match3Particles::PieceCreatorPool> BoardEffects(engine::Ref<engine::SceneObject> parent);

} // namespace ZVMatch3
