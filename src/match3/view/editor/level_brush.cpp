/*
 * Makes the fixed list of brushes that the level editor paints with. Each factory returns a
 * LevelBrush with two closures that mirror each other: layerOf reads from a slot which layer is
 * there, and paint writes a layer into it, where 0 takes the thing away. NextLayer() counts on
 * this pair, and on layerOf staying between 0 and `layers`. A new brush has to keep both in step,
 * or touching a cell again would stick at a layer or skip one.
 */
#include "match3/view/editor/level_brush.h"

#include <algorithm>

namespace ZVMatch3 {
namespace {

// A hole, and back to a cell with any piece.
LevelBrush Cell() {
    return {.name = "cell",
            .picture = "board/tile",
            .layerOf = [](const SlotDefinition& slot) { return slot.slotType == SlotType::Empty ? 0 : 1; },
            .paint =
                [](SlotDefinition& slot, int layer) {
                    // The whole slot is replaced, so its piece, covers, walls and other settings
                    // are dropped both ways; only the position is carried over.
                    slot = {.position = slot.position,
                            .slotType = layer ? SlotType::PlayingSpace : SlotType::Empty};
                }};
}

// A hole becomes a cell as soon as something is put there.
SlotDefinition& Playing(SlotDefinition& slot) {
    // The paint closures come through here for layer 0 too, so a cell stays a playing one when the
    // thing on it is taken away.
    slot.slotType = SlotType::PlayingSpace;
    return slot;
}

// `first` is what the field of its layers holds for a single one.
LevelBrush Piece(std::string name, std::string picture, ChipType type, ItemColor color = ItemColor::Unknown,
                 int layers = 1, int SlotDefinition::* level = &SlotDefinition::itemLevel, int first = 0) {
    return {.name = std::move(name),
            .picture = std::move(picture),
            .layers = layers,
            .layerOf =
                [=](const SlotDefinition& slot) {
                    // The colour has to match as well. For the blue brush a red piece isn't there,
                    // so the next touch paints blue over it instead of taking it away.
                    const bool isThere = slot.chipType == type && slot.itemColor == color;
                    // The clamp starts at 1, so a piece that is there is never read as missing,
                    // whatever its field holds. With `first` 0 a level of 2 is layer 3; with
                    // `first` 1 a count of 4 is layer 4.
                    return isThere ? std::clamp(slot.*level - first + 1, 1, layers) : 0;
                },
            .paint =
                [=](SlotDefinition& slot, int layer) {
                    Playing(slot).chipType = layer ? type : ChipType::RandomChip;
                    slot.itemColor = layer ? color : ItemColor::Unknown;
                    // Both fields are cleared before one is set, so that the count of a hat
                    // doesn't stay behind under another piece.
                    slot.itemLevel = slot.magicHatItemsCount = 0;
                    // The reverse of layerOf: layer 3 is stored as 2 if `first` is 0, and as 3 if
                    // it is 1.
                    if (layer) slot.*level = layer - 1 + first;
                }};
}

// One layer for each colour, and a last one whose flowers take the colours of the pieces.
LevelBrush Flowers() {
    // It has to be static: std::min() takes it by reference, in a lambda that captures nothing.
    static constexpr int uncolored = 6;
    return {.name = "flowers",
            .picture = "obstacles/growing_element",
            .layers = uncolored,
            .layerOf =
                [](const SlotDefinition& slot) {
                    const bool isThere = slot.chipType == ChipType::GrowingElement;
                    // Colour value 0 is layer 1 and value 4 is layer 5; values from 5 up all give
                    // layer 6.
                    return isThere ? std::min(int(slot.itemColor) + 1, uncolored) : 0;
                },
            .paint =
                [](SlotDefinition& slot, int layer) {
                    // Layers 1 to 5 store the colour values 0 to 4. Layers 0 and 6 both store
                    // Unknown and differ in the chip type alone.
                    const bool isColored = layer > 0 && layer < uncolored;
                    Playing(slot).chipType = layer ? ChipType::GrowingElement : ChipType::RandomChip;
                    slot.itemColor = isColored ? static_cast<ItemColor>(layer - 1) : ItemColor::Unknown;
                }};
}

// A hat keeps its count in magicHatItemsCount, from 1 to 9, so the tenth touch takes it away. The
// name is also the last part of the picture's path, so it can't be changed alone.
LevelBrush Hat(std::string name, ChipType type) {
    return Piece(name, "obstacles/" + name, type, ItemColor::Unknown, 9, &SlotDefinition::magicHatItemsCount,
                 1);
}

// In layers, over a piece or instead of one.
LevelBrush Cover(std::string name, std::string picture, int SlotDefinition::* level, int layers,
                 bool replacesPiece = false) {
    // The field holds the layer itself, 0 for none, so nothing has to be added or taken off as in
    // Piece().
    return {.name = std::move(name),
            .picture = std::move(picture),
            .layers = layers,
            .layerOf = [=](const SlotDefinition& slot) { return std::clamp(slot.*level, 0, layers); },
            .paint =
                [=](SlotDefinition& slot, int layer) {
                    Playing(slot).*level = layer;
                    // Only the box asks for this: the cell has no piece under it while a layer is
                    // left, and a random one again after the last.
                    if (replacesPiece) slot.chipType = layer ? ChipType::EmptyChipSlot : ChipType::RandomChip;
                }};
}

using Flag = std::function<bool&(SlotDefinition&)>;

// A Flag returns a reference, so one function both reads and writes the setting. It wants a slot
// that can be changed, which is why layerOf takes its slot as a copy.
LevelBrush Switch(std::string name, std::string picture, const Flag& flag, int turned = 0) {
    return {.name = std::move(name),
            .picture = std::move(picture),
            .layerOf = [=](SlotDefinition slot) { return flag(slot) ? 1 : 0; },
            .paint = [=](SlotDefinition& slot, int layer) { flag(Playing(slot)) = layer > 0; },
            .turned = turned};
}

LevelBrush Belt(std::string name, IntVector2 direction, int turned) {
    return {.name = std::move(name),
            .picture = "board/belt",
            .layerOf =
                [=](const SlotDefinition& slot) {
                    // A belt of another direction counts as missing, so touching it turns it to
                    // this one and doesn't remove it.
                    return slot.isPartOfConveyor && slot.conveyorDirection == direction ? 1 : 0;
                },
            .paint =
                [=](SlotDefinition& slot, int layer) {
                    Playing(slot).isPartOfConveyor = layer > 0;
                    slot.conveyorDirection = layer ? direction : IntVector2();
                },
            .turned = turned};
}

// Those of one number belong together.
LevelBrush Portal(std::string name, int SlotDefinition::* index, int turned) {
    // The index counts from 0, and -1 means no portal: layer 1 stores 0, layer 12 stores 11, and
    // layer 0 writes the -1 back.
    constexpr int most = 12;
    return {.name = std::move(name),
            .picture = "board/pipe_mouth",
            .layers = most,
            .layerOf = [=](const SlotDefinition& slot) { return std::clamp(slot.*index + 1, 0, most); },
            .paint = [=](SlotDefinition& slot, int layer) { Playing(slot).*index = layer - 1; },
            .turned = turned};
}

std::vector<LevelBrush> MakeBrushes() {
    using enum ChipType;
    // The editor's panel makes its buttons in this order and chooses a brush by its index here.
    std::vector<LevelBrush> all{Cell()};
    const auto add = [&](LevelBrush brush) { all.push_back(std::move(brush)); };
    for (auto [name, color] :
         {std::pair{"red", ItemColor::Red}, std::pair{"green", ItemColor::Green},
          std::pair{"blue", ItemColor::Blue}, std::pair{"yellow", ItemColor::Yellow},
          std::pair{"purple", ItemColor::Purple}, std::pair{"orange", ItemColor::Orange}})
        add(Piece(name, std::string("pieces/") + name, Chip, color));
    add(Piece("bomb", "pieces/bomb", Bomb));
    add(Piece("horizontal rocket", "pieces/horizontal_rocket", HorizontalRocket));
    add(Piece("vertical rocket", "pieces/vertical_rocket", VerticalRocket));
    add(Piece("missile", "pieces/seeking_missle", SeekingMissle));
    add(Piece("disco ball", "pieces/disco_ball", DiscoBall));
    // A number of layers goes into itemLevel, counted from 0: three layers are levels 0 to 2.
    add(Piece("bunny", "pieces/bunny_chip_0", BunnyChip, ItemColor::Unknown, 3));
    add(Piece("cookie", "pieces/cookie_pickup_0", CookiePickup, ItemColor::Unknown, 3));
    add(Piece("gingerbread man", "pieces/falling_gingerbread_man", FallingGingerbreadMan));
    add(Piece("more moves", "pieces/more_moves_chip_0", MoreMovesChip, ItemColor::Unknown, 5));
    add(Piece("rock", "obstacles/rock_blocker_0", RockBlocker, ItemColor::Unknown, 3));
    add(Piece("snow rock", "obstacles/snow_rock_blocker_0", SnowRockBlocker, ItemColor::Unknown, 3));
    add(Flowers());
    add(Piece("magic hat", "obstacles/magic_hat", MagicHat));
    add(Hat("magic_hat_bomb", MagicHatBomb));
    add(Hat("magic_hat_seeking_missle", MagicHatSeekingMissle));
    add(Hat("magic_hat_rocket", MagicHatRocket));

    add(Cover("box", "obstacles/box_0", &SlotDefinition::boxLevel, 3, true));
    add(Cover("basket", "obstacles/basket_blocker_0", &SlotDefinition::basketLevel, 3));
    add(Cover("chain", "obstacles/chain_0", &SlotDefinition::chainLevel, 2));
    add(Cover("net", "obstacles/net_0", &SlotDefinition::netLevel, 1));
    add(Cover("ice", "obstacles/ice_on_chip_0", &SlotDefinition::iceLevel, 3));
    add(Cover("snow", "obstacles/snow_cover", &SlotDefinition::snowCoverLevel, 1));
    add(Cover("lawn", "obstacles/slot_color_slate_2", &SlotDefinition::colorSlateLevel, 3));
    add(Switch("bubbles", "obstacles/bubble", [](SlotDefinition& slot) -> bool& { return slot.hasBubbles; }));
    add(Switch("carpet", "obstacles/carpet", [](SlotDefinition& slot) -> bool& { return slot.hasCarpet; }));

    add(Switch("generator", "board/generator",
               [](SlotDefinition& slot) -> bool& { return slot.generatorSettings.isGeneratorOn; }));
    add(Switch("exit", "board/exit_arrow",
               [](SlotDefinition& slot) -> bool& { return slot.isExitForFallingChip; }));
    add(Switch("ramp", "board/jump_ramp",
               [](SlotDefinition& slot) -> bool& { return slot.gravitySettings.canJumpWithGravity; }));
    add(Switch("wall right", "obstacles/wall_vertical",
               [](SlotDefinition& slot) -> bool& { return slot.wallSettings.right; }));
    add(Switch("wall down", "obstacles/wall_horizontal",
               [](SlotDefinition& slot) -> bool& { return slot.wallSettings.down; }));
    // The picture is drawn for up, and the angles turn it counterclockwise from there.
    add(Belt("belt up", IntVector2::up, 0));
    add(Belt("belt left", IntVector2::left, 90));
    add(Belt("belt down", IntVector2::down, 180));
    add(Belt("belt right", IntVector2::right, 270));
    add(Portal("portal in", &SlotDefinition::portalEntranceIndex, 0));
    add(Portal("portal out", &SlotDefinition::portalExitIndex, 180));
    return all;
}

} // namespace

const std::vector<LevelBrush>& LevelBrushes() {
    // Made at the first call and then kept, so references to the brushes stay valid.
    static const std::vector<LevelBrush> all = MakeBrushes();
    return all;
}

} // namespace ZVMatch3
