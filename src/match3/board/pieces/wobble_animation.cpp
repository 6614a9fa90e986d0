/*
 * Plays a pulse on one view: Update adds up the time since Init and sets the scale from a curve
 * until the duration is over.
 */
#include "match3/board/pieces/wobble_animation.h"

#include "match3/board/interfaces/piece_views.h"
#include "match3/board/settings/wobble_settings.h"

namespace ZVMatch3 {

void WobbleAnimation::Init(const WobbleAnimationSettings* wobbleSettings, TransformView* view) {
    settings = wobbleSettings;
    transform = view;
    time = 0;
}

bool WobbleAnimation::IsActive() const { return settings && time < settings->duration; }

void WobbleAnimation::Update(float deltaTime) {
    if (!IsActive()) return;
    time += deltaTime;
    if (!transform) return;
    // The last update may overshoot, as 0.31 of 0.3 seconds; clamping makes it finish exactly at
    // the curve's end.
    const float t = settings->scaleCurve.Eval(engine::Clamp01(time / settings->duration));
    // The curve gives either the scale itself or a blend, which may overshoot: 1.2 between 1 and 2
    // gives 2.2.
    const float scale = settings->directDriveScaleCurve
                            ? t
                            : engine::LerpUnclamped(settings->startScale, settings->endScale, t);
    transform->SetWobbleLocalScale({scale, scale, 1});
}

} // namespace ZVMatch3
