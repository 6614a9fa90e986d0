/*
 * Sets up a real game whose level is a shelf of samples, so that pieces are shown by the board's
 * own views. The recipe builds the camera and links gallery and game; Started then initialises the
 * game, creates the board from Level and adjusts the views that the board has made. Level lays the
 * entries of Shelf out in rows from the top, and ShowFlying fills the bottom row with things that
 * belong to no cell. The two share the grid, so the shelf must end above that row.
 */
#include "match3/view/pieces/piece_gallery.h"

#include "engine/draw/camera.h"
#include "match3/board/game/match3_game.h"
#include "match3/view/pieces/board_pieces.h"

namespace ZVMatch3 {
namespace {

// The shelf has 72 entries: five full rows of 13 and seven in the sixth. Six more would fit before
// it reached the bottom row, where the flying things stand.
constexpr int Columns = 13, Rows = 7;

// A cell for each look that a piece can have. The order is that of the shelf: from the upper left.
std::vector<SlotDefinition> Shelf() {
    using enum ChipType;
    std::vector<SlotDefinition> shelf;
    const auto chips = [&](ChipType type, std::vector<ItemColor> colors) {
        for (ItemColor color : colors) shelf.push_back({.chipType = type, .itemColor = color});
    };
    // The level is a pointer to a member, so one lambda serves boxes, baskets, ice and the rest.
    // The definition comes by value and can be changed freely: a count of 3 with boxLevel adds
    // three cells, with box levels 1, 2 and 3.
    const auto layers = [&](int count, auto level, SlotDefinition on) {
        for (int i = 1; i <= count; i++) {
            on.*level = i;
            shelf.push_back(on);
        }
    };
    const SlotDefinition piece{.chipType = Chip, .itemColor = ItemColor::Red},
        none{.chipType = EmptyChipSlot};
    using C = ItemColor;
    chips(Chip, {C::Red, C::Green, C::Blue, C::Yellow, C::Purple, C::Orange, C::Turqoise, C::Brown,
                 C::Magenta, C::Gray});
    chips(MonsterChip, {C::Red, C::Green, C::Blue, C::Yellow, C::Purple});
    for (ChipType type : {Bomb, HorizontalRocket, VerticalRocket, DiscoBall, SeekingMissle,
                          FallingGingerbreadMan, MagicHat, GrowingElement})
        shelf.push_back({.chipType = type});
    // Each hat comes twice, with the default count and with a count of 3.
    for (ChipType type : {MagicHatBomb, MagicHatRocket, MagicHatSeekingMissle}) {
        shelf.push_back({.chipType = type});
        shelf.push_back({.chipType = type, .magicHatItemsCount = 3});
    }
    // These levels start at 0, unlike the layers below, which start at 1.
    for (auto [type, count] :
         {std::pair{BunnyChip, 3}, {CookiePickup, 3}, {MoreMovesChip, 5}, {RockBlocker, 3}})
        for (int i = 0; i < count; i++) shelf.push_back({.chipType = type, .itemLevel = i});
    layers(3, &SlotDefinition::boxLevel, piece);
    layers(3, &SlotDefinition::boxLevel, none);
    layers(3, &SlotDefinition::boxLevel, {.chipType = EmptyChipSlot, .colorSlateLevel = 1});
    layers(3, &SlotDefinition::basketLevel, piece);
    layers(3, &SlotDefinition::basketLevel, none);
    layers(3, &SlotDefinition::basketLevel, {.chipType = BunnyChip});
    layers(2, &SlotDefinition::chainLevel, piece);
    layers(3, &SlotDefinition::iceLevel, piece);
    layers(1, &SlotDefinition::netLevel, piece);
    layers(3, &SlotDefinition::colorSlateLevel, none);
    shelf.push_back({.chipType = Chip, .itemColor = C::Blue, .hasBubbles = true});
    shelf.push_back({.wallSettings = {.up = true, .left = true}, .chipType = Chip, .itemColor = C::Green});
    return shelf;
}

class PieceGallery : public engine::Component {
public:
    engine::Ref<Match3Game> game;

    // The order matters: the pots and hats are looked up among the children, where they are found
    // only once the board has been created.
    void Started() override {
        game->Init(nullptr, {.setRandomSeed = true});
        game->CreateBoard(Level());
        // A pot view starts with its flowers hidden, so some are switched on here.
        for (const auto& pots : object->AllInChildren<GrowingElementView>()) pots->SetLevel(2);
        for (const auto& hat : object->AllInChildren<MagicHatView>()) hat->SetBunny({0, 0, 0}, {1, 1, 1});
        ShowFlying();
    }

private:
    static std::shared_ptr<LevelDefinition> Level() {
        auto level = std::make_shared<LevelDefinition>();
        level->size = {Columns, Rows};
        level->EnsureSizeAndInit();
        int i = 0;
        for (SlotDefinition& each : Shelf()) {
            each.slotType = SlotType::PlayingSpace;
            // Rows fill from the top, while y counts upwards: entry 0 goes to (0, 6) and entry 14
            // to (1, 5).
            each.position = {i % Columns, Rows - 1 - i / Columns};
            level->SetSlot(each.position, each);
            if (each.colorSlateLevel > 0) // there is something to be dug out
                level->burriedElements.elements.push_back({each.position, {1, 1}});
            i++;
        }
        return level;
    }

    // Each call takes the next column of row 0. ShowFlying makes ten calls, which fit into the 13
    // columns.
    engine::Vec3 NextPlace() { return game->LocalPositionOfCenter({flying++, 0}); }

    void ShowFlying() {
        for (IntVector2 direction : {IntVector2::right, IntVector2::up}) {
            const auto rocket = game->CreateRocketPiece();
            rocket->SetDirection({direction.x, direction.y});
            rocket->SetLocalPosition(NextPlace());
        }
        const auto missile = game->CreateSeekingMissile();
        missile->SetDirection({-1, -1});
        missile->SetLocalPosition(NextPlace());
        // One loop can serve these three because the calls return the same type, which a braced
        // list needs.
        for (const auto& view :
             {game->CreateCoin(), game->CreateGrowingElementPieceBehaviour(), game->CreatePointsDisplay()}) {
            view->SetActive(true);
            view->SetText("120");
            view->SetLocalPosition(NextPlace());
        }
        // A feather is made for a slot, which must exist here; the upper left one holds the first
        // entry of the shelf. It is then moved to its place in the bottom row.
        for (ItemColor color : {ItemColor::Red, ItemColor::Blue})
            game->CreateChipFeather(*game->GetSlot({0, Rows - 1}), color)->SetLocalPosition(NextPlace());
        for (PowerupType type : {PowerupType::Hammer, PowerupType::PowerHammer}) {
            const auto hammer = game->CreateHammerAnimationBehaviour();
            hammer->Init(type);
            hammer->SetLocalPosition(NextPlace());
        }
    }

    int flying = 0;
};

} // namespace

void PieceGalleryRecipe(engine::Builder& build) {
    const auto camera = build.Child("camera").At({0, 0, -10}).Add<engine::Camera>();
    camera->isMain = true;
    // Half the height that must be seen, with a quarter of a cell to spare on each side. At an
    // aspect of 1.5 the width decides: 13.5 / 1.5 is 9, so 4.5. At 2 the height does: 7.5 / 2 is
    // 3.75.
    camera->size = std::max(Rows + 0.5f, (Columns + 0.5f) / camera->Aspect()) / 2;
    camera->background = {0.34f, 0.39f, 0.62f, 1};

    const engine::Builder board = build.Child("board");
    const auto gallery = board.Add<PieceGallery>();
    // Started uses the game at once, so the link must be made before it runs.
    gallery->game = board.Add<Match3Game>();
    gallery->game->boardContainer = &board.Object();
    AddBoardPieces(*gallery->game);
}

} // namespace ZVMatch3
