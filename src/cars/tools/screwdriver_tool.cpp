/*
 * Calls the given onPress once in each Update while a finger is down, from Init until Hide, which
 * drops the callback and hides the drill.
 */
#include "cars/tools/screwdriver_tool.h"

#include "core/scenes/zv_util.h"

namespace ZVMatch3 {

void ScrewdriverTool::Init(const InitArguments& arguments) {
    initArguments = arguments;
    if (arguments.inputHandler) arguments.inputHandler->Clear();
    object->SetActive(true);
    ZVUtil::Hide(drillModel_);
}

void ScrewdriverTool::Hide() {
    object->SetActive(false);
    initArguments.onPress = nullptr;
    ZVUtil::Hide(drillModel_);
}

// The drill is made at the first call; later calls give the same one, whichever scene they pass.
engine::Ref<DrillModel> ScrewdriverTool::GetDrillModel(CarScene& scene) {
    if (!drillModel_) drillModel_ = scene.Instantiate(scene.drill);
    return drillModel_;
}

void ScrewdriverTool::Update() {
    if (IsPressed() && initArguments.onPress) initArguments.onPress();
}

} // namespace ZVMatch3
