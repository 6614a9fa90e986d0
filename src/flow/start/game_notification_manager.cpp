/*
 * Plans the reminders that the device shows while the game is closed. Initialize clears the old
 * plan and sets up the daily ones and those for a long absence; it runs again when the language is
 * updated, since texts are translated at the moment of planning. On quitting, further ones are
 * added from the player's state at that time, such as lives and offers. All of them end in Send.
 */
#include "flow/start/game_notification_manager.h"

#include "core/basics/date_time_utility.h"
#include "core/player/model.h"
#include "core/texts/custom_localization.h"
#include "rewards/features.h"

namespace game {
namespace {

const std::string Title = "Plumwick Haven";

std::string OneOfFive(const std::string& keys) {
    // The number completes the key: "messages_9h_" and 3 give "messages_9h_3".
    return keys + std::to_string(engine::App::Get().freeRandom.Range(1, 6));
}

} // namespace

void GameNotificationManager::Created() {
    MonoSingleton::Created();
    CustomLocalization::UpdateLanguageEvent() += {this, &GameNotificationManager::Initialize};
}

void GameNotificationManager::Initialize() {
    engine::Notifications::Get().Register(channel);
    // Clears what was planned before, also by the last quitting. Without it each language update
    // would add a second set, and this must come before the sending or it would wipe the new ones.
    engine::Notifications::Get().CancelAll();
    SendNotification_9h();
    SendNotification_19h();
    SendNotification_10h_to_20h();
    SendNotification_Rentention_3_7_Day();
}

void GameNotificationManager::SendNotification_9h() {
    // The message is drawn now and not each day, so the same one repeats until the plan is made
    // anew.
    SendDaily("good_morning", OneOfFive("messages_9h_"), 9);
}

void GameNotificationManager::SendNotification_19h() {
    SendDaily("good_evening", OneOfFive("messages_19h_"), 19);
}

void GameNotificationManager::SendNotification_10h_to_20h() {
    // The hour may be a fraction: 13.5 means half past one.
    SendDaily("free_gem_noti_tile", "free_gem_noti_text", engine::App::Get().freeRandom.Range(10.0f, 20.0f));
}

void GameNotificationManager::SendNotification_Rentention_3_7_Day() {
    // Counted from now, so each new plan pushes both further away, and a player who returns in
    // time sees neither.
    const DateTime now = DateTimeUtility::GetNow();
    Send(Title, "3day_noti_text", now.AddDays(3));
    Send(Title, "7day_noti_text", now.AddDays(7));
}

void GameNotificationManager::SendNotification_Quit() {
    constexpr int fiveMinutes = 300, twelveHours = 43200;
    Stamina& lives = PlayerData::Current().stamina;
    const int unlimited = lives.GetInfinityRemainingTime(), untilNext = lives.GetRemainingTime();
    // Comes five minutes before the unlimited lives end: with 1800 seconds left it is planned in
    // 1500. With five minutes or less it is left out.
    if (unlimited > fiveMinutes) SendLater("5m_inf_live", unlimited - fiveMinutes);
    if (untilNext > 0) {
        // The next life is already on its way, so only those after it need the full time. With
        // room for 5 and 2 in hand, 2 others follow the next one. The count is read after the
        // remaining time, as asking for that changes the lives.
        const int others = PlayerData::MaxStaminaCount() - lives.count - 1;
        SendLater("full_live", std::max(0, untilNext + Stamina::StaminaFillDuration * others));
    }
    const FeatureRow& pack = Features(Feature::StarterPack);
    // Twelve hours before the offer ends: with 50000 seconds left it comes in 6800.
    if (pack.Available() && pack.SecondsLeft() > twelveHours)
        SendLater("12h_starter_pack", pack.SecondsLeft() - twelveHours);
    if (float spin = Features(Feature::Spin).SecondsLeft(); spin > 0) SendLater("free_spin_available", spin);
}

// The player is saved afterwards: asking for the lives' time has changed them.
void GameNotificationManager::Quitting() {
    SendNotification_Quit();
    Model::Instance().Save();
}

void GameNotificationManager::SendDaily(const std::string& titleKey, const std::string& textKey,
                                        double hour) {
    const DateTime now = DateTimeUtility::GetNow();
    DateTime time = now.Midnight().AddSeconds(hour * 3600);
    // At ten o'clock, nine has passed, so the first one comes tomorrow; at eight it still comes
    // today.
    if (now > time) time = time.AddDays(1);
    // The title is translated here because Send takes it as it is, while the text goes on as a
    // key.
    Send(CustomLocalization::Get(titleKey), textKey, time, TimeSpan::FromDays(1));
}

void GameNotificationManager::SendLater(const std::string& textKey, double seconds) {
    Send(Title, textKey, DateTimeUtility::GetNow().AddSeconds(seconds));
}

void GameNotificationManager::Send(const std::string& title, const std::string& textKey, DateTime time,
                                   TimeSpan repeat) {
    engine::Notifications::Get().Schedule({.channel = channel.id,
                                           .title = title,
                                           .text = CustomLocalization::Get(textKey),
                                           .time = time.ticks,
                                           .repeat = repeat.ticks});
}

} // namespace game
