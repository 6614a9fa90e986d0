/*
 * Plays the reward pop-up through with simulated time and taps, and checks what its items show,
 * where they stand and when the counters hear of them. GiveRewards credits the goods at once, but
 * the events that update the counters wait until the items have been collected. The fixture writes
 * those events down as short texts, and Told hands them over and empties the list, so a check sees
 * only what came since the last one. Coins start at 350.
 */
#include "core/basics/event_dispatcher.h"
#include "core/player/player_data.h"
#include "core/screen_fixture.h"
#include "engine/files.h"
#include "rewards/counter_places.h"
#include "rewards/give_rewards.h"
#include "rewards/popup_reward.h"
#include "rewards/reward_item_table.h"

using namespace game;
using engine::Ref;
using engine::Vec2;
using testing::ElementsAre;
using testing::IsEmpty;
using enum RewardType;

namespace {

constexpr Vec2 Outside{-900, -500};

struct PopupRewardTest : ScreenTest {
    PopupRewardTest() {
        Popup::AddPopup(PopupType::PopupReward, PopupRewardTemplate);
        auto& bus = EventDispatcher<GlobalEventId>::Instance();
        // The any_cast must name exactly the type that was sent, here two ints of which the first
        // is noted; another type would throw.
        bus.RegisterEvent(GlobalEventId::CoinAnimChange, [this](const std::any& to) {
            told.push_back("coins " + std::to_string(std::any_cast<std::array<int, 2>>(to)[0]));
        });
        bus.RegisterEvent(GlobalEventId::StaminaChange, [this] { told.push_back("lives"); });
        // This event carries an int64_t, and casting it to int would throw.
        bus.RegisterEvent(GlobalEventId::M3HammerChange, [this](const std::any& to) {
            told.push_back("hammers " + std::to_string(std::any_cast<int64_t>(to)));
        });
    }
    std::vector<std::string> Told() { return std::exchange(told, {}); }
    // From the middle of the pop-ups' canvas.
    static Vec2 PlaceOf(Ref<RewardItemController> item) {
        // Subtracting the canvas's own position keeps the expected places independent of where the
        // canvas lies in the world.
        return item->object->Position() - Popup::PopupSystem::Instance()->rootTransform->object->Position();
    }
    static size_t ItemsLeft() { return engine::FindAll<RewardItemController>(true).size(); }

    std::vector<std::string> told;
};

TEST_F(PopupRewardTest, SaysHowMuchThereIs) {
    // Timed kinds count seconds and show one unit, rounded down: 5400 is an hour and a half but
    // reads 1h, and 59 reads 0m. Other kinds show the plain count, even when it is 0.
    const struct {
        RewardType type;
        int count;
        const char* text;
    } cases[] = {{CurrencyCoin, 100, "x100"},      {CurrencyStaminaInf, 1800, "30m"},
                 {CurrencyStaminaInf, 3600, "1h"}, {CurrencyStaminaInf, 5400, "1h"},
                 {CurrencyStaminaInf, 59, "0m"},   {Match3BoosterBombInfi, 7200, "2h"},
                 {IngameBoosterM3Hammer, 0, "x0"}};
    auto popup = ShowRewards({});
    for (const auto& each : cases)
        EXPECT_EQ(popup->Add(each.type, each.count)->countLabel->text, each.text)
            << engine::NameOf(each.type);
    // Unlimited stamina counts as currency, so its four cases join the coins; the timed bomb and
    // the hammer make up the other group.
    EXPECT_EQ(popup->currencyRewards.size(), 5u);
    EXPECT_EQ(popup->playRewards.size(), 2u);
}

TEST_F(PopupRewardTest, GoodsStandInRowsWithoutAPopupToo) {
    RewardItemAligner rows;
    for (RewardType type : {Match3BoosterBomb, CurrencyStamina, IngameBoosterM3Hammer}) rows.Add(type, 1800);
    // Neighbours stand 2 apart and the rows 3 apart, both centred on zero: two items at -1 and 1,
    // two rows at 1.5 and -1.5.
    rows.Align(2, 3);
    std::vector<std::string> seen;
    for (const auto& item : rows.GetList()) {
        const Vec2 at = PlaceOf(item);
        seen.push_back(fmt::format("{} at {}, {}", item->countLabel->text, at.x, at.y));
    }
    // Stamina was added second but comes first, as currency has the upper row to itself. Here it
    // is written as a time, 1800 seconds being 00:30:00.
    EXPECT_THAT(seen, ElementsAre("00:30:00 at 0, 1.5", "x1800 at -1, -1.5", "x1800 at 1, -1.5"));
}

TEST_F(PopupRewardTest, EveryKindHasAPicture) {
    // Goes through the enum itself, so a new kind without a picture fails here by name.
    for (const engine::EnumName& kind : engine::NamesOf<RewardType>) {
        const std::string picture = RewardSpriteTable::NameOf(RewardType(kind.value));
        EXPECT_TRUE(engine::FileExists(ASSETS_FOLDER "/pictures/" + picture + ".svg")) << kind.name;
    }
}

TEST_F(PopupRewardTest, EachItemFliesToItsCounterWhichOnlyThenChanges) {
    auto popup = GiveRewards(
        {{CurrencyCoin, 100}, {Match3BoosterBomb, 1}, {Match3BoosterDisco, 1}, {IngameBoosterM3Hammer, 2}});
    // Copies of the references are kept because the pop-up is gone before the last places are
    // checked.
    const auto coin = popup->currencyRewards[0];
    const auto boosters = popup->playRewards;
    EXPECT_EQ(PlaceOf(coin), Vec2(0, 1.5f));
    EXPECT_EQ(PlaceOf(boosters[0]), Vec2(-2, -1.5f));
    EXPECT_EQ(PlaceOf(boosters[1]), Vec2(0, -1.5f));
    EXPECT_EQ(PlaceOf(boosters[2]), Vec2(2, -1.5f));
    EXPECT_EQ(PlayerData::Current().cointCount, 450); // credited already

    // Taps don't count yet 0.4 seconds after opening; by 0.6 they do.
    Run(0.4);
    Tap(Outside); // too early
    Run(0.2);
    EXPECT_TRUE(popup->canCollect);
    Tap({300, 100}); // anywhere
    EXPECT_FALSE(popup->canCollect);

    // Boosters rest at y = -1.5, so a move off that height in either direction means that the
    // flight has begun.
    auto isFlying = [&](size_t booster) {
        return PlaceOf(boosters[booster]).y > -1.5f || PlaceOf(boosters[booster]).y < -1.5f;
    };
    EXPECT_TRUE(isFlying(2)); // the last one first
    EXPECT_FALSE(isFlying(1));
    // The items set off one after another: within this time the second has left, but not yet the
    // third.
    Run(0.17);
    EXPECT_TRUE(isFlying(1));
    EXPECT_FALSE(isFlying(0));
    Run(0.4);
    EXPECT_THAT(Told(), IsEmpty());
    Run(0.1);
    // The numbers are new totals, not the amounts given. Bomb and disco land too, but the fixture
    // listens to no event for them.
    EXPECT_THAT(Told(), ElementsAre("coins 450", "hammers 2"));
    const engine::Vec3 panel = CounterPositionOf(IngameBoosterM3Hammer);
    EXPECT_NEAR(boosters[2]->object->Position().x, panel.x, 0.01);
    EXPECT_NEAR(boosters[2]->object->Position().y, panel.y, 0.01);
    EXPECT_FALSE(popup);
    Run(6);
    EXPECT_EQ(ItemsLeft(), 0u);
}

TEST_F(PopupRewardTest, NothingStaysInTheWorldHoweverItCloses) {
    auto open = [this] {
        auto popup = GiveRewards({{CurrencyCoin, 100}, {IngameBoosterM3Hammer, 1}});
        Run(0.6);
        // Drops whatever was told while opening, so that the checks see only what closing causes.
        Told();
        return popup;
    };
    open();
    // Closing without collecting must still tell the counters, or they would go on showing the old
    // totals.
    Popup::PopupSystem::Instance()->ClosePopup();
    Run(0.2);
    EXPECT_EQ(ItemsLeft(), 0u);
    EXPECT_THAT(Told(), ElementsAre("coins 450", "hammers 1"));

    auto shrinking = open();
    // Without the flight, collecting takes between 0.3 and 0.4 seconds, and the counters hear of
    // it only at its end.
    shrinking->playCollectAnimation = false;
    shrinking->PlayCollectItems();
    Run(0.3);
    EXPECT_THAT(Told(), IsEmpty());
    Run(0.1);
    EXPECT_EQ(ItemsLeft(), 0u);
    // The second gift comes on top of the first, hence 450 + 100 coins and 1 + 1 hammers.
    EXPECT_THAT(Told(), ElementsAre("coins 550", "hammers 2"));
}

TEST_F(PopupRewardTest, ItsItemsStepBackWhileAnotherPopupLiesOverIt) {
    auto popup = GiveRewards({{CurrencyCoin, 100}});
    Run(0.6);
    using enum Popup::CurrentPopupBehaviour;
    // The items have to step back even with KeepShowing, where the pop-up beneath isn't asked to
    // hide.
    for (auto behaviour : {HideTemporary, KeepShowing}) {
        Popup::PopupSystem::GetOpenBuilder()
            .SetType(PopupType::PopupLanguage)
            .SetCurrentPopupBehaviour(behaviour)
            .Open();
        Run(0.5);
        EXPECT_FALSE(popup->currencyRewards[0]->object->IsActive()) << int(behaviour);
        // Being covered is not being collected, so no counter may change yet.
        EXPECT_THAT(Told(), IsEmpty());
        Popup::PopupSystem::Instance()->ClosePopup();
        Run(0.7);
        EXPECT_TRUE(popup->currencyRewards[0]->object->IsActive()) << int(behaviour);
    }
    // After being covered twice, the items can still be collected, and the coins are told just
    // once.
    popup->PlayCollectItems();
    Run(0.8);
    EXPECT_THAT(Told(), ElementsAre("coins 450"));
}

// A late answer must not close what the player has opened meanwhile.
TEST_F(PopupRewardTest, ClosesOnlyThePopupThatAsked) {
    auto open = [](Popup::CurrentPopupBehaviour behaviour) {
        return Popup::PopupSystem::GetOpenBuilder()
            .SetType(PopupType::PopupLanguage)
            .SetCurrentPopupBehaviour(behaviour)
            .Open();
    };
    auto asker = open(Popup::CurrentPopupBehaviour::Close);
    // This one lies over the asker when the rewards arrive, and has to outlive them.
    auto other = open(Popup::CurrentPopupBehaviour::KeepShowing);
    ShowRewards({{CurrencyGem, 1}}, {.replaces = asker});
    Run(0.5);
    EXPECT_TRUE(other);
    // Clears the screen for the second half, where the asker has nothing over it and must be
    // closed.
    Popup::PopupSystem::Instance()->CloseAllPopups();
    Run(0.5);

    asker = open(Popup::CurrentPopupBehaviour::Close);
    ShowRewards({{CurrencyGem, 1}}, {.replaces = asker});
    Run(0.5);
    EXPECT_FALSE(asker);
}

TEST_F(PopupRewardTest, WithoutAPopupTheCountersAreToldAtOnce) {
    // Without a canvas there is nothing to show a pop-up on.
    Popup::PopupSystem::Instance()->rootTransform = nullptr;
    bool isClosed = false;
    GiveRewards({{CurrencyCoin, 100}, {CurrencyStaminaInf, 60}}, {.closed = [&] { isClosed = true; }});
    // No time is run in between: both the events and the closed callback have to come before
    // GiveRewards returns.
    EXPECT_THAT(Told(), ElementsAre("coins 450", "lives"));
    EXPECT_TRUE(isClosed);
}

} // namespace
