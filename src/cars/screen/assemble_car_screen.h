#pragma once

#include "cars/model/cars_db.h"
#include "cars/screen/car_buttons.h"
#include "cars/tools/car_confirm_purchase.h"
#include "cars/tools/car_spray_tool.h"
#include "cars/tools/car_variation_panel.h"
#include "cars/tools/explode_slider.h"
#include "cars/tools/screwdriver_tool.h"
#include "cars/tools/talking_dialog.h"
#include "screens/level/stage_screen.h"

namespace ZVMatch3 {

inline const game::SingleCurrencyPrice PriceOfPart{1, CurrencyType::diamonds};

// The car that the player puts together for stars. Every way through it ends by showing the car anew:
//
//     tasks -> part -> its work -> car, or its end: well done, gifts, all cars
//     tap on a piece -> its looks  -> car
//     play -> before the level -> level -> win -> car
class AssembleCarScreen : public StageScreen, public CarWorkshop {
public:
    struct LoadedAsset {
        CarsDB::Car* loadedCar = nullptr;
        engine::Ref<CarScene> sceneBehaviour;
    };

    // ---- set up by the recipe
    engine::Ref<TasksButton> tasksButton;
    engine::Ref<CarSprayTool> sprayTool;
    engine::Ref<engine::ui::Slider> progressBarSprite;
    ComponentPool<CarVisualItemButton> visualItemsPool;
    ComponentPool<CarVariantInteractionButton> variationInteractionItemsPool;
    VisualStyleSet loadingSceneStyle, retryLoadingStyle, roomLoadedStyle;
    engine::Ref<ExplodeSlider> slider;

    std::optional<LoadedAsset> activeRoom; // none before the first load

    // ---- the car
    engine::Ref<CarScene> Scene() const override {
        return activeRoom ? activeRoom->sceneBehaviour : engine::Ref<CarScene>();
    }

    bool IsRoomLoaded() const;
    void Init() override;
    void LoadScene(CarsDB::Car& car);
    void InitScene();
    void ButtonCallback_OnRetry() { Init(); }
    void ButtonCallback_OnCars();

    engine::Vec3 TransformWorldCarPointToLocalUIPosition(engine::Vec3 worldCarPoint) const override;
    bool IsFacingCamera(engine::Vec3 forward) const;

    // ---- touches on the car
    void StartReactingToClick();
    void StopReactingToClick();
    void OnInputHandlerClick(engine::Vec2 screenPosition);
    void OnChangeVariant(CarModelInfo::VariantGroup& variantGroup);
    void OnRotateSubpart(CarVariantInteractionButton& button);

    // ---- parts
    void ButtonCallback_Tasks();
    void OnTaskSelected(engine::Ref<CarModelPart> part);
    void OnTaskDialogClosed();
    void VisualItemCallback_OnBuyItemPressed(CarVisualItemButton& button);
    void ConfirmPurchasePanelCallback_OnConfirm(const CarConfirmPurchase::InitArguments& arguments);
    void ConfirmPurchasePanelCallback_OnClosed() { InitScene(); }
    engine::Routine ShowNewPart(engine::Ref<CarModelPart> part);
    engine::Routine ShowCarSpray(engine::Ref<CarModelPart> part);
    void OnCompleteRoom();

    void Enabled() override { Init(); }
    void Disabled() override;
    void Update() override;

protected:
    void HideForDialog() override;
    void OnLevelShown() override; // the car stays behind the board

private:
    engine::Routine DoLoadScene(CarsDB::Car& car);
    void ShowHinges(const CarModel& car);
    void HideAllButtons();
    void ClearForWork();
    void HideTools();
    void ReactToTestKeys();
    void Buy(engine::Ref<CarModelPart> part);
    engine::Routine SayBefore(engine::Ref<CarModelPart> part); // the work on it, if there is anything to say

    engine::Routine updateEnumerator;    // the load
    engine::Routine animationEnumerator; // the work on a new part
};

// The scene "Cars".
void CarsRecipe(engine::Builder& build);

} // namespace ZVMatch3
