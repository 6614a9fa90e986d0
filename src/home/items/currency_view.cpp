/*
 * Keeps the counters for coins, gems and lives in step with the player's record. Created
 * subscribes them to the event bus, where a plain change sets a number at once and an animated one
 * lets it count there. Lives are read from PlayerData instead: the routine that Started runs
 * redraws them each second, and UpdateStamina does so whenever it is called.
 */
#include "home/items/currency_view.h"

#include <algorithm>

#include "core/basics/date_time_utility.h"
#include "core/basics/event_dispatcher.h"
#include "core/player/player_data.h"
#include "core/popups/popup_system.h"

namespace Decor {

using game::GlobalEventId;
using game::PopupType;

// ---- coins and gems

void CountingText::Show(int count) {
    counting.Kill();
    shown = count;
    label->SetNumber(count);
}

void CountingText::CountTo(int total, float seconds) {
    counting.Kill();
    // Counting starts from the number on show, so a count that replaces another goes on without a
    // jump. A total below zero ends at zero: 30 with a change of -50 asks for -20 and stops at 0.
    counting = engine::Count(shown, std::max(total, 0), seconds, this, [](CountingText& me, int count) {
        me.shown = count;
        me.label->SetNumber(count);
    });
}

void CurrencyUIView::Created() {
    auto& bus = game::EventDispatcher<GlobalEventId>::Instance();
    const auto show = [](CountingText& text, const std::any& total) { text.Show(std::any_cast<int>(total)); };
    const auto countTo = [](CountingText& text, const std::any& change) {
        // The payload has to be exactly this array, total first, or any_cast throws; {120, 500}
        // counts to 120 in half a second.
        const auto [total, milliseconds] = std::any_cast<std::array<int, 2>>(change);
        text.CountTo(total, float(milliseconds) / 1000);
    };
    bus.RegisterEvent(GlobalEventId::CoinChange, {coinText, show});
    bus.RegisterEvent(GlobalEventId::GemChange, {gemText, show});
    bus.RegisterEvent(GlobalEventId::CoinAnimChange, {coinText, countTo});
    bus.RegisterEvent(GlobalEventId::GemAnimChange, {gemText, countTo});
    bus.RegisterEvent(GlobalEventId::StaminaChange, {this, &CurrencyUIView::UpdateStamina});
}

// ---- lives

void CurrencyUIView::Started() { Run(CountDownLives()); }

engine::Routine CurrencyUIView::CountDownLives() {
    UpdateStamina();
    while (true) {
        co_await engine::Seconds{1};
        unlimitedTime--;
        ShowStamina();
    }
}

void CurrencyUIView::UpdateStamina() {
    unlimitedTime = game::PlayerData::Current().stamina.GetInfinityRemainingTime();
    ShowStamina();
}

void CurrencyUIView::ShowStamina() {
    game::Stamina& lives = game::PlayerData::Current().stamina;
    // The smaller of the two keeps time that was just granted off the screen until UpdateStamina
    // runs: told 0 with 900 on record, it still shows the number of lives.
    const int unlimited = std::min(unlimitedTime, lives.GetInfinityRemainingTime());
    const int next = lives.GetRemainingTime();
    const bool isUnlimited = unlimited > 0, isFull = !isUnlimited && lives.IsFull();
    staminaInfinityImage->object->SetActive(isUnlimited);
    staminaText->object->SetActive(!isUnlimited);
    staminaText->SetNumber(lives.count);
    staminaFullText->object->SetActive(isFull);
    staminaPlus->SetActive(!isUnlimited && !isFull);
    staminaStatusText->SetText(
        isFull ? "" : game::DateTimeUtility::ToMinuteSecond(isUnlimited ? unlimited : next));
}

// ---- taps

void CurrencyUIView::OnCoinClicked() { Popup::Open(PopupType::PopupRequirePlayMatch3); }
void CurrencyUIView::OnGemClicked() { Popup::Open(PopupType::PopupGemStore); }

void CurrencyUIView::OnStaminaClicked() {
    game::Stamina& lives = game::PlayerData::Current().stamina;
    if (!lives.IsFull() && lives.GetInfinityRemainingTime() < 1) Popup::Open(PopupType::PopupStaminaStore);
}

} // namespace Decor
