#pragma once

#include <string>
#include <vector>

#include "core/inventory/wallet_manager.h"
#include "rooms/model/visual_object_override.h"

namespace ZVMatch3 {

// What selling a thing takes, and how much of the rooms' pictures has to be seen. An asset.
struct SceneObjectsDB {
    // Of one thing in a room.
    struct SceneObjectInfo {
        enum class AnimationType { ScaleAnimation = 0 };

        friend constexpr auto EnumNames(AnimationType) {
            return engine::Names<AnimationType>({{"ScaleAnimation", AnimationType::ScaleAnimation}});
        }

        std::string objectName;
        std::string displayName;                       // empty: the thing's own name
        std::vector<std::string> backwardDependencies; // things that must all be owned before
        game::SingleCurrencyPrice price{1, CurrencyType::diamonds};
        bool autoSelect = false;                 // the screen offers it by itself
        std::vector<std::string> toSayAfterOpen; // once it is bought
        int groupIndex = -1;                     // offered when all of the group before is owned
        bool isMarkersAbove = false;             // its outline is drawn over it, else under it
        std::string thumbnailNamePrefix;         // of the sprite that stands for a look
        std::string iconSpriteName;
        AnimationType animationType = AnimationType::ScaleAnimation;
        std::string animationSettingsName; // empty: the thing's own name
        bool usedDashedLineForIconHandlePosition = false;
        bool hideCharacterWhenSelectingVariations = false;
        bool isVisualObjectOverriden = false; // objectOverride holds
        VisualObjectOverride objectOverride;
        std::string sceneName;

        FIELDS(objectName, displayName, backwardDependencies, price, autoSelect, toSayAfterOpen, groupIndex,
               isMarkersAbove, thumbnailNamePrefix, iconSpriteName, animationType, animationSettingsName,
               usedDashedLineForIconHandlePosition, hideCharacterWhenSelectingVariations,
               isVisualObjectOverriden, objectOverride, sceneName)
    };

    struct SceneDependencies {
        std::string name, assetsPath;
        std::vector<SceneObjectInfo> objectInfos;

        FIELDS(name, assetsPath, objectInfos)
    };

    // What may be cut off at the sides of a picture, in its pixels.
    struct MarginsInfo {
        int totalWidth = 0, leftMargin = 0, rightMargin = 0;
        int totalHeight = 0, bottomMargin = 0, topMargin = 0;

        engine::Vec2 VisibleScenePercent() const; // from 0 to 1; all of a side that has no length
        engine::Vec2 MarginsOffset() const;

        FIELDS(totalWidth, leftMargin, rightMargin, totalHeight, bottomMargin, topMargin)
    };

    std::vector<SceneDependencies> scenes;
    MarginsInfo maxMargins, minMargins;

    static SceneObjectsDB& Instance(); // without an asset everything has its default

    FIELDS(scenes, maxMargins, minMargins)
};

} // namespace ZVMatch3
