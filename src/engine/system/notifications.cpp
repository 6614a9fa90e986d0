/*
 * Keeps scheduled messages and channels in a JSON file and shows the messages that have fallen
 * due. The file is read once, at construction, and written whole after each change to kept, so
 * whatever else comes to change it must call Write, too. ShowDue runs in the Answers phase and
 * goes by local ticks.
 */
#include "engine/system/notifications.h"

#include "engine/app.h"
#include "engine/files.h"
#include "engine/json.h"
#include "engine/system/device.h"

namespace engine {

void Notification::Fields(engine::Fields<Notification>& f) {
    f("id", &Notification::id);
    f("channel", &Notification::channel);
    f("title", &Notification::title);
    f("text", &Notification::text);
    f("time", &Notification::time);
    f("repeat", &Notification::repeat);
}

void NotificationChannel::Fields(engine::Fields<NotificationChannel>& f) {
    f("id", &NotificationChannel::id);
    f("name", &NotificationChannel::name);
    f("description", &NotificationChannel::description);
    f("importance", &NotificationChannel::importance);
}

void Notifications::Kept::Fields(engine::Fields<Kept>& f) {
    // Kept so that ids go on counting in the next run. CancelAll doesn't reset it either.
    f("lastId", &Kept::lastId);
    f("channels", &Kept::channels);
    f("scheduled", &Kept::scheduled);
}

namespace {
std::string Path() { return App::Get().settings.dataFolder + "/notifications.json"; }
} // namespace

Notifications& Notifications::Get() { return App::Get().Own<Notifications>(); }

Notifications::Notifications() {
    // Without a text the defaults stay. One that can't be parsed is set aside now, as the next
    // Write replaces what is at this path.
    if (auto text = ReadText(Path()); text && !FromJson(*text, kept)) SetAside(Path());
    App::Get().OnPhase(Phase::Answers, [this] { ShowDue(); });
}

void Notifications::Write() const { ReplaceFile(Path(), ToJson(kept, JsonStyle::Pretty)); }

void Notifications::Register(const NotificationChannel& channel) {
    std::erase_if(kept.channels, [&](const auto& each) { return each.id == channel.id; });
    kept.channels.push_back(channel);
    Write();
}

int Notifications::Schedule(Notification notification) {
    notification.id = ++kept.lastId;
    kept.scheduled.push_back(std::move(notification));
    Write();
    return kept.lastId;
}

void Notifications::CancelAll() {
    kept.scheduled.clear();
    Write();
}

void Notifications::ShowDue() {
    const int64_t now = App::Get().clock.LocalTicks();
    bool hasShown = false;
    for (Notification& each : kept.scheduled) {
        if (each.time > now) continue;
        hasShown = true;
        Device::Get().ShowMessage(each.title, each.text);
        // Moves on to the first repeat after now, so that missed ones are shown once together:
        // time 100, repeat 50 and now 230 give 100 + (130 / 50 + 1) * 50 = 250.
        if (each.repeat > 0) each.time += ((now - each.time) / each.repeat + 1) * each.repeat;
    }
    if (!hasShown) return;
    // Repeating ones already lie ahead of now, so this takes out those that were due just once.
    std::erase_if(kept.scheduled, [&](const Notification& each) { return each.time <= now; });
    Write();
}

} // namespace engine
