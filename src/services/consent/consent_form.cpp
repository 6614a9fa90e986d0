#include "services/consent/consent_form.h"

#include "core/texts/custom_localization.h"
#include "engine/system_panel.h"

namespace game {
namespace {

constexpr engine::Color Ink{0.27f, 0.18f, 0.42f, 1};

} // namespace

void ShowConsentForm(std::shared_ptr<ConsentAnswer> answer) {
    struct Texts {
        std::string title, question, yes, no;
    } texts{CustomLocalization::Get("consent_title"), CustomLocalization::Get("consent_question"),
            CustomLocalization::Get("consent_yes"), CustomLocalization::Get("consent_no")};

    const auto recipe = [texts](engine::ui::Builder& screen) {
        using namespace engine::ui;
        screen.Panel({.name = "veil", .anchor = Fill, .color = {0.12f, 0.07f, 0.25f, 0.72f}});
        const auto panel = screen.Panel({.picture = "ui/panel", .size = {1180, 760}});
        panel.Image({.picture = "ui/header_ribbon", .at = {0, 356}, .size = {860, 150}})
            .Text({.text = texts.title,
                   .at = {0, 12},
                   .size = {640, 90},
                   .fontSize = 58,
                   .style = {.outline = 0.07f, .outlineColor = Ink}});
        const auto card = panel.Image({.picture = "ui/inner_panel", .at = {0, 60}, .size = {1040, 420}});
        card.Image({.picture = "icons/lock", .at = {-410, 0}, .size = {150, 150}, .keepsAspect = true});
        card.Text({.text = texts.question,
                   .anchor = Fill,
                   .margin = {220, 30, 50, 30},
                   .fontSize = 44,
                   .color = Ink,
                   .align = engine::TextAlign::MiddleLeft});
        const auto addButton = [&](const char* name, const char* picture, const std::string& text, float x,
                                   ConsentAnswer given) {
            panel
                .Button({.name = name, .picture = picture, .text = text, .at = {x, -250}, .size = {490, 140}})
                .OnClick([given] { engine::CloseSystemPanel(int(given)); });
        };
        addButton("no", "ui/button_grey", texts.no, -265, ConsentAnswer::No);
        addButton("yes", "ui/button_green", texts.yes, 265, ConsentAnswer::Yes);
    };
    engine::OpenSystemPanel(recipe, [answer](int given) { *answer = ConsentAnswer(given); });
}

} // namespace game
