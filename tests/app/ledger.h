#pragma once

#include <cstdint>
#include <string>

// Keeps the player's accounts while somebody plays. After each step:
//  - what has come has a cause: a won level, an ad, or a pop-up that shows the gift;
//  - what was spent has brought something;
//  - a kill changes nothing.
//
//     Ledger ledger;
//     fingers.Play(1000, [&] { return ledger.Balances(fingers.WasKilled()); });
//     EXPECT_EQ(ledger.problem, "");
class Ledger {
public:
    bool Balances(bool wasKilled);
    std::string problem;

private:
    struct Entry {
        int coins, gems;
        int level, ads; // bring them
        int64_t goods;  // all that they buy
        static Entry Now();
    };
    std::string Compare(const Entry& before, const Entry& now, bool wasKilled);

    Entry last = Entry::Now();
    bool isBoardClearing = false; // the last moves of a won level still bring coins
};
