/*
 * Slides the sheet of prizes down over the slot machine and back up, and tells the machine each
 * time, so that its buttons go and return as a slide begins.
 */
#include "events/daily/popup_pay_table.h"

#include "engine/motion/ui_tweens.h"
#include "events/daily/popup_slots_machine.h"

namespace game {

constexpr float AwayAbove = 1030;

void PopupPayTable::Created() {
    look.panel->SetAnchoredPosition({0, AwayAbove});
    look.panel->object->SetActive(false);
}

void PopupPayTable::Show() {
    look.panel->object->SetActive(true);
    Slide(0, 0.3f);
    popup->OnShowPaytable(true);
}

void PopupPayTable::Close() {
    Slide(AwayAbove, 1).OnComplete(look.panel, [](auto& panel) { panel.object->SetActive(false); });
    popup->OnShowPaytable(false);
}

engine::Tween PopupPayTable::Slide(float to, float duration) {
    // Opened again during the second it takes to leave, the sheet would otherwise be pulled both
    // ways.
    engine::KillTweens(look.panel);
    return engine::MoveAnchored(look.panel, {0, to}, duration);
}

} // namespace game
