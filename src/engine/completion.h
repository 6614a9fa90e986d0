#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/app.h"
#include "engine/callback.h"
#include "engine/routine.h"

namespace engine {

// An answer that comes once. Whoever asked goes on later, on the main thread, never inside the
// call that gives the answer:
//
//     Completion<AdResponse> answer;
//     answer.Then(this, &Shop::Answered);      // or: co_await answer; use(answer.Value());
//     ...
//     answer.Complete(response);
//
// Copies share the one answer.
template <class T>
class Completion {
public:
    // Only the first answer counts: false for any other.
    bool Complete(T value) {
        if (state->value) return false;
        state->value = std::move(value);
        for (auto& next : std::exchange(state->next, {})) Post(std::move(next));
        return true;
    }

    bool IsDone() const { return state->value.has_value(); }
    const T& Value() const { return state->value.value(); } // an error before there is one

    // A receiver with its operation, as in a Callback; it gets the value.
    template <class... Args>
    void Then(Args&&... callback) const {
        Callback<const T&> next(std::forward<Args>(callback)...);
        if (IsDone())
            Post(std::move(next));
        else
            state->next.push_back(std::move(next));
    }
    Until UntilDone() const {
        return {[kept = state] { return kept->value.has_value(); }};
    }

    bool operator==(const Completion&) const = default;

private:
    struct State {
        std::optional<T> value;
        std::vector<Callback<const T&>> next;
    };
    void Post(Callback<const T&> next) const {
        App::Get().Post([kept = state, next = std::move(next)] { next(*kept->value); });
    }

    std::shared_ptr<State> state = std::make_shared<State>();
};

} // namespace engine
