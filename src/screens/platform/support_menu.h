#pragma once

#include "screens/platform/native_plugins.h"

namespace ZVMatch3 {

// The platform's own help: its rating page, and whether there is a network.
class ZVSupportMenu : public Singleton<ZVSupportMenu> {
public:
    ZVSupportMenu(); // passes on what the platform throws

    bool showRateApp(const std::string& rateProvider); // false where the platform has none
    bool isNetworkConnected();

private:
    std::shared_ptr<NativePlugins::SupportMenu> javaInstance;
};

} // namespace ZVMatch3
