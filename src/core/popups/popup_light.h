#pragma once

#include <array>

#include "engine/ui/mesh_image.h"

namespace Popup {

// A soft disc in its rectangle, from the colour in its middle to a clear edge.
class LightDisc : public engine::ui::MeshImage {
public:
    std::array<engine::Color, 4> colors; // at 0, 30, 62 and 100 % of the way out
    void BuildMesh(engine::ui::MeshBuilder& mesh) override;
};

// Rays that go out from the middle of its rectangle, fade, and turn slowly.
class LightRays : public engine::ui::MeshImage {
public:
    engine::Color inner, outer;
    int count = 18;
    float degreesPerSecond = 6; // clockwise

    void BuildMesh(engine::ui::MeshBuilder& mesh) override;
    void Update() override;

private:
    float angle = 0;
};

// Coloured paper that falls from above for as long as it is shown.
class Confetti : public engine::ui::MeshImage {
public:
    int count = 90;

    void BuildMesh(engine::ui::MeshBuilder& mesh) override;
    void Enabled() override;
    void Update() override;

private:
    float time = 0;
};

} // namespace Popup
