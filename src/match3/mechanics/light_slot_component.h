#pragma once

#include <vector>

#include "engine/ref.h"
#include "match3/board/cells/slot_component.h"
#include "match3/board/settings/intensity_change.h"

namespace ZVMatch3 {

class SlotLightView;

// The light over a cell: the sum of changes that fade, and of lights that somebody else drives. Each cell has
// a second one behind it.
class LightSlotComponent final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::LightSlotComponent;

    class PermanentLight {
    public:
        virtual ~PermanentLight() = default;
        float currentIntensity = 0;
        virtual float GetCurrentIntensity(const LightSlotComponent&) { return currentIntensity; }
    };

    LightSlotComponent() : SlotComponent(Kind, 0, {.isIdle = true}) { intensityChanges.reserve(4); }
    void Init(engine::Ref<SlotLightView> view); // shows it from now on

    void AddLight(float intensity); // fades out as the tuning says
    void AddLightWithDuration(float intensity, float duration);
    void AddIntensityChange(const IntensityChange& change);
    void AddLight(PermanentLight& light); // once; whoever adds it takes it off
    void RemoveLight(PermanentLight& light);
    void OnUpdate(float deltaTime) override;

    float Brightness() const { return brightness; } // 0 to 1, as the view shows it

private:
    struct IntensityChangeProcessor {
        IntensityChange change;
        float timeActive = 0;

        bool HasEnded() const { return timeActive >= change.delay + change.duration; }
        float CurrentIntensity() const;
    };

    std::vector<IntensityChangeProcessor> intensityChanges; // under way
    std::vector<PermanentLight*> permanentLights;
    engine::Ref<SlotLightView> lightBehaviour;
    float brightness = 0;
};

} // namespace ZVMatch3
