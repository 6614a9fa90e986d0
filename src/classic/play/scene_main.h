#pragma once

#include "engine/app.h"
#include "engine/component.h"

namespace classic {

// The parts of the classic board that exist once in its scene are reached by T::main(): the one that was
// created last, if there is any. A T derives from it with itself as the argument.
template <class T>
class SceneMain : public engine::Component {
public:
    static engine::Ref<T> main() { return engine::App::Get().Own<Held>().one; }
    void Created() override { engine::App::Get().Own<Held>().one = static_cast<T*>(this); }

private:
    struct Held {
        engine::Ref<T> one;
    };
};

} // namespace classic
