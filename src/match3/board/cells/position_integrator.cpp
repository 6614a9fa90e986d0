/*
 * Moves a position by Verlet steps: no speed is stored, it is the difference between the last two
 * positions.
 */
#include "match3/board/cells/position_integrator.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace ZVMatch3 {

void PositionIntegrator::Update(float deltaTime, float dampingFactor, float stiffness) {
    constexpr float dt = 0.016666668f;
    // What is left over stays in time: 0.04 s makes two steps and keeps about 0.0067 s.
    for (time += deltaTime; time >= dt; time -= dt) {
        const engine::Vec3 next = currentPosition + (currentPosition - prevPosition) * (1 - dampingFactor) +
                                  acceleration * (dt * dt);
        prevPosition = currentPosition;
        // Beyond its place it would swing out further each time.
        currentPosition = next - next * std::min(glm::length(next) * stiffness * 0.5f, 1.0f);
    }
}

} // namespace ZVMatch3
