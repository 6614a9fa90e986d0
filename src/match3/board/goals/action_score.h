#pragma once

#include <string>

namespace ZVMatch3 {

// What a move is worth.
struct ActionScore {
    int goalsCount = 0, powerupsCreated = 0, obstaclesDestroyed = 0;

    int GoalsAndObstaclesScore(int goalsFactor) const {
        return obstaclesDestroyed + goalsFactor * goalsCount;
    }

    bool IsZero() const { return *this == ActionScore{}; }

    ActionScore operator+(const ActionScore& o) const {
        return {goalsCount + o.goalsCount, powerupsCreated + o.powerupsCreated,
                obstaclesDestroyed + o.obstaclesDestroyed};
    }

    ActionScore& operator+=(const ActionScore& o) { return *this = *this + o; }
    bool operator==(const ActionScore&) const = default;
    std::string ToDebugString() const;
};

// By goals, then obstacles, then power-ups: true when b is better than a.
bool IsBetter(const ActionScore& a, const ActionScore& b);

} // namespace ZVMatch3
