/*
 * Builds the looks of obstacles, covers, walls, hats, pots and cell lights. What differs only in
 * its pictures for each layer is a row in LayeredKinds, and LayeredItem builds it from that row;
 * the rest have recipes of their own. ObstacleLooks joins both into one list of piece types,
 * recipes and the chip types they are meant for. The recipes refer to the rows of the table, which
 * must therefore outlive the list.
 */
#include <array>

#include "engine/draw/pictures.h"
#include "match3/view/pieces/board_pieces.h"
#include "match3/view/pieces/obstacle_views.h"
#include "match3/view/pieces/piece_colors.h"
#include "match3/view/pieces/piece_recipe.h"

// The looks of what stands in cells, lies on them or under them.

namespace ZVMatch3 {

using engine::Builder;
using engine::Ref;

namespace {

// ---- one picture a layer

struct Layers {
    ChipType chipType;
    std::string pictures; // "obstacles/box": box_0 for the last layer, box_1, ...
    // Pictures are numbered from 0, so a count of 3 needs _0, _1 and _2 to exist.
    int count;
};

// Those that may share a view: the board chooses among them when it makes one.
struct LayeredKind {
    PieceType type;
    // This may name fewer types than the layers do: the boxes are listed under Box alone, though
    // their view also has pictures for BoxEmpty and BoxWithBurriedElement.
    std::vector<ChipType> chipTypes; // of the pool
    int sortingOrder;
    // Never empty: the first entry also gives the look its name and its first picture.
    std::vector<Layers> layers;
    bool hasShadow = true;
    const char* emptyMarker = nullptr; // on one with nothing in it
};

const std::vector<LayeredKind>& LayeredKinds() {
    using enum ChipType;
    constexpr auto Item = PieceType::MultiLayerItem;
    // Static, because recipes keep references to these rows. Values go by position, so a row with
    // an empty marker must spell out its shadow first, even where that is the default.
    static const std::vector<LayeredKind> kinds{
        {Item,
         {Box},
         BoardOrder::Obstacle,
         {{Box, "obstacles/box", 3},
          {BoxEmpty, "obstacles/box_empty", 3},
          {BoxWithBurriedElement, "obstacles/box_with_burried_element", 3}},
         false},
        {Item,
         {BasketBlocker},
         BoardOrder::Obstacle,
         {{BasketBlocker, "obstacles/basket_blocker", 3},
          {BasetBlockerWithBunny, "obstacles/baset_blocker_with_bunny", 3}},
         true,
         "obstacles/basket_blocker_empty"},
        {Item, {Chain}, BoardOrder::Cover, {{Chain, "obstacles/chain", 2}}, false},
        {Item, {RockBlocker}, BoardOrder::Obstacle, {{RockBlocker, "obstacles/rock_blocker", 3}}},
        {Item, {BunnyChip}, BoardOrder::Piece, {{BunnyChip, "pieces/bunny_chip", 3}}},
        {Item, {CookiePickup}, BoardOrder::Piece, {{CookiePickup, "pieces/cookie_pickup", 3}}},
        {Item, {MoreMovesChip}, BoardOrder::Piece, {{MoreMovesChip, "pieces/more_moves_chip", 5}}},
        {PieceType::SlotColorSlate,
         {},
         BoardOrder::Slate,
         {{PickupGrass, "obstacles/slot_color_slate", 3}},
         false},
    };
    return kinds;
}

Ref<engine::Component> LayeredItem(Builder& build, const LayeredKind& kind) {
    PieceRecipe item(build, kind.layers.front().pictures, kind.sortingOrder);
    const auto view = item.view.Add<MultiLayerItemBehaviour>();
    view->picture = item.Solid(kind.layers.front().pictures + "_0");
    view->picture->hasShadow = kind.hasShadow;
    if (kind.emptyMarker) {
        // The marker is a second picture over the item, hidden from the start and left to the view
        // to show.
        const auto marker = item.Solid(kind.emptyMarker);
        marker->hasShadow = false;
        marker->object->SetActive(false);
        view->emptyChipTransform = marker->object;
    }
    for (const Layers& each : kind.layers) {
        // The reference holds until the list grows again, so each set is filled before the next
        // one is added.
        auto& set = view->layerSetList.emplace_back();
        set.chipType = each.chipType;
        // The index in the set equals the number in the name: Chain gets chain_0 at 0 and chain_1
        // at 1, and the last layer to go is always at index 0.
        for (int i = 0; i < each.count; i++)
            set.layers.push_back(engine::GetSprite(each.pictures + "_" + std::to_string(i)));
    }
    return view;
}

// ---- covers and walls

Ref<engine::Component> Plain(Builder& build, const char* picture, int order) {
    // The picture's path serves as the name of the piece too.
    PieceRecipe piece(build, picture, order);
    piece.Picture(picture);
    return piece.transform;
}

Ref<engine::Component> Ice(Builder& build) {
    PieceRecipe ice(build, "ice", BoardOrder::Cover);
    const auto view = ice.view.Add<IceBehaviour>();
    auto& any = view->graphics.emplace_back();
    // One set of pictures does for whatever is frozen, so no chip type is named.
    any.isForAnyChip = true;
    // Levels hold objects here, not sprites as in the layered items, so every picture is built
    // now, and its place in this list is its level.
    for (const char* picture :
         {"obstacles/ice_on_chip_0", "obstacles/ice_on_chip_1", "obstacles/ice_on_chip_2"})
        any.levels.emplace_back(&ice.Picture(picture).Object());
    return ice.transform;
}

Ref<engine::Component> Wall(Builder& build) {
    PieceRecipe wall(build, "wall", BoardOrder::Wall);
    const auto view = wall.view.Add<WallBehaviour>();
    view->wallVertical = &wall.Picture("obstacles/wall_vertical").Object();
    view->wallHorizontal = &wall.Picture("obstacles/wall_horizontal").Object();
    return view;
}

// ---- hats

// What comes out of a hat stands between its back and its front.

Ref<engine::Component> BunnyHat(Builder& build) {
    PieceRecipe hat(build, "magic_hat", BoardOrder::Obstacle);
    const auto view = hat.view.Add<MagicHatBehaviour>();
    // The pictures are added from back to front: the hat, the bunny, then the hat's front.
    hat.Picture("obstacles/magic_hat");
    // The mouth fixes the place and the bunny starts at zero inside it, so the view can move the
    // bunny relative to the mouth. The scale of 0.65 is on the picture below, which leaves the
    // bunny's own scale free.
    const Builder bunny = hat.body.Child("mouth").At({0, -0.05f, 0}).Child("bunny");
    hat.Picture(bunny, "obstacles/magic_hat_bunny").Object().SetLocalScale(engine::Vec3(0.65f));
    view->bunnyTransform = &bunny.Object();
    hat.Picture("obstacles/magic_hat_front");
    return view;
}

// On the disc at the hat's foot.
void AddCount(PieceRecipe& hat, MagicHatBehaviour& view) {
    constexpr engine::Vec3 disc{0, -0.227f, 0};
    const auto text = hat.body.Child("count").At(disc).Add<engine::TextRenderer>();
    text->style.size = 0.27f;
    text->color = Ink;
    text->sortingOrder = BoardOrder::Obstacle;
    view.text = text;
    // The text is added by hand and not through the recipe, so the transform has to be told of it
    // here.
    hat.transform->textRenderers.push_back(text);
    // The sign for an endless hat takes the same spot as the number, and the view gets both to
    // choose from.
    const Builder endless = hat.Picture("icons/infinity").At(disc);
    endless.Object().SetLocalScale(engine::Vec3(0.26f));
    view.nonCountObject = &endless.Object();
}

Ref<engine::Component> PowerupHat(Builder& build) {
    PieceRecipe hat(build, "magic_hat_bomb", BoardOrder::Obstacle);
    const auto view = hat.view.Add<MagicHatBehaviour>();
    // One view serves three hats. The index ties each entry to its pictures, so the three lists
    // below must keep this order: bomb, rocket, missle. In the end each entry has three pictures:
    // a back, an item and a front.
    view->chipLooks = {
        {ChipType::MagicHatBomb}, {ChipType::MagicHatRocket}, {ChipType::MagicHatSeekingMissle}};
    const auto add = [&](const Builder& under, const std::array<const char*, 3>& pictures, float scale) {
        for (size_t i = 0; i < pictures.size(); i++) {
            engine::SceneObject& picture = hat.Picture(under, pictures[i]).Object();
            picture.SetLocalScale(engine::Vec3(scale));
            view->chipLooks[i].widgetsToShow.emplace_back(&picture);
        }
    };
    add(hat.body,
        {"obstacles/magic_hat_bomb_back", "obstacles/magic_hat_rocket_back",
         "obstacles/magic_hat_seeking_missle_back"},
        1);
    const Builder item = hat.body.Child("mouth").At({0, 0.2f, 0}).Child("item");
    // All three items hang under this one object, so the view moves the same transform whichever
    // hat it shows.
    view->bunnyTransform = &item.Object();
    add(item, {"pieces/bomb", "pieces/vertical_rocket", "pieces/seeking_missle"}, 0.55f);
    add(hat.body,
        {"obstacles/magic_hat_bomb_front", "obstacles/magic_hat_rocket_front",
         "obstacles/magic_hat_seeking_missle_front"},
        1);
    // The count comes after the fronts, as it has to be seen on them.
    AddCount(hat, *view);
    return view;
}

// ---- flower pots

Ref<engine::Component> FlowerPots(Builder& build) {
    PieceRecipe pots(build, "growing_element", BoardOrder::Obstacle);
    pots.Picture("obstacles/growing_element");
    const auto view = pots.view.Add<GrowingElementBehaviour>();
    for (float x : {-40.0f, 0.0f, 40.0f}) {
        // Divided by 128, the pots stand at x = -0.3125, 0 and 0.3125, each at y of about 0.2.
        const Builder pot = pots.body.Child("pot").At(engine::Vec3(x, 26, 0) / 128.0f);
        const auto behaviour = pot.Add<GrowingElementPot>();
        // The flower's picture fills both roles, so whatever the pot does to either reaches the
        // same object.
        behaviour->flowerTransform = behaviour->scaleTransform =
            &pots.Picture(pot, "obstacles/growing_element_flower").Object();
        view->growingElements.push_back(behaviour);
    }
    return view;
}

// ---- lights

Ref<engine::Component> CellLight(Builder& build, int order, const char* pattern = nullptr) {
    const Builder light = build.Child("light");
    const auto view = light.Add<SlotLightBehaviour>();
    // Without a pattern, as for the back light, this field stays empty.
    if (pattern) view->slotBckSprite = AddPicture(light, pattern, BoardOrder::Tile + 1);
    view->lightSprite = AddPicture(light, "effects/cell_light", order);
    // Comes last, when the sprites are in place, so that a new light starts at 0.
    view->SetLight(0);
    return view;
}

} // namespace

std::vector<PieceLook> ObstacleLooks() {
    using enum ChipType;
    std::vector<PieceLook> looks;
    // The lambda's reference leads to the row in the static table and not to something local to
    // the loop, so it still holds when a piece is built long after this function has returned.
    for (const LayeredKind& kind : LayeredKinds())
        looks.push_back(
            {kind.type,
             {kind.layers.front().pictures, [&kind](Builder& build) { return LayeredItem(build, kind); }},
             kind.chipTypes});
    // Without chip types a look is given for its piece type as a whole.
    const auto add = [&](PieceType type, const char* name, engine::Template<engine::Component>::Recipe recipe,
                         std::vector<ChipType> chipTypes = {}) {
        looks.push_back({type, {name, std::move(recipe)}, std::move(chipTypes)});
    };
    // Ice has the piece type of the layered items above, and its chip type alone sets it apart
    // from them.
    add(PieceType::MultiLayerItem, "ice", Ice, {IceOnChip});
    add(PieceType::Net, "net", [](Builder& b) { return Plain(b, "obstacles/net_0", BoardOrder::Cover); });
    add(PieceType::BubblePiece, "bubble",
        [](Builder& b) { return Plain(b, "obstacles/bubble", BoardOrder::Bubble); });
    add(PieceType::WallBlocker, "wall", Wall);
    // These three looks share one piece type as well and differ by chip type. The second is listed
    // for the bomb hat, but its view also carries the rocket and missle hats.
    add(PieceType::Chip, "magic_hat", BunnyHat, {MagicHat});
    add(PieceType::Chip, "magic_hat_bomb", PowerupHat, {MagicHatBomb});
    add(PieceType::Chip, "growing_element", FlowerPots, {GrowingElement});
    add(PieceType::SlotLight, "light",
        [](Builder& b) { return CellLight(b, BoardOrder::Light, "board/cell_pattern"); });
    add(PieceType::SlotBackLight, "back_light",
        [](Builder& b) { return CellLight(b, BoardOrder::BackLight); });
    return looks;
}

} // namespace ZVMatch3
