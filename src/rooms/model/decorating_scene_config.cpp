#include "rooms/model/decorating_scene_config.h"

#include <algorithm>

namespace ZVMatch3 {

// The first whose field has that value.
template <class List, class Key>
static auto Find(List& list, Key key, const std::string& value) -> decltype(list.data()) {
    const auto found = std::ranges::find(list, value, key);
    return found == list.end() ? nullptr : &*found;
}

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

void DecoratingSceneConfig::ScaleAnimationSettings::Fields(engine::Fields<ScaleAnimationSettings>& f) {
    f("name", &ScaleAnimationSettings::name);
    f("scaleFrom", &ScaleAnimationSettings::scaleFrom);
    f("scaleCurve", &ScaleAnimationSettings::scaleCurve);
    f("duration", &ScaleAnimationSettings::duration);
    f("localPositionFrom", &ScaleAnimationSettings::localPositionFrom);
    f("localPositionCurve", &ScaleAnimationSettings::localPositionCurve);
}

void DecoratingSceneConfig::RoomConfig::Fields(engine::Fields<RoomConfig>& f) {
    f("roomName", &RoomConfig::roomName);
    f("objectOverrides", &RoomConfig::objectOverrides);
}

void DecoratingSceneConfig::Fields(engine::Fields<DecoratingSceneConfig>& f) {
    f("animationsEnabled", &DecoratingSceneConfig::animationsEnabled);
    f("additionalTimeForRandomAnimation", &DecoratingSceneConfig::additionalTimeForRandomAnimation);
    f("additionalTimeForNewObjectAnimation", &DecoratingSceneConfig::additionalTimeForNewObjectAnimation);
    f("additionalInitialTime", &DecoratingSceneConfig::additionalInitialTime);
    f("headAnimationCurve", &DecoratingSceneConfig::headAnimationCurve);
    f("speachBubbleHeadOffset", &DecoratingSceneConfig::speachBubbleHeadOffset);
    f("beatsSequences", &DecoratingSceneConfig::beatsSequences);
    f("animations", &DecoratingSceneConfig::animations);
    f("roomCharacterAnimations", &DecoratingSceneConfig::roomCharacterAnimations);
    f("scaleAnimationSettings", &DecoratingSceneConfig::scaleAnimationSettings);
    f("scaleAnimationSettingsList", &DecoratingSceneConfig::scaleAnimationSettingsList);
    f("roomConfigs", &DecoratingSceneConfig::roomConfigs);
}

} // namespace ZVMatch3
