#pragma once

#include <deque>
#include <string>

#include "engine/template.h"

namespace game {

// Things of one kind, some of them made ahead. Whoever has got one keeps it.
template <class T>
class TemplatePool {
public:
    engine::Template<T> prefab;
    std::string name; // of those made ahead; empty: the template's
    int prepoolCount = 0;

    void PreCache(engine::SceneObject* parent = nullptr) {
        for (int i = 0; i < prepoolCount; i++) {
            engine::Ref<T> made = Create(parent);
            engine::ObjectOf(*made).name = name.empty() ? prefab.Name() : name;
            engine::ObjectOf(*made).SetActive(false);
            inactiveQueue.push_back(made);
        }
    }

    engine::Ref<T> Create(engine::SceneObject* parent = nullptr) const {
        return engine::Instantiate(prefab, parent);
    }

    // The oldest of those made ahead, or a new one without a parent.
    engine::Ref<T> Get() {
        while (!inactiveQueue.empty()) {
            engine::Ref<T> next = inactiveQueue.front();
            inactiveQueue.pop_front();
            if (!next) continue; // it has gone with its parent
            engine::ObjectOf(*next).SetActive(true);
            return next;
        }
        return Create();
    }

private:
    std::deque<engine::Ref<T>> inactiveQueue;
};

} // namespace game
