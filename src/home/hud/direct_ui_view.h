#pragma once

#include <vector>

#include "core/scenes/ui_edge_snap_position.h"
#include "engine/ui/builder.h"
#include "home/hud/feature_button.h"

namespace Decor {

// The home's own controls around the edges of the screen. They slide out when something lies over the room.
class DirectUIView : public engine::Component {
public:
    // A control, and where it hides: so many times its own size from the edge at which it is anchored.
    struct Part {
        engine::Ref<engine::ui::RectTransform> rect;
        engine::Vec2 hides;
    };
    Part currencyPanel;
    std::vector<Part> parts;
    std::vector<engine::Ref<FeatureButton>> features;
    engine::Ref<engine::ui::Image> playFace;
    engine::Ref<engine::ui::Text> playLevel;
    float animateDuration = 0.25f;

    void Show();
    void Hide(bool withCurrencyPanel); // or it comes, where it was hidden

    void Created() override;
    void Started() override;

private:
    game::UIEdgeSnapPosition currencyPosition;
    std::vector<game::UIEdgeSnapPosition> positions;
};

} // namespace Decor
