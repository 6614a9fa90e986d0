#pragma once

// The templates of scene_object.h.
namespace engine {

// The invisible roots of the loaded scenes, the surviving one first.
const std::vector<SceneObject*>& SceneRoots();

namespace detail {

// Whether T has a hook of its own: if it were the base's, the pointer would have the base's type.
template <class T>
constexpr bool HasUpdate = !requires { requires std::same_as<decltype(&T::Update), void (Component::*)()>; };
template <class T>
constexpr bool HasLateUpdate =
    !requires { requires std::same_as<decltype(&T::LateUpdate), void (Component::*)()>; };

} // namespace detail

template <class T, class... Args>
Ref<T> SceneObject::Add(Args&&... args) {
    auto made = std::make_unique<T>(std::forward<Args>(args)...);
    Ref<T> ref(made.get());
    made->hasUpdate = detail::HasUpdate<T>;
    made->hasLateUpdate = detail::HasLateUpdate<T>;
    if constexpr (std::derived_from<T, PoseDriver>) driver = made.get();
    Attach(std::move(made));
    return ref;
}

// Calls found(T*) for each component of the type, here and below, until it answers true.
template <class T, class Found>
bool SceneObject::Walk(bool inactiveToo, const Found& found) const {
    if (isDying || (!isActive && !inactiveToo)) return false;
    for (size_t i = 0; i < components.size(); i++)
        if (!components[i]->isDying)
            if (T* match = dynamic_cast<T*>(components[i].get()); match && found(match)) return true;
    for (size_t i = 0; i < children.size(); i++)
        if (children[i]->Walk<T>(inactiveToo, found)) return true;
    return false;
}

template <class T>
Ref<T> SceneObject::Get() const {
    for (const auto& component : components)
        if (!component->isDying)
            if (T* match = dynamic_cast<T*>(component.get())) return match;
    return {};
}

template <class T>
std::vector<Ref<T>> SceneObject::GetAll() const {
    std::vector<Ref<T>> all;
    for (const auto& component : components)
        if (!component->isDying)
            if (T* match = dynamic_cast<T*>(component.get())) all.push_back(match);
    return all;
}

template <class T>
Ref<T> SceneObject::InParents(bool inactiveToo) const {
    for (const SceneObject* o = this; o; o = o->parent)
        if (o->isActive || inactiveToo)
            if (Ref<T> match = o->Get<T>()) return match;
    return {};
}

template <class T>
Ref<T> SceneObject::InChildren(bool inactiveToo) const {
    Ref<T> first;
    Walk<T>(inactiveToo, [&](T* match) {
        first = match;
        return true;
    });
    return first;
}

template <class T>
std::vector<Ref<T>> SceneObject::AllInChildren(bool inactiveToo) const {
    std::vector<Ref<T>> all;
    Walk<T>(inactiveToo, [&](T* match) {
        all.push_back(match);
        return false;
    });
    return all;
}

template <class T>
Ref<T> Find(bool inactiveToo) {
    for (SceneObject* root : SceneRoots())
        if (Ref<T> match = root->InChildren<T>(inactiveToo)) return match;
    return {};
}

template <class T>
std::vector<Ref<T>> FindAll(bool inactiveToo) {
    std::vector<Ref<T>> all;
    for (SceneObject* root : SceneRoots())
        for (const Ref<T>& match : root->AllInChildren<T>(inactiveToo)) all.push_back(match);
    return all;
}

} // namespace engine
