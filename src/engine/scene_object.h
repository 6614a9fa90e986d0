#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/component.h"
#include "engine/math.h"

namespace engine {

class Scene;

// A component that decides where its object stands, whenever that is asked for: a UI rectangle.
class PoseDriver {
public:
    virtual ~PoseDriver() = default;
    virtual void SettlePose() = 0; // before its object's pose is read
    virtual void ParentChanged() = 0;
    virtual void ChildrenChanged() = 0; // others, in another order, shown or hidden

protected:
    static Vec2 ReadPosition(const SceneObject& object);
    static void WritePosition(SceneObject& object, Vec2 position); // the z stays
    static void PoseIsStale(const SceneObject& object);
};

// A thing in a scene: a name, a pose relative to its parent, and the components that make it what it is. The
// scene owns it; everybody else holds a Ref.
class SceneObject final : public Object {
public:
    std::string name;
    int layer = 0; // 0 to 31: which cameras see it

    // A new, empty child. Under a sleeping parent it sleeps too.
    SceneObject& NewChild(std::string name);

    template <class T, class... Args>
    Ref<T> Add(Args&&... args);

    // ---- active or not
    void SetActive(bool active);
    bool IsSetActive() const { return isSetActive; }
    bool IsActive() const { return isActive; } // and so are all its ancestors
    bool IsAwake() const { return isAwake; }
    bool IsDying() const { return isDying; }

    // ---- the tree
    SceneObject* Parent() const; // none for a root of its scene
    const std::vector<SceneObject*>& Children() const { return children; }
    // None makes it a root of its scene. It keeps its place in the world, or else its pose relative to the
    // parent.
    void SetParent(SceneObject* parent, bool keepWorldPose = true);
    int SiblingIndex() const; // UI draws and is hit in this order, the last on top
    void SetSiblingIndex(int index);
    bool IsUnder(const SceneObject& ancestor) const; // or the same
    Scene* GetScene() const;
    // Makes it a root that stays when another scene is loaded.
    void SurviveLoads();
    void SetLayerOfAll(int layer); // its own and that of all descendants

    // ---- searches, by type, base type or interface; none finds what is about to be destroyed
    template <class T>
    Ref<T> Get() const;
    template <class T>
    std::vector<Ref<T>> GetAll() const;
    template <class T>
    Ref<T> InParents(bool inactiveToo = false) const; // begins with itself
    template <class T>
    Ref<T> InChildren(bool inactiveToo = false) const; // begins with itself
    template <class T>
    std::vector<Ref<T>> AllInChildren(bool inactiveToo = false) const;
    // By name, or by path as in "panel/title".
    Ref<SceneObject> Child(std::string_view path) const;

    // ---- the pose
    Vec3 LocalPosition() const {
        if (driver) driver->SettlePose();
        return localPosition;
    }

    Quaternion LocalRotation() const { return localRotation; }
    Vec3 LocalScale() const { return localScale; }
    Vec3 LocalEuler() const { return EulerAngles(localRotation); }
    void SetLocalPosition(Vec3 position);
    void SetLocalRotation(Quaternion rotation);
    void SetLocalScale(Vec3 scale);
    void SetLocalEuler(Vec3 degrees) { SetLocalRotation(engine::Euler(degrees)); }

    Vec3 Position() const { return Vec3(LocalToWorld()[3]); }
    Quaternion Rotation() const;
    Vec3 WorldScale() const;
    Vec3 Euler() const { return EulerAngles(Rotation()); }
    void SetPosition(Vec3 position);
    void SetRotation(Quaternion rotation);
    void SetEuler(Vec3 degrees) { SetRotation(engine::Euler(degrees)); }

    Vec3 ToWorld(Vec3 point) const { return Vec3(LocalToWorld() * Vec4(point, 1)); }
    Vec3 ToLocal(Vec3 point) const;
    Vec3 DirectionToWorld(Vec3 direction) const { return Rotation() * direction; }
    Vec3 Right() const { return DirectionToWorld({1, 0, 0}); }
    Vec3 Up() const { return DirectionToWorld({0, 1, 0}); }
    Vec3 Forward() const { return DirectionToWorld({0, 0, 1}); }
    const Mat4& LocalToWorld() const;
    // Changes whenever the place in the world does: lets a renderer keep what it computed.
    uint32_t PoseVersion() const;
    PoseDriver* Driver() const { return driver; } // none for most

    ~SceneObject() override;

private:
    friend class Component;
    friend class Lifecycle;
    friend class Nursery;
    friend class PoseDriver;
    friend class Scene;
    friend Ref<SceneObject> Copy(const SceneObject& original, SceneObject* parent);

    SceneObject(std::string name, SceneObject* parent);
    void Attach(std::unique_ptr<Component> component);
    void RefreshActive();
    void MarkActive(bool active, std::vector<SceneObject*>& changed);
    void RefreshDying(bool parentIsDying);
    Ref<SceneObject> CopyUnder(SceneObject& to) const;
    void MovePose() const;

    void ChildrenChanged() const {
        if (driver) driver->ChildrenChanged();
    }

    void CollectTree(std::vector<SceneObject*>& objects);

    template <class T, class Found>
    bool Walk(bool inactiveToo, const Found& found) const;

    SceneObject* parent = nullptr;
    std::vector<SceneObject*> children;
    std::vector<std::unique_ptr<Component>> components;
    PoseDriver* driver = nullptr;
    Scene* rootOf = nullptr; // the invisible root of a scene knows which
    bool isSetActive = true, isActive = true, isAwake = false;
    bool isDying = false, isDestroyAsked = false;

    Vec3 localPosition{0}, localScale{1};
    Quaternion localRotation = Unturned;
    mutable Mat4 localToWorld{1};
    mutable uint32_t poseVersion = 0;
    mutable bool isPoseCurrent = false;
};

// Later in the frame; until then its Refs and fields hold, but no search finds it and it gets no more calls
// than its last. After a delay of the game's time it goes then. What sleeps goes at once.
void Destroy(Ref<SceneObject> object, float delay = 0);
void Destroy(Ref<Component> component);
// With all hooks, before the call returns.
void DestroyNow(Ref<SceneObject> object);

// The first active component of a type in all loaded scenes, or all of them; with inactive ones only if
// asked.
template <class T>
Ref<T> Find(bool inactiveToo = false);
template <class T>
std::vector<Ref<T>> FindAll(bool inactiveToo = false);
// The first active object of that name.
Ref<SceneObject> FindObject(std::string_view name);

// A copy of a live object with its descendants: names, poses, layers and the components that copy themselves.
Ref<SceneObject> Copy(const SceneObject& original, SceneObject* parent);

} // namespace engine

#include "engine/scene_object.inl"
