#pragma once

#include "classic/blockers/block_interface.h"

namespace classic {

// A jar that fills with each hit. When it is full it colours pieces all over the board.
class CandyFactory : public BlockInterface {
public:
    int CreateCount = 3;    // hits until it is full
    int SpewCandyCount = 3; // drops each time
    int SpewCandyID = 5;    // their colour
    int needCreateCandyCount = 3;
    bool completeBombCandyFactory = true; // nothing waits to be sprayed

    bool EnableBoosterHammer() const override { return true; }
    bool CanBeCrushedByNearSlot() const override { return true; }
    void Initialize() override;
    void BlockCrush(int fromCrushId, int subId) override;
    void CrushByBooster(Match3::BoosterType kind) override { SpewCandyByBooster(kind); }
    void SpewCandyByBooster(Match3::BoosterType kind); // at once, and twice as much
    bool CrushByRing(bool isBooster) override;

private:
    int drops = 0; // that are still to be thrown
    bool isOneByOne = false;

    void Spew(int count, bool oneByOne);
    engine::Routine Spray();
    engine::Routine ThrowDrops();
    std::vector<engine::Ref<Slot>> Targets() const;
    engine::Routine ThrowJamDrop(engine::Ref<Slot> target);
};

} // namespace classic
