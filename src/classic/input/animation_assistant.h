#pragma once

#include "classic/pieces/chip.h"
#include "classic/play/scene_main.h"
#include "engine/motion/tween.h"

namespace classic {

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
    void Explode(engine::Vec3 center, float radius, float force); // pushes pieces away

private:
    // A piece that is swapped, and where it stood.
    struct Swapped {
        KeptChip chip;
        engine::Ref<SlotForChip> holder;
    };
    engine::Routine Swap(KeptChip a, KeptChip b, Side swapDirection);
    engine::Routine Cross(Swapped a, Swapped b, bool isBack);
    engine::Routine Exchange(Swapped a, Swapped b);
    void Mix(const Swapped& a, const Swapped& b, Side swapDirection);
    engine::Routine Teleport(KeptChip chip, engine::Ref<Slot> target);

    KeptChip shaken;
    engine::Tween shaking;
};

} // namespace classic
