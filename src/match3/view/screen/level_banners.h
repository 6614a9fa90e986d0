#pragma once

#include <functional>
#include <string>

#include "engine/motion/animator.h"
#include "engine/motion/tween_player.h"
#include "engine/template.h"
#include "engine/ui/text.h"

// What is announced over the board.

namespace ZVMatch3 {

// Comes with the clip "InAnimation", and goes with "OutAnimation".
class LevelBanner : public engine::Component {
public:
    engine::Ref<engine::Animator> animator;

    engine::Routine DoShow(); // it ends when the banner stands
    engine::Routine DoHide();
    void Reset(); // to "InitialState"
};

// Counts the last moves.
class MovesContainer : public LevelBanner {
public:
    engine::Ref<engine::ui::Text> label;
    float showTime = 1.2f; // seconds that it stays

    void Show(const std::string& text);
    void Update() override;

private:
    engine::Routine ShowAndHide();

    engine::Routine animation;
};

// The board has no moves left and is mixed anew.
class ShuffleContainer : public LevelBanner {};

// The level is won.
class WellDoneContainer : public engine::Component {
public:
    enum class AnimationType { InAndOout = 0, SingleAnimation = 1, Director = 2 };
    AnimationType animationType = AnimationType::SingleAnimation;
    std::string inStateName, outStateName; // clips; the second only with InAndOout
    engine::Ref<engine::Animator> animator;
    float centerDuration = 0; // seconds between the two
    engine::Ref<engine::TweenPlayer> director;

    void Show(std::function<void()> onComplete);
    void Hide();
    void Update() override;

private:
    engine::Routine Play(std::function<void()> onComplete);

    engine::Routine runningAnimation;
};

// Waits for a tap anywhere.
class GameTapToContinueContainer : public engine::Component {
public:
    void Show(std::function<void()> onTapped);
    void Hide();
    void ButtonCallback_OnTap();
    bool IsTapped() const { return isTapped; }

private:
    std::function<void()> onTapped;
    bool isTapped = false;
};

extern const engine::Template<MovesContainer> MovesBanner;
extern const engine::Template<ShuffleContainer> ShuffleBanner;
extern const engine::Template<WellDoneContainer> WellDoneBanner;
extern const engine::Template<GameTapToContinueContainer> TapToContinue;

} // namespace ZVMatch3
