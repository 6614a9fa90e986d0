#pragma once

#include <functional>
#include <memory>

#include "core/player/quest_data.h"

namespace game {

// What the player's record needs of the floors above. Each sets its part as the app starts.
struct PlayerListeners {
    std::function<void(int change)> gemsChanged; // with every AddGem
    std::function<void()> earned800Gems;         // once for each player
    std::shared_ptr<QuestTexts> quests;

    static PlayerListeners& Instance();
};

} // namespace game
