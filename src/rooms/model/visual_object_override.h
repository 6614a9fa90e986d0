#pragma once

#include <string>

#include "engine/fields.h"

namespace ZVMatch3 {

// Where a thing's buy button stands, if not quite at the place that the picture gives it.
struct VisualObjectOverride {
    bool isSettingSaved = false; // before that it is tried out while debugging, instead of the saved one
    std::string visualObjectName;
    engine::Vec3 iconHandlePositionOffset{0};
    engine::Vec3 iconHandlePositionScale{1};
    engine::Vec3 iconHandleRotation{0}; // degrees

    FIELDS(isSettingSaved, visualObjectName, iconHandlePositionOffset, iconHandlePositionScale,
           iconHandleRotation)
};

} // namespace ZVMatch3
