#pragma once

#include <cstdlib>
#include <random>
#include <vector>

#include "core/popups/popup_system.h"
#include "engine/ui/button.h"
#include "rewards/popup_reward.h"

// Somebody who opens pop-ups and presses whatever is on them. The number of steps and the seed come from the
// environment: some seconds in the normal run, more by hand.
//     STEPS=400000 SEED=1 build/game/events_tests --gtest_filter='*Random*'
struct RandomPresses {
    static int Number(const char* name, int usually) {
        const char* value = std::getenv(name);
        return value ? std::atoi(value) : usually;
    }

    std::mt19937 random{uint32_t(Number("SEED", 1))};
    int Random(int count) { return int(random() % uint32_t(count)); }

    void OpenOneOf(const std::vector<game::PopupType>& types) {
        Popup::PopupSystem::GetOpenBuilder()
            .SetType(types[Random(int(types.size()))])
            .SetCurrentPopupBehaviour(Popup::CurrentPopupBehaviour(Random(3)))
            .Open();
    }

    void PressAnything() {
        auto popup = Popup::PopupSystem::Instance()->TopPopup();
        if (!popup) return;
        if (auto* reward = dynamic_cast<game::PopupReward*>(popup.Get())) return reward->PlayCollectItems();
        const auto buttons = popup->object->AllInChildren<engine::ui::Button>();
        if (!buttons.empty()) buttons[Random(int(buttons.size()))]->Press();
    }
};
