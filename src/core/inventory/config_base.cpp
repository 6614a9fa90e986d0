/*
 * Resolves the settings asset and derives link addresses, app names and the sync permission from
 * it; the mixer volumes come from the player's settings. Instance() keeps the loaded asset in the
 * app, so later calls, such as the debug check in ZVDebug, read the same one. The link builders
 * share one helper that encodes each value.
 */
#include "core/inventory/config_base.h"

#include <cctype>
#include <fmt/core.h>

#include "core/inventory/zv_player_settings.h"
#include "engine/app.h"
#include "engine/assets.h"
#include "engine/lists.h"
#include "engine/sound/mixer.h"

namespace game {
namespace {

std::string UrlEncoded(const std::string& text) {
    std::string encoded;
    // Unsigned, because isalnum is undefined for negative values; each byte outside the kept set
    // becomes % and two hex digits, so "a b" gives "a%20b".
    for (unsigned char c : text)
        if (std::isalnum(c) || engine::Contains(std::string_view("-_.~"), c))
            encoded += char(c);
        else
            encoded += fmt::format("%{:02X}", c);
    return encoded;
}

std::string UrlAbout(const std::string& url, const std::string& player, const std::string& app,
                     const std::string& pid) {
    const std::string id = pid.empty() ? "" : "&player_id=" + UrlEncoded(pid);
    return url + "?player_name=" + UrlEncoded(player) + "&game=" + UrlEncoded(app) + id;
}

struct Held {
    std::shared_ptr<const ConfigBase> config;
};

} // namespace

const ConfigBase& ConfigBase::Instance() {
    static const ConfigBase defaults;
    auto& config = engine::App::Get().Own<Held>().config;
    if (!config) {
        config = engine::Resources::Load<ConfigBase>("Config");
        // The defaults aren't held, so the next call tries to load the asset again.
        if (!config) return defaults;
        // If the other asset can't be loaded, the first one stays; the other's own activeConfig
        // isn't followed.
        if (auto active = engine::Resources::Load<ConfigBase>(config->activeConfig)) config = active;
    }
    return *config;
}

const std::string& ConfigBase::PrintAppName() const {
    return appNameOverrideForPrint.empty() ? appName : appNameOverrideForPrint;
}

bool ConfigBase::IsSyncEnabledInCurrentScene() const {
    return menuSceneName.empty() || engine::App::Get().scenes.Active().name == menuSceneName;
}

std::string ConfigBase::GetSuggestionUrl(const std::string& player, const std::string& app,
                                         const std::string& pid) const {
    return UrlAbout(suggestionUrl, player, app, pid);
}

std::string ConfigBase::GetBugReportUrl(const std::string& player, const std::string& app,
                                        const std::string& pid) const {
    return UrlAbout(bugReportUrl, player, app, pid);
}

std::string ConfigBase::GetMatchServerAppName() const {
    // With debug on, "match" becomes "matchtesting", unless the flag asks for the same name.
    return Debug() && !returnSameMatchServerAppNameWhenDebug ? matchServerApp + "testing" : matchServerApp;
}

void SetAudioMixerValues(const ZVPlayerSettings& settings) {
    engine::Mixer::Get().Set("MusicVolume", settings.IsMusicOff() ? -80 : 0);
    engine::Mixer::Get().Set("SfxVolume", settings.IsSoundFXOff() ? -80 : 0);
}

void ZVDebug::DebugLog(const std::string& text) {
    if (ConfigBase::Instance().Debug()) engine::LogInfo("{}", text);
}

} // namespace game
