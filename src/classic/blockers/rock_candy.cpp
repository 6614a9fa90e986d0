#include "classic/blockers/rock_candy.h"

#include <algorithm>

#include "classic/content/level_look.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "engine/motion/tween.h"

namespace classic {

using engine::Vec3;

void RockCandy::SetLevel(int to) {
    constexpr float effSpeed = 0.5f;
    auto look = object->Get<LevelLook>();
    int before = std::exchange(level, std::clamp(to, 0, look ? int(look->levels.size()) : to));
    if (!look || before == level) return;
    // The last layer shrinks away; anything else changes at once, with a jerk.
    if (level == 0) {
        engine::Scale(this, 0, effSpeed);
        return;
    }
    look->Show(level);
    object->SetLocalScale(Vec3(before < level ? 0.0f : 1.15f));
    engine::Scale(this, 1, effSpeed);
}

bool RockCandy::Crush() {
    if (level < 1) return false;
    SetLevel(level - 1);
    if (level > 0) return false;
    GameMain::main()->goals->DecreaseCollect(CollectBlockType::RockCandy, true);
    return true;
}

} // namespace classic
