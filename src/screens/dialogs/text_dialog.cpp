/*
 * Shows a message until it is tapped, if wanted with a bar that runs from one share to another.
 * ShowOk stores the arguments, resets the clock and starts the bar's routine; Update moves both on
 * with each frame. A tap that comes after the intro pops the dialog and calls the callback once.
 * Recipe builds the widgets and fills the references that these methods write to.
 */
#include "screens/dialogs/text_dialog.h"

#include "core/basics/frame_time.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "core/texts/zv_format.h"
#include "engine/motion/tween_player.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/stack/screen_stack.h"

namespace ZVMatch3 {

void TextDialog::ShowOk(const MessageArguments& arguments, std::function<void()> callback) {
    messageArguments = arguments;
    ZVUtil::ChangeText(textLabel, arguments.message);
    onComplete = std::move(callback);
    // The dialog is used again for later messages, so the clock starts anew; otherwise the time of
    // the last message would let an early tap through.
    time = 0;
    PushDialog(*this);
    // Drops a routine left from the last message, which would go on writing to the bar even if
    // this one shows none.
    animation = {};
    ZVUtil::SetActive(progressContainer, arguments.showProgress);
    if (arguments.showProgress) {
        animation = AnimateProgress();
        // Brings the routine to its first wait, so the bar stands at fromProgress at once and not
        // at what it showed before.
        animation.Step();
    }
    ZVSoundSystem::Play(SFXType::FlyIn);
}

void TextDialog::Update() {
    time += FrameTime();
    animation.Step();
}

void TextDialog::ButtonCallback_OnClick() {
    // A tap at exactly introDuration is still ignored. This keeps a tap meant for what was there
    // before from closing the message unread.
    if (time <= introDuration) return;
    ZVSoundSystem::Play(SFXType::ButtonPress);
    PopDialog();
    // The callback is taken out before it is called, so it may call ShowOk on this same dialog
    // without its new callback being lost. As the dialog has been popped already, whatever the
    // callback pushes isn't popped in its place.
    if (auto completed = std::exchange(onComplete, {})) completed();
}

engine::Routine TextDialog::AnimateProgress() {
    ShowProgress(messageArguments.fromProgress);
    co_await Wait(introDuration);
    // The share goes from 0 to 1 over progressBarDuration. From 0.2 to 0.6, for example, the bar
    // stands at 0.4 when half of the time is over.
    co_await During(progressBarDuration, [this](float share) {
        ShowProgress(engine::Lerp(messageArguments.fromProgress, messageArguments.toProgress, share));
    });
}

void TextDialog::ShowProgress(float progress) {
    if (progressBar) progressBar->SetSilently(progress);
    ZVUtil::ChangeText(progressTextLabel, ZVFormat::FormatPercent(progress) + "%");
}

// ---- how it looks

namespace {

namespace ui = engine::ui;
using Popup::Hue;

// The chick speaks.
engine::Ref<TextDialog> Recipe(ui::Builder& build) {
    const auto place = AddShade(build, "message");
    auto dialog = place.Add<TextDialog>();
    AddTapArea(place, "tap").OnClick(dialog, &TextDialog::ButtonCallback_OnClick);

    Popup::AddLight(place, {.mood = Popup::Mood::Garden, .at = {0, 40}, .hasRays = false});
    const auto panel =
        place.Image({.name = "paper", .picture = "ui/panel", .at = {0, 60}, .size = {1080, 520}});
    const auto column = panel.Column({.name = "lines", .at = {0, 0}, .spacing = 26});
    dialog->textLabel = column.Text(
        {.name = "text", .text = "...", .size = {920, 270}, .fontSize = 70, .color = Popup::TextColor});
    const auto progress = AddProgressBar(column, {0, 0}, 820);
    // One object serves twice: as the container that ShowOk shows or hides, and as the slider that
    // ShowProgress sets.
    dialog->progressContainer = progress;
    dialog->progressBar = progress;
    dialog->progressTextLabel = progress.Text({.name = "percent",
                                               .text = "0%",
                                               .at = {0, 2},
                                               .size = {300, 64},
                                               .fontSize = 46,
                                               .style = Popup::Letters(Hue::Ink)});
    Popup::AddChick(panel, {.at = {-440, 330}, .size = 190, .face = Popup::Chick::Face::Happy});
    AddTapHint(place, -300).Add<engine::TweenPlayer>()->make = [](engine::SceneObject& text) {
        return engine::Scale(text, 1.06f, 0.6f)
            .SetEase(engine::Ease::InOutSine)
            .SetLoops(engine::Endless, engine::Loop::BackAndForth);
    };
    return dialog;
}

} // namespace

const engine::Template<TextDialog> TextDialogTemplate{"TextDialog", Recipe};

} // namespace ZVMatch3
