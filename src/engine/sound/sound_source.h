#pragma once

#include <string>
#include <vector>

#include "engine/component.h"
#include "engine/motion/tween.h"
#include "engine/sound/sound_clip.h"

namespace engine {

// Plays a clip while its object is active, and any number of others over it. All fields may change meanwhile.
class SoundSource : public Component {
public:
    SoundClipPtr clip;
    bool loops = false;
    bool playsOnEnable = true; // if it has a clip by the end of that frame
    bool mute = false;         // what plays goes on, unheard
    float volume = 1;
    float pitch = 1;
    std::string group = "SfxVolume"; // whose volume in the Mixer counts

    void Play(); // from its beginning
    void Stop(); // also what plays over it
    // Once, over all else.
    void PlayOver(SoundClipPtr other, float volume = 1);
    bool IsPlaying() const; // anything

    void Enabled() override;
    void Disabled() override;
    void Paused(bool paused) override;
    void CopyTo(SceneObject& other) const override;

    void Advance(); // for the frame

private:
    // One clip that plays.
    struct Voice {
        SoundClipPtr clip;
        float volume = 1;
        bool isMain = false;
        std::shared_ptr<const SentSound> sound; // once it has begun
        unsigned source = 0;                    // its name in OpenAL
        std::weak_ptr<SoundDevice> device;      // and where that holds

        int State() const;
        bool HasEnded() const;
        void End();
    };
    void Begin(Voice voice);
    void Adjust(Voice& voice);

    std::vector<Voice> voices;
    bool isFresh = false; // just enabled
};

// Brings a source's volume to another over some time.
inline Tween FadeVolume(Ref<SoundSource> source, float to, float duration) {
    return AnimateField(source, &SoundSource::volume, to, duration);
}

} // namespace engine
