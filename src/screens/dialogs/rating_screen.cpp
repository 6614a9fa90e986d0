/*
 * Leads the player through the rating questions as a coroutine. Ask sets up a step and waits;
 * ButtonPress puts the answer into buttonState, and the wait notices it when Update next steps the
 * routine. The no and continue buttons answer that way, while the yes button closes the dialog and
 * shows the shorter pop-up. AddRatePopup builds that pop-up, wires its buttons to the same screen
 * and stores it in popUpRate, so it has to run before yes can be pressed.
 */
#include "screens/dialogs/rating_screen.h"

#include "core/inventory/config_base.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "core/texts/custom_localization.h"
#include "engine/log.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/dialogs/rate_caller_settings.h"
#include "screens/platform/support_menu.h"
#include "screens/stack/screen_stack.h"
#include "services/basics/outside_pages.h"

namespace ZVMatch3 {

using engine::Ref;
using game::CustomLocalization::Get;

void RatingScreen::Init() {
    ZVUtil::Hide(widgetsToHide);
    // A new routine replaces one left halfway, so each opening begins with the first question.
    // Stepping it here puts the texts in place before the first Update.
    animation = Ask();
    animation.Step();
}

void RatingScreen::Update() {
    // Added before the step: when the routine moves on in this call, the new step's time starts at
    // exactly zero. Unscaled time lets the delay pass even while game time stands still.
    buttonState.time += float(engine::App::Get().clock.unscaledDeltaTime);
    animation.Step();
}

engine::Routine RatingScreen::Ask() {
    ZVSoundSystem::Play(SFXType::FlyIn);
    ZVUtil::ChangeText(mainlabel, Get("enjoying_question"));
    ShowYesNo(Get("yes"), Get("no"));
    co_await WaitForButtonPress();
    if (!buttonState.isAccepted) {
        if (RateCallerSettings* settings = RateCallerSettings::Instance()) settings->OnUserNotLike();
        End(false, false);
        co_return;
    }

    ZVSoundSystem::Play(SFXType::FlyIn);
    ZVUtil::ChangeText(mainlabel, Get("wohoo"));
    ZVUtil::Hide(widgetsToHide);
    clickToContinueStyle.Apply();
    PlayInState();
    // Only the press matters here; the answer isn't looked at.
    co_await WaitForButtonPress();

    ZVSoundSystem::Play(SFXType::FlyIn);
    ZVUtil::ChangeText(mainlabel, Get("leave_rating"));
    ShowYesNo(Get("yes"), Get("later"));
    PlayInState();
    co_await WaitForButtonPress();
    if (buttonState.isAccepted) {
        // Records the yes, not a finished rating, and does so before the player may leave for the
        // store.
        if (RateCallerSettings* settings = RateCallerSettings::Instance()) settings->OnUserRated();
        // The store page is the fallback for when the platform's own request reports that it
        // wasn't shown.
        if (!ZVSupportMenu::Instance().showRateApp(game::ConfigBase::Instance().rateProvider))
            game::OutsidePages::OpenStorePage();
    }
    End(true, buttonState.isAccepted);
}

engine::Routine RatingScreen::WaitForButtonPress() {
    // Each step needs a fresh state. A leftover isDone would end the wait at once, and the old
    // time would let a press through without the delay.
    buttonState = {.isActive = true};
    while (!buttonState.isDone) co_await engine::NextFrame{};
}

void RatingScreen::ShowYesNo(const std::string& yesText, const std::string& noText) {
    ZVUtil::ChangeText(yesLabel, yesText);
    ZVUtil::ChangeText(noLabel, noText);
    ZVUtil::Hide(widgetsToHide);
    buttonStyle.Apply();
}

void RatingScreen::PlayInState() {
    // Switched off and on before the clip is played by name, so the board springs up again at each
    // step.
    ZVUtil::Hide(mainAnimation);
    ZVUtil::Show(mainAnimation);
    mainAnimation->Play(inState);
}

void RatingScreen::ButtonPress(bool success) {
    engine::LogInfo("BUTTON PRESS");
    // With the recipe's 0.4 seconds, a press at 0.3 is dropped, not kept for later, and one at 0.5
    // counts. The second half of a double tap therefore can't answer the question that has just
    // appeared.
    if (buttonState.time < minTimeBeforeClick) return;
    buttonState.isAccepted = success;
    buttonState.isDone = true;
    engine::LogInfo("Is Done");
}

// Both arguments are ignored, so every way through Ask closes the dialog alike.
void RatingScreen::End(bool, bool) { CloseDialog(*this); }

void RatingScreen::ButtonCallback_OnYes() {
    // Doesn't go through ButtonPress, so neither the delay nor the recording of an answer applies
    // here.
    CloseDialog(*this);
    ZVUtil::Show(popUpRate);
    ZVSoundSystem::Play(SFXType::CancelPress);
}

// The next step records it and closes the screen.
void RatingScreen::ButtonCallback_OnNo() {
    engine::LogInfo("On No");
    ZVSoundSystem::Play(SFXType::Popupclose);
    ButtonPress(false);
}

void RatingScreen::ClickNo() {
    ZVUtil::Hide(popUpRate);
    ZVSoundSystem::Play(SFXType::Popupclose);
}

void RatingScreen::Clickrate() {
    ZVSoundSystem::Play(SFXType::ButtonPress);
    game::OutsidePages::OpenStorePage();
}

// ---- how it looks

namespace {

namespace ui = engine::ui;
using Popup::Hue;

// The board springs up at each step.
Ref<RatingScreen> Recipe(ui::Builder& build) {
    const auto place = AddShade(build, "rating");
    auto screen = place.Add<RatingScreen>();
    // The animator sits on this child and not on the object that holds the screen. PlayInState
    // hides and shows the animator's object; done to the screen's own object, that would run
    // Enabled and begin the questions again.
    const auto box = place.Empty({.name = "box", .anchor = ui::Fill});
    const Signpost look = AddSignpost(box);
    look.ribbon->SetActive(false);
    screen->mainlabel = look.text;
    screen->yesLabel = look.yes->label;
    screen->noLabel = look.no->label;
    screen->minTimeBeforeClick = 0.4f;
    // All arms are listed here, so that hiding them clears the signpost whichever style was
    // applied last.
    screen->widgetsToHide = look.AllArms();
    screen->buttonStyle.shown = look.yesNoArms;
    screen->clickToContinueStyle.shown = look.okArms;
    look.ok->label->SetKey("continue");
    look.yes->onClick += {screen, &RatingScreen::ButtonCallback_OnYes};
    look.no->onClick += {screen, &RatingScreen::ButtonCallback_OnNo};
    // Bound to ButtonPress with a fixed true, as continue has no other answer.
    look.ok->onClick += {screen, &RatingScreen::ButtonPress, true};
    const auto animator = box.Add<engine::Animator>();
    // PlayInState starts the clip itself, so being shown must not start it as well.
    animator->playsOnEnable = false;
    // The scale grows from 0.8 to 1.05 in 0.2 seconds, a little too far, and settles at 1 by 0.35.
    animator->clips = {
        {.name = "In",
         .length = 0.35f,
         .tracks = {{"", engine::Animated::Scale, {{{0, 0.8f, 0, 3}, {0.2f, 1.05f}, {0.35f, 1}}}}}}};
    screen->mainAnimation = animator;
    screen->inState = "In";
    return screen;
}

} // namespace

const engine::Template<RatingScreen> RatingScreenTemplate{"RatingScreen", Recipe};

Ref<engine::SceneObject> AddRatePopup(const ui::Builder& build, Ref<RatingScreen> screen) {
    const auto place = AddShade(build, "rate the game");
    Popup::AddLight(place, {.mood = Popup::Mood::Win, .at = {0, 60}});
    const auto panel = place.Panel({.picture = "ui/panel", .at = {0, 30}, .size = {1000, 560}});
    for (int i = 0; i < 5; i++) {
        // Five stars stand at -340, -170, 0, 170 and 340. Their heights fall with the distance
        // from the middle, 96, then 82.4, then 68.8, which gives a shallow arch.
        const float x = 170.0f * float(i - 2);
        panel.Image(
            {.picture = "ui/things/star_on", .at = {x, 96 - std::abs(x) * 0.08f}, .size = {160, 160}});
    }
    panel.Text({.key = "leave_rating",
                .at = {0, -76},
                .size = {860, 130},
                .fontSize = 62,
                .color = Popup::TextColor});
    Popup::AddRibbon(panel, {.key = "rating", .hue = Hue::Blue});
    Popup::AddChick(panel, {.at = {-410, 276}, .size = 170, .face = Popup::Chick::Face::Happy});
    Popup::AddButton(
        panel, Popup::ButtonKind::Plain,
        {.name = "later", .key = "later", .at = {-290, -268}, .size = {330, 132}, .fontSize = 52})
        .OnClick(screen, &RatingScreen::ClickLater);
    Popup::AddMainButton(panel, {.name = "rate", .key = "rate", .at = {180, 12}, .size = {500, 156}})
        .OnClick(screen, &RatingScreen::Clickrate);
    const auto close = Popup::AddCloseButton(panel);
    close.OnClick(screen, &RatingScreen::ClickNo);
    CloseOnBack(place, close);
    // ButtonCallback_OnYes and ClickNo show and hide the pop-up through this reference.
    screen->popUpRate = place;
    return place;
}

} // namespace ZVMatch3
