#pragma once

#include "cars/tools/car_workshop.h"
#include "core/scenes/visibility_helper.h"
#include "engine/input/pointer.h"
#include "engine/motion/particles.h"
#include "engine/ui/builder.h"

namespace ZVMatch3 {

// The spray can, which goes where a finger drags it.
class CarSprayToolTarget : public engine::Component, public engine::Pressable, public engine::Draggable {
public:
    engine::Ref<engine::ParticleSystem> sprayParticleSystem;
    VisualStyleSet notPressedStyle, pressedStyle;

    struct DragState {
        bool isDragging = false;
        engine::Vec2 lastScreenPosition{0};
    } dragState;

    // Told wherever it is pressed, moved and let go.
    void Init(std::function<void(engine::Vec2 screenPosition)> onDrag);

    void Pressed(const engine::Pointer& pointer) override { Begin(pointer); }
    void Released(const engine::Pointer& pointer) override { End(pointer); }
    void DragBegan(const engine::Pointer& pointer) override { Begin(pointer); }
    void Dragged(const engine::Pointer& pointer) override { SetPosition(pointer); }
    void DragEnded(const engine::Pointer& pointer) override { End(pointer); }

private:
    void Begin(const engine::Pointer& pointer);
    void End(const engine::Pointer& pointer);
    void SetPosition(const engine::Pointer& pointer);
    std::function<void(engine::Vec2)> onDrag;
};

// Sprays a part of the car: what lies under the can gets paint. The car turns when the can comes near the
// screen's edge. The step is done when enough is painted and the finger is up, or at the button's press.
class CarSprayTool : public engine::Component {
public:
    struct InitArguments {
        engine::Ref<CarWorkshop> screen;
        engine::Ref<PaintTransformation> paintTransformation;
        engine::Color paint = engine::White; // of the mist
        std::function<void()> onDone;        // also more than once
    };

    engine::Ref<engine::ui::Slider> fillImage;
    engine::Ref<engine::ui::Text> fillText;
    engine::Ref<CarSprayToolTarget> sprayTool;
    float viewportBoundsX = 0.5f, viewportBoundsY = 0.9f; // of the way from the middle to the edge
    engine::Vec2 viewportSpeed{1, 1};
    float fillTreshold = 0.8f; // the share that is enough
    float spraySize = 0.5f;

    void Init(const InitArguments& arguments);
    void UpdateFill(float percentage);
    void OnDrag(engine::Vec2 screenPosition);
    void HandleHitPoint(engine::Vec3 hitPointWorldPosition);
    void HandleCamera(engine::Vec2 screenPosition);
    void ButtonCallback_OnFinish();
    void Update() override;

private:
    engine::Ref<CarCamera> Camera() const;

    InitArguments initArguments;
    float currentFillPercentage = 0;
    bool isPaintFresh = false; // not counted yet
};

engine::Ref<CarSprayTool> BuildCarSprayTool(const engine::ui::Builder& place); // hidden

} // namespace ZVMatch3
