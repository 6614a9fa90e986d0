#pragma once

#include "engine/template.h"
#include "engine/ui/slider.h"

// Two ways into the screen stack. The live game has a start of its own.

namespace ZVMatch3 {

// A start screen with a button to play, and one to read how the player's data is treated.
class GameStartController : public engine::Component {
public:
    void PlayGame();
    void OpenPolicy();
};

// Loads the stack's scene behind a bar, and asks for the terms of service before it is shown.
class SplashScreen : public engine::Component {
public:
    std::string sceneName = "MainUI";
    bool showTermsOfServiceDialog = false;
    engine::Ref<engine::ui::Slider> progressBarSprite;

    void Enabled() override;
    void Update() override { loading.Step(); }

private:
    engine::Routine Load();

    engine::Routine loading;
};

void StartScreenRecipe(engine::Builder& build);  // a scene
void SplashScreenRecipe(engine::Builder& build); // another

} // namespace ZVMatch3
