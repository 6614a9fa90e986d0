#pragma once

#include <optional>
#include <vector>

#include "core/scenes/countdown_text.h"
#include "engine/motion/tween.h"
#include "engine/template.h"
#include "engine/ui/slider.h"

namespace game {

// The winter's event: levels won in a row earn a reward for every two. Here is how far the player has come;
// the pop-up before a level and that of the rewards show it.
class ChristmasPanel : public engine::Component {
public:
    // When the event runs, by the device's own time: from 1 October to 15 January.
    struct ChristmasEventUtility {
        static constexpr int match3LevelToShow = 26;
        static int GetYearOfYear(); // the season's, which January and February still belong to
        static bool Available();    // it runs, and the player has come so far
        static float GetRemainingTimeInSeconds();
    };

    static constexpr int WinsForReward = 2, WinsOfBar = 6;

    std::optional<int> wins; // that it shows; none: those of the player now

    // Fill it after the player's count has changed.
    void ShowWinStreak();
    void ResetRewardTree();
    // The last win is added to the bar, within a second.
    void DoAnimation(engine::Callback<> onDone = {});
    void ButtonInfoPress(); // explains the event

    void Created() override;
    void Enabled() override;
    void Started() override;

    float delay = 0.25f, duration = 0.5f; // of its appearance
    engine::Ease ease = engine::Ease::OutBack;

    engine::Ref<CountdownText> timeText;
    engine::Ref<engine::ui::Text> winstreakText;
    engine::Ref<engine::ui::Slider> winstreakSlider;          // full after six wins
    std::vector<engine::Ref<engine::SceneObject>> rewardTree; // what can still be earned, in this order
    std::vector<engine::Ref<engine::SceneObject>> tree3;      // a mark for each win
    engine::Ref<engine::SceneObject> ButtonInfor;

private:
    int Wins() const;

    float scale = 1;
};

extern const engine::Template<ChristmasPanel> ChristmasPanelTemplate;

} // namespace game
