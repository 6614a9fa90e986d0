/*
 * Runs the arrival of a part as one chain of routines, each awaited before the next begins.
 * AnimateIn hides the pieces, then fits them either all at once or one by one with a drag for
 * each, and at the end offers the looks if the part names a group. Dragging goes through the
 * screen's one confirm panel, whose callbacks wake the waiting routine. Pieces marked as removing
 * go the other way: nuts out, then the piece pulled off, before later pieces are fitted.
 */
#include <algorithm>

#include "cars/tools/car_confirm_purchase.h"
#include "cars/tools/car_variation_panel.h"
#include "cars/tools/talking_dialog.h"
#include "core/basics/enumerators_list.h"
#include "core/basics/frame_time.h"

// How a bought part comes to the car: by itself, or piece by piece as the player drags it.
namespace ZVMatch3 {

using engine::NextFrame;
using engine::Ref;
using engine::Routine;

namespace {

constexpr float AlmostThere = 0.1f; // a piece that a finger moves stops short of its place

// Until the player has dragged the button there, or given up. With `move` the finger moves the piece itself:
// it is told how much of the way is left.
Routine Confirm(CarWorkshop& screen, CarConfirmPurchase::InitArguments arguments,
                std::function<void(float left)> move) {
    // Works on its own copy of the arguments, so the caller fills in only the name and the two
    // handle positions.
    arguments.screen = &screen;
    arguments.updateDirection = arguments.useDistanceToFindIfInside = true;
    if (move) {
        arguments.useMinDistanceToConfirm = true;
        arguments.minDistance = AlmostThere;
        arguments.onDrag = [panel = screen.confirmPurchase, move] {
            // Never less than 0.1 is passed on: 0.6 of the way left stays 0.6, but 0.05 becomes
            // 0.1. The animation after the drag covers the rest.
            move(std::max(panel->DistancePercent(), AlmostThere));
        };
    }
    co_await UntilCalled([&](auto done) {
        // Giving up and succeeding both end the wait alike; the caller can't tell them apart and
        // goes on fitting the piece.
        arguments.onCancel = done;
        arguments.onSuccess = [done](const auto&) { done(); };
        screen.confirmPurchase->Show(arguments);
    });
}

} // namespace

Routine CarModelPart::AnimateIn(CarWorkshop& screen) {
    HideSubparts();
    if (partInfo.confirmEachSubpart) {
        // All pieces have just been hidden; those that are to be taken off must be seen on the car
        // first.
        ShowSubpartsIfRemoving();
        for (size_t i = 0; i < subparts.size(); i++) co_await FitSubpart(*subparts[i], screen);
    } else {
        co_await FitTogether(screen);
    }
    co_await ChooseLook(screen);
}

Routine CarModelPart::FitTogether(CarWorkshop& screen) {
    // The starts are staggered but the animations overlap: with a delay of 0.2 the pieces set out
    // at 0, 0.2 and 0.4. Nuts wait until the last piece has arrived.
    game::EnumeratorsList animations;
    for (size_t i = 0; i < subparts.size(); i++)
        animations.Add(subparts[i]->InAnimation(partInfo.delaySubpartAnimation * float(i)));
    while (animations.Update()) co_await NextFrame{};
    for (size_t i = 0; i < subparts.size(); i++) {
        if (subparts[i]->nutTransforms.empty()) continue;
        TalkingDialog::Say(subparts[i]->subpartInfo.toSayBefore);
        co_await subparts[i]->ShowNutAnimations(screen);
        TalkingDialog::Silence();
    }
}

Routine CarModelPart::FitSubpart(CarModelSubpart& subpart, CarWorkshop& screen) {
    const CarSubPartInfo& info = subpart.subpartInfo;
    screen.Scene()->camera->AnimateIntoNamed(info.cameraName);
    if (info.removing) {
        co_await RemoveSubpart(subpart, screen);
        co_await subpart.OutAnimation(); // else the new one, which waits there too, would seem to be it
        co_return;
    }
    TalkingDialog::Say(info.toSayBefore);
    // An offset of 0 is the piece in its place, 1 the full way out.
    subpart.SetOffsetPosition(0);
    CarConfirmPurchase::InitArguments arguments{.displayName = subpart.DisplayName(),
                                                .buttonHandlePosition = subpart.ButtonHandlePosition(),
                                                .directionHandlePosition = subpart.OffsetHandlePosition()};
    if (info.showAtStart) subpart.ShowBesideCar();
    // Shared with the drag callback, which the panel keeps. It holds the last way left, from which
    // InAnimationOffset goes on; it stays 0 if the piece was never dragged.
    const auto wayLeft = std::make_shared<float>(0);
    std::function<void(float)> move;
    if (info.directControl)
        move = [piece = Ref(&subpart), wayLeft](float left) {
            *wayLeft = left;
            piece->SetOffsetPosition(left);
            if (piece->subpartInfo.hideToSayWhenWorking) TalkingDialog::Silence();
        };
    co_await Confirm(screen, arguments, move);
    TalkingDialog::Silence();
    subpart.Show();
    co_await (info.directControl ? subpart.InAnimationOffset(*wayLeft) : subpart.InAnimation(0));
    if (info.showChangeAnimAfterIn) co_await subpart.DoShowChange(1);
    if (!subpart.nutTransforms.empty()) co_await subpart.ShowNutAnimations(screen);
}

// The nuts come out first, then the piece is dragged. The two handles are swapped against
// FitSubpart, since the way leads from the car outwards.
Routine CarModelPart::RemoveSubpart(CarModelSubpart& subpart, CarWorkshop& screen) {
    co_await subpart.ShowRemoveNutAnimations(screen);
    TalkingDialog::Say(subpart.subpartInfo.toSayBeforeWork);
    CarConfirmPurchase::InitArguments arguments{.displayName = subpart.DisplayName(),
                                                .buttonHandlePosition = subpart.OffsetHandlePosition(),
                                                .directionHandlePosition = subpart.ButtonHandlePosition()};
    std::function<void(float)> move;
    if (subpart.subpartInfo.directControl)
        move = [piece = Ref(&subpart)](float left) { piece->SetOffsetPosition(1 - left); };
    co_await Confirm(screen, arguments, move);
    TalkingDialog::Silence();
}

Routine CarModelPart::ChooseLook(CarWorkshop& screen) {
    auto* group = model->modelInfo.GetVariantGroup(partInfo.variantGroupToShowAfterPurchase);
    // A part that names no known group ends here, without opening the panel.
    if (!group) co_return;
    co_await UntilCalled([&](auto chosen) { screen.variationPanel->ShowGroup(screen, *group, 1, chosen); });
}

} // namespace ZVMatch3
