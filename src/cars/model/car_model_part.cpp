/*
 * Holds what is saved of one part of a car, sorts the children of its object into pieces and
 * helpers, and decides whether it is seen. Init takes the name of the record from the object,
 * InitForRuntime supplies the access to it, and questions about ownership need both unless the
 * part is a default one. Visibility also depends on the other parts of the model, so these must be
 * ready as well. Calls that concern looks or movement are handed on to the pieces.
 */
#include "cars/model/car_model_part.h"

#include <algorithm>

#include "cars/model/cars_db.h"
#include "cars/model/names.h"
#include "engine/lists.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::Vec3;

// ---- what is saved of it

void CarPartInfo::InitForRuntime(CarModel& model, const game::RoomsBackend::RoomAccessor& backend) {
    carModel = &model;
    backendAccessor_ = backend;
    // Drops the record found earlier, so that the next use looks it up through the new accessor.
    visualObjectModel_ = {};
}

// Questions that are const come through here too, which is why both accessors are mutable.
game::RoomsBackend::VisualObjectAccessor& CarPartInfo::Model() const {
    return game::Renewed(backendAccessor_, visualObjectModel_, name);
}

bool CarPartInfo::IsOwned() const { return isDefault || Model()->isOwned; }

void CarPartInfo::SetOwned(bool isOwned) {
    // Only the record changes here. What is seen follows when SetActiveIfOwned is called.
    Model()->isOwned = isOwned;
    Model().Save();
}

void CarPartInfo::SetSelectedVariation(int index) {
    Model()->selectedVariationIndex = index;
    Model().Save();
}

bool CarPartInfo::IsUnlocked() const {
    // Groups 0 and below are open from the start, and the model isn't asked. Group 2 needs all of
    // group 1, but doesn't look at group 0.
    return groupIndex < 1 || carModel->IsAllElementsPickedUpInGroup(groupIndex - 1);
}

const std::string& CarPartInfo::DisplayName() const { return IsBlank(displayName_) ? name : displayName_; }
bool CarPartInfo::HasSomethingToSay() const { return !IsBlank(thingToSay); }

// ---- what it consists of

void CarModelPart::Init(CarModel& owner) {
    model = &owner;
    partInfo.name = object->name;
    // Init can run again, so everything found before is forgotten. The collider root comes back
    // only when CarModelColliders::Init runs after this.
    colliderRoot = buttonHandleTransform = nullptr;
    paintTransformations.clear();
    subparts.clear();
    for (engine::SceneObject* child : object->Children()) {
        // Names are tested before components, so a child with one of these names doesn't become a
        // piece even if it carries a CarModelSubpart.
        if (IsNamed(*child, "_collider")) {
            child->SetActive(false);
        } else if (IsNamed(*child, "_handle")) {
            buttonHandleTransform = child;
        } else if (IsNamed(*child, "_ignore")) {
            continue;
        } else if (auto paint = child->Get<PaintTransformation>()) {
            paintTransformations.push_back(paint);
            child->SetActive(false);
        } else {
            // Whatever is left counts as a piece, so a helper object needs one of the names above
            // to be kept out.
            const auto subpart = GetOrAdd<CarModelSubpart>(*child);
            subpart->Init(*this);
            subparts.push_back(subpart);
        }
    }
}

// ---- what is seen

bool CarModelPart::ShouldShow() const {
    // Asks whether the other part is owned, not whether it is seen. If B replaces A and C replaces
    // B, owning all three leaves only C visible, provided A lists B and B lists C. A part that
    // lists itself would never show.
    return partInfo.IsOwned() && std::ranges::none_of(model->parts, [&](Ref<CarModelPart> other) {
               return engine::Contains(partInfo.hideWhenAnyActive, other->partInfo.name) &&
                      other->partInfo.IsOwned();
           });
}

void CarModelPart::SetActiveIfOwned() {
    const bool isShown = ShouldShow();
    object->SetActive(isShown);
    // Pieces are brought up to date even while the part is hidden, so they have the right look
    // once it appears.
    for (const auto& subpart : subparts) subpart->Show();
    // The copies of the colliders hang under another object, so hiding the part doesn't reach
    // them.
    if (colliderRoot) colliderRoot->SetActive(isShown);
}

void CarModelPart::HideSubparts() {
    for (const auto& subpart : subparts) subpart->Hide();
}

void CarModelPart::ShowSubpartsIfRemoving() {
    for (const auto& subpart : subparts)
        if (subpart->subpartInfo.removing) subpart->Show(true);
}

void CarModelPart::SetExplodeOffset(float share) {
    // Even a share of 0.01 turns touches off. Back at 0 they return only if the part itself is to
    // be seen.
    if (colliderRoot) colliderRoot->SetActive(share <= 0 && ShouldShow()); // apart it can't be touched
    for (const auto& subpart : subparts)
        subpart->SetExplodeOffset(share, CarsDB::Get().explosionSettings.distanceFromCenter);
}

// ---- what the screen asks

Vec3 CarModelPart::ButtonHandlePosition() const {
    return buttonHandleTransform ? buttonHandleTransform->Position() : object->Position();
}

Vec3 CarModelPart::DirectionHandlePosition() const {
    // The first piece alone decides the side; with no pieces this is the handle's own position.
    return ButtonHandlePosition() + (subparts.empty() ? Vec3(0) : subparts.front()->subpartInfo.offset);
}

namespace {

// Keeps the order of the pieces.
std::vector<Ref<CarModelSubpart>> Those(const std::vector<Ref<CarModelSubpart>>& all, auto which) {
    std::vector<Ref<CarModelSubpart>> some;
    std::ranges::copy_if(all, std::back_inserter(some), which);
    return some;
}

} // namespace

std::vector<Ref<CarModelSubpart>> CarModelPart::SubpartsWithVariantHandles() const {
    return Those(subparts, [](const auto& each) { return bool(each->variantHandle); });
}

std::vector<Ref<CarModelSubpart>> CarModelPart::SubpartsWithInteraction() const {
    return Those(subparts, [](const auto& each) { return each->subpartInfo.rotateSettings.enabled; });
}

// The order of the pieces decides which group comes first. Callers must expect null, when no piece
// has a group.
CarModelInfo::VariantGroup* CarModelPart::FirstVariantGroup() const {
    for (const auto& subpart : subparts)
        if (auto* group = subpart->FirstVariantGroup()) return group;
    return nullptr;
}

// These strings are the keys of the description, so displayName goes without the underscore of its
// member. The name and carModel are left out, since Init and InitForRuntime set them.
void CarPartInfo::Fields(engine::Fields<CarPartInfo>& f) {
    f("hideWhenAnyActive", &CarPartInfo::hideWhenAnyActive);
    f("isDefault", &CarPartInfo::isDefault);
    f("displayName", &CarPartInfo::displayName_);
    f("thingToSay", &CarPartInfo::thingToSay);
    f("cameraName", &CarPartInfo::cameraName);
    f("toSayBefore", &CarPartInfo::toSayBefore);
    f("groupIndex", &CarPartInfo::groupIndex);
    f("explodeGroupIndex", &CarPartInfo::explodeGroupIndex);
    f("animType", &CarPartInfo::animType);
    f("suspendExploding", &CarPartInfo::suspendExploding);
    f("confirmEachSubpart", &CarPartInfo::confirmEachSubpart);
    f("delaySubpartAnimation", &CarPartInfo::delaySubpartAnimation);
    f("variantGroupToShowAfterPurchase", &CarPartInfo::variantGroupToShowAfterPurchase);
    f("animateChangeWithVariations", &CarPartInfo::animateChangeWithVariations);
}

} // namespace ZVMatch3
