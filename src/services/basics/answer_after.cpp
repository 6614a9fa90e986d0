/*
 * Holds back the answers of services until they are due. AnswerAfter passes each one to the single
 * Answers object that the app owns, which keeps them sorted by time and gives them out in the
 * engine's Answers phase.
 */
#include "services/basics/answer_after.h"

#include <algorithm>

#include "engine/app.h"

namespace game {
namespace {

constexpr double Slack = 1e-4; // of a second: frames don't add up exactly

class Answers {
public:
    Answers() {
        engine::App::Get().OnPhase(engine::Phase::Answers, [this] { GiveThoseDue(); });
    }

    void Ask(double seconds, std::function<void()> answer) {
        const engine::Clock& clock = engine::App::Get().clock;
        const double time = clock.unscaledTime + std::max(seconds, 0.0);
        // The place after all equal times keeps the order of asking: a second answer for 2.0 goes
        // behind the first.
        const auto later = std::ranges::upper_bound(waiting, time, {}, &Waiting::time);
        waiting.insert(later, {time, clock.frame, std::move(answer)});
    }

private:
    struct Waiting {
        double time;
        long frame; // in which it was asked for
        std::function<void()> answer;
    };

    void GiveThoseDue() {
        const engine::Clock& clock = engine::App::Get().clock;
        const auto isDue = [&](const Waiting& w) {
            // An answer asked for in this frame waits for the next, even with 0 seconds. Otherwise
            // answers that keep asking for more would never let the loop end.
            return w.time <= clock.unscaledTime + Slack && w.frame < clock.frame;
        };
        while (true) {
            // The search starts over each time, because an answer may add to the list and make
            // iterators into it invalid. For the same reason it is taken out before it is called.
            const auto next = std::ranges::find_if(waiting, isDue);
            if (next == waiting.end()) return;
            const auto answer = std::move(next->answer);
            waiting.erase(next);
            engine::Guard("the answer of a service", answer); // which may ask for others
        }
    }

    std::vector<Waiting> waiting; // by time
};

} // namespace

void AnswerAfter(double seconds, std::function<void()> answer) {
    engine::App::Get().Own<Answers>().Ask(seconds, std::move(answer));
}

} // namespace game
