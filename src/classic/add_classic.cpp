#include "classic/add_classic.h"

#include "classic/idle/animation_controller.h"
#include "classic/levels/map_data.h"
#include "match3/board/interfaces/board_listeners.h"

namespace classic {

void AddClassic() {
    auto& board = ZVMatch3::BoardListeners::Instance();
    board.levelPassed = [](int level) { MapData::main() = std::make_shared<MapData>(level); };
    board.leavingBoard = [] {
        if (auto animations = AnimationController::Instance())
            animations->ClearAnimationQueueGoalAndStopAllCoroutines();
    };
}

} // namespace classic
