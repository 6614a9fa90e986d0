#pragma once

#include "engine/ui/rect_transform.h"
#include "rewards/reward_type.h"

namespace game {

// Where on the screen the player's goods are counted, and so where what they are given flies to: the home and
// the level put their counters here.
struct CounterPlace {
    engine::ui::Anchor anchor; // a corner of the screen
    engine::Vec2 at;           // from there to the middle of the counter's symbol
};

inline const CounterPlace CoinCounter{engine::ui::TopLeft, {714, -46}};
inline const CounterPlace GemCounter{engine::ui::TopLeft, {390, -46}};
inline const CounterPlace LivesCounter{engine::ui::TopLeft, {64, -46}};
inline const CounterPlace BoosterPanel{engine::ui::BottomRight, {-116, 104}};

const CounterPlace& CounterOf(RewardType type);

// The same in the world before the pop-ups' camera, where reward items fly.
engine::Vec3 CounterPositionOf(RewardType type);

} // namespace game
