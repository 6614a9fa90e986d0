#pragma once

#include <optional>
#include <vector>

#include "core/match3_enums.h"
#include "engine/math.h"
#include "engine/routine.h"
#include "match3/board/board_action.h"
#include "match3/board/int_vector2.h"

namespace ZVMatch3 {

class Match3Game;

// A missile flies to the cell that helps the goals most, chosen when it is set up.
class SeekingMissileAction final : public BoardAction {
public:
    struct Parameters {
        bool hasOtherChip = false; // it carries a bomb or a rocket, which fires where it lands
        ChipType otherChipType = ChipType::Bomb;
        Match3Game* game = nullptr;
        Slot* startSlot = nullptr;
        bool isHavingCarpet = false;
        bool doCrossExplosion = false; // at take-off
    };
    // Two arcs and a line: once around, back, and down.
    struct Trajectory {
        engine::Vec3 bigCenter{0};
        float bigRadius = 0, bigAngle = 0;
        engine::Vec3 bigDirection{0};
        float bigExitAngle = 0;
        engine::Vec3 smallCenter{0};
        float smallRadius = 0, smallAngle = 0;
        engine::Vec3 smallDirection{0};
        float smallExitAngle = 0;
        engine::Vec3 lineStart{0}, lineEnd{0};
        float exitDistance = 0;
    };

    void Init(const Parameters& missile);
    void OnUpdate(float deltaTime) override;

private:
    // What belongs to this flight and not to the tuning.
    struct Flight {
        engine::Vec3 startPosition{0}, endPosition{0};
        float t = 0; // its variation
    };

    std::optional<Trajectory> TrajectoryFromAngle(const Flight& flight, float bigAngle) const;
    Trajectory BestTrajectory(const Flight& flight) const; // a straight line if there is no other
    engine::Routine DoFly();
    void Land();

    Parameters parameters;
    std::vector<Slot*> crossExplosionSlots;
    Lock* targetLock = nullptr;
    Lock* sourceLock = nullptr;
    Slot* endSlot = nullptr;
    bool hasCarpet = false;
    engine::Routine flyRoutine;
    float deltaTime = 0;
};

// Several missiles from one cell, one after another.
class ComboSeekingMissileAction final : public BoardAction {
public:
    struct Parameters {
        int rocketsCount = 3;
        Match3Game* game = nullptr;
        Slot* startSlot = nullptr;
        bool isHavingCarpet = false;
    };

    void Init(const Parameters& missiles);
    void OnUpdate(float deltaTime) override;

private:
    engine::Routine ShootRockets();

    Parameters parameters;
    Lock* sourceLock = nullptr;
    engine::Routine shootRocketsRoutine;
};

} // namespace ZVMatch3
