/*
 * Holds the momentary state of a skeleton and draws it. Rest clears the offsets, Apply blends
 * animations into them one after another, and Settle turns them into a matrix for each bone; Draw,
 * Box and BoneToSkeleton read those matrices, so they see changes to bones only after Settle.
 * Bones, slots and pictures keep the order of the lists in the data, so one index serves both
 * sides. Names are looked up in maps built once by the constructor.
 */
#include "engine/motion/skeleton_pose.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/draw/pictures.h"
#include "engine/lists.h"
#include "engine/log.h"

namespace engine {
namespace {

// Scales first, then turns, then moves. The columns are the turned and scaled axes, so an angle of
// 90 sends x to y.
Mat4 Placed(Vec2 at, float angle, Vec2 scale) {
    const float radians = angle * Pi / 180, cosine = std::cos(radians), sine = std::sin(radians);
    Mat4 m(1);
    m[0] = {cosine * scale.x, sine * scale.x, 0, 0};
    m[1] = {-sine * scale.y, cosine * scale.y, 0, 0};
    m[3] = {at, 0, 1};
    return m;
}

int Find(const std::map<std::string, int, std::less<>>& names, std::string_view name) {
    const auto found = names.find(name);
    return found == names.end() ? -1 : found->second;
}

// Path and kind must both be equal: a track of Scale does not count as moving the same as one of
// ScaleX.
bool IsMovedBy(const SkeletonAnimation* animation, const AnimationTrack& track) {
    return animation && std::ranges::any_of(animation->tracks, [&](const auto& other) {
               return other.what == track.what && other.path == track.path;
           });
}

} // namespace

SkeletonPose::SkeletonPose(std::shared_ptr<const SkeletonData> source) : data(std::move(source)) {
    for (const SkeletonBone& bone : data->bones) {
        // Only bones already added can be found, so a parent's index is always lower than its
        // child's, which Settle relies on. An unknown parent gives -1, and the bone then stands
        // directly in the skeleton's space.
        const int parent = Find(boneNames, bone.parent);
        if (parent < 0 && !bone.parent.empty())
            LogErrorOnce("The bone \"{}\" has no parent \"{}\" before it", bone.name, bone.parent);
        // The index is that of the bone pushed next. For a name that occurs twice, emplace keeps
        // the first.
        boneNames.emplace(bone.name, int(bones.size()));
        bones.push_back({parent});
    }
    for (const SkeletonSlot& slot : data->slots) {
        Slot made{Find(boneNames, slot.bone)};
        for (const SkeletonAttachment& a : slot.attachments)
            made.pictures.push_back({GetSprite(a.picture), Placed(a.at, a.angle, a.scale)});
        slotNames.emplace(slot.name, int(slots.size()));
        slots.push_back(std::move(made));
    }
    // Makes the pose fit to be drawn before any animation has been applied.
    Rest();
    Settle();
}

void SkeletonPose::Rest() {
    for (Bone& bone : bones) {
        // Offsets from the data, not absolute values: Settle adds moved and turned and multiplies
        // by scaled, so 0 and 1 change nothing.
        bone.moved = Vec2(0);
        bone.scaled = Vec2(1);
        bone.turned = 0;
    }
    for (size_t i = 0; i < slots.size(); i++) {
        slots[i].alpha = 1;
        slots[i].shown = FindAttachment(int(i), data->slots[i].attachment);
    }
}

int SkeletonPose::FindAttachment(int slot, std::string_view name) const {
    const auto& all = data->slots[slot].attachments;
    return IndexIn(all, name, &SkeletonAttachment::name);
}

// What a track moves: both numbers of a whole scale, and else one, or none if there is no such bone or slot.
std::array<float*, 2> SkeletonPose::Moved(const AnimationTrack& track) {
    // Alpha alone belongs to a slot; for all else the path names a bone. Places left out of the
    // returned array are null, and Apply skips them.
    if (track.what == Animated::Alpha) {
        const int slot = Find(slotNames, track.path);
        return {slot < 0 ? nullptr : &slots[slot].alpha};
    }
    const int index = Find(boneNames, track.path);
    if (index < 0) return {};
    Bone& bone = bones[index];
    switch (track.what) {
    case Animated::X: return {&bone.moved.x};
    case Animated::Y: return {&bone.moved.y};
    case Animated::Angle: return {&bone.turned};
    case Animated::Scale: return {&bone.scaled.x, &bone.scaled.y};
    case Animated::ScaleX: return {&bone.scaled.x};
    case Animated::ScaleY: return {&bone.scaled.y};
    default: return {};
    }
}

void SkeletonPose::Apply(const SkeletonAnimation& animation, float time, float share,
                         const SkeletonAnimation* over) {
    for (const AnimationTrack& track : animation.tracks) {
        const float to = track.curve.Eval(time), part = IsMovedBy(over, track) ? 1 : share;
        // Starts from what is there, be it rest or the work of a lower track: with 10 there, a
        // goal of 20 and a part of 0.5 it becomes 15.
        for (float* value : Moved(track))
            if (value) *value = LerpUnclamped(*value, to, part);
    }
    // Pictures cannot be blended, so while two animations mix, their changes swap over halfway.
    if (share < 0.5f) return;
    // Every change up to this time is replayed, since Rest has put back the first pictures. The
    // last one wins, so the list must be in order of time.
    for (const SkeletonChange& change : animation.changes)
        if (change.time <= time) Show(change.slot, change.attachment);
}

void SkeletonPose::Show(std::string_view slot, std::string_view attachment) {
    if (int index = Find(slotNames, slot); index >= 0) slots[index].shown = FindAttachment(index, attachment);
}

void SkeletonPose::Settle() {
    // One pass is enough because parents come first: their toSkeleton is already new when a child
    // multiplies by it.
    for (size_t i = 0; i < bones.size(); i++) {
        Bone& bone = bones[i];
        const SkeletonBone& rest = data->bones[i];
        const Mat4 local = Placed(rest.at + bone.moved, rest.angle + bone.turned, rest.scale * bone.scaled);
        bone.toSkeleton = bone.parent < 0 ? local : bones[bone.parent].toSkeleton * local;
    }
}

Mat4 SkeletonPose::BoneToSkeleton(std::string_view bone) const {
    const int index = Find(boneNames, bone);
    return index < 0 ? Mat4(1) : bones[index].toSkeleton;
}

void SkeletonPose::Draw(DrawList& list, Look look, Color color, const Mat4& toWorld) const {
    for (size_t i = 0; i < slots.size(); i++) {
        const Slot& slot = slots[i];
        Color shade = color * data->slots[i].color;
        shade.a *= slot.alpha;
        if (slot.shown < 0 || shade.a <= 0) continue;
        const auto& [sprite, toBone] = slot.pictures[slot.shown];
        if (!sprite) continue;
        const Mat4 place = toWorld * (slot.bone < 0 ? toBone : bones[slot.bone].toSkeleton * toBone);
        const Vec3 right(place[0]), up(place[1]);
        // The pivot is a share of the size: at (0.5, 0.5), a picture of 100 by 200 starts at (-50,
        // -100) from its place on the bone.
        const Vec3 corner(place * Vec4(-sprite->pivot * sprite->size, 0, 1));
        // The longer axis tells how much the picture is enlarged on its way to the world.
        const Region where = list.Find(*sprite, std::max(glm::length(right), glm::length(up)), look.material);
        if (!where.texture) continue; // not there yet
        look.texture = where.texture;
        list.Quad(look, where, corner, right * sprite->size.x, up * sprite->size.y, shade);
    }
}

Rect SkeletonPose::Box() const {
    Vec2 min(0), max(0);
    // Starting from the zeros would stretch the box to the skeleton's origin. If nothing is shown,
    // it stays empty there.
    bool isFirst = true;
    for (const Slot& slot : slots) {
        if (slot.shown < 0 || !slot.pictures[slot.shown].sprite) continue;
        const auto& [sprite, toBone] = slot.pictures[slot.shown];
        const Mat4 place = slot.bone < 0 ? toBone : bones[slot.bone].toSkeleton * toBone;
        // All four corners are needed, since a turned picture can reach furthest with any of them.
        for (Vec2 share : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 0), Vec2(1, 1)}) {
            const Vec2 corner(place * Vec4((share - sprite->pivot) * sprite->size, 0, 1));
            min = isFirst ? corner : glm::min(min, corner);
            max = isFirst ? corner : glm::max(max, corner);
            isFirst = false;
        }
    }
    return {min.x, min.y, max.x - min.x, max.y - min.y};
}

} // namespace engine
