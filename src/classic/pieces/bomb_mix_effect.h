#pragma once

#include <vector>

#include "classic/board/board_manager.h"
#include "classic/levels/pool_names.h"
#include "classic/pieces/chip.h"

namespace classic {

// Two special pieces that are swapped don't change places: one of these comes instead, and clears more than
// both. It is a piece itself, of the pool "Blocks", and holds its cell until it has ended; who stood there is
// back then. The board is busy all the while.
class BombMixEffect : public Chip {
public:
    int targetId = -1, subId = -1; // the colours that it is about

    // Whether two kinds make one, in either order.
    static bool ContainsPair(ChipType a, ChipType b);
    // In `slot`, where the dragged piece has gone; it came from `slotFrom`.
    static void Mix(ChipType a, ChipType b, engine::Ref<SlotForChip> slot, engine::Ref<SlotForChip> slotFrom,
                    int targetId, int subId, Side swapDirection);
    // A small candy leaves its cell and rolls.
    static void Roll(Chip& candy, Side side);
    // One without a swap: a rainbow bomb has been hit, or a candy that was mixed with something has rolled to
    // its end.
    static KeptChip GoOff(SpawnStringBlockType what, engine::Ref<SlotForChip> holder, int color,
                          bool isCandyMix = false);

    void HandedOut() override;
    void GivenBack() override;
    void Update() override {} // it doesn't fall

protected:
    // Where both pieces stood, and which way the player pushed.
    struct Start {
        engine::Ref<Slot> slot, from;
        Side direction = Side::Null;
    };
    virtual engine::Routine Play(Start start) = 0;

    template <class T>
    static engine::Ref<T> New(SpawnStringBlockType what, engine::Ref<SlotForChip> holder, int targetId,
                              int subId) {
        return dynamic_cast<T*>(NewEffect(what, holder, targetId, subId).Get());
    }

    void Begin(Start start) { Run(Play(start)); }

    // Nothing falls into these until it ends, or until they are let go.
    void Hold(engine::Ref<Slot> slot);
    void LetGo(engine::Ref<Slot> slot);
    Hit Blow() const; // what each cell gets
    void End(engine::Ref<Slot> at, ScoreType score);

private:
    static engine::Ref<BombMixEffect> NewEffect(SpawnStringBlockType what, engine::Ref<SlotForChip> holder,
                                                int targetId, int subId);
    std::vector<engine::Ref<Slot>> held;
};

} // namespace classic
