/*
 * Runs the life of one ad, from request to closing, for any network. LoadAd starts Load, which
 * makes passes over the ad units through RequestAd; each request waits until the network's code
 * calls AnswerLoad or FailLoad, or time runs out. Show and Hide pass on to the network's own
 * methods, and its reports come back through Showed, Clicked, Closed and FailedToDisplay to the
 * callbacks.
 */
#include "services/ads/ad_adapter.h"

#include "engine/app.h"
#include "engine/texts.h"
#include "services/basics/logger.h"
#include "services/remote/remote_config.h"
#include "services/reports/service_reports.h"

namespace game {
namespace {

constexpr double Patience = 60; // seconds that a network has for its answer

} // namespace

void AdAdapter::Init(const AdNetworkItem& item) {
    adConfig = item;
    retryCount = 0;
    // The configuration is already in place when InitInternal runs; later calls only replace it
    // and reset the count.
    if (!std::exchange(isInitialized, true)) InitInternal();
}

// ---- loading

void AdAdapter::LoadAd() {
    if (!isLoading && !Available())
        Run(Load());
    else
        Logger::Info("{} Load ad ==> ad {}!!! => do no thing!", name, isLoading ? "loading" : "available");
}

engine::Routine AdAdapter::Load() {
    isLoading = true;
    while (true) {
        co_await RequestAd();
        if (answer && answer->ad) {
            ad = std::move(answer->ad);
            adUnitId = answer->id;
            answer = {};
            loadTime = engine::App::Get().clock.UtcTicks();
            // Cleared before the callback, so that one sees the loading as finished.
            isLoading = false;
            Logger::Info("{} ad loaded, id = {}", name, adUnitId);
            engine::Call(callbacks.onAdLoaded, *this);
            co_return;
        }
        const auto& switches = AdvertisementRemoteConfigHandler::Instance();
        retryCount++;
        // With a retryMax of 3 there are three passes and two pauses. Even with 0 the first pass
        // is made.
        if (retryCount >= switches.retryMax) break;
        Logger::Info("{} No ad available!!! => retry request after {}s", name, switches.retryDelay);
        co_await engine::RealSeconds{double(switches.retryDelay)};
    }
    isLoading = false;
    Logger::Info("{} reach max retry count!!! => stop request", name);
    Call(callbacks.onAdFailToLoad, adUnitId);
}

engine::Routine AdAdapter::RequestAd() {
    const std::vector<std::string> ids = adConfig.adUnitIds; // Init may bring others meanwhile
    for (const std::string& id : ids) {
        if (!id.empty()) co_await RequestAd(id);
        if (answer && answer->ad) co_return;
    }
}

// The id is taken by value, so the routine has its own copy while it is suspended.
engine::Routine AdAdapter::RequestAd(std::string id) {
    Logger::Info("{} load ad id {}", name, id);
    ServiceReports::Get().CrashLog(name + " load ad id " + id);
    answer = {};
    isWaiting = true;
    try {
        StartLoad(engine::Trimmed(id));
        // Unscaled time goes on when the game's time is slowed or stopped, so the wait still ends.
        const double end = engine::App::Get().clock.unscaledTime + Patience;
        co_await engine::Until{
            [this, end] { return answer || engine::App::Get().clock.unscaledTime >= end; }};
    } catch (const std::exception& error) {
        // An exception leaves the answer empty, which counts as a failure, and the pass goes on to
        // the next id.
        engine::LogError("Error requesting ad: {}", error.what());
    }
    isWaiting = false;
}

void AdAdapter::AnswerLoad(const std::string& id, std::shared_ptr<void> loaded) {
    // The first answer counts. One with a null ad is an answer too, so a failure ends the wait at
    // once.
    if (isWaiting && !answer) answer = Answer{id, std::move(loaded)};
}

void AdAdapter::FailLoad(const std::string& id, const std::string& reason) {
    Logger::Info("{} failed to load ad id {}. (reason: {})", name, id, reason);
    AnswerLoad(id, nullptr);
}

// ---- showing

void AdAdapter::Show() {
    Logger::Info("{} ===> AD SHOW id={}", name, adUnitId);
    ServiceReports::Get().CrashLog(name + " show ad id " + adUnitId);
    // Set before the network is called, since Hide does nothing without it, even after a failed
    // start.
    isShowingAd = true;
    try {
        ShowInternal();
    } catch (const std::exception& error) {
        engine::LogError("{} {}", name, error.what());
        FailedToDisplay(error.what());
    }
}

void AdAdapter::Hide() {
    Logger::Info("{} hide ad", name);
    // The flag is cleared first, so if HideInternal leads back to Closed, the ad isn't hidden
    // twice.
    if (std::exchange(isShowingAd, false) && ad) HideInternal();
}

void AdAdapter::Destroy() {
    Logger::Info("{} destroy ad", name);
    if (!std::exchange(isShowingAd, false) || !ad) return;
    DestroyInternal();
    ad = nullptr;
}

// ---- what the networks tell

// The network may tell it when the ad has been hidden again.
void AdAdapter::Showed() { Call(callbacks.onAdShowed, adUnitId); }

void AdAdapter::Clicked() { Call(callbacks.onAdClicked, adUnitId); }

void AdAdapter::Closed() {
    Hide();
    Call(callbacks.onAdClose, adUnitId);
}

void AdAdapter::FailedToDisplay(const std::string& reason) {
    Logger::Error("{} failed to present the ad id = {} (reason: {})", name, adUnitId, reason);
    // Copied before Closed, whose callback may replace the set. A failed ad thus reports its
    // closing first, then the failure.
    const auto failed = callbacks.onAdFailToDisplay;
    Closed();
    Call(failed, adUnitId);
}

// A callback may set others in its place.
void AdAdapter::Call(const AdCallbacks::WithId& callback, const std::string& id) const {
    // The id is copied as well: it usually refers to adUnitId, which can change while the callback
    // runs.
    if (auto kept = callback) engine::Guard("a callback of an ad", [&] { kept(std::string(id)); });
}

} // namespace game
