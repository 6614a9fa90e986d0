#pragma once

#include <string>

#include "engine/fields.h"

namespace game {

class ZVPlayerSettings;

// What a new player of the room and car screens begins with, and how those screens behave: the settings asset
// "Config".
struct ConfigBase {
    bool isDebug = false;
    bool isDebugOnDevice = false;
    bool changeChipOnDevice = false; // pieces drawn as cloth may change their material's settings
    std::string activeConfig;        // another asset to use in place of this one
    std::string experimentsResourceName;
    std::string rateProvider; // for the platform's rating call

    int initialPlayerVersion = 3;
    int initialVolumeLevel = 50;
    int initialCoins = 100;
    int initialStars = 3;

    // What the wallet holds at most.
    int coinsCap = 100'000'000;
    int tokensCap = 100'000; // diamonds
    int zvDollarsCap = 100'000'000;
    bool secureCurrency = false; // counts by the second, scrambled copy

    std::string appName, appNameOverrideForPrint;
    std::string menuSceneName; // the only scene that syncs; empty: all do
    std::string suggestionUrl, bugReportUrl;
    std::string matchServerApp;
    bool returnSameMatchServerAppNameWhenDebug = false;
    std::string amazonAppKey;

    // The defaults while there is no such asset.
    static const ConfigBase& Instance();

    bool Debug() const { return isDebug && isDebugOnDevice; }
    const std::string& PrintAppName() const;
    bool IsSyncEnabledInCurrentScene() const;
    std::string GetSuggestionUrl(const std::string& player, const std::string& app,
                                 const std::string& pid) const;
    std::string GetBugReportUrl(const std::string& player, const std::string& app,
                                const std::string& pid) const;
    std::string GetMatchServerAppName() const;
    bool ShouldShowAmazonAds() const { return !amazonAppKey.empty(); }

    FIELDS(isDebug, isDebugOnDevice, changeChipOnDevice, activeConfig, experimentsResourceName, rateProvider,
           initialPlayerVersion, initialVolumeLevel, initialCoins, initialStars, coinsCap, tokensCap,
           zvDollarsCap, secureCurrency, appName, appNameOverrideForPrint, menuSceneName, suggestionUrl,
           bugReportUrl, matchServerApp, returnSameMatchServerAppNameWhenDebug, amazonAppKey)
};

// Lets the music and the effects be heard, or not, as the player has switched them.
void SetAudioMixerValues(const ZVPlayerSettings& settings);

// Written only while the configuration says debug.
namespace ZVDebug {
void DebugLog(const std::string& text);
inline void DebugLog(int number) { DebugLog(std::to_string(number)); }
inline void Log(const std::string& text) { DebugLog(text); }
} // namespace ZVDebug

} // namespace game
