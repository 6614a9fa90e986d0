/*
 * Builds animation clips and the steps between them for things on the board, out of a small table
 * of habits. AddIdleMotion looks up the kind, has IdleOf turn its row into keyframes and gives the
 * thing an Animator that switches between Idle and NoMotion. AddPieceMotion and AddFigureMotion
 * call it first and then add their own clips and steps to that same Animator. The first clip in
 * its list stands for rest, so new ones go behind it.
 */
#include "classic/content/idle_motion.h"

#include "engine/lists.h"
#include "engine/motion/animator.h"

namespace classic {

using engine::Animated;
using engine::AnimationClip;
using engine::AnimationTrack;
using IdleAnimationType = AnimationController::IdleAnimationType;

namespace {

// Tracks name their target by this path, so it has to match the child that AddLook makes.
constexpr const char* Look = "look";

AnimationTrack Through(Animated what, std::initializer_list<std::pair<float, float>> places) {
    AnimationTrack track{.path = Look, .what = what};
    for (auto [time, value] : places) track.curve.keys.push_back({time, value});
    return track;
}

// A movement to both sides and back, again and again over the whole time.
struct Habit {
    IdleAnimationType kind;
    int times;
    float beat; // seconds of one; 0: they follow each other
    // Each of these at 0 gets no track; swell is a share of the full size.
    float angle, lift, swell;
    bool neverRests = false;
};
constexpr Habit Habits[] = {
    {IdleAnimationType::Crow, 4, 0.7f, 9, 5, 0.03f},
    {IdleAnimationType::MagicalCrow, 4, 0.8f, 7, 8, 0.04f},
    {IdleAnimationType::ChocolateJail, 1, 0.6f, 5, 0, 0.05f},
    {IdleAnimationType::PastryBag, 1, 0.6f, 6, 0, 0.06f},
    {IdleAnimationType::RescueFriend, 3, 0, 8, 3, 0},
    {IdleAnimationType::GingermanUnderTile, 2, 0, 4, 0, 0.03f},
    {IdleAnimationType::MIlk, 1, 0, 0, 0, 0.03f},
    {IdleAnimationType::CreamTrailExit, 3, 0, 0, 6, 0},
    {IdleAnimationType::BringdownEntryExit, 1, 0, 0, 5, 0.08f},
    {IdleAnimationType::RailPortal, 1, 0, 0, 0, 0.08f},
    {IdleAnimationType::ColorHVBomb, 1, 0, 0, 0, 0.05f, true},
    {IdleAnimationType::SimpleBomb, 1, 0, 0, 0, 0.06f, true},
    {IdleAnimationType::Rainbow, 1, 0, 10, 0, 0.05f, true},
    {IdleAnimationType::SmallCandy, 3, 0.8f, 9, 0, 0, true},
    {IdleAnimationType::Chameleon, 1, 0, 5, 0, 0.04f, true},
    {IdleAnimationType::BoardLine, 1, 0, 0, 0, 0, true},
};

AnimationClip IdleOf(const Habit& habit) {
    AnimationClip clip{
        .name = "Idle", .length = AnimationController::TimeOf(habit.kind), .loops = habit.neverRests};
    const auto swing = [&](Animated what, float rest, float there, float back) {
        AnimationTrack track = Through(what, {{0, rest}});
        // Each swing has an equal share of the clip and moves only during its beat. In a clip of 8
        // seconds with 4 swings and a beat of 0.7, the second starts at 2, has its two turning
        // points at 2.175 and 2.525, and rests from 2.7 to 4. A beat longer than its share would
        // put the keys out of order.
        const float each = clip.length / float(habit.times), beat = habit.beat > 0 ? habit.beat : each;
        for (int i = 0; i < habit.times; i++)
            for (auto [share, value] : {std::pair(0.0f, rest), {0.25f, there}, {0.75f, back}, {1.0f, rest}})
                track.curve.keys.push_back({float(i) * each + share * beat, value});
        clip.tracks.push_back(std::move(track));
    };
    if (habit.angle != 0) swing(Animated::Angle, 0, habit.angle, -habit.angle);
    if (habit.lift != 0) swing(Animated::Y, 0, habit.lift, 0);
    // It shrinks half as far as it grows: a swell of 0.08 goes to 1.08 and then to 0.96.
    if (habit.swell != 0) swing(Animated::Scale, 1, 1 + habit.swell, 1 - habit.swell / 2);
    // BoardLine has only zeros in the table, as it fades instead of moving.
    if (habit.kind == IdleAnimationType::BoardLine) swing(Animated::Alpha, 1, 0.9f, 0.45f);
    return clip;
}

const AnimationClip Still{.name = "NoMotion", .length = 0};

} // namespace

void AddIdleMotion(const engine::Builder& thing, IdleAnimationType kind) {
    const auto animator = thing.Add<engine::Animator>();
    const Habit* habit = engine::FindIn(Habits, kind, &Habit::kind);
    if (!habit) {
        // A kind without a row gets no steps either, so "SetIdle" leads nowhere.
        animator->clips = {Still};
        return;
    }
    animator->clips = {Still, IdleOf(*habit)};
    // The steps go by name, so the swap changes only which clip comes first; AddPieceMotion takes
    // that one as rest.
    if (habit->neverRests) std::swap(animator->clips[0], animator->clips[1]);
    animator->steps = {{.from = "NoMotion", .to = "Idle", .trigger = "SetIdle"},
                       {.from = "Idle", .to = "NoMotion", .trigger = "StopIdle", .fade = 0.2f}};
    // A clip that doesn't loop goes back to rest by itself.
    if (!habit->neverRests) animator->steps.push_back({.from = "Idle", .to = "NoMotion", .atEnd = true});
}

void AddPieceMotion(const engine::Builder& piece, IdleAnimationType kind) {
    AddIdleMotion(piece, kind);
    const auto animator = piece.Object().Get<engine::Animator>();
    // Idle for kinds that never rest, NoMotion for the others; Bounce and Click return to it.
    const std::string rest = animator->clips.front().name;
    animator->clips.push_back(
        {.name = "Bounce",
         .length = 0.3f,
         .tracks = {Through(Animated::ScaleY, {{0, 1}, {0.07f, 0.86f}, {0.18f, 1.06f}, {0.3f, 1}}),
                    Through(Animated::ScaleX, {{0, 1}, {0.07f, 1.08f}, {0.18f, 0.97f}, {0.3f, 1}}),
                    Through(Animated::Y, {{0, 0}, {0.07f, -4}, {0.18f, 2}, {0.3f, 0}})}});
    animator->clips.push_back(
        {.name = "Click",
         .length = 0.5f,
         .tracks = {Through(Animated::Scale, {{0, 1}, {0.1f, 1.14f}, {0.5f, 1}}),
                    Through(Animated::Angle, {{0, 0}, {0.12f, 9}, {0.27f, -7}, {0.4f, 3}, {0.5f, 0}})}});
    for (auto [clip, trigger] : {std::pair("Bounce", "setBounce"), std::pair("Click", "setClick")}) {
        animator->steps.push_back({.to = clip, .trigger = trigger});
        animator->steps.push_back({.from = clip, .to = rest, .atEnd = true});
    }
}

void AddFigureMotion(const engine::Builder& figure) {
    AddIdleMotion(figure, IdleAnimationType::GingermanUnderTile);
    const auto animator = figure.Object().Get<engine::Animator>();
    for (auto [clip, trigger, angle] :
         {std::tuple("Rotation_90", "Rotation", -90.0f), std::tuple("Free", "NoRotation", 0.0f)}) {
        animator->clips.push_back(
            {.name = clip,
             .length = 1,
             .tracks = {Through(Animated::Scale, {{0, 1}, {0.3f, 1.15f}, {0.7f, 0.95f}, {1, 1}}),
                        Through(Animated::Angle, {{0, 0}, {0.6f, angle}, {1, angle}})}});
        // No step leads back to rest, so the figure is left in the clip's last pose, at -90 or 0.
        animator->steps.push_back({.to = clip, .trigger = trigger});
    }
}

} // namespace classic
