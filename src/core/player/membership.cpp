/*
 * Tells whether the player is a senior member and sets the limits of this run to match, 6 lives
 * and 3 spins or else 5 and 1.
 */
#include "core/player/membership.h"

namespace game {

bool IsSeniorMember(const PlayerData& player) {
    // The flag alone isn't enough: a subscription time must be on record, though it isn't compared
    // with the clock here.
    return player.isSeniorMember && !player.subSeniorMemberTime.empty();
}

void SetLimitsOf(const PlayerData& player) {
    const PlayerLimits& limits = IsSeniorMember(player) ? MemberLimits : PlainLimits;
    PlayerData::MaxStaminaCount() = limits.lives;
    PlayerData::MaxFreeSpinCount() = limits.spins;
}

} // namespace game
