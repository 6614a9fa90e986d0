#pragma once

#include <string>

#include "core/basics/singletons.h"

namespace game {

// The service that knows what the player has agreed to. It asks them once, by a form of its own; the answer
// is kept, a no as well.
class ConsentService : public Singleton<ConsentService> {
public:
    bool CanRequestAds() const;

    // In this order. After each of them `error` says what went wrong; it is empty if nothing did. The first
    // two may never end.
    engine::Routine Update();
    engine::Routine LoadForm();
    engine::Routine ShowForm();
    std::string error;

    bool IsFormRequired() const;
};

} // namespace game
