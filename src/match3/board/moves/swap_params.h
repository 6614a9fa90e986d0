#pragma once

#include <memory>
#include <vector>

#include "match3/board/int_vector2.h"
#include "match3/board/interfaces/chip_affector.h"
#include "match3/board/interfaces/piece_views.h"

// What a move carries from the input into the board.

namespace ZVMatch3 {

struct BoltCollection;

// Something that a preview has prepared to happen in place of a plain swap.
class IAffectorExportAction {
public:
    virtual ~IAffectorExportAction() = default;
    virtual void Execute() = 0;
    virtual void OnCancel() = 0;
};

// The bolts of a preview that belong to one cell.
struct InputAffectorForSlot {
    Slot* slot = nullptr;
    LightingBolts bolts;

    void Clear() { RemoveFromGame(bolts); }
    void PutAllBoltsIn(BoltCollection& collection);
};

// What the preview of a drag hands over to the move. The move's first step takes what it uses; the input
// clears the rest right after.
struct InputAffectorExport {
    std::vector<std::shared_ptr<IAffectorExportAction>> actions;
    std::vector<std::shared_ptr<ChipAffectorBase>> chipAffectors;
    std::vector<InputAffectorForSlot> affectorExports;

    bool HasActions() const { return !actions.empty(); }
    void AddAction(std::shared_ptr<IAffectorExportAction> action); // once
    void AddChipAffector(std::shared_ptr<ChipAffectorBase> affector);
    void ExecuteActions(); // each, and empties the list
    void ExecuteOnAfterDestroy();
    InputAffectorForSlot* GetInputAffectorForSlot(const Slot* slot); // the first, or none
    // Takes the first bolt between these cells out, or none.
    engine::Ref<LightingBolt> GetLigtingBoltForSlots(IntVector2 start, IntVector2 end);
    void Clear(); // removes the bolts and cancels the actions; the lists stay
};

// A swap as the input asks for it.
struct SwitchSlotsArguments {
    IntVector2 pos1, pos2;                               // the dragged piece, and where to
    bool instant = false;                                // the views are there already
    std::shared_ptr<LightingBolts> bolts;                // of a disco ball's preview; shared with the input
    float affectorDuration = 0;                          // how long the preview has been shown
    bool isAlreadySwitched = false;                      // the drag has exchanged the pieces
    std::shared_ptr<InputAffectorExport> affectorExport; // shared with the input

    InputAffectorExport& GetAffectorExport(); // made on first use
    void Clear();
};

// A move as destruction and effects know it.
struct SwapParams {
    IntVector2 startPosition, swipeToPosition;
    std::shared_ptr<InputAffectorExport> affectorExport; // may be none

    InputAffectorExport& GetAffectorExport(); // made on first use
};

} // namespace ZVMatch3
