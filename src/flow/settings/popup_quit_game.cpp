/*
 * Joins the quit question to its answers: leaving ends the app at once, while staying and the
 * cross both just close the popup.
 */
#include "flow/settings/popup_quit_game.h"

#include "engine/app.h"
#include "flow/looks/question_look.h"

namespace game {

void PopupQuitGame::Close(bool forceDestroying) {
    // Listeners hear of the hiding before TerminateInternal runs, so they can still act while the
    // popup is there.
    preAnimateHideEvent();
    TerminateInternal(forceDestroying);
}

void PopupQuitGame::QuitButtonPress() { engine::App::Get().Quit(); }

namespace {

engine::Ref<PopupQuitGame> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "quit game", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupQuitGame>();
    const QuestionLook look = AddQuestionLook(place, QuitGameQuestion);
    look.leave->onClick += {popup, &PopupQuitGame::QuitButtonPress};
    for (const auto& button : {look.stay, look.close})
        button->onClick += {popup, &PopupQuitGame::ResumeButtonPress};
    return popup;
}

} // namespace

const engine::Template<PopupQuitGame> PopupQuitGameTemplate{"PopupQuitGame", Recipe};

} // namespace game
