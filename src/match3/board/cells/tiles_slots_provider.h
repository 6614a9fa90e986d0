#pragma once

#include <vector>

#include "engine/math.h"
#include "match3/board/int_vector2.h"

namespace ZVMatch3 {

struct LevelDefinition;
class Match3Game;
struct SlotDefinition;

// Tells a renderer of tiles and borders which cells there are.
class TilesSlotsProvider {
public:
    struct Slot {
        IntVector2 position;
        bool isOccupied = false;

        bool IsEmpty() const { return !isOccupied; }
    };

    virtual ~TilesSlotsProvider() = default;
    virtual int MaxSlots() const { return 100; } // what to make room for
    // The lower left corner.
    virtual engine::Vec2 StartPosition(float /*slotSize*/) const { return engine::Vec2(0); }
    // Empty where there is no cell.
    virtual Slot GetSlot(IntVector2 position) const { return {position, false}; }
    virtual std::vector<Slot> GetAllSlots() const { return {}; }
};

// The playing cells of a level.
class LevelDefinitionTilesSlotsProvider final : public TilesSlotsProvider {
public:
    explicit LevelDefinitionTilesSlotsProvider(const LevelDefinition& level) : level(level) {}

    static bool IsOccupied(const SlotDefinition& slot);
    int MaxSlots() const override;
    engine::Vec2 StartPosition(float slotSize) const override;
    Slot GetSlot(IntVector2 position) const override;
    std::vector<Slot> GetAllSlots() const override;

private:
    const LevelDefinition& level;
};

// Listed cells of a board.
class ListSlotsProvider final : public TilesSlotsProvider {
public:
    std::vector<Slot> allSlots;

    void Init(const Match3Game& on) { game = &on; }
    void AddSlot(const Slot& slot) { allSlots.push_back(slot); }
    void Clear() { allSlots.clear(); }
    bool ContainsPosition(IntVector2 position) const;

    int MaxSlots() const override { return int(allSlots.size()); }
    engine::Vec2 StartPosition(float slotSize) const override;
    Slot GetSlot(IntVector2 position) const override;
    std::vector<Slot> GetAllSlots() const override { return allSlots; }

private:
    const Match3Game* game = nullptr;
};

} // namespace ZVMatch3
