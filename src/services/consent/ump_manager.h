#pragma once

#include <functional>

#include "core/basics/singletons.h"

namespace game {

// Asks the player, if that is needed, whether there may be ads that use what is known of them. However it
// ends, consent is settled then: KWEventId::UMPAgree is told first, then one of the two actions is called.
class UMPManager : public SingletonComponent<UMPManager> {
public:
    using OnConsent = std::function<void(bool isSure)>; // false after an error
    using OnDenied = std::function<void()>;

    // While one runs, another call is dropped; only if nobody waits for the running one does it take the new
    // actions.
    void Init(OnConsent onConsent = nullptr, OnDenied onDenied = nullptr);

private:
    engine::Routine AskAndSettle();
    engine::Routine Ask();
    engine::Routine WithinLimit(engine::Routine request);

    OnConsent onConsent;
    OnDenied onDenied;
    bool isLoading = false;
    // With the name under which it is reported.
    enum class Outcome { NotAsked, Accepted, Denied, Failed, FormFailed };

    friend constexpr auto EnumNames(Outcome) {
        using enum Outcome;
        return engine::Names<Outcome>({{"", NotAsked},
                                       {"UMP_consent_accepted", Accepted},
                                       {"UMP_consent_denied", Denied},
                                       {"UMP_consent_error", Failed},
                                       {"UMP_consent_show_error", FormFailed}});
    }

    Outcome outcome = Outcome::NotAsked;
};

} // namespace game
