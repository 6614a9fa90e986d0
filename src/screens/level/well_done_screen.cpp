/*
 * Shows a banner with a text and reports when it has finished. Show pushes the screen, Enabled
 * writes the text and starts the routine, and that calls onComplete at the end. Taking the screen
 * off the stack is left to onComplete.
 */
#include "screens/level/well_done_screen.h"

#include "core/basics/frame_time.h"
#include "core/scenes/zv_util_ui.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/stack/screen_stack.h"

namespace ZVMatch3 {

void WellDoneScreen::Show(const InitArguments& arguments) {
    // Copied before the push, since Enabled reads the arguments.
    initArguments = arguments;
    PushDialog(*this);
}

void WellDoneScreen::Enabled() {
    game::ZVUtil::ChangeText(mainTextLabel, initArguments.mainText);
    animation = Play();
    animation.Step();
}

engine::Routine WellDoneScreen::Play() {
    // Waits until the container calls done, so the banner itself decides how long it stays.
    co_await UntilCalled([&](auto done) { container->Show(done); });
    container->Hide();
    engine::Call(initArguments.onComplete);
}

namespace {

namespace ui = engine::ui;

engine::Ref<WellDoneScreen> Recipe(ui::Builder& build) {
    const auto place = AddShade(build, "well done");
    auto screen = place.Add<WellDoneScreen>();
    Popup::AddLight(place, {.mood = Popup::Mood::Win, .at = {0, 40}});
    Popup::AddConfetti(place);
    // Starts hidden, as Play brings it in.
    const auto banner = place.Make(WellDoneBanner, {0, 90}).Hidden();
    screen->container = banner;
    // A child of the banner, so it comes and goes with it.
    screen->mainTextLabel = banner.Text({.name = "what",
                                         .text = "...",
                                         .at = {0, -220},
                                         .size = {1200, 130},
                                         .fontSize = 96,
                                         .style = Popup::Letters(Popup::Hue::Blue)});
    return screen;
}

} // namespace

const engine::Template<WellDoneScreen> WellDoneScreenTemplate{"WellDoneScreen", Recipe};

} // namespace ZVMatch3
