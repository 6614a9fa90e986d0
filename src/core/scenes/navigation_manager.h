#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/scenes/ui_layer.h"
#include "engine/draw/camera.h"
#include "engine/scene_object.h"

namespace game {

// On the object of a screen that wants to hear that it has left the stack.
class IRemoveFromHistoryEventListener {
public:
    virtual ~IRemoveFromHistoryEventListener() = default;
    virtual void OnRemovedFromNavigationHistory() = 0;
};

// Asks the player to accept the terms of service. Shows itself as a modal screen.
class TermsOfServiceQuestion {
public:
    virtual ~TermsOfServiceQuestion() = default;
    virtual void Show(std::function<void(bool isAccepted)> onComplete) = 0;
};

// A no ends the game. A yes is saved, and then `onAccepted` pops the question and goes on.
void AskForTerms(TermsOfServiceQuestion& terms, std::function<void()> onAccepted);

// The stack of a scene's screens: the top one is seen, and gets the back key. The scene lists them all;
// nobody is made or destroyed here.
//
//     nav->Push(shop, false);                                 // instead of the one before
//     nav->GetObject<ExitGameConfirmDialog>()->Show({...});   // which pushes itself, modal: on top of it
//     nav->Pop(true);                                         // and the one below is back
class NavigationManager : public engine::Component {
public:
    struct ObjectDefinition {
        engine::Ref<engine::SceneObject> object;
        bool isScreen = true; // hidden until it is pushed
        bool isPopup = false; // never pushed: shown over all screens, where it gets the back key
    };

    // ---- set up by the scene
    bool showTermsOfServiceOnStart = false; // to players who haven't accepted them
    std::string layerToLoadAtStart;         // name of the first screen's object; empty: none yet
    std::vector<ObjectDefinition> objectsList;
    engine::Ref<engine::SceneObject> popUpFreesCoins; // may be none

    static engine::Ref<NavigationManager> Instance(); // the scene's; none if it has none

    engine::Ref<engine::SceneObject> CurrentScreen() const; // none when the stack is empty
    void Push(engine::Ref<engine::SceneObject> screen, bool isModal);
    void Push(engine::Ref<engine::Component> behaviour, bool isModal);
    void Pop(bool activateNextScreen);
    void PopMultiple(int screensToPopCount); // those in between stay hidden

    // The first in the scene's list that has a T, or that name.
    template <class T>
    engine::Ref<T> GetObject() const {
        for (const ObjectDefinition& each : objectsList)
            if (each.object)
                if (auto found = each.object->Get<T>()) return found;
        return {};
    }

    const ObjectDefinition* GetObjectByName(std::string_view name) const;
    engine::Ref<engine::Camera> GetCamera() const { return GetObject<engine::Camera>(); }

    void TryToGoBack();
    void LoadStartLayer();

    void Created() override;
    void Update() override;

private:
    std::vector<engine::Ref<engine::SceneObject>> history; // the top one last
};

} // namespace game

namespace ZVMatch3 {
using game::NavigationManager;
using game::UILayer;
} // namespace ZVMatch3
