#pragma once

#include <string>

#include "engine/app.h"

namespace engine {

// Gives the game its frames. While a system panel is open that one gets them, and while the player is
// elsewhere nobody does. When the system ends the program (SIGTERM), the next frame lets the game quit.
class Runner {
public:
    explicit Runner(App& game);

    void Frame(double seconds);
    // The player leaves the game, or comes back: its window is minimised, another app stands before it.
    void SetInBackground(bool isAway);
    bool IsInBackground() const { return isAway; }
    // What the player sees and touches: the game, or a system panel.
    App& Front() const;

private:
    App& game;
    bool isAway = false;
};

// In inches, held sideways. The window stands for such a phone, whatever its size.
constexpr float PhoneHeight = 2.7f;

// Opens a window, lets the game begin (load its first scene) and runs it, until the player or the system ends
// it or the game quits. False, with the reason logged, where no window can be opened.
bool RunInWindow(App& game, const std::string& title, const std::function<void()>& begin);

} // namespace engine
