/*
 * Gathers the wanted visibility of objects and hands it to them in Complete, in the order in which
 * they were first named. A later call for the same object changes its entry, so each is switched
 * once. VisualStyleSet sends its lists through a helper, hidden after shown, so an object in both
 * ends up hidden.
 */
#include "core/scenes/visibility_helper.h"

#include "engine/lists.h"

namespace game {

using Object = engine::Ref<engine::SceneObject>;

void VisibilityHelper::SetActive(Object object, bool isVisible) {
    if (!object) return;
    if (Visibility* found = engine::FindIn(visibilities, object, &Visibility::object))
        found->isVisible = isVisible;
    else
        visibilities.push_back({object, isVisible});
}

void VisibilityHelper::SetActive(const std::vector<Object>& objects, bool isVisible) {
    for (const Object& object : objects) SetActive(object, isVisible);
}

void VisibilityHelper::SaveIsVisible(Object object) {
    if (object) SetActive(object, object->IsSetActive());
}

void VisibilityHelper::SaveIsVisible(const std::vector<Object>& objects) {
    for (const Object& object : objects) SaveIsVisible(object);
}

void VisibilityHelper::Complete() {
    // Goes over a copy, so that a change to the list while objects are switched can't upset the
    // loop.
    for (const auto& [object, isVisible] : std::vector(visibilities))
        if (object) object->SetActive(isVisible);
}

void VisualStyleSet::Apply() const {
    VisibilityHelper helper;
    Apply(helper);
    helper.Complete();
}

void VisualStyleSet::Apply(VisibilityHelper& helper) const {
    helper.SetActive(shown, true);
    helper.SetActive(hidden, false);
}

} // namespace game
