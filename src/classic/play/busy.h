#pragma once

#include <memory>
#include <utility>

namespace classic {

// What goes on on the board at this moment. Swaps, matches, falling pieces, events, boosters and the player's
// finger wait for each other by these counters alone; when a turn has settled, all of them are 0.
struct BusyCounters {
    int animate = 0;                  // swaps, text effects, cells that move
    int matching = 0;                 // pieces being matched or crushed
    int rolling = 0;                  // candies that roll
    int gravity = 0;                  // pieces that fall
    int fillingMilkEffectCount = 0;   // milk that flows into cells
    int throwingMoveEffectCount = 0;  // bought moves and boosters on their way to the HUD
    int throwingCollectItemCount = 0; // what flies to its goal
    int SpewingCandyFactoryCount = 0;
    int pausesPlay = 0; // neither input nor matching meanwhile
    int locksDrop = 0;  // nothing falls meanwhile
};

// One more of a counter for as long as it lives:
//
//     Busy moving(&BusyCounters::animate);
//
// It counts on the board that it began on: one that outlives its level doesn't disturb the next. Without a
// controller it does nothing.
class Busy {
public:
    Busy() = default;
    explicit Busy(int BusyCounters::* what);
    Busy(Busy&& o) noexcept : counters(std::move(o.counters)), what(o.what) {}
    Busy& operator=(Busy&& o) noexcept;
    ~Busy() { End(); }

    void End();
    explicit operator bool() const { return counters != nullptr; }

private:
    std::shared_ptr<BusyCounters> counters;
    int BusyCounters::* what = nullptr;
};

// Cells move or change: nobody plays and nothing falls until the last of those who hold it has ended.
struct BoardHold {
    Busy play{&BusyCounters::pausesPlay}, drop{&BusyCounters::locksDrop};
};

} // namespace classic
