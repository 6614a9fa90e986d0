#include "cars/screen/car_buttons.h"

#include "cars/screen/assemble_car_screen.h"
#include "core/inventory/zv_player_settings.h"
#include "core/scenes/zv_util.h"

namespace ZVMatch3 {

namespace ui = engine::ui;
using engine::Ref;
using engine::Vec3;

namespace {

void Place(const Ref<engine::SceneObject>& button, const AssembleCarScreen& screen, Vec3 point) {
    const Vec3 at = screen.TransformWorldCarPointToLocalUIPosition(point);
    button->SetLocalPosition({at.x, at.y, 0});
}

} // namespace

// ---- hinges

void CarVariantInteractionButton::Init(const InitParams& params) {
    initParams = params;
    shouldBeActive = true;
    buyButtonContanier->SetActive(true);
    SetPositionOfBuyButton();
}

void CarVariantInteractionButton::HideButton() {
    shouldBeActive = false;
    buyButtonContanier->SetActive(false);
}

void CarVariantInteractionButton::SetPositionOfBuyButton() {
    if (!initParams.screen) return;
    Place(buyButtonContanier, *initParams.screen, initParams.positionToAttachTo);
    buyButtonContanier->SetActive(shouldBeActive &&
                                  initParams.screen->IsFacingCamera(initParams.forwardDirection));
}

// ---- buying

void CarVisualItemButton::Init(CarModelPart& newPart, AssembleCarScreen& newScreen) {
    part = &newPart;
    screen = &newScreen;
    buyButtonContanier->SetActive(part->partInfo.IsUnlocked() && !part->partInfo.IsOwned());
    part->SetActiveIfOwned();
    SetPositionOfBuyButton();
}

void CarVisualItemButton::HideButton() { buyButtonContanier->SetActive(false); }
void CarVisualItemButton::ButtonCallback_OnBuyButton() { screen->VisualItemCallback_OnBuyItemPressed(*this); }

void CarVisualItemButton::SetPositionOfBuyButton() {
    if (part) Place(buyButtonContanier, *screen, part->ButtonHandlePosition());
}

// ---- tasks

void TasksButton::Show(CarScene& carScene) {
    const bool canBuy = Wallet().CanBuyItemWithPrice(PriceOfPart);
    ZVUtil::SetActive(animationTransform, canBuy && !carScene.carModel->AvailablePartsAsTasks().empty());
}

void TasksButton::HideAnimation() { ZVUtil::Hide(animationTransform); }

// ---- how they look

namespace {

Ref<CarVariantInteractionButton> HingeRecipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "hinge"});
    auto button = place.Add<CarVariantInteractionButton>();
    const auto container = place.Empty({.name = "container"});
    container
        .Button({.name = "open",
                 .picture = "ui/button_round",
                 .size = {92, 92},
                 .icon = "cars/hinge",
                 .iconSize = {58, 58}})
        .OnClick(button, &CarVariantInteractionButton::ButtonCallback_OnClick);
    button->buyButtonContanier = container;
    return button;
}

Ref<CarVisualItemButton> BuyRecipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "part"});
    auto button = place.Add<CarVisualItemButton>();
    const auto container = place.Empty({.name = "container"});
    container
        .Button({.name = "buy",
                 .picture = "ui/button_round",
                 .size = {110, 110},
                 .icon = "icons/star",
                 .iconSize = {74, 74}})
        .OnClick(button, &CarVisualItemButton::ButtonCallback_OnBuyButton);
    button->buyButtonContanier = container;
    return button;
}

} // namespace

const engine::Template<CarVariantInteractionButton> HingeButton{"hinge", HingeRecipe};
const engine::Template<CarVisualItemButton> CarBuyButton{"part", BuyRecipe};

} // namespace ZVMatch3
