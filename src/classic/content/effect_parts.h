#pragma once

#include <string>

#include "classic/levels/chip_types.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/pools.h"
#include "engine/template.h"

// What the classic board's effects are put together from. Each begins anew whenever its pool hands it out.
namespace classic {

inline constexpr std::array<engine::Color, MaxBlockColor> ColorsOfCandy{{{0.96f, 0.3f, 0.3f, 1},
                                                                         {1, 0.58f, 0.2f, 1},
                                                                         {1, 0.82f, 0.22f, 1},
                                                                         {0.42f, 0.78f, 0.28f, 1},
                                                                         {0.26f, 0.62f, 0.97f, 1},
                                                                         {0.68f, 0.38f, 0.94f, 1}}};

// Grows out of nothing, a little past its size, and back.
class PopIn : public engine::Component, public engine::Pooled {
public:
    float duration = 0.3f;
    float fadeAfter = 0; // seconds; 0: it stays
    void HandedOut() override;
};

// A beam that shoots out to both sides and fades.
class Sweep : public engine::Component, public engine::Pooled {
public:
    float duration = 0.45f;
    void HandedOut() override;
};

// Turns all the time.
class Spin : public engine::Component {
public:
    float speed = 90; // degrees a second
    void Update() override;
};

struct BurstSettings {
    engine::Color color;
    int count = 10;
    float speed = 190, size = 16, radius = 12, lifetime = 0.55f;
    std::string picture = "effects/shard";
    float gravity = 420;
    float after = 0; // seconds
};
void AddBurst(const engine::Builder& at, const BurstSettings& settings);
// One that widens and fades.
void AddRing(const engine::Builder& at, engine::Color color, float size, float after = 0);
void AddBeam(const engine::Builder& at, engine::Color color, float width, float angle);
void AddTrail(const engine::Builder& at, engine::Color color);

} // namespace classic
