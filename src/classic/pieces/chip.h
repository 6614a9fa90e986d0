#pragma once

#include <functional>

#include "classic/idle/animation_object.h"
#include "classic/levels/board_position.h"
#include "classic/levels/chip_types.h"
#include "classic/play/busy.h"
#include "engine/math.h"
#include "engine/pools.h"

namespace classic {

class Chip;
class MagicalCrow;
class Slot;
class SlotForChip;

// A piece that is kept for later: none once it has gone back to its pool.
class KeptChip {
public:
    KeptChip() = default;
    KeptChip(engine::Ref<Chip> chip);
    engine::Ref<Chip> Get() const;
    explicit operator bool() const { return bool(Get()); }

private:
    engine::Ref<Chip> chip;
    int handOut = 0;
};

// A piece of the classic board. It is handed out by the pool "Blocks" and put into a cell, to whose middle it
// falls by itself: at rest its local position is exactly zero. A crush asks it to destroy itself, each kind
// in its own way.
//
// A Ref to a piece that was given back means another one after the next hand-out: who keeps one over several
// frames keeps a KeptChip.
class Chip : public AnimationObject, public engine::Pooled {
public:
    static constexpr float velocityLimit = 1000;
    static constexpr float combineBombDuration = 0.2f; // to join a special piece
    static constexpr engine::Vec3 dropScale{1.05f, 1.2f, 1}, baseScale{1.1f, 1.1f, 1};
    static constexpr std::array<engine::Color, MaxBlockColor> colors{{{0.75f, 0.3f, 0.3f},
                                                                      {0.3f, 0.75f, 0.3f},
                                                                      {0.3f, 0.5f, 0.75f},
                                                                      {0.75f, 0.75f, 0.3f},
                                                                      {0.75f, 0.3f, 0.75f},
                                                                      {0.75f, 0.6f, 0.3f}}};

    ChipType chipType = ChipType::None; // set by each kind
    int id = -1;                        // its colour; below 0: none
    int powerId = 0;                    // how much it is worth in a run
    bool destroyable = true;            // by a crush
    float acceleration = 2000;

    // ---- where it is
    engine::Ref<SlotForChip> parentSlot;
    engine::Ref<Slot> Cell() const; // none while nobody holds it
    bool IsAtRest() const;          // exactly at its place
    bool IsMoving() const { return bool(falling); }
    bool canMove = true; // it may fall
    float velocity = 1;
    engine::Vec3 impulse{0}; // pushes it out of its place, to where it springs back
    int movementID = 0;      // the newer, the higher
    int handOut = 0;         // changes as the pool hands it out, and as it comes back
    void ParentRemove();
    // For a while: the piece that is there steps aside, and is back in the moment in which this one leaves.
    void TakeOver(SlotForChip& holder);
    // Falls from another one's side with the same speed.
    void FallWith(const Chip& other, engine::Vec3 position);

    // ---- what becomes of it
    bool destroying = false;
    bool isCandyMix = false;    // it was mixed with a candy, and goes off where that has ended
    bool isCombineBomb = false; // it moves into a special piece
    bool isCollected = false;   // it has flown to a goal
    bool isLockOnCrowMove = false;
    engine::Ref<MagicalCrow> targetAttakMagicCrow;
    float collectDelayTime = 0;
    std::function<void()> CrushAction; // once, as it goes back to its pool

    void DestroyChip(int fromCrushId, Side crushDir, bool ignoreBlockCrush = false);
    void HideChip(bool enableCollect = true); // at once, without an effect
    void CombineBomb(int toX, int toY);
    bool IsMatchable() const;
    int GetPotential() const;
    void SetMutekiTime(float sec); // nothing can crush it meanwhile
    bool IsMuteki() const { return isMuteki; }
    void SetIsMatching(bool matching);
    bool IsMatching() const { return bool(matching); }

    // ---- the player
    void Swap(Side side);
    virtual void OnClick();
    void LookAtMe(int eventCount); // a hint, until something happens
    virtual void ShowCreateEffect();

    void Created() override;
    void Update() override;
    void HandedOut() override;
    void GivenBack() override;

protected:
    // What a crush does to it, when nothing protects it.
    virtual void Crushed(int fromCrushId, Side crushDir);
    virtual engine::Routine DestroyChipFunction() { co_return; }
    void CommonCrush(bool enableCollect = true); // it counts for the goal of its colour
    void GiveBack();                             // to its pool, if it is still out
    void DontFall() { falling.End(); }

private:
    Busy falling, matching;
    KeptChip aside; // whose cell it has taken over
    bool isSpringing = false;
    bool isMuteki = false, isBouncePlaying = false, isPlayingClickAnimation = false;
    float mutekiDurationTime = 0, mutekiSetTime = 0;

    void RunDrop(float dt);
    void Fall(float dt);
    void Spring(float dt);
    void Land();
    void EndMove(); // by falling or springing
    void SetBoundEffect();
    void StopBounceEffect();
    engine::Routine JoinBomb();
    engine::Routine ShowHint(int eventCount);
};

} // namespace classic
