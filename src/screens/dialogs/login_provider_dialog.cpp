/*
 * Asks for a sign-in provider and reports the choice through one callback. Show stores the
 * callback and puts the dialog on the stack; after that a provider button ends in Complete and the
 * cancel button in its own handler, and both send a LoginResponse. The recipe at the end builds
 * the door and wires its three buttons.
 */
#include "screens/dialogs/login_provider_dialog.h"

#include "core/sound/zv_sound_system.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/stack/screen_stack.h"

namespace ZVMatch3 {

void LoginProviderDialog::Show(OnComplete callback) {
    // Stored before the push, so that a button can't reach the callback of an earlier Show.
    onComplete = std::move(callback);
    PushDialog(*this);
    ZVSoundSystem::Play(SFXType::FlyIn);
}

void LoginProviderDialog::Complete(LoginProvider provider) {
    ZVSoundSystem::Play(SFXType::ButtonPress);
    // The dialog neither closes itself nor forgets the callback here, so a further press reports
    // again for as long as the opener leaves it open.
    engine::Call(onComplete, {.loginProvider = provider});
}

void LoginProviderDialog::ButtonCallback_OnCancel() {
    ZVSoundSystem::Play(SFXType::CancelPress);
    // loginProvider keeps its default, FacebookLogin, in this answer, so a callback must look at
    // isCancelled first.
    engine::Call(onComplete, {.isCancelled = true});
}

namespace {

namespace ui = engine::ui;
using Popup::Hue;

engine::Ref<LoginProviderDialog> Recipe(ui::Builder& build) {
    const auto place = AddShade(build, "sign in");
    auto dialog = place.Add<LoginProviderDialog>();
    Popup::AddLight(place, {.mood = Popup::Mood::Sea, .hasRays = false});
    const auto door =
        place.Panel({.name = "panel", .picture = "ui/panel", .at = {0, 10}, .size = {860, 560}});
    Popup::AddRibbon(door, {.key = "sign_in_with", .width = 630, .hue = Hue::Blue});
    Popup::AddChick(door, {.at = {-410, 270}, .size = 160, .face = Popup::Chick::Face::Happy});
    // The provider is bound to the click as an extra argument, which lets both sign-in buttons
    // share Complete.
    Popup::AddButton(door, Popup::ButtonKind::Plain,
                     {.name = "social network",
                      .key = "social_network",
                      .at = {0, 92},
                      .size = {640, 136},
                      .icon = "icons/thumb",
                      .iconSize = {86, 86},
                      .fontSize = 54})
        .OnClick(dialog, &LoginProviderDialog::Complete, LoginProvider::FacebookLogin);
    Popup::AddButton(door, Popup::ButtonKind::Plain,
                     {.name = "apple", .text = "Apple", .at = {0, -66}, .size = {640, 136}, .fontSize = 54})
        .OnClick(dialog, &LoginProviderDialog::Complete, LoginProvider::AppleLogin);
    Popup::AddButton(door, Popup::ButtonKind::Leave,
                     {.name = "cancel", .key = "cancel", .at = {0, -270}, .size = {360, 132}, .fontSize = 52})
        .OnClick(dialog, &LoginProviderDialog::ButtonCallback_OnCancel);
    return dialog;
}

} // namespace

const engine::Template<LoginProviderDialog> LoginProviderDialogTemplate{"LoginProviderDialog", Recipe};

} // namespace ZVMatch3
