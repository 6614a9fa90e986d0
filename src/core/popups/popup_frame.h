#pragma once

#include <string>

#include "engine/ui/builder.h"

namespace Popup {

struct PopupFrameSettings {
    std::string key, text;       // of the title; with neither there is no ribbon
    engine::Vec2 size{900, 640}; // with the frame, without the ribbon
    bool hasCloseButton = true;
};

// What a pop-up looks like: a panel in the middle of the screen, its title on a ribbon over the upper edge,
// and a button that closes it. The recipe goes on from there:
//
//     Ref<PopupQuitGame> Recipe(ui::Builder& build) {
//         auto frame = Popup::PopupFrame(build, {.key = "quit", .size = {820, 520}});
//         auto popup = frame.Add<PopupQuitGame>();
//         frame.Text({.key = "quit_question", .at = {0, 60}, .size = {660, 180}, .color = Popup::TextColor});
//         ...
engine::ui::Made<engine::ui::Image> PopupFrame(const engine::ui::Builder& build,
                                               const PopupFrameSettings& settings);

// Of the texts on it.
constexpr engine::Color TextColor{0.3f, 0.2f, 0.4f, 1};

} // namespace Popup
