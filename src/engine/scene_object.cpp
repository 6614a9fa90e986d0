/*
 * Keeps the tree of scene objects consistent while objects are made, copied, moved, hidden and
 * destroyed. Whether an object is active or dying depends on its ancestors too, so each holds the
 * result in a flag that is refreshed downwards when something above it changes; the hooks that
 * follow are left to the app's Lifecycle. World matrices are lazy: a change only marks the subtree
 * as stale, and the next read computes upwards through the parents. An object owns its children
 * through plain pointers, so whoever takes one out of the list must give it a new parent or delete
 * it.
 */
#include "engine/scene_object.h"

#include <algorithm>
#include <glm/gtc/quaternion.hpp>
#include <glm/matrix.hpp>

#include "engine/app.h"
#include "engine/lists.h"
#include "engine/template.h"

namespace engine {

// ---- components

void Component::SetEnabled(bool enabled) {
    if (isSetEnabled == enabled) return;
    isSetEnabled = enabled;
    // Before its creation only the wish is noted, and no hook runs.
    if (!isCreated) return;
    Lifecycle& lifecycle = App::Get().lifecycle;
    if (enabled)
        lifecycle.Activate(*this);
    else
        lifecycle.Disable(*this);
}

Running Component::Run(Routine routine) {
    if (isDying) return {};
    hasRun = true;
    return App::Get().scheduler.Start(*this, std::move(routine));
}

void Component::StopRoutines() {
    // Spares the scheduler a search for components that never ran a routine.
    if (hasRun) App::Get().scheduler.StopAll(*this);
}

// ---- making and ending

SceneObject::SceneObject(std::string n, SceneObject* p) : name(std::move(n)), parent(p) {
    if (!parent) return;
    parent->children.push_back(this);
    layer = parent->layer;
    isAwake = parent->isAwake;
    isActive = parent->isActive;
    isDying = parent->isDying;
    // Comes last, so a driver that looks at the children finds the new one with its flags set.
    parent->ChildrenChanged();
}

SceneObject::~SceneObject() {
    // A child doesn't take itself out of the parent's list, which is what lets this loop run over
    // it. Whoever deletes a single child has to remove it from the list first.
    for (SceneObject* child : children) delete child;
}

SceneObject& SceneObject::NewChild(std::string childName) {
    return *new SceneObject(std::move(childName), this);
}

void SceneObject::Attach(std::unique_ptr<Component> component) {
    Component& added = *component;
    added.object = this;
    components.push_back(std::move(component));
    // The object is already set and the component in the list, as its hooks may use both. On a
    // sleeping or inactive object activation has to wait.
    if (isAwake && isActive) App::Get().lifecycle.Activate(added);
}

void SceneObject::CollectTree(std::vector<SceneObject*>& objects) {
    objects.push_back(this);
    for (SceneObject* child : children) child->CollectTree(objects);
}

// ---- active or not

void SceneObject::SetActive(bool active) {
    if (isSetActive == active) return;
    isSetActive = active;
    // Told even if nothing changes on screen because an ancestor is hidden: a driver may count the
    // children that want to be shown.
    if (parent) parent->ChildrenChanged();
    RefreshActive();
}

void SceneObject::RefreshActive() {
    const bool active = isSetActive && (!parent || parent->isActive);
    if (active == isActive) return;
    std::vector<SceneObject*> changed;
    // All flags of the subtree change before the first hook runs, so no hook sees it half
    // switched.
    MarkActive(active, changed);
    Lifecycle& lifecycle = App::Get().lifecycle;
    if (active) {
        if (isAwake) lifecycle.Activate(*this);
        return;
    }
    // Listed beforehand, since a hook may add components or move objects while the loop runs.
    std::vector<Component*> sleeping;
    for (SceneObject* o : changed)
        for (const auto& component : o->components) sleeping.push_back(component.get());
    for (Component* component : sleeping) {
        if (component->object->isActive) continue; // a hook has shown it again
        component->StopRoutines();
        lifecycle.Disable(*component);
    }
}

void SceneObject::MarkActive(bool active, std::vector<SceneObject*>& changed) {
    isActive = active;
    changed.push_back(this);
    for (SceneObject* child : children)
        if (child->isSetActive) child->MarkActive(active, changed);
}

void SceneObject::RefreshDying(bool parentIsDying) {
    // The object's own request is kept apart from what it inherits, so leaving a dying parent
    // saves it only if it wasn't to be destroyed itself.
    isDying = isDestroyAsked || parentIsDying;
    for (SceneObject* child : children) child->RefreshDying(isDying);
}

// ---- the tree

SceneObject* SceneObject::Parent() const { return parent && parent->rootOf ? nullptr : parent; }

Scene* SceneObject::GetScene() const {
    const SceneObject* top = this;
    while (top->parent) top = top->parent;
    return top->rootOf;
}

bool SceneObject::IsUnder(const SceneObject& ancestor) const {
    for (const SceneObject* o = this; o; o = o->parent)
        if (o == &ancestor) return true;
    return false;
}

namespace {

// Puts an object back to where it was in the world before its parent changed.
void PutBack(SceneObject& object, const Mat4& world, Quaternion rotation) {
    object.SetPosition(Vec3(world[3]));
    object.SetRotation(rotation);
    // Measured after the rotation is set. If an axis was 2 long in the world and is now 4, its
    // local scale is halved. An axis of length 0 can't be corrected and keeps its scale. Lengths
    // have no sign, so a mirrored local scale stays mirrored.
    const Vec3 now = object.WorldScale();
    Vec3 scale = object.LocalScale();
    for (int i = 0; i < 3; i++)
        if (now[i] != 0) scale[i] *= glm::length(Vec3(world[i])) / now[i];
    object.SetLocalScale(scale);
}

} // namespace

void SceneObject::SetParent(SceneObject* to, bool keepWorldPose) {
    if (!to) {
        Scene* scene = GetScene();
        to = scene ? scene->root : App::Get().scenes.Active().root;
    }
    if (to == parent) return;
    // Tested before anything is changed, so the tree is whole when this throws. A loop in it would
    // make every walk up or down endless.
    if (to->IsUnder(*this)) throw std::logic_error("An object can't hang below itself: " + name);
    // Both must be read while the old parent still counts; PutBack needs them after the move.
    const Mat4 world = LocalToWorld();
    const Quaternion rotation = Rotation();
    if (parent) {
        std::erase(parent->children, this);
        parent->ChildrenChanged();
    }
    parent = to;
    parent->children.push_back(this);
    parent->ChildrenChanged();
    if (driver) driver->ParentChanged();
    MovePose();
    if (keepWorldPose) PutBack(*this, world, rotation);
    // Worked out before RefreshDying overwrites isDying: true for an object that was dying only
    // because of its old parent.
    const bool isSaved = isDying && !parent->isDying && !isDestroyAsked;
    RefreshDying(parent->isDying);
    RefreshActive();
    if (parent->isAwake && !isAwake)
        App::Get().lifecycle.Wake(*this);
    else if (isSaved && isAwake && isActive)
        App::Get().lifecycle.Activate(*this); // what was made below the dying parent
}

int SceneObject::SiblingIndex() const {
    if (!parent) return 0;
    return IndexIn(parent->children, this);
}

void SceneObject::SetSiblingIndex(int index) {
    if (!parent) return;
    auto& siblings = parent->children;
    std::erase(siblings, this);
    // The object is already out of the list when the index is clamped. Among four siblings 3 or
    // more puts it last, and a negative index first.
    siblings.insert(siblings.begin() + std::clamp<int>(index, 0, int(siblings.size())), this);
    parent->ChildrenChanged();
}

void SceneObject::SurviveLoads() { SetParent(App::Get().scenes.surviving.root); }

void SceneObject::SetLayerOfAll(int to) {
    layer = to;
    for (SceneObject* child : children) child->SetLayerOfAll(to);
}

Ref<SceneObject> SceneObject::Child(std::string_view path) const {
    // For "panel/title" this is "panel", and the child of that name looks for "title". Only the
    // first living child that matches is followed: a second "panel" isn't tried if the first has
    // no "title". Inactive ones are found too.
    const std::string_view first = path.substr(0, path.find('/'));
    for (SceneObject* child : children)
        if (!child->isDying && child->name == first)
            return first.size() == path.size() ? Ref(child) : child->Child(path.substr(first.size() + 1));
    return {};
}

// ---- the pose

// What is not current has no current descendants either, so the walk can end there.
void SceneObject::MovePose() const {
    if (!isPoseCurrent) return;
    isPoseCurrent = false;
    poseVersion++;
    for (const SceneObject* child : children) child->MovePose();
}

const Mat4 Unmoved(1);

const Mat4& SceneObject::LocalToWorld() const {
    if (isPoseCurrent) return localToWorld;
    // The driver may write the position here. The pose still counts as stale, so the MovePose this
    // causes ends at once.
    if (driver) driver->SettlePose();
    const Mat4& outer = parent ? parent->LocalToWorld() : Unmoved;
    const Vec3& p = localPosition;
    localToWorld = outer;
    // Most things aren't turned, which saves half of the work.
    if (localRotation != Unturned) localToWorld = outer * glm::mat4_cast(localRotation);
    // Scaling the columns applies the scale before the rotation, and that before the parent's
    // matrix.
    for (int i = 0; i < 3; i++) localToWorld[i] *= localScale[i];
    // The parent's matrix applied to the local position: with a parent at x 10 scaled by 2, a
    // local x of 3 gives 16.
    localToWorld[3] = outer[0] * p.x + outer[1] * p.y + outer[2] * p.z + outer[3];
    isPoseCurrent = true;
    return localToWorld;
}

uint32_t SceneObject::PoseVersion() const {
    // MovePose passes over what is stale, so without this read later moves would leave the number
    // as it is.
    LocalToWorld();
    return poseVersion;
}

// Reads the field itself: LocalPosition() would call SettlePose, from which a driver may be
// asking.
Vec2 PoseDriver::ReadPosition(const SceneObject& object) { return Vec2(object.localPosition); }

void PoseDriver::WritePosition(SceneObject& object, Vec2 position) {
    if (Vec2(object.localPosition) == position) return;
    object.localPosition = Vec3(position, object.localPosition.z);
    object.MovePose();
}

void PoseDriver::PoseIsStale(const SceneObject& object) { object.MovePose(); }

void SceneObject::SetLocalPosition(Vec3 position) {
    // Settled first, so the new position is compared with the driver's latest and not with an
    // outdated one.
    if (driver) driver->SettlePose();
    if (localPosition == position) return;
    localPosition = position;
    MovePose();
}

void SceneObject::SetLocalRotation(Quaternion rotation) {
    if (localRotation == rotation) return;
    localRotation = rotation;
    MovePose();
}

void SceneObject::SetLocalScale(Vec3 scale) {
    if (localScale == scale) return;
    localScale = scale;
    MovePose();
}

Quaternion SceneObject::Rotation() const {
    // Multiplied up from the local rotations and not taken from the matrix, where scale is mixed
    // in.
    return parent ? parent->Rotation() * localRotation : localRotation;
}

Vec3 SceneObject::WorldScale() const {
    const Mat4& m = LocalToWorld();
    return {glm::length(Vec3(m[0])), glm::length(Vec3(m[1])), glm::length(Vec3(m[2]))};
}

void SceneObject::SetPosition(Vec3 position) {
    SetLocalPosition(parent ? parent->ToLocal(position) : position);
}

void SceneObject::SetRotation(Quaternion rotation) {
    SetLocalRotation(parent ? glm::inverse(parent->Rotation()) * rotation : rotation);
}

Vec3 SceneObject::ToLocal(Vec3 point) const {
    // The limit is on the volume: a uniform scale of 1e-6 (1e-18) is still inverted, 1e-7 (1e-21)
    // isn't.
    const Mat4& m = LocalToWorld();
    // A squashed object has no way back: its own place is the best answer.
    if (std::abs(glm::determinant(m)) < 1e-20f) return Vec3(0);
    return Vec3(glm::inverse(m) * Vec4(point, 1));
}

// ---- the free functions

void Destroy(Ref<SceneObject> object, float delay) {
    if (object) App::Get().lifecycle.DestroyLater(*object, delay);
}

void Destroy(Ref<Component> component) {
    if (component) App::Get().lifecycle.DestroyLater(*component);
}

void DestroyNow(Ref<SceneObject> object) {
    if (object) App::Get().lifecycle.DestroyTogether({object.Get()});
}

const std::vector<SceneObject*>& SceneRoots() { return App::Get().scenes.Roots(); }

Ref<SceneObject> FindObject(std::string_view name) {
    std::vector<SceneObject*> open;
    for (SceneObject* root : SceneRoots()) open.push_back(root);
    // Goes level by level, so the match nearest to the roots wins. The list grows during the loop,
    // hence the index. An inactive or dying child hides all below it.
    for (size_t i = 0; i < open.size(); i++)
        for (SceneObject* child : open[i]->Children())
            if (child->IsActive() && !child->IsDying()) {
                if (child->name == name) return child;
                open.push_back(child);
            }
    return {};
}

Ref<SceneObject> SceneObject::CopyUnder(SceneObject& to) const {
    SceneObject& copy = to.NewChild(name);
    copy.layer = layer;
    copy.isSetActive = isSetActive;
    // Set before the components are copied, because Attach looks at it to decide whether to
    // activate them.
    copy.isActive = isSetActive && to.isActive;
    copy.localPosition = localPosition;
    copy.localRotation = localRotation;
    copy.localScale = localScale;
    for (const auto& component : components) {
        if (component->isDying) continue;
        // A component may add none or several to the copy; all from this index on take over its
        // enabled flag.
        const size_t first = copy.components.size();
        component->CopyTo(copy);
        for (size_t i = first; i < copy.components.size(); i++)
            copy.components[i]->isSetEnabled = component->isSetEnabled;
    }
    for (const SceneObject* child : children)
        if (!child->isDying) child->CopyUnder(copy);
    return &copy;
}

Ref<SceneObject> Copy(const SceneObject& original, SceneObject* parent) {
    const Nursery nursery;
    Ref<SceneObject> copy = original.CopyUnder(nursery.Object());
    // Moved only when it is complete, so the target's tree never holds a half-made copy. The local
    // pose is kept: it stands to its new parent as the original does to its own.
    copy->SetParent(parent, false);
    return copy;
}

} // namespace engine
