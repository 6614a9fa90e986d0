/*
 * Gathers the tuning of the whole board in one struct, built from the section types of the
 * included headers. Instance hands out one shared object, loaded on the first call and again when
 * the experiments name another asset. Sections are held by value and read straight from it, while
 * the lists of colours and displays have lookup methods. Since the object can be replaced between
 * calls, callers should fetch it anew and not keep references or pointers into it.
 */
#pragma once

#include "match3/board/settings/board_show_settings.h"
#include "match3/board/settings/chip_jump_settings.h"
#include "match3/board/settings/collect_settings.h"
#include "match3/board/settings/color_settings.h"
#include "match3/board/settings/destroy_settings.h"
#include "match3/board/settings/explosion_settings.h"
#include "match3/board/settings/general_settings.h"
#include "match3/board/settings/hint_settings.h"
#include "match3/board/settings/input_settings.h"
#include "match3/board/settings/obstacle_settings.h"
#include "match3/board/settings/powerup_settings.h"
#include "match3/board/settings/seeking_missile_settings.h"
#include "match3/board/settings/swap_settings.h"
#include "match3/board/settings/tutorial_hand_settings.h"
#include "match3/board/settings/wobble_settings.h"

// The board's tuning: an asset with one section a feature. Read it where it is used:
//
//     game.Settings().swapChipsActionSettings.duration
//
// An experiment may put another asset in its place.

namespace ZVMatch3 {

// Instance gives a reference that can be written to, so a change made through it is seen by all
// who read the settings there, until the next load.
struct Match3Settings {
    // An index outside the list selects no set, and then GetChipChange finds nothing for any
    // colour.
    int selectedColorSettings = 0; // into colorSettings
    std::vector<ChipColorSettings> colorSettings;
    std::vector<MonsterColorSettings> monsterColorSettings;
    // GetChipChange does not look here but in the chipChanges of the selected set.
    std::vector<ChipChange> chipChanges;
    // The first fitting entry is taken, so a later duplicate has no effect.
    std::vector<ChipDisplaySettings> chipDisplays;
    int maxPotentialMatchesAtStart = 8; // moves that a new or reshuffled board gets, if it can
    float boosterPlaceDelay = 0.25f;    // seconds
    float exitScrollSpeed = 0.5f;       // of the arrows at jump ramps
    GeneralSettings generalSettings;
    // Gravity and maxVelocity start at 0, so the asset has to supply them for the pieces to fall
    // as they should.
    GravitySettings gravitySettings;
    PipeSettings pipeSettings;
    DestroyChipActionSettings destroyActionSettings, destroyActionSettingsRocket;
    DestroyChipActionGrowSettings destroyActionGrowSettings;
    DestroyBoxActionSettings destroyBoxActionSettings;
    DestroyChipActionExplosionSettings destroyChipActionExplosionSettings;
    ExplosionActionSettings explosionSettings;
    CrossExplosionActionSettings crossExplosionSettings;
    FlyRocketPieceActionSettings flyRocketPieceSettings;
    SwapChipsActionSettings swapChipsActionSettings;
    ShowSwapNotPossibleActionSettings showSwapNotPossibleActionSettings;
    DestroyFromGravityActionSettings destroyFromGravityAction;
    CreatePowerupActionSettings createPowerupActionSettings;
    DiscoBallDestroyActionSettings discoBallDestroyActionSettings;
    // With the defaults, a cell three away from the centre waits 3 * 0.05 = 0.15 seconds for its
    // distance.
    FlyCrossRocketActionSettings flyCrossRocketActionSettings;
    LightSlotComponentSettings lightSlotSettings;
    BasketBlockerSettings basketBlockerSettings;
    ConveyorBeltBoardComponentSettings conveyorBeltSettings;
    // Its travelDuration counts only without a travelSpeed, so tuning the duration does nothing
    // once a speed is set.
    CollectGoalActionSettings collectGoalSettings; // also of coins
    CollectBurriedElementActionSettings collectBurriedEelementSettings;
    // Starts disabled, and its switches for power-ups and goals start off as well.
    CollectPointsActionSettings collectPointsActionSettings;
    SeekingMissileActionSettings seekingMissileSettings;
    ComboSeekingMissileActionSettings seekingMissileComboSettings;
    // Take the idle times through GetPotentialTimesAction, not from the fields: a modifier for the
    // level's setting replaces them, and may shift them with the number of moves made.
    ShowPotentialMatchActionSettings showPotentialMatchesSettings;
    SwapToMatchActionSettings swapToMatchActionSettings;
    PlayerInputSettings playerInputSettings;
    DiscoBallAffectorSettings discoBallAffectorSettings;
    // The delay grows to the right: with a delay of 0.2 and a delayPerX of 0.1, a piece three
    // units along waits 0.2 + 0.3 = 0.5 seconds.
    ChipJumpBehaviourSettings chipJumpSettings; // of pickups; each power-up has its own
    WobbleAnimationSettings chipWobbleSettings;
    // These are six independent values of one type, so a setting made in one does not carry over
    // to the others.
    ChipJumpBehaviourSettings powerupJumpSettings, horizontalRocketJumpSettings, verticalRocketJumpSettings,
        bombJumpSettings, discoBallJumpSettings, seekingMissleJumpSettings;
    WinScreenBoardOutAnimation winScreenBoardOutAnimation;
    WinScreenBoardInAnimation winScreenInAnimation;
    MagicHatSettings magicHatSettings, magicHatSettingsBomb; // all hats read the second
    MultiLevelAnimationSettings multiLevelAnimationSettings;
    BurriedElementPieceSettings burriedElementPieceSettings;
    AnimateGrowingElementOnChipSettings animateGrowingElementOnChipSettings;
    AnimateCarryPieceSettings animateCarryPieceSettings;
    GrowingElementPotSettings growingElementPotSettings;
    SwipeAffectorSettings swipeAffectorSettings;
    PowerupAffectorSettings seekingMissleAffectorSettings, powerLineAffectorSettings,
        powerCrossAffectorSettings;
    // The disco ball's section has the same three fields for itself, with a maxScale of 1.1 in
    // place of 1.2, so a change here leaves that one as it was.
    CombineChipAffectorsSettings combineChipAffectorSettings;
    PlacePowerupActionSettings placePowerupActionSettings;
    TutorialHandSettings tutorialSwipeSettings, tutorialTouchSettings;
    // Both hold for 0.2 seconds by default, with the blink and the brightness change off.
    DestroyMatchingIslandBlinkActionSettings destroyIslandBlinkSettings, destroyAfterSettings;

    // The loaded one. Without any asset everything has its default, and the board hardly moves.
    static Match3Settings& Instance();

    // All of these are none if nothing fits.
    const ChipColorSettings* GetColorSettings() const; // the selected one
    // The result points into the selected set, so it is good only as long as that list is
    // unchanged and these settings stay loaded.
    const ChipChange* GetChipChange(ItemColor itemColor) const;
    const MonsterColorSettings* GeMonsterColorSettings(ItemColor itemColor) const;
    // Only plain and monster pieces are told apart by colour.
    const ChipDisplaySettings* GetChipDisplaySettings(ChipType chipType, ItemColor itemColor) const;

    // Names the members in the order of their declaration, each section as one name. Keep the two
    // in step when a section is added, renamed or removed.
    FIELDS(selectedColorSettings, colorSettings, monsterColorSettings, chipChanges, chipDisplays,
           maxPotentialMatchesAtStart, boosterPlaceDelay, exitScrollSpeed, generalSettings, gravitySettings,
           pipeSettings, destroyActionSettings, destroyActionSettingsRocket, destroyActionGrowSettings,
           destroyBoxActionSettings, destroyChipActionExplosionSettings, explosionSettings,
           crossExplosionSettings, flyRocketPieceSettings, swapChipsActionSettings,
           showSwapNotPossibleActionSettings, destroyFromGravityAction, createPowerupActionSettings,
           discoBallDestroyActionSettings, flyCrossRocketActionSettings, lightSlotSettings,
           basketBlockerSettings, conveyorBeltSettings, collectGoalSettings, collectBurriedEelementSettings,
           collectPointsActionSettings, seekingMissileSettings, seekingMissileComboSettings,
           showPotentialMatchesSettings, swapToMatchActionSettings, playerInputSettings,
           discoBallAffectorSettings, chipJumpSettings, chipWobbleSettings, powerupJumpSettings,
           horizontalRocketJumpSettings, verticalRocketJumpSettings, bombJumpSettings, discoBallJumpSettings,
           seekingMissleJumpSettings, winScreenBoardOutAnimation, winScreenInAnimation, magicHatSettings,
           magicHatSettingsBomb, multiLevelAnimationSettings, burriedElementPieceSettings,
           animateGrowingElementOnChipSettings, animateCarryPieceSettings, growingElementPotSettings,
           swipeAffectorSettings, seekingMissleAffectorSettings, powerLineAffectorSettings,
           powerCrossAffectorSettings, combineChipAffectorSettings, placePowerupActionSettings,
           tutorialSwipeSettings, tutorialTouchSettings, destroyIslandBlinkSettings, destroyAfterSettings)
};

} // namespace ZVMatch3
