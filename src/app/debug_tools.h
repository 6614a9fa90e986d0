#pragma once

#include "core/popups/popup_type.h"
#include "engine/component.h"

// Tools for whoever works on the live game's content. No scene of the game holds them: one adds them to an
// object, and calls them.

// On an object whose children are things of a room: brings prices up to any height down to between 300 and
// 1800.
class ReduceItemCost : public engine::Component {
public:
    void Execute();
};

// The space bar opens the end of a won level.
class TestingScene : public engine::Component {
public:
    void Update() override;
};

// Opens one pop-up, in whatever scene, and photographs it.
class TestPopup : public engine::Component {
public:
    game::PopupType type = game::PopupType::None;

    void Started() override;
    void Show();
    void TakeScreenshot();
};

// Pulls the children of an object apart, as pictures of another resolution need it.
class UtilityWindow : public engine::Component {
public:
    engine::Ref<engine::SceneObject> item;

    void Execute();
};
