/*
 * Keeps one list of shaders for the process and the settings that materials make for them. A
 * Material looks its shader up by name once, copies that shader's draw state and from then on
 * stores only what differs from the defaults. Reading a property looks at the material's own
 * values first and at the shader's defaults after that. The values are sorted and hold each name
 * once, which lets LooksLike compare two materials by comparing their lists.
 */
#include "engine/draw/material.h"

#include <algorithm>
#include <memory>

#include "engine/draw/surfaces.h"
#include "engine/lists.h"
#include "engine/log.h"

namespace engine {
namespace {

// Colours are premultiplied here. That is why the sprite code multiplies the rgb of _Color by its
// alpha, and why it clamps the result to c.a: no channel may be larger than the alpha.
std::vector<Shader> BuiltIn() {
    const std::map<std::string, Vec4, std::less<>> neutral = {{"_Color", Vec4(1)},
                                                              {"_ColorHSV_Saturation_1", {1, 0, 0, 0}},
                                                              {"_ColorHSV_Brightness_1", {1, 0, 0, 0}},
                                                              {"_Brightness", {1, 0, 0, 0}},
                                                              {"_BrightColor", Vec4(1)}};
    // What sprites look like; the settings are neutral unless a material says otherwise.
    const std::string sprite =
        "vec4 c = texture(_MainTex, uv) * color * vec4(_Color.rgb * _Color.a, _Color.a);"
        "c = vec4(clamp(colorMatrix * c.rgb, 0.0, c.a), c.a);";
    // Opaque bodies write depth, so they hide each other in whatever order they are drawn.
    const DrawState solid{.blend = Blend::Opaque, .depthWrite = true, .cull = true};
    return {
        {.name = "Sprite",
         .properties = "uniform vec4 _Color;",
         .passes = {{sprite + "return c;"}},
         .defaults = neutral},
        {.name = "Figure",
         .properties = "uniform vec4 _Color;",
         .passes = {{sprite + "if (c.a < 0.04) discard; return c;"}},
         .state = {.depthWrite = true},
         .defaults = neutral},
        {.name = "Copy", .properties = "", .passes = {{"return texture(_MainTex, uv);"}}},
        {.name = "Blend",
         .properties = "uniform sampler2D _SourceTex; uniform float _Progress;",
         .passes = {{"float share = 1.0 - smoothstep(_Progress, _Progress + 0.05, uv.x);"
                     "vec4 c = mix(texture(_SourceTex, uv), texture(_MainTex, uv), share) * color;"
                     "return vec4(clamp(colorMatrix * c.rgb, 0.0, c.a), c.a);"}},
         .defaults = neutral,
         .wholeTexture = true},
        {.name = "Blur",
         .properties = "uniform vec4 _TexelSize;"
                       "vec4 Row(vec2 step) {"
                       "    vec4 sum = texture(_MainTex, uv) * 0.2270270270;"
                       "    sum += (texture(_MainTex, uv + step * 1.3846153846) +"
                       "            texture(_MainTex, uv - step * 1.3846153846)) * 0.3162162162;"
                       "    sum += (texture(_MainTex, uv + step * 3.2307692308) +"
                       "            texture(_MainTex, uv - step * 3.2307692308)) * 0.0702702703;"
                       "    return sum * color;"
                       "}",
         .passes = {{"return Row(vec2(_TexelSize.x, 0.0));"}, {"return Row(vec2(0.0, _TexelSize.y));"}}},
        {.name = "Solid",
         .properties = "uniform vec4 _Color;",
         .passes = {{"float light = 0.55 + 0.45 * max(dot(normalize(normal), normalize(vec3(-0.4, 0.8, "
                     "-0.5))), 0.0);"
                     "vec4 c = texture(_MainTex, uv) * color * _Color;"
                     "return vec4(c.rgb * light, 1.0);"}},
         .state = solid,
         .defaults = neutral},
        {.name = "StencilOnly",
         .properties = "",
         .passes = {{"if (texture(_MainTex, uv).a < 0.2) discard; return vec4(0.0);"}},
         .state = {.colorWrite = false, .stencil = {.pass = StencilChange::Replace}}},
    };
}

// Materials keep pointers into it, so a replaced shader changes in its place.
std::vector<std::unique_ptr<Shader>>& Shaders() {
    // Filled at the first call, so it is ready even for code that runs before main. The vector may
    // move its pointers when it grows, but the shaders themselves stay where they are.
    static std::vector<std::unique_ptr<Shader>> all = [] {
        std::vector<std::unique_ptr<Shader>> made;
        for (const std::vector<Shader>& some : {BuiltIn(), SurfaceShaders()}) {
            for (const Shader& s : some) {
                made.push_back(std::make_unique<Shader>(s));
                // Numbers begin at 1, as the size is read after the shader has been put in.
                made.back()->number = int(made.size());
            }
        }
        return made;
    }();
    return all;
}

// Kept in the order of their names: materials with the same settings then have equal lists.
Material::Value& Slot(std::vector<Material::Value>& values, std::string_view property) {
    // Finds the property or the place where it belongs, and puts a new entry there with a zero
    // vector and no texture. The reference is good only until the list changes again.
    auto at = std::ranges::lower_bound(values, property, {}, &Material::Value::name);
    if (at == values.end() || at->name != property)
        at = values.insert(at, {std::string(property), Vec4(0), nullptr});
    return *at;
}

} // namespace

Vec4 Shader::Default(std::string_view property, Vec4 otherwise) const {
    const auto found = defaults.find(property);
    return found == defaults.end() ? otherwise : found->second;
}

void AddShader(Shader shader) {
    // Begins at the number of shaders that were there before the first call, which is also the
    // highest number given so far. It has to count on its own: a replacement takes a new number
    // while the list stays as long as it was. With 10 shaders, replacing one gives it 11, and the
    // next new one gets 12.
    static int last = int(Shaders().size());
    shader.number = ++last;
    if (auto* known = FindIn(Shaders(), shader.name, &Shader::name))
        **known = std::move(shader);
    else
        Shaders().push_back(std::make_unique<Shader>(std::move(shader)));
}

const Shader* FindShader(std::string_view name) {
    const auto* found = FindIn(Shaders(), name, &Shader::name);
    return found ? found->get() : nullptr;
}

Material::Material(std::string_view name) : shader(FindShader(name)) {
    if (!shader) {
        LogErrorOnce("There is no shader called {}", name);
        // This one is built in and can be replaced but not removed, so the pointer isn't null from
        // here on.
        shader = FindShader("Sprite");
    }
    state = shader->state;
}

void Material::SetInt(std::string_view property, int value) {
    Stencil& stencil = state.stencil;
    // Out of range goes to the nearest end: -3 becomes 0 and 300 becomes 255.
    const auto byte = uint8_t(std::clamp(value, 0, 255));
    // The comparison and the operation are capped at the last value of their enum, so 200 turns
    // into Always or Invert and not into a value that no enumerator has. Other names fall through
    // to an ordinary property with the number in x. These five are kept in the draw state, so
    // GetFloat doesn't find them.
    if (property == "_Stencil")
        stencil.reference = byte;
    else if (property == "_StencilReadMask")
        stencil.readMask = byte;
    else if (property == "_StencilWriteMask")
        stencil.writeMask = byte;
    else if (property == "_StencilComp")
        stencil.compare = std::min(Compare(byte), Compare::Always);
    else if (property == "_StencilOp")
        stencil.pass = std::min(StencilChange(byte), StencilChange::Invert);
    else
        SetVector(property, {float(value), 0, 0, 0});
}

void Material::SetVector(std::string_view property, Vec4 value) {
    // Stored before the comparison, because an entry that stays for its texture needs the new
    // vector too.
    Slot(values, property).value = value;
    // Setting the default is as good as setting nothing: such materials are drawn with the plain ones.
    if (value != shader->Default(property)) return;
    // Setting "_Color" to red and back to white on a "Sprite" leaves no entry, just as if it had
    // never been set. An entry with a texture must stay, or the texture would be lost with it.
    std::erase_if(values, [&](const Value& v) { return v.name == property && !v.texture; });
}

void Material::SetTexture(std::string_view property, TexturePtr texture) {
    Slot(values, property).texture = std::move(texture);
}

Vec4 Material::GetVector(std::string_view property) const {
    const Value* set = FindIn(values, property, &Value::name);
    return set ? set->value : shader->Default(property);
}

Color Material::GetColor(std::string_view property) const {
    const Vec4 v = GetVector(property);
    return {v.x, v.y, v.z, v.w};
}

TexturePtr Material::GetTexture(std::string_view property) const {
    const Value* set = FindIn(values, property, &Value::name);
    // Null also if only a vector was set under this name.
    return set ? set->texture : nullptr;
}

bool Material::LooksLike(const Material& other) const {
    // Comparing the shader pointers is enough, since a name has one Shader object for good. The
    // order in which properties were set doesn't matter, as the lists are sorted.
    return this == &other || (shader == other.shader && state == other.state && tiling == other.tiling &&
                              offset == other.offset && values == other.values);
}

} // namespace engine
