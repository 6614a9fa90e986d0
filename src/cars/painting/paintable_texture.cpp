/*
 * Paints bodies on the graphics card by drawing their meshes unfolded, so that each pixel of a
 * mask stands for a place on a surface. ClearToColor comes first, since it prepares both the mask
 * and the map of covered pixels that RenderSphere needs. Each dab is blended into the mask and
 * then spread over the edges, and the bodies' materials read that same mask. For progress, the
 * mask is drawn once more into a small texture whose pixels are counted.
 */
#include "cars/painting/paintable_texture.h"

#include <stdexcept>

#include "engine/app.h"

namespace ZVMatch3 {

using engine::Color;
using engine::Material;
using engine::RenderTexture;
using engine::Vec4;

namespace {

// Each shader has one material for the whole run.
Material& MaterialOf(const std::string& shader) {
    struct Materials {
        std::map<std::string, engine::MaterialPtr> all;
    };
    // A reference into the map, so the assignment below fills the entry. If the shader is missing
    // the entry stays empty, and the next call looks for it again.
    engine::MaterialPtr& material = engine::App::Get().Own<Materials>().all[shader];
    if (!material) {
        if (!engine::FindShader(shader)) throw std::runtime_error("Failed to find shader called: " + shader);
        material = std::make_shared<Material>(shader);
    }
    return *material;
}

// The shaders multiply uv by x and uv2 by y and add them, so exactly one set of coordinates
// remains.
Vec4 IndexToVector(ZVPaintableMesh::UVIndex index) {
    return index == ZVPaintableMesh::UVIndex::UV0 ? Vec4(1, 0, 0, 0) : Vec4(0, 1, 0, 0);
}

} // namespace

// Has to run before the first clearing, dab or count, because MaterialOf throws for a shader that
// is not registered.
void AddPaintShaders() {
    const engine::DrawState flat{.blend = engine::Blend::Opaque, .depthTest = false};
    // Where a body's place lies on the mask: corners and pixels both ask for it.
    const std::string channel = "uniform vec4 _Channel;", onMask = "(_Channel.x * uv + _Channel.y * uv2)";
    // Texture coordinates from 0 to 1 become clip positions from -1 to 1, so 0.25 lands at -0.5.
    // The mesh is thus drawn flat across the whole target.
    const std::string unfold = "return vec4(" + onMask + " * 2.0 - 1.0, 0.0, 1.0);";
    engine::AddShader({.name = "ZVPaintableTexture/MarkIslands",
                       .properties = channel + "uniform vec4 _Color;",
                       .passes = {{"return _Color;", unfold}},
                       .state = flat});
    // Green is what is covered, red what is painted of it.
    engine::AddShader(
        {.name = "ZVPaintableTexture/Count",
         .properties = channel + "uniform sampler2D _Texture;",
         .passes = {{"return vec4(texture(_Texture, " + onMask + ").r, 1.0, 0.0, 1.0);", unfold}},
         .state = flat});
    // With a brush size of 2 and a hardness of 0.5, paint is full up to a distance of 1, half at
    // 1.5 and gone at 2. What lies outside keeps the colour read from the copy.
    engine::AddShader(
        {.name = "ZVPaintableTexture/Sphere",
         .properties = channel + "uniform sampler2D _Texture; uniform vec4 _Position; uniform vec4 _Color;"
                                 "uniform float _BrushSize; uniform float _BrushHardness;",
         .passes = {{"float away = distance(worldPosition, _Position.xyz);"
                     "float paint = 1.0 - smoothstep(_BrushSize * _BrushHardness, _BrushSize, away);"
                     "return mix(texture(_Texture, " +
                         onMask + "), _Color, paint);",
                     unfold}},
         .state = flat});
    // The bodies' edges read a little beyond what they cover: there, the nearest paint is repeated.
    engine::AddShader({.name = "ZVPaintableTexture/FixIslandEdges",
                       .properties = "uniform sampler2D _IlsandMap; uniform vec4 _TexelSize;",
                       .passes = {{R"(
            if (texture(_IlsandMap, uv).r > 0.5) return texture(_MainTex, uv);
            vec4 sum = vec4(0.0);
            float count = 0.0;
            for (int y = -1; y <= 1; y++)
                for (int x = -1; x <= 1; x++) {
                    vec2 at = uv + vec2(x, y) * _TexelSize.xy;
                    float covered = step(0.5, texture(_IlsandMap, at).r);
                    sum += texture(_MainTex, at) * covered;
                    count += covered;
                }
            return count > 0.0 ? sum / count : texture(_MainTex, uv);)"}},
                       .state = flat});
}

// ---- one mask

const engine::RenderTexturePtr& ZVPaintableTexture::Mask() {
    // The size is read only here, so a changed imageSize takes effect after the next release.
    if (!renderTexture) renderTexture = std::make_shared<RenderTexture>(imageSize.x, imageSize.y);
    return renderTexture;
}

void ZVPaintableTexture::DrawOn(RenderTexture& target, Material& material) const {
    for (const auto& mesh : meshes) {
        const auto body = mesh->Body();
        if (mesh->ignoreForRendering || !body || !body->mesh) continue;
        // The material is shared by all meshes of the loop, so the channel has to be set anew
        // before each draw.
        material.SetVector("_Channel", IndexToVector(mesh->uvIndex));
        engine::DrawMesh(*body->mesh, mesh->object->LocalToWorld(), material, target);
    }
}

void ZVPaintableTexture::ClearToColor(Color color) {
    engine::Fill(*Mask(), color);
    if (!islandMapTexture) islandMapTexture = std::make_shared<RenderTexture>(imageSize.x, imageSize.y);
    // Starts out empty, so that only pixels drawn by a body get the red that the edge shader tests
    // against 0.5.
    engine::Fill(*islandMapTexture, engine::Clear);
    Material& mark = MaterialOf("ZVPaintableTexture/MarkIslands");
    mark.SetColor("_Color", {1, 0, 0, 1});
    DrawOn(*islandMapTexture, mark);
}

void ZVPaintableTexture::RenderSphere(const ZVPSphereCommand::Params& dab) {
    RenderTexture& mask = *Mask();
    const engine::RenderTexturePtr copy = engine::TemporaryTexture(mask.width, mask.height);
    // The shader reads the old paint while it writes the new, and a texture cannot reliably be
    // both source and target of one draw.
    engine::Blit(&mask, *copy);

    Material& sphere = MaterialOf("ZVPaintableTexture/Sphere");
    sphere.SetVector("_Position", Vec4(dab.worldPosition, 0));
    sphere.SetFloat("_BrushSize", dab.brushSize);
    sphere.SetFloat("_BrushHardness", dab.brushHardness);
    sphere.SetColor("_Color", dab.brushColor);
    sphere.SetTexture("_Texture", copy);
    DrawOn(mask, sphere);
    // The material lives for the whole run and would otherwise go on holding the temporary
    // texture.
    sphere.SetTexture("_Texture", nullptr);

    // Copied a second time, so that the edges are filled from paint that includes this dab.
    engine::Blit(&mask, *copy);
    Material& fix = MaterialOf("ZVPaintableTexture/FixIslandEdges");
    const auto width = float(mask.width), height = float(mask.height);
    fix.SetVector("_TexelSize", {1 / width, 1 / height, width, height});
    fix.SetTexture("_IlsandMap", islandMapTexture);
    engine::Blit(copy.get(), mask, &fix);
    fix.SetTexture("_IlsandMap", nullptr);
}

float ZVPaintableTexture::PaintInPercentage() {
    const engine::RenderTexturePtr count = engine::TemporaryTexture(countImageSize.x, countImageSize.y);
    // Black has no green, so pixels that no body covers are left out of the count.
    engine::Fill(*count, engine::Black);
    Material& counting = MaterialOf("ZVPaintableTexture/Count");
    counting.SetTexture("_Texture", Mask());
    DrawOn(*count, counting);
    counting.SetTexture("_Texture", nullptr);

    int covered = 0, painted = 0;
    for (const engine::Color32& pixel : engine::ReadPixels(*count).data) {
        if (pixel.g < 128) continue;
        covered++;
        // Only red counts, and anything above 8 of 255, about 3 percent, is painted. The clearing
        // colour therefore needs a red near 0 and the brush a red above that.
        if (pixel.r > 8) painted++;
    }
    // Nothing covered gives 0, so a texture without drawable bodies never counts as painted.
    return covered > 0 ? float(painted) / float(covered) : 0;
}

// ---- what the bodies show of it

void ZVPaintableTexture::ShowOnMaterials(const engine::TexturePtr& mask, float slider) {
    // Bodies with ignoreForRendering are included here: they add nothing to the mask but still
    // show it.
    for (const auto& mesh : meshes) {
        const auto body = mesh->Body();
        if (!body || !body->mesh) continue;
        for (size_t i = 0; i < body->mesh->triangles.size(); i++) {
            Material& material = body->OwnMaterial(i);
            material.SetTexture("_LayerLerp", mask);
            material.SetFloat("_LayerLerpSlider", slider);
        }
    }
}

void ZVPaintableTexture::ApplyRenderTextureToMaterials() { ShowOnMaterials(Mask(), 1); }

// Without a mask all of it shows as painted.
void ZVPaintableTexture::RemoveRenderTextureFromMaterials() { ShowOnMaterials(nullptr, 0); }

// Both go together, and only ClearToColor makes the map of covered pixels again.
void ZVPaintableTexture::ReleaseRenderTexture() { renderTexture = islandMapTexture = nullptr; }

// ---- a step of painting

void PaintTransformation::ClearTexturesToColor(Color color) {
    for (const auto& texture : paintableTextures) {
        texture->ClearToColor(color);
        // The materials get the texture itself, so later dabs show without another call until it
        // is released.
        texture->ApplyRenderTextureToMaterials();
    }
}

void PaintTransformation::RenderSphere(const ZVPSphereCommand::Params& dab) {
    for (const auto& texture : paintableTextures) texture->RenderSphere(dab);
}

float PaintTransformation::FillPercent() const {
    if (paintableTextures.empty()) return 1;
    float sum = 0;
    for (const auto& texture : paintableTextures) sum += texture->PaintInPercentage();
    // A plain average that ignores size: one texture at 1 and one at 0.5 give 0.75.
    return sum / float(paintableTextures.size());
}

void PaintTransformation::ReleaseAll() {
    for (const auto& texture : paintableTextures) {
        // Taken off the materials first, as they would otherwise keep showing a mask that is no
        // longer painted.
        texture->RemoveRenderTextureFromMaterials();
        texture->ReleaseRenderTexture();
    }
}

} // namespace ZVMatch3
