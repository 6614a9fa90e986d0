#include "engine/sound/sound_clip.h"

#include <AL/al.h>
#include <map>
#include <sndfile.h>

#include "engine/app.h"
#include "engine/sound/speakers.h"

namespace engine {
namespace {

constexpr double longClip = 4; // seconds from which on it is worth a thread

struct Closer {
    void operator()(SNDFILE* file) const { sf_close(file); }
};
using File = std::unique_ptr<SNDFILE, Closer>;

std::vector<int16_t> Decode(const File& file, const SF_INFO& info) {
    std::vector<int16_t> samples(static_cast<size_t>(info.frames * info.channels));
    sf_count_t read = sf_readf_short(file.get(), samples.data(), info.frames);
    samples.resize(static_cast<size_t>(std::max<sf_count_t>(read, 0) * info.channels));
    return samples;
}

std::future<std::vector<int16_t>> Ready(std::vector<int16_t> samples) {
    std::promise<std::vector<int16_t>> promise;
    promise.set_value(std::move(samples));
    return promise.get_future();
}

} // namespace

SoundClip::SoundClip(std::string name, int rate, int channels, int64_t frames)
    : name(std::move(name)), rate(rate), channels(channels),
      length(static_cast<float>(static_cast<double>(frames) / rate)) {}

SoundClip::SoundClip(std::string name, int rate, int channels, std::vector<int16_t> samples)
    : SoundClip(std::move(name), rate, channels, static_cast<int64_t>(samples.size()) / channels) {
    this->samples = Ready(std::move(samples));
}

SoundClipPtr SoundClip::Read(const std::string& name, const std::string& path) {
    SF_INFO info{};
    File file(sf_open(path.c_str(), SFM_READ, &info));
    if (!file || info.frames <= 0 || info.channels < 1 || info.channels > 2 || info.samplerate <= 0) {
        LogErrorOnce("The sound \"" + name + "\" can't be read: " + sf_strerror(file.get()));
        return nullptr;
    }
    std::shared_ptr<SoundClip> clip(new SoundClip(name, info.samplerate, info.channels, info.frames));
    if (clip->length < longClip)
        clip->samples = Ready(Decode(file, info));
    else
        clip->samples = std::async(std::launch::async, [kept = std::make_shared<File>(std::move(file)),
                                                        info] { return Decode(*kept, info); });
    return clip;
}

SoundClip::~SoundClip() {
    if (auto where = device.lock()) {
        where->Use();
        alDeleteBuffers(1, &buffer);
    }
}

bool SoundClip::IsReady() const {
    return !samples.valid() || samples.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

unsigned SoundClip::Buffer(const std::shared_ptr<SoundDevice>& on) const {
    if (device.lock() == on) return buffer;
    auto pcm = samples.get();
    alGenBuffers(1, &buffer);
    alBufferData(buffer, channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, pcm.data(),
                 static_cast<ALsizei>(pcm.size() * sizeof(int16_t)), rate);
    device = on;
    samples = Ready(std::move(pcm));
    return buffer;
}

SoundClipPtr GetSound(std::string_view name) {
    if (name.empty()) return nullptr;
    struct Known {
        std::map<std::string, SoundClipPtr, std::less<>> clips;
    };
    auto& clips = App::Get().Own<Known>().clips;
    auto found = clips.find(name);
    if (found == clips.end()) {
        std::string key(name);
        std::string file = App::Get().settings.assetsFolder + "/sounds/" + key + ".ogg";
        found = clips.emplace(key, SoundClip::Read(key, file)).first;
    }
    return found->second;
}

} // namespace engine
