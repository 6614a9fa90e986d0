#pragma once

#include "core/popups/popup_base.h"
#include "engine/template.h"

namespace game {

// Sends a player without coins into the levels, and offers some for an ad. Its type is
// PopupRequirePlayMatch3.
class PopupRequireChallenge : public Popup::PopupBase {
public:
    void Show() override { AnimateShow(); }
    void Close(bool forceDestroying) override { AnimateClose(forceDestroying); }

    void GetMoreChallenges();
    void GetAds100Coin();
    void ClosePressed() { CloseInternal(); }
};

extern const engine::Template<PopupRequireChallenge> PopupRequireChallengeTemplate;

} // namespace game
