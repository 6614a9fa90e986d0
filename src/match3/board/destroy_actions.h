#pragma once

#include "engine/routine.h"
#include "match3/board/board_action.h"
#include "match3/board/bolt_collection.h"
#include "match3/board/slot_destroy_params.h"

// How things leave the board. The first five take one piece each: it leaves the game at the end of its
// animation, by the step's time. The others hold cells for a while, by the frame's time, and finish a
// destruction then.

namespace ZVMatch3 {

class ChipAffectorBase;
class SlotComponent;
struct DestroyBoxActionSettings;
struct DestroyChipActionExplosionSettings;
struct DestroyChipActionGrowSettings;
struct DestroyChipActionSettings;
struct DestroyFromGravityActionSettings;

// What the removals share: the piece, its cell, and the lock that keeps gravity out for the first moments.
class PieceRemovalAction : public BoardAction {
public:
    void OnUpdate(float deltaTime) override;

protected:
    void Hold(SlotComponent& piece, Slot& slot, bool holdGravity);
    virtual engine::Routine Animate() = 0;

    SlotComponent* chip = nullptr;
    Slot* slot = nullptr;
    Lock* chipLock = nullptr;

private:
    engine::Routine animation;
};

// The ordinary end of a chip.
class DestroyChipAction final : public PieceRemovalAction {
public:
    struct InitArguments {
        Chip* chip = nullptr;
        Slot* slot = nullptr;
        SharedDestroyParams destroyParams; // may be none

        bool IsFromRocket() const;
    };

    void Init(const InitArguments& arguments);

private:
    engine::Routine Animate() override;
    const DestroyChipActionSettings& Settings() const;

    InitArguments initArguments;
};

// Blown away from a bomb.
class DestroyChipActionExplosion final : public PieceRemovalAction {
public:
    void Init(Chip& chip, Slot& slot, IntVector2 bombOriginPostion, const SharedDestroyParams& destroyParams);

private:
    engine::Routine Animate() override;

    engine::Vec3 startPosition{0}, endPosition{0};
};

// Grows out: bombs and disco balls that have fired.
class DestroyChipActionGrow final : public PieceRemovalAction {
public:
    void Init(Chip& chip, Slot& slot);

private:
    engine::Routine Animate() override;
};

// A pickup that no goal wants.
class DestroyFromGravityAction final : public PieceRemovalAction {
public:
    void Init(Chip& chip, Slot& slot);

private:
    engine::Routine Animate() override;
};

// The last layer of a blocker.
class DestroyBoxAction final : public PieceRemovalAction {
public:
    void Init(SlotComponent& blocker, Slot& slot);

private:
    engine::Routine Animate() override;
};

// The order to clear an island. It holds copies of all it needs.
struct DestroyIslandArguments {
    Match3Game* game = nullptr;
    std::vector<Slot*> allSlots;
    SharedDestroyParams slotDestroyParams;
    Slot* slotWherePowerupIsCreated = nullptr; // none: no power-up
    ChipType powerupToCreate = ChipType::Unknown;
    std::shared_ptr<BoltCollection> boltCollection;
    int matchComboIndex = 0; // how far the cascade had come
};

// A match of a cascade shows itself with lightning before it goes.
class DestroyMatchingIslandAction final : public BoardAction {
public:
    using InitArguments = DestroyIslandArguments;

    void Init(const InitArguments& arguments);
    void OnUpdate(float deltaTime) override;

private:
    engine::Routine DoDestroy();

    InitArguments initArguments;
    Lock* globalLock = nullptr;
    engine::Routine enumerator;
};

// Or it blinks.
class DestroyMatchingIslandBlinkAction final : public BoardAction {
public:
    using InitArguments = DestroyIslandArguments;

    void Init(const InitArguments& arguments);
    void OnUpdate(float deltaTime) override;

private:
    engine::Routine DoDestroy();

    InitArguments initArguments;
    Lock* globalLock = nullptr;
    engine::Routine enumerator;
};

// A power-up that was hit fires after a moment.
class DestroyAfterAction final : public BoardAction {
public:
    struct InitArguments {
        Match3Game* game = nullptr;
        SharedDestroyParams destroyParams;
        Slot* slot = nullptr;
        Chip* chip = nullptr;
        float delay = 0; // seconds; 0 for the tuning's own
    };

    void Init(const InitArguments& arguments);
    void OnUpdate(float deltaTime) override;

private:
    engine::Routine DoDestroy();

    InitArguments initArguments;
    Lock* globalLock = nullptr;
    engine::Routine enumerator;
};

} // namespace ZVMatch3
