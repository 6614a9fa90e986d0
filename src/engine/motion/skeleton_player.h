#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/callback.h"
#include "engine/motion/skeleton_pose.h"

namespace engine {

// An animation on a track, from the moment it was asked for.
struct TrackEntry {
    const SkeletonAnimation* animation;
    int track;
    bool loops;
    float speed = 1;
    float time = 0;          // since it began
    float mix = 0;           // seconds in which it takes over from the one before
    float delay = 0;         // queued: it begins when the one before has played so long
    bool isComplete = false; // has been at its end, once at least

    Event<> onComplete; // at its end; one that loops, at the end of each loop

    std::vector<std::shared_ptr<TrackEntry>> next; // what is queued behind it
};
using TrackEntryPtr = std::shared_ptr<TrackEntry>;

// Plays the animations of a skeleton on tracks: those of a higher track cover what they move of the lower.
// Whoever listens may set other animations.
class SkeletonPlayer {
public:
    explicit SkeletonPlayer(std::shared_ptr<const SkeletonData> data);

    // At once. An unknown animation is logged once and stands still, complete after its first step.
    TrackEntryPtr Set(int track, std::string_view animation, bool loops = false);
    // After what the track already has: when that has come to its end (or that of its loop), and a delay.
    TrackEntryPtr Add(int track, std::string_view animation, bool loops = false, float delay = 0);
    TrackEntryPtr Current(int track) const;
    bool Has(std::string_view animation) const;

    // Anything that loops, has not come to its end, or has something behind it.
    bool HasActiveTrack() const;

    // Start comes first, complete at the end and after each loop, interrupt when another begins, and end when
    // nothing of it is left to see.
    Event<TrackEntry&> onStart, onInterrupt, onEnd, onComplete;
    Event<TrackEntry&, const AnimationMark&> onMark; // an event that its author has put into the animation
    // True when an entry starts, false when one is interrupted or comes to an end, before anybody else hears.
    std::function<void(bool)> onTrackState;

    void Advance(float seconds);

    SkeletonPose pose;

private:
    struct Track {
        TrackEntryPtr current, previous;
    };
    enum class Kind { Start, Interrupt, End, Complete, Mark };
    struct Notice {
        Kind kind;
        TrackEntryPtr entry;
        const AnimationMark* mark;
    };

    TrackEntryPtr Make(int track, std::string_view animation, bool loops) const;
    void Begin(Track& track, TrackEntryPtr entry);
    void Move(TrackEntryPtr entry, float seconds);
    void Note(Kind kind, TrackEntryPtr entry, const AnimationMark* mark = nullptr);
    void Tell();
    void Stand();

    std::vector<Track> tracks;
    std::vector<Notice> notices;
    bool isTelling = false;
};

} // namespace engine
