/*
 * Evaluates curves of keys with slopes and builds the common ones. Eval relies on keys sorted by
 * time.
 */
#include "engine/curve.h"

#include <algorithm>

namespace engine {

float Curve::Eval(float t) const {
    if (keys.empty()) return t;
    // The first key later than t, so a.time <= t < b.time below. Of two keys at the same time the
    // later one counts from there on, and width is never 0.
    const auto next = std::ranges::upper_bound(keys, t, {}, &Key::time);
    if (next == keys.begin()) return next->value;
    const Key& a = next[-1];
    if (next == keys.end()) return a.value;
    const Key& b = *next;
    // A cubic through both keys with the slopes that they ask for.
    const float width = b.time - a.time;
    const float u = (t - a.time) / width, v = 1 - u;
    return v * v * (1 + 2 * u) * a.value + u * u * (3 - 2 * u) * b.value +
           u * v * width * (v * a.outTangent - u * b.inTangent);
}

Curve Curve::Linear(float fromTime, float fromValue, float toTime, float toValue) {
    float slope = toTime == fromTime ? 0 : (toValue - fromValue) / (toTime - fromTime);
    return {{{fromTime, fromValue, slope, slope}, {toTime, toValue, slope, slope}}};
}

Curve Curve::EaseInOut(float fromTime, float fromValue, float toTime, float toValue) {
    return {{{fromTime, fromValue, 0, 0}, {toTime, toValue, 0, 0}}};
}

Curve Curve::Constant(float value) { return {{{0, value, 0, 0}}}; }

} // namespace engine
