/*
 * Turns a kind of goods into the spot where its counter stands, first relative to a corner of the
 * screen, then as a point in the world.
 */
#include "rewards/counter_places.h"

#include "core/popups/popup_system.h"

namespace game {

const CounterPlace& CounterOf(RewardType type) {
    switch (type) {
    case RewardType::CurrencyCoin: return CoinCounter;
    case RewardType::CurrencyGem: return GemCounter;
    case RewardType::CurrencyStamina:
    case RewardType::CurrencyStaminaInf: return LivesCounter;
    // All kinds but coins, gems and lives share the booster panel.
    default: return BoosterPanel;
    }
}

engine::Vec3 CounterPositionOf(RewardType type) {
    const CounterPlace& place = CounterOf(type);
    const auto& screen = Popup::PopupSystem::Instance()->rootTransform;
    const engine::Rect box = screen->Box();
    // The anchor is a fraction of the screen: multiplied by its size and added to the box's own
    // corner, it gives the point from which `at` is measured.
    const engine::Vec2 corner = engine::Vec2(box.x, box.y) + place.anchor.min * screen->Size();
    return screen->object->ToWorld(engine::Vec3(corner + place.at, 0));
}

} // namespace game
