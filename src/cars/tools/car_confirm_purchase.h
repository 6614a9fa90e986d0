#pragma once

#include "cars/tools/car_workshop.h"
#include "screens/widgets/drag_to_confirm.h"

namespace ZVMatch3 {

// A step of the work is confirmed by dragging a button onto a ring over the car, which follows the car.
class CarConfirmPurchase : public DragToConfirm {
public:
    struct InitArguments {
        engine::Ref<CarWorkshop> screen;
        std::string displayName;
        engine::Vec3 buttonHandlePosition{0}; // the ring lies over this point of the car
        engine::Ref<CarModelPart> carPart;
        bool showBackground = false; // a tap beside the button cancels
        std::function<void()> onCancel, onDrag;
        std::function<void(const InitArguments&)> onSuccess;
        bool updateDirection = false;           // the button lies on the side of directionHandlePosition
        bool useDistanceToFindIfInside = false; // beyond the ring is inside too
        bool exactPosition = false;             // the button lies just there
        bool useMinDistanceToConfirm = false;   // confirms while the button is dragged
        float minDistance = 0;                  // as soon as no more than this share of its way is left
        engine::Ref<InputHandler> inputHandler; // whose taps cancel too
        engine::Vec3 directionHandlePosition{0};
    };

    void Show(const InitArguments& arguments);
    using DragToConfirm::IsTargetIn;
    bool IsTargetIn(engine::Vec3 dragButtonWorldPosition) const override;
    // How much of the way to the ring is left: 1 where the button rests.
    float DistancePercent() const { return DistancePercent(dragButton->object->Position()); }
    float DistancePercent(engine::Vec3 dragButtonWorldPosition) const;

    void OnPurchaseConfirmed() override;
    void OnBackgroundClicked() override;
    void OnDragStart() override;
    void OnDrag() override;
    void Update() override;
    void Disabled() override;

private:
    void OnInputHandlerClick() { OnBackgroundClicked(); }
    void UpdatePositionAndDirection();

    InitArguments initArguments;
};

engine::Ref<CarConfirmPurchase> BuildCarConfirmPurchase(const engine::ui::Builder& place); // hidden

} // namespace ZVMatch3
