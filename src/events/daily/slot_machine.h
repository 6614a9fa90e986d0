#pragma once

#include <array>

namespace game {

// Three reels of six items, each drawn by weights of its own. 0 is the rarest: three of it are the jackpot.
struct SlotMachine {
    static constexpr int ItemCount = 6;
    using Results = std::array<int, 3>;

    static bool Available();                 // the player has come so far
    static int RandomResult(int column);     // an item for that reel
    static int PrizeOf(int item, int count); // in coins, for so many of an item
    static int PrizeOf(const Results& results);
    static bool IsJackpot(const Results& results) { return results == Results{0, 0, 0}; }

    // The prize is the player's at once, and saved together with what the play has cost.
    static Results Play();
};

} // namespace game
