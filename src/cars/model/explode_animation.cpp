/*
 * Sorts the owned parts of a car into groups and gives each group an equal slice of the time from
 * 0 to 1. Init takes a snapshot, so it has to run again once ownership changes. SetTimeTo then
 * poses all groups for one time, and ClosestFullTime finds the slice border at which a released
 * slider settles.
 */
#include "cars/model/explode_animation.h"

#include <algorithm>

#include "cars/model/cars_db.h"

namespace ZVMatch3 {

void ExplodeAnimation::Init(CarModel& model) {
    partDefinitions.clear();
    for (const engine::Ref<CarModelPart>& part : model.parts) {
        const CarPartInfo& info = part->partInfo;
        if (info.suspendExploding || !info.IsOwned()) continue;
        auto group =
            std::ranges::find(partDefinitions, info.explodeGroupIndex, &PartDefinition::sortingGroupIndex);
        if (group == partDefinitions.end())
            group = partDefinitions.insert(group, {.sortingGroupIndex = info.explodeGroupIndex});
        group->parts.push_back(part);
    }
    std::ranges::stable_sort(partDefinitions, std::greater(), &PartDefinition::sortingGroupIndex);
    // With four groups each slice is 0.25 long, and the second runs from 0.25 to 0.5. The lower
    // bound of 1 avoids a division by zero when nothing is owned.
    const float stage = 1 / float(std::max<size_t>(partDefinitions.size(), 1));
    for (size_t i = 0; i < partDefinitions.size(); i++) {
        partDefinitions[i].startTime = stage * float(i);
        partDefinitions[i].endTime = stage * float(i + 1);
    }
}

namespace {

// The shadows that pieces throw on each other fade as they part. Materials are shared, so all fade at once.
void SetApart(const CarModelPart& part, float share) {
    for (const auto& body : part.object->AllInChildren<engine::MeshRenderer>(true))
        for (size_t i = 0; i < body->mesh->triangles.size(); i++)
            if (const engine::MaterialPtr& material = body->MaterialOf(i))
                material->SetFloat("_Apart", share);
}

} // namespace

void ExplodeAnimation::SetTimeTo(float time) const {
    for (const PartDefinition& group : partDefinitions)
        for (const auto& part : group.parts) {
            part->SetExplodeOffset(engine::InverseLerp(group.startTime, group.endTime, time));
            SetApart(*part, time);
        }
}

float ExplodeAnimation::ClosestFullTime(float time, float changeDirection) const {
    if (!HasParts()) return 0;
    const float min = CarsDB::Get().explosionSettings.minValueWhenSwitch;
    const float stage = 1 / float(partDefinitions.size()), done = std::floor(time / stage);
    const float share = time / stage - done;
    // With four groups and a minimum of 0.1, time 0.55 is 0.2 into the third slice. Moving forward
    // that exceeds 0.1 and settles at 0.75; moving back it would have to exceed 0.9, so it settles
    // at 0.5.
    const bool goesOn = share > (changeDirection >= 0 ? min : 1 - min);
    return engine::Clamp01(stage * (done + (goesOn ? 1 : 0)));
}

} // namespace ZVMatch3
