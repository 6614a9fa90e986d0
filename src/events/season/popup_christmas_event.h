#pragma once

#include "core/popups/popup_base.h"
#include "engine/template.h"

namespace game {

// Explains the winter's event, wins in a row, and leads into the next level.
class PopupChristmasEvent : public Popup::PopupBase {
public:
    bool liesOverPlay = false; // what it was opened from leads there by itself

    void GetMoreChallenges();
    void PressClose() { CloseInternal(); }
    void Show() override;
};

extern const engine::Template<PopupChristmasEvent> PopupChristmasEventTemplate;

} // namespace game
