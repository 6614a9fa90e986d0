/*
 * Lights one flame of a row at a time, either resting on the first or running round in a routine
 * that Begin restarts.
 */
#include "events/daily/slots_light_ui.h"

#include "core/basics/random_provider.h"
#include "events/looks/slots_look.h"

namespace game {

void SlotsLightUI::StopLight() {
    circling.Stop();
    Light(0);
}

void SlotsLightUI::Rest() {
    if (autoPlay)
        StartLight();
    else
        StopLight();
}

void SlotsLightUI::Begin(float interval) {
    circling.Stop();
    circling = Run(Circle(interval));
}

engine::Routine SlotsLightUI::Circle(float interval) {
    // Runs until stopped, from a random flame. Lights must not be empty, as the step is taken
    // modulo its size.
    for (size_t at = size_t(AnimRandom::Range(0, int(Lights.size())));; at = (at + 1) % Lights.size()) {
        Light(at);
        co_await engine::Seconds{interval};
    }
}

void SlotsLightUI::Light(size_t index) const {
    for (size_t i = 0; i < Lights.size(); i++) LightFlame(Lights[i], i == index);
}

} // namespace game
