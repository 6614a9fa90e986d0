/*
 * Runs a second App over the paused game and brings its answer back. Requests queue in asked;
 * OpenNext starts the front one when no panel is open, and Frame runs it until CloseSystemPanel is
 * called there. CurrentApp decides which app the getters reach, so its scopes matter, and screen,
 * input settings and last tap are carried across by hand.
 */
#include "engine/system/system_panel.h"

#include "engine/draw/drawing.h"
#include "engine/draw/screen.h"
#include "engine/input/input.h"
#include "engine/input/last_tap.h"

namespace engine {
namespace {

// Belongs to the panel's app, as that is the current one when CloseSystemPanel is called.
struct Closing {
    bool isAsked = false;
    int answer = 0;
};

// What the player saw when the panel opened. It is drawn when it is first seen, so that frames that aren't
// drawn cost nothing, and again for each new size of the window.
struct GamePicture : ui::RawImage {
    App* game = nullptr;

    void Draw(DrawList& list, Look, Color drawn) override {
        const Screen screen = Screen::Get();
        if (!texture || texture->width != screen.width || texture->height != screen.height) {
            // The game gets no frames meanwhile, so it must be told the window's present size
            // before it draws.
            CurrentApp inGame(*game);
            Screen::Get() = screen;
            texture = Drawing::Get().Picture();
        }
        RawImage::Draw(list, {.texture = texture.get()}, drawn);
    }
};

} // namespace

SystemPanels& SystemPanels::Get() { return App::Get().Own<SystemPanels>(); }

SystemPanels::~SystemPanels() = default;

void OpenSystemPanel(std::function<void(ui::Builder&)> recipe, std::function<void(int)> closed,
                     bool hidesGame) {
    SystemPanels::Get().asked.push_back({std::move(recipe), std::move(closed), hidesGame});
}

void CloseSystemPanel(int answer) { App::Get().Own<Closing>() = {true, answer}; }

void SystemPanels::OpenNext() {
    if (panel || asked.empty()) return;
    App& game = App::Get();
    game.Pause(true);
    InjectLetGo();
    // Read while the game is still current: further down the same calls reach the new app.
    const Screen screen = Screen::Get();
    const bool secondTaps = Input::Get().secondTaps;
    const Vec2 lastTap = App::Get().Own<LastTap>().position;
    CurrentApp gameAgain(game); // at the end of this
    panel = std::make_unique<App>(game.settings);
    panel->clock.fixedDeltaTime = game.clock.fixedDeltaTime;
    panel->clock.targetFrameRate = game.clock.targetFrameRate;
    Screen::Get() = screen;
    Input::Get().secondTaps = secondTaps;
    App::Get().Own<LastTap>() = {.position = lastTap, .time = 0}; // two quick ones on a price buy nothing
    // Takes a copy of the request, as the original stays at the front of the queue until Frame
    // closes it.
    panel->scenes.Register("panel", [&game, asked = asked.front()](Builder& build) {
        const auto camera = build.Child("camera").Add<Camera>();
        camera->isMain = true;
        auto canvas = ui::Builder(build).Canvas({.camera = camera});
        if (!asked.hidesGame)
            canvas.Empty({.name = "game", .anchor = ui::Fill}).Add<GamePicture>()->game = &game;
        if (!Guard("a system panel's recipe", [&] { asked.recipe(canvas); }))
            CloseSystemPanel(); // or nobody could
    });
    panel->scenes.LoadNow("panel");
}

void SystemPanels::Frame(double seconds) {
    Closing closing;
    Vec2 lastTap;
    {
        CurrentApp inPanel(*panel);
        panel->Frame(seconds);
        closing = panel->Own<Closing>();
        lastTap = App::Get().Own<LastTap>().position;
        // Destroyed while it is still the current app, after its answer and last tap have been
        // copied out.
        if (closing.isAsked) panel.reset();
    }
    if (!closing.isAsked) return;
    // Off the queue before closed is called, as that may ask for another panel and so grow the
    // vector.
    Asked closed = std::move(asked.front());
    asked.erase(asked.begin());
    App::Get().Pause(false);
    App::Get().Own<LastTap>() = {.position = lastTap, .time = App::Get().clock.time};
    if (closed.closed) Guard("the end of a system panel", [&] { closed.closed(closing.answer); });
}

} // namespace engine
