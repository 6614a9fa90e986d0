#pragma once

#include "match3/board/int_vector2.h"
#include "match3/board/interfaces/chip_affector.h"

// What a power-up would hit: its cells tremble, and lightning goes out to them.

namespace ZVMatch3 {

struct PowerupAffectorSettings;

class ReachChipAffector : public ChipAffectorBase {
public:
    void Update() override;
    void Clear() override;

protected:
    void Begin(Slot* origin, Match3Game& on);
    void AddSlot(Slot* slot); // locks it, too
    void AddBolt(engine::Ref<LightingBolt> bolt, Slot* to);
    void ExportBolts(InputAffectorExport& affectorExport);
    virtual const PowerupAffectorSettings& Settings() const = 0;

    Match3Game* game = nullptr;
    Slot* originSlot = nullptr;
    std::vector<Slot*> affectedSlots;
    LightingBolts bolts;

private:
    Lock* globalLock = nullptr;
    float affectorDuration = 0, angle = 0;
};

// What a bomb hits, a missile that takes off, or two bombs.
class BombChipAffector final : public ReachChipAffector {
public:
    enum class PowerupType { Block = 0, Bomb = 1, Seeking = 2 };

    // A plus counts its radius along the steps of a piece, else it is a square.
    void Init(Slot* origin, Match3Game& on, int radius, bool doPlus, PowerupType powerupType);
    void Clear() override;

private:
    const PowerupAffectorSettings& Settings() const override;
};

// What a rocket hits: its whole row or column.
class LineChipAffector final : public ReachChipAffector {
public:
    void Init(Slot* origin, Match3Game& on, IntVector2 direction);
    void AddToInputAffectorExport(InputAffectorExport& to) override { ExportBolts(to); }

private:
    const PowerupAffectorSettings& Settings() const override;
};

// What two rockets hit, or a rocket and a bomb: the cell's row and column, and so many more on each side.
class PowerCrossChipAffector final : public ReachChipAffector {
public:
    void Init(Slot* origin, Match3Game& on, int radius);
    void Clear() override;
    void AddToInputAffectorExport(InputAffectorExport& to) override { ExportBolts(to); }

private:
    const PowerupAffectorSettings& Settings() const override;
    void AddBoltFrom(IntVector2 start, Slot* to);
    void AddLineBolts(int radius);
};

} // namespace ZVMatch3
