#include "engine/motion/ease.h"

#include <cmath>

namespace engine {
namespace {

enum class Family { Sine, Quad, Cubic, Quart, Back, Bounce };

constexpr float Overshoot = 1.70158f; // takes Back 10% past its end

// Each family in the form that ends slowly; the others are mirrored from it. Only Back has an overshoot.
float Out(Family family, float t, float over = Overshoot) {
    const float rest = 1 - t;
    switch (family) {
    case Family::Sine: return std::sin(t * Pi / 2);
    case Family::Quad: return 1 - rest * rest;
    case Family::Cubic: return 1 - rest * rest * rest;
    case Family::Quart: return 1 - rest * rest * rest * rest;
    case Family::Back: return 1 - rest * rest * ((over + 1) * rest - over);
    case Family::Bounce: {
        // Four parabolas, each touching 1 at both ends but the first, which begins at 0.
        constexpr float k = 7.5625f;
        if (t < 1 / 2.75f) return k * t * t;
        if (t < 2 / 2.75f) return k * (t - 1.5f / 2.75f) * (t - 1.5f / 2.75f) + 0.75f;
        if (t < 2.5f / 2.75f) return k * (t - 2.25f / 2.75f) * (t - 2.25f / 2.75f) + 0.9375f;
        return k * (t - 2.625f / 2.75f) * (t - 2.625f / 2.75f) + 0.984375f;
    }
    }
    return t;
}

} // namespace

float Eased(Ease ease, float t) {
    if (ease == Ease::Linear) return t;
    const int index = int(ease) - 1; // after Linear, each family has three: In, Out, InOut
    const auto family = static_cast<Family>(index / 3);
    switch (index % 3) {
    case 0: return 1 - Out(family, 1 - t);
    case 1: return Out(family, t);
    }
    constexpr float over = 1.525f * Overshoot; // or half the way would show half of it
    return t < 0.5f ? (1 - Out(family, 1 - 2 * t, over)) / 2 : (1 + Out(family, 2 * t - 1, over)) / 2;
}

} // namespace engine
