#pragma once

namespace game {

// As the app starts: the pop-up that shows every reward.
void AddRewards();

} // namespace game
