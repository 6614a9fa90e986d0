#include "engine/sound/sound_source.h"

#include <AL/al.h>
#include <algorithm>

#include "engine/app.h"
#include "engine/scene_object.h"
#include "engine/sound/mixer.h"
#include "engine/sound/speakers.h"

namespace engine {
namespace {

// All sources that are enabled, in the last turn of the frame.
struct SoundTurn {
    std::vector<SoundSource*> sources;

    SoundTurn() {
        App::Get().OnPhase(Phase::Draw, [this] {
            bool isAnythingPlaying = false;
            for (SoundSource* source : sources) {
                source->Advance();
                isAnythingPlaying |= source->IsPlaying();
            }
            if (isAnythingPlaying) Speakers::Get().PlayFrame(App::Get().clock.unscaledDeltaTime);
        });
    }
};

} // namespace

// One that has not begun waits for its clip, or to begin anew on another device.
bool SoundSource::Voice::HasEnded() const { return !clip || State() == AL_STOPPED; }

int SoundSource::Voice::State() const {
    const auto where = device.lock();
    if (!where) return AL_INITIAL;
    where->Use();
    ALint state = AL_STOPPED;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    return state;
}

void SoundSource::Voice::End() {
    if (auto where = device.lock()) {
        where->Use();
        alDeleteSources(1, &source);
    }
    device.reset();
    sound = nullptr;
    clip = nullptr;
}

void SoundSource::Enabled() {
    App::Get().Own<SoundTurn>().sources.push_back(this);
    isFresh = true;
}

void SoundSource::Disabled() {
    Stop();
    std::erase(App::Get().Own<SoundTurn>().sources, this);
}

void SoundSource::Play() {
    isFresh = false;
    if (!clip || !IsEnabled()) return;
    for (Voice& voice : voices)
        if (voice.isMain) voice.End();
    std::erase_if(voices, [](const Voice& voice) { return voice.isMain; });
    Begin({clip, 1, true});
}

void SoundSource::Stop() {
    isFresh = false;
    for (Voice& voice : voices) voice.End();
    voices.clear();
}

void SoundSource::PlayOver(SoundClipPtr other, float overVolume) {
    if (other && IsEnabled()) Begin({std::move(other), overVolume});
}

bool SoundSource::IsPlaying() const {
    if (isFresh && playsOnEnable && clip) return true;
    return std::ranges::any_of(voices, [](const Voice& voice) { return !voice.HasEnded(); });
}

void SoundSource::Begin(Voice voice) {
    Adjust(voice);
    voices.push_back(std::move(voice));
}

// Brings what OpenAL knows up to date, and starts what can start.
void SoundSource::Adjust(Voice& voice) {
    const auto& speakers = Speakers::Get().Device();
    if (!speakers) return voice.End();
    speakers->Use();
    // If the player's device was opened meanwhile, what played on the silent one begins anew.
    const bool isNew = voice.device.lock() != speakers;
    if (isNew) {
        // Silent runs are repeatable: there nothing depends on how quick a thread is.
        voice.sound = voice.clip->On(speakers, speakers->isSilent);
        if (!voice.sound) return;
        alGetError();
        alGenSources(1, &voice.source);
        if (alGetError() != AL_NO_ERROR) return voice.End(); // too much plays already
        voice.device = speakers;
        alSourcei(voice.source, AL_BUFFER, ALint(voice.sound->buffer));
        alSourcei(voice.source, AL_SOURCE_RELATIVE, AL_TRUE);
    }
    const float gain = mute ? 0 : std::max(volume * voice.volume, 0.0f) * Mixer::Get().Gain(group);
    alSourcef(voice.source, AL_GAIN, gain);
    alSourcef(voice.source, AL_PITCH, std::max(pitch, 0.01f));
    alSourcei(voice.source, AL_LOOPING, voice.isMain && loops);
    if (isNew && !App::Get().isPaused) alSourcePlay(voice.source);
}

void SoundSource::Advance() {
    if (std::exchange(isFresh, false) && playsOnEnable) Play();
    for (Voice& voice : voices)
        if (voice.HasEnded()) voice.End();
    // Not asked again whether it has ended: another may have stopped meanwhile, and still holds its source.
    std::erase_if(voices, [](const Voice& voice) { return !voice.clip; });
    for (Voice& voice : voices) Adjust(voice);
}

void SoundSource::Paused(bool paused) {
    for (Voice& voice : voices) {
        const int state = voice.State();
        if (paused && state == AL_PLAYING) alSourcePause(voice.source);
        // Also what was to begin meanwhile.
        const bool waits = state == AL_PAUSED || (state == AL_INITIAL && !voice.device.expired());
        if (!paused && waits) alSourcePlay(voice.source);
    }
}

void SoundSource::CopyTo(SceneObject& other) const {
    const Ref<SoundSource> copy = other.Add<SoundSource>();
    copy->clip = clip;
    copy->loops = loops;
    copy->playsOnEnable = playsOnEnable;
    copy->mute = mute;
    copy->volume = volume;
    copy->pitch = pitch;
    copy->group = group;
}

} // namespace engine
