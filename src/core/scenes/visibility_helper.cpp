#include "core/scenes/visibility_helper.h"

#include <algorithm>

namespace game {

using Object = engine::Ref<engine::SceneObject>;

void VisibilityHelper::SetActive(Object object, bool isVisible) {
    if (!object) return;
    auto found = std::ranges::find(visibilities, object, &Visibility::object);
    if (found == visibilities.end())
        visibilities.push_back({object, isVisible});
    else
        found->isVisible = isVisible;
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
