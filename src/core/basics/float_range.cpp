/*
 * Draws from the random generator that the App holds.
 */
#include "core/basics/float_range.h"

#include "engine/app.h"

namespace game {

float FloatRange::Random() const { return engine::App::Get().random.Range(min, max); }

} // namespace game
