/*
 * Gives access to two settings assets. The gift definitions are requested from Resources at each
 * call, while the handler config is kept by the app once it has been loaded.
 */
#include "screens/platform/message_configs.h"

#include "core/inventory/config_base.h"
#include "engine/app.h"
#include "engine/assets.h"
#include "engine/lists.h"

namespace ZVMatch3 {

std::shared_ptr<const ZVMessageConfig> ZVMessageConfig::Instance() {
    return engine::Resources::Load<ZVMessageConfig>("ZVServerAssets/ZVMessageConfig");
}

const ZVMessageConfig::FacebookGiftObject* ZVMessageConfig::GetGiftForType(FbObjectType type) const {
    return engine::FindIn(giftDefinitions, type, &FacebookGiftObject::objectType);
}

const ZVMessageHandlerConfig& ZVMessageHandlerConfig::Instance() {
    // A reference to the app's own slot: what is assigned below stays there, so after a failed
    // load later calls find the empty config and don't try again.
    auto& config = engine::App::Get().Own<std::shared_ptr<ZVMessageHandlerConfig>>();
    if (!config)
        config = engine::Resources::Load<ZVMessageHandlerConfig>("ZVServerAssets/ZVMessageHandlerConfig");
    if (!config) {
        engine::LogError("No message config defined");
        config = std::make_shared<ZVMessageHandlerConfig>();
    }
    return *config;
}

void ZVMessageHandlerConfig::ZVServerMessageHandlerBase::Execute(const Attachment&) {
    game::ZVDebug::DebugLog("Default message");
}

} // namespace ZVMatch3
