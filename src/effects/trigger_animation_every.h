#pragma once

#include <string>

#include "engine/motion/animator.h"

namespace game {

// Plays a clip again and again, after waits of random length: a blink, a glint.
class TriggerAnimationEvery : public engine::Component {
public:
    float fromTime = 1, toTime = 3;         // seconds of the wait
    float animationWait = 1;                // until the next wait begins
    engine::Ref<engine::Animator> animator; // may be missing
    std::string stateToPlay;

    void Enabled() override;

private:
    engine::Routine Play();
};

} // namespace game
