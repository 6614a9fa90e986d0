#include "rooms/model/scene_objects_db.h"

#include "engine/app.h"
#include "engine/assets.h"

namespace ZVMatch3 {

static float VisiblePart(int total, int margins) { return total > 0 ? 1 - float(margins) / float(total) : 1; }

engine::Vec2 SceneObjectsDB::MarginsInfo::VisibleScenePercent() const {
    return {VisiblePart(totalWidth, leftMargin + rightMargin),
            VisiblePart(totalHeight, bottomMargin + topMargin)};
}

engine::Vec2 SceneObjectsDB::MarginsInfo::MarginsOffset() const {
    return {rightMargin - leftMargin, bottomMargin - topMargin};
}

SceneObjectsDB& SceneObjectsDB::Instance() {
    struct Held {
        std::shared_ptr<SceneObjectsDB> asset = engine::Resources::Load<SceneObjectsDB>("SceneObjectsDB");
    };
    auto& asset = engine::App::Get().Own<Held>().asset;
    if (!asset) asset = std::make_shared<SceneObjectsDB>();
    return *asset;
}

void SceneObjectsDB::SceneObjectInfo::Fields(engine::Fields<SceneObjectInfo>& f) {
    f("objectName", &SceneObjectInfo::objectName);
    f("displayName", &SceneObjectInfo::displayName);
    f("backwardDependencies", &SceneObjectInfo::backwardDependencies);
    f("price", &SceneObjectInfo::price);
    f("autoSelect", &SceneObjectInfo::autoSelect);
    f("toSayAfterOpen", &SceneObjectInfo::toSayAfterOpen);
    f("groupIndex", &SceneObjectInfo::groupIndex);
    f("isMarkersAbove", &SceneObjectInfo::isMarkersAbove);
    f("thumbnailNamePrefix", &SceneObjectInfo::thumbnailNamePrefix);
    f("iconSpriteName", &SceneObjectInfo::iconSpriteName);
    f("animationType", &SceneObjectInfo::animationType);
    f("animationSettingsName", &SceneObjectInfo::animationSettingsName);
    f("usedDashedLineForIconHandlePosition", &SceneObjectInfo::usedDashedLineForIconHandlePosition);
    f("hideCharacterWhenSelectingVariations", &SceneObjectInfo::hideCharacterWhenSelectingVariations);
    f("isVisualObjectOverriden", &SceneObjectInfo::isVisualObjectOverriden);
    f("objectOverride", &SceneObjectInfo::objectOverride);
    f("sceneName", &SceneObjectInfo::sceneName);
}

void SceneObjectsDB::SceneDependencies::Fields(engine::Fields<SceneDependencies>& f) {
    f("name", &SceneDependencies::name);
    f("assetsPath", &SceneDependencies::assetsPath);
    f("objectInfos", &SceneDependencies::objectInfos);
}

void SceneObjectsDB::MarginsInfo::Fields(engine::Fields<MarginsInfo>& f) {
    f("totalWidth", &MarginsInfo::totalWidth);
    f("leftMargin", &MarginsInfo::leftMargin);
    f("rightMargin", &MarginsInfo::rightMargin);
    f("totalHeight", &MarginsInfo::totalHeight);
    f("bottomMargin", &MarginsInfo::bottomMargin);
    f("topMargin", &MarginsInfo::topMargin);
}

void SceneObjectsDB::Fields(engine::Fields<SceneObjectsDB>& f) {
    f("scenes", &SceneObjectsDB::scenes);
    f("maxMargins", &SceneObjectsDB::maxMargins);
    f("minMargins", &SceneObjectsDB::minMargins);
}

} // namespace ZVMatch3
