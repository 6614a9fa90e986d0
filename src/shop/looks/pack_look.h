#pragma once

#include <vector>

#include "shop/looks/goods.h"

// A pack of goods for a limited time: a suitcase that is ready to leave.
namespace game {

constexpr int PackDiscount = 50; // in percent, of all of them

struct PackSettings {
    const char* productId;            // whose goods lie in it, up to six
    std::string title;                // its text's key
    std::string suitcase = "brown";   // or blue, purple, green, red
    Popup::Hue hue = Popup::Hue::Red; // of its ribbon
    Popup::Mood mood = Popup::Mood::Sea;
    std::string guest; // a picture that sits on it in place of the chick
    std::string hat;   // of the chick
};
extern const PackSettings StarterPack, LargeStarterPack, WeeklyPack, MonthlyPack, HalloweenPack,
    ChristmasPack;

struct PackLook {
    engine::Ref<engine::ui::RectTransform> lightTransform, startPos; // the point from which goods fly out
    std::vector<engine::Ref<engine::ui::RectTransform>> rewards;     // at their resting places
    engine::Ref<engine::ui::Button> buy, close;
    engine::Ref<engine::ui::Text> title, priceText, fakePriceText, timeText;
    engine::Ref<engine::SceneObject> timeObject;
};
PackLook AddPackLook(const engine::ui::Builder& place, const PackSettings& settings);

// The starter's two, side by side; time and close button are the first one's.
struct StarterPackLook {
    PackLook small, large;
};
StarterPackLook AddStarterPackLook(const engine::ui::Builder& place);

} // namespace game
