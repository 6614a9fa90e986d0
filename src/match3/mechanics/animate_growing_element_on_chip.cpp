/*
 * Grows a flower at a given position, flies it to a cell and attaches it to the piece there. Init
 * must come before Work: it stores the arguments and takes the lock that Work extends to the
 * chosen cell and releases on landing. Work settles the target only after the flower has grown,
 * and asks PieceForFlower at the end which piece is to carry it.
 */
#include "match3/mechanics/animate_growing_element_on_chip.h"

#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/growing_element_chip.h"

namespace ZVMatch3 {

void AnimateGrowingElementOnChip::Init(const InitArguments& arguments) {
    initArguments = arguments;
    slotLock = lockContainer.NewLock();
    slotLock->SuspendAll();
    slotLock->connectedSlots.reserve(1); // for the cell that the flower will choose
    slotLock->LockSlot(arguments.destinationSlot);
}

engine::Routine AnimateGrowingElementOnChip::Work() {
    Match3Game& game = *initArguments.game;
    const AnimateGrowingElementOnChipSettings& settings = game.Settings().animateGrowingElementOnChipSettings;
    engine::Vec3 start = game.WorldToBoardPosition(initArguments.worldPositionStart);
    const engine::Ref<TransformView> flower = game.CreateGrowingElementPieceBehaviour();
    if (flower) {
        flower->SetActive(true);
        flower->SetSortingLayer(settings.sortingLayer);
        flower->SetAlpha(1);
        flower->SetLocalPosition(start);
    }
    co_await Wait(settings.scaleUpDuration, [&](float share) {
        const float grown = settings.scaleUpCurve.Eval(share);
        // Unclamped, so the curve may overshoot: between 0.5 and 1, a curve value of 1.2 gives a
        // scale of 1.1.
        const float scale = engine::LerpUnclamped(settings.startScale, settings.scaleUpScale, grown);
        if (flower) flower->SetLocalScale({scale, scale, 1});
    });

    Slot* target = initArguments.destinationSlot;
    if (!target) target = initArguments.growingElement->RandomDesiredSlot();
    if (!target) {
        if (flower) flower->ForceRemoveFromGame();
        co_return;
    }
    slotLock->LockSlot(target);
    if (flower) {
        flower->SetSortingLayer(settings.sortingLayerFly);
        start = flower->LocalPosition();
    }
    // The centre is read again at each step, so the flight follows it if it shifts. Without a view
    // the wait runs all the same, and the piece changes at the same moment.
    co_await Wait(settings.travelDuration, [&](float share) {
        if (flower)
            flower->SetLocalPosition(engine::LerpUnclamped(start, target->LocalPositionOfCenter(),
                                                           settings.travelCurve.Eval(share)));
    });

    slotLock->UnlockAll();
    PieceForFlower(*target).AttachGrowingElement(flower);
}

// The one that is there, if the flower flew for it; else it gives way to a new one.
Chip& AnimateGrowingElementOnChip::PieceForFlower(Slot& slot) const {
    Chip* chip = slot.GetSlotComponent<Chip>();
    // The wanted piece is only compared by address, not read through that pointer, as it may have
    // left the cell during the flight.
    if (chip && chip == initArguments.chipToConnectTo && !initArguments.forceConvertChip) return *chip;
    if (chip) chip->RemoveFromGame();
    return *slot.game.CreateChipInSlot(slot, initArguments.itemColor);
}

} // namespace ZVMatch3
