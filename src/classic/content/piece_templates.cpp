/*
 * Enters the templates of pieces and their combinations into the table, under the names that the
 * pools ask for. AddPieceTemplates is the list, AddForEachColor spreads a coloured kind over the
 * colours, and AddPiece wraps the making in a function that runs when a piece is built, not when
 * the table is filled. That function adds the component first, because the look and the motion
 * depend on its chipType and aniType.
 */
#include <algorithm>
#include <fmt/core.h>
#include <iterator>

#include "classic/content/idle_motion.h"
#include "classic/content/level_look.h"
#include "classic/content/look.h"
#include "classic/content/template_table.h"
#include "classic/pieces/bombs.h"
#include "classic/pieces/bring_down_chip.h"
#include "classic/pieces/mix_effects.h"
#include "classic/pieces/number_chocolate_chip.h"
#include "classic/pieces/simple_chip.h"

namespace classic {

using engine::Builder;
using engine::Template;

namespace {

// A kind of piece under the name that its pool asks for, with a picture.
template <class T>
void AddPiece(TemplateTable& table, const std::string& name, const std::string& picture, int id = -1) {
    // Name, picture and id are captured by value, since the function outlives this call.
    table.Add(Template<T>(name, [name, picture, id](Builder& build) {
        const Builder piece = build.Child(name);
        auto chip = piece.Add<T>();
        chip->id = id;
        // The mix effects pass an empty picture and so get neither a look nor a motion here.
        if (!picture.empty()) {
            // For a bomb the picture only has to be non-empty: AddBomb picks its own by the
            // letter, or the jewel of a gem skin. The id is an index here, so it can't be the
            // default of -1.
            if (chip->chipType == ChipType::SimpleBomb)
                AddBomb(piece, SmallColorLetters[id], PieceOrder);
            else
                AddLook(piece, picture, PieceOrder);
            AddPieceMotion(piece, chip->aniType);
        }
        return chip;
    }));
}

template <class T>
void AddForEachColor(TemplateTable& table, SpawnStringBlockType first, const char* picture) {
    // The id counts on from first and also picks the letter, so the enumerators must follow each
    // other in the order of SmallColorLetters.
    for (int id = 0; id < MaxBlockColor; id++)
        AddPiece<T>(table, Pooled(Nth(first, id)), fmt::format(fmt::runtime(picture), SmallColorLetters[id]),
                    id);
}

// AddPiece makes its component without arguments, so this variant and the two below set their
// values in a constructor.
struct PlusMoveChip : SimpleChip {
    PlusMoveChip() { increaseMoveCount = true; }
};
struct RainbowSimple : RainbowBombMixEffect {
    RainbowSimple() : RainbowBombMixEffect(Powerup::SimpleBomb) {}
};
struct RainbowLine : RainbowBombMixEffect {
    RainbowLine() : RainbowBombMixEffect(Powerup::ColorHBomb) {}
};

} // namespace

void AddPieceTemplates(TemplateTable& table) {
    using enum SpawnStringBlockType;
    AddForEachColor<SimpleChip>(table, SimpleBlockRed, "piece_{}");
    AddForEachColor<classic::SimpleBomb>(table, BombRed, "bomb_{}");
    AddForEachColor<ColorHBomb>(table, HBombRed, "bomb_h_{}");
    AddForEachColor<ColorVBomb>(table, VBombRed, "bomb_v_{}");
    AddForEachColor<PlusMoveChip>(table, PlusMoveChipRed, "piece_plus_{}");
    // The enumerators brought in above hide classes of the same name, so classic:: is needed to
    // reach the class.
    AddPiece<classic::RainbowBomb>(table, Pooled(SpawnStringBlockType::RainbowBomb), "rainbow");
    AddPiece<CandyChip>(table, Pooled(SmallCandy), "small_candy");
    AddPiece<BringDownChip>(table, Pooled(BringDownObjectHat), "bring_down_hat");
    AddPiece<BringDownChip>(table, Pooled(BringDownObjectBag), "bring_down_bag");
    AddPiece<BringDownChip>(table, Pooled(BringDownObjectShoes), "bring_down_shoes");
    AddPiece<classic::OreoCracker>(table, Pooled(SpawnStringBlockType::OreoCracker), "cracker_piece");
    // Made by hand, as it shows one of many pictures by level instead of a single one.
    table.Add(Template<NumberChocolateChip>(Pooled(NumberChocolate), [](Builder& build) {
        const Builder piece = build.Child("number chocolate");
        std::vector<std::string> numbers; // nine of each colour
        // The colours follow each other in blocks of nine, so number n of the colour at index c is
        // level c * 9 + n: a 3 in the second colour is level 12.
        for (char letter : SmallColorLetters)
            std::ranges::copy(Levels(fmt::format("number_chocolate_{}", letter), 9),
                              std::back_inserter(numbers));
        AddLevelLook(piece, numbers, PieceOrder);
        // None has no row among the idle habits, so the piece rests until it bounces or is tapped.
        AddPieceMotion(piece, AnimationController::IdleAnimationType::None);
        return piece.Add<NumberChocolateChip>();
    }));

    AddPiece<classic::SimpleSimpleMixEffect>(table, Pooled(SpawnStringBlockType::SimpleSimpleMixEffect), "");
    AddPiece<classic::HVBombMixEffect>(table, Pooled(SpawnStringBlockType::HVBombMixEffect), "");
    AddPiece<classic::SimpleHBombMixEffect>(table, Pooled(SpawnStringBlockType::SimpleHBombMixEffect), "");
    AddPiece<classic::SimpleVBombMixEffect>(table, Pooled(SpawnStringBlockType::SimpleVBombMixEffect), "");
    AddPiece<classic::RainbowChipMixEffect>(table, Pooled(SpawnStringBlockType::RainbowChipMixEffect), "");
    AddPiece<classic::RainbowRainbowMixEffect>(table, Pooled(SpawnStringBlockType::RainbowRainbowMixEffect),
                                               "");
    AddPiece<RainbowSimple>(table, Pooled(RainbowSimpleMixEffect), "");
    AddPiece<RainbowLine>(table, Pooled(RainbowHBombMixEffect), "");
    AddPiece<RainbowLine>(table, Pooled(RainbowVBombMixEffect), "");
    AddPiece<classic::LargeCandyMixEffect>(table, Pooled(SpawnStringBlockType::LargeCandyMixEffect), "");
    AddPiece<classic::SmallCandyMixEffect>(table, Pooled(SpawnStringBlockType::SmallCandyMixEffect), "");
    AddPiece<classic::SmallCandyHVBombMixEffect>(table,
                                                 Pooled(SpawnStringBlockType::SmallCandyHVBombMixEffect), "");
    AddPiece<classic::SmallCandySimpleBombMixEffect>(
        table, Pooled(SpawnStringBlockType::SmallCandySimpleBombMixEffect), "");
    AddPiece<classic::SmallCandyRainbowBombMixEffect>(
        table, Pooled(SpawnStringBlockType::SmallCandyRainbowBombMixEffect), "");
}

} // namespace classic
