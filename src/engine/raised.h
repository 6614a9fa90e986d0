#pragma once

#include <utility>

namespace engine {

// A flag that is up for as long as this lives, and then what it was before.
struct Raised {
    bool& flag;
    const bool before = std::exchange(flag, true);
    ~Raised() { flag = before; }
};

// A counter that is higher by one for as long as this lives.
struct Counted {
    int& count;
    explicit Counted(int& count) : count(count) { count++; }
    ~Counted() { count--; }
};

} // namespace engine
