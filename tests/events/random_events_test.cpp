/*
 * Plays hundreds of random steps over the event pop-ups and checks that no goods are lost, that
 * coins and boosters do not arrive unseen, and that the player can get out of whatever is open.
 * Each step opens a pop-up, presses something or calls Disturb, and Unseen then notes what a
 * reward pop-up displays. The member unseen holds the difference expected between goods owned and
 * goods shown; it is taken anew after a kill and after all pop-ups are torn down, where a turning
 * wheel may lose its prize.
 */
#include <numeric>

#include "core/inventory/player_inventory.h"
#include "core/player/model.h"
#include "events/daily/popup_pay_table.h"
#include "events/events_fixture.h"
#include "events/quests/quest_utility.h"
#include "rewards/random_presses.h"

using namespace game;

namespace {

// Presses whatever there is in the pop-ups of the events, and leaves the game, kills it and changes its clock
// meanwhile.
struct RandomEventsTest : EventsTest, RandomPresses {
    // All that the player has.
    static std::vector<int64_t> Goods() {
        auto& inventory = PlayerInventory::Instance();
        // The order matters to the callers: Unseen reads index 1 as coins and sums everything from
        // index 6 on as boosters, and Kill corrects index 2.
        std::vector<int64_t> goods{Player().gemCount,
                                   Player().cointCount,
                                   Player().freeGemAdCounter,
                                   Player().currentDailyBonusDay,
                                   QuestUtility::CountClaimed(),
                                   int64_t(Player().collector.claimedPacks.size())};
        for (auto type : {PowerupType::Hammer, PowerupType::PowerHammer})
            goods.push_back(inventory.OwnedCount(type));
        for (int type = 0; type < 3; type++)
            goods.push_back(inventory.OwnedCount(ZVMatch3::BoosterType(type)));
        return goods;
    }
    // The coins and boosters that no reward pop-up has shown. Nothing adds to them, but a wheel that is taken
    // away while it turns.
    int64_t Unseen() {
        const auto reward = dynamic_cast<PopupReward*>(Popup::PopupSystem::Instance()->TopPopup().Get());
        // Renaming the object marks the pop-up as counted. The exchange returns the old name, so
        // the items are added on the first call only, although this runs after every step.
        if (reward && std::exchange(reward->object->name, "seen") != "seen")
            for (const auto* row : {&reward->currencyRewards, &reward->playRewards})
                for (const auto& item : *row)
                    if (item->type != RewardType::CurrencyGem && !IsTime(item->type))
                        shown += std::stoi(item->countLabel->text.substr(1));
        const auto goods = Goods();
        // With 100 coins, 4 boosters and 30 goods shown so far this gives 74. A gift raises both
        // sides by the same amount, so the result stays put as long as each one is displayed.
        return goods[1] + std::accumulate(goods.begin() + 6, goods.end(), int64_t(0)) - shown;
    }
    int64_t shown = 0, unseen = 0;

    void Kill() {
        const auto before = Goods();
        const bool isNewCycle = Player().freeGemAdCounter == 0; // which is saved with the next gift
        BeginAgain();
        auto after = Goods();
        // A counter that went back to 0 is not in the save yet, so the restart may read the old
        // value, which is no loss.
        if (isNewCycle) after[2] = 0;
        EXPECT_EQ(after, before);
        Asked().store.outcome = PurchaseOutcome::Bought;
        QuestUtility::BeginDay();
        unseen = Unseen();
    }
    void Disturb() {
        // Five of the twelve outcomes disturb the game, and the other seven only let up to 2.9
        // seconds pass.
        switch (Random(12)) {
        case 0: return Kill();
        // The clock moves to anywhere between an hour back and almost 47 hours ahead, so days and
        // periods end at odd moments and time may run backwards.
        case 1: return SetNow(now.AddSeconds(Random(86400 * 2) - 3600));
        case 2: runner->SetInBackground(true); return runner->SetInBackground(false);
        case 3:
            Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
            unseen = Unseen();
            return;
        case 4: // a level is won
            Player().collector.itemCountTmp = Random(400);
            for (const auto& quest : Player().questData.allQuest) quest->currentCount += Random(3);
            Model::Instance().Save();
            return;
        default: return Run(0.1 * Random(30));
        }
    }
    // Whatever was open: in a while the player is rid of it.
    void LeaveAll() {
        // Forty rounds of 1.2 seconds are the limit; a pop-up still open after that counts as one
        // that holds the player.
        for (int i = 0; i < 40 && Top() != PopupType::None; i++) {
            if (IsPanelOpen()) ClosePanel(0);
            // An open pay table lies inside its pop-up and is closed by its own button first. A
            // reward is left by pressing, the rest by closing.
            const auto top = Popup::PopupSystem::Instance()->TopPopup();
            const auto table = top->object->Get<PopupPayTable>();
            if (Top() == PopupType::PopupReward)
                PressAnything();
            else if (table && table->look.panel->object->IsActive())
                table->look.close->Press();
            else
                Popup::PopupSystem::Instance()->ClosePopup();
            Run(1.2); // a pay table takes a second to leave
            Unseen();
        }
        EXPECT_EQ(Top(), PopupType::None);
    }
};

TEST_F(RandomEventsTest, NothingIsLostAndNobodyIsStuck) {
    Player().match3Data.level = 30;
    Player().gemCount = 500;
    Model::Instance().Save();
    // This first kill also sets things up: it begins the day's quests, lets purchases succeed and
    // takes the first value of unseen.
    Kill();
    for (int i = 0, steps = Number("STEPS", 400); i < steps && !HasFailure(); i++) {
        SCOPED_TRACE("step " + std::to_string(i));
        if (IsPanelOpen()) ClosePanel(Random(2));
        switch (Random(5)) {
        case 0:
            // While the top pop-up refuses to close, nothing is opened over it, and the step
            // passes without an action.
            if (auto top = Popup::PopupSystem::Instance()->TopPopup(); top && !top->CanClose()) break;
            OpenOneOf({PopupType::PopupDailyBonus, PopupType::PopupSpin, PopupType::PopupSlotMachine,
                       PopupType::PopupFreeGemAds, PopupType::PopupDailyQuest, PopupType::PopupCollector});
            break;
        case 1: Disturb(); break;
        default: PressAnything(); Run(0.1 * Random(8));
        }
        Unseen();
        if (i % 40 == 39) LeaveAll();
        // A prize can be owned before its reward pop-up appears, so the balance is compared only
        // when nothing is open.
        if (Top() == PopupType::None) EXPECT_EQ(Unseen(), unseen);
    }
}

} // namespace
