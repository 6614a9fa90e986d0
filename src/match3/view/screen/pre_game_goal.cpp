#include "match3/view/screen/pre_game_goal.h"

#include "core/popups/popup_pieces.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "engine/ui/builder.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/interfaces/board_listeners.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/screen/goal_picture.h"
#include "match3/view/screen/level_clone.h"

namespace ZVMatch3 {

namespace {

// What counts as one, layers above all, is known to the board alone: one is made to ask it.
int CountAtStart(const GoalConfig& config, const LevelDefinition& level) {
    Match3Game board;
    board.Init(nullptr, {.isHudDissabled = true, .setRandomSeed = true});
    board.CreateBoard(CloneLevelAndApplyChanges(level, nullptr));
    return board.goals.GetChipTypeCounter(ChipTypeDef::Create(config)).countAtStart;
}

int CountOf(const GoalConfig& config, const Stage& stage) {
    if (!config.IsCollectAllPresentAtStart()) return config.collectCount;
    int count = 0;
    for (const LevelReference& reference : stage.AllLevelReferences())
        if (const LevelDefinition* level = reference.Level()) count += CountAtStart(config, *level);
    return count;
}

engine::Ref<PreGameDialogGoalsPrefab> Recipe(engine::ui::Builder& build) {
    auto place = build.Empty({.name = "goal", .size = {224, 262}});
    auto goal = place.Add<PreGameDialogGoalsPrefab>();
    const Popup::GoalCard card = Popup::AddGoalCard(place, {0, 105});
    goal->image = card.picture;
    goal->label = card.count;
    return goal;
}

} // namespace

void PreGameDialogGoalsPrefab::Init(const GoalConfig& config, const Stage& stage) {
    const engine::Sprite* picture = GoalPicture(config);
    ZVUtil::SetActive(image, picture != nullptr);
    ZVUtil::SetSprite(image, picture);
    ZVUtil::ChangeText(label, CountOf(config, stage));
}

const engine::Template<PreGameDialogGoalsPrefab> PreGameGoal{"PreGameGoal", Recipe};

bool ShowOtherGoals(game::ComponentPool<PreGameDialogGoalsPrefab>& pool) {
    const auto& other = BoardListeners::Instance().otherGoals;
    const auto goals = other ? other() : std::vector<BoardListeners::OtherGoal>();
    if (goals.empty()) return false;
    pool.Clear();
    for (const auto& [picture, count] : goals) {
        const auto card = pool.Next();
        card->image->sprite = picture;
        game::ZVUtil::ChangeText(card->label, count);
    }
    pool.HideNotUsed();
    return true;
}

} // namespace ZVMatch3
