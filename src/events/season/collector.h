#pragma once

#include <array>
#include <string>

#include "rewards/reward_type.h"

namespace ZVMatch3 {
class Chip;
}

namespace game {

// The collector: for 48 hours the pieces of one colour count that are destroyed in won levels. On the way
// lie twenty rewards. Half an hour after its end the next one begins, with another colour. Its record is
// PlayerData's `collector`; its times are UTC.
//
//     points   0      50     150            9500    11000
//     index      -1  |   0  |   1  | ...  |   18   |  -1 again
struct CollectorUtility {
    struct CollectorCheckpoint {
        int point;
        Reward reward;
        const char* label; // the key of a text with "{0}"

        std::string Description() const;
    };
    static constexpr int CheckpointCount = 20;
    static const std::array<CollectorCheckpoint, CheckpointCount> checkpoints;
    static constexpr int match3LevelToShow = 10;
    static constexpr int expiredDuration = 172800, delayTime = 1800; // seconds

    // ---- asking these begins a period when it is time for one
    static bool Available();
    static int GetRemainingTimeInSeconds();
    static void ResetCollectorData(); // a new period begins now
    static void ResetExpireTime();    // the next question begins one, with what was gathered in this
    static void GenerateCollectorData();

    // ---- from the levels
    static void ResetItemCount(); // one begins
    static void CollectItem(const ZVMatch3::Chip& chip);
    static void ApplyItemCount(); // it is won; what comes later counts with the next call

    // ---- how far it is
    static int GetPackIndex(int count);            // of the last checkpoint that is reached
    static int SegmentSize(int index);             // points from there to the next one
    static int CountIn(int count, int index);      // points beyond that checkpoint
    static float GetProgress(int index);           // where it stands on the bar of all, from 0 to 1
    static float ProgressOf(int count, int index); // and such a count; past the last checkpoint it is above 1
    static float GetCheckpointProgress(); // share of the way to the next one; far above 1 past the last

    static bool IsClaimed(int index);
    static bool CanClaim(int index);
    static bool IsClaimable();    // any of them
    static bool Claim(int index); // pays; false if there is nothing to claim
};

} // namespace game
