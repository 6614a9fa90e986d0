#pragma once

#include <map>
#include <string>

#include "engine/fields.h"

// How the outside services answer. None of them can be reached from here: each is played by a stand-in that
// behaves like the real one, in every outcome that this file asks for. It is services.json in the data
// folder, else the asset "ServicesFile":
//
//     {
//       "adUnits": { "sun-interstitial": { "fills": false }, "*": { "length": 3, "rewards": false } },
//       "remote": { "source": "remote.json", "outcome": "Throttled" },
//       "consent": { "isKnown": true }
//     }
//
// What it leaves out is as written below. All times are in seconds.
namespace game {

enum class NetStatus { Offline = 0, PendingVerification = 1, Error = 2, Mismatch = 3, NetVerified = 4 };

constexpr auto EnumNames(NetStatus) {
    return engine::Names<NetStatus>({{"Offline", NetStatus::Offline},
                                     {"PendingVerification", NetStatus::PendingVerification},
                                     {"Error", NetStatus::Error},
                                     {"Mismatch", NetStatus::Mismatch},
                                     {"NetVerified", NetStatus::NetVerified}});
}

enum class FetchOutcome { Success, Pending, Invalid, Throttled, Error };

constexpr auto EnumNames(FetchOutcome) {
    return engine::Names<FetchOutcome>({{"Success", FetchOutcome::Success},
                                        {"Pending", FetchOutcome::Pending},
                                        {"Invalid", FetchOutcome::Invalid},
                                        {"Throttled", FetchOutcome::Throttled},
                                        {"Error", FetchOutcome::Error}});
}

enum class PurchaseOutcome {
    Asks, // the player decides, in a system panel
    Bought,
    Cancelled,
    Declined,
    Late // paid for, but delivered only in the next run
};

constexpr auto EnumNames(PurchaseOutcome) {
    using enum PurchaseOutcome;
    return engine::Names<PurchaseOutcome>({{"Asks", Asks},
                                           {"Bought", Bought},
                                           {"Cancelled", Cancelled},
                                           {"Declined", Declined},
                                           {"Late", Late}});
}

// What a network has for one ad unit id.
struct AdUnit {
    bool fills = true;
    float delay = 0.5f;     // until the answer; below 0 it never comes
    bool presents = true;   // false: the ad fails as it is shown
    bool rewards = true;    // once it was watched to its end
    float length = 5;       // until it may be closed, or has earned its reward
    float revenue = 0.002f; // US dollars for each time it is seen

    FIELDS(fills, delay, presents, rewards, length, revenue)
};

struct ServicesFile {
    std::map<std::string, AdUnit> adUnits; // by id; "*" stands for all others
    AdUnit Unit(const std::string& adUnitId) const;

    struct Remote {
        // A JSON file of keys and values, in the data folder or the assets, or an address on the web. Empty:
        // the service has no values.
        std::string source;
        bool isAvailable = true;
        float delay = 0.3f;
        FetchOutcome outcome = FetchOutcome::Success;
        FIELDS(source, isAvailable, delay, outcome)
    } remote;

    struct Consent {
        bool isKnown = false; // that the player agrees: nobody is asked
        float delay = 0.3f;
        bool updateFails = false, formFails = false;
        FIELDS(isKnown, delay, updateFails, formFails)
    } consent;

    struct Reachability {
        bool isReachable = true; // without any network too; not if an endpoint is named
        float delay = 0.5f;
        NetStatus status = NetStatus::NetVerified; // in which the check ends
        std::string endpoint;                      // an address to ask instead, which answers `expected`
        std::string expected;                      // empty: anything
        FIELDS(isReachable, delay, status, endpoint, expected)
    } reachability;

    struct Analytics {
        bool isAvailable = true;
        FIELDS(isAvailable)
    } analytics;

    struct Store {
        struct Product {
            bool isAvailable = true;
            std::string priceText; // as players read it; empty: the game's own price in US dollars
            double price = 0;      // for reports; 0: the same
            std::string currency = "USD";
            FIELDS(isAvailable, priceText, price, currency)
        };
        std::map<std::string, Product> products; // by id; "*" stands for all others
        Product ProductOf(const std::string& id) const;
        float delay = 0.2f; // of each answer; below 0 there is none
        PurchaseOutcome outcome = PurchaseOutcome::Asks;
        FIELDS(products, delay, outcome)
    } store;

    struct Device {
        int systemMemory = 0, graphicsMemory = 0; // in megabytes; 0: the device's own
        FIELDS(systemMemory, graphicsMemory)
    } device;

    FIELDS(adUnits, remote, consent, reachability, analytics, store, device)

    // The one of this run. The stand-ins look at it whenever they answer.
    static ServicesFile& Current();
    static std::string PathInDataFolder();
    // The player has agreed, there are no ads, and whatever is bought is paid for: for scripts, which must
    // meet no panel.
    static ServicesFile Quiet();
};

} // namespace game
