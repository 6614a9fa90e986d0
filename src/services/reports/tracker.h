#pragma once

#include <set>

#include "core/basics/date_time.h"
#include "core/basics/singletons.h"
#include "services/reports/analytics_records.h"
#include "services/reports/event_file.h"
#include "services/reports/service_reports.h"
#include "services/reports/store_product.h"

// Every report of the game leaves through here: to the analytics service, to the attribution service, which
// learns where players come from, and to the crash log.
namespace KW {

// To analytics and the crash log as it is, whether or not the service is ready.
namespace KWTracker {
void LogEvent(const std::string& name, const game::EventParameters& parameters = {});
void CrashLog(const std::string& line);
} // namespace KWTracker

// To attribution. Every name gets the prefix "aj_".
namespace MMPTracker {
void LogEvent(const std::string& name, const game::ServiceReports::Parameters& parameters = {});
void LogIAPRevenue(const game::StoreProduct& product);
// What an ad has earned, also told to analytics.
void LogAdmobRevenue(const game::AdValue& value, const std::string& adUnitId, const std::string& adType);
void LogMaxRevenue(const game::AdInfo& info);
} // namespace MMPTracker

namespace Tracker {

// Analytics is ready some time after the start, or never; until then events and properties are dropped.
class TrackerController : public game::MonoSingleton<TrackerController> {
public:
    bool debug = false; // nothing is sent to analytics

    bool IsSending() const { return isReady && !debug; }
    void LogEvent(const Analytics::Event& event);
    void SetUserProperties(const std::string& name, const std::string& value);
    void Started() override;

private:
    void Ready();
    void Uncaught(const std::string& error);

    bool isReady = false;
    std::set<std::string> reported; // an update that fails does so in every frame
};

// An event of its own, with the player's properties brought up to date first.
void LogRecord(const Analytics::Event& event);
template <class T>
void LogEvent(const T& record)
    requires requires(engine::Fields<T>& f) { T::Fields(f); }
{
    LogRecord(Analytics::ToEvent(record));
}

void LogEvent(Analytics::ML_EVENT_TYPE milestone); // also to attribution
void LogEvent(const std::string& name, const game::ServiceReports::Parameters& parameters = {});

void UpdateUserProperties();
void LogIAP(float spent); // US dollars

void TrackLevelStart(int level);
void TrackLevelWin(int level, game::DateTime levelStartTime);
void TrackLevelFail(int level, int levelFailCount, game::DateTime levelStartTime);
void TrackIAP(const game::StoreOrder& order);
void TrackAdAppOpen(const std::string& placement);
void TrackAdReward(const std::string& placement);
void TrackAdInterstitial(const std::string& placement);

} // namespace Tracker
} // namespace KW

namespace game {

// What the ads and their services report goes the same ways.
class TrackerReports : public ServiceReports {
public:
    void Event(const std::string& name, const Parameters& parameters) override;
    void GameEvent(const std::string& name) override;
    void AttributionEvent(const std::string& name) override;
    void CrashLog(const std::string& line) override;
    void AppOpenAdShown(const std::string& placement) override;
    void AdPaid(const AdValue& value, const std::string& adUnitId, const std::string& adType) override;
    void AdPaid(const AdInfo& info, const std::string& adUnitId) override;
};

} // namespace game
