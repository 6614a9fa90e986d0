#pragma once

namespace ZVMatch3 {

// A mechanic of the whole board, updated once a step after the cells.
class BoardComponent {
public:
    virtual ~BoardComponent() = default;
    virtual void Update(float /*deltaTime*/) {}
};

} // namespace ZVMatch3
