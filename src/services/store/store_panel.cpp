/*
 * Shows the panel on which the player buys or cancels, with the price as the caller wrote it. The
 * tapped button closes the panel with its own answer, which comes back as a number and reaches the
 * caller's callback as true or false.
 */
#include "services/store/store_panel.h"

#include "core/texts/custom_localization.h"
#include "engine/system/system_panel.h"

namespace game {
namespace {

constexpr engine::Color Ink{0.2f, 0.2f, 0.26f, 1};

} // namespace

// A sheet at the lower edge, as stores show it: not of the game's world.
void ShowStorePanel(const std::string& price, std::function<void(bool)> answered) {
    namespace ui = engine::ui;
    using CustomLocalization::Get;
    // Holds copies of its texts, so it doesn't depend on the caller's `price` after this function
    // has returned.
    const auto recipe = [price, title = Get("shop"), buy = Get("buy"),
                         cancel = Get("cancel")](ui::Builder& screen) {
        screen.Panel({.name = "veil", .anchor = ui::Fill, .color = {0, 0, 0, 0.55f}});
        const auto sheet = screen.Panel({.picture = "ui/rounded",
                                         .at = {0, 40},
                                         .size = {1180, 460},
                                         .anchor = ui::Bottom,
                                         .pivot = {0.5f, 0}});
        sheet.Image({.picture = "icons/shop_bag", .at = {-470, 80}, .size = {150, 150}});
        sheet.Text({.text = title,
                    .at = {-40, 80},
                    .size = {620, 100},
                    .fontSize = 60,
                    .color = Ink,
                    .align = engine::TextAlign::MiddleLeft});
        sheet.Text({.text = price,
                    .at = {360, 80},
                    .size = {340, 100},
                    .fontSize = 64,
                    .color = Ink,
                    .align = engine::TextAlign::MiddleRight});
        // isBought is captured by value, because the tap comes after addButton has returned.
        const auto addButton = [&](const char* name, const char* picture, const std::string& text, float x,
                                   bool isBought) {
            sheet
                .Button({.name = name,
                         .picture = picture,
                         .text = text,
                         .at = {x, -110},
                         .size = {520, 140},
                         .fontSize = 54})
                .OnClick([isBought] { engine::CloseSystemPanel(isBought); });
        };
        // The buttons stand 560 apart and are 520 wide, which leaves a gap of 40.
        addButton("cancel", "ui/button_grey", cancel, -280, false);
        addButton("buy", "ui/button_green", buy, 280, true);
    };
    // Cancel closes with false and arrives as 0, buy arrives as 1.
    engine::OpenSystemPanel(recipe, [answered](int given) { answered(given != 0); });
}

} // namespace game
