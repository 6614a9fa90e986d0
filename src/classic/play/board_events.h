#pragma once

#include <vector>

#include "classic/levels/board_position.h"
#include "classic/levels/board_regions.h"
#include "engine/component.h"
#include "engine/motion/ease.h"

namespace classic {

class Slot;

struct FromToCoordinate {
    int FromX = 0, FromY = 0, ToX = 0, ToY = 0;
};

// What the board does by itself between two turns: rails carry, parts of it slide and turn, crows hop, bags
// shoot, slimes grow. Each ends when the board has come to rest; only the slimes still grow then.
class BoardEvents : public engine::Component {
public:
    bool canMakeChocolateJail = true; // pastry bags may shoot
    int magicalCrowHitCount = 0, chameleonColorChanged = 0;
    float movingSlotTime = 1; // how fast the ground is scrolled, and how
    engine::Ease movingSlotEase = engine::Ease::Linear;

    engine::Routine DoMoveRailBoard();
    engine::Routine DoMoveBoard(bool firstMove);     // what was hit in this turn; all at the start of a level
    engine::Routine DoRotationBoard(bool firstMove); // likewise
    // Instead, for a level that shows its regions and leaves them where they are.
    engine::Routine DoScaleMovingBoard(const MapDataMovingSlot& region);
    engine::Routine DoScaleRotationBoard(const MapDataRotationSlot& region);
    engine::Routine DoMoveCrow();
    engine::Routine DoShotPastryBag();
    engine::Routine DoBreedingSlime();
    engine::Routine DoChameleonChangeColor();
    engine::Routine DoMatchEndProcess(); // full candy factories, then digging
    engine::Routine DoBombCandyFactory();

    // One move for each cell, in an order in which none lands on one that has still to leave.
    static std::vector<FromToCoordinate> GetMovingPathEachSlot(const MapDataMovingSlot& region);
    static std::vector<FromToCoordinate> GetRotationPath(const MapDataRotationSlot& region);
    void ActiveNumberChocolate(int inOrder);
    bool CheckDiggingCondition(); // whether the ground is to be scrolled on; sets how fast

private:
    engine::Routine MoveRails();
    void CarryOn(engine::Ref<Slot> railStart);
    engine::Routine MoveRegions(bool firstMove);
    engine::Routine TurnRegions(bool firstMove);
    engine::Routine MoveCrows();
    engine::Routine Turn(size_t index);
    engine::Routine Swell(BoardPosition center, std::vector<FromToCoordinate> cells);
    void MoveGenerators(const std::vector<FromToCoordinate>& moves);
};

} // namespace classic
