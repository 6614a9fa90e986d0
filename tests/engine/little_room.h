#pragma once

#include <csignal>
#include <sys/resource.h>

// As long as it is there, a file of more than so many bytes can't be written: a disk that is nearly full, or
// quite full with 0.
class LittleRoom {
public:
    explicit LittleRoom(rlim_t bytes) {
        std::signal(SIGXFSZ, SIG_IGN); // the write fails instead
        getrlimit(RLIMIT_FSIZE, &before);
        const rlimit little{bytes, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &little);
    }

    ~LittleRoom() { setrlimit(RLIMIT_FSIZE, &before); }
    LittleRoom(const LittleRoom&) = delete;

private:
    rlimit before{};
};
