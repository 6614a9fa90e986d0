/*
 * Asks the player to drag a button onto a ring over the car and reports the outcome through
 * callbacks. Show stores the arguments that the other methods read, and Update keeps projecting
 * the ring's point while the button is at rest. Success comes from the base class or, if asked
 * for, already during the drag. Success and cancelling both switch the panel off.
 */
#include "cars/tools/car_confirm_purchase.h"

#include "core/basics/zv_math.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "engine/draw/pictures.h"
#include "screens/widgets/said.h"

namespace ZVMatch3 {

using engine::Vec3;

void CarConfirmPurchase::Show(const InitArguments& arguments) {
    initArguments = arguments;
    object->SetActive(true);
    ZVUtil::SetActive(backgroundClickArea, arguments.showBackground);
    if (arguments.inputHandler) {
        // Removed before it is added, so showing an open panel again doesn't make one tap cancel
        // twice.
        arguments.inputHandler->onClick -= {this, &CarConfirmPurchase::OnInputHandlerClick};
        arguments.inputHandler->onClick += {this, &CarConfirmPurchase::OnInputHandlerClick};
    }
    ZVUtil::ChangeText(dragSourceItemNameText, Said(arguments.displayName));
    // Work on a part that has been paid for costs nothing.
    ZVUtil::SetSprite(icon, engine::GetSprite(arguments.carPart ? "icons/star" : "cars/tasks"));
    // The resting place when neither exactPosition nor updateDirection is set: up and to the
    // right, at a distance of 300 about 212 along each axis.
    dragSourceRectTransform->object->SetLocalPosition(Direction({1, 1, 0}) * distanceOfSourceFromTarget);
    UpdatePositionAndDirection();
    Begin();
}

void CarConfirmPurchase::UpdatePositionAndDirection() {
    const auto project = [this](Vec3 point) {
        const Vec3 at = initArguments.screen->TransformWorldCarPointToLocalUIPosition(point);
        return Vec3(at.x, at.y, 0);
    };
    const Vec3 target = project(initArguments.buttonHandlePosition);
    dragTarget->object->SetLocalPosition(target);
    if (!initArguments.exactPosition && !initArguments.updateDirection) return;
    const Vec3 way = project(initArguments.directionHandlePosition) - target;
    // Snaps to one of four diagonals: a way of (-40, 10) gives (-1, 1), up and to the left. Zero
    // counts as positive. With exactPosition the way itself is used instead.
    const Vec3 side(way.x >= 0 ? 1 : -1, way.y >= 0 ? 1 : -1, 0);
    dragSourceRectTransform->object->SetLocalPosition(
        initArguments.exactPosition ? way : Direction(side) * distanceOfSourceFromTarget);
    PointArrow();
}

void CarConfirmPurchase::Update() {
    // During a drag the ring and the resting place stay put, since the remaining share is measured
    // between them.
    if (!dragButton->dragging) UpdatePositionAndDirection();
    DragToConfirm::Update();
}

bool CarConfirmPurchase::IsTargetIn(Vec3 at) const {
    return (initArguments.useDistanceToFindIfInside && DistancePercent(at) <= 0) ||
           DragToConfirm::IsTargetIn(at);
}

float CarConfirmPurchase::DistancePercent(Vec3 at) const {
    const Vec3 target = dragTarget->object->Position();
    const Vec3 axis = dragSourceRectTransform->object->Position() - target;
    const float length = glm::length(axis);
    // Depth is levelled out, and only the part along the axis counts: 75 left of 300 gives 0.25,
    // however far the button strays sideways. Beyond the ring the share is clamped to 0, and a
    // zero length gives 0 without a division.
    at.z = target.z;
    return length > 0 ? engine::Clamp01(glm::dot(at - target, Direction(axis)) / length) : 0;
}

void CarConfirmPurchase::OnDragStart() {
    DragToConfirm::OnDragStart();
    engine::Call(initArguments.onDrag);
}

void CarConfirmPurchase::OnDrag() {
    DragToConfirm::OnDrag();
    engine::Call(initArguments.onDrag);
    if (initArguments.useMinDistanceToConfirm && !IsGrowing() &&
        DistancePercent() <= initArguments.minDistance)
        OnPurchaseConfirmed();
}

void CarConfirmPurchase::OnPurchaseConfirmed() {
    // Switched off before the callback, so a panel that the callback shows again stays visible.
    object->SetActive(false);
    const InitArguments confirmed = initArguments; // who is told may show it again
    if (confirmed.onSuccess) confirmed.onSuccess(confirmed);
}

void CarConfirmPurchase::OnBackgroundClicked() {
    object->SetActive(false);
    engine::Call(initArguments.onCancel);
    ZVSoundSystem::Play(SFXType::CancelPress);
}

void CarConfirmPurchase::Disabled() {
    if (initArguments.inputHandler)
        initArguments.inputHandler->onClick -= {this, &CarConfirmPurchase::OnInputHandlerClick};
}

engine::Ref<CarConfirmPurchase> BuildCarConfirmPurchase(const engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "confirm", .anchor = engine::ui::Fill});
    auto panel = place.Add<CarConfirmPurchase>();
    BuildDragToConfirm(place, *panel);
    panel->distanceOfSourceFromTarget = 300;
    ZVUtil::Hide(panel->dragSourcePriceText);
    place.Hidden();
    return panel;
}

} // namespace ZVMatch3
