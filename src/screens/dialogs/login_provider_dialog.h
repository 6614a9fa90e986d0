#pragma once

#include <functional>

#include "engine/template.h"

namespace ZVMatch3 {

enum class LoginProvider { FacebookLogin = 0, AppleLogin = 1 };

// Asks with which account the player wants to sign in. Whoever shows it pops it, in the callback.
class LoginProviderDialog : public engine::Component {
public:
    struct LoginResponse {
        bool isCancelled = false;
        LoginProvider loginProvider = LoginProvider::FacebookLogin;
    };
    using OnComplete = std::function<void(const LoginResponse&)>;

    void Show(OnComplete onComplete);
    void Complete(LoginProvider provider);
    void ButtonCallback_OnCancel();

private:
    OnComplete onComplete;
};

extern const engine::Template<LoginProviderDialog> LoginProviderDialogTemplate;

} // namespace ZVMatch3
