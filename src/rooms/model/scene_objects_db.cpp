/*
 * Turns margins in pixels into the part of a picture that stays visible, and hands out the one
 * shared asset.
 */
#include "rooms/model/scene_objects_db.h"

#include "engine/app.h"
#include "engine/assets.h"

namespace ZVMatch3 {
namespace {

// Margins of 100 and 150 on a width of 1000 leave 0.75.
float VisiblePart(int total, int margins) { return total > 0 ? 1 - float(margins) / float(total) : 1; }

} // namespace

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
    // The default object goes into the app's holder, so later calls get the same one.
    if (!asset) asset = std::make_shared<SceneObjectsDB>();
    return *asset;
}

} // namespace ZVMatch3
