#pragma once

#include <memory>
#include <vector>

#include "core/player/quest_data.h"
#include "engine/app.h"
#include "events/quests/quest.h"
#include "rewards/reward_type.h"

namespace game {

// The player's ten quests of the day. A new list comes with the first start on a new date (UTC).
struct QuestUtility {
    static bool Available(); // nothing counts before
    static bool IsAnyClaimable();

    // As the game starts, when the player is known.
    static void BeginDay();
    static float SecondsLeft(); // until the date changes

    // ---- for the pop-up. The first also brings them into the order in which it shows them: what can be
    // claimed, then the nearest to their end, and last what has been claimed.
    static const std::vector<std::shared_ptr<Quest>>& SortedQuests();
    static std::string GetQuestDescription(const Quest& quest);
    static int CountClaimed();
    static bool Claim(Quest& quest, int multiplier);         // pays; false if there is nothing to claim
    static void Change(const std::shared_ptr<Quest>& quest); // for the next one of its group

    // ---- chests, for 3, 7 and 10 claimed quests
    static constexpr int ChestCount = 3;
    static bool IsChestOpened(int chest);
    static bool CanOpenChest(int chest);
    static std::vector<Reward> OpenChest(int chest); // pays what it answers

    // So many of them, at random.
    template <class T>
    static std::vector<T> GetRandoms(std::vector<T> list, int count) {
        std::vector<T> picked;
        for (; count > 0 && !list.empty(); count--) {
            const auto at = list.begin() + engine::App::Get().random.Range(0, int(list.size()));
            picked.push_back(*at);
            list.erase(at);
        }
        return picked;
    }
};

// How saves know them.
std::shared_ptr<QuestTexts> MakeQuestTexts();

} // namespace game
