/*
 * Fills in what a picture's config leaves open, thing by thing, from the painting the sprites were
 * cut from and from the 3D model. Sprites get their rectangles first, because a pivot may be
 * derived from them. The model then gives the icon's place, the hit triangles and the outlines.
 * Positions end up in picture pixels with the origin at the upper left and y negative below it,
 * while sprite rectangles count downwards with positive numbers.
 */
#include "rooms/scene/painted_places.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/draw/pictures.h"
#include "engine/lists.h"
#include "rooms/characters/decorating_scene_3d_setup.h"

namespace ZVMatch3 {

using engine::Vec2;
using engine::Vec3;
using Triangle = GraphicsSceneConfig::Triangle;
using VisualObject = GraphicsSceneConfig::VisualObject;
using VisualSprite = GraphicsSceneConfig::VisualSprite;
using Model = DecoratingScene3DSetup::VisualObject;

namespace {

// Of one thing. It may have no model.
struct Completion {
    const GraphicsSceneConfig& picture;
    const Model* model;

    // From pixels of the screen, which count upwards from the lower edge.
    Vec2 InPicture(Vec3 screen) const { return {screen.x, screen.y - float(picture.height)}; }

    // Empty without a model or a pivot of that name. In a picture 1140 high, a pivot at screen y
    // 1000 comes out at y -140.
    std::optional<Vec3> PivotOfModel(std::string_view name) const {
        if (!model) return {};
        const auto* pivot =
            engine::FindIn(model->pivotConfig.pivots, name, &DecoratingScene3DSetup::Pivot::name);
        return pivot ? std::optional(Vec3(InPicture(pivot->screenPosition), 0)) : std::nullopt;
    }

    // The painting measures from its middle, upwards, in units. In a picture of 1980 by 1140, a
    // sprite of 200 by 100 at (1, 2) with 100 pixels per unit has its middle at (1090, 370), so
    // left is 990 and top is 320.
    void SetPlace(VisualSprite& sprite, const engine::InPainting& painted) const {
        const engine::Sprite& shown = *sprite.Picture();
        const Vec2 middle = Vec2(picture.width, picture.height) / 2.0f +
                            Vec2(painted.at.x, -painted.at.y) * shown.pixelsPerUnit;
        sprite.left = int(std::lround(middle.x - shown.size.x / 2));
        // Added to the rounded left edge, so that rounding can't change the width.
        sprite.right = sprite.left + int(shown.size.x);
        // The rectangle counts downwards, so its top is the smaller number.
        sprite.top = int(std::lround(middle.y - shown.size.y / 2));
        sprite.bottom = sprite.top + int(shown.size.y);
        sprite.depth = sprite.initialDepth = painted.order;
        sprite.totalWidth = picture.width;
        sprite.totalHeight = picture.height;
    }

    // A pivot of the model comes first. Otherwise zero counts as not written and the middle of the
    // lower edge is taken: left 990, right 1190 and bottom 420 give (1090, -420).
    void SetPivot(VisualSprite& sprite) const {
        if (auto pivot = PivotOfModel(sprite.spriteName))
            sprite.pivotPosition = *pivot;
        else if (sprite.pivotPosition == Vec3(0)) // it grows out of the ground
            sprite.pivotPosition = {float(sprite.left + sprite.right) / 2, -sprite.bottom, 0};
    }

    // From the painting's middle to the upper left corner, with y still upwards: (1, 2) at 100
    // pixels per unit in 1980 by 1140 becomes (1090, -370).
    Vec3 IconPlace(const VisualSprite& sprite, Vec2 painted) const {
        const Vec2 icon = painted * sprite.Picture()->pixelsPerUnit;
        return {float(picture.width) / 2 + icon.x, icon.y - float(picture.height) / 2, 0};
    }

    void CompleteLook(GraphicsSceneConfig::Variation& look, VisualObject& thing) const {
        for (VisualSprite& sprite : look.sprites) {
            // Must precede SetPivot, which looks the pivot up by this name.
            if (sprite.spriteName.empty()) sprite.spriteName = sprite.sprite;
            const auto painted = engine::PlaceInPainting(sprite.sprite);
            // A rectangle without width counts as not written.
            if (painted && sprite.left == sprite.right) SetPlace(sprite, *painted);
            SetPivot(sprite);
            // The looks of a thing share one handle, so the first sprite with a painted icon sets
            // it and later ones find it taken.
            if (painted && painted->icon && thing.iconHandlePosition == Vec3(0))
                thing.iconHandlePosition = IconPlace(sprite, *painted->icon);
        }
    }

    // The plane through its corners tells how deep each of its pixels lies.
    Triangle HitTriangle(const DecoratingScene3DSetup::Triangle& seen) const {
        const Vec3 p1(InPicture(seen.p1), seen.p1.z), p2(InPicture(seen.p2), seen.p2.z),
            p3(InPicture(seen.p3), seen.p3.z);
        const Vec3 normal = glm::cross(p2 - p1, p3 - p1);
        Triangle triangle{.p1 = Vec2(p1), .p2 = Vec2(p2), .p3 = Vec2(p3)};
        // The z of the normal is twice the triangle's area on the screen. Near zero the divisions
        // below would blow up, so one distance has to do for the whole triangle.
        if (std::abs(normal.z) < 1e-3f) {
            triangle.planeZSetup.dc = seen.distanceFromCamera; // seen from its edge
            return triangle;
        }
        const float ac = normal.x / normal.z, bc = normal.y / normal.z;
        // Depth at a pixel is dc - ac * x - bc * y. Corners (0, 0, 5), (10, 0, 5) and (0, 10, 7)
        // give ac 0, bc -0.2 and dc 5, hence 7 at y 10.
        triangle.planeZSetup = {.dc = p1.z + ac * p1.x + bc * p1.y, .ac = ac, .bc = bc};
        return triangle;
    }

    void CompleteThing(VisualObject& thing) const {
        thing.hasDefaultVariation |= !thing.defaultVariation.sprites.empty();
        CompleteLook(thing.defaultVariation, thing);
        for (GraphicsSceneConfig::Variation& look : thing.variations) CompleteLook(look, thing);
        // After the looks, so the model's pivot wins over the painted icon.
        if (auto icon = PivotOfModel("icon")) thing.iconHandlePosition = *icon;
        if (!model) return;

        // One hit shape of whatever sort in the config keeps the model's triangles out.
        if (thing.hitboxTriangles.empty() && thing.hitboxesList.empty() && thing.hitboxes.empty())
            for (const auto& seen : model->collisionConfig.triangles)
                thing.hitboxTriangles.push_back(HitTriangle(seen));
        if (thing.dashLines.empty())
            for (JSONData::ShapeGraphShape shape : model->dashboxConfig.shapes) {
                // The shape is a copy, as the model is const; its points get the same shift as in
                // InPicture.
                for (Vec2& point : shape.points) point.y -= float(picture.height);
                thing.dashLines.push_back(std::move(shape));
            }
    }
};

} // namespace

void CompletePicture(GraphicsSceneConfig& picture, const DecoratingScene3DSetup& model) {
    for (VisualObject& thing : picture.objects)
        Completion{picture, model.GetForName(thing.name)}.CompleteThing(thing);
}

} // namespace ZVMatch3
