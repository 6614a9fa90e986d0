/*
 * Picks a random picture whenever the banner appears, and on a press tries the store's app before
 * the web page.
 */
#include "flow/start/game_cross_promotion.h"

#include "engine/app.h"
#include "engine/system/device.h"

namespace game {

void GameCrossPromotion::Enabled() {
    // With one picture or none there is nothing to pick, so the banner keeps what it has.
    if (sprites.size() > 1) banner->sprite = engine::OneOf(sprites, engine::App::Get().freeRandom);
}

void GameCrossPromotion::ButtonPressed() {
    engine::Device& device = engine::Device::Get();
    if (gplink.empty() || !device.OpenApp(gplink)) device.OpenWeb(weblink);
}

} // namespace game
