/*
 * Each enabled system is advanced once a frame: it ages and moves its living particles, adds the
 * new ones that the passed time calls for and measures their bounds, which drawing then relies on.
 * Positions are kept in the world, or in the object's space if the particles follow it. That
 * choice decides where the object's scale comes in: at birth and in gravity for the first kind, at
 * measuring and drawing for the second.
 */
#include "engine/motion/particles.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/app.h"
#include "engine/draw/pictures.h"

namespace engine {
namespace {

// All systems that are enabled, in their turn of the frame.
struct ParticleTurn {
    // Plain pointers, not owned: Enabled adds a system and Disabled takes it out.
    std::vector<ParticleSystem*> systems;

    ParticleTurn() {
        App::Get().OnPhase(Phase::Particles, [this] {
            float seconds = App::Get().clock.deltaTime;
            for (ParticleSystem* system : systems) Guard("particles", [&] { system->Advance(seconds); });
        });
    }
};

// What is common to all effects without a picture, or with light.
struct ParticleLooks {
    std::shared_ptr<Sprite> dot = SpriteFromTexture(MakeDot());
    MaterialPtr glow = std::make_shared<Material>();

    ParticleLooks() { glow->state.blend = Blend::Add; }

    static TexturePtr MakeDot() {
        constexpr int size = 64;
        Pixels pixels(size, size);
        for (int y = 0; y < size; y++)
            for (int x = 0; x < size; x++) {
                // Distance of the pixel's middle from the picture's, with 1 at the edge: column 0
                // gives 0.5 / 32 - 1, about -0.98. Corners lie beyond 1 and are clamped to no
                // light.
                const float away = glm::length(Vec2(x + 0.5f, y + 0.5f) / (size / 2.0f) - 1.0f);
                const float light = Clamp01(1 - away);
                pixels.At(x, y) = White * (light * light * (3 - 2 * light));
            }
        return std::make_shared<Texture>(std::move(pixels));
    }
};

// Draws points in the box around all polygons until one falls inside a polygon, which spreads them
// evenly over the area. A thin shape may miss all 30 tries and then gets its first corner, so the
// first polygon must have one.
Vec3 PointOn(const std::vector<Polygon>& outline, Random& random) {
    if (outline.empty()) return Vec3(0);
    Vec2 min = outline[0][0], max = min;
    for (const Polygon& polygon : outline)
        for (Vec2 corner : polygon) {
            min = glm::min(min, corner);
            max = glm::max(max, corner);
        }
    for (int tries = 0; tries < 30; tries++) {
        const Vec2 p(random.Range(min.x, max.x), random.Range(min.y, max.y));
        for (const Polygon& polygon : outline)
            if (IsInside(polygon, p)) return Vec3(p, 0);
    }
    return Vec3(outline[0][0], 0); // thin as a thread
}

// Where a particle begins that leaves in a direction. `shape`: for EmissionShape::Sprite, may be missing.
Vec3 BeginOf(const ParticleSettings& settings, Vec3 direction, const Sprite* shape, Random& random) {
    switch (settings.shape) {
    case EmissionShape::Point: break;
    // The root spreads them evenly over the area: the inner half of the radius holds a quarter of
    // the circle, and a value of 0.25 gives just that half. The place lies in the direction of
    // flight, so a narrow spread fills only a sector.
    case EmissionShape::Circle: return direction * (settings.size.x * std::sqrt(random.Value()));
    case EmissionShape::Ring: return direction * settings.size.x;
    case EmissionShape::Box:
        return {(random.Value() - 0.5f) * settings.size.x, (random.Value() - 0.5f) * settings.size.y, 0};
    case EmissionShape::Sprite:
        if (shape) return PointOn(OutlineOf(shape), random);
        break;
    }
    return Vec3(0);
}

} // namespace

void ParticleSystem::Enabled() {
    Renderer::Enabled();
    App::Get().Own<ParticleTurn>().systems.push_back(this);
    // Otherwise the first frame would count the way from an old place as movement.
    lastPosition = object->Position();
    Measure();
    // Play waits for Advance, so settings changed between enabling and the first frame still
    // count.
    isFresh = true;
}

void ParticleSystem::Disabled() {
    std::erase(App::Get().Own<ParticleTurn>().systems, this);
    isPlaying = isFresh = false;
    particles.clear();
    Renderer::Disabled();
}

void ParticleSystem::Play(bool withChildren) {
    if (withChildren)
        for (const auto& system : object->AllInChildren<ParticleSystem>()) system->Play(false);
    if (isPlaying || !IsEnabled()) return;
    isPlaying = true;
    time = owed = 0;
    lastPosition = object->Position();
}

void ParticleSystem::Stop(bool withChildren) {
    // Clearing isFresh too keeps one that is stopped before its first frame from starting by
    // playsOnEnable.
    isPlaying = isFresh = false;
    if (withChildren)
        for (const auto& system : object->AllInChildren<ParticleSystem>(true)) system->Stop(false);
}

void ParticleSystem::Clear(bool withChildren) {
    particles.clear();
    lastPosition = object->Position();
    if (withChildren)
        for (const auto& system : object->AllInChildren<ParticleSystem>(true)) system->Clear(false);
}

bool ParticleSystem::IsAlive(bool withChildren) const {
    if (IsPlaying() || !particles.empty()) return true;
    if (withChildren)
        for (const auto& system : object->AllInChildren<ParticleSystem>())
            if (system->IsAlive(false)) return true;
    return false;
}

void ParticleSystem::Advance(float seconds) {
    if (std::exchange(isFresh, false) && settings.playsOnEnable) Play(false);
    // Before emitting, as new ones get the age they have at the frame's end and must not age
    // twice.
    Age(seconds);
    // A long frame may pass the end of a loop, even several times.
    for (float rest = seconds; isPlaying;) {
        // With duration 1, time 0.9 and 0.25 seconds to go, the first pass emits from 0.9 to 1
        // with 0.15 left, the second from 0 to 0.15. The small tolerance ends a loop that rounding
        // left just short.
        const bool isOver = time + rest >= settings.duration - 1e-4f;
        // One of no length has its bursts too.
        const float end = isOver ? std::max(settings.duration, 1e-5f) : time + rest;
        rest = std::max(rest - (end - time), 0.0f);
        Emit(time, end, rest, seconds);
        time = end;
        if (!isOver) break;
        isPlaying = settings.loops;
        time = 0;
        // Without this a looping effect of no length would go round forever.
        if (rest <= 0) break;
    }
    lastPosition = object->Position();
    Measure();
}

// What comes between two times of the loop, when the frame has some time left after that.
void ParticleSystem::Emit(float from, float to, float left, float frame) {
    const Mat4& toWorld = object->LocalToWorld();
    Random& random = App::Get().freeRandom;
    // `from` is included and `to` is not, so a burst on the border of two frames comes once, and
    // one at the very end of a positive duration not at all. A burst whose own `to` is below its
    // `from` counts as `from`.
    for (const Burst& burst : settings.bursts)
        if (emits && burst.time >= from && burst.time < to)
            Add(random.Range(burst.from, std::max(burst.from, burst.to) + 1), 0, toWorld);
    if (!emits || settings.rate <= 0 || frame <= 0) return;

    // Each comes at its own time in the frame, from where the object was then: a moving one leaves an even
    // line behind.
    owed += (to - from) * settings.rate;
    const Vec3 way = object->Position() - lastPosition;
    // Rate 10 over 0.25 seconds makes 2.5 owed: two particles with ages 0.15 and 0.05, and 0.5 is
    // kept for the next frame.
    for (; owed >= 1; owed--) {
        const float age = std::min((owed - 1) / settings.rate + left, frame);
        Mat4 then = toWorld;
        // Column 3 is the translation. An age of 0.15 in a frame of 0.25 goes back 60% of the way.
        if (!settings.followsObject) then[3] -= Vec4(way * (age / frame), 0);
        Add(1, age, then);
    }
}

void ParticleSystem::Add(int count, float age, const Mat4& toWorld) {
    Random& random = App::Get().freeRandom;
    const SpriteRenderer* from = source.Get();
    const Sprite* shape = settings.shape != EmissionShape::Sprite ? nullptr : from ? from->sprite : Picture();
    // The source's own space in place of the object's.
    const bool isAtSource = from && shape;
    // Takes a birth place to the space positions are kept in. A source without a sprite counts as
    // none: particles then begin at the object's origin.
    Mat4 space = isAtSource ? from->object->LocalToWorld() : toWorld;
    if (settings.followsObject) space = isAtSource ? glm::inverse(toWorld) * space : Mat4(1);
    // The length of the y column stands for the whole scale. Followers keep 1, since Measure and
    // Draw apply it to them.
    const float scale = settings.followsObject ? 1 : glm::length(Vec3(toWorld[1]));

    for (int i = 0; i < count && int(particles.size()) < settings.maximum; i++) {
        const float half = settings.directions / 2;
        const float angle = (settings.direction + random.Range(-half, half)) * Pi / 180;
        const Vec3 direction(std::cos(angle), std::sin(angle), 0);
        const Vec3 at = BeginOf(settings, direction, shape, random);
        Particle p;
        p.position = Vec3(space * Vec4(at, 1));
        // A w of 0 leaves the translation out. The matrix's own scale is divided away next, so
        // that only `scale` acts on the speed.
        p.velocity = Vec3(space * Vec4(direction, 0));
        if (float length = glm::length(p.velocity); length > 0)
            p.velocity *= settings.speed.Draw(random) * scale / length;
        // Share divides by it, so it must stay above 0.
        p.lifetime = std::max(settings.lifetime.Draw(random), 1e-3f);
        p.size = settings.startSize.Draw(random) * scale;
        p.angle = settings.startAngle.Draw(random);
        p.spin = settings.spin.Draw(random);
        p.custom = settings.custom.Draw(random);
        if (!settings.colors.empty()) p.color = OneOf(settings.colors, random);
        p.age = age;
        p.position += p.velocity * age;
        particles.push_back(p);
    }
}

void ParticleSystem::Age(float seconds) {
    const float scale = settings.followsObject ? 1 : glm::length(Vec3(object->LocalToWorld()[1]));
    const float fall = settings.gravity * scale * seconds;
    for (Particle& p : particles) {
        p.age += seconds;
        p.velocity.y -= fall;
        p.position += p.velocity * seconds;
        p.angle += p.spin * seconds;
    }
    std::erase_if(particles, [](const Particle& p) { return p.age >= p.lifetime - 1e-4f; });
}

void ParticleSystem::Measure() {
    const Vec3 at = object->Position();
    // Holds the object's place even when nothing lives.
    bounds = {at, at};
    const Mat4& toWorld = object->LocalToWorld();
    const float scale = settings.followsObject ? glm::length(Vec3(toWorld[1])) : 1;
    for (const Particle& p : particles) {
        const Vec3 place = settings.followsObject ? Vec3(toWorld * Vec4(p.position, 1)) : p.position;
        // Half the picture's diagonal is at most about 0.71 of its size, so this covers it at any
        // angle while sizeOverLife stays below 1.4.
        const Vec3 reach(p.size * scale, p.size * scale, 0);
        bounds.min = glm::min(bounds.min, place - reach);
        bounds.max = glm::max(bounds.max, place + reach);
    }
}

const Sprite* ParticleSystem::Picture() const {
    if (sprite) return sprite;
    if (settings.picture.empty()) return App::Get().Own<ParticleLooks>().dot.get();
    // Asks again each time while nothing was found, so a picture that comes later is still taken
    // up.
    if (!found || foundName != settings.picture) {
        foundName = settings.picture;
        found = GetSprite(foundName);
    }
    return found;
}

void ParticleSystem::Draw(DrawList& list) {
    const Sprite* picture = Picture();
    if (particles.empty() || !picture) return;
    const Mat4& toWorld = object->LocalToWorld();
    const float scale = settings.followsObject ? glm::length(Vec3(toWorld[1])) : 1;

    // As large as its longer side; pictures are prepared for the largest that is to be seen.
    const float longer = std::max(picture->size.x, picture->size.y);
    // A picture of 2 by 1 gives halves of 0.5 and 0.25, so a particle's size is its longer side.
    const Vec2 half = picture->size / longer * 0.5f;
    float largest = 0;
    for (const Particle& p : particles) largest = std::max(largest, p.size);
    const MaterialPtr used = material || !settings.glows ? material : App::Get().Own<ParticleLooks>().glow;
    const Region where = list.Find(*picture, std::max(largest * scale, 1e-3f) / longer, used.get());
    if (!where.texture) return; // not there yet

    const Look look{.texture = where.texture, .material = used.get(), .masking = masking};
    Vertex* v = list.Quads(look, int(particles.size()));
    const Vec3 right = object->Right(), up = object->Up(); // they lie flat in the object's plane
    for (const Particle& p : particles) {
        const Vec3 at = settings.followsObject ? Vec3(toWorld * Vec4(p.position, 1)) : p.position;
        const float share = p.Share(), size = p.size * scale * settings.sizeOverLife.Eval(share);
        const float radians = p.angle * Pi / 180;
        const float cosine = std::cos(radians) * size, sine = std::sin(radians) * size;
        // Half sides turned by the angle; adding and subtracting them gives the corners. At 90
        // degrees x points up and y to the left.
        const Vec3 x = (right * cosine + up * sine) * half.x, y = (up * cosine - right * sine) * half.y;
        const Color32 color = p.color * settings.colorOverLife.Eval(share);
        *v++ = {at - x - y, color, where(0, 0)};
        *v++ = {at - x + y, color, where(0, 1)};
        *v++ = {at + x + y, color, where(1, 1)};
        *v++ = {at + x - y, color, where(1, 0)};
    }
}

// The living particles stay behind; the copy begins by its own playsOnEnable once it is enabled.
void ParticleSystem::CopyTo(SceneObject& other) const {
    const Ref<ParticleSystem> copy = other.Add<ParticleSystem>();
    CopySettings(*copy);
    copy->settings = settings;
    copy->sprite = sprite;
    copy->emits = emits;
}

} // namespace engine
