#pragma once

#include <string>
#include <vector>

#include "engine/routine.h"
#include "engine/ui/text.h"

// What one tries the rooms, the cars and the ads out with. Only development scenes hold them.
namespace ZVMatch3 {

// The player becomes a new one: without passed stages, rooms, cars and money, on an install that nobody
// knows.
void BeginAnew();

// The frames a second, as the mean of some.
class FPSDisplay : public engine::Component {
public:
    engine::Ref<engine::ui::Text> label;
    int iterationsBeforeDisplay = 1;
    int targetFrameRate = 60;

    void Update() override;

private:
    engine::Routine Measure();

    engine::Routine enumerator;
};

// Ads without anything around them.
class testads : public engine::Component {
public:
    void TestAdsReward();
    void TestInterads();
};

// Stays when another scene is loaded.
class ClearDataTest : public engine::Component {
public:
    void ResetEverything() { BeginAnew(); }
    void Created() override;
};

// Sounds when the middle of a solid thing called "ButtonPrefab" comes into the box collider beside it.
class boxcolider : public engine::Component {
public:
    void Update() override;

private:
    long inside = 0;
};

// Shows things only where an experiment says so.
class TestObjectActivator : public engine::Component {
public:
    std::string propertyName;
    bool defaultValue = false; // where no experiment knows the property
    std::vector<engine::Ref<engine::SceneObject>> objectsToEnable;

    void Enabled() override;
};

} // namespace ZVMatch3
