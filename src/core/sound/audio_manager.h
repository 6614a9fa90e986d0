#pragma once

#include <string>
#include <vector>

#include "core/basics/singletons.h"
#include "core/sound/audio_clip_id.h"
#include "engine/sound/sound_source.h"
#include "engine/template.h"

namespace game {

// Plays the music and the sounds of the home, the pop-ups and the shop:
//
//     AudioManager::Play_SFX(AudioClipId::AddCoin);
class AudioManager : public MonoSingleton<AudioManager> {
public:
    static engine::Ref<AudioManager> Instance(); // none before MakeLastingParts
    static void Play_SFX(AudioClipId key);

    void PlaySFX(AudioClipId key); // over all that plays already
    void PlaySFX(const engine::SoundClipPtr& clip);
    // Music that plays already goes on, unless it is forced to begin anew.
    void PlayMusic(AudioClipId key);
    void PlayMusic(const engine::SoundClipPtr& clip, bool forceReplay = false);
    void StopMusic();
    void StopEffect();
    engine::Tween CrossOut(float duration, bool stop); // fades the music, and then stops it
    engine::Tween CrossIn(float duration);

    // What the player has switched.
    void SetMusicEnable(bool enable);
    void SetEffectEnable(bool enable);

    // A sound by its file, on a source of its own; none without a name.
    engine::Ref<engine::SoundSource> Play(const std::string& fileName);
    // So many times; below 0 until the source is stopped.
    engine::Ref<engine::SoundSource> PlayLoop(const std::string& fileName, int loopCount);
    engine::Ref<engine::SoundSource> PlayLoop(const engine::SoundClipPtr& clip, int loopCount);
    // As often as it takes to fill the time.
    engine::Ref<engine::SoundSource> PlayLoop(const std::string& fileName, engine::Seconds loopTime);

    engine::Ref<engine::SoundSource> effectsSource, musicSource;

private:
    engine::Ref<engine::SoundSource> GetSoundEffect();
    engine::Ref<engine::SoundSource> TakeIdleSource(); // none if all play, or more may still be made

    std::vector<engine::Ref<engine::SoundSource>> soundEffects; // the one used last is the last
};

extern const engine::Template<AudioManager> AudioManagerTemplate;

} // namespace game
