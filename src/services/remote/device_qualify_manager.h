#pragma once

#include "core/basics/singletons.h"
#include "engine/system/device.h"

namespace KW {

// Judges once whether the device is too weak for ads, and knows when memory runs out.
class DeviceQualifyManager : public game::MonoSingleton<DeviceQualifyManager> {
public:
    bool IsLowEndDevice = false; // no ads at all in this run
    bool IsDeviceNotQualify() const { return IsLowEndDevice; }
    bool IsLowMemory = false; // for some seconds after a critical warning

    void Created() override;

private:
    void OnLowMemory();
    void OnMemoryUsageChanged(engine::MemoryUsage usage);
    engine::Routine ResetLater();
    void ResetLowMemory();
};

} // namespace KW
