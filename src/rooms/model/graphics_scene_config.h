#pragma once

#include <cstdlib>
#include <string>
#include <vector>

#include "core/inventory/rooms_backend.h"
#include "engine/draw/sprite.h"
#include "rooms/model/scene_objects_db.h"
#include "rooms/model/shape_graph_shape.h"

namespace ZVMatch3 {

class DecoratingScene;

// A room as data: the size of its picture and the things on it, each with its looks, where it can be hit, and
// what the player has of it. Places are pixels of the picture: x to the right, y 0 at the upper edge and
// -height at the lower. The rectangles of sprites alone count downwards.
struct GraphicsSceneConfig {
    struct VisualSprite {
        std::string spriteName, spritePath;
        std::string sprite;    // the picture; may be none
        bool isShadow = false; // or light: it doesn't grow with its thing, and covers nobody
        int totalWidth = 0, totalHeight = 0;
        int left = 0, right = 0, top = 0, bottom = 0;
        engine::Vec3 pivotPosition{0}; // it grows out of this place
        int depth = 0;                 // the highest is in front
        int initialDepth = 0;

        int Width() const { return right - left; }
        int Height() const { return std::abs(top - bottom); }
        const engine::Sprite* Picture() const;
        engine::Vec3 SpritePosition() const; // where the picture's pivot stands

        FIELDS(spriteName, spritePath, sprite, isShadow, totalWidth, totalHeight, left, right, top, bottom,
               pivotPosition, depth, initialDepth)
    };

    // How far a point of a plane lies from the viewer.
    struct PlaneZSetup {
        float dc = 0, ac = 0, bc = 0;

        float GetZ(engine::Vec2 position) const { return dc - position.x * ac - position.y * bc; }
        FIELDS(dc, ac, bc)
    };

    struct Triangle {
        int depth = 0;
        PlaneZSetup planeZSetup;
        engine::Vec2 p1{0}, p2{0}, p3{0};

        float GetZ(engine::Vec2 position) const { return planeZSetup.GetZ(position); }
        bool IsInside(engine::Vec2 position) const; // its edge belongs to it

        FIELDS(depth, planeZSetup, p1, p2, p3)
    };

    struct DrawnShape {
        int depth = 0;
        JSONData::ShapeGraphShape shape;

        FIELDS(depth, shape)
    };

    // A look.
    struct Variation {
        std::string name;
        std::vector<VisualSprite> sprites;
        std::string thumbnailName;
        std::string thumbnailSprite;           // a picture; may be none
        std::vector<Triangle> hitboxTriangles; // in place of the thing's, if there are any

        FIELDS(name, sprites, thumbnailName, thumbnailSprite, hitboxTriangles)
    };

    struct HitResult {
        bool isHit = false;
        int hitDepth = 0; // the greatest is nearest to the viewer
    };

    // What has a variation can be bought; the rest is scenery.
    struct VisualObject {
        std::string name; // also of its saved record
        std::vector<Variation> variations;
        int index = 0;
        SceneObjectsDB::SceneObjectInfo sceneObjectInfo;
        // Where it can be hit: the first of these lists that isn't empty counts.
        std::vector<Triangle> hitboxTriangles;
        std::vector<DrawnShape> hitboxesList;
        std::vector<JSONData::ShapeGraphShape> hitboxes;
        std::vector<JSONData::ShapeGraphShape> dashLines; // its outline, while it is offered
        engine::Vec3 iconHandlePosition{0};               // of its buy button
        bool hasDefaultVariation = false;
        Variation defaultVariation; // until it is bought

        // ---- what the player has of it, read from the saved room and saved at once: Init comes first
        void Init(const game::RoomsBackend::RoomAccessor& room);
        bool IsOwned() const;
        void SetOwned(bool isOwned);
        // The first, if the saved look is no longer there.
        int OwnedVariationIndex() const;
        void SetOwnedVariationIndex(int index);
        const Variation* OwnedVariation() const;
        bool IsUnlocked() const; // as far as the things it depends on go
        bool IsUnlocked(const DecoratingScene& scene) const;

        std::string DisplayName() const;
        const std::string& AnimationSettingsName() const;

        int MaxDepth() const;      // of the looks that can be bought
        int StartingDepth() const; // the lowest of all looks
        int DepthForMarkerLines() const;

        HitResult GetHitResult(engine::Vec2 psdPosition) const;
        bool IsHit(engine::Vec2 psdPosition) const; // by its plain polygons

        FIELDS(name, variations, index, sceneObjectInfo, hitboxTriangles, hitboxesList, hitboxes, dashLines,
               iconHandlePosition, hasDefaultVariation, defaultVariation)

    private:
        const game::RoomsBackend::VisualObjectAccessor& VisualObjectModel() const;

        // Both are renewed when the saved rooms were read anew.
        mutable game::RoomsBackend::RoomAccessor roomAccessor;
        mutable game::RoomsBackend::VisualObjectAccessor visualObjectModel;
    };

    struct ValidName {
        std::vector<std::string> validNames;
        FIELDS(validNames)
    };

    int width = 0, height = 0;
    std::vector<VisualObject> objects;
    std::vector<ValidName> validVisualObjectNames;

    std::string ToString() const; // as JSON

    FIELDS(width, height, objects, validVisualObjectNames)
};

} // namespace ZVMatch3
