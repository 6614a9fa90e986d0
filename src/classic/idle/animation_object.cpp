#include "classic/idle/animation_object.h"

#include "engine/motion/particles.h"

namespace classic {

void AnimationObject::Started() {
    animator = object->Get<engine::Animator>();
    auto controller = AnimationController::Instance();
    if (aniType == IdleAnimationType::None || !controller || controller->IsRegistedLoopAnimation(aniType))
        return;
    if (animator && animator->Has("NoMotion")) animator->Play("NoMotion");
    for (auto& particles : object->AllInChildren<engine::ParticleSystem>(true)) {
        particles->settings.loops = particles->settings.playsOnEnable = false;
        particles->Stop();
    }
}

} // namespace classic
