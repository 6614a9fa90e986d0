/*
 * Shows an ad in a system panel and tells the requester how it ended. ShowAdPanel fetches the
 * texts and packs them with the settings into a recipe, which builds the picture, the frame and an
 * AdPanel. That component counts the seconds down, writes them into the frame and opens the way
 * out when they are over. Closing sends a number made of two bits, which is turned into an
 * AdPanelEnd for the callback.
 */
#include "services/ads/ad_panel.h"

#include <cmath>

#include "core/scenes/overlay.h"
#include "core/scenes/screen_fitting.h"
#include "core/texts/custom_localization.h"
#include "engine/motion/tween_player.h"
#include "engine/system/device.h"
#include "engine/system/system_panel.h"
#include "engine/texts.h"
#include "services/ads/ad_creative.h"

namespace game {
namespace {

namespace ui = engine::ui;
using engine::Ref;

// Single bits, so that both fit into one number: 3 is watched and clicked, 0 is closed early
// without a click.
constexpr int Watched = 1, Clicked = 2; // parts of the panel's answer

// Counts down, and knows what the ad has earned so far.
struct AdPanel : engine::Component {
    // Seconds to go. Zero or less means that the ad was watched, which Close relies on.
    float left = 0;
    bool closesItself = false, hasReward = false, isClicked = false;
    std::string rewardIn, rewardEarned; // "xxx" stands for the seconds
    Ref<ui::Text> countdown;
    Ref<ui::Button> close;

    // Sets the first text without waiting for an update, and ends at once if the length is zero.
    void Started() override { Pass(0); }

    void Update() override {
        // Stops as soon as the time is over, so End runs once. The unscaled time goes on while the
        // game stands still.
        if (left > 0) Pass(engine::App::Get().clock.unscaledDeltaTime);
    }

    void Pass(float seconds) {
        left -= seconds;
        if (left > 0)
            ShowLeft();
        else
            End();
    }

    void ShowLeft() {
        std::string text = hasReward ? rewardIn : "xxx";
        // Rounds up, so 4.2 seconds are shown as 5, and a 0 never appears.
        engine::ReplaceAll(text, "xxx", std::to_string(int(std::ceil(left))));
        countdown->SetText(text);
    }

    void End() {
        countdown->SetText(rewardEarned);
        // The parent is the pill around the text. With a reward it stays and says that this has
        // been earned; otherwise there is nothing left to say.
        if (!hasReward) countdown->object->Parent()->SetActive(false);
        close->object->SetActive(true);
        if (closesItself) Close();
    }

    void Click() { isClicked = true; }
    // Closed with 2 seconds to go after a click, this gives 2; closed at the end without a click,
    // it gives 1.
    void Close() { engine::CloseSystemPanel((left <= 0 ? Watched : 0) | (isClicked ? Clicked : 0)); }
};

// It hops for ever, as toys in ads do.
void LetHop(const ui::Builder& at) {
    at.Add<engine::TweenPlayer>()->make = [](engine::SceneObject& o) {
        // Read when the tween is made, so the hop starts from where the picture was laid out. One
        // round takes 0.35 + 0.35 + 0.25 = 0.95 seconds.
        const float ground = o.LocalPosition().y;
        return engine::Sequence()
            .Append(engine::MoveLocalY(o, ground + 60, 0.35f).SetEase(engine::Ease::OutQuad))
            .Append(engine::MoveLocalY(o, ground, 0.35f).SetEase(engine::Ease::InQuad))
            .Wait(0.25f)
            .SetLoops(engine::Endless);
    };
}

void AddCreative(const ui::Builder& all, const AdCreative& creative, const std::string& play,
                 Ref<AdPanel> ad) {
    all.Image({.picture = creative.background}).Add<BackgroundFitCamera>();
    const auto stage = all.Image({.picture = "ui/card", .at = {-330, -10}, .size = {620, 620}});
    LetHop(
        stage.Image({.picture = creative.picture, .at = {0, -20}, .size = {400, 400}, .keepsAspect = true}));

    all.Text({.text = creative.name,
              .at = {390, 190},
              .size = {760, 220},
              .fontSize = 104,
              .style = {.outline = 0.08f, .outlineColor = Ink}});
    const auto stars = all.Row({.at = {390, 40}, .spacing = 12});
    for (int i = 0; i < 5; i++)
        stars.Image({.picture = i < 4 ? "icons/star" : "icons/star_empty", .size = {76, 76}});
    // A click is only remembered. The panel stays open, and the requester hears of it when it
    // closes.
    all.Button({.name = "install",
                .picture = "ui/button_green",
                .text = play,
                .at = {390, -150},
                .size = {440, 150},
                .fontSize = 64})
        .OnClick(ad, &AdPanel::Click);
}

// Says that it is an ad and how long it takes, and holds the way out.
void AddFrame(const ui::Builder& all, const std::string& mark, Ref<AdPanel> ad) {
    all.Image({.picture = "ui/counter_pill",
               .at = {50, -44},
               .size = {220, 76},
               .anchor = ui::TopLeft,
               .pivot = {0, 1}})
        .Text({.text = mark, .anchor = ui::Fill, .margin = {24, 8, 24, 8}, .fontSize = 38});
    // Wide enough for the sentence about the reward, or just for the bare number of seconds.
    const auto pill = all.Image({.picture = "ui/counter_pill",
                                 .at = {-170, -44},
                                 .size = {ad->hasReward ? 460.0f : 120.0f, 76},
                                 .anchor = ui::TopRight,
                                 .pivot = {1, 1}});
    ad->countdown =
        pill.Text({.name = "countdown", .anchor = ui::Fill, .margin = {24, 8, 24, 8}, .fontSize = 38});
    const auto close = all.Button({.name = "close",
                                   .picture = "ui/button_close",
                                   .at = {-44, -30},
                                   .anchor = ui::TopRight,
                                   .pivot = {1, 1}});
    close.OnClick(ad, &AdPanel::Close);
    ad->close = close;
    // An ad without a reward can't be left before End shows this button. One with a reward has it
    // from the beginning, at the price of the reward.
    if (!ad->hasReward) close.Hidden();
}

} // namespace

void ShowAdPanel(const AdPanelSettings& settings, std::function<void(AdPanelEnd)> closed) {
    using CustomLocalization::Get;
    // Captures by value, so the recipe doesn't depend on the caller's settings or on locals of
    // this function when it is run.
    const auto recipe = [settings, hasDesktop = engine::Device::Get().hasDesktop, mark = Get("ad"),
                         play = Get("play"), rewardIn = Get("ad_reward_in"),
                         rewardEarned = Get("ad_reward_earned")](ui::Builder& screen) {
        const auto all = screen.Panel({.name = "ad", .anchor = ui::Fill, .color = engine::White});
        const auto ad = all.Add<AdPanel>();
        ad->left = settings.length;
        // AddFrame reads this for the width of the pill and for the close button, so it must be
        // set before that call.
        ad->hasReward = settings.hasReward;
        ad->closesItself = !hasDesktop;
        ad->rewardIn = rewardIn;
        ad->rewardEarned = rewardEarned;
        AddCreative(all, CreativeOf(settings.adUnitId), play, ad);
        // Also fills in the countdown and the close button, which AdPanel uses from Started on.
        AddFrame(all, mark, ad);
    };
    // Takes the number from AdPanel::Close apart again.
    const auto ended = [closed](int answer) { closed({(answer & Watched) != 0, (answer & Clicked) != 0}); };
    constexpr bool hidesGame = true;
    engine::OpenSystemPanel(recipe, ended, hidesGame);
}

} // namespace game
