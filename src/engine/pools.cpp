/*
 * Keeps objects for reuse. Take gets one from its slot's spares or makes it, and notes it in out;
 * GiveBack, at once or through Update when a delay has run out, removes the note, and TakeBack
 * puts the object among the spares again. Each note holds the slot's index and kind, so that what
 * was made before a Replace is destroyed on its return. Named and Of search a shared list that
 * pools join in Enabled and leave in Disabled.
 */
#include "engine/pools.h"

#include <algorithm>
#include <limits>

#include "engine/app.h"
#include "engine/lists.h"

namespace engine {
namespace {

// Later than any clock time, so the first delay in GiveBack replaces it through min().
constexpr double Never = std::numeric_limits<double>::infinity();

struct Pools {
    std::vector<ObjectPool*> all;
};

} // namespace

Ref<ObjectPool> ObjectPool::Named(std::string_view name) {
    for (ObjectPool* pool : App::Get().Own<Pools>().all)
        if (pool->object->name == name) return pool;
    return {};
}

Ref<ObjectPool> ObjectPool::Of(Ref<SceneObject> object) {
    for (ObjectPool* pool : App::Get().Own<Pools>().all)
        if (pool->IsOut(object)) return pool;
    return {};
}

void ObjectPool::Enabled() { App::Get().Own<Pools>().all.push_back(this); }
void ObjectPool::Disabled() { std::erase(App::Get().Own<Pools>().all, this); }

ObjectPool::Slot* ObjectPool::Find(std::string_view name) { return FindIn(slots, name, &Slot::name); }

void ObjectPool::Replace(size_t index, Make make) {
    Slot& slot = slots[index];
    slot.make = std::move(make);
    slot.kind++;
    for (const auto& spare : std::exchange(slot.spare, {})) Destroy(spare);
}

Ref<SceneObject> ObjectPool::Take(std::string_view name, SceneObject* parent) {
    Slot* slot = Find(name);
    if (!slot) {
        LogErrorOnce("The pool \"{}\" has no \"{}\"", object->name, name);
        return {};
    }
    // Index and kind are read before anything is made: a hook may add slots, which can leave the
    // pointer dangling, or replace this one.
    const size_t index = slot - slots.data();
    const int kind = slot->kind;
    Ref<SceneObject> taken;
    // Spares that were destroyed meanwhile test false and are dropped here.
    while (!taken && !slot->spare.empty()) {
        taken = slot->spare.back();
        slot->spare.pop_back();
    }
    if (taken)
        taken->SetParent(parent ? parent : object, false);
    else
        taken = Make(slot->make)(parent ? parent : object); // a copy: hooks may change the list of slots
    if (!taken) return {};

    // Noted before the hooks run, so that these can already give it back.
    out.push_back({taken, index, kind, Never});
    taken->SetActive(true);
    for (const auto& pooled : taken->AllInChildren<Pooled>(true))
        if (pooled) pooled->HandedOut();
    return taken;
}

bool ObjectPool::IsOut(Ref<SceneObject> asked) const { return asked && Contains(out, asked, &Out::object); }

void ObjectPool::GiveBack(Ref<SceneObject> returned, float delay) {
    // Refs to gone objects are all equal, so an empty one would match the entry of a destroyed
    // object.
    if (!returned) return;
    const auto found = std::ranges::find(out, returned, &Out::object);
    if (found == out.end()) return;
    if (delay > 0) {
        // The earliest of several delays counts: 0.9 s and then 0.5 s, both asked at 10, give
        // 10.5.
        found->backAt = std::min(found->backAt, App::Get().clock.time + delay);
        return;
    }
    // Out of the list before GivenBack runs, so a hook that gives it back again finds nothing.
    Out given = *found;
    out.erase(found);
    TakeBack(std::move(given));
}

void ObjectPool::GiveBackAll() {
    for (Out& given : std::exchange(out, {})) TakeBack(std::move(given));
}

void ObjectPool::TakeBack(Out given) {
    if (!given.object || given.object->IsDying() || object->IsDying()) return;
    for (const auto& pooled : given.object->AllInChildren<Pooled>(true))
        if (pooled) pooled->GivenBack();
    if (!given.object) return;
    Slot& slot = slots[given.slot];
    if (slot.kind != given.kind) return Destroy(given.object);
    given.object->SetActive(false);
    given.object->SetParent(object, false);
    slot.spare.push_back(given.object);
}

void ObjectPool::Update() {
    const double now = App::Get().clock.time + 1e-4;
    std::erase_if(out, [](const Out& o) { return !o.object; });
    // Gathered first, as GiveBack erases from the list.
    std::vector<Ref<SceneObject>> due;
    for (const Out& o : out)
        if (o.backAt <= now) due.push_back(o.object);
    for (const auto& object : due) GiveBack(object);
}

} // namespace engine
