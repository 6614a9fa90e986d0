#pragma once

#include <any>
#include <map>

#include "core/basics/singletons.h"

namespace game {

// Tells views that a counter has changed. There is one bus for each enumeration of ids.
//
//     auto& bus = EventDispatcher<GlobalEventId>::Instance();
//     bus.RegisterEvent(GlobalEventId::CoinChange, {this, &View::OnCoins});
//     void View::OnCoins(const std::any& total) { Show(std::any_cast<int>(total)); }
template <class Id>
class EventDispatcher : public Singleton<EventDispatcher<Id>> {
public:
    using Listener = engine::Callback<const std::any&>;

    // Twice the same one is called twice.
    void RegisterEvent(Id id, Listener listener) { listeners[id] += std::move(listener); }
    void RemoveEvent(Id id, const Listener& listener) { listeners[id] -= listener; }

    // In the order of registration. An error in one reaches the caller, and the rest are not called.
    void NotifyEvent(Id id, const std::any& argument = {}) { listeners[id](argument); }

    void ClearEvent() { listeners.clear(); }

private:
    std::map<Id, engine::Event<const std::any&>> listeners;
};

// What changed, and what is told with it.
enum class GlobalEventId {
    CoinChange = 0, // the new total, an int
    GemChange = 1,  // the new total, an int
    StarChange = 2,
    StaminaChange = 3, // nothing
    StaminaInfinityChange = 4,
    CoinAnimChange = 5, // std::array<int, 2>: the total to count up to, and the milliseconds that takes
    GemAnimChange = 6,  // the same
    CandyPackChange = 7,
    HammerChange = 8,
    ShuffleChange = 9,
    HorizontalRocketChange = 10,
    VerticalRocketChange = 11,
    M3HammerChange = 12,      // the new count, an int64_t
    M3PowerHammerChange = 13, // the new count, an int64_t
};

} // namespace game
