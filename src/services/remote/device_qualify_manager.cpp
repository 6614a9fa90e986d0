/*
 * Compares the device's memory with the remote limits once, at creation, and then listens to the
 * device's memory events. A critical warning raises IsLowMemory and starts a routine that lowers
 * it again after a wait. What happens is written both to the log and to the crash reports.
 */
#include "services/remote/device_qualify_manager.h"

#include "engine/assets.h"
#include "services/basics/logger.h"
#include "services/basics/services_file.h"
#include "services/remote/remote_config.h"
#include "services/reports/service_reports.h"

namespace KW {

using game::Logger;
using game::ServiceReports;

void DeviceQualifyManager::Created() {
    MonoSingleton::Created();
    engine::Device& device = engine::Device::Get();
    const auto& set = game::ServicesFile::Current().device;
    // A size above 0 in ServicesFile takes the place of the real one, so a weak device can be
    // played on a strong one.
    const int system = set.systemMemory > 0 ? set.systemMemory : device.systemMemory;
    const int graphics = set.graphicsMemory > 0 ? set.graphicsMemory : device.graphicsMemory;
    Logger::Info("systemMemorySize={} graphicsMemorySize={}", system, graphics);
    ServiceReports::Get().CrashLog("SystemMemorySize=" + std::to_string(system));
    ServiceReports::Get().CrashLog("GraphicsMemorySize=" + std::to_string(graphics));

    const auto& switches = game::AdvertisementRemoteConfigHandler::Instance();
    // Both sizes must be at or below their limits. With limits of 2048 and 512, a device with 2048
    // and 1024 isn't low-end. The switches count as they stand now: values fetched later don't
    // change the verdict.
    IsLowEndDevice = system <= switches.lowEndRamMinimum && graphics <= switches.lowEndGpuMinimum;
    if (IsLowEndDevice) ServiceReports::Get().CrashLog("Low End Device");

    device.lowMemory += {this, &DeviceQualifyManager::OnLowMemory};
    device.memoryUsageChanged += {this, &DeviceQualifyManager::OnMemoryUsageChanged};
}

void DeviceQualifyManager::OnLowMemory() {
    Logger::Info("On Low Memory");
    ServiceReports::Get().CrashLog("On Low Memory");
}

void DeviceQualifyManager::OnMemoryUsageChanged(engine::MemoryUsage usage) {
    Logger::Info("On Memory Usage Changed={}", engine::NameOf(usage));
    ServiceReports::Get().CrashLog("Memory Usage Changed " + std::string(engine::NameOf(usage)));
    // Any other level clears the flag at once, without waiting for the reset.
    IsLowMemory = usage == engine::MemoryUsage::Critical;
    if (!IsLowMemory) return;
    engine::DropUnusedAssets();
    Run(ResetLater()); // if there are several warnings, the first reset to come ends them all
}

// Each critical warning starts a wait of its own. With a wait of 5 seconds, warnings at 0 and 3
// give resets at 5 and 8: the first clears the flag, the second only drops assets and reports
// again.
engine::Routine DeviceQualifyManager::ResetLater() {
    co_await engine::Seconds{
        double(game::AdvertisementRemoteConfigHandler::Instance().criticalResetFlagMinute)};
    ResetLowMemory();
}

void DeviceQualifyManager::ResetLowMemory() {
    engine::DropUnusedAssets();
    IsLowMemory = false;
    Logger::Info("Reset Low Memory Flag");
    ServiceReports::Get().CrashLog("Reset Low Memory Flag");
}

} // namespace KW
