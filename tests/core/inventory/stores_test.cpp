/*
 * Checks that saved records outlive lost files, damaged data, full disks and a killed process.
 * ProtoIO keeps each record twice, as a file in the data folder and as a text entry in the
 * settings store, and loading has to choose the younger copy that is whole. The tests harm one
 * copy or both, begin a new run with Restart() and look at the coins that come back. Copies that
 * can't be read are set aside under numbered names. The last tests turn to the stores built on
 * such records: inventory, rooms and install ids.
 */
#include <csignal>
#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include "core/basics/notification_center.h"
#include "core/inventory/inventory_db.h"
#include "core/inventory/player_inventory.h"
#include "core/inventory/rooms_backend.h"
#include "core/inventory/zv_player_settings.h"
#include "core/run_fixture.h"
#include "core/saving/file_io_changes.h"
#include "core/saving/proto_io.h"
#include "core/saving/zv_uid.h"
#include "engine/files.h"
#include "engine/little_room.h"
#include "engine/settings_store.h"

using namespace game;
using ProtoModels::PlayerModel;
using testing::HasSubstr;
using testing::MatchesRegex;

namespace {

struct StoresTest : RunTest {
    static constexpr const char* Name = "player.bytes";

    void SavePlayer(int coins) {
        PlayerModel player;
        player.coins = coins;
        ASSERT_TRUE(ProtoIO::SaveToFile(Name, player));
    }
    // SaveToFile succeeds only if both copies were written, so it returns false here even though
    // the record itself reached its file.
    void SavePlayerInFile(int coins) { // the settings have no room
        PlayerModel player;
        player.coins = coins;
        EXPECT_FALSE(ProtoIO::SaveToFile(Name, player));
    }
    int LoadCoins() { // -1: nothing can be loaded
        auto player = ProtoIO::LoadFromFile<PlayerModel>(Name);
        return player ? player->coins : -1;
    }
    // Writes past ProtoIO straight into the entry that holds the second copy, and flushes so that
    // the change is on disk as well.
    void BreakEntry(const std::string& text) {
        engine::Settings().SetText(Name, text);
        engine::Settings().Flush();
    }
    // Unreadable copies land beside the record, numbered from 1, as in player.bytes.unreadable-1.
    // The text "none" means that no copy with this number was set aside.
    std::string Aside(int number) {
        return engine::ReadText(ZVFileIO::FullPath(Name) + ".unreadable-" + std::to_string(number))
            .value_or("none");
    }
};

TEST_F(StoresTest, ARecordSurvivesTheLossOfEitherCopy) {
    EXPECT_EQ(LoadCoins(), -1);
    SavePlayer(100);
    engine::DeleteFile(ZVFileIO::FullPath(Name));
    Restart();
    EXPECT_EQ(LoadCoins(), 100);

    SavePlayer(200);
    engine::Settings().DeleteAll();
    Restart();
    EXPECT_EQ(LoadCoins(), 200);
}

TEST_F(StoresTest, TheSameSavedAgainBringsBackALostCopy) {
    SavePlayer(100);
    engine::DeleteFile(folder + "/settings.json");
    // Saving an unchanged record must not be skipped as needless, because this call is what
    // replaces the copy deleted above.
    SavePlayer(100);
    engine::DeleteFile(ZVFileIO::FullPath(Name));
    Restart();
    EXPECT_EQ(LoadCoins(), 100);
}

// On a nearly full disk one of the two may still find room.
TEST_F(StoresTest, TheYoungerCopyCounts) {
    auto diamonds = [] {
        return ZVPlayerSettings::Instance().walletManager.CurrencyCount(ZVMatch3::CurrencyType::diamonds);
    };
    int64_t count = diamonds();
    for (const char* full : {"settings.json", Name}) {
        SCOPED_TRACE(full);
        // New content is first written under this name. A directory standing there makes that
        // write fail, which blocks one of the two copies while the other goes on being saved.
        const std::string noRoom = ZVFileIO::FullPath(std::string(full) + ".new");
        ZVPlayerSettings::Instance().Save();
        std::filesystem::create_directory(noRoom);
        // Three saves leave the blocked copy several states behind, not just one. Together they
        // add the 30 that count grows by below.
        for (int i = 0; i < 3; i++)
            ZVPlayerSettings::Instance().walletManager.AddCurrency(ZVMatch3::CurrencyType::diamonds, 10);
        Restart();
        EXPECT_EQ(diamonds(), count += 30);

        std::filesystem::remove(noRoom);
        Restart(); // the store is written as the run ends
        // The blocked copy must have caught up by now. With the file gone, the count can only come
        // from the settings entry.
        engine::DeleteFile(ZVFileIO::FullPath(Name));
        EXPECT_EQ(diamonds(), count);
    }

    ZVPlayerSettings::Instance().walletManager.AddCurrency(ZVMatch3::CurrencyType::diamonds, 10);
    app.reset();
    // Settings cut off in the middle of a write can't be read. The file has the last 10 diamonds
    // and must win over the older settings that take their place.
    engine::ReplaceFile(folder + "/settings.json", "{\"texts\": {\"player"); // the last good ones are older
    Restart();
    EXPECT_EQ(diamonds(), count + 10);
}

TEST_F(StoresTest, ACopyThatAloneIsYoungerDoesntStayAlone) {
    SavePlayer(100);
    const std::string older = *engine::ReadText(ZVFileIO::FullPath(Name));
    SavePlayer(200);
    engine::ReplaceFile(ZVFileIO::FullPath(Name), older); // as if the game had been killed before its turn
    Restart();
    // Loading has to do more than return the younger entry: it must also write it back to the
    // file, since the entry is deleted next and the file alone has to give 200.
    EXPECT_EQ(LoadCoins(), 200);
    engine::Settings().DeleteAll();
    Restart();
    EXPECT_EQ(LoadCoins(), 200);
}

TEST_F(StoresTest, ADamagedEntryNeverBeatsTheFile) {
    for (int coins : {100, 100}) SavePlayer(coins);
    // This text is a readable record, so it can't be rejected for its form. It must lose because
    // it isn't what was saved along with the file.
    BreakEntry("SAU="); // 5 coins
    Restart();
    EXPECT_EQ(LoadCoins(), 100);
}

// Then the file is as it was before those settings.
TEST_F(StoresTest, OlderSettingsDontBringBackWhatIsOver) {
    // The older settings know 200 as the successor of a file with 100, and the file holds 100
    // again. Judged by the file's content alone, they would look younger and bring back the 200.
    for (int coins : {100, 200, 100}) SavePlayer(coins);
    app.reset();
    engine::ReplaceFile(folder + "/settings.json", "{\"texts\": {\"player");
    Restart();
    engine::Settings().Flush(); // in a run that never asks for the record
    Restart();
    EXPECT_EQ(LoadCoins(), 100);
}

TEST_F(StoresTest, WhatIsWonWhileTheFolderIsOutOfReachCounts) {
    for (int coins : {100, 200}) SavePlayer(coins);
    const std::string elsewhere = folder + "-elsewhere";
    std::filesystem::rename(folder, elsewhere);
    // Neither copy can be written while the folder is away, so the file still holds 200 when it
    // returns. The final 100 lives only in the running game's settings and is stored when the run
    // ends.
    for (int coins : {300, 100}) EXPECT_FALSE(ProtoIO::SaveToFile(Name, PlayerModel{.coins = coins}));
    std::filesystem::rename(elsewhere, folder);
    Restart();
    EXPECT_EQ(LoadCoins(), 100) << "though the file had once replaced that";
}

// Each of these is a record that can be read.
TEST_F(StoresTest, ADamagedFileNeverBeatsItsWholeCopy) {
    SavePlayer(100);
    const std::string whole = *engine::ReadText(ZVFileIO::FullPath(Name));
    std::string changed = whole;
    // Flips the lowest bit of the coin value, turning 100 into 101. The result still parses, so
    // only a comparison with what was saved can expose it.
    changed[1] ^= 1;
    int number = 0;
    for (const std::string& damaged : {std::string(), whole.substr(0, whole.size() - 2), changed}) {
        // Makes both copies whole again, so that each kind of damage is tried on its own.
        SavePlayer(100);
        engine::ReplaceFile(ZVFileIO::FullPath(Name), damaged);
        Restart();
        EXPECT_EQ(LoadCoins(), 100);
        EXPECT_EQ(Aside(++number), damaged);
    }
}

// Neither the settings nor the sum find room, but the record does.
TEST_F(StoresTest, OnANearlyFullDiskTheNewFileCounts) {
    SavePlayer(100);
    {
        LittleRoom forTheRecord(80);
        SavePlayerInFile(200);
        // Ends the run while room is still short, so that the settings can't be written after all
        // on the way out. The new file then stands against settings that know only the 100.
        app.reset();
    }
    Restart();
    EXPECT_EQ(LoadCoins(), 200);
}

TEST_F(StoresTest, ABrokenEntryIsSetAsideForTheFile) {
    SavePlayer(100);
    for (std::string broken : {"no Base64!", "SA=="}) { // a coin count that is cut off
        const std::string noRoom = ZVFileIO::FullPath(std::string(Name) + ".new");
        // Blocks the file, so the empty record reaches only the entry and makes it the younger
        // copy. Once that entry is broken, loading has to go back to the file with its 100 coins.
        std::filesystem::create_directory(noRoom);
        EXPECT_FALSE(ProtoIO::SaveToFile(Name, PlayerModel())); // only the entry is written
        std::filesystem::remove(noRoom);
        BreakEntry(broken);
        EXPECT_EQ(LoadCoins(), 100);
        EXPECT_THAT(log.text, HasSubstr("PROBLEM WITH LOADING player.bytes "));
    }
    SavePlayer(101);
    // Looked at after a save has replaced the entry: both broken texts must still be there,
    // numbered in the order in which they turned up.
    EXPECT_EQ(Aside(1), "no Base64!");
    EXPECT_EQ(Aside(2), "SA==");
}

TEST_F(StoresTest, WhenBothCopiesAreBrokenBothAreKept) {
    BreakEntry("mAUC"); // a hand that doesn't exist
    engine::ReplaceFile(ZVFileIO::FullPath(Name), "\x48");
    // With no readable copy the load gives nothing, but the next save must work and must not wipe
    // out either broken one. The file is set aside first, then the entry.
    EXPECT_EQ(LoadCoins(), -1);
    SavePlayer(1);
    Restart();
    EXPECT_EQ(LoadCoins(), 1);
    EXPECT_EQ(Aside(1), "\x48");
    EXPECT_EQ(Aside(2), "mAUC");
}

TEST_F(StoresTest, AnEmptyItemIsANewRecord) {
    ASSERT_TRUE(ProtoIO::SaveToFile(Name, PlayerModel()));
    EXPECT_EQ(engine::ReadText(ZVFileIO::FullPath(Name)), "");
    // A record holding only default values takes up no bytes. It must load as a record with 0
    // coins, where a missing one would give -1.
    EXPECT_EQ(LoadCoins(), 0);
}

TEST_F(StoresTest, RecordsOfOtherGamesStayAsTheyCame) {
    // Three loot spaces and times4, and a scrambled number of somebody else's making.
    engine::Bytes bytes{0x48, 0x05, // coins
                        0xBA, 0x06, 0x0C, 0x0A, 0x02, 0x08, 0x01, 0x0A,
                        0x00, 0x0A, 0x02, 0x10,                          // lootCratesModel
                        0x07, 0x48, 0x02,                                //
                        0xD2, 0x06, 0x05, 0x1A, 0x01, 0x2A, 0x28, 0x09}; // secCoins
    // Written past ProtoIO, so loading meets a file that this code didn't save. Saving the loaded
    // record must give the same bytes again, which means the order of fields and items can't
    // change on the way.
    ZVFileIO::Write(Name, bytes);
    auto player = ProtoIO::LoadFromFile<PlayerModel>(Name);
    ASSERT_TRUE(player);
    EXPECT_EQ(player->lootCratesModel->lootSpaces.size(), 3u);
    EXPECT_EQ(player->lootCratesModel->speedType, ProtoModels::LootCratesModel::LootboxSpeedType::times4);
    ASSERT_TRUE(ProtoIO::SaveToFile(Name, *player));
    EXPECT_EQ(engine::ReadBytes(ZVFileIO::FullPath(Name)), bytes);
}

// A process that does nothing but save is killed again and again. It tells before and after each save what it
// saved.
TEST_F(StoresTest, AKillAtAnyMomentLeavesTheOldStateOrTheNew) {
    int last = 0;
    for (int round = 0; round < 25; round++) {
        int told[2];
        ASSERT_EQ(pipe(told), 0);
        pid_t child = fork();
        if (child == 0) {
            PlayerModel player;
            // A large record makes each save take longer, so that more of the kills fall into the
            // middle of one.
            player.name = std::string(100'000, 'x');
            for (player.coins = last + 1;; player.coins++) {
                // A negative number says that a save has begun, the same number without the sign
                // that it is done. Writes this small go into a pipe whole, so the kill can't leave
                // half a number.
                int begun = -player.coins;
                // The child leaves with _exit so that it doesn't run the cleanup of the test
                // program it was forked from.
                if (write(told[1], &begun, sizeof begun) < 0) _exit(1);
                ProtoIO::SaveToFile(Name, player);
                if (write(told[1], &player.coins, sizeof player.coins) < 0) _exit(1);
            }
        }
        // While the parent kept this end open, the pipe would never report its end and the last
        // reading loop would wait forever.
        close(told[1]);
        int saved = last, begun = last, next;
        // Waits for one to five messages, depending on the round, so that the child is at work
        // before it is killed. The pause after it, under two milliseconds, moves the moment of the
        // kill further.
        for (int i = 0; i <= round % 5 && read(told[0], &next, sizeof next) == sizeof next; i++)
            (next < 0 ? begun : saved) = std::abs(next);
        usleep(static_cast<useconds_t>(round * 137 % 2000));
        kill(child, SIGKILL);
        // Once the child is gone no more numbers can come, so the loop below collects everything
        // it still managed to tell.
        waitpid(child, nullptr, 0);
        while (read(told[0], &next, sizeof next) == sizeof next) (next < 0 ? begun : saved) = std::abs(next);
        close(told[0]);

        Restart();
        // A kill before the first save has finished leaves no record. The -1 is then taken as 0,
        // the value that last starts from.
        int found = std::max(LoadCoins(), 0);
        // After -7, 7 and -8 the record may hold 7 or 8: save 7 was complete and must not be lost,
        // while save 8 may or may not have taken effect.
        EXPECT_GE(found, saved);
        EXPECT_LE(found, begun);
        EXPECT_EQ(Aside(1), "none");
        last = found;
    }
    // Makes sure that the rounds really got through some saves, as the limits above would also
    // hold if next to nothing had been written.
    EXPECT_GT(last, 10);
}

TEST_F(StoresTest, EveryStoreReadsItsRecordAgainAfterAConflict) {
    // All four stores are fetched before their records change, so each has old data in memory that
    // it must replace when the message comes.
    auto& rooms = RoomsBackend::Instance();
    auto& inventory = PlayerInventory::Instance();
    auto& items = InventoryDB::Instance();
    auto& player = ZVPlayerSettings::Instance();
    static int calls;
    calls = 0;
    // Two callbacks are registered but only one is called, as the count of 1 below shows. The
    // counter is static because the lambda captures nothing.
    for (int i = 0; i < 2; i++) FileIOChanges::Instance().OnChange([] { calls++; });

    ProtoModels::RoomDecoration otherRooms;
    otherRooms.selectedRoomIndex = 4;
    ProtoIO::SaveToFile("r.bytes", otherRooms);
    ProtoModels::OwnedItemsDAO otherInventory;
    otherInventory.ownedItems.emplace_back().name = "FreeEnergy";
    ProtoIO::SaveToFile("playerInventory.bytes", otherInventory);
    ProtoModels::DecoratingRooms otherItems;
    otherItems.rooms.emplace_back();
    ProtoIO::SaveToFile("inventory.bytes", otherItems);
    SavePlayer(500);

    // The space at the end makes this another message. Names must match exactly, so the rooms
    // still show their old index.
    ZVNotificationCenter::Instance()->Broadcast("MessageConflictResolved ");
    EXPECT_EQ(rooms.SelectedRoomIndex(), 0);
    ZVNotificationCenter::Instance()->Broadcast("MessageConflictResolved");
    EXPECT_EQ(rooms.SelectedRoomIndex(), 4);
    EXPECT_TRUE(inventory.IsOwned("FreeEnergy"));
    EXPECT_EQ(items.model.rooms.size(), 1u);
    EXPECT_EQ(player.model.coins, 500);
    EXPECT_EQ(calls, 1);
}

TEST_F(StoresTest, TheInventoryCountsWhatIsOwnedAndUsed) {
    using ZVMatch3::BoosterType;
    auto& inventory = PlayerInventory::Instance();
    // Merely asking for a count creates the item: after the restart it is the first in the saved
    // list, under the name boost_DiscoBooster.
    EXPECT_EQ(inventory.OwnedCount(BoosterType::DiscoBooster), 0);
    inventory.SetOwned(PowerupType::Hammer, -3);
    EXPECT_EQ(inventory.OwnedCount(PowerupType::Hammer), 0);
    inventory.Add(PowerupType::Hammer, 1);
    // SetOwned raises a negative count to 0, but Add has no such floor: 0 + 1 - 3 is stored as -2.
    // The used count is kept apart from it.
    inventory.Add(PowerupType::Hammer, -3);
    inventory.SetUsedCount(PowerupType::Hammer, 7);

    Restart();
    auto saved = ProtoIO::LoadFromFile<ProtoModels::OwnedItemsDAO>("playerInventory.bytes");
    EXPECT_EQ(saved->ownedItems.at(0).name, "boost_DiscoBooster");
    EXPECT_EQ(PlayerInventory::Instance().OwnedCount(PowerupType::Hammer), -2);
    EXPECT_EQ(PlayerInventory::Instance().UsedCount(PowerupType::Hammer), 7);
}

TEST_F(StoresTest, ATimedItemStartsAgainWhenItIsBoughtAgain) {
    using Item = PlayerInventory::Item;
    auto& inventory = PlayerInventory::Instance();
    inventory.BuyItem(Item::FreeEnergy, false);
    inventory.BuyItem(Item::FreeEnergy, false);
    EXPECT_EQ(inventory.owned.ownedItems.ownedItems.size(), 1u);
    // The flag allows a further copy of something already owned. Without it, buying again leaves
    // the single item as it is.
    inventory.BuyItem(Item::FreeEnergy, true);
    EXPECT_EQ(inventory.owned.ownedItems.ownedItems.size(), 2u);

    TimeSpan twoHours = TimeSpan::FromSeconds(7200);
    inventory.BuyTimedItem(Item::FreeEnergyLimited, twoHours);
    Pass(3600);
    // Bought again after half its time, the item begins anew from now with two hours. The hour
    // that was left isn't added.
    inventory.BuyTimedItem(Item::FreeEnergyLimited, twoHours);
    Restart();
    auto* item = PlayerInventory::Instance().owned.GetItemWithName("FreeEnergyLimited");
    EXPECT_EQ(item->purchaseTime, now.ticks);
    EXPECT_EQ(item->timeLeft, twoHours.ticks);
}

TEST_F(StoresTest, AccessorsOutliveGrowthAndReloads) {
    auto& rooms = RoomsBackend::Instance();
    auto kitchen = rooms.GetRoom("kitchen");
    auto lamp = kitchen.GetVisualObject("lamp");
    lamp->isOwned = true;
    lamp.Save();
    // Adding this many rooms and objects would move the elements of a plain vector. Accessors
    // taken earlier must still reach the same lamp, and a change made through them must land in
    // the live model.
    for (int i = 0; i < 50; i++) {
        rooms.GetRoom("room " + std::to_string(i));
        kitchen.GetVisualObject("thing " + std::to_string(i));
    }
    lamp->selectedVariationIndex = 2;
    EXPECT_EQ(kitchen.GetVisualObject("lamp"), lamp);
    EXPECT_FALSE(lamp.NeedsToBeRenewed());

    // The last change was not saved.
    rooms.ReloadModel();
    EXPECT_TRUE(kitchen.NeedsToBeRenewed() && lamp.NeedsToBeRenewed());
    // An outdated accessor can still be read and shows the data from before the reload, including
    // the change that was never saved. Only a renewed accessor sees the current model.
    EXPECT_EQ(lamp->selectedVariationIndex, 2);
    kitchen = kitchen.CreateRenewedAccessor();
    EXPECT_FALSE(kitchen.NeedsToBeRenewed());
    EXPECT_TRUE(kitchen.IsOwned("lamp"));
    EXPECT_FALSE(kitchen.IsOwned("sofa"));

    // Needs no Save() from the caller: the mark is still there after the model is read again.
    kitchen.SetPassed(true);
    rooms.ReloadModel();
    EXPECT_TRUE(kitchen.CreateRenewedAccessor().IsPassed());
    rooms.SetSelectedRoomIndex(3);
    // Clears what was done in the rooms but keeps which one is selected.
    rooms.Reset();
    EXPECT_TRUE(kitchen.NeedsToBeRenewed());
    EXPECT_FALSE(kitchen.CreateRenewedAccessor().IsPassed());
    EXPECT_EQ(rooms.SelectedRoomIndex(), 3);
}

TEST_F(StoresTest, AnInstallKeepsItsIds) {
    // Kept as copies, so that they can be compared with what the instances answer after the
    // restart and the reset.
    std::string id = ZVUID::Instance().InstallId(), own = ZVUIDPrivate::Instance().InstallId();
    EXPECT_THAT(id, MatchesRegex("[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}"));
    EXPECT_NE(id, own);
    Restart();
    EXPECT_EQ(ZVUID::Instance().InstallId(), id);
    ZVUIDPrivate::Instance().Reset();
    EXPECT_NE(ZVUIDPrivate::Instance().InstallId(), own);
    // The new id must already be in its file, as plain text, or the next run would read the one
    // that was reset.
    EXPECT_EQ(engine::ReadText(ZVFileIO::FullPath("zvuid_private.txt")),
              ZVUIDPrivate::Instance().InstallId());
}

} // namespace
