#pragma once

#include <functional>
#include <optional>
#include <random>
#include <string>
#include <vector>

#include "engine/driver.h"
#include "engine/little_room.h"
#include "engine/log.h"

// Somebody who plays without looking: presses what can be pressed and what can't, drags, goes back, leaves
// the game and returns, also on another day, rests a thumb on the glass, and meets ads that come, fail, or
// are closed early, a store that may refuse, answer late or never, and a disk that is full for a while: what
// comes meanwhile is kept by the next save.
//
//     RandomFingers fingers(game->driver, seed);
//     fingers.others = {"win", "restart"};
//     fingers.Play(1000, [&] { return Player().cointCount >= 0; });
//     EXPECT_EQ(fingers.problem, "") << fingers.script;
class RandomFingers {
public:
    RandomFingers(engine::Driver& player, uint32_t seed);

    std::vector<std::string> others; // steps that come now and then, where they can be done

    // Until something is wrong: an error was logged, nothing could be pressed for half a minute, no button
    // leads on from a screen, something stays that has ended, or `isAllWell` answers false after a step.
    void Play(int steps, const std::function<bool()>& isAllWell = [] { return true; });
    std::string problem;
    std::string script;                                              // what was done so far, for tools/drive
    bool WasKilled() const { return script.ends_with("restart\n"); } // in the last step

    // The number of steps and the first seed: some seconds in the normal run, more by hand.
    //     STEPS=10000 SEED=1 build/game/app_tests --gtest_filter='*RandomFingers*'
    static int Steps(int usually);
    static uint32_t Seed();

private:
    std::string Next();
    void ChangeAnswers();
    void FillOrFreeDisk(const std::string& next);
    void RestOrLiftThumb(); // which holds the phone
    void Try(const std::string& step);
    bool IsScreenDead();
    bool IsScreenLeft();
    bool IsSomethingLeft();
    int Random(int count) { return int(random() % uint32_t(count)); }

    engine::Driver& driver;
    std::mt19937 random;
    std::optional<LittleRoom> fullDisk;
};

// The board notes its last moves as errors, the shop what nobody has bought, and everybody
// a full disk: those don't count.
bool HasError(const engine::LogCapture& log);
