#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"
#include "events/looks/slots_look.h"

namespace game {

// The news of the day's jackpot, on a banner that comes down over the slot machine. It is a neighbour's, so
// that nobody takes it for another player.
class JackpotUI : public engine::Component {
public:
    void Toggle();
    void UpdateJackpot(); // comes, with what there is to tell now
    void OnClose();

    void Created() override;

    JackpotLook look;

private:
    bool isShown = false;
    engine::Tween slide;
};

} // namespace game
