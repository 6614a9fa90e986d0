#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/ref.h"
#include "rooms/model/animation_sequence.h"

// What a room asks of its characters, of the layer in which they stand, and of the screen that shows it.
namespace ZVMatch3 {

class CharacterAvatar;
class CharacterSpeachBubble;

// Which scene the characters play, if any.
struct ChangeAnimationArguments {
    const AnimationSequence* animation = nullptr;
    std::function<void()> onComplete;
    bool showWideBars = false;

    bool IsNoAnimation() const { return !animation; }
    // The one that belongs to the purchase of a thing.
    static ChangeAnimationArguments Create(const std::string& roomName, const std::string& sceneObjectName);
};

struct RoomAnimationPlayer {
    virtual ~RoomAnimationPlayer() = default;
    virtual void Init(DecoratingScene& scene) = 0;
    virtual void Play(const ChangeAnimationArguments& arguments) = 0;
    virtual void Stop() = 0;
    virtual void HideAvatars() = 0;
    virtual const AnimationSequence* LastAnimation() const = 0;
    // Of a character, and of a marker; none if there is nothing of that name.
    virtual std::optional<engine::Vec3> HeadOf(const std::string&) const { return {}; }
    virtual std::optional<engine::Vec3> PlaceOfMarker(const std::string&) const { return {}; }
};

struct RoomCharacterLayer {
    virtual ~RoomCharacterLayer() = default;
    // In pixels of the layer's picture, which is as large as the room's.
    virtual engine::Vec3 WorldToScreenPoint(engine::Vec3 point) const = 0;
    virtual uint32_t Layers() const { return 0; } // of its objects, a bit for each: nobody else may see them
    // Where characters look when they look at a thing; none if there is no such thing.
    virtual std::optional<engine::Vec3> PlaceOfObject(const std::string&) const { return {}; }
};

// The screen that shows the room.
struct RoomSpeachBubbles {
    virtual ~RoomSpeachBubbles() = default;
    virtual void SetSpeachBubbleAlpha(float alpha) = 0;
    // The one that this character has, or else a new one, hidden; either way it is bound to the character.
    virtual engine::Ref<CharacterSpeachBubble> GetSpeachBubble(CharacterAvatar&) { return {}; }
    virtual void FinishInit() {} // shows the room as it is now
};

} // namespace ZVMatch3
