#pragma once

namespace game {

// As the app starts: the pop-ups of the winter's event.
void BeginWinStreak();

} // namespace game
