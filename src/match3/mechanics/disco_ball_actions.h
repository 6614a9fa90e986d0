#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "core/player/item_color.h"
#include "core/player/match3_enums.h"
#include "engine/routine.h"
#include "match3/board/actions/board_action.h"
#include "match3/board/cells/slot_destroy_params.h"
#include "match3/board/interfaces/piece_views.h"

namespace ZVMatch3 {

struct DiscoParams {
    Match3Game* game = nullptr;
    Slot* originSlot = nullptr;           // the ball's cell
    Chip* originBomb = nullptr;           // the ball
    std::vector<Slot*> affectedSlotsList; // filled by InitWithItemColor
    bool replaceWithBombs = false;        // pieces turn into power-ups first
    ChipType bombType = ChipType::Bomb;   // of these; rockets get either direction
    Chip* otherBomb = nullptr;            // that was swapped with the ball
    bool isInstant = false;               // the preview has shown it already
    bool isHavingCarpet = false;
    std::shared_ptr<LightingBolts> bolts; // of the preview; may be none
    float affectorDuration = 0;           // how long that ran
    ItemColor itemColor = ItemColor::Red;

    bool HasBolts() const { return bolts && !bolts->empty(); }
    void InitWithItemColor(Slot* origin, Match3Game& on, ItemColor color, bool replace = false);
};

// How a disco ball hits pieces: what stands beside them is hit, too.
SharedDestroyParams HitByDiscoBall();
// What a piece turns into: of rockets either one, drawn anew each time.
ChipType PowerupByDiscoBall(ChipType powerup, const Match3Game& game);

// What both disco balls share: the board stands still around them, until everything goes at once.
class DiscoBallAction : public RoutineAction {
public:
    using DiscoParams = ZVMatch3::DiscoParams;

protected:
    void Init(const DiscoParams& params, Lock* slotLock);
    void ReleaseLocks() { lockContainer.UnlockAll(); }
    SharedDestroyParams DestroySlots(bool isHavingCarpet);

    DiscoParams discoParams;
};

// A disco ball that was swapped: the pieces of its colour shake one after another before they go.
class DiscoBallDestroyAction final : public DiscoBallAction {
public:
    void Init(const DiscoParams& params);

private:
    engine::Routine Work() override;
    float ShakeDuration() const; // of all; what the preview has shown of it is over
    engine::Routine ShakeSlot(Slot* slot, float delay, float duration);
    engine::Routine ShakeChip(Chip* chip, float duration);
    Chip* ReplaceWithBomb(Chip& chip, Slot& slot);

    std::optional<SlotComponentLock> slotComponentLock; // nothing else destroys its pieces
};

// One that was set off by something else: lightning for a second.
class DiscoBallDestroyInstantAction final : public DiscoBallAction {
public:
    void Init(const DiscoParams& params);

private:
    engine::Routine Work() override;
};

} // namespace ZVMatch3
