#pragma once

#include <functional>
#include <memory>
#include <string>

#include "app/options.h"
#include "engine/driver.h"

namespace classic {
class GameMain;
}

// The game without a window, the same on every machine, as scripts and tests play it.
//
//     DrivenGame game({.dataFolder = folder});
//     game.driver.Do("press play");
//     game.Restart();
//
// Its driver knows two more steps:
//
//     restart    see below
//     win        the automatic player plays the level that is on the screen to its end; on the classic board,
//                which has none, it is just won
class DrivenGame {
public:
    // Each run is prepared before the game begins in it: here what the device and the services are like.
    explicit DrivenGame(Options options, std::function<void()> prepare = nullptr);

    // The system ends the game, without a word to it, and it is opened again at the same time of day. The new
    // run finds the files as they lay at that moment; if the game had quit, as it left them.
    void Restart();

    engine::Driver driver;

private:
    void Begin();
    void GoTo(const std::string& scene);
    void Win();
    void WinClassic(engine::Ref<classic::GameMain> board);
    void End();

    Options options;
    std::function<void()> prepare;
    std::unique_ptr<engine::App> app;
};
