#pragma once

#include <optional>
#include <vector>

#include "match3/board/game/board_geometry.h"
#include "match3/board/interfaces/piece_creator_pool.h"
#include "match3/board/interfaces/piece_views.h"
#include "match3/board/levels/match3_game_params.h"
#include "match3/board/pieces/chip.h"

namespace ZVMatch3 {

class MovingElement;

// Makes what fills the cells of a board, for its construction, for generators and for effects, and what is
// seen of it.
class PieceCreator : public BoardGeometry {
public:
    std::vector<PieceCreatorPool> pieceCreatorPools; // set up by the scene
    std::optional<Match3GameParams> initParams;      // none before the game's Init

    // Sounds and views are off in tests of levels.
    bool IsHudEnabled() const { return !initParams || !initParams->isHudDissabled; }

    // ---- into a cell
    // Each makes a component, its view unless these are off, and puts it into the cell. Those with a
    // definition read their layers there.
    void AddSpecialGenerator(Slot& slot);
    void AddNetToSlot(Slot& slot, const SlotDefinition& slotDef);
    void AddBoxToSlot(Slot& slot, const SlotDefinition& slotDef);
    void AddBubblesToSlot(Slot& slot);
    void AddSnowCoverToSlot(Slot& slot);
    void AddBasketToSlot(Slot& slot, const SlotDefinition& slotDef);
    void AddChainToSlot(Slot& slot, const SlotDefinition& slotDef);
    void AddWallToSlot(Slot& slot, const SlotDefinition& slotDef);
    void AddSlotColorSlot(Slot& slot, const SlotDefinition& slotDef);
    void AddLightToSlot(Slot& slot, const SlotDefinition& slotDef);
    void AddBckLightToSlot(Slot& slot);
    void AddIceToSlot(Slot& slot, int iceLevel); // only over a piece
    void AddJumpRampToSlot(Slot& slot);
    void AddFallingElementExitToSlot(Slot& slot);
    void AddPipe(Slot& slot, bool isExit, int index);
    void AddBurriedElementSlot(Slot* slot, const LevelDefinition::BurriedElement& burriedElement);
    void CreateEmptyConveyorSpace(Slot& slot);
    MovingElement* CreateMovingElementInSlot(Slot& slot);
    void CreateMagicHat(Slot& slot);
    void CreateMagicHatBomb(Slot& slot, const SlotDefinition& slotDef);
    void CreateGrowingElement(Slot& slot, const SlotDefinition& slotDef);
    void CreateRockBlocker(Slot& slot, const SlotDefinition& slotDef);
    Chip* CreateFallingElement(Slot& slot, ChipType chipType);
    Chip* CreateCharacterInSlot(Slot& slot, ChipType chipType, int itemLevel = 0);
    Chip* CreatePowerupInSlot(Slot& slot, ChipType chipType);
    Chip* CreateChipInSlot(Slot& slot, ChipType chipType, ItemColor itemColor);

    Chip* CreateChipInSlot(Slot& slot, ItemColor itemColor) {
        return CreateChipInSlot(slot, ChipType::Chip, itemColor);
    }

    // ---- views alone; none when they are off or there is no pool for them
    engine::Ref<TransformView> CreatePieceTypeBehaviour(ChipType chipType);
    engine::Ref<TransformView> CreateGrowingElementPieceBehaviour();
    engine::Ref<MonsterElementView> CreateMonsterElementBehaviour();
    engine::Ref<HammerAnimationView> CreateHammerAnimationBehaviour();
    engine::Ref<CarpetSpreadView> CreateCarpetSpread();
    engine::Ref<BurriedElementView> CreateBurriedElement();
    engine::Ref<LightingBolt> CreateLightingBolt();
    engine::Ref<LightingBolt> CreateLightingBoltChip();
    engine::Ref<LightingBolt> CreateLightingBoltPowerup();
    engine::Ref<TransformView> CreateChipFeather(Slot& slot, ItemColor itemColor);
    engine::Ref<ConveyorBeltView> CreateConveyorBeltView();
    engine::Ref<PipeView> CreatePipeDontAddToSlot();
    engine::Ref<engine::SceneObject> CreateParticles(const Chip& chip, PieceType pieceType, ChipType chipType,
                                                     ItemColor itemColor); // where the chip is seen
    engine::Ref<engine::SceneObject> CreateFlyingSaucer();
    engine::Ref<TransformView> CreateCoin(); // hidden, as are the points
    engine::Ref<TransformView> CreatePointsDisplay();
    engine::Ref<FlyingPieceView> CreateRocketPiece();
    engine::Ref<FlyingPieceView> CreateSeekingMissile();
    ViewPool* GetPool(PieceType type) const; // the first that fits, or none
    ViewPool* GetPool(PieceType type, ChipType chipType) const;
    ViewPool* GetPool(PieceType type, ChipType chipType, ItemColor itemColor) const;

protected:
    ~PieceCreator() = default;

    ViewPool* ShownPool(PieceType type) const; // none when views are off
    // At the centre of the cell, for the component.
    engine::Ref<engine::SceneObject> AddView(SlotComponent& component, const Slot& slot, ViewPool* pool);

private:
    ViewPool* ShownPool(PieceType type, ChipType chipType) const;
    engine::Ref<engine::SceneObject> CreateView(const Slot& slot, ViewPool* pool);
    void AddLayeredView(SlotComponent& component, const Slot& slot, ViewPool* pool, ChipType look, int layer);
    void AddRamps(const Slot& slot, PieceType type); // one for each way out
    Chip* NewChip(ChipType chipType, ItemColor itemColor);
};

} // namespace ZVMatch3
