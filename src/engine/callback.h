#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <tuple>
#include <type_traits>
#include <vector>

#include "engine/ref.h"

namespace engine {

// What a listener, a button or the end of a tween calls: a receiver and its operation, or a lambda that is
// handed the receiver. It is skipped when the receiver has gone. The operation may leave out the arguments of
// the call, and takes bound ones first:
//
//     button.OnClick(this, &Shop::Buy, itemId);
//     tween.OnComplete(this, [](Shop& me) { me.canClose = true; });
//
// Without a receiver it is called whatever has gone meanwhile.
template <class... Args>
class Callback {
public:
    Callback() = default;

    // The receiver: a scene object or component, by pointer or Ref.
    template <class T, class Op, class... Bound>
        requires(!std::invocable<T*, Args...>)
    Callback(T* receiver, Op op, Bound... bound)
        : Callback(Ref<T>(receiver), std::move(op), std::move(bound)...) {}
    template <class T, class Op, class... Bound>
    Callback(Ref<T> receiver, Op op, Bound... bound)
        : call(std::make_shared<Bind<Ref<T>, Op, Bound...>>(std::move(receiver), std::move(op),
                                                            std::move(bound)...)) {}
    // Or anything else that is shared.
    template <class T, class Op, class... Bound>
    Callback(const std::shared_ptr<T>& receiver, Op op, Bound... bound)
        : call(std::make_shared<Bind<std::weak_ptr<T>, Op, Bound...>>(receiver, std::move(op),
                                                                      std::move(bound)...)) {}
    template <class F>
        requires(!std::same_as<std::remove_cvref_t<F>, Callback> &&
                 (std::invocable<F&, Args...> || std::invocable<F&>))
    Callback(F function) : call(std::make_shared<Free<F>>(std::move(function))) {}

    explicit operator bool() const { return call && call->IsAlive(); }

    void operator()(Args... args) const {
        if (auto kept = call) kept->Invoke(args...);
    }

    // The same receiver, operation and bound values. Lambdas are equal to their own copies only.
    bool operator==(const Callback& o) const {
        return call == o.call || (call && o.call && call->Equals(*o.call));
    }

private:
    struct Call {
        virtual ~Call() = default;
        virtual void Invoke(Args&... args) = 0;
        virtual bool IsAlive() const = 0;
        virtual bool Equals(const Call&) const { return false; }
    };

    template <class F>
    struct Free final : Call {
        explicit Free(F f) : function(std::move(f)) {}

        void Invoke(Args&... args) override {
            if constexpr (std::invocable<F&, Args...>)
                std::invoke(function, args...);
            else
                std::invoke(function);
        }

        bool IsAlive() const override { return true; }
        F function;
    };

    template <class T>
    static T* Lock(Ref<T> receiver, std::shared_ptr<void>&) {
        return receiver.Get();
    }

    template <class T>
    static T* Lock(const std::weak_ptr<T>& receiver, std::shared_ptr<void>& keep) {
        auto locked = receiver.lock();
        keep = locked;
        return locked.get();
    }

    template <class Receiver, class Op, class... Bound>
    struct Bind final : Call {
        Bind(Receiver r, Op o, Bound... b)
            : receiver(std::move(r)), op(std::move(o)), bound(std::move(b)...) {}

        void Invoke(Args&... args) override {
            std::shared_ptr<void> keep;
            auto* target = Lock(receiver, keep);
            if (!target) return;
            std::apply(
                [&](auto&... b) {
                    if constexpr (std::is_invocable_v<Op&, decltype(*target), decltype(b)..., Args&...>)
                        std::invoke(op, *target, b..., args...);
                    else
                        std::invoke(op, *target, b...);
                },
                bound);
        }

        bool IsAlive() const override {
            std::shared_ptr<void> keep;
            return Lock(receiver, keep) != nullptr;
        }

        bool Equals(const Call& other) const override {
            if constexpr (std::is_member_function_pointer_v<Op> && (std::equality_comparable<Bound> && ...)) {
                auto* o = dynamic_cast<const Bind*>(&other);
                std::shared_ptr<void> a, b;
                return o && op == o->op && bound == o->bound && Lock(receiver, a) == Lock(o->receiver, b);
            }
            return false;
        }

        Receiver receiver;
        Op op;
        std::tuple<Bound...> bound;
    };

    std::shared_ptr<Call> call;
};

// Listeners that are told together. Raised over a copy of the list, so they may come and go meanwhile.
//
//     Event<int> changed;
//     changed += {this, &Shop::Refresh};
template <class... Args>
class Event {
public:
    void operator+=(Callback<Args...> listener) { listeners.push_back(std::move(listener)); }
    void operator-=(const Callback<Args...>& listener) {
        auto found = std::find(listeners.rbegin(), listeners.rend(), listener); // the last one that came
        if (found != listeners.rend()) listeners.erase(std::next(found).base());
    }
    void operator()(Args... args) {
        std::erase_if(listeners, [](const auto& listener) { return !listener; });
        for (const auto& listener : std::vector(listeners)) listener(args...);
    }
    void Clear() { listeners.clear(); }
    bool IsEmpty() const {
        return std::ranges::none_of(listeners, [](const auto& l) { return bool(l); });
    }

private:
    std::vector<Callback<Args...>> listeners;
};

// Calls a listener that is kept in a field, if there is one. It may replace itself there, or end its owner:
// what is called is a copy.
template <class... Args>
void Call(std::function<void(Args...)> listener, std::type_identity_t<Args>... args) {
    if (listener) listener(std::forward<Args>(args)...);
}

} // namespace engine
