/*
 * Two images that work together through the stencil buffer to leave a hole: StencilMask sets the
 * mark in its shape, and InvertMaskImage draws where the mark is missing. The mask therefore has
 * to be drawn first.
 */
#include "home/hud/invert_mask_image.h"

namespace Decor {
namespace {

constexpr uint8_t Mark = 1; // in the stencil buffer

} // namespace

void InvertMaskImage::Enabled() {
    Image::Enabled();
    // Works on a copy, so that the stencil settings don't reach other images with the same
    // material.
    material = std::make_shared<engine::Material>(material ? *material : engine::Material());
    material->state.stencil.reference = Mark;
    material->state.stencil.compare = engine::Compare::NotEqual;
}

void StencilMask::Enabled() {
    Image::Enabled();
    takesTouches = false;
    material = std::make_shared<engine::Material>("StencilOnly");
    material->state.stencil.reference = Mark;
}

} // namespace Decor
