#pragma once

#include <memory>
#include <vector>

#include "core/item_color.h"
#include "core/match3_enums.h"
#include "engine/routine.h"
#include "match3/board/board_action.h"
#include "match3/board/piece_views.h"

namespace ZVMatch3 {

struct DiscoParams {
    Match3Game* game = nullptr;
    Slot* originSlot = nullptr;           // the ball's cell
    Chip* originBomb = nullptr;           // the ball
    std::vector<Slot*> affectedSlotsList; // filled by InitWithItemColor
    bool replaceWithBombs = false;        // pieces turn into power-ups first
    ChipType bombType = ChipType::Bomb;   // of these
    Chip* otherBomb = nullptr;            // that was swapped with the ball
    bool isInstant = false;               // the preview has shown it already
    bool isHavingCarpet = false;
    std::shared_ptr<LightingBolts> bolts; // of the preview; may be none
    float affectorDuration = 0;           // how long that ran
    ItemColor itemColor = ItemColor::Red;

    bool HasBolts() const { return bolts && !bolts->empty(); }
    void InitWithItemColor(Slot* origin, Match3Game& on, ItemColor color, bool replace);
};

// A disco ball that was swapped: the pieces of its colour shake one after another, then all go at once.
class DiscoBallDestroyAction final : public BoardAction {
public:
    using DiscoParams = ZVMatch3::DiscoParams;

    void Init(const DiscoParams& params);
    void OnUpdate(float deltaTime) override;

private:
    engine::Routine DoDestroy();
    engine::Routine ShakeChip(Chip* chip, float delay, float duration);
    engine::Routine ShakeSlot(Slot* slot, float delay, float duration, float lightIntensityWhenStart);

    DiscoParams discoParams;
    float deltaTime = 0;
    Lock* slotLock = nullptr;
    Lock* stopGeneratorsLock = nullptr;
    SlotComponentLock slotComponentLock;
    std::vector<Slot*> allLockedSlots;
    std::vector<Chip*> allAffectedChips;
    engine::Routine destroyAnimation;
    Chip* originChip = nullptr;
    Slot* otherBombSlot = nullptr;
};

// One that was set off by something else: lightning for a second, then the same.
class DiscoBallDestroyInstantAction final : public BoardAction {
public:
    void Init(const DiscoParams& params);
    void OnUpdate(float deltaTime) override;

private:
    engine::Routine DoDestroy();

    DiscoParams discoParams;
    Lock* slotLock = nullptr;
    Lock* stopGeneratorsLock = nullptr;
    engine::Routine destroyAnimation;
    Chip* originChip = nullptr;
    Slot* otherBombSlot = nullptr;
    float deltaTime = 0;
};

} // namespace ZVMatch3
