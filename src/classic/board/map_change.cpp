#include "classic/board/map_change.h"

namespace classic {

engine::Routine MapChange::GoNextMapOrClear() { co_return; }

} // namespace classic
