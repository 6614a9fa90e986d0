#pragma once

namespace game {

// Makes what is there from the first moment to the last, in whichever scene the game begins: the pop-ups, the
// loading screen, music and sounds. Called once, before the first scene is loaded.
void MakeLastingParts();

} // namespace game
