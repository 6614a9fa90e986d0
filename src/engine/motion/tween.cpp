/*
 * Moves tweens on by the game clock, once a frame, and ends them. Start puts a body in a shared
 * list; the pass over that list gives it the time since startedAt, and Step turns this into a
 * place in a loop, which Go eases and hands to Apply. Ending only sets isOver: the body leaves the
 * list at the end of a pass, so callbacks may kill and start tweens while it is walked.
 */
#include "engine/motion/tween.h"

#include "engine/app.h"

namespace engine {
namespace {

// Without it the same tween takes 30 frames now and 31 later.
constexpr double Slack = 1e-4;

void Tell(const Callback<>& callback) {
    if (callback) Guard("the callback of a tween", callback);
}

// Steps all tweens of this run in their turn of the frame.
class Tweens {
public:
    Tweens() {
        App::Get().OnPhase(Phase::Tweens, [this] { Step(); });
    }

    void Step() {
        double now = App::Get().clock.time;
        // What is made meanwhile has its first step in the next frame; its time counts from this one.
        for (size_t i = 0, count = listed.size(); i < count; i++) {
            // A copy, as a callback may start a tween and so move the list's memory.
            auto tween = listed[i];
            if (!tween->isListed || tween->isOver) continue;
            if (!Guard("a tween", [&] { tween->Step(now - tween->startedAt); })) tween->isOver = true;
        }
        // A tween that its own onComplete restarted has isOver false again by now and keeps its
        // place.
        for (const auto& tween : listed)
            if (tween->isOver) tween->isListed = false;
        std::erase_if(listed, [](const auto& tween) { return !tween->isListed; });
    }

    std::vector<std::shared_ptr<TweenBody>> listed;
};

void KillOf(const void* target, bool complete) {
    if (!target) return; // as those have that call a free function
    const auto& listed = App::Get().Own<Tweens>().listed;
    for (size_t i = 0, count = listed.size(); i < count; i++) {
        const auto tween = listed[i]; // callbacks may change the list
        if (!tween->isListed || tween->isOver) continue;
        if (tween->Target() == target)
            tween->Kill(complete);
        else
            tween->KillParts(target, complete);
    }
}

} // namespace

// ---- what all have in common

void TweenBody::Start() {
    auto& tweens = App::Get().Own<Tweens>();
    const Clock& clock = App::Get().clock;
    startedAt = clock.time - clock.deltaTime; // this frame counts
    // A listed one only gets a new start time; a second entry would step it twice a frame.
    if (isListed) return;
    isListed = true;
    tweens.listed.push_back(shared_from_this());
}

TweenBody::Place TweenBody::PlaceAfter(double seconds) const {
    // The end is the last loop at 1, not the next at 0: two loops of 0.5 s give {1, 1} after 1 s,
    // and {1, 0.4} after 0.7 s. A duration of 0 is at its end at once and never divides.
    if (duration <= 0 || (loops >= 0 && seconds + Slack >= duration * loops))
        return {std::max(loops, 1) - 1, 1};
    const double passed = std::max(seconds, 0.0) / duration;
    const long whole = long(passed);
    return {whole, passed - whole};
}

void TweenBody::Go(Place to) {
    const auto t = float(loop == Loop::BackAndForth && to.loop % 2 ? 1 - to.part : to.part);
    Apply(curve ? curve->Eval(t) : Eased(ease, t));
}

// The delay is compared first because PlaceAfter gives the end, even at 0 s, if the duration is 0.
void TweenBody::GoBack(double time) { Go(time <= delay ? Place() : PlaceAfter(time - delay)); }

void TweenBody::Rewind() {
    if (hasStart && IsAlive()) Go({});
    // hasStart stays, so the next Step doesn't call Begin again and the first start value holds.
    hasBegun = isOver = isKilled = false;
}

void TweenBody::Step(double time) {
    if (!IsAlive()) {
        isOver = isKilled = true;
        return;
    }
    const double moved = time - delay;
    if (moved + Slack < 0) return;
    if (!hasBegun) {
        hasBegun = true;
        if (!hasStart) Begin();
        hasStart = true;
        Tell(onStart);
        if (isOver) return;
    }
    Go(PlaceAfter(moved));
    if (isOver) return;
    Tell(onUpdate);
    // The same limit as in PlaceAfter, so Go has just applied the exact end.
    if (isOver || loops < 0 || moved + Slack < duration * loops) return;
    // Set before the call, so that a Restart in onComplete can clear it.
    isOver = true;
    Tell(onComplete);
}

void TweenBody::Kill(bool complete) {
    if (isOver) return;
    auto kept = shared_from_this();
    // Length includes the delay, so this one step reaches the end even if the tween was still
    // waiting.
    if (complete && loops >= 0) Guard("a tween", [&] { Step(Length()); });
    if (!isOver) isOver = isKilled = true;
}

// ---- the handle

Tween& Tween::SetDelay(float seconds) {
    if (body && !body->hasBegun) body->delay = std::max(seconds, 0.0f);
    return *this;
}

Tween& Tween::SetEase(Ease ease) {
    if (!body) return *this;
    body->ease = ease;
    // Go prefers a curve, so one left here would hide the ease.
    body->curve.reset();
    return *this;
}

Tween& Tween::SetEase(const Curve& curve) {
    if (body) body->curve = curve;
    return *this;
}

Tween& Tween::SetLoops(int count, Loop loop) {
    if (!body) return *this;
    body->loops = count < 0 ? Endless : std::max(count, 1);
    body->loop = loop;
    return *this;
}

void Tween::Kill(bool complete) {
    if (body) body->Kill(complete);
}

void Tween::Restart() {
    if (!body || body->isPart || !body->IsAlive()) return;
    body->Rewind();
    body->Start();
}

float Tween::Duration() const { return body ? float(body->duration * std::max(body->loops, 1)) : 0; }

void KillTweens(const SceneObject& target, bool complete) { KillOf(detail::Identity(&target), complete); }
void KillTweens(const Component& target, bool complete) { KillOf(detail::Identity(&target), complete); }
void KillTweens(const std::shared_ptr<void>& target, bool complete) { KillOf(target.get(), complete); }

} // namespace engine
