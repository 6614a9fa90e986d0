#pragma once

#include "core/basics/event_dispatcher.h"

namespace game {

// What the services tell each other as they start, with nothing as its argument.
enum class KWEventId {
    RemoteConfig = 0, // a fetch of the remote settings has ended, applied or not
    UMPAgree = 1,     // consent is settled, also by a no
    ShowingAds = 2,
    ClosedAds = 3,
};

// Brings together flows that start on their own and end in any order. Nothing is kept for those who register
// later.
class KWEventDispatcher {
public:
    using Listener = EventDispatcher<KWEventId>::Listener;

    // Twice the same one is called twice.
    static void Register(KWEventId id, Listener listener) { Bus().RegisterEvent(id, std::move(listener)); }
    static void Notify(KWEventId id, const std::any& argument = {}) { Bus().NotifyEvent(id, argument); }
    // The last one that equals it.
    static void Remove(KWEventId id, const Listener& listener) { Bus().RemoveEvent(id, listener); }
    static void Clears() { Bus().ClearEvent(); }

private:
    static EventDispatcher<KWEventId>& Bus() { return EventDispatcher<KWEventId>::Instance(); }
};

} // namespace game
