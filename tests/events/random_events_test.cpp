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
    static std::vector<std::int64_t> Goods() {
        auto& inventory = PlayerInventory::Instance();
        std::vector<std::int64_t> goods{Player().gemCount,
                                        Player().cointCount,
                                        Player().freeGemAdCounter,
                                        Player().currentDailyBonusDay,
                                        QuestUtility::CountClaimed(),
                                        std::int64_t(Player().collector.claimedPacks.size())};
        for (auto type : {PowerupType::Hammer, PowerupType::PowerHammer})
            goods.push_back(inventory.OwnedCount(type));
        for (int type = 0; type < 3; ++type)
            goods.push_back(inventory.OwnedCount(ZVMatch3::BoosterType(type)));
        return goods;
    }
    void Kill() {
        const auto before = Goods();
        const bool isNewCycle = Player().freeGemAdCounter == 0; // which is saved with the next gift
        BeginAgain();
        auto after = Goods();
        if (isNewCycle) after[2] = 0;
        EXPECT_EQ(after, before);
        Asked().store.outcome = PurchaseOutcome::Bought;
        QuestUtility::BeginDay();
    }
    void Disturb() {
        switch (Random(12)) {
        case 0: return Kill();
        case 1: return SetNow(now.AddSeconds(Random(86400 * 2) - 3600));
        case 2: runner->SetInBackground(true); return runner->SetInBackground(false);
        case 3: return Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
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
        for (int i = 0; i < 40 && Top() != PopupType::None; ++i) {
            if (IsPanelOpen()) ClosePanel(0);
            const auto top = Popup::PopupSystem::Instance()->TopPopup();
            const auto table = top->object->Get<PopupPayTable>();
            if (Top() == PopupType::PopupReward)
                PressAnything();
            else if (table && table->look.panel->object->IsActive())
                table->look.close->Press();
            else
                Popup::PopupSystem::Instance()->ClosePopup();
            Run(1.2); // a pay table takes a second to leave
        }
        EXPECT_EQ(Top(), PopupType::None);
    }
};

TEST_F(RandomEventsTest, NothingIsLostAndNobodyIsStuck) {
    Player().match3Data.level = 30;
    Player().gemCount = 500;
    Model::Instance().Save();
    Kill();
    for (int i = 0, steps = Number("STEPS", 400); i < steps && !HasFailure(); i++) {
        SCOPED_TRACE("step " + std::to_string(i));
        if (IsPanelOpen()) ClosePanel(Random(2));
        switch (Random(5)) {
        case 0:
            OpenOneOf({PopupType::PopupDailyBonus, PopupType::PopupSpin, PopupType::PopupSlotMachine,
                       PopupType::PopupFreeGemAds, PopupType::PopupDailyQuest, PopupType::PopupCollector});
            break;
        case 1: Disturb(); break;
        default: PressAnything(); Run(0.1 * Random(8));
        }
        if (i % 40 == 39) LeaveAll();
    }
}

} // namespace
