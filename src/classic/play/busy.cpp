/*
 * Raises one counter of the running game and later lowers it on that same set of counters.
 */
#include "classic/play/busy.h"

#include "classic/play/game_main.h"

namespace classic {

Busy::Busy(int BusyCounters::* what) : what(what) {
    if (auto game = GameMain::main()) {
        counters = game->busy;
        ((*counters).*what)++;
    }
}

Busy& Busy::operator=(Busy&& o) noexcept {
    if (this != &o) {
        End();
        counters = std::move(o.counters);
        what = o.what;
    }
    return *this;
}

void Busy::End() {
    // The exchange leaves null behind, so a second End changes nothing.
    if (auto held = std::exchange(counters, nullptr)) ((*held).*what)--;
}

} // namespace classic
