#pragma once

#include <functional>
#include <string>

#include "synth.h"

// A short sound of the game, by the name of its file.
struct Effect {
    std::string name;
    std::function<void(Track&)> make;
    double loop = 0; // seconds: it goes round and round; 0: it ends by itself
};

extern const std::vector<Effect> Effects;
