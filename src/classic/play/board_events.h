#pragma once

#include <map>
#include <vector>

#include "classic/levels/board_position.h"
#include "classic/levels/board_regions.h"
#include "engine/component.h"
#include "engine/motion/ease.h"

namespace classic {

struct FromToCoordinate {
    int FromX = 0, FromY = 0, ToX = 0, ToY = 0;
};

// What the board does by itself between two turns: rails carry, parts of it slide and turn, crows hop, bags
// shoot, slimes grow. Each ends when the board has come to rest.
class BoardEvents : public engine::Component {
public:
    bool canMakeChocolateJail = true; // pastry bags may shoot
    int magicalCrowHitCount = 0, chameleonColorChanged = 0;
    float movingSlotTime = 1; // how fast the ground is scrolled, and how
    engine::Ease movingSlotEase = engine::Ease::Linear;

    engine::Routine DoMoveRailBoard();
    engine::Routine DoMoveBoard(bool firstMove);
    engine::Routine DoRotationBoard(bool firstMove);
    engine::Routine DoMoveCrow();
    engine::Routine DoShotPastryBag();
    engine::Routine DoBreedingSlime();
    engine::Routine DoChameleonChangeColor();
    engine::Routine DoMatchEndProcess(); // full candy factories, then digging
    engine::Routine DoBombCandyFactory();

    std::vector<FromToCoordinate> GetMovingPathEachSlot(const MapDataMovingSlot& region) const;
    std::vector<FromToCoordinate> GetRotationPath(const MapDataRotationSlot& region) const;
    void ActiveNumberChocolate(int inOrder);
    bool CheckDiggingCondition(); // whether the ground is to be scrolled on; sets how fast
};

} // namespace classic
