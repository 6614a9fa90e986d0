#pragma once

#include <map>
#include <set>

#include "engine/callback.h"
#include "engine/component.h"
#include "engine/motion/animation_clip.h"

namespace engine {

// When an animator goes from one clip to another by itself: when its trigger is pulled, or its switch stands
// so, or the clip has ended. All that is set must hold.
struct AnimatorStep {
    std::string from; // empty: from any other
    std::string to;
    std::string trigger;
    std::string flag;
    bool flagIs = true;
    bool atEnd = false;
    float fade = 0; // seconds in which one goes over into the other

    FIELDS(from, to, trigger, flag, flagIs, atEnd, fade)
};

// Plays named clips on its object and what is below it, one at a time. With steps it is a state machine whose
// states are the clips.
class Animator : public Component {
public:
    std::vector<AnimationClip> clips; // the first one begins
    std::vector<AnimatorStep> steps;
    bool playsOnEnable = true;
    float speed = 1;

    void Play(std::string_view clip);    // from its beginning, at once
    Routine PlayToEnd(std::string clip); // or until another one plays
    void CrossFade(std::string_view clip, float seconds);
    void Stop(); // holds still
    bool Has(std::string_view clip) const;

    const std::string& State() const { return current.name; } // the clip that it is in or goes over to
    bool IsIn(std::string_view clip) const { return State() == clip; }
    bool IsInTransition() const { return fadeLeft > 0; }
    bool IsPlaying() const { return isPlaying; }
    // Of the clip: 1 when it has ended. One that loops goes on counting.
    float NormalizedTime() const;

    // A trigger stays pulled until a step takes it.
    void SetTrigger(std::string_view name) { triggers.emplace(name); }
    void ResetTrigger(std::string_view name) { triggers.erase(std::string(name)); }
    void SetFlag(std::string_view name, bool on) { flags.insert_or_assign(std::string(name), on); }
    bool Flag(std::string_view name) const;
    std::vector<std::string> FlagNames() const; // all that the steps know

    Event<const std::string&> onEnd; // the clip that has ended; one that loops doesn't

    void Enabled() override;
    void Disabled() override;
    void Advance(float seconds); // for the frame

private:
    // Something that clips move: where it rests, and where it was put last.
    struct Channel {
        Ref<SceneObject> object;
        std::string path, name;
        Animated what;
        Ref<Component> component; // with the alpha
        float* alpha = nullptr;   // in it
        const AnimationTrack *before = nullptr, *now = nullptr;
        float rest = 0, shown = 0;

        float Neutral() const;
        float Read() const;
        void Write(float value);
        void Find();
        void FindAlpha();
    };

    void Enter(std::string_view clip, float seconds);
    void Bind(const AnimationClip& clip, const AnimationTrack* Channel::* as);
    void TakeStep();
    bool Apply(); // false if another clip has begun meanwhile

    AnimationClip current, previous; // copies: the list may change meanwhile
    float time = 0, previousTime = 0;
    float fade = 0, fadeLeft = 0;
    bool isPlaying = false, isFresh = false, hasEnded = false;
    int clipsBegun = 0;
    std::vector<Channel> channels;
    std::map<std::string, bool, std::less<>> flags;
    std::set<std::string, std::less<>> triggers;
};

} // namespace engine
