#pragma once

#include "core/popups/popup_base.h"
#include "effects/letters/text_effect_decor_complete.h"
#include "engine/sound/sound_source.h"
#include "events/daily/jackpot_ui.h"
#include "events/daily/popup_pay_table.h"
#include "events/daily/slot_machine.h"
#include "events/daily/slots_light_ui.h"

namespace game {

// A play for some gems. What it pays is known as the reels start; they only show it.
class PopupSlotsMachine : public Popup::PopupBase {
public:
    void ButtonSpinGem();
    void OnShowPaytable(bool isOpen);
    void CloseButtonPressed();

    // Not while the reels turn, or the pay table lies over it.
    bool CanClose() const override {
        return canClose && look.BtnClose->interactable && look.BtnClose->object->IsSetActive();
    }

    void Show() override;
    void Close(bool forceDestroying) override { AnimateClose(forceDestroying); }
    void Update() override;
    void Disabled() override;
    void Focused(bool) override { CloseAtMidnight(); }
    void Paused(bool) override { CloseAtMidnight(); }

    int spinGemCost = 5;
    float speed = 3000;             // of the reels, in units a second
    float spinDurationTime = 2;     // of the first reel, in seconds
    float spinColumbAddTime = 0.4f; // that each further one turns on

    struct Reel {
        std::vector<engine::Ref<engine::ui::Image>> images; // from below, the result in the middle
        float RotateTime = 0;                               // that is left
        bool isTurning = false;
    };
    std::vector<Reel> items;

    SlotsLook look;
    engine::Ref<SlotsLightUI> lights;
    engine::Ref<PopupPayTable> popupPayTable;
    engine::Ref<game::JackpotUI> JackpotUI;
    engine::Ref<engine::SceneObject> confetti;
    engine::Ref<engine::SceneObject> RibbonsObject; // may be missing; goes as the first play begins
    SlotMachine::Results results{};

private:
    void DoSpin();
    void Turn(Reel& reel, int column, float seconds);
    void Stop(Reel& reel, int column); // at its result
    void SpinFinished();
    void ShowResult();
    void EndCelebration();
    void ShowReward();
    void SetResting(bool isResting);
    void UpdateWonCoinsUI(int coins);
    void CloseAtMidnight();

    int untold = 0; // coins of this play that the player has, but hasn't seen yet
    engine::Running celebration, midnight;
    engine::Ref<TextEffectDecorComplete> textEffect;
    engine::Ref<engine::SoundSource> LoopAudioSource;
};

extern const engine::Template<PopupSlotsMachine> PopupSlotsMachineTemplate;

} // namespace game
