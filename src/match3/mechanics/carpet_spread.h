#pragma once

#include <vector>

#include "engine/ref.h"
#include "match3/board/int_vector2.h"

namespace ZVMatch3 {

class CarpetSpreadView;
struct LevelDefinition;
class Match3Game;
class Match3Goals;

// Which cells have carpet. It spreads into every cell that is destroyed together with a carpet cell.
class CarpetSpread {
public:
    struct SlotData {
        IntVector2 position;
        bool hasCarpet = false;
        bool isCarpetPossible = false; // it can take some; not those that start with it
    };

    std::vector<SlotData> slots; // by the board's cell index

    void Init(Match3Game& game, const LevelDefinition& level);
    bool HasCarpet(IntVector2 position) const;
    bool IsCarpetPossible() const { return slotsWithCarpet > 0; } // the level uses carpet
    bool IsPossibleToAddCarpet(IntVector2 position) const;
    void AddToGoalsAtStart(Match3Goals& goals) const;
    void AddCarpetFromGame(IntVector2 position); // and counts it for its goal

private:
    const SlotData* DataAt(IntVector2 position) const; // none outside

    Match3Game* game = nullptr;
    int slotsWithCarpet = 0; // at the start
    engine::Ref<CarpetSpreadView> carpetBehaviour;
};

} // namespace ZVMatch3
