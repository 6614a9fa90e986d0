/*
 * Gets the shared listeners through the app object, not a static.
 */
#include "match3/board/interfaces/board_listeners.h"

#include "engine/app.h"

namespace ZVMatch3 {

BoardListeners& BoardListeners::Instance() { return engine::App::Get().Own<BoardListeners>(); }

} // namespace ZVMatch3
