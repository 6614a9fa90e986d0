#pragma once

#include "core/player/player_data.h"

namespace game {

// A member has 6 lives in place of 5, and 3 free spins a day in place of 1. Called when the record has been
// read, before anyone asks for lives and cuts the sixth, and when the player becomes a member.
void SetLimitsOf(const PlayerData& player);

bool IsSeniorMember(const PlayerData& player);

} // namespace game
