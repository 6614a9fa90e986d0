#pragma once

#include "core/scenes/navigation_manager.h"
#include "engine/template.h"

namespace ZVMatch3 {

// Asks the player to accept the terms. Whoever shows it notes the answer and pops it.
class TermsOfServiceDialog : public engine::Component, public game::TermsOfServiceQuestion {
public:
    void Show(std::function<void(bool isAccepted)> onComplete) override;

    void ButtonCallback_OnOk();
    void ButtonCallback_OnCancel();
    void ButtonCallback_OnTerms(); // opens the page; so does "privacy"

private:
    std::function<void(bool)> onComplete;
};

extern const engine::Template<TermsOfServiceDialog> TermsOfServiceDialogTemplate;

} // namespace ZVMatch3
