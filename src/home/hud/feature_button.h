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
    bool isForSale = false;                  // it goes once bought, unless there is another one

    void ButtonPressed();
    virtual void Refresh(); // whenever the player comes back to it

    void Enabled() override { Refresh(); }
    void Started() override { CountDown(); }
    void Disabled() override;
    void Paused(bool) override { Refresh(); }
    void Focused(bool) override { Refresh(); }

protected:
    void CountDown();
    void Accepted();

private:
    virtual bool IsOnSale() const { return true; }
    virtual void TimeIsUp();
};

// The piggy bank's also says how full it is, and is on sale only when it has enough.
class PiggyBankButton : public FeatureButton {
public:
    engine::Ref<engine::ui::Text> valueText;

    void Refresh() override;
    // For buttons of a scene that try it out: what a won level puts in, and its purchase.
    void Stash();
    void Smash();

private:
    bool IsOnSale() const override;
    void TimeIsUp() override { Refresh(); } // missed, maybe so long ago that it is for sale again
};

} // namespace Decor
