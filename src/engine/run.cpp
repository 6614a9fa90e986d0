/*
 * Runs a game in an SDL window. The main loop hands over the waiting events, steps one frame with
 * the real time that has passed, then sleeps until the next frame is due. Events about the program
 * or its window go to the game itself; input goes to whichever app is in front, an open system
 * panel or the game. A CurrentApp is put in scope before an app's input is injected or read, so
 * the blocks that hold one matter. Going to the background leaves the loop turning slowly, since
 * it still has to see the event that brings the game back.
 */
#include "engine/run.h"

#include <SDL2/SDL.h>
#include <algorithm>
#include <csignal>
#include <glm/common.hpp>
#include <map>
#include <thread>

#include "engine/draw/picture_files.h"
#include "engine/draw/screen.h"
#include "engine/files.h"
#include "engine/input/input.h"
#include "engine/sound/speakers.h"
#include "engine/system/device.h"
#include "engine/system/system_panel.h"

namespace engine {
namespace {
// A signal handler may do very little, so it only sets this flag, of the type meant for that; the
// next frame does the quitting.
volatile std::sig_atomic_t isEndAsked = 0;
}

Runner::Runner(App& game) : game(game) {
    // Cleared so that a signal from an earlier run doesn't end this one at its first frame.
    isEndAsked = 0;
    for (int signal : {SIGTERM, SIGINT, SIGHUP}) std::signal(signal, [](int) { isEndAsked = 1; });
}

void Runner::Frame(double seconds) {
    CurrentApp inGame(game);
    // Stands before the test of isAway, so a signal ends the game in the background too.
    if (isEndAsked) game.Quit();
    if (isAway || game.isQuitting) return;
    SystemPanels& panels = SystemPanels::Get();
    if (panels.Open())
        panels.Frame(seconds);
    else
        game.Frame(seconds);
    panels.OpenNext();
}

void Runner::SetInBackground(bool goesAway) {
    // Being minimised and being sent to the background can both be reported for one departure; the
    // second report ends here, so nothing is paused twice.
    if (isAway == goesAway) return;
    isAway = goesAway;
    CurrentApp inGame(game);
    App* panel = SystemPanels::Get().Open();
    {
        // Only for this block is the panel the current app: what is held down is let go in the app
        // in front. After it the game is current again for its own Pause.
        CurrentApp inFront(panel ? *panel : game);
        InjectLetGo();
        if (panel) panel->Pause(isAway);
    }
    // A panel keeps the game paused. On coming back with one open, the panel gets Pause(false) and
    // the game still Pause(true).
    game.Pause(isAway || panel);
    Guard("foregroundChanged", [&] { Device::Get().foregroundChanged(!isAway); });
}

App& Runner::Front() const {
    CurrentApp inGame(game);
    App* panel = SystemPanels::Get().Open();
    return panel ? *panel : game;
}

namespace {

// Letters and digits are counted from the first of their row, so Key must keep A to Z and D0 to D9
// in unbroken order: SDLK_c becomes Key::A + 2. Key::Count stands for a key the game doesn't know.
Key KeyOf(SDL_Keycode code) {
    if (code >= SDLK_a && code <= SDLK_z) return static_cast<Key>(int(Key::A) + code - SDLK_a);
    if (code >= SDLK_0 && code <= SDLK_9) return static_cast<Key>(int(Key::D0) + code - SDLK_0);
    static const std::map<SDL_Keycode, Key> others = {
        {SDLK_ESCAPE, Key::Escape},       {SDLK_AC_BACK, Key::Escape}, {SDLK_RETURN, Key::Enter},
        {SDLK_KP_ENTER, Key::Enter},      {SDLK_SPACE, Key::Space},    {SDLK_TAB, Key::Tab},
        {SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete},  {SDLK_LEFT, Key::Left},
        {SDLK_RIGHT, Key::Right},         {SDLK_UP, Key::Up},          {SDLK_DOWN, Key::Down},
        {SDLK_HOME, Key::Home},           {SDLK_END, Key::End}};
    const auto found = others.find(code);
    return found == others.end() ? Key::Count : found->second;
}

Orientation OrientationOf(int sdl) {
    switch (sdl) {
    case SDL_ORIENTATION_LANDSCAPE: return Orientation::LandscapeLeft;
    case SDL_ORIENTATION_LANDSCAPE_FLIPPED: return Orientation::LandscapeRight;
    case SDL_ORIENTATION_PORTRAIT: return Orientation::Portrait;
    case SDL_ORIENTATION_PORTRAIT_FLIPPED: return Orientation::PortraitUpsideDown;
    default: return Orientation::Unknown;
    }
}

// Hands the window's events on to whoever is in front.
class WindowEvents {
public:
    WindowEvents(App& game, Runner& runner) : game(game), runner(runner) {}

    void TakeAll() {
        for (SDL_Event event; SDL_PollEvent(&event);) Take(event);
        // Asked after the events, as one of them may have changed it. SDL is called only on a
        // change, because starting text input can bring up an on-screen keyboard.
        const bool wantsText = WantsText();
        if (wantsText == bool(SDL_IsTextInputActive())) return;
        if (wantsText)
            SDL_StartTextInput();
        else
            SDL_StopTextInput();
    }

private:
    bool WantsText() const {
        CurrentApp inFront(runner.Front());
        return Input::Get().wantsText;
    }

    void Take(const SDL_Event& event) {
        if (TakeForGame(event)) return;
        // Looked up anew for each event, so that a panel opened or closed in between counts at
        // once.
        CurrentApp inFront(runner.Front());
        switch (event.type) {
        case SDL_MOUSEMOTION: return InjectMouseMove(FromWindow(event.motion.x, event.motion.y));
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: {
            // Left is 0 and right is 1; the middle and all side buttons share 2.
            const int button = event.button.button == SDL_BUTTON_LEFT    ? 0
                               : event.button.button == SDL_BUTTON_RIGHT ? 1
                                                                         : 2;
            return InjectMouseButton(button, event.type == SDL_MOUSEBUTTONDOWN,
                                     FromWindow(event.button.x, event.button.y));
        }
        case SDL_FINGERDOWN: return InjectTouch(Finger(event, true), TouchPhase::Began, At(event.tfinger));
        case SDL_FINGERMOTION: return InjectTouch(Finger(event, true), TouchPhase::Moved, At(event.tfinger));
        case SDL_FINGERUP: return InjectTouch(Finger(event, false), TouchPhase::Ended, At(event.tfinger));
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            // Repeats are dropped, so a key held down arrives as one press and one release.
            if (Key key = KeyOf(event.key.keysym.sym); key != Key::Count && !event.key.repeat)
                InjectKey(key, event.type == SDL_KEYDOWN);
            return;
        // SDL reports the buttons of opened controllers only. Here "which" is a device index, but
        // on removal it is an instance id, hence the lookup there.
        case SDL_CONTROLLERDEVICEADDED: SDL_GameControllerOpen(event.cdevice.which); return;
        case SDL_CONTROLLERDEVICEREMOVED:
            return SDL_GameControllerClose(SDL_GameControllerFromInstanceID(event.cdevice.which));
        case SDL_CONTROLLERBUTTONDOWN:
        case SDL_CONTROLLERBUTTONUP:
            if (event.cbutton.button == SDL_CONTROLLER_BUTTON_A)
                InjectKey(Key::Enter, event.type == SDL_CONTROLLERBUTTONDOWN);
            return;
        case SDL_TEXTINPUT: return InjectText(event.text.text);
        default: return;
        }
    }

    // True means that the event ends here and the app in front doesn't see it. That holds for
    // every window and display event, also those nothing is done with.
    bool TakeForGame(const SDL_Event& event) {
        CurrentApp inGame(game);
        switch (event.type) {
        case SDL_QUIT: game.Quit(); return true;
        case SDL_APP_WILLENTERBACKGROUND: runner.SetInBackground(true); return true;
        case SDL_APP_DIDENTERFOREGROUND: runner.SetInBackground(false); return true;
        case SDL_APP_LOWMEMORY:
            Guard("lowMemory", [] { Device::Get().lowMemory(); });
            Guard("memoryUsageChanged", [] { Device::Get().memoryUsageChanged(MemoryUsage::Critical); });
            return true;
        case SDL_DISPLAYEVENT:
            if (event.display.event == SDL_DISPLAYEVENT_ORIENTATION)
                Device::Get().orientation = OrientationOf(event.display.data1);
            return true;
        case SDL_WINDOWEVENT:
            switch (event.window.event) {
            case SDL_WINDOWEVENT_MINIMIZED: runner.SetInBackground(true); break;
            case SDL_WINDOWEVENT_RESTORED: runner.SetInBackground(false); break;
            case SDL_WINDOWEVENT_FOCUS_GAINED: game.Focus(true); break;
            case SDL_WINDOWEVENT_FOCUS_LOST: game.Focus(false); break;
            default: break;
            }
            return true;
        default: return false;
        }
    }

    // The game counts in pixels from its lower left. What lies beside it counts as its edge.
    static Vec2 FromWindow(int x, int y) {
        // Turns mouse coordinates into fractions of the window, as fingers have them, so both take
        // the same way through At: x 320 in a window 1280 wide is 0.25.
        int width, height;
        SDL_GetWindowSize(Window(), &width, &height);
        return At({.x = float(x) / width, .y = float(y) / height});
    }

    static Vec2 At(const SDL_TouchFingerEvent& finger) {
        const Vec2 screen(Screen::Get().width, Screen::Get().height);
        // The screen lies centred in the window, and y is turned over. With a screen of 1000 x 500
        // and a WindowSize of 1200 x 500, the window's upper left gives (-100, 500), clamped to
        // (0, 499).
        return glm::clamp(screen / 2.0f + Vec2(finger.x - 0.5f, 0.5f - finger.y) * WindowSize(), Vec2(0),
                          screen - 1.0f);
    }

    // The system numbers its fingers as it likes, the game from 0.
    int Finger(const SDL_Event& event, bool stays) {
        auto known = fingers.find(event.tfinger.fingerId);
        if (known == fingers.end()) {
            // Takes the lowest free number: when 0 and 1 are down and 0 is lifted, the next finger
            // is 0 again while the other stays 1.
            int number = 0;
            while (std::ranges::any_of(fingers, [&](auto& f) { return f.second == number; })) number++;
            known = fingers.emplace(event.tfinger.fingerId, number).first;
        }
        // Copied before the erase, which makes the iterator invalid.
        const int number = known->second;
        if (!stays) fingers.erase(known);
        return number;
    }

    App& game;
    Runner& runner;
    std::map<SDL_FingerID, int> fingers;
};

// The picture "app_icon", in the title bar and where the desktop lists its windows.
void ShowIcon(const std::string& pictures) {
    constexpr int size = 128;
    Pixels icon = DrawSvg(ReadText(pictures + "/app_icon.svg").value_or(""), size, size);
    if (icon.data.empty()) return;
    // The window wants its highest row first.
    for (int y = 0; y < size / 2; y++)
        std::swap_ranges(&icon.At(0, y), &icon.At(0, y) + size, &icon.At(0, size - 1 - y));
    // The surface borrows the pixels of icon, which must outlive it; a row is size * 4 = 512
    // bytes. The window keeps its own copy, so both can go afterwards.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.data.data(), size, size, 32, size * 4,
                                                              SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(Window(), surface);
    SDL_FreeSurface(surface);
}

// The window, the speakers and whatever steers. False without a screen.
bool OpenDevices(const App& game, const std::string& title) {
    // Otherwise SDL would also report each touch as a mouse event, and the game would get it
    // twice. The hints come before the window, as SDL reads some only while it starts up.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"); // the click that comes back to the window counts
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"); // a game that was left open lets the device sleep
    if (!OpenWindow(title, 1280, 720)) return false;
    ShowIcon(game.settings.assetsFolder + "/pictures");
    OpenSpeakers();
    SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);
    Device::Get().hasDesktop = true;
    return true;
}

} // namespace

bool RunInWindow(App& game, const std::string& title, const std::function<void()>& begin) {
    if (!OpenDevices(game, title)) return false;
    begin();

    using Time = std::chrono::steady_clock;
    Runner runner(game);
    WindowEvents events(game, runner);
    // Taken after begin, so the time spent loading isn't passed to the first frame.
    Time::time_point last = Time::now(), next = last;
    while (!game.isQuitting) {
        events.TakeAll();
        Screen& screen = Screen::Get();
        // Set on each pass, so it follows a change of the screen's height: 1080 pixels give 400
        // dots per inch.
        screen.dotsPerInch = float(screen.height) / PhoneHeight;

        Time::time_point now = Time::now();
        runner.Frame(std::chrono::duration<double>(now - last).count());
        last = now;
        // Counted from the last due time and not from now, so small oversleeping doesn't add up. A
        // rate of 60 gives steps of 16,666,666 ns; a rate of 0 counts as 1.
        next += std::chrono::nanoseconds(1'000'000'000 / std::max(1, game.clock.targetFrameRate));
        now = Time::now();
        // Ten passes a second are enough to notice the return or a signal.
        if (runner.IsInBackground()) next = now + std::chrono::milliseconds(100);
        // A frame that came too late isn't made up for: the schedule starts again from now, or a
        // burst of frames without sleep would follow.
        if (next > now)
            std::this_thread::sleep_until(next);
        else
            next = now;
    }
    return true;
}

} // namespace engine
