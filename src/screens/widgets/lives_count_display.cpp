/*
 * Shows the player's lives on a pill, with a number or an infinity sign on the heart beside it.
 * UpdateVisualy reads EnergyManager afresh, picks one text and one style, and then switches the
 * widgets. Enabled calls it at once and Update repeats it at intervals, which keeps the countdowns
 * moving. BuildLivesCount makes the widgets and ties them to the styles.
 */
#include "screens/widgets/lives_count_display.h"

#include "core/basics/frame_time.h"
#include "core/inventory/energy_manager.h"
#include "core/popups/popup_pieces.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/texts/custom_localization.h"
#include "core/texts/zv_format.h"

namespace ZVMatch3 {

void LivesCountDisplay::UpdateVisualy() {
    EnergyManager& energy = EnergyManager::Instance();
    const int lives = energy.OwnedPlayCoins();
    // The plain style is the fallback for a number and for the countdown without lives.
    // BuildLivesCount gives it nothing to show, so the heart then stays bare.
    const VisualStyleSet* style = &livesCountStyle;
    std::string text = std::to_string(lives);
    // Free energy comes first: its remaining time is shown however many lives there are.
    if (energy.IsLimitedFreeEnergyActive()) {
        style = &infiniteEnergyCountStyle;
        text = ZVFormat::FormatTimeSpan(energy.LimitedEnergyTimespanLeft());
    } else if (lives < 1) {
        text = ZVFormat::FormatTimeSpan(game::TimeSpan::FromSeconds(energy.SecToNextCoin()));
    } else if (energy.IsFullLives()) {
        style = &fullLivesCountStyle;
        ZVUtil::ChangeText(heartsLivesText, lives);
        text = game::CustomLocalization::Get("full");
    }
    ZVUtil::ChangeText(livesText, text);
    // Everything is hidden before the style shows its own, so nothing of the previous state stays.
    visibility.Clear();
    visibility.SetActive(widgetsToHide, false);
    style->Apply(visibility);
    visibility.Complete();
}

void LivesCountDisplay::Enabled() {
    time = 0;
    UpdateVisualy();
}

void LivesCountDisplay::Update() {
    time += FrameTime();
    if (time < regenerationIntervalSeconds) return;
    // The excess is dropped: at an interval of 1 and frames of 0.3 s, it looks again after 1.2 s.
    time = 0;
    UpdateVisualy();
}

void BuildLivesCount(const engine::ui::Builder& pill, engine::SceneObject& heart,
                     engine::Ref<engine::ui::Text> text) {
    namespace ui = engine::ui;
    const ui::Builder on(heart);
    const auto display = pill.Add<LivesCountDisplay>();
    display->livesText = text;
    const auto count = on.Text({.name = "count",
                                .text = "5",
                                .at = {0, 2},
                                .size = {60, 54},
                                .fontSize = 46,
                                .style = Popup::Letters(Popup::Hue::Red)});
    const auto free = on.Image({.name = "free", .picture = "icons/infinity", .size = {64, 64}});
    display->heartsLivesText = count;
    display->widgetsToHide = {&count.Object(), &free.Object()};
    display->fullLivesCountStyle.shown = {&count.Object()};
    display->infiniteEnergyCountStyle.shown = {&free.Object()};
}

} // namespace ZVMatch3
