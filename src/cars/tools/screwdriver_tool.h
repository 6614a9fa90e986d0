#pragma once

#include "cars/tools/car_workshop.h"
#include "engine/ui/builder.h"

namespace ZVMatch3 {

// Drills while a finger is down, wherever it is.
class ScrewdriverTool : public engine::Component {
public:
    struct InitArguments {
        std::function<void()> onPress; // in each frame meanwhile
        engine::Ref<InputHandler> inputHandler;
    };

    bool IsPressed() const { return initArguments.inputHandler && initArguments.inputHandler->IsAnyDown(); }
    void Init(const InitArguments& arguments); // a finger that is down already has to be lifted first
    void Hide();
    engine::Ref<DrillModel> GetDrillModel(CarScene& scene); // one for each car
    void Update() override;

private:
    InitArguments initArguments;
    engine::Ref<DrillModel> drillModel_;
};

} // namespace ZVMatch3
