/*
 * Asks the player to accept the terms before going on. Show keeps the callback, puts the dialog on
 * the stack and plays a sound; the two answer buttons then hand true or false to that callback.
 * The dialog doesn't take itself off the stack, so the callback has to see to that. The links
 * leave the question open. Recipe builds the letter and ties its buttons to these methods.
 */
#include "screens/dialogs/terms_of_service_dialog.h"

#include "core/sound/zv_sound_system.h"
#include "engine/system/device.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/stack/screen_stack.h"
#include "services/basics/outside_pages.h"

namespace ZVMatch3 {

void TermsOfServiceDialog::Show(std::function<void(bool)> callback) {
    // Kept before the dialog is pushed, so that an answer finds its callback from the start.
    onComplete = std::move(callback);
    PushDialog(*this);
    ZVSoundSystem::Play(SFXType::FlyIn);
}

void TermsOfServiceDialog::ButtonCallback_OnOk() {
    // The callback isn't cleared by an answer: each press calls it again for as long as the dialog
    // stays up.
    engine::Call(onComplete, true);
    ZVSoundSystem::Play(SFXType::ButtonPress);
}

void TermsOfServiceDialog::ButtonCallback_OnCancel() {
    engine::Call(onComplete, false);
    ZVSoundSystem::Play(SFXType::CancelPress);
    ZVSoundSystem::Play(SFXType::Popupclose);
}

void TermsOfServiceDialog::ButtonCallback_OnTerms() {
    engine::Device::Get().OpenWeb(game::OutsidePages::TermsOfUse);
    ZVSoundSystem::Play(SFXType::ButtonPress);
}

// ---- how it looks

namespace {

namespace ui = engine::ui;
using Popup::Hue;

// A letter with two links in it.
engine::Ref<TermsOfServiceDialog> Recipe(ui::Builder& build) {
    const auto all = build.Empty({.name = "terms of service", .anchor = ui::Fill});
    // The component sits on the outermost object, so garden, shade and letter all lie within the
    // dialog's own object.
    auto dialog = all.Add<TermsOfServiceDialog>();
    AddGarden(all, DayTime::Noon); // no screen is there yet
    const auto place = AddShade(all, "shade");
    Popup::AddLight(place, {.mood = Popup::Mood::Garden, .hasRays = false});
    const auto paper =
        place.Panel({.name = "letter", .picture = "ui/things/paper", .at = {0, 40}, .size = {980, 760}});
    Popup::AddRibbon(paper, {.key = "terms_of_use", .at = {0, 0}, .width = 680, .hue = Hue::Blue});
    paper.Text({.key = "terms_question",
                .at = {0, 110},
                .size = {840, 270},
                .fontSize = 56,
                .color = Popup::TextColor});
    // Both links are 400 wide and centred 215 to either side, which leaves 30 between them: one
    // ends at -15, the other starts at 15.
    for (const auto& [key, x] : {std::pair{"terms_of_use", -215.0f}, {"privacy_policy", 215.0f}})
        Popup::AddButton(paper, Popup::ButtonKind::Plain,
                         {.name = key, .key = key, .at = {x, -120}, .size = {400, 118}, .fontSize = 40})
            .OnClick(dialog, &TermsOfServiceDialog::ButtonCallback_OnTerms);
    Popup::AddButton(
        paper, Popup::ButtonKind::Leave,
        {.name = "cancel", .key = "cancel", .at = {-280, -350}, .size = {340, 136}, .fontSize = 52})
        .OnClick(dialog, &TermsOfServiceDialog::ButtonCallback_OnCancel);
    Popup::AddMainButton(paper, {.name = "ok", .key = "terms_accept", .at = {190, 28}, .size = {500, 156}})
        .OnClick(dialog, &TermsOfServiceDialog::ButtonCallback_OnOk);
    Popup::AddChick(paper, {.at = {-420, 376}, .size = 160});
    return dialog;
}

} // namespace

const engine::Template<TermsOfServiceDialog> TermsOfServiceDialogTemplate{"TermsOfServiceDialog", Recipe};

} // namespace ZVMatch3
