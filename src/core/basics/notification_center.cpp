/*
 * Hands each event to the dispatchers in the order they were added, and each of them calls the
 * listeners it keeps under the event's type. Text messages take a separate path through onMessage.
 * Init creates the default dispatcher; until then that pointer is empty.
 */
#include "core/basics/notification_center.h"

#include "engine/lists.h"

namespace game {

void ZVNotificationCenter::EventDispatcher::AssignListener(std::type_index type, Listener listener) {
    auto& list = listeners[type];
    if (!engine::Contains(list, listener)) list.push_back(std::move(listener));
}

void ZVNotificationCenter::EventDispatcher::NotifyListeners(std::type_index type, const std::any& event) {
    // The type must match exactly: an event of a derived class doesn't reach listeners of its
    // base.
    const auto found = listeners.find(type);
    if (found == listeners.end()) return;
    // Runs over a copy, so a listener may assign another during the call; the new one hears the
    // next event.
    for (const Listener& listener : std::vector(found->second)) {
        try {
            listener(event);
        } catch (const std::exception& error) {
            engine::LogError("ERROR IN DELEGATE: {}", error.what());
        }
    }
}

void ZVNotificationCenter::Init() {
    defaultEventDispatcher = std::make_shared<EventDispatcher>();
    eventDispatchers.push_back(defaultEventDispatcher);
}

void ZVNotificationCenter::Broadcast(const std::string& message) {
    engine::LogInfo("ZVNotificationCenter.Broadcast('{}')", message);
    onMessage(message);
}

void ZVNotificationCenter::AddEventDispatcher(std::shared_ptr<EventDispatcher> dispatcher) {
    eventDispatchers.push_back(std::move(dispatcher));
}

void ZVNotificationCenter::RemoveEventDispatcher(const std::shared_ptr<EventDispatcher>& dispatcher) {
    const auto found = std::ranges::find(eventDispatchers, dispatcher);
    if (found != eventDispatchers.end()) eventDispatchers.erase(found);
}

// The copied pointer keeps a dispatcher alive while it is notified, even if a listener removes it.
void ZVNotificationCenter::NotifyEventDispatchers(std::type_index type, const std::any& event) {
    // By index: a listener may add or remove dispatchers.
    for (size_t i = 0; i < eventDispatchers.size(); i++)
        if (auto dispatcher = eventDispatchers[i]) dispatcher->NotifyListeners(type, event);
}

} // namespace game
