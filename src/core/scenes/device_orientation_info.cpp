/*
 * Polls the device's orientation in Update and raises an event only when it flips between upright
 * and sideways.
 */
#include "core/scenes/device_orientation_info.h"

#include "engine/system/device.h"

namespace game {

using engine::Orientation;

namespace {

bool IsOnItsSide(Orientation o) {
    return o == Orientation::LandscapeLeft || o == Orientation::LandscapeRight;
}

bool IsUpright(Orientation o) { return o == Orientation::Portrait || o == Orientation::PortraitUpsideDown; }

} // namespace

void DeviceOrientationInfo::Created() {
    MonoSingleton::Created();
    isLandscape = IsOnItsSide(engine::Device::Get().orientation);
}

void DeviceOrientationInfo::Update() {
    const Orientation now = engine::Device::Get().orientation;
    // A value outside the four named above keeps the last state, and so does a turn from
    // LandscapeLeft to LandscapeRight.
    if (isLandscape ? !IsUpright(now) : !IsOnItsSide(now)) return;
    // Flipped before the event, so listeners that ask IsLandscape get the new answer.
    isLandscape = !isLandscape;
    orientationChanged(isLandscape);
}

} // namespace game
