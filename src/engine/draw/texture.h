#pragma once

#include <memory>
#include <vector>

#include "engine/draw/vertex.h"

namespace engine {

// Pixels in main memory, the lowest row first. Colours are premultiplied by their alpha, as everywhere in
// drawing.
struct Pixels {
    int width = 0, height = 0;
    std::vector<Color32> data;

    Pixels() = default;
    Pixels(int width, int height, Color32 fill = {0, 0, 0, 0})
        : width(width), height(height), data(size_t(width) * height, fill) {}

    Color32& At(int x, int y) { return data[size_t(y) * width + x]; }
    const Color32& At(int x, int y) const { return data[size_t(y) * width + x]; }
};

// A picture on the graphics processor. It is sent there when first drawn, so textures can be made and
// measured where nothing is ever drawn.
class Texture {
public:
    explicit Texture(Pixels pixels);
    // Without pixels: what isn't written holds anything.
    Texture(int width, int height) : width(width), height(height) {}
    virtual ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    const int width, height;
    bool repeat = false;  // outside 0..1: start anew, or stretch the last pixel
    bool smooth = true;   // blend neighbouring pixels
    bool mipmaps = false; // stay calm when drawn much smaller; set it before the first drawing

    // Replaces a part of the picture; (x, y) is its lower left corner.
    void Write(int x, int y, Pixels part);

    // The texture's name in OpenGL, with all that was written. Only the renderer asks.
    virtual unsigned Ready() const;

private:
    struct Part {
        int x, y;
        Pixels pixels;
    };
    struct Setting {
        bool repeat, smooth, mipmaps;
        bool operator==(const Setting&) const = default;
    };
    mutable unsigned name = 0;
    mutable std::vector<Part> waiting; // written, but not yet sent
    mutable Setting sent{};
};

using TexturePtr = std::shared_ptr<Texture>;

} // namespace engine
