/*
 * Builds the objects for things that fly over the board and lists them by piece type in
 * FlyingLooks. Each builder makes a small tree of objects, adds pictures, fire or text, and wires
 * the references through which the view is later turned, hidden or animated. Rocket, missile and
 * hammer return their own behaviour, while the others return the transform of a PieceRecipe. What
 * must outlast a hidden picture hangs beside it, not under it.
 */
#include "engine/draw/pictures.h"
#include "engine/motion/particles.h"
#include "match3/view/pieces/board_pieces.h"
#include "match3/view/pieces/flying_views.h"
#include "match3/view/pieces/obstacle_views.h"
#include "match3/view/pieces/piece_colors.h"
#include "match3/view/pieces/piece_recipe.h"

// The looks of what flies over the board.

namespace ZVMatch3 {

using engine::Builder;
using engine::Ref;

namespace {

// Fire that stays behind a flying thing.
void AddExhaust(const Builder& under, float size) {
    // Loops until something turns its emits off, as RemoveFromGameAfter does. At 160 a second and
    // a life of 0.25 on average, about 40 puffs are alive at once.
    const auto fire = under.Child("exhaust").Add<engine::ParticleSystem>();
    fire->sortingOrder = BoardOrder::Flying - 1;
    fire->settings = {
        .picture = "effects/smoke",
        .glows = true,
        .loops = true,
        .rate = 160,
        .shape = engine::EmissionShape::Circle,
        .size = {0.06f, 0},
        .lifetime = {0.15f, 0.35f},
        .speed = {0, 0.4f},
        .startSize = {size * 0.7f, size},
        .startAngle = {0, 360},
        .spin = {-120, 120},
        .sizeOverLife = engine::Curve::Linear(0, 1, 1, 0.1f),
        .colorOverLife = {
            {{0, {1, 0.95f, 0.6f, 0.9f}}, {0.35f, {1, 0.55f, 0.15f, 0.7f}}, {1, {0.7f, 0.15f, 0.2f, 0}}}}};
}

// Two levels turn separately: SetDirection turns the rotator for the flight and flips the body
// inside it for down. The exhaust hangs on the root, so it keeps fading after the body is hidden.
Ref<engine::Component> RocketPiece(Builder& build) {
    const Builder rocket = build.Child("rocket_piece"), rotator = rocket.Child("rotator");
    const auto view = rocket.Add<RocketPieceBehaviour>();
    AddExhaust(rocket, 0.4f);
    const Builder body = rotator.Child("body");
    view->rotatorTransform = &rotator.Object();
    view->rocketTransform = &body.Object();
    AddPicture(body, "flying/rocket", BoardOrder::Flying);
    return view;
}

// The picture sits right under the rotator, as this one needs no second flip. Trail and exhaust
// are children of the root and stay when the picture is hidden.
Ref<engine::Component> SeekingMissile(Builder& build) {
    const Builder missile = build.Child("seeking_missile"), rotator = missile.Child("rotator");
    const auto view = missile.Add<SeekingMissileBehaviour>();
    view->trailRenderer = missile.Child("trail").Add<engine::TrailRenderer>();
    view->trailRenderer->settings = {.lifetime = 0.35f,
                                     .width = 0.4f,
                                     .color = {{{0, {0.7f, 1, 0.95f, 0.8f}}, {1, {0.13f, 0.79f, 0.72f, 0}}}},
                                     .glows = true};
    // Init copies this to the trail, so an order set on the trail itself would be lost. At Flying
    // - 2 it lies below the exhaust at Flying - 1.
    view->sortingLayer.sortingOrder = BoardOrder::Flying - 2;
    AddExhaust(missile, 0.25f);
    view->rotatorTransform = &rotator.Object();
    view->rocketTransform = AddPicture(rotator, "flying/seeking_missile", BoardOrder::Flying)->object;
    return view;
}

// ---- to the counters

Ref<engine::Component> Feather(Builder& build) {
    PieceRecipe feather(build, "feather", BoardOrder::Flying);
    const auto sprite = feather.Picture("pieces/feather").Object().Get<engine::SpriteRenderer>();
    sprite->object->SetLocalScale(engine::Vec3(1.4f));
    const auto view = feather.view.Add<ChipFeatherBehaviour>();
    // Every colour points to the same sprite and differs only in its light tint.
    for (const PieceColor& each : PieceColors()) view->colors.push_back({each.itemColor, sprite, each.light});
    return feather.transform;
}

Ref<engine::Component> Coin(Builder& build) {
    PieceRecipe coin(build, "coin", BoardOrder::Flying);
    coin.Picture("pieces/coin");
    return coin.transform;
}

Ref<engine::Component> Points(Builder& build) {
    const PieceRecipe points(build, "points", BoardOrder::Points);
    const auto text = points.body.Add<engine::TextRenderer>();
    text->sortingOrder = BoardOrder::Points;
    text->style.size = 0.5f;
    text->style.outline = 0.09f;
    text->style.outlineColor = Ink;
    text->style.shadow = {0, -0.06f};
    // The transform has to know the text, since the recipe itself adds none.
    points.transform->textRenderers = {text};
    return points.transform;
}

// ---- the hammer

// It swings back and comes down on the middle of the cell.
Ref<engine::Component> Hammer(Builder& build) {
    // The arm turns about a point to the right of the cell's middle. At the hit it stands at 80
    // degrees, and a point one cell along it is at 1 - 0.98 across and -0.17 + 0.17 up, almost
    // exactly the middle. Moving the arm means adjusting that angle.
    Builder hammer = build.Child("hammer"), arm = hammer.Child("arm").At({1, -0.17f, 0});
    const auto view = hammer.Add<HammerAnimationBehaviour>();
    // Both icons get the same place on the arm, so one swing fits either; Init shows the one in
    // use.
    const auto icon = [&](const char* picture) {
        const auto sprite = AddPicture(arm, picture, BoardOrder::Hand);
        sprite->object->SetLocalPosition({0, 0.6f, 0}); // the hand is at the end of its handle
        sprite->object->SetLocalEuler({0, 0, 45});      // the icon shows it at an angle
        sprite->object->SetLocalScale(engine::Vec3(1.2f));
        return sprite->object;
    };
    view->hammerIcon = icon("icons/hammer");
    view->powerHammerIcon = icon("icons/power_hammer");

    const auto animator = hammer.Add<engine::Animator>();
    using engine::Animated;
    // The hit is used twice, as a key of the angle and for frameOfHit below, so that the blow and
    // what it causes stay together.
    constexpr float hit = 0.5f, end = 0.8f;
    // The clip takes its name from the view because AnimationTime looks it up by that name and
    // gives 0 when none matches.
    animator->clips = {
        {.name = view->animationName,
         .length = end,
         .tracks = {
             {"arm", Animated::Angle, {{{0, 20}, {0.32f, -30}, {hit, 80, 900, 0}, {0.6f, 65}, {end, 55}}}},
             {"arm", Animated::Scale, {{{0, 0.3f}, {0.18f, 1.1f}, {0.3f, 1}, {0.65f, 1}, {end, 0}}}}}}};
    view->animationPlayer = animator;
    // With 0.5 seconds and 30 frames a second this is 15, which TimeWhenHammerHit turns back into
    // 0.5. The cast drops fractions, so a hit between frames would be reported slightly early.
    view->frameOfHit = int(hit * view->frameRate);
    return view;
}

} // namespace

std::vector<PieceLook> FlyingLooks() {
    return {{PieceType::RocketPiece, {"rocket_piece", RocketPiece}},
            {PieceType::SeekingMissile, {"seeking_missile", SeekingMissile}},
            {PieceType::ChipFeather, {"feather", Feather}},
            {PieceType::Coin, {"coin", Coin}},
            {PieceType::PointsDisplay, {"points", Points}},
            {PieceType::HammerAnimation, {"hammer", Hammer}},
            // Carries what can't fall by itself, and is never seen.
            {PieceType::MovingElement, {"moving_element", [](Builder& build) -> Ref<engine::Component> {
                                            return PieceRecipe(build, "moving_element", 0).transform;
                                        }}}};
}

} // namespace ZVMatch3
