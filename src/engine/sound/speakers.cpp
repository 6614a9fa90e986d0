/*
 * Plays sound through OpenAL, on a real device or on a loopback one that makes sound only when
 * asked. Speakers starts with the loopback, and OpenSpeakers swaps in a real device if one opens.
 * Until then PlayFrame has to run for the frames, as sources advance only by what Mix renders.
 */
#include "engine/sound/speakers.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alext.h>
#include <cstdlib>

#include "engine/app.h"

namespace engine {

std::shared_ptr<SoundDevice> SoundDevice::Open(bool silent) {
    // One float channel, so that a sample is one element of the vector in Mix.
    const ALCint quiet[] = {ALC_FORMAT_CHANNELS_SOFT,
                            ALC_MONO_SOFT,
                            ALC_FORMAT_TYPE_SOFT,
                            ALC_FLOAT_SOFT,
                            ALC_FREQUENCY,
                            SilentRate,
                            0};
    // Held before anything is opened: if the context fails, the destructor still closes the
    // device.
    std::shared_ptr<SoundDevice> opened(new SoundDevice(silent));
    opened->device = silent ? alcLoopbackOpenDeviceSOFT(nullptr) : alcOpenDevice(nullptr);
    if (opened->device) opened->context = alcCreateContext(opened->device, silent ? quiet : nullptr);
    if (opened->context) return opened;
    if (silent) LogErrorOnce("No sound can be mixed");
    return nullptr;
}

SoundDevice::~SoundDevice() {
    // The context must stop being current before it goes, and it must go before its device is
    // closed.
    if (context && alcGetCurrentContext() == context) alcMakeContextCurrent(nullptr);
    if (context) alcDestroyContext(context);
    if (device) alcCloseDevice(device);
}

void SoundDevice::Use() const {
    if (alcGetCurrentContext() != context) alcMakeContextCurrent(context);
}

void SoundDevice::UseInThread(const std::function<void()>& call) const {
    alcSetThreadContext(context);
    call();
    alcSetThreadContext(nullptr);
}

std::vector<float> SoundDevice::Mix(int samples) {
    std::vector<float> mixed(samples);
    alcRenderSamplesSOFT(device, mixed.data(), samples);
    return mixed;
}

Speakers& Speakers::Get() { return App::Get().Own<Speakers>(); }

bool OpenSpeakers() {
    // OpenAL reads it once, when it is first used.
    setenv("ALSOFT_CONF", (App::Get().settings.assetsFolder + "/openal.conf").c_str(), false);
    // This may open the silent device, so it comes after setenv.
    Speakers& speakers = Speakers::Get();
    if (speakers.device && !speakers.device->isSilent) return true;
    const auto heard = SoundDevice::Open(false);
    if (!heard) {
        LogInfo("There is no sound device: the game plays silently");
        return false;
    }
    speakers.device = heard;
    return true;
}

void Speakers::PlayFrame(double seconds) {
    if (!device || !device->isSilent) return;
    owed += seconds * SoundDevice::SilentRate;
    // At 60 frames a second 367.5 samples are due: 367 are mixed and the half stays owed, so the
    // next frame mixes 368.
    const int samples = int(owed);
    owed -= samples;
    mixed = device->Mix(samples);
}

} // namespace engine
