/*
 * Writes table files into the folder of the test and checks what the game reads from them: levels
 * and maps, files that can't be read, tables kept from a server's answer, and texts with
 * placeholders. Write stores text as it is, and WriteSecret encrypts it first, as the loaders
 * expect. Tables and levels are shared by the whole run, so tests clear them or call Restart where
 * older content would hide a failure.
 */
#include "classic/levels/data_encryption.h"
#include "classic/tables/level_options.h"
#include "classic/tables/local_data_manager.h"
#include "classic/tables/table_widgets.h"
#include "core/run_fixture.h"
#include "engine/files.h"

using namespace classic;

namespace {

struct TablesTest : RunTest {
    // Belongs to the current run. After Restart it has to be fetched again.
    engine::Ref<ServerDataTable> tables = ServerDataTable::Instance();

    std::string Path(const std::string& file) { return folder + "/" + file; }
    void Write(const std::string& file, const std::string& content) {
        engine::ReplaceFile(Path(file), content);
    }
    void WriteSecret(const std::string& file, const std::string& json) {
        Write(file, pellimo::DataEncryption::EncryptString(json));
    }
};

TEST_F(TablesTest, LevelsAreReadAsAListOrInAnAnswer) {
    // A bare list and a list under "game" are both read. Where a gid comes twice the first row
    // holds, so the count is 7 and not 8.
    for (const std::string levels : {R"([{"gid":3,"move_count":7},{"gid":3,"move_count":8}])",
                                     R"({"game":[{"gid":3,"move_count":7}]})"}) {
        WriteSecret(FILE_NAME_TABLE_LEVEL_DATA, levels);
        WriteSecret(FILE_NAME_TABLE_MAP_DATA, R"([{"gid":3,"mid":1,"board_data":"N5"}])");
        // Levels left from the round before would hide that the file wasn't read.
        MapData::dicServerGameData().clear();
        EXPECT_TRUE(tables->LoadGameMapDataFromLocalFile()); // asks for the levels itself
        MapData level(3);
        EXPECT_EQ(level.moveCount, 7);
        EXPECT_EQ(level.CurrentMapBoardData().chips(0, 0), 5);
    }
}

TEST_F(TablesTest, AnUnreadableFileGivesWayToTheGamesOwn) {
    const std::string assets = folder + "/assets/resources/";
    std::filesystem::create_directories(assets + "table");
    std::filesystem::create_directories(assets + "table_decrypt");
    // Each place holds a different number, so the result tells which one was read.
    engine::ReplaceFile(assets + "table_decrypt/MapData.txt", "[1]");
    engine::ReplaceFile(assets + "table/MapData.txt", pellimo::DataEncryption::EncryptString("[2]"));
    engine::App own({.dataFolder = folder, .assetsFolder = folder + "/assets"});

    Write(FILE_NAME_TABLE_MAP_DATA, "no secret");
    EXPECT_EQ(LocalDataManager::GetFileContents(FILE_NAME_TABLE_MAP_DATA), "[1]");
    // The broken file is removed, so it can't get in the way again.
    EXPECT_FALSE(engine::FileExists(Path(FILE_NAME_TABLE_MAP_DATA)));
    EXPECT_TRUE(log.Has("Torvik LocalDataManager.GetFileContents MemoryStream ex: "));

    // Turns from the plain copy in the assets to the encrypted one.
    LocalDataManager::Instance().loadFromEncryptedFile = true;
    EXPECT_EQ(LocalDataManager::GetFileContents(FILE_NAME_TABLE_MAP_DATA), "[2]");
    // A file that can be read goes before both copies in the assets.
    WriteSecret(FILE_NAME_TABLE_MAP_DATA, "[3]");
    EXPECT_EQ(LocalDataManager::GetFileContents(FILE_NAME_TABLE_MAP_DATA), "[3]");
}

TEST_F(TablesTest, WhatAServerSentIsThereInTheNextRun) {
    ResPacketLoadGameTable answer;
    answer.m_SPEC_COIN = {{.coin = 100, .lid = 1}, {.coin = 200, .lid = 1}};
    // The last value is no number and becomes 0 instead of stopping the rest.
    answer.m_SPEC_OPTION = {{"MAX_LEVEL", "120"}, {"TUTORIAL_LV_3", "7"}, {"SESSION_TIME_MINUTE", "soon"}};
    answer.m_SPEC_GAME = {PacketGameLevelData{.gid = 4, .move_count = 9}};
    tables->SetTable(answer);
    EXPECT_EQ(tables->m_dicTableCoin.at(1).coin, 100); // the first row holds
    EXPECT_EQ(tables->SessionTimeMinute, 0);
    tables->LoadTableFromLocalFile();
    EXPECT_FALSE(tables->serverTable);

    // From here on only the files can supply the tables, so SetTable must have written them.
    Restart();
    tables = ServerDataTable::Instance();
    tables->LoadTableFromLocalFile();
    EXPECT_EQ(tables->m_dicTableCoin.at(1).coin, 100);
    EXPECT_EQ(tables->MAX_LEVEL, 120);
    // The index is the number in the key less one: TUTORIAL_LV_3 holds level 7, so 7 gives 2. A
    // level without a lesson gives -1.
    EXPECT_EQ(tables->GetTutorialIndex(7), 2);
    EXPECT_EQ(tables->GetTutorialIndex(8), -1);
    EXPECT_EQ(MapData(4).moveCount, 9);
}

TEST_F(TablesTest, BrokenTablesLeaveEmptyOnes) {
    for (const char* file : {FILE_NAME_TABLE_SPEC_COIN, FILE_NAME_TABLE_SPEC_ITEM, FILE_NAME_TABLE_OPTION,
                             FILE_NAME_TABLE_LEVEL_DATA, FILE_NAME_TABLE_MAP_DATA})
        WriteSecret(file, "{\"game\":");
    tables->LoadTableFromLocalFile();
    EXPECT_GE(log.errors, 5);
    EXPECT_EQ(MapData::LevelCount(), 0);
    EXPECT_TRUE(tables->m_dicTableOption.empty());
}

TEST_F(TablesTest, TextsAreFilledIn) {
    // The spaces around the text go, and a backslash with an n becomes a line break. Of two rows
    // with one key the first holds.
    tables->LoadLangTable({{"key", "  Level [LEVEL]\\nfor [CURRENCY] "}, {"key", "other"}, {"", "nothing"}});
    // Only placeholders with a value are filled in, so [CURRENCY] stays.
    EXPECT_EQ(tables->GetLangValueParam("key", {.level = 5}), "Level 5\nfor [CURRENCY]");
    EXPECT_EQ(tables->GetLangValue("none"), "");
    auto label = app->scenes.Active().root->NewChild("label").Add<engine::ui::Text>();
    label->SetText("as it was");
    auto localizing = label->object->Add<LocalizingText>();
    // Without a key the label keeps its text.
    localizing->Refresh();
    EXPECT_EQ(label->GetText(), "as it was");
    localizing->StringKey = "key";
    localizing->Refresh();
    EXPECT_EQ(label->GetText(), "Level [LEVEL]\nfor [CURRENCY]");
    // The tables have their own code here, not the usual DE.
    EXPECT_EQ(ServerDataTable::GetLangCode(engine::Language::German), "GE");
}

TEST(LevelOptionsTest, EachLevelIsRatedOnce) {
    RealTimeOptionData options{.ListRatingLevel = {5, 9}};
    // While rating is off the question isn't used up, so level 5 can still be asked about below.
    EXPECT_FALSE(options.AskLevelRating(5));
    options.IsEnableUserLevelRating = true;
    EXPECT_TRUE(options.AskLevelRating(5));
    EXPECT_FALSE(options.AskLevelRating(5));
    EXPECT_FALSE(options.AskLevelRating(6));
    EXPECT_FALSE(EnableEpisodeCollect::IsEnable(CollectBlockType::Max, 1));
}

} // namespace
