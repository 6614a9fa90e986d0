#pragma once

#include "core/popups/popup_base.h"
#include "engine/template.h"
#include "events/looks/streak_look.h"

namespace game {

// Explains the winter's event, wins in a row, and leads into the next level.
class PopupChristmasEvent : public Popup::PopupBase {
public:
    StreakLook look;

    void GetMoreChallenges();
    void PressClose() { CloseInternal(); }
    void Show() override;
};

extern const engine::Template<PopupChristmasEvent> PopupChristmasEventTemplate;

} // namespace game
