#pragma once

#include <vector>

#include "engine/curve.h"
#include "engine/template.h"

namespace game {

// A flower that opens: its middle, and one petal after the other.
class FlowerEffectVictory : public engine::Component {
public:
    engine::Ref<engine::SceneObject> center;
    std::vector<engine::Ref<engine::SceneObject>> others;
    float animInterval = 0.05f, scaleDuration = 0.5f;
    engine::Curve scaleUpCurve;

    void Play(); // also while it plays

    void Destroyed() override;

private:
    void StopAll();
};

// About 4 units wide.
extern const engine::Template<FlowerEffectVictory> FlowerEffectVictoryTemplate;

} // namespace game
