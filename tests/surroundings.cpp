#include <cerrno>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <string>
#include <sys/file.h>

// Linked with every test program, so that it runs alone as it does among the others.

namespace {

// What tests write lies beside their program, each run's apart: several can go on at once.
struct OwnFolder {
    OwnFolder() {
        const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe");
        std::filesystem::path folder;
        for (int run = 0;; run++) {
            folder = program.parent_path() / "written" / (program.filename().string() + std::to_string(run));
            std::filesystem::create_directories(folder);
            const int file = open(folder.c_str(), O_RDONLY | O_CLOEXEC); // locked until the program ends
            if (flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) break;
        }
        setenv("TEST_TMPDIR", (folder.string() + "/").c_str(), false);
        setenv("XDG_DATA_HOME", folder.c_str(), true); // where a game keeps its player, unless it is told
        std::filesystem::current_path(PROJECT_FOLDER); // the assets' place is given from there
    }
} ownFolder;

} // namespace

// The leak check misreads the thread data of libraries that are loaded later, as the GL driver is, and
// crashes. Only the last 32 MB of what was freed are watched: the usual 256 would cost a sixth of all tests'
// time.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0:quarantine_size_mb=32"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

// Memory that the software GL driver (whose name changes with Debian's releases) and the desktop's message
// bus keep for the whole run, where the leak check can't see who holds it.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:swrast_dri.so\nleak:libgallium\nleak:libEGL_mesa\nleak:libdbus-1.so\n";
}
