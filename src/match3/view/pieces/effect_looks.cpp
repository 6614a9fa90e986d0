/*
 * Turns board events into particle effects. A table in EffectLooks pairs each event, and sometimes
 * the kinds of pieces it applies to, with a list of parts put together by small helpers such as
 * Flash, Bits and Smoke. BoardEffects walks that table once and makes a pool for each row, whose
 * prefab holds a function that calls BuildEffect. No particle system exists until that function
 * runs; it then makes one object with a child for each part. Piece colours travel beside the parts
 * as modifiers, not inside them.
 */
#include "core/scenes/component_pool.h"
#include "core/scenes/match3_particle_system.h"
#include "match3/board/interfaces/match3_particles.h"
#include "match3/view/ground/board_order.h"
#include "match3/view/pieces/board_pieces.h"
#include "match3/view/pieces/piece_colors.h"

// What flies about when something happens on the board. An effect is a few systems of particles, which play
// together; lengths are cells.

namespace ZVMatch3 {

using engine::Color;
using engine::Curve;
using engine::ParticleSettings;

namespace {

using Colors = std::vector<Color>;

// One particle system of an effect. The name becomes that of its child object, so it decides about
// colouring as well as labelling. The helpers choose the order so that layers stay apart: smoke at
// Effect - 2, flashes at Effect - 1, bits at Effect itself and sparkles at Effect + 1.
struct EffectPart {
    const char* name; // one that ends in "ignore" keeps its colours on coloured pieces
    ParticleSettings settings;
    int order = BoardOrder::Effect;
};
using Effect = std::vector<EffectPart>;

// Full size at birth, nothing at the end of life, so bits need no other way to vanish.
const Curve Shrinking = Curve::Linear(0, 1, 1, 0);
// Begins at 0.3 of the size, is full at 35% of the life and gone at its end. A sparkle that lives
// 0.4 seconds is largest after 0.14.
const Curve PopsOut = {{{0, 0.3f, 0, 6}, {0.35f, 1}, {1, 0, -1.5f, 0}}};
// The keys are all white, so only the alpha changes: it stays at 0.9 or more for the first half of
// the life and then drops to 0.
const engine::Gradient FadesOut = {{{0, {1, 1, 1, 1}}, {0.5f, {1, 1, 1, 0.9f}}, {1, {1, 1, 1, 0}}}};

// ---- building blocks

// A ring or a disc that spreads once.
EffectPart Flash(const char* picture, float size, float seconds, Color color,
                 const char* name = "flash_ignore") {
    // A single particle without speed, whose lifetime equals the duration of the system. The size
    // given is the one reached at the end, as growth starts from a quarter: a ring of 2 cells
    // begins at 0.5. The default name keeps the colour given here; passing "ring" or "glow"
    // instead lets a coloured piece tint it.
    return {name,
            {.picture = picture,
             .glows = true,
             .duration = seconds,
             .bursts = {{0, 1, 1}},
             .lifetime = seconds,
             .speed = 0,
             .startSize = size,
             .colors = {color},
             .sizeOverLife = {{{0, 0.25f, 0, 3}, {1, 1}}},
             .colorOverLife = {{{0, {1, 1, 1, 0.9f}}, {0.4f, {1, 1, 1, 0.6f}}, {1, {1, 1, 1, 0}}}}},
            BoardOrder::Effect - 1};
}

// The table fills this by position, so the order of the fields matters: swapping speed, size and
// seconds would still compile and change the looks of every row that names no fields. These three
// are upper limits, from which Bits derives its ranges.
struct Scatter {
    const char* picture;
    int count;
    float speed, size, seconds;
    Colors colors;
    float gravity = 7;
    float radius = 0.2f; // around which they begin
};
// Bits that fly in all directions and fall.
EffectPart Bits(const Scatter& s, const char* name = "bits") {
    // Count is both ends of the burst, so the number of bits is exact, while each bit differs in
    // the rest. With a speed of 5, a size of 0.3 and 0.5 seconds, bits fly at 2 to 5, measure 0.18
    // to 0.3 and live 0.3 to 0.5 seconds. The duration matches the longest life.
    return {name,
            {.picture = s.picture,
             .duration = s.seconds,
             .bursts = {{0, s.count, s.count}},
             .shape = engine::EmissionShape::Circle,
             .size = {s.radius, 0},
             .lifetime = {s.seconds * 0.6f, s.seconds},
             .speed = {s.speed * 0.4f, s.speed},
             .startSize = {s.size * 0.6f, s.size},
             .startAngle = {0, 360},
             .colors = s.colors,
             .gravity = s.gravity,
             .spin = {-400, 400},
             .sizeOverLife = Shrinking,
             .colorOverLife = FadesOut}};
}

EffectPart Smoke(int count, float speed, float size, float seconds, Color color, float radius = 0.2f) {
    // Negative gravity lets it rise slowly instead of falling. Each puff swells from half its size
    // to 1.2 times while it fades, so the size given is passed shortly before the end. It has the
    // lowest order of the helpers and lies behind the rest of its effect.
    return {"smoke_ignore",
            {.picture = "effects/smoke",
             .duration = seconds,
             .bursts = {{0, count, count}},
             .shape = engine::EmissionShape::Circle,
             .size = {radius, 0},
             .lifetime = {seconds * 0.6f, seconds},
             .speed = {speed * 0.3f, speed},
             .startSize = {size * 0.6f, size},
             .startAngle = {0, 360},
             .colors = {color},
             .gravity = -0.5f,
             .spin = {-60, 60},
             .sizeOverLife = Curve::Linear(0, 0.5f, 1, 1.2f),
             .colorOverLife = {{{0, {1, 1, 1, 0.8f}}, {1, {1, 1, 1, 0}}}}},
            BoardOrder::Effect - 2};
}

EffectPart Sparkles(int count, float radius, float size, float seconds, Colors colors) {
    // These hardly move: their speed is fixed at 0.2 to 0.8 whatever the radius, so the radius
    // decides how far the group spreads. They start within 20 degrees of upright. No fading is
    // set, since PopsOut already shrinks them to nothing.
    return {"sparkles_ignore",
            {.picture = "effects/spark",
             .glows = true,
             .duration = seconds,
             .bursts = {{0, count, count}},
             .shape = engine::EmissionShape::Circle,
             .size = {radius, 0},
             .lifetime = {seconds * 0.5f, seconds},
             .speed = {0.2f, 0.8f},
             .startSize = {size * 0.5f, size},
             .startAngle = {-20, 20},
             .colors = std::move(colors),
             .spin = {-90, 90},
             .sizeOverLife = PopsOut},
            BoardOrder::Effect + 1};
}

// Works on its own copy and returns it, so it can wrap any helper in the table. It is for Bits,
// which doesn't set glows itself.
EffectPart Glowing(EffectPart part) {
    part.settings.glows = true;
    return part;
}

// Over a pale background light would only be white.
EffectPart Solid(EffectPart part) {
    // Undoes the glow that Flash and Sparkles set. Bits sets none, which is why the stars of
    // "goal_complete" go without this wrapper.
    part.settings.glows = false;
    return part;
}

// ---- what happens, and how that looks

constexpr Color Gold{1, 0.82f, 0.25f, 1}, Cream{1, 0.95f, 0.7f, 1}, Fire{1, 0.5f, 0.12f, 1};
constexpr Color Wood{0.68f, 0.43f, 0.25f, 1}, LightWood{0.9f, 0.73f, 0.54f, 1},
    Ribbon{0.95f, 0.27f, 0.25f, 1};
constexpr Color Ice{0.75f, 0.93f, 1, 1}, Sky{0.45f, 0.78f, 1, 1}, Stone{0.7f, 0.74f, 0.8f, 1};
constexpr Color DarkStone{0.46f, 0.51f, 0.6f, 1}, Grass{0.36f, 0.75f, 0.24f, 1}, Lime{0.76f, 0.94f, 0.42f, 1};
constexpr Color Earth{0.5f, 0.32f, 0.2f, 1}, Pink{1, 0.7f, 0.88f, 1}, Violet{0.65f, 0.34f, 0.93f, 1};
constexpr Color White = engine::White;

// Stands for the last field of a row, so the kinds of pieces must be given before it. In such rows
// the parts meant to take the piece's colour are white and have names without "ignore", like
// "bits", "ring" and "glow"; the smoke and sparkles beside them keep their own.
constexpr bool Colored = true; // like the piece that the effect comes from

// Kinds of pieces that pop in their own colour.
const std::vector<ChipType> Pieces{ChipType::Chip,           ChipType::MonsterChip,
                                   ChipType::BunnyChip,      ChipType::CookiePickup,
                                   ChipType::Bomb,           ChipType::HorizontalRocket,
                                   ChipType::VerticalRocket, ChipType::DiscoBall,
                                   ChipType::SeekingMissle,  ChipType::FallingGingerbreadMan,
                                   ChipType::MoreMovesChip};

// A row of the table, filled by position. The same type may appear in several rows that differ in
// their kinds: BoxDestroy has six, from "box" to "leaves". An empty list of kinds is passed on to
// the pool as it is.
struct EffectLook {
    PositionType type;
    const char* name;
    Effect parts;
    std::vector<ChipType> chipTypes = {};
    bool isColored = false;
};

// What most solid obstacles share: nine bits by default and four faint puffs. Rows change only the
// picture, colours, size and count; "rock", with 0.3 and 8, gives eight bits of 0.18 to 0.3 cells.
Effect Debris(const char* picture, Colors colors, float size = 0.24f, int count = 9) {
    return {Bits({.picture = picture,
                  .count = count,
                  .speed = 3.6f,
                  .size = size,
                  .seconds = 0.6f,
                  .colors = std::move(colors)}),
            Smoke(4, 0.8f, 0.5f, 0.4f, White.WithAlpha(0.5f))};
}

// The numbers of a flash are its size and seconds; of bits and smoke the count, speed, size and seconds, and
// after the colours of bits their gravity and radius; of sparkles the count, the radius around which they
// appear, their size and seconds.
std::vector<EffectLook> EffectLooks() {
    using enum PositionType;
    // One palette for the bright parts of many rows; each takes its own copy, so changing it here
    // changes them all.
    const Colors sparks{White, Cream, Gold};
    // Each row is the event, the name of the effect, its parts, then optionally the kinds of
    // pieces and Colored. The order of the rows becomes the order of the pools. All parts burst
    // once at time 0 except "trail_ignore", which has a rate instead: 30 a second for 1.2 seconds,
    // about 36 particles.
    return {
        // ---- pieces
        {OnDestroyChip,
         "pop",
         {Flash("effects/ring", 1.25f, 0.28f, White.WithAlpha(0.8f), "ring"),
          Bits({"effects/shard", 7, 3.4f, 0.2f, 0.5f, {White}}), Sparkles(2, 0.35f, 0.3f, 0.35f, {White})},
         Pieces,
         Colored},
        {OnDestroyChipRocket,
         "cut",
         {Flash("effects/soft_dot", 1.3f, 0.2f, White.WithAlpha(0.7f), "glow"),
          Bits({"effects/shard", 8, 4.4f, 0.2f, 0.5f, {White}})},
         Pieces,
         Colored},
        {OnDestroyChipExplosion,
         "burst",
         {Bits({"effects/shard", 9, 5, 0.22f, 0.55f, {White}}),
          Smoke(2, 0.6f, 0.6f, 0.4f, White.WithAlpha(0.35f))},
         Pieces,
         Colored},
        {OnDestroyChipDiscoBomb,
         "zap",
         {Flash("effects/soft_dot", 1.5f, 0.3f, Pink),
          Sparkles(5, 0.4f, 0.4f, 0.5f, {White, Pink, Sky, Gold})}},

        // ---- power-ups
        {OnExplosion,
         "explosion",
         {Flash("effects/soft_dot", 5, 0.3f, Fire.WithAlpha(0.8f)),
          Flash("effects/ring", 5.5f, 0.4f, Gold, "ring"),
          Smoke(14, 3, 1.3f, 0.7f, {1, 0.8f, 0.55f, 0.8f}, 0.6f),
          Glowing(Bits({"effects/soft_dot", 16, 7, 0.5f, 0.5f, {Gold, Fire, Fire}, 2, 0.4f}, "fire")),
          Glowing(Bits({"effects/spark", 12, 9, 0.35f, 0.7f, sparks, 5, 0.5f}, "sparks"))},
         {ChipType::Bomb}},
        {OnSeekingMissleExplosion,
         "missile_start",
         {Flash("effects/ring", 3, 0.3f, Ice), Smoke(7, 1.6f, 0.8f, 0.5f, White.WithAlpha(0.6f)),
          Glowing(Bits({"effects/spark", 7, 4, 0.3f, 0.5f, {White, Ice}, 3}))},
         {ChipType::SeekingMissle}},
        {MissleHitTarget,
         "missile_hit",
         {Flash("effects/soft_dot", 2.4f, 0.25f, Cream), Flash("effects/ring", 2, 0.3f, Gold, "ring"),
          Glowing(Bits({"effects/spark", 9, 5, 0.35f, 0.5f, sparks, 4}))}},
        {OnRocketStart,
         "rocket_start",
         {Flash("effects/soft_dot", 2, 0.25f, Gold), Smoke(6, 1.2f, 0.7f, 0.45f, White.WithAlpha(0.6f))},
         {ChipType::HorizontalRocket, ChipType::VerticalRocket}},
        {BombCombine,
         "combination",
         {Flash("effects/soft_dot", 3, 0.3f, Cream.WithAlpha(0.5f)),
          Flash("effects/ring", 3.5f, 0.45f, Gold, "ring"), Sparkles(12, 1.1f, 0.5f, 0.7f, sparks)}},
        {BombCreate,
         "powerup_made",
         {Flash("effects/soft_dot", 2, 0.35f, Cream), Flash("effects/ring", 1.8f, 0.35f, Gold, "ring")}},
        {PlacePowerupParticles, "powerup_sparkles", {Sparkles(9, 0.6f, 0.45f, 0.7f, sparks)}},
        {MagicHatCreate,
         "magic",
         {Smoke(6, 1.2f, 0.7f, 0.5f, {0.88f, 0.68f, 1, 0.8f}),
          Sparkles(8, 0.5f, 0.4f, 0.7f, {White, Pink, Violet, Gold})},
         {ChipType::MagicHat}},

        // ---- the hammer
        {OnHammerHit,
         "hammer_hit",
         {Flash("effects/soft_dot", 2.2f, 0.2f, White),
          Bits({"effects/star", 7, 5, 0.35f, 0.5f, {Gold, Cream}})}},
        {OnHammerPowerHit,
         "power_hammer_hit",
         {Flash("effects/soft_dot", 4, 0.3f, Cream), Flash("effects/ring", 4, 0.4f, Gold, "ring"),
          Bits({"effects/star", 14, 8, 0.45f, 0.7f, {Gold, Cream, Fire}})}},

        // ---- obstacles, each in pieces of what it is made of
        {BoxDestroy,
         "box",
         Debris("effects/shard", {Wood, LightWood, LightWood, Ribbon}),
         {ChipType::Box, ChipType::BoxEmpty, ChipType::BoxWithBurriedElement}},
        {BoxDestroy,
         "basket",
         Debris("effects/shard", {Wood, LightWood, Ribbon, Gold}, 0.2f),
         {ChipType::BasketBlocker, ChipType::BasetBlockerWithBunny}},
        {BoxDestroy, "metal", Debris("effects/shard", {Stone, DarkStone, White}, 0.18f), {ChipType::Chain}},
        {BoxDestroy,
         "rock",
         Debris("effects/shard", {Stone, DarkStone}, 0.3f, 8),
         {ChipType::RockBlocker, ChipType::SnowRockBlocker}},
        {BoxDestroy,
         "ice",
         {Bits({"effects/shard", 10, 3.8f, 0.26f, 0.55f, {Ice, Sky, White}}),
          Sparkles(4, 0.4f, 0.35f, 0.4f, {White})},
         {ChipType::IceOnChip}},
        {BoxDestroy,
         "leaves",
         {Bits({"effects/leaf", 8, 2.6f, 0.28f, 0.7f, {Grass, Lime, Grass}, 4})},
         {ChipType::PickupGrass}},
        {BubblesDestroy,
         "bubble_burst",
         {Flash("effects/ring", 1.3f, 0.25f, Ice),
          Bits({"effects/soft_dot", 9, 2.6f, 0.2f, 0.5f, {Ice, White}, 5})}},
        {BubblesCreate, "bubble_made", {Flash("effects/ring", 1.2f, 0.4f, Ice)}},

        // ---- on their way
        {PipeEnterParticle,
         "pipe_in",
         {Smoke(4, 0.7f, 0.4f, 0.35f, White.WithAlpha(0.6f))},
         {ChipType::Chip}},
        {PipeExitParticle, "pipe_out", {Smoke(5, 1, 0.45f, 0.4f, White.WithAlpha(0.6f))}, {ChipType::Chip}},
        {BurriedElementBreak,
         "dug_out",
         {Bits({"effects/shard", 10, 3, 0.24f, 0.6f, {Earth, Wood, Grass}}),
          Sparkles(6, 0.6f, 0.45f, 0.7f, sparks)}},
        {BurriedElementTravelParticle,
         "dug_out_trail",
         {{"trail_ignore",
           {.picture = "effects/spark",
            .glows = true,
            .duration = 1.2f,
            .rate = 30,
            .shape = engine::EmissionShape::Circle,
            .size = {0.35f, 0},
            .lifetime = {0.3f, 0.6f},
            .speed = {0, 0.4f},
            .startSize = {0.15f, 0.35f},
            .colors = sparks,
            .sizeOverLife = PopsOut},
           BoardOrder::FlyingEffect}}},

        // ---- at the counters
        {OnUIGoalCollected,
         "goal_collected",
         {Solid(Flash("effects/ring", 1.3f, 0.3f, Gold)), Solid(Sparkles(4, 0.5f, 0.4f, 0.5f, sparks))}},
        {GoalComplete,
         "goal_complete",
         {Solid(Flash("effects/soft_dot", 2.2f, 0.4f, Cream)),
          Bits({"effects/star", 9, 4, 0.35f, 0.8f, {Gold, Cream}, 5}),
          Solid(Sparkles(8, 0.8f, 0.5f, 0.8f, sparks))}},

        // ---- under the finger
        {ChipTap, "tap", {Flash("effects/ring", 0.9f, 0.25f, White.WithAlpha(0.7f))}},
        {ChipSwipeHorizontal,
         "swipe",
         {{"sparks", // to the right; the board turns them
           {.picture = "effects/spark",
            .glows = true,
            .duration = 0.4f,
            .bursts = {{0, 8, 8}},
            .shape = engine::EmissionShape::Box,
            .size = {0.3f, 0.8f},
            .direction = 0,
            .directions = 10,
            .lifetime = {0.25f, 0.4f},
            .speed = {2, 4.5f},
            .startSize = {0.2f, 0.4f},
            .colors = sparks,
            .sizeOverLife = Shrinking}}}},
    };
}

// Builds one instance: a root called name and under it a child with a particle system for each
// part. The parts are only read, so the same list can serve for any number of instances. The
// component returned sits on the root and is added after the children exist.
engine::Ref<engine::Component> BuildEffect(engine::Builder& build, const char* name, const Effect& parts) {
    const engine::Builder effect = build.Child(name);
    for (const EffectPart& part : parts) {
        const auto system = effect.Child(part.name).Add<engine::ParticleSystem>();
        // The settings are copied before followsObject is set, because the copy would overwrite
        // it. Whatever a part says about followsObject therefore has no effect.
        system->settings = part.settings;
        // A rate is what marks a trail here. Bursts have a rate of 0 and move with their object;
        // the trail's 30 makes its particles stay where they were born while the object flies on.
        // A burst that is also given a rate would be left behind too.
        system->settings.followsObject = part.settings.rate == 0; // all but trails go with the board
        system->sortingOrder = part.order;
    }
    return effect.Add<Match3ParticleSystem>();
}

// One modifier for each entry of PieceColors, with its base and light colours, so a colour added
// there reaches the coloured effects without a change here.
std::vector<Match3Particles::ItemColorModifier> PieceColorModifiers() {
    std::vector<Match3Particles::ItemColorModifier> modifiers;
    for (const PieceColor& each : PieceColors())
        modifiers.push_back({each.itemColor, true, each.base, each.light});
    return modifiers;
}

} // namespace

// Makes one pool for each row of the table, in the same order, and gives them all the same parent.
// Nothing is built here; the pools only receive what they need to build effects later.
std::vector<Match3Particles::PieceCreatorPool> BoardEffects(engine::Ref<engine::SceneObject> parent) {
    std::vector<Match3Particles::PieceCreatorPool> pools;
    // The loop keeps the returned table alive until it ends. The reference isn't const so that the
    // parts can be moved out below.
    for (EffectLook& look : EffectLooks()) {
        // This reference holds only until the next emplace_back, which may move the vector's
        // elements; each round finishes with its pool before that.
        auto& made = pools.emplace_back();
        made.type = look.type;
        made.chipTypeList = look.chipTypes;
        // For other rows the modifiers stay empty, and the parts show the colours from the table.
        if (look.isColored) made.itemColorModifiers = PieceColorModifiers();
        made.pool = std::make_shared<ViewPool>();
        made.pool->parent = parent;
        // The function outlives the table, so it owns its parts: they are moved into it, which
        // leaves look.parts not to be used afterwards. The name is a pointer to a string literal,
        // which lives as long as the program, so copying the pointer is enough.
        made.pool->prefab = {look.name,
                             [name = look.name, parts = std::move(look.parts)](engine::Builder& build) {
                                 return BuildEffect(build, name, parts);
                             }};
    }
    return pools;
}

} // namespace ZVMatch3
