#pragma once

#include "core/scenes/visibility_helper.h"
#include "engine/motion/animator.h"
#include "engine/template.h"
#include "engine/ui/builder.h"

namespace ZVMatch3 {

// Does the player enjoy the game, and would they rate it? Beside it stands a shorter pop-up that only asks
// for the rating.
class RatingScreen : public engine::Component {
public:
    std::vector<engine::Ref<engine::SceneObject>> widgetsToHide;
    VisualStyleSet buttonStyle, clickToContinueStyle;
    engine::Ref<engine::Animator> mainAnimation;
    std::string inState;
    engine::Ref<engine::ui::Text> mainlabel, yesLabel, noLabel;
    float minTimeBeforeClick = 0; // seconds that each step must be seen before it takes an answer
    engine::Ref<engine::SceneObject> popUpRate; // the shorter one

    void Init();
    void ButtonPress(bool success); // an answer to the current step
    void ButtonCallback_OnYes();    // on to the shorter one
    void ButtonCallback_OnNo();
    void Clickrate(); // the buttons of the shorter one
    void ClickNo();
    void ClickLater() { ClickNo(); }

    void Enabled() override { Init(); }
    void Update() override;

private:
    void ShowYesNo(const std::string& yesText, const std::string& noText);
    void PlayInState();
    engine::Routine Ask();
    engine::Routine WaitForButtonPress();
    void End(bool isLike, bool isGoingToRate);

    struct ButtonState {
        bool isActive = false, isAccepted = false, isDone = false;
        float time = 0;
    } buttonState;
    engine::Routine animation;
};

extern const engine::Template<RatingScreen> RatingScreenTemplate;
// The shorter pop-up, whose buttons that screen hears.
engine::Ref<engine::SceneObject> AddRatePopup(const engine::ui::Builder& build,
                                              engine::Ref<RatingScreen> screen);

} // namespace ZVMatch3
