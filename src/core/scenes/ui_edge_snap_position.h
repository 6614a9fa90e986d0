#pragma once

#include "engine/motion/ui_tweens.h"

namespace game {

// Slides a panel between its place and one beyond the screen's edge.
//
//     UIEdgeSnapPosition counter(rect, {0, 1.2f});     // hides 1.2 of its heights above its anchor
//     counter.SetPositionVisibility(false);
//     counter.Show(0.35f).SetEase(Ease::OutBack);
struct UIEdgeSnapPosition {
    engine::Ref<engine::ui::RectTransform> target;
    engine::Vec2 showPosition{0}, hidePosition{0}; // from its anchor

    UIEdgeSnapPosition() = default;

    // It is shown where it stands now, and hides so many of its own sizes from its anchor; 0 leaves that axis
    // alone.
    UIEdgeSnapPosition(engine::Ref<engine::ui::RectTransform> rect, engine::Vec2 offset)
        : target(rect), showPosition(rect->AnchoredPosition()), hidePosition(offset * rect->Size()) {
        if (offset.x == 0) hidePosition.x = showPosition.x;
        if (offset.y == 0) hidePosition.y = showPosition.y;
    }

    void SetPositionVisibility(bool flag) const {
        target->SetAnchoredPosition(flag ? showPosition : hidePosition);
    }

    // With `doKill` the panel's other movements end first.
    engine::Tween Show(float duration, bool doKill = true) const {
        return Slide(showPosition, duration, doKill);
    }

    engine::Tween Hide(float duration, bool doKill = true) const {
        return Slide(hidePosition, duration, doKill);
    }

private:
    engine::Tween Slide(engine::Vec2 to, float duration, bool doKill) const {
        if (doKill) {
            engine::KillTweens(target);
            engine::KillTweens(*target->object);
        }
        return engine::MoveAnchored(target, to, duration);
    }
};

} // namespace game
