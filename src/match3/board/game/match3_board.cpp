/*
 * Sets up the grid, owns its cells and draws random chips and colours. Init makes every cell a
 * hole; NewSlot creates a slot but leaves it off the grid until SetSlot places it. Weighted draws
 * go through Pick, and callers fall back when it has nothing to choose from.
 */
#include "match3/board/game/match3_board.h"

#include <algorithm>

#include "match3/mechanics/bubbles.h"

namespace ZVMatch3 {

void MatchesInBoard::AddMatch(int move) {
    // The first match of another move starts again at 1.
    matchesCount = currentMove == move ? matchesCount + 1 : 1;
    currentMove = move;
}

void TimedCounter::Update(float deltaTime) {
    timeLeft -= deltaTime;
    // Running out also forgets the events counted so far.
    if (timeLeft <= 0) *this = {};
}

Match3Board::Match3Board() = default;

Match3Board::~Match3Board() {
    // Actions let go of their cells, and only then do these go.
    actionManager.Clear();
    nonChangeStateActionMenager.Clear();
    boardComponents.clear();
}

void Match3Board::Init(IntVector2 newSize) {
    size = newSize;
    slots.assign(size_t(size.x * size.y), nullptr);
    findMatches.Init(*this);
    findMatchesOutside.Init(*this);
}

int Match3Board::DistanceOutsideBoard(IntVector2 position) const {
    // On a board 9 wide, -2 and 10 both give 2, and 8 gives 0.
    const auto outside = [](int at, int count) { return at < 0 ? -at : std::max(at - count + 1, 0); };
    return std::max(outside(position.x, size.x), outside(position.y, size.y));
}

void Match3Board::SetSlot(IntVector2 position, Slot* slot) {
    if (IsInBoard(position)) slots[Index(position)] = slot;
}

Slot* Match3Board::NewSlot(Match3Game& game, IntVector2 position) {
    return ownedSlots.emplace_back(std::make_unique<Slot>(game, position)).get();
}

void Match3Board::Add(std::shared_ptr<BoardComponent> component) {
    boardComponents.push_back(std::move(component));
}

ChipCreateParams Match3Board::RandomChip(const GeneratorSlotSettings* settings) const {
    if (!settings || settings->chipSettings.empty()) return {};
    // The weight works as a percentage: at 100 no draw exceeds it. A failed draw returns the
    // Unknown type.
    if (settings->weight < float(RandomRange(0, 100))) return {};
    const ChipSetting* picked = Pick(settings->chipSettings);
    return {picked->chipType, picked->itemColor, settings->hasIce, settings->iceLevel};
}

ChipCreateParams Match3Board::RandomChip() const {
    if (const ChipSetting* picked = Pick(generationSettings.chipSettings))
        return {picked->chipType, picked->itemColor};
    return {ChipType::Chip, RandomColor()};
}

ItemColor Match3Board::RandomColor() const {
    if (const ChipSetting* picked = Pick(generationSettings.chipSettings)) return picked->itemColor;
    if (availableColors.empty()) return static_cast<ItemColor>(RandomRange(0, 5));
    return engine::OneOf(availableColors, randomProvider);
}

const ChipSetting* Match3Board::Pick(const std::vector<ChipSetting>& chipSettings) const {
    if (chipSettings.empty()) return nullptr;
    float sum = 0;
    for (const ChipSetting& setting : chipSettings) sum += setting.weight;
    float left = RandomRange(0.0f, sum);
    for (const ChipSetting& setting : chipSettings) {
        // With weights 1 and 3, a draw of 0.5 ends at the first, while 2.5 leaves 1.5 and ends at
        // the second.
        left -= setting.weight;
        if (left <= 0) return &setting;
    }
    // Rounding can leave a little over after the last weight.
    return &chipSettings.back();
}

} // namespace ZVMatch3
