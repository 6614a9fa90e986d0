/*
 * Checks the daily quests from the draw to the payment: which ten are drawn, how long a list
 * lasts, how game events raise a count, and what claims, chests, ads and changes do to the
 * player's goods. Tests of the list call BeginDay to fill it, often set counts directly, and then
 * go through QuestUtility or press buttons in the real pop-up. The player, the pool and the event
 * observer are reached through global accessors, so what a test sets there is seen by the pop-up
 * and by the utilities alike. Where days matter, SetNow has to come before BeginDay, which
 * compares dates.
 */
#include <numeric>

#include "core/inventory/player_inventory.h"
#include "core/player/model.h"
#include "engine/lists.h"
#include "events/events_fixture.h"
#include "events/quests/global_event_observer.h"
#include "events/quests/popup_quest.h"
#include "events/quests/quest_pool.h"
#include "events/quests/quest_utility.h"
#include "match3/board/interfaces/board_listeners.h"
#include "rewards/give_rewards.h"

using namespace game;
using Kind = QuestConfig::Kind;

namespace {

struct QuestsTest : EventsTest {
    // At level 5 quests count events, while at level 4 they do not yet, as EachCountsWhatItAsksFor
    // shows for both.
    QuestsTest() { Player().match3Data.level = 5; }

    static auto& Quests() { return Player().questData.allQuest; }
    static std::vector<std::string> Names() {
        std::vector<std::string> names;
        for (const auto& quest : Quests()) names.push_back(quest->config->name);
        return names;
    }
    // Finishes the half-open range, so Finish(0, 3) touches rows 0, 1 and 2. The count is written
    // without any event, so an open pop-up does not hear of it, and claimed is left as it was.
    static void Finish(size_t from, size_t end) {
        for (size_t i = from; i < end; i++) Quests()[i]->currentCount = Quests()[i]->config->targetCount;
    }
    // Adds up booster types 0 to 2, so that a test can see that a chest paid one without knowing
    // which type it was.
    static int64_t StartBoosters() {
        int64_t owned = 0;
        for (int type = 0; type < 3; type++)
            owned += PlayerInventory::Instance().OwnedCount(ZVMatch3::BoosterType(type));
        return owned;
    }
    auto Open() { return EventsTest::Open<PopupQuest>(PopupType::PopupDailyQuest); }
    // Else a change would bring the same one again.
    static void ExpectAllInTheirPlaces() {
        const QuestData& data = Player().questData;
        // The two index lists run parallel to the quests: for row i they name the group and the
        // place in it that its config came from. Addresses are compared, so the config must be the
        // pool's own entry and not an equal copy. Whatever reorders the quests has to reorder both
        // lists as well.
        for (size_t i = 0; i < Quests().size(); i++) {
            const auto& group = QuestPool::Instance()->questGroups.at(size_t(data.poolIndices.at(i)));
            EXPECT_EQ(Quests()[i]->config, &group.data.at(size_t(data.groupIndices.at(i)))) << i;
        }
    }
};

TEST_F(QuestsTest, ADayHasTenFromTheRightGroups) {
    const QuestPool& pool = *QuestPool::Instance();
    ASSERT_EQ(pool.questGroups.size(), 14u);
    // The draw is random, so the rules are checked on a hundred lists and not on one.
    for (int draw = 0; draw < 100; draw++) {
        const auto list = pool.BuildQuestList();
        std::vector<int> groups;
        for (const auto& each : list) {
            groups.push_back(each.poolIndex);
            EXPECT_EQ(each.quest->config, &pool.questGroups[each.poolIndex].data[each.groupIndex]);
        }
        EXPECT_THAT(std::vector(groups.begin(), groups.begin() + 3), testing::ElementsAre(0, 1, 2));
        // Sorting brings equal groups together, so that unique leaves ten only if ten different
        // groups took part. With groups 0, 1 and 2 fixed and two out of 3 to 6, the other five
        // come from groups 7 to 13.
        std::sort(groups.begin(), groups.end());
        EXPECT_EQ(std::unique(groups.begin(), groups.end()) - groups.begin(), 10);
        EXPECT_EQ(std::ranges::count_if(groups, [](int group) { return group >= 3 && group < 7; }), 2);
    }
    for (const auto& group : pool.questGroups) {
        EXPECT_GT(group.data.size(), 1u) << "changing a quest brings it back";
        for (const QuestConfig& config : group.data) {
            // A text key that comes back unchanged counts as one without a text.
            EXPECT_NE(CustomLocalization::Get(config.text), config.text) << config.name;
            EXPECT_EQ(pool.GetQuestConfig(config.name), &config) << "a name must be the only one of its kind";
        }
    }
}

TEST_F(QuestsTest, WithoutTheirTableADayHasNone) {
    // A second app with a data folder of its own and the bare test folder for assets stands in
    // front of the fixture's one, so BeginDay has to cope with a missing table by leaving the list
    // empty.
    engine::App own({.dataFolder = folder + "/own", .assetsFolder = folder});
    QuestUtility::BeginDay();
    EXPECT_TRUE(Quests().empty());
}

TEST_F(QuestsTest, AListIsKeptUntilTheFirstStartOnAnotherDate) {
    SetNow(DateTime::On(2026, 3, 10, 23));
    QuestUtility::BeginDay();
    Quests()[0]->currentCount = 1;
    Quests()[1]->claimed = true;
    const auto names = Names();
    Model::Instance().Save();

    // The date is still the same, so the restart must bring back the same quests with their counts
    // and claims.
    BeginAgain();
    QuestUtility::BeginDay();
    EXPECT_EQ(Names(), names);
    EXPECT_EQ(Quests()[0]->currentCount, 1);
    EXPECT_TRUE(Quests()[1]->claimed);

    // This flag and the claim on row 1 belong to the old list and must go when it is replaced.
    Player().questData.unboxProgress1 = true;
    // Two new dates in a row replace the list twice. The size of ten below shows that a new list
    // takes the place of the old one and is not added to it.
    for (int day : {11, 12}) {
        SetNow(DateTime::On(2026, 3, day));
        QuestUtility::BeginDay();
        ExpectAllInTheirPlaces();
    }
    EXPECT_EQ(Quests().size(), 10u);
    EXPECT_FALSE(Player().questData.unboxProgress1);
    EXPECT_FALSE(Quests()[1]->claimed);
}

TEST_F(QuestsTest, WhatWasFinishedIsPaidThoughItsDayIsOver) {
    SetNow(DateTime::On(2026, 3, 10, 23, 55));
    // Local time becomes 15:55, yet the pop-up must show five minutes left: the day ends at
    // midnight of the game's clock and not of the player's.
    app->clock.SetLocalOffset(-8 * 3600 * engine::TicksPerSecond); // in the afternoon
    QuestUtility::BeginDay();
    Finish(0, 3);
    QuestUtility::Claim(*Quests()[0], 1);
    // Row 0 is paid already, so only the rewards of rows 1 and 2 are still owed. They were
    // finished but never claimed, and the next day's start has to pay them along with the chest
    // for three.
    const int gems = Player().gemCount + Quests()[1]->config->rewardCount + Quests()[2]->config->rewardCount;
    const int64_t boosters = StartBoosters();
    EXPECT_EQ(Open()->look.timeText->GetText(), "00:05:00");
    Model::Instance().Save();

    SetNow(DateTime::On(2026, 3, 11, 0, 1));
    // The second start proves that the payment itself was saved: if the old list came back, gems
    // and boosters would be paid twice.
    for (int start = 0; start < 2; start++) {
        BeginAgain();
        QuestUtility::BeginDay();
        EXPECT_FALSE(QuestUtility::IsAnyClaimable());
        EXPECT_EQ(Player().gemCount, gems);
        EXPECT_EQ(StartBoosters(), boosters + 1) << "from the chest for three";
    }
}

TEST_F(QuestsTest, EachCountsWhatItAsksFor) {
    auto& events = GlobalEventObserver::Instance();
    using enum ZVMatch3::ChipType;
    const auto win = [&](int moves) { events.FinishLevelEvent(true, moves); };
    const auto lose = [&] { events.FinishLevelEvent(false, 0); };
    // Each case gives a quest, the events that happen to it and the count expected at level 5. A
    // loss sets a streak back, so win, win, loss, win leaves 1; a streak that has reached its
    // target of 2 keeps it through a further win and a loss. Gems earned ignore what is spent: 9
    // and 5 make 14 although 3 went in between.
    const struct {
        const char* what;
        QuestConfig config;
        std::function<void()> happens;
        int count;
    } cases[] = {
        {"wins", {.kind = Kind::LevelFinish}, [&] { win(0), lose(), win(3); }, 2},
        {"wins with moves left",
         {.kind = Kind::LevelFinish, .targetRemainingMove = 5},
         [&] { win(4), win(5), lose(); },
         1},
        {"a streak",
         {.kind = Kind::LevelFinish, .withStreak = true},
         [&] { win(0), win(0), lose(), win(0); },
         1},
        {"a finished streak",
         {.kind = Kind::LevelFinish, .targetCount = 2, .withStreak = true},
         [&] { win(0), win(0), win(0), lose(); },
         2},
        {"losses", {.kind = Kind::LevelFinish, .mustWin = false}, [&] { win(0), lose(); }, 1},
        {"gems earned",
         {.kind = Kind::GemChange},
         [&] { Player().AddGem(9), Player().AddGem(-3), Player().AddGem(5); },
         14},
        {"gems spent",
         {.kind = Kind::GemChange, .earnsGems = false},
         [&] { Player().AddGem(9), Player().AddGem(-3); },
         3},
        {"bombs",
         {.kind = Kind::TriggerSpecialBomb, .bombTypes = {Bomb}},
         [&] {
             for (auto type : {Bomb, DiscoBall, Bomb}) events.TriggerSpecialBombEvent(type);
         },
         2},
        {"hammers",
         {.kind = Kind::UseInGameBooster, .ingameBoosters = {Match3::BoosterType::M3Hammer}},
         [&] {
             const auto& used = ZVMatch3::BoardListeners::Instance().hammerUsed;
             used(PowerupType::Hammer), used(PowerupType::PowerHammer), used(PowerupType::Hammer);
         },
         2},
        {"start boosters",
         {.kind = Kind::UseHeadStartBooster,
          .headStartBoosters = {Match3::HeadStartBoosterType::DiscoBooster}},
         [&] {
             const auto& used = ZVMatch3::BoardListeners::Instance().startBoosterUsed;
             using enum ZVMatch3::BoosterType;
             used(DiscoBooster), used(BombBooster), used(DiscoBooster);
         },
         2},
        {"furniture", {.kind = Kind::Decor}, [&] { events.DecorUnlockEvent(); }, 1},
    };
    for (int level : {4, 5})
        for (const auto& each : cases) {
            Player().match3Data.level = level;
            Player().gemCount = 100;
            // The quest holds a pointer to this copy. It is declared before the quest, so it is
            // destroyed after it.
            QuestConfig config = each.config;
            // A target of 1 would be reached by the first event, and a case that expects 2 could
            // not tell whether the second was counted. With 10 there is room, and a single event
            // may still pass the target, as 9 + 5 gems do.
            if (config.targetCount == 1) config.targetCount = 10;
            auto quest = std::make_shared<Quest>();
            quest->config = &config;
            quest->Open();
            quest->Open(); // counts no more for that
            each.happens();
            EXPECT_EQ(quest->currentCount, level == 4 ? 0 : each.count) << each.what;
            // Closing must end the listening, so the same events once more leave the count where
            // it was.
            quest->Close();
            each.happens();
            EXPECT_EQ(quest->currentCount, level == 4 ? 0 : each.count) << each.what << ", closed";
        }
}

TEST_F(QuestsTest, NoneAsksForMoreFurnitureThanIsLeft) {
    int left = 30;
    // The pool asks this function how much furniture is left. It captures the variable by
    // reference, so each assignment in the loop below takes effect at once.
    GlobalEventObserver::Instance().furnitureLeft = [&] { return left; };
    const QuestPool& pool = *QuestPool::Instance();
    const auto asked = [](const QuestPool::Drawn& drawn) {
        const QuestConfig& config = *drawn.quest->config;
        return config.kind == Kind::Decor ? config.targetCount : 0;
    };
    // Each pair holds the furniture left and the largest target that may then appear. With 4 left
    // a target of 3 is still drawn but 5 is not; with 1 left no furniture quest comes at all.
    for (const auto& [things, most] : {std::pair(30, 5), {4, 3}, {1, 0}, {0, 0}}) {
        left = things;
        int drawn = 0, changed = 0;
        // Row 1 of a list comes from group 1, as the first test checks, and that is the group with
        // the furniture quests looked at here. Fifty draws make it all but certain that the
        // largest allowed target turns up, which the equality below needs.
        for (int draw = 0; draw < 50; draw++) drawn = std::max(drawn, asked(pool.BuildQuestList().at(1)));
        for (int place = 0; place < int(pool.questGroups[1].data.size()); place++) {
            const auto next = pool.GetNewQuest(1, place);
            EXPECT_NE(next.groupIndex, place) << "changing it brings it back";
            changed = std::max(changed, asked(next));
        }
        EXPECT_EQ(drawn, most) << things;
        EXPECT_EQ(changed, most) << things;
    }
}

TEST_F(QuestsTest, WhoLacksBoostersCanChangeToOneThatOnlyTakesPlaying) {
    // Both kinds use up boosters, so changing from one of them to the other would not help a
    // player who has none.
    const auto takesBoosters = [](const QuestConfig& config) {
        return config.kind == Kind::UseHeadStartBooster || config.kind == Kind::UseInGameBooster;
    };
    const QuestPool& pool = *QuestPool::Instance();
    for (int group = 0; group < int(pool.questGroups.size()); group++) {
        const auto& quests = pool.questGroups[group].data;
        for (int place = 0; place < int(quests.size()); place++)
            if (takesBoosters(quests[place])) {
                EXPECT_FALSE(takesBoosters(*pool.GetNewQuest(group, place).quest->config))
                    << quests[place].name;
            }
    }
}

TEST_F(QuestsTest, TheThirdClaimOpensItsChestByItself) {
    QuestUtility::BeginDay();
    Finish(0, 3);
    Player().gemCount = 0;
    auto popup = Open();
    EXPECT_GT(popup->rows[0].claimButton->label->object->LocalScale().x, 1) << "it beckons";
    int gems = 0;
    // A claimed quest moves to the end, so the next finished one comes up into row 0 and the same
    // button serves for all three. The claimed ones are found at rows 9, 8 and 7.
    for (int claim = 0; claim < 3; claim++) {
        const auto quest = Quests()[0];
        gems += quest->config->rewardCount;
        EXPECT_EQ(popup->rows[0].rewardText->GetText(), fmt::format("x{}", quest->config->rewardCount));
        popup->rows[0].claimButton->Press();
        EXPECT_EQ(Player().gemCount, gems);
        EXPECT_EQ(Quests()[9 - claim], quest) << "it goes to the end";
        // A second claim before the gems have landed must pay nothing.
        popup->OnClaim(0); // gems are flying
        EXPECT_EQ(Player().gemCount, gems);
        // The third round stops before time passes, so that the lines below can catch the chest
        // still closed and then see it open within 0.3 seconds.
        if (claim == 2) break;
        Run(2);
        EXPECT_TRUE(popup->CanClose());
    }
    EXPECT_FALSE(QuestUtility::IsChestOpened(0));
    Run(0.3);
    EXPECT_TRUE(QuestUtility::IsChestOpened(0));
    EXPECT_EQ(Top(), popup->type) << "gems still fly to its counter";
    EXPECT_TRUE(popup->look.gift3QuestButton->object->IsActive()) << "until its gift is shown";
    Run(2);
    CollectReward();
    EXPECT_FALSE(popup->look.gift3QuestButton->object->IsActive());
    // Only three quests are claimed, so the chest for seven must not react to its button.
    popup->look.gift7QuestButton->Press();
    EXPECT_FALSE(QuestUtility::IsChestOpened(1));
    popup->look.close->Press();
    Run(0.5);
    EXPECT_EQ(Top(), PopupType::None);

    // With every claim set by hand, merely opening the pop-up has to open the two chests that are
    // left.
    for (const auto& quest : Quests()) quest->claimed = true;
    Open();
    for (int chest : {1, 2}) EXPECT_TRUE(QuestUtility::IsChestOpened(chest)) << chest;
}

TEST_F(QuestsTest, TheyHearOfGemsThatAreBoughtOverThem) {
    QuestUtility::BeginDay();
    auto popup = Open();
    for (const auto& button : {popup->rows[0].claimButton, popup->rows[0].claimButtonX2})
        EXPECT_FALSE(button->object->IsActive());
    // The last row is finished behind the pop-up's back. Telling the gem counter makes it refresh
    // its rows too, and the finished quest then shows up in row 0 with a claim button instead of a
    // change button.
    Quests()[9]->currentCount = Quests()[9]->config->targetCount;
    Player().gemCount = 1500;
    TellCounter(RewardType::CurrencyGem);
    EXPECT_EQ(popup->look.gemCountText->GetText(), "1500");
    EXPECT_TRUE(popup->rows[0].claimButton->object->IsActive());
    EXPECT_FALSE(popup->rows[0].changeButton->object->IsActive());
}

TEST_F(QuestsTest, ADamagedSaveDoesNotKeepThemAway) {
    QuestUtility::BeginDay();
    // The quests stay while their parallel list of groups is emptied, so the two no longer match
    // in length. The pop-up must open all the same, with ten quests.
    Player().questData.poolIndices.clear();
    Model::Instance().Save();
    BeginAgain();
    EXPECT_TRUE(Open());
    EXPECT_EQ(Quests().size(), 10u);
}

TEST_F(QuestsTest, MidnightClosesItOnceTheGemsHaveLanded) {
    QuestUtility::BeginDay();
    Finish(0, 1);
    auto popup = Open();
    Run(1);
    // The clock stands 0.2 seconds before midnight. The next half second crosses it while the gems
    // are still flying, so the pop-up has to stay until they have landed.
    SetNow(DateTime::On(2026, 3, 10, 23).AddSeconds(3599.8));
    popup->OnClaim(0);
    Run(0.5);
    EXPECT_EQ(Top(), PopupType::PopupDailyQuest);
    Run(2);
    EXPECT_EQ(Top(), PopupType::None);
}

TEST_F(QuestsTest, ChestsPayOnce) {
    QuestUtility::BeginDay();
    const int64_t before = StartBoosters();
    // The chests open at 3, 7 and 10 claims. In each round all three are tried twice, also those
    // that are not due yet, and still only three boosters and 900 seconds of endless stamina may
    // come out.
    for (int claimed : {3, 7, 10}) {
        Finish(0, size_t(claimed));
        for (int i = 0; i < claimed; i++) Quests()[i]->claimed = true;
        for (int time = 0; time < 2; time++)
            for (int chest = 0; chest < 3; chest++) QuestUtility::OpenChest(chest);
    }
    EXPECT_EQ(StartBoosters(), before + 3);
    EXPECT_EQ(Player().stamina.GetInfinityRemainingTime(), 900);
    BeginAgain();
    EXPECT_TRUE(QuestUtility::IsChestOpened(2));
}

TEST_F(QuestsTest, AnAdDoublesAReward) {
    QuestUtility::BeginDay();
    // Rows 8 and 9 are finished, and opening the pop-up brings them to the top. Each round below
    // therefore finds its quest in row 0.
    Finish(8, 10);
    int gems = Player().gemCount = 0;
    auto popup = Open();
    // In the second round the pop-up is closed between the press and the end of the ad; the
    // doubled reward must arrive nevertheless.
    for (bool isClosedMeanwhile : {false, true}) {
        gems += 2 * Quests()[0]->config->rewardCount;
        popup->rows[0].claimButtonX2->Press();
        if (isClosedMeanwhile) popup->look.close->Press();
        Watch();
        EXPECT_EQ(Player().gemCount, gems);
        Run(3);
    }
}

TEST_F(QuestsTest, AnAdChangesAQuest) {
    QuestUtility::BeginDay();
    // One finished quest is needed for the last part: the pop-up puts it in front, and Change must
    // refuse it there.
    Finish(9, 10);
    auto popup = Open();
    const auto& groups = Player().questData.poolIndices;
    // The list of groups is reordered together with the quests, so the place of group 0 in it is
    // also the row to press.
    const size_t row = size_t(std::ranges::find(groups, 0) - groups.begin()); // wins
    const auto old = Quests().at(row);
    Quests().at(row + 1)->currentCount = 1; // nearer to its end than a new one
    popup->rows[row].changeButton->Press();
    Watch();
    EXPECT_FALSE(engine::Contains(Quests(), old));
    ExpectAllInTheirPlaces();
    // The new quest must be listening from the moment it is put in, so a level won right after the
    // change already counts.
    GlobalEventObserver::Instance().FinishLevelEvent(true, 0);
    EXPECT_EQ(Quests()[row]->currentCount, 1);
    const auto names = Names();
    for (const auto& quest : {old, Quests().front()}) QuestUtility::Change(quest); // gone, and finished
    BeginAgain();
    EXPECT_EQ(Names(), names);
}

} // namespace
