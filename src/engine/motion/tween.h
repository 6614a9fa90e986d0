#pragma once

#include <memory>
#include <vector>

#include "engine/callback.h"
#include "engine/curve.h"
#include "engine/math.h"
#include "engine/motion/ease.h"
#include "engine/motion/tween_body.h"
#include "engine/routine.h"
#include "engine/scene_object.h"

// A tween brings a value to where it should be, over some time:
//
//     Move(object, {0, 3, 0}, 0.25f).SetEase(Ease::OutBack).SetDelay(0.1f).OnComplete(this, [](T& me) {...});
//
// It starts by itself and reads the value that it starts from when its delay has run out. It goes on while
// its object is inactive, and ends without a word when its target is destroyed. Several on one target run
// side by side. It counts the frame in which it was made, so it ends before a wait of the same length.
namespace engine {

class Camera;

constexpr int Endless = -1;

// The handle of a tween. It may be dropped: the tween runs on. An empty one does nothing.
class Tween {
public:
    Tween() = default;
    explicit Tween(std::shared_ptr<TweenBody> body) : body(std::move(body)) {}

    // Also later, as long as it hasn't begun to move.
    Tween& SetDelay(float seconds);
    Tween& SetEase(Ease ease);
    // It ends at start + (end - start) * curve(1).
    Tween& SetEase(const Curve& curve);
    // The delay comes once, before the first.
    Tween& SetLoops(int count, Loop loop = Loop::Restart);

    // What they take is what a Callback takes: a receiver with its operation, or a function alone.
    template <class... Args>
    Tween& OnStart(Args&&... callback) { // when the delay has run out
        if (body) body->onStart = Callback<>(std::forward<Args>(callback)...);
        return *this;
    }

    template <class... Args>
    Tween& OnUpdate(Args&&... callback) { // after every step
        if (body) body->onUpdate = Callback<>(std::forward<Args>(callback)...);
        return *this;
    }

    template <class... Args>
    Tween& OnComplete(Args&&... callback) { // when it has come to its end, not when it is killed
        if (body) body->onComplete = Callback<>(std::forward<Args>(callback)...);
        return *this;
    }

    // Ends it where it is, or first brings it to its end, with all that belongs to that. One without an end
    // just stops.
    void Kill(bool complete = false);
    // From where it first started, with its delay, also when it has ended.
    void Restart();
    bool IsRunning() const { return body && !body->isOver; } // also while it waits for its delay
    float Duration() const;                                  // all loops, without the delay; endless: of one

    Until UntilDone() const {
        return {[kept = body] { return !kept || kept->isOver; }};
    }

    std::shared_ptr<TweenBody> body;
};

// Tweens, pauses and calls one after the other. What is put in runs as part of it and no longer by itself.
//
//     Sequence().Append(Scale(star, 1.2f, 0.2f)).Join(Fade(star, 1, 0.2f)).Wait(0.5f).Call(this, &T::Next);
//
// Put all of it in before the next frame. When everything that it moves and calls has gone, it ends too.
class Sequence : public Tween {
public:
    Sequence();

    Sequence& Append(const Tween& tween);
    Sequence& Join(const Tween& tween); // begins together with what was appended last
    Sequence& Insert(float at, const Tween& tween);
    Sequence& Wait(float seconds);

    template <class... Args>
    Sequence& Call(Args&&... callback) {
        return AppendCall(Callback<>(std::forward<Args>(callback)...));
    }

private:
    Sequence& AppendCall(Callback<> callback);
};

// Those of a scene object's pose, or of one component or material. Without completion they stop where they
// are.
void KillTweens(const SceneObject& target, bool complete = false);
void KillTweens(const Component& target, bool complete = false);
void KillTweens(const std::shared_ptr<void>& target, bool complete = false);
template <class T>
void KillTweens(Ref<T> target, bool complete = false) {
    if (T* alive = target.Get()) KillTweens(*alive, complete);
}

template <class T>
void KillTweens(T* target, bool complete = false) {
    if (target) KillTweens(*target, complete);
}

// Whose pose a tween changes: a scene object, or that of a component, however the caller holds it.
struct Posed {
    Posed(SceneObject& object) : object(&object) {}
    Posed(SceneObject* object) : object(object) {}
    Posed(const Component* component) : object(component->object) {}
    template <class T>
    Posed(Ref<T> ref) : Posed(&*ref) {}

    Ref<SceneObject> object;
};

// ---- position
Tween Move(Posed what, Vec3 to, float duration);
Tween MoveX(Posed what, float to, float duration); // leaves the other axes to others
Tween MoveY(Posed what, float to, float duration);
Tween MoveLocal(Posed what, Vec3 to, float duration);
Tween MoveLocalX(Posed what, float to, float duration);
Tween MoveLocalY(Posed what, float to, float duration);
// On a smooth path through points of the world, beginning at the first, at so many units a second.
Tween MoveAlong(Posed what, const std::vector<Vec3>& points, float speed);

// ---- scale and rotation, relative to the parent
Tween Scale(Posed what, Vec3 to, float duration);
Tween Scale(Posed what, float to, float duration);
Tween RotateZ(Posed what, float degrees, float duration); // the short way round
Tween SpinZ(Posed what, float byDegrees, float duration); // by any angle

// ---- out of place and back
struct ShakeSettings {
    Vec3 strength{1, 1, 0}; // how far, along each axis
    int vibrato = 10;       // swings a second
    float randomness = 90;  // how far each swing may turn from the line of the last, in degrees
    bool fadeOut = true;
};
// Relative to the parent.
Tween Shake(Posed what, float duration, const ShakeSettings& settings = {});
// What the camera shows; the camera itself rests. Two at once add up.
Tween ShakeView(Ref<Camera> camera, float duration, const ShakeSettings& settings = {});

// ---- anything else
// Hands every value on the way to a Callback:
//     Animate(0, 1, 0.5f, this, &Bar::SetProgress);
template <class... Args>
Tween Animate(float from, float to, float duration, Args&&... set);
// The same in whole numbers.
template <class... Args>
Tween Count(int from, int to, float duration, Args&&... set);
// A field of a component or shared thing, or what a getter and a setter make of it. `what` is a pointer, Ref
// or shared_ptr.
//     AnimateField(lamp, &Lamp::glow, 1.0f, 0.5f);
template <class What, class T, class V>
Tween AnimateField(const What& what, V T::* field, std::type_identity_t<V> to, float duration);
template <class What, class Get, class Set, class V>
Tween AnimateField(const What& what, Get get, Set set, V to, float duration);

// Colour and opacity of whatever has them: sprites, images, texts, canvas groups, materials.
template <class What>
Tween Tint(const What& what, Color to, float duration);
template <class What>
Tween Fade(const What& what, float alpha, float duration);

} // namespace engine

#include "engine/motion/tween.inl"
