/*
 * Carries out a button's move through the stack of screens: back, or on to a screen found by name.
 * Without a manager or a known screen nothing happens, not even the sound.
 */
#include "screens/widgets/navigation_button.h"

#include "core/scenes/navigation_manager.h"
#include "core/scenes/zv_util.h"
#include "core/sound/zv_sound_system.h"

namespace ZVMatch3 {

void NavigationButton::ButtonCallback_OnClick() {
    const auto nav = NavigationManager::Instance();
    if (!nav) return;
    if (action == ActionType::Pop) {
        ZVSoundSystem::Play(pressSound);
        return nav->Pop(true);
    }
    const auto* screen = nav->GetObjectByName(screenName);
    if (!screen) return;
    nav->Push(screen->object, action == ActionType::PushModal);
    ZVSoundSystem::Play(pressSound);
}

void NavigationButton::exitRoom() {
    // Shown directly, without a push onto the stack.
    if (auto nav = NavigationManager::Instance()) ZVUtil::Show(nav->popUpFreesCoins);
}

} // namespace ZVMatch3
