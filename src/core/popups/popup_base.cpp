/*
 * Plays how a pop-up comes and goes and tells PopupSystem when it has gone. A button's wish to
 * close goes to the system first; the closing animation then ends in TerminateInternal, which
 * hides or destroys the object. What follows an animation hangs on a single timer, so a new
 * animation cancels what the previous one had still to do.
 */
#include "core/popups/popup_base.h"

#include "core/popups/popup_animation_utility.h"
#include "core/popups/popup_system.h"

namespace Popup {

using engine::Ease;
using engine::Ref;
namespace Animations = game::PopupAnimationUtility;

void PopupBase::Created() {
    canvasGroup = object->Add<engine::ui::CanvasGroup>();
    canvasGroup->restsAtOne = true;
}

void PopupBase::TerminateInternal(bool forceDestroying) {
    if (forceDestroying)
        engine::Destroy(object);
    else
        object->SetActive(false);
    if (auto system = PopupSystem::Instance()) system->OnPopupTerminate(*this);
}

void PopupBase::CloseInternal() {
    if (auto system = PopupSystem::Instance()) system->Close(*this);
}

void PopupBase::LoopDelayDo(std::function<bool()> condition, std::function<void()> action) {
    // The lambda captures nothing and takes both functions as parameters, which live in the
    // coroutine's own frame. Captures would be gone with the temporary lambda after the first
    // wait.
    Run([](std::function<bool()> condition, std::function<void()> action) -> engine::Routine {
        while (condition()) co_await engine::EndOfFrame{};
        action();
    }(std::move(condition), std::move(action)));
}

void PopupBase::AnimateShow(float startScale) {
    canClose = false;
    // A fade from an earlier close may still be running and would pull the alpha back to 0.
    engine::KillTweens(canvasGroup);
    canvasGroup->alpha = 1;
    Animations::AnimateScale(this, Ease::OutBack, startScale, 1, 0.25f);
    AfterAnimation(0.25f, {this, [](PopupBase& me) {
                               // The timer doesn't wait for the tween, so the final scale is set
                               // here in any case.
                               me.object->SetLocalScale(engine::Vec3(1));
                               me.canClose = true;
                               me.postAnimateShowEvent();
                           }});
}

void PopupBase::AnimateClose(bool forceDestroying) {
    preAnimateHideEvent();
    Animations::AnimateScale(this, Ease::OutQuart, 1, 0.8f, 0.1f);
    Animations::AnimadeAlpha(canvasGroup, Ease::Linear, 1, 0, 0.1f);
    AfterAnimation(0.1f, {this, [forceDestroying](PopupBase& me) {
                              me.TerminateInternal(forceDestroying);
                              me.postAnimateHideEvent();
                          }});
}

void PopupBase::AfterAnimation(float seconds, engine::Callback<> action) {
    // Closing during the 0.25 s of appearing drops the pending step, so postAnimateShowEvent
    // doesn't come for that showing.
    afterAnimation.Stop();
    // The system runs it: a pop-up can be closed while it is hidden.
    afterAnimation = game::DelayDo(Ref<engine::Component>(PopupSystem::Instance()), engine::Seconds{seconds},
                                   [action = std::move(action)] { action(); });
}

} // namespace Popup
