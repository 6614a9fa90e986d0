#include "engine/sound/speakers.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include "engine/app.h"

namespace engine {

bool OpenSpeakers() {
    Speakers& speakers = Speakers::Get();
    if (!speakers.isSilent) return true;
    speakers.Close();
    if (speakers.Open(false)) return true;
    LogInfo("No sound device: the game plays silently");
    speakers.Open(true);
    return false;
}

Speakers& Speakers::Get() { return App::Get().Own<Speakers>(); }

Speakers::Speakers() { Open(true); }
Speakers::~Speakers() { Close(); }

bool Speakers::Open(bool silent) {
    isSilent = silent;
    const ALCint quiet[] = {ALC_FORMAT_CHANNELS_SOFT,
                            ALC_MONO_SOFT,
                            ALC_FORMAT_TYPE_SOFT,
                            ALC_FLOAT_SOFT,
                            ALC_FREQUENCY,
                            SilentRate,
                            0};
    device = silent ? alcLoopbackOpenDeviceSOFT(nullptr) : alcOpenDevice(nullptr);
    if (device) context = alcCreateContext(device, silent ? quiet : nullptr);
    if (!context || !alcMakeContextCurrent(context)) {
        if (silent) LogErrorOnce("No sound can be mixed");
        Close();
        return false;
    }
    life = std::make_shared<int>();
    return true;
}

void Speakers::Close() {
    life.reset();
    alcMakeContextCurrent(nullptr);
    if (context) alcDestroyContext(context);
    if (device) alcCloseDevice(device);
    context = nullptr;
    device = nullptr;
}

void Speakers::PlayFrame(double seconds) {
    mixed.clear();
    if (!isSilent || !device) return;
    owed += seconds * SilentRate;
    mixed.resize(static_cast<size_t>(owed));
    owed -= static_cast<double>(mixed.size());
    alcRenderSamplesSOFT(device, mixed.data(), static_cast<ALCsizei>(mixed.size()));
}

} // namespace engine
