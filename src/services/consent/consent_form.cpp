/*
 * Draws the consent question as a system panel and carries the player's choice back to the caller.
 * A button closes the panel with its ConsentAnswer as a plain number, and the callback on closing
 * turns that number back into the enum, in an object shared with the caller, who watches it for a
 * change.
 */
#include "services/consent/consent_form.h"

#include "core/scenes/overlay.h"
#include "core/texts/custom_localization.h"
#include "engine/system/system_panel.h"

namespace game {

void ShowConsentForm(std::shared_ptr<ConsentAnswer> answer) {
    namespace ui = engine::ui;
    using CustomLocalization::Get;
    // The texts are looked up once, here, and copied into the recipe, so it needs nothing of this
    // call when it builds the screen.
    const auto recipe = [title = Get("consent_title"), question = Get("consent_question"),
                         yes = Get("consent_yes"), no = Get("consent_no")](ui::Builder& screen) {
        screen.Panel({.name = "veil", .anchor = ui::Fill, .color = {0.12f, 0.07f, 0.25f, 0.72f}});
        const auto panel = screen.Panel({.picture = "ui/panel", .size = {1180, 760}});
        panel.Image({.picture = "ui/header_ribbon", .at = {0, 356}, .size = {860, 150}})
            .Text({.text = title,
                   .at = {0, 12},
                   .size = {640, 90},
                   .fontSize = 58,
                   .style = {.outline = 0.07f, .outlineColor = Ink}});
        const auto card = panel.Image({.picture = "ui/inner_panel", .at = {0, 60}, .size = {1040, 420}});
        card.Image({.picture = "icons/lock", .at = {-410, 0}, .size = {150, 150}, .keepsAspect = true});
        card.Text({.text = question,
                   .anchor = ui::Fill,
                   .margin = {220, 30, 50, 30},
                   .fontSize = 44,
                   .color = Ink,
                   .align = engine::TextAlign::MiddleLeft});
        const auto addButton = [&](const char* name, const char* picture, const std::string& text, float x,
                                   ConsentAnswer given) {
            // `given` is copied because the click comes after addButton has returned. Yes, for
            // example, closes the panel with 1.
            panel
                .Button({.name = name, .picture = picture, .text = text, .at = {x, -250}, .size = {490, 140}})
                .OnClick([given] { engine::CloseSystemPanel(int(given)); });
        };
        addButton("no", "ui/button_grey", no, -265, ConsentAnswer::No);
        addButton("yes", "ui/button_green", yes, 265, ConsentAnswer::Yes);
    };
    // The callback shares ownership of the answer, so the object is still there even if the
    // waiting routine is gone. A close with 0 arrives as None.
    engine::OpenSystemPanel(recipe, [answer](int given) { *answer = ConsentAnswer(given); });
}

} // namespace game
