#pragma once

#include <memory>

#include "engine/component.h"
#include "engine/scenes.h"
#include "engine/ui/slider.h"
#include "flow/start/launcher.h"

namespace game {

// Leads from the app's start to the home. The first run stops at the splash's buttons, later ones go on by
// themselves:
//
//     consent is settled -> the bar fills -> perhaps an ad -> 1 s -> 2.3 s of animation -> Play, or the buttons
class GameStartController : public engine::Component {
public:
    static constexpr int giam_movecount = 5; // moves that the levels 15 to 200 lose, from the first Play on
    engine::Ref<engine::ui::Slider> loading;
    engine::Ref<CastleLoading::Launcher> launcher;

    void DoLoad(float time) { Run(DoLoading(time)); } // seconds for the bar, roughly
    engine::Routine DoLoading(float time);
    // The same, but loads the home behind the splash and goes there without a word.
    engine::Routine AutoLoadNextScene(float time);

    void Play(); // once
    void Language();
    void PrivacyPolicy();

    void Created() override;
    void Started() override;

private:
    static bool HasPlayedBefore();
    engine::Routine FillBar(float time);
    static void OfferAppOpenAd();
    void KeepFirstPlay() const;
    void AfterAnAd(std::function<void()> action) const;

    bool isLoading = false;
};

} // namespace game
