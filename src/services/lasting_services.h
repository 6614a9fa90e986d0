#pragma once

namespace game {

// The ads and the services they need, which are there from the first moment to the last. Called once, after
// MakeLastingParts.
void MakeLastingServices();

} // namespace game
