#pragma once

#include <cstdint>
#include <functional>
#include <future>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class SoundDevice;

// A sound on a device, as long as somebody holds it.
struct SentSound {
    ~SentSound();

    unsigned buffer = 0; // its name in OpenAL
    std::weak_ptr<SoundDevice> device;
};

// A sound that can be played. Long ones take memory only while they play, and are read in the background: who
// plays one hears it a moment later.
class SoundClip {
public:
    using Samples = std::vector<int16_t>;
    // The samples are asked for whenever they are needed, also by another thread.
    SoundClip(std::string name, int rate, int channels, int64_t frames, std::function<Samples()> read);
    // Null if there is no such file or it is damaged.
    static std::shared_ptr<const SoundClip> Read(const std::string& name, const std::string& file);

    const std::string name;
    const int rate, channels;
    const float length; // in seconds

    // For sources: the sound on a device that is in use. None while it is being read, unless they wait.
    std::shared_ptr<const SentSound> On(const std::shared_ptr<SoundDevice>& device, bool waits) const;

private:
    std::shared_ptr<const SentSound> Send(const std::shared_ptr<SoundDevice>& device) const;

    const std::function<Samples()> read;
    mutable std::weak_ptr<const SentSound> sent;
    mutable std::shared_ptr<const SentSound> kept;                // a short one
    mutable std::future<std::shared_ptr<const SentSound>> coming; // last, so it ends before what it uses
};

using SoundClipPtr = std::shared_ptr<const SoundClip>;

// assets/sounds/<name>.ogg, read when first asked for. A missing or damaged one is logged once and gives
// null, which every source takes as silence; so does an empty name.
SoundClipPtr GetSound(std::string_view name);

} // namespace engine
