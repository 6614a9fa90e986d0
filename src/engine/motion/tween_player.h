#pragma once

#include <functional>

#include "engine/motion/tween.h"

namespace engine {

// Holds one prepared tween of its object, which can be played again and again. With a Sequence it is the
// timeline of a scene:
//
//     auto wobble = build.Add<TweenPlayer>();
//     wobble->make = [](SceneObject& o) { return SpinZ(o, 10, 0.2f).SetLoops(2, Loop::BackAndForth); };
class TweenPlayer : public Component {
public:
    std::function<Tween(SceneObject&)> make;
    bool playsOnStart = true;

    // From the beginning; what it moved goes back to where it first started.
    void Play() {
        if (tween.body)
            tween.Restart();
        else if (make)
            tween = make(*object);
    }

    void Stop(bool complete = false) { tween.Kill(complete); }
    bool IsPlaying() const { return tween.IsRunning(); }

    void Started() override {
        if (playsOnStart && !tween.body) Play();
    }

    Tween tween; // none before it was first played
};

} // namespace engine
