/*
 * Shows a winter win streak as a tree of stars and rewards, with a bar and a countdown. Recipe
 * builds the picture and fills the panel's references; the panel hides itself outside the season
 * and grows into view when enabled. ResetRewardTree sets the whole tree, while ShowWinStreak and
 * DoAnimation set the text, the bar and the newest star. They all read Wins, so a number meant for
 * the field wins must be there before they are called.
 */
#include "events/season/christmas_panel.h"

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"
#include "core/popups/popup_pieces.h"
#include "core/popups/popup_system.h"
#include "core/texts/custom_localization.h"
#include "engine/motion/ui_tweens.h"
#include "events/season/popup_christmas_event.h"
#include "events/season/streak_reward.h"
#include "rewards/reward_item_table.h"
#include "shop/packs/pack_utilities.h"

namespace game {

using engine::Ref;
using Season = ChristmasPanel::ChristmasEventUtility;

namespace {

// The year is the one in which the season began: a season of 2030 ends on 15 January 2031.
DateTime SeasonEnd() { return DateTime::On(Season::GetYearOfYear() + 1, 1, 15); }

} // namespace

int Season::GetYearOfYear() { return ChristmasPackUtility::GetYearOfYear(); }

bool Season::Available() {
    const DateTime now = DateTimeUtility::GetNow();
    // In January the season's year is still the previous one. With the calendar year, the date
    // would lie before 1 October and the panel would vanish at New Year.
    return now >= DateTime::On(GetYearOfYear(), 10, 1) && now <= SeasonEnd() &&
           PlayerData::Current().match3Data.level >= match3LevelToShow;
}

float Season::GetRemainingTimeInSeconds() {
    return float((SeasonEnd() - DateTimeUtility::GetNow()).TotalSeconds());
}

// A value that was set goes before the player's count, even if it is 0, so the panel can show
// another streak than the current one.
int ChristmasPanel::Wins() const { return wins.value_or(PlayerData::Current().WinStreakCount); }

void ChristmasPanel::Created() {
    // Has to be read before Enabled sets the scale to 0, as this is the size the panel grows back
    // to.
    scale = object->LocalScale().x;
    if (!Season::Available()) object->SetActive(false);
}

void ChristmasPanel::Enabled() {
    // Asked again because the season may have ended since Created.
    if (!Season::Available()) return object->SetActive(false);
    object->SetLocalScale(engine::Vec3(0));
    // A growth still under way would compete with the new one for the scale. With the default
    // values the panel stays at 0 for 0.25 seconds and then takes 0.5 to reach its size.
    engine::KillTweens(*object);
    engine::Scale(this, scale, duration).SetDelay(delay).SetEase(ease);
}

void ChristmasPanel::Started() {
    // The function itself is handed over, not its result, so the remaining time can be asked for
    // again. At the end the panel goes away.
    timeText->Begin(Season::GetRemainingTimeInSeconds,
                    {this, [](ChristmasPanel& me) { me.object->SetActive(false); }});
}

void ChristmasPanel::ShowWinStreak() {
    const int wins = Wins();
    // Whole division: 5 wins show as 2, the rewards earned so far, while the bar stands at 5/6.
    winstreakText->SetText(CustomLocalization::Get("win_streak") + " " +
                           std::to_string(wins / WinsForReward));
    winstreakSlider->Set(float(wins) / WinsOfBar);
    // Lights just the newest star and leaves the earlier ones as they are; 0 wins or more than 6
    // light none.
    if (wins >= 1 && wins <= int(tree3.size())) tree3[wins - 1]->SetActive(true);
}

void ChristmasPanel::ResetRewardTree() {
    const int wins = Wins();
    // With 3 wins, 3 / 2 = 1 hides the first reward as earned and leaves two, and the first three
    // stars are lit. Unlike ShowWinStreak this also turns stars off, as a lost streak needs.
    for (int i = 0; i < int(rewardTree.size()); i++) rewardTree[i]->SetActive(i >= wins / WinsForReward);
    for (int i = 0; i < int(tree3.size()); i++) tree3[i]->SetActive(i < wins);
    // True at 2, 4, 6 wins and so on, when a reward has just been earned; 0 would divide evenly
    // too and is excluded. The info button is hidden then.
    const bool isEarned = wins > 0 && wins % WinsForReward == 0;
    ButtonInfor->SetActive(!isEarned);
}

void ChristmasPanel::DoAnimation(engine::Callback<> onDone) {
    // Must come first, as it puts the bar at its final value and the bar is then set back by one
    // win. With 3 wins it slides from 2/6 to 3/6.
    ShowWinStreak();
    const float wins = float(Wins());
    winstreakSlider->Set((wins - 1) / WinsOfBar);
    engine::SlideTo(winstreakSlider, wins / WinsOfBar, 1).OnComplete(std::move(onDone));
}

void ChristmasPanel::ButtonInfoPress() {
    const auto popup = Popup::Open<PopupChristmasEvent>(
        PopupType::PopupChristmasEvent, {.current = Popup::CurrentPopupBehaviour::HideTemporary});
    // Open may answer without a pop-up, and then there is nothing to mark.
    if (popup) popup->liesOverPlay = true;
}

// ---- how it looks: a fir tree that the wins climb, two stars and a reward on each of its branches

namespace {

struct Branch {
    float width, height; // of the stars from the trunk, and of all above the tree's middle
};
// From the lowest branch to the highest, the order in which wins and rewards are counted. Three
// branches of two stars make the six of WinsOfBar, and the two stars per reward match
// WinsForReward, so these must change together.
constexpr Branch Branches[] = {{100, -136}, {78, -16}, {56, 88}};

void AddTree(const engine::ui::Builder& all, ChristmasPanel& panel) {
    const auto tree = all.Image({.name = "tree", .picture = "season/fir_tree", .at = {0, 40}});
    for (const Branch& branch : Branches) {
        for (float side : {-1.0f, 1.0f}) {
            const engine::Vec2 at(side * branch.width, branch.height - 12);
            tree.Image({.picture = "icons/star_empty", .at = at, .size = {54, 54}});
            // Only the full star goes into tree3; switching it off uncovers the empty one beneath.
            // Left comes before right, so win 3 is the left star of the middle branch.
            panel.tree3.push_back(tree.Image({.picture = "icons/star", .at = at, .size = {54, 54}}));
        }
        // The size before the push is this reward's index: 0, 1, then 2.
        const Reward reward = StreakReward::RewardAt(int(panel.rewardTree.size()));
        panel.rewardTree.push_back(tree.Image(
            {.picture = RewardSpriteTable::NameOf(reward.type), .at = {0, branch.height}, .size = {92, 92}}));
    }
}

Ref<ChristmasPanel> Recipe(engine::ui::Builder& build) {
    const auto all = build.Empty({.name = "season", .size = {340, 680}});
    auto panel = all.Add<ChristmasPanel>();
    AddTree(all, *panel);
    panel->winstreakText = all.Text({.at = {0, 325},
                                     .size = {300, 100},
                                     .fontSize = 46,
                                     .align = engine::TextAlign::LowerCenter,
                                     .style = Popup::Letters(Popup::Hue::Green)});
    panel->winstreakSlider = all.Slider({.picture = "ui/progress_bar",
                                         .at = {0, -232},
                                         .size = {300, 48},
                                         .fillPicture = "ui/progress_fill",
                                         .fillMargin = 8});
    // The bar only displays the streak; players must not drag it.
    panel->winstreakSlider->interactable = false;
    const auto time = all.Text({.name = "time",
                                .at = {0, -292},
                                .size = {300, 52},
                                .fontSize = 42,
                                .style = Popup::Letters(Popup::Hue::Blue)});
    panel->timeText = time.Add<CountdownText>();
    // The countdown sits on the text's own object but still has to be told which text is its own.
    panel->timeText->text = time;
    panel->ButtonInfor = all.Button({.name = "season_info",
                                     .picture = "ui/button_round",
                                     .at = {116, 226},
                                     .size = {76, 76},
                                     .icon = "icons/info",
                                     .iconSize = {60, 60}})
                             .OnClick(panel, &ChristmasPanel::ButtonInfoPress);
    return panel;
}

} // namespace

const engine::Template<ChristmasPanel> ChristmasPanelTemplate{"ChristmasPanel", Recipe};

} // namespace game
