#include <filesystem>
#include <iostream>

#include "app/begin.h"
#include "app/options.h"
#include "engine/device.h"
#include "engine/draw/screen.h"
#include "engine/driver.h"
#include "engine/files.h"
#include "services/basics/services_file.h"

using namespace engine;

namespace {

// What a script starts with, unless it is given a folder: nothing.
struct EmptyFolder {
    std::string path = (std::filesystem::temp_directory_path() / "brightnest-XXXXXX").string();
    EmptyFolder() {
        if (!mkdtemp(path.data()))
            throw std::runtime_error("No folder can be made for what the script keeps");
    }
    ~EmptyFolder() {
        std::error_code error;
        std::filesystem::remove_all(path, error);
    }
};

void SetUp(App& app, const Options& options) {
    if (options.now) {
        app.clock.SetUtc(*options.now);
        app.clock.SetLocalOffset(0);
    }
    if (options.language.empty()) return;
    if (auto language = ValueOf<Language>(options.language))
        Device::Get().language = *language;
    else
        throw std::runtime_error("Unknown language: " + options.language);
}

int Drive(const Options& options) {
    std::optional<std::string> script = ReadText(options.script);
    if (!script) throw std::runtime_error("Can't read " + options.script);
    std::optional<EmptyFolder> empty;
    std::string folder = options.dataFolder.empty() ? empty.emplace().path : options.dataFolder;

    App app({.dataFolder = folder, .seed = options.seed});
    // The same on every machine.
    Device& device = Device::Get();
    device.language = Language::English;
    device.model = device.name = "driven";
    device.systemMemory = 4096;
    device.networkReachable = true;
    Screen& screen = Screen::Get();
    screen.width = options.width;
    screen.height = options.height;
    screen.dotsPerInch =
        options.dotsPerInch > 0 ? options.dotsPerInch : static_cast<float>(screen.height) / PhoneHeight;
    SetUp(app, options);
    if (!FileExists(game::ServicesFile::PathInDataFolder()))
        game::ServicesFile::Current() = game::ServicesFile::Quiet(); // a script must meet no panel

    Driver driver(app);
    BeginGame(app, options.scene);
    std::string problem = driver.Play(*script);
    if (problem.empty()) return 0;
    std::cerr << options.script << ':' << problem << '\n';
    return 1;
}

int Play(const Options& options) {
    App app({.dataFolder = options.dataFolder, .seed = options.seed});
    SetUp(app, options);
    if (RunInWindow(app, "Brightnest", [&] { BeginGame(app, options.scene); })) return 0;
    std::cerr << "The game needs a display to open its window. Without one, tools/drive plays a script.\n";
    return 1;
}

} // namespace

int main(int count, char** words) {
    Options options = ReadOptions(count, words);
    try {
        return options.script.empty() ? Play(options) : Drive(options);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
