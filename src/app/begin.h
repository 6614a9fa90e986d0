#pragma once

#include <string>

#include "engine/app.h"

// Begins the game in an App that stands: scenes, the player's record, texts and everything that lasts.
// An empty scene is the first. With a level, it is the player's from now on.
void BeginGame(engine::App& app, std::string scene = {}, int level = 0);
