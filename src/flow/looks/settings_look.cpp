/*
 * Builds the settings as a chest: two switches and the chick stand on top, and the drawers in
 * front are buttons. The drawers come from a table that names the key, the icon and the member of
 * the look to fill, so one loop makes them. Two wide buttons share the space left in the grid's
 * last row. Only references are returned; what a touch does is not decided here.
 */
#include "flow/looks/settings_look.h"

namespace game {

namespace ui = engine::ui;
using engine::Ref;
using engine::Vec2;
using Popup::Hue;

namespace {

// Something that stands on the chest and is switched by a touch.
Ref<ui::Button> AddSwitch(const ui::Builder& chest, const char* name, const char* thing, const char* icon,
                          Vec2 at, Vec2 face) {
    // Placed 104 below the button and added before it, so the thing stands on its shadow.
    chest.Image({.picture = "ui/ground_shadow",
                 .at = at - Vec2(0, 104),
                 .size = {280, 30},
                 .color = {1, 1, 1, 0.6f}});
    const auto button =
        chest.Button({.name = name, .picture = thing, .at = at, .icon = icon, .iconSize = {84, 84}});
    // Moves the icon from its default place onto the face of the thing, which differs from picture
    // to picture.
    button->icon->Rect().SetAnchoredPosition(face);
    return button;
}

// One row of the table; `button` is a member pointer, which says where in the look the finished
// button goes.
struct Drawer {
    const char* key;
    const char* icon;
    Ref<ui::Button> SettingsLook::* button;
};
// The order is that of the places in the grid. Each row needs a member of its own, or a later
// button would overwrite the reference to an earlier one.
constexpr Drawer Drawers[] = {{"language", "icons/globe", &SettingsLook::languageButton},
                              {"piece_look", "pieces/red", &SettingsLook::jewelButton},
                              {"support", "icons/mail", &SettingsLook::supportButton},
                              {"like_page", "icons/thumb", &SettingsLook::likeButton},
                              {"video_channel", "icons/television", &SettingsLook::channelButton},
                              {"save_progress", "icons/cloud", &SettingsLook::saveButton},
                              {"privacy_policy", "icons/info", &SettingsLook::termsButton}};
// Seven drawers fill two rows of three and the first place of the third. An eighth would lie under
// the wide button.
static_assert(std::size(Drawers) <= 7,
              "The chest has nine places, and the last two are taken by a wide button");

} // namespace

SettingsLook AddSettingsLook(const ui::Builder& place) {
    SettingsLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Win, .at = {0, 40}, .hasRays = false});
    const auto chest =
        place.Panel({.name = "chest", .picture = "ui/things/chest", .at = {0, -140}, .size = {1180, 640}});
    look.musicButton =
        AddSwitch(chest, "music", "ui/things/radio", "icons/music_on", {-330, 420}, {-46, -24});
    look.sfxButton =
        AddSwitch(chest, "sound", "ui/things/alarm_clock", "icons/sound_on", {330, 424}, {0, -13});
    Popup::AddChick(chest, {.at = {0, 404}, .size = 150, .leftWing = -50, .rightWing = -50});

    const auto grid = chest.Grid({.at = {0, -20}, .cell = {352, 138}, .columns = 3, .spacing = {12, 10}});
    for (const Drawer& each : Drawers)
        look.*each.button = grid.Button({.name = each.key,
                                         .picture = "ui/things/drawer",
                                         .key = each.key,
                                         .icon = each.icon,
                                         .iconSize = {64, 64},
                                         .fontSize = 38,
                                         .color = Popup::TextColor,
                                         .textMargin = {26, 26, 26, 14},
                                         .style = {}});
    // Covers the last two places of the third row. Columns are 352 + 12 = 364 apart, so the middle
    // between x = 0 and 364 is 182. Rows are 148 apart, which puts the third near -20 - 148 =
    // -168. Two cells and their gap are 716 wide, so 708 fits.
    const ui::ButtonSettings wide{
        .at = {182, -169}, .size = {708, 128}, .iconSize = {84, 84}, .fontSize = 60};
    const auto addWide = [&](const char* key, const char* icon, Popup::ButtonKind kind) {
        // A copy, so that the key and icon of one button do not end up in the next.
        ui::ButtonSettings s = wide;
        s.key = key;
        s.icon = icon;
        return Popup::AddButton(chest, kind, s);
    };
    look.quitButton = addWide("quit", "icons/cross", Popup::ButtonKind::Leave);
    // Lies exactly over the quit button and is therefore hidden at first; show one of the two, not
    // both.
    look.replayButton = addWide("replay", "icons/replay", Popup::ButtonKind::Plain).Hidden();
    look.close = Popup::AddCloseButton(chest, {20, 250});
    Popup::AddRibbon(chest, {.key = "settings", .at = {0, 270}, .width = 560, .hue = Hue::Blue});
    return look;
}

} // namespace game
