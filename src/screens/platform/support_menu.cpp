/*
 * Passes rating and network questions to the platform's plug-in, if there is one.
 */
#include "screens/platform/support_menu.h"

#include "core/inventory/config_base.h"
#include "engine/system/device.h"

namespace ZVMatch3 {

ZVSupportMenu::ZVSupportMenu() {
    if (const auto& plugin = NativePlugins::Instance().supportMenu) javaInstance = plugin();
}

bool ZVSupportMenu::showRateApp(const std::string& rateProvider) {
    game::ZVDebug::DebugLog("show rate");
    if (javaInstance) javaInstance->showRateApp(rateProvider);
    return javaInstance != nullptr;
}

// The device's own check answers both without a plug-in and after one that threw a std::exception,
// so such an error doesn't reach the caller.
bool ZVSupportMenu::isNetworkConnected() {
    try {
        if (javaInstance) return javaInstance->isNetworkConnected();
    } catch (const std::exception& error) {
        engine::LogError("PROBLEM WITH LOADING IS NETWORK CONNECTED: {}", error.what());
    }
    return engine::Device::Get().IsNetworkReachable();
}

} // namespace ZVMatch3
