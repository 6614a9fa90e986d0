/*
 * Checks that saved files survive failed writes, damage and runs that end halfway. Single files go
 * through ReplaceFile, which can keep the file before and a sum beside the new one. Groups go
 * through ReplaceTogether, which gathers the replacements of its callback in a note that
 * FinishReplacing can complete later. Obstacles are made with directories in the way and with
 * LittleRoom. The last tests look at SettingsStore and Notifications, which set unreadable files
 * aside.
 */
#include <filesystem>
#include <gtest/gtest.h>

#include "engine/app.h"
#include "engine/files.h"
#include "engine/little_room.h"
#include "engine/log.h"
#include "engine/settings_store.h"
#include "engine/system/notifications.h"

using namespace engine;

namespace {

// The folder is emptied before a test and not after it, so leftovers of an earlier run do no harm.
// The path is made from the folder and must be declared after it.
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
    // The length is given because a plain literal would end at its zero byte.
    EXPECT_EQ(ReadText(PathBefore(path)), std::string("t\0o", 3));
}

TEST_F(FilesTest, LeavesTheOldFileWhenTheNewOneFails) {
    ASSERT_TRUE(ReplaceFile(path, "good"));
    // The new content is first written to this name, so a directory here makes the write fail
    // before the old file is touched.
    std::filesystem::create_directories(path + ".new"); // in the way
    EXPECT_FALSE(ReplaceFile(path, "better"));
    EXPECT_EQ(ReadText(path), "good");
    EXPECT_EQ(log.errors, 1);
    EXPECT_FALSE(ReadText(folder));
    EXPECT_TRUE(ReplaceFile(path, "best")) << "it is still in the way";
}

TEST_F(FilesTest, ASumTellsDamageFromWhatWasWritten) {
    const auto save = [&](const char* content) { ReplaceFile(path, content, Before::Goes, Sum::Kept); };
    save("");
    EXPECT_FALSE(IsDamaged(path));
    save("state");
    EXPECT_FALSE(IsDamaged(path));
    for (const char* other : {"", "sta", "stbte", "state "}) {
        // Written without a sum, so the one of "state" stays beside and has to expose a text that
        // is empty, cut, changed or longer.
        ReplaceFile(path, other);
        EXPECT_TRUE(IsDamaged(path)) << other;
    }
    ReplaceFile(path, "state");
    std::filesystem::create_directory(path + ".new"); // nothing is replaced, as in a run that is killed
    // The save fails after it was asked to keep a sum of "next". The old "state" must still pass
    // as whole.
    save("next");
    EXPECT_FALSE(IsDamaged(path));
    std::filesystem::remove(path + ".new");

    const std::string sum = *ReadText(path + ".sum");
    ReplaceFile(path + ".sum", sum.substr(0, 50)); // it may be what is damaged
    ReplaceFile(path, "last");
    EXPECT_FALSE(IsDamaged(path));

    for (const char* content : {"before", "sum"}) ReplaceFile(path, content, Before::Stays, Sum::Kept);
    // The text that the sum belongs to now lies at PathBefore, and the newer file, which fits no
    // sum, isn't called damaged.
    ReplaceFile(path, "by a game without sums", Before::Stays);
    EXPECT_FALSE(IsDamaged(path));
    std::filesystem::remove(PathBefore(path));

    save("old");
    {
        // The 3 bytes of "new" fit into 10, but the longer sum doesn't. The content must be saved
        // all the same, and the sum of "old" mustn't condemn it.
        LittleRoom forTheFileOnly(10);
        save("new");
    }
    EXPECT_EQ(ReadText(path), "new");
    EXPECT_FALSE(IsDamaged(path));

    std::filesystem::remove(path + ".sum");
    // A directory with something in it can't simply be replaced by a file, so here too the sum
    // finds no place.
    std::filesystem::create_directories(path + ".sum/in the way");
    save("newest");
    EXPECT_EQ(ReadText(path), "newest");
}

TEST_F(FilesTest, WhatHasNoRoomTogetherIsReplacedOneByOne) {
    const std::string note = folder + "/note", large = path + "-large";
    const auto replaceBoth = [&](char with, NoRoom noRoom) {
        return ReplaceTogether(
            note,
            [&] {
                ReplaceFile(path, std::string(10, with));
                ReplaceFile(large, std::string(100, with));
            },
            noRoom);
    };
    // The first letters of both files, the small one's first: "aa" means that both come from the
    // same call.
    const auto kept = [&] { return std::string{ReadText(path)->front(), ReadText(large)->front()}; };
    ASSERT_TRUE(replaceBoth('a', NoRoom::Nothing));
    {
        // The note must hold both contents, 10 and 100 bytes, and is too large for this limit.
        // Either file alone still fits, which is what OneByOne makes use of.
        LittleRoom forEach(100);
        EXPECT_FALSE(replaceBoth('b', NoRoom::Nothing));
        EXPECT_EQ(kept(), "aa");
        EXPECT_TRUE(replaceBoth('c', NoRoom::OneByOne));
        EXPECT_EQ(kept(), "cc");
    }
    {
        // Now the 100 bytes fail on their own while the 10 would fit. The small file must not read
        // as 'd' beside a large one of 'c'.
        LittleRoom forTheSmallOne(99);
        EXPECT_FALSE(replaceBoth('d', NoRoom::OneByOne));
        EXPECT_EQ(kept(), "cc") << "half of it";
        // One byte would fit, but the group of 'd' is still unfinished, and the write is refused.
        EXPECT_FALSE(ReplaceFile(path, "e"));
        EXPECT_EQ(kept(), "cc") << "half of it, later";
    }
    // With room again the large file gets its outstanding 'd', while the small one ends with the
    // later 'f'.
    EXPECT_TRUE(ReplaceFile(path, "f"));
    EXPECT_EQ(kept(), "fd");
    {
        LittleRoom forNone(5);
        EXPECT_FALSE(replaceBoth('g', NoRoom::OneByOne));
    }
    // A group with another note also completes what the first note left undone: the large file
    // becomes 'g', and the small one gets the newer 'h'.
    EXPECT_TRUE(ReplaceTogether(folder + "/another note", [&] { ReplaceFile(path, "h"); }));
    EXPECT_EQ(kept(), "hg");
}

// Something lies in the way of the second file, as if the disk refused it.
TEST_F(FilesTest, WhatFoundNoPlaceIsReadAllTheSameAndUndoesNothingLater) {
    const std::string first = folder + "/first", second = folder + "/second", note = folder + "/note";
    const auto replaceBoth = [&](const char* with) {
        return ReplaceTogether(note, [&] { ReplaceFile(first, with), ReplaceFile(second, with); });
    };
    const auto read = [&] { return ReadText(first).value_or("-") + ReadText(second).value_or("-"); };
    // The second round calls FinishReplacing before anything is read, as a new run would. The
    // results must be the same.
    for (bool isNextRun : {false, true}) {
        std::filesystem::create_directories(second + "/in the way");
        EXPECT_TRUE(replaceBoth("1"));
        if (isNextRun) FinishReplacing(note);
        // A directory still occupies the second path, yet ReadText answers with the content meant
        // for it.
        EXPECT_EQ(read(), "11");
        EXPECT_TRUE(ReplaceFile(first, "2"));
        // The first file has been replaced since, so finishing the group must not bring its "1"
        // back.
        FinishReplacing(note);
        EXPECT_EQ(read(), "21");
        EXPECT_TRUE(replaceBoth("3"));
        std::filesystem::remove_all(second);
        EXPECT_TRUE(ReplaceFile(first, "4"));
        // The way is free now: the second file gets its "3", the first keeps its later "4", and
        // the note is no longer needed.
        FinishReplacing(note);
        EXPECT_EQ(read(), "43");
        EXPECT_FALSE(FileExists(note));
        std::filesystem::remove(second);
    }
}

// An older game, killed before it had written the sum.
TEST_F(FilesTest, WhatAnOlderGameHasLeftBesideIsNotCalledDamaged) {
    // Done twice, so that "1" is the file before as well as the present one.
    for (int i = 0; i < 2; i++) ReplaceFile(path, "1", Before::Stays, Sum::Kept);
    ReplaceFile(path + ".new", "2");
    // The leading 1 is the length of the content "2" behind the line break. The sum beside the
    // file is still that of "1".
    ReplaceFile(folder + "/note", "1 3 state\n2");
    FinishReplacing(folder + "/note");
    EXPECT_EQ(ReadText(path), "2");
    EXPECT_FALSE(IsDamaged(path));
}

TEST_F(FilesTest, ADamagedNoteReplacesNothing) {
    const std::string note = folder + "/note";
    std::filesystem::create_directories(path + "/in the way"); // as in a run that is killed
    ReplaceTogether(note, [&] { ReplaceFile(path, "100 coins"); });
    std::string text = *ReadText(note);
    size_t end = 0; // older games know no sum: they read file after file, each with its length
    // An entry begins with its content's length and ends that many bytes after its line break. For
    // "1 3 state\n2" the break is at 9, so the end is 9 + 1 + 1 = 11, the size of the text. The
    // sum in the note must not upset this way of reading.
    for (size_t line; (line = text.find('\n', end)) != text.npos;)
        end = line + 1 + std::stoul(text.substr(end));
    EXPECT_EQ(end, text.size());
    // Flipping the lowest bit turns '1' into '0', so the note says "000 coins". Its lengths still
    // agree, and the sum alone can tell.
    text[text.find("100 coins")] ^= 1;
    ReplaceFile(note, text);
    // With the obstacle gone, the damage is the one thing left to stop the replacement.
    std::filesystem::remove_all(path);
    FinishReplacing(note);
    EXPECT_EQ(ReadText(path), std::nullopt);
    EXPECT_EQ(ReadText(note + ".unreadable-1"), text);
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
        // Nothing here calls Flush, so the store has to write its values when it goes out of
        // scope.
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
    // A second store reads the file, where "a" remains until the first one flushes its deletion.
    EXPECT_TRUE(SettingsStore(path).Has("a"));
    store.Flush();
    EXPECT_FALSE(SettingsStore(path).Has("a"));
}

TEST_F(FilesTest, TornSettingsAreSetAsideForTheOnesBefore) {
    SettingsStore store(path);
    store.SetInt("level", 1);
    store.Flush();
    store.SetInt("level", 2);
    // The second Flush leaves level 2 in the file and level 1 in the one before, which is what the
    // stores below must fall back to.
    store.Flush();
    // One text is cut off, the other is whole JSON but holds no settings. Both must be set aside,
    // and the file before must outlast both rounds.
    for (const char* broken : {"{\"ints\": {\"lev", "{\"of another\": \"file\"}"}) {
        ReplaceFile(path, broken);
        EXPECT_EQ(SettingsStore(path).Int("level"), 1);
    }
    EXPECT_TRUE(FileExists(path + ".unreadable-2"));
    std::filesystem::create_directory(path);
    EXPECT_TRUE(SettingsStore(path).Flush());
}

TEST_F(FilesTest, ATornScheduleOfNotificationsIsSetAside) {
    // It must lie there before the App is made, whose dataFolder leads the notifications to it.
    ReplaceFile(folder + "/notifications.json", "{\"scheduled\": [");
    const App app({.dataFolder = folder});
    Notifications::Get().Schedule({.title = "Come back"});
    EXPECT_TRUE(FileExists(folder + "/notifications.json.unreadable-1"));
}

} // namespace
