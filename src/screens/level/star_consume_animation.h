#pragma once

#include <functional>

#include "engine/template.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"

namespace ZVMatch3 {

struct StarConsumeSettings;

// A star leaves its counter for the thing that it has bought, and goes out there in a flash. Make it on the
// screen that shows the counter.
class StarConsumeAnimation : public engine::Component {
public:
    struct InitParams {
        engine::Vec3 target{0};                         // of the bought thing, in the world
        std::function<void(float delay)> animateTarget; // the thing's own part; may be missing
        std::function<void()> onEnd;
    };
    struct Star {
        engine::Ref<engine::SceneObject> place; // moves and grows, with both
        engine::Ref<engine::ui::Image> whiteOutImage;
        engine::Ref<engine::ui::CanvasGroup> mainGroup;
    } star;
    engine::Ref<engine::SceneObject> originStarTransform; // the counter's star

    void Show(const InitParams& params);
    void Update() override { animationEnumerator.Step(); }

    static const StarConsumeSettings& Settings();

private:
    engine::Routine Play(InitParams params);

    engine::Routine animationEnumerator;
};

extern const engine::Template<StarConsumeAnimation> StarConsumeTemplate;

} // namespace ZVMatch3
