#pragma once

#include "engine/draw/sprite.h"
#include "engine/ui/graphic.h"

namespace engine::ui {

// A picture in its rectangle; without one a plain coloured rectangle. Fields may change at any time.
class Image : public Graphic, public Sized {
public:
    const Sprite* sprite = nullptr;

    // How the picture fills the rectangle. Auto: sliced if the sprite has borders, else stretched.
    enum class Kind : uint8_t { Auto, Stretched, Sliced, Tiled, Filled } kind = Kind::Auto;
    bool keepsAspect = false; // stretched or filled: as large as fits, and not distorted
    bool drawsCenter = true;  // of a nine-slice
    float borderScale = 1;    // of a nine-slice's borders and a tile

    // Filled: only a share of it is seen, grown from an edge or turned around the centre.
    float fillAmount = 1;
    enum class FillFrom : uint8_t { Left, Right, Bottom, Top, Clockwise, CounterClockwise };
    FillFrom fillFrom = FillFrom::Left; // the last two begin at the top

    // As large as the picture.
    void SetNativeSize();

    void Draw(DrawList& list, Look look, Color over) override;
    Vec2 WantedSize(float width) const override;

private:
    void DrawQuad(DrawList& list, const Look& look, Color32 shown) const;
    void DrawTurned(DrawList& list, const Look& look, Color32 shown) const;
    engine::Rect Shown() const; // where the picture stands in the box
};

// A texture in its rectangle: a camera's picture, a snapshot, paint.
class RawImage : public Graphic {
public:
    TexturePtr texture;
    engine::Rect part{0, 0, 1, 1}; // of the texture

    void Draw(DrawList& list, Look look, Color over) override;
};

} // namespace engine::ui
