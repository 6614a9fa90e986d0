#pragma once

#include "engine/component.h"
#include "engine/math.h"

namespace classic {

// How a collected thing flies to its goal. Each kind has a path of its own.
class ThrowCollectItem : public engine::Component {
public:
    virtual void SetupAnimation(engine::Vec3 beginPosition, engine::Vec3 targetPosition, float duration,
                                float delayTime) = 0;
};

} // namespace classic
