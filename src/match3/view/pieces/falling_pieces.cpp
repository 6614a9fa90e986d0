#include "match3/view/pieces/board_pieces.h"
#include "match3/view/pieces/chip_behaviour.h"
#include "match3/view/pieces/piece_recipe.h"

// The looks of what falls and matches.

namespace ZVMatch3 {

using engine::Builder;
using engine::Ref;

namespace {

Ref<engine::Component> PlainChip(Builder& build) {
    const PieceRecipe chip(build, "chip", BoardOrder::Piece);
    const auto box = AddPicture(chip.body, "pieces/chip_box", BoardOrder::Piece - 1);
    box->object->SetActive(false);
    const auto renderer = chip.body.Add<SquareClothRenderer>();
    renderer->box = box;
    chip.transform->clothRenderers = {renderer};
    const auto cloth = chip.view.Add<ClothDemo>();
    cloth->clothRenderer = renderer;
    cloth->centralTarget = cloth->localPositionTarget = &chip.view.Object();
    cloth->attachPos = ClothDemo::AttachPos::WholeCenter;
    cloth->gravity = engine::Vec3(0); // or it would sag when it rests
    // Soft, and quick to settle. More damping would let it lag so far in a long fall that it crumples.
    cloth->stiffness = 0.35f;
    cloth->damping = 0.08f;
    cloth->useMaxDifferenceMagnitude = true;
    cloth->maxDifferenceMagnitudeLocal = 0.08f;

    const auto view = chip.view.Add<ChipBehaviour>();
    chip.transform->destroyWhenRemovedFromGame = false; // that one does, when it has popped
    view->clothRenderer = renderer;
    view->cloth = cloth;
    return view;
}

Ref<engine::Component> Powerup(Builder& build) {
    PieceRecipe powerup(build, "powerup", BoardOrder::Piece);
    const auto view = powerup.view.Add<SolidPieceRenderer>();
    view->box = AddPicture(powerup.body, "pieces/chip_box", BoardOrder::Piece - 1)->object;
    view->box->SetActive(false);
    for (auto [type, picture] : {std::pair{ChipType::Bomb, "pieces/bomb"},
                                 {ChipType::HorizontalRocket, "pieces/horizontal_rocket"},
                                 {ChipType::VerticalRocket, "pieces/vertical_rocket"},
                                 {ChipType::DiscoBall, "pieces/disco_ball"},
                                 {ChipType::SeekingMissle, "pieces/seeking_missle"}})
        view->chipTypeSettings.push_back({type, powerup.Solid(picture)->object});
    return view;
}

// A piece without any behaviour of its own.
Ref<engine::Component> Sprite(Builder& build, const char* name, const char* picture) {
    PieceRecipe piece(build, name, BoardOrder::Piece);
    piece.Solid(picture);
    return piece.transform;
}

} // namespace

std::vector<PieceLook> FallingPieceLooks() {
    using enum ChipType;
    const auto sprite = [](const char* name, const char* picture) {
        return engine::Template<engine::Component>(
            name, [=](Builder& build) { return Sprite(build, name, picture); });
    };
    return {
        {PieceType::Chip, {"chip", PlainChip}}, // the first for pieces: plain ones ask for any
        {PieceType::Chip, {"monster_chip", PlainChip}, {MonsterChip}},
        {PieceType::Chip,
         sprite("gingerbread_man", "pieces/falling_gingerbread_man"),
         {FallingGingerbreadMan}},
        {PieceType::Chip, sprite("flower", "pieces/growing_element_piece"), {GrowingElementPiece}},
        {PieceType::PowerupChip,
         {"powerup", Powerup},
         {Bomb, HorizontalRocket, VerticalRocket, DiscoBall, SeekingMissle}},
    };
}

} // namespace ZVMatch3
