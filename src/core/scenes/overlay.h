#pragma once

#include "engine/ui/builder.h"

namespace game {

// Of texts on what lies over the game.
constexpr engine::Color Ink{0.27f, 0.18f, 0.42f, 1};

struct OverlaySettings {
    // Behind the scenes: so far apart that no overlay's camera sees what another one shows.
    float distance;
    int order; // it lies over all that cameras of a lower order draw
};

// A canvas over the whole screen, with a camera of its own. It is 1080 units high.
inline engine::ui::Made<engine::ui::Canvas> AddOverlay(const engine::ui::Builder& build,
                                                       const OverlaySettings& settings) {
    const auto camera = build.Child("camera").At({0, 0, -settings.distance}).Add<engine::Camera>();
    camera->order = settings.order;
    camera->clearing = engine::Clearing::Depth;
    camera->farthest = 100;
    return build.Canvas({.camera = camera, .match = 1});
}

} // namespace game
