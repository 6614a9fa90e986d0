#pragma once

#include "core/basics/singletons.h"
#include "engine/callback.h"

namespace game {

// Tells when the player turns the phone upright or on its side.
class DeviceOrientationInfo : public MonoSingleton<DeviceOrientationInfo> {
public:
    engine::Event<bool> orientationChanged; // true: on its side

    bool IsLandscape() const { return isLandscape; }

    void Created() override;
    void Update() override;

private:
    bool isLandscape = false;
};

} // namespace game
