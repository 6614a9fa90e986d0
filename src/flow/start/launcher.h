#pragma once

#include <functional>

#include "engine/component.h"
#include "engine/ui/slider.h"

namespace CastleLoading {

// Leads the splash's picture from loading to its buttons.
class Launcher : public engine::Component {
public:
    engine::Ref<engine::SceneObject> mainSceneUI; // the splash's own buttons
    engine::Ref<engine::SceneObject> CastleUI, LogoImage, CastleAnim;
    engine::Ref<engine::SceneObject> Loading; // seen while it loads
    engine::Ref<engine::ui::Slider> loadingBar;

    // Plays the clip "finish" of all animators on CastleAnim and below it. 2.3 s later comes `onFinish`, and
    // then the buttons, unless that has led on.
    void LoadingFinish(std::function<void()> onFinish);
    bool isLeaving = false;

    void Created() override;
    void Started() override { Loading->SetActive(true); }
};

} // namespace CastleLoading
