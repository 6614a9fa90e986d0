#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene_object.h"

namespace engine {

// Stands at an object that a recipe is building.
class Builder {
public:
    explicit Builder(SceneObject& at) : at(&at) {}

    SceneObject& Object() const { return *at; }
    Builder Child(std::string name) const { return Builder(at->NewChild(std::move(name))); }

    Builder& At(Vec3 localPosition) {
        at->SetLocalPosition(localPosition);
        return *this;
    }

    template <class T, class... Args>
    Ref<T> Add(Args&&... args) const {
        return at->Add<T>(std::forward<Args>(args)...);
    }

protected:
    SceneObject* at;
};

// Where things are built: no hooks run there, and no search finds them, until they are moved under an awake
// parent.
class Nursery {
public:
    Nursery();
    ~Nursery();
    Nursery(const Nursery&) = delete;

    SceneObject& Object() const { return *root; }
    // All at once: every creation hook can find the whole.
    void MoveAll(SceneObject& to);

private:
    SceneObject* root;
};

// Something that can be made any number of times: a name and the recipe that builds it. A recipe makes one
// object under the builder it is given, and returns the main component on it.
//
//     Ref<Coin> CoinRecipe(Builder& build) {
//         Builder coin = build.Child("coin");
//         coin.Add<SpriteRenderer>()->sprite = GetSprite("icons/coin");
//         return coin.Add<Coin>();
//     }
//     const Template CoinTemplate{"coin", CoinRecipe};
template <class T>
class Template {
public:
    using Recipe = std::function<Ref<T>(Builder&)>;

    Template() = default;
    // The recipe may ask for a builder of its own kind, made from the plain one.
    template <class B>
    Template(std::string name, Ref<T> (*recipe)(B&))
        : made(std::make_shared<Made>(Made{std::move(name), [recipe](Builder& plain) {
                                               B build(plain);
                                               return recipe(build);
                                           }})) {}
    Template(std::string name, Recipe recipe)
        : made(std::make_shared<Made>(Made{std::move(name), std::move(recipe)})) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Template(const Template<U>& o)
        : made(o ? std::make_shared<Made>(Made{o.Name(), [o](Builder& b) { return Ref<T>(o.Build(b)); }})
                 : nullptr) {}

    explicit operator bool() const { return made != nullptr; }
    const std::string& Name() const { return made->name; }
    // One sleeping copy, made when first asked for, whose size, pose and texts can be read.
    Ref<T> Sample() const;
    // Runs the recipe, for Instantiate and for other recipes.
    Ref<T> Build(Builder& builder) const { return made->recipe(builder); }

private:
    struct Made {
        std::string name;
        Recipe recipe;
    };
    std::shared_ptr<Made> made;
};

template <class T, class B>
Template(const char*, Ref<T> (*)(B&)) -> Template<T>;

// The sleeping samples of this run, by template.
struct Samples {
    std::vector<std::pair<std::shared_ptr<void>, Ref<Component>>> made;
    Nursery nursery;
};
Samples& AllSamples();

inline SceneObject& ObjectOf(SceneObject& object) { return object; }
inline SceneObject& ObjectOf(Component& component) { return *component.object; }

// Makes one. All its creation and enable hooks have run when the call returns, if the parent is awake;
// without a parent it becomes a root of the active scene.
template <class T>
Ref<T> Instantiate(const Template<T>& what, SceneObject* parent = nullptr) {
    Nursery nursery;
    Builder builder(nursery.Object());
    Ref<T> made = what.Build(builder);
    if (made) {
        SceneObject* root = &ObjectOf(*made);
        while (root->Parent() != &nursery.Object()) root = root->Parent();
        root->SetParent(parent, false);
    }
    return made;
}

template <class T>
Ref<T> Template<T>::Sample() const {
    Samples& samples = AllSamples();
    for (const auto& [key, sample] : samples.made)
        if (key == made) return dynamic_cast<T*>(sample.Get());
    Builder builder(samples.nursery.Object());
    Ref<T> sample = Build(builder);
    samples.made.emplace_back(made, dynamic_cast<Component*>(sample.Get()));
    return sample;
}

} // namespace engine
