/*
 * Keeps a level in decibels for each group name and turns it into the factor that scales a sound.
 */
#include "engine/sound/mixer.h"

#include <cmath>

#include "engine/app.h"

namespace engine {

Mixer& Mixer::Get() { return App::Get().Own<Mixer>(); }

void Mixer::Set(std::string_view group, float decibels) { volumes[std::string(group)] = decibels; }

float Mixer::Volume(std::string_view group) const {
    const auto found = volumes.find(group);
    return found == volumes.end() ? 0 : found->second;
}

float Mixer::Gain(std::string_view group) const {
    const float decibels = Volume(group);
    // A level of -20 gives 0.1; a group never set has 0 and so gives 1.
    return decibels <= -80 ? 0 : std::pow(10.0f, decibels / 20);
}

} // namespace engine
