#pragma once

#include "core/scenes/visibility_helper.h"
#include "engine/ui/builder.h"

namespace ZVMatch3 {

// The lives, or without one the time until the next; while they are free, how long that lasts.
class LivesCountDisplay : public engine::Component {
public:
    std::vector<engine::Ref<engine::SceneObject>> widgetsToHide;
    VisualStyleSet livesCountStyle, infiniteEnergyCountStyle, fullLivesCountStyle;
    engine::Ref<engine::ui::Text> livesText;
    engine::Ref<engine::ui::Text> heartsLivesText; // their number, when that text says that they are full
    float regenerationIntervalSeconds = 1;         // between two looks at them

    void UpdateVisualy();
    void Enabled() override;
    void Update() override;

private:
    VisibilityHelper visibility;
    float time = 0;
};

// On a pill with a heart and a text.
void BuildLivesCount(const engine::ui::Builder& pill, engine::SceneObject& heart,
                     engine::Ref<engine::ui::Text> text);

} // namespace ZVMatch3
