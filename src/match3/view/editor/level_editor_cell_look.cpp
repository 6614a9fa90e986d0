/*
 * Recipes for what the level editor shows on its grid: the cell, buried elements, monsters and the
 * lists of first pieces. A cell is built with all its possible looks at once, lying on each other,
 * and each is handed to a field of LevelEditorSlot, so nothing has to be built when the cell
 * changes. SlotRecipe() calls the Build functions from the ground up, and what is made later lies
 * over what was made before. Every recipe adds its component to the root object and returns it.
 */
#include <fmt/format.h>

#include "engine/ui/builder.h"
#include "match3/view/editor/level_editor_overlays.h"
#include "match3/view/editor/level_editor_visualizer.h"
#include "match3/view/pieces/piece_colors.h"

// How the editor's cells look, and what lies across and above them.

namespace ZVMatch3 {
namespace {

namespace ui = engine::ui;
using engine::Color;
using engine::Vec2;

// Taken from the visualizer, so that pictures and groups follow its cell size. Walls, arrows,
// portals and the generator have plain numbers instead, counted from the middle of the cell, and
// need a look when that size changes.
constexpr float Size = LevelEditorVisualizer::CellSize;
const engine::TextStyle Outlined{.outline = 0.1f, .outlineColor = Ink};

// By default 4 units stay free at each side. The proportions are kept, so a picture that isn't
// square doesn't fill the whole size.
ui::Made<ui::Image> Picture(const ui::Builder& in, const std::string& picture, float size = Size - 8,
                            Vec2 at = {0, 0}) {
    return in.Image({.picture = picture, .at = at, .size = Vec2(size), .keepsAspect = true});
}

// The pictures are numbered from 0: "obstacles/chain" with a count of 2 takes chain_0 and chain_1,
// and the place in `layers` is the number of the picture. A picture has to exist for each number
// below the count.
LevelEditorSlot::LayerSet Layers(const ui::Builder& in, const std::string& picture, int count) {
    LevelEditorSlot::LayerSet set;
    for (int i = 0; i < count; i++) set.layers.push_back(Picture(in, fmt::format("{}_{}", picture, i)));
    return set;
}

// Has no picture of its own. It is a parent as large as the cell, so that what is in it can be
// shown or hidden in one go.
ui::Made<engine::ui::RectTransform> Group(const ui::Builder& in, const char* name) {
    return in.Empty({.name = name, .size = Vec2(Size)});
}

void BuildGround(const ui::Builder& cell, LevelEditorSlot& slot) {
    const auto area = [&](Color color) {
        return cell.Image({.name = "area", .size = Vec2(Size - 4), .color = color});
    };
    // Both areas have the same size and place: the one for emptyContainer is nearly clear, with an
    // alpha of 0.12, and the one for fillContainer is opaque.
    slot.emptyContainer = area({0.2f, 0.25f, 0.45f, 0.12f});
    slot.fillContainer = area({0.34f, 0.39f, 0.62f, 1});
    slot.carpetContainer = Picture(cell, "obstacles/carpet", Size);
    const auto belt = Group(cell, "belt");
    slot.conveyorContainer = belt;
    slot.conveyorContainerUp = Picture(belt, "board/belt", Size);
    slot.conveyorContainerDown = Picture(belt, "board/belt", Size).Turned(180);
    const auto lawn = Group(cell, "lawn");
    slot.slotColorSlateContainer = lawn;
    // Plain green under the three pictures of the lawn. It has to be made before them, and it goes
    // with the group.
    lawn.Image({.name = "green", .size = Vec2(Size - 4), .color = {0.49f, 0.74f, 0.3f, 1}});
    slot.slotColorSlateLevelSet = Layers(lawn, "obstacles/slot_color_slate", 3);
}

void BuildPieces(const ui::Builder& cell, LevelEditorSlot& slot) {
    using enum ChipType;
    const auto pieces = Group(cell, "pieces");
    slot.chipContainer = pieces;
    slot.randomChipContainer = pieces.Text({.text = "?", .fontSize = 46, .color = {1, 1, 1, 0.45f}});
    // Each colour adds two entries to `chips`, a plain piece and flowers, so an entry is found by
    // colour and type together. The flowers share one picture and are told apart by a dot of their
    // colour in the lower right corner.
    for (const PieceColor& color : PieceColors()) {
        slot.chips.push_back({color.itemColor, Chip, Picture(pieces, PlainPiece(color.itemColor))});
        const auto flowers = Picture(pieces, "obstacles/growing_element");
        flowers.Image({.picture = "ui/rounded", .at = {28, -28}, .size = {28, 28}, .color = color.base});
        slot.chips.push_back({color.itemColor, GrowingElement, flowers});
    }
    // Flowers without a dot, for what the last layer of the flowers brush paints: GrowingElement
    // with the colour Unknown.
    slot.chips.push_back({ItemColor::Unknown, GrowingElement, Picture(pieces, "obstacles/growing_element")});
    // Pieces that need no colour go into `chipsTypes`, by type alone. The picture is returned so
    // that something can be put on it.
    const auto add = [&](ChipType type, const char* picture) {
        const auto piece = Picture(pieces, picture);
        slot.chipsTypes.push_back({type, piece});
        return piece;
    };
    // Gives back the text and not the picture, since the text is what changes with the count. As a
    // child of the picture it is hidden along with it.
    const auto addCounted = [&](ChipType type, const char* picture) {
        return add(type, picture).Text({.at = {0, -26}, .size = {60, 40}, .fontSize = 34, .style = Outlined});
    };
    add(Bomb, "pieces/bomb");
    add(HorizontalRocket, "pieces/horizontal_rocket");
    add(VerticalRocket, "pieces/vertical_rocket");
    add(DiscoBall, "pieces/disco_ball");
    add(SeekingMissle, "pieces/seeking_missle");
    add(FallingGingerbreadMan, "pieces/falling_gingerbread_man");
    add(GrowingElementPiece, "pieces/growing_element_piece");
    add(PickupGrass, "obstacles/pickup_grass");
    slot.moreMovesLabel = addCounted(MoreMovesChip, "pieces/more_moves_chip_0");
    add(MagicHat, "obstacles/magic_hat");
    slot.magicHatItemsCount = {addCounted(MagicHatBomb, "obstacles/magic_hat_bomb"),
                               addCounted(MagicHatSeekingMissle, "obstacles/magic_hat_seeking_missle"),
                               addCounted(MagicHatRocket, "obstacles/magic_hat_rocket")};
    add(EmptyConveyorSpace, "icons/cross");
    add(SnowRockBlocker, "obstacles/snow_cover"); // the rock stands on it
    // These three have a picture for each level, so they are kept as layer sets and not in
    // `chipsTypes`.
    slot.bunnyLeyerSet = Layers(pieces, "pieces/bunny_chip", 3);
    slot.cookiePickupLayerSet = Layers(pieces, "pieces/cookie_pickup", 3);
    slot.rockBlockLayerSet = Layers(pieces, "obstacles/rock_blocker", 3);
}

void BuildCovers(const ui::Builder& cell, LevelEditorSlot& slot) {
    // Sets two fields of the slot in one call: the layers go into `set`, and the group around them
    // is returned as the container.
    const auto cover = [&](const char* name, const std::string& picture, int count,
                           LevelEditorSlot::LayerSet& set) {
        const auto group = Group(cell, name);
        set = Layers(group, picture, count);
        return group;
    };
    slot.iceContainer = cover("ice", "obstacles/ice_on_chip", 3, slot.iceLayerSet);
    slot.chainContainer = cover("chain", "obstacles/chain", 2, slot.chainLayerSet);
    // Net, bubbles and snow have one layer, so the picture is its own container.
    slot.netContainer = Picture(cell, "obstacles/net_0");
    slot.basketContainer = cover("basket", "obstacles/basket_blocker", 3, slot.basketLayerSet);
    slot.boxContainer = cover("box", "obstacles/box", 3, slot.boxLayerSet);
    slot.bubbleContainer = Picture(cell, "obstacles/bubble");
    slot.snowCoverContainer = Picture(cell, "obstacles/snow_cover");
}

void BuildWalls(const ui::Builder& cell, LevelEditorSlot& slot) {
    const auto walls = Group(cell, "walls");
    slot.wallContainer = walls;
    // A bar is 10 thick and its middle is 46 from that of the cell, so it reaches from 41 to 51.
    // The four are separate, so that a cell can show any of them together.
    const auto wall = [&](Vec2 at, Vec2 size) {
        return walls.Image({.name = "wall", .at = at, .size = size, .color = {0.47f, 0.26f, 0.16f, 1}});
    };
    slot.wallLeft = wall({-46, 0}, {10, 100});
    slot.wallRight = wall({46, 0}, {10, 100});
    slot.wallUp = wall({0, 46}, {100, 10});
    slot.wallDown = wall({0, -46}, {100, 10});
}

void BuildArrows(const ui::Builder& cell, LevelEditorSlot& slot) {
    // The icon points right, and the angle turns it counterclockwise: 90 is up, 180 is left. Each
    // arrow is also added to `coloredGravityImages`, which gives all four as one list.
    const auto arrow = [&](Vec2 at, float turned) {
        const auto made = Picture(cell, "icons/arrow", 30, at).Turned(turned);
        slot.coloredGravityImages.push_back(made);
        return made;
    };
    slot.rightArrow = arrow({34, 0}, 0);
    slot.upArrow = arrow({0, 34}, 90);
    slot.leftArrow = arrow({-34, 0}, 180);
    slot.downArrow = arrow({0, -34}, 270);
    // In the same place as the down arrow but larger, 44 against 30, and made after it, so it lies
    // on top.
    slot.exitForFallingChip = Picture(cell, "board/exit_arrow", 44, {0, -34});
}

void BuildPortals(const ui::Builder& cell, LevelEditorSlot& slot) {
    const auto portals = Group(cell, "portals");
    slot.portalContainer = portals;
    // The plate is both the container and the image that takes the colour, and the label is its
    // child, so the three stay together.
    const auto portal = [&](const char* suffix, float y) {
        const auto back = portals.Image({.picture = "ui/rounded", .at = {0, y}, .size = {76, 30}});
        return LevelEditorSlot::PortalDefinition{
            .container = back,
            .lowColor = {0.2f, 0.5f, 1, 1},
            .highColor = {0.8f, 0.3f, 1, 1},
            .coloredImage = back,
            .suffix = suffix,
            .label = back.Text({.size = {70, 28}, .fontSize = 22, .style = Outlined})};
    };
    // The entrance is in the lower half and the exit in the upper one, at -47 to -17 and 17 to 47,
    // so a cell that has both shows them side by side without overlap.
    slot.enterPortal = portal("in", -32);
    slot.exitPortal = portal("out", 32);
}

void BuildGenerator(const ui::Builder& cell, LevelEditorSlot& slot) {
    // A strip along the upper edge, from 26 to 48 above the middle. The text is moved 10 to the
    // left to make room for the mark: it ends at 22, and the mark begins at 26.
    const auto generator =
        cell.Image({.name = "generator", .at = {0, 37}, .size = {96, 22}, .color = Ink.WithAlpha(0.85f)});
    slot.generatorContainer = generator;
    slot.generatorText = generator.Text({.at = {-10, 0}, .size = {64, 24}, .fontSize = 20});
    slot.generatorSetupImage = generator.Image({.picture = "ui/rounded", .at = {34, 0}, .size = {16, 16}});
}

engine::Ref<LevelEditorSlot> SlotRecipe(ui::Builder& build) {
    const auto cell = Group(build, "cell");
    // The component comes before the parts, because the Build functions write what they make into
    // its fields.
    auto slot = cell.Add<LevelEditorSlot>();
    BuildGround(cell, *slot);
    BuildPieces(cell, *slot);
    BuildCovers(cell, *slot);
    BuildWalls(cell, *slot);
    BuildArrows(cell, *slot);
    BuildPortals(cell, *slot);
    BuildGenerator(cell, *slot);
    return slot;
}

engine::Ref<LevelEditorBurriedElement> BurriedElementRecipe(ui::Builder& build) {
    // Partly clear, so that the cells beneath can still be seen.
    const auto picture =
        build.Image({.name = "buried", .picture = "obstacles/burried_element_1x1", .color = {1, 1, 1, 0.7f}});
    auto element = picture.Add<LevelEditorBurriedElement>();
    element->image = picture;
    return element;
}

engine::Ref<LevelEditorMonster> MonsterRecipe(ui::Builder& build) {
    const auto body = build.Image({.name = "monster", .picture = "creatures/monster_body"});
    // The face fills the body and so takes on any size the body is given; that is why the body
    // alone is handed to the monster.
    body.Image({.picture = "creatures/monster_face", .anchor = ui::Fill});
    auto monster = body.Add<LevelEditorMonster>();
    monster->image = body;
    return monster;
}

engine::Ref<LevelEditorGeneratorSetupChip> SetupChipRecipe(ui::Builder& build) {
    constexpr float height = 52;
    const auto place = build.Empty({.name = "first piece", .size = {height, height}});
    auto chip = place.Add<LevelEditorGeneratorSetupChip>();
    // The order matters here: the plate of 44 covers the middle of the one of 50, and a rim 3 wide
    // is left to show the colour code.
    chip->colorCodeImage = place.Image({.picture = "ui/rounded", .size = {50, 50}});
    place.Image({.picture = "ui/rounded", .size = {44, 44}, .color = {0.34f, 0.39f, 0.62f, 1}});
    const auto pieces = place.Empty({.name = "pieces", .size = {height, height}});
    chip->chipsContainer = pieces;
    for (const PieceColor& color : PieceColors())
        chip->chips.push_back({color.itemColor, Picture(pieces, PlainPiece(color.itemColor), 42)});
    // Stands beside `chipsContainer` and not in it, so it can be seen while the pieces are hidden.
    chip->emptyContainer = Picture(place, "icons/plus", 30);
    return chip;
}

engine::Ref<LevelEditorGeneratorSetup> SetupRecipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "first pieces"});
    auto setup = place.Add<LevelEditorGeneratorSetup>();
    // No chip is made here. The pool gets the template and the object to put its chips under.
    setup->chipsPool.parent = place;
    setup->chipsPool.prefab = EditorGeneratorSetupChip;
    return setup;
}

} // namespace

// Outside the unnamed namespace, since the look of the whole editor fills its pools with these
// from another file.
const engine::Template<LevelEditorSlot> EditorSlot{"EditorSlot", SlotRecipe};
const engine::Template<LevelEditorBurriedElement> EditorBurriedElement{"EditorBurriedElement",
                                                                       BurriedElementRecipe};
const engine::Template<LevelEditorMonster> EditorMonster{"EditorMonster", MonsterRecipe};
const engine::Template<LevelEditorGeneratorSetup> EditorGeneratorSetup{"EditorGeneratorSetup", SetupRecipe};
const engine::Template<LevelEditorGeneratorSetupChip> EditorGeneratorSetupChip{"EditorGeneratorSetupChip",
                                                                               SetupChipRecipe};

} // namespace ZVMatch3
