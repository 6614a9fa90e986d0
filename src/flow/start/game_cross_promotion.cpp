#include "flow/start/game_cross_promotion.h"

#include "engine/app.h"
#include "engine/device.h"

namespace game {

void GameCrossPromotion::Enabled() {
    const int count = int(sprites.size());
    if (count > 1) banner->sprite = sprites[size_t(engine::App::Get().freeRandom.Range(0, count))];
}

void GameCrossPromotion::ButtonPressed() {
    engine::Device& device = engine::Device::Get();
    if (gplink.empty() || !device.OpenApp(gplink)) device.OpenWeb(weblink);
}

} // namespace game
