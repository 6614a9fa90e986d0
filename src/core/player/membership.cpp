#include "core/player/membership.h"

namespace game {

bool IsSeniorMember(const PlayerData& player) {
    return player.isSeniorMember && !player.subSeniorMemberTime.empty();
}

void SetLimitsOf(const PlayerData& player) {
    const bool isMember = IsSeniorMember(player);
    PlayerData::MaxStaminaCount() = isMember ? 6 : 5;
    PlayerData::MaxFreeSpinCount() = isMember ? 3 : 1;
}

} // namespace game
