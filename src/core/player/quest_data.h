#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/fields.h"

namespace game {

class Quest; // made and known by the daily quests

// The player's daily quests. Between saves the live quests count; the save holds them as texts.
struct QuestData {
    std::string currentDateTime;                                                 // UTC: when they were drawn
    bool unboxProgress1 = false, unboxProgress2 = false, unboxProgress3 = false; // chests opened
    std::vector<std::string> data;                                               // each quest's text
    std::vector<std::string> types; // the name of its configuration
    std::vector<int> groupIndices;  // its place in the group it was drawn from
    std::vector<int> poolIndices;   // which group that is

    std::vector<std::shared_ptr<Quest>> allQuest; // all five lists have the same order

    static void Fields(engine::Fields<QuestData>& f);
};

// How the player's save turns quests into text and back. The daily quests set it as the app starts;
// without it the texts stay as they are.
struct QuestTexts {
    struct Text {
        std::string type, data;
    };
    virtual ~QuestTexts() = default;
    virtual std::shared_ptr<Quest> Read(const Text& text) = 0; // none if the type is unknown
    virtual Text Write(const Quest& quest) = 0;
};

} // namespace game
