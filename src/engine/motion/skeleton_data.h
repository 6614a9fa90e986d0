#pragma once

#include <string>
#include <vector>

#include "engine/motion/animation_clip.h"

namespace engine {

// A figure made of pictures that hang on bones. Lengths are pixels of the reference picture, angles degrees,
// and every bone stands in the space of its parent. It can be an asset (engine/assets.h):
//
//     { "type": "SkeletonData",
//       "bones": [{"name": "body"}, {"name": "head", "parent": "body", "at": {"y": 90}}],
//       "slots": [{"name": "face", "bone": "head", "attachment": "calm",
//                  "attachments": [{"name": "calm", "picture": "cat/calm"}, ...]}],
//       "animations": [{"name": "nod", "length": 0.5, "tracks": [{"path": "head", "what": "Angle", ...}]}] }
struct SkeletonBone {
    std::string name, parent; // the parent stands before it in the list
    Vec2 at{0}, scale{1, 1};
    float angle = 0;

    FIELDS(name, parent, at, scale, angle)
};

struct SkeletonAttachment {
    std::string name, picture;
    Vec2 at{0}, scale{1, 1}; // of the picture's pivot on its bone
    float angle = 0;

    FIELDS(name, picture, at, scale, angle)
};

// A place for one picture at a time. The last slot is drawn on top.
struct SkeletonSlot {
    std::string name, bone;
    std::string attachment; // shown at rest; empty: none
    Color color;
    std::vector<SkeletonAttachment> attachments;

    FIELDS(name, bone, attachment, color, attachments)
};

struct SkeletonChange {
    float time = 0;
    std::string slot, attachment;

    FIELDS(time, slot, attachment)
};

struct AnimationMark {
    float time = 0;
    std::string name;

    FIELDS(time, name)
};

// Tracks move bones (X, Y, Angle, Scale, ScaleX, ScaleY) and fade slots (Alpha), by the names in their path.
struct SkeletonAnimation {
    std::string name;
    float length = 1;
    std::vector<AnimationTrack> tracks;
    std::vector<SkeletonChange> changes; // by time
    std::vector<AnimationMark> marks;    // events for the game, by time

    FIELDS(name, length, tracks, changes, marks)
};

struct SkeletonData {
    std::vector<SkeletonBone> bones;
    std::vector<SkeletonSlot> slots;
    std::vector<SkeletonAnimation> animations;
    float mix = 0.15f; // seconds in which one animation goes over into the next

    FIELDS(bones, slots, animations, mix)
};

} // namespace engine
