/*
 * Translates the short codes in level texts into kinds of pieces, blockers and goals, and the
 * first two back again. Constant tables hold the pairs. Pieces are looked up in theirs by
 * whichever member is known, so one row serves all directions. Blocker patterns are expanded once
 * into a map that reading and writing share, while goals are matched code by code. Unknown names
 * give None or Null, but a known blocker family with a wrong number throws.
 */
#include "classic/levels/level_codes.h"

#include <fmt/core.h>
#include <map>
#include <stdexcept>

#include "classic/levels/text_parts.h"
#include "engine/lists.h"

namespace classic {
namespace {

// Ties a code letter to its type and powerup. No letter, type or powerup stands in two rows, so a
// search by any of them has one answer; a new row must keep that.
struct ChipCode {
    char letter; // after the colour
    ChipType type;
    Powerup powerup;
    bool hasColor = false;
};
constexpr ChipCode ChipCodes[] = {{0, ChipType::SimpleChip, Powerup::None, true},
                                  {'B', ChipType::SimpleBomb, Powerup::SimpleBomb, true},
                                  {'H', ChipType::HBomb, Powerup::ColorHBomb, true},
                                  {'V', ChipType::VBomb, Powerup::ColorVBomb, true},
                                  {'W', ChipType::RainbowBomb, Powerup::RainbowBomb},
                                  {'L', ChipType::CandyChip, Powerup::CandyChip},
                                  {'D', ChipType::BringDown, Powerup::BringDownObject},
                                  {'R', ChipType::ChamelonChip, Powerup::Chameleon},
                                  {'O', ChipType::OreoCracker, Powerup::OreoCracker}};

// Gives null if no row matches, so callers test the result first. T is deduced from both
// arguments, which must therefore agree exactly.
template <class T>
const ChipCode* Find(T ChipCode::* member, T value) {
    return engine::FindIn(ChipCodes, value, member);
}

// A # stands for the numbers from `from` to `to`, which name kinds in a row.
struct BlockCodes {
    std::string_view code;
    IBlockType first;
    // Both ends are included, and both must be single digits, as the # is replaced by one
    // character. Without a # they go unused.
    int from = 1, to = 3;
};
// Kinds named by a # are reached by adding to the first one, so they must stay side by side and in
// this order in IBlockType. O3.4 is CandyFactory_1 plus 3.
constexpr BlockCodes CodesOfBlocks[] = {{"O1", IBlockType::ChocolateJail},
                                        {"O2.#", IBlockType::Crunky_HP1},
                                        {"O3.#", IBlockType::CandyFactory_1, 1, 6},
                                        {"O4", IBlockType::Crow},
                                        {"O5", IBlockType::RescueFriend},
                                        {"O6", IBlockType::PastryBag},
                                        {"O7", IBlockType::MagicalCrow},
                                        {"O8.H#", IBlockType::Digging_HP1},
                                        {"O8.H#.C1", IBlockType::Digging_HP1_Collect},
                                        {"O8.H#.B1", IBlockType::Digging_HP1_Bomb1},
                                        {"O8.H#.B2", IBlockType::Digging_HP1_Bomb2},
                                        {"O8.H#.B3", IBlockType::Digging_HP1_Bomb3},
                                        {"O8.G#.T1", IBlockType::Digging_HP1_Treasure_G1},
                                        {"O8.S#.T1", IBlockType::Digging_HP1_Treasure_G2},
                                        {"O8.B#.T1", IBlockType::Digging_HP1_Treasure_G3},
                                        {"O9", IBlockType::GreenSlime},
                                        {"O10", IBlockType::MilkCarton},
                                        {"O11.1.H#", IBlockType::SpriteDrink_1_HP1},
                                        {"O11.2.H#", IBlockType::SpriteDrink_2_HP1},
                                        {"O11.3.H#", IBlockType::SpriteDrink_3_HP1},
                                        {"O11.4.H#", IBlockType::SpriteDrink_4_HP1},
                                        {"O11.5.H#", IBlockType::SpriteDrink_5_HP1},
                                        {"O11.6.H#", IBlockType::SpriteDrink_6_HP1},
                                        {"O12", IBlockType::Pocket},
                                        {"O13.#", IBlockType::NumberChocolate, 0, 6}};

const std::map<std::string, IBlockType>& BlocksByCode() {
    static const auto blocks = [] {
        std::map<std::string, IBlockType> all;
        for (const BlockCodes& each : CodesOfBlocks) {
            std::string code(each.code);
            const size_t number = code.find('#');
            if (number == code.npos) {
                all[code] = each.first;
                continue;
            }
            for (int n = each.from; n <= each.to; n++) {
                // The digit is overwritten in place, so the pattern needs no fresh copy. O13.#
                // starts at 0, and O13.2 becomes NumberChocolate plus 2.
                code[number] = char('0' + n);
                all[code] = IBlockType(int(each.first) + n - each.from);
            }
        }
        return all;
    }();
    return blocks;
}

// Of what is dug out, the letter of the second part counts for treasures only, and an unknown content is
// none.
std::string DiggingCode(const std::vector<std::string>& parts) {
    // The number follows one letter: H2 gives 2. A missing second part makes at throw, and an
    // empty one makes substr throw.
    const std::string number = parts.at(1).substr(1);
    if (parts.size() != 3) return "O8.H" + number;
    const std::string& content = parts[2];
    // S2 with T1 stays O8.S2.T1, while a letter other than G or S becomes B, so H2 with T1 is read
    // as O8.B2.T1.
    if (content.starts_with("T1")) {
        const char letter = parts[1][0];
        return fmt::format("O8.{}{}.T1", letter == 'G' || letter == 'S' ? letter : 'B', number);
    }
    const bool isKnown = content == "C1" || content == "B1" || content == "B2" || content == "B3";
    return "O8.H" + number + (isKnown ? "." + content : "");
}

// Codes are matched whole, so each numbered variant needs its own row. Layers make no difference
// to a goal, O2.3 counting as O2, but O8.1 to O8.3 tell the treasures apart.
constexpr std::pair<std::string_view, CollectBlockType> CollectCodes[] = {
    {"N1", CollectBlockType::NormalRed},
    {"N2", CollectBlockType::NormalOrange},
    {"N3", CollectBlockType::NormalYellow},
    {"N4", CollectBlockType::NormalGreen},
    {"N5", CollectBlockType::NormalBlue},
    {"N6", CollectBlockType::NormalPurple},
    {"N0D", CollectBlockType::BringDown},
    {"N0R", CollectBlockType::Chameleon},
    {"N0B", CollectBlockType::MakeSimpleBomb},
    {"N0H", CollectBlockType::MakeHBomb},
    {"N0V", CollectBlockType::MakeVBomb},
    {"N0L", CollectBlockType::MakeCandyChip},
    {"N0W", CollectBlockType::MakeRainbowChip},
    {"N0O", CollectBlockType::OreoCracker},
    {"N0P", CollectBlockType::PocketCandy},
    {"O1", CollectBlockType::ChocolateJail},
    {"O2", CollectBlockType::Crunky},
    {"O2.1", CollectBlockType::Crunky},
    {"O2.2", CollectBlockType::Crunky},
    {"O2.3", CollectBlockType::Crunky},
    {"O4", CollectBlockType::Crow},
    {"O5", CollectBlockType::RescueFriend},
    {"O6", CollectBlockType::PastryBag},
    {"O7", CollectBlockType::MagicalCrow},
    {"O8", CollectBlockType::DiggingCandy},
    {"O8.1", CollectBlockType::DiggingTreasure_G1},
    {"O8.2", CollectBlockType::DiggingTreasure_G2},
    {"O8.3", CollectBlockType::DiggingTreasure_G3},
    {"O11", CollectBlockType::CarbonatedDrink},
    {"O11.1", CollectBlockType::CarbonatedDrink},
    {"O11.2", CollectBlockType::CarbonatedDrink},
    {"O11.3", CollectBlockType::CarbonatedDrink},
    {"O11.4", CollectBlockType::CarbonatedDrink},
    {"O11.5", CollectBlockType::CarbonatedDrink},
    {"O11.6", CollectBlockType::CarbonatedDrink},
    {"O13", CollectBlockType::NumberChocolate},
    {"O13.0", CollectBlockType::NumberChocolate},
    {"O13.1", CollectBlockType::NumberChocolate},
    {"O13.2", CollectBlockType::NumberChocolate},
    {"O13.3", CollectBlockType::NumberChocolate},
    {"O13.4", CollectBlockType::NumberChocolate},
    {"O13.5", CollectBlockType::NumberChocolate},
    {"O13.6", CollectBlockType::NumberChocolate},
    {"B", CollectBlockType::RockCandy},
    {"B1", CollectBlockType::RockCandy},
    {"B2", CollectBlockType::RockCandy},
    {"J", CollectBlockType::Jelly},
    {"RB", CollectBlockType::RescueGingerMan}};

} // namespace

// The letter picks the row, then the digit must suit it: N3H is an HBomb, but N3W and a bare N0
// are None, because W takes no colour and the plain piece needs one.
ChipType GetChipTypeFromString(std::string_view name) {
    if (name == "E") return ChipType::Empty;
    if (name.size() < 2 || name.size() > 3 || name[0] != 'N') return ChipType::None;
    // A name of two characters is looked up under letter 0. The cast keeps the expression a char,
    // which the deduction in Find needs.
    const ChipCode* code = Find(&ChipCode::letter, name.size() == 3 ? name[2] : char(0));
    if (!code) return ChipType::None;
    const bool isColor = name[1] >= '1' && name[1] <= '6';
    return (code->hasColor ? isColor : name[1] == '0') ? code->type : ChipType::None;
}

int GetChipColorFromString(std::string_view name) {
    return name.size() >= 2 && name[0] == 'N' ? NumberAt(name, 1) : 0;
}

std::string GetChipJsonFormat(ChipType type, int color) {
    if (type == ChipType::Empty) return "E";
    if (type == ChipType::None) return "0";
    const ChipCode* code = Find(&ChipCode::type, type);
    // A piece without colour gets 0 whatever is passed: RainbowBomb with 3 gives N0W, HBomb with 3
    // gives N3H. A type that has no row keeps its colour and gets no letter.
    std::string name = fmt::format("N{}", code && !code->hasColor ? 0 : color);
    if (code && code->letter) name += code->letter;
    return name;
}

Powerup GetPowerupFromLetter(char letter) {
    const ChipCode* code = Find(&ChipCode::letter, letter);
    return code ? code->powerup : Powerup::None;
}

// Powerup::None finds the first row and gives SimpleChip; ChipType::None comes back just for a
// powerup without a row.
ChipType GetChipTypeFromPower(Powerup powerup) {
    const ChipCode* code = Find(&ChipCode::powerup, powerup);
    return code ? code->type : ChipType::None;
}

Powerup ChipTypeToPowerup(ChipType type) {
    const ChipCode* code = Find(&ChipCode::type, type);
    return code ? code->powerup : Powerup::None;
}

// The family decides how many parts form the key; further parts are ignored, so O6.2.1 is looked
// up as O6. A missing number, as in a bare O2, makes at throw out_of_range.
IBlockType GetBlockTypeFromString(const std::string& text) {
    const auto parts = Split(text, '.');
    const std::string& family = parts[0];
    std::string code = family;
    if (family == "O2" || family == "O3" || family == "O13")
        code += "." + parts.at(1);
    else if (family == "O11")
        code += "." + parts.at(1) + "." + parts.at(2);
    else if (family == "O8")
        code = DiggingCode(parts);
    const auto& blocks = BlocksByCode();
    if (auto found = blocks.find(code); found != blocks.end()) return found->second;
    // A longer key that isn't found means a known family with a wrong number, such as O2.4. If the
    // key is the family itself, as with N3, the text names no blocker.
    if (code != family) throw std::invalid_argument("there is no blocker " + text);
    return IBlockType::None;
}

std::string GetBlockJsonFormat(IBlockType type) {
    for (const auto& [code, each] : BlocksByCode())
        if (each == type) return code;
    return "";
}

// Expects the code without its count, O2 rather than O2:12. A wrong number gives Null here, where
// the blockers throw.
CollectBlockType GetCollectBlockTypeFromString(std::string_view code) {
    const auto* found =
        engine::FindIn(CollectCodes, code, &std::pair<std::string_view, CollectBlockType>::first);
    return found ? found->second : CollectBlockType::Null;
}

} // namespace classic
