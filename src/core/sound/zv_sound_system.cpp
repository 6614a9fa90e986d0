/*
 * Plays sound effects from a pool of sources that grows when none is idle, and music from one
 * looping source for each track. The static calls find the instance that Created registered and do
 * nothing without one. An effect is first checked against what is playing, then given a clip and a
 * pitch, then put on an idle source. The type and frame noted on that source are what the next
 * check reads, so they are set with each start.
 */
#include "core/sound/zv_sound_system.h"

#include <algorithm>

#include "core/basics/singletons.h"
#include "core/inventory/config_base.h"
#include "core/inventory/zv_player_settings.h"
#include "core/sound/scene_music.h"
#include "core/sound/sound_names.h"
#include "engine/lists.h"

namespace game {

using engine::Ref;
using engine::SoundSource;

Ref<ZVSoundSystem> ZVSoundSystem::Instance() { return detail::KnownOf<ZVSoundSystem>().instance; }

void ZVSoundSystem::Created() { detail::KnownOf<ZVSoundSystem>().instance = this; }

void ZVSoundSystem::Started() { SetAudioMixerValues(ZVPlayerSettings::Instance()); }

// ---- effects

void ZVSoundSystem::Play(SFXType type, int variationIndex, long frameNumber) {
    const long frame = frameNumber ? frameNumber : engine::App::Get().clock.frame;
    if (auto instance = Instance()) instance->PlayFx(type, variationIndex, frame);
}

void ZVSoundSystem::PlayFx(SFXType type, int variationIndex, long frame) {
    if (type == SFXType::None || !MayStart(type, frame)) return;
    const Variation sound = GetVariation(type, variationIndex);
    // Decided before a source is taken, so a sound without a clip neither enlarges the pool nor
    // counts as started.
    if (!sound.clip) return;
    PooledSource& next = NextAudioSource();
    next.playedSound = type;
    next.frameIndexWhenStart = frame;
    const Ref<SoundSource> source = next.audioSource;
    source->clip = sound.clip;
    source->pitch = sound.pitch;
    // StopSoundFX leaves the pool's objects inactive, so a reused one has to be switched on again
    // here, unless effects are off.
    source->object->SetActive(!ZVPlayerSettings::Instance().IsSoundFXOff());
    source->Play();
}

ZVSoundSystem::Variation ZVSoundSystem::GetVariation(SFXType type, int index) const {
    Variation sound;
    const SoundFxClip* found = engine::FindIn(soundFxList, type, &SoundFxClip::clipType);
    // An index outside the list is pulled to its nearer end: with five variations, 9 gives the
    // fifth and -1 the first. An empty list is kept out because clamp needs an upper bound that is
    // not below the lower one.
    if (found && !found->variationList.empty())
        sound = found->variationList[std::clamp<int>(index, 0, int(found->variationList.size()) - 1)];
    if (!sound.clip) sound.clip = SoundOf(type);
    return sound;
}

bool ZVSoundSystem::MayStart(SFXType type, long frame) const {
    int playing = 0;
    for (const PooledSource& source : audioClipsSources) {
        // A source keeps its type after its sound has ended, so only those still playing count.
        if (source.playedSound != type || !source.audioSource->IsPlaying()) continue;
        if (source.frameIndexWhenStart == frame) return false;
        playing++;
    }
    return playing < MostAtOnce;
}

ZVSoundSystem::PooledSource& ZVSoundSystem::NextAudioSource() {
    for (PooledSource& source : audioClipsSources)
        if (!source.audioSource->IsPlaying()) return source;
    const auto made = object->NewChild("effect").Add<SoundSource>();
    made->playsOnEnable = false;
    // Growing the list may move its entries, so the returned reference holds only until the next
    // one is added.
    return audioClipsSources.emplace_back(PooledSource{made});
}

void ZVSoundSystem::StopSoundFX() {
    const auto instance = Instance();
    if (!instance) return;
    for (const PooledSource& source : instance->audioClipsSources)
        source.audioSource->object->SetActive(false);
}

// ---- music

void ZVSoundSystem::Play(MusicType type) {
    if (auto instance = Instance()) instance->PlayMusic(type);
}

void ZVSoundSystem::PlayMusic(MusicType type) {
    for (const Music& music : musics) {
        // Recipe adds no track under NoMusic, so that type switches all of its tracks off.
        music.source->object->SetActive(music.musicType == type);
        if (music.musicType == type) FadeOver(music.source);
    }
}

void ZVSoundSystem::StopMusic() { Play(MusicType::NoMusic); }

void ZVSoundSystem::Stop() {
    StopMusic();
    StopSoundFX();
}

// ---- how it is made

namespace {

// The same sound, up to seven times, each a note higher. All are notes that fit the music.
ZVSoundSystem::SoundFxClip Rising(SFXType type, int count) {
    constexpr int halfTones[] = {0, 2, 4, 7, 9, 12, 14};
    ZVSoundSystem::SoundFxClip clip{type, {}};
    // `count` must not exceed the seven steps above. No clip is set, so GetVariation fills in the
    // sound's own and only the pitch differs.
    for (int i = 0; i < count; i++) clip.variationList.push_back({.pitch = PitchOf(halfTones[i])});
    return clip;
}

Ref<ZVSoundSystem> Recipe(engine::Builder& build) {
    const engine::Builder here = build.Child("ZVSoundSystem");
    auto system = here.Add<ZVSoundSystem>();
    system->soundFxList = {Rising(SFXType::PlainMatch, 7), Rising(SFXType::CollectGoalStart, 7),
                           Rising(SFXType::CollectGoal, 5), Rising(SFXType::BreakColorSlate, 3),
                           Rising(SFXType::GrowingElementGrowFlower, 3)};
    const auto addMusic = [&](MusicType type, const char* name) {
        engine::SceneObject& object = here.Object().NewChild(name);
        object.SetActive(false);
        const auto source = object.Add<SoundSource>();
        source->clip = engine::GetSound(name);
        source->playsOnEnable = false;
        source->loops = true;
        source->group = "MusicVolume";
        system->musics.push_back({type, source});
    };
    addMusic(MusicType::MainMenuMusic, "decor_music");
    addMusic(MusicType::GameMusic, "game_music");
    return system;
}

} // namespace

const engine::Template<ZVSoundSystem> ZVSoundSystemTemplate{"ZVSoundSystem", Recipe};

} // namespace game
