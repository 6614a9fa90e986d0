#include <filesystem>
#include <gtest/gtest.h>

#include "engine/files.h"
#include "engine/log.h"
#include "engine/settings_store.h"

using namespace engine;

namespace {

struct FilesTest : testing::Test {
    FilesTest() {
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
    }
    std::string folder = testing::TempDir() + "files", path = folder + "/state";
    LogCapture log;
};

TEST_F(FilesTest, ReplacesAFileAndKeepsTheOneBefore) {
    EXPECT_FALSE(ReadText(path));
    ASSERT_TRUE(ReplaceFile(path, "one", Before::Stays));
    ASSERT_TRUE(ReplaceFile(path, Bytes{'t', 0, 'o'}, Before::Stays));
    EXPECT_EQ(ReadBytes(path), (Bytes{'t', 0, 'o'}));
    EXPECT_EQ(ReadText(PathBefore(path)), "one");
    ASSERT_TRUE(ReplaceFile(path, "", Before::Stays));
    EXPECT_EQ(ReadText(path), "");
    EXPECT_EQ(ReadText(PathBefore(path)), std::string("t\0o", 3));
}

TEST_F(FilesTest, LeavesTheOldFileWhenTheNewOneFails) {
    ASSERT_TRUE(ReplaceFile(path, "good"));
    std::filesystem::create_directories(path + ".new"); // in the way
    EXPECT_FALSE(ReplaceFile(path, "better"));
    EXPECT_EQ(ReadText(path), "good");
    EXPECT_EQ(log.errors, 1);
    EXPECT_FALSE(ReadText(folder));
}

TEST_F(FilesTest, SetsAsideWithoutOverwriting) {
    for (const char* broken : {"first", "second"}) {
        ReplaceFile(path, broken);
        SetAside(path);
        EXPECT_FALSE(FileExists(path));
    }
    KeepAside(path, "third");
    EXPECT_EQ(ReadText(path + ".unreadable-1"), "first");
    EXPECT_EQ(ReadText(path + ".unreadable-2"), "second");
    EXPECT_EQ(ReadText(path + ".unreadable-3"), "third");
}

TEST_F(FilesTest, SettingsOutliveTheRun) {
    {
        SettingsStore store(path);
        store.SetInt("a", 1);
        store.SetText("a", "text"); // a key has one value, whatever its type
        store.SetFloat("volume", 0.1f);
        store.SetInt("gone", 3);
        store.Delete("gone");
    }
    SettingsStore store(path);
    EXPECT_EQ(store.Text("a"), "text");
    EXPECT_EQ(store.Int("a", 7), 7);
    EXPECT_EQ(store.Float("volume"), 0.1f);
    EXPECT_FALSE(store.Has("gone"));
    store.DeleteAll();
    EXPECT_FALSE(store.Has("a"));
    EXPECT_TRUE(SettingsStore(path).Has("a"));
    store.Flush();
    EXPECT_FALSE(SettingsStore(path).Has("a"));
}

TEST_F(FilesTest, TornSettingsAreSetAsideForTheOnesBefore) {
    SettingsStore store(path);
    store.SetInt("level", 1);
    store.Flush();
    store.SetInt("level", 2);
    store.Flush();
    ReplaceFile(path, "{\"ints\": {\"lev");
    EXPECT_EQ(SettingsStore(path).Int("level"), 1);
    EXPECT_TRUE(FileExists(path + ".unreadable-1"));
}

} // namespace
