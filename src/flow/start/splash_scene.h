#pragma once

#include "engine/template.h"
#include "engine/ui/builder.h"

namespace game {

// The first scene: the home in the evening, while everything gets ready.
void SplashSceneRecipe(engine::Builder& build);

// What other screens of the start show, too.
struct EveningHome {
    engine::ui::Made<engine::ui::Image> home, lights, logo; // the lights are in its windows
};
EveningHome AddEveningHome(const engine::ui::Builder& screen);
engine::ui::Made<engine::ui::Button> AddPrivacyButton(const engine::ui::Builder& screen);

} // namespace game
