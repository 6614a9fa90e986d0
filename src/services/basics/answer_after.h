#pragma once

#include <functional>

namespace game {

// How a stand-in answers: after so many seconds, whatever the game's pace, and never inside the call that
// asked. Answers that are due together come in the order in which they were asked for.
void AnswerAfter(double seconds, std::function<void()> answer);

} // namespace game
