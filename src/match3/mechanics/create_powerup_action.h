#pragma once

#include <vector>

#include "core/player/match3_enums.h"
#include "engine/routine.h"
#include "match3/board/actions/board_action.h"
#include "match3/board/interfaces/piece_views.h"

namespace ZVMatch3 {

class Chip;
class Match3Game;

// The pieces of a match fly together and become a power-up. Those that belong to a goal go on to it.
class CreatePowerupAction final : public RoutineAction {
public:
    struct CreateParams {
        Match3Game* game = nullptr;
        IntVector2 positionWherePowerupWillBeCreated;
        ChipType powerupToCreate = ChipType::Bomb;
        int addCoins = 0; // that it carries
    };

    void AddChip(Chip& chip, engine::Ref<LightingBolt> bolt); // before Init; the bolt may be none
    void Init(const CreateParams& params);

private:
    struct ChipToMoveDescriptor {
        Chip* chip = nullptr;
        engine::Ref<LightingBolt> bolt;
    };

    engine::Routine Work() override;
    engine::Routine MoveChip(ChipToMoveDescriptor descriptor, int index);
    void HandOver(Chip& chip, int index) const; // to its goal, if there is one for it
    engine::Routine CreatePowerup();
    void LightAround(IntVector2 centre) const;

    CreateParams createParams;
    std::vector<ChipToMoveDescriptor> chipsToMove;
    std::vector<Slot*> slots;          // they came from
    Lock* slotLock = nullptr;          // on these cells
    Lock* powerupCreateLock = nullptr; // on the cell of the new power-up
};

} // namespace ZVMatch3
