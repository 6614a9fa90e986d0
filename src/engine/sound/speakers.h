#pragma once

#include <AL/alc.h>
#include <functional>
#include <memory>
#include <vector>

namespace engine {

// From now on the player hears the game. Without it, and where there is no sound device, sound is mixed
// silently, at the pace of the frames: sources play and end as they should.
bool OpenSpeakers();

// Something that OpenAL plays on. The names of sources and buffers hold only while it is there and in use.
class SoundDevice {
public:
    // None if it can't be opened.
    static std::shared_ptr<SoundDevice> Open(bool silent);
    ~SoundDevice();
    SoundDevice(const SoundDevice&) = delete;

    void Use() const; // what is called next concerns this one
    // Likewise, but for this call only and in whatever thread it is made.
    void UseInThread(const std::function<void()>& call) const;

    const bool isSilent;
    static constexpr int SilentRate = 22050;
    std::vector<float> Mix(int samples); // of a silent one

private:
    explicit SoundDevice(bool silent) : isSilent(silent) {}

    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
};

// Where all sound of a run goes.
class Speakers {
public:
    static Speakers& Get();

    const std::shared_ptr<SoundDevice>& Device() const { return device; }
    // What was mixed silently in the last frame in which anything played: one channel, SilentRate a second.
    const std::vector<float>& Mixed() const { return mixed; }

    void PlayFrame(double seconds); // for the frame

private:
    friend bool OpenSpeakers();

    std::shared_ptr<SoundDevice> device = SoundDevice::Open(true);
    double owed = 0; // samples
    std::vector<float> mixed;
};

} // namespace engine
