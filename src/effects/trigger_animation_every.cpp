/*
 * Runs an endless routine: a random wait, the clip if there is an animator, then a fixed wait
 * before the next round.
 */
#include "effects/trigger_animation_every.h"

#include "engine/app.h"
#include "engine/scene_object.h"

namespace game {

void TriggerAnimationEvery::Enabled() { Run(Play()); }

engine::Routine TriggerAnimationEvery::Play() {
    for (;;) {
        co_await engine::Seconds{engine::App::Get().freeRandom.Range(fromTime, toTime)};
        if (animator) animator->Play(stateToPlay);
        co_await engine::Seconds{animationWait};
    }
}

} // namespace game
