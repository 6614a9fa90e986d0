/*
 * Runs tweens and calls on one time line. The builder methods put parts in order of their start;
 * each step turns the loop and share it is given into a time, and hands the parts that have begun
 * that time less their own start. On the way back the parts are gone through from last to first.
 */
#include "engine/app.h"
#include "engine/motion/tween.h"

namespace engine {
namespace {

// In seconds; keeps rounding from putting a part that starts just now off to the next frame.
constexpr double Slack = 1e-4;

class SequenceBody final : public TweenBody {
public:
    struct Part {
        double at;
        std::shared_ptr<TweenBody> tween; // or else a call
        Callback<> call;
        bool isPassed = false;

        bool IsAlive() const { return tween ? !tween->isKilled && tween->IsAlive() : bool(call); }
    };

    void Add(double at, std::shared_ptr<TweenBody> tween, Callback<> call = {}) {
        if (tween) {
            if (tween->loops < 0) tween->loops = 1; // nothing could follow
            tween->isListed = false;
            tween->isPart = true;
            duration = std::max(duration, at + tween->Length());
        }
        latest = at;
        // Behind those of the same time, so they run in the order they were added.
        const auto place = std::ranges::upper_bound(parts, at, {}, &Part::at);
        parts.insert(place, {at, std::move(tween), std::move(call)});
    }

    // A sequence of pauses alone lives on: it moves nothing that could go.
    bool IsAlive() const override { return parts.empty() || std::ranges::any_of(parts, &Part::IsAlive); }
    void Apply(float) override {}

    void Go(Place to) override {
        // Finishes the loops that were passed before going into the present one, so a long frame
        // leaves out no call. A call may end the sequence, hence the look at isOver each time.
        for (; current < to.loop && !isOver; current++) {
            RunTo(IsBackwards() ? 0 : duration);
            if (loop == Loop::Restart) RewindParts();
        }
        // With a duration of 4, a share of 0.25 is second 1 forwards and second 3 backwards.
        if (!isOver) RunTo((IsBackwards() ? 1 - to.part : to.part) * duration);
    }

    void GoBack(double time) override { RunBackTo(std::max(time - delay, 0.0)); }

    void Rewind() override {
        RewindParts();
        current = 0;
        hasBegun = isOver = isKilled = false;
    }

    void KillParts(const void* target, bool complete) override {
        const bool isAllOfIt = std::ranges::all_of(
            parts, [&](const Part& part) { return part.tween && part.tween->Target() == target; });
        // all_of is true for no parts, hence the second test. A call has no target, so a sequence
        // with one is not killed whole here.
        if (isAllOfIt && !parts.empty()) return Kill(complete);
        for (size_t i = 0; i < parts.size(); i++) {
            const auto tween = parts[i].tween;
            if (!tween) continue;
            tween->KillParts(target, complete);
            if (tween->Target() == target) tween->Kill(complete);
        }
    }

    double latest = 0; // where the last part was put

private:
    bool IsBackwards() const { return loop == Loop::BackAndForth && current % 2; }

    void RunTo(double time) {
        if (IsBackwards()) return RunBackTo(time);
        for (size_t i = 0; i < parts.size() && !isOver && parts[i].at <= time + Slack; i++)
            Pass(parts[i], time);
    }

    void Pass(Part& part, double time) {
        if (part.isPassed) return;
        if (part.tween) {
            const auto tween = part.tween;
            if (!tween->isOver) tween->Step(time - part.at);
            part.isPassed = tween->isOver;
        } else {
            // Set before the call, so that a call that drives the sequence further is not made
            // twice.
            part.isPassed = true;
            Guard("a call in a sequence", part.call);
        }
    }

    // Calls are made on the way back too.
    void RunBackTo(double time) {
        // From the last, so that of several tweens of one thing the earliest sets it last.
        for (size_t i = parts.size(); i-- > 0 && !isOver;) {
            Part& part = parts[i];
            if (part.tween) {
                const auto tween = part.tween;
                if (!tween->hasBegun || tween->isKilled || !tween->IsAlive()) continue;
                if (part.at + tween->Length() + Slack < time) continue;
                tween->GoBack(time - part.at);
                part.isPassed = tween->isOver = false;
                // Back at its start it counts as not begun: further steps back skip it and the
                // next way forward begins it anew.
                if (time <= part.at + Slack) tween->hasBegun = false;
            } else if (part.isPassed && part.at >= time - Slack) {
                part.isPassed = false;
                Guard("a call in a sequence", part.call);
            }
        }
    }

    void RewindParts() {
        for (size_t i = parts.size(); i-- > 0;) {
            parts[i].isPassed = false;
            if (parts[i].tween && !parts[i].tween->isKilled) parts[i].tween->Rewind();
        }
    }

    std::vector<Part> parts; // by time
    long current = 0;        // loop
};

SequenceBody& Of(const std::shared_ptr<TweenBody>& body) { return static_cast<SequenceBody&>(*body); }

} // namespace

Sequence::Sequence() : Tween(std::make_shared<SequenceBody>()) {
    // The parts have their own eases; the time line itself runs evenly.
    body->ease = Ease::Linear;
    body->Start();
}

// Tweens of 1 and 2 seconds appended to an empty sequence start at 0 and 1; a third one joined
// starts at 1 too.
Sequence& Sequence::Append(const Tween& tween) { return Insert(float(body->duration), tween); }

Sequence& Sequence::Join(const Tween& tween) { return Insert(float(Of(body).latest), tween); }

Sequence& Sequence::Insert(float at, const Tween& tween) {
    if (tween.body) Of(body).Add(at, tween.body);
    return *this;
}

Sequence& Sequence::Wait(float seconds) {
    // Moves only the end: the next Append starts later, a Join does not.
    body->duration += seconds;
    return *this;
}

Sequence& Sequence::AppendCall(Callback<> callback) {
    Of(body).Add(body->duration, nullptr, std::move(callback));
    return *this;
}

} // namespace engine
