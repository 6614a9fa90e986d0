#pragma once

#include "classic/levels/board_position.h"
#include "classic/play/scene_main.h"

namespace classic {

class Chip;
class Slot;

// Lets two pieces change places, and back again if nothing comes of it.
class AnimationAssistant : public SceneMain<AnimationAssistant> {
public:
    static constexpr float swapDuration = 0.2f;
    bool forceSwap = false; // one that matches nothing stays
    bool Swaping = false;   // one is going on

    void SwapTwoItem(engine::Ref<Chip> a, engine::Ref<Chip> b, Side swapDirection);
    void SwapTwoItemNow(engine::Ref<Chip> a, engine::Ref<Chip> b); // for shuffles: no turn, no test
    void ShakeChip(engine::Ref<Chip> chip);                        // it can't be moved
    void TeleportChip(engine::Ref<Chip> chip, engine::Ref<Slot> target);
    void Explode(engine::Vec3 center, float radius, float force);
};

} // namespace classic
