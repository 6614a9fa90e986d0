/*
 * Draws from two separate generators of the app: seeding and the game's draws use one, AnimRandom
 * the other, so the number of effects shown doesn't shift the game's sequence.
 */
#include "core/basics/random_provider.h"

#include "engine/app.h"

namespace game {

void RandomProvider::SetSeed(int value) {
    seed = value;
    engine::App::Get().random.Seed(uint32_t(value));
}

int RandomProvider::Range(int min, int max) const { return engine::App::Get().random.Range(min, max); }
float RandomProvider::Range(float min, float max) const { return engine::App::Get().random.Range(min, max); }

int AnimRandom::Range(int min, int max) { return engine::App::Get().freeRandom.Range(min, max); }
float AnimRandom::Range(float min, float max) { return engine::App::Get().freeRandom.Range(min, max); }

} // namespace game
