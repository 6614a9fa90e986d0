/*
 * Builds object trees from pictures, texts, meshes and clips, and hands their parts to the
 * behaviours that will move them. MechanicLooks pairs each piece type with a name and such a
 * recipe. A recipe makes every variant at once and sets what doesn't depend on the level;
 * directions, sizes, colours and numbers come later, through Init and the setters of the views.
 * How the children are nested matters, because it decides what a turn, a stretch or a switch
 * carries along.
 */
#include "match3/view/ground/board_areas.h"
#include "match3/view/ground/surface_recipe.h"
#include "match3/view/pieces/board_pieces.h"
#include "match3/view/pieces/mechanic_views.h"
#include "match3/view/pieces/piece_colors.h"
#include "match3/view/pieces/piece_recipe.h"

// The looks of what takes several cells, or leads from one to another.

namespace ZVMatch3 {

using engine::Builder;
using engine::Ref;

namespace {

Ref<engine::TextRenderer> Number(const Builder& build, float size, int order) {
    auto text = build.Add<engine::TextRenderer>();
    text->style.size = size;
    text->style.outline = 0.05f;
    text->style.outlineColor = Ink;
    text->sortingOrder = order;
    return text;
}

Ref<engine::Component> BurriedElement(Builder& build) {
    PieceRecipe picture(build, "burried_element", BoardOrder::Buried);
    const auto view = picture.view.Add<BurriedElementBehaviour>();
    view->transform = picture.transform;
    // The turn of a picture on its side goes to this child, so the transform that the board gets
    // keeps its own rotation.
    const Builder turned = picture.body.Child("turned");
    view->rotationTransform = &turned.Object();
    // Init shows the picture whose size is exactly that of the element, so a size that isn't
    // listed here would show nothing. The type of the list comes from the first entry, which is
    // why that one alone spells out std::pair.
    for (auto [size, name] : {std::pair{IntVector2{1, 1}, "obstacles/burried_element_1x1"},
                              {{1, 2}, "obstacles/burried_element_1x2"},
                              {{2, 1}, "obstacles/burried_element_2x1"},
                              {{2, 2}, "obstacles/burried_element_2x2"},
                              {{2, 3}, "obstacles/burried_element_2x3"}})
        view->elements.push_back({size, &picture.Picture(turned, name).Object()});
    return picture.transform;
}

Ref<engine::Component> Carpet(Builder& build) {
    const Builder carpet = build.Child("carpet");
    const auto view = carpet.Add<CarpetSpreadBehaviour>();
    const FramedArea area =
        AddFramedArea(carpet, "board/carpet_floor", "board/carpet_border", BoardOrder::Carpet);
    view->slotsRenderer = area.fill;
    view->borderRenderer = area.border;
    return view;
}

// ---- monsters

Ref<engine::Component> Monster(Builder& build) {
    PieceRecipe monster(build, "monster", BoardOrder::Monster);
    const auto view = monster.view.Add<MonsterElementBehaviour>();
    view->transform = monster.transform;
    // Body and face are siblings, because Init stretches the scaler to the monster's cells but
    // scales the face evenly. Under the scaler, the face would be distorted on a monster that
    // isn't square.
    const Builder all = monster.body.Child("all"), scaler = all.Child("scaler"), face = all.Child("face");
    view->scalerTransform = &scaler.Object();
    view->faceTransform = &face.Object();
    view->monsterSprite =
        monster.Picture(scaler, "creatures/monster_body").Object().Get<engine::SpriteRenderer>();
    const Builder hungry = face.Child("hungry"), fed = face.Child("fed");
    monster.Picture(hungry, "creatures/monster_face");
    monster.Picture(fed, "creatures/monster_face_fed");
    fed.Object().SetActive(false);

    // The label sits on this object and the plate with the food hangs under it. SetCount switches
    // the object off at 0, and so number, plate and food vanish together.
    const Builder count = face.Child("count").At({0.26f, -0.33f, 0});
    view->label = Number(count, 0.25f, BoardOrder::Monster + 1);
    const Builder plate = monster.Picture(count, "creatures/monster_plate").At({-0.54f, 0.04f, 0});
    plate.Object().SetLocalScale(engine::Vec3(0.38f));
    const Builder food = monster.Picture(plate, "pieces/red");
    // Scales multiply down the tree: 0.38 for the plate times 0.78 makes about 0.3 for the food,
    // before the scale of the face.
    food.Object().SetLocalScale(engine::Vec3(0.78f));
    view->foodSprite = food.Object().Get<engine::SpriteRenderer>();

    // The paths of the tracks start at this object: "" is "all" itself, so body and face are
    // squashed together.
    const auto animator = all.Add<engine::Animator>();
    using engine::Animated;
    constexpr float gulp = 0.45f;
    // The idle clip has no tracks, so the last keys of "eat" must bring back what was built above:
    // scale 1, the hungry face on, the fed one off. The keys at 0.44 and 0.45 hold the change of
    // faces back to the last hundredth of a second.
    animator->clips = {
        {.name = "idle", .length = 1},
        {.name = "eat",
         .length = gulp,
         .tracks = {{"", Animated::ScaleX, {{{0, 1}, {0.12f, 1.1f}, {0.28f, 0.95f}, {gulp, 1}}}},
                    {"", Animated::ScaleY, {{{0, 1}, {0.12f, 0.9f}, {0.28f, 1.06f}, {gulp, 1}}}},
                    {"face/hungry", Animated::Active, {{{0, 0}, {gulp - 0.01f, 0}, {gulp, 1}}}},
                    {"face/fed", Animated::Active, {{{0, 1}, {gulp - 0.01f, 1}, {gulp, 0}}}}}}};
    // The way back to idle needs no trigger: it waits for the end of the clip.
    animator->steps = {{.to = "eat", .trigger = "eat"}, {.from = "eat", .to = "idle", .atEnd = true}};
    view->monsterAnimator = animator;
    return view;
}

// ---- pipes and belts

Ref<engine::Component> Pipe(Builder& build) {
    // Each level answers to one setter: the rotator to the direction, the scaler to the width, the
    // body to the offset. The exit lies innermost, so ExitWorldPosition takes in all three.
    const Builder pipe = build.Child("pipe"), rotator = pipe.Child("rotator"),
                  scaler = rotator.Child("scaler"), body = scaler.Child("body"),
                  exit = body.Child("exit").At({0, -0.45f, 0});
    const auto view = pipe.Add<PipeBehaviour>();
    view->rotator = &rotator.Object();
    view->scaler = &scaler.Object();
    view->offsetPositionTransform = &body.Object();
    view->exitTransform = &exit.Object();
    // Both mouths stand on the same spot, and Init shows one of them. Both are coloured, whichever
    // is seen.
    for (bool isExit : {true, false}) {
        const auto mouth = AddPicture(body, "board/pipe_mouth", BoardOrder::Pipe);
        mouth->object->SetLocalPosition({0, -0.58f, 0});
        mouth->object->SetLocalScale({1, 0.85f, 1});
        mouth->flipY = isExit; // its arrow shows the way
        view->coloredSprites.push_back(mouth);
        (isExit ? view->visibleWhenExit : view->visibleWhenEntrance).push_back(mouth->object);
    }
    view->label = Number(body.Child("number").At({0.3f, -0.58f, 0}), 0.24f, BoardOrder::Pipe + 1);
    return view;
}

Ref<engine::Component> ConveyorBelt(Builder& build) {
    const Builder belt = build.Child("conveyor_belt");
    const auto view = belt.Add<ConveyorBeltBehaviour>();
    // The mesh is filled by Init, which knows the belt's path.
    view->band = belt.Child("band").Add<engine::MeshRenderer>();
    view->band->material = PictureMaterial("board/belt");
    view->band->sortingOrder = BoardOrder::Belt;
    return view;
}

Ref<engine::Component> BeltPlate(Builder& build) {
    PieceRecipe plate(build, "belt_plate", BoardOrder::Belt + 2);
    plate.Solid("board/belt_plate")->hasShadow = false;
    return plate.transform;
}

// ---- ways in and out

// The screen often ends half a cell beyond the board: what must be seen there stands on its edge.

struct ArrowsLook {
    const char* picture;
    float start; // from the middle of the cell
    float size;
    int order;
};

// A strip in which the arrows of a picture that points down run to the right and fade at both ends.
Ref<engine::Component> Arrows(Builder& build, const ArrowsLook& look) {
    const Builder ramp = build.Child(look.picture), rotator = ramp.Child("rotator");
    // The arrows at an exit use this behaviour too; the two differ in picture, distance and order.
    const auto view = ramp.Add<JumpRampBehaviour>();
    view->rotator = &rotator.Object();
    // The strip starts off the middle of its rotator, so a turn swings it round to another side of
    // the cell.
    const auto strip = rotator.Child("arrows").At({look.start, 0, 0}).Add<engine::MeshRenderer>();
    strip->material = PictureMaterial(look.picture);
    strip->sortingOrder = look.order;
    const float width = look.size, length = look.size * 0.75f;
    // Four pairs of corners carry the fade: alpha climbs from 0 to 1 at 0.4 of the length, holds
    // until 0.6 and falls to 0 at the end. A size of 0.6 gives a length of 0.45, with pairs at 0,
    // 0.18, 0.27 and 0.45.
    for (float way : {0.0f, 0.4f, 0.6f, 1.0f}) {
        const auto next = uint32_t(strip->mesh->vertices.size());
        const float alpha = way == 0 || way == 1 ? 0 : 1;
        for (float side : {0.0f, 1.0f}) {
            strip->mesh->vertices.emplace_back(way * length, (side - 0.5f) * width, 0);
            // The picture lies turned by a quarter: its width goes across the strip and its v
            // falls from 1 to 0 along it, so what points down in the picture points right here.
            strip->mesh->uv.emplace_back(side, 1 - way);
            strip->mesh->colors.push_back(engine::White.WithAlpha(alpha));
        }
        if (way == 0) continue;
        // Two triangles join this pair to the one before, wound the same way. For the second pair,
        // next is 2, which gives 0, 1, 2 and 2, 1, 3. The first pair has none before it and is
        // skipped above.
        for (uint32_t corner : {next - 2, next - 1, next, next, next - 1, next + 1})
            strip->mesh->triangles[0].push_back(corner);
    }
    view->spriteMesh = strip;
    return view;
}

Ref<engine::Component> SpecialGenerator(Builder& build) {
    const Builder generator = build.Child("special_generator"),
                  above = generator.Child("above").At({0, 0.56f, 0});
    const auto view = generator.Add<SpecialGeneratorBehaviour>();
    AddPicture(above, "board/generator", BoardOrder::Pipe);
    view->icons = &above.Child("icons").At({0, 0.06f, 0}).Object();
    // Init counts upwards from this order, one for each icon, so the first must already lie above
    // the generator.
    view->sortingOrder = BoardOrder::Pipe + 1;
    view->availableSize = 0.8f;
    return view;
}

Ref<engine::Component> FlyingSaucer(Builder& build) {
    const Builder saucer = build.Child("flying_saucer");
    const auto view = saucer.Add<FlyingSaucerBehaviour>();
    // One order below the saucer, which therefore covers the part of the icon that it overlaps.
    // Init puts in the picture of the actual piece.
    view->iconSprite = AddPicture(saucer, "pieces/red", BoardOrder::Hand);
    view->iconSprite->object->SetLocalPosition({0, 0.17f, 0});
    view->iconSprite->object->SetLocalScale(engine::Vec3(0.45f));
    AddPicture(saucer, "creatures/flying_saucer", BoardOrder::Hand + 1);
    return view;
}

} // namespace

std::vector<PieceLook> MechanicLooks() {
    // A recipe takes nothing but a builder, so the two kinds of arrows wrap their measures in
    // lambdas.
    return {
        {PieceType::BurriedBunny, {"burried_element", BurriedElement}},
        {PieceType::CarpetSpread, {"carpet", Carpet}},
        {PieceType::MonsterElement, {"monster", Monster}},
        {PieceType::Pipe, {"pipe", Pipe}},
        {PieceType::ConveyorBelt, {"conveyor_belt", ConveyorBelt}},
        {PieceType::ConveyorBeltPlate, {"belt_plate", BeltPlate}},
        {PieceType::JumpRamp,
         {"jump_ramp",
          [](Builder& build) { return Arrows(build, {"board/jump_ramp", 0.58f, 0.6f, BoardOrder::Ramp}); }}},
        {PieceType::FallingElementExit,
         {"exit_arrow",
          [](Builder& build) { return Arrows(build, {"board/exit_arrow", 0.4f, 0.6f, BoardOrder::Pipe}); }}},
        {PieceType::SpecialGenerator, {"special_generator", SpecialGenerator}},
        {PieceType::FlyingSaucer, {"flying_saucer", FlyingSaucer}}};
}

} // namespace ZVMatch3
