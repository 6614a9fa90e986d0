#pragma once

// The templates of tween.h.
namespace engine {
namespace detail {

template <class T>
const void* Identity(const T* target) {
    if constexpr (std::derived_from<T, Object>)
        return static_cast<const Object*>(target);
    else
        return target;
}

template <class T>
Ref<T> Hold(T* target) {
    return target;
}

template <class T>
Ref<T> Hold(Ref<T> target) {
    return target;
}

template <class T>
std::weak_ptr<T> Hold(const std::shared_ptr<T>& target) {
    return target;
}

template <class T>
T* Reach(Ref<T> target) {
    return target.Get();
}

template <class T>
std::shared_ptr<T> Reach(const std::weak_ptr<T>& target) {
    return target.lock();
}

template <class What, class Get, class Set, class V>
class FieldTween final : public TweenBody {
public:
    FieldTween(What what, Get get, Set set, V to)
        : what(std::move(what)), get(std::move(get)), set(std::move(set)), to(to) {
        if (auto target = Reach(this->what)) identity = Identity(&*target);
    }
    bool IsAlive() const override { return bool(Reach(what)); }
    const void* Target() const override { return identity; }
    void Begin() override {
        if (auto target = Reach(what)) from = std::invoke(get, *target);
    }
    void Apply(float share) override {
        if (auto target = Reach(what))
            std::invoke(set, *target, share == 1 ? to : LerpUnclamped(from, to, share));
    }

private:
    What what;
    Get get;
    Set set;
    V from{}, to;
    const void* identity = nullptr;
};

template <class V>
class CallTween final : public TweenBody {
public:
    CallTween(V from, V to, Callback<V> set, const void* identity)
        : from(from), to(to), set(std::move(set)), identity(identity) {}
    bool IsAlive() const override { return bool(set); }
    const void* Target() const override { return identity; }
    void Apply(float share) override {
        if constexpr (std::integral<V>)
            set(static_cast<V>(std::lrint(from + (double(to) - from) * share)));
        else
            set(share == 1 ? to : LerpUnclamped(from, to, share));
    }

private:
    V from, to;
    Callback<V> set;
    const void* identity;
};

// The receiver of a callback, if it has one.
template <class First, class... Rest>
const void* Receiver(const First& first, const Rest&...) {
    if constexpr (sizeof...(Rest) == 0)
        return nullptr;
    else if (auto target = Reach(Hold(first)))
        return Identity(&*target);
    return nullptr;
}

inline Tween Launch(std::shared_ptr<TweenBody> body, float duration) {
    body->duration = std::max(duration, 0.0f);
    body->Start();
    return Tween(std::move(body));
}

} // namespace detail

template <class... Args>
Tween Animate(float from, float to, float duration, Args&&... set) {
    const void* receiver = detail::Receiver(set...);
    Callback<float> callback(std::forward<Args>(set)...);
    return detail::Launch(std::make_shared<detail::CallTween<float>>(from, to, std::move(callback), receiver),
                          duration);
}

template <class... Args>
Tween Count(int from, int to, float duration, Args&&... set) {
    const void* receiver = detail::Receiver(set...);
    Callback<int> callback(std::forward<Args>(set)...);
    return detail::Launch(std::make_shared<detail::CallTween<int>>(from, to, std::move(callback), receiver),
                          duration);
}

template <class What, class Get, class Set, class V>
Tween AnimateField(const What& what, Get get, Set set, V to, float duration) {
    auto held = detail::Hold(what);
    using Body = detail::FieldTween<decltype(held), Get, Set, V>;
    return detail::Launch(std::make_shared<Body>(std::move(held), std::move(get), std::move(set), to),
                          duration);
}

template <class What, class T, class V>
Tween AnimateField(const What& what, V T::* field, std::type_identity_t<V> to, float duration) {
    return AnimateField(
        what, field, [field](T& target, const V& value) { target.*field = value; }, to, duration);
}

template <class What>
Tween Tint(const What& what, Color to, float duration) {
    using T = std::remove_reference_t<decltype(*what)>;
    if constexpr (requires(T& t) { t.MainColor(); })
        return AnimateField(what, &T::MainColor, &T::SetMainColor, to, duration);
    else
        return AnimateField(
            what, [](T& t) -> Color { return t.color; }, [](T& t, Color c) { t.color = c; }, to, duration);
}

template <class What>
Tween Fade(const What& what, float alpha, float duration) {
    using T = std::remove_reference_t<decltype(*what)>;
    if constexpr (requires(T& t) { t.alpha; })
        return AnimateField(
            what, [](T& t) -> float { return t.alpha; }, [](T& t, float a) { t.alpha = a; }, alpha, duration);
    else if constexpr (requires(T& t) { t.MainColor(); })
        return AnimateField(
            what, [](T& t) { return t.MainColor().a; },
            [](T& t, float a) { t.SetMainColor(t.MainColor().WithAlpha(a)); }, alpha, duration);
    else
        return AnimateField(
            what, [](T& t) -> float { return t.color.a; }, [](T& t, float a) { t.color.a = a; }, alpha,
            duration);
}

} // namespace engine
