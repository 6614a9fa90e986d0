#pragma once

#include <vector>

#include "engine/motion/trail.h"
#include "engine/template.h"
#include "engine/ui/canvas_group.h"
#include "match3/board/settings/tutorial_hand_settings.h"

namespace ZVMatch3 {

// A hand that shows a move: it appears, goes from one place to the other, and begins anew. Where both are the
// same it taps there.
class TutorialHandController : public engine::Component {
public:
    using Settings = TutorialHandSettings;
    struct InitArguments {
        engine::Vec3 startLocalPosition{0}, endLocalPosition{0}; // in the space of the hand's parent
        bool repeat = false;
        Settings settings;
    };

    std::vector<engine::Ref<engine::SceneObject>> widgetsToHide; // as each round begins
    engine::Ref<engine::SceneObject> handContainer;
    engine::Ref<engine::TrailRenderer> trail;
    engine::Ref<engine::ui::CanvasGroup> handAlpha;

    void Show(const InitArguments& arguments);
    void Hide();
    void Update() override { animation.Step(); }

private:
    engine::Routine Animate();
    engine::Routine ScaleIn();
    engine::Routine Move();

    InitArguments initArguments;
    engine::Routine animation;
};

extern const engine::Template<TutorialHandController> TutorialHand;

} // namespace ZVMatch3
