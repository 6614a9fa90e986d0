/*
 * Hangs the classic game into the callbacks of the shared BoardListeners. AddClassic lets the
 * other board load a passed level's data, stop classic animations and leave a classic game;
 * StandIn goes further and supplies level numbers, piece pictures and goals from the classic
 * levels. The callbacks look up the game and the board when they are called, so they can be set
 * before either exists.
 */
#include "classic/add_classic.h"

#include "classic/board/board_manager.h"
#include "classic/hud/collect_block_view.h"
#include "classic/idle/animation_controller.h"
#include "classic/levels/map_data.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "classic/scene/game_scene.h"
#include "core/player/player_data.h"
#include "match3/board/interfaces/board_listeners.h"

namespace classic {

void AddClassic() {
    auto& board = ZVMatch3::BoardListeners::Instance();
    board.levelPassed = [](int level) { MapData::main() = std::make_shared<MapData>(level); };
    board.leavingBoard = [] {
        if (auto animations = AnimationController::Instance())
            animations->ClearAnimationQueueGoalAndStopAllCoroutines();
    };
    board.leaveOther = [] {
        const auto game = GameMain::main();
        // False tells the caller that there was nothing to leave: no game, one not started, or one
        // that already has its result.
        if (!game || !game->isStarted || game->isGameResult) return false;
        game->Leave();
        return true;
    };
}

void StandIn() {
    LoadLevels();
    auto& board = ZVMatch3::BoardListeners::Instance();
    board.levelNumber = MapData::LevelFor;
    board.pieces = "classic/piece_{:.1}"; // by its first letter
    board.otherGoals = [] {
        const auto game = GameMain::main();
        // Without a started game this is null, and the goals come from the player's next level
        // instead.
        const auto played = game && game->isStarted ? BoardManager::main()->level : nullptr;
        const MapData next(MapData::LevelFor(game::PlayerData::Current().match3Data.level));
        std::vector<ZVMatch3::BoardListeners::OtherGoal> goals;
        for (const MapDataCollectBlock& goal : (played ? *played : next).collectBlocks) {
            const CollectBlockType kind = goal.GetCollectBlockType();
            if (goal.count <= 0 || kind == CollectBlockType::Null) continue;
            // A goal of 20 with 8 to go shows 8 in a running collect game, else 20. The check
            // above looks at the level's count, so a goal that is already met stays in the list,
            // with 0.
            const bool isRunning = played && game->goals->isCollectMode;
            goals.push_back({CollectBlockView::GetCollectSprite(kind, goal.blockType),
                             isRunning ? game->goals->Remaining(kind) : goal.count});
        }
        return goals;
    };
}

} // namespace classic
