/*
 * Takes the folder's lock in a forked child and tries it from the parent, before and after the
 * child is killed.
 */
#include <csignal>
#include <filesystem>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "app/data_folder_lock.h"

namespace {

TEST(DataFolderLock, KeepsASecondGameOutUntilTheFirstHasGone) {
    const std::string folder = testing::TempDir() + "lock-" + std::to_string(getpid());
    std::filesystem::create_directories(folder);
    int told[2];
    ASSERT_EQ(pipe(told), 0);
    const pid_t first = fork();
    if (first == 0) {
        const char isAlone = LockDataFolder(folder);
        if (write(told[1], &isAlone, 1) == 1) pause();
        _exit(1);
    }
    char isAlone = false;
    // Waits for the child's byte, so that its attempt comes first.
    ASSERT_EQ(read(told[0], &isAlone, 1), 1);
    EXPECT_TRUE(isAlone);
    EXPECT_FALSE(LockDataFolder(folder));
    kill(first, SIGKILL);
    // The child must be fully gone before the lock is tried again.
    waitpid(first, nullptr, 0);
    EXPECT_TRUE(LockDataFolder(folder));
    std::filesystem::remove_all(folder);
    EXPECT_TRUE(LockDataFolder(folder)) << "nothing is kept there";
}

} // namespace
