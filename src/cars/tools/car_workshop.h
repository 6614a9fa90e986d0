#pragma once

#include "cars/model/car_scene.h"
#include "match3/view/screen/tutorial_hand_controller.h"

namespace ZVMatch3 {

class CarConfirmPurchase;
class CarVariationPanel;
class ScrewdriverTool;

// What the work on a car needs of the screen that it is done on.
class CarWorkshop {
public:
    virtual ~CarWorkshop() = default;
    virtual engine::Ref<CarScene> Scene() const = 0; // none while no car is loaded
    // Where a point of the car lies on the screen, in the space of its UI.
    virtual engine::Vec3 TransformWorldCarPointToLocalUIPosition(engine::Vec3 worldCarPoint) const = 0;

    engine::Ref<InputHandler> inputHandler; // all touches beside buttons
    engine::Ref<CarConfirmPurchase> confirmPurchase;
    engine::Ref<CarVariationPanel> variationPanel;
    engine::Ref<ScrewdriverTool> screwdriverTool;
    engine::Ref<TutorialHandController> tutorialHand;
};

} // namespace ZVMatch3
