#pragma once

#include "core/player/player_data.h"

namespace game {

struct PlayerLimits {
    int lives, spins; // these free, each day
};
inline constexpr PlayerLimits MemberLimits{6, 3}, PlainLimits{5, 1};

// Called when the record has been read, before anyone asks for lives and cuts the sixth, and when the player
// becomes a member.
void SetLimitsOf(const PlayerData& player);

bool IsSeniorMember(const PlayerData& player);

} // namespace game
