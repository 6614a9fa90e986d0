#pragma once

#include "engine/template.h"
#include "engine/ui/image.h"

namespace ZVMatch3 {

// The settings of the room and car screens; in a level PopupSetting opens. Many quick touches on one place
// make the player a tester, or no longer one. It is on the stack as "InGameSettingsScreen", and once more as
// a pop-up beside it.
class InGameSettingsScreen : public engine::Component {
public:
    engine::Ref<engine::ui::Image> testerImage; // seen by testers
    int tries = 10;                             // one touch more does it
    float waitSeconds = 1;                      // after which they are counted anew

    void Init();
    void ButtonCallback_OnExit();
    void _ButtonCallback_OnExit(); // of the pop-up
    void ButtonCallback_OnRate();
    void ButtonCallback_OnTerms();
    void ButtonCallback_OnTesterClick();
    void Enabled() override;

private:
    double lastClickTime = 0;
    int clicks = 0;
};

extern const engine::Template<InGameSettingsScreen> InGameSettingsTemplate, InGameSettingsPopup;

} // namespace ZVMatch3
