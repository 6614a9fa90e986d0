#pragma once

#include "engine/motion/particles.h"
#include "engine/template.h"

namespace Decor {

// Coins, or gems, that fly in a bow from their counter to what they pay for.
class FlyingCoinsController : public engine::Component {
public:
    engine::Ref<engine::SceneObject> sourceTransform; // the counter
    engine::Curve curveEvaluator = engine::Curve::Linear();
    engine::Ref<engine::ParticleSystem> coinParticleSystem, contactParticleSystem;

    // The flight's length in seconds. `onComplete` comes when they arrive.
    float StartWithTarget(engine::Vec2 endPoint, engine::Callback<> onComplete);

private:
    engine::Routine Fly(engine::Callback<> onComplete);
    void SetPosition(float share);

    float duration = 0;
    engine::Vec2 startPoint{0}, target{0}, normal{0};
    float outRange = 0; // how far the bow leaves the straight line, and to which side
};

// `picture`: what flies.
engine::Ref<FlyingCoinsController> BuildFlyingCoins(engine::Builder& build, const std::string& picture,
                                                    engine::Ref<engine::SceneObject> counter);

} // namespace Decor
