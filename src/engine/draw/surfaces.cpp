/*
 * Describes the shaders of solid bodies as data: GLSL text, draw state and default values. The
 * shared functions form a chain: Albedo() takes the paint into linear light, Lit() adds
 * surroundings and a lamp, Mirrored() invents a room from the reflected ray alone, and Shown()
 * brings the sum back to screen colors. A vertex color's alpha isn't opacity here but how much sky
 * reaches the spot, which is why Albedo() divides it out, with a floor of 0.004 against division
 * by zero, and Sky() reads it.
 */
#include "engine/draw/surfaces.h"

namespace engine {

// Light is added up as it is, then gets a soft shoulder and a root. Shadows go to violet, never to black.
const char* const SurfaceFunctions = R"(
uniform vec4 _Color;
uniform float _Apart;

vec3 Normal() { return normalize(normal); }
vec3 ToEye() { return normalize(cameraPosition - worldPosition); }
float Rim(float power) { return pow(1.0 - clamp(dot(Normal(), ToEye()), 0.0, 1.0), power); }
float Sky() { return mix(color.a, 1.0, 0.7 * _Apart); }

vec3 Linear(vec3 c) { return c * c * (0.35 + 0.65 * c); }
vec3 Albedo() { return Linear(color.rgb / max(color.a, 0.004) * _Color.rgb); }

vec4 Shown(vec3 c) {
    c *= 1.12;
    c = mix(c, 1.0 - exp(-1.25 * c), smoothstep(0.35, 1.6, c));
    return vec4(sqrt(clamp(c, 0.0, 1.0)), 1.0);
}

vec3 Lit(vec3 albedo, float wrap) {
    vec3 n = Normal();
    vec3 around = mix(vec3(0.66, 0.54, 0.56),
                      n.y > 0.0 ? vec3(0.92, 0.90, 0.98) : vec3(0.42, 0.22, 0.22), abs(n.y));
    // The lamp hangs over the viewer's left shoulder: whoever goes round a body finds it lit.
    vec3 eye = ToEye();
    vec2 back = eye.xz / max(length(eye.xz), 0.001);
    vec3 toLamp = vec3(0.42 * back.y + 0.46 * back.x, 0.78, 0.46 * back.y - 0.42 * back.x);
    float sky = Sky(), lamp = max((dot(n, toLamp) + wrap) / (1.0 + wrap), 0.0);
    around *= mix(vec3(0.34, 0.17, 0.40), vec3(1.0), sky);
    return albedo * (around * 0.55 + vec3(1.12, 1.0, 0.82) * lamp * smoothstep(0.15, 0.85, sky));
}

// What no paint covers: primer, and rust, of which there is more below.
vec3 BareSheet() {
    vec3 at = worldPosition * 9.0;
    at += 0.7 * sin(at.zxy * 1.7);
    float rust = dot(sin(at), cos(at.yzx)) + 0.2 * dot(sin(at * 4.3), cos(at.zxy * 3.7)) -
                 worldPosition.y * 1.2;
    vec3 c = mix(vec3(0.80, 0.88, 0.84), vec3(0.80, 0.62, 0.47), smoothstep(0.2, 0.28, rust));
    return Linear(mix(c, vec3(0.68, 0.42, 0.30), smoothstep(0.5, 0.62, rust)));
}

// 1 between two borders, with soft edges.
float Band(float low, float high, float soft, float at) {
    return smoothstep(low - soft, low + soft, at) * smoothstep(high + soft, high - soft, at);
}

vec3 Mirrored(float blur) {
    vec3 ray = reflect(-ToEye(), Normal());
    float up = ray.y;
    blur += length(fwidth(ray)); // a pixel of a narrow edge mirrors much of the room
    vec3 wall = mix(vec3(0.50, 0.44, 0.42), vec3(0.92, 0.82, 0.70),
                    smoothstep(-0.02 - blur, 0.55 + blur, up));
    wall = mix(wall, vec3(0.50, 0.66, 0.72), smoothstep(0.35, 1.0, up));
    vec3 ground = vec3(0.46, 0.34, 0.27) * mix(1.0, 0.25, smoothstep(0.2, 0.9, -up));
    vec3 c = mix(ground, wall, smoothstep(-0.06 - blur, 0.04 + blur, up));
    // The ring of light, a thin one above it, and the posts that break them.
    // Edges of less than 0.06 would flicker.
    float height = up / max(length(ray.xz), 0.02), turn = atan(ray.x, ray.z) * 0.6366 + 0.3;
    float open = smoothstep(0.02, 0.07 + blur, abs(fract(turn) - 0.5) - 0.02);
    float light = Band(0.43, 0.52, 0.03 + blur * 0.5, height) * 8.0 +
                  Band(0.67, 0.72, 0.03 + blur * 0.5, height) * 3.5;
    return c + vec3(1.0, 0.97, 0.92) * (light * open + smoothstep(1.6, 3.5, height) * 1.5) /
                   (1.0 + blur * 6.0);
}
)";

std::vector<Shader> SurfaceShaders() {
    // For bodies that hide what is behind them. "Glass" alone does without it and sets only the
    // culling. Its pixels come out multiplied by their alpha: the color is held at or below the
    // veil, and bright reflections raise the veil, so that they stay strong on clear glass.
    const DrawState solid{.blend = Blend::Opaque, .depthWrite = true, .cull = true};
    // A std::string, so that a shader can append uniforms of its own with +. _Color and _Apart are
    // declared in it already and must not be declared again after it. "Outline" uses none of the
    // functions, leaves this text out and therefore declares _Color itself.
    const std::string common = SurfaceFunctions;
    // Paint is multiplied by _Color, so ones leave it as it is. This map serves the shaders that
    // have no other default; those with a further property or a tint, like "Rubber", write out
    // their own. Its keys have to match the uniform names in the text.
    const std::map<std::string, Vec4, std::less<>> white = {{"_Color", Vec4(1)}};
    // In "Lacquer" a slider of 0 gives painted = 1 whatever the layer texture holds; at 1, red up
    // to 0.1 shows bare sheet and from 0.75 full paint. "Polished" divides by the distance per
    // pixel, not per corner, or the image would bend across large triangles: x = 1 at distance 2
    // looks up 0.75. "Outline" cancels the distance and the matrix's vertical scale, so _Width
    // counts pixels of a picture 1080 high, whatever the distance.
    return {
        {.name = "Lacquer",
         .properties = common + "uniform sampler2D _LayerLerp; uniform float _LayerLerpSlider;",
         .passes = {{R"(
            float painted = mix(1.0, smoothstep(0.1, 0.75, texture(_LayerLerp, uv).r), _LayerLerpSlider);
            vec3 own = painted < 1.0 ? mix(BareSheet(), Albedo(), painted) : Albedo();
            float coat = (0.06 + 0.6 * Rim(4.0)) * mix(0.25, 1.0, painted) * smoothstep(0.05, 0.7, Sky());
            return Shown(Lit(own, 0.15) * 0.8 + Mirrored(0.06 + 0.3 * (1.0 - painted)) * coat);)"}},
         .state = solid,
         .defaults = {{"_Color", Vec4(1)}, {"_LayerLerp", {0, 0, 0, 1}}}},
        {.name = "Chrome",
         .properties = common,
         .passes = {{R"(
            float up = reflect(-ToEye(), Normal()).y, soft = fwidth(up);
            vec3 low = mix(vec3(0.035, 0.022, 0.06), vec3(0.50, 0.36, 0.34), smoothstep(-0.04, -0.8, up));
            vec3 high = mix(vec3(1.25, 1.18, 1.08), vec3(0.24, 0.42, 0.66), smoothstep(0.1, 0.8, up));
            vec3 c = mix(low, high, smoothstep(-soft, 0.07 + soft, up)) +
                     max(Mirrored(0.03) - 1.2, 0.0) * 0.4;
            return Shown(c * Albedo() * mix(0.3, 1.0, Sky()));)"}},
         .state = solid,
         .defaults = white},
        {.name = "Glass",
         .properties = common,
         .passes = {{R"(
            float edge = 0.05 + 0.7 * Rim(4.0);
            float at = fract((worldPosition.x + worldPosition.y * 0.8 + worldPosition.z * 0.3) * 0.9);
            float streaks = Band(0.31, 0.46, 0.01, at) + Band(0.53, 0.58, 0.01, at);
            vec3 light = Mirrored(0.02) * edge + vec3(0.015, 0.028, 0.031) + 0.22 * streaks;
            vec3 c = Shown(light).rgb * _Color.rgb;
            float veil = clamp(max(0.1 + 0.5 * edge, 0.9 * max(c.r, max(c.g, c.b))), 0.0, 1.0) * _Color.a;
            return vec4(min(c * _Color.a, vec3(veil)), veil);)"}},
         .state = {.cull = true},
         .defaults = white},
        {.name = "Rubber",
         .properties = common,
         .passes = {{R"(
            return Shown(Lit(Albedo(), 0.4) + vec3(0.15, 0.135, 0.18) * Rim(3.0) * Sky());)"}},
         .state = solid,
         .defaults = {{"_Color", {0.35f, 0.32f, 0.4f, 1}}}},
        {.name = "Polished",
         .properties = common + "uniform sampler2D _Mirror;",
         .passes = {{.pixel = R"(
            vec2 at = vec2(uv.x, -uv.y) / uv2.x * 0.5 + 0.5;
            vec4 image = vec4(0.0);
            for (int i = 0; i < 4; i++)
                image += texture(_Mirror, at + vec2(i & 1, i >> 1) * 0.004 - 0.002) * 0.25;
            vec3 own = Shown(Lit(Albedo(), 0.4)).rgb;
            return vec4(mix(own, image.rgb, image.a * (0.17 + 0.3 * Rim(4.0))), 1.0);)",
                     .corner = R"(
            vec4 at = viewProjection * vec4(worldPosition, 1.0);
            uv = at.xy; // the place on the screen, to be divided by the distance
            uv2 = at.ww;
            return at;)"}},
         .state = solid,
         .defaults = {{"_Color", Vec4(1)}, {"_Mirror", Vec4(0)}}},
        {.name = "Cloth",
         .properties = common,
         .passes = {{R"(
            return Shown(Lit(Albedo(), 0.5) + Albedo() * Rim(2.5) * 0.5 * Sky());)"}},
         .state = solid,
         .defaults = white},
        {.name = "Outline",
         .properties = "uniform vec4 _Color; uniform float _Width;",
         .passes = {{.pixel = R"(
            vec3 own = color.rgb / max(color.a, 0.004) * _Color.rgb;
            return vec4(mix(vec3(0.17, 0.10, 0.25), own * vec3(0.42, 0.30, 0.42), 0.55), 1.0);)",
                     .corner = R"(
            vec4 at = viewProjection * vec4(worldPosition, 1.0);
            // The same width whether near or far, and a little behind the body, or it would break through.
            float height = length(vec3(viewProjection[0].y, viewProjection[1].y, viewProjection[2].y));
            vec3 beside = worldPosition + normalize(normal) * (_Width * at.w / height * 2.0 / 1080.0);
            at = viewProjection * vec4(beside, 1.0);
            at.z += 0.0006 * min(at.w, 1.0);
            return at;)"}},
         .state = solid,
         .defaults = {{"_Color", Vec4(1)}, {"_Width", Vec4(2)}}},
    };
}

} // namespace engine
