#pragma once

#include <gtest/gtest.h>

#include "engine/ui/button.h"

// The first button of that name on a thing or below it.
inline void PressButton(engine::SceneObject& on, const std::string& name) {
    for (const auto& button : on.AllInChildren<engine::ui::Button>())
        if (button->object->name == name) return button->Press();
    ADD_FAILURE() << "no button " << name;
}
