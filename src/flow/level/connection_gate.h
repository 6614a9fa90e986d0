#pragma once

namespace game {

// Some levels are only begun with a connection to the internet: every so many from one on, as the remote
// settings say. False if the next one is kept back by that; then a pop-up has told the player so.
bool PassConnectionGate();

} // namespace game
