#pragma once

#include <string>
#include <vector>

#include "engine/scene_object.h"

// Parts of a classic board that move as a whole after a turn in which something in them was crushed.
namespace classic {

struct BoardRegion {
    bool isTrigger = false;                                    // it will move
    std::vector<engine::Ref<engine::SceneObject>> listEffects; // shown around it, of the pool "GamePlaying"

    void TurnStartGamePlay() { isTrigger = false; }
    bool IsTriggerOnGamePlay() const { return isTrigger; }
    void ClearEffects();
};

// Slides between two places. Each is named by its upper left cell.
struct MapDataMovingSlot : BoardRegion {
    int startX, startY, targetX, targetY, width, height;
    bool isMoveReverse = false; // it is at its target

    MapDataMovingSlot(int startX, int startY, int targetX, int targetY, int width, int height)
        : startX(startX), startY(startY), targetX(targetX), targetY(targetY), width(width), height(height) {}

    // Its upper left cell as it lies now.
    int Left() const { return isMoveReverse ? targetX : startX; }
    int Top() const { return isMoveReverse ? targetY : startY; }

    void InitForGamePlay();
    void MoveEndGamePlay() { isMoveReverse = !isMoveReverse; }
    void CheckTriggerCrushSlot(int x, int y);
    std::string GetJsonFormat() const;
};

// A square that turns by a quarter. One of an even size turns about the lower left corner of its centre cell.
struct MapDataRotationSlot : BoardRegion {
    bool isGrid; // its size is even
    int centerX, centerY, size;
    bool isClockwork;

    MapDataRotationSlot(bool isGrid, int centerX, int centerY, int size, bool isClockwork)
        : isGrid(isGrid), centerX(centerX), centerY(centerY), size(size), isClockwork(isClockwork) {}

    // Its upper left cell.
    int Left() const { return centerX - size / 2; }
    int Top() const { return centerY + size / 2 - (isGrid ? 1 : 0); }

    void InitForGamePlay();
    void MoveEndGamePlay() {}
    void CheckTriggerCrushSlot(int x, int y);
    std::string GetJsonFormat() const;
};

} // namespace classic
