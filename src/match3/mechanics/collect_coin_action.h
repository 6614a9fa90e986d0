#pragma once

#include "engine/routine.h"
#include "match3/board/board_action.h"

namespace ZVMatch3 {

class Match3Game;

// A coin flies from a cell to the counter, and counts when it lands.
class CollectCoinAction final : public BoardAction {
public:
    struct InitArguments {
        Match3Game* game = nullptr;
        Slot* chipSlot = nullptr;
        float delay = 0; // seconds
    };

    void Init(const InitArguments& arguments);
    void OnUpdate(float deltaTime) override;

private:
    engine::Routine DoAnimation();

    InitArguments initArguments;
    float deltaTime = 0;
    engine::Routine animationEnum;
    Lock* globalLock = nullptr;
    float lockedTime = 0;
    bool isUnlocked = false;
};

} // namespace ZVMatch3
