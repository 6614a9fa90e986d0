#pragma once

#include "engine/component.h"
#include "engine/math.h"

namespace classic {

// How a collected thing flies to its goal. Each kind has a path of its own.
class ThrowCollectItem : public engine::Component {
public:
    void SetupAnimation(engine::Vec3 beginPosition, engine::Vec3 targetPosition, float duration,
                        float delayTime);

protected:
    engine::Vec3 begin{0}, target{0}, control{0};
    virtual void Prepare(float /*duration*/) {}
    virtual void Place(float t) = 0; // from 0 to 1
    void OnCurve(float t);

private:
    engine::Routine FlyToTarget(float duration, float delayTime);
};

// Straight, and slower towards the end.
class ThrownCollectBringdown : public ThrowCollectItem {
    void Place(float t) override;
};

// In a curve, spinning.
class ThrownCollectCandy : public ThrowCollectItem {
    float rotationSpeed = 0; // degrees a second
    void Prepare(float duration) override;
    void Place(float t) override;
};

// In a flat curve, and as small as a goal's picture at its end.
class ThrownCollectGinger : public ThrowCollectItem {
    float fromScale = 1, toScale = 1;
    void Prepare(float duration) override;
    void Place(float t) override;
};

// Up first.
class ThrownCollectLiteChip : public ThrowCollectItem {
    void Prepare(float duration) override;
    void Place(float t) override;
};

} // namespace classic
