#include <dlfcn.h>
#include <sndfile.h>

// Linked with the tests of every floor but the engine. These two stand in for the sound library's own: sounds
// are as long as ever, but silent and coarse. To decode and copy them would take half of all tests' time.

extern "C" SNDFILE* sf_open(const char* path, int mode, SF_INFO* info) {
    static const auto open = reinterpret_cast<decltype(&sf_open)>(dlsym(RTLD_NEXT, "sf_open"));
    SNDFILE* file = open(path, mode, info);
    info->frames = (info->frames + 31) / 32;
    info->samplerate /= 32;
    return file;
}

extern "C" sf_count_t sf_readf_short(SNDFILE*, short*, sf_count_t frames) { return frames; }
