/*
 * Plays effects by index, and one piece of music. SoundSFX looks the index up in Sounds for the
 * file and the tone, and hands a request to SoundManager, which checks the switch and the cap and
 * then takes a free Effect or makes a new one. Each Effect keeps its source, its delay and the
 * frame in which it was asked for, and MayStart and StopEffects rely on these. Music has a source
 * of its own, made at first use and handed to FadeOver.
 */
#include "core/sound/sound_sfx.h"

#include <algorithm>

#include "core/basics/execute_utility.h"
#include "core/sound/scene_music.h"
#include "core/sound/sound_names.h"
#include "engine/lists.h"

namespace game {

using engine::Ref;
using engine::SoundSource;

// ---- the sounds

namespace {

struct Sound {
    SFXIndex index;
    const char* file;
    // PitchOf turns this into speed: 12 plays twice as fast, 7 about 1.5 times and -5 about 0.75
    // times.
    int tone = 0; // half tones above the recorded one; 2, 7 and -5 keep a tune in the key
};

using enum SFXIndex;
// Several rows may share a file and differ in tone only. The combos use the steps 0, 2, 4, 7 and 9
// and then the same ones 12 higher, so Combo_6 is Combo_1 an octave up.
constexpr Sound Sounds[] = {
    // Each step of a combo is a note higher, as on the live board.
    {Combo_1, "plain_match", 0},
    {Combo_2, "plain_match", 2},
    {Combo_3, "plain_match", 4},
    {Combo_4, "plain_match", 7},
    {Combo_5, "plain_match", 9},
    {Combo_6, "plain_match", 12},
    {Combo_7, "plain_match", 14},
    {Combo_8, "plain_match", 16},
    {Combo_9, "plain_match", 19},
    {Combo_10, "plain_match", 21},

    {ClickBlock, "chip_tap"},
    {BlockSwap, "chip_swap"},
    {BlockRemove, "block_remove"},
    {BlockDrop, "chip_tap", -5},
    {BlockMismatch, "click_failed"},
    {Shuffle, "flip"},
    {Collect, "collect_goal"},
    {CollectFly, "collect_goal_start"},
    {CollectGet, "collect_goal"},

    {Fusion, "create_powerup"},
    {HVBombRemoveRand1of2, "fly_rocket"},
    {HVBombRemoveRand2of2, "fly_rocket", 2},
    {HVBombMix, "fly_cross_rocket_action"},
    {SimpleBombRemove, "bomb_explode"},
    {SimpleSimpleBombMix, "bomb_explode", -5},
    {HVBombSimpleBombMix, "fly_cross_rocket_action", -3},
    {CandyBombStart, "seeking_missle_take_off"},
    {CandyBombRollingLoop, "fly_in"},
    {CandyBombRemove, "seeking_missle_land"},
    {CandyBombCandyBombMixRollingLoop, "fly_in", 2},
    {CandyBombCandyBombMixRollingEnd, "seeking_missle_land", 2},
    {RainbowBombStart, "bright_start"},
    {RainbowBombLoop, "disco_ball_electricity"},
    {RainbowBombThrowEffect, "fly_in", 7},
    {RainbowBombDamagedBlock, "plain_match", 7},
    {RainbowBombEnd, "disco_ball_explode"},
    {RainbowRainbowBombMix, "disco_ball_explode", -5},

    {RescueBlockRemove, "break_ice"},
    {GingerManRemove, "gingerbread_man_rescue"},
    {ChocolateJailRemove, "chocolate_break"},
    {CrackerRemove, "break_box"},
    {JellyMake, "snow_create"},
    {DigBlock, "rock_break"},
    {DigLastBlock, "rock_break", -3},
    {DigLine, "rock_break", 3},
    {Dig5Move, "collect_more_moves"},

    {GameBoardRotate, "board_turn"},
    {GameBoardMove, "board_slide"},
    {JamFilling, "jam_fill"},
    {JamThrowing, "jam_throw"},
    {JamDrop, "jam_drop"},
    {CrowMove, "crow_flap"},
    {CrowBoomBlock, "crow_spell"},
    {CrowFly, "crow_away"},
    {CrowFlyShort, "crow_away", 3},
    {CrowHit, "crow_hit"},
    {ChameleonChangeColor, "colour_change"},
    {PastryBagAction, "pastry_bag_squeeze"},
    {PastryBagChocolateJailCreate, "chocolate_bars"},
    {PastryBagStun, "dizzy"},
    {RibbonCut, "ribbon_cut"},
    {RibbonRoll, "ribbon_roll"},
    {ClothButtonBreak, "cloth_button_crack"},
    {ClothButtonBreakFinal, "cloth_button_burst"},
    {YarnBreak, "yarn_break"},
    {GreenSlimeParentHit, "slime_hit"},
    {GreenSlimeMake, "slime_grow"},
    {GreenSlimeRemove, "slime_pop"},
    {GreenSlimeParentStun, "dizzy", -5},
    {GreenSlimeParentBreed, "slime_breed"},
    {PocketballGoalIn, "pocket_in"},
    {PocketballReachedTarget, "pocket_goal"},

    {GameItemButtonClickHammer, "item_select"},
    {GameItemButtonClickCandyBomb, "item_select", 2},
    {GameItemUseHammer, "hammer_hit"},
    {GameItemUseCandyBomb, "bomb_explode", 3},
    {MakeDailyRewardBuffItem, "booster_made"},
    {BuyBooster, "purchase_success"},
    {IncreaseBooster, "addmovenew"},
    {GetCoinStart, "coin_collect_start"},
    {GetCoinEnd, "coin_collect"},
    {DailyBonusGet, "daily_bonus"},

    {GameStartGoalTargetNormal, "panel_in"},
    {GameStartGoalTargetCreamTrail, "panel_in"},
    {GameStartGoalTargetBringDown, "panel_in"},
    {GameStartGoalTargetGingerman, "panel_in"},
    {GameStartGoalTargetVS, "panel_in"},
    {GameStartGoalTargetBonus, "panel_in"},
    {GameStartGoalTargetJelly, "panel_in"},
    {GameStartGoalTargetDigging, "panel_in"},
    {SweetFestivalStart, "win_screen_start"},
    {SweetFestivalLoop, "game_music", 3},
    {SweetFestivalFireworks, "bomb_explode", 7},
    {SweetFestivalEnd, "goals_complete"},
    {GameFailPopup, "game_fail"},
    {GameClearPopupStar1, "recieve_star"},
    {GameClearPopupStar2, "recieve_star", 2},
    {GameClearPopupStar3, "recieve_star", 4},
    {GameClearPopupScoreCountLoop, "coin_fly"},
    {GameClearPopupScoreCountEnd, "coin_fly_unlock"},

    {ButtonClick, "button_press"},
    {SlidePopupShow, "panel_in"},
    {SlidePopupHide, "panel_out"},
    {ZoomPopupShow, "popup_open"},
    {ZoomPopupHide, "popup_close"},
    {PopupHideAfterClick, "popup_close"},
    {PopupOpenEffectHigh, "popup_open", 2},
    {PopupOpenEffectMid, "popup_open"},
    {PopupOpenEffectLow, "popup_open", -3},
    {PopupOpenEffectSlide, "panel_in"},
};

// The callers fill in only how to play; file and pitch are added here, to a copy of the request.
// An index without a row, or a missing manager, gives no source.
Ref<SoundSource> PlaySound(SFXIndex index, SoundManager::Request request) {
    const Sound* found = engine::FindIn(Sounds, index, &Sound::index);
    const auto manager = SoundManager::Instance();
    if (!found || !manager) return {};
    request.sound = found->file;
    request.pitch = PitchOf(found->tone);
    return manager->Play(request);
}

} // namespace

Ref<SoundSource> SoundSFX::Play(SFXIndex index, bool loop, float delay) {
    return PlaySound(index, {.loops = loop, .delay = delay});
}

Ref<SoundSource> SoundSFX::PlayCap(SFXIndex index, const std::string& cappedId) {
    // Without an id the cap counts this index alone, so index 5 goes by "sound 5". Different
    // sounds that are given the same id share one cap.
    return PlaySound(index, {.capped = cappedId.empty() ? "sound " + std::to_string(int(index)) : cappedId});
}

void SoundSFX::PlayCapDelay(Ref<engine::Component> caller, float delay, SFXIndex index,
                            const std::string& cappedId) {
    // The cap is checked when the time is up, not when this is called, so sounds that start
    // meanwhile count. The id is copied, as the caller's text may be gone by then.
    DelayDo(caller, engine::Seconds{delay}, [index, cappedId] { PlayCap(index, cappedId); });
}

// ---- who plays them

Ref<SoundSource> SoundManager::Play(const Request& request) {
    // Gives no source if effects are off or the cap refuses, so callers have to check before they
    // use it.
    if (areEffectsOff || !MayStart(request.capped)) return {};
    Effect& effect = FreeEffect();
    effect.capped = request.capped;
    // Counts from the asking, not from the first tone, so a delayed sound holds back others with
    // its id from now on.
    effect.frameWhenAsked = engine::App::Get().clock.frame;
    // The delayed start keeps the source itself and not the Effect, which belongs to the list.
    const Ref<SoundSource> source = effect.source;
    // Clip, pitch and loop are set on each use, since a source used before still has those of its
    // last sound.
    source->clip = engine::GetSound(request.sound);
    source->pitch = request.pitch;
    source->loops = request.loops;
    // The delay is kept in the Effect, so that StopEffects can call off a sound that has not
    // begun.
    if (request.delay > 0)
        effect.delay = DelayDo(Ref<engine::Component>(this), engine::Seconds{request.delay},
                               [source] { source->Play(); });
    else
        source->Play();
    return source;
}

// Goes through the busy effects with the same id and refuses if one of them was asked for too
// lately or if Cap of them are busy. A sound without an id is not limited.
bool SoundManager::MayStart(const std::string& capped) const {
    if (capped.empty()) return true;
    constexpr long framesApart = 4; // the same wave twice within them is only louder
    int playing = 0;
    for (const Effect& effect : effects) {
        if (effect.capped != capped || effect.IsFree()) continue;
        // After a sound asked for in frame 100, one in frame 103 is refused and one in frame 104
        // may start, if the cap allows it.
        if (engine::App::Get().clock.frame - effect.frameWhenAsked < framesApart) return false;
        playing++;
    }
    // The new sound is not counted yet, so at most Cap are busy once it has started.
    return playing < Cap;
}

// The result is still free until Play gives it a sound or a delay, so it has to be put to use
// before the next call, which could hand out the same one. The list grows to the largest number of
// sounds busy at once and keeps its sources.
SoundManager::Effect& SoundManager::FreeEffect() {
    const auto free = std::ranges::find_if(effects, &Effect::IsFree);
    if (free != effects.end()) return *free;
    const auto source = object->NewChild("effect").Add<SoundSource>();
    source->playsOnEnable = false;
    return effects.emplace_back(Effect{source});
}

void SoundManager::StopEffects() {
    for (Effect& effect : effects) {
        // Stopping the source alone would not be enough: a sound that still waits would start
        // later.
        effect.delay.Stop();
        effect.source->Stop();
    }
}

void SoundManager::PlayMusic(const std::string& sound) {
    // Made once and then kept, so that later calls can tell which piece is on.
    if (!music) {
        music = object->NewChild("music").Add<SoundSource>();
        music->playsOnEnable = false;
        music->loops = true;
        music->group = "MusicVolume";
    }
    const engine::SoundClipPtr clip = engine::GetSound(sound);
    // FadeOver starts only a source that is silent, so another piece has to stop the old one here.
    // The same piece is not stopped and goes on from where it is.
    if (music->clip != clip) music->Stop();
    music->clip = clip;
    FadeOver(music);
}

void SoundManager::StopMusic(float fade) {
    if (!music) return;
    // A fade in that still runs would work against the fade out, or raise the volume of a source
    // that was stopped.
    engine::KillTweens(music);
    // With a fade the source plays on until the volume is 0; with 0 or less it ends at once.
    if (fade > 0)
        engine::FadeVolume(music, 0, fade).OnComplete(music, &SoundSource::Stop);
    else
        music->Stop();
}

} // namespace game
