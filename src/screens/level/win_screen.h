#pragma once

#include "core/basics/enumerators_list.h"
#include "core/inventory/zv_temp_data.h"
#include "core/scenes/component_pool.h"
#include "core/scenes/currency_panel.h"
#include "engine/motion/animator.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "match3/board/levels/win_screen_arguments.h"

namespace ZVMatch3 {

class WinScreen;

// The star that was won flies to its counter.
class WinScreenStar : public engine::Component {
public:
    engine::Ref<engine::ui::Image> image;
    engine::Ref<WinScreen> winScreen; // its parent

    void Show(WinScreen& winScreen);
    engine::Routine DoMoveTo(engine::Ref<engine::SceneObject> target);
};

// The coins that were won fly to their counter, which counts along.
class WinScreenCoins : public engine::Component {
public:
    ComponentPool<engine::ui::Image> coinsPool;
    engine::Ref<engine::ui::Image> coinImage;
    engine::Ref<engine::ui::Text> coinsLabel;
    engine::Ref<WinScreen> winScreen;

    void Init(int64_t wonCoins, WinScreen& winScreen);
    void DisplayCount(int64_t count);
    engine::Routine DoMoveCoins(int count, engine::Ref<engine::SceneObject> target, int64_t startCoins,
                                int64_t endCoins);

private:
    engine::Routine DoMoveCoin(engine::Ref<engine::ui::Image> coin, engine::Vec3 target, int64_t coinCount);
};

// After a won level: waits for a tap, and brings star and coins to the counters. Both are credited by then.
//
//     auto win = std::make_shared<WinScreen::InitArguments>();
//     win->previousCoins = ...
//     game->StartWinAnimation(win, [win] { ... nav->GetObject<WinScreen>()->Show(win); });
class WinScreen : public engine::Component {
public:
    struct InitArguments : WinScreenInitArguments {
        engine::Ref<CurrencyPanel> currencyPanel;            // must be seen from onMiddle on
        engine::Ref<engine::SceneObject> starRect, coinRect; // where they fly to
    };

    // ---- set up by the recipe
    engine::Ref<engine::SceneObject> x3Coinbutton; // thrice the coins for an ad
    engine::Ref<engine::SceneObject> tapClicker;   // takes taps anywhere
    engine::Ref<engine::SceneObject> PopupRateGame, PopupFreeCoins;
    engine::Ref<engine::SceneObject> tapContainer; // "tap to continue"
    engine::Ref<game::UIZVParticleCreator> particles;
    std::vector<engine::Ref<engine::ui::CanvasGroup>> thingsTofadeAtEnd;
    std::vector<engine::Ref<engine::SceneObject>> thingsToHideAtEnd;
    engine::Ref<WinScreenStar> star;
    engine::Ref<engine::ui::Text> starsLabel; // how many it stands for
    engine::Ref<WinScreenCoins> coins;
    engine::Ref<engine::SceneObject> normalAnimationContainer;
    engine::Ref<engine::Animator> normalAnimator;
    float minTimeBeforeCanTap = 1; // seconds

    void Show(std::shared_ptr<InitArguments> arguments);
    void Hide();
    void ButtonCallback_OnTap();
    static void SetAlpha(const std::vector<engine::Ref<engine::ui::CanvasGroup>>& groups, float alpha);

    std::shared_ptr<InitArguments> initArguments; // of the last win
    engine::Ref<CurrencyDisplay> Display(CurrencyType type) const;

    void Update() override { animationEnum.Step(); }

private:
    void Init();
    void TakeTap();
    void AskForRating(); // after some stages
    engine::Routine DoWin();
    engine::Routine WaitForTap();
    engine::Routine FlyToCounters(std::shared_ptr<InitArguments> arguments);
    engine::Routine DoFadeOut();

    struct TapState {
        bool isTapped = false, isWaitingForTap = false;
    } tapState;
    TempData tempData;
    engine::Routine animationEnum;
};

extern const engine::Template<WinScreen> WinScreenTemplate;

} // namespace ZVMatch3
