#pragma once

#include <string>

#include "classic/idle/animation_object.h"
#include "classic/levels/block_types.h"
#include "core/player/match3_enums.h"
#include "engine/pools.h"

namespace classic {

class Slot;

// What stands on a cell in the way of play until it is broken. The board puts it on its cell, sets its kind
// and calls Initialize, where it takes what it needs to know from both: its level, its colour, its record.
// Kinds that the board looks for between two turns enter themselves in its lists there.
class BlockInterface : public AnimationObject {
public:
    IBlockType blockType = IBlockType::None;
    bool destroying = false;
    engine::Ref<Slot> slot;
    std::string crushEffect; // of the pool "GamePlaying"; empty: none

    // Which boosters may break it.
    virtual bool EnableBoosterHammer() const { return false; }
    virtual bool EnableBoosterCandyCrane() const { return false; }
    virtual bool EnableBoosterCandyPack() const { return false; }
    // A hit beside it counts too.
    virtual bool CanBeCrushedByNearSlot() const { return false; }

    virtual void Initialize() {}
    // One hit, with the colours that it comes from.
    virtual void BlockCrush(int fromCrushId, int subId) = 0;
    virtual void Rescue() {} // milk has come to it
    // Reached by a ring that clears the board, from two rainbow bombs or a candy pack. False: a plain hit
    // will do.
    virtual bool CrushByRing(bool /*isBooster*/) { return false; }
    // What a booster does to it beyond a hit.
    virtual void CrushByBooster(Match3::BoosterType) {}

    void Crush(); // it is going: the record forgets it

protected:
    // Most take no more than one hit at each event, and none in the one that made them.
    bool TakesHit();
    int eventCountBorn = 0;
    void HoldCell();                          // nothing falls through its cell
    void RemoveBlock(float destroyDelay = 0); // and the cell is free
    engine::Ref<engine::SceneObject> GetCrushPoolObject() const;
    void DespawnCrushPoolObject(engine::Ref<engine::SceneObject> object, float despawnTime) const;
};

} // namespace classic
