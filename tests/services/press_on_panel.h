#pragma once

#include "engine/scene_object.h"
#include "engine/system/system_panel.h"
#include "engine/ui/button.h"

// The player presses a button of what lies over the game, if it is there: an ad, the store, the form that
// asks for his consent.
inline void PressOnPanel(const std::string& name) {
    engine::CurrentApp inPanel(*engine::SystemPanels::Get().Open());
    for (const auto& button : engine::FindAll<engine::ui::Button>())
        if (button->object->name == name) button->Press();
}
