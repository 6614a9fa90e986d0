#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "match3/board/actions/swap_actions.h"
#include "match3/board/moves/find_matches.h"

namespace ZVMatch3 {

// The preview of one gesture: puts together what the move will do, and hands it over to the move.
class CompositeAffector {
public:
    // One cell of the gesture.
    struct SwipedSlot {
        Slot* slot = nullptr;
        std::vector<Slot*> matchingSlots;           // of its match
        bool isCreatingPowerup = false;             // by that match
        std::optional<IntVector2> cameFromPosition; // of the piece that is here now, if it was swiped
        Slot* mixSlot = nullptr; // the other power-up, or the piece that a disco ball is aimed at
        SwapToMatchAction::PowerupList mixClass;
        bool isDiscoCombine = false; // a disco ball and a coloured piece

        bool IsMatching() const { return matchingSlots.size() > 1; }
        ChipType GetChipType() const; // Unknown without a piece
        bool IsPowerup() const;
        void SetMix(Slot* with);
        void SetMatch(const Island& island);
    };
    struct InitArguments {
        Match3Game* game = nullptr;
        std::vector<SwipedSlot> swipedSlots;

        SwipedSlot& AddSwipedSlot(Slot* slot) { return swipedSlots.emplace_back(SwipedSlot{slot}); }
    };

    void Init(InitArguments arguments); // in place of the last gesture's
    void Update();                      // once a step
    void Clear();
    void ReleaseLocks(); // until they are applied again
    void ApplyLocks();

    bool CanFinish(bool isHurried = false) const; // the move may be made; in a hurry, before its time is up
    bool WantsToEnd() const;                      // it has been shown for long enough
    bool HasChangedBoard() const;                 // there is no way back
    float MinDuration() const;                    // seconds
    void AddToSwitchSlotArguments(SwitchSlotsArguments& arguments);

private:
    void AddPreviews(const SwipedSlot& swiped);
    void AddPair(const SwipedSlot& swiped);
    void AddPowerup(const SwipedSlot& swiped);
    template <class Affector, class... Arguments>
    void Add(Arguments&&... arguments);

    InitArguments initArguments;
    std::vector<std::shared_ptr<ChipAffectorBase>> chipAffectors;
    std::vector<Slot*> ignoreSlots; // all cells of the gesture and its matches
    float affectorDuration = 0;
};

// What effects of the board show by themselves: a match of a cascade, a disco ball that was hit.
std::shared_ptr<ChipAffectorBase> NewMatchPreview(const MatchPreviewArguments& arguments);
std::shared_ptr<ChipAffectorBase> NewDiscoPreview(const DiscoPreviewArguments& arguments);

} // namespace ZVMatch3
