/*
 * Writes a reward's count as a short label, dropping what is left over from a whole unit: 5400
 * seconds read "1h", and 59 read "0m".
 */
#include "rewards/reward_type.h"

namespace game {

std::string CountText(RewardType type, int count) {
    if (!IsTime(type)) return "x" + std::to_string(count);
    return count >= 3600 ? std::to_string(count / 3600) + "h" : std::to_string(count / 60) + "m";
}

} // namespace game
