#pragma once

#include "core/popups/popup_base.h"
#include "core/scenes/countdown_text.h"
#include "engine/sound/sound_source.h"
#include "engine/template.h"
#include "events/looks/wheel_look.h"

namespace game {

// The wheel turns twelve times and then stops at what was drawn as it began.
class PopupSpin : public Popup::PopupBase {
public:
    void StartSpin(); // a free one
    void ButtonSpinAds();
    void ButtonSpinGem();
    void CloseButtonPressed() { CloseInternal(); }
    void UpdateSpinAvailable();

    // How a turn goes on: it speeds up for a moment and then slows down. All in degrees and seconds.
    struct Turn {
        float initialAngle, totalRotation;
        float totalTime = 9, speedUpTime = 0.2f;
        float friction = 3;

        // Twelve times round, and on to the target.
        static Turn To(int target, float initialAngle);
        float WayAt(float time) const; // the share of it, from 0 to 1
        // The last half degree is skipped.
        bool HasEnded(float time) const { return (1 - WayAt(time)) * totalRotation < 0.5f; }
        float AngleAt(float time) const;
    };

    bool CanClose() const override { return canClose && look.close->interactable; } // not while it turns
    void Refresh() override;
    void Show() override;
    void Close(bool forceDestroying) override { AnimateClose(forceDestroying); }
    void Disabled() override;
    void Focused(bool) override { Refresh(); } // maybe on another day
    void Paused(bool) override { Refresh(); }

    int spinGemCost = 20;
    WheelLook look;
    engine::Ref<CountdownText> countdown;

private:
    void Spin();
    engine::Routine SpinRoutine(int target);

    bool spinning = false; // one at a time
    engine::Ref<engine::SoundSource> LoopAudioSource;
};

extern const engine::Template<PopupSpin> PopupSpinTemplate;

} // namespace game
