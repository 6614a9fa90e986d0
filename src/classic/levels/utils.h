#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "classic/levels/sides.h"
#include "core/basics/date_time.h"
#include "core/basics/zv_math.h"
#include "engine/app.h"
#include "engine/scene_object.h"

// Small helps of the classic board and of what is older than the room and car screens.
namespace game::Utils {

// Ends when the condition has held for so many seconds of real time without a break.
engine::Routine WaitFor(std::function<bool()> condition, float delay);
// Turns the object into the direction of its flight.
engine::Routine LookAtTarget(engine::Ref<engine::SceneObject> thrown, float seconds);

// The text file of that name in the resources; empty if there is none.
std::string GetResourcesStringFile(const std::string& name);

// All sprites of an object and what hangs below it; hiding passes by what is inactive.
void EnableAllSpriteRenderer(engine::Ref<engine::SceneObject> object);
void DisableAllSpriteRenderer(engine::Ref<engine::SceneObject> object);
void SetLayers(engine::Ref<engine::SceneObject> object, int layer); // likewise

// Every particle system of an object and of what is active below it.
void PlayChildrenParticleSystem(engine::Ref<engine::SceneObject> object);
void RestartChildrenParticleSystem(engine::Ref<engine::SceneObject> object);

template <class List, class Random>
void Shuffle(List& list, Random& random) {
    for (size_t n = list.size(); n > 1; n--) std::swap(list[random.Range(0, int(n))], list[n - 1]);
}

// Doesn't disturb the game's random numbers.
template <class List>
void Shuffle(List& list) {
    Shuffle(list, engine::App::Get().freeRandom);
}

void StartVibrate();

// Whether more than one part of the UI takes touches at that point of the screen.
bool IsUGUIHit(engine::Vec2 screenPosition);

using ZVMath::Bezier;

std::string StringReplaceAt(const std::string& value, size_t index, char with);
std::string GetCurrencyNumberString(double number); // 1234567: "1,234,567"
std::string GetTimeFormat(int seconds);             // "00:59", "01:00:00", "1d:01:01:01"
std::map<std::string, std::string> JsonToDict(const std::string& json);
// The fields of a web form, without those that are null; one that says so if none is left.
std::map<std::string, std::string> JsonToWWWForm(const std::string& json);
bool IsEqualOrHighlIOSVersion(std::string_view version); // whether the device has at least "13.0"

int ConvertToTimestamp(DateTime utc); // seconds since 1970
double ConvertToTimestampDouble(DateTime utc);
DateTime UnixTimeStampToDateTime(double seconds); // UTC

} // namespace game::Utils
