#pragma once

#include <string>
#include <vector>

#include "engine/curve.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/motion/gradient.h"
#include "engine/random.h"

namespace engine {

// A value that is drawn anew each time, both ends included.
struct Spread {
    float from = 0, to = 0;

    constexpr Spread(float both = 0) : from(both), to(both) {}
    constexpr Spread(float from, float to) : from(from), to(to) {}
    float Draw(Random& random) const { return from == to ? from : random.Range(from, to); }
    bool operator==(const Spread&) const = default;

    FIELDS(from, to)
};

// Where particles come from: the object's place, anywhere in a circle or only its edge, a rectangle, or the
// visible part of a sprite. From a circle they fly away from its centre.
enum class EmissionShape : int32_t { Point, Circle, Ring, Box, Sprite };
constexpr auto EnumNames(EmissionShape) {
    return Names<EmissionShape>({{"Point", EmissionShape::Point},
                                 {"Circle", EmissionShape::Circle},
                                 {"Ring", EmissionShape::Ring},
                                 {"Box", EmissionShape::Box},
                                 {"Sprite", EmissionShape::Sprite}});
}

struct Burst {
    float time = 0; // after the start, and after each new loop
    int from = 10, to = 10;

    bool operator==(const Burst&) const = default;
    FIELDS(time, from, to)
};

// An effect as its author writes it. Lengths are units of the object, times seconds, angles degrees.
struct ParticleSettings {
    std::string picture; // none: soft dots
    bool glows = false;  // adds its light to what lies behind

    // ---- when
    float duration = 1;
    bool loops = false;
    bool playsOnEnable = true;
    float rate = 0; // particles a second
    std::vector<Burst> bursts;
    int maximum = 1000; // alive at once

    // ---- where and whereto
    EmissionShape shape = EmissionShape::Point;
    Vec2 size{1, 1};            // of the box; x is the circle's radius
    float direction = 90;       // in which they fly: 0 is to the right, 90 up
    float directions = 360;     // how wide they spread around it
    bool followsObject = false; // else particles stay behind when the object moves

    // ---- each one when it is born
    Spread lifetime{1}, speed{1}, startSize{0.2f}, startAngle{0};
    std::vector<Color> colors; // one of these; none: white
    Spread custom;             // a number for whoever reads the particles

    // ---- and as it grows old
    float gravity = 0; // downwards, units a second each second
    Spread spin;       // degrees a second
    Curve sizeOverLife = Curve::Constant(1);
    Gradient colorOverLife;

    FIELDS(picture, glows, duration, loops, playsOnEnable, rate, bursts, maximum, shape, size, direction,
           directions, followsObject, lifetime, speed, startSize, startAngle, colors, custom, gravity, spin,
           sizeOverLife, colorOverLife)
};

struct Particle {
    Vec3 position{0}, velocity{0}; // in the world, or the object's space if they follow it
    float age = 0, lifetime = 1;
    float size = 1, angle = 0, spin = 0;
    Color color;
    float custom = 0;

    float Share() const { return Clamp01(age / lifetime); } // of its life that has passed
};

// Many small pictures that come, fly and go. Its systems below it in the tree are parts of the same effect
// and play along.
class ParticleSystem : public Renderer {
public:
    ParticleSettings settings;      // may change at any time
    const Sprite* sprite = nullptr; // in place of the settings' picture
    bool emits = true;              // off: what is alive lives on
    // With EmissionShape::Sprite: whose sprite and place. None: the settings' picture, at this object.
    Ref<SpriteRenderer> source;

    std::vector<Particle> particles; // the living; may be read and written

    // From the start, if it isn't playing.
    void Play(bool withChildren = true);
    // No more come; those that live go on.
    void Stop(bool withChildren = true);
    void Clear(bool withChildren = true);
    bool IsPlaying() const { return isPlaying || (isFresh && settings.playsOnEnable); }
    // Something is to be seen, or will be.
    bool IsAlive(bool withChildren = true) const;

    void Draw(DrawList& list) override;
    Bounds WorldBounds() const override { return bounds; }
    void Enabled() override;
    void Disabled() override;
    void CopyTo(SceneObject& other) const override;

    void Advance(float seconds); // for the frame

private:
    const Sprite* Picture() const;
    void Emit(float from, float to, float left, float frame);
    void Add(int count, float age, const Mat4& toWorld);
    void Age(float seconds);
    void Measure();

    bool isPlaying = false;
    bool isFresh = false; // just enabled: whether it plays is seen when the frame comes to it
    float time = 0;       // since the start of the loop
    float owed = 0;       // a share of the next particle
    Vec3 lastPosition{0};
    Bounds bounds;
    mutable std::string foundName; // whose sprite `found` is
    mutable const Sprite* found = nullptr;
};

} // namespace engine
