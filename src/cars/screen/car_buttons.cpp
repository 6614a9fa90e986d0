/*
 * Keeps buttons floating over points of the car. Each Update projects a button's world point onto
 * the screen's canvas again, so the button follows when the camera moves; before Init there is no
 * point to follow and the position is left alone. Each button is an outer object with the
 * component and an inner container that is shown and hidden, so a hidden button still gets its
 * Update. Presses go back to the screen, which does the work.
 */
#include "cars/screen/car_buttons.h"

#include "cars/screen/assemble_car_screen.h"
#include "core/inventory/zv_player_settings.h"
#include "core/scenes/zv_util.h"

namespace ZVMatch3 {

namespace ui = engine::ui;
using engine::Ref;
using engine::Vec3;

namespace {

// Only x and y of the projected point are used; a zero depth keeps the button in its parent's
// plane.
void Place(Ref<engine::SceneObject> button, const AssembleCarScreen& screen, Vec3 point) {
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
    // Has to be cleared as well as hiding the container, or the next Update would show the button
    // again.
    shouldBeActive = false;
    buyButtonContanier->SetActive(false);
}

void CarVariantInteractionButton::SetPositionOfBuyButton() {
    if (!initParams.screen) return;
    Place(buyButtonContanier, *initParams.screen, initParams.positionToAttachTo);
    // The side the camera sees is judged anew each frame, so a wanted hinge vanishes when turned
    // away and returns by itself.
    buyButtonContanier->SetActive(shouldBeActive &&
                                  initParams.screen->IsFacingCamera(initParams.forwardDirection));
}

// ---- buying

void CarVisualItemButton::Init(CarModelPart& newPart, AssembleCarScreen& newScreen) {
    part = &newPart;
    screen = &newScreen;
    // Decided here only: Update moves the button but doesn't look again at whether the part is
    // still for sale.
    buyButtonContanier->SetActive(part->partInfo.IsUnlocked() && !part->partInfo.IsOwned());
    part->SetActiveIfOwned();
    SetPositionOfBuyButton();
}

void CarVisualItemButton::HideButton() { buyButtonContanier->SetActive(false); }
void CarVisualItemButton::ButtonCallback_OnBuyButton() { screen->VisualItemCallback_OnBuyItemPressed(*this); }

void CarVisualItemButton::SetPositionOfBuyButton() {
    // Init sets part and screen together, so testing the part covers both.
    if (part) Place(buyButtonContanier, *screen, part->ButtonHandlePosition());
}

// ---- tasks

void TasksButton::Show(CarScene& carScene) {
    const bool canBuy = Wallet().CanBuyItemWithPrice(PriceOfPart);
    // Both are needed: with enough for PriceOfPart but no available part the light stays off.
    ZVUtil::SetActive(animationTransform, canBuy && !carScene.carModel->AvailablePartsAsTasks().empty());
}

void TasksButton::HideAnimation() { ZVUtil::Hide(animationTransform); }

// ---- how they look

namespace {

// The container is what is seen of it.
template <class T>
Ref<T> AddButton(const ui::Builder& build, const char* name, const ui::ButtonSettings& look,
                 void (T::*press)()) {
    const auto place = build.Empty({.name = name});
    auto button = place.template Add<T>();
    const auto container = place.Empty({.name = "container"});
    container.Button(look).OnClick(button, press);
    button->buyButtonContanier = container;
    return button;
}

Ref<CarVariantInteractionButton> HingeRecipe(ui::Builder& build) {
    const ui::ButtonSettings look{.name = "open",
                                  .picture = "ui/button_round",
                                  .size = {92, 92},
                                  .icon = "cars/hinge",
                                  .iconSize = {58, 58}};
    return AddButton(build, "hinge", look, &CarVariantInteractionButton::ButtonCallback_OnClick);
}

Ref<CarVisualItemButton> BuyRecipe(ui::Builder& build) {
    const ui::ButtonSettings look{.name = "buy",
                                  .picture = "ui/button_round",
                                  .size = {110, 110},
                                  .icon = "icons/star",
                                  .iconSize = {74, 74}};
    return AddButton(build, "part", look, &CarVisualItemButton::ButtonCallback_OnBuyButton);
}

} // namespace

const engine::Template<CarVariantInteractionButton> HingeButton{"hinge", HingeRecipe};
const engine::Template<CarVisualItemButton> CarBuyButton{"part", BuyRecipe};

} // namespace ZVMatch3
