#pragma once

#include <array>
#include <cstddef>
#include <cstdint>

namespace engine {

// A repeatable source of random numbers: the same seed gives the same numbers everywhere.
class Random {
public:
    using State = std::array<uint32_t, 4>;

    explicit Random(uint32_t seed = 1) { Seed(seed); }
    void Seed(uint32_t seed);

    uint32_t Next();
    float Value();                     // 0 to 1, both included
    int Range(int from, int end);      // never the end, unless both are equal
    float Range(float from, float to); // both included

    State state; // may be kept and set again
};

// One of a list that isn't empty. The source may be any that has such a Range.
template <class List, class Source>
auto& OneOf(List& list, Source&& random) {
    return list[random.Range(0, int(list.size()))];
}

} // namespace engine
