#pragma once

#include <string>

#include "engine/component.h"

namespace ZVMatch3 {

// The screen as a picture, to the folder "Screenshots" beside the player's files: "Screenshot_NAME.png".
void SaveScreenshot(const std::string& name);
std::string ScreenshotTime(); // now, for such a name: "261222_184005"

// No test, whatever its name says: it plays level after level in the board's scene, without the screens
// between them. A win leads on to the next, a loss begins the same again.
class Match3GameMainTest : public engine::Component {
public:
    int level = 0; // the first one, from 1; 0: where the player is

    void Started() override;
    void Restart() { Go(level); }
    void NextLevel() { Go(level + 1); }
    void PreviousLevel() { Go(level - 1); }

    void TakeScreenshot();     // named by the level and the time
    void TakeAllScreenshots(); // of each level as it begins

private:
    void Go(int to);
    engine::Routine TakeAll();
    void OnStageEnded(bool isWon);
};

} // namespace ZVMatch3
