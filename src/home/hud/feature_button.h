#pragma once

#include "core/scenes/countdown_text.h"
#include "engine/ui/builder.h"
#include "rewards/features.h"

namespace Decor {

// A button of the home that leads to an offer or event. Its parts may be missing: most have only some of
// them.
class FeatureButton : public engine::Component {
public:
    game::Feature feature = game::Feature::DailyBonus;
    engine::Ref<game::CountdownText>
        countdown;                           // to the end of the offer; the button goes unless it begins anew
    engine::Ref<engine::SceneObject> notice; // something waits there
    // Of the piggy bank: how far it is, and the light behind it when it can be bought.
    engine::Ref<engine::ui::Text> valueText;
    engine::Ref<engine::SceneObject> fullButton;
    bool isForSale = false; // it goes once bought, unless there is another one

    void ButtonPressed();

    void Started() override;
    void Paused(bool) override { Refresh(); }
    void Focused(bool) override { Refresh(); }

private:
    void Refresh();
    void ShowPig();
    void CountDown();
    void TimeIsUp();
    void Accepted();
};

} // namespace Decor
