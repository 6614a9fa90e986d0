/*
 * Gathers independent helpers: routines that run over several frames, switches for whole trees of
 * objects, and conversions between numbers, times, JSON and text. The routines keep their progress
 * in local variables and go on once a frame. The functions for trees do nothing if they get an
 * empty Ref. JsonToDict and JsonToWWWForm share the way a value is turned into text, and the
 * version test brings both of its sides into the same form before it compares them.
 */
#include "classic/levels/utils.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <fmt/core.h>

#include "classic/levels/text_parts.h"
#include "core/basics/frame_time.h"
#include "engine/assets.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/input/pointer.h"
#include "engine/json.h"
#include "engine/motion/particles.h"
#include "engine/system/device.h"

namespace game::Utils {

using engine::SceneObject;

namespace {

// A text is taken as it is, and anything else is written out as JSON, so the number 5 becomes "5".
std::string TextOf(const engine::Json& value) { return value.IsText() ? value.Text() : value.Write(); }

// What is missing or no number counts as 0.
std::array<int, 3> VersionOf(std::string_view text) {
    // "iOS 13.4" is cut to "13.4" and ends as {13, 4, 0}.
    for (std::string_view system : {"iPhone OS ", "iOS "})
        if (text.starts_with(system)) text.remove_prefix(system.size());
    std::vector<std::string> parts = classic::Split(text, '.');
    // Fills up with empty parts or cuts off the surplus, so the three accesses below have
    // something to read and "13" equals "13.0.0".
    parts.resize(3);
    return {classic::NumberOr0(parts[0]), classic::NumberOr0(parts[1]), classic::NumberOr0(parts[2])};
}

} // namespace

engine::Routine WaitFor(std::function<bool()> condition, float delay) {
    // The time has to exceed the delay, so even with a delay of 0 the condition must hold in one
    // frame. A frame in which it fails starts the count again.
    for (float held = 0; held <= delay;) {
        held = condition() ? held + engine::App::Get().clock.unscaledDeltaTime : 0;
        co_await engine::NextFrame{};
    }
}

engine::Routine LookAtTarget(engine::Ref<SceneObject> thrown, float seconds) {
    if (!thrown) co_return;
    engine::Vec3 last = thrown->Position();
    for (float passed = 0; passed < seconds; passed += FrameTime()) {
        co_await engine::NextFrame{};
        // The Ref can have become empty during the wait, so it is tested again before the position
        // is read.
        if (!thrown) co_return;
        const engine::Vec3 way = thrown->Position() - last;
        last = thrown->Position();
        // atan2 counts from the right while the picture points up, hence the 90 taken off: a
        // flight straight up gives 90 - 90 = 0. Without movement there is no direction, and the
        // last angle stays.
        if (way.x != 0 || way.y != 0) thrown->SetEuler({0, 0, glm::degrees(std::atan2(way.y, way.x)) - 90});
    }
}

std::string GetResourcesStringFile(const std::string& name) {
    const auto text = engine::Resources::Load<std::string>(name);
    return text ? *text : "";
}

void EnableAllSpriteRenderer(engine::Ref<SceneObject> object) {
    if (!object) return;
    for (auto& sprite : object->AllInChildren<engine::SpriteRenderer>(true)) sprite->SetEnabled(true);
}

void DisableAllSpriteRenderer(engine::Ref<SceneObject> object) {
    if (!object) return;
    for (auto& sprite : object->AllInChildren<engine::SpriteRenderer>()) sprite->SetEnabled(false);
}

void SetLayers(engine::Ref<SceneObject> object, int layer) {
    if (!object) return;
    object->layer = layer;
    // An inactive child is passed by with all that hangs below it, but the object given by the
    // caller gets the layer even if it is inactive itself.
    for (SceneObject* child : object->Children())
        if (child->IsSetActive()) SetLayers(child, layer);
}

void PlayChildrenParticleSystem(engine::Ref<SceneObject> object) {
    if (!object) return;
    for (auto& particles : object->AllInChildren<engine::ParticleSystem>()) particles->Play(false);
}

void RestartChildrenParticleSystem(engine::Ref<SceneObject> object) {
    if (!object) return;
    for (auto& particles : object->AllInChildren<engine::ParticleSystem>()) {
        // Play alone would leave the particles of the last run on the screen.
        particles->Clear(false);
        particles->Play(false);
    }
}

void StartVibrate() { engine::Device::Get().Vibrate(); }

bool IsUGUIHit(engine::Vec2 screenPosition) {
    return std::ranges::count(engine::HitsAt(screenPosition), true, &engine::PointerHit::isUi) > 1;
}

std::string StringReplaceAt(const std::string& value, size_t index, char with) {
    std::string changed = value;
    // An index past the end leaves the text as it was.
    if (index < changed.size()) changed[index] = with;
    return changed;
}

std::string GetCurrencyNumberString(double number) {
    // The sign is taken off before the grouping, or it would count as a digit and -123 would
    // become "-,123".
    std::string digits = fmt::format("{:.0f}", std::round(std::abs(number)));
    // Goes from right to left, so a comma doesn't shift the places still to come: 1234567 gets one
    // at 4, then one at 1.
    for (size_t at = digits.size(); at > 3; at -= 3) digits.insert(at - 3, ",");
    // -0.4 has been rounded to "0" by now and gets no minus.
    return number < 0 && digits != "0" ? "-" + digits : digits;
}

std::string GetTimeFormat(int seconds) {
    // Both are totals, not remainders: 90061 seconds are 1501 minutes and 25 hours, and the
    // remainders taken below make "1d:01:01:01" of them.
    const int minutes = seconds / 60, hours = minutes / 60;
    if (hours == 0) return fmt::format("{:02}:{:02}", minutes, seconds % 60);
    const std::string time = fmt::format("{:02}:{:02}:{:02}", hours % 24, minutes % 60, seconds % 60);
    return hours < 24 ? time : fmt::format("{}d:{}", hours / 24, time);
}

std::map<std::string, std::string> JsonToDict(const std::string& json) {
    std::map<std::string, std::string> values;
    const auto object = engine::Json::Parse(json);
    for (const std::string& name : object.Names()) values[name] = TextOf(object[name]);
    return values;
}

std::map<std::string, std::string> JsonToWWWForm(const std::string& json) {
    std::map<std::string, std::string> fields;
    const auto object = engine::Json::Parse(json);
    // JsonToDict keeps a null as the text "null"; here the field is left out.
    for (const std::string& name : object.Names())
        if (object[name].Write() != "null") fields[name] = TextOf(object[name]);
    if (fields.empty()) fields["this post is null"] = "0";
    return fields;
}

bool IsEqualOrHighlIOSVersion(std::string_view version) {
    // Arrays are compared number by number from the front, so 13.10 is above 13.9, which a
    // comparison of the texts would turn round.
    return VersionOf(engine::Device::Get().operatingSystem) >= VersionOf(version);
}

// The fraction is cut off, not rounded: 10.9 gives 10.
int ConvertToTimestamp(DateTime utc) { return int(ConvertToTimestampDouble(utc)); }

double ConvertToTimestampDouble(DateTime utc) {
    // UnixTimeStampToDateTime starts from the same constant, so each undoes the other but for
    // rounding.
    return TimeSpan{utc.ticks - engine::TicksOf1970}.TotalSeconds();
}

DateTime UnixTimeStampToDateTime(double seconds) { return DateTime{engine::TicksOf1970}.AddSeconds(seconds); }

} // namespace game::Utils
