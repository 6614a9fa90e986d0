#pragma once

#include "cars/tools/car_workshop.h"
#include "core/scenes/component_pool.h"
#include "engine/ui/builder.h"

namespace ZVMatch3 {

class CarVariationPanel;

class CarVariationButton : public engine::Component {
public:
    engine::Ref<engine::ui::Image> background, image; // the image is in the colour of the look
    int variationIndex = 0;
    engine::Ref<CarVariationPanel> variationPanel;

    void Init(CarVariationPanel& panel, int index, const CarModelInfo::VariantGroup::Variation& variation);
    void OnClick();
};

// The looks of a group in a row. Each is shown on the car, and saved, as soon as it is tapped; a tap beside
// them closes the panel.
class CarVariationPanel : public engine::Component {
public:
    struct InitParams {
        engine::Ref<CarWorkshop> screen;
        CarModelInfo::VariantGroup* variantGroup = nullptr;
        std::function<void(CarVariationPanel&)> onClosed, onChange;
        bool showBackground = false;
        engine::Ref<InputHandler> inputHandler;
    };

    ComponentPool<CarVariationButton> buttonPool;
    float buttonPadding = 24;
    engine::Ref<engine::SceneObject> backgroundClickArea;

    int variationIndexAtStart = 0, selectedVariation = 0;
    bool isVariationChanged = false; // a look was tapped, perhaps the same

    void Show(const InitParams& params);
    // Of any group of the car: the view goes there, and what belongs to the group stirs with each choice, and
    // by so much when the panel closes.
    void ShowGroup(CarWorkshop& screen, CarModelInfo::VariantGroup& group, float stirAtEnd,
                   std::function<void()> whenClosed);
    CarModelInfo::VariantGroup& VariantGroup() const { return *initParams.variantGroup; }
    void ButtonCallback_OnChange(CarVariationButton& button);
    void OnBackgroundClick();
    void Enabled() override;
    void Disabled() override;

private:
    void OnInputHandlerClick() { OnBackgroundClick(); }

    InitParams initParams;
};

engine::Ref<CarVariationPanel> BuildCarVariationPanel(const engine::ui::Builder& place); // hidden

} // namespace ZVMatch3
