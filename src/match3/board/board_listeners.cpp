/*
 * Hands out the one BoardListeners object, which the App owns.
 */
#include "match3/board/board_listeners.h"

#include "engine/app.h"

namespace ZVMatch3 {

BoardListeners& BoardListeners::Instance() { return engine::App::Get().Own<BoardListeners>(); }

} // namespace ZVMatch3
