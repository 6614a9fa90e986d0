#pragma once

#include "engine/draw/batches.h"
#include "engine/draw/render_texture.h"

struct SDL_Window;

// The one place that speaks OpenGL, with texture.cpp, render_texture.cpp and resting_mesh.cpp. There is one
// context for the process, made on first use and never ended: unloading the driver would make the leak check
// blame it on every test.
namespace engine::gpu {

// Makes the context with a window on the display. False, with the reason logged, where there is none. Without
// this call the first drawing makes a context that needs no display.
bool OpenWindow(const char* title, int width, int height);
SDL_Window* Window();
void Ready();

// A buffer of vertices, bound to the vertex array of the moment.
unsigned NewVertexBuffer();

// Sends the list's vertices; then any number of views can draw it.
void Send(const DrawList& list);
void Draw(const DrawList& list, const Batches& batches, const View& view, unsigned framebuffer);

struct Target {
    unsigned framebuffer;
    int width, height;
    int x = 0, y = 0; // its lower left corner in the framebuffer
};
// Triangles drawn at once through a pass of a material, over all that the target holds.
void DrawNow(std::span<const Vertex> vertices, std::span<const uint32_t> indices, const Look& look, int pass,
             const Target& target);
void DrawNow(const RestingMesh& mesh, size_t part, const Mat4& toWorld, const Look& look, int pass,
             const Target& target);

// Fills the target with the texture, as a pass of the material draws it.
void Cover(const Target& target, const Texture* texture, Material material, int pass = 0);

// Shows a picture in the middle of the window, and nothing around it.
void CopyToWindow(const RenderTexture& picture);

// How much work the process has been so far.
struct Work {
    long calls = 0, triangles = 0;
};
extern Work work;

} // namespace engine::gpu
