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
    // The screen's cameras alone, in a texture of its size.
    RenderTexturePtr Picture();

    // The processor's half of a frame: who is visible, then all triangles in their order.
    void LookWhoIsVisible();
    void Collect(const std::vector<const Camera*>& eyes);

    const std::vector<Camera*>& Cameras() const { return cameras; } // in their order

private:
    void Send(const std::vector<const Camera*>& eyes, const RenderTexture* instead = nullptr);
    unsigned TargetOf(const Camera& camera);

    std::vector<Renderer*> renderers; // the oldest first
    std::vector<Camera*> cameras;
    DrawList list;
    std::vector<Batches> batches; // for each camera
};

} // namespace engine
