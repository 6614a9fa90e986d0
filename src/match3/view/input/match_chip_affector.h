#pragma once

#include <optional>

#include "match3/board/int_vector2.h"
#include "match3/board/interfaces/chip_affector.h"

namespace ZVMatch3 {

// A match before it goes: its cells tremble around the first one, lightning joins them to it and to what
// breaks beside them, and a swiped piece slides into its new cell.
class MatchChipAffector final : public ChipAffectorBase {
public:
    struct InitArguments {
        Match3Game* game = nullptr;
        Slot* originSlot = nullptr;
        std::vector<Slot*> matchingSlots;
        std::vector<Slot*> ignoreSlots; // get no bolt as neighbours
        bool isCreatingPowerup = false;
        std::optional<IntVector2> cameFromPosition; // of the swiped piece; none: nobody swiped
    };

    void Init(const InitArguments& initArguments);
    void Clear() override;
    void Update() override;
    void GiveLightingBoltsTo(LightingBolts& to) override;
    void AddToInputAffectorExport(InputAffectorExport& affectorExport) override;

private:
    void AddBolts();
    void AddBolt(engine::Ref<LightingBolt> bolt, Slot* from, Slot* to);
    void UpdateMoveBehaviour(float share); // of the slide
    void PlaceBolts();
    void SetBrightness(float brightness);

    InitArguments arguments;
    LightingBolts bolts;
    float angle = 0, duration = 0;
};

} // namespace ZVMatch3
