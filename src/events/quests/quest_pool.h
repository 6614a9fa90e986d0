#pragma once

#include <map>

#include "core/basics/singletons.h"
#include "events/quests/quest.h"

namespace game {

// All quests there are, in the asset "QuestPool". A day has one of each of the first three groups, two of the
// next four and five of the last seven.
class QuestPool : public AssetSingleton<QuestPool> {
public:
    struct QuestGroup {
        std::vector<QuestConfig> data;
        FIELDS(data)
    };
    std::vector<QuestGroup> questGroups;

    struct Drawn {
        std::shared_ptr<Quest> quest;
        int poolIndex, groupIndex; // its group, and its place in there
    };
    std::vector<Drawn> BuildQuestList() const;
    // The next one of its group after that place.
    Drawn GetNewQuest(int poolIndex, int groupIndex) const;
    const QuestConfig* GetQuestConfig(const std::string& name) const; // null if unknown

    void UpdateData() override;
    FIELDS(questGroups)

private:
    Drawn FirstFrom(int poolIndex, int groupIndex) const; // that can still be done

    std::map<std::string, const QuestConfig*> dict;
};

} // namespace game
