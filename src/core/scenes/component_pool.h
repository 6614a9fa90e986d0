#pragma once

#include <vector>

#include "engine/math.h"
#include "engine/template.h"
#include "engine/ui/rect_transform.h"

namespace game {

// Things of one kind that a list or a screen shows again and again. To fill it anew:
//
//     rows.Clear();
//     for (const Prize& prize : prizes) rows.Next()->Show(prize);
//     rows.HideNotUsed();
template <class T>
class ComponentPool {
public:
    engine::Ref<engine::SceneObject> parent;
    engine::Template<T> prefab;
    bool resetScale = false, resetRotation = false; // of new ones
    std::vector<engine::Ref<T>> usedObjects;        // handed out since the last Clear

    // A spare one, or a new one; none without a template. Not activated, it is as it was: a new one sleeps.
    engine::Ref<T> Next(bool activate = true) {
        engine::Ref<T> next;
        while (!next && !notUsedObjects.empty()) { // some may have gone with their parent
            next = notUsedObjects.back();
            notUsedObjects.pop_back();
        }
        if (!next) next = Instantiate(false);
        if (!next) return next;
        if (activate) engine::ObjectOf(*next).SetActive(true);
        usedObjects.push_back(next);
        return next;
    }

    // One that the pool forgets.
    engine::Ref<T> Instantiate(bool activate = true) {
        if (!prefab) return {};
        engine::Template<T> prepared(prefab.Name(), [this](engine::Builder& build) {
            engine::Ref<T> made = prefab.Build(build);
            engine::SceneObject& object = engine::ObjectOf(*made);
            if (resetScale) object.SetLocalScale(engine::Vec3(1));
            if (resetRotation) object.SetLocalRotation(engine::Unturned);
            object.SetActive(false);
            return made;
        });
        engine::Ref<T> made = engine::Instantiate(prepared, parent.Get());
        if (activate) engine::ObjectOf(*made).SetActive(true);
        return made;
    }

    // All are spare again; they are handed out in the same order. What isn't by then is still to be seen.
    void Clear() {
        notUsedObjects.insert(notUsedObjects.end(), usedObjects.rbegin(), usedObjects.rend());
        usedObjects.clear();
    }

    void HideNotUsed() {
        for (const auto& spare : notUsedObjects)
            if (spare) engine::ObjectOf(*spare).SetActive(false);
    }

    // How large one will be; 0 if it is no rectangle.
    engine::Vec2 TemplateSize() const {
        engine::Ref<T> sample = prefab ? prefab.Sample() : engine::Ref<T>();
        auto* rect = sample ? engine::ui::RectTransform::Of(engine::ObjectOf(*sample)) : nullptr;
        return rect ? rect->SizeDelta() : engine::Vec2(0);
    }

private:
    std::vector<engine::Ref<T>> notUsedObjects;
};

} // namespace game

namespace ZVMatch3 {
using game::ComponentPool;
}
