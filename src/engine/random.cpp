/*
 * Makes random numbers by xorshift from four words of state; both ranges are scaled from Next.
 */
#include "engine/random.h"

#include <utility>

namespace engine {

void Random::Seed(uint32_t seed) {
    for (uint32_t& word : state) {
        // Adding 1 makes a word of 0 be followed by 1, so the state is never all 0, from which
        // Next could only give 0.
        seed = 1812433253u * (seed ^ (seed >> 30)) + 1;
        word = seed;
    }
}

uint32_t Random::Next() {
    const uint32_t t = state[0] ^ (state[0] << 11);
    state = {state[1], state[2], state[3], state[3] ^ (state[3] >> 19) ^ t ^ (t >> 8)};
    return state[3];
}

float Random::Value() { return float(Next() & 0xFFFFFF) / 0xFFFFFF; }

int Random::Range(int from, int end) {
    if (from == end) return from;
    // Range(5, 2) becomes Range(3, 6): 5 may come, 2 may not.
    if (end < from) return Range(end + 1, from + 1);
    const uint64_t size = int64_t(end) - from;
    return int(from + int64_t(Next() * size >> 32));
}

float Random::Range(float from, float to) { return from + (to - from) * Value(); }

} // namespace engine
