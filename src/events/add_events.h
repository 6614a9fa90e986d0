#pragma once

namespace game {

// What returns by day or season: its pop-ups, and its rows among the features.
void AddEvents();

} // namespace game
