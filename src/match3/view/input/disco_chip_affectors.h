#pragma once

#include "core/player/item_color.h"
#include "core/player/match3_enums.h"
#include "match3/board/interfaces/chip_affector.h"
#include "match3/mechanics/light_slot_component.h"

namespace ZVMatch3 {

class BoardAction;

// A disco ball and what it is aimed at: bolts leap from it to one cell after another, the cells they have
// reached are lit and tremble, and a saucer hovers over the ball. A partner that was dragged onto it is drawn
// near.
class DiscoBallPreview : public ChipAffectorBase {
public:
    void Update() override;
    void Clear() override;
    ~DiscoBallPreview() override { TakeLightsOff(); }

protected:
    struct BoltSlot {
        float delay = 0; // seconds until its bolt leaves
        Slot* slot = nullptr;
        engine::Ref<LightingBolt> bolt;
        LightingBolts neighbourBolts; // to what breaks beside it
    };
    struct Aim {
        ChipType chipType = ChipType::Chip;
        ItemColor itemColor = ItemColor::Uncolored;
    };

    void Begin(Match3Game& on, Slot* discoBall, Slot* partner, const std::vector<Slot*>& slots,
               const Aim& aim, Lock* lock);
    virtual void Prepare(BoltSlot&) {} // a bolt that waits to leave
    virtual void Arrive(size_t /*index of the bolt*/) {}

    Match3Game* game = nullptr;
    Slot* originSlot = nullptr; // of the disco ball
    Slot* otherSlot = nullptr;  // of the partner; may be none
    std::vector<BoltSlot> boltSlots;

private:
    struct DistanceLight : LightSlotComponent::PermanentLight {
        float intensityMult = 0, lightIntensity = 0;

        float GetCurrentIntensity(const LightSlotComponent&) override {
            return intensityMult * lightIntensity;
        }
    };

    void AimAt(Slot* slot, float delay);
    void ShowSaucer(const Aim& aim);
    void UpdateBolt(size_t index);
    void Tremble(Slot& slot) const;
    void TakeLightsOff(); // they go on shining for a moment

    DistanceLight distanceLight;
    engine::Ref<engine::SceneObject> saucer;
    float angle = 0, time = 0;
};

// Aimed at the pieces of one colour.
class DiscoChipAffector final : public DiscoBallPreview {
public:
    void Init(Slot* origin, Match3Game& on, const std::vector<Slot*>& slots, ItemColor itemColor);
    void Init(Slot* origin, Slot* other, Match3Game& on); // dragged onto a piece of the colour

private:
    void Init(Slot* origin, Slot* other, Match3Game& on, const std::vector<Slot*>& slots,
              ItemColor itemColor);
    void Prepare(BoltSlot& boltSlot) override;
};

// Dragged together with another power-up: where a bolt arrives, the piece becomes such a power-up at once.
// These stay on the board; the move fires them all, and so does a move that is refused: it counts too.
class DiscoChipCombineWithPowerupAffector final : public DiscoBallPreview {
public:
    void Init(Slot* origin, Slot* powerupSlot, ChipType powerupType, Match3Game& on,
              const std::vector<Slot*>& slots);
    bool CanFinish() const override; // once all are there
    bool HasChangedBoard() const override;
    void AddToInputAffectorExport(InputAffectorExport& affectorExport) override;

private:
    struct Replacement {
        bool shouldReplace = false, isReplaced = false;
        std::shared_ptr<BoardAction> action; // that makes the power-up
    };

    void Prepare(BoltSlot& boltSlot) override;
    void Arrive(size_t index) override;
    std::shared_ptr<BoardAction> ReplaceChipWithPowerup(Slot& slot) const;

    ChipType bombType = ChipType::Bomb;
    std::vector<Replacement> replacements; // one for each bolt
};

} // namespace ZVMatch3
