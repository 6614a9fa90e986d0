#pragma once

#include <functional>
#include <string>

#include "synth.h"

// A short sound of the game, by the name of its file.
struct Effect {
    std::string name;
    std::function<void(Track&)> make;
};

extern const std::vector<Effect> Effects;
