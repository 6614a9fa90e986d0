#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/fields.h"

// The table that drives all ads: which networks there are, in which order they are asked, and which ad units
// each has for which format.
namespace game {

enum class AdNetwork {
    ADMOB = 0, // the first network
    MAX = 1,   // the second, which passes on the ads of others
    META = 2,  // these three may stand in the table, and are skipped
    LEVELPLAY = 3,
    ODEEO = 4,
    MOCKUP = 20, // the game's own native ad
    ALL = 21,    // never in the table
};

constexpr auto EnumNames(AdNetwork) {
    return engine::Names<AdNetwork>({{"ADMOB", AdNetwork::ADMOB},
                                     {"MAX", AdNetwork::MAX},
                                     {"META", AdNetwork::META},
                                     {"LEVELPLAY", AdNetwork::LEVELPLAY},
                                     {"ODEEO", AdNetwork::ODEEO},
                                     {"MOCKUP", AdNetwork::MOCKUP},
                                     {"ALL", AdNetwork::ALL}});
}

enum class AdFormat {
    OPENAD = 0,
    BANNER = 1,
    INTERSTITIAL = 2,
    REWARDED = 3,
    NATIVEAD = 4,
    REWARDED_INTERSTITIAL = 5,
    MREC = 6, // a medium rectangle
    AUDIO_ICON = 7,
};

constexpr auto EnumNames(AdFormat) {
    return engine::Names<AdFormat>({{"OPENAD", AdFormat::OPENAD},
                                    {"BANNER", AdFormat::BANNER},
                                    {"INTERSTITIAL", AdFormat::INTERSTITIAL},
                                    {"REWARDED", AdFormat::REWARDED},
                                    {"NATIVEAD", AdFormat::NATIVEAD},
                                    {"REWARDED_INTERSTITIAL", AdFormat::REWARDED_INTERSTITIAL},
                                    {"MREC", AdFormat::MREC},
                                    {"AUDIO_ICON", AdFormat::AUDIO_ICON}});
}

enum class Platform { ANDROID = 0, IOS = 1 };

constexpr auto EnumNames(Platform) {
    return engine::Names<Platform>({{"ANDROID", Platform::ANDROID}, {"IOS", Platform::IOS}});
}

using AdPriority = std::vector<AdNetwork>; // the first is asked first

struct AdFormatPriority {
    AdFormat adFormat = AdFormat::OPENAD;
    AdPriority adPriority;
    static void Fields(engine::Fields<AdFormatPriority>& f);
};

struct AdNetworkConfig {
    AdNetwork adNetwork = AdNetwork::ADMOB;
    std::string key; // of the app at the network
    static void Fields(engine::Fields<AdNetworkConfig>& f);
};

struct AdNetworkItem {
    bool enable = true;
    AdNetwork adNetwork = AdNetwork::ADMOB;
    AdFormat adFormat = AdFormat::OPENAD;
    Platform platform = Platform::ANDROID;
    std::vector<std::string> adUnitIds; // tried in this order
    static void Fields(engine::Fields<AdNetworkItem>& f);
};

struct AdConfig {
    std::optional<AdPriority> adPriority; // also says which networks are in use; absent: all
    std::vector<AdFormatPriority> adFormatPriority;
    std::vector<AdNetworkConfig> adNetworkConfig;
    std::vector<AdNetworkItem> adConfig;

    AdPriority GetPriority(AdFormat format) const; // the format's own, else that of all
    const AdNetworkConfig* GetConfig(AdNetwork network) const;
    bool IsNetworkEnabled(AdNetwork network) const;
    // The enabled items of each format, in the order in which its networks are asked. Networks that the order
    // leaves out come first.
    std::map<AdFormat, std::vector<AdNetworkItem>> ItemsByFormat() const;

    static void Fields(engine::Fields<AdConfig>& f);
};

// The table that the game ships with: the asset "AdConfigTable".
struct AdConfigTable {
    AdConfig adConfig;
    void GenerateJson() const; // to the log: as the remote settings take it
    static void Fields(engine::Fields<AdConfigTable>& f);
};

} // namespace game
