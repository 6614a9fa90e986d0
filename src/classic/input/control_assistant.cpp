#include "classic/input/control_assistant.h"

#include "classic/board/slot.h"

namespace classic {

bool& ControlAssistant::EnableDiagonicSwap() {
    struct Flag {
        bool isSet = false;
    };
    return engine::App::Get().Own<Flag>().isSet;
}
void ControlAssistant::CheckSwap(engine::Vec2) {}
engine::Ref<Slot> ControlAssistant::GetSlotFromTouch() const { return {}; }
void ControlAssistant::Update() {}

} // namespace classic
