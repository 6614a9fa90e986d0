#pragma once

namespace game {

// As the app starts: the pop-ups on the way into a level and out of it, and those of the settings.
void AddFlow();

} // namespace game
