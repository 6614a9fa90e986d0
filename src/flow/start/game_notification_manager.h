#pragma once

#include "core/basics/date_time.h"
#include "core/basics/singletons.h"
#include "engine/system/notifications.h"

namespace game {

// Reminds players who are away. Each start makes the daily reminders anew; as the game ends, those are added
// whose time depends on how it was left: full lives, a free spin.
class GameNotificationManager : public MonoSingleton<GameNotificationManager> {
public:
    engine::NotificationChannel channel{.id = "channel_id",
                                        .name = "Default Channel",
                                        .description = "Generic notifications",
                                        .importance = 4};

    void Initialize();

    void SendNotification_9h();
    void SendNotification_19h();
    void SendNotification_10h_to_20h();
    void SendNotification_Rentention_3_7_Day();
    void SendNotification_Quit();

    void Created() override;
    void Quitting() override;

private:
    void SendDaily(const std::string& titleKey, const std::string& textKey, double hour);
    void Send(const std::string& title, const std::string& textKey, DateTime time, TimeSpan repeat = {});
    void SendLater(const std::string& textKey, double seconds);
};

} // namespace game
