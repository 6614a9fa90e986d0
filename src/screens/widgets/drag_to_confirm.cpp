/*
 * Runs a panel on which a button is dragged onto a ring to confirm something. The button takes the
 * touches, moves itself and tells the panel how the drag goes; the panel tests whether the button
 * is in the ring, lights the ring and points an arrow at it. A derived panel calls Begin to start,
 * once BuildDragToConfirm has filled in the parts, and hears of the result through
 * OnPurchaseConfirmed. Timings, scales and curves come from ScreenSettings.
 */
#include "screens/widgets/drag_to_confirm.h"

#include "core/basics/frame_time.h"
#include "core/basics/zv_math.h"
#include "core/popups/popup_pieces.h"
#include "core/scenes/zv_util.h"
#include "match3/view/ground/board_order.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/stack/screen_settings.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Pointer;
using engine::Routine;
using engine::Vec3;

// ---- the button

void DragButton::Init(DragToConfirm& newPanel) {
    // Set before the nodding starts, since Bob finds the ring through it.
    panel = &newPanel;
    object->SetLocalPosition(Vec3(0));
    object->SetLocalScale(Vec3(1));
    // Cleared after the button was put back, or the trail would draw the jump.
    trailRenderer->Clear();
    dragging = false; // a finger that is still down from before moves nothing until it is lifted
    ResetOffsetTransform();
}

void DragButton::ResetOffsetTransform() {
    StopAnimation();
    animationEnum = Bob();
}

void DragButton::StopAnimation() {
    animationEnum = {};
    offsetTransform->SetLocalPosition(Vec3(0));
    arrowOffsetTransform->SetLocalPosition(Vec3(0));
}

// Runs until StopAnimation drops it. The offset moves towards the ring in the button's own space,
// while the arrow's tip moves along its local y, which PointArrow has turned towards the ring.
Routine DragButton::Bob() {
    for (float time = 0;; co_await NextFrame{}) {
        time += FrameTime();
        const DragButtonSettings& settings = ScreenSettings::Get().dragButtonSettings;
        const float there = ThereAndBack(time, settings.bobDuration);
        const float moved = settings.animationCurve.Eval(there) * settings.bobDisplace;
        offsetTransform->SetLocalPosition(Direction(object->ToLocal(panel->dragTarget->object->Position())) *
                                          moved);
        arrowOffsetTransform->SetLocalPosition({0, moved, 0});
    }
}

void DragButton::Update() {
    // During a drag the nod stands still where it was; DragEnded starts it afresh from 0.
    if (!dragging) animationEnum.Step();
}

void DragButton::Pressed(const Pointer&) {
    // Unlike dragging, this stays set after the drag has ended, so Released can tell a click from
    // a drag whichever of the two ends is reported first.
    isDrag = false;
    object->SetLocalScale(Vec3(ScreenSettings::Get().dragButtonSettings.pressScale));
}

void DragButton::Released(const Pointer& pointer) {
    object->SetLocalScale(Vec3(1));
    if (!isDrag && !pointer.isCanceled) panel->OnButtonClick();
}

void DragButton::DragBegan(const Pointer&) {
    panel->OnDragStart();
    trailRenderer->Clear();
    dragging = isDrag = true;
    object->SetLocalScale(Vec3(ScreenSettings::Get().dragButtonSettings.pressScale));
}

void DragButton::Dragged(const Pointer& pointer) {
    // Init clears dragging, so a finger that is still down from before ends up here.
    if (!dragging) return;
    object->SetPosition(pointer.OnPlane(*object->Parent()));
    panel->OnDrag();
}

void DragButton::DragEnded(const Pointer& pointer) {
    if (!std::exchange(dragging, false)) return;
    // Asked before the button goes back to its place, because the test uses where it stands now.
    const bool isConfirmed = !pointer.isCanceled && panel->IsTargetIn(); // whatever is lit is meant
    object->SetLocalPosition(Vec3(0));
    object->SetLocalScale(Vec3(1));
    panel->OnDragEnd();
    ResetOffsetTransform();
    // Comes last, when the button and ring are at rest again, so the handler may close the panel
    // or begin anew.
    if (isConfirmed) panel->OnPurchaseConfirmed();
}

// ---- the panel

bool DragToConfirm::IsTargetIn(Vec3 at) const {
    // Measured in the ring's own space and at the ring's depth, so a difference in z doesn't
    // count. With a ring of 130 at scale 1 and a button of 110 the limit is (130 + 110) / 2 = 120:
    // it is enough that their edges touch.
    const auto& target = *dragTarget->object;
    const float button =
        engine::ui::RectTransform::On(*dragButton->object).SizeDelta().x * target.LocalScale().x;
    return glm::length(target.ToLocal({at.x, at.y, target.Position().z})) <=
           (dragTarget->SizeDelta().x + button) / 2;
}

void DragToConfirm::OnDragStart() {
    ZVUtil::Hide(arrowTransform);
    dragButton->trailRenderer->emits = true;
}

void DragToConfirm::OnDrag() { Light(IsTargetIn()); }

// Called for each move of a drag. The animation starts only when the button enters the ring, or it
// would begin again with every move.
void DragToConfirm::Light(bool isIn) {
    const bool wasIn = backgroundSelected->IsSetActive();
    backgroundSelected->SetActive(isIn);
    if (!isIn)
        selectorAnimation = {};
    else if (!wasIn)
        selectorAnimation = Select();
}

void DragToConfirm::OnDragEnd() {
    ZVUtil::Show(arrowTransform);
    dragButton->trailRenderer->emits = false;
    Light(false);
}

void DragToConfirm::PointArrow() {
    // Only the signs and the angle of this are used, not its length.
    const Vec3 way = dragTarget->object->Position() - dragButton->object->Position();
    // The card is out of the arrow's way; beside the button where it would leave the screen or reach the
    // counters.
    const float above = way.y < 0 ? 92 : -92, edge = engine::ui::RectTransform::On(*object).Size().y / 2;
    const float y =
        dragTarget->object->LocalPosition().y + dragSourceRectTransform->object->LocalPosition().y + above;
    // Here y counts from the middle of the panel. If that is 1080 high, edge is 540 and the card
    // has room between -500 and 410. Without room it goes to the side away from the ring.
    const bool hasRoom = y > 40 - edge && y < edge - 130;
    card->SetLocalPosition(hasRoom ? Vec3(0, above, 0) : Vec3(way.x < 0 ? 230 : -230, 0, 0));
    // The arrow points up when it isn't turned, hence the 90: a ring straight above gives 90 - 90
    // = 0, one to the right 0 - 90 = -90.
    arrowTransform->SetEuler({0, 0, glm::degrees(std::atan2(way.y, way.x)) - 90});
}

// The ring and the source must be in place before this. Init puts the button back first, as
// PointArrow measures from it, and the first step of Grow gives the ring its starting scale at
// once.
void DragToConfirm::Begin() {
    dragButton->Init(*this);
    dragButton->trailRenderer->emits = false;
    Light(false);
    PointArrow();
    ZVUtil::Show(arrowTransform);
    inAnimation = Grow();
    inAnimation.Step();
}

Routine DragToConfirm::Grow() {
    const ConfirmPurchasePanelSettings settings = ScreenSettings::Get().confirmPurchasePanelSettings;
    dragTarget->object->SetLocalScale(settings.inAnimationZoomFrom);
    // The lambda may hold settings by reference, since the routine keeps them while it waits.
    // Unclamped, a curve that rises above 1 makes the ring swell past its final size for a moment.
    co_await During(settings.inAnimationDuration, [&](float t) {
        dragTarget->object->SetLocalScale(
            engine::LerpUnclamped(settings.inAnimationZoomFrom, settings.inAnimationZoomTo,
                                  settings.inAnimationzoomAnimationCurve.Eval(t)));
    });
    HasGrown();
}

Routine DragToConfirm::Select() {
    const ConfirmPurchasePanelSettings settings = ScreenSettings::Get().confirmPurchasePanelSettings;
    // This function returns before the animation has run, so the lambda needs its own copy of
    // settings.
    return During(settings.selectorAnimationDuration, [this, settings](float t) {
        selectorTransform->SetLocalScale(engine::LerpUnclamped(settings.selectorAnimationZoomFrom, Vec3(1),
                                                               settings.selectorAnimationCurve.Eval(t)));
    });
}

void DragToConfirm::Update() {
    inAnimation.Step();
    selectorAnimation.Step();
}

// ---- how it looks

namespace {

namespace ui = engine::ui;

void BuildButton(const ui::Builder& source, DragToConfirm& panel) {
    const auto button =
        source.Image({.name = "drag button", .picture = "ui/button_round", .size = {110, 110}});
    button->takesTouches = true;
    panel.dragButton = button.Add<DragButton>();
    const auto trail = button.Add<engine::TrailRenderer>();
    trail->sortingOrder = BoardOrder::Panels - 1; // behind the button, before the thing
    trail->settings = {.lifetime = 0.35f,
                       .width = 0.7f,
                       .color = {{{0, {1, 0.9f, 0.4f, 0.8f}}, {1, {1, 0.7f, 0.2f, 0}}}},
                       .glows = true};
    panel.dragButton->trailRenderer = trail;
    // Only what hangs on this child nods. The button itself stays put, and with it the place that
    // IsTargetIn measures.
    const auto nodding = button.Empty({.name = "nodding"});
    panel.icon = nodding.Image({.picture = "icons/star", .size = {74, 74}});
    panel.dragSourcePriceText = nodding.Text({.name = "price",
                                              .text = "1",
                                              .at = {30, -28},
                                              .fontSize = 44,
                                              .style = Popup::Letters(Popup::Hue::Orange)});
    panel.dragButton->offsetTransform = nodding;
}

void BuildArrow(const ui::Builder& source, DragToConfirm& panel) {
    const auto arrow = source.Empty({.name = "arrow"});
    const auto tip = arrow.Empty({.name = "tip"});
    // Stands 96 from the pivot, so turning the arrow swings the tip around the button.
    tip.Image({.picture = "icons/arrow", .at = {0, 96}, .size = {66, 66}}).Turned(90);
    panel.arrowTransform = arrow;
    panel.dragButton->arrowOffsetTransform = tip;
}

} // namespace

void BuildDragToConfirm(const ui::Builder& place, DragToConfirm& panel) {
    // Made first, so that it lies behind the rest and gets the taps that miss the other parts.
    const auto background = AddTapArea(place, "background");
    background.OnClick(engine::Ref(&panel), &DragToConfirm::OnBackgroundClicked);
    panel.backgroundClickArea = background;
    const auto ring = place.Image({.name = "target", .picture = "ui/hole_rim", .size = {130, 130}});
    panel.dragTarget = ring;
    const auto selected = ring.Image({.name = "selected",
                                      .picture = "effects/soft_dot",
                                      .size = {260, 260},
                                      .color = {1, 0.9f, 0.3f, 0.9f}});
    // One object in two roles: Light switches it on and off, and Select scales it.
    panel.backgroundSelected = panel.selectorTransform = selected;

    const auto source = ring.Empty({.name = "source", .size = {120, 120}});
    panel.dragSourceRectTransform = source;
    const auto card = source.Image({.name = "card", .picture = "ui/toast", .size = {330, 74}});
    card->takesTouches = true; // it isn't beside the button
    panel.card = card;
    panel.dragSourceItemNameText =
        card.Text({.name = "name", .text = " ", .size = {290, 60}, .fontSize = 38});
    BuildButton(source, panel);
    // Has to follow BuildButton, as it writes to panel.dragButton.
    BuildArrow(source, panel);
}

} // namespace ZVMatch3
