#pragma once

#include <vector>

#include "core/basics/singletons.h"
#include "core/popups/blocking_image.h"
#include "core/popups/popup_background_effect.h"
#include "core/popups/popup_base.h"
#include "engine/draw/camera.h"
#include "engine/template.h"
#include "engine/ui/rect_transform.h"

// Pop-ups lie on a stack. Between the top one and all else is a blocker that keeps touches away and closes
// the pop-up if it may.
//
//     Popup::AddPopup(PopupType::PopupReward, Reward);     // once, as the app starts
//
//     auto reward = Popup::Open<PopupReward>(PopupType::PopupReward, {.current = KeepShowing});
//     if (reward) reward->SetPrize(prize);
namespace Popup {

// Says how the pop-up of a type is made. The same type again replaces it.
void AddPopup(game::PopupType type, engine::Template<PopupBase> what);

// What becomes of the top pop-up when another one opens.
enum class CurrentPopupBehaviour {
    KeepShowing = 0,
    HideTemporary = 1, // it comes back when the other one closes
    Close = 2
};

struct OpenOptions {
    CurrentPopupBehaviour current = CurrentPopupBehaviour::Close;
    bool closesOutside = true; // if it lets itself be closed
    bool hasBackground = true; // the dark one
    float delay = 0;           // seconds
};
// None if there is no such pop-up.
engine::Ref<PopupBase> Open(game::PopupType type, const OpenOptions& options = {});
template <class T>
engine::Ref<T> Open(game::PopupType type, const OpenOptions& options = {}) {
    return dynamic_cast<T*>(Open(type, options).Get());
}

// The same, said one by one.
class PopupOpenBuilder {
public:
    game::PopupType type = game::PopupType::None;
    CurrentPopupBehaviour currentPopupBehaviour = CurrentPopupBehaviour::Close;
    bool backgroundEffectEnabled = true;
    engine::Callback<> backBlockerEvent; // from GetOpenBuilder: closes the pop-up, if it may be closed
    float delayTime = 0;

    PopupOpenBuilder& SetType(game::PopupType value);
    PopupOpenBuilder& SetCurrentPopupBehaviour(CurrentPopupBehaviour value);
    PopupOpenBuilder& SetBackgroundEffectEnabled(bool value);
    PopupOpenBuilder& SetBackBlockerEvent(engine::Callback<> value); // {}: touches outside do nothing
    PopupOpenBuilder& SetDelayTime(float seconds);

    // None if there is no such pop-up.
    engine::Ref<PopupBase> Open() const;

    template <class T>
    engine::Ref<T> Open() const {
        return dynamic_cast<T*>(Open().Get());
    }
};

class PopupSystem : public game::SingletonComponent<PopupSystem> {
public:
    static PopupOpenBuilder GetOpenBuilder();

    engine::Ref<PopupBase> Open(const PopupOpenBuilder& request);
    // `exitByBackBlocker`: a touch outside closes it.
    engine::Ref<PopupBase> ShowPopup(game::PopupType type, CurrentPopupBehaviour currentPopupBehaviour,
                                     bool exitByBackBlocker, bool enableBackgroundEffect, float delayTime);

    void ClosePopup();            // the top one, if that lets itself be closed
    void Close(PopupBase& popup); // this one, wherever it lies; it may have been closed before
    // All, whether they may be closed or not. No event tells of it.
    void CloseAllPopupsImmediately();
    void CloseAllPopups(); // the background fades

    bool IsShowingPopup() const { return !popupInfoStack.empty(); }
    engine::Ref<PopupBase> TopPopup() const; // none if there is no pop-up
    void SetBackBlockerPressedEventOfCurrentPopup(engine::Callback<> action);
    void ForceBackgroundEffectActive(bool flag);

    // The pop-up that opens; also while it waits for its delay.
    engine::Event<engine::Ref<PopupBase>> showPopupEvent, closePopupEvent;
    engine::Event<> clearPopupEvent; // the last one was closed
    engine::Event<game::PopupType> playSFXOnShowEvent, playSFXOnCloseEvent;

    // ---- its parts (see PopupSystemTemplate)
    engine::Ref<engine::Camera> popupCamera; // sees nothing but pop-ups
    engine::Ref<PopupBackgroundEffect> bgEffect;
    engine::Ref<BlockingImage> backBlocker;
    engine::Ref<PopupBackgroundEffect> blockerEffect; // darkens the pop-ups beneath the top one
    // Pop-ups stand on it. It is 1080 units high on every screen, and 1440 to 2520 wide.
    engine::Ref<engine::ui::RectTransform> rootTransform;
    engine::Ref<engine::ui::RectTransform> addOnTransform; // for short messages above all pop-ups

    // A pop-up has ended its hide animation: PopupBase tells it.
    void OnPopupTerminate(const PopupBase& popup);

private:
    struct PopupInfo {
        game::PopupType type;
        engine::Ref<PopupBase> instance;
        bool enableBackgroundEffect;
        engine::Callback<> backBlockerPressedEvent;
        bool isWaiting; // for its delay
        bool isHidden = false;
    };
    PopupInfo* Find(engine::Ref<PopupBase> popup);
    void PutAside(CurrentPopupBehaviour behaviour);
    engine::Routine AppearLater(engine::Ref<PopupBase> popup, float delay);
    void Appear(engine::Ref<PopupBase> popup);
    void Uncover();
    void ShowAgain(engine::Ref<PopupBase> popup);
    void PlaceBlocker();
    void DarkenBeneathTop() const;
    void CloseAll();

    std::vector<PopupInfo> popupInfoStack; // the top one last
};

// With its camera, canvas, blocker and a dark background.
extern const engine::Template<PopupSystem> PopupSystemTemplate;

} // namespace Popup
