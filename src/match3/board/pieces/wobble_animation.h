#pragma once

#include "engine/ref.h"

namespace ZVMatch3 {

class TransformView;
struct WobbleAnimationSettings;

// A short pulse of a piece's size, as when the player touches it.
class WobbleAnimation {
public:
    float time = 0;
    const WobbleAnimationSettings* settings = nullptr;
    engine::Ref<TransformView> transform;

    void Init(const WobbleAnimationSettings* wobbleSettings, TransformView* view); // begins anew
    bool IsActive() const;
    void Update(float deltaTime);
};

} // namespace ZVMatch3
