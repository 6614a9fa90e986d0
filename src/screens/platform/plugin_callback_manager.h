#pragma once

#include <functional>
#include <map>
#include <string>

#include "core/basics/singletons.h"

namespace ZVMatch3 {

// Brings answers of the platform's plug-ins to whoever asked. Each question gets an id of its own:
//
//     const std::string id = PluginCallbackManager::Instance()->RegisterCallback([](const auto& answer) {...});
//     plugin->login(scope, id, false);
class PluginCallbackManager : public BehaviourSingletonInit<PluginCallbackManager> {
public:
    struct Response {
        struct BaseParameters {
            std::string callback_id;

            static void Fields(engine::Fields<BaseParameters>& f) {
                f("callback_id", &BaseParameters::callback_id);
            }
        };
        BaseParameters baseParameters;
        std::string jsonResponse; // the whole answer
    };
    using CallbackDelegate = std::function<void(const Response&)>;

    std::string RegisterCallback(CallbackDelegate callback);
    // Called by the platform, on the main thread. An answer reaches its own asker, and only once; any other
    // text is passed by.
    void OnCallCallback(const std::string& jsonMessage);

private:
    std::map<std::string, CallbackDelegate> callbacks;
    int nextCallbackId = 0;
};

} // namespace ZVMatch3
