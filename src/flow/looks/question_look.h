#pragma once

#include "core/popups/popup_pieces.h"

// A question with two ways to go: a signpost in the grass, with the chick on it.
namespace game {

struct QuestionSettings {
    std::string title, question; // keys of their texts
    std::string stay, leave;     // of the buttons: the green one, at the right, and the red one
    std::string stayIcon, leaveIcon;
    Popup::Chick::Face face = Popup::Chick::Face::Open;
    std::string price; // what leaving costs: "-1" beside a heart; none: nothing
};

struct QuestionLook {
    engine::Ref<engine::ui::Button> stay, leave, close;
};
QuestionLook AddQuestionLook(const engine::ui::Builder& place, const QuestionSettings& settings);

// Give up a running level for a life? `stay` plays it again, `leave` goes home.
extern const QuestionSettings GiveUpQuestion;
// Leave the game?
extern const QuestionSettings QuitGameQuestion;

// ---- the signpost's parts, for others who ask
struct SignBoard {
    engine::ui::Made<engine::ui::Image> board;
    engine::ui::Made<engine::ui::Text> question;
};
// Light letters on wood; the question gets the room that the board has.
SignBoard AddSignBoard(const engine::ui::Builder& place, engine::Vec2 at, engine::Vec2 size,
                       engine::ui::TextSettings question);
// Nailed on so many degrees askew, with an answer as its button.
engine::ui::Made<engine::ui::Button> AddSignArm(const engine::ui::Builder& place, engine::Vec2 at,
                                                float height, float askew, engine::ui::ButtonSettings answer,
                                                Popup::Hue hue);

} // namespace game
