#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>

#include "rewards/gift.h"

// Keeps the accounts of somebody who plays for stars, in the rooms or with the cars. After each step:
//  - stars have come by first wins and gifts alone, and gone into things alone;
//  - a gift that counts as given has brought all that was in it;
//  - coins were only spent on lives, and boosters only used;
//  - the counters show what there is, once nothing lies over them;
//  - a kill has changed nothing, but for a purchase that was under way.
//
//     StarLedger ledger(priceOf);
//     fingers.Play(1000, [&] { return ledger.Balances(fingers.WasKilled()); });
//     EXPECT_EQ(ledger.problem, "");
class StarLedger {
public:
    using PriceOf = std::function<int(const std::string& place, const std::string& thing)>;
    explicit StarLedger(PriceOf price) : priceOf(std::move(price)) {}

    bool Balances(bool wasKilled);
    std::string problem;

private:
    struct Entry {
        std::map<std::string, int64_t> goods;                 // by name; boosters with those that were used
        int firstWins = 0, stageGifts = 0, days = 0;          // the last two: how far they have been given
        std::set<std::string> completed;                      // rooms and cars
        std::set<std::pair<std::string, std::string>> things; // where, and what
        int lives = 0;

        static Entry Now();
        std::string Text() const;
        bool operator==(const Entry&) const = default;
    };
    std::string Compare(const Entry& before, const Entry& now);
    static std::string CompareCounters();
    static std::map<std::string, int64_t> GiftsBetween(const Entry& before, const Entry& now);

    PriceOf priceOf;
    Entry last = Entry::Now();
    bool isBuying = false;
};
