#pragma once

#include <string>

#include "engine/app.h"

// Begins the game in an App that stands: scenes, the player's record, texts and everything that lasts.
// An empty scene is the first.
void BeginGame(engine::App& app, const std::string& scene = {});
