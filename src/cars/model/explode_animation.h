#pragma once

#include <vector>

#include "engine/curve.h"
#include "engine/ref.h"

namespace ZVMatch3 {

class CarModel;
class CarModelPart;

struct ExplosionSettings {
    float minValueWhenSwitch = 0.1f; // so much of a stage has to be pulled for it to go on by itself
    float distanceFromCenter = 3;    // each piece goes so far
    float durationToReturn = 0.5f;
    engine::Curve unexplodeTimeCurve, sliderCurve;

    FIELDS(minValueWhenSwitch, distanceFromCenter, durationToReturn, unexplodeTimeCurve, sliderCurve)
};

// Takes what is owned of a car apart: a time from 0 to 1, in which one group of parts goes after the other.
class ExplodeAnimation {
public:
    struct PartDefinition {
        float startTime = 0, endTime = 0;
        int sortingGroupIndex = 0; // the highest goes first
        std::vector<engine::Ref<CarModelPart>> parts;
    };
    std::vector<PartDefinition> partDefinitions;

    void Init(CarModel& model);
    bool HasParts() const { return !partDefinitions.empty(); }
    void SetTimeTo(float time) const;
    // Where a slider comes to rest that was let go there.
    float ClosestFullTime(float time, float changeDirection) const;
};

} // namespace ZVMatch3
