#pragma once

#include <cstdint>
#include <future>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class SoundDevice;

// A sound in main memory. Long ones are decoded in the background: who plays one at once hears it a moment
// later.
class SoundClip {
public:
    SoundClip(std::string name, int rate, int channels, std::vector<int16_t> samples);
    // Reads the file; null if that fails.
    static std::shared_ptr<const SoundClip> Read(const std::string& name, const std::string& file);
    ~SoundClip();

    const std::string name;
    const int rate, channels;
    const float length; // in seconds

    bool IsReady() const;
    // The sound's name in OpenAL, on a device that is in use. Only sources ask; waits until it is ready.
    unsigned Buffer(const std::shared_ptr<SoundDevice>& on) const;

private:
    SoundClip(std::string name, int rate, int channels, int64_t frames);

    mutable std::future<std::vector<int16_t>> samples;
    mutable unsigned buffer = 0;
    mutable std::weak_ptr<SoundDevice> device; // where the buffer is
};

using SoundClipPtr = std::shared_ptr<const SoundClip>;

// assets/sounds/<name>.ogg, read when first asked for. A missing or damaged one is logged once and gives
// null, which every source takes as silence; so does an empty name.
SoundClipPtr GetSound(std::string_view name);

} // namespace engine
