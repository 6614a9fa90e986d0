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
    // To the end of the offer; the button goes unless it begins anew.
    engine::Ref<game::CountdownText> countdown;
    engine::Ref<engine::SceneObject> notice; // something waits there
    engine::Ref<engine::SceneObject> rays;   // behind it, while something is for sale
    engine::Ref<engine::ui::Text> valueText; // how far the piggy bank is
    bool isForSale = false;                  // it goes once bought, unless there is another one

    void ButtonPressed();
    void Refresh(); // whenever the player comes back to it
    // For buttons of a scene that try out the piggy bank: what a won level puts in, and its purchase.
    void Stash();
    void Smash();

    void Enabled() override { Refresh(); }
    void Started() override { CountDown(); }
    void Disabled() override;
    void Paused(bool) override { Refresh(); }
    void Focused(bool) override { Refresh(); }

private:
    void ShowPig(); // its gems, and the time to buy it
    void CountDown();
    void TimeIsUp();
    void Accepted();
};

} // namespace Decor
