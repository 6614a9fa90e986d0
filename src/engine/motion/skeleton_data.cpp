/*
 * Ties the members of the skeleton's data types to their keys in an asset, by handing f pairs of
 * key and member pointer. The types nest: SkeletonData leads to bones, slots and animations, a
 * slot on to its attachments, an animation to its tracks, changes and marks. A key is a string of
 * its own, so renaming a member can leave it as it is, while changing a key parts it from assets
 * that use the old one.
 */
#include "engine/motion/skeleton_data.h"

namespace engine {

void SkeletonBone::Fields(engine::Fields<SkeletonBone>& f) {
    f("name", &SkeletonBone::name);
    f("parent", &SkeletonBone::parent);
    f("at", &SkeletonBone::at);
    f("scale", &SkeletonBone::scale);
    f("angle", &SkeletonBone::angle);
}

void SkeletonAttachment::Fields(engine::Fields<SkeletonAttachment>& f) {
    f("name", &SkeletonAttachment::name);
    f("picture", &SkeletonAttachment::picture);
    f("at", &SkeletonAttachment::at);
    f("scale", &SkeletonAttachment::scale);
    f("angle", &SkeletonAttachment::angle);
}

void SkeletonSlot::Fields(engine::Fields<SkeletonSlot>& f) {
    f("name", &SkeletonSlot::name);
    f("bone", &SkeletonSlot::bone);
    f("attachment", &SkeletonSlot::attachment);
    f("color", &SkeletonSlot::color);
    f("attachments", &SkeletonSlot::attachments);
}

void SkeletonChange::Fields(engine::Fields<SkeletonChange>& f) {
    f("time", &SkeletonChange::time);
    f("slot", &SkeletonChange::slot);
    f("attachment", &SkeletonChange::attachment);
}

void SkeletonAnimation::Fields(engine::Fields<SkeletonAnimation>& f) {
    f("name", &SkeletonAnimation::name);
    f("length", &SkeletonAnimation::length);
    f("tracks", &SkeletonAnimation::tracks);
    f("changes", &SkeletonAnimation::changes);
    f("marks", &SkeletonAnimation::marks);
}

void SkeletonData::Fields(engine::Fields<SkeletonData>& f) {
    f("bones", &SkeletonData::bones);
    f("slots", &SkeletonData::slots);
    f("animations", &SkeletonData::animations);
    f("mix", &SkeletonData::mix);
}

} // namespace engine
