/*
 * Fills the cards that tell what to collect. Init takes picture and number from a goal's config,
 * ShowOtherGoals from a function that another board may have set, and the recipe builds the card
 * that both write to.
 */
#include "match3/view/screen/pre_game_goal.h"

#include "core/popups/popup_pieces.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "engine/ui/builder.h"
#include "match3/board/interfaces/board_listeners.h"
#include "match3/view/screen/goal_picture.h"

namespace ZVMatch3 {
namespace {

engine::Ref<PreGameDialogGoalsPrefab> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "goal", .size = {224, 262}});
    auto goal = place.Add<PreGameDialogGoalsPrefab>();
    const Popup::GoalCard card = Popup::AddGoalCard(place, {0, 105});
    goal->image = card.picture;
    goal->label = card.count;
    return goal;
}

} // namespace

void PreGameDialogGoalsPrefab::Init(const GoalConfig& config) {
    const engine::Sprite* picture = GoalPicture(config);
    // A goal without a picture has its image switched off, while its number is still written.
    ZVUtil::SetActive(image, picture != nullptr);
    ZVUtil::SetSprite(image, picture);
    ZVUtil::ChangeText(label, config.collectCount);
}

const engine::Template<PreGameDialogGoalsPrefab> PreGameGoal{"PreGameGoal", Recipe};

bool ShowOtherGoals(game::ComponentPool<PreGameDialogGoalsPrefab>& pool) {
    const auto& other = BoardListeners::Instance().otherGoals;
    const auto goals = other ? other() : std::vector<BoardListeners::OtherGoal>();
    // Comes before the pool is cleared, so on false the cards are as they were and the caller can
    // fill them from the stage.
    if (goals.empty()) return false;
    pool.Clear();
    for (const auto& [picture, count] : goals) {
        const auto card = pool.Next();
        card->image->sprite = picture;
        ZVUtil::ChangeText(card->label, count);
    }
    pool.HideNotUsed();
    return true;
}

} // namespace ZVMatch3
