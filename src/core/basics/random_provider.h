#pragma once

#include "engine/random.h"

namespace game {

// The random numbers that decide a game. All providers draw from the one generator of the run, so a board
// that seeds it at its start plays the same again from the same seed.
class RandomProvider {
public:
    int Seed() const { return seed; }
    void SetSeed(int value);

    int Range(int min, int max) const;       // never max, unless both are equal
    float Range(float min, float max) const; // both included

private:
    int seed = 0;
};

// Random numbers for what is only looked at. They never disturb those of the game.
struct AnimRandom {
    static int Range(int min, int max);       // never max, unless both are equal
    static float Range(float min, float max); // both included
};

} // namespace game

namespace ZVMatch3 {
using game::AnimRandom;
using game::RandomProvider;
} // namespace ZVMatch3
