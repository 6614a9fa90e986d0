#pragma once

namespace game {

// As the app starts: the pop-ups of the winter's event, and its row in rewards/features.h.
void BeginWinStreak();

} // namespace game
