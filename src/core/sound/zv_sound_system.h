#pragma once

#include <vector>

#include "core/sound/sfx_type.h"
#include "engine/sound/sound_source.h"
#include "engine/template.h"

namespace game {

enum class MusicType { NoMusic = 0, MainMenuMusic = 1, GameMusic = 2 };

// Plays the sounds of the board and of the screens around it, and the music of either:
//
//     ZVSoundSystem::Play(SFXType::ChipSwap);
//     ZVSoundSystem::Play(MusicType::GameMusic);
//
// Without the one of MakeLastingParts all of it does nothing.
class ZVSoundSystem : public engine::Component {
public:
    static engine::Ref<ZVSoundSystem> Instance();

    // Not a second time in the same frame, nor while `MostAtOnce` of it play. `variationIndex`: of a sound
    // that comes in several forms, the nearest that there is. `frameNumber`: the frame in which it counts as
    // started; 0 is this one.
    static void Play(SFXType type, int variationIndex = 0, long frameNumber = 0);
    static constexpr int MostAtOnce = 3;
    static void Play(MusicType type); // and no other music
    static void Stop();
    static void StopMusic();
    static void StopSoundFX();

    struct Music {
        MusicType musicType;
        engine::Ref<engine::SoundSource> source; // heard while its object is active
    };
    std::vector<Music> musics;

    struct Variation {
        engine::SoundClipPtr clip; // none: that of the sound
        float pitch = 1;
    };
    struct SoundFxClip {
        SFXType clipType;
        std::vector<Variation> variationList;
    };
    std::vector<SoundFxClip> soundFxList; // those that have variations

    void Created() override;
    void Started() override;

private:
    struct PooledSource {
        engine::Ref<engine::SoundSource> audioSource;
        SFXType playedSound = SFXType::None;
        long frameIndexWhenStart = -1;
    };
    Variation GetVariation(SFXType type, int index) const;
    void PlayFx(SFXType type, int variationIndex, long frame);
    void PlayMusic(MusicType type);
    bool MayStart(SFXType type, long frame) const;
    PooledSource& NextAudioSource();

    std::vector<PooledSource> audioClipsSources;
};

extern const engine::Template<ZVSoundSystem> ZVSoundSystemTemplate;

} // namespace game

namespace ZVMatch3 {
using game::MusicType;
using game::ZVSoundSystem;
} // namespace ZVMatch3
