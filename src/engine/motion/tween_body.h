#pragma once

#include <algorithm>
#include <memory>
#include <optional>

#include "engine/callback.h"
#include "engine/curve.h"
#include "engine/motion/ease.h"

namespace engine {

enum class Loop : uint8_t { Restart, BackAndForth };

// What a tween is made of. The game holds it by a Tween.
class TweenBody : public std::enable_shared_from_this<TweenBody> {
public:
    virtual ~TweenBody() = default;

    // ---- what each kind does
    virtual bool IsAlive() const { return true; }          // its target is still there
    virtual const void* Target() const { return nullptr; } // by which it can be killed
    virtual void Begin() {}                                // the delay has run out: read the start value
    virtual void Apply(float share) = 0;                   // of the way, after easing
    struct Place {
        long loop = 0;
        double part = 0; // of the loop, 0 to 1
    };
    virtual void Go(Place to);
    virtual void GoBack(double time); // without telling anybody
    virtual void Rewind();            // back to where it first started
    virtual void KillParts(const void* /*target*/, bool /*complete*/) {}

    // ---- settings
    double duration = 0, delay = 0;
    int loops = 1;
    Loop loop = Loop::Restart;
    Ease ease = DefaultEase;
    std::optional<Curve> curve;
    Callback<> onStart, onUpdate, onComplete;

    // ---- progress
    void Start();           // from now on the engine steps it
    void Step(double time); // to so many seconds after it was started, its delay included
    void Kill(bool complete);
    double Length() const { return delay + duration * std::max(loops, 1); }

    double startedAt = 0;
    bool isListed = false; // the engine steps it
    bool isPart = false;   // a sequence does
    bool hasStart = false; // the start value is known
    bool hasBegun = false; // the delay has run out
    bool isOver = false;
    bool isKilled = false;

protected:
    Place PlaceAfter(double seconds) const; // of moving
};

} // namespace engine
