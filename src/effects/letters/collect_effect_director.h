#pragma once

#include "engine/callback.h"
#include "engine/component.h"

namespace game {

// Keeps an action for whoever directs a collecting effect.
class CollectEffectDirector : public engine::Component {
public:
    engine::Callback<> a;
};

} // namespace game
