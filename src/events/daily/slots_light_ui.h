#pragma once

#include <vector>

#include "engine/ui/image.h"

namespace game {

// A light that runs along a row of flames.
class SlotsLightUI : public engine::Component {
public:
    void StartLight() { Begin(0.08f); }
    void WinLight() { Begin(0.2f); }
    void StopLight(); // the first one burns
    void Rest();

    void Enabled() override { Rest(); }

    std::vector<engine::Ref<engine::ui::Image>> Lights;
    bool autoPlay = false; // it runs from the start

private:
    void Begin(float interval);
    engine::Routine Circle(float interval);
    void Light(size_t index) const;

    engine::Running circling;
};

} // namespace game
