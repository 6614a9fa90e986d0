#include "services/consent/ump_manager.h"

#include "services/basics/kw_event_dispatcher.h"
#include "services/basics/logger.h"
#include "services/consent/consent_service.h"
#include "services/reports/service_reports.h"

namespace game {

void UMPManager::Init(OnConsent consent, OnDenied denied) {
    bool isAwaited = onConsent || onDenied;
    if (isLoading && isAwaited) return;
    onConsent = std::move(consent);
    onDenied = std::move(denied);
    if (!std::exchange(isLoading, true)) Run(AskAndSettle());
}

engine::Routine UMPManager::AskAndSettle() {
    co_await Ask();
    const bool hasFailed = outcome.ends_with("error"), isDenied = outcome == "UMP_consent_denied";
    if (hasFailed)
        Logger::Error("{}: {}", outcome, ConsentService::Instance().error);
    else
        Logger::Info("{}", isDenied ? "UMP Denied" : "UMP Agree");

    engine::Guard("a listener to consent", [] { KWEventDispatcher::Notify(KWEventId::UMPAgree); });
    if (!outcome.empty()) ServiceReports::Get().Event(outcome);
    // The actions stay until they have returned: a call from inside them is dropped.
    engine::Guard("what follows consent", [&] {
        if (isDenied && onDenied) onDenied();
        if (!isDenied && onConsent) onConsent(!hasFailed);
    });
    onConsent = nullptr;
    onDenied = nullptr;
    isLoading = false;
}

engine::Routine UMPManager::Ask() {
    auto& service = ConsentService::Instance();
    outcome = "";
    if (service.CanRequestAds()) co_return;
    co_await service.Update();
    if (!service.error.empty()) {
        outcome = "UMP_consent_error";
        co_return;
    }
    if (!service.CanRequestAds()) {
        co_await service.ShowFormIfRequired();
        if (!service.error.empty()) {
            outcome = "UMP_consent_show_error";
            co_return;
        }
    }
    outcome = service.CanRequestAds() ? "UMP_consent_accepted" : "UMP_consent_denied";
}

} // namespace game
