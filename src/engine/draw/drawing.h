#pragma once

#include "engine/draw/camera.h"
#include "engine/draw/gpu.h"
#include "engine/draw/renderer.h"

namespace engine {

// Brings the enabled renderers and cameras together, once a frame.
class Drawing {
public:
    static Drawing& Get();
    Drawing();

    void Add(Renderer& renderer);
    void Remove(Renderer& renderer);
    void Add(Camera& camera);
    void Remove(Camera& camera);

    // Looks who is visible, and draws the frame if the screen wants it.
    void Frame();
    // One camera alone, now.
    void Render(const Camera& camera);
    // The screen's cameras alone, into a texture of its size.
    Pixels Picture();

    const std::vector<Camera*>& Cameras() const { return cameras; } // in their order

private:
    void LookWhoIsVisible();
    void Collect(const std::vector<const Camera*>& eyes);
    unsigned TargetOf(const Camera& camera);

    std::vector<Renderer*> renderers;
    std::vector<Camera*> cameras;
    std::unique_ptr<RenderTexture> screen; // where no window is
    DrawList list;
};

} // namespace engine
