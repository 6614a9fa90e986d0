/*
 * Keeps a stack of screens and shows or hides their objects as they come and go. Created hides the
 * listed screens and then pushes the start layer, at once or after the terms have been accepted.
 * Update turns the Escape key into TryToGoBack, which hands it to the UILayer of the topmost
 * object, and that layer can pop the stack.
 */
#include "core/scenes/navigation_manager.h"

#include <algorithm>

#include "core/basics/notification_center.h"
#include "core/inventory/zv_player_settings.h"
#include "core/popups/popup_system.h"
#include "core/scenes/zv_util.h"
#include "core/sound/zv_sound_system.h"
#include "engine/input/input.h"

namespace game {

using engine::Ref;
using engine::SceneObject;

void UILayer::OnGoBack(NavigationManager& nav) {
    // Such a layer swallows the key: no screen below is asked in its place.
    if (!escToGoBack) return;
    nav.Pop(true);
    ZVSoundSystem::Play(backSound);
}

Ref<NavigationManager> NavigationManager::Instance() {
    auto& instance = detail::KnownOf<NavigationManager>().instance;
    // The reference writes into the shared store, so what is found is kept for the next call, and
    // a search without result is repeated.
    if (!instance) instance = engine::Find<NavigationManager>();
    return instance;
}

Ref<SceneObject> NavigationManager::CurrentScreen() const {
    return history.empty() ? Ref<SceneObject>() : history.back();
}

void NavigationManager::Push(Ref<SceneObject> screen, bool isModal) {
    if (!isModal) ZVUtil::Hide(CurrentScreen());
    history.push_back(screen);
    ZVUtil::Show(screen);
}

void NavigationManager::Push(Ref<engine::Component> behaviour, bool isModal) {
    if (behaviour) Push(Ref<SceneObject>(behaviour->object), isModal);
}

void NavigationManager::Pop(bool activateNextScreen) {
    if (history.empty()) return;
    const Ref<SceneObject> removed = history.back();
    // It leaves the stack before its listener is told, so CurrentScreen() already gives the one
    // below by then.
    history.pop_back();
    if (removed)
        if (auto listener = removed->Get<IRemoveFromHistoryEventListener>())
            listener->OnRemovedFromNavigationHistory();
    ZVUtil::Hide(removed);
    ZVUtil::SetActive(CurrentScreen(), activateNextScreen);
}

void NavigationManager::PopMultiple(int screensToPopCount) {
    // Asking for 5 of 3 screens pops 3, with false, false and true, so just the last pop brings a
    // screen back. Zero or less pops nothing.
    const int count = std::min(screensToPopCount, int(history.size()));
    for (int i = 1; i <= count; i++) Pop(i == count);
}

const NavigationManager::ObjectDefinition* NavigationManager::GetObjectByName(std::string_view name) const {
    for (const ObjectDefinition& each : objectsList)
        if (each.object && each.object->name == name) return &each;
    return nullptr;
}

void NavigationManager::TryToGoBack() {
    Ref<SceneObject> screen = CurrentScreen();
    // An active popup goes before the top of the stack, and among several the last in the list
    // wins.
    for (const ObjectDefinition& each : objectsList)
        if (each.isPopup && each.object && each.object->IsActive()) screen = each.object;
    if (!screen) return;
    if (auto layer = screen->Get<UILayer>()) layer->OnGoBack(*this);
}

void NavigationManager::LoadStartLayer() {
    if (const ObjectDefinition* found = GetObjectByName(layerToLoadAtStart)) Push(found->object, false);
}

void AskForTerms(TermsOfServiceQuestion& terms, std::function<void()> onAccepted) {
    terms.Show([onAccepted = std::move(onAccepted)](bool isAccepted) {
        if (!isAccepted) return engine::App::Get().Quit();
        auto& settings = ZVPlayerSettings::Instance();
        settings.model.acceptedTermsOfService = true;
        settings.Save();
        onAccepted();
    });
}

void NavigationManager::Created() {
    // This has to come before the first push, or the start layer would be hidden again right after
    // it was shown.
    for (const ObjectDefinition& each : objectsList)
        if (each.isScreen && ZVUtil::isPartOfHierarchy(each.object)) ZVUtil::Hide(each.object);

    const auto terms = GetObject<TermsOfServiceQuestion>();
    if (showTermsOfServiceOnStart && terms && !ZVPlayerSettings::Instance().model.acceptedTermsOfService) {
        // The answer can come when this manager has already gone, hence the Ref and its check.
        AskForTerms(*terms, [me = Ref(this)] {
            if (!me) return;
            me->Pop(true);
            me->LoadStartLayer();
        });
    } else {
        LoadStartLayer();
    }
    ZVNotificationCenter::Instance(); // from now on it is there
}

void NavigationManager::Update() {
    const auto popups = Popup::PopupSystem::Instance(); // these lie over all screens
    if (engine::Input::Get().WasPressed(engine::Key::Escape) && !(popups && popups->IsShowingPopup()))
        TryToGoBack();
}

} // namespace game
