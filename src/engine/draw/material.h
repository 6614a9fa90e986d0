#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/draw/texture.h"

namespace engine {

enum class Compare : uint8_t {
    Disabled,
    Never,
    Less,
    Equal,
    LessEqual,
    Greater,
    NotEqual,
    GreaterEqual,
    Always
};
enum class StencilChange : uint8_t { Keep, Zero, Replace, Increment, Decrement, Invert };

// How a drawn pixel meets the stencil buffer. The bit 0x80 belongs to the sprite masks.
struct Stencil {
    uint8_t reference = 0, readMask = 0x7f, writeMask = 0x7f;
    Compare compare = Compare::Always;        // the pixel is drawn where (reference compare buffer) holds
    StencilChange pass = StencilChange::Keep; // and then changes the buffer so
    bool operator==(const Stencil&) const = default;
};

enum class Blend : uint8_t { Opaque, Alpha, Add, Multiply };

struct DrawState {
    Blend blend = Blend::Alpha;
    bool depthTest = true;   // hidden by what stands before it and wrote depth
    bool depthWrite = false; // such things are drawn first, sorted by nothing
    bool cull = false;       // draw only triangles that turn clockwise on the screen
    bool colorWrite = true;  // off: only the stencil or depth buffer changes
    Stencil stencil;
    bool operator==(const DrawState&) const = default;
};

// A program for the graphics processor. A pass is GLSL ES 3: the body of `vec4 Pixel()`, which returns a
// premultiplied colour. It can read
//     uv, uv2, worldPosition, normal   of the place, between the triangle's corners
//     cameraPosition                   where the eye is
//     color                            its colour, premultiplied
//     _MainTex                         the main texture: the sprite's, else the material's
//     colorMatrix                      hue, saturation and brightness from the properties of the "Sprite" shader
// and everything that it names in `properties`. A corner part, the body of `vec4 Corner()`, can place the
// triangle's corners elsewhere (in clip space) than viewProjection * vec4(worldPosition, 1.0).
struct Pass {
    std::string pixel;
    std::string corner = {};
};
struct Shader {
    std::string name;
    std::string properties; // "uniform float _Progress;", and functions for the passes
    std::vector<Pass> passes;
    DrawState state = {};
    // For properties that a material doesn't set; else they are 0. A texture that isn't set reads as this
    // colour everywhere, else as white.
    std::map<std::string, Vec4, std::less<>> defaults = {};
    bool wholeTexture = false; // needs sprites' textures to run from 0 to 1, not a place in an atlas
    int number = 0;            // given by AddShader, a new one each time

    Vec4 Default(std::string_view property, Vec4 otherwise = Vec4(0)) const;
};

// A shader that has been added is there for every App of the process; the same name again replaces it.
void AddShader(Shader shader);
// Null if there is none.
const Shader* FindShader(std::string_view name);

// Shaders that are always there:
//   "Sprite"       sprites, UI, text, particles: _Color, _ColorHSV_Hue_1 (degrees), _ColorHSV_Saturation_1,
//                  _ColorHSV_Brightness_1, _Brightness, _BrightColor (all neutral by default)
//   "Figure"       the same for sprites that write depth: things can stand before and behind them
//   "Blend"        from _SourceTex to the main texture, left to right, as _Progress goes from 0 to 1;
//                  _Brightness
//   "Blur"         pass 0 along the rows, pass 1 along the columns; _TexelSize (1 / width, 1 / height)
//   "Solid"        opaque, lit, writes depth: 3D meshes; _Color
//   "StencilOnly"  isn't seen, but writes the number _Stencil (up to 127) where nothing hides it
//
// surfaces.h names those of lacquer, chrome, glass, rubber and cloth.
//
// What comes after a "StencilOnly" thing, on a canvas too, is shown only where its number stands if its own
// material has the same _Stencil and a _StencilComp of Compare::Equal; with Compare::NotEqual, only
// elsewhere.

// A shader's settings. Properties are named as in the shader; setting one that it doesn't have does nothing.
// "_Stencil", "_StencilComp", "_StencilOp", "_StencilReadMask" and "_StencilWriteMask" are the fields of
// state.stencil. Share it by its MaterialPtr, or copy it for one renderer: Renderer::OwnMaterial().
class Material {
public:
    explicit Material(std::string_view shader = "Sprite"); // an unknown one is logged and drawn as "Sprite"

    const Shader* shader;
    DrawState state; // begins as the shader's

    void SetFloat(std::string_view property, float value) { SetVector(property, {value, 0, 0, 0}); }
    void SetInt(std::string_view property, int value);
    void SetVector(std::string_view property, Vec4 value);

    void SetColor(std::string_view property, Color value) {
        SetVector(property, {value.r, value.g, value.b, value.a});
    }

    void SetTexture(std::string_view property, TexturePtr texture);

    // What was set, or else the shader's default.
    float GetFloat(std::string_view property) const { return GetVector(property).x; }
    Vec4 GetVector(std::string_view property) const;
    Color GetColor(std::string_view property) const;
    TexturePtr GetTexture(std::string_view property) const;

    // "_Color" and "_MainTex", and the part of the main texture that is shown: uv * tiling + offset.
    Color MainColor() const { return GetColor("_Color"); }
    void SetMainColor(Color c) { SetColor("_Color", c); }
    TexturePtr MainTexture() const { return GetTexture("_MainTex"); }
    void SetMainTexture(TexturePtr texture) { SetTexture("_MainTex", std::move(texture)); }
    Vec2 tiling{1, 1}, offset{0, 0};

    // Whether both draw the same; neighbours on the screen then go out in one call.
    bool LooksLike(const Material& other) const;

    struct Value {
        std::string name;
        Vec4 value{0};
        TexturePtr texture;
        bool operator==(const Value&) const = default;
    };
    // What was set, by name.
    const std::vector<Value>& Values() const { return values; }

private:
    std::vector<Value> values;
};

using MaterialPtr = std::shared_ptr<Material>;

} // namespace engine
