#pragma once

#include "engine/motion/tween.h"

namespace Decor {

// Offers the membership to those who don't have it: pops in at the edge of the home.
class SubscriptionPanel : public engine::Component {
public:
    float delay = 0.25f, duration = 0.5f;
    engine::Ease ease = engine::Ease::OutBack;

    void Pressed();

    void Enabled() override;
    void Update() override; // it goes as soon as the player is a member
};

} // namespace Decor
