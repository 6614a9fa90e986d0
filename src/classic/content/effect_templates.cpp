/*
 * Registers a recipe for each effect of the classic board, from crushed pieces to ribbons and
 * crows. The small functions at the top, such as Thing, Burst, Moving and Flying, don't build
 * anything when called: they return a closure that adds parts to a Builder, and these closures
 * nest. Add, AddColors and AddItem turn a closure into a template under a pooled or plain name.
 * AddEffectTemplates calls the groups one after another, and they share nothing but the table and
 * the constants.
 */
#include <fmt/core.h>

#include "classic/board/board_manager.h"
#include "classic/content/effect_parts.h"
#include "classic/content/idle_motion.h"
#include "classic/content/look.h"
#include "classic/content/template_table.h"
#include "classic/hud/throw_collect_item.h"
#include "classic/idle/board_idles.h"
#include "core/texts/custom_localization.h"
#include "engine/draw/text_renderer.h"
#include "engine/motion/animator.h"

namespace classic {

using engine::Animated;
using engine::AnimationTrack;
using engine::Builder;
using engine::Color;
using engine::Ref;
using engine::SceneObject;
using engine::Template;
using Effect = SpawnStringEffectType;
using Block = SpawnStringBlockType;
using Playing = SpawnStringGamePlayingType;

namespace {

constexpr Color Gold{1, 0.88f, 0.45f, 1}, Pink{1, 0.6f, 0.8f, 1}, Cream{1, 0.96f, 0.86f, 1};

// `fill` builds what is seen of the new object.
template <class Build>
void AddItem(TemplateTable& table, const std::string& name, const Build& fill) {
    // Name and closure are copied into the recipe, which can run after the registering function
    // has returned. `fill` gets the new child, so all it adds belongs to one object that can be
    // pooled as a whole.
    table.Add(Template<SceneObject>(name, [name, fill](Builder& build) -> Ref<SceneObject> {
        const Builder place = build.Child(name);
        fill(place);
        return &place.Object();
    }));
}

// For kinds whose template name comes from Pooled; those with a plain name go to AddItem directly.
template <class Kind, class Build>
void Add(TemplateTable& table, Kind kind, const Build& fill) {
    AddItem(table, Pooled(kind), fill);
}

// Registers one template per colour, starting at `first`. It counts on the colours of a kind
// following each other in the order of ColorsOfCandy and SmallColorLetters, so callers pass the
// Red one and must not be given a kind from the middle.
template <class Kind, class Build>
void AddColors(TemplateTable& table, Kind first, const Build& fill) {
    for (int id = 0; id < MaxBlockColor; id++)
        Add(table, Nth(first, id),
            [id, fill](const Builder& at) { fill(at, ColorsOfCandy[id], SmallColorLetters[id]); });
}

// A picture that appears as it is.
auto Thing(const std::string& picture, int order = EffectOrder) {
    return [picture, order](const Builder& at) { AddLook(at, picture, order); };
}

// One of the game's other pictures, so wide.
auto Icon(const std::string& picture, float width = 110) {
    return [picture, width](const Builder& at) { AddPicture(at, picture, width, EffectOrder + 20); };
}

// A picture that appears with a little jump, and fades after so many seconds; 0: it stays.
auto Popping(const std::string& picture, float fadeAfter = 0, int order = EffectOrder) {
    // Leaves PopIn's duration at its default of 0.3 s. PopIn's fade takes 0.25 s more, so a
    // fadeAfter of 0.6 makes the picture vanish at 0.85 s.
    return [picture, fadeAfter, order](const Builder& at) {
        AddLook(at, picture, order);
        at.Add<PopIn>()->fadeAfter = fadeAfter;
    };
}

// The ring's size follows the speed of the shards: 190 gives a ring of 95, and 900 one of 450.
// Both wait for the same `after`, so they go off together.
auto Burst(Color color, int count = 12, float speed = 190, float after = 0) {
    return [=](const Builder& at) {
        AddBurst(at, {.color = color, .count = count, .speed = speed, .after = after});
        AddRing(at, color, 0.5f * speed, after);
    };
}

// What `build` adds, moved as the tracks say, each time from their beginning.
template <class Build>
auto Moving(const Build& build, std::vector<AnimationTrack> tracks, engine::Vec3 place = {}) {
    // Points the tracks at the child made below, whatever path they came with. The outer object
    // isn't animated, so its position, angle and scale stay with whoever places it.
    for (AnimationTrack& track : tracks) track.path = "moving";
    return [=](const Builder& at) {
        build(at.Child("moving").At(place));
        // All clips are 3 seconds long; the latest key used here is at 2.65 s. An effect with
        // later keys needs a longer clip.
        at.Add<engine::Animator>()->clips = {{.length = 3, .tracks = tracks}};
    };
}

// The angle of something that can't wait.
engine::Curve Trembling(float from, float to) {
    // Swings between 12 and -12 degrees every 0.1 s, beginning 0.05 s after `from`, and is at rest
    // at both ends. Trembling(1, 2) goes 0 at 1, 12 at 1.05, -12 at 1.15 and so on to 0 at 2. A
    // span shorter than 0.1 s skips the loop and stays at rest.
    engine::Curve curve{{{from, 0}}};
    float angle = 12;
    // Stopping 0.05 s before `to` keeps the key times rising when the closing one is added.
    for (float time = from + 0.05f; time < to - 0.05f; time += 0.1f) {
        curve.keys.push_back({time, angle});
        angle = -angle;
    }
    curve.keys.push_back({to, 0});
    return curve;
}

// Path is the component that takes the object to its goal; it can't be deduced, so each call names
// it. Path and trail are on the outer object, while `turned` goes to the object that carries the
// picture.
template <class Path>
auto Flying(const std::string& picture, Color color, float turned = 0) {
    return [=](const Builder& at) {
        AddLook(at, picture, EffectOrder + 10)->object->SetLocalEuler({0, 0, turned});
        AddTrail(at, color);
        at.Add<Path>();
    };
}

// Degrees around z for AddBeam.
constexpr float Across = 0, Upright = 90;

// The angles are copied into the closure, since callers pass a temporary list. One Sweep drives
// all the beams of the object.
auto Beams(Color color, float width, const std::vector<float>& angles) {
    return [=](const Builder& at) {
        for (float angle : angles) AddBeam(at, color, width, angle);
        at.Add<Sweep>();
        AddBurst(at, {.color = color, .count = 10, .speed = 260});
    };
}

// A line of text that jumps up, and shrinks away again by the time at which it is taken back.
auto Text(const std::string& key, float size, float seconds) {
    const auto letters = [key, size](const Builder& at) {
        const auto text = at.Child("text").Add<engine::TextRenderer>();
        // The lookup happens when an object is built, not when its template is registered. An
        // empty key skips it.
        text->text = key.empty() ? "" : game::CustomLocalization::Get(key);
        text->style = {.size = size,
                       .wrap = false,
                       .minSize = size / 4,
                       .maxSize = size,
                       .outline = 0.12f,
                       .outlineColor = {0.45f, 0.1f, 0.28f, 1}};
        text->sortingOrder = EffectOrder + 20;
    };
    // `seconds` has to be more than 0.5, or the keys at 0.3 and seconds - 0.2 would change places.
    // With 0.9 the text stands at full size from 0.3 to 0.7 s and is gone at 0.9.
    return Moving(letters,
                  {{.what = Animated::Scale,
                    .curve = {{{0, 0}, {0.2f, 1.1f}, {0.3f, 1}, {seconds - 0.2f, 1}, {seconds, 0}}}}});
}

// A small candy that takes a bomb in, or one that clears lines.
void AddCandyMix(TemplateTable& table, Effect making, Effect inside, bool isLine) {
    // Shared by both sets of templates below, so the piece inside looks the same while it is being
    // taken in and afterwards. Drawn three orders above the candy and at 0.6 of its size.
    const auto addTaken = [isLine](const Builder& at, char c) {
        const auto taken = isLine ? AddLook(at, fmt::format("bomb_h_{}", c), EffectOrder + 3)
                                  : AddBomb(at, c, EffectOrder + 3);
        taken->object->SetLocalScale(engine::Vec3(0.6f));
    };
    // The burst goes on the outer object, so it is not scaled or shaken with the candy. The candy
    // jumps from 0.8 to 1.5 and is back at 1 by 0.45 s; the trembling starts at 0.3 s, while it is
    // still shrinking.
    AddColors(table, making, [addTaken](const Builder& at, Color color, char c) {
        Burst(color, 16, 240)(at);
        const auto both = [=](const Builder& candy) {
            AddLook(candy, "small_candy", EffectOrder);
            addTaken(candy, c);
        };
        // It trembles until it rolls.
        Moving(both, {{.what = Animated::Scale, .curve = {{{0, 0.8f}, {0.15f, 1.5f}, {0.45f, 1}}}},
                      {.what = Animated::Angle, .curve = Trembling(0.3f, 1)}})(at);
    });
    // Only the piece inside, without candy, burst or motion.
    AddColors(table, inside, [addTaken](const Builder& at, Color, char c) { addTaken(at, c); });
}

void AddPieceEffects(TemplateTable& table) {
    AddColors(table, Effect::SimpleChipCrushRed, [](const Builder& at, Color color, char) {
        AddBurst(at, {.color = color, .count = 9});
        AddRing(at, color.WithAlpha(0.7f), 84);
    });
    // Two rings start at once, a white one of 380 and a coloured one of 300, so the white edge
    // runs ahead of the colour.
    AddColors(table, Effect::BombCrushRed, [](const Builder& at, Color color, char) {
        AddBurst(at, {.color = color, .count = 26, .speed = 420, .size = 24});
        AddRing(at, engine::White, 380);
        AddRing(at, color, 300);
    });
    AddColors(table, Effect::HBombCrushRed,
              [](const Builder& at, Color color, char) { Beams(color, 60, {Across})(at); });
    AddColors(table, Effect::VBombCrushRed,
              [](const Builder& at, Color color, char) { Beams(color, 60, {Upright})(at); });
    // Spelled out instead of using Flying, because Flying draws through AddLook and this picture
    // comes from AddBomb.
    AddColors(table, Effect::CandyCollectTailRed, [](const Builder& at, Color color, char c) {
        AddBomb(at, c, EffectOrder + 10);
        AddTrail(at, color);
        at.Add<ThrownCollectLiteChip>();
    });
    AddColors(table, Effect::CandyCollectTailBlockRed, [](const Builder& at, Color color, char c) {
        Flying<ThrownCollectLiteChip>(fmt::format("piece_{}", c), color)(at);
    });
    AddCandyMix(table, Effect::SmallCandyHVMixMakeRed, Effect::SmallCandyHVMixLineRed, true);
    AddCandyMix(table, Effect::SmallCandyBombMixMakeRed, Effect::SmallCandyBombMixLineRed, false);
    AddColors(table, Effect::SmallCandyHVMixRemoveRed,
              [](const Builder& at, Color color, char) { Beams(color, 90, {Across, Upright})(at); });
    AddColors(table, Effect::SmallCandyBombMixRemoveRed,
              [](const Builder& at, Color color, char) { Burst(color, 30, 480)(at); });
    // Has a trail but no path component: nothing here moves it, so whoever takes it from the pool
    // has to.
    AddColors(table, Effect::JamShootRed, [](const Builder& at, Color color, char c) {
        AddLook(at, fmt::format("jam_drop_{}", c), EffectOrder + 10);
        AddTrail(at, color);
    });
    // Calls AddBurst directly, as Burst can't change the picture and would add a ring.
    AddColors(table, Effect::JamSpreadRed, [](const Builder& at, Color color, char) {
        AddBurst(at, {.color = color, .count = 14, .picture = "effects/soft_dot"});
    });
}

// Of those that have no colour.
void AddSpecialPieceEffects(TemplateTable& table) {
    // Like the jam drop, it has a trail and no movement of its own.
    Add(table, Effect::RainbowThrow, [](const Builder& at) {
        AddPicture(at, "effects/star", 46, EffectOrder + 10);
        AddTrail(at, Gold);
    });
    Add(table, Effect::BombBombMixCrush, [](const Builder& at) { // both in one, which swells until it bursts
        // Scale peaks at 0.5 s, the trembling ends there, and the burst below waits the same 0.5
        // s. Change the three together, or the shards fly before or after the bomb is gone.
        Moving(Thing("bomb"), {{.what = Animated::Scale, .curve = {{{0, 1}, {0.5f, 2.2f, 4, 0}, {0.55f, 0}}}},
                               {.what = Animated::Angle, .curve = Trembling(0, 0.5f)}})(at);
        Burst(Gold, 40, 640, 0.5f)(at);
    });
    Add(table, Effect::HBombBombMixCrush, Beams(Gold, 200, {Across}));
    Add(table, Effect::VBombBombMixCrush, Beams(Gold, 200, {Upright}));
    Add(table, Effect::HVBombMixCrush, Beams(Gold, 80, {Across, Upright}));
    Add(table, Effect::RainbowRainbowMixRemove, Burst(Gold, 60, 900));
    Add(table, Effect::CandyCrush, Burst(Pink, 14, 260));
    Add(table, Effect::LargeCandyCrush, Burst(Pink, 36, 520));
    Add(table, Effect::CollectMakeRainbowBlock, Flying<ThrownCollectLiteChip>("rainbow", Gold));
    Add(table, Effect::CollectMakeCandyBlock, Flying<ThrownCollectLiteChip>("small_candy", Pink));
    Add(table, Effect::ChameleonChipIdle, [](const Builder& at) {
        AddLook(at, "chameleon", PieceOrder + 2);
        // The motion type is named outright, as no idle component is added here to take it from.
        AddIdleMotion(at, AnimationController::IdleAnimationType::Chameleon);
    });
    Add(table, Effect::ChameleonChipAction, Burst({0.6f, 0.95f, 0.6f, 1}, 16, 200));
}

// How pieces come, and how they roll: these lie in the pool of the pieces.
void AddMakingEffects(TemplateTable& table) {
    Add(table, Block::RainbowBombUse, [](const Builder& at) {
        // The spin is on a child, so the outer object can be moved along without its own angle
        // changing. 240 degrees a second is a full turn in 1.5 s.
        const Builder turning = at.Child("turning");
        AddLook(turning, "rainbow", EffectOrder + 12); // stars come out from behind it
        turning.Add<Spin>()->speed = 240;
    });
    // AddBomb draws this one, so PopIn is added by hand; the line bombs below get the same jump
    // through Popping.
    AddColors(table, Block::BombMakeRed, [](const Builder& at, Color, char c) {
        AddBomb(at, c, PieceOrder + 1);
        at.Add<PopIn>();
    });
    AddColors(table, Block::HBombMakeRed, [](const Builder& at, Color, char c) {
        Popping(fmt::format("bomb_h_{}", c), 0, PieceOrder + 1)(at);
    });
    AddColors(table, Block::VBombMakeRed, [](const Builder& at, Color, char c) {
        Popping(fmt::format("bomb_v_{}", c), 0, PieceOrder + 1)(at);
    });
    Add(table, Block::SmallCandyMake, Popping("small_candy", 0, PieceOrder + 1));
    Add(table, Block::RainbowBombMake, Popping("rainbow", 0, PieceOrder + 1));
    // Takes the default order, EffectOrder, where the other new pieces lie just above PieceOrder.
    Add(table, Block::LargeCandyMake, Popping("large_candy"));
    // It grows and turns ever faster, until the board goes with it.
    Add(table, Block::RainbowRainbowMixMake,
        Moving(Thing("rainbow"),
               {{.what = Animated::Scale, .curve = {{{0, 1}, {0.3f, 1.5f}, {2.5f, 3}, {2.65f, 0}}}},
                {.what = Animated::Angle, .curve = {{{0, 0}, {2.6f, -1440, -1400, 0}}}}},
               {1, -21, 0}));
    // Neither rolling candy turns or moves by itself; both are bare pictures for the code that
    // rolls them.
    Add(table, Block::SmallCandyRolling, Thing("small_candy", EffectOrder));
    Add(table, Block::LargeCandyRolling, Thing("large_candy", EffectOrder));
}

// The first few use plain names and not kinds, so AddItem registers them under exactly these
// strings.
void AddGoalEffects(TemplateTable& table) {
    AddItem(table, "BonusCoin", Icon("icons/coin", 46));
    AddItem(table, "Eff_DB_booster", Icon("effects/star", 60));
    // It swings back and comes down on the middle of the cell.
    AddItem(table, "Eff_item_hammer",
            Moving(Icon("icons/hammer", 96),
                   {{.what = Animated::Angle, .curve = {{{0, 0}, {0.35f, 50}, {0.5f, -60, -900, 0}}}},
                    {.what = Animated::Scale, .curve = {{{0, 0.3f}, {0.18f, 1}, {0.65f, 1}, {0.8f, 0}}}}},
                   {-30, 16, 0}));
    // It lands with a bump, trembles, and falls into the cell.
    AddItem(table, "Eff_item_candypack_bomb",
            Moving(Icon("icons/candy_pack", 96),
                   {{.what = Animated::Y, .curve = {{{0, 200}, {0.16f, 0}, {2, 0}, {2.3f, -107}}}},
                    {.what = Animated::Angle, .curve = Trembling(1, 2)},
                    {.what = Animated::Scale, .curve = {{{2, 1}, {2.2f, 1.3f}, {2.4f, 0}}}}}));
    AddItem(table, "BlockCrush", Burst({0.92f, 0.69f, 0.41f, 1}));
    Add(table, Effect::ScoreEffect, Text("", 34, 1.2f));
    Add(table, Effect::TextEffect5Move, Text("five_moves_left", 74, 0.9f));
    Add(table, Effect::TextEffectShuffle, Text("shuffle", 84, 0.9f));
    Add(table, Effect::TextEffectAddStuffs, Text("", 48, 1.2f));
    Add(table, Effect::BringDownEffectLight, Burst(Gold, 10, 120));
    // The order has to match the kinds that follow BringDownEffectSwallowHat, as Nth picks them by
    // the same index: 0 is the hat.
    const char* things[] = {"bring_down_hat", "bring_down_bag", "bring_down_shoes"};
    for (int kind = 0; kind < 3; kind++)
        Add(table, Nth(Effect::BringDownEffectSwallowHat, kind),
            Flying<ThrownCollectBringdown>(things[kind], Gold));
    Add(table, Effect::BringDownUIEffectDecrease, Burst(Gold, 8, 130));
    Add(table, Effect::UIEffectAddMove, Burst(Gold, 14, 160));
    // No width given, so these icons are all 110 wide.
    Add(table, Effect::SuccessBuyMove, Icon("icons/extra_moves"));
    Add(table, Effect::SuccessBuyMagicHammer, Icon("icons/hammer"));
    Add(table, Effect::SuccessBuyCandyPack, Icon("icons/candy_pack"));
    Add(table, Effect::SuccessBuyBoosterHBomb, Icon("icons/h_bomb"));
    Add(table, Effect::SuccessBuyBoosterVBomb, Icon("icons/v_bomb"));
}

void AddBlockerEffects(TemplateTable& table) {
    const Color chocolate{0.5f, 0.28f, 0.16f, 1};
    AddItem(table, Crumbs::Chocolate, Burst(chocolate));
    AddItem(table, Crumbs::Cracker, Burst({0.85f, 0.62f, 0.36f, 1}));
    AddItem(table, Crumbs::Foam, Burst({0.62f, 0.82f, 1, 1}));
    Add(table, Effect::JellyLayerMake, Popping("jelly", 0, LayerOrder + 1));
    Add(table, Effect::ChocolateJailMake, [=](const Builder& at) { // at the foot of the cell
        // Both parts are lifted by the same 34, so the crumbs fly from the middle of the jail and
        // not from its foot.
        const engine::Vec3 middle{0, 34, 0};
        Burst(chocolate)(at.Child("crumbs").At(middle));
        // PopIn ends up on the "jail" child. On the outer object it would scale every child, the
        // crumbs included.
        Popping("chocolate_jail", 0, BlockerOrder + 1)(at.Child("jail").At(middle));
    });
    Add(table, Effect::ThrowingChocolateDrop, Thing("chocolate_drop", EffectOrder + 10));
    // It turns over, and back when it has shot.
    Add(table, Effect::PastryBagAction,
        Moving(
            Thing("pastry_bag_shoot", BlockerOrder + 1),
            {{.what = Animated::Angle, .curve = {{{0, 180}, {0.3f, 0}, {1.3f, 0}, {1.6f, 180}}}},
             {.what = Animated::Y,
              .curve = {{{0, -20}, {0.3f, 0}, {1.3f, 0}, {1.6f, -20}}}}, // its middle lies low
             {.what = Animated::ScaleY, .curve = {{{0.3f, 1}, {0.5f, 0.75f}, {0.6f, 1.2f}, {0.75f, 1}}}}}));
    // The same broken picture as PastryBagCrushed below, with a burst added.
    Add(table, Effect::PastryBagDamaged, [](const Builder& at) {
        Burst(Cream, 20, 240)(at);
        Thing("pastry_bag_broken", BlockerOrder + 1)(at);
    });
    Add(table, Effect::PastryBagCrushed, Thing("pastry_bag_broken", BlockerOrder + 1));
    // Start and loop share one picture, so passing from one to the other shows no change; the end
    // goes back to the whole bag.
    Add(table, Effect::PastryBagStunStart, Thing("pastry_bag_stunned", BlockerOrder + 1));
    Add(table, Effect::PastryBagStunLoop, Thing("pastry_bag_stunned", BlockerOrder + 1));
    Add(table, Effect::PastryBagStunEnd, Thing("pastry_bag", BlockerOrder + 1));
    Add(table, Effect::RescueFriendCrush, Burst(Cream, 12, 160));
    Add(table, Effect::RescueFriendCollect, Flying<ThrownCollectGinger>("rescue_friend_free", Cream));
    // Starts to fade at 0.6 s and is gone at 0.85 s; both directions look alike and differ only in
    // their kind.
    Add(table, Effect::FillingSweetMilk, Popping("milk", 0.6f, LayerOrder + 2));
    Add(table, Effect::FillingSweetMilkDiagonal, Popping("milk", 0.6f, LayerOrder + 2));
    Add(table, Effect::PocketCollectFinish, Burst(Pink));
    // Counts on the four sides following each other from PocketGoalInTop. The picture and its
    // bounce are the same for each side.
    for (int side = 0; side < 4; side++)
        Add(table, Nth(Effect::PocketGoalInTop, side),
            Moving(
                Thing("pocket", BlockerOrder + 1),
                {{.what = Animated::Scale, .curve = {{{0, 1}, {0.15f, 1.3f}, {0.35f, 0.9f}, {0.5f, 1}}}}}));
}

void AddSlimeEffects(TemplateTable& table) {
    Add(table, Effect::GreenSlimeParentBreed,
        Moving(Thing("slime", BlockerOrder + 1),
               {{.what = Animated::Scale,
                 .curve = {{{0, 1}, {0.3f, 1.3f}, {0.5f, 0.85f}, {0.75f, 1.1f}, {1, 1}}}}}));
    Add(table, Effect::GreenSlimePop, Burst({0.5f, 0.85f, 0.3f, 1}, 14, 200));
    // Two templates for each side: the child at rest in front, then the child on its way.
    for (Side side : Utils::straightSides) {
        Add(table, AtSide(Effect::GreenSlimeBreedingStartT, side), Thing("slime_child", BlockerOrder + 1));
        // One cell's distance toward the side, split into x and y for the tracks below. The child
        // starts at the parent's place at 0.3 of its size and arrives full-sized after 0.65 s,
        // drawn one order below BlockerOrder so that it comes out from behind.
        const engine::Vec3 way = BoardManager::slotoffset * Utils::WayTo(side);
        Add(table, AtSide(Effect::GreenSlimeBreedingEndT, side),
            Moving(Thing("slime_child", BlockerOrder - 1),
                   {{.what = Animated::X, .curve = {{{0, 0}, {0.65f, way.x}}}},
                    {.what = Animated::Y, .curve = {{{0, 0}, {0.65f, way.y}}}},
                    {.what = Animated::Scale, .curve = {{{0, 0.3f}, {0.65f, 1}}}}}));
    }
    // Start and loop again share a picture, here and for the death below, so the change of kind
    // can't be seen.
    for (Effect hurt : {Effect::GreenSlimeParentStunStart, Effect::GreenSlimeParentStunLoop})
        Add(table, hurt, Thing("slime_stunned", BlockerOrder + 1));
    Add(table, Effect::GreenSlimeParentStunEnd, Thing("slime", BlockerOrder + 1));
    for (Effect dead : {Effect::GreenSlimeParentDeathStart, Effect::GreenSlimeParentDeathLoop})
        Add(table, dead, Thing("slime_broken", BlockerOrder + 1));
}

void AddRibbonEffects(TemplateTable& table) {
    const Color red{0.95f, 0.3f, 0.4f, 1};
    for (Effect knot : {Effect::RemoveKnotHP1, Effect::RemoveKnotHP2, Effect::RemoveKnotHP3})
        Add(table, knot, Burst(red, 8, 150));
    Add(table, Effect::RemoveRibbonStart, [=](const Builder& at) { // it gathers, until two rolls run away
        Burst(red, 8, 150)(at);
        // Turns twice around, 720 degrees, in the 1.15 s in which it grows to 1.5. The burst above
        // is on the outer object and keeps its size.
        Moving(Thing("ribbon_roll"),
               {{.what = Animated::Scale, .curve = {{{0, 0}, {0.2f, 1}, {1.15f, 1.5f}}}},
                {.what = Animated::Angle, .curve = {{{0, 0}, {1.15f, -720}}}}})(at);
    });
    // What isn't rolled up yet, down to the side on which the roll leaves.
    const auto rolledUp = [](const char* ribbon, Animated way, float side, Animated scale) {
        // Position and size change over the same 0.233 s, which holds one edge still. For a
        // picture one cell wide, halfway through the centre is at half of `side` and the width is
        // half a cell, so the edge at `side` hasn't moved. Different key times would make it
        // slide.
        return Moving(Thing(ribbon, BlockerOrder), {{.what = way, .curve = {{{0, 0}, {0.233f, side}}}},
                                                    {.what = scale, .curve = {{{0, 1}, {0.233f, 0}}}}});
    };
    constexpr float half = BoardManager::slotoffset / 2;
    // Both use the horizontal picture and shrink toward its right edge; nothing here turns it for
    // a vertical ribbon.
    for (Effect straight : {Effect::RemoveRibbonHV, Effect::RemoveRibbonEnd})
        Add(table, straight, rolledUp("ribbon_H", Animated::X, half, Animated::ScaleX));
    Add(table, Effect::RemoveRibbonEdge, rolledUp("ribbon_ST", Animated::Y, -half, Animated::ScaleY));
    // Corners shrink in both directions at once, as the ribbon leaves across a different side than
    // it came in. The reverse one uses the same picture and goes toward the other end, x instead
    // of y.
    Add(table, Effect::RemoveRibbonCorner, rolledUp("ribbon_BL", Animated::Y, -half, Animated::Scale));
    Add(table, Effect::RemoveRibbonCornerReverse, rolledUp("ribbon_BL", Animated::X, -half, Animated::Scale));
    Add(table, Effect::RemoveRibbonRolling, Thing("ribbon_roll", EffectOrder));
    Add(table, Effect::RemoveRibbonRollingEnd, [](const Builder& at) {
        AddLook(at, "ribbon_roll", EffectOrder);
        // Added by hand because Popping has no way to set the duration. The fade starts at 0.2 s
        // and ends at 0.45 s.
        const auto end = at.Add<PopIn>();
        end->duration = 0; // it has rolled there
        end->fadeAfter = 0.2f;
    });
    // Taken by index, so reordering ColorsOfCandy would also recolour the buttons.
    const Color blue = ColorsOfCandy[4], orange = ColorsOfCandy[1], violet = ColorsOfCandy[5];
    // The Finish kinds repeat the colour of their level, so the last hit on a button matches the
    // ones before.
    const std::pair<Effect, Color> sewing[] = {
        {Effect::RemoveYarn, {0.15f, 0.72f, 0.66f, 1}}, {Effect::RemoveClothButtonHP1, blue},
        {Effect::RemoveClothButtonHP2, orange},         {Effect::RemoveClothButtonHP3, violet},
        {Effect::RemoveClothButtonHP2Finish, orange},   {Effect::RemoveClothButtonHP3Finish, violet}};
    for (auto [thing, color] : sewing) Add(table, thing, Burst(color, 10, 170));
}

// Those of the pool "GamePlaying".
void AddPlayingEffects(TemplateTable& table) {
    const Color feather{0.3f, 0.28f, 0.42f, 1};
    Add(table, Playing::MovableBoardEffect, [](const Builder& at) {
        AddLook(at, "region_edge", LayerOrder + 8);
        // The component is added first, because its aniType decides which motion is attached.
        AddIdleMotion(at, at.Add<AnimationBoardLine>()->aniType);
    });
    Add(table, Playing::CrowMove, Thing("crow_fly"));
    Add(table, Playing::CrowBeAttacked, Thing("crow_hit"));
    // A quarter turn clockwise, given to the picture only; the flying object keeps its own angle.
    constexpr float beakUp = -90;
    Add(table, Playing::CrowRemove, Flying<ThrownCollectLiteChip>("crow_fly", feather, beakUp));
    // Moving and attacking look the same and differ only in their kind.
    for (Playing wings : {Playing::MagicalCrowMove, Playing::MagicalCrowAttack})
        Add(table, wings, Thing("magical_crow_fly"));
    Add(table, Playing::MagicalCrowBeAttacked, Thing("magical_crow_hit"));
    Add(table, Playing::MagicalCrowRemove,
        Flying<ThrownCollectLiteChip>("magical_crow_fly", feather, beakUp));
    Add(table, Playing::MagicalCrowAttackedBlock, Burst({0.75f, 0.5f, 1, 1}, 20, 220));
    Add(table, Playing::EffectDiggingCollect, Flying<ThrownCollectCandy>("dug_candy", Cream));
    // Pictures count from 1 but Nth counts from 0, hence value - 1: treasure_1 belongs to the G1
    // kind itself, and the other two must follow it directly.
    for (int value = 1; value <= 3; value++)
        Add(table, Nth(Playing::EffectDiggingCollectTreasureG1, value - 1),
            Flying<ThrownCollectCandy>(fmt::format("treasure_{}", value), Cream));
    Add(table, Playing::PocketCollect, Flying<ThrownCollectCandy>("small_candy", Pink));
}

} // namespace

// Only registers recipes. A new group has to be called from here, or its kinds will have no
// template in the table.
void AddEffectTemplates(TemplateTable& table) {
    AddPieceEffects(table);
    AddSpecialPieceEffects(table);
    AddMakingEffects(table);
    AddGoalEffects(table);
    AddBlockerEffects(table);
    AddSlimeEffects(table);
    AddRibbonEffects(table);
    AddPlayingEffects(table);
}

} // namespace classic
