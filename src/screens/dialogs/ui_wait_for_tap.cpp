/*
 * Waits for a single tap, which either calls a callback or ends a routine. OnTap arms the area,
 * and the first tap hides it and marks it as tapped; more taps do nothing until OnTap is called
 * again. Hide disarms it without calling the callback.
 */
#include "screens/dialogs/ui_wait_for_tap.h"

#include "core/scenes/zv_util.h"

namespace ZVMatch3 {

void UIWaitForTap::OnTap(std::function<void()> onTap) {
    tapState = {.isWaitingForTap = true, .onTap = std::move(onTap)};
    object->SetActive(true); // the last tap has hidden it
    ZVUtil::Show(tapContainer);
}

engine::Routine UIWaitForTap::DoWaitForTap() {
    OnTap({});
    while (tapState.isWaitingForTap && !tapState.isTapped) co_await engine::NextFrame{};
}

void UIWaitForTap::Hide() {
    tapState = {};
    ZVUtil::Hide(tapContainer);
}

void UIWaitForTap::ButtonCallback_OnTap() {
    if (!tapState.isWaitingForTap || tapState.isTapped) return;
    object->SetActive(false);
    tapState.isTapped = true;
    engine::Call(tapState.onTap);
}

} // namespace ZVMatch3
