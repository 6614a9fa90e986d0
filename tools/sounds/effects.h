#pragma once

#include <functional>
#include <map>
#include <string>

#include "synth.h"

// A short sound of the game, by the name of its file.
struct Effect {
    std::string name;
    std::function<void(Track&)> make;
    double loop = 0; // seconds: it goes round and round; 0: it ends by itself
};

extern const std::vector<Effect> Effects;
// By how many decibels one is louder than most, or softer.
extern const std::map<std::string_view, double> Emphasis;
