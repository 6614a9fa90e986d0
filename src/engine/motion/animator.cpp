/*
 * Moves objects by named clips: in its turn of the frame an enabled animator takes at most one
 * step between clips, moves its clock on and writes the tracks' values into the scene. Tracks
 * reach their targets through channels, which remember where a property rests, so that one clip
 * can fade into another. Enter begins a clip, binds its tracks and applies it at once. Writing can
 * run other components' code that begins yet another clip; clipsBegun tells the pass under way to
 * stop.
 */
#include "engine/motion/animator.h"

#include <algorithm>

#include "engine/app.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/draw/text_renderer.h"
#include "engine/lists.h"
#include "engine/scene_object.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphic.h"

namespace engine {
namespace {

// All that are enabled, in their turn of the frame.
struct AnimatorTurn {
    std::vector<Ref<Animator>> animators;

    // The callback keeps `this`, so the turn must stay where it is in memory.
    AnimatorTurn() {
        App::Get().OnPhase(Phase::Players, [this] {
            // A copy: when a clip ends, or shows and hides things, other animators come and go.
            for (const Ref<Animator>& animator : std::vector(animators))
                if (animator && animator->IsEnabled())
                    Guard("an animator", [&] { animator->Advance(App::Get().clock.deltaTime); });
        });
    }
};

// Where in its clip it is after so many seconds.
float Inside(const AnimationClip& clip, float time) {
    // A clip without length stands at its beginning; fmod by 0 would give NaN.
    if (clip.length <= 0) return 0;
    return clip.loops ? std::fmod(time, clip.length) : std::min(time, clip.length);
}

} // namespace

// ---- what is moved

float Animator::Channel::Neutral() const {
    switch (what) {
    case Animated::X:
    case Animated::Y:
    case Animated::Z:
    case Animated::Angle: return 0;
    default: return 1;
    }
}

void Animator::Channel::Find() {
    if (what == Animated::Alpha) FindAlpha();
    rest = shown = Read();
}

// Finds the alpha of the first thing on the object that has one.
void Animator::Channel::FindAlpha() {
    // alpha points into the component, so it may be used only while the Ref beside it still holds.
    const auto take = [this](const auto& owner, float& value) {
        component = owner;
        alpha = &value;
    };
    if (auto group = object->Get<ui::CanvasGroup>())
        take(group, group->alpha);
    else if (auto graphic = object->Get<ui::Graphic>())
        take(graphic, graphic->color.a);
    else if (auto sprite = object->Get<SpriteRenderer>())
        take(sprite, sprite->color.a);
    else if (auto text = object->Get<TextRenderer>())
        take(text, text->color.a);
}

float Animator::Channel::Read() const {
    switch (what) {
    case Animated::X: return object->LocalPosition().x;
    case Animated::Y: return object->LocalPosition().y;
    case Animated::Z: return object->LocalPosition().z;
    case Animated::Angle: return object->LocalEuler().z;
    case Animated::Scale:
    case Animated::ScaleX: return object->LocalScale().x;
    case Animated::ScaleY: return object->LocalScale().y;
    case Animated::Alpha: return component ? *alpha : 1;
    case Animated::Active:
    case Animated::Value: break;
    }
    return 1;
}

// Rest 5 and value 2 put x at 7. If something else then sets x to 9, the next write finds 9
// instead of 7 and takes it as the new rest, so value 1 gives 10.
void Animator::Channel::Write(float value) {
    if (what == Animated::Active) return object->SetActive(value > 0.5f);
    if (what == Animated::Value) {
        const std::string taken = name; // a taker may begin another clip, whose channels move this one
        for (const auto& taker : object->GetAll<TakesAnimated>()) taker->SetAnimated(taken, value);
        return;
    }
    // Whoever else has moved it meanwhile has moved its place of rest.
    if (float now = Read(); now != shown) rest = now;
    const Vec3 position = object->LocalPosition(), scale = object->LocalScale();
    switch (what) {
    case Animated::X: object->SetLocalPosition({rest + value, position.y, position.z}); break;
    case Animated::Y: object->SetLocalPosition({position.x, rest + value, position.z}); break;
    case Animated::Z: object->SetLocalPosition({position.x, position.y, rest + value}); break;
    case Animated::Angle: {
        const Vec3 euler = object->LocalEuler();
        object->SetLocalEuler({euler.x, euler.y, rest + value});
        break;
    }
    case Animated::Scale: object->SetLocalScale({rest * value, rest * value, scale.z}); break;
    case Animated::ScaleX: object->SetLocalScale({rest * value, scale.y, scale.z}); break;
    case Animated::ScaleY: object->SetLocalScale({scale.x, rest * value, scale.z}); break;
    case Animated::Alpha:
        if (component) *alpha = rest * value;
        break;
    default: break;
    }
    // Read back, not computed: an angle that comes back in another form would look like someone
    // else's move and shift the rest.
    shown = Read();
}

// ---- the player

void Animator::Enabled() {
    App::Get().Own<AnimatorTurn>().animators.push_back(this);
    isFresh = clips.empty(); // they are still to come
    if (!isFresh && playsOnEnable) Play(clips.front().name);
}

void Animator::Disabled() {
    std::erase(App::Get().Own<AnimatorTurn>().animators, Ref<Animator>(this));
    fadeLeft = 0;
    isPlaying = isFresh = false;
}

bool Animator::Has(std::string_view clip) const { return Contains(clips, clip, &AnimationClip::name); }

bool Animator::Flag(std::string_view name) const {
    const auto found = flags.find(name);
    return found != flags.end() && found->second;
}

std::vector<std::string> Animator::FlagNames() const {
    std::set<std::string> names;
    for (const AnimatorStep& step : steps)
        if (!step.flag.empty()) names.insert(step.flag);
    return {names.begin(), names.end()};
}

float Animator::NormalizedTime() const {
    if (current.length <= 0) return 1;
    return (current.loops ? time : std::min(time, current.length)) / current.length;
}

void Animator::Play(std::string_view clip) { Enter(clip, 0); }

// The name is taken by value: a coroutine keeps its own copy across frames, where a view could
// dangle.
Routine Animator::PlayToEnd(std::string clip) {
    Play(clip);
    while (IsIn(clip) && NormalizedTime() < 1) co_await NextFrame{};
}

void Animator::CrossFade(std::string_view clip, float seconds) { Enter(clip, seconds); }

void Animator::Stop() { isPlaying = isFresh = false; }

void Animator::Enter(std::string_view name, float seconds) {
    const AnimationClip* found = FindIn(clips, name, &AnimationClip::name);
    if (!found) {
        LogErrorOnce("\"{}\" has no animation \"{}\"", object->name, name);
        return;
    }
    clipsBegun++;
    // Channels point into the tracks of the two copies, so they are cleared before these are
    // replaced and bound again after.
    for (Channel& channel : channels) channel.before = channel.now = nullptr;
    previous = std::exchange(current, *found);
    previousTime = std::exchange(time, 0);
    fade = fadeLeft = previous.name.empty() ? 0 : seconds;
    isFresh = hasEnded = false;
    isPlaying = true;
    Bind(previous, &Channel::before);
    Bind(current, &Channel::now);
    Apply();
}

// Channels are reused from clip to clip, because a new one would take the already moved value for
// the rest. A track whose child isn't found is left out.
void Animator::Bind(const AnimationClip& clip, const AnimationTrack* Channel::* as) {
    for (const AnimationTrack& track : clip.tracks) {
        const auto isSame = [&](const Channel& c) {
            return c.object && c.path == track.path && c.what == track.what && c.name == track.name;
        };
        auto found = std::ranges::find_if(channels, isSame);
        if (found == channels.end()) {
            const Ref<SceneObject> target = track.path.empty() ? object : object->Child(track.path);
            if (!target) continue;
            channels.push_back({target, track.path, track.name, track.what});
            channels.back().Find();
            found = channels.end() - 1;
        }
        *found.*as = &track;
    }
}

void Animator::Advance(float seconds) {
    // For clips that were added after Enabled. A clip begun by hand meanwhile has cleared isFresh
    // and goes on.
    if (std::exchange(isFresh, false) && playsOnEnable && !clips.empty()) Play(clips.front().name);
    TakeStep();
    if (!isPlaying) return;
    time += seconds * speed;
    previousTime += seconds * speed;
    fadeLeft = std::max(fadeLeft - seconds, 0.0f);
    // Summed frame times can fall just short of the length, hence the tolerance.
    const bool ends = !current.loops && !hasEnded && time + 1e-4f >= current.length;
    if ((!hasEnded || fade > 0) && !Apply()) return;
    // Cleared only after Apply, so that the frame in which the fade runs out still writes the new
    // clip in full and lets go of the old one, even if the new one has ended.
    if (fadeLeft <= 0) fade = 0;
    if (!ends) return;
    // Set before the call, and the name copied, because a handler may play another clip, which
    // must not be marked as ended.
    hasEnded = true;
    const std::string ended = current.name;
    onEnd(ended);
}

void Animator::TakeStep() {
    for (const AnimatorStep& step : steps) {
        // The first step that fits wins, so their order matters. An empty `from` leaves out the
        // target itself, or the step could begin its clip anew every frame.
        if (step.from.empty() ? step.to == current.name : step.from != current.name) continue;
        if (!step.trigger.empty() && !triggers.contains(step.trigger)) continue;
        if (!step.flag.empty() && Flag(step.flag) != step.flagIs) continue;
        if (step.atEnd && time + 1e-4f < current.length) continue;
        triggers.erase(step.trigger);
        return Enter(std::string(step.to), step.fade);
    }
}

bool Animator::Apply() {
    const int clip = clipsBegun;
    // With a fade of 0.4 and 0.3 left, the new clip has a share of 0.25. A clip without the
    // channel counts as neutral, so an old offset of 10 is then written as 7.5.
    const float share = fade > 0 ? 1 - fadeLeft / fade : 1;
    const float now = Inside(current, time), before = Inside(previous, previousTime);
    for (Channel& channel : channels) {
        if (!channel.object || (!channel.now && !channel.before)) continue;
        // Nothing in between and no rest: only a clip decides whether something is active.
        const bool isPlain = channel.what == Animated::Active || channel.what == Animated::Value;
        if (isPlain && !channel.now) continue;
        float to = channel.now ? channel.now->curve.Eval(now) : channel.Neutral();
        if (share < 1 && !isPlain) {
            const float from = channel.before ? channel.before->curve.Eval(before) : channel.Neutral();
            to = LerpUnclamped(from, to, share);
        }
        channel.Write(to);
        // Enter may have grown the channels, so neither `channel` nor the loop can be used any
        // more.
        if (clip != clipsBegun) return false;     // by what it has shown or hidden
        if (share >= 1) channel.before = nullptr; // it is back where it rests
    }
    return true;
}

} // namespace engine
