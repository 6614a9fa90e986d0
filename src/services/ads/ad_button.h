#pragma once

#include "engine/ui/button.h"

namespace KW {

// A button that may be followed by an interstitial, whatever it does by itself.
class AdButton : public engine::ui::Button {
public:
    bool showAd = true;
    bool forceShowAd = false; // whatever this player has seen or spent

    void Clicked(const engine::Pointer& pointer) override;
};

} // namespace KW
