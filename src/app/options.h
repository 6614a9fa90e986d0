#pragma once

#include <optional>
#include <string>

#include "engine/system/device.h"

// What the program was asked to do.
struct Options {
    std::string script;                       // to be played without a window; empty: the game opens one
    std::string dataFolder;                   // empty: the player's own; for a script a new, empty one
    std::string scene;                        // to begin with; empty: the first
    std::optional<engine::Language> language; // of the device
    bool notifications = false;               // only lists what the system would show, and when
    int level = 0;                            // the player's from now on; 0: as it is
    uint32_t seed = 1;
    std::optional<int64_t> now; // UTC, in ticks; a script's day is fixed
    int width = 1920, height = 1080;
    float dotsPerInch = 0; // 0: the screen is as high as a phone's
};

// Ends the program, with a word on how it is used, if it can't make sense of them.
Options ReadOptions(int count, char** words);
