#pragma once

#include <functional>
#include <memory>

#include "engine/app.h"
#include "engine/ui/builder.h"

// What the system shows over the game: an ad, a consent form, the store. While it is open the game is paused,
// gets no frames and is silent. The panel has objects, time and input of its own: it is an app of its own.
//
//     OpenSystemPanel(
//         [price](ui::Builder& screen) {
//             auto panel = screen.Panel({.size = {900, 500}, .color = White});
//             panel.Text({.text = price});
//             panel.Button({.name = "buy", .text = "Buy"}).OnClick([] { CloseSystemPanel(1); });
//         },
//         [](int answer) { ... });
namespace engine {

// Opens at the end of this frame, or when those asked for before have closed. The recipe builds on a canvas
// that fills the screen, over the picture of the game. It can reach nothing of the game and takes what it
// shows by value: its keys find no texts. `closed` is called in the game, which has been told by then that it
// goes on. One that covers the whole screen hides the game: it needs no picture of it.
void OpenSystemPanel(std::function<void(ui::Builder&)> recipe, std::function<void(int answer)> closed,
                     bool hidesGame = false);

// For what stands on the panel.
void CloseSystemPanel(int answer = 0);

// ---- for whoever gives the game its frames

class SystemPanels {
public:
    static SystemPanels& Get(); // those of the current app, which is the game
    ~SystemPanels();

    App* Open() const { return panel.get(); } // null if none is
    void OpenNext();
    void Frame(double seconds);

    struct Asked {
        std::function<void(ui::Builder&)> recipe;
        std::function<void(int)> closed;
        bool hidesGame;
    };
    std::vector<Asked> asked; // the open one first

private:
    std::unique_ptr<App> panel;
};

} // namespace engine
