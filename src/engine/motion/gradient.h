#pragma once

#include <vector>

#include "engine/fields.h"

namespace engine {

// A colour that changes along a line; one without keys is white.
struct Gradient {
    struct Key {
        float time = 0;
        Color color;

        bool operator==(const Key&) const = default;
        FIELDS(time, color)
    };
    std::vector<Key> keys; // by time

    Color Eval(float t) const {
        if (keys.empty()) return White;
        if (t <= keys.front().time) return keys.front().color;
        for (size_t i = 1; i < keys.size(); i++)
            if (t < keys[i].time)
                return Lerp(keys[i - 1].color, keys[i].color, InverseLerp(keys[i - 1].time, keys[i].time, t));
        return keys.back().color;
    }

    bool operator==(const Gradient&) const = default;

    FIELDS(keys)
};

} // namespace engine
