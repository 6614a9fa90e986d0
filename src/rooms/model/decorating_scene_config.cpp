/*
 * Finds the parts of the room asset by name. The lists are tied together by names alone: a room's
 * name leads to its sequences, character animations and overrides, and a scene object's name leads
 * on from there. Each search walks its list anew and no index is kept, so the lists themselves are
 * the only state.
 */
#include "rooms/model/decorating_scene_config.h"

#include "engine/lists.h"

namespace ZVMatch3 {

const VisualObjectOverride*
DecoratingSceneConfig::RoomConfig::GetObjectOverride(const std::string& objectName) const {
    return engine::FindIn(objectOverrides, objectName, &VisualObjectOverride::visualObjectName);
}

void DecoratingSceneConfig::UpdateData() {
    for (RoomAnimationList& list : roomCharacterAnimations) list.Init();
}

const AnimationSequenceGroup*
DecoratingSceneConfig::GetAnimationSequenceGroup(const std::string& roomName) const {
    // The switch covers these groups alone: character animations and beats are found whether it is
    // on or off.
    return animationsEnabled ? engine::FindIn(animations, roomName, &AnimationSequenceGroup::groupName)
                             : nullptr;
}

RoomAnimationList* DecoratingSceneConfig::GetRoomAnimationList(const std::string& roomName) {
    return engine::FindIn(roomCharacterAnimations, roomName, &RoomAnimationList::roomName);
}

AnimationsList* DecoratingSceneConfig::GetAnimationsForSceneObject(const std::string& roomName,
                                                                   const std::string& sceneObjectName) {
    RoomAnimationList* room = GetRoomAnimationList(roomName);
    // A room without a list and a list without this object both end in none, so a caller can't
    // tell them apart.
    return room ? engine::FindIn(room->sceneObjectAnimations, sceneObjectName,
                                 &AnimationsList::sceneObjectName)
                : nullptr;
}

const DecoratingSceneConfig::RoomConfig*
DecoratingSceneConfig::GetRoomConfig(const std::string& roomName) const {
    return engine::FindIn(roomConfigs, roomName, &RoomConfig::roomName);
}

const DecoratingSceneConfig::ScaleAnimationSettings&
DecoratingSceneConfig::GetScaleAnimationSettingsOrDefault(const std::string& name) const {
    const auto* own = engine::FindIn(scaleAnimationSettingsList, name, &ScaleAnimationSettings::name);
    // The result refers to the asset's own settings, so it must not outlive them or a change of
    // the list.
    return own ? *own : scaleAnimationSettings;
}

const AnimationBeats::Sequence*
DecoratingSceneConfig::GetBeatsSequence(const std::string& groupName,
                                        const std::string& animationName) const {
    // The pair of names is the key, and the first match wins if two sequences share it.
    for (const AnimationBeats::Sequence& sequence : beatsSequences)
        if (sequence.groupName == groupName && sequence.animationName == animationName) return &sequence;
    return nullptr;
}

} // namespace ZVMatch3
