#pragma once

#include <functional>

#include "engine/routine.h"
#include "match3/board/actions/board_action.h"
#include "match3/board/actions/show_potential_match_action.h"
#include "match3/board/cells/tiles_slots_provider.h"
#include "match3/board/levels/level_definition.h"

namespace ZVMatch3 {

// Teaches one scripted move: shows its cells and a hand, and lets the player make no other.
class ShowTutorialMaskAction final : public RoutineAction {
public:
    struct Parameters {
        LevelDefinition::TutorialMatch match;
        Match3Game* game = nullptr;
        std::function<void()> onMiddle; // the move was made
        std::function<void()> onEnd;    // the board has settled after it
    };

    bool isBoardSettled = false; // told by the game in every step

    void Init(const Parameters& tutorial);
    void Stop() override;  // breaks it off
    void ShowHand() const; // again, when the board has moved

private:
    engine::Routine Work() override;
    void ReleaseBoard();
    void LockOtherMoves();
    void UnlockAll();

    Parameters parameters;
    ListSlotsProvider provider;
    SetLock firstSetLock, secondSetLock; // for the two cells of a swap
    std::shared_ptr<ShowPotentialMatchAction> showPotentialMatchAction;
};

} // namespace ZVMatch3
