#pragma once

#include "engine/motion/tween.h"
#include "engine/ui/canvas_group.h"

// How pop-ups come and go. With `doKill` what moved them before stops.
namespace game::PopupAnimationUtility {

// The same scale along all axes.
engine::Tween AnimateScale(engine::Posed what, engine::Ease ease, float startScale, float targetScale,
                           float duration, float delayTime = 0, bool doKill = true);
engine::Tween AnimadeAlpha(engine::Ref<engine::ui::CanvasGroup> group, engine::Ease ease, float sourceAlpha,
                           float targetAlpha, float duration, float delayTime = 0, bool doKill = true);

// On a bow over a control point, in the world.
engine::Tween MoveOver(engine::Posed what, engine::Vec3 from, engine::Vec3 over, engine::Vec3 to,
                       float duration);

} // namespace game::PopupAnimationUtility
