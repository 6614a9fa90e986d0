#pragma once

#include "cars/tools/car_workshop.h"
#include "engine/ui/builder.h"

// Buttons that float over points of the car.
namespace ZVMatch3 {

class AssembleCarScreen;

// Opens a door or a lid, seen from the side to which it opens.
class CarVariantInteractionButton : public engine::Component {
public:
    struct InitParams {
        engine::Ref<AssembleCarScreen> screen;
        engine::Vec3 positionToAttachTo{0}, forwardDirection{0}; // in the world
        engine::Ref<CarModelSubpart> subpart;
        std::function<void(CarVariantInteractionButton&)> onClick;
    };
    engine::Ref<engine::SceneObject> buyButtonContanier; // what is seen of it
    InitParams initParams;

    void Init(const InitParams& params);
    void HideButton();
    void ButtonCallback_OnClick() { initParams.onClick(*this); }
    void Update() override { SetPositionOfBuyButton(); }

private:
    void SetPositionOfBuyButton();

    bool shouldBeActive = false;
};

// Buys a part. The screen offers parts in a list instead, and places none of these by itself.
class CarVisualItemButton : public engine::Component {
public:
    engine::Ref<engine::SceneObject> buyButtonContanier;
    engine::Ref<CarModelPart> part;
    engine::Ref<AssembleCarScreen> screen;

    void Init(CarModelPart& part, AssembleCarScreen& screen);
    void HideButton();
    void ButtonCallback_OnBuyButton();
    void Update() override { SetPositionOfBuyButton(); }

private:
    void SetPositionOfBuyButton();
};

// Opens the list of what can be bought next. It shines while the player can pay for something.
class TasksButton : public engine::Component {
public:
    engine::Ref<engine::SceneObject> animationTransform;
    void Show(CarScene& carScene);
    void HideAnimation();
};

extern const engine::Template<CarVariantInteractionButton> HingeButton;
extern const engine::Template<CarVisualItemButton> CarBuyButton;

} // namespace ZVMatch3
