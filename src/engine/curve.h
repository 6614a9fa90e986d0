#pragma once

#include <vector>

#include "engine/fields.h"

namespace engine {

// A value that changes along a line, as an author draws it: smooth through its keys, still before the first
// and after the last. Values may leave 0 to 1. One without keys is the identity.
struct Curve {
    struct Key {
        float time = 0, value = 0;
        float inTangent = 0, outTangent = 0; // slopes before and after the key

        bool operator==(const Key&) const = default;
        FIELDS(time, value, inTangent, outTangent)
    };
    std::vector<Key> keys; // by time

    float Eval(float t) const;
    float Duration() const { return keys.empty() ? 1 : keys.back().time; } // the last key's time
    bool operator==(const Curve&) const = default;

    static Curve Linear(float fromTime = 0, float fromValue = 0, float toTime = 1, float toValue = 1);
    static Curve EaseInOut(float fromTime = 0, float fromValue = 0, float toTime = 1, float toValue = 1);
    static Curve Constant(float value);

    FIELDS(keys)
};

} // namespace engine
