#pragma once

#include <array>
#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/callback.h"
#include "engine/clock.h"
#include "engine/lifecycle.h"
#include "engine/log.h"
#include "engine/random.h"
#include "engine/scenes.h"
#include "engine/scheduler.h"

namespace engine {

// Where a system of the engine takes its turn in a frame. Between them the scene objects have theirs:
//
//     Answers  start hooks  Input  start hooks  updates  routines  Tweens  Players  late updates  Particles
//     destruction  Layout  Draw  end-of-frame waits  scene change
enum class Phase { Answers, Input, Tweens, Players, Particles, Layout, Draw, Count };

struct AppSettings {
    std::string dataFolder;   // what the app keeps between runs; empty: $XDG_DATA_HOME/brightnest
    std::string assetsFolder; // empty: assets/ beside the program or its sources
    uint32_t seed = 1;
};

// Everything that belongs to one run of the game hangs on it: a test makes a new one and starts clean.
class App {
    App* const outer; // that was the current one before, and is again when it has ended

public:
    explicit App(AppSettings settings = {});
    ~App();
    App(const App&) = delete;

    static App& Get();
    static bool Exists();

    // The one T of this run, made when first asked for; the youngest goes first at the end.
    template <class T>
    T& Own();

    const AppSettings settings;
    Clock clock;
    Random random;     // the game's: the same seed gives the same game
    Random freeRandom; // for what nobody compares
    Lifecycle lifecycle;
    Scheduler scheduler;
    Scenes scenes;

    // One frame, so many seconds after the last.
    void Frame(double seconds = 1.0 / 60);
    // From now on called in every frame's phase, in the order of joining.
    void OnPhase(Phase phase, std::function<void()> turn);
    // Called on the main thread in a later frame, never inside this call.
    void Post(std::function<void()> call);

    // Notices to every enabled component.
    void Pause(bool paused);
    void Focus(bool focused);
    void Quit(); // every component hears it before anything is destroyed

    bool isPaused = false, isQuitting = false;

    Event<const std::string&> uncaught; // what Guard caught, as nobody before it had

private:
    static size_t NextType();

    template <class T>
    static size_t TypeOf() {
        static const size_t index = NextType();
        return index;
    }

    void RunPhase(Phase phase);
    std::vector<std::shared_ptr<void>> owned; // by age
    std::vector<void*> ownedByType;
    std::array<std::vector<std::function<void()>>, size_t(Phase::Count)> turns;
    std::vector<std::function<void()>> posted;
};

// Two apps can live side by side, as a game and the system panel over it do. App::Get() finds the youngest,
// or the one that this stands for as long as it lives.
class CurrentApp {
public:
    explicit CurrentApp(App& app);
    ~CurrentApp();
    CurrentApp(const CurrentApp&) = delete;

private:
    App* before;
};

// Logs it, and tells App::uncaught.
void ReportUncaught(const char* what, const std::exception& error);

// Every call from the engine into the game: an error ends that call, is reported, and the game goes on. One
// that is expected is caught before it comes here. False after an error.
template <class F>
bool Guard(const char* what, F&& call) {
    try {
        call();
        return true;
    } catch (const std::exception& error) {
        ReportUncaught(what, error);
        return false;
    }
}

template <class T>
T& App::Own() {
    const size_t type = TypeOf<T>();
    if (type >= ownedByType.size() || !ownedByType[type]) {
        auto made = std::make_shared<T>(); // which may own others already
        if (type >= ownedByType.size()) ownedByType.resize(type + 1);
        ownedByType[type] = made.get();
        owned.push_back(std::move(made));
    }
    return *static_cast<T*>(ownedByType[type]);
}

} // namespace engine
