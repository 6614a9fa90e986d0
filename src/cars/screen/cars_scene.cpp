/*
 * Builds the scene of the car screen. CarsRecipe hands BuildCarScreen to the screen stack, which
 * calls it with a place to build in and the shared camera and navigation. The screen component is
 * added first, because the controls and tools built after it are stored in its fields or call its
 * methods. The carousel of cars is made as a sibling and the cameras are set up last, so that the
 * car is drawn between a black backdrop and the user interface.
 */
#include "cars/model/car_scene_data.h"
#include "cars/screen/assemble_car_screen.h"
#include "cars/screen/select_car_screen.h"
#include "core/popups/popup_system.h"
#include "core/scenes/zv_util.h"
#include "engine/draw/screen.h"
#include "engine/motion/animator.h"
#include "screens/stack/screen_stack.h"

namespace ZVMatch3 {

namespace ui = engine::ui;
using engine::Ref;

namespace {

// With a light that pulses behind it.
Ref<TasksButton> AddTasksButton(const ui::Builder& controls, Ref<AssembleCarScreen> screen) {
    const auto shine = controls.Empty({.name = "shine", .at = {110, 92}, .anchor = ui::BottomLeft});
    shine.Image({.picture = "effects/soft_dot", .size = {270, 270}, .color = {1, 0.9f, 0.35f, 1}});
    // The scale ends at 0.85, where it began, so the loop runs on without a jump.
    shine.Add<engine::Animator>()->clips = {
        {.name = "Pulse",
         .length = 1.2f,
         .loops = true,
         .tracks = {{"", engine::Animated::Scale, {{{0, 0.85f}, {0.6f, 1.1f}, {1.2f, 0.85f}}}}}}};
    const auto tasks = AddRoundButton(controls, "tasks", "cars/tasks", 110);
    tasks.OnClick(screen, &AssembleCarScreen::ButtonCallback_Tasks);
    auto button = tasks.Add<TasksButton>();
    button->animationTransform = shine;
    return button;
}

void BuildControls(const ui::Builder& place, AssembleCarScreen& screen, const ScreenStack& stack) {
    const Ref<AssembleCarScreen> me(&screen);
    const StageControls made = BuildStageControls(place, screen);
    screen.loadingSceneStyle = made.loading;
    // The first object this style shows becomes the parent of a second cars button below, so its
    // list must not be empty.
    screen.retryLoadingStyle = made.retry;
    screen.progressBarSprite = made.progressBar;
    made.retryButton->onClick += {me, &AssembleCarScreen::ButtonCallback_OnRetry};
    // A car that can't be loaded doesn't keep the others away.
    AddRoundButton(ui::Builder(*made.retry.shown.front()), "cars", "cars/car", 100)
        .OnClick(me, &AssembleCarScreen::ButtonCallback_OnCars);

    const ui::Builder controls(*made.controls->object);
    screen.tasksButton = AddTasksButton(controls, me);
    AddRoundButton(controls, "cars", "cars/car", 250).OnClick(me, &AssembleCarScreen::ButtonCallback_OnCars);
    AddRoundButton(controls, "starter pack", "icons/picnic_basket", 390)
        .OnClick(stack.buttons, &StackButtons::OpenPopupStarterPack);

    // A reference, so the additions reach the screen's own list. Whatever is in that list is
    // hidden at the end, and the currency panel comes back with roomLoadedStyle.
    auto& states = screen.widgetsToHide;
    states.push_back(made.controls->object);
    states.push_back(screen.currencyPanel->object);
    screen.roomLoadedStyle.shown = {screen.currencyPanel->object};
    ZVUtil::Hide(states);
}

// The car's camera draws first. Where there is none, the backdrop still clears the screen.
void SetUpCameras(engine::Camera& screens) {
    // Takes away just the car's layers and keeps the rest; otherwise this camera would draw the
    // car a second time.
    screens.layers &= ~CarLayers;
    // The pop-ups' own one sees none either, but would have all its triangles sent.
    if (auto popups = Popup::PopupSystem::Instance()) popups->popupCamera->layers &= ~CarLayers;
    // Clearing the colour too would wipe out the car that was drawn before the screens.
    screens.clearing = engine::Clearing::Depth;
    const auto backdrop = engine::Builder(*screens.object->Parent()).Child("backdrop").Add<engine::Camera>();
    // One below the car's camera, so it clears first. With no layers it draws no objects, only its
    // background.
    backdrop->order = CarCameraOrder - 1;
    backdrop->layers = 0;
    backdrop->background = engine::Black; // around a gift
}

void BuildCarScreen(const ui::Builder& place, const ScreenStack& stack) {
    const auto screen = place.Add<AssembleCarScreen>();
    screen->disableBackground = true;

    // Invisible, but there to receive touches on the car. It is made before the buttons on the
    // car, which therefore lie over it.
    const auto touches = place.Panel({.name = "touches", .anchor = ui::Fill, .color = engine::Clear});
    screen->inputHandler = touches.Add<InputHandler>();
    // The distance is 0.04 inch in whole dots: at 160 dots per inch, 6.4 is cut to 6.
    screen->inputHandler->minDistance = int(0.04f * engine::Screen::Get().dotsPerInch); // a finger trembles
    screen->inputHandler->minTime = 0.5f;                                               // or is slow
    const auto buttons = place.Empty({.name = "buttons on the car", .anchor = ui::Fill});
    screen->visualItemsPool.parent = screen->variationInteractionItemsPool.parent = &buttons.Object();
    screen->visualItemsPool.prefab = CarBuyButton;
    screen->variationInteractionItemsPool.prefab = HingeButton;

    BuildControls(place, *screen, stack);
    screen->slider = BuildExplodeSlider(place);
    screen->variationPanel = BuildCarVariationPanel(place);
    screen->screwdriverTool = place.Empty({.name = "screwdriver"}).Hidden().Add<ScrewdriverTool>();
    screen->sprayTool = BuildCarSprayTool(place);
    // Entered as something other than a screen, unlike the page of cars below, which keeps the
    // default.
    stack.nav->objectsList.push_back({.object = BuildTalkingDialog(place)->object, .isScreen = false});
    screen->confirmPurchase = BuildCarConfirmPurchase(place);
    screen->tutorialHand = place.Make(TutorialHand).Hidden();

    // The cars to choose from lie beside this screen, on the same canvas.
    const ui::Builder screens(*place.Object().Parent());
    const auto cars = screens.Empty({.name = "cars", .anchor = ui::Fill}).Hidden();
    BuildCarousel(cars, *cars.Add<ScrollableSelectCarScreen>(), "cars");
    stack.nav->objectsList.push_back({&cars.Object()});

    SetUpCameras(*stack.camera);
    engine::Screen::Get().samples = 4; // bodies have smooth edges
}

} // namespace

void CarsRecipe(engine::Builder& build) { BuildScreenStack(build, BuildCarScreen); }

} // namespace ZVMatch3
