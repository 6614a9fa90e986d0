#pragma once

#include "core/basics/int_vector2.h"
#include "engine/component.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/render_texture.h"

// Bodies that are sprayed by finger. A mask, laid out as their texture coordinates are, holds what is
// painted; a dab is a ball in the world, and whatever of a body lies in it gets paint.
namespace ZVMatch3 {

class ZVPaintableMesh : public engine::Component {
public:
    enum class UVIndex { UV0 = 0, UV1 = 1 };
    UVIndex uvIndex = UVIndex::UV0;  // which coordinates place it on the mask
    bool ignoreForRendering = false; // it only shows the mask

    engine::Ref<engine::MeshRenderer> Body() const { return object->Get<engine::MeshRenderer>(); }
};

struct ZVPSphereCommand {
    struct Params {
        engine::Vec3 worldPosition{0};
        engine::Color brushColor;
        float brushSize = 0, brushHardness = 0; // radius; the share of it that gets all of the colour
    };
};

class ZVPaintableTexture : public engine::Component {
public:
    game::IntVector2 imageSize{128, 128};
    game::IntVector2 countImageSize{64, 64}; // in which the painted share is counted
    std::vector<engine::Ref<ZVPaintableMesh>> meshes;

    void ClearToColor(engine::Color color); // first, and after each release
    void RenderSphere(const ZVPSphereCommand::Params& dab);
    float PaintInPercentage(); // of what the bodies cover, from 0 to 1

    void ApplyRenderTextureToMaterials();
    void RemoveRenderTextureFromMaterials();
    void ReleaseRenderTexture();
    void Destroyed() override { ReleaseRenderTexture(); }

private:
    const engine::RenderTexturePtr& Mask(); // made when it is first needed
    // Lays every body out on a texture, as a shader wants it.
    void DrawOn(engine::RenderTexture& target, engine::Material& material) const;
    void ShowOnMaterials(const engine::TexturePtr& mask, float slider);

    engine::RenderTexturePtr renderTexture;    // the mask
    engine::RenderTexturePtr islandMapTexture; // where it is covered
};

// One step of painting: all that is sprayed together.
class PaintTransformation : public engine::Component {
public:
    std::vector<engine::Ref<ZVPaintableTexture>> paintableTextures;

    void ClearTexturesToColor(engine::Color color);
    void RenderSphere(const ZVPSphereCommand::Params& dab);
    float FillPercent() const; // 1 if there is nothing to paint
    void ReleaseAll();
};

// The shaders that do it, as the app starts.
void AddPaintShaders();

} // namespace ZVMatch3
