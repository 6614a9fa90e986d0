#pragma once

#include <optional>

#include "match3/board/actions/board_action.h"
#include "match3/board/cells/tiles_slots_provider.h"
#include "match3/board/interfaces/board_screen.h"
#include "match3/board/levels/level_definition.h"
#include "match3/board/moves/potential_match.h"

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

    // Board time at which the player had seen enough of the last one.
    float timeWhenRanOut = 0;

    // May be called again for the next hint, once it has ended.
    void Init(const InitParams& params);
    void OnUpdate(float deltaTime) override;
    void Stop() override; // puts the pieces back
    bool IsMatchStillValid() const;

private:
    struct SlotChipPair {
        Slot* slot = nullptr;
        Chip* chip = nullptr;
        engine::Vec3 moveDirection{0}; // zero for those that only pulse
    };
    enum class Phase { Grow, StayBig, Shrink, Pause };

    void ShowTutorialMatch(const LevelDefinition::TutorialMatch& match);
    void ShowPowerups(Slot* powerupSlot, Slot* exchangeSlot);
    void ShowMove(const CompoundSlotsSet& move);
    void AddPulsing(IntVector2 position, engine::Vec3 moveDirection = engine::Vec3(0));
    void AddSwipe(IntVector2 position);
    void AddBorder(IntVector2 position);

    bool Flash(float deltaTime); // false when there have been enough
    void ShowFlash() const;
    void Nudge(float deltaTime);
    void Clear();

    InitParams initParams;
    std::vector<SlotChipPair> matchingSlots, swipeSlots;
    Phase phase = Phase::Grow;
    float phaseTime = 0;
    int flashes = 0; // shown in full
    float nudgeTime = 0, nudgeRest = 0;
    engine::Ref<TilesRenderer> borderRenderer;
    ListSlotsProvider listSlotsProvider;
};

} // namespace ZVMatch3
