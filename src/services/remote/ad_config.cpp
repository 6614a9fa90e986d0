/*
 * Answers questions about the ad table and maps it to and from JSON. The order of networks comes
 * from GetPriority, and ItemsByFormat uses it to turn the flat list of items into one sorted list
 * for each format. The Fields functions name the JSON keys, which must match those in the shipped
 * and the remote tables.
 */
#include "services/remote/ad_config.h"

#include <algorithm>

#include "engine/json.h"
#include "engine/lists.h"
#include "services/basics/logger.h"

namespace game {

AdPriority AdConfig::GetPriority(AdFormat format) const {
    // A format's own list replaces the general one entirely; the two aren't merged. With neither,
    // the order is empty.
    const auto* own = engine::FindIn(adFormatPriority, format, &AdFormatPriority::adFormat);
    return own ? own->adPriority : adPriority.value_or(AdPriority());
}

const AdNetworkConfig* AdConfig::GetConfig(AdNetwork network) const {
    return engine::FindIn(adNetworkConfig, network, &AdNetworkConfig::adNetwork);
}

bool AdConfig::IsNetworkEnabled(AdNetwork network) const {
    // An absent list lets every network through, but one that is present and empty lets none
    // through.
    return !adPriority || engine::Contains(*adPriority, network);
}

std::map<AdFormat, std::vector<AdNetworkItem>> AdConfig::ItemsByFormat() const {
    std::map<AdFormat, std::vector<AdNetworkItem>> all;
    // Only `enable` is checked here, not the platform or IsNetworkEnabled. A format without
    // enabled items gets no entry.
    for (const AdNetworkItem& item : adConfig)
        if (item.enable) all[item.adFormat].push_back(item);
    for (auto& [format, items] : all) {
        const AdPriority order = GetPriority(format);
        const auto place = [&](const AdNetworkItem& item) { return engine::IndexIn(order, item.adNetwork); };
        // The sort is stable, so items of the same network keep their order from the table. With
        // the order MAX, ADMOB, the items ADMOB, META, MAX become META, MAX, ADMOB.
        std::ranges::stable_sort(items, {}, place);
        Logger::Info("ad format = {}, priority = {}, config = {}", engine::NameOf(format),
                     engine::ToJson(order), engine::ToJson(items));
    }
    return all;
}

void AdConfigTable::GenerateJson() const { Logger::Error("{}", engine::ToJson(adConfig)); }

void AdFormatPriority::Fields(engine::Fields<AdFormatPriority>& f) {
    f("adFormat", &AdFormatPriority::adFormat);
    f("adPriority", &AdFormatPriority::adPriority);
}

void AdNetworkConfig::Fields(engine::Fields<AdNetworkConfig>& f) {
    f("adNetwork", &AdNetworkConfig::adNetwork);
    f("key", &AdNetworkConfig::key);
}

void AdNetworkItem::Fields(engine::Fields<AdNetworkItem>& f) {
    f("enable", &AdNetworkItem::enable);
    f("adNetwork", &AdNetworkItem::adNetwork);
    f("adFormat", &AdNetworkItem::adFormat);
    f("platform", &AdNetworkItem::platform);
    f("adUnitIds", &AdNetworkItem::adUnitIds);
}

void AdConfig::Fields(engine::Fields<AdConfig>& f) {
    f("adPriority", &AdConfig::adPriority);
    f("adFormatPriority", &AdConfig::adFormatPriority);
    f("adNetworkConfig", &AdConfig::adNetworkConfig);
    f("adConfig", &AdConfig::adConfig);
}

void AdConfigTable::Fields(engine::Fields<AdConfigTable>& f) { f("adConfig", &AdConfigTable::adConfig); }

} // namespace game
