/*
 * Shows one hint out of a fixed set, as a group of pictures and a text that share a number. Recipe
 * builds all groups in advance and hides them; SetData then shows one of them and picks the text
 * key with the same number.
 */
#include "flow/lessons/popup_lite_tutorial.h"

#include "core/popups/chick.h"
#include "core/popups/popup_pieces.h"
#include "engine/log.h"

namespace game {

void PopupLiteTutorial::SetData(int tutorialIndex) {
    const int count = int(ObjTutorailGroups.size());
    // With the eight groups of the recipe, 0 to 7 are valid. Any other number is logged and leaves
    // the card as it was.
    if (tutorialIndex < 0 || tutorialIndex >= count) {
        engine::LogError("There is no hint {}", tutorialIndex);
        return;
    }
    for (int i = 0; i < count; i++) ObjTutorailGroups[i]->SetActive(i == tutorialIndex);
    TextTutorialDesc->SetKey("tutorial_hint_" + std::to_string(tutorialIndex));
}

void PopupLiteTutorial::Close(bool forceDestroying) {
    acceptEvent({});
    TerminateInternal(forceDestroying);
}

namespace {

// The chick says it, beside what it speaks of.
engine::Ref<PopupLiteTutorial> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "hint", .size = {1280, 380}});
    auto popup = place.Add<PopupLiteTutorial>();
    const auto card = place.Panel({.picture = "ui/card", .at = {110, 0}, .size = {1060, 320}});
    Popup::AddChick(place, {.at = {-520, -30}, .size = 210});

    // The place in this list is the hint's number, so the order has to match the texts: the box,
    // third here, goes with tutorial_hint_2. A ninth group would need a tutorial_hint_8.
    const std::vector<const char*> pictures[] = {{"pieces/red", "pieces/red", "pieces/red"},
                                                 {"pieces/blue", "obstacles/chain_0"},
                                                 {"obstacles/box_1"},
                                                 {"obstacles/slot_color_slate_1"},
                                                 {"obstacles/carpet"},
                                                 {"pieces/falling_gingerbread_man"},
                                                 {"obstacles/burried_element_1x1"},
                                                 {"obstacles/burried_element_1x2"}};
    for (const auto& group : pictures) {
        const auto things = card.Empty({.name = "picture", .at = {-370, 0}});
        // Centres the row for steps of 68: three pictures start at -68 and stand at -68, 0 and 68,
        // two at -34 and 34, one at 0. At a width of 150 they overlap.
        float x = -34 * float(group.size() - 1);
        for (const char* picture : group) {
            things.Image({.picture = picture, .at = {x, 0}, .size = {150, 150}, .keepsAspect = true});
            x += 68;
        }
        things.Hidden();
        popup->ObjTutorailGroups.push_back(things);
    }
    popup->TextTutorialDesc = card.Text(
        {.name = "says", .at = {130, 0}, .size = {680, 240}, .fontSize = 56, .color = Popup::TextColor});
    return popup;
}

} // namespace

const engine::Template<PopupLiteTutorial> PopupLiteTutorialTemplate{"PopupLiteTutorial", Recipe};

} // namespace game
