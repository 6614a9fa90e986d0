#pragma once

#include <cstdint>
#include <memory>
#include <vector>

struct ALCdevice_struct;
struct ALCcontext_struct;

namespace engine {

// From now on the player hears the game. Without it, and where there is no sound device, sound is mixed
// silently, at the pace of the frames: sources play and end as they should.
bool OpenSpeakers();

// Where all sound of a run goes.
class Speakers {
public:
    static Speakers& Get();
    Speakers();
    ~Speakers();
    Speakers(const Speakers&) = delete;

    bool IsSilent() const { return isSilent; }
    // What was mixed silently in the last frame in which anything played: one channel, SilentRate a second.
    const std::vector<float>& Mixed() const { return mixed; }
    static constexpr int SilentRate = 22050;

    // ---- for sources and clips
    std::shared_ptr<void> Life() const { return life; } // ends with the device
    void PlayFrame(double seconds);

private:
    friend bool OpenSpeakers();
    bool Open(bool silent);
    void Close();

    ALCdevice_struct* device = nullptr;
    ALCcontext_struct* context = nullptr;
    bool isSilent = true;
    double owed = 0; // samples
    std::vector<float> mixed;
    std::shared_ptr<void> life;
};

} // namespace engine
