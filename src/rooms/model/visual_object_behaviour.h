#pragma once

#include "effects/frames/distorted_sprite.h"
#include "engine/template.h"
#include "rooms/model/decorating_scene_config.h"
#include "rooms/model/visual_object_variation.h"

namespace ZVMatch3 {

// The same thing among a room's characters, which stand before and behind it.
struct VisualObjectTwin {
    virtual ~VisualObjectTwin() = default;
    virtual void ShowGlobalVariation(int index) = 0; // of all variations; -1: none
};

// A thing in a room. It shows the look that the player owns, or its default look until then, and knows where
// its buy button stands.
class VisualObjectBehaviour : public engine::Component {
public:
    GraphicsSceneConfig::VisualObject* visualObject = nullptr;
    engine::Ref<VisualObjectVariation> defaultVariation;           // may be none
    std::vector<engine::Ref<VisualObjectVariation>> variations;    // that can be bought
    std::vector<engine::Ref<VisualObjectVariation>> allVariations; // and the default look last
    engine::Ref<VisualObjectTwin> characterBehaviour;              // may be none

    // ---- as the room is built and set up, in this order
    void Init(GraphicsSceneConfig::VisualObject& visualObject);
    void Init(const game::RoomsBackend::RoomAccessor& room) { visualObject->Init(room); }
    void InitRuntimeData(const DecoratingSceneConfig::RoomConfig* room);

    bool IsPlayerControlledObject() const { return !variations.empty(); }
    bool HasDefaultVariation() const { return bool(defaultVariation); }
    engine::Ref<VisualObjectVariation> ActiveVariation() const; // the owned one; none without looks

    void SetVisualState();                  // as the player owns it
    void ShowVariationBehaviour(int index); // beyond the looks: nothing
    void ShowVariation(engine::Ref<VisualObjectVariation> variation);
    void Hide() { ShowVariation({}); }

    // The dashed lines around a thing on offer, one instance of the template for each; made once.
    void InitMarkers(const engine::Template<game::DistortedSprite>& marker);
    void SetMarkersActive(bool active);

    // Of the buy button; its place is a pixel of the room's picture.
    engine::Vec3 IconHandlePosition() const;
    engine::Vec3 IconHandleScale() const;
    engine::Quaternion IconHandleRotation() const;

    void DestroySelf();

private:
    engine::Ref<VisualObjectVariation> CreateVariation(const GraphicsSceneConfig::Variation& variation);
    void SetMarker(game::DistortedSprite& frame, const JSONData::ShapeGraphShape& line) const;

    const VisualObjectOverride* visualObjectOverride = nullptr;
    engine::Ref<engine::SceneObject> markersTransform;
};

} // namespace ZVMatch3
