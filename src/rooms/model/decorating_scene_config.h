#pragma once

#include "core/basics/singletons.h"
#include "engine/curve.h"
#include "rooms/model/animation_sequence.h"
#include "rooms/model/visual_object_override.h"

namespace ZVMatch3 {

// What happens in the rooms beside the selling: an asset. Whatever it is asked for is found by its exact
// name, and none if there is no such thing.
class DecoratingSceneConfig : public AssetSingleton<DecoratingSceneConfig> {
public:
    // How a look comes into view: it grows from a scale and a place to its own.
    struct ScaleAnimationSettings {
        std::string name;
        engine::Vec3 scaleFrom{0};
        engine::Curve scaleCurve;
        float duration = 0;
        engine::Vec3 localPositionFrom{0};
        engine::Curve localPositionCurve;

        FIELDS(name, scaleFrom, scaleCurve, duration, localPositionFrom, localPositionCurve)
    };

    struct RoomConfig {
        std::string roomName;
        std::vector<VisualObjectOverride> objectOverrides;

        const VisualObjectOverride* GetObjectOverride(const std::string& objectName) const;
        FIELDS(roomName, objectOverrides)
    };

    bool animationsEnabled = false; // without it no room has sequences
    float additionalTimeForRandomAnimation = 7, additionalTimeForNewObjectAnimation = 7;
    float additionalInitialTime = 2;
    engine::Curve headAnimationCurve;
    engine::Vec3 speachBubbleHeadOffset{0};
    std::vector<AnimationBeats::Sequence> beatsSequences;
    std::vector<AnimationSequenceGroup> animations;
    std::vector<RoomAnimationList> roomCharacterAnimations;
    ScaleAnimationSettings scaleAnimationSettings; // for things without settings of their own
    std::vector<ScaleAnimationSettings> scaleAnimationSettingsList;
    std::vector<RoomConfig> roomConfigs;

    void UpdateData() override;

    const AnimationSequenceGroup* GetAnimationSequenceGroup(const std::string& roomName) const;
    RoomAnimationList* GetRoomAnimationList(const std::string& roomName);
    AnimationsList* GetAnimationsForSceneObject(const std::string& roomName,
                                                const std::string& sceneObjectName);
    const RoomConfig* GetRoomConfig(const std::string& roomName) const;
    const ScaleAnimationSettings& GetScaleAnimationSettingsOrDefault(const std::string& name) const;
    const AnimationBeats::Sequence* GetBeatsSequence(const std::string& groupName,
                                                     const std::string& animationName) const;

    FIELDS(animationsEnabled, additionalTimeForRandomAnimation, additionalTimeForNewObjectAnimation,
           additionalInitialTime, headAnimationCurve, speachBubbleHeadOffset, beatsSequences, animations,
           roomCharacterAnimations, scaleAnimationSettings, scaleAnimationSettingsList, roomConfigs)
};

} // namespace ZVMatch3
