#pragma once

#include "engine/ui/image.h"

namespace Decor {

// A picture with holes: it isn't seen where a StencilMask lies, which comes before it on the canvas and shows
// nothing by itself.
class InvertMaskImage : public engine::ui::Image {
public:
    void Enabled() override;
};

class StencilMask : public engine::ui::Image {
public:
    void Enabled() override;
};

} // namespace Decor
