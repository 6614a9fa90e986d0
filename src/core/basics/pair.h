#pragma once

namespace game {

// Two values that belong together, such as the lower and the upper corner of a frame.
template <class T1, class T2>
struct Pair {
    T1 first;
    T2 second;

    Pair(T1 first, T2 second) : first(first), second(second) {}
    bool operator==(const Pair&) const = default;
};

} // namespace game
