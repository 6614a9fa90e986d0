#pragma once

#include <cstdint>

#include "engine/draw/camera.h"

namespace ZVMatch3 {

class Match3Game;

// Makes the boards of a stage for the screen that runs it: the flow that leads into a level.
class GameStarter {
public:
    virtual ~GameStarter() = default;
    virtual engine::Ref<Match3Game> CreateGame() = 0; // without anything on it
    virtual void DestroyCreatedGameObjects() = 0;

    engine::Ref<engine::Camera> camera; // that shows the boards
    int64_t startTime = 0;              // when the last stage was started: UTC, in ticks
};

} // namespace ZVMatch3
