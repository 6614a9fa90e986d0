#pragma once

#include <any>

#include "engine/motion/tween.h"
#include "engine/ui/builder.h"

namespace Decor {

// A number that can count up or down to another one.
class CountingText : public engine::Component {
public:
    engine::Ref<engine::ui::Text> label;

    void Show(int count);
    void CountTo(int total, float seconds);
    void CountBy(int change, float seconds) { CountTo(shown + change, seconds); }
    int Shown() const { return shown; }

private:
    int shown = 0;
    engine::Tween counting;
};

// What the player has: coins, gems and lives, at the top of the home. A tap on one leads to more of it. It
// listens as soon as it is created.
class CurrencyUIView : public engine::Component {
public:
    engine::Ref<CountingText> coinText, gemText; // they may be behind the player's record for a moment
    engine::Ref<engine::ui::Text> starText;      // hidden: nothing here costs stars
    engine::Ref<engine::ui::Text> staminaText;
    engine::Ref<engine::ui::Text> staminaStatusText;     // when the next life comes
    engine::Ref<engine::ui::Text> staminaFullText;       // none is missing
    engine::Ref<engine::ui::Image> staminaInfinityImage; // in place of the number of lives
    engine::Ref<engine::SceneObject> staminaPlus;        // while a tap leads to more of them

    void PlayChangeCoinAnim(float seconds, int change) { coinText->CountBy(change, seconds); }
    void PlayChangeGemAnim(float seconds, int change) { gemText->CountBy(change, seconds); }
    void UpdateStar(int value) { starText->SetNumber(value); }
    void UpdateStamina();

    void OnCoinClicked();
    void OnGemClicked();
    void OnStaminaClicked();

    void Created() override;
    void Started() override;
    void Paused(bool) override { UpdateStamina(); }
    void Focused(bool) override { UpdateStamina(); }

private:
    engine::Routine CountDownLives();
    void ShowStamina();

    int unlimitedTime = 0; // in seconds, as it was last told: more of it may be on its way
};

} // namespace Decor
