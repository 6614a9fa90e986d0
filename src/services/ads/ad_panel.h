#pragma once

#include <functional>
#include <string>

namespace game {

// A full-screen ad over the paused game. Without a window it closes by itself when its time is over.
struct AdPanelSettings {
    std::string adUnitId;
    float length = 5;       // seconds until it was watched
    bool hasReward = false; // it may be closed before, and then earns none
};
struct AdPanelEnd {
    bool isWatched, isClicked;
};
void ShowAdPanel(const AdPanelSettings& settings, std::function<void(AdPanelEnd)> closed);

} // namespace game
