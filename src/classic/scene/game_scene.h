#pragma once

#include "engine/draw/camera.h"
#include "engine/template.h"

namespace classic {

// The classic board as a game of its own. When its scene stands, the level of the player begins.
class GameScene : public engine::Component {
public:
    void Started() override;
};

// As much of the board as the screen's shape allows, also when that changes.
class GameCameraSetup : public engine::Component {
public:
    // Half the height that is seen: on the widest screen, and at 4:3.
    static constexpr float minSize = 325, maxSize = 400;
    static float SizeFor(float aspect);
    void Created() override;
    void Update() override;
};

void GameSceneRecipe(engine::Builder& build);

// The levels of the tables, read once in a run.
void LoadLevels();

} // namespace classic
