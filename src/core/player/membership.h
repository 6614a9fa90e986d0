#pragma once

#include "core/player/player_data.h"

namespace game {

struct PlayerLimits {
    int lives, spins; // these free, each day
};
inline constexpr PlayerLimits MemberLimits{6, 3}, PlainLimits{5, 1};

// Called when the player becomes a member or ends that, and as soon as the record has been read: whoever
// asked for lives before would cut a member's sixth.
void SetLimitsOf(const PlayerData& player);

bool IsSeniorMember(const PlayerData& player);

} // namespace game
