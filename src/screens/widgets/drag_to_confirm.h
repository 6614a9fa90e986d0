#pragma once

#include <functional>

#include "engine/curve.h"
#include "engine/input/pointer.h"
#include "engine/motion/trail.h"
#include "engine/ui/builder.h"

// Something is confirmed by dragging a button onto a ring over the thing that it is about.
namespace ZVMatch3 {

class DragToConfirm;

// The button. At rest it nods towards the ring.
class DragButton : public engine::Component, public engine::Pressable, public engine::Draggable {
public:
    engine::Ref<engine::TrailRenderer> trailRenderer;
    engine::Ref<engine::SceneObject> offsetTransform, arrowOffsetTransform; // what nods
    engine::Ref<DragToConfirm> panel;
    bool dragging = false, isDrag = false; // is being dragged; was, since it was pressed

    void Init(DragToConfirm& panel);
    void ResetOffsetTransform();
    void StopAnimation();

    void Pressed(const engine::Pointer& pointer) override;
    void Released(const engine::Pointer& pointer) override;
    void DragBegan(const engine::Pointer& pointer) override;
    void Dragged(const engine::Pointer& pointer) override;
    void DragEnded(const engine::Pointer& pointer) override;
    void Update() override;

private:
    engine::Routine Bob();

    engine::Routine animationEnum;
};

class DragToConfirm : public engine::Component {
public:
    float distanceOfSourceFromTarget = 110;
    engine::Ref<DragButton> dragButton;
    engine::Ref<engine::ui::RectTransform> dragTarget; // the ring: all else stands on it, and grows with it
    engine::Ref<engine::ui::Text> dragSourceItemNameText, dragSourcePriceText;
    engine::Ref<engine::ui::Image> icon; // on the button
    engine::Ref<engine::SceneObject> backgroundClickArea, arrowTransform;
    engine::Ref<engine::ui::RectTransform> dragSourceRectTransform; // where the button rests, beside the ring
    engine::Ref<engine::SceneObject> card;                          // with the name, over or under the button
    engine::Ref<engine::SceneObject> backgroundSelected, selectorTransform;

    bool IsTargetIn() const { return IsTargetIn(dragButton->object->Position()); }
    virtual bool IsTargetIn(engine::Vec3 dragButtonWorldPosition) const;
    virtual void OnPurchaseConfirmed() = 0;
    virtual void OnBackgroundClicked() = 0;

    // ---- told by the button
    virtual void OnDragStart();
    virtual void OnDrag();
    virtual void OnDragEnd();
    virtual void OnButtonClick() {} // pressed and let go, without a drag

    void Update() override;

protected:
    void PointArrow();
    void Begin(); // places the button, and lets all of it grow
    virtual void HasGrown() {}
    bool IsGrowing() const { return bool(inAnimation); }

private:
    engine::Routine Grow();
    engine::Routine Select();
    void Light(bool isIn); // the ring, while the button is in it

    engine::Routine inAnimation, selectorAnimation;
};

// Its parts on a place as large as the screen: a ring with an arrow to it, and the button on a card with the
// name and the price.
void BuildDragToConfirm(const engine::ui::Builder& place, DragToConfirm& panel);

} // namespace ZVMatch3
