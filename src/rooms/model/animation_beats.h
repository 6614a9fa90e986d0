/*
 * Plain data for scripted scenes with characters. A sequence holds beats in order, a beat holds
 * animations, and each animation says which character it is for and what kind of action it is. The
 * sequence also carries the conditions for playing it, named marker positions and a setup for
 * trying it out. Nothing here plays anything; the one method is a lookup by name.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/fields.h"

// Sequences as their authors write them, beat by beat.
namespace ZVMatch3::AnimationBeats {

enum class Character { C0 = 0, C1 = 1 };
constexpr auto EnumNames(Character) {
    return engine::Names<Character>({{"C0", Character::C0}, {"C1", Character::C1}});
}

enum class AnimationType {
    PlayAnimation = 0,
    Say = 1,
    LookAtRoom = 2,
    LookAtCharacter = 3,
    Animate = 4,
    StopLooking = 5,
    SetTransform = 6,
    LookAtMarker = 7,
    SetTransformToMarker = 8,
    LookAtPosition = 9
};
// A value added to the enum needs an entry here too, spelled as its enumerator.
constexpr auto EnumNames(AnimationType) {
    using enum AnimationType;
    return engine::Names<AnimationType>({{"PlayAnimation", PlayAnimation},
                                         {"Say", Say},
                                         {"LookAtRoom", LookAtRoom},
                                         {"LookAtCharacter", LookAtCharacter},
                                         {"Animate", Animate},
                                         {"StopLooking", StopLooking},
                                         {"SetTransform", SetTransform},
                                         {"LookAtMarker", LookAtMarker},
                                         {"SetTransformToMarker", SetTransformToMarker},
                                         {"LookAtPosition", LookAtPosition}});
}

// One flat record serves all ten types, so each animation carries every field, whether or not its
// type has a use for it.
struct Animation {
    Character character = Character::C0;
    AnimationType type = AnimationType::PlayAnimation;
    std::string stringValue;
    engine::Vec3 position{0}, rotation{0};
    float duration = 0, transitionDuration = 0, startOffset = 0;

    FIELDS(character, type, stringValue, position, rotation, duration, transitionDuration, startOffset)
};

struct Beat {
    std::string name;
    std::vector<Animation> animations;

    FIELDS(name, animations)
};

// What a room looks like when a sequence is tried out.
struct TestSetup {
    std::vector<std::string> objectsToOwn;

    bool ShouldBeOwned(const std::string& name) const;
    FIELDS(objectsToOwn)
};

struct MarkerTransform {
    std::string name;
    engine::Vec3 position{0}, rotationEuler{0};

    FIELDS(name, position, rotationEuler)
};

struct Sequence {
    std::string groupName, animationName;
    std::vector<Beat> beats;
    // Stored apart from the text: setting expressionString doesn't change this flag.
    bool isExpressionSet = false;
    std::string expressionString, openAnimationFor;
    TestSetup testSetup;
    std::vector<MarkerTransform> markers;

    // Repeats the members declared above, so a change to one list has to be made in the other.
    FIELDS(groupName, animationName, beats, isExpressionSet, expressionString, openAnimationFor, testSetup,
           markers)
};

} // namespace ZVMatch3::AnimationBeats
