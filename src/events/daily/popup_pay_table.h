#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"
#include "events/looks/slots_look.h"

namespace game {

class PopupSlotsMachine;

// What the slot machine pays, on a sheet that comes down over it.
class PopupPayTable : public engine::Component {
public:
    void Show();
    void Close();

    void Created() override;

    engine::Ref<PopupSlotsMachine> popup;
    PayTableLook look;

private:
    engine::Tween Slide(float to, float duration);
};

} // namespace game
