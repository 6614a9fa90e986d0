#pragma once

#include <optional>

#include "match3/board/actions/board_action.h"
#include "match3/board/cells/slot_destroy_params.h"
#include "match3/board/interfaces/bolt_collection.h"

// How things leave the board. The first five take one piece each: it leaves the game at the end of its
// animation, by the step's time. The others hold cells for a while, by the frame's time, and finish a
// destruction then.

namespace engine {
struct Curve;
}

namespace ZVMatch3 {

class ChipAffectorBase;
class SlotComponent;
class TransformView;
struct DestroyChipActionSettings;

// What the removals share. Each says by its course how the piece changes; one without a duration is over in
// the first update.
class PieceRemovalAction : public BoardAction {
public:
    void OnUpdate(float deltaTime) override;

protected:
    struct Course {
        float duration;
        const engine::Curve& animationCurve;
        float fromScale, toScale;
        float fromAlpha = 1, toAlpha = 1;
        bool holdGravityOnChip = false; // nothing falls into the cell at first
        float holdGravityDuration = 0;
        float lightIntensity = 0; // on the cell
    };
    template <class Settings>
    static Course CourseOf(const Settings& settings); // most have these fields
    virtual Course GetCourse() const = 0;
    virtual void Begin() {}                                    // in the first update
    virtual void Show(TransformView& view, float share) const; // of its duration, 0 to 1

    void Init(SlotComponent& piece, Slot& slot);

    SlotComponent* chip = nullptr;
    Slot* slot = nullptr;

private:
    Lock* chipLock = nullptr; // while gravity is held
    float timer = 0;
    bool hasBegun = false;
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
    Course GetCourse() const override;
    void Begin() override;
    const DestroyChipActionSettings& Settings() const;

    InitArguments initArguments;
};

// Blown away from a bomb.
class DestroyChipActionExplosion final : public PieceRemovalAction {
public:
    void Init(Chip& chip, Slot& slot, IntVector2 bombOriginPostion, const SharedDestroyParams& destroyParams);

private:
    Course GetCourse() const override;
    void Show(TransformView& view, float share) const override;

    engine::Vec3 startPosition{0}, endPosition{0};
};

// Grows out: bombs and disco balls that have fired.
class DestroyChipActionGrow final : public PieceRemovalAction {
public:
    void Init(Chip& chip, Slot& slot);

private:
    Course GetCourse() const override;
};

// A pickup that no goal wants.
class DestroyFromGravityAction final : public PieceRemovalAction {
public:
    void Init(Chip& chip, Slot& slot);

private:
    Course GetCourse() const override;
};

// The last layer of a blocker.
class DestroyBoxAction final : public PieceRemovalAction {
public:
    void Init(SlotComponent& blocker, Slot& slot) { PieceRemovalAction::Init(blocker, slot); }

private:
    Course GetCourse() const override;
    void Begin() override;
};

// What the holds share: nothing touches their cells until the time is over.
class HoldAction : public BoardAction {
public:
    void OnUpdate(float deltaTime) override;

protected:
    void Init(Match3Game& game, const std::vector<Slot*>& slots);
    virtual float Begin() = 0;            // in the first update; answers how many seconds it holds
    virtual void Show(float /*share*/) {} // of that time, 0 to 1
    virtual void End() = 0;               // the cells are free again

    Match3Game* game = nullptr;

private:
    Lock* globalLock = nullptr;
    std::optional<float> hold;
    float timer = 0;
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
class DestroyMatchingIslandAction final : public HoldAction {
public:
    using InitArguments = DestroyIslandArguments;

    void Init(const InitArguments& arguments);

private:
    float Begin() override;
    void Show(float share) override;
    void End() override;

    InitArguments initArguments;
    std::shared_ptr<ChipAffectorBase> preview; // the lightning; may be none
};

// Or it blinks.
class DestroyMatchingIslandBlinkAction final : public HoldAction {
public:
    using InitArguments = DestroyIslandArguments;

    void Init(const InitArguments& arguments);

private:
    float Begin() override;
    void Show(float share) override;
    void End() override;

    InitArguments initArguments;
};

// A power-up that was hit fires after a moment.
class DestroyAfterAction final : public HoldAction {
public:
    struct InitArguments {
        Match3Game* game = nullptr;
        SharedDestroyParams destroyParams;
        Slot* slot = nullptr;
        Chip* chip = nullptr;
        float delay = 0; // seconds; 0 for the tuning's own
    };

    void Init(const InitArguments& arguments);

private:
    float Begin() override;
    void Show(float share) override;
    void End() override;

    InitArguments initArguments;
};

} // namespace ZVMatch3
