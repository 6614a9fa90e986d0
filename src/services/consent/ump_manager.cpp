/*
 * Settles consent in one routine at a time and tells the game how it ended. Init keeps the two
 * actions and starts AskAndSettle; that lets Ask lead ConsentService through its steps and leave
 * the result in `outcome`, from which the log, the report and the choice of action all follow.
 */
#include "services/consent/ump_manager.h"

#include "services/basics/kw_event_dispatcher.h"
#include "services/basics/logger.h"
#include "services/consent/consent_service.h"
#include "services/reports/service_reports.h"

namespace game {

void UMPManager::Init(OnConsent consent, OnDenied denied) {
    const bool isAwaited = onConsent || onDenied;
    if (isLoading && isAwaited) return;
    onConsent = std::move(consent);
    onDenied = std::move(denied);
    // If a routine is already running, it isn't started again: it finds the new actions when it
    // gets to them.
    if (!std::exchange(isLoading, true)) Run(AskAndSettle());
}

engine::Routine UMPManager::AskAndSettle() {
    co_await Ask();
    const bool hasFailed = outcome == Outcome::Failed || outcome == Outcome::FormFailed;
    const bool isDenied = outcome == Outcome::Denied;
    const std::string event(engine::NameOf(outcome));
    if (hasFailed)
        Logger::Error("{}: {}", event, ConsentService::Instance().error);
    else
        Logger::Info("{}", isDenied ? "UMP Denied" : "UMP Agree");

    // The guard keeps a failing listener from stopping the routine before the actions are called
    // and `isLoading` is cleared.
    engine::Guard("a listener to consent", [] { KWEventDispatcher::Notify(KWEventId::UMPAgree); });
    // NotAsked has an empty name, so consent that was already there isn't reported as a new
    // answer.
    if (!event.empty()) ServiceReports::Get().Event(event);
    // A call from inside them is dropped.
    engine::Guard("what follows consent", [&] {
        // NotAsked counts as consent here: onConsent gets true. After Failed or FormFailed it gets
        // false.
        if (isDenied && onDenied) onDenied();
        if (!isDenied && onConsent) onConsent(!hasFailed);
    });
    isLoading = false;
}

engine::Routine UMPManager::Ask() {
    auto& service = ConsentService::Instance();
    outcome = Outcome::NotAsked;
    if (service.CanRequestAds()) co_return;
    co_await WithinLimit(service.Update());
    if (!service.error.empty()) {
        outcome = Outcome::Failed;
        co_return;
    }
    if (service.IsFormRequired()) {
        if (!onConsent && !onDenied) co_return; // somebody plays: the next start asks
        co_await WithinLimit(service.LoadForm());
        // The form has no time limit, since the player may take as long as they like to answer.
        if (service.error.empty()) co_await service.ShowForm();
        if (!service.error.empty()) {
            outcome = Outcome::FormFailed;
            co_return;
        }
    }
    outcome = service.CanRequestAds() ? Outcome::Accepted : Outcome::Denied;
}

// A service that doesn't answer must not hold up the game: it has failed then, and what it would still do is
// dropped.
engine::Routine UMPManager::WithinLimit(engine::Routine request) {
    constexpr double limit = 10;
    engine::Running running = Run(std::move(request));
    const engine::Clock& clock = engine::App::Get().clock;
    // Unscaled time runs on while the game is paused. A request begun at 42.5 is given up at 52.5.
    co_await engine::Until{[=, &clock, end = clock.unscaledTime + limit] {
        return !running.IsRunning() || clock.unscaledTime >= end;
    }};
    // This is checked before the time, so a request that ends just at the limit still counts as
    // answered and keeps its own `error`.
    if (!running.IsRunning()) co_return;
    running.Stop();
    ConsentService::Instance().error = "There is no answer";
}

} // namespace game
