/*
 * Holds written pixels in main memory until Ready is called, which creates the texture if need be,
 * sets its sampling and sends what waits. While nothing has changed since, Ready just gives the
 * name back. When there is work to do, it leaves the texture bound.
 */
#include "engine/draw/texture.h"

#include <epoxy/gl.h>

#include "engine/draw/gpu.h"

namespace engine {
namespace {

// Both for the texture that is bound.
void Allocate(int width, int height, bool mipmaps) {
    // Halves the longer side down to one pixel: 256 by 64 gives 9 levels, from 256 to 1.
    int levels = 1;
    while (mipmaps && (std::max(width, height) >> levels) > 0) levels++;
    glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, std::max(width, 1), std::max(height, 1));
}

void SetSampling(bool repeat, bool smooth, bool mipmaps) {
    const GLint wrap = repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE, filter = smooth ? GL_LINEAR : GL_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, mipmaps ? GL_LINEAR_MIPMAP_LINEAR : filter);
}

} // namespace

Texture::Texture(Pixels pixels) : width(pixels.width), height(pixels.height) {
    Write(0, 0, std::move(pixels));
}

Texture::~Texture() {
    if (name) glDeleteTextures(1, &name);
}

void Texture::Write(int x, int y, Pixels part) {
    // A part as large as the picture drops what still waits, so full pictures don't pile up
    // between two calls of Ready.
    if (part.width == width && part.height == height) waiting.clear();
    if (part.width > 0 && part.height > 0) waiting.push_back({x, y, std::move(part)});
}

unsigned Texture::Ready() const {
    const Setting wanted{repeat, smooth, name ? sent.mipmaps : mipmaps}; // levels can't be added later
    if (name && waiting.empty() && sent == wanted) return name;
    gpu::Ready();
    const bool isNew = !name;
    if (isNew) glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    if (isNew) Allocate(width, height, wanted.mipmaps);
    if (isNew || sent != wanted) SetSampling(repeat, smooth, wanted.mipmaps);
    sent = wanted;
    // In the order of writing, so that where parts overlap the later one wins.
    for (const Part& part : waiting)
        glTexSubImage2D(GL_TEXTURE_2D, 0, part.x, part.y, part.pixels.width, part.pixels.height, GL_RGBA,
                        GL_UNSIGNED_BYTE, part.pixels.data.data());
    if (wanted.mipmaps && !waiting.empty()) glGenerateMipmap(GL_TEXTURE_2D);
    waiting.clear();
    waiting.shrink_to_fit();
    return name;
}

} // namespace engine
