/*
 * Carries reports to the three files of OutsideListeners: analytics, attribution and crash log.
 * The functions of Tracker reach analytics through TrackerController, which drops events and
 * properties until Ready has run, and also while `debug` is set. KWTracker and MMPTracker write at
 * once, so attribution can hold events that analytics lacks. The sum of purchases lives in the
 * player data, and the opening dates in the settings. At the end, TrackerReports passes what the
 * services report to these same functions.
 */
#include "services/reports/tracker.h"

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"
#include "core/saving/zv_uid.h"
#include "engine/settings_store.h"
#include "services/basics/logger.h"
#include "services/basics/services_file.h"
#include "services/store/iap_manager.h"

namespace KW {

using game::DateTime;
using game::OutsideListeners;
using game::PlayerData;
using game::DateTimeUtility::GetNow;
using Parameters = game::ServiceReports::Parameters;

// ---- the ways out

void KWTracker::LogEvent(const std::string& name, const game::EventParameters& parameters) {
    OutsideListeners::Get().analytics.Event(name, parameters);
}

void KWTracker::CrashLog(const std::string& line) { OutsideListeners::Get().crashLog.Line(line); }

void MMPTracker::LogEvent(const std::string& name, const Parameters& parameters) {
    game::EventParameters prefixed;
    // The keys get the prefix as well as the name: "level" goes out as "aj_level".
    for (const auto& [key, value] : parameters) prefixed.emplace_back("aj_" + key, value);
    OutsideListeners::Get().attribution.Event("aj_" + name, prefixed);
}

namespace {

// What is reported as earned of a price: the store and taxes take the rest.
constexpr double OurShare = 0.63;

// Up to five decimals, without a zero before the point: 0.5 is ".5", and 0 an empty text.
std::string ShortNumber(double value) {
    // The fixed format always has a point, which stops the loop below before it can eat zeros of
    // the whole part: 10 goes from "10.00000" to "10." and then to "10".
    std::string text = fmt::format("{:.5f}", value);
    while (text.ends_with('0')) text.pop_back();
    if (text.ends_with('.')) text.pop_back();
    // Only a value below one begins with a zero here: "0.6237" becomes ".6237". A value that
    // rounds to "0.00000" has shrunk to "0" by now and ends up empty.
    if (text.starts_with('0')) text.erase(0, 1);
    return text;
}

} // namespace

// Reports a single unit, hence the fixed quantity; TrackIAP calls it once for each unit bought. A
// price of 4.99 is reported as 4.99 × 0.63 = 3.1437, in the store's currency.
void MMPTracker::LogIAPRevenue(const game::StoreProduct& product) {
    LogEvent("purchase", {{"content_id", product.id},
                          {"quantity", "1"},
                          {"currency", product.isoCurrencyCode},
                          {"purchase_price", ShortNumber(product.localizedPrice * OurShare)}});
}

// Turns millionths into whole units: 2500 micros become about 0.0025. The ad's type serves as both
// format and placement, and the unit's id as its name too, since AdValue brings none of these.
void MMPTracker::LogAdmobRevenue(const game::AdValue& value, const std::string& adUnitId,
                                 const std::string& adType) {
    // In single precision, as the reports have always had it.
    const double revenue = float(value.micros) * 0.000001f;
    // Goes to the listener directly and not through MMPTracker::LogEvent, so this name and its
    // keys carry no "aj_". It also lets the revenue stay a number, where LogEvent takes only
    // texts.
    OutsideListeners::Get().attribution.Event(
        "ad_revenue", {{"source", "admob_sdk"}, {"revenue", revenue}, {"currency", value.currency}});
    KWTracker::LogEvent("ad_impression", {{"ad_platform", "admob"},
                                          {"ad_format", adType},
                                          {"currency", value.currency},
                                          {"value", revenue},
                                          {"ad_unit_name", adUnitId},
                                          {"ad_unit_id", adUnitId},
                                          {"ad_source", "admob"},
                                          {"placement", adType},
                                          {"revenue_precision", value.precision}});
}

// AdInfo's revenue is already in US dollars, so it is passed on unscaled with a fixed currency.
// Analytics gets the full description, attribution a shorter one, again without the prefix.
void MMPTracker::LogMaxRevenue(const game::AdInfo& info) {
    KWTracker::LogEvent("ad_impression", {{"ad_platform", "Applovin"},
                                          {"ad_format", info.format},
                                          {"currency", "USD"},
                                          {"value", info.revenue},
                                          {"ad_unit_name", info.adUnitId},
                                          {"ad_unit_id", info.adUnitId},
                                          {"ad_source", info.networkName},
                                          {"placement", info.placement},
                                          {"network_placement", info.networkPlacement},
                                          {"revenue_precision", info.revenuePrecision},
                                          {"creative_identifier", info.creativeId},
                                          {"dsp_name", info.dspName},
                                          {"waterfall_info_name", info.waterfallName}});
    OutsideListeners::Get().attribution.Event("ad_revenue", {{"source", "applovin_max_sdk"},
                                                             {"revenue", info.revenue},
                                                             {"currency", "USD"},
                                                             {"network", info.networkName},
                                                             {"unit", info.adUnitId},
                                                             {"placement", info.placement}});
}

namespace Tracker {
namespace {

// A moment that the settings keep: that of the first call.
DateTime KeptSince(const std::string& key) {
    engine::SettingsStore& store = engine::Settings();
    // A missing key and a text that is no number both give 0, which counts as not kept yet, so the
    // present is stored in its place.
    const int64_t ticks = std::strtoll(store.Text(key, "0").c_str(), nullptr, 10);
    if (ticks > 0) return {ticks};
    const DateTime now = GetNow();
    store.SetText(key, std::to_string(now.ticks));
    // Written out at once, so that the moment isn't lost if the game ends abruptly.
    store.Flush();
    return now;
}

// Counts from zero: 1 January gives 0 and 1 February gives 31. The year isn't part of the result.
int DayOfYear(DateTime time) {
    const DateTime newYear = DateTime::On(int(time.Day().year()), 1, 1);
    return int((time - newYear).Days());
}

std::string TimePlayed(DateTime since) { return std::to_string((GetNow() - since).Seconds()); }
std::string Level() { return std::to_string(PlayerData::Current().match3Data.level); }

// LogEvent goes through the controller and may be dropped; the attribution event is written in any
// case.
void ToBoth(const std::string& name, const Parameters& parameters) {
    LogEvent(name, parameters);
    MMPTracker::LogEvent(name, parameters);
}

// Attribution gets two events for an ad, "ads_log" and the one named by `shown`, while analytics
// gets only the first. The level is the player's current one.
void TrackAd(const std::string& type, const std::string& shown, const std::string& placement) {
    ToBoth("ads_log", {{"level", Level()}, {"ad_type", type}, {"ad_placement", placement}});
    MMPTracker::LogEvent(shown, {{"level", Level()}, {"placement", placement}});
}

} // namespace

// The service answers in a later frame.
void TrackerController::Started() {
    // After this return Ready never runs, so isReady stays false and uncaught errors aren't
    // listened for either.
    if (!game::ServicesFile::Current().analytics.isAvailable)
        return game::Logger::Error("The analytics service lacks what it depends on: Unavailable");
    // The controller may be gone when the posted call runs, so it is held through a Ref and tested
    // first.
    engine::App::Get().Post([me = engine::Ref(this)] {
        if (me) me->Ready();
    });
}

void TrackerController::Ready() {
    // Has to come before the properties below, since SetUserProperties drops what arrives while
    // isReady is false.
    isReady = true;
    engine::App::Get().uncaught += {this, &TrackerController::Uncaught};
    SetUserProperties("user_id", game::ZVUID::Instance().InstallId());
    // Whole days since the first time this ran; the very first time KeptSince stores the present,
    // which gives 0.
    SetUserProperties("retent_type", std::to_string((GetNow() - KeptSince("FirstOpen")).Days()));
    // It stays the first one, so from the next day on each start counts.
    if (DayOfYear(KeptSince("LastOpen")) != DayOfYear(GetNow())) {
        // On the first start LastOpen has just been stored as today, so this is skipped and
        // DayPlayed stays unset. The first start that gets here makes it 1.
        const int days = engine::Settings().Int("DayPlayed", 0) + 1;
        engine::Settings().SetInt("DayPlayed", days);
        SetUserProperties("days_played", std::to_string(days));
    }
}

void TrackerController::Uncaught(const std::string& error) {
    // insert tells whether the text is new, so the same error is written once in the controller's
    // lifetime. It goes straight to the crash log, even when `debug` holds analytics back.
    if (reported.insert(error).second) OutsideListeners::Get().crashLog.Event("fatal", {{"error", error}});
}

void TrackerController::LogEvent(const Analytics::Event& event) {
    if (!IsSending()) return;
    // Each pair of texts is converted to the variant that EventFile takes, so numbers in these
    // events arrive as JSON strings, unlike the ad revenues, which are doubles.
    KWTracker::LogEvent(event.name, {event.parameters.begin(), event.parameters.end()});
}

void TrackerController::SetUserProperties(const std::string& name, const std::string& value) {
    if (IsSending()) OutsideListeners::Get().analytics.Property(name, value);
}

// The enumerators' names become the names of the properties, so renaming one changes what
// analytics receives. While the controller isn't sending, the values are dropped and not queued;
// the next record sets them again.
void UpdateUserProperties() {
    using Analytics::USER_PROPERTIES_TYPE;
    const PlayerData& player = PlayerData::Current();
    const auto set = [](USER_PROPERTIES_TYPE property, const std::string& value) {
        TrackerController::Instance()->SetUserProperties(std::string(engine::NameOf(property)), value);
    };
    set(USER_PROPERTIES_TYPE::level, Level());
    set(USER_PROPERTIES_TYPE::total_session, std::to_string(player.enterGameTimeCount));
    set(USER_PROPERTIES_TYPE::total_duration_play, fmt::format("{}", player.durationPlay));
    set(USER_PROPERTIES_TYPE::user_iap, player.tempData.spentIAP == 0 ? "no" : "yes");
}

void LogRecord(const Analytics::Event& event) {
    UpdateUserProperties();
    TrackerController::Instance()->LogEvent(event);
}

// The same name goes to both services, with "aj_" before it for attribution. Analytics may drop
// its copy, and nothing sends it later.
void LogEvent(Analytics::ML_EVENT_TYPE milestone) {
    const std::string name(engine::NameOf(milestone));
    LogEvent(name);
    MMPTracker::LogEvent(name);
}

void LogEvent(const std::string& name, const Parameters& parameters) {
    TrackerController::Instance()->LogEvent({name, parameters});
}

// Adds to the total that LogEventIap tests for its milestone, even if the property itself is
// dropped.
void LogIAP(float spent) {
    float& total = PlayerData::Current().tempData.spentIAP;
    total += spent;
    int step = 0;
    // The steps must stay in ascending order, because the last one reached wins: a total of 7.50
    // passes 2 and 5 and reports "5". Below 2 it is "0", and from 50 on it stays "50".
    for (int from : {2, 5, 10, 20, 50})
        if (total >= float(from)) step = from;
    TrackerController::Instance()->SetUserProperties("paying_type", std::to_string(step));
}

// Attribution is told of the start without the level's number.
void TrackLevelStart(int level) {
    LogEvent("level_start", {{"level", std::to_string(level)}});
    MMPTracker::LogEvent("level_start");
}

void TrackLevelWin(int level, DateTime levelStartTime) {
    // At least two digits: level 7 gives "checkpoint_07" and "lv_win_07", level 123 keeps all
    // three. The "level" parameter is not padded.
    const std::string number = fmt::format("{:02}", level);
    const Parameters parameters{{"level", std::to_string(level)},
                                {"time_played", TimePlayed(levelStartTime)}};
    LogEvent("checkpoint_" + number, parameters);
    LogEvent("level_complete", parameters);
    MMPTracker::LogEvent("lv_win_" + number, parameters);
    MMPTracker::LogEvent("level_achieved", parameters);
    // Names the level that follows: winning 7 sets "8". UpdateUserProperties writes the same
    // property from the player data with the next record.
    TrackerController::Instance()->SetUserProperties("level", std::to_string(level + 1));
}

void TrackLevelFail(int level, int levelFailCount, DateTime levelStartTime) {
    ToBoth("level_fail", {{"level", std::to_string(level)},
                          {"fail_count", std::to_string(levelFailCount)},
                          {"time_played", TimePlayed(levelStartTime)}});
}

// Each unit is reported by itself, so an item with quantity 3 makes three purchase events and adds
// its price three times; an empty cart does nothing. Attribution gets the localized price, while
// the player's total grows by the price in US dollars. The order's id isn't looked at, so each
// order must be passed in only once.
void TrackIAP(const game::StoreOrder& order) {
    for (const auto& item : order.cart)
        for (int i = 0; i < item.quantity; i++) {
            MMPTracker::LogIAPRevenue(item.product);
            LogIAP(game::IAPManager::Instance()->GetPriceInUSD(item.product.id));
        }
}

void TrackAdAppOpen(const std::string& placement) { TrackAd("APP_OPEN_AD", "app_open_displayed", placement); }
void TrackAdReward(const std::string& placement) { TrackAd("REWARDED", "rewarded_displayed", placement); }

void TrackAdInterstitial(const std::string& placement) {
    TrackAd("INTERSTITIAL", "inters_displayed", placement);
}

} // namespace Tracker
} // namespace KW

namespace game {

// Bypasses the controller, so it is written even before analytics is ready; GameEvent below goes
// through it and can be dropped.
void TrackerReports::Event(const std::string& name, const Parameters& parameters) {
    KW::KWTracker::LogEvent(name, {parameters.begin(), parameters.end()});
}

void TrackerReports::GameEvent(const std::string& name) { KW::Tracker::LogEvent(name); }
void TrackerReports::AttributionEvent(const std::string& name) { KW::MMPTracker::LogEvent(name); }
void TrackerReports::CrashLog(const std::string& line) { KW::KWTracker::CrashLog(line); }
void TrackerReports::AppOpenAdShown(const std::string& placement) { KW::Tracker::TrackAdAppOpen(placement); }

void TrackerReports::AdPaid(const AdValue& value, const std::string& adUnitId, const std::string& adType) {
    KW::MMPTracker::LogAdmobRevenue(value, adUnitId, adType);
}

// The separate unit id is ignored, because AdInfo carries its own.
void TrackerReports::AdPaid(const AdInfo& info, const std::string&) { KW::MMPTracker::LogMaxRevenue(info); }

} // namespace game
