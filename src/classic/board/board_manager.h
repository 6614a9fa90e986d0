#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "classic/board/slot.h"
#include "classic/levels/block_types.h"
#include "classic/levels/chip_types.h"
#include "classic/levels/map_board_data.h"
#include "classic/play/scene_main.h"
#include "classic/play/score_type.h"

namespace classic {

class BlockInterface;
class BoardOutline;
class CandyFactory;
class Chip;
class Crow;
class Digging;
class GreenSlimeParent;
class MapChange;
class MilkCarton;
class NumberChocolateBlock;
class PastryBag;
class Ribbon;
class Wall;

// How a cell is hit.
struct Hit {
    bool radius = false; // blockers beside the cell are hit too, those that can be
    ScoreType scoreType = ScoreType::ChipCrushByItemBlock;
    bool includeCrushChip = true; // the piece as well
    int addScoreBlockCount = 0;
    int fromCrushId = -1;       // the colour that it comes from
    Side crushDir = Side::Null; // where it travels
    bool doPaintJelly = false;
    int subId = -1; // another colour that counts for blockers
};

// The classic board. It is made of its record, keeps the cells by their place and makes pieces. What is hit,
// however that came about, is hit by SlotCrush.
class BoardManager : public SceneMain<BoardManager> {
public:
    static constexpr float slotoffset = 68; // from cell to cell
    static constexpr float MOVING_SLOT_TIME = 1;
    static constexpr float defaultMutekiTime = 0.4f; // of what a combination makes

    engine::Ref<BoardOutline> outline; // on the same object, as are:
    engine::Ref<Digging> digging;
    engine::Ref<MapChange> mapChange;

    // ---- building it
    void StartBoard();  // of a new level
    void CreateBoard(); // of the level's current map
    void RemoveBoard();
    int CurrentMapIndex = 0;
    MapBoardData* boardData = nullptr; // the record; `level` keeps it
    std::shared_ptr<MapData> level;
    engine::Ref<engine::SceneObject> slotGroup; // all cells hang on it

    // ---- cells: none where there is none
    std::map<int, engine::Ref<Slot>> slots; // by Key
    static constexpr int Key(int x, int y) { return y + x * MaxHeight; }
    engine::Ref<Slot> GetSlot(int x, int y) const;
    // The same: a cell that moves gets the key of its new place.
    engine::Ref<Slot> GetSlotFromSlotPosition(int x, int y) const { return GetSlot(x, y); }
    engine::Ref<Slot> GetNearSlot(int x, int y, Side side) const;
    engine::Ref<BlockInterface> GetBlock(int x, int y) const;
    engine::Vec3 GetSlotPosition(int x, int y) const; // also where there is no cell
    static engine::Vec3 LocalPositionOf(int x, int y);
    static bool IsInside(int x, int y) { return x >= 0 && x < MaxWidth && y >= 0 && y < MaxHeight; }
    static bool IsColor(int chipID) { return chipID >= 0 && chipID < MaxBlockColor; }
    // The same two by their old names, which say the opposite.
    static bool IsInvalidCoordi(int x, int y) { return IsInside(x, y); }
    static bool IsInvalidChipID(int chipID) { return IsColor(chipID); }
    Side GetGateDirection(int gateX, int gateY) const;
    // What stands on a cell now, in the record, if there is one.
    static void NoteChip(const Slot& cell, int id);
    static void NoteBlock(const Slot& cell, IBlockType type);
    // Every piece on it, whether it rests or not.
    std::vector<engine::Ref<Chip>> Chips() const;

    // ---- what stands on it, for the events between two turns. Blockers enter themselves.
    std::vector<engine::Ref<CandyFactory>> listCandyFactory;
    std::vector<engine::Ref<Crow>> listCrowBlock; // magical ones too
    std::vector<engine::Ref<PastryBag>> listPastryBag;
    std::vector<engine::Ref<GreenSlimeParent>> listSlime;
    std::vector<engine::Ref<MilkCarton>> listMilkCarton;
    std::vector<engine::Ref<NumberChocolateBlock>> listNumberChocolate;
    std::vector<engine::Ref<Slot>> listRailStartSlot;
    std::vector<engine::Ref<engine::SceneObject>> listCowBell;
    std::vector<engine::Ref<Wall>> listWall;
    int remainRescueFriendInBoard = 0;
    // By "{x}x{y}" of their corner.
    std::map<std::string, engine::Ref<engine::SceneObject>> ObjRescueGingerMan;
    engine::Ref<engine::SceneObject> rescueGingerManGroup;
    Grid<bool> bringDownGenerator{false};
    std::map<BoardPosition, MapDataGeneratorDrop> dicGeneratorDrop;
    std::map<BoardPosition, MapDataGeneratorSpecialDrop> dicGeneratorSpecialDrop;
    bool IsEntrance(BoardPosition at) const { // new pieces come from there
        return dicGeneratorDrop.contains(at) || dicGeneratorSpecialDrop.contains(at);
    }

    // ---- new things on a cell. A wrong colour gives none. What a combination makes is safe at first.
    engine::Ref<BlockInterface> CompatibleCreateBlock(int x, int y, IBlockType type);
    // From ContentAssistant, as a blocker of that cell.
    engine::Ref<BlockInterface> PutBlock(int x, int y, const std::string& item, const std::string& prefix,
                                         IBlockType type);
    engine::Ref<Chip> GetNewSimpleChip(int x, int y, engine::Vec3 position, int id);
    engine::Ref<Chip> GetNewSimpleChip(int x, int y, engine::Vec3 position); // of any colour
    engine::Ref<Chip> GetBringDownChip(int x, int y, engine::Vec3 position);
    engine::Ref<Chip> GetOreoCrackerChip(int x, int y, engine::Vec3 position);
    engine::Ref<Chip> GetNewPlusMoveChip(int x, int y, engine::Vec3 position, int id);
    engine::Ref<Chip> GetNewBomb(int x, int y, engine::Vec3 position, int id, bool isCombination = false);
    engine::Ref<Chip> GetNewColorHBomb(int x, int y, engine::Vec3 position, int id,
                                       bool isCombination = false);
    engine::Ref<Chip> GetNewColorVBomb(int x, int y, engine::Vec3 position, int id,
                                       bool isCombination = false);
    engine::Ref<Chip> GetNewRainbowBomb(int x, int y, engine::Vec3 position, bool isCombination = false);
    engine::Ref<Chip> GetNewCandyChip(int x, int y, engine::Vec3 position, bool isCombination = false);
    // Beside the piece that is there. None for a kind that can't be made.
    engine::Ref<Chip> NewPowerup(int x, int y, Powerup p, int id, bool isCombination = false);
    // Instead of the piece that is there, in its colour or another one. A kind that can't be made leaves it.
    engine::Ref<Chip> AddPowerup(int x, int y, Powerup p, int setChipId = -1);
    void AddPowerup(Powerup p); // on any plain piece

    // ---- hits
    bool SlotCrush(int x, int y, const Hit& hit = {}); // whether a blocker took it
    void DelaySlotCrush(float delay, int x, int y, const Hit& hit);
    bool BlockCrush(int x, int y, bool radius, int fromCrushId, int subId);
    void SetScore(int x, int y, ScoreType scoreType, int colorId, int addScoreBlockCount);

    // ---- after cells have moved
    void RefreshNearSlots();
    void RefreshWall();

    // ---- layers
    void GenerateJellyFirst();
    void GenerateEmptyTile(); // seen under candy factories and pastry bags
    void GenerateMilkTileRow(int height);
    void StartEffectCreamTrailGateFillMilk(bool isEnterGate);
    engine::Ref<engine::SceneObject> objCreamTrailGateEnter, objCreamTrailGateExit,
        objCreamTrailGateExitArrow;

    // ---- ribbons, whose chains are laid and pulled away: see blockers/ribbon.h
    void SetRibbonBlocks();
    bool CheckCanRemoveRibbonBlock(engine::Ref<Ribbon> start) const;
    void ReplaceRibbonLink(engine::Ref<Ribbon> start);

    // A cell of the right kind, at its place, with the ground that its record tells of. Its neighbours are
    // still unknown. Digging makes new ones.
    engine::Ref<Slot> NewSlot(int x, int y, bool rail, bool isDark);

private:
    void GenerateSlots();
    void GenerateSlot(int x, int y);
    void TakeDrops();
    void AddGoalMarks(Slot& slot);
    void GenerateBlocks();
    void SetYarnBlocks();
    void RefreshTunnelWall();
    void GenerateWalls();
    void AddWall(int x, int y, Side side); // at its top or its right
    void GenerateDropWalls();
    void GenerateChips();
    void GeneratePowerups();
    void SetRailSlot();
    bool LayRail(BoardPosition start, Grid<bool>& seen, int& portal);
    void GenerateCreamTrailGate();
    void GenerateMilkTileFirst();
    void GenerateRescueGingerMan();
    void AddRescueGingerMan(BoardPosition corner);
    engine::Ref<Chip> Place(engine::Ref<engine::SceneObject> made, int x, int y, engine::Vec3 position,
                            std::string name);
    engine::Ref<Chip> PlaceSpecial(engine::Ref<engine::SceneObject> made, int x, int y, engine::Vec3 position,
                                   std::string name, bool isCombination = false);
    void CrushGround(Slot& slot, bool doPaintJelly);
    void CrushPiece(Slot& slot, const Hit& hit);
    engine::Routine CrushLater(float delay, int x, int y, Hit hit);
};

// Makes the board with all its components on an object.
engine::Ref<BoardManager> AddBoardManager(const engine::Builder& build);

} // namespace classic
