#include "flow/looks/question_look.h"

namespace game {

namespace ui = engine::ui;
using engine::Ref;
using Popup::Hue;

const QuestionSettings GiveUpQuestion{.title = "give_up",
                                      .question = "give_up_question",
                                      .stay = "replay",
                                      .leave = "go_home",
                                      .stayIcon = "icons/replay",
                                      .leaveIcon = "icons/home",
                                      .face = Popup::Chick::Face::Sad,
                                      .price = "-1"};
const QuestionSettings QuitGameQuestion{.title = "quit",
                                        .question = "quit_question",
                                        .stay = "resume",
                                        .leave = "quit",
                                        .stayIcon = "icons/play",
                                        .leaveIcon = "icons/cross",
                                        .face = Popup::Chick::Face::Sad};

namespace {

// An arm of the signpost, with a button: -1 points to the left, 1 to the right.
Ref<ui::Button> AddArm(const ui::Builder& place, float side, const std::string& key, const std::string& icon,
                       const char* picture, Hue hue) {
    const auto arm = Popup::Part(place, side < 0 ? 1 : 2, {252 * side, -196})
                         .Panel({.picture = "ui/board", .size = {486, 232}})
                         .Turned(1.5f * side);
    return arm.Button({.name = key,
                       .picture = picture,
                       .key = key,
                       .at = {0, 5},
                       .size = {414, 154},
                       .icon = icon,
                       .iconSize = {84, 84},
                       .fontSize = 58,
                       .textMargin = {26, 20, 30, 14},
                       .style = Popup::Letters(hue)});
}

} // namespace

QuestionLook AddQuestionLook(const ui::Builder& place, const QuestionSettings& settings) {
    QuestionLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Garden, .at = {0, 60}, .hasRays = false});
    Popup::AddPost(place, {0, -80}, {76, 940});
    place.Image({.picture = "ui/things/grass", .at = {0, -470}, .size = {442, 200}});

    const auto board =
        place.Panel({.name = "question", .picture = "ui/board", .at = {0, 110}, .size = {1000, 290}});
    board.Text({.key = settings.question,
                .at = {0, -14},
                .size = {860, 180},
                .fontSize = 60,
                .color = {1, 0.97f, 0.9f, 1},
                .style = Popup::Letters(Hue::Brown)});
    Popup::AddRibbon(board, {.key = settings.title, .at = {0, 30}, .hue = Hue::Red});
    Popup::AddChick(
        board, {.at = {-440, 222}, .size = 150, .face = settings.face, .leftWing = -50, .rightWing = -50});
    if (!settings.price.empty())
        Popup::AddSticker(board,
                          {.text = settings.price, .at = {470, 146}, .size = 176, .icon = "icons/heart"});
    look.close = Popup::AddCloseButton(place, {630, 440}, ui::Center);

    look.leave = AddArm(place, -1, settings.leave, settings.leaveIcon, "ui/button_red", Hue::Red);
    look.stay = AddArm(place, 1, settings.stay, settings.stayIcon, "ui/button_main", Hue::Green);
    return look;
}

} // namespace game
