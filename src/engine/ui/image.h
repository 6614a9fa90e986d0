#pragma once

#include "engine/draw/sprite.h"
#include "engine/ui/graphic.h"
#include "engine/ui/mesh_builder.h"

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

    // The corners and triangles that show it, in its own space; texture coordinates run from 0 to 1 over the
    // sprite. Images of another shape override it and call Rebuild() when a setting of theirs has changed.
    virtual void BuildMesh(MeshBuilder& mesh) const;
    void Rebuild() { isBuilt = false; }
    const MeshBuilder& Mesh(); // as it will be drawn

    void Draw(DrawList& list, Look look, Color color) override;
    Vec2 WantedSize(float width) const override;
    void CopyTo(SceneObject& other) const override;

private:
    // What the mesh was built from.
    struct Source {
        const Sprite* sprite;
        Kind kind;
        bool keepsAspect, drawsCenter;
        float borderScale, fillAmount;
        FillFrom fillFrom;
        engine::Rect rect;
        Color color;
        bool operator==(const Source&) const = default;
    };
    Source Now() const;

    MeshBuilder mesh;
    Source source{};
    bool isBuilt = false;
};

// A texture in its rectangle: a camera's picture, a snapshot, paint.
class RawImage : public Graphic {
public:
    TexturePtr texture;
    engine::Rect part{0, 0, 1, 1}; // of the texture

    void Draw(DrawList& list, Look look, Color color) override;
    void CopyTo(SceneObject& other) const override;
};

} // namespace engine::ui
