#pragma once

#include "match3/board/levels/match3_game_params.h"

// The ways between the home and the board. A load that is asked for twice happens twice: whatever can be
// pressed again keeps that in mind.
namespace game {

// To the board's scene, also from that scene itself, and the player's stage begins.
void LoadBoard(const ZVMatch3::Match3GameParams& params = {});
void LoadHome();

} // namespace game
