/*
 * Plays sounds in three ways. Effects named by a key or clip are laid over each other on
 * effectsSource, music has musicSource to itself, and sounds named by a file get a source each
 * from soundEffects, which is used again once it has grown. Recipe makes the two fixed sources,
 * and the methods use them unchecked, so a manager has to be built through the template.
 */
#include "core/sound/audio_manager.h"

#include <cmath>
#include <filesystem>

#include "core/basics/execute_utility.h"
#include "core/sound/scene_music.h"
#include "core/sound/sound_names.h"

namespace game {

using engine::Ref;
using engine::SoundClipPtr;
using engine::SoundSource;

namespace {

// An idle source is used again once there are more than so many.
constexpr size_t SpareSources = 3;

Ref<SoundSource> NewSource(engine::SceneObject& parent, const std::string& name, const std::string& group) {
    auto source = parent.NewChild(name).Add<SoundSource>();
    // Keeps the source silent until someone plays it, as it has no clip yet.
    source->playsOnEnable = false;
    source->group = group;
    return source;
}

// The ending may stand there or not: "click", "click.ogg".
SoundClipPtr SoundIn(const std::string& fileName) {
    return engine::GetSound(std::filesystem::path(fileName).replace_extension().string());
}

} // namespace

Ref<AudioManager> AudioManager::Instance() { return detail::KnownOf<AudioManager>().instance; }

void AudioManager::Play_SFX(AudioClipId key) {
    if (auto instance = Instance()) instance->PlaySFX(key);
}

void AudioManager::PlaySFX(AudioClipId key) { PlaySFX(SoundOf(key)); }
void AudioManager::PlaySFX(const SoundClipPtr& clip) { effectsSource->PlayOver(clip); }

void AudioManager::PlayMusic(AudioClipId key) { PlayMusic(SoundOf(key)); }

void AudioManager::PlayMusic(const SoundClipPtr& clip, bool forceReplay) {
    if (forceReplay) musicSource->Stop();
    // A piece that still plays keeps its clip, even if another one is asked for. Forcing stops it
    // first, so that this check lets the new clip in and FadeOver starts it from silence.
    if (!musicSource->IsPlaying()) musicSource->clip = clip;
    FadeOver(musicSource);
}

void AudioManager::StopMusic() { musicSource->Stop(); }
void AudioManager::StopEffect() { effectsSource->Stop(); }

engine::Tween AudioManager::CrossOut(float duration, bool stop) {
    engine::Tween fade = engine::FadeVolume(musicSource, 0, duration);
    // Without the stop the music runs on unheard, and CrossIn can bring it back. After a stop
    // CrossIn only raises the volume, so PlayMusic is needed to start it again.
    if (stop) fade.OnComplete(musicSource, &SoundSource::Stop);
    return fade;
}

engine::Tween AudioManager::CrossIn(float duration) { return engine::FadeVolume(musicSource, 1, duration); }

// Muting leaves both the volume and the playing alone, so fades go on and the music is heard again
// where it has got to by then.
void AudioManager::SetMusicEnable(bool enable) { musicSource->mute = !enable; }
void AudioManager::SetEffectEnable(bool enable) { effectsSource->mute = !enable; }

// ---- sounds on sources of their own

Ref<SoundSource> AudioManager::Play(const std::string& fileName) {
    if (fileName.empty()) return {};
    Ref<SoundSource> source = GetSoundEffect();
    source->clip = SoundIn(fileName);
    source->loops = false;
    source->Play();
    return source;
}

Ref<SoundSource> AudioManager::PlayLoop(const std::string& fileName, int loopCount) {
    return PlayLoop(SoundIn(fileName), loopCount);
}

Ref<SoundSource> AudioManager::PlayLoop(const std::string& fileName, engine::Seconds loopTime) {
    const SoundClipPtr clip = SoundIn(fileName);
    // Rounds up to whole rounds: 10 seconds with a clip of 3 make 4 rounds, which last 12. The
    // clip is checked first, as its length is needed.
    return clip ? PlayLoop(clip, int(std::ceil(loopTime.seconds / clip->length))) : Ref<SoundSource>();
}

Ref<SoundSource> AudioManager::PlayLoop(const SoundClipPtr& clip, int loopCount) {
    if (!clip || loopCount == 0) return {};
    Ref<SoundSource> source = GetSoundEffect();
    source->clip = clip;
    source->loops = true;
    source->Play();
    // The source itself loops without end, so a counted loop is ended by a delayed stop. It hangs
    // on the source's object, where TakeIdleSource can cancel it.
    if (loopCount > 0)
        DelayDo(source->object, engine::RealSeconds{double(clip->length) * loopCount},
                [source] { source->Stop(); });
    return source;
}

Ref<SoundSource> AudioManager::GetSoundEffect() {
    Ref<SoundSource> source = TakeIdleSource();
    if (!source) source = NewSource(*object, "Audio Source", effectsSource->group);
    // Group and mute follow effectsSource; the mute is taken over on each use, as it may have
    // changed since the last.
    source->mute = effectsSource->mute;
    soundEffects.push_back(source);
    return source;
}

Ref<SoundSource> AudioManager::TakeIdleSource() {
    // Up to three sources a new one is made, even if some are idle; from four on an idle one is
    // taken.
    if (soundEffects.size() <= SpareSources) return {};
    // Searches from the front, where the source handed out longest ago stands, as GetSoundEffect
    // puts each one at the back.
    const auto found =
        std::ranges::find_if(soundEffects, [](Ref<SoundSource> source) { return !source->IsPlaying(); });
    if (found == soundEffects.end()) return {};
    const Ref<SoundSource> idle = *found;
    soundEffects.erase(found);
    idle->Stop();
    // A loop that was stopped early still has its delayed stop waiting, which would cut off the
    // next sound on this source.
    CancelDelay(idle->object);
    return idle;
}

// ---- how it is made

namespace {

Ref<AudioManager> Recipe(engine::Builder& build) {
    const engine::Builder here = build.Child("AudioManager");
    auto manager = here.Add<AudioManager>();
    manager->effectsSource = NewSource(here.Object(), "effects", "SfxVolume");
    manager->musicSource = NewSource(here.Object(), "music", "MusicVolume");
    manager->musicSource->loops = true;
    return manager;
}

} // namespace

const engine::Template<AudioManager> AudioManagerTemplate{"AudioManager", Recipe};

} // namespace game
