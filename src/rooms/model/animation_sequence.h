#pragma once

#include <string>
#include <vector>

#include "rooms/model/animation_beats.h"
#include "rooms/model/character_animation.h"

namespace ZVMatch3 {

class DecoratingScene;
class DecoratingSceneConfig;

// A pause, then an animation from the lists of a room.
struct CharacterAnimationLine {
    enum class LineType { NamedAnimation = 0, Pause = 1 };

    friend constexpr auto EnumNames(LineType) {
        using enum LineType;
        return engine::Names<LineType>({{"NamedAnimation", NamedAnimation}, {"Pause", Pause}});
    }

    LineType lineType = LineType::NamedAnimation;
    bool isCharacterVisible = false;
    std::string namedAnimationRoom, namedAnimationName;
    int namedAnimationIndex = 0;
    float pauseDuration = 0;

    CharacterAnimation* GetCharacterAnimation(DecoratingSceneConfig& config) const; // may be none

    FIELDS(lineType, isCharacterVisible, namedAnimationRoom, namedAnimationName, namedAnimationIndex,
           pauseDuration)
};

struct CharacterAnimationSequence {
    std::string characterName;
    std::vector<CharacterAnimationLine> animationLines; // one after the other

    FIELDS(characterName, animationLines)
};

// A little scene that the characters play in a room, each with lines of its own.
struct AnimationSequence {
    std::string name;
    // When it may be played, as in "o('sofa') and u('lamp')": o is owned, u is unlocked but not yet owned.
    // Names are in lower case. Without an expression it never is.
    std::string expressionString;
    std::string openAnimationFor; // it is played when this thing was bought, whatever the expression says
    bool leaveAfterInit = false;  // the characters stay when it has ended
    AnimationBeats::TestSetup testSetup;
    std::vector<CharacterAnimationSequence> characters;

    bool IsAvailable(const DecoratingScene& scene) const;
    bool IsForOpenAnimation(const std::string& objectName) const { return openAnimationFor == objectName; }

    FIELDS(name, expressionString, openAnimationFor, leaveAfterInit, testSetup, characters)
};

// Those of one room.
struct AnimationSequenceGroup {
    std::string groupName;
    std::vector<AnimationSequence> animations;

    std::vector<const AnimationSequence*> AvailableSequences(const DecoratingScene& scene) const;
    const AnimationSequence* SequencForOpenAnimation(const std::string& objectName) const;

    FIELDS(groupName, animations)
};

} // namespace ZVMatch3
