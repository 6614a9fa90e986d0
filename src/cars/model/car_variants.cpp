/*
 * Keeps one chosen look for each group and puts it on the pieces. A group reads and writes its
 * index through the save once Init has bound it; SubpartVariant shows or hides a child by that
 * index, and VariantModification sets one material. VariantGroupSetup and MaterialChangeVariation
 * work earlier, while the scene is built, and fill the lists of groups and modifications.
 */
#include "cars/model/car_variants.h"

#include "cars/model/car_model.h"
#include "cars/model/names.h"
#include "engine/lists.h"
#include "engine/log.h"

namespace ZVMatch3 {

using engine::MeshRenderer;
using engine::Ref;
using VariantGroup = CarModelInfo::VariantGroup;

// ---- groups

game::RoomsBackend::VariantGroupAccessor& VariantGroup::Model() {
    return game::Renewed(backendAccessor_, variantGroupModel_, name);
}

// Before a car is bound to the save, the first looks are shown.
int VariantGroup::SelectedVariationIndex() { return backendAccessor_ ? Model()->selectedVariationIndex : 0; }

// Needs Init first: unlike the getter, it has no fallback for an unbound group.
void VariantGroup::SetSelectedVariationIndex(int index) {
    Model()->selectedVariationIndex = index;
    Model().Save();
}

void CarModelInfo::Init(const game::RoomsBackend::RoomAccessor& backend) {
    for (VariantGroup& group : variantGroups) group.Init(backend);
}

// Points into the vector, so adding or removing a group can leave the pointer dangling.
VariantGroup* CarModelInfo::GetVariantGroup(std::string_view name) {
    return engine::FindIn(variantGroups, name, &VariantGroup::name);
}

void CarModelInfo::RemoveVariantGroup(std::string_view name) {
    std::erase_if(variantGroups, [&](const VariantGroup& group) { return group.name == name; });
}

// ---- pieces

VariantGroup* SubpartVariant::VariantGroup() const {
    return subpart->part->model->modelInfo.GetVariantGroup(groupName);
}

void SubpartVariant::ShowIfInActiveVariant() {
    object->SetActive(subpart->part->model->SelectedIndexForVariantGroup(groupName) == index);
}

void VariantModification::Apply() const {
    if (!materialToApply || !rendererToApplyTo) return;
    MeshRenderer& body = *rendererToApplyTo;
    if (materialIndex <= 0) {
        body.material = materialToApply;
        return;
    }
    const size_t subMeshes = body.mesh ? body.mesh->triangles.size() : 0;
    if (size_t(materialIndex) >= subMeshes) return;
    // One slot for each sub-mesh after the first: with 3 sub-meshes there are 2, and index 2 goes
    // to slot 1. A body without a mesh has returned above, so the size can't wrap below zero.
    body.moreMaterials.resize(subMeshes - 1);
    body.moreMaterials[materialIndex - 1] = materialToApply;
}

// ---- for authors

void VariantGroupSetup::Apply() {
    const Ref<CarModel> model = object->InParents<CarModel>(true);
    if (!model) return;
    if (IsBlank(settings.name)) return engine::LogError("VARIANT GROUP NAME EMPTY {}", object->name);
    model->modelInfo.RemoveVariantGroup(settings.name);
    model->modelInfo.AddGroup(settings);
}

std::string MaterialChangeVariation::GroupName() const {
    if (!IsBlank(config.groupName)) return config.groupName;
    const auto setup = object->InParents<VariantGroupSetup>(true);
    return setup ? setup->settings.name : "";
}

void MaterialChangeVariation::Apply() {
    const auto subpart = object->Get<CarModelSubpart>();
    if (!subpart) return engine::LogError("NEED TO BE ON THE SAME OBJECT AS SUBPART");
    // Applying again replaces the entries of this number instead of doubling them. Without a
    // material of its own the choice records the present ones, since a modification only sets and
    // can't undo another.
    subpart->RemoveAllModificationsOfVariant(config.variantIndex);
    for (const Ref<MeshRenderer>& body : object->AllInChildren<MeshRenderer>(true))
        for (size_t i = 0; i < body->mesh->triangles.size(); i++)
            subpart->variantModifications.push_back(
                {.variantIndex = config.variantIndex,
                 .groupName = GroupName(),
                 .materialToApply = config.materialToApply ? config.materialToApply : body->MaterialOf(i),
                 .materialIndex = int(i),
                 .rendererToApplyTo = body});
}

} // namespace ZVMatch3
