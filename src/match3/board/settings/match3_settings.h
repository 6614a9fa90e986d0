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

struct Match3Settings {
    int selectedColorSettings = 0; // into colorSettings
    std::vector<ChipColorSettings> colorSettings;
    std::vector<MonsterColorSettings> monsterColorSettings;
    std::vector<ChipChange> chipChanges;
    std::vector<ChipDisplaySettings> chipDisplays;
    int maxPotentialMatchesAtStart = 8; // moves that a new or reshuffled board gets, if it can
    float boosterPlaceDelay = 0.25f;    // seconds
    float exitScrollSpeed = 0.5f;       // of the arrows at jump ramps
    GeneralSettings generalSettings;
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
    FlyCrossRocketActionSettings flyCrossRocketActionSettings;
    LightSlotComponentSettings lightSlotSettings;
    BasketBlockerSettings basketBlockerSettings;
    ConveyorBeltBoardComponentSettings conveyorBeltSettings;
    CollectGoalActionSettings collectGoalSettings; // also of coins
    CollectBurriedElementActionSettings collectBurriedEelementSettings;
    CollectPointsActionSettings collectPointsActionSettings;
    SeekingMissileActionSettings seekingMissileSettings;
    ComboSeekingMissileActionSettings seekingMissileComboSettings;
    ShowPotentialMatchActionSettings showPotentialMatchesSettings;
    SwapToMatchActionSettings swapToMatchActionSettings;
    PlayerInputSettings playerInputSettings;
    DiscoBallAffectorSettings discoBallAffectorSettings;
    ChipJumpBehaviourSettings chipJumpSettings; // of pickups; each power-up has its own
    WobbleAnimationSettings chipWobbleSettings;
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
    CombineChipAffectorsSettings combineChipAffectorSettings;
    PlacePowerupActionSettings placePowerupActionSettings;
    TutorialHandSettings tutorialSwipeSettings, tutorialTouchSettings;
    DestroyMatchingIslandBlinkActionSettings destroyIslandBlinkSettings, destroyAfterSettings;

    // The loaded one. Without any asset everything has its default, and the board hardly moves.
    static Match3Settings& Instance();

    // All of these are none if nothing fits.
    const ChipColorSettings* GetColorSettings() const; // the selected one
    const ChipChange* GetChipChange(ItemColor itemColor) const;
    const MonsterColorSettings* GeMonsterColorSettings(ItemColor itemColor) const;
    // Only plain and monster pieces are told apart by colour.
    const ChipDisplaySettings* GetChipDisplaySettings(ChipType chipType, ItemColor itemColor) const;

    static void Fields(engine::Fields<Match3Settings>& f) {
        f("selectedColorSettings", &Match3Settings::selectedColorSettings);
        f("colorSettings", &Match3Settings::colorSettings);
        f("monsterColorSettings", &Match3Settings::monsterColorSettings);
        f("chipChanges", &Match3Settings::chipChanges);
        f("chipDisplays", &Match3Settings::chipDisplays);
        f("maxPotentialMatchesAtStart", &Match3Settings::maxPotentialMatchesAtStart);
        f("boosterPlaceDelay", &Match3Settings::boosterPlaceDelay);
        f("exitScrollSpeed", &Match3Settings::exitScrollSpeed);
        f("generalSettings", &Match3Settings::generalSettings);
        f("gravitySettings", &Match3Settings::gravitySettings);
        f("pipeSettings", &Match3Settings::pipeSettings);
        f("destroyActionSettings", &Match3Settings::destroyActionSettings);
        f("destroyActionSettingsRocket", &Match3Settings::destroyActionSettingsRocket);
        f("destroyActionGrowSettings", &Match3Settings::destroyActionGrowSettings);
        f("destroyBoxActionSettings", &Match3Settings::destroyBoxActionSettings);
        f("destroyChipActionExplosionSettings", &Match3Settings::destroyChipActionExplosionSettings);
        f("explosionSettings", &Match3Settings::explosionSettings);
        f("crossExplosionSettings", &Match3Settings::crossExplosionSettings);
        f("flyRocketPieceSettings", &Match3Settings::flyRocketPieceSettings);
        f("swapChipsActionSettings", &Match3Settings::swapChipsActionSettings);
        f("showSwapNotPossibleActionSettings", &Match3Settings::showSwapNotPossibleActionSettings);
        f("destroyFromGravityAction", &Match3Settings::destroyFromGravityAction);
        f("createPowerupActionSettings", &Match3Settings::createPowerupActionSettings);
        f("discoBallDestroyActionSettings", &Match3Settings::discoBallDestroyActionSettings);
        f("flyCrossRocketActionSettings", &Match3Settings::flyCrossRocketActionSettings);
        f("lightSlotSettings", &Match3Settings::lightSlotSettings);
        f("basketBlockerSettings", &Match3Settings::basketBlockerSettings);
        f("conveyorBeltSettings", &Match3Settings::conveyorBeltSettings);
        f("collectGoalSettings", &Match3Settings::collectGoalSettings);
        f("collectBurriedEelementSettings", &Match3Settings::collectBurriedEelementSettings);
        f("collectPointsActionSettings", &Match3Settings::collectPointsActionSettings);
        f("seekingMissileSettings", &Match3Settings::seekingMissileSettings);
        f("seekingMissileComboSettings", &Match3Settings::seekingMissileComboSettings);
        f("showPotentialMatchesSettings", &Match3Settings::showPotentialMatchesSettings);
        f("swapToMatchActionSettings", &Match3Settings::swapToMatchActionSettings);
        f("playerInputSettings", &Match3Settings::playerInputSettings);
        f("discoBallAffectorSettings", &Match3Settings::discoBallAffectorSettings);
        f("chipJumpSettings", &Match3Settings::chipJumpSettings);
        f("chipWobbleSettings", &Match3Settings::chipWobbleSettings);
        f("powerupJumpSettings", &Match3Settings::powerupJumpSettings);
        f("horizontalRocketJumpSettings", &Match3Settings::horizontalRocketJumpSettings);
        f("verticalRocketJumpSettings", &Match3Settings::verticalRocketJumpSettings);
        f("bombJumpSettings", &Match3Settings::bombJumpSettings);
        f("discoBallJumpSettings", &Match3Settings::discoBallJumpSettings);
        f("seekingMissleJumpSettings", &Match3Settings::seekingMissleJumpSettings);
        f("winScreenBoardOutAnimation", &Match3Settings::winScreenBoardOutAnimation);
        f("winScreenInAnimation", &Match3Settings::winScreenInAnimation);
        f("magicHatSettings", &Match3Settings::magicHatSettings);
        f("magicHatSettingsBomb", &Match3Settings::magicHatSettingsBomb);
        f("multiLevelAnimationSettings", &Match3Settings::multiLevelAnimationSettings);
        f("burriedElementPieceSettings", &Match3Settings::burriedElementPieceSettings);
        f("animateGrowingElementOnChipSettings", &Match3Settings::animateGrowingElementOnChipSettings);
        f("animateCarryPieceSettings", &Match3Settings::animateCarryPieceSettings);
        f("growingElementPotSettings", &Match3Settings::growingElementPotSettings);
        f("swipeAffectorSettings", &Match3Settings::swipeAffectorSettings);
        f("seekingMissleAffectorSettings", &Match3Settings::seekingMissleAffectorSettings);
        f("powerLineAffectorSettings", &Match3Settings::powerLineAffectorSettings);
        f("powerCrossAffectorSettings", &Match3Settings::powerCrossAffectorSettings);
        f("combineChipAffectorSettings", &Match3Settings::combineChipAffectorSettings);
        f("placePowerupActionSettings", &Match3Settings::placePowerupActionSettings);
        f("tutorialSwipeSettings", &Match3Settings::tutorialSwipeSettings);
        f("tutorialTouchSettings", &Match3Settings::tutorialTouchSettings);
        f("destroyIslandBlinkSettings", &Match3Settings::destroyIslandBlinkSettings);
        f("destroyAfterSettings", &Match3Settings::destroyAfterSettings);
    }
};

} // namespace ZVMatch3
