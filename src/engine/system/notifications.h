#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/fields.h"

namespace engine {

// A message that the system shows at its time, whether the game runs or not.
struct Notification {
    int id = 0; // given when it is scheduled
    std::string channel, title, text;
    int64_t time = 0;   // local, in ticks
    int64_t repeat = 0; // again after so many ticks, and so on; 0: never

    static void Fields(engine::Fields<Notification>& f);
};

// What the player can allow or forbid in the system's settings.
struct NotificationChannel {
    std::string id, name, description;
    int importance = 3; // 4: makes a sound and shows itself over other apps

    static void Fields(engine::Fields<NotificationChannel>& f);
};

// The system's schedule, kept in notifications.json. A desktop has none: there only those come that fall due
// while the game runs.
class Notifications {
public:
    static Notifications& Get(); // those of this run

    Notifications();

    void Register(const NotificationChannel& channel); // the same id again replaces it
    int Schedule(Notification notification);           // answers its id
    void CancelAll();                                  // also those that the system shows

    const std::vector<Notification>& Scheduled() const { return kept.scheduled; }

private:
    struct Kept {
        int lastId = 0;
        std::vector<NotificationChannel> channels;
        std::vector<Notification> scheduled;
        static void Fields(engine::Fields<Kept>& f);
    };
    void ShowDue();
    void Write() const;

    Kept kept;
};

} // namespace engine
