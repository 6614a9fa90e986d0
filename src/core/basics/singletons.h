#pragma once

#include <string>

#include "engine/app.h"
#include "engine/assets.h"
#include "engine/type_name.h"

// Managers, databases and services exist once, and are reached by T::Instance(). A T derives from one of
// these with itself as the argument; which one says how its instance comes into being:
//
//     Singleton               a plain object, made on first use
//     SingletonInit           the same, then Init()
//     MonoSingleton           a component: the scene's, or else made; a second one goes, with its object
//     SingletonComponent      the same, and tells whether it was created or destroyed
//     SingletonBehaviour      a component: the scene's, or else made
//     BehaviourSingleton      the same, but once destroyed there is none for the rest of the run
//     BehaviourSingletonInit  the same; one that had to be made gets Init()
//     AssetSingleton          a settings asset, read from the resources by the name of its type
//
// A component whose object a scene brings along stays only for that scene, if its Instance was asked for
// before it was created: such objects stand first in a scene's recipe.
namespace game {

template <class T>
class Singleton {
public:
    static T& Instance() { return engine::App::Get().Own<T>(); }
};

class InitClass {
public:
    virtual ~InitClass() = default;
    virtual void Init() {}

protected:
    bool isInitialised = false;
};

template <class T>
class SingletonInit : public InitClass {
public:
    static T& Instance() {
        T& one = engine::App::Get().Own<T>();
        if (!std::exchange(static_cast<SingletonInit&>(one).isInitialised, true)) one.Init();
        return one;
    }
};

namespace detail {

// What is known of a component singleton in this run.
template <class T>
struct Known {
    engine::Ref<T> instance;
    bool isDestroyed = false, isExisting = false;
};
template <class T>
Known<T>& KnownOf() {
    return engine::App::Get().Own<Known<T>>();
}

// A new object that survives scene loads; none when the app is ending.
engine::SceneObject* NewSingletonObject(const std::string& name);

inline std::string ShortName(const std::string& typeName) { return typeName.substr(typeName.rfind('.') + 1); }

template <class T>
engine::Ref<T> FindOrMake() {
    auto& instance = KnownOf<T>().instance;
    if (!instance) instance = engine::Find<T>();
    if (instance) return instance;
    if (auto* object = NewSingletonObject(ShortName(engine::TypeName<T>())))
        instance = object->template Add<T>();
    return instance;
}

// The first one stays and survives scene loads; any other goes, with its object.
template <class T>
void KeepFirst(T* created) {
    auto& instance = KnownOf<T>().instance;
    if (!instance) {
        instance = created;
        created->object->SurviveLoads();
    } else if (instance.Get() != created) {
        engine::Destroy(created->object);
    }
}

} // namespace detail

template <class T>
class MonoSingleton : public engine::Component {
public:
    static engine::Ref<T> Instance() { return detail::FindOrMake<T>(); }
    void Created() override { detail::KeepFirst(static_cast<T*>(this)); }
};

template <class T>
class SingletonComponent : public engine::Component {
public:
    static engine::Ref<T> Instance() { return detail::FindOrMake<T>(); }
    // Of the last one created or destroyed, also when that was a second one that removed itself.
    static bool IsInstanceDestroyed() { return detail::KnownOf<T>().isDestroyed; }
    static bool IsInstanceExisting() { return detail::KnownOf<T>().isExisting; }

    void Created() override {
        auto& known = detail::KnownOf<T>();
        if (!known.instance) {
            known.isDestroyed = false;
            known.isExisting = true;
        }
        detail::KeepFirst(static_cast<T*>(this));
    }

    void Destroyed() override {
        auto& known = detail::KnownOf<T>();
        known.isDestroyed = true;
        known.isExisting = false;
    }
};

template <class T>
class SingletonBehaviour : public engine::Component {
public:
    static engine::Ref<T> Get() { return detail::FindOrMake<T>(); }

    void Dispose() { // the next Get() finds or makes another
        detail::KnownOf<T>().instance = nullptr;
        engine::Destroy(object);
    }
};

class ComponentInit : public engine::Component {
public:
    virtual void Init() {}
};

template <class T, class Base = engine::Component>
class BehaviourSingleton : public Base {
public:
    static engine::Ref<T> Instance() {
        auto& known = detail::KnownOf<T>();
        const std::string& name = engine::TypeName<T>();
        if (known.isDestroyed) {
            engine::LogWarning(
                "[Singleton] Instance '{}' already destroyed on application quit. Won't create again - "
                "returning null.",
                name);
            return {};
        }
        if (known.instance) return known.instance;

        auto all = engine::FindAll<T>();
        if (!all.empty()) known.instance = all.front();
        if (all.size() > 1) {
            engine::LogError(
                "[Singleton] Something went really wrong  - there should never be more than 1 singleton! "
                "Reopenning the scene might fix it.");
        } else if (all.size() == 1) {
            engine::LogInfo("[Singleton] Using instance already created: {}", known.instance->object->name);
        } else if (auto* object = detail::NewSingletonObject(name)) {
            known.instance = object->template Add<T>();
            if constexpr (std::derived_from<T, ComponentInit>) known.instance->Init();
            engine::LogInfo(
                "[Singleton] An instance of {0} is needed in the scene, so '{0}' was created and survives "
                "scene loads.",
                name);
        }
        return known.instance;
    }

    void Destroyed() override { detail::KnownOf<T>().isDestroyed = true; }
};

template <class T>
using BehaviourSingletonInit = BehaviourSingleton<T, ComponentInit>;

// T lists its fields. Its file is named after it: assets/resources/ZVMatch3.LevelDB.json.
template <class T>
class AssetSingleton {
public:
    virtual ~AssetSingleton() = default;
    virtual void UpdateData() {} // after loading: builds what is looked up in it
    void Loaded() { UpdateData(); }

    // None if there is no such asset, which is tried once a run.
    static T* Instance() {
        auto& held = engine::App::Get().Own<Held>();
        if (!std::exchange(held.isTried, true)) {
            engine::LogInfo("Loading singleton from {}", engine::TypeName<T>());
            held.asset = engine::Resources::Load<T>(engine::TypeName<T>());
        }
        return held.asset.get();
    }

private:
    struct Held {
        std::shared_ptr<T> asset;
        bool isTried = false;
    };
};

} // namespace game

namespace ZVMatch3 {
using game::AssetSingleton;
using game::BehaviourSingleton;
using game::BehaviourSingletonInit;
using game::MonoSingleton;
using game::Singleton;
} // namespace ZVMatch3

namespace Decor {
using game::Singleton;
}

namespace Popup {
template <class T>
using MonoSingleton = game::SingletonComponent<T>;
}
