#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/basics/singletons.h"

namespace ZVMatch3 {

// What the platform's own code does for the game. A phone's start-up sets what there is; a desktop has none
// of it. Getting a plug-in may throw.
struct NativePlugins : Singleton<NativePlugins> {
    struct SocialLogin {
        virtual ~SocialLogin() = default;
        // Answers later, through PluginCallbackManager, with the members "error" and "user_id".
        virtual void login(const std::string& scope, const std::string& callbackId,
                           bool isPublishPermissionLogin) = 0;
        virtual bool isInitialized() = 0;
    };
    struct SupportMenu {
        virtual ~SupportMenu() = default;
        virtual void showRateApp(const std::string& rateProvider) = 0;
        virtual bool isNetworkConnected() = 0;
    };
    std::function<std::shared_ptr<SocialLogin>()> socialLogin;
    std::function<std::shared_ptr<SupportMenu>()> supportMenu;
};

} // namespace ZVMatch3
