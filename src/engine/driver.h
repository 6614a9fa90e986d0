#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/input/input.h"
#include "engine/run.h"

namespace engine {

// Plays a script to a game that has no window, as a player's finger would. Each line is a step:
//
//     wait SECONDS
//     tap X Y                    places are in the reference picture, 1920 x 1080, from its top left,
//     drag X Y X Y SECONDS       whatever size the screen has
//     press NAME                 taps the visible button whose object has that name
//     see TEXT                   fails unless a visible text says exactly this
//     key back
//     pause, resume              leaves the game for another app, and comes back
//     focus on|off
//     scene NAME                 goes there at once
//     picture FILE.png
//     print                      the visible texts and buttons with their places
//     quit
//
// A game adds steps of its own to them. Empty lines and those that begin with # are skipped. The clock runs
// by the script alone: the same script gives the same pictures.
class Driver {
public:
    Driver() = default; // has to take one first
    explicit Driver(App& game) { Take(game); }
    // Goes on with another run of the game.
    void Take(App& next);

    // What the engine can't know, by name: steps without arguments. They may throw like Do.
    std::map<std::string, std::function<void()>> steps;

    // All lines, until one can't be done or the game quits. The reason why one couldn't, beginning with its
    // number; empty if all went well.
    std::string Play(const std::string& script);
    // One line; throws std::runtime_error if it can't be done.
    void Do(const std::string& line);
    void Wait(double seconds);

    // What a finger reaches at this moment.
    struct ButtonInReach {
        std::string name;
        Vec2 at; // in the reference picture
    };
    std::vector<ButtonInReach> ButtonsInReach() const;

    static constexpr float frameTime = 1.0f / 60;

private:
    void Frame();
    void Touch(TouchPhase phase, Vec2 point);
    void Tap(Vec2 point);
    void Drag(Vec2 from, Vec2 to, double seconds);
    void PressBack();
    Vec2 PlaceOf(const std::string& name) const;
    void See(const std::string& text) const;
    void SetDraws(bool draws);
    void SavePicture(const std::string& file);
    void Print() const;

    App* game = nullptr;
    std::optional<Runner> runner;
};

} // namespace engine
