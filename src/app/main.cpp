/*
 * Runs the program in one of three ways: it lists the scheduled reminders, plays the game in a
 * window, or plays a script without one. The options decide which, and the result is the exit
 * status, 0 if all went well. What any of the three throws ends in main as a message and a status
 * of 1.
 */
#include <filesystem>
#include <iostream>

#include "app/begin.h"
#include "app/data_folder_lock.h"
#include "app/driven_game.h"
#include "core/basics/date_time.h"
#include "engine/files.h"
#include "engine/system/notifications.h"

using namespace engine;

namespace {

// What a script starts with, unless it is given a folder: nothing.
struct EmptyFolder {
    // mkdtemp needs the six X at the end and replaces them in place, so path holds the real name
    // afterwards.
    std::string path = (std::filesystem::temp_directory_path() / "brightnest-XXXXXX").string();

    EmptyFolder() {
        if (!mkdtemp(path.data()))
            throw std::runtime_error("No folder can be made for what the script keeps");
    }
    // A copy would remove the folder a second time, or while it is still in use.
    EmptyFolder(const EmptyFolder&) = delete;

    ~EmptyFolder() {
        // Takes the error instead of throwing, which a destructor must not do.
        std::error_code error;
        std::filesystem::remove_all(path, error);
    }
};

int Drive(Options options) {
    const std::optional<std::string> script = ReadText(options.script);
    if (!script) throw std::runtime_error("Can't read " + options.script);
    // Stands before the game so that it is destroyed after it: the folder is still there for what
    // the game writes at its end.
    std::optional<EmptyFolder> empty;
    if (options.dataFolder.empty()) options.dataFolder = empty.emplace().path;

    DrivenGame game(options);
    const std::string problem = game.driver.Play(*script);
    if (problem.empty()) return 0;
    std::cerr << options.script << ':' << problem << '\n';
    return 1;
}

int ListNotifications(const Options& options) {
    App app({.dataFolder = options.dataFolder});
    for (const Notification& each : Notifications::Get().Scheduled())
        std::cout << game::DateTime{each.time}.Text() << (each.repeat ? "  every day  " : "  once       ")
                  << each.title << " | " << each.text << '\n';
    return 0;
}

int Play(const Options& options) {
    App app({.dataFolder = options.dataFolder, .seed = options.seed});
    // Taken before the game begins, so that two games don't write to one folder. The app is asked
    // for it, as the option may be empty.
    if (!LockDataFolder(app.settings.dataFolder)) {
        std::cerr << "The game is running already.\n";
        return 1;
    }
    if (options.now) {
        app.clock.SetUtc(*options.now);
        app.clock.SetLocalOffset(0);
    }
    if (options.language) Device::Get().language = *options.language;
    if (RunInWindow(app, "Brightnest", [&] { BeginGame(app, options.scene, options.level); })) return 0;
    std::cerr << "The game needs a display to open its window. Without one, tools/drive plays a script.\n";
    return 1;
}

} // namespace

int main(int count, char** words) {
    const Options options = ReadOptions(count, words);
    try {
        if (options.notifications) return ListNotifications(options);
        return options.script.empty() ? Play(options) : Drive(options);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
