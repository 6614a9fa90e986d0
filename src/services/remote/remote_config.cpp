/*
 * Brings the remote settings into the two handlers that hold the game's switches and ad tables.
 * FetchAndApply first sets the defaults and applies the switches the service already has, then
 * fetches, and only after a success activates and applies the new values, tables included. The
 * handlers' Fields lists drive the switches: each bool or int named there gets a default and is
 * read under that key. Tables are parsed one by one and replace the old ones only if they are
 * usable.
 */
#include "services/remote/remote_config.h"

#include "engine/assets.h"
#include "engine/json.h"
#include "engine/settings_store.h"
#include "services/basics/kw_event_dispatcher.h"
#include "services/basics/logger.h"
#include "services/remote/remote_settings.h"

namespace game {
namespace {

using engine::Type;

// A handler's list of fields says what there is to fetch. Its tables are read apart.
template <class Handler>
void AddDefaults(std::map<std::string, std::string>& defaults) {
    // The values come from the record's fresh object, not from the live handler, whose fields
    // Apply may already have changed. They are written as JSON text, a true as "true" and a 3 as
    // "3". As emplace doesn't overwrite, a key that already has a default keeps it.
    const engine::Record& record = engine::FieldsOf<Handler>();
    for (const engine::Field& field : record.fields)
        if (field.type->kind == Type::Bool || field.type->kind == Type::Int32)
            defaults.emplace(field.name,
                             engine::WriteJson(field.In(record.fresh()), *field.type,
                                               engine::JsonStyle::Compact, engine::EnumsAs::Numbers));
}

template <class Handler>
void Apply(const RemoteSettings& service) {
    Handler& handler = Handler::Instance();
    // The check of the kind is what makes the casts below valid: `In` gives an untyped pointer, so
    // each kind needs a branch with its exact type. Fields of other kinds are passed over.
    for (const engine::Field& field : engine::FieldsOf<Handler>().fields) {
        const std::string key(field.name);
        if (field.type->kind == Type::Bool) {
            bool& value = *static_cast<bool*>(field.In(&handler));
            // Without a value from the service, the handler keeps the one it has.
            value = service.Bool(key).value_or(value);
        } else if (field.type->kind == Type::Int32) {
            int& value = *static_cast<int*>(field.In(&handler));
            // For example, 4294967301, which is 2^32 + 5, ends up as 5.
            value = int(service.Int(key).value_or(value)); // the service has longer numbers: they are cut
        }
    }
}

// A table holds until another one comes that can be used.
template <class Table, class IsUsable>
void ApplyTable(const RemoteSettings& service, const std::string& key, std::shared_ptr<Table>& table,
                IsUsable isUsable) {
    const std::string text = service.Text(key);
    if (text.empty()) return;
    const engine::Json json = engine::Json::Parse(text);
    // The text is read into a new object, so one that fails halfway leaves the table in use
    // untouched.
    auto sent = std::make_shared<Table>();
    if (!json.To(*sent)) return Logger::Error("{} does not exist", engine::TypeName<Table>());
    // The check looks at the JSON and not at the filled object, where a list that was left out
    // would look the same as an empty one.
    if (!isUsable(json)) return;
    // The pointer is swapped and the old table isn't changed, so whoever still shares the old one
    // can go on reading it.
    table = std::move(sent);
    // Only a text that was accepted is stored, so a bad one never replaces the last good one in
    // the settings.
    engine::Settings().SetText(key, text);
}

void ApplySwitches() {
    Apply<AdvertisementRemoteConfigHandler>(RemoteSettings::Instance());
    Apply<KW::AdButtonRemoteConfigHandler>(RemoteSettings::Instance());
}

void ApplyTables() {
    const auto& service = RemoteSettings::Instance();
    auto& handler = AdvertisementRemoteConfigHandler::Instance();
    // An empty list is refused here, so {"adConfig": []} can't take all ad units away; the table
    // before it stays.
    ApplyTable(service, "adConfig", handler.adConfig, [](const engine::Json& table) {
        return table["adConfig"].IsList() && table["adConfig"].Size() > 0;
    });
    // One without rules holds too: then every level has the usual ones.
    ApplyTable(service, "winGameAdConfigs", handler.winGameAdConfigs,
               [](const engine::Json& table) { return table["configs"].IsList(); });
}

} // namespace

void RemoteConfig::Init() {
    // A call during a fetch is dropped. Once the fetch has ended, another call fetches again.
    if (!std::exchange(isLoading, true)) Run(FetchAndApply());
}

engine::Routine RemoteConfig::FetchAndApply() {
    auto& service = RemoteSettings::Instance();
    co_await service.CheckDependencies();
    if (!service.isAvailable) {
        engine::LogError("The remote settings are not available");
        co_return; // `isLoading` stays: they never will be in this run
    }
    // This must come before the first read of the service, and it also makes sure that there are
    // tables to use if the fetch brings none.
    SetDefaults();
    ApplySwitches(); // as the last run was told, until there is something newer
    co_await service.Fetch();
    // Every outcome but Success leaves switches and tables as they are and differs only in what is
    // logged.
    switch (service.lastFetch) {
    case FetchOutcome::Success:
        // The fetched values must be activated before GetData reads them from the service.
        service.Activate();
        GetData();
        engine::LogInfo("Remote data loaded and ready (last fetch time {}).", service.lastFetchTime.Text());
        break;
    case FetchOutcome::Pending: engine::LogInfo("Latest Fetch call still pending."); break;
    case FetchOutcome::Throttled:
        engine::LogInfo("Fetch throttled until {}", service.throttledUntil.Text());
        break;
    case FetchOutcome::Error: engine::LogWarning("Fetch failed for unknown reason"); break;
    case FetchOutcome::Invalid: break;
    }
    // The flag is cleared before the event, so that a listener can call Init and have it start a
    // new fetch.
    isLoading = false;
    // The event is sent after a failed fetch too: it says that the settings are settled for now,
    // not that they are new. It isn't sent if the service is unavailable.
    KWEventDispatcher::Notify(KWEventId::RemoteConfig);
}

void RemoteConfig::SetDefaults() {
    auto& handler = AdvertisementRemoteConfigHandler::Instance();
    // The shipped tables only fill a gap. On a second Init, a table that an earlier fetch brought
    // stays. The handler gets a copy, so it doesn't depend on the asset staying loaded.
    if (!handler.adConfig)
        if (auto shipped = engine::Resources::Load<AdConfigTable>("AdConfigTable"))
            handler.adConfig = std::make_shared<AdConfig>(shipped->adConfig);
    if (!handler.winGameAdConfigs)
        if (const WinGameAdConfigTable* shipped = WinGameAdConfigTable::Instance())
            handler.winGameAdConfigs = std::make_shared<WinGameAdConfigs>(shipped->config);

    auto& defaults = RemoteSettings::Instance().defaults;
    // Both handlers put their keys into the same map. When this runs again, the entries are
    // already there and stay as they are.
    AddDefaults<AdvertisementRemoteConfigHandler>(defaults);
    AddDefaults<KW::AdButtonRemoteConfigHandler>(defaults);
}

void RemoteConfig::GetData() {
    ApplySwitches();
    ApplyTables();
}

void RemoteConfig::ShowKeys() const {
    engine::LogInfo("Current Keys:");
    for (const std::string& key : RemoteSettings::Instance().Keys()) engine::LogInfo(" {}", key);
    for (const std::string& key : RemoteSettings::Instance().Keys("config_level_s"))
        engine::LogInfo(" {}", key);
}

// The names are the keys at the service, so renaming one cuts the switch off from its remote
// value. A new bool or int needs only its member and a line here to get a default and be fetched.
void AdvertisementRemoteConfigHandler::Fields(engine::Fields<AdvertisementRemoteConfigHandler>& f) {
    using T = AdvertisementRemoteConfigHandler;
    f("levelStartAds", &T::levelStartAds);
    f("showpopupadsgem", &T::showpopupadsgem);
    f("showadsall", &T::showadsall);
    f("wingame_ads", &T::wingame_ads);
    f("winGameAdType", &T::winGameAdType);
    f("winGameAdCount", &T::winGameAdCount);
    f("winGameAdPeriod", &T::winGameAdPeriod);
    f("showAdsBeforeShowWin", &T::showAdsBeforeShowWin);
    f("useIAR", &T::useIAR);
    f("appOpenAd", &T::appOpenAd);
    f("showOpenAdAtStart", &T::showOpenAdAtStart);
    f("fullAd", &T::fullAd);
    f("rewardedInterAd", &T::rewardedInterAd);
    f("nativeAd", &T::nativeAd);
    f("bannerAd", &T::bannerAd);
    f("mrecAd", &T::mrecAd);
    f("audioAd", &T::audioAd);
    f("collapsibleBannerAd", &T::collapsibleBannerAd);
    // Here the key differs from the member: the service must send "adRetryMax" to set retryMax.
    f("adRetryMax", &T::retryMax);
    f("adRetryDelay", &T::retryDelay);
    f("appShowAds", &T::appShowAds);
    f("showStartUpPopup", &T::showStartUpPopup);
    f("showMockUpAd", &T::showMockUpAd);
    f("bannerHideInsteadOfDestroy", &T::bannerHideInsteadOfDestroy);
    f("enableDebugLog", &T::enableDebugLog);
    f("skipfullads", &T::skipfullads);
    f("onOffCheckInternet", &T::onOffCheckInternet);
    f("m3LevelCheckInternet", &T::m3LevelCheckInternet);
    f("levelStartCheckInternet", &T::levelStartCheckInternet);
    f("lowEndRamMinimum", &T::lowEndRamMinimum);
    f("lowEndGpuMinimum", &T::lowEndGpuMinimum);
    f("criticalResetFlagMinute", &T::criticalResetFlagMinute);
    f("forceQuitOnLowMemory", &T::forceQuitOnLowMemory);
    // The loops over switches pass the two tables by. ApplyTables reads them under the same keys,
    // written out there once more, so a change of name must be made in both places.
    f("adConfig", &T::adConfig);
    f("winGameAdConfigs", &T::winGameAdConfigs);
}

} // namespace game

// These keys share the map of defaults with those of the other handler, where the first entry
// wins, so a name should stand in only one of the two lists.
void KW::AdButtonRemoteConfigHandler::Fields(engine::Fields<AdButtonRemoteConfigHandler>& f) {
    using T = AdButtonRemoteConfigHandler;
    f("kwbutton_show_ad", &T::kwbutton_show_ad);
    f("kwbutton_level", &T::kwbutton_level);
    f("kwbutton_playtime", &T::kwbutton_playtime);
    f("kwbutton_rewarded", &T::kwbutton_rewarded);
    f("kwbutton_iap", &T::kwbutton_iap);
    f("kwbutton_hour_start", &T::kwbutton_hour_start);
    f("kwbutton_hour_end", &T::kwbutton_hour_end);
    f("kwbutton_ad_period", &T::kwbutton_ad_period);
}
