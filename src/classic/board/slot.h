#pragma once

#include <array>

#include "classic/board/slot_for_chip.h"
#include "classic/board/slot_gravity.h"
#include "classic/board/slot_jelly.h"
#include "classic/board/slot_milk.h"
#include "classic/levels/board_position.h"
#include "engine/draw/sprite_renderer.h"

namespace classic {

class BlockInterface;
class Chip;
class RockCandy;

// A cell of the classic board: where it lies, who its neighbours are, what stands on it. What else it does
// has a component of its own on the same object, reached through it:
//
//     slot->jelly->PaintJelly();
class Slot : public engine::Component {
public:
    int x = 0, y = 0;         // they change when cells move
    bool gravity = true;      // pieces fall into it and out of it; blockers that fill it take that away
    bool canBeCrush = true;   // a hit has an effect
    bool canBeControl = true; // the player may move its piece
    bool IsControlLock = false;
    bool generator = false; // new pieces come from here
    bool teleportTarget = false;
    bool bringDownEndSlot = false; // what is to be brought down leaves here
    bool isSafeObs = false;        // no blocker comes here by itself

    engine::Ref<SlotForChip> slotForChip; // holds its piece
    engine::Ref<SlotGravity> slotGravity; // lets it fall
    engine::Ref<SlotJelly> jelly;
    engine::Ref<SlotMilk> milk;
    engine::Ref<BlockInterface> block;

    void Created() override;
    void Initialize(); // when all cells are there: finds its neighbours

    // ---- neighbours: none beyond a wall
    engine::Ref<Slot> operator[](Side side) const { return nearSlot[size_t(side)]; }
    void SetWall(Side side);                                           // cuts the way in both directions
    void SetDropWall(Side side) { dropWallMask[size_t(side)] = true; } // pieces don't fall through it
    bool IsExistDropWall() const;                                      // where it drops to
    void ForgetNeighbours();                                           // before they are found anew
    std::array<engine::Ref<Slot>, Utils::SideCount> nearSlot;
    std::array<bool, Utils::SideCount> wallMask{}, dropWallMask{};

    // ---- what it holds; the board's record follows
    void SetChip(engine::Ref<Chip> piece); // none empties it
    engine::Ref<Chip> GetChip() const { return slotForChip ? slotForChip->chip : engine::Ref<Chip>(); }
    void SetBlock(engine::Ref<BlockInterface> b);
    engine::Ref<BlockInterface> GetBlock() const { return block; }

    // ---- falling: these sides are seen from a piece that falls
    DropDirection dropDirection = DropDirection::Down;
    bool DropLock = false; // pieces don't slide away sideways
    enum Relative { DropUp, DropDown, DropLeft, DropRight, DropDownLeft, DropDownRight };
    Side SideOf(Relative where) const;
    engine::Ref<Slot> GetNearSlotDropUp() const { return (*this)[SideOf(DropUp)]; }
    engine::Ref<Slot> GetNearSlotDropDown() const { return (*this)[SideOf(DropDown)]; }
    engine::Ref<Slot> GetNearSlotDropLeft() const { return (*this)[SideOf(DropLeft)]; }
    engine::Ref<Slot> GetNearSlotDropRight() const { return (*this)[SideOf(DropRight)]; }
    engine::Ref<Slot> GetNearSlotDropDownLeft() const { return (*this)[SideOf(DropDownLeft)]; }
    engine::Ref<Slot> GetNearSlotDropDownRight() const { return (*this)[SideOf(DropDownRight)]; }
    Side GetSideSlotHead() const { return SideOf(DropUp); }
    engine::Ref<Slot> GetNearSlotDropHead() const; // the neighbour that drops into it
    bool TakesChip() const { return gravity && !isPausingGravity && !GetChip(); } // one may fall into it
    bool GetShadow() const { return slotGravity && slotGravity->shadow; }
    bool GetChipShadow() const; // a piece is on its way from above

    bool IsPausingGravity() const { return isPausingGravity; }
    void PauseGravity(float time); // 0: until ResumeGravity
    void ResumeGravity();

    // ---- what lies on it
    bool IsPaintedJelly = false; // or is about to be
    bool isFillSweet = false;    // milk flows in
    bool IsFilledSweet = false;  // it is full of milk
    bool isRailRoad = false;
    engine::Ref<Slot> railNextSlot;

    // ---- rock candy
    engine::Ref<RockCandy> rockCandy;
    void GenerateRockCandy(int level);
    void RockCandyCrush();
    void RockCandyRemove();
    void RockCandyFill() {} // the opponent's: there is no opponent
    bool IsExistRockCandy() const;

    void SetSlotBackground(int index);
    void SetPositionByGrid();

private:
    bool isPausingGravity = false;
    engine::Running pause;

    engine::Routine EndPause(float time);
};

} // namespace classic
