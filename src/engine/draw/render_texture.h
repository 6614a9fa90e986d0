#pragma once

#include "engine/draw/material.h"
#include "engine/draw/mesh.h"
#include "engine/draw/texture.h"

namespace engine {

// What a camera removes of its target before it draws.
enum class Clearing : uint8_t { All, Depth, Nothing };

// A texture that can be drawn into: by a camera (Camera::target), or at once by the functions below, which
// work on every frame, also where the screen isn't drawn.
class RenderTexture : public Texture {
public:
    // A camera's target needs depth. With several samples a pixel bodies get smooth edges; 4 are enough.
    RenderTexture(int width, int height, bool depth = false, int samples = 0);
    ~RenderTexture() override;

    const bool depth;
    const int samples;

    // The framebuffers in OpenGL: to draw into, and to read from. Only the renderer asks.
    unsigned Framebuffer() const;
    unsigned Readable() const;
    unsigned Ready() const override;

private:
    // Several samples have buffers of their own, and are mixed into the texture when it is read:
    //
    //     draw -> manySamples (colorBuffer, depthBuffer) -> framebuffer (the texture) -> read
    mutable unsigned framebuffer = 0, manySamples = 0, colorBuffer = 0, depthBuffer = 0;
    mutable bool isMixed = true;
};

using RenderTexturePtr = std::shared_ptr<RenderTexture>;

// One for a moment: it goes back to a pool when the last pointer to it ends, and holds anything when it
// comes.
RenderTexturePtr TemporaryTexture(int width, int height, bool depth = false, int samples = 0);

void Fill(RenderTexture& target, Color color);
// Fills the target with the source, as a pass of the material draws it. Null: a plain copy.
void Blit(const Texture* source, RenderTexture& target, const Material* material = nullptr, int pass = 0);
// Fills the target with the source, blurred by the two passes of a material like "Blur".
void Blur(const Texture& source, RenderTexture& target, Material material = Material("Blur"));
// Draws a sub-mesh, or all with -1, over what the target holds, as a pass of the material wants it: its
// corners come as world positions and have to be placed by the shader.
void DrawMesh(const Mesh& mesh, const Mat4& toWorld, const Material& material, RenderTexture& target,
              int subMesh = -1, int pass = 0);
// Waits until all is drawn.
Pixels ReadPixels(const RenderTexture& source);

} // namespace engine
