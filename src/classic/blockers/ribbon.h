#pragma once

#include <map>
#include <string>

#include "classic/blockers/block_interface.h"
#include "classic/levels/board_position.h"
#include "classic/levels/pool_names.h"
#include "engine/sound/sound_source.h"

namespace classic {

// A piece of a ribbon that lies across several cells. Knots hold it. When the last one is undone it rolls up
// from there in both directions.
class Ribbon : public BlockInterface {
public:
    // "H" and "V" are straight, "BL", "TL", "TR" and "BR" corners with ways out at these sides; an end is "S"
    // and the side of its neighbour.
    std::string curRibbonName;
    int knotLevel = 0; // 0: no knot
    bool CanRemoveRibbon = false;
    bool checkRemove = false; // it rolls up already, or has been told to
    engine::Ref<Ribbon> prevRibbon, nextRibbon;
    Side startDir = Side::Null; // from where it is rolled up

    bool EnableBoosterHammer() const override { return knotLevel > 0; }
    bool CanBeCrushedByNearSlot() const override { return knotLevel > 0; }
    using BlockInterface::Initialize;
    void Initialize(const std::string& ribbonName);
    void CreateKnot(int level, const std::string& ribbonName);
    void BlockCrush(int fromCrushId, int subId) override;
    engine::Ref<Ribbon> GetOtherRibbon(engine::Ref<Ribbon> startRibbon) const;

private:
    std::map<int, engine::Ref<engine::SceneObject>> dicKnot;

    engine::Routine UndoKnot();
    engine::Routine ComeLoose();
    void ShowCut(SpawnStringEffectType what, float seconds);
    engine::Routine RollUp();
    SpawnStringEffectType EffectOfRolling() const;
    void ShowRoller(float seconds);
    void PassOn();
};

} // namespace classic
