/*
 * Runs animations on tracks and turns them into one pose. Set and Add get their entries from Make;
 * Begin puts one on its track and keeps the one before as previous while the two mix. Advance
 * moves the times on, starts what is queued and lets Stand build the pose anew from rest, lowest
 * track first. Note gathers what happens on the way, and Tell passes it to listeners only once the
 * pose stands, since a listener may call Set and so resize the tracks.
 */
#include "engine/motion/skeleton_player.h"

#include <algorithm>
#include <cmath>

#include "engine/app.h"
#include "engine/lists.h"
#include "engine/raised.h"

namespace engine {
namespace {

// Summed frame times rarely hit an end exactly, so a time this close to it counts as there.
constexpr float Slack = 1e-4f;
// Takes the place of an unknown animation, so that Make never leaves an entry without one.
const SkeletonAnimation Stillness{.length = 0};

// With a length of 0.5, a time of 1.2 gives 0.2 in a loop and 0.5 otherwise. Without a length,
// fmod would yield NaN.
float TimeInside(const TrackEntry& entry) {
    const float length = entry.animation->length;
    if (length <= 0) return 0;
    return entry.loops ? std::fmod(entry.time, length) : std::min(entry.time, length);
}

} // namespace

SkeletonPlayer::SkeletonPlayer(std::shared_ptr<const SkeletonData> data) : pose(std::move(data)) {}

bool SkeletonPlayer::Has(std::string_view name) const {
    const auto& all = pose.data->animations;
    return Contains(all, name, &SkeletonAnimation::name);
}

TrackEntryPtr SkeletonPlayer::Make(int track, std::string_view name, bool loops) const {
    const auto& all = pose.data->animations;
    const SkeletonAnimation* found = FindIn(all, name, &SkeletonAnimation::name);
    if (!found) LogErrorOnce("A skeleton has no animation \"{}\"", name);
    auto entry = std::make_shared<TrackEntry>();
    entry->animation = found ? found : &Stillness;
    entry->track = track;
    // Add divides by the length of an entry that loops, so one without a length must not loop.
    entry->loops = loops && entry->animation->length > 0;
    entry->mix = pose.data->mix;
    return entry;
}

TrackEntryPtr SkeletonPlayer::Current(int track) const {
    return track >= 0 && track < int(tracks.size()) ? tracks[track].current : nullptr;
}

TrackEntryPtr SkeletonPlayer::Set(int track, std::string_view name, bool loops) {
    if (track >= int(tracks.size())) tracks.resize(track + 1);
    TrackEntryPtr entry = Make(track, name, loops);
    Begin(tracks[track], entry);
    Stand();
    Tell();
    return entry;
}

TrackEntryPtr SkeletonPlayer::Add(int track, std::string_view name, bool loops, float delay) {
    const TrackEntryPtr current = Current(track);
    if (!current) return Set(track, name, loops);
    const TrackEntryPtr last = current->next.empty() ? current : current->next.back();
    const float length = last->animation->length;
    // One that already loops is left at the end of the loop that it is in.
    const float rounds = last->loops ? std::max(std::ceil(last->time / length - Slack), 1.0f) : 1;
    TrackEntryPtr entry = Make(track, name, loops);
    // Counted in the time of the entry before it. If that loops with a length of 0.5 and is at
    // 1.2, ceil(2.4) gives 3 rounds, so 1.5. One still queued is at 0 and counts one round. A
    // negative delay starts the new one earlier.
    entry->delay = std::max(length * rounds + delay, 0.0f);
    current->next.push_back(entry);
    return entry;
}

void SkeletonPlayer::Begin(Track& track, TrackEntryPtr entry) {
    // Only two entries mix on a track, so a third ends the oldest at once.
    if (track.previous) Note(Kind::End, std::exchange(track.previous, nullptr));
    if (track.current) {
        track.previous = track.current;
        Note(Kind::Interrupt, track.previous);
    } else {
        entry->mix = 0;
    }
    track.current = entry;
    Note(Kind::Start, std::move(entry));
}

bool SkeletonPlayer::HasActiveTrack() const {
    return std::ranges::any_of(tracks, [](const Track& track) {
        const TrackEntry* entry = track.current.get();
        return entry && (entry->loops || !entry->isComplete || !entry->next.empty());
    });
}

void SkeletonPlayer::Advance(float seconds) {
    for (Track& track : tracks) {
        if (!track.current) continue;
        // What fades out just runs on, without Move, so it reports no more marks or completions.
        if (track.previous) track.previous->time += seconds * track.previous->speed;
        Move(track.current, seconds);
        // One long step can pass several short entries. Time beyond the delay is handed on: with a
        // delay of 0.5 and a time of 0.52, the next begins 0.02 in. It also inherits the rest of
        // the queue, as only the current entry's queue is looked at.
        while (!track.current->next.empty() && track.current->time + Slack >= track.current->next[0]->delay) {
            std::vector<TrackEntryPtr> queue = std::move(track.current->next);
            const TrackEntryPtr next = queue.front();
            const float over = std::max(track.current->time - next->delay, 0.0f);
            next->next.assign(queue.begin() + 1, queue.end());
            Begin(track, next);
            Move(next, over);
        }
        if (track.previous && track.current->time >= track.current->mix)
            Note(Kind::End, std::exchange(track.previous, nullptr));
    }
    Stand();
    Tell();
}

// Passes marks and ends on the way.
void SkeletonPlayer::Move(TrackEntryPtr entry, float seconds) {
    const float length = entry->animation->length, from = entry->time;
    const float to = entry->time = from + seconds * entry->speed;
    if (length <= 0) {
        if (!std::exchange(entry->isComplete, true)) Note(Kind::Complete, entry);
        return;
    }
    for (float start = entry->loops ? std::floor(from / length) * length : 0; start <= to + Slack;
         start += length) {
        for (const AnimationMark& mark : entry->animation->marks)
            if (start + mark.time >= from && start + mark.time < to) Note(Kind::Mark, entry, &mark);
        // The same slack on both sides reports an end once: with a length of 0.5, a step to
        // 0.49995 completes it, and the next step, from there, does not. A looping step from 0.4
        // to 1.1 completes twice, at 0.5 and 1.0.
        if (start + length > from + Slack && start + length <= to + Slack) {
            entry->isComplete = true;
            Note(Kind::Complete, entry);
        }
        if (!entry->loops) break;
    }
}

void SkeletonPlayer::Stand() {
    pose.Rest();
    for (const Track& track : tracks) {
        if (!track.current) continue;
        const TrackEntry& now = *track.current;
        const float share = track.previous && now.mix > 0 ? Clamp01(now.time / now.mix) : 1;
        if (track.previous && share < 1)
            pose.Apply(*track.previous->animation, TimeInside(*track.previous), 1 - share, now.animation);
        pose.Apply(*now.animation, TimeInside(now), share);
    }
    pose.Settle();
}

void SkeletonPlayer::Note(Kind kind, TrackEntryPtr entry, const AnimationMark* mark) {
    notices.push_back({kind, std::move(entry), mark});
    // Called at once, while Advance may still be walking the tracks, so it must not set animations
    // itself.
    if (onTrackState && kind != Kind::End && kind != Kind::Mark) onTrackState(kind == Kind::Start);
}

void SkeletonPlayer::Tell() {
    if (isTelling) return; // who tells now goes on until nothing is left
    const Raised telling{isTelling};
    // The list is taken out before it is walked, since listeners can add to notices meanwhile; the
    // outer loop picks those up.
    while (!notices.empty())
        for (const Notice& notice : std::exchange(notices, {}))
            Guard("a listener of a skeleton", [&] {
                switch (notice.kind) {
                case Kind::Start: return onStart(*notice.entry);
                case Kind::Interrupt: return onInterrupt(*notice.entry);
                case Kind::End: return onEnd(*notice.entry);
                case Kind::Mark: return onMark(*notice.entry, *notice.mark);
                case Kind::Complete: notice.entry->onComplete(); return onComplete(*notice.entry);
                }
            });
}

} // namespace engine
