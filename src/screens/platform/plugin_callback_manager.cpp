/*
 * Brings each answer to the callback that waits for it, by an id that RegisterCallback counts up
 * and the plug-in sends back.
 */
#include "screens/platform/plugin_callback_manager.h"

#include "engine/json.h"

namespace ZVMatch3 {

std::string PluginCallbackManager::RegisterCallback(CallbackDelegate callback) {
    std::string id = std::to_string(++nextCallbackId);
    callbacks[id] = std::move(callback);
    return id;
}

void PluginCallbackManager::OnCallCallback(const std::string& jsonMessage) {
    Response response{.jsonResponse = jsonMessage};
    if (!engine::FromJson(jsonMessage, response.baseParameters)) return;
    const std::string& id = response.baseParameters.callback_id;
    engine::LogInfo("RECEIEVED: \"{}\"", id); // the rest tells who the player is
    // Taken out before it runs, so a repeated answer finds nothing and the callback may register
    // new ones.
    const auto waiting = callbacks.extract(id);
    if (waiting && waiting.mapped())
        engine::Guard("answer of a plug-in", [&] { waiting.mapped()(response); });
}

} // namespace ZVMatch3
