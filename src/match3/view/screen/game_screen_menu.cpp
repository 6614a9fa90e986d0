/*
 * Opens and closes a menu with two pairs of animations, one for the background and one for the
 * button. Show and Hide both go through Turn, which stops one half of a pair before it starts the
 * other, so the two don't fight over the same object. Enabled puts everything back to closed,
 * whatever was running before.
 */
#include "match3/view/screen/game_screen_menu.h"

#include "core/popups/popup_system.h"
#include "core/scenes/zv_util.h"

namespace ZVMatch3 {
namespace {

constexpr float Later = 0.15f; // seconds between the two

// Each pair moves the same thing: one ends as the other begins.
void Turn(CurrencyPrefabAnimation& ends, CurrencyPrefabAnimation& begins, float delay) {
    ends.Stop();
    begins.Init();
    begins.Play(delay);
}

} // namespace

void GameScreenMenu::Enabled() {
    state = State::Closed;
    for (const auto& each :
         {backgroundInAnimation, backgroundOutAnimation, exitButtonInAnimation, exitButtonOutAnimation})
        each->Stop();
    backgroundInAnimation->Init();
    exitButtonInAnimation->Init();
    ZVUtil::Hide(backgroundButton);
}

void GameScreenMenu::Show() {
    state = State::Open;
    Turn(*backgroundOutAnimation, *backgroundInAnimation, 0);
    Turn(*exitButtonOutAnimation, *exitButtonInAnimation, Later);
    ZVUtil::Show(backgroundButton);
}

// The reverse of Show: the button leaves at once and the background follows 0.15 seconds later.
void GameScreenMenu::Hide() {
    state = State::Closed;
    Turn(*backgroundInAnimation, *backgroundOutAnimation, Later);
    Turn(*exitButtonInAnimation, *exitButtonOutAnimation, 0);
    ZVUtil::Hide(backgroundButton);
}

void GameScreenMenu::ButtonCallback_OnMenu() { Popup::Open(game::PopupType::PopupSetting); }

} // namespace ZVMatch3
