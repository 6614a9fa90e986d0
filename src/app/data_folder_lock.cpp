#include "app/data_folder_lock.h"

#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>

bool LockDataFolder(const std::string& folder) {
    const int file = open((folder + "/running").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    // A folder that can't be written or has no locks stops nobody from playing.
    return file < 0 || flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}
