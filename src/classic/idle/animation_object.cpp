/*
 * Keeps an object of the board at rest until its kind is played, then triggers its animator,
 * staggered among all who share the same queue entry.
 */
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
    Run(WaitAndPlay(property));
}

engine::Routine AnimationObject::WaitAndPlay(std::shared_ptr<AnimationProperty> property) {
    for (int i = 0; i < property->numOfAni; i++) {
        // The count is shared through the entry. With a fresh one, three objects wait 0.1, 0.2 and
        // 0.3 seconds; the first of them then takes number 4 and plays again 0.4 seconds after its
        // first play.
        property->aniCount++;
        co_await engine::Seconds{AnimationController::AnimationTerm * property->aniCount};
        animator->SetTrigger("SetIdle");
    }
}

} // namespace classic
