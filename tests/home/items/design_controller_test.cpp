/*
 * Plays through the shop of a room: things are offered in order, paid for, given a look, and
 * restored after a restart. The fixture builds a room from a design, hands its records to the
 * model and then starts the controller on the same items. Paying and choosing a look are separate
 * steps, and most checks turn on what holds between them. The player's data outlives a restart,
 * while the room and the controller are built anew.
 */
#include "core/player/model.h"
#include "core/run_fixture.h"
#include "events/quests/global_event_observer.h"
#include "home/items/design_controller.h"
#include "home/items/room_design.h"

using namespace Decor;
using game::Currency;
using game::CurrencyType;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

game::PlayerData& Player() { return game::PlayerData::Current(); }

// A room of things that cost 100 coins and have three looks: a free one, one for 5 gems, one for an ad.
RoomDesign RoomOf(std::initializer_list<const char*> ids) {
    // Looks are indexed in the order given here: 0 is free, 1 costs 5 gems, 2 costs an ad. The
    // tests pass these indexes to Apply.
    RoomDesign room;
    for (const char* id : ids) {
        DecompressedDesignItem item;
        item.id = id;
        item.costToUnlock = {CurrencyType::Coin, 100};
        item.variantCosts = {{CurrencyType::None, 0}, {CurrencyType::Gem, 5}, {CurrencyType::Ads, 1}};
        room.items.push_back(item);
    }
    return room;
}

// Holds one room with its shop, and short forms of what a player does there: Pay buys an item by
// its index in the design, Apply picks a look for the item selected.
struct ShopTest : RunTest {
    void Enter(const RoomDesign& design) {
        // The order matters: the room creates the records, the model must hold them before
        // anything is saved, and the controller gets the items last, once its two events are
        // connected.
        room = engine::Instantiate(engine::Template<RoomView>(
            "room", [design](engine::Builder& build) { return RoomRecipe(build, design); }));
        std::vector<std::shared_ptr<game::DesignItemData>> records;
        for (const auto& item : room->items) records.push_back(item->primaryData);
        game::Model::Instance().UpdateCurrentRoomItemData(records);
        shop = app->scenes.Active().root->NewChild("shop").Add<DesignController>();
        shop->UnlockItemFinishEvent = {shop, [this](DesignController&, engine::Ref<DesignItemView> item) {
                                           bought.push_back(item->Id());
                                       }};
        shop->UnlockItemFailedEvent = {shop, [this](DesignController&) { refusals++; }};
        shop->Initialize(room->items);
    }
    // What a kill leaves.
    void EnterAgain(const RoomDesign& design) {
        Restart();
        Enter(design);
    }

    bool Pay(size_t item) {
        shop->OnDesignIconTouched(room->items.at(item));
        // The confirmation runs just when the condition holds, so false means that one of the two
        // steps refused.
        return shop->ItemUnlockCondition() && shop->ItemUnlockConfirmed();
    }
    void Apply(int look) {
        // The change shows the look, the validation pays for it and keeps it. Without the second
        // call a look is merely tried on.
        shop->ChangeItemVariant(look);
        shop->ApplyItemVariantValidate([] {});
    }
    std::vector<std::string> Offered() const {
        std::vector<std::string> ids;
        // An icon's parent carries the item's id as its name, so the list reads as ids in the
        // order of the icons.
        for (const auto& icon : shop->activeIconList) ids.push_back(icon->Parent()->name);
        return ids;
    }
    std::vector<game::UnlockedDesignItemData> Saved() {
        // Returns a copy, so a result taken earlier doesn't follow later changes.
        return Player().brightnestData.GetCurrentUnlockedRoomData()->boughtItemData;
    }

    engine::Ref<RoomView> room;
    engine::Ref<DesignController> shop;
    // Enter sets neither this nor the count of refusals back, so both add up over restarts within
    // a test.
    std::vector<std::string> bought;
    int refusals = 0;
};

TEST_F(ShopTest, AnItemIsPaidAndThenBoughtWithItsFirstLook) {
    Enter(RoomOf({"a", "b", "c", "d", "e", "f", "g", "h", "i", "j"}));
    // Ten items could be bought, but four are offered at a time.
    EXPECT_THAT(Offered(), ElementsAre("a", "b", "c", "d"));
    int counted = 0; // for the quests
    game::GlobalEventObserver::Instance().DecorUnlockEvent += [&] { counted++; };
    EXPECT_TRUE(Pay(1));
    EXPECT_EQ(counted, 1);
    EXPECT_EQ(Player().cointCount, 250);
    // The paid item keeps its icon until a look is chosen, and the next one already joins the
    // list, so there are five for a while.
    EXPECT_THAT(Offered(), ElementsAre("a", "b", "c", "d", "e"));
    EXPECT_FALSE(room->items[4]->icon->IsActive()); // not before a look is chosen
    EXPECT_THAT(bought, IsEmpty());
    EXPECT_FALSE(Pay(1)); // it is paid already

    Apply(0);
    EXPECT_THAT(Offered(), ElementsAre("a", "c", "d", "e"));
    EXPECT_THAT(bought, ElementsAre("b"));
    ASSERT_THAT(Saved(), SizeIs(1));
    EXPECT_EQ(Saved()[0].id, "b");
    // The first look is free, so the second step leaves the coins as they were.
    EXPECT_EQ(Player().cointCount, 250);
}

TEST_F(ShopTest, ItemsComeInTheirOrder) {
    RoomDesign design = RoomOf({"floor", "rug", "lamp", "cat"});
    // Two kinds of link form one chain: floor, rug and lamp by previousId, and the cat by
    // unlockDependencies.
    design.items[1].previousId = "floor";
    design.items[2].previousId = "rug";
    design.items[3].unlockDependencies = {"lamp"};
    Enter(design);
    EXPECT_THAT(Offered(), ElementsAre("floor"));
    Pay(0);
    EXPECT_THAT(Offered(), ElementsAre("floor", "rug")); // what is paid counts
    Apply(0);
    Pay(1);
    Apply(0);
    // The last two come in any order, but never without what they need.
    EXPECT_THAT(Offered(), ElementsAre("lamp"));
    Pay(2);
    EXPECT_THAT(Offered(), ElementsAre("lamp", "cat"));
    Apply(0);
    // The lamp's purchase was saved, so after the restart the cat is still free to be bought and
    // nothing else is offered.
    EnterAgain(design);
    EXPECT_THAT(Offered(), ElementsAre("cat"));
}

TEST_F(ShopTest, TakesWhatItCostsOrNothing) {
    struct Case {
        Currency cost;
        int coins, gems;
        bool isSubscriber, isPaid;
        int coinsAfter, gemsAfter;
    };
    // The discount holds for coins: 4 coins buy what costs 5, but a subscriber with 4 gems can't
    // pay a price of 5 gems.
    for (const Case& c : {
             Case{{CurrencyType::Coin, 5}, 5, 0, false, true, 0, 0},
             Case{{CurrencyType::Coin, 5}, 4, 9, false, false, 4, 9},
             Case{{CurrencyType::Coin, 5}, 4, 9, true, true, 0, 9}, // subscribers pay four fifths
             Case{{CurrencyType::Gem, 5}, 9, 5, true, true, 9, 0},
             Case{{CurrencyType::Gem, 5}, 9, 4, true, false, 9, 4},
             Case{{CurrencyType::Gem, 0}, 0, 0, false, true, 0, 0},
             Case{{CurrencyType::Ads, 1}, 9, 9, false, false, 9, 9},
         }) {
        Restart();
        // Records survive a restart, so the sofa of an earlier case would count as bought already.
        Player().brightnestData.GetCurrentUnlockedRoomData()->boughtItemData.clear();
        Player().cointCount = c.coins;
        Player().gemCount = c.gems;
        Player().isSeniorMember = c.isSubscriber;
        Player().subSeniorMemberTime = c.isSubscriber ? "2026-12-01 00:00:00" : "";
        RoomDesign design = RoomOf({"sofa"});
        design.items[0].costToUnlock = c.cost;
        Enter(design);
        EXPECT_EQ(Pay(0), c.isPaid) << c.cost.value;
        EXPECT_EQ(Player().cointCount, c.coinsAfter);
        EXPECT_EQ(Player().gemCount, c.gemsAfter);
        const bool canBeEarned = c.cost.type == CurrencyType::Coin; // by playing
        // Reads the count and sets it to zero for the next case. One refusal is expected if coins
        // are lacking, none if gems or an ad are.
        EXPECT_EQ(std::exchange(refusals, 0), !c.isPaid && canBeEarned) << c.cost.value;
    }
}

TEST_F(ShopTest, AKillLosesNothingThatWasPaid) {
    const RoomDesign design = RoomOf({"sofa", "lamp"});
    Enter(design);
    Player().gemCount = 5;
    Pay(0);
    // Look 2 is shown but never validated, so the restart has to bring back look 0.
    shop->ChangeItemVariant(2); // tried, not owned

    EnterAgain(design);
    EXPECT_EQ(Player().cointCount, 250);
    EXPECT_TRUE(room->items[0]->IsUnlocked());
    EXPECT_EQ(room->items[0]->primaryData->variantIndex, 0);
    EXPECT_EQ(room->items[0]->subVisualSpriteRenderers[0]->sprite,
              room->items[0]->subVisuals[0].collectionOfVariant[0].sprite);
    // The item counts as unlocked through its payment alone, since no look was ever applied to it.
    EXPECT_EQ(shop->GetUnlockedItemCount(), 1);

    Player().gemCount = 5;
    shop->OnDesignItemTouched(room->items[0]);
    // Look 1 takes all 5 gems, and the restart below must keep both the look and the empty purse.
    Apply(1);
    EXPECT_EQ(Player().gemCount, 0);
    EnterAgain(design);
    EXPECT_EQ(Player().gemCount, 0);
    EXPECT_EQ(room->items[0]->primaryData->variantIndex, 1);
    EXPECT_EQ(room->items[0]->subVisualSpriteRenderers[0]->sprite, engine::GetSprite("sofa_1"));
    Player().gemCount = 5;
    // Going back and forth between looks that were paid for must not charge the 5 gems again.
    for (int look : {0, 1}) {
        shop->OnDesignItemTouched(room->items[0]);
        Apply(look);
    }
    EXPECT_EQ(Player().gemCount, 5) << "both are owned";
}

TEST_F(ShopTest, LooksThatAreTriedDoNotStay) {
    Enter(RoomOf({"sofa"}));
    Pay(0);
    Apply(0);
    shop->OnDesignItemTouched(room->items[0]);
    Apply(1); // no gems: the picker stays as it is
    EXPECT_EQ(shop->selectedItem, room->items[0]);
    // Saves while look 1 is still on trial: the record must hold look 0, not what is on the
    // screen.
    game::Model::Instance().Save();
    EXPECT_EQ(Saved()[0].variantIndex, 0);
    shop->ExitItemVariant();
    EXPECT_EQ(room->items[0]->primaryData->variantIndex, 0);
    EXPECT_THAT(bought, ElementsAre("sofa")); // once, however often it is restyled

    Apply(0); // a tap too late finds no item
    shop->ExitItemVariant();
}

TEST_F(ShopTest, EachRoomKeepsItsOwn) {
    Player().brightnestData.SetUnlockRoom(2);
    const RoomDesign terrace = RoomOf({"tree", "bench"}), kitchen = RoomOf({"stove", "table"});
    const auto go = [&](int to, const RoomDesign& design) {
        // The model still holds the old room's records under the new room's id. The second save
        // goes over what the first one wrote, and neither may put the terrace's things into the
        // kitchen.
        game::Model::Instance().playRoomData.id = to; // the old room's items are still there
        game::Model::Instance().Save();
        game::Model::Instance().Save();
        EnterAgain(design);
    };
    Enter(terrace);
    Pay(0);
    Apply(0);
    go(2, kitchen);
    EXPECT_EQ(shop->GetUnlockedItemCount(), 0);
    // The kitchen buys its second item and the terrace its first, so a mix-up of the two rooms
    // would show in either of them.
    Pay(1);
    Apply(0);
    go(1, terrace);
    EXPECT_TRUE(room->items[0]->IsUnlocked());
    EXPECT_FALSE(room->items[1]->IsUnlocked());
    go(2, kitchen);
    EXPECT_FALSE(room->items[0]->IsUnlocked());
    EXPECT_TRUE(room->items[1]->IsUnlocked());
}

} // namespace
