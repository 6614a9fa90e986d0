#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/basics/singletons.h"
#include "engine/sound/sound_source.h"

namespace game {

// The sound effects of the classic board.
enum class SFXIndex {
    Combo_1 = 0,
    Combo_2,
    Combo_3,
    Combo_4,
    Combo_5,
    Combo_6,
    Combo_7,
    Combo_8,
    Combo_9,
    Combo_10,
    Shuffle = 10,
    SlidePopupShow = 12,
    SlidePopupHide,
    ZoomPopupShow,
    ZoomPopupHide,
    GameClearPopupStar1 = 16,
    GameClearPopupStar2,
    GameClearPopupStar3,
    GameClearPopupScoreCountEnd,
    GameClearPopupScoreCountLoop,
    GameBoardRotate = 21,
    GameBoardMove,
    BlockRemove,
    BlockDrop,
    BlockMismatch,
    SweetFestivalFireworks = 26,
    GameFailPopup,
    GameItemButtonClickHammer,
    GameItemButtonClickCandyBomb = 30,
    GameItemUseHammer,
    GameItemUseCandyBomb,
    RescueBlockRemove = 36,
    GingerManRemove,
    JamFilling,
    JamThrowing,
    JamDrop,
    Fusion = 41,
    HVBombRemoveRand1of2,
    HVBombRemoveRand2of2,
    RainbowBombDamagedBlock,
    RainbowBombThrowEffect,
    RainbowBombEnd,
    RainbowBombLoop,
    RainbowBombStart,
    CandyBombStart = 49,
    CandyBombRemove,
    CandyBombRollingLoop,
    CandyBombCandyBombMixRollingEnd,
    CandyBombCandyBombMixRollingLoop,
    SimpleBombRemove = 54,
    SimpleSimpleBombMix,
    HVBombSimpleBombMix,
    HVBombMix,
    RainbowRainbowBombMix,
    ClickBlock = 59,
    BlockSwap,
    MakeDailyRewardBuffItem,
    Collect,
    CollectFly,
    CollectGet,
    ChocolateJailRemove = 65,
    CrackerRemove,
    CrowMove,
    CrowBoomBlock,
    CrowFly,
    CrowFlyShort,
    CrowHit,
    JellyMake = 72,
    ChameleonChangeColor,
    PastryBagAction,
    PastryBagChocolateJailCreate,
    PastryBagStun,
    RibbonCut = 77,
    RibbonRoll = 79,
    ClothButtonBreak,
    ClothButtonBreakFinal,
    YarnBreak,
    DigBlock = 83,
    DigLastBlock,
    Dig5Move,
    DigLine,
    GreenSlimeParentHit = 87,
    GreenSlimeMake,
    GreenSlimeRemove,
    GreenSlimeParentStun,
    GreenSlimeParentBreed,
    PocketballGoalIn = 92,
    PocketballReachedTarget,
    SweetFestivalStart = 94,
    SweetFestivalLoop,
    SweetFestivalEnd,
    GameStartGoalTargetNormal = 97,
    GameStartGoalTargetCreamTrail,
    GameStartGoalTargetBringDown,
    GameStartGoalTargetGingerman,
    GameStartGoalTargetVS,
    GameStartGoalTargetBonus,
    GameStartGoalTargetJelly,
    GameStartGoalTargetDigging,
    ButtonClick = 106,
    PopupHideAfterClick = 108,
    GetCoinStart = 113,
    GetCoinEnd,
    BuyBooster = 119,
    IncreaseBooster,
    PopupOpenEffectHigh = 123,
    PopupOpenEffectMid,
    PopupOpenEffectLow,
    PopupOpenEffectSlide,
    DailyBonusGet,
};

// Plays the classic board's sounds and music. It makes itself when it is first used.
class SoundManager : public MonoSingleton<SoundManager> {
public:
    struct Request {
        std::string sound; // its file
        float pitch = 1;
        bool loops = false;
        float delay = 0; // seconds of the game's time
        // Of all sounds with this word no more than `Cap` play at once, and no two begin together; empty: no
        // limit.
        std::string capped;
    };
    static constexpr int Cap = 3;
    // None while the effects are off, or if too many of its like play already.
    engine::Ref<engine::SoundSource> Play(const Request& request);
    void StopEffects();
    bool areEffectsOff = false;

    void PlayMusic(const std::string& sound); // again and again; the same one just goes on
    void StopMusic(float fade = 0);           // within so many seconds

private:
    struct Effect {
        engine::Ref<engine::SoundSource> source;
        std::string capped;
        long frameWhenAsked = -1;
        engine::Running delay;
        bool IsFree() const { return !delay.IsRunning() && !source->IsPlaying(); }
    };

    bool MayStart(const std::string& capped) const;
    Effect& FreeEffect(); // made if all are in use

    std::vector<Effect> effects;
    engine::Ref<engine::SoundSource> music;
};

namespace SoundSFX {

// None if there is no sound for it.
engine::Ref<engine::SoundSource> Play(SFXIndex index, bool loop = false, float delay = 0);
// Several at once become no louder than a few. `cappedId`: the group that they are counted in; empty: only
// those of the same sound.
engine::Ref<engine::SoundSource> PlayCap(SFXIndex index, const std::string& cappedId = "");
void PlayCapDelay(engine::Ref<engine::Component> caller, float delay, SFXIndex index,
                  const std::string& cappedId = "");

} // namespace SoundSFX
} // namespace game
