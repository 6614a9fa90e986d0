#pragma once

#include <memory>
#include <vector>

namespace ZVMatch3 {

// The objects of a search's result. The next search fills the same ones again, so that it allocates nothing
// unless it finds more than ever before; each keeps its address.
template <class T>
class Reused {
public:
    explicit Reused(size_t usualCount) { // more than that are rare
        while (all.size() < usualCount) all.push_back(std::make_unique<T>());
    }

    T& Next() { // as it was left: clear it
        if (used == all.size()) all.push_back(std::make_unique<T>());
        return *all[used++];
    }

    void Clear() { used = 0; }
    size_t size() const { return used; }
    T& operator[](size_t i) const { return *all[i]; }

private:
    std::vector<std::unique_ptr<T>> all;
    size_t used = 0;
};

} // namespace ZVMatch3
