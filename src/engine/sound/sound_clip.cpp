/*
 * Reads sound files with libsndfile and hands their samples to OpenAL buffers. Read checks only
 * what a file says of itself and keeps a function that decodes it later; On calls that through
 * Send when the sound is needed, and shares the resulting buffer while somebody holds it. GetSound
 * keeps one clip for each name.
 */
#include "engine/sound/sound_clip.h"

#include <AL/al.h>
#include <map>
#include <sndfile.h>

#include "engine/app.h"
#include "engine/sound/speakers.h"

namespace engine {
namespace {

constexpr double LongClip = 4; // seconds
// Ten minutes. A file that was cut off may say any length, or that nobody knows it.
constexpr sf_count_t MostFrames = 10 * 60 * 48'000;

struct Closer {
    void operator()(SNDFILE* file) const { sf_close(file); }
};
using File = std::unique_ptr<SNDFILE, Closer>;

File Open(const std::string& path, SF_INFO& info) { return File(sf_open(path.c_str(), SFM_READ, &info)); }

SoundClip::Samples Decode(const std::string& path) {
    SF_INFO info{};
    const File file = Open(path, info);
    if (!file) return {};
    SoundClip::Samples samples(size_t(info.frames * info.channels));
    const sf_count_t read = sf_readf_short(file.get(), samples.data(), info.frames);
    // The announced length is only a promise: with 1000 stereo frames announced and 600 read, 2000
    // samples shrink to 1200. A negative count leaves none.
    samples.resize(size_t(std::max<sf_count_t>(read, 0) * info.channels));
    return samples;
}

} // namespace

SentSound::~SentSound() {
    if (auto where = device.lock()) {
        where->Use();
        alDeleteBuffers(1, &buffer);
    }
}

SoundClip::SoundClip(std::string name, int rate, int channels, int64_t frames, std::function<Samples()> read)
    : name(std::move(name)), rate(rate), channels(channels), length(float(double(frames) / rate)),
      read(std::move(read)) {}

SoundClipPtr SoundClip::Read(const std::string& name, const std::string& path) {
    SF_INFO info{};
    const File file = Open(path, info);
    // MostFrames is 28,800,000 frames, ten minutes at 48,000 a second but twenty at 24,000.
    if (!file || info.frames <= 0 || info.frames > MostFrames || info.channels < 1 || info.channels > 2 ||
        info.samplerate <= 0) {
        LogErrorOnce("The sound \"{}\" can't be read: {}", name,
                     file ? "it is empty, too long or of an unknown kind" : sf_strerror(nullptr));
        return nullptr;
    }
    return std::make_shared<SoundClip>(name, info.samplerate, info.channels, info.frames,
                                       [path] { return Decode(path); });
}

std::shared_ptr<const SentSound> SoundClip::On(const std::shared_ptr<SoundDevice>& device, bool waits) const {
    if (auto known = sent.lock(); known && known->device.lock() == device) return known;
    const bool isLong = length >= LongClip;
    // A valid future is a read under way, which later calls join. A clip of exactly 4 seconds
    // already gets its own thread; a shorter one is decoded inside get, on the caller's.
    if (!coming.valid())
        coming = std::async(isLong ? std::launch::async : std::launch::deferred,
                            [this, device] { return Send(device); });
    if (isLong && !waits && coming.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
        return nullptr;

    // This also empties the future, so a later call can start a new read.
    std::shared_ptr<const SentSound> sound = coming.get();
    if (sound->device.lock() != device) return nullptr; // another one was opened meanwhile
    sent = sound;
    // Holding a short one keeps sent alive; a long one goes when its last holder lets go.
    if (!isLong) kept = sound;
    return sound;
}

std::shared_ptr<const SentSound> SoundClip::Send(const std::shared_ptr<SoundDevice>& device) const {
    const Samples samples = read();
    auto sound = std::make_shared<SentSound>();
    sound->device = device;
    device->UseInThread([&] {
        alGenBuffers(1, &sound->buffer);
        // OpenAL copies the samples, so they may go when this function returns.
        alBufferData(sound->buffer, channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
                     ALsizei(samples.size() * sizeof(int16_t)), rate);
    });
    return sound;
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
        const std::string file = App::Get().settings.assetsFolder + "/sounds/" + key + ".ogg";
        // A null is stored too, so a bad file isn't opened again at each request.
        found = clips.emplace(key, SoundClip::Read(key, file)).first;
    }
    return found->second;
}

} // namespace engine
