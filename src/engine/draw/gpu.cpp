/*
 * Carries batches of triangles to OpenGL through one context, made by OpenWindow or by the first
 * drawing. A frame goes through Send, which fills the shared vertex buffer, then Draw for each
 * view, which uploads that view's indices and walks its batches: Use sets state, program, uniforms
 * and textures, Scissor clips, DrawTriangles makes the call. DrawNow and Cover take the same way
 * through Use for single pieces of work. Loose triangles given to DrawNow overwrite the shared
 * vertex buffer, so a list must be sent again before a later Draw. Vertex array 0 with the two
 * stream buffers is the resting state that functions here expect and restore.
 */
#include "engine/draw/gpu.h"

#include <SDL2/SDL.h>
#include <algorithm>
#include <cstddef>
#include <cstdlib>
#include <epoxy/gl.h>
#include <map>

#include "engine/draw/mesh_pour.h"
#include "engine/draw/resting_mesh.h"
#include "engine/log.h"

namespace engine::gpu {

// Running totals that DrawTriangles alone raises here; clearing isn't counted.
Work work;

namespace {

SDL_Window* window = nullptr; // what the player sees; none without a display
// Set with the first context, shown or not. If that one was hidden, window stays null and
// OpenWindow returns false from then on.
bool isReady = false;
// Both are refilled for each use and belong with vertex array 0.
GLuint vertexBuffer, indexBuffer;

// The highest stencil bit is kept for sprite masks, which leaves 0x7f to the materials' own
// stencil values.
constexpr uint8_t MaskBit = 0x80;

bool MakeContext(const char* title, int width, int height, bool isShown) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    const Uint32 flags = SDL_WINDOW_OPENGL | (isShown ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : 0);
    SDL_Window* made =
        SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
    if (!made || !SDL_GL_CreateContext(made)) return false;
    if (isShown) window = made;
    isReady = true;

    // Needs the context that was just made current. Its attributes are recorded in vertex array 0,
    // which is bound by default, and so is the index buffer bound below.
    vertexBuffer = NewVertexBuffer();
    glGenBuffers(1, &indexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    // Clockwise triangles are fronts, the ones that stay when a state culls. OpenGL's default is
    // the other way round.
    glFrontFace(GL_CW);
    // Rows read back from a framebuffer follow each other without gaps; by default each would be
    // padded to a multiple of four bytes.
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    // A driver may give a window that would lighten all colours once more.
    if (epoxy_has_gl_extension("GL_EXT_sRGB_write_control")) glDisable(GL_FRAMEBUFFER_SRGB_EXT);
    return true;
}

// Binds the buffers of what is sent anew in each frame.
void BindStreams() {
    // A vertex array remembers its index buffer, so binding 0 brings indexBuffer back too. The
    // GL_ARRAY_BUFFER binding is not part of it and has to be set by itself.
    glBindVertexArray(0);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
}

// What is read where a material has no texture.
const Texture& Plain(Vec4 value) {
    // The key is the colour's four bytes, so values that round to the same bytes share one texture
    // of a single pixel. The map owns the textures until the process ends, which keeps returned
    // references valid. Alpha is widened before its shift because 255 << 24 doesn't fit an int.
    const Color32 color = Color{value.x, value.y, value.z, value.w};
    static std::map<uint32_t, std::unique_ptr<Texture>> all;
    std::unique_ptr<Texture>& texture = all[color.r | color.g << 8 | color.b << 16 | uint32_t(color.a) << 24];
    if (!texture) texture = std::make_unique<Texture>(Pixels(1, 1, color));
    return *texture;
}

// ---- programs

struct Program {
    struct Uniform {
        std::string name;
        GLint place;
        GLenum type;
    };
    GLuint name = 0;
    // A place is -1 where the linked program doesn't use the uniform. OpenGL ignores values set at
    // -1, so only those that cost something to compute are tested for it in Use.
    GLint viewProjection, cameraPosition, toWorld, normalToWorld, tiling, colorMatrix, mainTexture;
    std::vector<Uniform> properties;
};

// Has to come first in both sources, since nothing but blanks and comments may precede #version.
// The common precision also matters: uniforms declared in both parts must agree in it or the
// program doesn't link.
constexpr const char* Head = R"(#version 300 es
precision highp float;
precision highp int;
)";

// The locations are those that NewVertexBuffer gives its attributes; change both together.
constexpr const char* CornerHead = R"(
layout(location = 0) in vec3 inPosition;
layout(location = 1) in vec4 inColor;
layout(location = 2) in vec2 inUv;
layout(location = 3) in vec2 inUv2;
layout(location = 4) in vec4 inNormal;
uniform mat4 viewProjection;
uniform vec3 cameraPosition;
uniform mat4 toWorld;
uniform mat3 normalToWorld;
uniform vec4 tiling;
uniform mat3 colorMatrix;
uniform sampler2D _MainTex;
out vec2 uv;
out vec2 uv2;
out vec4 color;
out vec3 worldPosition;
out vec3 normal;
)";

// Colours leave here multiplied by their alpha, as the blending in Apply expects: white at half
// alpha becomes (0.5, 0.5, 0.5, 0.5). Corner() is called last, so that a pass's own code can read
// uv, color, worldPosition and normal already set.
constexpr const char* CornerMain = R"(
void main() {
    uv = inUv * tiling.xy + tiling.zw;
    uv2 = inUv2;
    color = vec4(inColor.rgb * inColor.a, inColor.a);
    worldPosition = (toWorld * vec4(inPosition, 1.0)).xyz;
    normal = normalToWorld * inNormal.xyz;
    gl_Position = Corner();
}
)";

// The inputs must match the outputs of CornerHead in name and type.
constexpr const char* PixelHead = R"(
in vec2 uv;
in vec2 uv2;
in vec4 color;
in vec3 worldPosition;
in vec3 normal;
uniform vec3 cameraPosition;
uniform mat3 colorMatrix;
uniform sampler2D _MainTex;
out vec4 result;
)";

// A mistake in a shader is logged and not thrown; the name is returned all the same, so Build runs
// to its end.
GLuint Compile(GLenum kind, const std::string& source, const std::string& name) {
    const GLuint part = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(part, 1, &text, nullptr);
    glCompileShader(part);
    GLint isRight = 0;
    glGetShaderiv(part, GL_COMPILE_STATUS, &isRight);
    if (!isRight) {
        char why[2000] = "";
        glGetShaderInfoLog(part, sizeof why, nullptr, why);
        LogErrorOnce("The shader {} is not right: {}", name, why);
    }
    return part;
}

// All that the corners' part gets of the properties: their functions may read what only the pixels' part has.
std::string UniformsIn(const std::string& properties) {
    // Copies from each "uniform" through the next semicolon: "uniform float _A; float F() { ... }"
    // gives only "uniform float _A;". Functions stay out because they may use inputs that exist
    // for pixels alone.
    std::string uniforms;
    for (size_t at = properties.find("uniform"); at != std::string::npos;
         at = properties.find("uniform", at + 1))
        uniforms += properties.substr(at, properties.find(';', at) - at + 1) + "\n";
    return uniforms;
}

// A pass holds only the bodies of Corner() and Pixel(), each of which must return a vec4. Without
// a corner body, the world position is simply projected.
Program Build(const std::string& name, const std::string& properties, const Pass& pass) {
    const std::string corner =
        pass.corner.empty() ? "return viewProjection * vec4(worldPosition, 1.0);" : pass.corner;
    GLuint parts[] = {Compile(GL_VERTEX_SHADER,
                              std::string(Head) + CornerHead + UniformsIn(properties) + "vec4 Corner() {" +
                                  corner + "}" + CornerMain,
                              name),
                      Compile(GL_FRAGMENT_SHADER,
                              std::string(Head) + PixelHead + properties + "\nvec4 Pixel() {" + pass.pixel +
                                  "}\nvoid main() { result = Pixel(); }\n",
                              name)};
    Program made;
    made.name = glCreateProgram();
    for (GLuint part : parts) glAttachShader(made.name, part);
    glLinkProgram(made.name);
    // They are only marked here: OpenGL keeps attached shaders until the program itself goes.
    for (GLuint part : parts) glDeleteShader(part);

    made.viewProjection = glGetUniformLocation(made.name, "viewProjection");
    made.cameraPosition = glGetUniformLocation(made.name, "cameraPosition");
    made.toWorld = glGetUniformLocation(made.name, "toWorld");
    made.normalToWorld = glGetUniformLocation(made.name, "normalToWorld");
    made.tiling = glGetUniformLocation(made.name, "tiling");
    made.colorMatrix = glGetUniformLocation(made.name, "colorMatrix");
    made.mainTexture = glGetUniformLocation(made.name, "_MainTex");
    GLint count = 0;
    glGetProgramiv(made.name, GL_ACTIVE_UNIFORMS, &count);
    // Asks the linked program instead of reading the source, so properties that the pass doesn't
    // use are left out and cost nothing in SetProperties.
    for (GLint i = 0; i < count; i++) {
        char text[128];
        GLint size;
        GLenum type;
        glGetActiveUniform(made.name, i, sizeof text, nullptr, &size, &type, text);
        // The leading underscore tells a material's properties from the uniforms set by Use.
        // _MainTex is excepted because a look's own texture can take its place.
        if (text[0] == '_' && std::string_view(text) != "_MainTex")
            made.properties.push_back({text, glGetUniformLocation(made.name, text), type});
    }
    return made;
}

// Builds a program on first use and keeps it under the shader's number and pass. A pass out of
// range becomes the nearest: 5 of three passes gives 2. The shader must have at least one pass.
Program& ProgramOf(const Shader& shader, int pass) {
    static std::map<std::pair<int, int>, Program> all;
    pass = std::clamp<int>(pass, 0, int(shader.passes.size()) - 1);
    const auto [found, isNew] = all.try_emplace({shader.number, pass});
    if (isNew) found->second = Build(shader.name, shader.properties, shader.passes[pass]);
    return found->second;
}

// Plain sprites, texts and UI need none of what the "Sprite" shader can do, and there is most of them.
const Shader& PlainShader() {
    static const Shader plain{
        .name = "plain", .properties = "", .passes = {{"return texture(_MainTex, uv) * color;"}}};
    return plain;
}

// Turns the hue about the axis from black to white, stretches the distance from it, then scales each channel.
glm::mat3 ColorMatrix(const Material& m) {
    // With hue 0 and saturation 1, c is 1 and s is 0, and the turn is the identity to within
    // 0.001. With saturation 0 both are 0, and each channel becomes 0.299 r + 0.587 g + 0.114 b, a
    // grey. glm fills by columns, so each line of numbers below tells what one input channel adds
    // to the three results.
    const float hue = glm::radians(m.GetFloat("_ColorHSV_Hue_1"));
    const float saturation = m.GetFloat("_ColorHSV_Saturation_1");
    const float c = saturation * std::cos(hue), s = saturation * std::sin(hue);
    // Rows of the hue turn in the colour space of analogue television, where brightness stands apart.
    const glm::mat3 turn(
        0.299f + 0.701f * c + 0.168f * s, 0.299f - 0.299f * c - 0.328f * s, 0.299f - 0.300f * c + 1.250f * s,
        0.587f - 0.587f * c + 0.330f * s, 0.587f + 0.413f * c + 0.035f * s, 0.587f - 0.588f * c - 1.050f * s,
        0.114f - 0.114f * c - 0.497f * s, 0.114f - 0.114f * c + 0.292f * s, 0.114f + 0.886f * c - 0.203f * s);
    Vec4 bright =
        m.GetVector("_BrightColor") * (m.GetFloat("_Brightness") * m.GetFloat("_ColorHSV_Brightness_1"));
    glm::mat3 scale(0);
    for (int i = 0; i < 3; i++) scale[i][i] = bright[i];
    // The right factor works first: the hue is turned before the channels are scaled.
    return scale * turn;
}

// ---- state

constexpr GLenum Comparisons[] = {GL_ALWAYS,  GL_NEVER,    GL_LESS,   GL_EQUAL, GL_LEQUAL,
                                  GL_GREATER, GL_NOTEQUAL, GL_GEQUAL, GL_ALWAYS};
// Indexed, like Comparisons, by the enum's number, so the order must follow the enum's.
constexpr GLenum Changes[] = {GL_KEEP, GL_ZERO, GL_REPLACE, GL_INCR, GL_DECR, GL_INVERT};

void Switch(GLenum what, bool on) {
    if (on)
        glEnable(what);
    else
        glDisable(what);
}

// Joins a material's stencil test with the sprite masks. A mask's shape writes only MaskBit and
// leaves the lower seven bits alone.
Stencil Masked(Stencil stencil, Masking masking) {
    if (masking == Masking::None) return stencil;
    if (masking == Masking::Shape)
        return {
            .reference = MaskBit, .readMask = MaskBit, .writeMask = MaskBit, .pass = StencilChange::Replace};
    // The masks' bit is tested beside the others: only "equal" can ask for both at once.
    const bool isInside = masking == Masking::VisibleInside;
    // A material that compares in another way than "equal" loses its own test here, and the mask
    // bit alone decides. With "equal", reference 3 and read mask 0xff, inside a mask asks for 0x83
    // and outside for 0x03.
    const bool alone = stencil.compare != Compare::Equal;
    stencil.reference = (alone ? 0 : stencil.reference & 0x7f) | (isInside ? MaskBit : 0);
    stencil.readMask = (alone ? 0 : stencil.readMask) | MaskBit;
    stencil.compare = Compare::Equal;
    return stencil;
}

// Sets each state it governs anew, so a call doesn't depend on the one before. The exception is
// the stencil's details, which stay as they were while the test is off.
void Apply(const DrawState& s, Masking masking) {
    switch (s.blend) {
    // Colours already hold their alpha, hence GL_ONE as the source factor: white at half alpha
    // over 0.2 gives 0.5 + 0.5 * 0.2 = 0.6.
    case Blend::Opaque: glBlendFunc(GL_ONE, GL_ZERO); break;
    case Blend::Alpha: glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA); break;
    // Adding and multiplying keep the target's alpha, by the factors zero and one.
    case Blend::Add: glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE); break;
    // Gives source * target + target * (1 - alpha). White at any alpha changes nothing, and black
    // at half alpha halves the target.
    case Blend::Multiply: glBlendFuncSeparate(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE); break;
    }
    Switch(GL_BLEND, s.blend != Blend::Opaque);
    // OpenGL writes no depth while the test is off, so a state that only writes turns it on too,
    // with a comparison that lets everything pass.
    Switch(GL_DEPTH_TEST, s.depthTest || s.depthWrite);
    glDepthFunc(s.depthTest ? GL_LEQUAL : GL_ALWAYS);
    glDepthMask(s.depthWrite);
    Switch(GL_CULL_FACE, s.cull);
    glColorMask(s.colorWrite, s.colorWrite, s.colorWrite, s.colorWrite);

    const Stencil stencil = Masked(s.stencil, masking);
    // A stencil that passes everywhere still has to be on if it changes the stored value.
    const bool isUsed = (stencil.compare != Compare::Always && stencil.compare != Compare::Disabled) ||
                        stencil.pass != StencilChange::Keep;
    Switch(GL_STENCIL_TEST, isUsed);
    if (!isUsed) return;
    glStencilFunc(Comparisons[int(stencil.compare)], stencil.reference, stencil.readMask);
    glStencilMask(stencil.writeMask);
    glStencilOp(GL_KEEP, GL_KEEP, Changes[int(stencil.pass)]);
}

struct Eye {
    Mat4 viewProjection;
    Vec3 position{0};
};

// Unit 0 stays with the main texture, so the other samplers count from 1.
void SetProperties(const Program& program, const Material& material) {
    GLint unit = 1;
    for (const Program::Uniform& u : program.properties) {
        if (u.type == GL_SAMPLER_2D) {
            const TexturePtr t = material.GetTexture(u.name);
            // Ready may bind while it sends, so it runs while unit 0 is active; otherwise it could
            // disturb a unit that already has its texture. A missing texture is replaced by one
            // pixel of the shader's default, or white.
            const GLuint name = t ? t->Ready() : Plain(material.shader->Default(u.name, Vec4(1))).Ready();
            glActiveTexture(GL_TEXTURE0 + unit);
            glBindTexture(GL_TEXTURE_2D, name);
            glActiveTexture(GL_TEXTURE0);
            glUniform1i(u.place, unit++);
            continue;
        }
        // Numbers are all kept as four floats, of which the uniform's type takes the first few. An
        // int drops the fraction: 2.9 becomes 2.
        const Vec4 value = material.GetVector(u.name);
        switch (u.type) {
        case GL_FLOAT: glUniform1f(u.place, value.x); break;
        case GL_FLOAT_VEC2: glUniform2f(u.place, value.x, value.y); break;
        case GL_FLOAT_VEC3: glUniform3f(u.place, value.x, value.y, value.z); break;
        case GL_FLOAT_VEC4: glUniform4fv(u.place, 1, &value[0]); break;
        case GL_INT: glUniform1i(u.place, GLint(value.x)); break;
        default: break;
        }
    }
}

// Everything a call needs but the triangles.
void Use(const Look& look, int pass, const Eye& eye, const Mat4& toWorld = Mat4(1)) {
    // May be null: then the default state and the plain shader serve.
    const Material* m = look.material;
    static const DrawState plainState;
    Apply(m ? m->state : plainState, look.masking);

    // Textures are sent before they are bound: sending binds too.
    const TexturePtr ofMaterial = m && !look.texture ? m->MainTexture() : nullptr;
    // The look's texture goes before the material's, and white is the last resort. ofMaterial
    // holds the material's texture alive until the end of the call.
    const Texture* texture = look.texture ? look.texture : ofMaterial.get();
    if (!texture) texture = &Plain(Vec4(1));
    texture->Ready();

    const Program& program = ProgramOf(m ? *m->shader : PlainShader(), pass);
    glUseProgram(program.name);
    glUniformMatrix4fv(program.viewProjection, 1, GL_FALSE, &eye.viewProjection[0][0]);
    glUniform3fv(program.cameraPosition, 1, &eye.position[0]);
    glUniformMatrix4fv(program.toWorld, 1, GL_FALSE, &toWorld[0][0]);
    if (program.normalToWorld >= 0) {
        const glm::mat3 turn = NormalMatrix(toWorld);
        glUniformMatrix3fv(program.normalToWorld, 1, GL_FALSE, &turn[0][0]);
    }
    // Scale in xy and offset in zw, as CornerMain reads them.
    const Vec4 tiling = m ? Vec4(m->tiling.x, m->tiling.y, m->offset.x, m->offset.y) : Vec4(1, 1, 0, 0);
    glUniform4fv(program.tiling, 1, &tiling[0]);
    if (program.colorMatrix >= 0) {
        const glm::mat3 matrix = m ? ColorMatrix(*m) : glm::mat3(1);
        glUniformMatrix3fv(program.colorMatrix, 1, GL_FALSE, &matrix[0][0]);
    }
    if (m) SetProperties(program, *m);
    glUniform1i(program.mainTexture, 0);
    // Comes after SetProperties, which can leave another texture bound to unit 0 when it sends
    // one.
    glBindTexture(GL_TEXTURE_2D, texture->Ready());
}

// Lets only what lies in a clip area be drawn; -1: all.
void Scissor(const DrawList& list, int clip, const View& view) {
    Switch(GL_SCISSOR_TEST, clip >= 0);
    if (clip < 0) return;
    // From the projection's -1 to 1 into pixels: x = 0.5 in a view 800 wide gives (0.25 + 0.5) *
    // 800 = 600.
    const auto toPixels = [&](Vec3 corner) {
        const Vec4 p = view.viewProjection * Vec4(corner, 1);
        return (Vec2(p) / p.w * 0.5f + 0.5f) * Vec2(view.width, view.height);
    };
    const DrawList::ClipArea& area = list.Clips()[clip];
    const Vec2 a = toPixels(area.lowerLeft), b = toPixels(area.upperRight);
    // The clamp keeps far corners within what an int holds.
    const auto pixel = [](float v) { return int(std::lround(Clamp(v, -1e6f, 1e6f))); };
    // A camera can turn or mirror the area, so lower left need not stay lower left on the screen.
    // The size is taken between rounded edges, so areas that share an edge neither overlap nor
    // leave a gap.
    const int x = pixel(std::min(a.x, b.x)), y = pixel(std::min(a.y, b.y));
    glScissor(x, y, std::max(0, pixel(std::max(a.x, b.x)) - x), std::max(0, pixel(std::max(a.y, b.y)) - y));
}

// Draws from the vertex array that is bound.
void DrawTriangles(size_t firstIndex, size_t indexCount) {
    // With an index buffer bound, the pointer is an offset in bytes: first index 6 means 24.
    glDrawElements(GL_TRIANGLES, GLsizei(indexCount), GL_UNSIGNED_INT,
                   reinterpret_cast<void*>(firstIndex * sizeof(uint32_t)));
    work.calls++;
    work.triangles += long(indexCount / 3);
}

// Makes the context if need be, so drawing works without OpenWindow. The scissor goes off because
// it would limit a following glClear as well.
void Aim(const Target& target) {
    Ready();
    glBindFramebuffer(GL_FRAMEBUFFER, target.framebuffer);
    glViewport(target.x, target.y, target.width, target.height);
    glDisable(GL_SCISSOR_TEST);
}

} // namespace

unsigned NewVertexBuffer() {
    // The buffer has to be bound before the attributes are described, since each remembers the
    // buffer bound at that moment. They go to the vertex array bound by the caller, who also owns
    // the buffer.
    GLuint buffer;
    glGenBuffers(1, &buffer);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    // One layout of vertices serves everything.
    const auto attribute = [](GLuint place, GLint count, GLenum type, GLboolean isShare, size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, count, type, isShare, sizeof(Vertex), reinterpret_cast<void*>(offset));
    };
    attribute(0, 3, GL_FLOAT, GL_FALSE, offsetof(Vertex, position));
    // Bytes arrive in the shader as shares, 255 as 1.0; the normal's shorts likewise, 32767 as
    // 1.0.
    attribute(1, 4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(Vertex, color));
    attribute(2, 2, GL_FLOAT, GL_FALSE, offsetof(Vertex, uv));
    attribute(3, 2, GL_FLOAT, GL_FALSE, offsetof(Vertex, uv2));
    attribute(4, 4, GL_SHORT, GL_TRUE, offsetof(Vertex, normal));
    return buffer;
}

bool OpenWindow(const char* title, int width, int height) {
    // A second call makes nothing and only repeats whether there is a window.
    if (isReady) return window != nullptr;
    // By itself SDL goes on without a display rather than fail, and newer versions take Wayland first, which
    // doesn't tell that the window is minimised.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11,wayland,kmsdrm");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        LogError("There is no display: {}", SDL_GetError());
        return false;
    }
    // With its frame and the desktop's panels it must fit the screen, and on a fine one it may not be tiny.
    if (SDL_Rect room; SDL_GetDisplayUsableBounds(0, &room) == 0) {
        // How many times the wanted size fits the screen. For 1280 x 720 on 1920 x 1080 it is 1.5,
        // so the scale may lie from 0.75 to 1.35 and stays 1. On 3840 x 2160 it is 3, and the
        // scale rises to 1.5. On a screen of just 1280 x 720 it falls to 0.9.
        const float most = std::min(float(room.w) / float(width), float(room.h) / float(height));
        const float scale = std::clamp(1.0f, 0.5f * most, 0.9f * most);
        width = int(float(width) * scale);
        height = int(float(height) * scale);
    }
    if (!MakeContext(title, width, height, true)) {
        // An old graphics card can't do what is needed here: then the processor draws.
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        // Mesa reads this when its driver is loaded, so it is set between closing and reopening
        // SDL's video.
        setenv("LIBGL_ALWAYS_SOFTWARE", "1", true);
        SDL_InitSubSystem(SDL_INIT_VIDEO);
        MakeContext(title, width, height, true);
    }
    // MakeContext sets the window only once its context exists, so this covers a failure of either
    // in both attempts.
    if (!window) {
        LogError("No window can be opened: {}", SDL_GetError());
        return false;
    }
    // Showing a frame then waits for the display's refresh.
    SDL_GL_SetSwapInterval(1);
    return true;
}

SDL_Window* Window() { return window; }

void Ready() {
    if (isReady) return;
    // The hidden window's size doesn't matter: pictures are drawn into framebuffers of their own
    // size. Without a context no drawing can go on, hence the exception.
    if (SDL_VideoInit("offscreen") != 0 || !MakeContext("", 64, 64, false)) {
        throw std::runtime_error(std::string("Nothing can be drawn here: ") + SDL_GetError());
    }
}

// Sends vertices only. The indices differ from view to view, and Draw uploads them.
void Send(const DrawList& list) {
    Ready();
    BindStreams();
    const auto vertices = list.Vertices();
    // A new store each time: the last one may still be drawn from.
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size_bytes()), vertices.data(), GL_STREAM_DRAW);
}

void Draw(const DrawList& list, const Batches& batches, const View& view, unsigned framebuffer) {
    Aim({framebuffer, view.width, view.height});
    // glClear obeys the write masks, and the last batch drawn may have left some of them off.
    glColorMask(true, true, true, true);
    glDepthMask(true);
    glStencilMask(0xff);
    if (view.clearing != Clearing::Nothing) {
        const Color& c = view.background;
        // Multiplied by alpha like all colours drawn.
        glClearColor(c.r * c.a, c.g * c.a, c.b * c.a, c.a);
        glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT |
                (view.clearing == Clearing::All ? GL_COLOR_BUFFER_BIT : 0));
    } else { // but each camera has masks of its own
        // Only the mask bit is wiped; the lower seven bits, left by earlier cameras on this
        // target, stay for materials to test.
        glStencilMask(MaskBit);
        glClear(GL_STENCIL_BUFFER_BIT);
    }

    const std::vector<uint32_t>& indices = batches.indices;
    // Goes into indexBuffer, since vertex array 0 is bound between drawings.
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof(uint32_t)), indices.data(),
                 GL_STREAM_DRAW);
    // Where all rays are parallel, the eye is endlessly far behind.
    const Eye eye{view.viewProjection, view.byDistance ? view.position : view.position - view.forward * 1e5f};
    for (const Batches::Batch& batch : batches.all) {
        // Without a kept mesh, the batch's vertices come from the list that was sent and need no
        // matrix of their own.
        if (batch.kept < 0) {
            Use(batch.look, 0, eye);
            glBindVertexArray(0);
        } else {
            // A kept mesh has its vertices and indices in its own vertex array and is placed by
            // its matrix, so moving it sends no vertices again.
            const auto& [mesh, toWorld] = list.KeptMeshes()[batch.kept];
            Use(batch.look, 0, eye, toWorld);
            glBindVertexArray(mesh->Ready());
        }
        Scissor(list, batch.look.clip, view);
        DrawTriangles(batch.first, batch.count);
    }
    glDisable(GL_SCISSOR_TEST);
    // Kept meshes leave their vertex array bound; the next upload would otherwise go to their
    // buffers.
    BindStreams();
}

void DrawNow(std::span<const Vertex> vertices, std::span<const uint32_t> indices, const Look& look, int pass,
             const Target& target) {
    // The camera is the identity here, so positions are given straight in the target's -1 to 1.
    Aim(target);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size_bytes()), vertices.data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size_bytes()), indices.data(), GL_STREAM_DRAW);
    Use(look, pass, {Mat4(1)});
    DrawTriangles(0, indices.size());
}

void DrawNow(const RestingMesh& mesh, size_t part, const Mat4& toWorld, const Look& look, int pass,
             const Target& target) {
    // There is no camera: toWorld alone must bring the mesh into the target's -1 to 1.
    Aim(target);
    Use(look, pass, {Mat4(1)}, toWorld);
    glBindVertexArray(mesh.Ready());
    DrawTriangles(mesh.parts[part].first, mesh.parts[part].count);
    BindStreams();
}

void Cover(const Target& target, const Texture* texture, Material material, int pass) {
    // Replaces what was there, whatever the material's blending on the screen is.
    material.state = {.blend = Blend::Opaque, .depthTest = false};
    // Stretches 0 to 1 over -1 to 1, so uv (0, 1) lies at (-1, 1), the upper left. The viewport
    // set by Aim limits this to the target.
    const auto corner = [](Vec2 uv) { return Vertex{.position = Vec3(uv * 2.0f - 1.0f, 0), .uv = uv}; };
    const Vertex corners[] = {corner({0, 0}), corner({0, 1}), corner({1, 1}), corner({1, 0})};
    // Both triangles run clockwise, as fronts do here.
    constexpr uint32_t indices[] = {0, 1, 2, 2, 3, 0};
    DrawNow(corners, indices, {.texture = texture, .material = &material}, pass, target);
}

void CopyToWindow(const RenderTexture& picture) {
    // In pixels, which on a fine screen are more than the window's units.
    int width, height;
    SDL_GL_GetDrawableSize(window, &width, &height);
    // The whole window is aimed at and cleared first, then Cover aims at the middle. A larger
    // picture gets a negative corner and loses the same on both sides: 1200 in a window of 1000
    // starts at -100.
    Aim({0, width, height});
    glColorMask(true, true, true, true);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    // Not copied: players can tell drivers to give all windows several samples, and those take no copies.
    Cover({0, picture.width, picture.height, (width - picture.width) / 2, (height - picture.height) / 2},
          &picture, Material("Copy"));
}

} // namespace engine::gpu
