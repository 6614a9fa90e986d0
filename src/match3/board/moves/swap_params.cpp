/*
 * Keeps what a drag's preview has built until the move takes it over or the input drops it. Bolts,
 * actions and affectors wait in one shared export, made when first asked for. What the move takes
 * leaves the lists, so the Clear that follows reaches only the leftovers.
 */
#include "match3/board/moves/swap_params.h"

#include <algorithm>
#include <utility>

#include "engine/lists.h"
#include "match3/board/interfaces/bolt_collection.h"

namespace ZVMatch3 {
namespace {

InputAffectorExport& MadeOnFirstUse(std::shared_ptr<InputAffectorExport>& affectorExport) {
    // Filled through the reference, so the owner keeps the export and later calls return the same
    // one.
    if (!affectorExport) affectorExport = std::make_shared<InputAffectorExport>();
    return *affectorExport;
}

} // namespace

void InputAffectorForSlot::PutAllBoltsIn(BoltCollection& collection) {
    // The list is emptied before the handover, so a later Clear can't remove bolts that now belong
    // to the collection.
    for (auto& bolt : std::exchange(bolts, {})) collection.bolts.push_back(bolt);
}

void InputAffectorExport::AddAction(std::shared_ptr<IAffectorExportAction> action) {
    if (!engine::Contains(actions, action)) actions.push_back(std::move(action));
}

void InputAffectorExport::AddChipAffector(std::shared_ptr<ChipAffectorBase> affector) {
    chipAffectors.push_back(std::move(affector));
}

void InputAffectorExport::ExecuteActions() {
    // Emptied first: an action that has run is no longer there for Clear to cancel, and one added
    // meanwhile doesn't disturb the loop.
    for (const auto& action : std::exchange(actions, {})) action->Execute();
}

void InputAffectorExport::ExecuteOnAfterDestroy() {
    // Runs over a copy, so an affector may change the list during its call.
    for (const auto& affector : std::vector(chipAffectors)) affector->OnAfterDestroy();
}

InputAffectorForSlot* InputAffectorExport::GetInputAffectorForSlot(const Slot* slot) {
    return engine::FindIn(affectorExports, slot, &InputAffectorForSlot::slot);
}

engine::Ref<LightingBolt> InputAffectorExport::GetLigtingBoltForSlots(IntVector2 start, IntVector2 end) {
    const auto isBetween = [&](const auto& bolt) { return bolt && bolt->IsBetween(start, end); };
    for (auto& entry : affectorExports) {
        const auto found = std::ranges::find_if(entry.bolts, isBetween);
        if (found == entry.bolts.end()) continue;
        // Copied before the erase, which invalidates the iterator.
        const auto taken = *found;
        entry.bolts.erase(found);
        return taken;
    }
    return {};
}

void InputAffectorExport::Clear() {
    for (auto& entry : affectorExports) entry.Clear();
    for (const auto& action : std::vector(actions)) action->OnCancel();
}

InputAffectorExport& SwitchSlotsArguments::GetAffectorExport() { return MadeOnFirstUse(affectorExport); }

void SwitchSlotsArguments::Clear() {
    if (affectorExport) affectorExport->Clear();
}

InputAffectorExport& SwapParams::GetAffectorExport() { return MadeOnFirstUse(affectorExport); }

} // namespace ZVMatch3
