#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/player/item_color.h"
#include "core/player/match3_enums.h"
#include "match3/board/goals/goals_definition.h"
#include "match3/board/int_vector2.h"

// A level as it is stored. The names of the fields are the keys in its file.

namespace ZVMatch3 {

struct LevelDefinition;

// How the hint picks a move.
enum class SuggestMoveType {
    Normal = 0,
    BombsFirst = 1,
    HorizontalVerticalMissleFirst = 2,
    SeekingMissleFirst = 3,
    PreferBombs = 4,
    MatchesWithoutPowerupCreate = 5,
    GoodOnFirstAndLast2 = 6
};
constexpr auto EnumNames(SuggestMoveType) {
    using enum SuggestMoveType;
    return engine::Names<SuggestMoveType>({{"Normal", Normal},
                                           {"BombsFirst", BombsFirst},
                                           {"HorizontalVerticalMissleFirst", HorizontalVerticalMissleFirst},
                                           {"SeekingMissleFirst", SeekingMissleFirst},
                                           {"PreferBombs", PreferBombs},
                                           {"MatchesWithoutPowerupCreate", MatchesWithoutPowerupCreate},
                                           {"GoodOnFirstAndLast2", GoodOnFirstAndLast2}});
}

// How soon the hint shows.
enum class ShowPotentialMatchSetting {
    ShowFast = 0,
    AllowToThink = 1,
    AllowToThinkIncrease = 2,
    MediumSpeed = 3,
    FastMedium = 4
};
constexpr auto EnumNames(ShowPotentialMatchSetting) {
    using enum ShowPotentialMatchSetting;
    return engine::Names<ShowPotentialMatchSetting>({{"ShowFast", ShowFast},
                                                     {"AllowToThink", AllowToThink},
                                                     {"AllowToThinkIncrease", AllowToThinkIncrease},
                                                     {"MediumSpeed", MediumSpeed},
                                                     {"FastMedium", FastMedium}});
}

// ---- what generators make

struct ChipSetting {
    ChipType chipType = ChipType::Chip;
    ItemColor itemColor = ItemColor::Red;
    float weight = 0;

    FIELDS(chipType, itemColor, weight)
};

struct ChipGenerationSettings {
    std::vector<ChipSetting> chipSettings;

    bool IsConfigured() const { return !chipSettings.empty(); }

    FIELDS(chipSettings)
};

struct GeneratorChipSetup {
    ItemColor itemColor = ItemColor::Red;

    FIELDS(itemColor)
};

// The first colours that one generator drops, in order.
struct GeneratorSetup {
    IntVector2 position;
    std::vector<GeneratorChipSetup> chips;

    FIELDS(position, chips)
};

// Weights that cells select by their index.
struct GeneratorSlotSettings {
    float weight = 0; // in 100: how often they are used
    bool hasIce = false;
    int iceLevel = 0;
    std::vector<ChipSetting> chipSettings;

    FIELDS(weight, hasIce, iceLevel, chipSettings)
};

struct GeneratorSettings {
    bool isGeneratorOn = false;
    bool generateOnlyBunnies = false;
    int maxFallingElementsToGenerate = 0;
    int chipTag = 0;                  // given to the falling elements it makes
    int slotGeneratorSetupIndex = -1; // into generatorSlotSettings; -1 for none

    FIELDS(isGeneratorOn, generateOnlyBunnies, maxFallingElementsToGenerate, chipTag, slotGeneratorSetupIndex)
};

// ---- a cell

enum class SlotType { Empty = 0, PlayingSpace = 1 }; // Empty is a hole
constexpr auto EnumNames(SlotType) {
    return engine::Names<SlotType>({{"Empty", SlotType::Empty}, {"PlayingSpace", SlotType::PlayingSpace}});
}

// Where pieces leave a cell to.
struct SlotGravitySettings {
    bool up = false, down = true, left = false, right = false;
    bool canJumpWithGravity = false;

    bool NoGravity() const { return !up && !down && !left && !right; }

    FIELDS(up, down, left, right, canJumpWithGravity)
};

struct WallSettings {
    bool up = false, down = false, left = false, right = false;

    bool IsWallActive() const { return up || down || left || right; }
    bool NoWall() const { return !IsWallActive(); }

    FIELDS(up, down, left, right)
};

struct SlotDefinition {
    IntVector2 position;
    GeneratorSettings generatorSettings;
    SlotGravitySettings gravitySettings;
    WallSettings wallSettings;
    SlotType slotType = SlotType::Empty;
    ChipType chipType = ChipType::RandomChip; // what stands here at the start
    int chipTag = 0;
    ItemColor itemColor = ItemColor::Unknown;
    int netLevel = 0;
    int magicHatItemsCount = 0;
    int boxLevel = 0;
    bool hasBubbles = false;
    bool holeBlocker = false; // taken like a hole
    int snowCoverLevel = 0;
    int basketLevel = 0;
    int iceLevel = 0;
    bool hasCarpet = false;
    int chainLevel = 0;
    int itemLevel = 0; // of rocks, characters and more-moves pieces
    bool isPartOfConveyor = false;
    int portalEntranceIndex = -1; // -1 for none
    int portalExitIndex = -1;
    IntVector2 conveyorDirection;
    bool isExitForFallingChip = false;
    int colorSlateLevel = 0;
    engine::Color colorSlateColor{0, 0, 0, 0};
    std::string colorSlateSpriteName;

    bool IsPortalEntrance() const { return portalEntranceIndex >= 0; }
    bool IsPortalExit() const { return portalExitIndex >= 0; }
    bool HasHoleInSlot() const { return chipType == ChipType::EmptyConveyorSpace || holeBlocker; }
    bool HasSnowCover() const { return snowCoverLevel > 0; }
    bool HasBox() const { return boxLevel > 0; }
    bool HasChain() const { return chainLevel > 0; }
    bool HasNet() const { return netLevel > 0; }
    bool HasBasket() const { return basketLevel > 0; }
    bool HasColorSlate() const { return colorSlateLevel > 0; }
    bool HasIce() const { return iceLevel >= 1 && chipType != ChipType::EmptyChipSlot; }
    int MoreMovesCount() const { return chipType == ChipType::MoreMovesChip ? itemLevel + 1 : 0; }

    bool NeedsToBeGenerated() const { // coloured when the board is made
        return chipType == ChipType::RandomChip ||
               (chipType == ChipType::MonsterChip && itemColor == ItemColor::RandomColor);
    }

    bool IsConveyorDirectionSet() const { return isPartOfConveyor && conveyorDirection != IntVector2::zero; }
    bool IsMonsterInSlot(const LevelDefinition& level) const;
    bool IsFormingMatchesSuspended(const LevelDefinition& level) const;
    bool IsMoveSuspended(const LevelDefinition& level) const;

    FIELDS(position, generatorSettings, gravitySettings, wallSettings, slotType, chipType, chipTag, itemColor,
           netLevel, magicHatItemsCount, boxLevel, hasBubbles, holeBlocker, snowCoverLevel, basketLevel,
           iceLevel, hasCarpet, chainLevel, itemLevel, isPartOfConveyor, portalEntranceIndex, portalExitIndex,
           conveyorDirection, isExitForFallingChip, colorSlateLevel, colorSlateColor, colorSlateSpriteName)
};

// ---- falling elements that come after those at the start

struct ExtraFallingElement {
    int minMovesBeforeActive = 0;
    int minCreatedChipsBeforeReactivate = 0; // by the same generator since its last one

    FIELDS(minMovesBeforeActive, minCreatedChipsBeforeReactivate)
};

struct ExtraFallingElements {
    std::vector<ExtraFallingElement> fallingElementsList;

    FIELDS(fallingElementsList)
};

// ---- the level

struct LevelDefinition {
    struct Size {
        int width = 12, height = 12;

        FIELDS(width, height)
    };

    // A scripted move.
    struct TutorialMatch {
        bool isEnabled = false;
        std::vector<IntVector2> matchingSlots;
        IntVector2 slotToSwipe, exchangeSlot; // the same cell for a tap

        bool Contains(IntVector2 position) const;
        void OffsetAllSlots(IntVector2 offset);

        FIELDS(isEnabled, matchingSlots, slotToSwipe, exchangeSlot)
    };

    // A picture under covered cells. `position` is its top left cell; a horizontal one lies on its side.
    struct BurriedElement {
        enum class Orientation { Horizontal = 0, Vertical = 1 };

        friend constexpr auto EnumNames(Orientation) {
            return engine::Names<Orientation>(
                {{"Horizontal", Orientation::Horizontal}, {"Vertical", Orientation::Vertical}});
        }

        IntVector2 position, size;
        Orientation orientation = Orientation::Horizontal;

        IntVector2 OppositeCornerPosition() const;
        bool ContainsPosition(IntVector2 p) const;

        FIELDS(position, size, orientation)
    };
    struct BurriedElements {
        std::vector<BurriedElement> elements;

        int CountAllElements() const; // in cells
        void MoveByOffset(IntVector2 offset);
        bool HasElementsUnderPosition(IntVector2 position) const;

        FIELDS(elements)
    };

    // A creature over several cells that eats pieces of its colour. `position` is its top left cell.
    struct MonsterElement {
        IntVector2 position, size;
        ItemColor itemColor = ItemColor::Red;
        int numberToCollect = 0;

        IntVector2 OppositeCornerPosition() const;
        bool ContainsPosition(IntVector2 p) const;

        FIELDS(position, size, itemColor, numberToCollect)
    };
    struct MonsterElements {
        std::vector<MonsterElement> elements;

        void MoveByOffset(IntVector2 offset);
        bool HasElementsUnderPosition(IntVector2 position) const;

        FIELDS(elements)
    };

    // Worked out from the cells on demand. They point into the level.
    struct Portal {
        const SlotDefinition* entranceSlot = nullptr;
        const SlotDefinition* exitSlot = nullptr;

        bool IsValid() const { return entranceSlot && exitSlot; }

        bool HasEntranceIndex(int index) const {
            return entranceSlot && entranceSlot->portalEntranceIndex == index;
        }

        bool HasExitIndex(int index) const { return exitSlot && exitSlot->portalExitIndex == index; }
    };
    // A straight run of a belt, in its direction.
    struct ConveyorBeltLinearSegment {
        std::vector<const SlotDefinition*> slotList;

        const SlotDefinition* EnterSlot() const { return slotList.empty() ? nullptr : slotList.front(); }
        const SlotDefinition* ExitSlot() const { return slotList.empty() ? nullptr : slotList.back(); }
        IntVector2 Direction() const;
        IntVector2 ExitPosition() const; // where it leads to
        bool IsContaining(IntVector2 position) const;
        bool IsContaining(const SlotDefinition* slotDef) const;
    };
    struct ConveyorBelt {
        std::vector<ConveyorBeltLinearSegment> segmentList;
        bool isLoop = false;

        const ConveyorBeltLinearSegment& FirstSegment() const { return segmentList.front(); }
        const ConveyorBeltLinearSegment& LastSegment() const { return segmentList.back(); }
        IntVector2 FirstPosition() const;
        IntVector2 LastPosition() const;
        bool IsContaining(IntVector2 position) const;
    };
    struct ConveyorBelts {
        std::vector<ConveyorBelt> conveyorBeltList;
        std::vector<ConveyorBeltLinearSegment> linearSegmentsList;

        bool IsPartOfConveyor(IntVector2 position) const;
        bool IsPartOfLinearSegmentList(const SlotDefinition* slotDef) const;
        const ConveyorBeltLinearSegment* SegmentPriorTo(const ConveyorBeltLinearSegment& segment) const;
        const ConveyorBeltLinearSegment* SegmentAfter(const ConveyorBeltLinearSegment& segment) const;
    };

    std::string name; // in its LevelDB
    std::string nextLevelName, prevLevelName;
    bool lockLevelForEditing = false;
    std::string description, notes, tags;
    int64_t versionIndex = 0;
    bool isDrawn = false; // in the editor, and not saved yet
    Size size;
    SuggestMoveType suggestMoveType = SuggestMoveType::Normal;
    ShowPotentialMatchSetting suggestMoveSetting = ShowPotentialMatchSetting::ShowFast;
    int numChips = 5; // colours, when generationSettings has none
    ChipGenerationSettings generationSettings;
    bool isPowerupPlacementSuspended = false;
    std::vector<TutorialMatch> tutorialMatches;
    bool isPreventingGeneratorChipMatching = false;
    bool useChanceToNotPreventChipMatching = false;
    float chanceToNotPreventChipMatching = 50;
    std::vector<SlotDefinition> slots; // row by row from the bottom: x + width * y
    BurriedElements burriedElements;
    MonsterElements monsterElements;
    GoalsDefinition goals;
    ExtraFallingElements extraFallingElements;
    std::vector<GeneratorSetup> generatorSetups;
    std::vector<GeneratorSlotSettings> generatorSlotSettings;

    const SlotDefinition* GetSlot(IntVector2 position) const; // none outside
    SlotDefinition* GetSlot(IntVector2 position);
    void SetSlot(IntVector2 position, const SlotDefinition& slot); // ignored outside
    // One entry for each cell, with its position; longer lists stay.
    void EnsureSizeAndInit();
    const GeneratorSlotSettings* GetGeneratorSlotSettings(int index) const; // none if there is none
    std::vector<ItemColor> Colors() const;                                  // that it is played with
    int PortalIndexCount() const;
    std::vector<Portal> GetAllPortals() const;
    ConveyorBelts GetConveyorBelts() const;
    int CountChips(ChipType chipType) const;

    // For play: repaired, and without what belongs to the editor. The level itself stays as it was drawn.
    LevelDefinition Clone() const;
    // What points outside the board is taken out, missing cells become holes. All is logged.
    void Repair();
    void ExchangeBurriedElementsForSmallOnes(); // of one cell each

    FIELDS(name, nextLevelName, prevLevelName, lockLevelForEditing, description, notes, tags, versionIndex,
           size, suggestMoveType, suggestMoveSetting, numChips, generationSettings,
           isPowerupPlacementSuspended, tutorialMatches, isPreventingGeneratorChipMatching,
           useChanceToNotPreventChipMatching, chanceToNotPreventChipMatching, slots, burriedElements,
           monsterElements, goals, extraFallingElements, generatorSetups, generatorSlotSettings)
};

} // namespace ZVMatch3
