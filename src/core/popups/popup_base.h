#pragma once

#include <any>
#include <functional>

#include "core/basics/execute_utility.h"
#include "core/popups/popup_type.h"
#include "engine/ui/canvas_group.h"

namespace Popup {

// What every pop-up is. Its recipe makes one object with this component on it; PopupSystem shows and closes
// it:
//
//     class PopupQuitGame : public Popup::PopupBase {
//     public:
//         void Show() override { AnimateShow(); }
//         void Close(bool forceDestroying) override { AnimateClose(forceDestroying); }
//         void ResumeButtonPress() { CloseInternal(); }
//     };
class PopupBase : public engine::Component {
public:
    game::PopupType type = game::PopupType::None;     // set when it is opened
    bool canClose = false;                            // a touch outside, or CloseInternal, may close it now
    engine::Ref<engine::ui::CanvasGroup> canvasGroup; // on its own object, there from its creation on

    // Who opens it hangs these on it; it calls them at its own moments.
    engine::Callback<> postAnimateShowEvent, preAnimateHideEvent, postAnimateHideEvent;
    engine::Callback<const std::any&> acceptEvent, denyEvent;

    virtual bool CanClose() const { return canClose; }
    // Brings up to date what it says: before it appears, and when another pop-up goes that lay over it.
    virtual void Refresh() {}
    // Lets it appear. Comes again when it was hidden for another pop-up meanwhile.
    virtual void Show() {}
    // Lets it disappear and then calls TerminateInternal with the same flag: true destroys it, false hides it
    // until it is shown again.
    virtual void Close(bool forceDestroying) { TerminateInternal(forceDestroying); }

    void Created() override;

protected:
    void TerminateInternal(bool forceDestroying);
    // For its own buttons and timers: closes it, if it lets itself be closed, and never another one.
    void CloseInternal();

    // How most of them appear: they grow into view within 0.25 s, and can be closed from then on.
    void AnimateShow(float startScale = 0.25f);
    // And disappear: they fade and shrink within 0.1 s. Then comes postAnimateHideEvent.
    void AnimateClose(bool forceDestroying);

    // Later, while it is to be seen; never if it is hidden or gone by then.
    engine::Running DelayDo(std::function<void()> action) {
        return DelayDo(engine::EndOfFrame{}, std::move(action));
    }

    template <class Wait>
    engine::Running DelayDo(Wait wait, std::function<void()> action) {
        return game::DelayDo(engine::Ref<engine::Component>(this), std::move(wait), std::move(action));
    }

    // As soon as the condition no longer holds: now, or at the end of a frame.
    void LoopDelayDo(std::function<bool()> condition, std::function<void()> action);

    // For animations of their own: what follows comes when its time is up, whatever has become of the tweens.
    void AfterAnimation(float seconds, engine::Callback<> action);

private:
    engine::Running afterAnimation;
};

} // namespace Popup
