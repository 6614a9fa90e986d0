/*
 * Credits rewards while writes are interrupted, refused or short of room, then restarts the game
 * and checks that the goods arrived as a whole or not at all. The program's own rename stands in
 * for the C library's, so a test can look at the folder before each file is put in place, or make
 * that step fail. A typical test credits, calls Restart and then Begin, and compares coins and
 * bombs, which are kept in different places and so reveal a half-finished save. Coins start at 350
 * and bombs at 0.
 */
#include <fcntl.h>
#include <filesystem>
#include <sys/syscall.h>
#include <unistd.h>

#include "core/inventory/energy_manager.h"
#include "core/inventory/player_inventory.h"
#include "core/inventory/zv_player_settings.h"
#include "core/player/model.h"
#include "core/run_fixture.h"
#include "engine/little_room.h"
#include "rewards/credit.h"
#include "rewards/gift.h"

namespace fs = std::filesystem;
using namespace game;
using enum RewardType;

namespace {

// Runs ahead of each rename while it is set. A hook that captures locals has to be cleared before
// they go out of scope.
std::function<void()> beforeWrite; // every file is put in place by a rename
// Renames are counted from 1, and number n fails when refusedFrom < n <= refusedUntil. With
// refusedFrom 2 and refusedUntil 3 only the third fails; a refusedUntil of 0 refuses nothing. The
// values outlive a single test within one process.
int writes = 0, refusedFrom = 0, refusedUntil = 0;

} // namespace

// C linkage and the library's signature make calls to rename land here.
extern "C" int rename(const char* from, const char* to) {
    // The hook comes before the count goes up, so it sees how many renames were tried earlier and
    // can still decide the fate of this one.
    if (beforeWrite) beforeWrite();
    // The comma expression sets errno and then returns -1, just as a real failure on a read-only
    // disk would look to the caller.
    if (++writes > refusedFrom && writes <= refusedUntil) return errno = EROFS, -1;
    // Calling rename here would recurse without end, so the kernel is asked directly. AT_FDCWD
    // resolves relative paths against the working directory, as rename does.
    return int(syscall(SYS_renameat, AT_FDCWD, from, AT_FDCWD, to));
}

namespace {

struct CreditTest : RunTest {
    int64_t Bombs() { return PlayerInventory::Instance().OwnedCount(ZVMatch3::BoosterType::BombBooster); }
    // What a game does at its start, to be called after Restart. An interrupted save is finished
    // first, so that Load reads files that belong together.
    void Begin() {
        FinishSaving();
        Model::Instance().Load();
    }
};

TEST_F(CreditTest, GivesEveryKindToWhoeverKeepsIt) {
    PlayerData& player = PlayerData::Current();
    PlayerInventory& inventory = PlayerInventory::Instance();
    player.stamina.count = 2;
    using Match3::BoosterType, Match3::HeadStartBoosterType;
    // Each row pairs a kind with a function that reads its current amount, so the same reader
    // serves before and after the credit. Unqualified BoosterType means the one in Match3, kept in
    // match3Data; the ZVMatch3 one has to be spelled out. The readers hold references to the
    // player and the inventory, so there must be no Restart while they are in use.
    const struct {
        RewardType type;
        std::function<int64_t()> owned;
    } kinds[] = {
        {CurrencyCoin, [&] { return player.cointCount; }},
        {CurrencyGem, [&] { return player.gemCount; }},
        {CurrencyStamina, [&] { return player.stamina.count; }},
        {CurrencyStaminaInf, [&] { return player.stamina.GetInfinityRemainingTime(); }},
        {StartBoosterRocket,
         [&] {
             return player.match3Data.GetHeadStartBoosterCount(HeadStartBoosterType::VerticalRocketBooster);
         }},
        {StartBoosterBomb,
         [&] { return player.match3Data.GetHeadStartBoosterCount(HeadStartBoosterType::BombBooster); }},
        {IngameBoosterHammer, [&] { return player.match3Data.GetIngameBoosterCount(BoosterType::Hammer); }},
        {IngameBoosterVRocket, [&] { return player.match3Data.GetIngameBoosterCount(BoosterType::VBomb); }},
        {IngameBoosterHRocket, [&] { return player.match3Data.GetIngameBoosterCount(BoosterType::HBomb); }},
        {IngameBoosterCandyPack,
         [&] { return player.match3Data.GetIngameBoosterCount(BoosterType::CandyPack); }},
        {IngameBoosterShuffle, [&] { return player.match3Data.GetIngameBoosterCount(BoosterType::Shuffle); }},
        {IngameBoosterM3Hammer, [&] { return inventory.OwnedCount(PowerupType::Hammer); }},
        {IngameBoosterM3PowerHammer, [&] { return inventory.OwnedCount(PowerupType::PowerHammer); }},
        {Match3BoosterBomb, [&] { return Bombs(); }},
        {Match3BoosterDisco, [&] { return inventory.OwnedCount(ZVMatch3::BoosterType::DiscoBooster); }},
        {Match3BoosterVerticalRocket,
         [&] { return inventory.OwnedCount(ZVMatch3::BoosterType::VerticalRocketBooster); }},
        {Match3BoosterBombInfi,
         [&] { return player.match3Data.GetInfinityRemainingTime(ZVMatch3::BoosterType::BombBooster); }},
        {Match3BoosterDiscoInfi,
         [&] { return player.match3Data.GetInfinityRemainingTime(ZVMatch3::BoosterType::DiscoBooster); }},
        {Match3BoosterVerticalRocketInfi,
         [&] {
             return player.match3Data.GetInfinityRemainingTime(ZVMatch3::BoosterType::VerticalRocketBooster);
         }},
    };
    // Only the growth is compared, so the rows need no particular starting amounts or order. For
    // the Infi kinds the 2 is added to the remaining time.
    for (const auto& kind : kinds) {
        const int64_t before = kind.owned();
        Credit({{kind.type, 2}});
        EXPECT_EQ(kind.owned(), before + 2) << engine::NameOf(kind.type);
    }
}

// The folder as it lies before each write of a credit is what a game killed there leaves behind.
TEST_F(CreditTest, IsThereAsAWholeWhereverTheGameIsKilled) {
    // Brings the player to 350 + 50 = 400 coins and 1 bomb, the state expected when the next
    // credit is lost.
    Credit({{CurrencyCoin, 50}, {Match3BoosterBomb, 1}});
    std::vector<std::string> killed;
    // The name is built before the entry is added, so copy i is the folder after i renames. Copies
    // left by an earlier run are removed first.
    beforeWrite = [&] {
        killed.push_back(folder + "-killed-" + std::to_string(killed.size()));
        fs::remove_all(killed.back());
        fs::copy(folder, killed.back(), fs::copy_options::recursive);
    };
    // The callback's change belongs to the same save: noAds must appear exactly when the goods do.
    ASSERT_TRUE(
        Credit({{CurrencyCoin, 200}, {Match3BoosterBomb, 3}}, [] { PlayerData::Current().noAds = true; }));
    // Otherwise the restarts below would add further copies to the list while the loop walks over
    // it.
    beforeWrite = nullptr;
    killed.push_back(folder); // and after the last one
    // Makes sure that the credit took at least four renames, so there are points in the middle of
    // it to test.
    ASSERT_GT(killed.size(), 4u);

    const std::string own = folder;
    for (size_t i = 0; i < killed.size(); i++) {
        folder = killed[i];
        // The second start shows that finishing the save in the first one neither gave the goods
        // again nor undid them.
        for (const char* start : {"first", "second"}) {
            SCOPED_TRACE(std::to_string(i) + " writes, the " + start + " start after");
            Restart();
            Begin();
            // Once the first rename is through, the whole credit has to survive: 400 + 200 coins
            // and 1 + 3 bombs.
            const bool isCredited = i > 0; // nothing was written down before
            EXPECT_EQ(PlayerData::Current().cointCount, isCredited ? 600 : 400);
            EXPECT_EQ(Bombs(), isCredited ? 4 : 1);
            EXPECT_EQ(PlayerData::Current().noAds, isCredited);
        }
        // The app is let go before the folder it works in is deleted.
        app.reset();
        if (folder != own) fs::remove_all(folder);
    }
    folder = own;
}

// The disk refuses some of the writes, and the next start may fall among them.
TEST_F(CreditTest, NothingIsLostOnADiskThatRefusesForAWhile) {
    // The expected totals run on through all 28 rounds, so anything left over from one round shows
    // up in a later one.
    int coins = 350, bombs = 0;
    for (int refused : {1, 40})
        for (int first = 0; first < 7; first++)
            for (bool startsAmongThem : {false, true}) {
                SCOPED_TRACE(fmt::format("{} refused after {}, {}", refused, first, startsAmongThem));
                // Counting starts anew each round. With first = 2 and refused = 1 only the third
                // rename fails; with refused = 40 the third to the forty-second do.
                writes = 0, refusedFrom = first, refusedUntil = first + refused;
                // The result decides what is expected: true means that everything was added, false
                // that nothing was.
                const bool isSaved = CreditOrNothing({{CurrencyCoin, 200}, {Match3BoosterBomb, 3}});
                coins += isSaved ? 200 : 0, bombs += isSaved ? 3 : 0;
                // The refusals are still in force, so finishing the save may itself be refused,
                // and the totals must hold even then.
                if (startsAmongThem) Restart(), Begin();
                ASSERT_EQ(PlayerData::Current().cointCount, coins);
                ASSERT_EQ(Bombs(), bombs);
                refusedUntil = 0;
                // Spending and saving again catches an old credit being replayed: after 550 coins
                // become 540, the next start must not bring back 550.
                PlayerData::Current().AddCoin(-10), coins -= 10;
                Model::Instance().Save();
                Restart(), Begin();
                ASSERT_EQ(PlayerData::Current().cointCount, coins);
                ASSERT_EQ(Bombs(), bombs);
            }
}

// It refuses the note, takes the next file, and then no other.
TEST_F(CreditTest, AFailingDiskDoesNotKeepHalfOfIt) {
    ASSERT_TRUE(Credit({{CurrencyCoin, 50}, {Match3BoosterBomb, 1}}));
    writes = 0;
    // At this point writes + 1 is the number of the rename at hand, so that limit reaches just far
    // enough to include it, while 0 lets it pass.
    beforeWrite = [] { refusedUntil = writes == 0 || writes > 2 ? writes + 1 : 0; };
    Credit({{CurrencyCoin, 200}, {Match3BoosterBomb, 3}});
    // The app closes while the hook is still set, so files put in place during shutdown meet the
    // same disk.
    app.reset();
    beforeWrite = nullptr;
    refusedUntil = 0;
    Restart();
    Begin();
    // Either outcome will do, provided that coins and bombs agree: both credited or both not.
    EXPECT_EQ(PlayerData::Current().cointCount == 600, Bombs() == 4);
}

// There is room for each file, but not for all of them beside the old ones.
TEST_F(CreditTest, OnANearlyFullDiskGoodsAreKept) {
    ASSERT_TRUE(Credit({{CurrencyCoin, 50}, {Match3BoosterBomb, 1}}));
    {
        // The limit is taken from the player file as it is now, with 10 bytes to spare for growth.
        LittleRoom forEachFile(fs::file_size(PlayerData::GetFilePath()) + 10);
        // With the same shortage CreditOrNothing gives up and adds nothing, while Credit still
        // gets the goods saved. The final 600 and 4 hold only the second request.
        EXPECT_FALSE(CreditOrNothing({{CurrencyCoin, 1000}, {Match3BoosterBomb, 10}}));
        EXPECT_TRUE(Credit({{CurrencyCoin, 200}, {Match3BoosterBomb, 3}}));
        app.reset();
    }
    Restart();
    Begin();
    EXPECT_EQ(PlayerData::Current().cointCount, 600);
    EXPECT_EQ(Bombs(), 4);
}

// Stars of a level must not be there without the level.
TEST_F(CreditTest, WhatTheDiskRefusedComesWithWhateverIsSavedNext) {
    WalletManager& wallet = ZVPlayerSettings::Instance().walletManager;
    const auto addStar = [&] { wallet.AddCurrency(ZVMatch3::CurrencyType::diamonds, 1); };
    {
        LittleRoom none(0);
        // False means not saved, but unlike with CreditOrNothing the coins stay with the player in
        // memory, from where the next save takes them along.
        EXPECT_FALSE(Credit({{CurrencyCoin, 50}}, addStar));
    }
    EXPECT_TRUE(SaveTogether(addStar));
    Restart();
    Begin();
    // 350 + 50: the coins came with a save that was asked only for a star.
    EXPECT_EQ(PlayerData::Current().cointCount, 400);
}

// Whoever saves after a credit must not lose that at the next start.
TEST_F(CreditTest, LeavesNothingThatComesBackLater) {
    Credit({{CurrencyCoin, 50}});
    PlayerData::Current().AddCoin(-100);
    Model::Instance().Save();
    Restart();
    Begin();
    // 350 + 50 - 100. Replaying the credit at the start would bring back 400.
    EXPECT_EQ(PlayerData::Current().cointCount, 300);
}

TEST_F(CreditTest, AGiftHoldsWhatTheRoomsArePaidWith) {
    ZVMatch3::GiftsDefinition box;
    box.Add(ZVMatch3::Gift::CreateCoins(1000));
    box.Add(ZVMatch3::Gift::CreateStars(2));
    box.Add(ZVMatch3::Gift::CreatePowerup(PowerupType::PowerHammer, 3));
    box.Add(ZVMatch3::Gift::CreateBooster(ZVMatch3::BoosterType::BombBooster, 4));
    box.Add(ZVMatch3::Gift::CreateEnergy(1));
    WalletManager& wallet = ZVPlayerSettings::Instance().walletManager;
    const auto coins = wallet.CurrencyCount(ZVMatch3::CurrencyType::coins),
               stars = wallet.CurrencyCount(ZVMatch3::CurrencyType::diamonds);
    // The gift has to be saved by this call alone, as nothing else saves before the restart.
    box.ConsumeGift();
    Restart();
    // The wallet is fetched anew so that the counts come from what was loaded after the restart.
    WalletManager& saved = ZVPlayerSettings::Instance().walletManager;
    EXPECT_EQ(saved.CurrencyCount(ZVMatch3::CurrencyType::coins), coins + 1000);
    EXPECT_EQ(saved.CurrencyCount(ZVMatch3::CurrencyType::diamonds), stars + 2);
    EXPECT_EQ(PlayerInventory::Instance().OwnedCount(PowerupType::PowerHammer), 3);
    EXPECT_EQ(Bombs(), 4);
    // One unit of energy is an hour without limits, 3600 seconds.
    EXPECT_EQ(ZVMatch3::EnergyManager::Instance().LimitedEnergyTimespanLeft().TotalSeconds(), 3600);
}

} // namespace
