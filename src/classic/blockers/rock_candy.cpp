#include "classic/blockers/rock_candy.h"

namespace classic {

void RockCandy::SetLevel(int to) { level = to; }
bool RockCandy::Crush() {
    if (level < 1) return false;
    SetLevel(level - 1);
    return level == 0;
}

} // namespace classic
