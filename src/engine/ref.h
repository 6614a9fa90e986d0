#pragma once

#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <type_traits>

namespace engine {

struct ObjectGone : std::logic_error {
    using std::logic_error::logic_error;
};
// Apart, so that each arrow stays small.
[[noreturn]] void ThrowObjectGone(const char* signature);

// Whatever a Ref can point at. Its place in the table of living objects is free again once it has gone.
class Object {
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    // From here on every Ref to it tests false; the memory may live a little longer.
    void EndRefs();

private:
    template <class T>
    friend class Ref;
    friend bool IsAlive(uint32_t slot, uint32_t generation);

    uint32_t slot, generation;
};

bool IsAlive(uint32_t slot, uint32_t generation);

// How anybody but the scene holds a scene object or component: false once it has gone, and an error if used
// then. T may be an interface.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}

    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(U* to) : pointer(to) {
        if (to) Point(to);
    }

    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& o) : pointer(o.pointer), slot(o.slot), generation(o.generation) {}

    explicit operator bool() const { return pointer && IsAlive(slot, generation); }
    T* operator->() const { return Check(); }
    T& operator*() const { return *Check(); }
    // For the length of a call; none if it has gone.
    T* Get() const { return *this ? pointer : nullptr; }

    // Two that have gone are equal to none, and so to each other.
    template <class U>
    bool operator==(const Ref<U>& o) const {
        return *this ? o && slot == o.slot : !o;
    }

    bool operator==(std::nullptr_t) const { return !*this; }

private:
    template <class U>
    friend class Ref;

    T* Check() const {
        if (!*this) ThrowObjectGone(__PRETTY_FUNCTION__);
        return pointer;
    }

    template <class U>
    void Point(U* to) {
        const Object* o;
        if constexpr (std::derived_from<U, Object>)
            o = to;
        else
            o = dynamic_cast<const Object*>(to);
        if (!o) throw std::logic_error("A Ref needs an engine object behind its interface");
        slot = o->slot;
        generation = o->generation;
    }

    T* pointer = nullptr;
    uint32_t slot = 0, generation = 0;
};

template <class T>
Ref(T*) -> Ref<T>;

} // namespace engine
