#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace game {

// What an ad of the first network has earned.
struct AdValue {
    int64_t micros = 0; // millionths of the currency's unit
    std::string currency = "USD";
    std::string precision = "Estimated";
};

// An ad that the second network has served.
struct AdInfo {
    std::string adUnitId, format;
    double revenue = 0; // US dollars
    std::string revenuePrecision = "estimated";
    std::string networkName, networkPlacement, placement, creativeId, dspName, waterfallName;
};

// Hears what the services have to report: the TrackerReports of tracker.h, or whoever takes their place.
//
//     ServiceReports::Get().CrashLog("Show Interstitial Ad");
class ServiceReports {
public:
    using Parameters = std::vector<std::pair<std::string, std::string>>;

    static ServiceReports& Get();
    static void Use(std::shared_ptr<ServiceReports> reports);

    virtual ~ServiceReports() = default;
    // To analytics: as it is, or as an event of the game, which waits for nobody if analytics isn't ready.
    virtual void Event(const std::string& /*name*/, const Parameters& = {}) {}
    virtual void GameEvent(const std::string& /*name*/) {}
    virtual void AttributionEvent(const std::string& /*name*/) {}
    virtual void CrashLog(const std::string& /*line*/) {}

    virtual void AppOpenAdShown(const std::string& /*placement*/) {}
    // `adType`: APP_OPEN_AD, INTERSTITIAL, REWARDED_VIDEO, REWARDED_INTERSTITIAL or BANNER.
    virtual void AdPaid(const AdValue&, const std::string& /*adUnitId*/, const std::string& /*adType*/) {}
    virtual void AdPaid(const AdInfo&, const std::string& /*adUnitId*/) {}
};

} // namespace game
