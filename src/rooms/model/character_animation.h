#pragma once

#include <string>
#include <vector>

#include "engine/fields.h"
#include "rooms/model/avatar.h"

namespace ZVMatch3 {

// One step of a character's animation: it begins, lasts its time, and ends.
class IAnimationPart {
public:
    float duration = 0; // seconds

    virtual ~IAnimationPart() = default;

    bool IsAnimationActive() const { return isAnimating; }
    void ResetAnimationState();
    void StartAnimation(Avatar& avatar);
    // What is left of the time once it has ended.
    float Update(float deltaTime, Avatar& avatar);

private:
    virtual void Begin(Avatar& avatar) = 0;
    virtual void End(Avatar&) {}

    bool isAnimating = false;
    float time = 0;
};

// A pose: a switch of the character's animator, on for as long as it lasts.
struct AnimationPart : IAnimationPart {
    bool setTransform = false; // it is placed first
    engine::Vec3 position{0}, rotationEuler{0};
    std::string property;

    FIELDS(setTransform, position, rotationEuler, duration, property)

private:
    void Begin(Avatar& avatar) override;
    void End(Avatar& avatar) override;
};

// A line in the speech bubble; an empty one hides it.
struct TextAnimationPart : IAnimationPart {
    std::string text;

    FIELDS(text, duration)

private:
    void Begin(Avatar& avatar) override;
    void End(Avatar& avatar) override;
};

// The head turns. It goes on looking there when the part has ended.
struct LookAnimationPart : IAnimationPart {
    enum class LookAt {
        Position = 0,
        LocalOffset = 1, // the offset turned as the character is, from the world's middle
        Character = 2,
        ObjectInRoom = 3,
        Pause = 4,
        ChangeWeight = 5,
        Marker = 6
    };

    friend constexpr auto EnumNames(LookAt) {
        using enum LookAt;
        return engine::Names<LookAt>({{"Position", Position},
                                      {"LocalOffset", LocalOffset},
                                      {"Character", Character},
                                      {"ObjectInRoom", ObjectInRoom},
                                      {"Pause", Pause},
                                      {"ChangeWeight", ChangeWeight},
                                      {"Marker", Marker}});
    }

    LookAt lookAtType = LookAt::Position;
    std::string lookAtName;
    float weight = 0;
    engine::Vec3 offset{0};
    float transitionDuration = 0.5f;

    FIELDS(lookAtType, lookAtName, weight, offset, transitionDuration, duration)

private:
    void Begin(Avatar& avatar) override;
    engine::Vec3 Target(const Avatar& avatar) const;
};

// Plays parts back to back, with no time lost between them.
class AnimationPartPlayer {
public:
    template <class Part>
    void Init(std::vector<Part>& parts) {
        animationParts.clear();
        for (Part& part : parts) animationParts.push_back(&part);
    }

    void StartAnimation(Avatar& avatar);
    void UpdateAnimation(float deltaTime, Avatar& avatar);
    bool IsAnimationActive() const { return isActive; }

private:
    std::vector<IAnimationPart*> animationParts;
    bool isActive = false;
    size_t currentPartIndex = 0;
};

struct AnimationsList;

// What one character does: poses, words and looks, side by side. It plays on one character at a time.
struct CharacterAnimation {
    bool playAtInit = false, leaveAfterInit = false;
    std::vector<AnimationPart> animationParts;
    std::vector<TextAnimationPart> textAnimations;
    std::vector<LookAnimationPart> lookAnimations;
    std::vector<std::string> unlockedThatEnable, ownedThatDisable, ownedThaEnable;

    const AnimationsList* animationList = nullptr; // the one it is in

    void StartAnimation(Avatar& avatar);
    void UpdateAnimation(float deltaTime, Avatar& avatar);
    bool IsAnimationActive() const;

    FIELDS(playAtInit, leaveAfterInit, animationParts, textAnimations, lookAnimations, unlockedThatEnable,
           ownedThatDisable, ownedThaEnable)

private:
    AnimationPartPlayer partPlayer, textPartPlayer, lookPartPlayer;
};

// What characters do about one thing in a room.
struct AnimationsList {
    std::string sceneObjectName;
    bool isDefaultAnimation = false;
    std::vector<CharacterAnimation> animations;

    CharacterAnimation* Get(int index); // may be none

    FIELDS(sceneObjectName, isDefaultAnimation, animations)
};

struct RoomAnimationList {
    std::string roomName;
    std::vector<AnimationsList> sceneObjectAnimations;

    void Init(); // tells each animation its list
    FIELDS(roomName, sceneObjectAnimations)
};

} // namespace ZVMatch3
