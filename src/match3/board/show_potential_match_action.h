#pragma once

#include <optional>

#include "engine/routine.h"
#include "match3/board/board_action.h"
#include "match3/board/board_screen.h"
#include "match3/board/level_definition.h"
#include "match3/board/potential_match.h"
#include "match3/board/tiles_slots_provider.h"

namespace ZVMatch3 {

// The hint: the pieces of a move pulse, the one to be moved nudges towards its place. It copies what it
// shows, and ends as soon as the move is made or gone.
class ShowPotentialMatchAction final : public BoardAction {
public:
    struct InitParams {
        Match3Game* game = nullptr;
        bool stayInfiniteTime = false;
        std::optional<LevelDefinition::TutorialMatch> tutorialMatch;
        const PowerupCombines::PowerupCombine* powerupCombine = nullptr;
        const PowerupActivations::PowerupActivation* powerupActivation = nullptr;
        const CompoundSlotsSet* potentialMatch = nullptr;
        int userMoveWhenShow = 0;
        int movesCountWhenConveyorTookAction = 0;
        bool dontStopWhenInvalid = false;
    };

    // May be called again for the next hint, once it has ended.
    void Init(const InitParams& params);
    void OnUpdate(float deltaTime) override;
    void Stop() override; // puts the pieces back
    void StopAction() { Stop(); }
    bool IsMatchStillValid() const;

private:
    struct SlotChipPair {
        Slot* slot = nullptr;
        Chip* chip = nullptr;
        engine::Vec3 moveDirection{0}; // zero for those that only pulse
    };

    void AddPulsing(Slot* slot, engine::Vec3 moveDirection);
    void AddBorder(IntVector2 position);
    void ReturnChipsToPositions();
    void Clear();
    engine::Routine Flash();
    engine::Routine ShowOneFlash();
    engine::Routine Nudge();

    InitParams initParams;
    std::vector<SlotChipPair> matchingSlots, swipeSlots;
    float deltaTime = 0;
    engine::Routine animation;
    engine::Ref<TilesRenderer> borderRenderer;
    ListSlotsProvider listSlotsProvider;
};

} // namespace ZVMatch3
