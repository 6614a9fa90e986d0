#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/template.h"

namespace engine {

// For components of pooled objects that begin anew each time.
class Pooled {
public:
    virtual void HandedOut() {} // it is awake, active and under its new parent
    virtual void GivenBack() {} // it is still where it was

protected:
    ~Pooled() = default;
};

// Objects that come and go all the time are kept and used again. A pool stands in a scene under its object's
// name, which is how others find it:
//
//     Ref<SceneObject> flash = ObjectPool::Named("GameEffect")->Take("Flash", &cell);
//     ObjectPool::Named("GameEffect")->GiveBack(flash, 0.9f);
class ObjectPool : public Component {
public:
    static Ref<ObjectPool> Named(std::string_view name);
    // The one that has handed this object out and not got it back; none for any other.
    static Ref<ObjectPool> Of(Ref<SceneObject> object);

    // ---- what it can hand out: an ordered list of templates, each under its own name
    template <class T>
    void Add(const Template<T>& what) {
        slots.push_back({what.Name(), Maker(what), {}});
    }

    // Another thing under the same name from now on. What is out of the old kind doesn't come again.
    template <class T>
    void Replace(size_t index, const Template<T>& what) {
        if (index < slots.size()) Replace(index, Maker(what));
    }

    // ---- to and fro
    // A spare one or a new one, as it was when it was given back. Without a parent it stays under the pool.
    // An unknown name is logged once and gives none.
    Ref<SceneObject> Take(std::string_view name, SceneObject* parent = nullptr);

    template <class T>
    Ref<T> Take(std::string_view name, SceneObject* parent = nullptr) {
        Ref<SceneObject> object = Take(name, parent);
        return object ? object->Get<T>() : Ref<T>();
    }

    // Now, or after a delay of the game's time. Nothing happens if it isn't out, or if it was given back
    // meanwhile, even if it is out again.
    void GiveBack(Ref<SceneObject> object, float delay = 0);
    void GiveBackAll();
    bool IsOut(Ref<SceneObject> object) const;

    void Enabled() override;
    void Disabled() override;
    void Update() override;

private:
    using Make = std::function<Ref<SceneObject>(SceneObject* parent)>;
    struct Slot {
        std::string name;
        Make make;
        std::vector<Ref<SceneObject>> spare;
        int kind = 0; // counts the templates that it had
    };
    struct Out {
        Ref<SceneObject> object;
        size_t slot;
        int kind;
        double backAt;
    };

    template <class T>
    static Make Maker(const Template<T>& what) {
        return [what](SceneObject* parent) -> Ref<SceneObject> {
            Ref<T> made = Instantiate(what, parent);
            return made ? &ObjectOf(*made) : nullptr;
        };
    }

    void Replace(size_t index, Make make);
    Slot* Find(std::string_view name);
    void TakeBack(Out returned);

    std::vector<Slot> slots;
    std::vector<Out> out; // the oldest first
};

} // namespace engine
