/*
 * Builds the pieces that dialogs are put together from: shade, garden, tap area, signpost,
 * progress bar and counter. Each builder function adds its objects under the place it is given and
 * leaves texts and click handlers to the caller. Two helpers work on dialogs that are already
 * there: one ties the back key to a button, the other swaps gem pictures for coins.
 */
#include "screens/dialogs/dialog_looks.h"

#include "core/scenes/screen_fitting.h"
#include "core/scenes/ui_layer.h"
#include "flow/looks/question_look.h"

namespace ZVMatch3 {

namespace ui = engine::ui;
using engine::Ref;
using Popup::Hue;

ui::Made<ui::Image> AddShade(const ui::Builder& build, const std::string& name) {
    return build.Panel({.name = name, .anchor = ui::Fill, .color = {0.07f, 0.05f, 0.16f, 0.65f}});
}

void AddGarden(const ui::Builder& place, DayTime time) {
    place.Image({.name = "garden", .picture = "backgrounds/level_garden"}).Add<game::BackgroundFitCamera>();
    // Noon keeps the bare picture. Evening lays a violet veil of 0.55 opacity over it, so a little
    // under half of the garden's own colour comes through.
    if (time == DayTime::Noon) return;
    place.Image({.name = "evening", .anchor = ui::Fill, .color = {0.13f, 0.06f, 0.4f, 0.55f}});
    Popup::AddLight(place, {.mood = Popup::Mood::Sea, .hasRays = false});
}

ui::Made<ui::Button> AddTapArea(const ui::Builder& build, const std::string& name) {
    auto area = build.Button({.name = name, .anchor = ui::Fill});
    // The area fills the screen and may carry other things, such as the tap hint. At scale 1 a
    // press does not shrink them all.
    area->look.pressedScale = 1;
    return area;
}

ui::Made<ui::Text> AddTapHint(const ui::Builder& place, float y) {
    return place.Text({.key = "tap_to_continue",
                       .at = {0, y},
                       .size = {800, 70},
                       .fontSize = 52,
                       .style = Popup::Letters(Hue::Ink)});
}

std::vector<Ref<engine::SceneObject>> Signpost::AllArms() const {
    std::vector<Ref<engine::SceneObject>> all = yesNoArms;
    all.insert(all.end(), okArms.begin(), okArms.end());
    return all;
}

// Returns with all three arms in place; the dialog has to hide them through AllArms and show one
// set. The sets can't be seen together: arms are 414 wide, so OK around x 0 would reach over the
// inner ends of no at -252 and yes at 252.
Signpost AddSignpost(const ui::Builder& place) {
    Signpost look;
    Popup::AddPost(place, {0, -330}, {76, 1440}); // to the foot of any screen
    place.Image({.picture = "ui/things/grass", .at = {0, 70}, .size = {442, 200}, .anchor = ui::Bottom});
    const auto [board, text] = game::AddSignBoard(
        place, {0, 130}, {1040, 360}, {.name = "text", .text = "...", .at = {0, -6}, .fontSize = 62});
    look.text = text;
    const auto ribbon = board.Empty({.name = "header", .at = {0, 186}});
    look.ribbon = ribbon;
    look.header =
        Popup::AddRibbon(ribbon, {.text = "!", .at = {0, 0}, .hue = Hue::Blue, .anchor = ui::Center});
    Popup::AddChick(board, {.at = {-450, 258},
                            .size = 150,
                            .face = Popup::Chick::Face::Open,
                            .leftWing = -50,
                            .rightWing = -50});
    // The name doubles as the arm's text until the dialog puts its own words on the label.
    const auto addArm = [&](const char* name, float x, float askew, const char* picture, Hue hue) {
        return game::AddSignArm(place, {x, -198}, 212, askew,
                                {.name = name, .picture = picture, .text = name, .size = {414, 140}}, hue);
    };
    look.no = addArm("no", -252, -1.5f, "ui/button_red", Hue::Red);
    look.yes = addArm("yes", 252, 1.5f, "ui/button_main", Hue::Green);
    look.ok = addArm("ok", 0, 0, "ui/button_main", Hue::Green);
    // The lists hold the parents of the buttons, so that hiding an arm takes away everything that
    // hangs on it and not the button alone.
    look.yesNoArms = {look.no->object->Parent(), look.yes->object->Parent()};
    look.okArms = {look.ok->object->Parent()};
    return look;
}

void CloseOnBack(const ui::Builder& dialog, Ref<ui::Button> close) {
    // Pressing the button runs whatever is attached to its click, sound and all, so the dialog
    // wires its closing in one place only.
    struct Layer : game::UILayer {
        Ref<ui::Button> close;
        void OnGoBack(game::NavigationManager&) override { close->Press(); }
    };
    dialog.Add<Layer>()->close = close;
}

// Handles the object itself, then goes down through its children. Only images whose sprite is
// exactly the gem icon change; objects without an image are just passed through. A second run
// finds no gems left and changes nothing.
void ShowCoinsForGems(engine::SceneObject& place) {
    if (auto image = place.Get<ui::Image>(); image && image->sprite == engine::GetSprite("icons/gem"))
        image->sprite = engine::GetSprite("icons/coin");
    for (engine::SceneObject* child : place.Children()) ShowCoinsForGems(*child);
}

ui::Made<ui::Slider> AddProgressBar(const ui::Builder& place, engine::Vec2 at, float width) {
    auto bar = place.Slider({.name = "progress",
                             .picture = "ui/progress_bar",
                             .at = at,
                             .size = {width, 64},
                             .fillPicture = "ui/progress_fill",
                             .fillMargin = {9, 9, 9, 9}});
    // The slider only displays a value here; the player must not be able to drag it.
    bar->interactable = false;
    return bar;
}

Ref<ui::Text> AddCounter(const ui::Builder& place, engine::Vec2 at, const std::string& picture) {
    const auto pill = place.Image(
        {.name = "counter", .picture = "ui/counter_pill", .at = at, .size = {270, 72}, .anchor = ui::Top});
    // The picture is added before the text and so is the pill's first child. The free coins popup
    // relies on that order to find the symbol its coins fly to.
    pill.Image({.picture = picture, .at = {8, 0}, .size = {94, 94}, .anchor = ui::Left, .keepsAspect = true});
    return pill.Text({.text = "0", .at = {24, 0}, .size = {180, 62}, .fontSize = 46});
}

} // namespace ZVMatch3
