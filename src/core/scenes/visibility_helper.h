#pragma once

#include <vector>

#include "engine/scene_object.h"

namespace game {

// Collects what shall be seen and what not, and then switches it all at once, so that nothing is hidden and
// shown again in between.
class VisibilityHelper {
public:
    void SetActive(engine::Ref<engine::SceneObject> object, bool isVisible); // the last call counts
    void SetActive(const std::vector<engine::Ref<engine::SceneObject>>& objects, bool isVisible);
    // As it is now.
    void SaveIsVisible(engine::Ref<engine::SceneObject> object);
    void SaveIsVisible(const std::vector<engine::Ref<engine::SceneObject>>& objects);

    void Complete(); // may be repeated until Clear
    void Clear() { visibilities.clear(); }

private:
    struct Visibility {
        engine::Ref<engine::SceneObject> object;
        bool isVisible;
    };
    std::vector<Visibility> visibilities;
};

// One look of a widget: what it shows and what it hides.
struct VisualStyleSet {
    std::vector<engine::Ref<engine::SceneObject>> shown, hidden;

    void Apply() const;
    void Apply(VisibilityHelper& helper) const;
};

} // namespace game

namespace ZVMatch3 {
using game::VisibilityHelper;
using game::VisualStyleSet;
} // namespace ZVMatch3
