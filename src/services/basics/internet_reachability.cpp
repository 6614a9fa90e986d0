/*
 * Keeps a status of the connection up to date in a routine that runs from the start. Watch looks
 * at the device each round and calls Verify while a network is there but not verified; Set stores
 * each change and tells the listeners. InternetAvailable combines that status with the device's
 * present state.
 */
#include "services/basics/internet_reachability.h"

#include "engine/system/device.h"
#include "engine/system/web.h"

namespace game {
namespace {

constexpr double LookAgain = 1, TryAgain = 10; // seconds

const ServicesFile::Reachability& Asked() { return ServicesFile::Current().reachability; }

} // namespace

void InternetReachability::Started() {
    // The services that the game uses stand in the game itself, so a network isn't needed.
    engine::Device& device = engine::Device::Get();
    if (!device.networkReachable && Asked().endpoint.empty()) device.networkReachable = Asked().isReachable;
    Run(Watch());
}

engine::Routine InternetReachability::Watch() {
    while (true) {
        double pause = LookAgain;
        if (!engine::Device::Get().IsNetworkReachable()) {
            // This also gives up an earlier NetVerified, so the check runs again once the network
            // is back.
            Set(NetStatus::Offline);
        } else if (status != NetStatus::NetVerified) {
            // After an error or a mismatch the status stays as it is during the next try, so
            // listeners aren't told of a pending check every time.
            if (status == NetStatus::Offline) Set(NetStatus::PendingVerification);
            co_await Verify();
            // A failed check is followed by 10 seconds of waiting instead of 1, on top of the time
            // the check itself took.
            if (status != NetStatus::NetVerified) pause = TryAgain;
        }
        co_await engine::RealSeconds{pause};
    }
}

engine::Routine InternetReachability::Verify() {
    co_await engine::RealSeconds{Asked().delay};
    if (Asked().endpoint.empty()) {
        Set(Asked().status);
        co_return;
    }
    const auto request = engine::FetchFromWeb(Asked().endpoint);
    co_await request->UntilDone();
    if (!request->error.empty())
        Set(NetStatus::Error);
    else if (!Asked().expected.empty() && request->content != Asked().expected)
        Set(NetStatus::Mismatch); // somebody else has answered, as the network of a hotel does
    else
        Set(NetStatus::NetVerified);
}

void InternetReachability::Set(NetStatus to) {
    // Listeners hear only of real changes, and the new status is already stored when they do.
    if (status == to) return;
    status = to;
    statusChanged(to);
}

bool ServiceUtility::InternetAvailable() {
    // The device is asked directly, since the status can lag behind a lost network until the next
    // round.
    if (!engine::Device::Get().IsNetworkReachable()) return false;
    const auto reachability = InternetReachability::Instance();
    return reachability && reachability->status == NetStatus::NetVerified;
}

} // namespace game
