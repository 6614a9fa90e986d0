#pragma once

#include <functional>

#include "engine/routine.h"
#include "engine/scene_object.h"

namespace ZVMatch3 {

// An area that waits for one tap.
class UIWaitForTap : public engine::Component {
public:
    engine::Ref<engine::SceneObject> tapContainer; // seen while it waits

    void OnTap(std::function<void()> onTap);
    engine::Routine DoWaitForTap(); // ends with the tap, or when it is hidden
    void Hide();
    void ButtonCallback_OnTap();

private:
    struct TapState {
        bool isTapped = false, isWaitingForTap = false;
        std::function<void()> onTap;
    } tapState;
};

} // namespace ZVMatch3
