#include "classic/input/animation_assistant.h"

#include "classic/board/slot.h"
#include "classic/pieces/chip.h"

namespace classic {

void AnimationAssistant::SwapTwoItem(engine::Ref<Chip>, engine::Ref<Chip>, Side) {}
void AnimationAssistant::SwapTwoItemNow(engine::Ref<Chip>, engine::Ref<Chip>) {}
void AnimationAssistant::ShakeChip(engine::Ref<Chip>) {}
void AnimationAssistant::TeleportChip(engine::Ref<Chip> chip, engine::Ref<Slot> target) {
    target->SetChip(chip);
}
void AnimationAssistant::Explode(engine::Vec3, float, float) {}

} // namespace classic
