#pragma once

namespace game {

// The pop-ups on the way into a level and out of it. Called once, as the app starts.
void AddLevelFlowPopups();

} // namespace game
