#pragma once

#include <memory>
#include <vector>

#include "core/player/item_color.h"
#include "match3/board/cells/lock.h"
#include "match3/board/interfaces/piece_views.h"

namespace ZVMatch3 {

struct InputAffectorExport;

// A preview on the board: it shows what a move will do, or what an effect is about to do, and holds locks and
// bolts meanwhile. The rules never wait for it.
class ChipAffectorBase {
public:
    virtual ~ChipAffectorBase() = default;

    LockContainer lockContainer;

    virtual bool CanFinish() const { return true; }
    virtual bool HasChangedBoard() const { return false; } // the move has begun and will be made
    virtual void ReleaseLocks() { lockContainer.UnlockAllAndSaveToTemporaryList(); }
    virtual void ApplyLocks() { lockContainer.LockTemporaryListAndClear(); }
    virtual void Clear() { lockContainer.UnlockAll(); }
    virtual void Update() {} // once a step
    virtual void GiveLightingBoltsTo(LightingBolts&) {}
    virtual void AddToInputAffectorExport(InputAffectorExport&) {}
    virtual void OnAfterDestroy() {}
};

// What a match shows before it goes.
struct MatchPreviewArguments {
    Match3Game& game;
    Slot* originSlot = nullptr;
    std::vector<Slot*> matchingSlots;
    std::vector<Slot*> ignoreSlots; // get no bolt as neighbours
};

// What a disco ball shows before its colour goes.
struct DiscoPreviewArguments {
    Match3Game& game;
    Slot* originSlot = nullptr;
    std::vector<Slot*> affectedSlots;
    ItemColor itemColor = ItemColor::Red;
};

} // namespace ZVMatch3
