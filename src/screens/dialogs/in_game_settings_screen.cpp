/*
 * Handles the touches in the settings dialog and builds its two forms. Both recipes go through
 * AddSettings, which adds the component, hangs the furniture on a chest and wires the buttons to
 * the component's handlers. They differ in what surrounds the chest and in the exit handler passed
 * in: the screen pops itself from the dialog stack, while the pop-up switches its own object off.
 * Whether the player is a tester is kept in the player's settings, and Init only copies that flag
 * to the crown.
 */
#include "screens/dialogs/in_game_settings_screen.h"

#include "core/inventory/config_base.h"
#include "core/inventory/zv_player_settings.h"
#include "core/scenes/navigation_manager.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "engine/system/device.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/platform/support_menu.h"
#include "screens/stack/screen_stack.h"
#include "screens/widgets/toggle_sounds_button.h"
#include "services/basics/outside_pages.h"

namespace ZVMatch3 {

using engine::Ref;

namespace {

auto& Player() { return game::ZVPlayerSettings::Instance(); }

} // namespace

void InGameSettingsScreen::Enabled() {
    ZVSoundSystem::Play(SFXType::PopupOpen);
    Init();
}

// The crown is made transparent instead of being switched off. Besides Enabled, the tester's touch
// handler calls this too, so that the crown follows the flag at once.
void InGameSettingsScreen::Init() { ZVUtil::SetAlpha(testerImage, Player().model.isTestUser ? 1 : 0); }

void InGameSettingsScreen::ButtonCallback_OnExit() {
    PopDialog();
    ZVSoundSystem::Play(SFXType::Popupclose);
}

void InGameSettingsScreen::_ButtonCallback_OnExit() {
    object->SetActive(false);
    ZVSoundSystem::Play(SFXType::Popupclose);
    // Closing the pop-up brings up the navigation manager's popUpFreesCoins, and this step is left
    // out while there is no manager.
    if (auto nav = NavigationManager::Instance()) ZVUtil::Show(nav->popUpFreesCoins);
}

void InGameSettingsScreen::ButtonCallback_OnRate() {
    game::OutsidePages::OpenStorePage();
    ZVSupportMenu::Instance().showRateApp(game::ConfigBase::Instance().rateProvider);
    ZVSoundSystem::Play(SFXType::ButtonPress);
}

void InGameSettingsScreen::ButtonCallback_OnTerms() {
    engine::Device::Get().OpenWeb(game::OutsidePages::TermsOfUse);
    ZVSoundSystem::Play(SFXType::ButtonPress);
}

void InGameSettingsScreen::ButtonCallback_OnTesterClick() {
    const double now = engine::App::Get().clock.unscaledTime;
    // The pause is measured from the previous touch, not from the first of the series. With
    // waitSeconds at 1, a touch 1.2 seconds after the last one starts again at 1, while one after
    // 0.3 seconds adds to the count. The clock is unscaled, so slowed or stopped game time doesn't
    // stretch the pause.
    clicks = now - lastClickTime > waitSeconds ? 1 : clicks + 1;
    lastClickTime = now;
    // With tries at 10, touches 1 to 10 return here and the eleventh goes on.
    if (clicks <= tries) return;
    // Without this the twelfth quick touch would switch the flag straight back. Now another eleven
    // are needed.
    clicks = 0;
    Player().model.isTestUser = !Player().model.isTestUser;
    Player().Save();
    Init();
}

// ---- how it looks

namespace {

namespace ui = engine::ui;
using engine::Vec2;
using Popup::Hue;

// Something that stands on the chest; a picture on its face tells whether it is heard.
void AddSwitch(const ui::Builder& chest, ToggleSoundsButton::SoundType type, const char* thing,
               const char* on, const char* off, Vec2 at, Vec2 face) {
    chest.Image({.picture = "ui/ground_shadow", .at = at - Vec2(0, 104), .size = {280, 30}});
    auto button = chest.Button({.name = on, .picture = thing, .at = at});
    const auto toggle = button.Add<ToggleSoundsButton>();
    toggle->soundType = type;
    // Both faces lie at the same place on the button, so only one of them may be seen at a time.
    // The toggle gets them through its two styles.
    const auto addFace = [&](const char* icon) {
        return Ref<engine::SceneObject>(button.Image({.picture = icon, .at = face, .size = {84, 84}}));
    };
    toggle->onStyle.shown = {addFace(on)};
    toggle->offStyle.shown = {addFace(off)};
    // Reads the faces back from the styles, so both styles must be filled before this line;
    // shown[0] of an empty list would be out of range.
    toggle->widgetsToHide = {toggle->onStyle.shown[0], toggle->offStyle.shown[0]};
    button.OnClick(toggle, &ToggleSoundsButton::ButtonCallback_OnClick);
}

// The crown that testers see, and the place to touch for it.
void AddTester(const ui::Builder& chest, Ref<InGameSettingsScreen> screen) {
    const auto tester =
        chest.Image({.name = "tester", .picture = "ui/things/crown", .at = {0, 410}, .size = {110, 84}});
    screen->testerImage = tester;
    // The touch place is a button of its own, without a picture, so it doesn't depend on whether
    // the crown can be seen. It reaches from 235 to 425 in height and so covers only the lower
    // part of the crown, which spans 368 to 452.
    const auto touch = chest.Button({.name = "tester's place", .at = {0, 330}, .size = {180, 190}});
    touch.OnClick(screen, &InGameSettingsScreen::ButtonCallback_OnTesterClick);
}

void AddDrawers(const ui::Builder& chest, Ref<InGameSettingsScreen> screen) {
    // The key serves both as the object's name and as the key of its text. The handler is a
    // parameter of deduced type, so a pointer to a member function can be passed straight on to
    // OnClick.
    const auto addDrawer = [&](const char* key, const char* icon, Vec2 at, Vec2 size, auto press) {
        chest
            .Button({.name = key,
                     .picture = "ui/things/drawer",
                     .key = key,
                     .at = at,
                     .size = size,
                     .icon = icon,
                     .iconSize = {80, 80},
                     .fontSize = 46,
                     .color = Popup::TextColor,
                     .textMargin = {28, 26, 28, 14},
                     .style = {}})
            .OnClick(screen, press);
    };
    addDrawer("rate", "ui/things/star_on", {0, 56}, {980, 146}, &InGameSettingsScreen::ButtonCallback_OnRate);
    // Two drawers of 484 at 248 to either side span -490 to 490, just as wide as the single one of
    // 980 above, with a gap of 12 between them. The first pair names its type because the second,
    // a bare list in braces, takes its type from it.
    for (const auto& [key, x] : {std::pair{"terms_of_use", -248.0f}, {"privacy_policy", 248.0f}})
        addDrawer(key, "icons/info", {x, -102}, {484, 146}, &InGameSettingsScreen::ButtonCallback_OnTerms);
}

// A chest of drawers, as in the live game's settings.
Ref<InGameSettingsScreen> AddSettings(const ui::Builder& place, void (InGameSettingsScreen::*exit)()) {
    // The component comes first because the helpers below need a reference to it for their
    // handlers.
    auto screen = place.Add<InGameSettingsScreen>();
    Popup::AddLight(place, {.mood = Popup::Mood::Win, .at = {0, 40}, .hasRays = false});
    auto chest =
        place.Panel({.name = "chest", .picture = "ui/things/chest", .at = {0, -150}, .size = {1080, 480}});
    using enum ToggleSoundsButton::SoundType;
    AddSwitch(chest, Music, "ui/things/radio", "icons/music_on", "icons/music_off", {-320, 340}, {-46, -24});
    AddSwitch(chest, SoundFx, "ui/things/alarm_clock", "icons/sound_on", "icons/sound_off", {320, 344},
              {0, -13});

    Popup::AddChick(chest, {.at = {0, 324}, .size = 150, .leftWing = -50, .rightWing = -50});
    AddTester(chest, screen);
    AddDrawers(chest, screen);
    Popup::AddRibbon(chest, {.key = "settings", .at = {0, 290}, .width = 560, .hue = Hue::Blue});
    const auto close = Popup::AddCloseButton(chest, {20, 214});
    close.OnClick(screen, exit);
    CloseOnBack(place, close);
    return screen;
}

Ref<InGameSettingsScreen> ScreenRecipe(ui::Builder& build) {
    const auto place =
        build.Panel({.name = "InGameSettingsScreen", .anchor = ui::Fill}); // opened by this name
    // The full-size panel is only a holder and must not tint or cover anything, hence the clear
    // colour.
    place->color = engine::Clear;
    AddGarden(place, DayTime::Evening);
    return AddSettings(place, &InGameSettingsScreen::ButtonCallback_OnExit);
}

Ref<InGameSettingsScreen> PopupRecipe(ui::Builder& build) {
    return AddSettings(AddShade(build, "settings pop-up"), &InGameSettingsScreen::_ButtonCallback_OnExit);
}

} // namespace

const engine::Template<InGameSettingsScreen> InGameSettingsTemplate{"InGameSettingsScreen", ScreenRecipe};
const engine::Template<InGameSettingsScreen> InGameSettingsPopup{"InGameSettingsPopup", PopupRecipe};

} // namespace ZVMatch3
