/*
 * Runs the player's settings, wallet, energy, prices and experiments against stored data and a
 * clock the tests control. Pass() moves that clock by seconds, and Restart() begins a new run over
 * the same data, so a value that is right afterwards must have been saved. The singletons are
 * asked for again after a restart instead of being reached through older references. The
 * experiment tests hand definitions to Optimize and tell from the property "number" which
 * variation was chosen.
 */
#include "core/inventory/config_base.h"
#include "core/inventory/energy_manager.h"
#include "core/inventory/optimize.h"
#include "core/inventory/player_inventory.h"
#include "core/inventory/price_configs.h"
#include "core/inventory/zv_player_settings.h"
#include "core/inventory/zv_test.h"
#include "core/run_fixture.h"
#include "engine/sound/mixer.h"

using namespace game;
using ZVMatch3::CurrencyType;
using ZVMatch3::EnergyManager;

namespace {

ZVPlayerSettings& Settings() { return ZVPlayerSettings::Instance(); }

struct PlayerSettingsTest : RunTest {};

TEST_F(PlayerSettingsTest, ANewPlayerHasSomeMoneyAndComesBack) {
    auto& wallet = Settings().walletManager;
    EXPECT_EQ(wallet.CurrencyCount(CurrencyType::coins), 100);
    EXPECT_EQ(wallet.CurrencyCount(CurrencyType::diamonds), 3);
    EXPECT_EQ(Settings().model.creationTime, now.ticks);
    EXPECT_EQ(Settings().GetName(), "You");
    Settings().SetName("Ada");
    wallet.AddCurrency(CurrencyType::diamonds, 2);

    // No Save() comes before this, so SetName and AddCurrency must store their changes themselves:
    // 3 + 2 diamonds make the 5 below.
    Restart();
    EXPECT_EQ(Settings().GetName(), "Ada");
    EXPECT_EQ(Settings().walletManager.CurrencyCount(CurrencyType::diamonds), 5);
    Settings().ResetEverything();
    EXPECT_EQ(Settings().GetName(), "You");
    EXPECT_EQ(Settings().walletManager.CurrencyCount(CurrencyType::diamonds), 3);
}

TEST_F(PlayerSettingsTest, TheWalletHasLimits) {
    auto& wallet = Settings().walletManager;
    wallet.SetCurrency(CurrencyType::diamonds, 99990);
    // 99990 + 100000 would be 199990, and the wallet stops at 100000 diamonds. Coins have a limit
    // of their own, 100 million.
    wallet.AddCurrency(CurrencyType::diamonds, 100000);
    EXPECT_EQ(wallet.CurrencyCount(CurrencyType::diamonds), 100000);
    wallet.SetCurrency(CurrencyType::coins, 2'000'000'000);
    // The sum of these two doesn't fit into an int, so the limit has to hold without the addition
    // wrapping round to a negative number.
    wallet.AddCurrency(CurrencyType::coins, std::numeric_limits<int>::max());
    EXPECT_EQ(wallet.CurrencyCount(CurrencyType::coins), 100'000'000);

    EXPECT_FALSE(wallet.CanBuyItemWithPrice(100001, CurrencyType::diamonds));
    EXPECT_TRUE(wallet.CanBuyItemWithPrice(100000, CurrencyType::diamonds));
    // The price is twice what is owned. The wallet ends at 0 and doesn't go below it.
    wallet.BuyItem(200000, CurrencyType::diamonds);
    EXPECT_EQ(wallet.CurrencyCount(CurrencyType::diamonds), 0);
}

TEST_F(PlayerSettingsTest, TheSecondCopyOfTheMoneyCounts) {
    // Has to be switched on before the money changes, so that AddCurrency also brings the second
    // copy up to 100 + 50. The count then comes from that copy, and the million written into the
    // model is ignored.
    const_cast<ConfigBase&>(ConfigBase::Instance()).secureCurrency = true;
    Settings().walletManager.AddCurrency(CurrencyType::coins, 50);
    Settings().model.coins = 1'000'000; // as a cheat would
    EXPECT_EQ(Settings().walletManager.CurrencyCount(CurrencyType::coins), 150);
}

TEST_F(PlayerSettingsTest, AnOlderRecordIsBroughtUpToDate) {
    // Loading turns this 5 into 3, so a higher number must not be taken for a newer record. The
    // fields are set directly in the model, past any setter, which is why Save() is called by
    // hand.
    Settings().model.version = 5;
    Settings().model.sfxVolume = 20;
    Settings().model.multiplayerWins = 6;
    Settings().model.multiplayerLoses = 16;
    Settings().Save();
    Restart();
    EXPECT_EQ(Settings().model.version, 3);
    EXPECT_EQ(Settings().model.ambientVolume, 20);
    EXPECT_EQ(Settings().model.rankExperienceLong, 82);
}

TEST_F(PlayerSettingsTest, SwitchesSilenceMusicAndEffects) {
    Settings().SetMusicOff(true);
    // A silenced channel reads -80 and an untouched one 0, so the effects stay audible when only
    // the music is off.
    EXPECT_EQ(engine::Mixer::Get().Volume("MusicVolume"), -80);
    EXPECT_EQ(engine::Mixer::Get().Volume("SfxVolume"), 0);
    Restart();
    EXPECT_TRUE(Settings().IsMusicOff());
    Settings().SetSoundFXOff(true);
    Restart();
    EXPECT_TRUE(Settings().IsSoundFXOff());
}

TEST_F(PlayerSettingsTest, EnergyComesBackWithTime) {
    auto& energy = EnergyManager::Instance();
    energy.SetEnergy(17);
    // One unit returns every 30 seconds, so 45 seconds turn 17 into 18.5. A play coin is worth 10
    // units: one is complete, and the 1.5 units missing to 20 take another 45 seconds.
    Pass(45);
    EXPECT_FLOAT_EQ(energy.GetCurrentEnergyValue(), 18.5f);
    EXPECT_EQ(energy.OwnedPlayCoins(), 1);
    EXPECT_NEAR(energy.SecToNextCoin(), 45, 0.01);
    // Time that runs backwards takes nothing away and earns nothing: the value falls back to the
    // 17 that was set. Recovery then counts from the new, earlier time, so the next 45 seconds
    // give 18.5 again.
    Pass(-86400); // a clock that was set back
    EXPECT_FLOAT_EQ(energy.GetCurrentEnergyValue(), 17);
    Pass(45);
    EXPECT_FLOAT_EQ(energy.GetCurrentEnergyValue(), 18.5f);
    energy.SpendLifeIfNotFreeEnergy();
    EXPECT_FLOAT_EQ(energy.GetCurrentEnergyValue(), 8.5f);
    EXPECT_FALSE(energy.HasEnergyForOneLife());

    energy.SetEnergy(48);
    // An hour would bring 120 units, but time fills energy only up to 50. At that point there is
    // no next coin to wait for.
    Pass(3600);
    EXPECT_FLOAT_EQ(energy.GetCurrentEnergyValue(), 50);
    EXPECT_TRUE(energy.IsFullLives());
    EXPECT_EQ(energy.SecToNextCoin(), 0);
}

TEST_F(PlayerSettingsTest, EnergyIsKeptAsItWasWonAndSpent) {
    auto& energy = EnergyManager::Instance();
    energy.SetEnergy(50);
    // Coins that are won may go past the 50 where time stops: 50 + 20 is 70, or 7 coins, and the
    // minute that follows neither adds to that nor cuts it back.
    energy.AddCoins(2);
    Pass(60);
    EXPECT_EQ(energy.OwnedPlayCoins(), 7) << "time brings only five";
    // From 70 this leaves 22, the two coins leave 2, and one life of 10 brings it to the 12
    // expected after the restart.
    energy.SpendEnergy(48);
    energy.ConsumeCoin(2);
    energy.AddLifeIfNotFreeEnergy();
    Restart();
    EXPECT_FLOAT_EQ(EnergyManager::Instance().GetCurrentEnergyValue(), 12);
}

TEST_F(PlayerSettingsTest, FreeEnergyIsNotSpent) {
    auto& energy = EnergyManager::Instance();
    auto& inventory = PlayerInventory::Instance();
    energy.SetEnergy(20);
    inventory.BuyTimedItem(PlayerInventory::Item::FreeEnergyLimited, TimeSpan::FromSeconds(7200));
    // Ten minutes add 20 units to the 20 there were. The 4 coins below show that none of the three
    // ways of spending took anything while energy was free.
    Pass(600);
    energy.SpendLifeIfNotFreeEnergy();
    energy.ConsumeCoin(1);
    energy.SpendEnergy(10);
    EXPECT_EQ(energy.OwnedPlayCoins(), 4);
    EXPECT_NEAR(energy.LimitedEnergyTimespanLeft().TotalSeconds(), 6600, 0.01);
    // The time left is never more than what was bought, even when the clock now stands before the
    // purchase. It also runs from the earlier time: 7000 seconds remain after the update, and 7201
    // seconds end it.
    Pass(-86400);
    EXPECT_NEAR(energy.LimitedEnergyTimespanLeft().TotalSeconds(), 7200, 0.01);
    energy.UpdateLimitedEnergy(200);
    EXPECT_NEAR(energy.LimitedEnergyTimespanLeft().TotalSeconds(), 7000, 0.01);
    Pass(7201);
    EXPECT_FALSE(energy.IsFreeEnergy());
    inventory.BuyItem(PlayerInventory::Item::FreeEnergy, false);
    Restart();
    EXPECT_TRUE(EnergyManager::Instance().IsFreeEnergy());
}

TEST_F(PlayerSettingsTest, PricesFollowWhatWasBought) {
    auto* offers = ZVMatch3::BuyMovesPricesConfig::Instance();
    ASSERT_TRUE(offers);
    EXPECT_LT(offers->GetOffer(0).price.cost, offers->GetOffer(1).price.cost);
    // An index outside the list gives the nearest end. Addresses are compared, so GetOffer has to
    // return a reference into offers and not a copy.
    EXPECT_EQ(&offers->GetOffer(-1), &offers->GetOffer(0));
    EXPECT_EQ(&offers->GetOffer(99), &offers->offers.back());
    auto* lives = ZVMatch3::LivesPriceConfig::Instance();
    ASSERT_TRUE(lives);
    EXPECT_EQ(lives->GetPriceForLevelOrDefault(7).GetPriceForLives(3).cost, 60);
}

// ---- experiments

using namespace ZVOptimize;

// A variation with a single property, whose value tells which variation an experiment picked.
Variation Saying(int number) { return {"", {{.name = "number", .intVal = number}}}; }

TEST(ExperimentTest, VariationsShareTheRange) {
    Experiment experiment{.variations = {Saying(0), Saying(1), Saying(2)}};
    // Three variations share 100 buckets at 33 each. Bucket 99 is left over and goes to the last
    // one, where a plain 99 / 33 would point past the end.
    for (auto [bucket, variation] : {std::pair{0, 0}, {32, 0}, {33, 1}, {65, 1}, {66, 2}, {99, 2}})
        EXPECT_EQ(experiment.GetActiveVariation(bucket), &experiment.variations[variation]) << bucket;
    // Two buckets among three variations give a width of 0 in whole numbers, which must not become
    // a division by zero. The upper end isn't part of the range, so 12 gets nothing.
    experiment.bucketRange = {10, 12}; // narrower than its variations are many
    EXPECT_EQ(experiment.GetActiveVariation(11), &experiment.variations[0]);
    EXPECT_EQ(experiment.GetActiveVariation(12), nullptr);
}

TEST_F(PlayerSettingsTest, TheLastActiveExperimentWins) {
    Optimize optimize;
    optimize.Init({.defaultProperties = Saying(-1), .experiments = {}});
    EXPECT_EQ(optimize.GetInt("number", 5), -1);
    // The given fallback counts only where neither an experiment nor the default properties know
    // the name.
    EXPECT_EQ(optimize.GetInt("missing", 5), 5);

    int bucket = Settings().model.experiments->userBucket;
    EXPECT_TRUE(bucket >= 0 && bucket < 100);
    // Only a, b and f are active. The range of b holds just this player's bucket, c ends right
    // before it, d is archived, and e wants players who are new, which this one no longer is after
    // the first Init. As f has no variation to offer, the number comes from b, the last that has
    // one.
    optimize.Init(
        {.defaultProperties = Saying(-1),
         .experiments = {{.guid = "a", .variations = {Saying(1)}},
                         {.guid = "b", .bucketRange = {bucket, bucket + 1}, .variations = {Saying(2)}},
                         {.guid = "c", .bucketRange = {0, bucket}, .variations = {Saying(3)}},
                         {.guid = "d", .isArchived = true, .variations = {Saying(4)}},
                         {.guid = "e", .onlyNewUsers = true, .variations = {Saying(5)}},
                         {.guid = "f", .variations = {}}}});
    EXPECT_EQ(optimize.GetInt("number", 0), 2);
    EXPECT_EQ(optimize.GetActiveExperiments().size(), 3u);
}

TEST_F(PlayerSettingsTest, APlayerStaysInTheirBuckets) {
    ExperimentsDefinition definition{
        .experiments = {{.guid = "new", .onlyNewUsers = true, .variations = {Saying(1)}},
                        {.guid = "own", .useLocalBucket = true}}};
    Optimize first;
    first.Init(definition);
    int own = first.GetUserBucket(definition.experiments[1]);
    int common = first.GetUserBucket(definition.experiments[0]);
    EXPECT_EQ(first.GetInt("number", 0), 1);

    Restart();
    // Another seed makes it unlikely that newly drawn buckets would match the old ones, so equal
    // buckets must have come from the stored record.
    app->freeRandom.Seed(99);
    Optimize second;
    second.Init(definition);
    EXPECT_EQ(second.GetUserBucket(definition.experiments[1]), own);
    EXPECT_EQ(second.GetUserBucket(definition.experiments[0]), common);
    EXPECT_TRUE(second.IsNewUserOnExperiment(definition.experiments[0]));
}

TEST_F(PlayerSettingsTest, WhoBeginsAnewStaysInTheirBucketsForThisRun) {
    ExperimentsDefinition definition{
        .experiments = {{.guid = "all"}, {.guid = "own", .useLocalBucket = true}}};
    app->freeRandom.Seed(5);
    Optimize optimize;
    optimize.Init(definition);
    std::vector<int> buckets;
    for (const Experiment& each : definition.experiments) buckets.push_back(optimize.GetUserBucket(each));
    // With a bucket of 0 the test couldn't tell a value that was kept from one that was reset to
    // zero.
    ASSERT_THAT(buckets, testing::Each(testing::Gt(0)));
    // Wipes the stored record while optimize lives on, so the buckets it goes on giving must not
    // depend on that record alone.
    Settings().ResetEverything();
    for (size_t i = 0; i < buckets.size(); i++)
        EXPECT_EQ(optimize.GetUserBucket(definition.experiments[i]), buckets[i]);
}

TEST_F(PlayerSettingsTest, WithoutExperimentsLevelsAreAsUsual) {
    EXPECT_EQ(ZVTest::StagesDBName(), "");
    EXPECT_EQ(ZVTest::Match3ParticlesVariant(), 0);
    EXPECT_FALSE(ZVTest::ShowAdaptiveShowMatch());
    EXPECT_EQ(log.errors, 0) << log.text;
}

} // namespace
