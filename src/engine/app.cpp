/*
 * Holds one run of the game together: finds its folders, drives its systems through each frame in
 * a fixed order, and takes them down at the end. The current app is a single pointer that a new
 * App or a CurrentApp replaces and later restores, so they have to end in the reverse order of
 * their beginning. Calls into the game go through Guard, which turns an exception into a report
 * and lets the frame go on.
 */
#include "engine/app.h"

#include <cstdlib>
#include <filesystem>
#include <stdexcept>

namespace engine {
namespace {

App* current = nullptr;

std::string DefaultDataFolder() {
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data)
        return std::string(data) + "/brightnest";
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + "/.local/share/brightnest";
}

// Beside the program, or else above it: the build folders lie inside the project.
std::string DefaultAssetsFolder() {
    // For a program /game/build/bin/app this looks for assets in /game/build/bin, /game/build and
    // /game, but not in the root itself. If the link can't be read, the path is empty and the loop
    // doesn't start.
    std::error_code error;
    for (auto folder = std::filesystem::read_symlink("/proc/self/exe", error).parent_path();
         folder.has_relative_path(); folder = folder.parent_path())
        if (std::filesystem::is_directory(folder / "assets", error)) return (folder / "assets").string();
    return "assets";
}

AppSettings Complete(AppSettings settings) {
    if (settings.dataFolder.empty()) settings.dataFolder = DefaultDataFolder();
    if (settings.assetsFolder.empty()) settings.assetsFolder = DefaultAssetsFolder();
    std::error_code error;
    const bool isNew = std::filesystem::create_directories(settings.dataFolder, error);
    if (error) LogError("No folder for what is kept: {}: {}", settings.dataFolder, error.message());
    // What is kept of a player is nobody else's business.
    if (isNew) std::filesystem::permissions(settings.dataFolder, std::filesystem::perms::owner_all, error);
    return settings;
}

// A notice to every enabled component.
template <class... Args>
void Tell(const char* what, void (Component::*notice)(Args...), Args... args) {
    // A component may be gone or disabled through the notice to one before it, so this is asked
    // just before its turn.
    for (const Ref<Component>& component : FindAll<Component>())
        if (component && component->IsEnabled()) Guard(what, [&] { (*component.*notice)(args...); });
}

} // namespace

// Members are made in the order of their declaration: this app is already the current one while
// its other members are made, and the settings are complete before the seed is read.
App::App(AppSettings s)
    : outer(std::exchange(current, this)), settings(Complete(std::move(s))), random(settings.seed),
      freeRandom(settings.seed + 1) {}

App::~App() {
    // Another app may be current by now, but what is destroyed here has to find this one through
    // Get().
    current = this;
    lifecycle.isEnding = true;
    scenes.DestroyAll();
    lifecycle.DestroyAsked();
    posted.clear();
    // Taken off both lists before it is destroyed at the end of the round. Older ones are still
    // there for its destructor, and whatever that adds is taken by a later round.
    while (!owned.empty()) {
        const auto youngest = std::move(owned.back());
        owned.pop_back();
        for (void*& thing : ownedByType)
            if (thing == youngest.get()) thing = nullptr;
    }
    lifecycle.FreeMemory();
    current = outer;
}

CurrentApp::CurrentApp(App& app) : before(std::exchange(current, &app)) {}
CurrentApp::~CurrentApp() { current = before; }

App& App::Get() {
    if (!current) throw std::logic_error("There is no app");
    return *current;
}

bool App::Exists() { return current != nullptr; }

size_t App::NextType() {
    // Shared by all apps, so a type has the same index in each of them.
    static size_t next = 0;
    return next++;
}

void App::OnPhase(Phase phase, std::function<void()> turn) {
    turns[size_t(phase)].push_back(std::move(turn));
}

void App::Post(std::function<void()> call) { posted.push_back(std::move(call)); }

void App::RunPhase(Phase phase) {
    auto& list = turns[size_t(phase)];
    // A turn may add another to this list, which can move its contents. Hence the index and the
    // copy; the added one still runs in this frame.
    for (size_t i = 0; i < list.size(); i++) Guard("a phase of the frame", std::function(list[i]));
}

void App::Frame(double seconds) {
    lifecycle.FreeMemory();
    clock.Advance(seconds);
    // The list is emptied first, so what these calls post waits for the next frame.
    for (const auto& call : std::exchange(posted, {})) Guard("an answer", call);
    RunPhase(Phase::Answers);
    lifecycle.StartHooks();
    scenes.ReportDone();
    RunPhase(Phase::Input);
    lifecycle.StartHooks(); // what a tap has opened is ready when it is first seen
    lifecycle.Updates();
    scheduler.Step();
    RunPhase(Phase::Tweens);
    RunPhase(Phase::Players);
    lifecycle.LateUpdates();
    RunPhase(Phase::Particles);
    // Before layout and drawing, so that what was destroyed in this frame isn't drawn any more.
    lifecycle.DestroyAsked();
    RunPhase(Phase::Layout);
    RunPhase(Phase::Draw);
    scheduler.StepFrameEnd();
    scenes.Change();
}

void App::Pause(bool paused) {
    if (isPaused == paused) return;
    isPaused = paused;
    Tell("Paused", &Component::Paused, paused);
}

void App::Focus(bool focused) { Tell("Focused", &Component::Focused, focused); }

void App::Quit() {
    if (isQuitting) return;
    isQuitting = true;
    Tell("Quitting", &Component::Quitting);
}

void ReportUncaught(const char* what, const std::exception& error) {
    const std::string text = fmt::format("{}: {}", what, error.what());
    Log(LogLevel::Error, text);
    // Errors can also come when no app is current; then the log is all that hears of them.
    if (App::Exists()) App::Get().uncaught(text);
}

} // namespace engine
