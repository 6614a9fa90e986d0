#include "rooms/model/decorating_scene_config.h"

#include <algorithm>

namespace ZVMatch3 {
namespace {

// The first whose field has that value.
template <class List, class Key>
auto Find(List& list, Key key, const std::string& value) -> decltype(list.data()) {
    const auto found = std::ranges::find(list, value, key);
    return found == list.end() ? nullptr : &*found;
}

} // namespace

const VisualObjectOverride*
DecoratingSceneConfig::RoomConfig::GetObjectOverride(const std::string& objectName) const {
    return Find(objectOverrides, &VisualObjectOverride::visualObjectName, objectName);
}

void DecoratingSceneConfig::UpdateData() {
    for (RoomAnimationList& list : roomCharacterAnimations) list.Init();
}

const AnimationSequenceGroup*
DecoratingSceneConfig::GetAnimationSequenceGroup(const std::string& roomName) const {
    return animationsEnabled ? Find(animations, &AnimationSequenceGroup::groupName, roomName) : nullptr;
}

RoomAnimationList* DecoratingSceneConfig::GetRoomAnimationList(const std::string& roomName) {
    return Find(roomCharacterAnimations, &RoomAnimationList::roomName, roomName);
}

AnimationsList* DecoratingSceneConfig::GetAnimationsForSceneObject(const std::string& roomName,
                                                                   const std::string& sceneObjectName) {
    RoomAnimationList* room = GetRoomAnimationList(roomName);
    return room ? Find(room->sceneObjectAnimations, &AnimationsList::sceneObjectName, sceneObjectName)
                : nullptr;
}

const DecoratingSceneConfig::RoomConfig*
DecoratingSceneConfig::GetRoomConfig(const std::string& roomName) const {
    return Find(roomConfigs, &RoomConfig::roomName, roomName);
}

const DecoratingSceneConfig::ScaleAnimationSettings&
DecoratingSceneConfig::GetScaleAnimationSettingsOrDefault(const std::string& name) const {
    const auto* own = Find(scaleAnimationSettingsList, &ScaleAnimationSettings::name, name);
    return own ? *own : scaleAnimationSettings;
}

const AnimationBeats::Sequence*
DecoratingSceneConfig::GetBeatsSequence(const std::string& groupName,
                                        const std::string& animationName) const {
    for (const AnimationBeats::Sequence& sequence : beatsSequences)
        if (sequence.groupName == groupName && sequence.animationName == animationName) return &sequence;
    return nullptr;
}

} // namespace ZVMatch3
