/*
 * Draws quests from the groups of the asset and looks configs up by name. A day's list and a
 * replacement both end in FirstFrom, which walks around one group from a given place and puts the
 * config it settles on into a new, unopened Quest. Quests and dict point straight into
 * questGroups, so those vectors must not change while either is in use.
 */
#include "events/quests/quest_pool.h"

#include <algorithm>

#include "engine/app.h"
#include "events/quests/global_event_observer.h"
#include "events/quests/quest_utility.h"

namespace game {
namespace {

// Once all rooms are furnished, nothing is left to place.
bool CanBeDone(const QuestConfig& config) {
    const auto& left = GlobalEventObserver::Instance().furnitureLeft;
    // Without a furnitureLeft function a Decor quest counts as not doable; with 2 pieces left,
    // neither is one with a target of 3.
    return config.kind != QuestConfig::Kind::Decor || (left && left() >= config.targetCount);
}

} // namespace

void QuestPool::UpdateData() {
    // Of two configs with the same name the first stays, as emplace does not overwrite.
    for (const QuestGroup& group : questGroups)
        for (const QuestConfig& config : group.data) dict.emplace(config.name, &config);
}

const QuestConfig* QuestPool::GetQuestConfig(const std::string& name) const {
    const auto found = dict.find(name);
    return found == dict.end() ? nullptr : found->second;
}

std::vector<QuestPool::Drawn> QuestPool::BuildQuestList() const {
    std::vector<int> groups{0, 1, 2};
    // GetRandoms does not pick an entry twice, so the 3 + 2 + 5 quests come from ten different
    // groups.
    for (int group : QuestUtility::GetRandoms(std::vector{3, 4, 5, 6}, 2)) groups.push_back(group);
    for (int group : QuestUtility::GetRandoms(std::vector{7, 8, 9, 10, 11, 12, 13}, 5))
        groups.push_back(group);

    std::vector<Drawn> quests;
    for (int group : groups) {
        const int size = int(questGroups.at(group).data.size());
        quests.push_back(FirstFrom(group, engine::App::Get().random.Range(0, size)));
    }
    return quests;
}

QuestPool::Drawn QuestPool::GetNewQuest(int poolIndex, int groupIndex) const {
    poolIndex = std::clamp(poolIndex, 0, int(questGroups.size()) - 1);
    return FirstFrom(poolIndex, groupIndex + 1);
}

QuestPool::Drawn QuestPool::FirstFrom(int poolIndex, int groupIndex) const {
    const std::vector<QuestConfig>& group = questGroups.at(poolIndex).data;
    const int size = int(group.size());
    int at = groupIndex % size;
    // From place 3 in a group of 4, GetNewQuest asks for 4, which wraps to 0. At most size - 1
    // steps are taken and the last place is accepted unchecked, so the walk ends even if nothing
    // in the group can be done. The group must not be empty.
    for (int tried = 1; tried < size && !CanBeDone(group[at]); tried++) at = (at + 1) % size;
    auto quest = std::make_shared<Quest>();
    quest->config = &group[at];
    return {std::move(quest), poolIndex, at};
}

} // namespace game
