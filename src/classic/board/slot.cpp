/*
 * Keeps a cell's links to its neighbours, its piece, its blocker and its pauses in falling.
 * Questions about falling go through SideOf, which turns a direction seen from the falling piece
 * into a side of the board, and then through the neighbour links, so a wall that cuts a link also
 * cuts the fall. Changes of piece or blocker are passed on to the board's record in the same step.
 */
#include "classic/board/slot.h"

#include "classic/blockers/block_interface.h"
#include "classic/blockers/rock_candy.h"
#include "classic/board/board_manager.h"
#include "classic/levels/content_assistant.h"
#include "classic/levels/map_data.h"
#include "classic/pieces/chip.h"
#include "classic/play/cream_trail.h"
#include "classic/play/game_main.h"
#include "engine/draw/pictures.h"

namespace classic {

using engine::Ref;

void Slot::Created() {
    slotForChip = object->Get<SlotForChip>();
    slotGravity = object->Get<SlotGravity>();
    jelly = object->Get<SlotJelly>();
    milk = object->Get<SlotMilk>();
}

void Slot::Initialize() {
    const auto board = BoardManager::main();
    for (Side side : Utils::allSides) nearSlot[size_t(side)] = board->GetNearSlot(x, y, side);
    const GoalTarget goal = board->level->target;
    if (goal == GoalTarget::CreamTrail || goal == GoalTarget::CollectCracker) milk->GenerateMilkLayer();
}

// ---- neighbours

void Slot::SetWall(Side side) {
    wallMask[size_t(side)] = true;
    Ref<Slot>& near = nearSlot[size_t(side)];
    // The neighbour's way back is cut first, while the link to it is still there.
    if (near) near->nearSlot[size_t(Utils::MirrorSide(side))] = nullptr;
    near = nullptr;
}

void Slot::ForgetNeighbours() {
    nearSlot.fill(nullptr);
    wallMask.fill(false);
}

bool Slot::IsExistDropWall() const { return dropWallMask[size_t(SideOf(DropDown))]; }

Side Slot::SideOf(Relative where) const {
    using enum Side;
    // A row for each drop direction, with columns in the order of Relative. In the second row
    // pieces fall to the right: DropDown gives Right, and DropDownLeft gives BottomRight.
    static constexpr Side sides[4][6] = {{Top, Bottom, Left, Right, BottomLeft, BottomRight},
                                         {Left, Right, Bottom, Top, BottomRight, TopRight},
                                         {Right, Left, Top, Bottom, TopLeft, BottomLeft},
                                         {Bottom, Top, Right, Left, TopRight, TopLeft}};
    return size_t(dropDirection) < 4 ? sides[size_t(dropDirection)][where] : Null;
}

Ref<Slot> Slot::GetNearSlotDropHead() const {
    // A neighbour at the Top counts if it drops to the Bottom. The first that fits is taken.
    for (Side side : Utils::straightSides)
        if (auto near = (*this)[side]; near && near->SideOf(DropDown) == Utils::MirrorSide(side)) return near;
    return {};
}

bool Slot::GetChipShadow() const {
    const Ref<Slot> first = GetNearSlotDropHead();
    Ref<Slot> above = first;
    // Follows the feeding cells upstream until one has a piece; a closed or paused cell or a drop
    // wall ends the search with none.
    while (above && above->gravity && !above->IsPausingGravity() && !above->IsExistDropWall()) {
        if (above->GetChip()) return true;
        above = above->GetNearSlotDropHead();
        if (above == first) return true; // they feed each other
    }
    return false;
}

// ---- what it holds

void Slot::SetChip(Ref<Chip> piece) {
    if (!slotForChip) return;
    if (piece) return slotForChip->SetChip(piece);
    // Both ends of the link are undone, or the piece would still name this cell as its own.
    if (slotForChip->chip) slotForChip->chip->parentSlot = nullptr;
    slotForChip->chip = nullptr;
    BoardManager::NoteChip(*this, -1);
}

void Slot::SetBlock(Ref<BlockInterface> b) {
    if (b) b->object->SetParent(object);
    block = b;
    BoardManager::NoteBlock(*this, b ? b->blockType : IBlockType::None);
}

// ---- falling

void Slot::PauseGravity(float time) {
    // An earlier timer must not end a later pause: 2 seconds, followed after 1 second by a pause
    // of 3, end at 4 and not at 2.
    pause.Stop();
    isPausingGravity = true;
    if (time > 0) pause = Run(EndPause(time));
}

engine::Routine Slot::EndPause(float time) {
    co_await engine::Seconds{time};
    isPausingGravity = false;
}

void Slot::ResumeGravity() {
    pause.Stop();
    isPausingGravity = false;
}

// ---- rock candy

void Slot::GenerateRockCandy(int level) {
    const auto layer = game::NewItem("RockCandy", *object);
    rockCandy = layer ? layer->Get<RockCandy>() : Ref<RockCandy>();
    if (rockCandy) rockCandy->SetLevel(level);
}

void Slot::RockCandyCrush() {
    // The cream trail is asked to look only when Crush reports true.
    if (rockCandy && rockCandy->Crush()) GameMain::main()->creamTrail->CheckRescueGingerMan(x, y);
}

void Slot::RockCandyRemove() {
    if (rockCandy) rockCandy->Remove();
}

bool Slot::IsExistRockCandy() const { return rockCandy && rockCandy->Level() > 0; }

// ---- looks

void Slot::SetSlotBackground(int index) {
    if (auto ground = object->Get<engine::SpriteRenderer>())
        ground->sprite = engine::GetSprite(index ? "classic/cell_dark" : "classic/cell_light");
}

void Slot::SetPositionByGrid() { object->SetPosition(BoardManager::main()->GetSlotPosition(x, y)); }

} // namespace classic
