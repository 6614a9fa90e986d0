#pragma once

#include "engine/template.h"
#include "engine/ui/button.h"

namespace game {

// Covers the game while a full-screen ad opens.
class AdsLoading : public engine::Component {
public:
    engine::Ref<engine::ui::Button> btnClose; // can be pressed after 4 s

    void Show(bool autoDismissAdLoading); // true: it hides by itself then
    void Hide();

private:
    engine::Routine WaitToClose(bool autoDismiss);
};

extern const engine::Template<AdsLoading> AdsLoadingTemplate;

} // namespace game
