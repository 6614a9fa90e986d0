/*
 * Builds a child object for each look of a thing and switches between them so that at most one is
 * active. The ways to change the look meet in ShowVariation, which passes the choice on to the
 * twin among the characters. The model is kept by pointer, so it has to outlive this component and
 * stay where it is. Init with the model comes first, since the owned look, the markers and the
 * button's place are all read from it.
 */
#include "rooms/model/visual_object_behaviour.h"

#include "core/inventory/config_base.h"
#include "engine/log.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::Vec3;

void VisualObjectBehaviour::Init(GraphicsSceneConfig::VisualObject& model) {
    visualObject = &model;
    for (const GraphicsSceneConfig::Variation& variation : model.variations)
        variations.push_back(CreateVariation(variation));
    // The looks keep their indices here and the default one comes last: with three looks it has
    // index 3.
    allVariations = variations;
    if (!model.hasDefaultVariation) return;
    defaultVariation = CreateVariation(model.defaultVariation);
    allVariations.push_back(defaultVariation);
}

Ref<VisualObjectVariation>
VisualObjectBehaviour::CreateVariation(const GraphicsSceneConfig::Variation& variation) {
    auto made = object->NewChild(variation.name).Add<VisualObjectVariation>();
    made->Init(*this, variation);
    return made;
}

void VisualObjectBehaviour::InitRuntimeData(const DecoratingSceneConfig::RoomConfig* room) {
    const SceneObjectsDB::SceneObjectInfo& info = visualObject->sceneObjectInfo;
    // Without a room no override holds, not even a saved one.
    visualObjectOverride = room && info.isVisualObjectOverriden ? &info.objectOverride : nullptr;
    if (!room || !game::ConfigBase::Instance().Debug()) return;
    const VisualObjectOverride* tried = room->GetObjectOverride(visualObject->name);
    // Only an unsaved trial wins here; once it is saved, the thing's own info decides again.
    if (tried && !tried->isSettingSaved) visualObjectOverride = tried;
}

// ---- looks

Ref<VisualObjectVariation> VisualObjectBehaviour::ActiveVariation() const {
    // The owned index counts the looks without the default one.
    return variations.empty() ? nullptr : variations[visualObject->OwnedVariationIndex()];
}

void VisualObjectBehaviour::SetVisualState() {
    // A thing that isn't owned and has no default look passes an empty reference, which hides all
    // its looks.
    ShowVariation(visualObject->IsOwned() ? ActiveVariation() : defaultVariation);
}

void VisualObjectBehaviour::ShowVariationBehaviour(int index) {
    ShowVariation(index >= 0 && index < int(variations.size()) ? variations[index] : nullptr);
}

void VisualObjectBehaviour::ShowVariation(Ref<VisualObjectVariation> shown) {
    int shownIndex = -1;
    for (int i = 0; i < int(allVariations.size()); i++) {
        // An empty reference matches no look, so all are switched off and the twin is told -1.
        const bool isShown = allVariations[i] == shown;
        if (isShown) shownIndex = i;
        allVariations[i]->SetActive(isShown);
    }
    if (characterBehaviour) characterBehaviour->ShowGlobalVariation(shownIndex);
}

// ---- markers

void VisualObjectBehaviour::InitMarkers(const engine::Template<game::DistortedSprite>& marker) {
    // Things without looks get no markers, and an existing parent object means that the work is
    // done.
    if (!IsPlayerControlledObject() || markersTransform) return;
    markersTransform = &object->NewChild("markers");
    if (visualObject->dashLines.empty()) markersTransform->SetActive(false);

    // An outline with too few corners is logged and skipped while the rest are still made; of a
    // longer one only the first four corners are used.
    for (const JSONData::ShapeGraphShape& line : visualObject->dashLines)
        if (line.points.size() < 4)
            engine::LogError("An outline of {} has fewer than four corners", visualObject->name);
        else
            SetMarker(*engine::Instantiate(marker, markersTransform.Get()), line);
}

void VisualObjectBehaviour::SetMarker(game::DistortedSprite& frame,
                                      const JSONData::ShapeGraphShape& line) const {
    const bool isClockwise = line.GetOrientation() == JSONData::ShapeGraphShape::Orientation::CW;
    // The frame takes its corners clockwise from bl, so an outline that runs the other way is read
    // backwards: 3, 2, 1, 0.
    const auto corner = [&](int i) { return Vec3(line.points[isClockwise ? i : 3 - i], 0); };
    // Whatever placement the template had is cleared, so that the corners count in the space of
    // the markers object.
    frame.object->SetLocalPosition(Vec3(0));
    frame.object->SetLocalScale(Vec3(1));
    frame.object->SetLocalEuler(Vec3(0));
    frame.SetEnabled(true);
    frame.sortingSettings.sortingOrder = visualObject->DepthForMarkerLines();
    frame.distortedImageRenderer.bl = corner(0);
    frame.distortedImageRenderer.tl = corner(1);
    frame.distortedImageRenderer.tr = corner(2);
    frame.distortedImageRenderer.br = corner(3);
    frame.CreateGeometry();
    frame.object->SetActive(true);
}

void VisualObjectBehaviour::SetMarkersActive(bool active) {
    if (markersTransform) markersTransform->SetActive(active);
}

// ---- the buy button

Vec3 VisualObjectBehaviour::IconHandlePosition() const {
    // The offset is added to the picture's place, while scale and rotation stand in for 1 and 0. A
    // place of (200, 300, 0) with an offset of (10, -5, 0) gives (210, 295, 0).
    const Vec3 offset = visualObjectOverride ? visualObjectOverride->iconHandlePositionOffset : Vec3(0);
    return visualObject->iconHandlePosition + offset;
}

Vec3 VisualObjectBehaviour::IconHandleScale() const {
    return visualObjectOverride ? visualObjectOverride->iconHandlePositionScale : Vec3(1);
}

engine::Quaternion VisualObjectBehaviour::IconHandleRotation() const {
    return engine::Euler(visualObjectOverride ? visualObjectOverride->iconHandleRotation : Vec3(0));
}

void VisualObjectBehaviour::DestroySelf() {
    // This list also holds the default look, so that one is destroyed along with the others.
    for (const Ref<VisualObjectVariation>& variation : allVariations) variation->DestroySelf();
    variations.clear();
    allVariations.clear();
    engine::Destroy(object);
}

} // namespace ZVMatch3
