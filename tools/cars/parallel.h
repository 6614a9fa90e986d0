#pragma once

#include <atomic>
#include <cstddef>
#include <thread>
#include <vector>

namespace cars {

// Calls `then` for each number below the count, on all processors, a few at a time.
template <class F>
void Parallel(size_t count, F then, size_t atATime = 1) {
    std::atomic<size_t> next{0};
    std::vector<std::jthread> threads;
    const size_t most =
        std::min<size_t>(std::max(1u, std::thread::hardware_concurrency()), count / atATime + 1);
    for (size_t i = 0; i < most; i++)
        threads.emplace_back([&] {
            for (size_t from; (from = next.fetch_add(atATime)) < count;)
                for (size_t k = from; k < std::min(from + atATime, count); k++) then(k);
        });
}

} // namespace cars
