#pragma once

#include <string>

#include "core/basics/singletons.h"

namespace game {

// The service that knows what the player has agreed to. It asks them once, by a form of its own; the answer
// is kept, a no as well.
class ConsentService : public Singleton<ConsentService> {
public:
    bool CanRequestAds() const;

    // After each of them `error` says what went wrong; it is empty if nothing did.
    engine::Routine Update();
    engine::Routine ShowFormIfRequired();
    std::string error;
};

} // namespace game
