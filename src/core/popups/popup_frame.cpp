/*
 * Builds the panel a pop-up starts from, with a title and a close button if the settings ask for
 * them, and returns it for the caller to fill. The button holds no reference to its pop-up but
 * leaves the closing to PopupSystem.
 */
#include "core/popups/popup_frame.h"

#include "core/popups/popup_system.h"

namespace Popup {

engine::ui::Made<engine::ui::Image> PopupFrame(const engine::ui::Builder& build,
                                               const PopupFrameSettings& settings) {
    auto frame = build.Panel({.name = "popup", .picture = "ui/panel", .size = settings.size});
    if (!settings.key.empty() || !settings.text.empty()) {
        // Leaves 60 units free on each side of a narrow panel, so 640 gives 520; from 800 on it
        // stays at 680.
        auto ribbon = frame.Image({.name = "title",
                                   .picture = "ui/header_ribbon",
                                   .at = {0, 6},
                                   .size = {std::min(settings.size.x - 120, 680.0f), 128},
                                   .anchor = engine::ui::Top});
        ribbon.Text({.key = settings.key,
                     .text = settings.text,
                     .anchor = engine::ui::Fill,
                     .margin = {90, 30, 90, 14},
                     .fontSize = 60,
                     .style = {.outline = 0.07f, .outlineColor = {0.35f, 0.05f, 0.2f, 1}}});
    }
    if (settings.hasCloseButton)
        frame
            .Button({.name = "close",
                     .picture = "ui/button_close",
                     .at = {-18, -18},
                     .anchor = engine::ui::TopRight})
            .OnClick([] {
                // Looked up at the click, which does nothing when there is no system.
                if (auto system = PopupSystem::Instance()) system->ClosePopup();
            });
    return frame;
}

} // namespace Popup
