#include "classic/idle/animation_object.h"

#include "engine/motion/particles.h"

namespace classic {

void AnimationObject::Started() {
    animator = object->Get<engine::Animator>();
    const auto controller = AnimationController::Instance();
    if (aniType == IdleAnimationType::None || !controller || controller->IsRegistedLoopAnimation(aniType))
        return;
    if (animator && animator->Has("NoMotion")) animator->Play("NoMotion");
    for (auto& particles : object->AllInChildren<engine::ParticleSystem>(true)) {
        particles->settings.loops = particles->settings.playsOnEnable = false;
        particles->Stop();
    }
}

void AnimationObject::PlayInTurn(std::shared_ptr<AnimationProperty> property) {
    if (!animator) return;
    if (property->numOfAniObj < 0) return animator->SetTrigger("SetIdle");
    Run([](AnimationObject* me, std::shared_ptr<AnimationProperty> shared) -> engine::Routine {
        for (int i = 0; i < shared->numOfAni; i++) {
            co_await engine::Seconds{AnimationController::AnimationTerm * ++shared->aniCount};
            me->animator->SetTrigger("SetIdle");
        }
    }(this, property));
}

} // namespace classic
