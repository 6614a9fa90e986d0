#pragma once

#include <string>

bool IsBuying(); // in the store: what is paid may come in the next run

// Keeps the player's accounts while somebody plays. After each step:
//  - money has only come or gone together with something else: a level, an ad, a purchase, a lamp for the
//  home;
//  - a won level has been paid;
//  - a kill has changed nothing. But a purchase that was under way may come, and yesterday's quests are paid
//    as new ones are drawn.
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
        int coins, gems, level;
        bool isBuying;
        std::string questsDrawn;
        std::string others; // all else that the player has and has done
        static Entry Now();
    };
    std::string Compare(const Entry& before, const Entry& now, bool wasKilled);

    Entry last = Entry::Now();
    bool isBoardClearing = false; // the last moves of a won level still bring coins
};
