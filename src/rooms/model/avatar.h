#pragma once

#include <optional>
#include <string>

#include "engine/math.h"

namespace ZVMatch3 {

// A character in a room, as its animations see it.
struct Avatar {
    virtual ~Avatar() = default;

    virtual void SetPosition(engine::Vec3 position) = 0;
    virtual void SetRotation(engine::Vec3 degrees) = 0;
    virtual void SetProperty(const std::string& name, bool value) = 0; // of its animator
    virtual void ShowSpeachBubble(const std::string& text) = 0;
    virtual void HideSpeachBubble() = 0;
    virtual void LookAt(engine::Vec3 position, float weight, float seconds) = 0;
    virtual void ChangeLookAtWeight(float weight, float seconds) = 0;

    virtual engine::Vec3 DirectionToWorld(engine::Vec3 direction) const = 0;
    virtual engine::Vec3 BubblePosition() const = 0;

    // What it can look at in its room; none if there is nothing of that name.
    virtual std::optional<engine::Vec3> HeadOf(const std::string& avatarName) const = 0;
    virtual std::optional<engine::Vec3> PlaceOfObject(const std::string& name) const = 0;
    virtual std::optional<engine::Vec3> PlaceOfMarker(const std::string& name) const = 0;
};

} // namespace ZVMatch3
