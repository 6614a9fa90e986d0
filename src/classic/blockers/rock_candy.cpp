/*
 * Keeps the number of candy layers in a cell and animates each change by scaling one picture over
 * another. Crush counts towards the goal only when the last layer goes.
 */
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
    const auto look = object->Get<LevelLook>();
    // The level changes at once and only the picture lags behind. Without a LevelLook nothing is
    // drawn.
    const int before = std::exchange(level, std::clamp(to, 0, look ? int(look->levels.size()) : to));
    if (!look || before == level) return;
    const auto picture = [&](int of) { return of > 0 ? look->levels[of - 1] : nullptr; };
    const bool isGrowing = before < level;
    // The thinner picture lies below and the thicker one scales over it: from 3 to 2, picture 3
    // shrinks over picture 2.
    look->look->sprite = picture(std::min(before, level));
    changing->sprite = picture(std::max(before, level));
    // An earlier change may still be scaling the same object.
    engine::KillTweens(*changing->object);
    changing->object->SetLocalScale(Vec3(isGrowing ? 0.0f : 1.0f));
    engine::Scale(changing, isGrowing ? 1 : 0, effSpeed)
        .OnComplete(this, [now = picture(level), look](RockCandy& me) {
            look->look->sprite = now;
            me.changing->sprite = nullptr;
        });
}

bool RockCandy::Crush() {
    if (level < 1) return false;
    SetLevel(level - 1);
    if (level > 0) return false;
    GameMain::main()->goals->DecreaseCollect(CollectBlockType::RockCandy);
    return true;
}

} // namespace classic
