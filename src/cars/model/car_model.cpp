/*
 * Builds a car out of the children of its object, keeps a second tree with copies of their
 * colliders, and answers what is owned, for sale or to be shown. InitializeParts has to come
 * first, since it fills the list of parts that nearly all the rest walks through. InitForRuntime
 * then ties each part to the saved record, and only after that can ownership be asked. A pulse of
 * the whole car runs as a routine that Update steps.
 */
#include "cars/model/car_model.h"

#include <algorithm>

#include "cars/model/cars_db.h"
#include "cars/model/names.h"
#include "core/basics/frame_time.h"
#include "engine/input/colliders.h"
#include "engine/lists.h"

namespace ZVMatch3 {

using engine::Collider;
using engine::Ref;
using engine::SceneObject;

// ---- how it is built

void CarModel::InitializeParts() {
    parts.clear();
    for (SceneObject* child : object->Children()) {
        // The root of the collider copies is a child too, so without this test a second run would
        // make a part of it.
        if (IsNamed(*child, "_ignore") || child->Get<CarModelColliders>()) continue;
        const auto part = GetOrAdd<CarModelPart>(*child);
        parts.push_back(part);
        part->Init(*this);
        // Parts are counted after the push, so the third gets 2 and waits for group 1, the second
        // part. Skipped children leave no gap.
        if (indexAsGroup) part->partInfo.groupIndex = int(parts.size()) - 1;
    }

    for (SceneObject* child : object->Children())
        if (!colliders) colliders = child->Get<CarModelColliders>();
    if (!colliders) colliders = object->NewChild("ColliderRootTransform").Add<CarModelColliders>();
    // Has to follow the loop above: it reads the parts, and Init of a part sets its colliderRoot
    // to null.
    colliders->Init(*this);
}

void CarModelColliders::Init(CarModel& model) {
    // Goes through a copy of the list, as destroying children changes the list itself.
    for (SceneObject* old : std::vector(object->Children())) engine::DestroyNow(old);
    for (const Ref<CarModelPart>& part : model.parts) {
        SceneObject& root = object->NewChild(part->object->name);
        part->colliderRoot = &root;
        // Looks only at what is below the part, so a collider on the part's own object isn't
        // copied. The root stays even if nothing was found.
        CopyRecursively(root, *part->object, *part, {});
    }
}

bool CarModelColliders::CopyCollider(SceneObject& to, const SceneObject& from, CarModelPart& part,
                                     const Found& found) {
    const Ref<Collider> own = from.Get<Collider>();
    if (!own) return false;
    own->CopyTo(to);
    // This switches off the original, not the copy, so that one touch doesn't meet both.
    if (!found.isInColliderSubtree) own->SetEnabled(false);
    const auto tag = to.Add<PartCollider>();
    tag->part = &part;
    tag->subpart = found.subpart;
    return true;
}

bool CarModelColliders::CopyRecursively(SceneObject& to, const SceneObject& from, CarModelPart& part,
                                        const Found& above) {
    to.SetPosition(from.Position());
    to.SetRotation(from.Rotation());
    // Turns a world scale into a local one: 2 in the world under a parent of 4 gives 0.5. The
    // parent has its scale by now, since each level is set before its children.
    to.SetLocalScale(from.WorldScale() / to.Parent()->WorldScale());
    bool hasCollider = false;
    for (SceneObject* child : from.Children()) {
        // Each child starts from its own copy, so what is found in one branch doesn't reach its
        // siblings. The nearest subpart above a collider wins.
        Found found = above;
        if (auto subpart = child->Get<CarModelSubpart>()) found.subpart = subpart;
        if (IsNamed(*child, "_collider")) found.isInColliderSubtree = true;

        SceneObject& copy = to.NewChild(child->name);
        const bool hasOwn = CopyCollider(copy, *child, part, found);
        // What is painted takes its touches itself.
        const bool isBelow = !child->Get<PaintTransformation>() && CopyRecursively(copy, *child, part, found);
        // A copy stays if it has a collider or leads to one; empty branches go.
        if (hasOwn || isBelow)
            hasCollider = true;
        else
            engine::DestroyNow(&copy);
    }
    return hasCollider;
}

void CarModel::InitForRuntime() {
    const game::RoomsBackend::RoomAccessor room = RoomBackend();
    modelInfo.Init(room);
    for (const auto& part : parts) part->partInfo.InitForRuntime(*this, room);
    // Waits until all parts are set up, because whether one is shown may depend on another being
    // owned.
    RefreshVisibilityOnParts();
    InitExplodeAnimation();
}

// ---- what is seen and can be touched

void CarModel::SetCollidersActive(bool isActive) {
    if (colliders) colliders->object->SetActive(isActive);
}

void CarModel::RefreshVisibilityOnParts() {
    for (const auto& part : parts) part->SetActiveIfOwned();
}

// ---- what the player has of it

game::RoomsBackend::RoomAccessor CarModel::RoomBackend() const {
    return game::RoomsBackend::Instance().GetRoom(object->name);
}

CarModel::ProgressState CarModel::GetProgressState() const {
    ProgressState progress;
    for (const auto& part : parts) {
        // Default parts count as owned, so they would swell both numbers. Of five parts, one
        // default and two bought, this gives 2 of 4.
        if (part->partInfo.isDefault) continue;
        progress.total++;
        if (part->partInfo.IsOwned()) progress.completed++;
    }
    return progress;
}

bool CarModel::IsAllElementsPickedUpInGroup(int index) const {
    // Also true for a group without parts, so a gap in the numbers holds nothing up.
    return std::ranges::all_of(parts, [&](Ref<CarModelPart> part) {
        return part->partInfo.groupIndex != index || part->partInfo.IsOwned();
    });
}

std::vector<Ref<CarModelPart>> CarModel::AvailablePartsAsTasks() const {
    std::vector<Ref<CarModelPart>> available;
    // Only the group just before counts. With a group for each part, part 0 not owned and part 1
    // default, both 0 and 2 are listed.
    for (const auto& part : parts)
        if (!part->partInfo.IsOwned() && part->partInfo.IsUnlocked()) available.push_back(part);
    return available;
}

// ---- looks

int CarModel::SelectedIndexForVariantGroup(std::string_view name) {
    auto* group = modelInfo.GetVariantGroup(name);
    // An unknown group gives 0, which looks the same as its first variation being chosen.
    return group ? group->SelectedVariationIndex() : 0;
}

std::vector<Ref<CarModelSubpart>>
CarModel::AllOwnedSubpartsInVariantGroup(const CarModelInfo::VariantGroup& group) const {
    std::vector<Ref<CarModelSubpart>> all;
    for (const auto& part : parts) {
        if (!part->partInfo.IsOwned()) continue;
        const auto& along = part->partInfo.animateChangeWithVariations;
        // If the part names this group, all its pieces come along, even those whose look doesn't
        // change.
        const bool isAlong = engine::Contains(along, group.name);
        for (const auto& subpart : part->subparts)
            if (isAlong || subpart->HasVariantForGroup(group)) all.push_back(subpart);
    }
    return all;
}

// ---- it pulses

void CarModel::ShowChnage() {
    animation = DoShowChange();
    animation.Step();
}

engine::Routine CarModel::DoShowChange() {
    const CarModelSubpart::BlinkSettings& settings = CarsDB::Get().subpartBlinkSettings;
    co_await During(settings.inDuration, [this, &settings](float t) {
        // The curve leads from 1.025 at 0 to 1 at 1; halfway it is 1.0125.
        object->SetLocalScale(engine::Vec3(engine::LerpUnclamped(1.025f, 1.0f, settings.moveCurve.Eval(t))));
    });
    // Ends at exactly 1, wherever the curve stopped.
    object->SetLocalScale(engine::Vec3(1));
}

} // namespace ZVMatch3
