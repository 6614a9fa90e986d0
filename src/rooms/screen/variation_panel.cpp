/*
 * Lets the player choose how a thing in the room looks. VariationPanel::Show takes the thing's
 * item, fills a row with a button for each variation and puts the board where it leaves the thing
 * in view. A tap on a button stores the look as the owned one, shows it in the room at once and
 * has the panel mark it. Closing hides the panel and reports to the DecorateRoomScreen. Show has
 * to come first, since marking and closing use the screen and item it stores.
 */
#include "rooms/screen/variation_panel.h"

#include <algorithm>

#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "rooms/screen/decorate_room_screen.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/dialogs/row.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::Vec2;

// ---- a look

void VariationButton::Init(Ref<VariationPanel> panel, VisualObjectBehaviour& thing, int index) {
    // The index must be a valid one in thing.variations. These fields are set before the thumbnail
    // is looked at, so a button without a picture can still be tapped.
    visualObjectBehaviour = &thing;
    variationIndex = index;
    variationPanel = std::move(panel);
    const engine::Sprite* thumbnail = thing.variations[index]->ThumbnailSprite();
    ZVUtil::SetActive(image, thumbnail != nullptr);
    if (!thumbnail) return;
    ZVUtil::SetSprite(image, thumbnail);
    // Width through height, so 300 by 200 gives 1.5. Fit divides by it and therefore comes after.
    ratio = thumbnail->size.x / thumbnail->size.y;
    Fit();
}

// The owned index is stored first, because ShowChosen reads it back from the visual object to find
// the button to mark. A button without a panel does all but the last two steps.
void VariationButton::OnClick() {
    visualObjectBehaviour->visualObject->SetOwnedVariationIndex(variationIndex);
    visualObjectBehaviour->ShowVariationBehaviour(variationIndex);
    visualObjectBehaviour->variations[variationIndex]->ScaleAnimation();
    ZVSoundSystem::Play(SFXType::Flip);
    if (!variationPanel) return;
    variationPanel->isVariationChanged = true;
    variationPanel->ShowChosen();
}

// As large as the frame lets it be, in the middle of what its margins leave.
void VariationButton::Fit() {
    const engine::Rect frame = engine::ui::RectTransform::On(*background->object).Box();
    const float width = frame.width - float(leftMargin + rightMargin);
    const float height = frame.height - float(topMargin + bottomMargin);
    // Takes the smaller of the height that is free and the height at which the free width is
    // filled. In a frame of 200 by 200 with the margins from ButtonRecipe, 152 by 146 are free: a
    // ratio of 1.5 gives a height of about 101 and the full width of 152, a ratio of 0.5 gives 146
    // and a width of 73.
    imageHeight = std::min(height, std::min(width, frame.height * ratio) / ratio);
    Resize();
    const engine::Vec3 place = image->object->LocalPosition();
    // Unequal margins move the middle: with 24 above and 30 below, the picture sits 3 higher than
    // the middle of the frame. Depth is kept.
    image->object->SetLocalPosition(
        {frame.x + float(leftMargin) + width / 2, frame.y + float(bottomMargin) + height / 2, place.z});
}

// Derives the width from imageHeight, so the thumbnail is not distorted. Both imageHeight and
// ratio must be set before.
void VariationButton::Resize() {
    engine::ui::RectTransform::On(*image->object).SetSize({imageHeight * ratio, imageHeight});
}

// ---- all of them

void VariationPanel::Show(DecorateRoomScreen& newScreen, DecorateRoomSceneVisualItem& item,
                          bool isPurchased) {
    // Cleared at each opening, so that the screen learns at closing whether a look was tapped this
    // time.
    isVariationChanged = false;
    screen = &newScreen;
    uiItem = &item;
    initParams = {isPurchased};
    item.object->SetActive(true);
    item.HideButton();
    item.ShowMarkers();

    VisualObjectBehaviour& thing = *item.visualObjectBehaviour;
    FillRow(buttonPool, int(thing.variations.size()), buttonPadding,
            [&](VariationButton& button, int i) { button.Init(this, thing, i); });
    ShowChosen();
    // A thing below -0.3 gets the board at the upper edge, where it does not cover it; at exactly
    // -0.3 the board stays at the bottom. The offset changes its sign with the edge, as it leads
    // into the screen from there.
    const bool isLow = screen->TransformPSDToWorldPoint(Vec2(thing.IconHandlePosition())).y < -0.3f;
    board->SetAnchor(isLow ? engine::ui::Top : engine::ui::Bottom);
    board->SetAnchoredPosition({0, isLow ? -240 : 160});
    object->SetActive(true);
    if (auto look = thing.ActiveVariation()) look->ScaleAnimation();
}

// Asks the visual object each time and keeps no copy, so the mark follows what is really owned, at
// the opening as after a tap.
void VariationPanel::ShowChosen() {
    ShowChosenLook(buttonPool, uiItem->visualObjectBehaviour->visualObject->OwnedVariationIndex());
}

// The callback gets the panel itself, so isVariationChanged and initParams can still be read after
// it is hidden.
void VariationPanel::OnBackgroundClick() {
    object->SetActive(false);
    screen->VariationPanelCallback_OnClosed(*this);
}

// ---- the room

void ItemSelectionButton::Pressed(const engine::Pointer& pointer) {
    if (roomScreen) roomScreen->ButtonCallback_OnSceneClick(pointer.position);
}

// ---- how it looks

namespace {

namespace ui = engine::ui;

Ref<VariationButton> ButtonRecipe(ui::Builder& build) {
    const auto place = build.Button({.name = "look", .picture = "home/look_tile", .size = {200, 200}});
    auto button = place.Add<VariationButton>();
    place.OnClick(button, &VariationButton::OnClick);
    // The button's own picture is the frame that Fit measures.
    button->background = place.Object().Get<ui::Image>();
    button->image = place.Image({.name = "thumbnail"});
    button->topMargin = button->leftMargin = button->rightMargin = 24;
    button->bottomMargin = 30;
    return button;
}

} // namespace

Ref<VariationPanel> BuildVariationPanel(const ui::Builder& build) {
    const auto place = build.Empty({.name = "looks", .anchor = ui::Fill});
    auto panel = place.Add<VariationPanel>();
    AddTapArea(place, "beside the looks").OnClick(panel, &VariationPanel::OnBackgroundClick);
    const auto board = place.Panel(
        {.name = "board", .picture = "ui/panel", .at = {0, 160}, .size = {800, 270}, .anchor = ui::Bottom});
    panel->board = board;
    const auto done =
        board.Button({.name = "keep", .picture = "home/keep", .at = {0, -6}, .anchor = ui::Right});
    // Closes just as a tap beside the looks does: the look was already stored when it was tapped,
    // so there is nothing left to confirm.
    done.OnClick(panel, &VariationPanel::OnBackgroundClick);
    const auto row = board.Empty({.name = "row", .at = {-20, 4}});
    panel->buttonPool.parent = row;
    panel->buttonPool.prefab = engine::Template<VariationButton>("look", ButtonRecipe);
    // Stays hidden until Show activates the object.
    place.Hidden();
    return panel;
}

} // namespace ZVMatch3
