/*
 * Builds a question as a signpost: a board with the text, and below it two arms that each hold an
 * answer. What is asked comes from a QuestionSettings, of which two ready ones are defined here,
 * so a new question needs no new layout. The board and the arms are functions of their own, which
 * other pop-ups can use with their own texts and sizes. The post goes in first so that the boards
 * lie over it.
 */
#include "flow/looks/question_look.h"

namespace game {

namespace ui = engine::ui;
using engine::Vec2;
using Popup::Hue;

// The strings are keys of texts, not the texts themselves, except `price`, which is shown as it
// stands.
const QuestionSettings GiveUpQuestion{.title = "give_up",
                                      .question = "give_up_question",
                                      .stay = "replay",
                                      .leave = "go_home",
                                      .stayIcon = "icons/replay",
                                      .leaveIcon = "icons/home",
                                      .face = Popup::Chick::Face::Sad,
                                      .price = "-1"};
// No `price` is set, so it stays empty and AddQuestionLook leaves out the sticker with the heart.
const QuestionSettings QuitGameQuestion{.title = "quit",
                                        .question = "quit_question",
                                        .stay = "resume",
                                        .leave = "quit",
                                        .stayIcon = "icons/play",
                                        .leaveIcon = "icons/cross",
                                        .face = Popup::Chick::Face::Sad};

// ---- the signpost

SignBoard AddSignBoard(const ui::Builder& place, Vec2 at, Vec2 size, ui::TextSettings question) {
    // The settings come by value, so size, colour and style can be overwritten without touching
    // the caller's; the key, position and font size are kept.
    const auto board = place.Panel({.name = "question", .picture = "ui/board", .at = at, .size = size});
    // Leaves a margin of 70 at each side and 55 above and below: a board of 1000 x 290 gives the
    // text 860 x 180.
    question.size = size - Vec2(140, 110);
    question.color = {1, 0.97f, 0.9f, 1};
    question.style = Popup::Letters(Hue::Brown);
    return {board, board.Text(question)};
}

ui::Made<ui::Button> AddSignArm(const ui::Builder& place, Vec2 at, float height, float askew,
                                ui::ButtonSettings answer, Hue hue) {
    // The answer is a child of the arm, so turning the arm turns the button with it.
    const auto arm = place.Panel(
        {.name = "arm of " + answer.name, .picture = "ui/board", .at = at, .size = {486, height}});
    arm.Turned(askew);
    // Position, font size, margins and style are fixed here and replace what the caller put in
    // `answer`. Its name, key, picture, size and icon are used as given.
    answer.at = {0, 5};
    answer.fontSize = 58;
    answer.textMargin = {26, 20, 30, 14};
    answer.style = Popup::Letters(hue);
    return arm.Button(answer);
}

QuestionLook AddQuestionLook(const ui::Builder& place, const QuestionSettings& settings) {
    QuestionLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Garden, .at = {0, 60}, .hasRays = false});
    Popup::AddPost(place, {0, -80}, {76, 940});
    place.Image({.picture = "ui/things/grass", .at = {0, -470}, .size = {442, 200}});

    const auto [board, question] = AddSignBoard(place, {0, 110}, {1000, 290},
                                                {.key = settings.question, .at = {0, -14}, .fontSize = 60});
    Popup::AddRibbon(board, {.key = settings.title, .at = {0, 30}, .hue = Hue::Red});
    Popup::AddChick(
        board, {.at = {-440, 222}, .size = 150, .face = settings.face, .leftWing = -50, .rightWing = -50});
    // An empty price means that leaving costs nothing, so nothing is shown.
    if (!settings.price.empty())
        Popup::AddSticker(board,
                          {.text = settings.price, .at = {470, 146}, .size = 176, .icon = "icons/heart"});
    look.close = Popup::AddCloseButton(place, {630, 440}, ui::Center);

    // Holds what the two arms have in common. The key serves as the button's name as well as its
    // text, and the arm sits at the origin because `part` already carries the position.
    const auto addArm = [](const ui::Builder& part, float askew, const std::string& key,
                           const std::string& icon, const char* picture, Hue hue) {
        return AddSignArm(part, {0, 0}, 232, askew,
                          {.name = key,
                           .picture = picture,
                           .key = key,
                           .size = {414, 154},
                           .icon = icon,
                           .iconSize = {84, 84}},
                          hue);
    };
    // The two arms mirror each other: the same distance from the post and the same tilt, with
    // opposite signs.
    look.leave = addArm(Popup::Part(place, 1, {-252, -196}), -1.5f, settings.leave, settings.leaveIcon,
                        "ui/button_red", Hue::Red);
    look.stay = addArm(Popup::Part(place, 2, {252, -196}), 1.5f, settings.stay, settings.stayIcon,
                       "ui/button_main", Hue::Green);
    return look;
}

} // namespace game
