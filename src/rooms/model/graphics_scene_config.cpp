/*
 * Answers what a thing in a room looks like, whether the player has it or may get it, how deep it
 * lies and whether a point hits it. Ownership and the chosen look are read through accessors to
 * the saved room, which Init must set first. The chosen look in turn decides which triangles count
 * for a hit. Depths come from the sprites or the hit shapes, and a greater one is nearer to the
 * viewer.
 */
#include "rooms/model/graphics_scene_config.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <optional>

#include "engine/draw/pictures.h"
#include "engine/json.h"
#include "rooms/model/decorating_scene.h"

namespace ZVMatch3 {

using engine::Vec2;
using engine::Vec3;
using HitResult = GraphicsSceneConfig::HitResult;
using VisualObject = GraphicsSceneConfig::VisualObject;

// ---- sprites and triangles

const engine::Sprite* GraphicsSceneConfig::VisualSprite::Picture() const { return engine::GetSprite(sprite); }

Vec3 GraphicsSceneConfig::VisualSprite::SpritePosition() const {
    const engine::Sprite* picture = Picture();
    if (!picture) return {left, -top, 0};
    const float x = float(left) + engine::Clamp01(picture->pivot.x) * float(right - left);
    // The rectangle counts downwards but the pivot upwards from the bottom. With left 100, right
    // 300, top 50, bottom 150 and a pivot of (0.5, 0.5), x is 200 and y is 150 - 50 = 100, which
    // becomes -100 in the picture's places.
    const float y = float(bottom) + engine::Clamp01(picture->pivot.y) * float(top - bottom);
    return {x, -y, 0};
}

bool GraphicsSceneConfig::Triangle::IsInside(Vec2 position) const {
    const Vec2 corners[] = {p1, p2, p3};
    return JSONData::IsInsideConvex(corners, position);
}

// ---- what the player has

void VisualObject::Init(const game::RoomsBackend::RoomAccessor& room) {
    roomAccessor = room;
    // Dropped so that no record of an earlier room stays in use; the next access fetches it again.
    visualObjectModel = {};
}

const game::RoomsBackend::VisualObjectAccessor& VisualObject::VisualObjectModel() const {
    return game::Renewed(roomAccessor, visualObjectModel, name);
}

bool VisualObject::IsOwned() const { return VisualObjectModel()->isOwned; }

void VisualObject::SetOwned(bool isOwned) {
    VisualObjectModel()->isOwned = isOwned;
    VisualObjectModel().Save();
}

int VisualObject::OwnedVariationIndex() const {
    const int saved = VisualObjectModel()->selectedVariationIndex;
    // A saved 3 with only two variations gives 0. So does an empty list, where 0 is no valid index
    // either: check for that first, as OwnedVariation does.
    return saved >= 0 && saved < int(variations.size()) ? saved : 0;
}

void VisualObject::SetOwnedVariationIndex(int index) {
    // Stored unchecked; the range is looked at when it is read.
    VisualObjectModel()->selectedVariationIndex = index;
    VisualObjectModel().Save();
}

const GraphicsSceneConfig::Variation* VisualObject::OwnedVariation() const {
    return variations.empty() ? nullptr : &variations[OwnedVariationIndex()];
}

bool VisualObject::IsUnlocked() const {
    const game::RoomsBackend::RoomAccessor& room = VisualObjectModel().room;
    // A thing that depends on nothing is unlocked.
    return std::ranges::all_of(sceneObjectInfo.backwardDependencies,
                               [&](const std::string& other) { return room.IsOwned(other); });
}

bool VisualObject::IsUnlocked(const DecoratingScene& scene) const {
    const int group = sceneObjectInfo.groupIndex;
    // Group 3 waits for group 2 only, and groups below 1 wait for none. The things it depends on
    // must be owned in either case.
    return (group < 1 || scene.IsAllElementsPickedUpInGroup(group - 1)) && IsUnlocked();
}

// ---- names and depths

std::string VisualObject::DisplayName() const {
    if (!sceneObjectInfo.displayName.empty()) return sceneObjectInfo.displayName;
    std::string shown = name;
    // The cast keeps toupper defined for bytes outside ASCII.
    if (!shown.empty()) shown[0] = char(std::toupper(static_cast<unsigned char>(shown[0])));
    return shown;
}

const std::string& VisualObject::AnimationSettingsName() const {
    return sceneObjectInfo.animationSettingsName.empty() ? name : sceneObjectInfo.animationSettingsName;
}

int VisualObject::MaxDepth() const {
    // Starting from the first sprite instead of 0 keeps negative depths right: -5 and -2 give -2.
    // The 0 is only for a thing without sprites.
    std::optional<int> highest;
    for (const Variation& variation : variations)
        for (const VisualSprite& sprite : variation.sprites)
            highest = std::max(highest.value_or(sprite.depth), sprite.depth);
    return highest.value_or(0);
}

int VisualObject::StartingDepth() const {
    std::optional<int> lowest;
    const auto look = [&](const Variation& variation) {
        for (const VisualSprite& sprite : variation.sprites)
            lowest = std::min(lowest.value_or(sprite.depth), sprite.depth);
    };
    // Unlike in MaxDepth, the look before buying counts here too.
    if (hasDefaultVariation) look(defaultVariation);
    std::ranges::for_each(variations, look);
    return lowest.value_or(0);
}

int VisualObject::DepthForMarkerLines() const {
    // With sprites from 4 to 9, the lines lie at 10 or at 3.
    return sceneObjectInfo.isMarkersAbove ? MaxDepth() + 1 : StartingDepth() - 1;
}

// ---- hits

HitResult VisualObject::GetHitResult(Vec2 psdPosition) const {
    HitResult result;
    const auto hit = [&](int depth) {
        // The first hit sets the depth whatever its sign. Compared with the initial 0, the
        // negative depths of triangles would all lose: distances of 1.25 and 2 give -1250 and
        // -2000, and -1250 must stay.
        result = {true, result.isHit ? std::max(result.hitDepth, depth) : depth};
    };

    const Variation* owned = OwnedVariation();
    const auto& triangles =
        owned && !owned->hitboxTriangles.empty() ? owned->hitboxTriangles : hitboxTriangles;
    // The kind of shape is chosen by which list is filled, not by what is hit: a miss on all
    // triangles is a miss, even where a later list would cover the point.
    if (!triangles.empty()) {
        // The way to it counts in thousandths, and downwards: the nearest has the greatest depth.
        for (const Triangle& triangle : triangles)
            if (triangle.IsInside(psdPosition)) hit(-int(std::nearbyint(triangle.GetZ(psdPosition) * 1000)));
    } else if (!hitboxesList.empty()) {
        for (const DrawnShape& drawn : hitboxesList)
            if (drawn.shape.IsInside(psdPosition)) hit(drawn.depth);
    } else if (IsHit(psdPosition)) {
        // Plain polygons carry no depth, so the frontmost sprite lends its own.
        hit(MaxDepth());
    }
    return result;
}

bool VisualObject::IsHit(Vec2 psdPosition) const {
    return std::ranges::any_of(hitboxes, [&](const auto& shape) { return shape.IsInside(psdPosition); });
}

std::string GraphicsSceneConfig::ToString() const { return engine::ToJson(*this); }

} // namespace ZVMatch3
