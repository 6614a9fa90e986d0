#pragma once

#include <array>

#include "core/player/match3_enums.h"
#include "engine/ui/builder.h"

// Boosters that are taken along before a level.
namespace classic {

// From which level on they can be used.
namespace BoosterUtility {
int GetHeadStartUnlockLevel(int index);
int GetIngameUnlockLevel(Match3::BoosterType type);
} // namespace BoosterUtility

class HeadStartBoosterView : public engine::Component {
public:
    engine::Ref<engine::ui::Image> iconImage, countBgImage, tickButton;
    engine::Ref<engine::ui::Text> countText;
    engine::Ref<engine::SceneObject> costGameObject;
    bool available = true;

    void Disable(engine::Color color); // of its pictures from now on
    void SetCount(int count);          // without one: the price
    void SetSelected(bool isSelected);
};

// Three of them. One that is missing is bought by a tap, for gems.
class HeadStartBoosterRow : public engine::Component {
public:
    static constexpr int Price = 20;
    std::array<engine::Ref<HeadStartBoosterView>, 3> headStartBoosterViews;
    std::array<bool, 3> boosterSelected{};

    void OnBoosterPressed(int index);

private:
    void Toggle(size_t which);
    void Buy(size_t which);
};

} // namespace classic
