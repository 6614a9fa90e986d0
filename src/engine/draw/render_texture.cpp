/*
 * Makes OpenGL framebuffers around a texture, lends such textures out from a pool, and draws into
 * them at once. Framebuffer() makes the objects when first asked, and with several samples also
 * marks the texture as not yet mixed; Readable() and Ready() mix the samples down before anyone
 * reads. So whoever draws has to ask Framebuffer() again for each round of drawing: with a number
 * kept from earlier, the mark stays as it was and readers get the old picture. The functions at
 * the end follow this path, and some leave their framebuffer bound.
 */
#include "engine/draw/render_texture.h"

#include <algorithm>
#include <epoxy/gl.h>

#include "engine/app.h"
#include "engine/draw/gpu.h"
#include "engine/draw/mesh_pour.h"
#include "engine/draw/resting_mesh.h"

namespace engine {

RenderTexture::RenderTexture(int width, int height, bool depth, int samples)
    : Texture(std::max(width, 1), std::max(height, 1)), depth(depth), samples(samples) {}

RenderTexture::~RenderTexture() {
    if (framebuffer) glDeleteFramebuffers(1, &framebuffer);
    if (manySamples) glDeleteFramebuffers(1, &manySamples);
    if (colorBuffer) glDeleteRenderbuffers(1, &colorBuffer);
    if (depthBuffer) glDeleteRenderbuffers(1, &depthBuffer);
}

unsigned RenderTexture::Framebuffer() const {
    const unsigned texture = Texture::Ready();
    // Set before the early returns, as every request means new drawing. Without several samples
    // the drawing lands in the texture itself, and there is nothing to mix.
    isMixed = samples == 0;
    if (manySamples) return manySamples;
    if (framebuffer) return framebuffer;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);

    // Attaches to whichever framebuffer is bound at the call: manySamples if there is one, else
    // the plain one. Samples are capped by the driver's limit, so 8 become 4 where 4 is the most;
    // 0 gives ordinary storage. Color and depth go through here alike, as a framebuffer is only
    // complete if their sample counts agree.
    const auto newBuffer = [this](GLenum format, GLenum use) {
        GLuint buffer;
        glGenRenderbuffers(1, &buffer);
        glBindRenderbuffer(GL_RENDERBUFFER, buffer);
        GLint most = 0;
        glGetIntegerv(GL_MAX_SAMPLES, &most);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, std::min(samples, most), format, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, use, GL_RENDERBUFFER, buffer);
        return buffer;
    };
    if (samples > 0) {
        glGenFramebuffers(1, &manySamples);
        glBindFramebuffer(GL_FRAMEBUFFER, manySamples);
        colorBuffer = newBuffer(GL_RGBA8, GL_COLOR_ATTACHMENT0);
    }
    if (depth) depthBuffer = newBuffer(GL_DEPTH24_STENCIL8, GL_DEPTH_STENCIL_ATTACHMENT);
    return manySamples ? manySamples : framebuffer;
}

unsigned RenderTexture::Readable() const {
    if (!framebuffer) Framebuffer();
    if (isMixed) return framebuffer;
    isMixed = true;
    // It may be asked for in the middle of other drawing.
    GLint target = 0;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &target);
    const bool isCut = glIsEnabled(GL_SCISSOR_TEST);
    // The scissor test would cut the blit too, and leave the texture old outside the cut.
    glDisable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, manySamples);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, framebuffer);
    // Both rectangles are the same, as OpenGL demands when samples are mixed. Only color is
    // carried over; depth stays behind.
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, GLuint(target));
    if (isCut) glEnable(GL_SCISSOR_TEST);
    return framebuffer;
}

// The samplers' way to the texture: a pending mix is done first. One that was never drawn into
// counts as mixed and makes no framebuffer here.
unsigned RenderTexture::Ready() const {
    if (!isMixed) Readable();
    return Texture::Ready();
}

// ---- temporary ones

namespace {

using Textures = std::vector<std::unique_ptr<RenderTexture>>;
struct Pool {
    // Shared, as this may end before the last texture comes back.
    const std::shared_ptr<Textures> idle = std::make_shared<Textures>();
};

} // namespace

RenderTexturePtr TemporaryTexture(int width, int height, bool depth, int samples) {
    const std::shared_ptr<Textures>& idle = App::Get().Own<Pool>().idle;
    const auto fitting = std::ranges::find_if(*idle, [&](const auto& each) {
        return each->width == width && each->height == height && each->depth == depth &&
               each->samples == samples;
    });
    std::unique_ptr<RenderTexture> texture;
    if (fitting == idle->end()) {
        texture = std::make_unique<RenderTexture>(width, height, depth, samples);
    } else {
        texture = std::move(*fitting);
        idle->erase(fitting);
        // A former user may have changed these two. The picture isn't cleared.
        texture->repeat = false;
        texture->smooth = true;
    }
    // The deleter holds the pool weakly, so a texture that outlives the App is simply deleted. The
    // same happens to one that comes back when 8 are idle already: `kept` still owns it then.
    return {texture.release(), [pool = std::weak_ptr(idle)](RenderTexture* back) {
                std::unique_ptr<RenderTexture> kept(back);
                constexpr size_t most = 8;
                if (auto idle = pool.lock(); idle && idle->size() < most) idle->push_back(std::move(kept));
            }};
}

// ---- drawing at once

void Fill(RenderTexture& target, Color c) {
    glBindFramebuffer(GL_FRAMEBUFFER, target.Framebuffer());
    // glClear heeds the scissor and the masks, so whatever earlier drawing left there is opened up
    // first.
    glDisable(GL_SCISSOR_TEST);
    glColorMask(true, true, true, true);
    glDepthMask(true);
    glStencilMask(0xff);
    // Colors are stored multiplied by their alpha: (1, 0.5, 0) at alpha 0.5 clears to (0.5, 0.25,
    // 0, 0.5).
    glClearColor(c.r * c.a, c.g * c.a, c.b * c.a, c.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void Blit(const Texture* source, RenderTexture& target, const Material* material, int pass) {
    gpu::Cover({target.Framebuffer(), target.width, target.height}, source,
               material ? *material : Material("Copy"), pass);
}

void Blur(const Texture& source, RenderTexture& target, Material material) {
    material.SetVector("_TexelSize", {1.0f / float(target.width), 1.0f / float(target.height), 0, 0});
    // The first pass goes into a texture between, because a pass can't read what it is writing. It
    // returns to the pool at the end of the call.
    const auto rows = TemporaryTexture(target.width, target.height);
    Blit(&source, *rows, &material, 0);
    Blit(rows.get(), target, &material, 1);
}

void DrawMesh(const Mesh& mesh, const Mat4& toWorld, const Material& material, RenderTexture& target,
              int subMesh, int pass) {
    const gpu::Target where{target.Framebuffer(), target.width, target.height};
    const auto drawParts = [&](size_t count, const auto& draw) {
        for (size_t i = 0; i < count; i++)
            if (subMesh < 0 || i == size_t(subMesh)) draw(i);
    };
    // A resting mesh stays in its own space and hands toWorld on; any other has its corners moved
    // into the world here, so DrawNow gets no matrix. A sub-mesh number past the end draws
    // nothing.
    if (mesh.resting)
        return drawParts(mesh.resting->parts.size(), [&](size_t i) {
            gpu::DrawNow(*mesh.resting, i, toWorld, {.material = &material}, pass, where);
        });
    std::vector<Vertex> vertices(mesh.vertices.size());
    PourVertices(mesh, toWorld, White, vertices);
    drawParts(mesh.triangles.size(), [&](size_t i) {
        gpu::DrawNow(vertices, mesh.triangles[i], {.material = &material}, pass, where);
    });
}

Pixels ReadPixels(const RenderTexture& source) {
    Pixels pixels(source.width, source.height);
    glBindFramebuffer(GL_FRAMEBUFFER, source.Readable());
    // Row 0 is the lowest one. With four bytes a pixel the rows have no gaps under OpenGL's usual
    // alignment of 4.
    glReadPixels(0, 0, source.width, source.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data.data());
    return pixels;
}

} // namespace engine
