#pragma once

#include <any>
#include <functional>
#include <map>
#include <typeindex>

#include "core/basics/singletons.h"

namespace game {

// The hub through which services talk to whoever listens: by text messages, and by events that listeners
// choose by their type.
class ZVNotificationCenter : public BehaviourSingletonInit<ZVNotificationCenter> {
public:
    // Listeners by the type of event.
    class EventDispatcher {
    public:
        using Listener = engine::Callback<const std::any&>;

        void AssignListener(std::type_index type, Listener listener);      // once, however often it is called
        void NotifyListeners(std::type_index type, const std::any& event); // an error in one is logged

    private:
        std::map<std::type_index, std::vector<Listener>> listeners;
    };

    void Init() override;

    engine::Event<const std::string&> onMessage;
    void Broadcast(const std::string& message);

    std::shared_ptr<EventDispatcher> defaultEventDispatcher; // the first
    void AddEventDispatcher(std::shared_ptr<EventDispatcher> dispatcher);
    void RemoveEventDispatcher(const std::shared_ptr<EventDispatcher>& dispatcher);
    void BroadcastEvent(const std::any& event) { NotifyEventDispatchers(event.type(), event); }
    void NotifyEventDispatchers(std::type_index type, const std::any& event);

private:
    std::vector<std::shared_ptr<EventDispatcher>> eventDispatchers;
};

} // namespace game
