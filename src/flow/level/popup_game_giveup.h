#pragma once

#include "core/popups/popup_base.h"
#include "engine/template.h"

namespace game {

// Asks what to do instead of playing on: begin the level again, or go home. Either costs a life. A level that
// is won or lost by now can't be given up any more.
class PopupGameGiveup : public Popup::PopupBase {
public:
    void Show() override { AnimateShow(); }
    void PressConfirm();    // play it again
    void PressBrightnest(); // go home
    void PressClose() { CloseInternal(); }

private:
    bool GiveUp();
};

extern const engine::Template<PopupGameGiveup> GameGiveup;

// For whoever lets the player leave a level that has begun.
void PayForGivingUp();      // a life, and the row of wins
void GoHomeAfterGivingUp(); // perhaps after an ad

} // namespace game
