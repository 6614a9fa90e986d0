#include "match3/view/screen/currency_prefab_animation.h"

#include "core/scenes/zv_util_ui.h"
#include "engine/app.h"

namespace ZVMatch3 {

void CurrencyPrefabAnimation::Init() { Apply(0); }

void CurrencyPrefabAnimation::Play(float delay, std::function<void()> onEnd) {
    animateInEnum = DoPlay(delay, std::move(onEnd));
    animateInEnum.Step();
}

engine::Routine CurrencyPrefabAnimation::DoPlay(float delay, std::function<void()> onEnd) {
    const engine::Clock& clock = engine::App::Get().clock;
    Init();
    for (float time = 0; time < delay; time += clock.deltaTime) co_await engine::NextFrame{};
    for (float time = 0; time < duration; Apply(duration > 0 ? time / duration : 1)) {
        co_await engine::NextFrame{};
        time += clock.deltaTime;
    }
    if (onEnd) onEnd();
}

void CurrencyPrefabAnimation::Apply(float share) {
    game::ZVUtil::SetAlpha(canvasGroup, alphaCurve.Eval(share));
    if (!targetTransform) return;
    const float scale = scaleCurve.Eval(share);
    engine::Vec3 all = targetTransform->LocalScale();
    if (scaler.scaleX) all.x = scale;
    if (scaler.scaleY) all.y = scale;
    if (scaler.scaleZ) all.z = scale;
    targetTransform->SetLocalScale(all);
}

} // namespace ZVMatch3
