/*
 * Hands a login to the platform's plug-in and turns its later JSON answer into an FBLoginResponse
 * for the asker.
 */
#include "screens/platform/social_login.h"

#include "core/scenes/zv_util.h"
#include "engine/json.h"
#include "screens/platform/plugin_callback_manager.h"

namespace ZVMatch3 {

bool FBLoginResponse::IsError() const { return ZVUtil::HasText(error); }
bool IAppleSignInProvider::SignInResponse::IsError() const { return ZVUtil::HasText(error); }

FacebookAndroidPlugin::FacebookAndroidPlugin() {
    if (const auto& plugin = NativePlugins::Instance().socialLogin) javaInstance = plugin();
}

void FacebookAndroidPlugin::Login(const FBLoginParams& params) {
    if (!javaInstance) return;
    // Registered before login is called, so even an immediate answer finds it. It copies
    // onComplete, since params may be gone by then.
    const std::string id = PluginCallbackManager::Instance()->RegisterCallback(
        [onComplete = params.onComplete](const PluginCallbackManager::Response& answer) {
            FBLoginResponse response;
            engine::FromJson(answer.jsonResponse, response);
            if (onComplete) onComplete(response);
        });
    javaInstance->login(params.scope, id, params.isPublishPermissionLogin);
}

} // namespace ZVMatch3
