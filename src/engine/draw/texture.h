#pragma once

#include "engine/draw/vertex.h"

#include <memory>
#include <vector>

namespace engine {

// Pixels in main memory, the lowest row first. Colours are premultiplied by their alpha, as everywhere in
// drawing.
struct Pixels {
    int width = 0, height = 0;
    std::vector<Color32> data;

    Pixels() = default;
    Pixels(int width, int height, Color32 fill = {0, 0, 0, 0})
        : width(width), height(height), data(static_cast<size_t>(width) * height, fill) {}

    Color32& At(int x, int y) { return data[static_cast<size_t>(y) * width + x]; }
    const Color32& At(int x, int y) const { return data[static_cast<size_t>(y) * width + x]; }
};

// A picture on the graphics processor. It is sent there when first drawn, so textures can be made and
// measured where nothing is ever drawn.
class Texture {
public:
    explicit Texture(Pixels pixels);
    virtual ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    const int width, height;
    bool repeat = false; // outside 0..1: start anew, or stretch the last pixel
    bool smooth = true;  // blend neighbouring pixels when drawn larger

    // Replaces a part of the picture; (x, y) is its lower left corner.
    void Write(int x, int y, const Pixels& part);

    // The texture's name in OpenGL, ready to be drawn. Only the renderer asks.
    virtual unsigned Ready() const;

protected:
    Texture(int width, int height); // without pixels
    mutable unsigned name = 0;

private:
    struct Part {
        int x, y;
        Pixels pixels;
    };
    mutable std::vector<Part> waiting; // not yet sent
    mutable bool drawnRepeat = false, drawnSmooth = false;
};

using TexturePtr = std::shared_ptr<Texture>;

} // namespace engine
