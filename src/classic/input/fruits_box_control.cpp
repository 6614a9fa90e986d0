/*
 * Lets the finger draw a chain from a fruit box and crushes what it holds on release. Handle
 * decides at the press: a box starts the chain, anything else goes through Press and Drag of the
 * base class, and an empty list marks that second case for the rest of the touch.
 * CheckPutFruitsBox grows the chain or cuts it back, and CrushFruitsBox ends it. Links and lines
 * are kept in step: a chain of n links has n - 1 lines.
 */
#include "classic/input/fruits_box_control.h"

#include <algorithm>

#include "classic/blockers/fixed_blockers.h"
#include "classic/board/board_manager.h"
#include "classic/board/board_outline.h"
#include "classic/play/game_main.h"

namespace classic {

using engine::Ref;
using PutType = FruitsBoxControl::FruitsBoxDragEnable::PutType;

FruitsBoxControl::FruitsBoxDragEnable FruitsBoxControl::FruitsBoxDragEnable::On(Ref<Slot> slot) {
    if (!slot) return {};
    // The block decides before the piece does: a piece under a block other than a fruit box can't
    // be linked. Nor can one with a negative id.
    if (slot->block)
        return {dynamic_cast<FruitsBox*>(slot->block.Get()) ? PutType::FruitsBox : PutType::None, slot};
    const auto chip = slot->GetChip();
    return {chip && chip->id >= 0 ? PutType::Chip : PutType::None, slot};
}

void FruitsBoxControl::Handle(const Finger& finger, bool hasCome) {
    const auto game = GameMain::main();
    if (hasCome) {
        listPutToFruitsBoxDrag.clear(); // a chain that play has cut short
        CutLines(0);
        const Ref<Slot> cell = SlotAt(finger.startPosition);
        const auto link = FruitsBoxDragEnable::On(cell);
        const bool mayDrag = game->IsPlaying() && game->CanIAnimate() && game->currentTurn != VSTurn::CPU;
        if (mayDrag && link.putType == PutType::FruitsBox)
            listPutToFruitsBoxDrag.push_back(link);
        else
            Press(cell->GetChip(), finger.startPosition);
    }
    if (listPutToFruitsBoxDrag.empty())
        Drag(finger);
    else
        CheckPutFruitsBox(SlotAt(finger.position));
    if (finger.isDown) return;
    ReleasePressedChip();
    CrushFruitsBox();
}

// Neighbours do, and pieces if they are alike.
bool FruitsBoxControl::FruitsBoxDragEnable::MayFollow(const FruitsBoxDragEnable& last) const {
    const Ref<Slot> before = last.parentSlot;
    if (!before || std::abs(parentSlot->x - before->x) > 1 || std::abs(parentSlot->y - before->y) > 1)
        return false;
    // Only direct neighbours in the chain are compared, so a box between them lets the kind
    // change: red, box, blue is accepted, red, blue is not.
    if (putType != PutType::Chip || last.putType != PutType::Chip) return true;
    const auto chip = before->GetChip();
    return chip && chip->id == parentSlot->GetChip()->id;
}

void FruitsBoxControl::CheckPutFruitsBox(Ref<Slot> slot) {
    const FruitsBoxDragEnable next = FruitsBoxDragEnable::On(slot);
    if (next.putType == PutType::None || listPutToFruitsBoxDrag.empty()) return;
    const auto known = std::ranges::find(listPutToFruitsBoxDrag, slot, &FruitsBoxDragEnable::parentSlot);
    if (known != listPutToFruitsBoxDrag.end()) {
        // Going back to the second of five links leaves two links and one line. If the finger
        // rests on the last link, nothing is cut.
        listPutToFruitsBoxDrag.erase(known + 1, listPutToFruitsBoxDrag.end());
        return CutLines(listPutToFruitsBoxDrag.size() - 1);
    }
    const FruitsBoxDragEnable& last = listPutToFruitsBoxDrag.back();
    if (!next.MayFollow(last)) return;
    // This comes before the push_back, which may move the list's storage and leave last pointing
    // nowhere.
    AddDrawPutFruitsBoxLine(*last.parentSlot, *slot);
    listPutToFruitsBoxDrag.push_back(next);
}

void FruitsBoxControl::AddDrawPutFruitsBoxLine(const Slot& from, const Slot& to) {
    listPutToFruitsBoxLineObject.push_back(BoardManager::main()->outline->GetNewFruitBoxDragLine(
        from.object->Position(), to.object->Position()));
}

void FruitsBoxControl::CutLines(size_t left) {
    for (size_t i = left; i < listPutToFruitsBoxLineObject.size(); i++)
        engine::Destroy(listPutToFruitsBoxLineObject[i]);
    listPutToFruitsBoxLineObject.resize(left);
}

void FruitsBoxControl::CrushFruitsBox() {
    // The member is emptied first, so whatever the crushing sets off finds no chain, and the loop
    // runs over a list that can't change.
    const auto chain = std::exchange(listPutToFruitsBoxDrag, {});
    CutLines(0);
    // A box that was only touched costs no turn and isn't crushed.
    if (chain.size() < 2) return;
    GameMain::main()->TurnEnd();
    for (const FruitsBoxDragEnable& link : chain) {
        if (!link.parentSlot) continue;
        if (auto* box = dynamic_cast<FruitsBox*>(link.parentSlot->block.Get()))
            box->RemoveBlock();
        else
            BoardManager::main()->SlotCrush(link.parentSlot->x, link.parentSlot->y);
    }
}

} // namespace classic
