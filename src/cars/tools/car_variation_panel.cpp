/*
 * Lets the player pick a look for a group of car parts from a row of coloured buttons. A press
 * changes the group and the car at once, so closing the panel only reports back and undoes
 * nothing. Show fills the row for whoever calls it, while ShowGroup also moves the camera and
 * makes the owned pieces of the group react to each change and to the closing. Taps from the input
 * handler are heard only while the panel is enabled.
 */
#include "cars/tools/car_variation_panel.h"

#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/dialogs/row.h"

namespace ZVMatch3 {

namespace ui = engine::ui;
using engine::Ref;

void CarVariationButton::Init(CarVariationPanel& panel, int index,
                              const CarModelInfo::VariantGroup::Variation& variation) {
    variationPanel = &panel;
    variationIndex = index;
    image->color = variation.uiSpriteColor;
}

void CarVariationButton::OnClick() {
    ZVSoundSystem::Play(SFXType::Flip);
    // Before Init there is no panel to tell, and a press only makes its sound.
    if (variationPanel) variationPanel->ButtonCallback_OnChange(*this);
}

void CarVariationPanel::Show(const InitParams& params) {
    // Switching off first lets Disabled unsubscribe from the old input handler while initParams
    // still holds it. Switching on at the end then runs Enabled with the new one, even if the
    // panel was already open.
    object->SetActive(false);
    initParams = params;
    isVariationChanged = false;
    variationIndexAtStart = selectedVariation = params.variantGroup->SelectedVariationIndex();
    ZVUtil::SetActive(backgroundClickArea, params.showBackground);
    if (params.inputHandler) params.inputHandler->Clear(); // a finger that is down already doesn't close it

    const auto& variations = params.variantGroup->variations;
    // The position in the row is stored as the button's variationIndex, so the row must keep the
    // order of the variations.
    FillRow(buttonPool, int(variations.size()), buttonPadding,
            [&](CarVariationButton& button, int i) { button.Init(*this, i, variations[i]); });
    ShowChosenLook(buttonPool, selectedVariation);
    object->SetActive(true);
}

void CarVariationPanel::ShowGroup(CarWorkshop& screen, CarModelInfo::VariantGroup& group, float stirAtEnd,
                                  std::function<void()> whenClosed) {
    // A car must be loaded, since the scene is used without a test.
    screen.Scene()->camera->AnimateIntoNamed(group.cameraName);
    // The car is held by a copied reference, but the group by address, so the group must outlive
    // the open panel. The pieces are looked up at each call, not once at the start.
    const auto stir = [car = screen.Scene()->carModel, &group](float scale) {
        CarModelSubpart::ShowChange(car->AllOwnedSubpartsInVariantGroup(group), scale);
    };
    Show({.screen = &screen,
          .variantGroup = &group,
          .onClosed =
              [=](auto&) {
                  stir(stirAtEnd);
                  whenClosed();
              },
          .onChange = [=](auto&) { stir(1); },
          .inputHandler = screen.inputHandler});
}

void CarVariationPanel::ButtonCallback_OnChange(CarVariationButton& button) {
    selectedVariation = button.variationIndex;
    ShowChosenLook(buttonPool, selectedVariation);
    // The index is stored before the parts are refreshed, so they show the new choice, and
    // onChange runs after that on the updated car. Pressing the look already chosen goes through
    // the same steps.
    VariantGroup().SetSelectedVariationIndex(selectedVariation);
    if (auto scene = initParams.screen->Scene()) scene->carModel->RefreshVisibilityOnParts();
    engine::Call(initParams.onChange, *this);
    isVariationChanged = true;
}

void CarVariationPanel::OnBackgroundClick() {
    // Hidden before the callback, so onClosed may show the panel again.
    object->SetActive(false);
    engine::Call(initParams.onClosed, *this);
}

// Also when the player comes back to it from the shop.
void CarVariationPanel::Enabled() {
    if (initParams.inputHandler)
        initParams.inputHandler->onClick += {this, &CarVariationPanel::OnInputHandlerClick};
}

void CarVariationPanel::Disabled() {
    // Matches the subscription in Enabled; without it a hidden panel would still react to taps,
    // and reopening would add the handler twice.
    if (initParams.inputHandler)
        initParams.inputHandler->onClick -= {this, &CarVariationPanel::OnInputHandlerClick};
}

// ---- how it looks

namespace {

Ref<CarVariationButton> ButtonRecipe(ui::Builder& build) {
    const auto place = build.Button({.name = "look", .picture = "home/look_tile", .size = {132, 132}});
    auto button = place.Add<CarVariationButton>();
    button->background = place.Object().Get<ui::Image>();
    button->image = place.Image({.name = "colour", .picture = "cars/paint_drop", .size = {86, 86}});
    place.OnClick(button, &CarVariationButton::OnClick);
    return button;
}

} // namespace

Ref<CarVariationPanel> BuildCarVariationPanel(const ui::Builder& build) {
    const auto place = build.Empty({.name = "looks", .anchor = ui::Fill});
    auto panel = place.Add<CarVariationPanel>();
    const auto background = AddTapArea(place, "background");
    background.OnClick(panel, &CarVariationPanel::OnBackgroundClick);
    panel->backgroundClickArea = background;
    panel->buttonPool.parent = place.Empty({.name = "row", .at = {0, 150}, .anchor = ui::Bottom});
    panel->buttonPool.prefab = engine::Template<CarVariationButton>("look", ButtonRecipe);
    // Does the same as a tap on the background, because the choice is already applied. It also
    // gives a way to close when the background is not shown.
    place.Button({.name = "keep", .picture = "home/keep", .at = {400, 150}, .anchor = ui::Bottom})
        .OnClick(panel, &CarVariationPanel::OnBackgroundClick);
    place.Hidden();
    return panel;
}

} // namespace ZVMatch3
