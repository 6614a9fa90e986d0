/*
 * Keeps the view at its cell's offset and scale; after a step in which Move returns true, it tells
 * the cell and leaves once no longer required.
 */
#include "match3/mechanics/moving_element.h"

#include "match3/board/cells/slot.h"
#include "match3/board/interfaces/piece_views.h"

namespace ZVMatch3 {

void MovingElement::OnUpdate(float deltaTime) {
    if (TransformView* view = View()) {
        view->SetSlotOffsetPosition(slot->offsetPosition);
        view->SetSlotLocalScale(slot->offsetScale);
    }
    if (!Move(deltaTime)) return;
    slot->OnSlotComponentMadeATransformChange(*this);
    if (!slot->IsMovingElementRequired()) RemoveFromGame();
}

} // namespace ZVMatch3
