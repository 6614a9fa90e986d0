#pragma once

#include <functional>

#include "core/singletons.h"

namespace game {

// Asks the player, if that is needed, whether ads may use what is known of them. However it ends, consent is
// settled then: KWEventId::UMPAgree is told first, and one of the two actions is called.
class UMPManager : public SingletonComponent<UMPManager> {
public:
    using OnConsent = std::function<void(bool isSure)>; // false after an error
    using OnDenied = std::function<void()>;

    // While one runs, another call is dropped; only a running one that nobody waits for takes the new
    // actions.
    void Init(OnConsent onConsent = nullptr, OnDenied onDenied = nullptr);

private:
    void InfoUpdated(const std::string& error);
    void FormClosed(const std::string& error);
    void Settle(const std::string& event, const std::function<void()>& callback);

    OnConsent onConsent;
    OnDenied onDenied;
    bool isLoading = false;
};

} // namespace game
