/*
 * Runs the player's quest day on top of the saved QuestData. BeginDay pays out and replaces the
 * list when the day has changed, then opens what is unfinished so that it counts; sorting,
 * claiming, exchanging and the chests work on the same data afterwards. allQuest, groupIndices and
 * poolIndices are parallel: entry i of each belongs to the same quest, so whatever moves or
 * replaces one must do so in all three.
 */
#include "events/quests/quest_utility.h"

#include <algorithm>
#include <numeric>

#include "core/basics/date_time_utility.h"
#include "core/player/model.h"
#include "core/player/player_data.h"
#include "core/texts/custom_localization.h"
#include "engine/json.h"
#include "engine/lists.h"
#include "events/daily/midnight.h"
#include "events/quests/quest_pool.h"
#include "rewards/credit.h"

namespace game {
namespace {

QuestData& Data() { return PlayerData::Current().questData; }

void BuildQuestList() {
    QuestData& today = Data();
    today.unboxProgress1 = today.unboxProgress2 = today.unboxProgress3 = false;
    today.allQuest.clear();
    today.groupIndices.clear();
    today.poolIndices.clear();
    const QuestPool* pool = QuestPool::Instance();
    // Without a pool the day has empty lists; the old ones are already gone by now.
    if (!pool) return;
    for (QuestPool::Drawn& each : pool->BuildQuestList()) {
        today.allQuest.push_back(std::move(each.quest));
        today.groupIndices.push_back(each.groupIndex);
        today.poolIndices.push_back(each.poolIndex);
    }
}

// What was finished in time is the player's, also if nobody came to claim it.
void ClaimAll() {
    // Quests go first because chests look at the number of claimed ones: with 2 claimed and 1
    // finished, the first chest opens only after that claim. Claim and OpenChest skip what is not
    // due.
    for (const auto& quest : Data().allQuest) QuestUtility::Claim(*quest, 1);
    for (int chest = 0; chest < QuestUtility::ChestCount; chest++) QuestUtility::OpenChest(chest);
}

float PriorityOf(const Quest& quest) {
    // Lower comes first. Claimable is 0, unfinished lies above 0 and up to 10, claimed is 20: 3 of
    // 4 gives 2.5, 1 of 4 gives 7.5.
    if (!quest.IsCompleted()) return (1 - quest.Progress()) * 10;
    return quest.claimed ? 20 : 0;
}

// The same order for another list.
template <class T>
void Rearrange(std::vector<T>& list, const std::vector<size_t>& order) {
    std::vector<T> old = std::exchange(list, {});
    // A list shorter than the order is filled up with default values, so that old[from] stays in
    // range. An index may occur only once in the order, since its element is moved out: {2, 0, 1}
    // turns a, b, c into c, a, b.
    old.resize(order.size());
    for (size_t from : order) list.push_back(std::move(old[from]));
}

} // namespace

bool QuestUtility::Available() { return PlayerData::Current().match3Data.level > 4; }

bool QuestUtility::IsAnyClaimable() {
    return std::ranges::any_of(Data().allQuest, [](const auto& quest) { return quest->IsClaimable(); });
}

void QuestUtility::BeginDay() {
    std::string& drawnAt = Data().currentDateTime;
    const DateTime now = DateTimeUtility::GetUtcNow();
    if (drawnAt.empty() || DateTimeUtility::Get(drawnAt).Day() != now.Day()) {
        // ClaimAll must come before BuildQuestList, which empties the list and resets the chests.
        // Saving last covers the payout, the new date and the new list.
        ClaimAll();
        drawnAt = now.Text();
        BuildQuestList();
        Model::Instance().Save();
    }
    // Subscriptions are not part of a save, so this is needed at every start, for a loaded list as
    // for a new one.
    for (const auto& quest : Data().allQuest)
        if (!quest->IsCompleted()) quest->Open();
}

float QuestUtility::SecondsLeft() { return SecondsLeftOfDay(DateTimeUtility::GetUtcNow()); }

const std::vector<std::shared_ptr<Quest>>& QuestUtility::SortedQuests() {
    QuestData& today = Data();
    std::vector<size_t> order(today.allQuest.size());
    std::iota(order.begin(), order.end(), 0);
    // Sorting indices instead of quests gives one order that all three lists can follow. Quests of
    // equal priority keep their places from call to call.
    std::ranges::stable_sort(order, {}, [&](size_t i) { return PriorityOf(*today.allQuest[i]); });
    Rearrange(today.allQuest, order);
    Rearrange(today.groupIndices, order);
    Rearrange(today.poolIndices, order);
    return today.allQuest;
}

std::string QuestUtility::GetQuestDescription(const Quest& quest) {
    return CustomLocalization::GetWith(quest.config->text, quest.config->targetCount);
}

int QuestUtility::CountClaimed() {
    return int(std::ranges::count_if(Data().allQuest, [](const auto& quest) { return quest->claimed; }));
}

bool QuestUtility::Claim(Quest& quest, int multiplier) {
    if (!quest.IsClaimable()) return false;
    // Set before paying, so that a further call finds nothing to claim.
    quest.claimed = true;
    Credit({{RewardType::CurrencyGem, quest.config->rewardCount * multiplier}});
    return true;
}

void QuestUtility::Change(const std::shared_ptr<Quest>& quest) {
    QuestData& today = Data();
    const int i = engine::IndexIn(today.allQuest, quest);
    // A quest that is not in the list is ignored, and so is a finished one, whose reward would be
    // lost with it.
    if (i < 0 || quest->IsCompleted()) return;
    const auto next = QuestPool::Instance()->GetNewQuest(today.poolIndices[i], today.groupIndices[i]);
    today.allQuest[i] = next.quest;
    today.groupIndices[i] = next.groupIndex;
    // BeginDay opened only the quests of that moment; without this the new one would not count. It
    // starts from 0, whatever the old one had reached.
    next.quest->Open();
    Model::Instance().Save();
}

// ---- chests

namespace {

// How many claimed quests it takes, and the saved flag that remembers the opening.
struct Chest {
    int claimed;
    bool QuestData::* isOpened;
};
constexpr Chest Chests[QuestUtility::ChestCount] = {
    {3, &QuestData::unboxProgress1}, {7, &QuestData::unboxProgress2}, {10, &QuestData::unboxProgress3}};

std::vector<Reward> DrawContent(int chest) {
    using enum RewardType;
    const std::vector boosters{Match3BoosterBomb, Match3BoosterDisco, Match3BoosterVerticalRocket};
    const std::vector hammers{IngameBoosterM3Hammer, IngameBoosterM3PowerHammer};
    // The first chest holds one booster, the middle one a hammer, the last the stamina reward and
    // two different boosters.
    const bool isLast = chest == QuestUtility::ChestCount - 1;
    std::vector<Reward> goods;
    if (isLast) goods.push_back({CurrencyStaminaInf, 900});
    for (RewardType type : QuestUtility::GetRandoms(chest == 1 ? hammers : boosters, isLast ? 2 : 1))
        goods.push_back({type, 1});
    return goods;
}

} // namespace

bool QuestUtility::IsChestOpened(int chest) { return Data().*Chests[chest].isOpened; }

bool QuestUtility::CanOpenChest(int chest) {
    // Chests do not wait for each other: with 7 claimed, the second can open even if the first is
    // still shut.
    return !IsChestOpened(chest) && CountClaimed() >= Chests[chest].claimed;
}

std::vector<Reward> QuestUtility::OpenChest(int chest) {
    if (!CanOpenChest(chest)) return {};
    // The flag goes up before anything is credited, so a chest pays once per list. The goods
    // returned are already the player's.
    Data().*Chests[chest].isOpened = true;
    const std::vector<Reward> goods = DrawContent(chest);
    Credit(goods);
    return goods;
}

// ---- how saves know them

namespace {

struct QuestsAsText : QuestTexts {
    std::shared_ptr<Quest> Read(const Text& text) override {
        const QuestPool* pool = QuestPool::Instance();
        const QuestConfig* config = pool ? pool->GetQuestConfig(text.type) : nullptr;
        // An unknown name, or no pool, gives null rather than a quest without a config, which the
        // methods of Quest would dereference.
        if (!config) return {};
        auto quest = std::make_shared<Quest>();
        quest->config = config;
        // Brings back claimed and currentCount; the quest stays unopened until BeginDay.
        engine::FromJson(text.data, *quest);
        return quest;
    }

    Text Write(const Quest& quest) override { return {quest.config->name, engine::ToJson(quest)}; }
};

} // namespace

std::shared_ptr<QuestTexts> MakeQuestTexts() { return std::make_shared<QuestsAsText>(); }

} // namespace game
